namespace Tarsovin.Engine.Sdl;

/// <summary>The settings that an <see cref="SdlHost"/> starts with.</summary>
public sealed record SdlOptions(string Title, string DataFolder)
{
    public int Width { get; init; } = 1600;
    public int Height { get; init; } = 900;

    /// <summary>The seed for the game's random numbers. If null, each run has another.</summary>
    public int? Seed { get; init; }
    public Picture? Icon { get; init; }
    public bool Audio { get; init; } = true;

    /// <summary>
    /// For tools: the length of every frame in game time, in seconds. Frames then run as fast as possible, and the
    /// window keeps the requested size. If null, game time follows the real clock.
    /// </summary>
    public double? FixedStep { get; init; }

    /// <summary>
    /// For tools: ignores all input devices, and does not tell the game when the window loses the focus or is
    /// minimised, so that only injected input counts. Also opens no links.
    /// </summary>
    public bool IgnoreDevices { get; init; }

    /// <summary>Overrides the system's language, for example with "ja".</summary>
    public string? Locale { get; init; }
}
