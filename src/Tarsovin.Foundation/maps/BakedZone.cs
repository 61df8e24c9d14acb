namespace com.vantorstudios.foundation;

/// <summary>
/// A zone of a <see cref="BakedMap"/>. Its points are in map coordinates, not relative to its centre.
/// </summary>
public sealed record BakedZone
{
    /// <summary>The distance between <see cref="Shrunk"/> and <see cref="Outline"/>.</summary>
    public const float ShrunkInset = 30;

    public required string Ident { get; init; }
    public required BakedZoneKind Kind { get; init; }

    /// <summary>The tags from the zone sheet.</summary>
    public required string[] Tags { get; init; }
    public required Vector2 Centre { get; init; }

    /// <summary>Counter-clockwise. Adjacent zones have exactly the same vertices along their border.</summary>
    public required Vector2[] Outline { get; init; }
    public required Vector2[] Shrunk { get; init; }
    public bool IsOnEdge { get; init; }
    public bool IsByRiver { get; init; }
    public BakedLink[] Neighbours { get; init; } = [];

    /// <summary>The indices of adjacent waters in <see cref="BakedMap.Waters"/>.</summary>
    public int[] Waters { get; init; } = [];

    /// <summary>
    /// All roads start at the zone's crossroads. The first one does not lead to another zone: convoys start and end on
    /// it.
    /// </summary>
    public BakedRoad[] Roads { get; init; } = [];
    public required BakedPoints Points { get; init; }

    /// <summary>The crossroads. It is also the centre of the zone's city, town or hamlet.</summary>
    public Vector2 Settlement { get; init; }
    public BakedTree[] Trees { get; init; } = [];
    public BakedHouse[] Houses { get; init; } = [];
    public BakedField[] Fields { get; init; } = [];
}

public enum BakedZoneKind
{
    Rural,
    Urban,
    Remote,
}

/// <summary>The connection from one zone to another. The other zone has one in the opposite direction.</summary>
/// <param name="Weight">How easy the terrain is to cross, from 0 to 1.</param>
/// <param name="Border">The common border, clockwise for this zone; empty if there is water between the zones.</param>
public sealed record BakedLink(int Zone, BakedCrossing Crossing, BakedLinkRoad Road, float Weight, Vector2[] Border);

public enum BakedCrossing
{
    None = 0,
    Bridge = 80,
    Normal = 100,
}

public enum BakedLinkRoad
{
    None = 0,
    Trail = 10,
    Road = 50,
    Tarmac = 100,
}

/// <summary>The control points of a road within a zone.</summary>
public sealed record BakedRoad(BakedRoadKind Kind, Vector2[] Points)
{
    /// <summary>
    /// Whether this is the short lane on which a zone's convoys start and end. It is not drawn. All other roads have
    /// bends, and so more points.
    /// </summary>
    public bool IsLane => Points.Length == 2;
}

/// <summary>The kinds of road, from best to worst.</summary>
public enum BakedRoadKind
{
    Tarmac,
    Road,
    Trail,
}

/// <summary>The positions of a zone's structures.</summary>
/// <param name="Lip">The large infrastructure project, such as a dam.</param>
public sealed record BakedPoints(Vector2 RebelBase, Vector2 Fort, Vector2 Cave, Vector2 Lip, Vector2 OpiumField)
{
    public Vector2[] All() => [RebelBase, Fort, Cave, Lip, OpiumField];
}
