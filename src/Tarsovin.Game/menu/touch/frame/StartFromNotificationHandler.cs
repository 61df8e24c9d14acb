/*
 * Takes the player from a tapped notification to the weekly challenge screen. The start-up check
 * runs once per program run, then HandleNotification identifies the payload, and
 * OpenChallengeScreen requests the latest challenge data. The screen itself opens only when the
 * manager reports that this data has been created.
 */
namespace vantor.menu;

/// <summary>
/// Opens the weekly challenges if the player has started the game by tapping a notification about them.
/// </summary>
public class StartFromNotificationHandler(DoZOR2d doZOR)
{
    /// <summary>Static, because the menu is created again after every game, but this must only happen once.</summary>
    public static bool HandledStartupNotifications
    {
        get => ProgramRun.Current.hasHandledNotification;
        set => ProgramRun.Current.hasHandledNotification = value;
    }

    public void HandleStartupNotificationsOnce()
    {
        if (HandledStartupNotifications)
            return;
        HandledStartupNotifications = true;
        if (AppNotifications.sharedInstance.GetStartupNotification() is { } notification)
            HandleNotification(notification);
    }

    public void HandleNotification(AppNotifications.NativeNotification notification)
    {
        try
        {
            // Payloads are compared as JSON text. Both known kinds open the challenge screen,
            // while any other is reported as "unknown" and opens nothing.
            string? kind =
                notification.payload == WeeklyChallengeNotificationManager.challengeNotificationPayload.ToJson()
                    ? "challenge"
                : notification.payload == AppNotifications.testNotificationPayload.ToJson() ? "test"
                : null;
            Analytics.Kibana("local_notification", [kind ?? "unknown"]);
            if (kind == null)
                Log.Debug("Unknown payload: '{0}'", notification.payload);
            else
                OpenChallengeScreen();
        }
        catch (Exception exception)
        {
            EngineLog.Error(exception.Message);
        }
    }

    public void OpenChallengeScreen()
    {
        // Removing a handler that is not attached does nothing, so a second request before the
        // data arrives still leaves one subscription and opens the screen once.
        doZOR.challengeManager.onChallengeDataCreated -= OnChallengeDataCreated;
        doZOR.challengeManager.onChallengeDataCreated += OnChallengeDataCreated;
        doZOR.challengeManager.GetLatestChallengeData(minimumDelaySeconds: 0);
    }

    void OnChallengeDataCreated()
    {
        // Detached at once, so that later challenge data does not move the player to this screen
        // again.
        doZOR.challengeManager.onChallengeDataCreated -= OnChallengeDataCreated;
        doZOR.GoForwardWithSound(doZOR.challengeDifficultySelectScreen);
    }
}
