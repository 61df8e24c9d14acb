using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

// The bar's own widget is only the console. The HUD's root places the money, the two bars and the buttons.
public partial class BottomBar2d
{
    const float ConsoleWidth = 1176;
    const float ZoneHeight = 132;
    public const float CornerButtonWidth = 340;

    public readonly Widget moneyPanel;

    readonly Widget console;

    [SetsRequiredMembers]
    public BottomBar2d()
    {
        // Does not move, so that the text stays in the top row and does not cover the map's tokens.
        flyingtext = new FlyingText { isMoney = true, speedMultiplier = 0 };
        flyingtextAuthority = new FlyingText();
        flyingtextBubble = new FlyingText();
        newsConsole.speed *= 1.6f;
        stabilityBar = HudKit.StabilityBar();
        (authorityBar, authorityBarProgressAnimator) = HudKit.ReputationBar(flyingtextAuthority);
        authorityBar.Need<Widget>().OnClick(() => ((RegionWindow2d)gameView.region).OpenWithAuthorityCard());

        var paydayRing = Theme.Ring(Theme.Gold, 76, Theme.Icon(MaterialIconKind.Cash, Theme.Larger).Color(Tone.Accent));
        payday = HudKit.Indicator(paydayRing, max: 1);
        paydayfill = HudKit.Indicator(Theme.Bar(Theme.Gold).Height(6));
        team_capacity = Theme.Figure().FontSize(Theme.Largest);
        moneyPanel = HudKit
            .Strip(
                paydayRing,
                Column(team_capacity, paydayfill).Width(152).AlignMiddle(),
                HudKit.TextOrigin(flyingtext, Anchor.Right, -64)
            )
            .LeftToRight()
            .AlignMiddle()
            .Named("Purse")
            .Tooltip(() => Reasons.Money(world.simulation));

        hqButton = CornerButton(Theme.MainButton("Operation", OpenOperation, MaterialIconKind.HexagonMultiple));
        regionButton = CornerButton(
            Theme.QuietButton("Region", () => gameView.region.OpenWithDefault(), MaterialIconKind.Map)
        );
        // The icon is as large as those of the perks beside it. The button around it is large enough to tap.
        campaignIconMask = new Box(Theme.Icon(MaterialIconKind.CardsOutline, 40).Anchor(Anchor.Center))
            .Size(PerkBox.IconSize)
            .Color(Theme.Dark)
            .Rounded(Theme.Corner)
            .Anchor(Anchor.Left);
        campaignTabs = new Button(campaignIconMask)
            .Size(Theme.MinControlSize)
            .Tooltip("Tactics")
            .OnClick(OpenOperation)
            .Inactive();

        console = Stack(centerConsole, HudKit.TextOrigin(flyingtextBubble, Anchor.Top, -88))
            .Size(ConsoleWidth, ZoneHeight)
            .Anchor(Anchor.Bottom, Theme.EdgeMargin)
            .Named("BottomBar")
            .With(this);
    }

    // The news ticker needs less height than a zone's page, and is hidden while there is no news.
    protected override void LateFrame()
    {
        bool showsNews = layout.current == newsConsole;
        float wanted = showsNews && newsConsole.current == null ? 0 : 1;
        console.Height = showsNews ? Theme.MinControlSize : ZoneHeight;
        console.Opacity = Maths.MoveTowards(console.Opacity, wanted, 6 * Time.Delta);
    }

    static Button CornerButton(Button button) =>
        button.Size(CornerButtonWidth, ZoneHeight).Pad(16, 0).Rounded(Theme.PanelCorner).Shadowed();

    void OpenOperation() => gameView.commandWindow.OpenWithSound();
}
