/*
 * Loads scenarios, from a path or from the official set, and hands them to a launcher. Each of the
 * two public launch methods starts its matching load and passes the outcome to Launch, which
 * starts the scenario or shows the error. Outcomes travel through callbacks as an Error<Scenario>,
 * so code that follows a call must not assume that the load has ended.
 */
namespace vantor.game;

public static partial class App
{
    public static void LoadScenario(string path, Action<Error<Scenario>> onComplete)
    {
        Log.Info("Attempting to load scenario from {0}", path);
        // GetFileName returns an empty string for a path that ends in a separator, so
        // "maps/north/" has to become "maps/north" before "north" can be taken from it.
        string folder = Path.TrimEndingDirectorySeparator(path);
        var meta = new MetaVariables(Path.GetFileName(folder));
        var read = ScenarioVariables.Run(meta.Load(folder));
        if (read.HasError())
        {
            // If the metadata file exists, its own read error is passed on. Otherwise the message
            // names the path as it was given, before trimming.
            onComplete(
                File.Exists(Path.Combine(folder, MetaVariables.filename))
                    ? Error<Scenario>.Promote(read)
                    : new(Locale.Text("No such file or directory at \"{0}\"", path))
            );
            return;
        }

        var popup = MenuPopup.ShowLoading(Locale.Text("Loading scenario \"{0}\"...", meta.title));
        popup?.HideAllButtons();
        new ScenarioLoader(Path.GetDirectoryName(folder) ?? "").Load(
            meta,
            result =>
            {
                // The popup may be null or already gone when the load ends. It is closed before
                // the callback, which may open an error popup of its own.
                if (popup.Exists())
                    popup.Close();
                onComplete(result);
            }
        );
    }

    public static void LoadOfficialScenario(string folder, Action<Error<Scenario>> onComplete)
    {
        // An empty folder ends the call without onComplete, while a folder without metadata
        // reports an error through it.
        if (string.IsNullOrEmpty(folder))
            return;
        if (OfficialScenarios.ReadMeta(folder) is not { } meta)
        {
            onComplete(new(Locale.Text("No such file or directory at \"{0}\"", folder)));
            return;
        }
        meta.preview = Scenario.GetOfficialScenarioPreviewFilepath(folder, meta.preview);
        new ScenarioLoader(folder).LoadOfficial(meta, onComplete);
    }

    /// <param name="publishId">The id that a scenario from the store has there; empty for others.</param>
    public static void LaunchScenario(string path, Func<IScenarioLauncher?> getLauncher, string publishId) =>
        LoadScenario(path, result => Launch(result, path, getLauncher, publishId));

    public static void LaunchOfficialScenario(string folder, Func<IScenarioLauncher?> getLauncher) =>
        LoadOfficialScenario(folder, result => Launch(result, folder, getLauncher, publishId: ""));

    static void Launch(Error<Scenario> result, string path, Func<IScenarioLauncher?> getLauncher, string publishId)
    {
        // The launcher is looked up only now, when the load has ended. If there is none, the
        // result is dropped, and an error is neither shown nor logged.
        if (getLauncher() is not { } launcher)
            return;
        if (!result.TryGet(out var scenario))
        {
            MenuPopup.Show(
                Locale.Text("Error"),
                Locale.Text("Failed to load scenario:\n{0}", result.GetLocalisedError()),
                Locale.Text("Okay")
            );
            Log.Error("Failed to load scenario at path \"{0}\"! {1}", path, result.GetLocalisedError());
            return;
        }
        scenario.ingamePublishId = publishId;
        launcher.LaunchScenario(scenario);
    }
}
