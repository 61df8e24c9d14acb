using System.Diagnostics;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>
/// What everything that comes in passes first. A connection can only sign in until it has, and is closed if it takes
/// too long over it. What it sends waits for the player's budget, and for room at the two games that may hear of it.
/// </summary>
sealed class Gate(Budgets budgets, Lobbies lobbies, ILogger<Gate> log) : IHubFilter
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
            object payer = PayerOn(connection.Features, connection.ConnectionId);
            bool isInBudget = await budgets.Pay(payer, call, connection.ConnectionAborted);
            if (!isInBudget && HasWornOutPatience(connection.Features, began))
            {
                connection.Abort();
                return null;
            }
            if (peer != null)
                await peer.Answers.AwaitRoom(connection.ConnectionAborted);
            if (peer != null && IsForThePartner(call) && lobbies.PartnerOf(peer) is { } partner)
                await partner.News.AwaitRoom(connection.ConnectionAborted);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        return await next(call);
    }

    /// <summary>Has every byte paid for from here on, since what is no call never comes to the filter.</summary>
    public ConnectionDelegate Meter(ConnectionDelegate next) =>
        connection =>
        {
            connection.Features.Set(new Restraint());
            connection
                .GetHttpContext()
                ?.Features.GetRequiredFeature<MeteredLine>().Pay = bytes => Read(connection, bytes);
            return next(connection);
        };

    public Task OnConnectedAsync(HubLifetimeContext lifetime, Func<HubLifetimeContext, Task> next)
    {
        _ = CloseIfStillAStranger(lifetime.Context);
        return next(lifetime);
    }

    async ValueTask Read(ConnectionContext connection, int bytes)
    {
        long began = Stopwatch.GetTimestamp();
        object payer = PayerOn(connection.Features, connection.ConnectionId);
        bool isInBudget = await budgets.Pay(payer, bytes, connection.ConnectionClosed);
        if (!isInBudget && HasWornOutPatience(connection.Features, began))
            connection.Abort();
    }

    static async Task CloseIfStillAStranger(HubCallerContext connection)
    {
        await Task.Delay(HubLimits.Silence);
        if (!connection.ConnectionAborted.IsCancellationRequested && connection.Features.Get<Peer>() == null)
            connection.Abort();
    }

    /// <summary>
    /// Nothing else that a player does, leaving above all, has to wait for a partner who does not keep up.
    /// </summary>
    static bool IsForThePartner(HubInvocationContext call) =>
        call.HubMethodName is nameof(IHubCalls.SendPackets) or nameof(IHubCalls.SetLobbyData);

    static object PayerOn(IFeatureCollection connection, string id) => connection.Get<Peer>()?.Id ?? (object)id;

    bool HasWornOutPatience(IFeatureCollection connection, long began)
    {
        if (connection.Get<Restraint>()?.HasLasted(began) != true)
            return false;
        string who = connection.Get<Peer>()?.Player is { } player
            ? $"{player.Name} (player {player.Id})"
            : "A stranger";
        log.LogWarning("{Who} would not stop sending far too much, and was cut off", who);
        return true;
    }
}
