namespace vantor.ui;

// Its own node is the strip at the top left; the HUD's root places the three bars.
public partial class GameHUD3d
{
    public GameHUD3d()
    {
        peaceBar = new PeaceBar();
        flyingTextBubble = new FlyingText();
        flyingTextMoney = new FlyingText { isMoney = true, direction = -Vector2.UnitY };
        flyingTextAuthority = new FlyingText();
        stabilityBar = StabilityBar();
        (authorityBar, authorityBarProgressAnimator) = ReputationBar(flyingTextAuthority);

        var year = Theme.Ring(Theme.Gold, 48, Theme.Icon(MaterialIconKind.Cash, Theme.Large).Color(Tone.Accent));
        payday = HudKit.Indicator(year, max: 1);
        paydayfill = HudKit.Indicator(Theme.Bar(Theme.Gold).Height(4).Width(80));
        moneyTeamCapacityText = Theme.Figure().FontSize(Theme.Larger).Width(80);

        HudKit
            .Strip(
                Row(year, Column(moneyTeamCapacityText, paydayfill), HudKit.Spot(flyingTextMoney, Anchor.Bottom, -40))
                    .Gap(8)
                    .AlignMiddle()
                    .Tooltip("Money to fund initiatives with. The ring shows how much of the year has passed."),
                Theme.UprightDivider(),
                HudKit
                    .Reading(MaterialIconKind.HandCoin, corruptionText = Theme.Figure(), "Corruption")
                    .Tooltip("Corruption costs support and Reputation. Anti-Corruption initiatives reduce it."),
                HudKit
                    .Reading(MaterialIconKind.TrendingUp, inflationText = Theme.Figure(), "Inflation")
                    .Tooltip("Spending quickly makes initiatives dearer. Inflation falls again over time."),
                HudKit
                    .Reading(MaterialIconKind.Pistol, rebelFightersText = Theme.Figure(), "Insurgents")
                    .Tooltip("Insurgent fighters in the region."),
                HudKit
                    .Reading(MaterialIconKind.Handshake, rebelNegotiateText = Theme.Figure(), "Will to talk")
                    .Tooltip("How willing the insurgents are to talk peace. Military pressure raises it.")
            )
            .Gap(12)
            .Named("Figures")
            .Anchor(Anchor.TopLeft, Theme.EdgeMargin)
            .With(this);
    }

    static ProgressIndicator StabilityBar()
    {
        var (bar, figure) = (Theme.Bar(Theme.Stable), Theme.Text().Bold());
        var frame = Column(Row(Theme.Overline("STABILITY").Grow(), figure).AlignMiddle(), bar)
            .Gap(4)
            .AlignMiddle()
            .Width(336)
            .Named("StabilityBar")
            .Tooltip("Stability of the region. Reach 100% to win.");
        return HudKit.Indicator(bar, frame, figure, "{0:F0}%");
    }

    static (ProgressIndicator, Animator) ReputationBar(FlyingText changes)
    {
        var (bar, figure) = (Theme.UprightBar(Theme.Reputation).Height(240), Theme.Figure().FontSize(Theme.Larger));
        var alarm = new Box().Color(Theme.Insurgent).Rounded(Theme.PanelCorner).Opacity(0).Fill().ClickThrough();
        var loss = alarm.Attach(new Animator().State("AuthorityLoss", 0.7f, t => alarm.Opacity = 0.6f * (1 - t)));
        var panel = HudKit
            .SidePanel(
                alarm,
                Theme.Icon(MaterialIconKind.Star).Color(Theme.Reputation),
                figure.AlignCenter(),
                bar,
                Theme.Caption("Reputation"),
                HudKit.Spot(changes, Anchor.Left, -48)
            )
            .Named("ReputationBar")
            .Tooltip("Reputation of your operation. If it falls to zero, you lose.");
        return (HudKit.Indicator(bar, panel, figure, "{0:F0}"), loss);
    }
}
