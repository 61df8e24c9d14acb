using SkiaSharp;

namespace com.vantorstudios.foundation;

/// <summary>
/// Draws debug output in screen pixels, with y pointing down. Does nothing except during a <see cref="Pass"/>.
/// </summary>
public static class ImmediateGui
{
    static SKCanvas? canvas;

    /// <summary>Draws to this canvas until the result is disposed.</summary>
    public static IDisposable Pass(SKCanvas target) => new RAAI(() => canvas = target, () => canvas = null);

    public static void DrawLabel(Vector2 topLeft, string text, float fontSize, Color color)
    {
        if (canvas == null)
            return;
        using var font = new SKFont(SKTypeface.Default, fontSize);
        using var paint = new SKPaint { Color = color.ToSkia(), IsAntialias = true };
        canvas.DrawText(text, topLeft.X, topLeft.Y - font.Metrics.Ascent, SKTextAlign.Left, font, paint);
    }

    public static void DrawPicture(Rect area, Picture picture)
    {
        if (canvas != null)
            picture.Draw(canvas, ToSkia(area));
    }

    public static void DrawBox(Rect area, Color color, float cornerRadius)
    {
        using var paint = new SKPaint { Color = color.WithAlpha(1).ToSkia(), IsAntialias = true };
        canvas?.DrawRoundRect(ToSkia(area), cornerRadius, cornerRadius, paint);
    }

    static SKRect ToSkia(Rect area) => SKRect.Create(area.X, area.Y, area.Width, area.Height);
}
