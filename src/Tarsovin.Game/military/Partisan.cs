namespace vantor.game;

/// <summary>The party of a unit: the coalition, the national army or the civilian experts.</summary>
public enum Partisan
{
    International,
    National,
    Expert,
}
