using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// Bold text in the world, with a dark outline. It may contain markup, and is never mirrored, even if its parent is.
/// </summary>
public class TextNode(string name = "Text") : QuadVisual(name)
{
    const float DrawnSize = 32;
    const float Margin = 4;

    Picture? picture;

    public string Text
    {
        get;
        set
        {
            if (field != value)
                (field, picture) = (value, null);
        }
    } = "";

    /// <summary>The font size in local units.</summary>
    public float FontSize { get; set; } = 20;
    public Color Color { get; set; } = Color.White;

    /// <summary>
    /// The point of the text that is at the node's position, as fractions from its bottom left corner.
    /// </summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    protected internal override void Draw(IQuadSink quads, Camera camera)
    {
        if (Text.Length == 0 || Color.A <= 0)
            return;
        picture ??= Typeset();
        var size = picture.Size * FontSize / DrawnSize * Vector2.Abs(WorldScale.XY());
        var right = Vector3.Transform(new Vector3(size.X, 0, 0), WorldRotation);
        var up = Vector3.Transform(new Vector3(0, size.Y, 0), WorldRotation);
        quads.Add(new(picture, Ground.Drape(WorldPosition) - right * Pivot.X - up * Pivot.Y, right, up, Color));
    }

    Picture Typeset()
    {
        var spec = new TextSpec(Text, DrawnSize, FontWeight.Bold);
        var size = ShapedText.Measure(spec) + new Vector2(2 * Margin);
        return Picture.Drawn(Maths.CeilToInt(size.X), Maths.CeilToInt(size.Y), canvas => Paint(canvas, spec));
    }

    static void Paint(SKCanvas canvas, TextSpec spec)
    {
        using var shaped = new ShapedText(spec, alignment: 0.5f);
        using var fill = new SKPaint { IsAntialias = true };
        using var edge = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = 5,
            StrokeJoin = SKStrokeJoin.Round,
            Color = new SKColor(20, 16, 12, 200),
        };
        foreach (var (glyphs, color) in shaped.Runs)
        {
            canvas.DrawText(glyphs, Margin, Margin, edge);
            fill.Color = (color ?? Color.White).ToSkia();
            canvas.DrawText(glyphs, Margin, Margin, fill);
        }
    }
}
