namespace vantor.game;

/// <summary>Whatever is on screen and can start a scenario: the menu, or a running game.</summary>
public interface IScenarioLauncher
{
    void LaunchScenario(Scenario scenario);
}
