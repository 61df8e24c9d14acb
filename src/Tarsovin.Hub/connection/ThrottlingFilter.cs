using System.Diagnostics;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>
/// Every call passes this filter first. A connection that has not signed in is closed if it makes any call but Greet
/// and SignIn, or takes too long. A call then waits until the player's rate limits allow it, and until there is room
/// for messages to the player and, if it is meant for the partner, to the partner.
/// </summary>
sealed class ThrottlingFilter(RateLimits limits, Lobbies lobbies, ILogger<ThrottlingFilter> log) : IHubFilter
{
    public async ValueTask<object?> InvokeMethodAsync(
        HubInvocationContext call,
        Func<HubInvocationContext, ValueTask<object?>> next
    )
    {
        var connection = call.Context;
        var peer = connection.Features.Get<Peer>();
        if (peer == null && call.HubMethodName is not (nameof(IHubCalls.Greet) or nameof(IHubCalls.SignIn)))
        {
            connection.Abort();
            return null;
        }
        try
        {
            long began = Stopwatch.GetTimestamp();
            object sender = SenderOn(connection.Features, connection.ConnectionId);
            bool hadToWait = await limits.WaitFor(sender, call, connection.ConnectionAborted);
            bool mustClose = hadToWait && RecordWait(connection.Features, began);
            if (mustClose)
            {
                connection.Abort();
                return null;
            }
            if (peer != null)
                await peer.Replies.WaitForRoom(connection.ConnectionAborted);
            if (peer != null && IsForThePartner(call) && lobbies.PartnerOf(peer) is { } partner)
                await partner.Notifications.WaitForRoom(connection.ConnectionAborted);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        return await next(call);
    }

    /// <summary>
    /// Counts every received byte against the player's limit. <see cref="InvokeMethodAsync"/> only sees calls, but no
    /// pings, for example.
    /// </summary>
    public ConnectionDelegate ThrottleBytes(ConnectionDelegate next) =>
        connection =>
        {
            connection.Features.Set(new ThrottledTime());
            connection
                .GetHttpContext()
                ?.Features.GetRequiredFeature<ThrottledTransport>().WaitFor = bytes => WaitFor(connection, bytes);
            return next(connection);
        };

    public Task OnConnectedAsync(HubLifetimeContext lifetime, Func<HubLifetimeContext, Task> next)
    {
        _ = CloseUnlessSignedIn(lifetime.Context);
        return next(lifetime);
    }

    async ValueTask WaitFor(ConnectionContext connection, int bytes)
    {
        long began = Stopwatch.GetTimestamp();
        object sender = SenderOn(connection.Features, connection.ConnectionId);
        bool hadToWait = await limits.WaitFor(sender, bytes, connection.ConnectionClosed);
        bool mustClose = hadToWait && RecordWait(connection.Features, began);
        if (mustClose)
            connection.Abort();
    }

    static async Task CloseUnlessSignedIn(HubCallerContext connection)
    {
        await Task.Delay(HubLimits.Timeout);
        if (!connection.ConnectionAborted.IsCancellationRequested && connection.Features.Get<Peer>() == null)
            connection.Abort();
    }

    // Only these two calls may have to wait for the partner's connection. Leaving the lobby, above all, must not.
    static bool IsForThePartner(HubInvocationContext call) =>
        call.HubMethodName is nameof(IHubCalls.SendPackets) or nameof(IHubCalls.SetLobbyData);

    /// <summary>The key by which the limits are kept: the player, or the connection until it has signed in.</summary>
    static object SenderOn(IFeatureCollection connection, string id) => connection.Get<Peer>()?.Id ?? (object)id;

    /// <summary>Returns whether the connection has been throttled for too long, and logs that.</summary>
    bool RecordWait(IFeatureCollection connection, long began)
    {
        if (connection.Get<ThrottledTime>()?.AddWait(began) != true)
            return false;
        string who = connection.Get<Peer>()?.Player is { } player
            ? $"{player.Name} (player {player.Id})"
            : "A stranger";
        log.LogWarning("{Who} would not stop sending far too much, and was cut off", who);
        return true;
    }
}
