using SkiaSharp;

namespace vantor.engine;

/// <summary>Draws the sky and the land of a scene. Their shapes are derived from the scene's name.</summary>
sealed class Landscape(SKCanvas canvas, Mood mood, string name)
{
    /// <summary>The width of the usual frame. Wider banners also show the land beside it.</summary>
    const int FrameWidth = 1280;

    /// <summary>The left edge of the land. The frame begins at 0.</summary>
    public const int Left = -340;
    public const int Width = FrameWidth - 2 * Left;
    public const int Height = 288;

    const int Step = 4;

    readonly uint seed = name.Aggregate(17u, (hash, letter) => hash * 31 + letter);

    /// <summary>A pseudo-random number from 0 to 1, which depends only on the scene's name and the arguments.</summary>
    public float Noise(int series, int index)
    {
        uint bits = seed + (uint)series * 0x9E3779B9 + (uint)index * 0x85EBCA6B;
        bits = (bits ^ (bits >> 16)) * 0x7FEB352D;
        bits = (bits ^ (bits >> 15)) * 0x846CA68B;
        return (bits >> 8) / (float)(1 << 24);
    }

    public void Sky(Vector2 sun, float sunRadius)
    {
        using var whole = Shapes.Box(SKRect.Create(Left, 0, Width, Height));
        canvas.Fill(whole, 0, 210, mood.Sky);
        for (int i = 0; mood.HasStars && i < 200; i++)
        {
            float y = 170 * Noise(1, i) * Noise(2, i);
            canvas.Disc(Left + Width * Noise(3, i), y, 0.5f + 0.8f * Noise(4, i), mood.Sun.WithAlpha(Noise(5, i)));
        }
        canvas.Glow(sun.X, sun.Y, 380, mood.Sun.WithAlpha(mood.HasStars ? 0.3f : 0.6f));
        canvas.Disc(sun.X, sun.Y, sunRadius * 1.4f, mood.Sun.WithAlpha(0.16f));
        canvas.Disc(sun.X, sun.Y, sunRadius, mood.Sun);
        for (int i = 0; i < 9; i++)
            Cloud(Left + Width * (i + Noise(6, i)) / 9, 26 + 74 * Noise(7, i), 60 + 90 * Noise(8, i));
    }

    /// <summary>Draws pointed mountains. The side towards the sun is brighter.</summary>
    /// <param name="series">Selects the random numbers for the shape.</param>
    /// <param name="foot">The y coordinate of the mountains' base; y points down.</param>
    /// <param name="rise">The greatest possible height above the foot.</param>
    public void Peaks(int series, float foot, float rise, float nearness, float sunX)
    {
        float Crest(float x) =>
            foot
            - rise
                * (
                    0.12f
                    + 0.62f * Jag(series, x / 150)
                    + 0.2f * Jag(series + 1, x / 47)
                    + 0.06f * Jag(series + 2, x / 13)
                );

        using var range = Under(Crest);
        var color = mood.At(nearness);
        canvas.Fill(range, foot - rise * 0.7f, foot + 24, color, Color.Lerp(color, mood.Horizon, 0.6f));

        canvas.Save();
        canvas.ClipPath(range, antialias: true);
        var light = Color.Lerp(mood.Horizon, mood.Sun, 0.5f);
        // Only at summits: light the slope on the side of the sun, with a ragged edge.
        for (int x = Left; x <= Left + Width; x += Step)
        {
            var (from, top) = (x, Crest(x));
            if (Enumerable.Range(-14, 29).Any(near => Crest(from + near * Step) < top))
                continue;
            var (side, drop) = (x < sunX ? 1 : -1, foot + 10 - top);
            var spur = Enumerable
                .Range(0, 7)
                .Select(i => new SKPoint(from + side * i * (9 * Noise(from, i) - 2), top + drop * i / 6));
            using var face = Shapes.Polygon([
                .. spur,
                new(x + side * 130, foot + 10),
                new(x + side * 60, top),
                new(x, top - 4),
            ]);
            canvas.Fill(face, top, top + drop * 0.8f, light.WithAlpha(0.38f), light.WithAlpha(0));
        }
        canvas.Restore();
    }

    /// <summary>Draws rounded hills or dunes, with mist at the bottom.</summary>
    public void Hills(int series, float foot, float rise, float slopeLength, float nearness, float mist = 0.3f)
    {
        using var range = Under(x =>
            foot - rise * (0.85f * Swell(series, x / slopeLength) + 0.15f * Swell(series + 1, 4 * x / slopeLength))
        );
        var color = mood.At(nearness);
        canvas.Fill(range, foot - rise, foot + 26, color, Color.Lerp(color, mood.Horizon, mist));
    }

    public void Water(float top, float sunX)
    {
        using var sheet = Shapes.Box(new SKRect(Left, top, Left + Width, Height));
        canvas.Fill(sheet, top, Height - 16, mood.Horizon, mood.Sky[1], mood.Sky[0]);
        for (int i = 0; i < 140; i++)
        {
            bool glitters = i % 3 == 0;
            float x = glitters ? sunX - 60 + 90 * Noise(30, i) : Left + Width * Noise(30, i);
            using var ripple = Shapes.Box(
                SKRect.Create(x, top + 2 + (Height - top) * Noise(31, i), 12 + 44 * Noise(32, i), 1.5f),
                1
            );
            canvas.Fill(ripple, glitters ? mood.Sun : mood.Shade.WithAlpha(0.18f));
        }
    }

    /// <summary>Draws the ground in the front. It is higher at both sides, to frame the scene.</summary>
    public void Foreground(float level, bool hasGrass)
    {
        float Top(float x) =>
            level - 3 * Swell(40, x / 60) - 22 * MathF.Pow(MathF.Min(1, MathF.Abs(2 * x / FrameWidth - 1)), 6);

        using var ground = Under(Top);
        canvas.Fill(ground, mood.Shade);
        for (int blade = 0; hasGrass && blade < 300; blade++)
        {
            float x = Left + Width * Noise(41, blade / 5);
            var (y, lean) = (Top(x) + 2, blade % 5 - 2);
            using var leaf = Shapes.Polygon([
                new(x + lean - 1.2f, y),
                new(x + 3.4f * lean, y - 6 - 7 * Noise(42, blade)),
                new(x + lean + 1.2f, y),
            ]);
            canvas.Fill(leaf, mood.Shade);
        }
    }

    static SKPath Under(Func<float, float> crest) =>
        Shapes.Polygon([
            .. Enumerable.Range(0, Width / Step + 1).Select(i => Left + i * Step).Select(x => new SKPoint(x, crest(x))),
            new(Left + Width, Height),
            new(Left, Height),
        ]);

    void Cloud(float x, float y, float halfLength)
    {
        using var lower = Shapes.Oval(x, y, halfLength, 4);
        using var upper = Shapes.Oval(x + halfLength * 0.3f, y - 6, halfLength * 0.55f, 4.5f);
        using var cloud = lower.Op(upper, SKPathOp.Union);
        canvas.Fill(cloud, mood.Sun.WithAlpha(mood.HasStars ? 0.08f : 0.24f), blur: 1.2f);
    }

    // Every second point is raised, so that there are no long flat sections.
    float Jag(int series, float at)
    {
        float Knot(int index) => 0.55f * Noise(series, index) + 0.45f * (index & 1);
        at += 2 * Noise(series, -1);
        int knot = (int)MathF.Floor(at);
        return Maths.Lerp(Knot(knot), Knot(knot + 1), at - knot);
    }

    float Swell(int series, float at)
    {
        int knot = (int)MathF.Floor(at);
        return Maths.Lerp(
            Noise(series, knot),
            Noise(series, knot + 1),
            0.5f - 0.5f * MathF.Cos((at - knot) * MathF.PI)
        );
    }
}
