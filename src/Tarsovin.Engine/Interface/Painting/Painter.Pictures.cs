using SkiaSharp;

namespace Tarsovin.Engine;

public sealed partial class Painter
{
    readonly SKPaint picturePaint = new();
    readonly Dictionary<(SKColor Tint, byte Grey), SKColorFilter> tints = [];

    /// <param name="grey">From 0, the picture's own colours, to 1, greyscale.</param>
    public void Picture(Picture picture, Rect rect, Color? tint = null, float grey = 0)
    {
        if (rect.Width > 0 && rect.Height > 0 && !TryRecord(picture, rect, WithOpacity(tint ?? Color.White), grey))
            picture.Draw(Skia, Flip(rect), PicturePaint(tint ?? Color.White, grey));
    }

    /// <summary>Draws a nine-slice: stretches all of the picture but its <see cref="Picture.Border"/>.</summary>
    public void SlicedPicture(Picture picture, Rect rect, Color tint, float grey = 0)
    {
        if (TryRecord(picture, rect, picture.Border, WithOpacity(tint), grey))
            return;
        var image = picture.ImageAt(
            Maths.CeilToInt(picture.Width * Interface.Scale),
            Maths.CeilToInt(picture.Height * Interface.Scale)
        );
        var edge = picture.Border;
        var from = edge * image.Width / picture.Width;
        var to = edge * MathF.Min(1, MathF.Min(rect.Width / (edge.X + edge.Z), rect.Height / (edge.Y + edge.W)));
        var area = Flip(Snap(rect));
        ReadOnlySpan<float> fromX = [0, from.X, image.Width - from.Z, image.Width];
        ReadOnlySpan<float> fromY = [0, from.W, image.Height - from.Y, image.Height];
        ReadOnlySpan<float> toX = [area.Left, area.Left + to.X, area.Right - to.Z, area.Right];
        ReadOnlySpan<float> toY = [area.Top, area.Top + to.W, area.Bottom - to.Y, area.Bottom];
        var paint = PicturePaint(tint, grey);
        for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++)
            Skia.DrawImage(
                image,
                new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]),
                new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]),
                Smooth,
                paint
            );
    }

    /// <summary>
    /// Clips to a pie slice round a rectangle's centre, clockwise from <paramref name="from"/>. Both fractions are of a
    /// full turn, and 0 is the top. Pass the result to <see cref="Unclip"/>.
    /// </summary>
    public int ClipPie(Rect rect, float fraction, float from = 0)
    {
        if (TryRecord(rect, fraction, from))
            return 0;
        // Clip to a polygon, because Skia needs a mask of several megabytes to clip to a curve.
        int saved = Skia.Save();
        if (fraction <= 0.5f)
            Skia.ClipPath(Wedge(rect, fraction, from), antialias: true);
        else
            Skia.ClipPath(Wedge(rect, 1 - fraction, from + fraction), SKClipOperation.Difference, antialias: true);
        return saved;
    }

    // A polygon for a slice of up to half a turn. It extends past the rectangle's corners.
    SKPath Wedge(Rect rect, float fraction, float from)
    {
        Span<Vector2> corners = stackalloc Vector2[5];
        corners[0] = rect.Center;
        for (int i = 1; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((from + fraction * (i - 1) / (corners.Length - 2)) * MathF.Tau);
            corners[i] = rect.Center + rect.Size.Length() * new Vector2(sin, cos);
        }
        return Trace(corners);
    }

    /// <param name="id">Unique for each set of vertices.</param>
    internal void Triangles(SKVertices vertices, SKShader? texture, int id, Color tint)
    {
        if (TryRecord(id, WithOpacity(tint)))
            return;
        var paint = PicturePaint(tint, 0);
        paint.Shader = texture;
        Skia.DrawVertices(vertices, SKBlendMode.Modulate, paint);
        paint.Shader = null;
    }

    SKPaint PicturePaint(Color tint, float grey)
    {
        var key = (Tint: tint.WithAlpha(1).ToSkia(), Grey: (byte)(Maths.Clamp01(grey) * 32));
        SKColorFilter? filter = null;
        if (key != (SKColors.White, 0) && !tints.TryGetValue(key, out filter))
            filter = AddToCache(tints, key, TintFilter(tint, key.Grey / 32f));
        (picturePaint.ColorFilter, picturePaint.Color) = (filter, WithOpacity(Color.White.WithAlpha(tint.A)));
        return picturePaint;
    }

    static SKColorFilter TintFilter(Color tint, float grey)
    {
        if (grey == 0)
            return SKColorFilter.CreateBlendMode(tint.WithAlpha(1).ToSkia(), SKBlendMode.Modulate);
        float[] luminance = [0.299f, 0.587f, 0.114f];
        float[] channels = [tint.R, tint.G, tint.B];
        var matrix = new float[20];
        for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++)
            matrix[row * 5 + column] = channels[row] * Maths.Lerp(row == column ? 1 : 0, luminance[column], grey);
        matrix[18] = 1;
        return SKColorFilter.CreateColorMatrix(matrix);
    }
}
