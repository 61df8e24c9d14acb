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

    /// <summary>What is in the zone, such as "mountain", "town" or "trail". The zone sheet has the same tags.</summary>
    public required string[] Tags { get; init; }
    public required Vector2 Centre { get; init; }

    /// <summary>Counter-clockwise. Adjacent zones have exactly the same vertices along their border.</summary>
    public required Vector2[] Outline { get; init; }
    public required Vector2[] Shrunk { get; init; }

    /// <summary>Whether it borders on the land around the region.</summary>
    public bool IsOnEdge { get; init; }

    /// <summary>Whether it has a shore, on a river or a lake.</summary>
    public bool IsByRiver { get; init; }
    public BakedLink[] Neighbours { get; init; } = [];

    /// <summary>The indices of adjacent waters in <see cref="BakedMap.Waters"/>.</summary>
    public int[] Waters { get; init; } = [];

    /// <summary>
    /// All roads start at the zone's crossroads. Convoys start and end on the first one, which leads out of the region
    /// or is a short lane.
    /// </summary>
    public BakedRoad[] Roads { get; init; } = [];
    public required BakedPoints Points { get; init; }

    /// <summary>The crossroads. It is also the centre of the zone's city, town or hamlet.</summary>
    public Vector2 Settlement { get; init; }
    public BakedTree[] Trees { get; init; } = [];
    public BakedHouse[] Houses { get; init; } = [];
    public BakedField[] Fields { get; init; } = [];
}

/// <summary>The kinds of zone, with the same numbers as in <see cref="CoreZoneType"/>.</summary>
public enum BakedZoneKind
{
    Rural,
    Urban,
    Remote,
}

/// <summary>The connection from one zone to another. The other zone has one in the opposite direction.</summary>
/// <param name="Weight">How easy the terrain is to cross, from 0 to 1.</param>
/// <param name="Border">The common border, clockwise for this zone; empty if nobody can walk across it.</param>
public sealed record BakedLink(int Zone, BakedCrossing Crossing, BakedLinkRoad Road, float Weight, Vector2[] Border);

/// <summary>
/// How people get across: not at all, over a bridge or on land. The numbers are those of the game's
/// <c>Neighbour.TerrainWeight</c>.
/// </summary>
public enum BakedCrossing
{
    None = 0,
    Bridge = 80,
    Normal = 100,
}

/// <summary>
/// The worse of the two zones' best roads. The numbers are those of the game's <c>Neighbour.RoadWeight</c>.
/// </summary>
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
    /// Whether this is the short lane on which convoys start and end in a zone without a road out of the region. It is
    /// not drawn. All other roads are longer, and so have more points.
    /// </summary>
    public bool IsLane => Points.Length == 2;
}

/// <summary>The kinds of road, from best to worst. The numbers are those of the game's <c>RoadType</c>.</summary>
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
