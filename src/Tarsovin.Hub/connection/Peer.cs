using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>One signed-in connection. A player may have several.</summary>
public sealed partial class Peer
{
    const int BytesOfACallback = 256;

    readonly HubCallerContext connection;
    readonly ThrottledTransport? transport;
    readonly Channel<Message> outbox = Channel.CreateUnbounded<Message>(new() { SingleReader = true });

    public Peer(PlayerName player, HubCallerContext connection, IHubCallbacks game)
    {
        Player = player;
        Address = connection.GetHttpContext()?.Connection.RemoteIpAddress?.ToString() ?? "";
        InstanceId = connection.GetHttpContext()?.Request.Query[HubAddress.InstanceKey].ToString() ?? "";
        this.connection = connection;
        transport = connection.GetHttpContext()?.Features.Get<ThrottledTransport>();
        _ = Deliver(game);
    }

    public PlayerName Player { get; }
    public ulong Id => Player.Id;
    public string Address { get; }

    /// <summary>Identifies the running game behind this connection; empty for an older version.</summary>
    public string InstanceId { get; }

    /// <summary>For how long nothing has arrived, not even a keep-alive.</summary>
    public TimeSpan Silence => transport?.Silence ?? TimeSpan.Zero;

    /// <summary>Replies that this game has not read yet. Its next call waits until there is room.</summary>
    public Backlog Replies { get; } = new();

    /// <summary>
    /// Messages that other connections have caused and this game has not read yet. If there are too many, the partner
    /// has to wait, and messages that matter less, such as invitations, are not sent.
    /// </summary>
    public Backlog Notifications { get; } = new();

    /// <summary>
    /// Queues a reply to this game's own call. It never waits, so it may be called under a lock.
    /// </summary>
    /// <param name="bytes">Roughly what it takes in memory, if that is more than a few words.</param>
    public void Reply(Func<IHubCallbacks, Task> callback, int bytes = 0) => Queue(callback, Replies, bytes);

    /// <summary>Queues a message that another connection has caused. It is sent in order with the replies.</summary>
    public void Notify(Func<IHubCallbacks, Task> callback, int bytes = 0) => Queue(callback, Notifications, bytes);

    /// <summary>Closes the connection once all queued messages have been sent.</summary>
    public void Close() => outbox.Writer.TryComplete();

    void Queue(Func<IHubCallbacks, Task> callback, Backlog backlog, int bytes)
    {
        var message = new Message(callback, backlog, bytes + BytesOfACallback);
        backlog.Add(message.Bytes);
        outbox.Writer.TryWrite(message);
    }

    // A game to which a message cannot be sent within the timeout no longer reads, so its connection is closed.
    async Task Deliver(IHubCallbacks game)
    {
        try
        {
            await foreach (var message in outbox.Reader.ReadAllAsync())
            {
                await message.Callback(game).WaitAsync(HubLimits.Timeout);
                message.Backlog.Add(-message.Bytes);
            }
        }
        finally
        {
            Replies.Close();
            Notifications.Close();
            connection.Abort();
        }
    }

    readonly record struct Message(Func<IHubCallbacks, Task> Callback, Backlog Backlog, int Bytes);
}
