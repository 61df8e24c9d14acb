namespace Tarsovin.Hub.Protocol;

/// <summary>
/// How much a player may send. Whoever goes over is held back, and cut off if it does not stop. At four times speed the
/// busiest second of a match has 15 calls with 830 packets in 110 KB. The rest is for a line that catches up after a stall.
/// </summary>
public sealed record HubBudget(int ASecond, int AtOnce)
{
    public static readonly HubBudget Calls = new(200, 1000);

    /// <summary>Calls that do more than pass something on. Many of them write to the disk.</summary>
    public static readonly HubBudget Requests = new(20, 200);

    /// <summary>Fewer than a slow game takes: sixty a frame.</summary>
    public static readonly HubBudget Packets = new(1500, 8000);
    public static readonly HubBudget Bytes = new(256 * 1024, 128 * 1024);

    /// <summary>Of one address, outside a connection and to open one. A page of the store has fifty pictures.</summary>
    public static readonly HubBudget WebRequests = new(100, 2000);

    /// <summary>A player who has been held back for this long without a pause is cut off.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    /// <summary>The same player is invited by the same host at most once in this time.</summary>
    public static readonly TimeSpan BetweenInvitations = TimeSpan.FromSeconds(5);
}
