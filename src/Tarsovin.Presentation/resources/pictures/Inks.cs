using SkiaSharp;

namespace vantor.engine;

/// <summary>Colours, and functions to fill shapes with them.</summary>
public static class Inks
{
    static ArtTable Palette => field ??= ArtTable.Load("palette");

    /// <summary>Returns a colour from the table "palette" by its name, or parses a colour such as "#rrggbb".</summary>
    public static Color Of(string name) => Color.Hex(Palette[name]?.Head.Words[0] ?? name);

    public static void Fill(this SKCanvas canvas, SKPath path, Color color, float blur = 0)
    {
        using var softness = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint
        {
            Color = color.ToSkia(),
            MaskFilter = softness,
            IsAntialias = true,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Fills the path with a vertical gradient between two y coordinates.</summary>
    public static void Fill(this SKCanvas canvas, SKPath path, float top, float bottom, params Color[] colors)
    {
        using var shader = SKShader.CreateLinearGradient(
            new(0, top),
            new(0, bottom),
            Array.ConvertAll(colors, color => color.ToSkia()),
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint
        {
            Shader = shader,
            IsAntialias = true,
            IsDither = true,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Draws a radial gradient that is transparent at the given radius.</summary>
    public static void Glow(this SKCanvas canvas, float x, float y, float radius, Color color)
    {
        using var shader = SKShader.CreateRadialGradient(
            new(x, y),
            radius,
            [color.ToSkia(), color.WithAlpha(color.A * 0.3f).ToSkia(), color.WithAlpha(0).ToSkia()],
            [0, 0.4f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawCircle(x, y, radius, paint);
    }

    public static void Disc(this SKCanvas canvas, float x, float y, float radius, Color color)
    {
        using var paint = new SKPaint { Color = color.ToSkia(), IsAntialias = true };
        canvas.DrawCircle(x, y, radius, paint);
    }
}
