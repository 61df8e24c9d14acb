namespace Tarsovin.Tools;

/// <summary>A map as its author wrote it. docs/maps.md describes the file.</summary>
public sealed class MapSource(string name, string hash)
{
    public string Name => name;

    /// <summary>A hash of the statements. Comments and spacing do not affect it.</summary>
    public string Hash => hash;
    public Climate Climate { get; set; } = Climate.Meadow;
    public int Seed { get; set; }
    public int People { get; set; }

    /// <summary>Sorted by ident once the file is read.</summary>
    public List<ZoneSite> Zones { get; } = [];
    public List<Ridge> Ridges { get; } = [];
    public List<Watercourse> Waters { get; } = [];
    public List<Landmark> Landmarks { get; } = [];
    public List<RoadLine> Roads { get; } = [];

    public static string FileOf(string name) => AssetFolder.File($"maps/{name}.txt");

    public static MapSource Load(string name) => MapSourceReader.Read(name, File.ReadAllText(FileOf(name)));

    public int IndexOf(string ident) => Zones.FindIndex(zone => zone.Ident == ident);

    public MapSourceException Fault(string problem) => new($"{Name}: {problem}");

    public MapSourceException Fault(int zone, string problem) => Fault($"zone {Zones[zone].Ident} {problem}");
}

/// <summary>A source that cannot be baked. The message names the map, and the zone if there is one to blame.</summary>
public sealed class MapSourceException(string message) : Exception(message);

/// <summary>A zone as the map's author described it. It grows from its site.</summary>
/// <param name="Threat">The insurgents' pull on the zone, 0 to 3.</param>
/// <param name="Crowding">Multiplies the zone's share of the people, and the area of a city.</param>
public sealed record ZoneSite(
    string Ident,
    string Name,
    Vector2 Site,
    BakedZoneKind Kind,
    string[] Tags,
    float Threat,
    float Crowding
)
{
    public string BaseTerrain => Tags.First(ZoneTags.Bases.Contains);

    public bool Has(string tag) => Tags.Contains(tag);
}

/// <summary>A line of high ground. The crest of a wall belongs to no zone, so nothing crosses it.</summary>
public sealed record Ridge(float Height, float Width, Vector2[] Points, bool IsWall);

public enum WaterKind
{
    River,
    Lake,

    /// <summary>A raised lake, dammed at its first point.</summary>
    Reservoir,
}

/// <summary>A line of water with its width at each point. A river runs from first to last.</summary>
public sealed record Watercourse(WaterKind Kind, Vector2[] Points, float[] Widths);

public enum LandmarkKind
{
    Volcano,
    SaltPan,
    OilSeep,
}

public sealed record Landmark(LandmarkKind Kind, Vector2 Position, float Radius);

/// <summary>A road through zones in order, which may come from and go on to points outside the region.</summary>
public sealed record RoadLine(BakedRoadKind Kind, string[] Zones, Vector2? From, Vector2? To);

/// <summary>The tags that the baker knows. The tag sheet has a row for each.</summary>
public static class ZoneTags
{
    public const string Grassland = "grassland";
    public const string Scrubland = "scrubland";
    public const string Desert = "desert";
    public const string Forest = "forest";
    public const string Mountain = "mountain";
    public const string Valley = "valley";
    public const string Farmland = "farmland";
    public const string Town = "town";
    public const string City = "city";
    public const string Urban = "urban";
    public const string FortSuitable = "fort_suitable";
    public const string Project = "lip";
    public const string ConvoyEntry = "hinterlands_access";

    public static readonly string[] Bases = [Grassland, Scrubland, Desert, Forest, Mountain];

    /// <summary>What a source may add to the base. The baker adds the road's tag, and "urban" to urban zones.</summary>
    public static readonly string[] Extras = [Valley, Farmland, Town, City, FortSuitable, Project, ConvoyEntry];

    public static string Of(BakedRoadKind road) => road.ToString().ToLowerInvariant();
}
