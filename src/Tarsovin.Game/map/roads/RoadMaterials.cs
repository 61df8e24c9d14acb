namespace vantor.game;

/// <summary>The materials of the roads, for the "road" shader.</summary>
public static class RoadMaterials
{
    public const string Bare = "Road_none";

    /// <summary>The colour under a highway, in both front ends: the brightest line on the map.</summary>
    public static readonly Color HighwayBed = Color.Hex("#FFC933");

    static readonly Dictionary<string, ShaderMaterial> byName = Catalogue();

    /// <param name="name">"Road_none", or for example "Road_tarmac_2" or "Road_trail_1_no_cars".</param>
    public static ShaderMaterial? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>The material of every road at level 0.</summary>
    public static ShaderMaterial None => byName[Bare];

    public static string NameOf(RoadType type, int level, bool showCars) =>
        $"Road_{type.ToString().ToLowerInvariant()}_{level}{(showCars ? "" : "_no_cars")}";

    /// <summary>A new material for a kind of road, as it looks at level 1 without cars.</summary>
    public static ShaderMaterial Of(RoadType type) =>
        Surface(
            Color.Hex(
                type == RoadType.Tarmac ? "#5B554E"
                : type == RoadType.Road ? "#FFF3D4"
                : "#DCC496"
            )
        );

    /// <summary>Sets the shader's parameters for a level. Returns the same material.</summary>
    public static ShaderMaterial SetLevel(ShaderMaterial material, RoadType type, int level, bool showCars) =>
        material
            .Set("_CARTOGGLE_ON", showCars && type != RoadType.Trail)
            .Set("_Standard", level >= 2)
            .Set("_Advanced", level >= 3);

    static ShaderMaterial Surface(Color color) => new ShaderMaterial("road").Set("_Color", color);

    static Dictionary<string, ShaderMaterial> Catalogue()
    {
        Dictionary<string, ShaderMaterial> all = new() { [Bare] = Surface(Color.Hex("#C9B184").WithAlpha(0.45f)) };
        foreach (var type in Enum.GetValues<RoadType>())
            for (int level = 1; level <= 3; level++)
                foreach (bool cars in (bool[])[true, false])
                    // No shader reads NOCARS, but Road2d does when it rebuilds a road.
                    all[NameOf(type, level, cars)] = SetLevel(Of(type), type, level, cars).Set("NOCARS", !cars);
        return all;
    }
}
