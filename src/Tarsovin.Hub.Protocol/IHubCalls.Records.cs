namespace Tarsovin.Hub.Protocol;

// What the hub keeps for each player. It believes the statistics and the scores that it is sent.
public partial interface IHubCalls
{
    /// <summary>Names that are not in <see cref="HubLimits.Statistics"/> are ignored.</summary>
    Task StoreStats(Dictionary<string, int> statistics);

    /// <summary>Returns a player's statistics; null if the hub does not know the player.</summary>
    Task<PlayerStats?> RequestUserStats(ulong player);

    /// <summary>Returns the board of that name, or null.</summary>
    Task<Board?> FindBoard(string name);

    /// <summary>Stores the scores that are valid. The receipt says whether all were.</summary>
    Task<Receipt> UploadScores(BoardScore[] scores);

    /// <summary>The ranks from <paramref name="first"/> to <paramref name="last"/>, where 1 is the highest.</summary>
    Task<BoardPage?> DownloadScores(Board board, int first, int last);

    Task<CloudSlot> ReadSlot();

    /// <summary>
    /// Writes only if the slot is still at the version that <paramref name="slot"/> names. Null for a banned player.
    /// </summary>
    Task<SlotReceipt?> WriteSlot(CloudSlot slot);
}

public partial interface IHubCallbacks
{
    /// <summary>The player's game on another computer has stored new statistics or written to the slot.</summary>
    Task StatsChanged();
}
