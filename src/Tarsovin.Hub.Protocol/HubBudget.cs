namespace Tarsovin.Hub.Protocol;

/// <summary>
/// Rate limits for each player: a refill per second, and the largest burst. A player who exceeds one is throttled, and
/// disconnected if that goes on. At four times speed, the busiest second of a match has 15 calls with 830 packets in
/// 110 KB. The limits are higher, so that a connection can catch up after a stall.
/// </summary>
public sealed record HubBudget(int PerSecond, int Burst)
{
    public static readonly HubBudget Calls = new(200, 1000);

    /// <summary>Calls that do more than relay packets. Many of them write to the disk.</summary>
    public static readonly HubBudget Requests = new(20, 200);

    /// <summary>Must stay below the 1,800 packets a second that a game can process at 30 frames a second.</summary>
    public static readonly HubBudget Packets = new(1500, 8000);
    public static readonly HubBudget Bytes = new(256 * 1024, 128 * 1024);

    /// <summary>
    /// HTTP requests per IP address, including those that open a connection. Any more are refused. One page of the
    /// store loads 50 pictures.
    /// </summary>
    public static readonly HubBudget WebRequests = new(100, 2000);

    /// <summary>A connection that has been throttled for this long, almost without a pause, is closed.</summary>
    public static readonly TimeSpan MaxThrottling = TimeSpan.FromSeconds(15);

    /// <summary>The same player is invited by the same host at most once in this time.</summary>
    public static readonly TimeSpan InvitationInterval = TimeSpan.FromSeconds(5);
}
