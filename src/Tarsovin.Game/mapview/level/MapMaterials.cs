/*
 * Builds the shader materials that draw one map, from its ground and water to lines, buildings and
 * clouds. The constructor makes those that need the map's own picture; the others have fixed
 * settings and come from initialisers, which run before the constructor's body. Ground, water and
 * clouds share one noise picture, static and so drawn only once.
 */
using SkiaSharp;

namespace vantor.game;

/// <summary>The materials of one level's map.</summary>
public sealed class MapMaterials
{
    const int NoiseSide = 256;

    /// <summary>Smooth noise around 0.5, different in each colour channel.</summary>
    public static readonly Picture Noise = Picture.Drawn(NoiseSide, NoiseSide, DrawNoise);

    public MapMaterials(BakedMap map)
    {
        Surround = new ShaderMaterial("ground")
            .Set("_MainTex", Resources.Load<Picture>(map.GroundPicture))
            .Set("_Noise", Noise)
            .Set("_GroundSize", BakedMap.GroundSize);
        // Copied only once the picture, noise and size are set, so that it carries them. RiverBed
        // is copied after this line's setting and so has that too.
        Ground = Surround.Copy().Set("_InRegion", true);
        RiverBed = Ground.Copy().Set("_LeastGrey", WaterRenderer3d.MinGrey);
        PlainWater = new ShaderMaterial("water").Set("_MainTex", Surround.GetPicture("_MainTex")).Set("_Noise", Noise);
        Water = PlainWater.Copy().Set("_Glints", true);
    }

    public ShaderMaterial Ground { get; }
    public ShaderMaterial Surround { get; }
    public ShaderMaterial RiverBed { get; }
    public ShaderMaterial Water { get; }
    public ShaderMaterial PlainWater { get; }
    public ShaderMaterial Clouds { get; } =
        new ShaderMaterial("clouds").Set("_Noise", Noise).Set("_CloudSoftness", Clouds3d.maxCloudSoftness);
    public ShaderMaterial Field { get; } = new("field");
    public ShaderMaterial Trees { get; } = new("scenery");
    public ShaderMaterial Houses { get; } = new("scenery");
    public ShaderMaterial NewBuildings { get; } = new ShaderMaterial("scenery").Set("_IsNew", true);
    public ShaderMaterial Structures { get; } = new("lit");

    // Lifted above the borders along the river.
    public ShaderMaterial Bridge { get; } = new ShaderMaterial("lit").Set("_DepthLift", 9);
    public ShaderMaterial WarningTape { get; } = new("alarm");

    // Borders are dark and roads light, to tell them apart.
    public ShaderMaterial Border { get; } =
        Edge(Theme.Desk.WithAlpha(0.92f), width: 3.4f, casing: 0.4f).Set("_CasingColor", Theme.Cream);
    public ShaderMaterial HighwayBed { get; } =
        Edge(RoadMaterials.HighwayBed, width: 9, casing: 1.6f)
            .Set("_Lift", new Vector2(24, 2.4f))
            .Set("_Widening", 1.7f)
            .Set("_Dashed", true);
    public ShaderMaterial Selection { get; } = Edge(Color.White, width: 3.5f, casing: 0.3f);

    public static ShaderMaterial TerritoryEdge(Color color) => new ShaderMaterial("territory").Set("_Color", color);

    /// <summary>
    /// Lines from MapMeshes have zero width, so they get their visible thickness from the width
    /// given here.
    /// </summary>
    public static ShaderMaterial Edge(Color color, float width, float casing) =>
        new ShaderMaterial("edge").Set("_Color", color).Set("_Width", width).Set("_Casing", casing);

    static void DrawNoise(SKCanvas canvas)
    {
        // At a frequency of 0.03 the broadest patches are about 1 / 0.03 = 33 pixels across, so
        // nearly eight fit into 256. The fixed seed repeats the same picture on each run.
        using var noise = SKShader.CreatePerlinNoiseFractalNoise(0.03f, 0.03f, numOctaves: 4, seed: 3);
        // The noise varies in alpha too. Three rows of five keep red, green and blue; the last
        // ignores its input and adds 1, so an alpha of 0.4 becomes 0 * 0.4 + 1 = 1.
        using var opaque = SKColorFilter.CreateColorMatrix([
            1,
            0,
            0,
            0,
            0,
            0,
            1,
            0,
            0,
            0,
            0,
            0,
            1,
            0,
            0,
            0,
            0,
            0,
            0,
            1,
        ]);
        using var paint = new SKPaint { Shader = noise, ColorFilter = opaque };
        canvas.DrawPaint(paint);
    }
}
