using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>One signed-in connection. A player may have several.</summary>
public sealed partial class Peer
{
    readonly HubCallerContext connection;
    readonly Channel<Func<IHubCallbacks, Task>> outbox = Channel.CreateBounded<Func<IHubCallbacks, Task>>(
        new BoundedChannelOptions(HubLimits.Backlog) { SingleReader = true }
    );

    public Peer(PlayerName player, HubCallerContext connection, IHubCallbacks game)
    {
        Player = player;
        this.connection = connection;
        _ = Deliver(game);
    }

    public PlayerName Player { get; }
    public ulong Id => Player.Id;

    /// <summary>Queues a callback behind the earlier ones. It never waits, so it may be called under a lock.</summary>
    public void Post(Func<IHubCallbacks, Task> callback)
    {
        if (!outbox.Writer.TryWrite(callback))
            connection.Abort();
    }

    public void Close() => outbox.Writer.TryComplete();

    async Task Deliver(IHubCallbacks game)
    {
        try
        {
            await foreach (var callback in outbox.Reader.ReadAllAsync())
                await callback(game);
        }
        finally
        {
            connection.Abort();
        }
    }
}
