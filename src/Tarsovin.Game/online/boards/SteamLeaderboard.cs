using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// One leaderboard, for the desktop's screens. Call <see cref="Init"/> first, and then upload and download scores.
/// </summary>
public class SteamLeaderboard(
    string ident,
    SteamLeaderboard.BoardDataType type,
    Launcher? launcher = null,
    string title = ""
)
{
    public enum BoardDataType
    {
        MapScore,
        Speedrun,
        Campaign,
        Challenge,
        MultiplayerCoop,
        MultiplayerVersus,
    }

    public enum Scope
    {
        Global,

        /// <summary>Hubs have no friends lists, so this is only the player's own score.</summary>
        Friends,
    }

    public Action? OnInitalise;
    public Action? OnDownload;
    public Action? OnUpload;

    /// <summary>Called instead of the other callbacks if the board does not exist or a request fails.</summary>
    public Action? OnFail;

    public readonly string ident = ident;
    public Board? leaderboard;
    public BoardEntry[] leaderboardEntries = [];
    public HighScoreEntry[] highScoreEntries = [];
    public int CurrentCount;

    /// <summary>The number of ranks before the first downloaded entry.</summary>
    public int skipped;
    public int TotalCount;
    public readonly BoardDataType type = type;
    public readonly Launcher? launcher = launcher;
    public readonly string title = title;

    int downloadsBegun;

    /// <summary>Selects the week, for the board of a challenge.</summary>
    public int Seed { get; init; }
    public bool speedrun => type == BoardDataType.Speedrun;

    /// <summary>How many details an entry needs to be valid.</summary>
    public int metaCount =>
        type switch
        {
            BoardDataType.Speedrun => 1,
            BoardDataType.Challenge or BoardDataType.MultiplayerCoop => 2,
            _ => 0,
        };

    /// <param name="scope"><see cref="Scope.Friends"/> does not need the hub, so it works without a connection.</param>
    public void Init(Scope scope = Scope.Global)
    {
        if (SteamManager.Initialized && scope == Scope.Global)
            SteamManager.Hub.Ask(hub => hub.FindBoard(ident), OnFindLeaderBoardResult);
        else
            MainThread.Post(() => OnFindLeaderBoardResult(Boards.Exists(ident) ? new(ident) : null));
    }

    /// <summary>A lower score replaces a higher one only on boards with <see cref="Boards.KeepsLatest"/>.</summary>
    public void UploadScore(int score, params int[] details)
    {
        if (leaderboard == null)
            Log.Warning("Unable to upload score {0} to {1}, leaderboard is null!", score, ident);
        else
            Platform.ReportScore(new BoardScore(ident, score, details), _ => { }, OnLeaderboardScoreUploaded);
    }

    /// <summary>Ranks start at 1. Only the latest request calls its callback.</summary>
    public void DownloadScores(int start, int stop, Scope scope = Scope.Global)
    {
        if (leaderboard == null)
        {
            Log.Warning("Unable to download scores for {0}, leaderboard is null!", ident);
            return;
        }
        int download = ++downloadsBegun;
        Platform.DownloadScores(
            leaderboard,
            start,
            stop,
            scope == Scope.Friends,
            page =>
            {
                if (download == downloadsBegun)
                    OnLeaderboardScoresDownloaded(page, start);
            }
        );
    }

    /// <summary>Returns the downloaded entries that are valid, with the names of their players.</summary>
    public HighScoreEntry[] GetScores() => [.. leaderboardEntries.Select(Read).OfType<HighScoreEntry>()];

    public void Logging(string message, params object?[] arguments) { }

    void OnFindLeaderBoardResult(Board? found)
    {
        leaderboard = found == null ? null : found with { Seed = Seed };
        (found == null ? OnFail : OnInitalise)?.Invoke();
    }

    void OnLeaderboardScoresDownloaded(BoardPage? page, int start)
    {
        if (page == null)
        {
            OnFail?.Invoke();
            return;
        }
        (leaderboardEntries, TotalCount, skipped) = (page.Entries, page.Total, Math.Max(start, 1) - 1);
        highScoreEntries = GetScores();
        leaderboardEntries = Array.FindAll(leaderboardEntries, IsReadable);
        CurrentCount = highScoreEntries.Length;
        OnDownload?.Invoke();
    }

    void OnLeaderboardScoreUploaded(bool success) => (success ? OnUpload : OnFail)?.Invoke();

    bool IsReadable(BoardEntry entry) => entry.Details.Length >= metaCount;

    HighScoreEntry? Read(BoardEntry entry, int index)
    {
        if (!IsReadable(entry))
        {
            Log.Debug("Unable to retrive score on {0} at index {1}", ident, index);
            return null;
        }
        string name = PlayerName.Tidy(entry.Player.Name);
        return type switch
        {
            BoardDataType.MapScore => new(name, RegionName(), entry.Score),
            BoardDataType.Speedrun => new(name, RegionName(), entry.Score, entry.Details[0]),
            BoardDataType.Challenge => new(name, "", entry.Score, entry.Details[0], entry.Details[1]),
            BoardDataType.MultiplayerCoop => new(name, "", entry.Score, Boards.PartnerIn(entry.Details)),
            _ => new(name, "", entry.Score),
        };
    }

    string RegionName()
    {
        if (
            Launcher.All.FirstOrDefault(it => it.HighScoreIdent == ident || it.SpeedrunHighScoreIdent == ident) is
            { } map
        )
            return map.region_name;
        Log.Warning(
            "Unable to find launcher for ident {0}, region name will be set to {0} when displaying score",
            ident
        );
        return ident;
    }
}
