namespace Tarsovin.Engine;

/// <summary>Names for the values of <see cref="Node.Layer"/>. A new name gets the next free index.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int Unpickable = 2;
    public const int Interface = 3;

    static readonly List<string> names = ["Default", "TransparentFX", "Ignore Raycast", "UI"];

    public static int Named(string name)
    {
        if (!names.Contains(name))
            names.Add(name);
        return names.IndexOf(name);
    }

    public static int Mask(params ReadOnlySpan<string> layerNames)
    {
        int mask = 0;
        foreach (var name in layerNames)
            mask |= 1 << Named(name);
        return mask;
    }
}
