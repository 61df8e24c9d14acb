/*
 * Builds the award banner and the animation that is played on it under the state name Awarded,
 * with one curve driving both opacity and position.
 */
namespace vantor.ui;

public partial class AchievementController
{
    const float BelowHud = 160;

    readonly Label reason = Theme.Caption();

    public AchievementController()
    {
        var banner = Theme
            .Strip(
                Theme.Badge(MaterialIconKind.Trophy, Theme.Gold, 48),
                Column(text = Theme.Subheading(), reason).Gap(4).Margin(0, 0, 8, 0)
            )
            .Border(Theme.Gold, 2)
            .Named("AchievementBanner")
            .Anchor(Anchor.Top, 0, Theme.EdgeMargin)
            .ClickThrough()
            .With(this);

        // The banner drops in, stays for a while, and moves up again.
        animator = banner.Attach(
            new Animator().State(
                Awarded,
                4,
                t =>
                {
                    // With t from 0 to 1, the eased value is 0.5 at 0.05, stays 1 from 0.1 to 0.9,
                    // and then falls back to 0.
                    float shown = Ease.Out(Maths.Clamp01(10 * MathF.Min(t, 1 - t)));
                    // Without a world the comparison is null == false, which is false, so the menu
                    // gets no drop.
                    float drop = world?.gameView.gameOverWindow.IsOpen() == false ? BelowHud : 0;
                    banner.Opacity = shown;
                    banner.Position = new Vector3(0, 32 * (1 - shown) - drop, 0);
                }
            )
        );
        helper = new AnimatorHelper(animator, null, animateWhenPaused: true, alwaysActive: false);
    }
}
