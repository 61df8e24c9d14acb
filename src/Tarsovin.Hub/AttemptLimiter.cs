using System.Threading.RateLimiting;

namespace Tarsovin.Hub;

/// <summary>Limits logins, registrations, new identities and wrong tokens for each IP address.</summary>
public sealed class AttemptLimiter(HubSettings settings) : IDisposable
{
    readonly PartitionedRateLimiter<string> limiter = PartitionedRateLimiter.Create<string, string>(address =>
        RateLimitPartition.GetFixedWindowLimiter(
            address,
            _ => new() { PermitLimit = settings.AttemptsPerMinute, Window = TimeSpan.FromMinutes(1) }
        )
    );

    /// <summary>Counts an attempt. Returns false if the address has made too many.</summary>
    public bool TryAcquire(HttpContext? request)
    {
        using var lease = limiter.AttemptAcquire(request?.Connection.RemoteIpAddress?.ToString() ?? "");
        return lease.IsAcquired;
    }

    public void Dispose() => limiter.Dispose();
}
