namespace Tarsovin.Engine.Sdl;

/// <summary>How an <see cref="SdlHost"/> starts.</summary>
public sealed record SdlOptions(string Title, string DataFolder)
{
    public int Width { get; init; } = 1600;
    public int Height { get; init; } = 900;

    /// <summary>None takes one from the clock.</summary>
    public int? Seed { get; init; }
    public Picture? Icon { get; init; }
    public bool Audio { get; init; } = true;

    /// <summary>
    /// For tools: every frame counts as this many seconds and is drawn as fast as can be, and the window keeps the size
    /// that was asked for.
    /// </summary>
    public double? FixedStep { get; init; }

    /// <summary>For tools: only injected input counts, and the window always has the focus.</summary>
    public bool IgnoreDevices { get; init; }

    /// <summary>Stands in for the language that the system names, such as "ja".</summary>
    public string? Locale { get; init; }
}
