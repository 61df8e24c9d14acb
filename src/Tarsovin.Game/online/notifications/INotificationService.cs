namespace vantor.engine;

/// <summary>The platform's API for notifications, which can appear while the game is not running.</summary>
public interface INotificationService
{
    /// <summary>Raised when a notification arrives while the game is running. The parameter can be null.</summary>
    event Action<Delivery?>? Received;

    /// <summary>The notification with which the player started the game, or null.</summary>
    Delivery? LastOpened { get; }

    void RegisterChannel(string id, string name, int importance, string description);

    /// <summary>The notification is removed when it is tapped.</summary>
    void Post(int id, string channelId, Posting posting);

    void CancelScheduled(int id);

    /// <summary>Removes both scheduled and visible notifications.</summary>
    void CancelAll();

    void DismissDisplayed();

    /// <summary>Returns the status of a scheduled notification, as the platform describes it.</summary>
    string StatusOf(int id);

    record Posting(string Title, string Text, DateTime LocalTime, string SmallIcon, string LargeIcon, string Data);

    record Delivery(int Id, string Data);
}
