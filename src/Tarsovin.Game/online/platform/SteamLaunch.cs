namespace vantor.engine;

/// <summary>Handles the instructions with which the store's client has started the program.</summary>
public abstract class SteamLaunch : Component
{
    public bool hadFirstQuery { get; private set; }

    public void HandleQuery()
    {
        Respond();
        hadFirstQuery = true;
    }

    protected virtual void Respond() { }
}

/// <summary>Starts the scenario that the instructions name.</summary>
public class SteamLaunchHandler : SteamLaunch
{
    public IScenarioLauncher? scenarioLauncher;
}
