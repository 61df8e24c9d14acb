namespace vantor.game;

/// <summary>Who a unit belongs to: the coalition, the nation, or a civilian expert.</summary>
public enum Partisan
{
    International,
    National,
    Expert,
}
