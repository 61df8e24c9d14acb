namespace vantor.game;

/// <summary>One line of a score table. The field names are keys in the settings file.</summary>
[Serializable]
public class HighScoreEntry()
{
    public string operation = "";
    public string map = "";
    public string uploadIdent = "";
    public float score;

    /// <summary>The governor's place in the catalogue.</summary>
    public int govID;
    public ulong otherPlayerSteamId;

    /// <summary>The weekly challenge's seed.</summary>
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
