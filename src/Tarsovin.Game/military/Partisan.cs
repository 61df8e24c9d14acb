namespace vantor.game;

/// <summary>Whose unit it is: the coalition's, the nation's, or a civilian expert.</summary>
public enum Partisan
{
    International,
    National,
    Expert,
}
