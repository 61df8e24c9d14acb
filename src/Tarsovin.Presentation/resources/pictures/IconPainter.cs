using SkiaSharp;

namespace vantor.engine;

/// <summary>
/// Draws an icon from the table "icons". It consists of a background, a shape, or both. The shape can have a badge in
/// its corner.
/// </summary>
static class IconPainter
{
    public const int Side = 96;

    /// <summary>The size of the glyphs in the icon library.</summary>
    const float Grid = 24;

    static readonly SKRect Body = new(1.5f, 1.5f, 22.5f, 22.5f);

    public static Picture Paint(ArtLine icon) => Picture.Drawn(Side, Side, canvas => Draw(canvas, icon));

    static void Draw(SKCanvas canvas, ArtLine icon)
    {
        canvas.Scale(Side / Grid);
        string? plate = icon.Option("plate");
        if (plate != null)
        {
            using var outline = Shapes.Of(plate).Fitted(SKRect.Create(Grid, Grid));
            canvas.Fill(outline, Inks.Of(icon.Option("on") ?? "raised"));
        }
        if (icon.Words.Count == 0)
            return;

        float scale = icon.Number("scale", plate == null ? 1 : 0.66f);
        canvas.Translate(icon.Number("x", 0), icon.Number("y", 0));
        canvas.Scale(scale, scale, Grid / 2, Grid / 2);
        using var figure = icon.Words is [var main, var badge] ? WithBadge(main, badge) : OnGrid(icon.Words[0]);
        if (icon.Option("edge") is { } edge)
        {
            using var rim = Shapes.Stroke(figure, 1.6f / scale);
            canvas.Fill(rim, Inks.Of(edge));
        }
        canvas.Fill(figure, Inks.Of(icon.Option("ink") ?? "white"));
    }

    // Always returns a new path, because the caller disposes of it.
    static SKPath OnGrid(string shape) =>
        Shapes.IsOurs(shape) ? Shapes.Of(shape).Fitted(Body) : Shapes.Of(shape).Moved(SKMatrix.Identity);

    // Cuts a disc out of the glyph around the badge, so that both can be distinguished although they have the same
    // colour.
    static SKPath WithBadge(string main, string badge)
    {
        using var glyph = Shapes.Of(main).Fitted(new SKRect(1, 1, 20, 20));
        using var clearing = Shapes.Oval(18, 18, 7, 7);
        using var cleared = glyph.Op(clearing, SKPathOp.Difference);
        using var mark = Shapes.Of(badge).Fitted(new SKRect(13, 13, 23.5f, 23.5f));
        return cleared.Op(mark, SKPathOp.Union);
    }
}
