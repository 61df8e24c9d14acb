using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;

namespace Tarsovin.Hub;

/// <summary>Limits logins, registrations, new identities and wrong tokens for each IPv4 address or IPv6 /64.</summary>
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
        using var lease = limiter.AttemptAcquire(Origin(request?.Connection.RemoteIpAddress ?? IPAddress.None));
        return lease.IsAcquired;
    }

    // An IPv6 connection has all the addresses that share its first 64 bits.
    static string Origin(IPAddress address) =>
        address is { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false }
            ? Convert.ToHexString(address.GetAddressBytes(), 0, 8)
            : $"{address.MapToIPv4()}";

    public void Dispose() => limiter.Dispose();
}
