/*
 * Puts the debug tables, sliders, benchmark chart, buttons and overlay on pages behind a tab
 * strip. The constructor builds the widgets, WhenCreated registers the pages with the layout by
 * name, and the OnClick methods switch by the same names. UpdateDebugTables refills the tables
 * through world.OnLogger: when the window is shown, when the Variables, More or Sliders tab is
 * chosen and, while it is open, on SimulateQ0 and SetZoneSelected. LateFrame redraws the chart.
 */
namespace vantor.game;

/// <summary>A debug window that does not pause the running game.</summary>
public class DebugWindow : Window
{
    public readonly CardLayout<DebugWindow> layout;
    public readonly DebugTable debugVariables = new();
    public readonly DebugTable debugMore = new();
    public readonly DebugSliders debugSliders;
    public readonly DebugButtons debugButtons;
    public readonly DebugOverlay debugOverlay = new();
    public readonly LineGraph lineGraph = new();
    public readonly BarChart barChart = new();
    public readonly TabStrip tabs;

    public DebugWindow()
    {
        layout = new(this);
        debugSliders = new(sliders => world.OnSliders(sliders));
        debugButtons = new(this);
        // The order must match the titles passed to Tabs below, because the tab's index picks the
        // handler: index 2 is "Sliders" and runs OnClickSliders.
        Action[] pages =
        [
            OnClickVariables,
            OnClickMore,
            OnClickSliders,
            OnClickBenchmark,
            OnClickDebugButtons,
            OnClickOverlay,
        ];
        Theme
            .Panel(
                Row(
                    tabs = Theme
                        .Tabs(page => pages[page](), "Variables", "More", "Sliders", "Benchmark", "Buttons", "Overlay")
                        .Grow(),
                    Theme.CloseButton(Close)
                ),
                Stack(
                        debugVariables,
                        debugMore,
                        debugSliders,
                        barChart,
                        debugButtons,
                        debugOverlay,
                        lineGraph.rect.Inactive()
                    )
                    .Grow()
            )
            .Width(Theme.DesktopOrTouch(960, 1400))
            .Anchor(Anchor.RightEdge, Theme.EdgeMargin)
            .With(this);
        foreach (var tab in tabs.Tabs)
            tab.Pad(4, 0);
    }

    /// <summary>
    /// The overlay is updated even while the window is closed. The tables are not, since OnDidShow
    /// refills them when it is shown.
    /// </summary>
    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        RefreshIfOpen();
        debugOverlay.UpdateOverlay(global, world);
    }

    public void SetZoneSelected(ZoneController? zone) => RefreshIfOpen();

    public void UpdateDebugTables()
    {
        debugVariables.Reset();
        debugMore.Reset();
        // An exception is caught here so that callers carry on, such as SimulateQ0, which still
        // has to update the overlay. The rows logged before it stay visible.
        try
        {
            world.OnLogger(debugVariables, debugMore);
        }
        catch (Exception exception)
        {
            Log.Error("Exception occured while running OnLogger(). Message: {0}", exception.Message);
        }
    }

    public void OnClickVariables() => ShowAndRefresh("variables");

    public void OnClickMore() => ShowAndRefresh("more");

    public void OnClickSliders() => ShowAndRefresh("sliders");

    public void OnClickBenchmark() => layout.Switch("benchmark");

    public void OnClickDebugButtons() => layout.Switch("buttons");

    public void OnClickOverlay() => layout.Switch("overlay");

    /// <summary>Shows an empty window, because there is no page for the graph yet. It has no tab either.</summary>
    public void OnClickLineGraph() => layout.Switch("linegraph");

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SetOptions(
            autopause: false,
            hideui: false,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: true,
            disableCamera: false
        );
        fader.OnDidShow += _ => UpdateDebugTables();
        // These names must equal the strings that the OnClick methods pass to layout.Switch.
        layout.Add("variables", debugVariables);
        layout.Add("more", debugMore);
        layout.Add("sliders", debugSliders);
        layout.Add("benchmark", barChart.Node);
        layout.Add("buttons", debugButtons);
        layout.Add("overlay", debugOverlay);
        layout.Switch("variables");
    }

    protected override void LateFrame()
    {
        // Node is the widget registered as the benchmark page, so the chart is neither calculated
        // nor drawn while that page is inactive.
        if (!barChart.Node.Active)
            return;
        barChart.CalculateMaxValue();
        barChart.DrawGraph();
    }

    void ShowAndRefresh(string page)
    {
        layout.Switch(page);
        UpdateDebugTables();
    }

    void RefreshIfOpen()
    {
        if (IsOpen())
            UpdateDebugTables();
    }
}
