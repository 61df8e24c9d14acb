/*
 * Keeps posted notifications in a list instead of passing them to a platform, so cancelling and
 * asking for a status work on that list, while construction and disposal set and clear the global
 * service.
 */
namespace Tarsovin.Game.Tests;

/// <summary>
/// Replaces the platform's notification service until it is disposed. Create it before the menu is opened.
/// </summary>
public sealed class FakeNotifications : INotificationService, IDisposable
{
    public readonly List<(int id, INotificationService.Posting posting)> Pending = [];

    public FakeNotifications() => AppNotifications.Service = this;

    public event Action<INotificationService.Delivery?>? Received;

    public INotificationService.Delivery? LastOpened { get; set; }

    /// <summary>
    /// Only raises the event: without a subscriber nothing happens, and LastOpened stays as it is.
    /// </summary>
    public void Deliver(INotificationService.Delivery? delivery) => Received?.Invoke(delivery);

    public void RegisterChannel(string id, string name, int importance, string description) { }

    /// <summary>
    /// Adds without replacing, so an id that is posted twice has two entries until CancelScheduled
    /// removes both.
    /// </summary>
    public void Post(int id, string channelId, INotificationService.Posting posting) => Pending.Add((id, posting));

    public void CancelScheduled(int id) => Pending.RemoveAll(entry => entry.id == id);

    public void CancelAll() => Pending.Clear();

    public void DismissDisplayed() { }

    public string StatusOf(int id) => Pending.Exists(entry => entry.id == id) ? "Scheduled" : "Unknown";

    public void Dispose() => AppNotifications.Service = null;
}
