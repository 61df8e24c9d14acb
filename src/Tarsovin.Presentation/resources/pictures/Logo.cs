/*
 * Provides two pictures by path: the emblem alone, and the wordmark with the emblem above the
 * letters. Both use `DrawEmblem`, which scales its drawing to the given area.
 */
using SkiaSharp;

namespace vantor.engine;

/// <summary>Draws the game's name and emblem. The emblem is a sun over mountains in a hexagon.</summary>
static class Logo
{
    public static Picture? Find(string path) =>
        path.ToLowerInvariant() switch
        {
            "menu/icon" => Picture.Drawn(256, 256, canvas => DrawEmblem(canvas, SKRect.Create(256, 256))),
            "menu/logo" => Picture.Drawn(720, 240, DrawWordmark),
            _ => null,
        };

    static void DrawWordmark(SKCanvas canvas)
    {
        DrawEmblem(canvas, SKRect.Create(292, 0, 136, 136));
        using var letters = Shapes.Of("wordmark").Fitted(new SKRect(16, 152, 704, 232));
        canvas.Fill(letters, 152, 232, Inks.Of("cream"), Inks.Of("cream"), Inks.Of("gold"));
        // The rules span 120 to 270 and 450 to 600, so each ends 90 units from the middle at 360,
        // level with the emblem's centre.
        foreach (var left in (float[])[120, 450])
        {
            using var rule = Shapes.Box(SKRect.Create(left, 66, 150, 4), 2);
            canvas.Fill(rule, Inks.Of("gold"));
        }
    }

    /// <summary>
    /// Draws in units of a hundredth of the area's width. The height is not read, so the area must
    /// be square.
    /// </summary>
    static void DrawEmblem(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 100);
        using var plate = Shapes.Of("hexagon").Fitted(new SKRect(4, 4, 96, 96));
        // This second save limits the clip to the sky, sun and land. It is undone before the rim
        // is drawn, because the clip would cut off whatever part of the rim lies outside the
        // hexagon.
        canvas.Save();
        canvas.ClipPath(plate, antialias: true);
        canvas.Fill(plate, 10, 66, Color.Hex("#D9743F"), Inks.Of("gold"), Color.Hex("#FBE3A6"));
        canvas.Disc(62, 38, 13, Inks.Of("cream"));
        (string ridge, string ink)[] land =
        [
            ("M0 66 L36 30 56 55 72 44 100 68 V100 H0Z", "#A85A3C"),
            ("M36 30 L56 55 64 70 44 70 38 54 41 45Z", "#CF8552"),
            ("M0 60 L22 56 52 74 78 61 100 66 V100 H0Z", "#4A2C1C"),
        ];
        // Order matters: the lighter slope covers part of the back ridge, and the dark foreground
        // covers the feet of both.
        foreach (var (ridge, ink) in land)
        {
            using var outline = SKPath.ParseSvgPathData(ridge);
            canvas.Fill(outline, Inks.Of(ink));
        }
        canvas.Restore();
        using var rim = Shapes.Stroke(plate, 5);
        canvas.Fill(rim, Inks.Of("cream"));
        canvas.Restore();
    }
}
