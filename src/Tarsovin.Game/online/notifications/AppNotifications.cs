/*
 * Schedules notifications through a platform service and passes on those that arrive while the
 * game runs. RescheduleNotification wraps its arguments in a SchedulingJob and runs it as a
 * coroutine, which cancels and posts each id in turn. Callers give times in UTC, and they become
 * local time just before posting. The service is picked up when the object is constructed, so it
 * has to be set before that.
 */
using System.Collections;

namespace vantor.engine;

/// <summary>
/// Schedules local notifications. Without a <see cref="Service"/>, it does nothing and reports that it has no
/// permission.
/// </summary>
public class AppNotifications : Singleton<AppNotifications>
{
    public const string TimeFormat = "MM/dd/yy HH:mm:ss";
    const int DefaultImportance = 3;

    public static readonly Payload testNotificationPayload = new("some_test_notification");

    /// <summary>
    /// Copied once, so setting Service later doesn't affect this object, and WhenDestroyed
    /// unsubscribes from the same service that the constructor subscribed to.
    /// </summary>
    readonly INotificationService? service = Service;

    public AppNotifications() => service?.Received += OnArrival;

    public delegate void NotificationReceivedEvent(NativeNotification notification);

    public event NotificationReceivedEvent? OnNotificationReceived;

    /// <summary>Platforms that support notifications set this before the game starts.</summary>
    public static INotificationService? Service { get; set; }

    public static void DebugShowScheduled() =>
        MenuPopup.Show("not supported", "This isn't supported on Android. Sorry :(");

    /// <summary>
    /// The answer depends only on whether there is a service; the argument makes no difference.
    /// </summary>
    public bool HasSystemPermission(Notification? notification = null) => service != null;

    /// <summary>
    /// Schedules one notification for each id, with a fixed interval between them. Replaces existing notifications with
    /// the same ids.
    /// </summary>
    public Coroutine RescheduleNotification(
        Notification notification,
        DateTime firstDateTime,
        List<int> uniqueids,
        TimeSpan interval = default,
        Action<bool>? onResultCallback = null
    )
    {
        // This only warns, and scheduling goes on. ToLocal adds the clock's offset whatever the
        // kind is, so at UTC+2 a local 12:00 would become 14:00.
        if (firstDateTime.Kind != DateTimeKind.Utc)
            Log.Warning(
                "DateTime passed into RescheduleNotification isn't of the UTC kind. This may give undefined behaviours."
            );
        var job = new SchedulingJob(notification, firstDateTime, uniqueids, interval, onResultCallback);
        return new Coroutine(() => job.Process(this), autostart: true);
    }

    public void UnscheduleNotification(Notification notification, int id) => service?.CancelScheduled(id);

    public void RemoveAllNotifications() => service?.CancelAll();

    public void DismissDisplayedNotifications() => service?.DismissDisplayed();

    /// <summary>
    /// Null if there is no service or if it has no opened notification.
    /// </summary>
    public NativeNotification? GetStartupNotification() => service?.LastOpened is { } opened ? new(opened) : null;

    /// <summary>Converts to the time that this device's clock shows.</summary>
    public static DateTime ToLocal(DateTime utc) =>
        DateTime.SpecifyKind(
            utc.AddMinutes(Math.Round((Time.LocalNow - Time.UtcNow).TotalMinutes)),
            DateTimeKind.Local
        );

    /// <summary>
    /// The service can outlive this object, and would otherwise keep it in memory and go on calling
    /// OnArrival.
    /// </summary>
    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        service?.Received -= OnArrival;
    }

    void NativeScheduleNotification(Notification notification, DateTime utc, int id)
    {
        // ToLocal reads two clocks one after the other and rounds their difference to whole
        // minutes, so an offset of 119.9999 minutes counts as 120.
        var local = ToLocal(utc);
        Log.Info(
            "Scheduling notification '{0}' with id {1} to fire on (local time): {2}.",
            notification.title,
            id,
            local.ToString(TimeFormat)
        );
        // The channel is registered before the post that refers to it by id. This is repeated for
        // each notification, with the texts in the language that is current at that time.
        service?.RegisterChannel(
            notification.channelId,
            Locale.Text(notification.channelName),
            DefaultImportance,
            Locale.Text(notification.channelDescription)
        );
        // The id is the one that UnscheduleNotification cancels, which is how a later call can
        // replace this notification.
        service?.Post(
            id,
            notification.channelId,
            new(
                Locale.Text(notification.title),
                Locale.Text(notification.body),
                local,
                notification.smallIcon,
                notification.largeIcon,
                notification.payload.ToJson()
            )
        );
    }

    /// <summary>
    /// A delivery without data is only logged, so subscribers never get null.
    /// </summary>
    void OnArrival(INotificationService.Delivery? delivery)
    {
        Log.Info("Notification received while the app is running.");
        if (delivery == null)
            Log.Warning("A notification has arrived without data.");
        else
            OnNotificationReceived?.Invoke(new(delivery));
    }

    /// <summary>The data that the game receives when a notification arrives or is tapped.</summary>
    public class Payload(string data)
    {
        public string data = data;

        public string ToJson() => Json.ToJson(this);
    }

    /// <summary>The texts are English. They are translated when the notification is scheduled.</summary>
    public class Notification(Payload payload)
    {
        public Payload payload = payload;
        public string title = "";
        public string body = "";
        public string smallIcon = "icon";
        public string largeIcon = "icon";
        public string channelId = "tarsovin";
        public string channelName = Locale.T("Weekly Challenge Notification");
        public string? channelImportance;
        public string channelDescription = Locale.T(
            "This notification informs you about new weekly challenges in Tarsovin."
        );
    }

    /// <summary>A notification that has been delivered. Its payload is JSON.</summary>
    public record NativeNotification(string id, string payload)
    {
        public NativeNotification(INotificationService.Delivery delivery)
            : this(delivery.Id.ToString(), delivery.Data) { }
    }

    /// <summary>
    /// Holds the caller's list itself and not a copy, so changes made to it before the job runs
    /// also count.
    /// </summary>
    record SchedulingJob(
        Notification notification,
        DateTime firstDateTime,
        List<int> uniqueids,
        TimeSpan interval,
        Action<bool>? onResultCallback
    )
    {
        /// <summary>
        /// As an iterator, it does nothing until the coroutine first advances it. It has no pause,
        /// so that one step handles all ids and calls the callback.
        /// </summary>
        public IEnumerator Process(AppNotifications owner)
        {
            // Without permission the loop is skipped and the callback gets false. An empty list
            // with permission schedules nothing, but still reports true.
            bool isAllowed = owner.HasSystemPermission(notification);
            for (int i = 0; isAllowed && i < uniqueids.Count; i++)
            {
                // Cancel first, so that a notification already scheduled under this id is
                // replaced.
                owner.UnscheduleNotification(notification, uniqueids[i]);
                // With ids 5, 6 and 7 and an interval of 7 days, 5 fires at the first time, 6 a
                // week later and 7 after two weeks. The default interval is zero, which gives them
                // all the same time.
                owner.NativeScheduleNotification(notification, firstDateTime + i * interval, uniqueids[i]);
            }
            // Reports the permission, not whether the service accepted the posts.
            onResultCallback?.Invoke(isAllowed);
            yield break;
        }
    }
}
