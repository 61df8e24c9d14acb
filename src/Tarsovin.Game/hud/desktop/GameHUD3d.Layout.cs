/*
 * Creates the desktop's figures, bars and flying texts, and arranges the money, corruption,
 * inflation, insurgents and will to talk in one strip. The bars, the peace bar and the bubble text
 * are created here but stay out of the strip. BottomBar3d copies several of these references in
 * its own constructor, so this object must be complete before that one is built.
 */
namespace vantor.ui;

// This widget is the panel at the top left. The HUD's root places the three bars.
public partial class GameHUD3d
{
    public GameHUD3d()
    {
        peaceBar = new PeaceBar();
        flyingTextBubble = new FlyingText();
        // The direction is (0, -1), which sends the text down from the money; the perks in
        // GameView3d leave room for it.
        flyingTextMoney = new FlyingText
        {
            isMoney = true,
            direction = -Vector2.UnitY,
            speedMultiplier = 0.25f,
        };
        // This must exist before the reputation bar, which takes it as an argument.
        flyingTextAuthority = new FlyingText();
        stabilityBar = HudKit.StabilityBar();
        (authorityBar, authorityBarProgressAnimator) = HudKit.ReputationBar(flyingTextAuthority);

        // The ring has its own variable because the indicator drives it while the row displays it.
        var paydayRing = Theme.Ring(Theme.Gold, 48, Theme.Icon(MaterialIconKind.Cash, Theme.Large).Color(Tone.Accent));
        payday = HudKit.Indicator(paydayRing, max: 1);
        paydayfill = HudKit.Indicator(Theme.Bar(Theme.Gold).Height(4).Width(80));
        moneyTeamCapacityText = Theme.Figure().FontSize(Theme.Larger).Width(80);

        // The labels are assigned inside the arguments, so that ReloadGui can write to them later.
        // The will to talk keeps its whole reading instead, because ReloadGui also changes its
        // opacity and tooltip. The money's tooltip is a function, since its text depends on the
        // simulation.
        HudKit
            .Strip(
                Row(
                        paydayRing,
                        Column(moneyTeamCapacityText, paydayfill),
                        HudKit.TextOrigin(flyingTextMoney, Anchor.Bottom, -36)
                    )
                    .Gap(8)
                    .AlignMiddle()
                    .Tooltip(() => Reasons.Money(world.simulation)),
                Theme.UprightDivider(),
                HudKit
                    .Reading(MaterialIconKind.HandCoin, corruptionText = Theme.Figure(), "Corruption Risk")
                    .Tooltip(
                        "The level that corruption will reach. It costs support and Reputation, and Anti-Corruption Initiatives reduce it."
                    ),
                HudKit
                    .Reading(MaterialIconKind.TrendingUp, inflationText = Theme.Figure(), "Inflation")
                    .Tooltip("Spending quickly makes Initiatives dearer. Inflation falls again over time."),
                HudKit
                    .Reading(MaterialIconKind.Pistol, rebelFightersText = Theme.Figure(), "Insurgents")
                    .Tooltip("Insurgent fighters in the region."),
                willToTalk = HudKit.Reading(
                    MaterialIconKind.Handshake,
                    rebelNegotiateText = Theme.Figure(),
                    "Will to talk"
                )
            )
            .Gap(12)
            .Named("Figures")
            .Anchor(Anchor.TopLeft, Theme.EdgeMargin)
            .With(this);
    }
}
