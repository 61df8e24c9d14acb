/*
 * Paints the territories at a quarter of the map's scale and caches the result. ImageAt paints on
 * first use, whatever size is asked for, and a change in an added group discards the image so that
 * the next call repaints. Add does not discard it, so territories belong in before the first
 * ImageAt. The image stays owned here, and is disposed on a change.
 */
using SkiaSharp;

namespace vantor.game;

/// <summary>
/// A picture of the whole ground in which each territory is washed in its colour, and glows in from its edge.
/// </summary>
public sealed class TerritoryGlow()
    : Picture((int)(BakedMap.GroundSize.X / UnitsPerPixel), (int)(BakedMap.GroundSize.Y / UnitsPerPixel))
{
    const float UnitsPerPixel = 4;
    const float GlowReach = 13;

    readonly List<(ZoneGroup3d group, Color color, float wash)> territories = [];
    SKImage? image;

    public void Add(ZoneGroup3d group, Color color, float wash)
    {
        territories.Add((group, color, wash));
        group.Changed += () =>
        {
            image?.Dispose();
            image = null;
        };
    }

    public override SKImage ImageAt(int width, int height) => image ??= Paint();

    SKImage Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888));
        surface.Canvas.Translate(Width / 2f, Height / 2f);
        // Map coordinates have their origin in the centre and y upwards: the point (40, 20) lands
        // 10 pixels right of the centre and 5 above it.
        surface.Canvas.Scale(1 / UnitsPerPixel, -1 / UnitsPerPixel);
        foreach (var (group, color, wash) in territories)
            Paint(surface.Canvas, group, color, wash);
        return surface.Snapshot();
    }

    static void Paint(SKCanvas canvas, ZoneGroup3d group, Color color, float wash)
    {
        // With the even-odd rule, a loop inside another one cuts a hole.
        using var outline = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        foreach (var loop in group.borderVertices)
            outline.AddPoly([.. loop.Select(vertex => new SKPoint(vertex.position.X, vertex.position.Y))]);
        using var area = outline.Detach();
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, GlowReach * 0.7f);
        using var glow = new SKPaint
        {
            IsStroke = true,
            StrokeWidth = 2 * GlowReach,
            StrokeJoin = SKStrokeJoin.Round,
            Color = color.WithAlpha(0.42f).ToSkia(),
            MaskFilter = blur,
        };
        // Restores the canvas on return, so that this clip does not limit the next territory. The
        // clip also removes the outer half of the stroke, which leaves a glow that fades inwards.
        using var clip = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(area, antialias: true);
        canvas.DrawColor(color.WithAlpha(wash).ToSkia(), SKBlendMode.SrcOver);
        canvas.DrawPath(area, glow);
    }
}
