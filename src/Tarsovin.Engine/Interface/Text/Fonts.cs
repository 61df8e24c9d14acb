using SkiaSharp;
using Topten.RichTextKit;

namespace Tarsovin.Engine;

public enum FontWeight
{
    Regular = 400,
    Medium = 500,
    Bold = 700,
}

/// <summary>The typeface that ships beside the program. Scripts that it lacks come from the system's fonts.</summary>
sealed class Fonts : FontMapper
{
    public static readonly Fonts Shared = new();

    readonly Dictionary<(int Weight, bool Italic), SKTypeface> faces = [];

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants)
    {
        var key = (style.FontWeight, style.FontItalic);
        if (!faces.TryGetValue(key, out var face))
            faces[key] = face = Load((FontWeight)style.FontWeight, style.FontItalic);
        return face;
    }

    static SKTypeface Load(FontWeight weight, bool italic)
    {
        string name =
            !italic ? $"{weight}"
            : weight == FontWeight.Regular ? "Italic"
            : $"{weight}Italic";
        string path = Path.Combine(AppContext.BaseDirectory, "fonts", $"Roboto-{name}.ttf");
        if (SKTypeface.FromFile(path) is { } face)
            return face;
        EngineLog.Warning($"The font '{path}' is missing.");
        return SKTypeface.Default;
    }
}
