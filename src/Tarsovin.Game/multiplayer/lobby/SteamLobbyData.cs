using System.Globalization;

namespace vantor.game;

/// <summary>
/// The data of a lobby, which the host publishes as texts with keys. Searches use it as a filter, and the members have
/// a copy.
/// </summary>
public class SteamLobbyData
{
    public const string HOST_PLAYER_ID_KEY = "hostPlayerID";
    public const string GAME_VERSION_KEY = "gameVersion";
    public const string PLAYER_COUNT_KEY = "playerCount";
    public const string LOBBY_ID_KEY = "lobbyID";
    public const string IS_PRIVATE_KEY = "isPrivate";
    public const string GAME_MODE_KEY = "gameMode";
    public const string VERSUS_RANK = "versusRank";
    public const string MIN_VERSUS_RANK = "minVersusRank";
    public const string MAX_VERSUS_RANK = "maxVersusRank";
    public const string DISTANCE_FILTER = "distanceFilter";

    /// <summary>
    /// A versus search starts with ranks within this distance from the player's own. Unless the player is in the
    /// highest tier, each further step extends the range by the same distance, until the last one allows every rank.
    /// </summary>
    public const int RANK_SEARCH_EXPANSION_VARIANCE = 200;

    public enum NetworkGameMode
    {
        coop,
        versus,
    }

    public string hostPlayerID = "";
    public int gameVersion;

    /// <summary>How many players the lobby has room for.</summary>
    public int playerCount = 2;
    public string lobbyID = "";
    public bool isPrivate;
    public NetworkGameMode gameMode;
    public int versusRank;
    public int minVersusRank;
    public int maxVersusRank;

    /// <summary>
    /// 0 asks for players who are not on the other side of the world, and 1 for players worldwide. It has no effect,
    /// because searches accept lobbies with either value.
    /// </summary>
    public int distanceFilter;

    /// <summary>Returns null, and logs an error, if there is no such mode.</summary>
    public static NetworkGameMode? ParseGameMode(string value)
    {
        if (Enum.GetNames<NetworkGameMode>().Contains(value))
            return Enum.Parse<NetworkGameMode>(value);
        Refuse("Unable to set gameMode from value {0}", value);
        return null;
    }

    public static bool TryParse(string value, out int number) =>
        int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    public static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns false if there is no such key, or if the value is invalid. An invalid rank or distance is accepted as 0.
    /// </summary>
    public virtual bool TrySetValueForKey(string? key, string value)
    {
        Log.Multiplayer("Attempting to set lobby data value {0} to {1}", key, value);
        switch (key)
        {
            case HOST_PLAYER_ID_KEY:
                hostPlayerID = value;
                return true;
            case LOBBY_ID_KEY:
                lobbyID = value;
                return true;
            case GAME_VERSION_KEY:
                return TryParse(value, out gameVersion) || Refuse("Unable to set gameVersion from value {0}", value);
            case PLAYER_COUNT_KEY:
                return TryParse(value, out playerCount) || Refuse("Unable to set playerCount from value {0}", value);
            case IS_PRIVATE_KEY:
                return bool.TryParse(value, out isPrivate) || Refuse("Unable to set isPrivate from value {0}", value);
            case GAME_MODE_KEY when ParseGameMode(value) is { } mode:
                gameMode = mode;
                return true;
            case VERSUS_RANK:
                return NumberOrZero(value, out versusRank);
            case MIN_VERSUS_RANK:
                return NumberOrZero(value, out minVersusRank);
            case MAX_VERSUS_RANK:
                return NumberOrZero(value, out maxVersusRank);
            case DISTANCE_FILTER:
                return NumberOrZero(value, out distanceFilter);
            default:
                return false;
        }
    }

    public virtual List<string> GetKeys() => [.. GetLobbyData().Keys];

    public virtual OrderedDictionary<string, string> GetLobbyData() =>
        new()
        {
            [HOST_PLAYER_ID_KEY] = hostPlayerID,
            [GAME_VERSION_KEY] = Text(gameVersion),
            [PLAYER_COUNT_KEY] = Text(playerCount),
            [LOBBY_ID_KEY] = lobbyID,
            [IS_PRIVATE_KEY] = $"{isPrivate}",
            [GAME_MODE_KEY] = $"{gameMode}",
            [VERSUS_RANK] = Text(versusRank),
            [MIN_VERSUS_RANK] = Text(minVersusRank),
            [MAX_VERSUS_RANK] = Text(maxVersusRank),
            [DISTANCE_FILTER] = Text(distanceFilter),
        };

    protected static bool Refuse(string error, string value)
    {
        Log.Error(error, value);
        return false;
    }

    static bool NumberOrZero(string value, out int number)
    {
        TryParse(value, out number);
        return true;
    }
}

/// <summary>The data of a lobby, with the random seed from which both players generate the same maps.</summary>
public sealed class DovrexLobbyData : SteamLobbyData
{
    public const string MAP_SEED_KEY = "mapSeed";

    public DovrexLobbyData() => CreateNewMapSeed();

    public int mapSeed { get; set; }

    public void CreateNewMapSeed() => mapSeed = Rand.Int(int.MinValue, int.MaxValue);

    public override bool TrySetValueForKey(string? key, string value)
    {
        if (base.TrySetValueForKey(key, value))
            return true;
        if (key != MAP_SEED_KEY)
            return false;
        if (!TryParse(value, out int seed))
            return Refuse("Unable to set mapSeed from value {0}", value);
        mapSeed = seed;
        return true;
    }

    public override OrderedDictionary<string, string> GetLobbyData() =>
        new(base.GetLobbyData()) { [MAP_SEED_KEY] = Text(mapSeed) };
}
