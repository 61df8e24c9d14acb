namespace vantor.ui;

/// <summary>
/// The desktop's window buttons and its console, a panel for news and for details about the selection. It also updates
/// the money and the bars, which are in other panels.
/// </summary>
public class BottomBar3d : BottomBar
{
    public const float ConsoleHeight = 104;
    const float ConsoleWidth = 840;
    const float TickerHeight = 56;
    const float FadeSeconds = 0.25f;

    /// <summary>The panel at the bottom left. The HUD's root places it.</summary>
    public readonly Widget windowButtons;

    readonly Widget consoleFrame;

    [SetsRequiredMembers]
    public BottomBar3d(GameHUD3d top)
    {
        authorityBar = top.authorityBar;
        stabilityBar = top.stabilityBar;
        payday = top.payday;
        paydayfill = top.paydayfill;
        team_capacity = top.moneyTeamCapacityText;
        flyingtext = top.flyingTextMoney;
        flyingtextAuthority = top.flyingTextAuthority;
        flyingtextBubble = top.flyingTextBubble;
        authorityBarProgressAnimator = top.authorityBarProgressAnimator;

        windowButtons = Theme
            .Strip(
                hqButton = Theme
                    .MainButton(
                        "Operation",
                        () => gameView.commandWindow.OpenWithSound(),
                        MaterialIconKind.HexagonMultiple
                    )
                    .Shortcut("Fund Initiatives ([HOTKEY])", ButtonEvent.Ident.command_window),
                regionButton = Theme
                    .QuietButton("Region", () => gameView.region.OpenWithDefault(), MaterialIconKind.Map)
                    .Shortcut("Maps and statistics of the region ([HOTKEY])", ButtonEvent.Ident.region_window),
                Theme
                    .IconButton(MaterialIconKind.MapSearch, "", () => gameView.OverviewToggle(), filled: true)
                    .Size(Theme.ControlHeight)
                    .Shortcut("Overview of the selected zone ([HOTKEY])", ButtonEvent.Ident.zone_overview)
            )
            .Pad(12)
            .Gap(8);

        foreach (var tip in windowButtons.GetAllInChildren<ToolTip>(true))
            tip.orientation = ToolTip.Orientation.topRight;

        consoleFrame = Stack(centerConsole).Height(ConsoleHeight).Anchor(Anchor.BottomEdge);
        Stack(consoleFrame, HudKit.TextOrigin(flyingtextBubble, Anchor.Top, -112))
            .Size(ConsoleWidth, ConsoleHeight)
            .Anchor(Anchor.Bottom, Theme.EdgeMargin)
            .Named("BottomBar")
            .With(this);
    }

    // The news ticker is only one line high, and is hidden while there is no news. In a tutorial it always stays,
    // because an arrow may point at it.
    protected override void LateFrame()
    {
        bool showsNews = layout.current == newsConsole;
        bool isSilent = showsNews && !newsConsole.HasVisibleNews && !Tutorial.IsActive;
        float step = Time.UnscaledDelta / FadeSeconds;
        consoleFrame.Opacity = Maths.MoveTowards(consoleFrame.Opacity, isSilent ? 0 : 1, step);
        consoleFrame.Height = showsNews ? TickerHeight : ConsoleHeight;
    }
}
