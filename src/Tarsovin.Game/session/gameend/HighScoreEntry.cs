namespace vantor.game;

/// <summary>
/// One row of a leaderboard or of the player's own scores. The settings file contains the field names as keys.
/// </summary>
[Serializable]
public class HighScoreEntry()
{
    /// <summary>The name of the operation. In an entry from a leaderboard, the name of the player.</summary>
    public string operation = "";

    /// <summary>The map's ident. On the desktop's leaderboards, its English name, or nothing.</summary>
    public string map = "";

    /// <summary>Only logged. The name of the leaderboard is passed separately.</summary>
    public string uploadIdent = "";
    public float score;

    /// <summary>The index of the governor in the list of all governors.</summary>
    public int govID;
    public ulong otherPlayerSteamId;

    /// <summary>The seed of the weekly challenge.</summary>
    public int seed;

    public HighScoreEntry(string operation, string map, float score, int govID = 0, int seed = 0)
        : this()
    {
        this.operation = operation;
        this.map = map;
        this.score = score;
        this.govID = govID;
        this.seed = seed;
    }

    public HighScoreEntry(string operation, string map, float score, ulong otherPlayerSteamId)
        : this(operation, map, score) => this.otherPlayerSteamId = otherPlayerSteamId;
}
