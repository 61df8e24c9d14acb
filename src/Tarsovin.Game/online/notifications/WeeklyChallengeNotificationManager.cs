/*
 * Asks the shared AppNotifications to reschedule four challenge reminders, spaced seven days apart
 * from the next challenge refresh.
 */
namespace vantor.engine;

/// <summary>Schedules notifications for the next four weeks' challenges.</summary>
public static class WeeklyChallengeNotificationManager
{
    public static readonly AppNotifications.Payload challengeNotificationPayload = new("challenge");

    /// <param name="force">Schedules them even if the player has not enabled them.</param>
    public static void RescheduleWeeklyNotifications(bool force)
    {
        // Force skips only this setting; the system's own permission can still be missing, and
        // then the callback below gets false.
        if (!force && !App.sharedSettings.challengeSettings.hasEnabledNotifications)
            return;
        // The four ids are fixed, one for each week, so each call names the same four
        // notifications.
        AppNotifications.sharedInstance.RescheduleNotification(
            new(challengeNotificationPayload)
            {
                title = Locale.T("Tarsovin"),
                body = Locale.T("New Weekly Challenges deployed to Tarsovin! Play them now!"),
            },
            ChallengeManager.GetNextFrefreshDateTime(),
            [359710, 359711, 359712, 359713],
            TimeSpan.FromDays(7),
            isScheduled =>
            {
                if (!isScheduled)
                    Log.Info(
                        "Couldn't schedule notifications. Player hasn't given operating system level permission-will try again next time."
                    );
            }
        );
    }
}
