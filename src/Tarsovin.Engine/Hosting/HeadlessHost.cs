namespace Tarsovin.Engine;

/// <summary>A host with a virtual clock that draws nothing. One seed and the same input give the same run.</summary>
public sealed class HeadlessHost : Host
{
    static readonly DateTime VirtualStart = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    readonly bool ownsDataFolder;

    /// <summary>Without a data folder it makes a temporary one, and removes it when disposed.</summary>
    public HeadlessHost(string? dataFolder = null, int seed = 1, TimeSpan sinceUsualStart = default)
        : base(
            dataFolder ?? Directory.CreateTempSubdirectory("headless").FullName,
            VirtualStart + sinceUsualStart,
            TimeZoneInfo.Utc,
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

    // Background work ends between frames, so that no run depends on how fast the disk is.
    public override void Step()
    {
        RunFrame(FrameSeconds);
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
