namespace vantor.game;

/// <summary>The links that the program is asked to open.</summary>
public static class DeepLinks
{
    /// <summary>A link that arrives while the program runs.</summary>
    public static event Action<string>? Activated;

    /// <summary>The link on the command line; empty if there was none.</summary>
    public static string StartupLink { get; set; } = "";

    public static void Activate(string link) => Activated?.Invoke(link);
}
