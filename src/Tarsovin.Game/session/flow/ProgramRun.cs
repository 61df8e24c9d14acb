namespace vantor.game;

/// <summary>
/// What one run of the program owns beside its scenes, and never saves as it stands. The classes that it belongs to
/// offer each thing under their own names. A new run has a new one, so nothing here can reach the next test or game.
/// </summary>
public sealed class ProgramRun
{
    public static ProgramRun Current { get; private set; } = new();

    // Read from the data folder when they are first asked for
    public GameSettings? settings;
    public HubProfile? profile;
    internal Platform.Ledger? ledger;

    // The hub, and what came from it
    public HubClient? hub;
    public SteamWorkshop workshop = new();
    public ISavedGameClient? savedGames;
    public DateTime? serverDateTime;
    public DateTime? nextRefreshTime;
    public (int count, float askedAt) gamesInProgress = (0, float.MinValue);
    public Dictionary<string, int> remoteSettings = [];

    // Written for the cloud
    public readonly Dictionary<string, long> cloudLong = [];
    public readonly Dictionary<string, double> cloudDouble = [];
    public readonly Dictionary<string, string> cloudString = [];
    public bool showsSyncPopups = true;

    // Handed from the menu to a game, and back
    public LaunchData? launch;
    public List<ExitData> exitData = [];

    // What the player has done and seen
    public int gamesStarted;
    public int gamesWon;
    public int gamesLost;
    public ulong lastRival;
    public readonly Set<Staff> newAdvisers = new();
    public readonly HashSet<Tutorial.Mode> completedTutorials = [];
    public readonly List<string> newsShown = [];
    public bool hasAnsweredSignIn;
    public bool hasHandledNotification;
    public bool hasHandledLink;

    /// <summary>Lets go of the last run and starts afresh.</summary>
    public static void Begin()
    {
        Current.hub?.Close();
        Current = new();
    }
}
