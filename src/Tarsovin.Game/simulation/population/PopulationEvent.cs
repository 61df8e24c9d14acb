namespace vantor.game;

/// <summary>One change of head count. People who came from or went to nowhere have no group on that side.</summary>
public readonly struct PopulationEvent(Population? from, Population? to, int amount)
{
    public readonly Population? from = from;
    public readonly Population? to = to;
    public readonly int amount = amount;

    public bool Involves(PopulationType type) => from?.type == type || to?.type == type;
}
