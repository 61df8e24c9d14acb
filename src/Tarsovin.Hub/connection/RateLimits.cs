using System.Threading.RateLimiting;
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>Applies the <see cref="HubBudget"/>s. All connections of a player share them.</summary>
public sealed class RateLimits(HubSettings settings) : IDisposable
{
    readonly Limit calls = new(HubBudget.Calls, settings.RateLimitFactor);
    readonly Limit requests = new(HubBudget.Requests, settings.RateLimitFactor);
    readonly Limit packets = new(HubBudget.Packets, settings.RateLimitFactor);
    readonly Limit bytes = new(HubBudget.Bytes, settings.RateLimitFactor);

    readonly PartitionedRateLimiter<(ulong host, ulong guest)> invitations = PartitionedRateLimiter.Create(
        ((ulong, ulong) pair) =>
            RateLimitPartition.GetFixedWindowLimiter(
                pair,
                _ =>
                    new()
                    {
                        PermitLimit = 1,
                        Window = HubBudget.InvitationInterval / settings.RateLimitFactor,
                        QueueLimit = 1,
                    }
            )
    );

    /// <summary>Waits until the limits allow the call. Returns whether it had to wait.</summary>
    /// <param name="sender">The player's id or, before the connection has signed in, the connection's.</param>
    public async ValueTask<bool> WaitFor(object sender, HubInvocationContext call, CancellationToken closing)
    {
        bool isRequest = call.HubMethodName is not (nameof(IHubCalls.SendPackets) or nameof(IHubCalls.Echo));
        int packetCount = call.HubMethodArguments is [_, byte[][] sent] ? sent.Length : 0;
        return await calls.WaitFor(sender, 1, closing)
            | await requests.WaitFor(sender, isRequest ? 1 : 0, closing)
            | await packets.WaitFor(sender, packetCount, closing);
    }

    public ValueTask<bool> WaitFor(object sender, int byteCount, CancellationToken closing) =>
        bytes.WaitFor(sender, byteCount, closing);

    /// <summary>
    /// Refuses requests above the limit, because keeping them open would cost the hub more than the client's next try.
    /// </summary>
    public static PartitionedRateLimiter<HttpContext> ForWebRequests(HubSettings settings) =>
        PartitionedRateLimiter.Create(
            (HttpContext request) =>
                PartitionFor(
                    request.Connection.RemoteIpAddress?.ToString() ?? "",
                    HubBudget.WebRequests,
                    settings.RateLimitFactor,
                    mayWait: false
                )
        );

    /// <summary>
    /// Waits until the guest may be invited again. Returns false if another invitation is already waiting for that.
    /// </summary>
    public async ValueTask<bool> WaitForInvitation(ulong host, ulong guest)
    {
        using var lease = await invitations.AcquireAsync((host, guest));
        return lease.IsAcquired;
    }

    public void Dispose()
    {
        foreach (var limit in new[] { calls, requests, packets, bytes })
            limit.Dispose();
        invitations.Dispose();
    }

    static RateLimitPartition<T> PartitionFor<T>(T sender, HubBudget budget, int rateLimitFactor, bool mayWait) =>
        RateLimitPartition.GetTokenBucketLimiter(
            sender,
            _ =>
                new()
                {
                    TokenLimit = budget.Burst * rateLimitFactor,
                    TokensPerPeriod = budget.PerSecond * rateLimitFactor / 10,
                    ReplenishmentPeriod = TimeSpan.FromSeconds(0.1),
                    QueueLimit = mayWait ? int.MaxValue : 0,
                }
        );

    sealed class Limit(HubBudget budget, int rateLimitFactor) : IDisposable
    {
        readonly PartitionedRateLimiter<object> limiter = PartitionedRateLimiter.Create(
            (object sender) => PartitionFor(sender, budget, rateLimitFactor, mayWait: true)
        );

        /// <summary>Returns whether the sender had to wait.</summary>
        public async ValueTask<bool> WaitFor(object sender, int amount, CancellationToken closing)
        {
            if (amount == 0)
                return false;
            amount = Math.Min(amount, budget.Burst); // The limiter throws if it is asked for more than it can hold.
            using (var atOnce = limiter.AttemptAcquire(sender, amount))
                if (atOnce.IsAcquired)
                    return false;
            using var late = await limiter.AcquireAsync(sender, amount, closing);
            return true;
        }

        public void Dispose() => limiter.Dispose();
    }
}
