namespace vantor.engine;

/// <summary>The windows of a platform's own that show its boards and achievements. A desktop has neither.</summary>
public static class PlatformViews
{
    public static Action? Leaderboards { get; set; }
    public static Action? Achievements { get; set; }
}
