using SkiaSharp;

namespace vantor.engine;

/// <summary>
/// A map sheet with a grid and the contour lines of two hills. It is shown while no region is selected. With a question
/// mark, it stands for a region of a campaign that is still locked.
/// </summary>
static class ContourSheet
{
    const int Width = 1280;
    const int Height = 720;
    const string Hill = "M-100 0C-104 -44 -58 -62 -20 -54S36 -78 76 -48 112 18 78 44 20 40 -18 58 -96 46 -100 0Z";

    // The pen is scaled by the size too, so all lines are about 3 units wide.
    static readonly (float turn, float size, float pen)[] contours =
    [
        (4.2f, 0.6f, 5),
        (9.1f, 1.3f, 2.3f),
        (14.7f, 2.1f, 1.4f),
        (21, 3, 1),
    ];

    public static Picture? Find(string path) =>
        path.ToLowerInvariant() switch
        {
            "blank-chart" => Picture.Drawn(Width, Height, canvas => Draw(canvas, "#EFE2C8", "#8A6A48")),
            "unknown-region" => Picture.Drawn(Width, Height, DrawUnknown),
            _ => null,
        };

    static void Draw(SKCanvas canvas, string paper, string ink)
    {
        canvas.Clear(Inks.Of(paper).ToSkia());
        using var pen = new SKPaint
        {
            Color = Inks.Of(ink).ToSkia(),
            IsAntialias = true,
            IsStroke = true,
        };
        using var faint = new SKPaint { Color = SKColors.Black.WithAlpha(76) };
        using var grid = SKPath.ParseSvgPathData(
            "M160 0V720M320 0V720M480 0V720M640 0V720M800 0V720M960 0V720M1120 0V720M0 120H1280M0 280H1280M0 440H1280M0 600H1280"
        );
        canvas.SaveLayer(faint);
        pen.StrokeWidth = 2;
        canvas.DrawPath(grid, pen);
        DrawHill(canvas, pen, 300, 230, 0);
        DrawHill(canvas, pen, 990, 500, 160);
        canvas.Restore();
    }

    static void DrawHill(SKCanvas canvas, SKPaint pen, float x, float y, float turned)
    {
        using var outline = SKPath.ParseSvgPathData(Hill);
        foreach (var (turn, size, width) in contours)
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(turned + turn);
            canvas.Scale(size);
            pen.StrokeWidth = width;
            canvas.DrawPath(outline, pen);
            canvas.Restore();
        }
    }

    static void DrawUnknown(SKCanvas canvas)
    {
        Draw(canvas, "raised", "sand");
        using var hook = SKPath.ParseSvgPathData("M540 270C540 140 750 140 745 275 742 350 640 345 640 440");
        using var pen = new SKPaint
        {
            Color = Inks.Of("sand").ToSkia(),
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = 54,
            StrokeCap = SKStrokeCap.Round,
        };
        canvas.DrawPath(hook, pen);
        canvas.Disc(640, 545, 36, Inks.Of("sand"));
    }
}
