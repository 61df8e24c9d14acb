/*
 * Treats the Peer that GameHub.SignIn sets on a connection as the sign that it is signed in; calls
 * are tested for it as they arrive, and the connection once more after HubLimits.Silence.
 */
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>Lets a connection do nothing but sign in until it has, and closes one that takes too long over it.</summary>
sealed class SignedInFilter : IHubFilter
{
    public ValueTask<object?> InvokeMethodAsync(
        HubInvocationContext call,
        Func<HubInvocationContext, ValueTask<object?>> next
    )
    {
        if (call.HubMethodName is nameof(IHubCalls.Greet) or nameof(IHubCalls.SignIn) || IsSignedIn(call.Context))
            return next(call);
        call.Context.Abort();
        return default;
    }

    public Task OnConnectedAsync(HubLifetimeContext lifetime, Func<HubLifetimeContext, Task> next)
    {
        // Not awaited, because waiting here would hold up the connection for the whole delay.
        _ = CloseIfStillAStranger(lifetime.Context);
        return next(lifetime);
    }

    static async Task CloseIfStillAStranger(HubCallerContext connection)
    {
        await Task.Delay(HubLimits.Silence);
        // The connection may have ended during the delay, and then nothing is left to close.
        if (!connection.ConnectionAborted.IsCancellationRequested && !IsSignedIn(connection))
            connection.Abort();
    }

    static bool IsSignedIn(HubCallerContext connection) => connection.Features.Get<Peer>() != null;
}
