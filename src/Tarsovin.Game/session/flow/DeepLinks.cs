namespace vantor.game;

/// <summary>Links with which the program was opened.</summary>
public static class DeepLinks
{
    /// <summary>Raised when a link arrives while the program is running.</summary>
    public static event Action<string>? Activated;

    /// <summary>The link on the command line; empty if there was none.</summary>
    public static string StartupLink { get; set; } = "";

    public static void Activate(string link) => Activated?.Invoke(link);
}
