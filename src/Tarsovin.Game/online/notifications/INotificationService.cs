namespace vantor.engine;

/// <summary>What a platform must offer for the game to remind its player of something while it is not running.</summary>
public interface INotificationService
{
    /// <summary>A notification arrived while the game was running. The platform may hand over none.</summary>
    event Action<Delivery?>? Received;

    /// <summary>The notification whose tap started the game, if one did.</summary>
    Delivery? LastOpened { get; }

    void RegisterChannel(string id, string name, int importance, string description);

    /// <summary>A notification goes away when it is tapped.</summary>
    void Post(int id, string channelId, Posting posting);

    void CancelScheduled(int id);

    /// <summary>Both the scheduled ones and those on display.</summary>
    void CancelAll();

    void DismissDisplayed();

    /// <summary>The platform's own word for the state of a scheduled notification.</summary>
    string StatusOf(int id);

    record Posting(string Title, string Text, DateTime LocalTime, string SmallIcon, string LargeIcon, string Data);

    record Delivery(int Id, string Data);
}
