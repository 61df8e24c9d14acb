using SkiaSharp;

namespace vantor.engine;

/// <summary>
/// Draws a portrait from the parts in the table "portrait-kit", in the order in which the person's entry lists them.
/// </summary>
static class PortraitPainter
{
    const int Side = 400;

    /// <summary>A portrait's width and height in the units of its parts. x = 0 is the middle.</summary>
    const float Grid = 200;

    static ArtTable Kit => field ??= ArtTable.Load("portrait-kit");

    public static ArtTable People => field ??= ArtTable.Load("portraits");

    public static Picture Paint(ArtEntry person) =>
        Picture.Drawn(
            Side,
            Side,
            canvas =>
            {
                var wall = Inks.Of(person.Head.Words[0]);
                using var whole = Shapes.Box(SKRect.Create(Side, Side));
                canvas.Fill(whole, 0, Side, wall, Color.Lerp(wall, Inks.Of("dark"), 0.35f));
                canvas.Disc(Side / 2f, Side * 0.47f, Side * 0.41f, Inks.Of("cream").WithAlpha(0.2f));
                DrawBust(canvas, person.Name, SKRect.Create(Side, Side));
            }
        );

    /// <summary>Draws a person without a background.</summary>
    public static void DrawBust(SKCanvas canvas, string name, SKRect area)
    {
        var person = People[name] ?? throw new FormatException($"There is no portrait '{name}'.");
        canvas.SaveLayer();
        canvas.Translate(area.MidX, area.Top);
        canvas.Scale(area.Width / Grid);
        foreach (var worn in person.Lines)
        foreach (var stroke in FromKit(worn.Words[0]).Lines)
        {
            using var piece = Shapes.Piece(stroke, first: 1);
            var color = InkOf(stroke.Words[0], worn, person);
            canvas.Fill(piece, color);
            if (stroke.Option("sides") != "both")
                continue;
            using var twin = piece.Moved(SKMatrix.CreateScale(-1, 1));
            canvas.Fill(twin, color);
        }
        ShadeOneSide(canvas);
        canvas.Restore();
    }

    /// <summary>
    /// Returns a colour by its name. "1" and "2" are the colours that are listed with the part; "skin" and "hair" are
    /// those of the person. Each "-" at the end makes it darker, and each "+" brighter.
    /// </summary>
    static Color InkOf(string word, ArtLine worn, ArtEntry person)
    {
        string name = word.TrimEnd('-', '+');
        var color = Inks.Of(int.TryParse(name, out var slot) ? worn.Words[slot] : person.Head.Option(name) ?? name);
        foreach (var sign in word[name.Length..])
            color = Color.Lerp(color, sign == '-' ? Color.Hex("#2A1210") : Inks.Of("cream"), 0.17f);
        return color;
    }

    // The light comes from the left, like on the map.
    static void ShadeOneSide(SKCanvas canvas)
    {
        using var side = SKPath.ParseSvgPathData("M12 0 Q34 70 20 112 Q14 130 20 140 Q46 160 50 200 H100 V0Z");
        using var shade = new SKPaint
        {
            Color = new SKColor(40, 14, 30, 30),
            BlendMode = SKBlendMode.SrcATop,
            IsAntialias = true,
        };
        canvas.DrawPath(side, shade);
    }

    static ArtEntry FromKit(string part) => Kit[part] ?? throw new FormatException($"The kit has no '{part}'.");
}
