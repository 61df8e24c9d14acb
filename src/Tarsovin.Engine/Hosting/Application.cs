namespace Tarsovin.Engine;

/// <summary>The running program, as the game sees it.</summary>
public static class Application
{
    /// <summary>Where saves and settings lie. It exists once a host has started.</summary>
    public static string DataFolder { get; internal set; } = Path.GetTempPath();

    public static string Version { get; } = typeof(Application).Assembly.GetName().Version?.ToString(3) ?? "0.0.0";
    public static bool IsHeadless => Host.Current?.IsHeadless ?? true;
    public static bool IsFocused { get; internal set; } = true;

    /// <summary>The player or the system has asked the program to end.</summary>
    public static bool IsQuitting => Host.Current?.IsQuitting ?? false;

    /// <summary>The user's language, such as "de" or "zh-TW". Empty without a window, so that runs are alike.</summary>
    public static string SystemLocale => Host.Current?.SystemLocale ?? "";

    public static string Clipboard
    {
        get => Host.Current?.Clipboard ?? "";
        set => Host.Current?.Clipboard = value;
    }

    /// <summary>
    /// Starts to decode the large picture that the next scene will have as its ground. It takes the place of the last.
    /// </summary>
    public static void PrepareGround(Picture ground) => Host.Current?.PrepareGround(ground);

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => Host.Current?.IsQuitting = true;

    /// <summary>Hands an address to the system. The caller answers for what kind of address it is.</summary>
    public static void OpenUrl(string url) => Host.Current?.OpenUrl(url);
}
