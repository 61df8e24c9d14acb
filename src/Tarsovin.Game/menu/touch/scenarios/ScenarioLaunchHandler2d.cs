namespace vantor.menu;

/// <summary>Asks whether to start the scenario folder in a link such as dovrex://custom-scenario?path=FOLDER.</summary>
public class ScenarioLaunchHandler2d(DoZOR2d menu)
{
    const string Scheme = "dovrex://";
    const string ScenarioHost = "custom-scenario";

    /// <summary>
    /// Static, because the menu is created again after every game, but the link with which the program was started must
    /// be handled only once.
    /// </summary>
    public static bool hasProcessedStartupUrl
    {
        get => ProgramRun.Current.hasHandledLink;
        set => ProgramRun.Current.hasHandledLink = value;
    }

    /// <summary>Whether the question is open. Other links are ignored meanwhile.</summary>
    public bool isLaunchingScenario;

    /// <summary>Returns the folder in a link, or null if the link is not to a scenario.</summary>
    public static string? PathOf(string link)
    {
        if (
            !link.StartsWith(Scheme, StringComparison.Ordinal)
            || !Uri.TryCreate(link, UriKind.Absolute, out var uri)
            || uri.Host != ScenarioHost
        )
            return null;
        Log.Debug("{0}", uri.Query);
        return uri.Query.Split('=') is [_, var path, ..] ? Uri.UnescapeDataString(path) : null;
    }

    /// <param name="fromApplicationURL">Whether the program was started with this link.</param>
    public void HandleLaunchQuery(string link, bool fromApplicationURL)
    {
        if (fromApplicationURL && hasProcessedStartupUrl)
            return;
        hasProcessedStartupUrl |= fromApplicationURL;
        if (PathOf(link) is not { } path || isLaunchingScenario)
            return;

        isLaunchingScenario = true;
        string name = Path.GetFileName(Path.TrimEndingDirectorySeparator(path));
        MenuPopup.Show(
            Locale.Text("Launch Custom Scenario?"),
            App.GetWorld() != null
                ? Locale.Text(
                    "Tarsovin has been requested to load custom scenario \"{0}\". You will lose any unsaved progress. Would you like to continue?",
                    name
                )
                : Locale.Text(
                    "Tarsovin has been requested to load custom scenario \"{0}\". Would you like to continue?",
                    name
                ),
            Locale.Text("No"),
            Locale.Text("Yes"),
            action1: null,
            action2: _ => menu.play.QuickSaveCheck(() => Launch(path)),
            closeAction: _ => isLaunchingScenario = false
        );
    }

    void Launch(string path) =>
        App.LaunchScenario(LinkedScenarios.Remember(path), () => menu.Exists() ? menu : null, publishId: "");
}
