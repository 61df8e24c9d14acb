namespace vantor.game;

/// <summary>
/// The state that lasts as long as the program and is not part of a saved game. Use it through a property such as
/// <see cref="App.sharedSettings"/>. <see cref="Begin"/> creates it anew, so that nothing remains for the next test.
/// </summary>
public sealed class ProgramRun
{
    public static ProgramRun Current { get; private set; } = new();

    // Loaded from the data folder on first use
    public GameSettings? settings;
    public HubProfile? profile;
    internal Platform.SavedData? platformData;

    // The latest state of a campaign that could not be written to its file
    public Campaign? unwrittenCampaign;

    // The hub, and data from it
    public HubClient? hub;
    public SteamWorkshop workshop = new();
    public ISavedGameClient? savedGames;
    public DateTime? serverDateTime;
    public DateTime? nextRefreshTime;
    public (int count, float askedAt) gamesInProgress = (0, float.MinValue);
    public Dictionary<string, int> remoteSettings = [];

    // To be written to the cloud
    public readonly Dictionary<string, long> cloudLong = [];
    public readonly Dictionary<string, double> cloudDouble = [];
    public readonly Dictionary<string, string> cloudString = [];
    public bool showsSyncPopups = true;

    // Passed from the menu to a game, and back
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

    /// <summary>Closes what the last run has used, and creates new state.</summary>
    public static void Begin()
    {
        Current.hub?.Close();
        Current = new();
    }
}
