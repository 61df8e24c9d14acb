using System.Text.Json;

namespace vantor.engine;

/// <summary>
/// The player's achievements, scores and statistics. They are stored in a file in the data folder, even if the player
/// is not signed in. If a hub is set, it gets a copy of the scores and statistics.
/// </summary>
public static partial class Platform
{
    public const string UnregisteredAchievement = "PLACEHOLDER";

    static readonly ChecksummedFile<SavedData> Store = new(
        "platform.json",
        (nameof(SavedData.achievements), JsonValueKind.Array),
        (nameof(SavedData.scores), JsonValueKind.Object),
        (nameof(SavedData.statistics), JsonValueKind.Object)
    );

    /// <summary>Whether a hub is set, even if it cannot be reached.</summary>
    public static bool IsSignedIn => SteamManager.Initialized;

    /// <summary>The save slot in the cloud; null if no hub is set.</summary>
    public static ISavedGameClient? SavedGames
    {
        get => IsSignedIn ? ProgramRun.Current.savedGames ??= new HubSavedGames(SteamManager.Hub) : null;
        set => ProgramRun.Current.savedGames = value;
    }

    /// <summary>The <see cref="VersusStake"/> of a ranked match that has no result yet.</summary>
    public static VersusStake Stake
    {
        get => Records.stake;
        set
        {
            Records.stake = value;
            Save();
        }
    }

    /// <summary>
    /// The stakes of earlier matches that are not settled yet: interrupted ones, and defeats that the winner's game has
    /// not confirmed.
    /// </summary>
    public static List<VersusStake> OlderStakes => Records.olderStakes;

    public static IReadOnlyList<string> Achievements => Records.achievements;

    static SavedData Records => ProgramRun.Current.platformData ??= Store.Read();

    /// <summary>
    /// Loads the records, so that the player is told about damaged files at the start and not during a game.
    /// </summary>
    public static void Load() => _ = Records;

    /// <summary>
    /// Calls <paramref name="onAnswer"/> with whether the player is signed in, and with an error message if an attempt
    /// has failed. If <paramref name="interactive"/> is true, it first opens the sign-in pop-up.
    /// </summary>
    public static void Authenticate(bool interactive, Action<bool, string> onAnswer)
    {
        SignInPopup? popup = null;
        if (interactive)
            popup = SignInPopup.Show(onClosed: Answer);
        if (popup == null)
            Answer();

        void Answer() => onAnswer(IsSignedIn, IsSignedIn ? "" : popup?.LastFailure ?? "");
    }

    /// <summary>Returns false if the platform does not know the achievement or could not save it.</summary>
    public static bool ReportAchievement(string ident)
    {
        if (ident == UnregisteredAchievement)
            return false;
        if (!Records.achievements.Contains(ident))
            Records.achievements.Add(ident);
        else if (!ProgressAlerts.sharedInstance.hasUnwritten)
            return true;
        return Save();
    }

    /// <summary>Returns null if the platform does not know the achievement.</summary>
    public static bool? IsAchieved(string ident) =>
        ident == UnregisteredAchievement ? null : Achievements.Contains(ident);

    public static bool Save() => Store.Write(Records);

    internal sealed class SavedData
    {
        public List<string> achievements = [];
        public Listionary<string, long> scores = new();

        /// <summary>What a board shows besides the score, such as the governor.</summary>
        public Listionary<string, int[]> details = new();
        public IntListionary statistics = new();

        /// <summary>The id of the player whose statistics these are; 0 before the first synchronisation.</summary>
        public ulong player;
        public VersusStake stake = new();
        public List<VersusStake> olderStakes = [];

        /// <summary>
        /// The copy of <see cref="statistics"/> on the hub <see cref="sentTo"/> at the last synchronisation. Used to
        /// find the changes that the hub does not have yet.
        /// </summary>
        public IntListionary sent = new();
        public string sentTo = "";

        /// <summary>A random number that identifies this computer's latest change.</summary>
        public int change;
    }
}
