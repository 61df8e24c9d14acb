namespace vantor.engine;

/// <summary>Answers what the store's client asks for when it starts the program.</summary>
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

/// <summary>Starts the scenario that a launch query names.</summary>
public class SteamLaunchHandler : SteamLaunch
{
    public IScenarioLauncher? scenarioLauncher;
}
