/*
 * Builds the widgets of the uplink window and arranges them as a header, a middle row of notes,
 * map and transfer tray, and a foot for the bottom bars. Everything is created once, for both
 * modes. Opening the window then switches the parts that belong to one mode on or off and fills in
 * the texts, and the frame update keeps the money, date and ping current.
 */
namespace vantor.ui;

public partial class MultiplayerOverviewWindow
{
    /// <summary>
    /// Shared by the notes on one side and the tray on the other. The map grows into the width
    /// between them.
    /// </summary>
    const float SideWidth = 328;
    const float FootHeight = 232;

    public readonly MultiplayerMinimap minimap;
    public readonly MinimapDeployment deployment;
    public readonly MultiplayerSituationReportPanel situationReportPanel = new();
    public readonly MultiplayerOverviewBottomBarCoop bottomBarCoop = new();
    public readonly MultiplayerOverviewBottomBarVersus bottomBarVersus = new();
    public readonly Label otherPlayerNameText = Theme.Heading();
    public readonly Label uplinkHeader = Theme.Text().Bold();
    public readonly Label overviewDescription = Theme.Paragraph().FontSize(Theme.Small).Muted();
    public readonly Label uplinkDescription = Theme.Paragraph();
    public readonly Label transferHeader = Theme.Subheading();
    public readonly Label transferSubHeader = Theme.Subheading();
    public readonly Label transferDescription = Theme.Paragraph();
    public readonly Label money = Theme.Money().FontSize(Theme.Larger);
    /// <summary>
    /// Filled from 0 to CommandWindow.FullFunds, and updated together with the money label.
    /// </summary>
    public readonly ProgressIndicator moneyProgress = HudKit.Indicator(Theme.Bar(Theme.Gold).Height(8).Grow());
    public readonly Label pingText = Theme.Caption();
    public readonly Label insurgentVersusText = Theme.Text();
    /// <summary>
    /// Hidden whenever the window opens, and shown while the pointer is over statusButton.
    /// </summary>
    public readonly Widget insurgentVersusBox;
    public readonly Widget statusButton;

    /// <summary>The map's key and a hint. The description of the zone under the pointer takes their place.</summary>
    public readonly Widget mapNotes;

    readonly Box liveIndicator = new Box().Size(12).Rounded();
    /// <summary>
    /// Copied every frame from the game view's clock, so it has no date of its own.
    /// </summary>
    readonly Label dateText = Theme.Figure();
    readonly Button helpButton;
    readonly Widget help;
    /// <summary>
    /// Shown only in co-op, whereas mirrorNote is shown only in versus.
    /// </summary>
    readonly Widget selectionKey;
    readonly Label mirrorNote = Theme.Caption("Mirror image of your rival's map");

    public MultiplayerOverviewWindow()
    {
        // The minimap comes first because the deployment takes it as an argument and the layout
        // below reads its widgets. Both receive this window while it is still being built, when
        // fields such as help, statusButton and mapNotes are still null, so their constructors
        // must not use those.
        minimap = new MultiplayerMinimap(this);
        deployment = new MinimapDeployment(this, minimap);

        // The help button is assigned inside the row. ToggleHelp uses the help panel, which is
        // created further down, but it runs only on a click, after both exist.
        var header = Row(
                otherPlayerNameText,
                Theme.Card(liveIndicator, uplinkHeader).AsRow().AlignMiddle().Pad(16, 0).Height(40).Rounded(),
                helpButton = Theme.IconButton(MaterialIconKind.HelpCircleOutline, "How the uplink works", ToggleHelp),
                pingText,
                Spacer(),
                dateText.Margin(16, 0),
                Theme.QuietButton("Operation", OnCommand, MaterialIconKind.HexagonMultiple).Height(48)
            )
            .Gap(16)
            .AlignMiddle();

        // A click on the scrim runs the same toggle as the close button and the header's help
        // button, so the panel and the button's highlight change together.
        help = Theme
            .Scrim(
                Theme
                    .Panel(
                        Row(uplinkDescription.Grow(), Theme.CloseButton(ToggleHelp)).Gap(16).AlignTop(),
                        Theme.Divider(),
                        transferSubHeader,
                        transferDescription
                    )
                    .Color(Theme.Dark)
                    .Pad(32)
                    .Gap(16)
                    .Width(880)
                    .Anchor(Anchor.Center)
            )
            .Rounded(Theme.Corner)
            .OnClick(ToggleHelp);
        insurgentVersusBox = Theme.Panel(insurgentVersusText).Anchor(Anchor.BottomRight, 8, 64).ClickThrough();
        statusButton = Theme
            .Panel(Theme.Icon(MaterialIconKind.AccountGroup).Color(Tone.Bad))
            .Pad(10)
            .Anchor(Anchor.BottomRight, 8)
            .OnHover(() => insurgentVersusBox.Active = true, () => insurgentVersusBox.Active = false);
        // The deployment appears in two places: its receiver lies over the map here, and the
        // deployment itself sits in the tray.
        var view = Theme.Well(
            minimap.containingRect.Fill(),
            minimap.perks.rect.Anchor(Anchor.TopLeft, 8),
            statusButton,
            insurgentVersusBox,
            deployment.receiver,
            help
        );

        var tray = Theme.Card(
            transferHeader,
            Row(Theme.Icon(MaterialIconKind.Cash).Color(Tone.Accent), money, moneyProgress).Gap(12).AlignMiddle(),
            Row(minimap.aaButtons.Select(button => button.place)).Gap(2).AlignTop(),
            deployment
        );

        var mapKey = Column(
                KeyLine(MultiplayerMinimapZone.govControlOutlineColor, "Stable"),
                KeyLine(MultiplayerMinimapZone.rebelControlOutlineColor, "Insurgent Controlled"),
                selectionKey = KeyLine(Theme.PlayerColour(isLocal: false), "Selected by the other player"),
                mirrorNote
            )
            .Gap(4);
        mapNotes = Column(mapKey, Theme.Divider(), overviewDescription).Gap(8);
        // The two bottom bars are stacked in the same space, so just one may be active at a time.
        // After this, the frame's first child is restyled by position and with a cast, which
        // relies on what Theme.Window puts first.
        var frame = Theme.Window(
            header,
            CloseWithSound,
            Row(
                    Theme.Card(situationReportPanel, Spacer(), mapNotes, minimap.zoneHoverTooltipRoot).Width(SideWidth),
                    view.LeftToRight().Grow(),
                    tray.Gap(12).Width(SideWidth)
                )
                .Gap(16)
                .Grow(),
            Stack(bottomBarCoop, bottomBarVersus).Height(FootHeight)
        );
        ((Widget)frame.Children[0]).Margin(32, 24).Pad(24, 8, 24, 24).Gap(16).MaxWidth(2080);
        frame.Named("UplinkWindow").With(this);
    }

    /// <summary>
    /// Draws a swatch with a solid rim and the same colour at 30% inside, next to its caption.
    /// </summary>
    static Widget KeyLine(Color rim, string english) =>
        Row(new Box().Size(16).Rounded(4).Color(rim.WithAlpha(0.3f)).Border(rim, 2), Theme.Caption(english))
            .Gap(8)
            .AlignMiddle();
}
