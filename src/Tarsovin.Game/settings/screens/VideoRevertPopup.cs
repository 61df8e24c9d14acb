/*
 * Counts down while it asks about changed display settings, and puts the old ones back on refusal,
 * on timeout or when the application quits. ShowOnce reuses a popup that is still there; otherwise
 * Show creates one from the template and fills it through OpenRevert. The countdown starts in
 * WhenCreated and is checked in EachFrame. All three ways of reverting end in Revert, which also
 * saves.
 */
namespace vantor.menu;

/// <summary>
/// Asks whether to keep a new display mode. Unless the player agrees in time, restores all video settings from before.
/// </summary>
public class VideoRevertPopup() : MenuPopup(StandardTemplate)
{
    const string Template = "prefabs/DisplaySettingPopup3D";

    public float timeout = 10;

    /// <summary>
    /// Read when the popup is constructed, so it holds whatever the settings contain at that
    /// moment. Revert writes this value back.
    /// </summary>
    readonly string resolutionBefore = App.sharedSettings.video.resolution;
    /// <summary>
    /// Null means that nothing is left to revert: closing clears it, and both EachFrame and
    /// WhenAppQuits then do nothing.
    /// </summary>
    Timer? revertTimer;

    public static VideoRevertPopup? shown
    {
        // EachFrame does not clear this property on timeout, so a popup that no longer exists is
        // reported as null here, and ShowOnce can create another.
        get => field.Exists() ? field : null;
        private set;
    }

    public static VideoRevertPopup? ShowOnce() => shown ?? Show();

    public static VideoRevertPopup? Show() =>
        shown = ShowRevertDisplay(
            _ => shown = null,
            popup =>
            {
                ((VideoRevertPopup)popup).Revert();
                shown = null;
            }
        );

    public static VideoRevertPopup? ShowRevertDisplay(Action<MenuPopup> action1, Action<MenuPopup> action2)
    {
        // Without a root to attach to there is no popup, and callers get null.
        var popup = FindRoot() is { } root ? Templates.Create<VideoRevertPopup>(Template, root) : null;
        popup?.OpenRevert(
            Locale.Text("Display Settings Changed"),
            Question(popup.timeout),
            Locale.Text("Keep Changes"),
            Locale.Text("Revert Changes"),
            action1,
            action2
        );
        return popup;
    }

    public void OpenRevert(
        string title,
        string description,
        string label1,
        string label2,
        Action<MenuPopup> action1,
        Action<MenuPopup> action2
    )
    {
        this.title.Text = title;
        this.description.Text = description;
        icon_bg.Active = false;
        containerSingle.Active = false;
        containerMultiple.Active = true;
        button1.Label.Text = label1;
        button2.Label.Text = label2;
        this.action1 = action1;
        this.action2 = action2;
        closePopupAction = _ => revertTimer = null;
        fader.FadeIn();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        revertTimer = new Timer(timeout, TimerType.GUI, autostart: true);
    }

    protected override void EachFrame()
    {
        if (revertTimer == null)
            return;
        if (!revertTimer.Elapsed())
        {
            description.Text = Question(timeout - revertTimer.elapsedTime);
            return;
        }
        Revert();
        Close();
    }

    protected override void WhenAppQuits()
    {
        // Quitting without an answer counts as a refusal.
        if (revertTimer != null)
            Revert();
    }

    // RevertAllFields restores the window's size, but not always the saved resolution: the player may have reached that
    // size by dragging the window.
    void Revert()
    {
        // The order matters: the resolution is set after the other fields so that they cannot
        // overwrite it, and saving comes last to include both.
        SettingsCard.video.RevertAllFields();
        App.sharedSettings.video.resolution = resolutionBefore;
        App.sharedSettings.Save();
    }

    [Template(Template)]
    static VideoRevertPopup Build() => new();

    /// <summary>
    /// Rounds up, so 9.7 seconds left reads as 10, and the text shows 1 until the time is over.
    /// </summary>
    static string Question(float secondsLeft) =>
        Locale.Text(
            "You have changed your display settings. Would you like to keep these new settings?\n\nReverting to the previous solution in {0} seconds.",
            Maths.CeilToInt(secondsLeft)
        );
}
