namespace vantor.engine;

/// <summary>
/// Handles the instructions with which a store's client has started the program. No such client is supported at
/// present, so only tests create a handler.
/// </summary>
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

public class SteamLaunchHandler : SteamLaunch
{
    /// <summary>Can start the scenario that the instructions name.</summary>
    public IScenarioLauncher? scenarioLauncher;
}
