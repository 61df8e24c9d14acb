namespace vantor.menu;

// The screens of scenarios. The play hub hides their entry while they are missing.
public partial class DoZOR2d
{
    // TODO: build these in AddScenarioScreens.
    public MenuScreen? menuScenarios;
    public MenuScreen? menuScenarioBrowser;

    public override MenuScreen? GetScenarioRootScreen() => menuScenarioBrowser;

    // TODO: hand the link that the program was started with to scenarioLaunchHandler.
    public void HandleScenarioOpenFromCreator() { }

    void AddScenarioScreens() { }

    // TODO: make scenarioLaunchHandler, and subscribe OnDeepLinkActivated.
    void ListenForDeepLinks() { }

    void StopListeningForDeepLinks() { }
}
