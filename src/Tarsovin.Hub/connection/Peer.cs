using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>One signed-in connection. A player may have several.</summary>
public sealed partial class Peer
{
    const int BytesOfACallback = 256;

    readonly HubCallerContext connection;
    readonly Channel<Message> outbox = Channel.CreateUnbounded<Message>(new() { SingleReader = true });

    public Peer(PlayerName player, HubCallerContext connection, IHubCallbacks game)
    {
        Player = player;
        Address = connection.GetHttpContext()?.Connection.RemoteIpAddress?.ToString() ?? "";
        this.connection = connection;
        _ = Deliver(game);
    }

    public PlayerName Player { get; }
    public ulong Id => Player.Id;
    public string Address { get; }

    /// <summary>What the game has asked for and not read. Its next call waits for it.</summary>
    public Backlog Answers { get; } = new();

    /// <summary>What others have sent it. They wait for it, so nobody is cut off for what others send.</summary>
    public Backlog News { get; } = new();

    /// <summary>
    /// Queues an answer behind all that was queued before. It never waits, so it may be called under a lock.
    /// </summary>
    /// <param name="bytes">About what it takes in memory, if that is more than a few words.</param>
    public void Answer(Func<IHubCallbacks, Task> callback, int bytes = 0) => Queue(callback, Answers, bytes);

    /// <summary>Queues, in the same way, what somebody else has caused.</summary>
    public void Tell(Func<IHubCallbacks, Task> callback, int bytes = 0) => Queue(callback, News, bytes);

    public void Close() => outbox.Writer.TryComplete();

    void Queue(Func<IHubCallbacks, Task> callback, Backlog backlog, int bytes)
    {
        var message = new Message(callback, backlog, bytes + BytesOfACallback);
        backlog.Add(message.Bytes);
        outbox.Writer.TryWrite(message);
    }

    // A game that takes nothing at all for so long is not reading.
    async Task Deliver(IHubCallbacks game)
    {
        try
        {
            await foreach (var message in outbox.Reader.ReadAllAsync())
            {
                await message.Callback(game).WaitAsync(HubLimits.Silence);
                message.Backlog.Add(-message.Bytes);
            }
        }
        finally
        {
            Answers.Close();
            News.Close();
            connection.Abort();
        }
    }

    readonly record struct Message(Func<IHubCallbacks, Task> Callback, Backlog Backlog, int Bytes);
}
