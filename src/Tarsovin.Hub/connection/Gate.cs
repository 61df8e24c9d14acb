using System.Diagnostics;
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>
/// What every call passes first. A connection can only sign in until it has, and is closed if it takes too long over it.
/// After that its calls wait for the player's budget, and for room at the two games to which they may lead to a message.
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
            if (!await MayGoOn(call, peer))
            {
                log.LogWarning("{Player} would not stop sending far too much, and was cut off", peer?.Player);
                connection.Abort();
                return null;
            }
            if (peer != null)
            {
                await peer.Answers.AwaitRoom(connection.ConnectionAborted);
                await (lobbies.PartnerOf(peer)?.News.AwaitRoom(connection.ConnectionAborted) ?? Task.CompletedTask);
            }
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        return await next(call);
    }

    public Task OnConnectedAsync(HubLifetimeContext lifetime, Func<HubLifetimeContext, Task> next)
    {
        lifetime.Context.Features.Set(new Restraint());
        _ = CloseIfStillAStranger(lifetime.Context);
        return next(lifetime);
    }

    async ValueTask<bool> MayGoOn(HubInvocationContext call, Peer? peer)
    {
        var connection = call.Context;
        object payer = peer == null ? connection.ConnectionId : peer.Id;
        long began = Stopwatch.GetTimestamp();
        return await budgets.Pay(payer, call.HubMethodName, call.HubMethodArguments, connection.ConnectionAborted)
            || connection.Features.Get<Restraint>()?.HasLasted(began) != true;
    }

    static async Task CloseIfStillAStranger(HubCallerContext connection)
    {
        await Task.Delay(HubLimits.Silence);
        if (!connection.ConnectionAborted.IsCancellationRequested && connection.Features.Get<Peer>() == null)
            connection.Abort();
    }

    /// <summary>For how long a connection has been held back, again and again.</summary>
    sealed class Restraint
    {
        static readonly TimeSpan LongestGap = TimeSpan.FromSeconds(1);

        long first;
        long last;

        /// <summary>Notes a wait that has just ended. True if there have been too many in a row.</summary>
        public bool HasLasted(long began)
        {
            if (Stopwatch.GetElapsedTime(last, began) > LongestGap)
                first = began;
            last = Stopwatch.GetTimestamp();
            return Stopwatch.GetElapsedTime(first, last) > HubBudget.Patience;
        }
    }
}
