namespace Tarsovin.Engine;

/// <summary>A hash of a text that does not change between runs.</summary>
public static class StableHash
{
    /// <summary>FNV-1a: the same in every run, so it may be saved or used as a seed.</summary>
    public static int Of(string text)
    {
        uint hash = 2166136261;
        foreach (var letter in text)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}
