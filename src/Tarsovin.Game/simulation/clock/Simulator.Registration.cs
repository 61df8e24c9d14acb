namespace vantor.game;

public partial class Simulator
{
    /// <summary>Marker interface for objects that can be registered with the clock.</summary>
    public interface ISimulate;

    /// <summary>A registered object and its name in the log.</summary>
    public sealed class Simulatable(ISimulate sim, string name)
    {
        public readonly ISimulate sim = sim;
        public readonly string name = name;
    }

    /// <summary>One quarter of the turn and the objects that take part in it.</summary>
    public sealed class Quarter(int quarter, float perc) : Serializable
    {
        public readonly int quarter = quarter;

        /// <summary>The fraction of the turn after which this quarter runs.</summary>
        public readonly float perc = perc;
        public readonly List<Simulatable> simulations = [];

        /// <summary>The last turn in which this quarter ran.</summary>
        public int turn = -1;

        public bool Takes(ISimulate sim) =>
            quarter switch
            {
                0 => sim is ISimulateQ0,
                1 => sim is ISimulateQ1,
                2 => sim is ISimulateQ2,
                3 => sim is ISimulateQ3,
                _ => false,
            };

        public void Run(WorldController world)
        {
            // Objects that are added to this quarter during the loop first run next turn.
            for (int i = 0, count = simulations.Count; i < count; i++)
            {
                var sim = simulations[i].sim;
                switch (quarter)
                {
                    case 0:
                        ((ISimulateQ0)sim).SimulateQ0(world.simulation, world);
                        break;
                    case 1:
                        ((ISimulateQ1)sim).SimulateQ1(world.simulation, world);
                        break;
                    case 2:
                        ((ISimulateQ2)sim).SimulateQ2(world.simulation, world);
                        break;
                    case 3:
                        ((ISimulateQ3)sim).SimulateQ3(world.simulation, world);
                        break;
                }
            }
        }

        public void Serialize(Context context, SerializationVersion version, Phase phase) =>
            context.Serialize(ref turn);
    }

    public readonly List<Simulatable> simulations = [];

    /// <summary>The last load phase that <see cref="InitializeSimulations"/> has completed.</summary>
    public LoadPhase loadPhase = LoadPhase.NotLoaded;

    /// <summary>
    /// Whether the full set-up has run. Saved with the game, so that a loaded game runs only the short one.
    /// </summary>
    public bool alreadySetup;

    /// <summary>
    /// Registers an object. Within a quarter or a load phase, objects run in the order they were added.
    /// </summary>
    public void Add(ISimulate sim, string name)
    {
        simulations.Add(new Simulatable(sim, name));

        int filed = 0;
        foreach (var candidate in quarters)
        {
            if (!candidate.Takes(sim))
                continue;
            candidate.simulations.Add(new Simulatable(sim, name));
            filed++;
        }

        if (filed == 0)
            Log.Error("Simulation doesn't implement appropriate ISimulateQ interface. Name = {0}", name);
        else if (filed > 1)
            Log.Info("Added simulation '{0}' to {1} quarter(s).", name, filed);

        if (loadPhase != LoadPhase.NotLoaded && sim is ISimulationSetup latecomer)
            RunEarlierPhases(latecomer);
    }

    /// <summary>Excludes an object from later load phases. It still takes its turns.</summary>
    public bool Remove(ISimulateQ0 sim)
    {
        int removed = simulations.RemoveAll(entry => ReferenceEquals(entry.sim, sim));
        if (removed > 1)
            Log.Warning("Removed more than one simulation component. Likely it was registered twice.");
        return removed > 0;
    }

    public void NexusIsPlaced()
    {
        if (nexusSpawned)
        {
            Log.Warning("NexusIsPlaced called twice. Ignoring additional calls.");
            return;
        }

        nexusSpawned = true;
        if (loadPhase != LoadPhase.Finished)
            return;
        Log.Info("Nexus got placed after Setup() logic ran.");
        SetUpAll(LoadPhase.NexusPlaced);
    }

    /// <summary>Lazily evaluated, because an earlier phase may place the headquarters.</summary>
    public IEnumerable<LoadPhase> GetLoadPhases()
    {
        if (alreadySetup)
        {
            yield return LoadPhase.SpawningPrimary;
            yield return LoadPhase.SpawningSecondary;
            yield return LoadPhase.Finished;
            yield break;
        }

        yield return LoadPhase.Primary;
        yield return LoadPhase.SpawningPrimary;
        yield return LoadPhase.Secondary;
        yield return LoadPhase.SpawningSecondary;
        if (nexusSpawned)
        {
            Log.Info("Nexus got placed before Setup() logic ran - including it with Setup()");
            yield return LoadPhase.NexusPlaced;
        }
        else
        {
            Log.Info("Setup() is running, but no nexus placed. Skipping Nexus Setup() bit.");
        }
        yield return LoadPhase.Finished;
    }

    public void InitializeSimulations()
    {
        foreach (var phase in GetLoadPhases())
        {
            using (new Benchmark($"Setup(Phase.{phase})"))
                SetUpAll(phase);
            loadPhase = phase;
        }
        alreadySetup = true;
    }

    // By index, so that objects registered during the phase are reached in the same pass.
    void SetUpAll(LoadPhase phase)
    {
        for (int i = 0; i < simulations.Count; i++)
            if (simulations[i].sim is ISimulationSetup setup)
                setup.Setup(world.simulation, world, phase);
    }

    void RunEarlierPhases(ISimulationSetup latecomer)
    {
        Log.Warning(
            "Object added to simulator during loading. This hasn't been well tested yet. It things work well - remove this message."
        );
        // This leaves out the phase that was completed last. At present, no object is registered so late.
        for (var phase = LoadPhase.Primary; phase < loadPhase; phase++)
            latecomer.Setup(world.simulation, world, phase);
    }
}
