using Tarsovin.Hub.Protocol;

namespace vantor.game;

/// <summary>
/// Downloads the best scores of one region for the touch front end. The regions are downloaded one after the other,
/// through <see cref="next"/>.
/// </summary>
/// <param name="ident">The region's map.</param>
/// <param name="uploadIdent">The name of that map's board on the hub.</param>
public class ScoreBoardSync(string ident, string uploadIdent)
{
    const int scoresPerBoard = 10;

    public delegate void OnCompleteAction();

    public readonly Board board = new(uploadIdent);

    /// <summary>Null until at least one score has been read.</summary>
    public List<HighScoreEntry>? entries;

    /// <summary>Called when this board is finished, even if it could not be read.</summary>
    public OnCompleteAction? next;
    public readonly string ident = ident;
    public readonly string uploadIdent = uploadIdent;

    /// <summary>Whether the board could not be read. It would otherwise look like an empty board.</summary>
    public bool failed;

    public static ulong[] GetUsersIds(BoardEntry[] scores) => [.. scores.Select(score => score.Player.Id)];

    public void Load()
    {
        Log.Debug("{0} Load called!", board.Name);
        if (Platform.IsSignedIn)
        {
            Platform.DownloadScores(board, 1, scoresPerBoard, ownOnly: false, OnScoresLoaded);
            return;
        }
        Log.Debug("Sync failed for {0}, the player is not signed in", board.Name);
        failed = true;
        CallNext();
    }

    public void CallNext()
    {
        if (next == null)
            return;
        Log.Debug("Calling next from board {0}/{1}", board.Name, ident);
        next();
    }

    public void CreateEntries(BoardEntry[] scores, PlayerName[] profiles)
    {
        entries = [];
        var players = GetUsersIds(scores);
        foreach (var profile in profiles)
        {
            if (Array.IndexOf(players, profile.Id) is >= 0 and var place)
                entries.Add(new(PlayerName.Tidy(profile.Name), ident, scores[place].Score));
            else
                Log.Debug(
                    "Unable to locate score for user {0} / {1} on board {2}",
                    profile.Name,
                    profile.Id,
                    board.Name
                );
        }
    }

    public void CreateEntry(long score, string? name)
    {
        if (string.IsNullOrWhiteSpace(name))
            return;
        Log.Debug("Adding entry with name: {0} and score {1}", name, score);
        (entries ??= []).Add(new(name, ident, score));
    }

    void OnScoresLoaded(BoardPage? page)
    {
        failed = page == null;
        if (page is { Entries: { Length: > 0 } scores })
        {
            Log.Debug("Scoreboard {0} instance created successfully and loaded {1} scores", board.Name, scores.Length);
            AddPlayerNames(scores);
        }
        else
            Log.Debug("Scoreboard {0} instance created unsuccessfully", board.Name);
        CallNext();
    }

    // The scores already contain the players' names, so no further request is needed.
    void AddPlayerNames(BoardEntry[] scores)
    {
        PlayerName[] profiles = [.. scores.Select(it => it.Player).Where(it => !string.IsNullOrWhiteSpace(it.Name))];
        if (profiles.Length > 0)
        {
            Log.Debug("Loaded {0} users for {1}", profiles.Length, board.Name);
            CreateEntries(scores, profiles);
            return;
        }
        Log.Debug("Failed to load user ID's, defaulting to Unknown User");
        foreach (var score in scores)
            CreateEntry(score.Score, Locale.Text("Unknown User"));
    }
}
