namespace vantor.menu;

public partial class LoadSavePanel3d
{
    public void OnLoad()
    {
        SoundController.Click();
        if (selected == null)
        {
            Log.Warning("Unable to load, nothing was selected, this shouldn't be possible!");
            return;
        }

        string fileName = selected.meta.filename;
        UnlessCorrupt(() =>
        {
            if (!App.HasSavedGame(fileName))
                throw new FileNotFoundException("The save is gone.", fileName);
            var context = SavedGames.Open(fileName);
            var meta = new SaveMeta(context);
            if (meta.isScenario)
                LoadScenarioOf(meta, context);
            else
                LoadGame(context, null);
        });
    }

    public static void LoadGame(LoadContext context, Scenario? scenario) =>
        UnlessCorrupt(() => App.StartGame(new LaunchData(context, null, scenario)));

    public static void OnScenarioLoadComplete(Error<Scenario> result, LoadContext context, SaveMeta meta)
    {
        if (!result.TryGet(out var scenario))
        {
            Log.Warning("{0}", result.GetLocalisedError());
            MenuPopup.Show(
                Locale.Text("Error"),
                Locale.Text("Failed to load the scenario associated with this save.\n{0}", result.GetLocalisedError())
            );
        }
        else if (meta.scenarioVersion == scenario.meta.ticksLastSaved)
            LoadGame(context, scenario);
        else
            Ask.Choose(
                "Scenario version mismatch",
                "<b>Warning:</b>\nThe scenario version associated with this save game does not match the current scenario version. This may cause issues when the game is loaded. Are you sure you wish to continue?",
                ("Continue Anyway", () => LoadGame(context, scenario)),
                ("Cancel", null)
            );
    }

    static void LoadScenarioOf(SaveMeta meta, LoadContext context)
    {
        string folder = Path.Combine(ScenarioSaver.GetScenarioSaveRoot(), meta.scenarioDir);
        if (meta.scenarioDir != "" && Directory.Exists(folder))
            App.LoadScenario(folder, result => OnScenarioLoadComplete(result, context, meta));
        else if (Resources.FileOf(Scenario.GetOfficialScenarioMetaFilepath(meta.scenarioDir)) != null)
            App.LoadOfficialScenario(meta.scenarioDir, result => OnScenarioLoadComplete(result, context, meta));
        else
        {
            Ask.Tell("Error", "Cannot load save game - failed to locate the associated scenario.");
            Log.Error("Failed to load scenario from path {0} (publish id: {1})", folder, meta.scenarioWorkshopID);
        }
    }

    static void UnlessCorrupt(Action load)
    {
        try
        {
            load();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Couldn't load the saved game: {0}", exception.Message);
            Ask.Tell(
                "Loading failure",
                "The saved game is corrupted. Sorry about that - it shouldn't happen again :(",
                "Okay"
            );
        }
    }
}
