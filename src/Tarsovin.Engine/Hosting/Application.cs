namespace Tarsovin.Engine;

/// <summary>The running program and what it offers to the game.</summary>
public static class Application
{
    /// <summary>The folder for saves and settings. It exists once a host has started.</summary>
    public static string DataFolder { get; internal set; } = Path.GetTempPath();

    public static string Version { get; } = typeof(Application).Assembly.GetName().Version?.ToString(3) ?? "0.0.0";
    public static bool IsHeadless => Host.Current?.IsHeadless ?? true;
    public static bool IsFocused { get; internal set; } = true;

    /// <summary>Whether the program is about to end.</summary>
    public static bool IsQuitting => Host.Current?.IsQuitting ?? false;

    /// <summary>
    /// The user's language, such as "de" or "zh-TW". Always "" in a headless run, so that all runs are the same.
    /// </summary>
    public static string SystemLocale => Host.Current?.SystemLocale ?? "";

    public static string Clipboard
    {
        get => Host.Current?.Clipboard ?? "";
        set => Host.Current?.Clipboard = value;
    }

    /// <summary>
    /// Starts to decode the large picture of the next map's ground. It replaces the last map's picture, and is kept until
    /// <see cref="FreeGround"/> is called.
    /// </summary>
    public static void PrepareGround(Picture ground) => Host.Current?.PrepareGround(ground);

    public static void FreeGround() => Host.Current?.FreeGround();

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => Host.Current?.IsQuitting = true;

    /// <summary>
    /// Opens an address with the system's default program. The caller must check that the address is safe.
    /// </summary>
    public static void OpenUrl(string url) => Host.Current?.OpenUrl(url);
}
