namespace vantor.menu;

/// <summary>A badge for the challenges' entry, shown while this week's have not been looked at.</summary>
public class ChallengeNotificationIcon : Component
{
    const float SecondsBetweenChecks = 5;

    public readonly Widget iconParent = Theme.Chip("New", Theme.Insurgent).Inactive();

    float lastVisibilityCheckTime;

    public ChallengeNotificationIcon() => Stack(iconParent).Fill().ClickThrough().With(this);

    public void UpdateVisibility()
    {
        // Across from where the words begin, which differs from language to language.
        bool mirrored = Label.ReadsRightToLeft;
        if (FrontEnd.IsTouch)
            iconParent.Anchor(mirrored ? Anchor.TopLeft : Anchor.TopRight, 16);
        else
            iconParent.Anchor(mirrored ? Anchor.Left : Anchor.Right, 60, 0);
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
