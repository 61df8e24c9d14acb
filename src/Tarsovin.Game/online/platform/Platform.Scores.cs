using Tarsovin.Hub.Protocol;

namespace vantor.engine;

// A score is written here first. The hub is sent it in the background, and again whenever we connect.
public static partial class Platform
{
    /// <summary>Tells <paramref name="onDone"/> at once whether the score is safe on this computer.</summary>
    /// <param name="onUploaded">Told later whether the hub has it. With no hub set, there is nothing more to do.</param>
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

    /// <summary>Answers in a later frame, with null for a failure. With no hub set, the board is our own row.</summary>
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
