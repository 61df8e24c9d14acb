namespace vantor.game;

/// <summary>
/// One change of a population. <c>from</c> is null if the people are new, and <c>to</c> if they leave the game.
/// </summary>
public readonly struct PopulationEvent(Population? from, Population? to, int amount)
{
    public readonly Population? from = from;
    public readonly Population? to = to;
    public readonly int amount = amount;

    public bool Involves(PopulationType type) => from?.type == type || to?.type == type;
}
