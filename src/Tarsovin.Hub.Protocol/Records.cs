namespace Tarsovin.Hub.Protocol;

public sealed record Receipt(bool Accepted);

public sealed record PlayerStats(PlayerName Player, Dictionary<string, int> Statistics);

/// <summary>A slot that has never been written is empty and has version 0.</summary>
public sealed record CloudSlot(long Version, byte[] Bytes);

/// <summary>The slot as it is now. If <c>Written</c> is false, merge its bytes with your own and try again.</summary>
public sealed record SlotReceipt(bool Written, CloudSlot Slot);

public static partial class HubLimits
{
    public const int SlotBytes = 256 * 1024;
    public const int ScoresInACall = 100;

    public static readonly string[] Statistics =
    [
        "versus_rank",
        "versus_win_streak",
        "versus_win_count",
        "versus_best_rank",
        "coop_rank",
        "coop_level",
        StatisticsChanges,
        LatestChange,
        LatestChangeElsewhere,
        .. Stake,
    ];

    /// <summary>
    /// The rank and winning streak before a ranked match without a result, and the two halves of its lobby's id. With
    /// them, the player can get the rank back on any of their computers.
    /// </summary>
    public static string[] Stake => ["stake_rank", "stake_streak", "stake_lobby_high", "stake_lobby_low"];

    /// <summary>
    /// Counts the changes to the other statistics. A player's two computers compare it to see whose are newer.
    /// </summary>
    public const string StatisticsChanges = "changes";

    /// <summary>
    /// Random numbers that identify the latest change on the computer that was used last, and on the one before it.
    /// With them, a computer knows whether its own changes have arrived.
    /// </summary>
    public const string LatestChange = "latest_change";
    public const string LatestChangeElsewhere = "latest_change_elsewhere";
}
