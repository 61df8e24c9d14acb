namespace vantor.game;

/// <summary>
/// The perks of a running game. The list is the same object as in the launch data, so perks that are gained during the
/// game are saved.
/// </summary>
public class PerkSystem(List<Perk> perks) : ISimulateQ3, ISimulationSetup, ILogger
{
    public readonly List<Perk> perks = perks;

    readonly DynBitSet enabled = new(perks.Select(perk => perk.ident).Where(ident => ident >= 0));

    public int Count => perks.Count;

    public Perk this[int index] => perks[index];

    public bool IsEnabled(Perk perk) => IsEnabled(perk.ident);

    public bool IsEnabled(int ident) => ident >= 0 && enabled.Contains(ident);

    public void Add(Perk perk)
    {
        perks.Add(perk);
        if (perk.ident >= 0)
            enabled.Add(perk.ident);
    }

    // Iterates over a copy, because the free initiative of a perk may activate another perk, which applies itself.
    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        foreach (var perk in perks.ToArray())
            perk.Setup(global, world, phase);
    }

    /// <summary>
    /// Does nothing. The simulator requires everything in it to take part in one quarter of the turn, but perks
    /// apply their effects during set-up.
    /// </summary>
    public void SimulateQ3(WorldSimulation global, WorldController world) { }

    public void OnLogger(Log.IVisitor logger, Log.IVisitor more)
    {
        foreach (var (i, perk) in perks.Index())
            logger.Log(i.ToString(), $"{perk.title} {perk.perktype}");
    }
}
