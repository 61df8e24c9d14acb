/*
 * Wraps a bitmap so that callers can draw in map units, either with shapes through Skia or pixel
 * by pixel through Recolor. Fill, Stroke and Dot share one paint and set what they need before
 * each draw, so they must not run at the same time. Recolor bypasses the canvas and writes to the
 * pixels directly, in parallel. The bitmap belongs to the caller and outlives this object.
 */
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Draws on a picture in map units, with the origin in its middle and y up.</summary>
sealed class MapCanvas : IDisposable
{
    readonly SKBitmap picture;
    readonly SKCanvas canvas;
    readonly SKPaint paint = new()
    {
        IsAntialias = true,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };
    readonly float scale;

    /// <param name="width">How many map units the picture spans.</param>
    public MapCanvas(SKBitmap picture, float width)
    {
        this.picture = picture;
        scale = picture.Width / width;
        canvas = new SKCanvas(picture);
        canvas.Translate(picture.Width / 2f, picture.Height / 2f);
        // Widths and radii are scaled as well. A picture of 1280 pixels over 640 units has 2
        // pixels for each unit.
        canvas.Scale(scale, -scale);
    }

    public static SKBitmap Blank(int width, int height) => new(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque);

    /// <summary>Gives every pixel a new colour from its place and its present colour.</summary>
    public void Recolor(Func<Vector2, Vector3, Vector3> colorAt) =>
        Parallel.For(
            0,
            picture.Height,
            y =>
            {
                // Expects four bytes per pixel and no padding between rows, as in bitmaps from
                // Blank. Each thread writes only its own row, but colorAt must bear parallel
                // calls.
                var row = MemoryMarshal
                    .Cast<byte, uint>(picture.GetPixelSpan())
                    .Slice(y * picture.Width, picture.Width);
                // Takes the middle of the pixel: a picture 4 pixels wide has its columns at -1.5,
                // -0.5, 0.5 and 1.5 before scaling.
                var corner = new Vector2(0.5f - picture.Width / 2f, picture.Height / 2f - 0.5f - y);
                for (int x = 0; x < row.Length; x++)
                    row[x] = (uint)colorAt((corner + new Vector2(x, 0)) / scale, Rgb.Of((int)row[x])).ToSkia();
            }
        );

    public void Fill(Vector2[] ring, SKColor color) => Draw(ring, color, SKPaintStyle.Fill);

    public void Stroke(Vector2[] line, float width, SKColor color, float blur = 0)
    {
        using var softness = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        paint.StrokeWidth = width;
        paint.MaskFilter = softness;
        Draw(line, color, SKPaintStyle.Stroke);
        // The paint is shared and the filter is disposed on return, so a filter left here would
        // reach the next Fill or Dot.
        paint.MaskFilter = null;
    }

    public void Dot(Vector2 middle, float radius, SKColor color)
    {
        paint.Color = color;
        paint.Style = SKPaintStyle.Fill;
        canvas.DrawCircle(middle.X, middle.Y, radius, paint);
    }

    public void Dispose()
    {
        paint.Dispose();
        canvas.Dispose();
    }

    void Draw(Vector2[] points, SKColor color, SKPaintStyle style)
    {
        using var builder = new SKPathBuilder();
        // Only filled shapes are closed. An outline to be stroked must repeat its first point, as
        // callers do with Polyline.Closed.
        builder.AddPoly([.. points.Select(point => new SKPoint(point.X, point.Y))], style == SKPaintStyle.Fill);
        using var path = builder.Detach();
        paint.Color = color;
        paint.Style = style;
        canvas.DrawPath(path, paint);
    }
}
