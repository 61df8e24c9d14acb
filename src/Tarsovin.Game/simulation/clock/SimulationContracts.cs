namespace vantor.game;

/// <summary>The phases in which a game is set up. "Nexus" means the player's headquarters.</summary>
public enum LoadPhase
{
    NotLoaded,
    Primary,
    SpawningPrimary,
    Secondary,
    SpawningSecondary,

    /// <summary>If the headquarters is placed later, this phase runs then, after <see cref="Finished"/>.</summary>
    NexusPlaced,
    Finished,
}

/// <summary>
/// Takes part in the load phases. For a saved game, only the two spawning phases and the last one run.
/// </summary>
public interface ISimulationSetup
{
    void Setup(WorldSimulation global, WorldController world, LoadPhase phase);
}

/// <summary>Runs as each turn begins.</summary>
public interface ISimulateQ0 : Simulator.ISimulate
{
    void SimulateQ0(WorldSimulation global, WorldController world);
}

/// <summary>Runs a quarter of the way through each turn.</summary>
public interface ISimulateQ1 : Simulator.ISimulate
{
    void SimulateQ1(WorldSimulation global, WorldController world);
}

/// <summary>Runs half way through each turn.</summary>
public interface ISimulateQ2 : Simulator.ISimulate
{
    void SimulateQ2(WorldSimulation global, WorldController world);
}

/// <summary>Runs three quarters of the way through each turn.</summary>
public interface ISimulateQ3 : Simulator.ISimulate
{
    void SimulateQ3(WorldSimulation global, WorldController world);
}
