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

        animator = banner.Attach(new Animator().State(Awarded, 4, t => Move(banner, t)));
        helper = new AnimatorHelper(animator, null, animateWhenPaused: true, alwaysActive: false);
    }

    // The banner drops in, stays for a while, and moves up again. While it would cover something important, such as
    // an open window, it is hidden and its animation pauses.
    void Move(Widget banner, float t)
    {
        bool waits = MustWait || WouldCoverResult;
        float shown = Ease.Out(Maths.Clamp01(10 * MathF.Min(t, 1 - t)));
        float drop = world?.gameView.gameOverWindow.IsOpen() == false ? BelowHud : 0;
        animator.Speed = waits ? 0 : 1;
        banner.Opacity = waits ? 0 : shown;
        banner.Position = new Vector3(0, 32 * (1 - shown) - drop, 0);
    }

    // On a phone, the picture of the result reaches the top of the screen.
    bool WouldCoverResult =>
        FrontEnd.IsTouch
        && world?.gameView.gameOverWindow is { } window
        && window.IsOpen()
        && window.layout.Current(GameOverWindow.EndPage);
}
