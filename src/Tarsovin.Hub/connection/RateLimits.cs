using System.Threading.RateLimiting;
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

/// <summary>Holds everyone to the <see cref="HubBudget"/>s. A player's connections share theirs.</summary>
public sealed class Budgets(HubSettings settings) : IDisposable
{
    readonly Meter calls = new(HubBudget.Calls, settings.Allowance);
    readonly Meter requests = new(HubBudget.Requests, settings.Allowance);
    readonly Meter packets = new(HubBudget.Packets, settings.Allowance);
    readonly Meter bytes = new(HubBudget.Bytes, settings.Allowance);

    readonly PartitionedRateLimiter<(ulong host, ulong guest)> invitations = PartitionedRateLimiter.Create(
        ((ulong, ulong) pair) =>
            RateLimitPartition.GetFixedWindowLimiter(
                pair,
                _ =>
                    new()
                    {
                        PermitLimit = 1,
                        Window = HubBudget.BetweenInvitations / settings.Allowance,
                        QueueLimit = 1,
                    }
            )
    );

    /// <summary>Waits until the call fits. True if it did at once.</summary>
    public async ValueTask<bool> Pay(object player, HubInvocationContext call, CancellationToken closing)
    {
        bool isRequest = call.HubMethodName is not (nameof(IHubCalls.SendPackets) or nameof(IHubCalls.Echo));
        int packetCount = call.HubMethodArguments is [_, byte[][] sent] ? sent.Length : 0;
        return await calls.Take(player, 1, closing)
            & await requests.Take(player, isRequest ? 1 : 0, closing)
            & await packets.Take(player, packetCount, closing);
    }

    public ValueTask<bool> Pay(object player, int byteCount, CancellationToken closing) =>
        bytes.Take(player, byteCount, closing);

    /// <summary>Whoever goes over is refused, since a request that waits costs more than a new one.</summary>
    public static PartitionedRateLimiter<HttpContext> ForWebRequests(HubSettings settings) =>
        PartitionedRateLimiter.Create(
            (HttpContext request) =>
                PartitionFor(
                    request.Connection.RemoteIpAddress?.ToString() ?? "",
                    HubBudget.WebRequests,
                    settings.Allowance,
                    mayWait: false
                )
        );

    /// <summary>Waits until the guest may be invited again. False if an invitation waits for that already.</summary>
    public async ValueTask<bool> AwaitInvitation(ulong host, ulong guest)
    {
        using var lease = await invitations.AcquireAsync((host, guest));
        return lease.IsAcquired;
    }

    public void Dispose()
    {
        foreach (var meter in new[] { calls, requests, packets, bytes })
            meter.Dispose();
        invitations.Dispose();
    }

    static RateLimitPartition<T> PartitionFor<T>(T payer, HubBudget budget, int allowance, bool mayWait) =>
        RateLimitPartition.GetTokenBucketLimiter(
            payer,
            _ =>
                new()
                {
                    TokenLimit = budget.AtOnce * allowance,
                    TokensPerPeriod = budget.ASecond * allowance / 10,
                    ReplenishmentPeriod = TimeSpan.FromSeconds(0.1),
                    QueueLimit = mayWait ? int.MaxValue : 0,
                }
        );

    sealed class Meter(HubBudget budget, int allowance) : IDisposable
    {
        readonly PartitionedRateLimiter<object> limiter = PartitionedRateLimiter.Create(
            (object player) => PartitionFor(player, budget, allowance, mayWait: true)
        );

        /// <summary>True if nobody had to wait.</summary>
        public async ValueTask<bool> Take(object player, int amount, CancellationToken closing)
        {
            if (amount == 0)
                return true;
            amount = Math.Min(amount, budget.AtOnce);
            using (var atOnce = limiter.AttemptAcquire(player, amount))
                if (atOnce.IsAcquired)
                    return true;
            using var late = await limiter.AcquireAsync(player, amount, closing);
            return false;
        }

        public void Dispose() => limiter.Dispose();
    }
}
