/*
 * Shows live figures of a multiplayer match and two buttons that act on the opponent's game. At
 * the start, the match's debug tools add the rows through Add. After that, each frame refreshes
 * the rows and the ping, and about once a second a new sample of the receiving rate goes into the
 * bar chart.
 */
namespace vantor.engine;

/// <summary>
/// Shows the state of a match and of its connection. Control+F9 shows it, together with the bar of debug tools.
/// </summary>
public class MultiplayerDebugValues : HudPart
{
    public readonly Widget content = Column();
    public readonly SimpleBars bytesReceivedBars = new SimpleBars().Height(40);
    public readonly List<MultiplayerDebugRowValue> rows = [];
    public readonly Label pingText = Theme.Figure();

    /// <summary>
    /// Holds 30 samples, about the last half minute.
    /// </summary>
    readonly CircularBuffer<float> bytesEachSecond = new(30);
    (float at, long bytes) counted;

    public MultiplayerDebugValues() =>
        Theme
            .Panel(
                pingText,
                bytesReceivedBars,
                content,
                Theme.QuietButton("Send Insurgents", () => Match.debug.SpawnRebelsInAllZones(1)).Height(40),
                Theme.QuietButton("Drain Reputation", () => Match.debug.DebugChangeRep(-10)).Height(40)
            )
            .Width(320)
            .Anchor(Anchor.Right, 128, 0)
            .Named("MatchValues")
            .Inactive()
            .With(this);

    /// <summary>
    /// The cast requires the 3D world controller; this panel cannot work with another kind of
    /// world.
    /// </summary>
    MultiplayerController Match => ((WorldController3d)world).multiplayerController;

    public void Add(string title, MultiplayerDebugRowValue.DebugValue read)
    {
        // The row goes into both collections: content displays it, and rows is what UpdateValues
        // refreshes.
        var row = new MultiplayerDebugRowValue(title, read);
        content.Add(row.Node);
        rows.Add(row);
    }

    public void UpdateValues() => rows.ForEach(row => row.Refresh());

    public void NewPing(int ping) => pingText.Text = Locale.Text("{0}ms", ping);

    public void UpdateDataBar(CircularBuffer<float> counter)
    {
        // Max would throw on an empty buffer. The upper limit is at least 2, so it stays above
        // zero when nothing arrives.
        if (counter.Count > 0)
            (bytesReceivedBars.max, bytesReceivedBars.numbers) = (MathF.Max(2, counter.Max()), [.. counter]);
    }

    protected override void WhenStarted() => Match.debug.SetupDebugValues(this);

    protected override void EachFrame()
    {
        UpdateValues();
        NewPing(Match.GetOpponentPing());
        // A frame rarely falls exactly on the second, so the bytes are divided by the time that
        // has really passed: 1500 bytes in 1.25 seconds count as 1200. The wait also keeps the
        // divisor from being zero.
        if (Time.Real < counted.at + 1)
            return;
        bytesEachSecond.PushBack((Match.network.BytesReceived - counted.bytes) / (Time.Real - counted.at));
        counted = (Time.Real, Match.network.BytesReceived);
        UpdateDataBar(bytesEachSecond);
    }
}

/// <summary>One named value of <see cref="MultiplayerDebugValues"/>.</summary>
public class MultiplayerDebugRowValue : Component
{
    public readonly Label header;
    public readonly Label valueText = Theme.Text().FontSize(Theme.Small);
    public readonly DebugValue readValue;

    public MultiplayerDebugRowValue(string title, DebugValue readValue)
    {
        this.readValue = readValue;
        Row(header = Theme.Caption(title).Verbatim().Grow(), valueText).With(this);
    }

    public delegate string DebugValue();

    public void Refresh() => valueText.Text = readValue();
}
