/*
 * Asks a yes-or-no question and stores the answer in the shared settings. Open fades the dialog
 * in. Each button handler writes its own answer, and OnAnyButtonClicked then marks the question as
 * dismissed, saves and fades out. The back key runs only the fade-out, so neither an answer nor
 * the dismissal is stored.
 */
namespace vantor.menu;

/// <summary>
/// Asks once whether to notify the player of new challenges. If it is closed with the back key, it will ask again.
/// </summary>
public class SendChallengeNotificationsPopup : Component
{
    public readonly Widget canvasGroup;
    public readonly Button confirmButton;
    public readonly Button cancelButton;
    public readonly Fader fader;

    public SendChallengeNotificationsPopup()
    {
        canvasGroup = Theme.Dialog(
            Theme.Heading("Weekly Challenge"),
            Theme.Paragraph("New challenges are deployed every week. Would you like a reminder when they arrive?"),
            Theme.Actions(
                cancelButton = Theme.QuietButton("No", OnCancel),
                confirmButton = Theme.MainButton("Remind me", OnConfirm)
            )
        );
        // OnAnyButtonClicked plays the click through SoundController, so the buttons make no sound
        // of their own.
        cancelButton.Silent = confirmButton.Silent = true;
        fader = new Fader(canvasGroup, Fader.Hidden);
        Theme.Canvas(Theme.Order.Popup, canvasGroup.With(new ClosesOnBack(fader.FadeOut)).Inactive()).With(this);
    }

    static ChallengeSettings Settings => App.sharedSettings.challengeSettings;

    public void Open() => fader.FadeIn();

    public void OnConfirm()
    {
        // Must be set before OnAnyButtonClicked, because the settings are saved there.
        Settings.hasEnabledNotifications = true;
        OnAnyButtonClicked();
        Analytics.Kibana("challenge_notification", ["opt-in"]);
        // Runs only after an opt-in, once the new setting is stored.
        WeeklyChallengeNotificationManager.RescheduleWeeklyNotifications(force: false);
    }

    public void OnCancel()
    {
        Settings.hasEnabledNotifications = false;
        Analytics.Kibana("challenge_notification", ["opt-out"]);
        OnAnyButtonClicked();
    }

    public void OnAnyButtonClicked()
    {
        SoundController.Click();
        Settings.hasDismissedChallengeNotificationsPopup = true;
        App.sharedSettings.Save();
        fader.FadeOut();
    }

    protected override void WhenDestroyed() => fader.Destroy();
}
