namespace vantor.game;

/// <summary>The steps in which a game sets itself up. The nexus is the player's headquarters.</summary>
public enum LoadPhase
{
    NotLoaded,
    Primary,
    SpawningPrimary,
    Secondary,
    SpawningSecondary,
    NexusPlaced,
    Finished,
}

/// <summary>Takes part in the load phases. A loaded game runs only the two spawning phases and the finish.</summary>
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
