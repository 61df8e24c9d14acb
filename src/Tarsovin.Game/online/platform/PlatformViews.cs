namespace vantor.engine;

/// <summary>The platform's own windows for leaderboards and achievements. Desktops have none.</summary>
public static class PlatformViews
{
    public static Action? Leaderboards { get; set; }
    public static Action? Achievements { get; set; }
}
