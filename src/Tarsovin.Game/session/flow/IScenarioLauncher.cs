namespace vantor.game;

/// <summary>Something that can start a scenario: the menu, or a running game.</summary>
public interface IScenarioLauncher
{
    void LaunchScenario(Scenario scenario);
}
