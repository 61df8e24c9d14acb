/*
 * Draws the sample pictures of the widget gallery from SVG path data, so that they need no
 * artwork. Landscape and Plaque give Picture.Drawn a size and a callback, which calls Fill for
 * each shape from back to front.
 */
using SkiaSharp;

namespace Tarsovin.Tools;

static partial class WidgetGallery
{
    static readonly Picture Landscape = Picture.Drawn(
        400,
        100,
        canvas =>
        {
            canvas.Clear(SKColor.Parse("#F0B878"));
            Fill(canvas, "M234 36A16 16 0 0 1 266 36 16 16 0 0 1 234 36Z", "#FFF3D6");
            Fill(canvas, "M0 62 50 30 110 58 170 26 240 60 320 34 400 56V100H0Z", "#D39A6C");
            Fill(canvas, "M0 78 90 60 200 80 300 62 400 76V100H0Z", "#8A5A40");
        }
    );

    static Picture Plaque()
    {
        const string Outline = "M14 2H34L46 14V34L34 46H14L2 34V14Z";
        var picture = Picture.Drawn(
            48,
            48,
            canvas =>
            {
                Fill(canvas, Outline, "#3A3129");
                Fill(canvas, Outline, "#E8B64C", edge: 3);
            }
        );
        // The cut corners reach 14 pixels in and half the stroke adds 1.5, so a border of 16 holds
        // them whole.
        picture.Border = new(16);
        return picture;
    }

    /// <summary>
    /// An edge above 0 strokes the outline at that width; 0 fills it.
    /// </summary>
    static void Fill(SKCanvas canvas, string outline, string color, float edge = 0)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        using var paint = new SKPaint { Color = SKColor.Parse(color), IsAntialias = true };
        (paint.IsStroke, paint.StrokeWidth) = (edge > 0, edge);
        canvas.DrawPath(path, paint);
    }
}
