namespace vantor.menu;

/// <summary>
/// A badge on the challenges' button. It is shown until the player has looked at this week's challenges. Players
/// who have never won a game do not see it.
/// </summary>
public class ChallengeNotificationIcon : Component
{
    const float SecondsBetweenChecks = 5;

    public readonly Widget iconParent = Theme
        .Chip("New", Theme.Insurgent)
        .Anchor(
            FrontEnd.IsTouch ? Anchor.TopRight : Anchor.Right,
            Theme.DesktopOrTouch(60, 16),
            Theme.DesktopOrTouch(0, 16)
        )
        .Inactive();

    float lastVisibilityCheckTime;

    public ChallengeNotificationIcon() => Stack(iconParent).Fill().ClickThrough().With(this);

    public void UpdateVisibility()
    {
        iconParent.Active = !ChallengeManager.HasSeenLatestChallenges() && !App.IsNewPlayer;
        lastVisibilityCheckTime = Time.Real;
    }

    protected override void WhenEnabled() => UpdateVisibility();

    protected override void EachFrame()
    {
        if (Time.Real - lastVisibilityCheckTime >= SecondsBetweenChecks)
            UpdateVisibility();
    }
}
