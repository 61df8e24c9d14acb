namespace vantor.menu;

/// <summary>Opens the weekly challenges when the game was started by a tap on their reminder.</summary>
public class StartFromNotificationHandler(DoZOR2d doZOR)
{
    /// <summary>Coming back from a game is no new start.</summary>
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
        doZOR.challengeManager.onChallengeDataCreated -= OnChallengeDataCreated;
        doZOR.challengeManager.onChallengeDataCreated += OnChallengeDataCreated;
        doZOR.challengeManager.GetLatestChallengeData(0);
    }

    void OnChallengeDataCreated()
    {
        doZOR.challengeManager.onChallengeDataCreated -= OnChallengeDataCreated;
        doZOR.GoForwardWithSound(doZOR.challengeDifficultySelectScreen);
    }
}
