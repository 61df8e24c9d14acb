namespace Tarsovin.Engine;

/// <summary>A host that has a virtual clock and draws nothing. One seed and the same input give the same run.</summary>
public sealed class HeadlessHost : Host
{
    static readonly DateTime VirtualStart = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    readonly bool ownsDataFolder;

    /// <param name="dataFolder">If null, a temporary folder is created, and deleted on disposal.</param>
    /// <param name="sinceUsualStart">Moves the date at which the virtual clock starts.</param>
    public HeadlessHost(
        string? dataFolder = null,
        int seed = 1,
        TimeSpan sinceUsualStart = default,
        TimeZoneInfo? zone = null
    )
        : base(
            dataFolder ?? Directory.CreateTempSubdirectory("headless").FullName,
            VirtualStart + sinceUsualStart,
            zone ?? TimeZoneInfo.Utc,
            seed
        )
    {
        ownsDataFolder = dataFolder == null;
        WaitsForNetwork = true;
        SetMode(1600, 900, fullScreen: false);
    }

    public double FrameSeconds { get; set; } = 1 / 60.0;
    public List<string> OpenedUrls { get; } = [];
    public override bool IsHeadless => true;

    public override void Step()
    {
        RunFrame(FrameSeconds);

        // Wait for background work after each frame, so that the result does not depend on the disk's speed.
        PendingWork.Flush();
    }

    protected internal override void SetMode(int width, int height, bool fullScreen)
    {
        Display.Width = width;
        Display.Height = height;
        Display.IsFullScreen = fullScreen;
    }

    protected internal override void OpenUrl(string url) => OpenedUrls.Add(url);

    protected override void CloseDevices()
    {
        if (ownsDataFolder && Directory.Exists(Application.DataFolder))
            Directory.Delete(Application.DataFolder, recursive: true);
    }
}
