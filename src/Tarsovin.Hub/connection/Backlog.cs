namespace Tarsovin.Hub;

/// <summary>Counts what waits for a game that is slow to read, so that whoever adds to it can wait for room.</summary>
public sealed class Backlog
{
    const int MostBytes = 1024 * 1024;

    static readonly TimeSpan BetweenLooks = TimeSpan.FromMilliseconds(50);

    int bytes;
    volatile bool isClosed;

    public bool HasRoom => isClosed || Volatile.Read(ref bytes) < MostBytes;

    public void Add(int more) => Interlocked.Add(ref bytes, more);

    public async Task AwaitRoom(CancellationToken closing)
    {
        while (!HasRoom)
            await Task.Delay(BetweenLooks, closing);
    }

    public void Close() => isClosed = true;
}
