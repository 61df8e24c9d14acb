using System.Reflection;

namespace vantor.ui;

/// <summary>The outline of an icon as SVG path data.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class OutlineAttribute(string path) : Attribute
{
    public string Path => path;
}

/// <summary>The icons as white pictures, which can be tinted.</summary>
public static class Glyphs
{
    static readonly Dictionary<MaterialIconKind, Picture> made = [];

    public static Picture Of(MaterialIconKind kind)
    {
        if (!made.TryGetValue(kind, out var picture))
        {
            string name = $"{kind}";
            made[kind] = picture = Picture.Icon(() => OutlineOf(name));
            picture.Name = name;
        }
        return picture;
    }

    /// <exception cref="FormatException">There is no icon with this name.</exception>
    public static string OutlineOf(string name) =>
        typeof(MaterialIconKind).GetField(name)?.GetCustomAttribute<OutlineAttribute>()?.Path
        ?? throw new FormatException($"There is no glyph '{name}'.");
}
