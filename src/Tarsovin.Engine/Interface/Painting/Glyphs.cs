using Material.Icons;
using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>The icon outlines as white pictures, ready to be tinted.</summary>
public static class Glyphs
{
    const int Side = 24;

    static readonly Dictionary<MaterialIconKind, Picture> Made = [];

    // The runtime forgets an enum's names at every collection, and takes milliseconds to find these thousands again.
    static readonly string[] Names = Enum.GetNames<MaterialIconKind>();
    static readonly MaterialIconKind[] Kinds = Enum.GetValues<MaterialIconKind>();

    /// <exception cref="ArgumentException">No icon has that name.</exception>
    public static MaterialIconKind Named(string name) =>
        Array.IndexOf(Names, name) is >= 0 and var index
            ? Kinds[index]
            : throw new ArgumentException($"There is no glyph '{name}'.");

    public static Picture Of(MaterialIconKind kind)
    {
        if (!Made.TryGetValue(kind, out var picture))
            Made[kind] = picture = Make(kind);
        return picture;
    }

    static Picture Make(MaterialIconKind kind)
    {
        var picture = Picture.Drawn(Side, Side, canvas => Draw(canvas, kind));
        picture.Name = Names[Array.IndexOf(Kinds, kind)];
        return picture;
    }

    static void Draw(SKCanvas canvas, MaterialIconKind kind)
    {
        using var path = SKPath.ParseSvgPathData(MaterialIconDataProvider.GetData(kind));
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        if (path != null)
            canvas.DrawPath(path, white);
    }
}
