/*
 * Paints one scene entry as a picture, from back to front. Paint hands Picture.Drawn a callback
 * that builds a painter on the canvas, which sets up the mood, the land and the sun from the
 * entry's head, and then runs Draw. Draw alternates ground with the figures of one plane at a
 * time; later strokes cover earlier ones, so the order of its calls is the depth of the scene.
 * Each line of the entry yields a row of copies, and its first word selects an effect or a
 * silhouette from Shapes.
 */
using SkiaSharp;

namespace vantor.engine;

/// <summary>
/// Draws the picture of an event or a decision: a landscape with silhouettes at three distances. Its entry in
/// <c>scenes.txt</c> is explained in <c>docs/pictures.md</c>.
/// </summary>
sealed class ScenePainter
{
    const float Middle = Landscape.Left + Landscape.Width / 2f;

    /// <summary>
    /// A larger level is lower on the canvas. The last number goes to Mood.At, so far figures are
    /// 36% of the way from haze to shade, and near ones have the full shade.
    /// </summary>
    static readonly Plane Far = new("far", 228, 0.36f);
    static readonly Plane Mid = new("mid", 246, 0.64f);
    static readonly Plane Near = new("near", 263, 1);

    readonly SKCanvas canvas;
    readonly ArtEntry scene;
    readonly Mood mood;
    readonly Landscape land;
    readonly Vector2 sun;

    ScenePainter(SKCanvas canvas, ArtEntry scene)
    {
        this.canvas = canvas;
        // Puts x = Landscape.Left at the picture's left edge, so that everything after this can
        // use the coordinates of the landscape.
        canvas.Translate(-Landscape.Left, 0);
        this.scene = scene;
        mood = Mood.Named(scene.Head.Words[0]);
        land = new Landscape(canvas, mood, scene.Name);
        // The head gives the sun relative to the middle and to the near ground. By default it is
        // 300 to the right, at y = 263 - 170 = 93.
        sun = new(Middle + scene.Head.Number("sun", 300), Near.Level - scene.Head.Number("up", 170));
    }

    public static Picture Paint(ArtEntry scene) =>
        Picture.Drawn(Landscape.Width, Landscape.Height, canvas => new ScenePainter(canvas, scene).Draw());

    void Draw()
    {
        var setting = scene.Head;
        land.Sky(sun, setting.Number("size", 26));
        if (setting.Has("dunes") || setting.Has("hills"))
        {
            land.Peaks(10, 200, setting.Has("dunes") ? 44 : 76, 0, sun.X);
            land.Hills(14, 214, 44, 190, 0.13f);
        }
        else
        {
            // The second range has 0.62 of this height: about 108 for alps, otherwise 73.
            int rise = setting.Has("alps") ? 175 : 118;
            land.Peaks(10, 196, rise, 0, sun.X);
            land.Peaks(14, 218, rise * 0.62f, 0.17f, sun.X);
        }

        // Far figures come before the hills at their own level, so those hills are painted over
        // them.
        DrawFigures(Far);
        land.Hills(18, Far.Level, 12, 140, Far.Nearness, 0.2f);
        if (setting.Has("water"))
            land.Water(Far.Level, sun.X);
        else
            land.Hills(20, Mid.Level, 9, 170, Mid.Nearness, 0);
        DrawFigures(Mid);
        DrawFigures(Near);
        // Painted last, over the feet of the near figures. With water it starts 12 lower, at 275.
        land.Foreground(Near.Level + (setting.Has("water") ? 12 : 0), hasGrass: !setting.Has("dunes"));
    }

    void DrawFigures(Plane plane)
    {
        // The index counts all lines of the entry, not only those of this plane, because it
        // selects the noise of each line.
        foreach (var (index, line) in scene.Lines.Index())
        {
            if (PlaneOf(line) != plane)
                continue;
            for (int copy = 0; copy < line.Number("count", 1); copy++)
            {
                // The option "vary" moves and resizes the copies in a row randomly, to draw a crowd or a field.
                float Wobble(int series) => line.Number("vary", 0) * (2 * land.Noise(100 * series + index, copy) - 1);
                // With step 30 and no "vary", copies 0, 1 and 2 stand 0, 30 and 60 from the line's
                // x. The shift is a share of the step, so without a step "vary" only changes
                // sizes. Series 1 and 2 keep position and size independent for up to 100 lines.
                float x = Middle + line.Number(1) + line.Number("step", 0) * (copy + Wobble(1));
                // "up" lifts the whole row, and "climb" lifts each copy further: with 5, copy 2
                // stands 10 higher.
                float y = plane.Level - line.Number("up", 0) - copy * line.Number("climb", 0);
                Draw(line, new(x, y), line.Number(2) * (1 + Wobble(2)), plane);
            }
        }
    }

    /// <summary>
    /// A line that names no plane is near, and "far" wins over "mid".
    /// </summary>
    static Plane PlaneOf(ArtLine line) =>
        line.Has(Far.Name) ? Far
        : line.Has(Mid.Name) ? Mid
        : Near;

    void Draw(ArtLine line, Vector2 foot, float height, Plane plane)
    {
        // Stays null without the option, so that each kind can choose its own default. Fires,
        // blasts and portraits ignore it.
        var ink = line.Option("ink") is { } named ? Inks.Of(named) : (Color?)null;
        switch (line.Words[0])
        {
            case "glow":
                canvas.Glow(foot.X, foot.Y, height, (ink ?? mood.Sun).WithAlpha(0.8f));
                break;
            case "smoke":
                Smoke(foot, height, ink ?? mood.At(plane.Nearness * 0.8f));
                break;
            case "fire":
                Blaze("flame", foot, height);
                break;
            case "blast":
                Blaze("burst", foot, height);
                break;
            case "beam":
                Beam(foot, height, line.Number("turn", 0), line.Number("spread", 0.2f), ink ?? mood.Sun);
                break;
            case "portrait":
                canvas.Glow(foot.X, foot.Y - height * 0.55f, height, mood.Sun.WithAlpha(0.6f));
                PortraitPainter.DrawBust(
                    canvas,
                    line.Words[3],
                    SKRect.Create(foot.X - height / 2, foot.Y - height, height, height)
                );
                break;
            default:
                Figure(line, foot, height, ink, plane);
                break;
        }
    }

    void Figure(ArtLine line, Vector2 foot, float height, Color? ink, Plane plane)
    {
        string name = line.Words[0];
        // The lit part below reuses this placing, which is measured on the main outline. Measured
        // on its own bounds, it would be stretched to the full height.
        var placing = Standing(Shapes.Of(name), foot, height, line.Has("flip"), line.Number("turn", 0));
        using var outline = Shapes.Of(name).Moved(placing);
        // Only near silhouettes in the mood's own colour get a sunlit edge. The outline covers all
        // of this shifted copy but a sliver at the top and on the sun's side; with the sun
        // straight above, only the top remains.
        if (ink == null && plane == Near)
        {
            using var rim = outline.Moved(SKMatrix.CreateTranslation(MathF.Sign(sun.X - foot.X), -0.7f));
            canvas.Fill(rim, mood.Sun.WithAlpha(0.55f));
        }
        canvas.Fill(outline, ink ?? mood.At(plane.Nearness));

        if (!Shapes.Has(name + "_lit"))
            return;
        using var litPart = Shapes.Of(name + "_lit").Moved(placing);
        var lamp = Inks.Of(line.Option("lit") ?? "lamp");
        // A blurred halo lies under the sharp light, and both weaken with distance: the sharp one
        // is opaque when near and about 0.55 when far.
        canvas.Fill(litPart, lamp.WithAlpha(0.5f * plane.Nearness), blur: 4);
        canvas.Fill(litPart, lamp.WithAlpha(0.3f + 0.7f * plane.Nearness));
    }

    static SKMatrix Standing(SKPath shape, Vector2 foot, float height, bool flipped = false, float turn = 0)
    {
        var bounds = shape.TightBounds;
        float scale = height / bounds.Height;
        // The middle of the shape's bottom edge goes to the origin first, so that scaling,
        // flipping and turning leave the foot in place. Only then does it move to its position.
        return SKMatrix
            .CreateTranslation(-bounds.MidX, -bounds.Bottom)
            .PostConcat(SKMatrix.CreateScale(flipped ? -scale : scale, scale))
            .PostConcat(SKMatrix.CreateRotationDegrees(turn))
            .PostConcat(SKMatrix.CreateTranslation(foot.X, foot.Y));
    }

    void Blaze(string shape, Vector2 foot, float height)
    {
        canvas.Glow(foot.X, foot.Y - height * 0.3f, height * 1.9f, Inks.Of("ember").WithAlpha(0.85f));
        // Three tongues share a foot, each smaller and drawn over the last. The middle one is
        // mirrored, so its edge does not merely repeat the outer one.
        foreach (var (ink, scale) in new[] { ("ember", 1), ("lamp", 0.7f), ("cream", 0.38f) })
        {
            using var tongue = Shapes.Of(shape).Moved(Standing(Shapes.Of(shape), foot, height * scale, ink == "lamp"));
            canvas.Fill(tongue, Inks.Of(ink));
        }
        for (int i = 0; i < 14; i++)
        {
            // The noise depends on the foot's x, so fires at different places get different
            // sparks. A noise of 0.5 in both puts a spark straight above the foot, at the full
            // height.
            var (across, up) = (land.Noise((int)foot.X, i) - 0.5f, 0.6f + 0.8f * land.Noise((int)foot.X + 1, i));
            canvas.Disc(foot.X + 1.3f * height * across, foot.Y - height * up, 0.6f + height / 120, Inks.Of("lamp"));
        }
    }

    void Smoke(Vector2 foot, float height, Color color)
    {
        const int Puffs = 36;
        for (int i = 0; i < Puffs; i++)
        {
            float risen = (float)i / Puffs;
            float radius = height * (0.035f + 0.15f * risen) * (0.7f + 0.6f * land.Noise(50, i));
            // The drift grows with the square of the rise, so the column starts upright and bends
            // to the right: by an eighth of the height halfway up.
            float x = foot.X + 0.5f * height * risen * risen + radius * (land.Noise((int)foot.X, i) - 0.5f) * 1.6f;
            canvas.Disc(x, foot.Y - height * risen, radius, color.WithAlpha(0.42f * (1 - risen * 0.85f)));
        }
    }

    void Beam(Vector2 lamp, float length, float turn, float spread, Color color)
    {
        canvas.Save();
        canvas.Translate(lamp.X, lamp.Y);
        canvas.RotateDegrees(turn);
        // The cone points up from the origin, which is now the lamp, so the turn pivots there. The
        // spread is half the width per length: 0.2 at length 100 makes the far end 40 wide.
        using var cone = Shapes.Polygon([new(0, 0), new(-spread * length, -length), new(spread * length, -length)]);
        canvas.Fill(cone, -length, 0, color.WithAlpha(0), color.WithAlpha(0.4f), color.WithAlpha(0.75f));
        canvas.Restore();
    }

    /// <param name="Level">The y coordinate of the ground at this distance.</param>
    sealed record Plane(string Name, float Level, float Nearness);
}
