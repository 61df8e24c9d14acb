namespace Tarsovin.Engine;

/// <summary>A string hash that is the same in every run.</summary>
public static class StableHash
{
    /// <summary>The FNV-1a hash of a text. It may be saved or used as a seed.</summary>
    public static int Of(string text)
    {
        uint hash = 2166136261;
        foreach (var letter in text)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}
