using Tarsovin.Hub.Protocol;

namespace vantor.engine;

// Scores are stored on this computer first. They are then sent to the hub in the background, and again after each
// connection.
public static partial class Platform
{
    /// <summary>
    /// Calls <paramref name="onDone"/> immediately, with whether the score has been saved on this computer.
    /// </summary>
    /// <param name="onUploaded">
    /// Called later, with whether the hub has accepted the score. If no hub is set, the value is true.
    /// </param>
    public static void ReportScore(BoardScore score, Action<bool> onDone, Action<bool>? onUploaded = null)
    {
        string key = KeyOf(Boards.Of(score));
        if (Boards.KeepsLatest(score.Name) || !Records.scores.TryGetValue(key, out var best) || score.Score > best)
        {
            Records.scores[key] = score.Score;
            if (score.Details.Length > 0)
                Records.details[key] = score.Details;
        }
        onDone(Save());
        if (SteamManager.Initialized)
            SteamManager.Hub.UploadScores([score], onUploaded);
        else if (onUploaded != null)
            MainThread.Post(() => onUploaded(true));
    }

    public static long? BestScore(string board) =>
        Records.scores.TryGetValue(KeyOf(new(board, 0)), out var score) ? score : null;

    /// <summary>
    /// Calls <paramref name="onAnswer"/> later, with null if the download has failed. With <paramref name="ownOnly"/>,
    /// or if no hub is set, the result only contains the player's own score.
    /// </summary>
    public static void DownloadScores(Board board, int first, int last, bool ownOnly, Action<BoardPage?> onAnswer)
    {
        if (SteamManager.Initialized && !ownOnly)
        {
            SteamManager.Hub.DownloadScores(board, first, last, onAnswer);
            return;
        }
        BoardEntry[] rows = OwnScore(KeyOf(board)) is { } it
            ? [new(1, SteamManager.LocalPlayer, it.Score, it.Details)]
            : [];
        MainThread.Post(() => onAnswer(new(rows.Length, first <= 1 && last >= 1 ? rows : [])));
    }

    public static int ToBoardScore(double score) => int.CreateSaturating(score);

    static void CopyScoresToHub()
    {
        var scores = Records.scores.Select(score => OwnScore(score.Key)).OfType<BoardScore>();
        foreach (var some in scores.Chunk(HubLimits.ScoresInACall))
            SteamManager.Hub.UploadScores(some);
    }

    static string KeyOf(Board board) => board.Seed == 0 ? board.Name : $"{board.Name}/{board.Seed}";

    static BoardScore? OwnScore(string key) =>
        Records.scores.TryGetValue(key, out var score)
            ? new(
                key.Split('/')[0],
                ToBoardScore(score),
                Records.details.TryGetValue(key, out var details) ? details : []
            )
            : null;
}
