namespace com.vantorstudios.foundation;

/// <summary>A key of the translation sheet. Tabs and line breaks are ignored in comparisons.</summary>
public readonly record struct NormalizedString
{
    public NormalizedString(string stringValue) =>
        Normalized = stringValue.Replace("\t", "").Replace("\n", "").Replace("\r", "");

    public string Normalized { get; }

    public override string ToString() => Normalized;
}
