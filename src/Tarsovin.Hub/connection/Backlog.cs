namespace Tarsovin.Hub;

/// <summary>
/// Counts the bytes of the messages that a game has not read yet. Whoever is about to send that game another message
/// can wait until there is room.
/// </summary>
public sealed class Backlog
{
    const int MaxBytes = 1024 * 1024;

    static readonly TimeSpan PollInterval = TimeSpan.FromMilliseconds(50);

    int bytes;
    volatile bool isClosed;

    public bool HasRoom => isClosed || Volatile.Read(ref bytes) < MaxBytes;

    /// <summary>Adds a message's size when it is queued, and its negative size when it has been sent.</summary>
    public void Add(int size) => Interlocked.Add(ref bytes, size);

    public async Task WaitForRoom(CancellationToken closing)
    {
        while (!HasRoom)
            await Task.Delay(PollInterval, closing);
    }

    /// <summary>Lets all waiting callers continue, because the connection has ended.</summary>
    public void Close() => isClosed = true;
}
