namespace com.vantorstudios.foundation;

/// <summary>
/// Everything the bake tool works out about one map, as plain data. Points are in map units, centred on the origin
/// with y up, and unstretched: a mirrored game negates x as it would for any other stretch.
/// </summary>
public sealed record BakedMap
{
    /// <summary>The rectangle that the rules play in.</summary>
    public static readonly Vector2 Size = new(1920, 1080);

    /// <summary>
    /// The rectangle that the ground picture and the heights cover: the region and the land around it.
    /// </summary>
    public static readonly Vector2 GroundSize = new(2304, 1296);

    /// <summary>
    /// The ground picture fades to this colour at its rim, so a view wider than the ground clears to it.
    /// </summary>
    public const string DeskColour = "#171412";

    /// <summary>Every map, by the name of its source file.</summary>
    public static readonly IReadOnlyList<string> Names =
    [
        "floodplains",
        "khost",
        "herat",
        "badghis",
        "nangahar",
        "asadabad",
        "azuredam",
        "opium",
        "blackgold",
        "eruption",
    ];

    /// <summary>The map's ident in lower case.</summary>
    public required string Name { get; init; }

    /// <summary>Tells whether the source has changed since this was baked.</summary>
    public required string SourceHash { get; init; }
    public required BakedFloor Floor { get; init; }

    /// <summary>The outer edge of all zones and water together, counter-clockwise.</summary>
    public required Vector2[] Outline { get; init; }

    /// <summary>Sorted by ident. Every zone index in the record counts in this array.</summary>
    public required BakedZone[] Zones { get; init; }
    public required BakedWater[] Waters { get; init; }
    public required BakedBridge[] Bridges { get; init; }
    public required BakedProject Project { get; init; }
    public required BakedPath[] Paths { get; init; }
    public required BakedLattice Lattice { get; init; }
    public required HeightField Heights { get; init; }

    /// <summary>The zone sheet's name, as the sheet reader takes it.</summary>
    public string ZoneSheet => $"world.xlsx$zone data - {Name}";

    /// <summary>
    /// Resource path of the lit picture of the ground. It covers <see cref="GroundSize"/>, north at the top.
    /// </summary>
    public string GroundPicture => GroundPictureOf(Name);

    public static string GroundPictureOf(string name) => $"{Folder(name)}/ground";

    /// <summary>
    /// Resource path of a picture of how deep a flood stands: mid-grey at the water's edge, lighter where it is deeper.
    /// It covers the same land as the ground's. Only a map with floodlands has one.
    /// </summary>
    public string FloodPicture => $"{Folder(Name)}/flood";

    /// <summary>Resource path of a 16:9 picture of <see cref="Size"/> with borders and roads drawn in.</summary>
    public static string PreviewOf(string name) => $"{Folder(name)}/preview";

    /// <summary>The resource folder of a map's baked files.</summary>
    public static string Folder(string name) => $"maps/baked/{name.ToLowerInvariant()}";

    /// <summary>Reads a map by its ident, in any case.</summary>
    public static BakedMap Load(string name) =>
        BakedMapFile.Read(
            Resources.Bytes($"{Folder(name)}/layout")
                ?? throw new FileNotFoundException($"There is no baked map named {name}.")
        );

    /// <summary>Height of the ground, or of the water's surface, in map units.</summary>
    public float HeightAt(Vector2 point) => Heights.At(point);
}

/// <summary>What the ground at the headquarters is made of.</summary>
public enum BakedFloor
{
    Grass,
    Sand,
    Stone,
}

/// <summary>A lake, a stretch of river, or land that a broken dam floods.</summary>
public sealed record BakedWater
{
    /// <summary>Counter-clockwise. It shares its vertices with the shore zones, unless it is flood land.</summary>
    public required Vector2[] Outline { get; init; }

    /// <summary>The zones that list this body in their <see cref="BakedZone.Waters"/>.</summary>
    public required int[] Shores { get; init; }

    /// <summary>The way the water runs; zero on a lake.</summary>
    public Vector2 Flow { get; init; }

    /// <summary>Lies over the zones and shows only when flooded.</summary>
    public bool IsFloodland { get; init; }
}

/// <summary>
/// Where a road crosses a river, from the bank of <paramref name="Zone"/> to that of <paramref name="FarZone"/>.
/// </summary>
public sealed record BakedBridge(int Zone, int FarZone, Vector2 From, Vector2 To, BakedRoadKind Kind);

/// <summary>
/// The line that the large project's model stands along: a dam's wall, or else a plot by the zone's project point.
/// </summary>
public sealed record BakedProject(int Zone, Vector2 From, Vector2 To, bool IsDam);

/// <summary>A line across the map for scenery to follow.</summary>
public sealed record BakedPath(BakedPathUse Use, Vector2[] Points);

public enum BakedPathUse
{
    All,
    Birds,
    HqHelicopter,
    Goats,
}
