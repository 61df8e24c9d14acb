namespace Tarsovin.Tools;

/// <summary>The light on the ground, for each pixel: a warm sun in the north-west and a cool sky.</summary>
sealed class Sunlight
{
    /// <summary>The offset of an object's shadow on the ground, for each unit of its height.</summary>
    public static readonly Vector2 ShadowFall = new(0.62f, -0.62f);

    /// <summary>Gentle slopes are lit as if they were this much steeper, or the plains would look flat.</summary>
    const float Exaggeration = 3.8f;

    /// <summary>How much the shadow of a mountain descends for each map unit.</summary>
    const float ShadowSlope = 0.36f;

    static readonly Vector3 ToSun = Vector3.Normalize(new Vector3(-1, 1, 1.2f));
    static readonly Vector3 Sun = new(0.61f, 0.54f, 0.42f);
    static readonly Vector3 Sky = new(0.4f, 0.45f, 0.57f);

    /// <summary>The relief with its crags and dunes, a cell for each pixel.</summary>
    readonly Surface ground;
    readonly Surface shade;
    readonly Surface hollows;
    readonly Noise noise;

    public Sunlight(Landscape land, LandCover cover, float pixelSize)
    {
        noise = new Noise(land.Source.Seed).Layer(80);
        var height = land.Relief.Height;
        ground = Surface.Of(
            pixelSize,
            point =>
                height.CurvedAt(point)
                + Crags(point, land.Relief.Steepness.At(point)) * BakeMath.SmoothStep(0, 6, land.Water.Shore.At(point))
                + land.Source.Climate.Dunes * Dunes(point, cover.Sand.At(point))
        );
        shade = CastShadows(height);
        var (near, far) = (height.Blurred(5), height.Blurred(26));
        hollows = Surface.Of(
            Surface.Fine,
            point => 0.5f * (near[point] - height[point]) + 0.08f * (far[point] - height[point])
        );
    }

    /// <summary>The gradient of the ground, including its smallest crags. It points uphill.</summary>
    public Vector2 SlopeAt(Vector2 point)
    {
        int cell = ground.IndexAt(point);
        var (x, y) = (cell % ground.Width, cell / ground.Width);
        return new Vector2(ground[x + 1, y] - ground[x - 1, y], ground[x, y + 1] - ground[x, y - 1])
            / (2 * ground.CellSize);
    }

    /// <summary>About 1 in a gully, -1 on a crest.</summary>
    public float HollowAt(Vector2 point) => Math.Clamp(hollows.At(point), -1, 1);

    /// <summary>The light, by which the ground's colour is multiplied; about white on level ground.</summary>
    public Vector3 At(Vector2 point)
    {
        var slope = SlopeAt(point);
        var normal = Vector3.Normalize(new Vector3(-slope * Exaggeration / (1 + 2.4f * slope.Length()), 1));
        float direct = MathF.Max(0, Vector3.Dot(normal, ToSun) + 0.1f) / (ToSun.Z + 0.1f);
        return Sun * direct * (1 - 0.5f * shade.At(point))
            + Sky * (0.8f + 0.2f * normal.Z) * (1 - 0.2f * HollowAt(point));
    }

    /// <summary>How bright a roof or water is here: only the shadows of mountains darken it.</summary>
    public float OnLevelSurface(Vector2 point) => 1 - 0.3f * shade.At(point);

    float Crags(Vector2 point, float steepness)
    {
        float rocky = BakeMath.SmoothStep(0.16f, 0.6f, steepness);
        float lumps = 0.04f * noise.Fractal(point, 7, 2);
        return rocky > 0 ? lumps + 0.8f * rocky * (noise.Layer(1).Ridged(point, 13, 3) - 0.5f) : lumps;
    }

    /// <summary>
    /// The height of the dunes, from 0 to about 1. They rise gently on the windward side and fall steeply on the other.
    /// Smaller dunes lie on top.
    /// </summary>
    float Dunes(Vector2 point, float sand)
    {
        if (sand <= 0)
            return 0;
        float Wave(Vector2 wind, float length, int layer)
        {
            const float crest = 0.7f;
            float phase =
                Vector2.Dot(point, wind) / length + 1.05f * noise.Layer(layer).Fractal(point, length * 2.6f, 3);
            phase -= MathF.Floor(phase);
            float rise = phase < crest ? phase / crest : (1 - phase) / (1 - crest);
            return MathF.Pow(rise, 1.5f)
                * BakeMath.SmoothStep(-0.6f, 0.4f, noise.Layer(layer + 1).At(point, length * 1.9f));
        }
        return sand
            * (0.3f + 0.7f * BakeMath.SmoothStep(-0.5f, 0.3f, noise.At(point, 230)))
            * (Wave(new(0.9f, -0.44f), 46, 2) + 0.06f * Wave(new(0.98f, 0.17f), 11, 4));
    }

    /// <summary>How much each cell is in the shadow of the mountains, from 0 to 1.</summary>
    static Surface CastShadows(Surface height)
    {
        // The height below which the air over each cell is in shadow, found in one pass from the north-west.
        var top = new Surface(height.CellSize);
        float drop = ShadowSlope * height.CellSize * MathF.Sqrt(2);
        for (int y = height.Height - 1; y >= 0; y--)
        for (int x = 0; x < height.Width; x++)
            top.Cells[top.IndexOf(x, y)] = MathF.Max(height[x, y], top[x - 1, y + 1] - drop);
        return Surface.Of(height.CellSize, point => BakeMath.SmoothStep(0, 3, top[point] - height[point])).Blurred(2);
    }
}
