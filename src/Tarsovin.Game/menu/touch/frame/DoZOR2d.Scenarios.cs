namespace vantor.menu;

// Opens the screens for scenarios, and handles links to a scenario.
public partial class DoZOR2d
{
    public MenuScenarios menuScenarios;
    public MenuScenarioBrowser2d menuScenarioBrowser;

    ScenarioLaunchHandler2d scenarioLaunchHandler => field ??= new(this);

    public override MenuScreen? GetScenarioRootScreen() => menuScenarioBrowser;

    /// <summary>
    /// If the program was started with a link to a scenario, asks whether to play it. Later calls do nothing.
    /// </summary>
    public void HandleScenarioOpenFromCreator() =>
        scenarioLaunchHandler.HandleLaunchQuery(DeepLinks.StartupLink, fromApplicationURL: true);

    [MemberNotNull(nameof(menuScenarios), nameof(menuScenarioBrowser))]
    void AddScenarioScreens()
    {
        menuScenarios = AddScreen(new MenuScenarios(this));
        menuScenarioBrowser = AddScreen(new MenuScenarioBrowser2d(this, AddScreen(new MenuScenarioSearch2d(this))));
    }

    void ListenForDeepLinks() => DeepLinks.Activated += OnDeepLinkActivated;

    void StopListeningForDeepLinks() => DeepLinks.Activated -= OnDeepLinkActivated;

    void OnDeepLinkActivated(string link) => scenarioLaunchHandler.HandleLaunchQuery(link, fromApplicationURL: false);
}
