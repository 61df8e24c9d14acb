using SkiaSharp;

namespace vantor.engine;

/// <summary>
/// Draws an emblem from the table "emblems", such as a player's animal or badge. It consists of flat coloured shapes.
/// </summary>
static class EmblemPainter
{
    const int Side = 256;

    /// <summary>An emblem's width and height in the units of the table. The origin is in the centre.</summary>
    const float Grid = 100;

    public static ArtTable Table => field ??= ArtTable.Load("emblems");

    public static Picture Paint(ArtEntry emblem) =>
        Picture.Drawn(
            Side,
            Side,
            canvas =>
            {
                canvas.Translate(Side / 2, Side / 2);
                canvas.Scale(Side / Grid);
                Draw(canvas, emblem);
            }
        );

    static void Draw(SKCanvas canvas, ArtEntry emblem)
    {
        if (emblem.Head.Words is [var plate])
        {
            using var disc = Shapes.Oval(0, 0, Grid / 2, Grid / 2);
            canvas.ClipPath(disc, antialias: true);
            canvas.DrawColor(Inks.Of(plate).ToSkia());
        }
        foreach (var line in emblem.Lines)
        {
            int saved = canvas.Save();
            canvas.Translate(line.Number("x", 0), line.Number("y", 0));
            canvas.Scale(line.Number("scale", 1));
            DrawLine(canvas, line);
            if (line.Words[0] == "both")
            {
                canvas.Scale(-1, 1);
                DrawLine(canvas, line);
            }
            canvas.RestoreToCount(saved);
        }
    }

    static void DrawLine(SKCanvas canvas, ArtLine line)
    {
        int first = line.Words[0] == "both" ? 1 : 0;
        if (line.Words[first] == "with")
        {
            string name = line.Words[first + 1];
            Draw(
                canvas,
                Table["emblem-parts/" + name]
                    ?? Table[name]
                    ?? throw new FormatException($"There is no emblem '{name}'.")
            );
            return;
        }
        using var shape = Shapes.Piece(line, first + 1);
        canvas.Fill(shape, Inks.Of(line.Words[first]));
    }
}
