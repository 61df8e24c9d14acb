namespace com.vantorstudios.foundation;

/// <summary>
/// One zone of a <see cref="BakedMap"/>. All its points are in map coordinates, not relative to its centre.
/// </summary>
public sealed record BakedZone
{
    /// <summary>How far <see cref="Shrunk"/> lies inside <see cref="Outline"/>.</summary>
    public const float ShrunkInset = 30;

    public required string Ident { get; init; }
    public required BakedZoneKind Kind { get; init; }

    /// <summary>The same tags as in the zone sheet.</summary>
    public required string[] Tags { get; init; }
    public required Vector2 Centre { get; init; }

    /// <summary>
    /// Counter-clockwise, the first vertex not repeated. A border has the very same vertices on both sides.
    /// </summary>
    public required Vector2[] Outline { get; init; }
    public required Vector2[] Shrunk { get; init; }
    public bool IsOnEdge { get; init; }
    public bool IsByRiver { get; init; }
    public BakedLink[] Neighbours { get; init; } = [];

    /// <summary>Indices into <see cref="BakedMap.Waters"/>.</summary>
    public int[] Waters { get; init; } = [];

    /// <summary>
    /// Each starts at the zone's crossroads. The first leads to no other zone: convoys start and end on it.
    /// </summary>
    public BakedRoad[] Roads { get; init; } = [];
    public required BakedPoints Points { get; init; }

    /// <summary>The crossroads, which is also the middle of the zone's city, town or hamlet.</summary>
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

/// <summary>One side of the link between two zones.</summary>
/// <param name="Weight">Ease of crossing by terrain alone, 0 to 1.</param>
/// <param name="Border">The shared border, clockwise round the owner; empty across water.</param>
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

/// <summary>The control points of a road inside one zone.</summary>
public sealed record BakedRoad(BakedRoadKind Kind, Vector2[] Points);

/// <summary>Kinds of road, best first.</summary>
public enum BakedRoadKind
{
    Tarmac,
    Road,
    Trail,
}

/// <summary>Where a zone's fixed tokens stand.</summary>
public sealed record BakedPoints(Vector2 RebelBase, Vector2 Fort, Vector2 Cave, Vector2 Lip, Vector2 OpiumField)
{
    public Vector2[] All() => [RebelBase, Fort, Cave, Lip, OpiumField];
}
