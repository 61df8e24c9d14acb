/*
 * Downloads the shared leaderboards and fills the global tab. A load runs the boards one at a
 * time: each board's next callback starts the following one, and the last ends in OnBoardsRead,
 * which merges the entries into globalScores and redraws the table if the global tab is still
 * open. A load can start from the first showing, from an empty global tab or from the reload
 * button, and loadingScores keeps a second one from starting meanwhile. It needs a signed-in user,
 * so the tab and the button try to sign in first.
 */
namespace vantor.menu;

// The ten best scores of every region, merged into one list.
public partial class MenuHighScore
{
    public List<ScoreBoardSync> scoreBoards = [];
    public List<HighScoreEntry> globalScores = [];
    public bool loadingScores;

    readonly Interpolator<float> scale = new(1, 1.025f, bounce: true);

    public override void WillShowFirstTime() => AuthenticatedLoadGlobalScores();

    public void OnGlobal()
    {
        reloadButton.Active = globalTab = true;
        operationHeader.English = "Player";
        loadingWheel.Node.Active = loadingScores;
        // FindAll makes a new list, so globalScores keeps the entries that are left out here.
        scores = globalScores.FindAll(entry =>
            !string.IsNullOrEmpty(entry.map) && !string.IsNullOrEmpty(entry.operation)
        );
        ReloadGUI();
        Log.Torwick(
            "scroller.NumberOfCells = {0}, authenticated = {1}, scores = {2}",
            scroller.Count,
            Platform.IsSignedIn,
            scores.Count
        );
        // Scores that are already there are not downloaded again; the reload button does that.
        if (scores.Count > 0)
            return;
        if (Platform.IsSignedIn)
            AuthenticatedLoadGlobalScores();
        else
            mainMenu.SignIn(interactive: false, LoadIfSignedIn);
    }

    public void LoadGlobalScores()
    {
        SoundController.Click();
        // While a load runs there is no point in signing in: the call below refuses and only
        // updates the empty text.
        if (Platform.IsSignedIn || loadingScores)
        {
            AuthenticatedLoadGlobalScores();
            return;
        }
        // Tries without interaction first, and offers the sign-in only if that fails.
        mainMenu.SignIn(
            interactive: false,
            signedIn =>
            {
                if (signedIn)
                    AuthenticatedLoadGlobalScores();
                else
                    mainMenu.OfferSignIn(LoadIfSignedIn);
            }
        );
    }

    public void AuthenticatedLoadGlobalScores()
    {
        bool isSignedIn = Platform.IsSignedIn;
        if (!isSignedIn || loadingScores)
        {
            Log.Debug(
                "LoadGlobalScores failed, user is either not authenticated ({0}) or scores are already loading ({1})",
                isSignedIn,
                loadingScores
            );
            ConfigureEmptyTableText();
            return;
        }
        Log.Debug("Local user '{0}' authenticated... loading scores", SteamManager.Hub.LocalId);
        // New boards for each load, so next callbacks from an earlier load do not pile up. OfType
        // drops the nulls of regions without a board.
        scoreBoards = [.. Launcher.All.Select(BoardOf).OfType<ScoreBoardSync>()];
        Log.Debug("Created {0} score boards", scoreBoards.Count);
        if (scoreBoards.Count == 0)
        {
            Log.Debug("scoreBoards list is null!");
            ConfigureEmptyTableText();
            return;
        }

        loadingWheel.Node.Active = loadingScores = true;
        // Boards A, B and C give the pairs A-B and B-C. C gets OnBoardsRead below, and a single
        // board gives no pair, only that last callback. The first Load must wait until the chain
        // is complete.
        foreach (var (board, following) in scoreBoards.Zip(scoreBoards.Skip(1)))
        {
            Log.Debug("Processing {0}", board.uploadIdent);
            Log.Debug("Setting up next for {0} to {1}", board.uploadIdent, following.uploadIdent);
            board.next += () =>
            {
                // Every further board would wait for a connection again.
                if (board.failed && !SteamManager.Hub.IsConnected)
                    OnBoardsRead();
                else
                    following.Load();
            };
        }
        Log.Debug("Final next delegate added for {0}!", scoreBoards[^1].uploadIdent);
        scoreBoards[^1].next += OnBoardsRead;
        scoreBoards[0].Load();
    }

    protected override void EachFrame()
    {
        if (loadingWheel.Node.Active && scale.Interpolate(Time.Delta))
            loadingWheel.Node.Scale = new(scale.current);
    }

    static ScoreBoardSync? BoardOf(Launcher map)
    {
        if (string.IsNullOrEmpty(map.playStoreHighScoreIdent))
        {
            Log.Debug("Score board for {0} will not be loaded because the HighScoreIdent is null or empty", map.ident);
            return null;
        }
        Log.Debug("Creating ScoreBoardSync instance for {0} ({1})", map.playStoreHighScoreIdent, map.ident);
        return new(map.ident, map.playStoreHighScoreIdent);
    }

    void OnBoardsRead()
    {
        // The answers come later, when the page may be gone.
        if (!this.Exists())
            return;
        Log.Debug("Final next delegate called for {0}!", scoreBoards[^1].uploadIdent);
        loadingWheel.Node.Active = loadingScores = false;
        // Null entries count as an empty board, so a chain cut short still shows what was read.
        var read = scoreBoards
            .SelectMany(board => board.entries ?? [])
            .OrderByDescending(entry => entry.score)
            .ToList();
        Log.Debug("{0} global scores have been sync'd and sorted", read.Count);
        if (read.Count == 0)
        {
            Log.Debug("No scores have been found on the boards!");
            ConfigureEmptyTableText();

            // The leaderboards of a new hub are empty. That is not a connection error.
            if (scoreBoards.Exists(board => board.failed))
                Ask.Tell(
                    "Score Load Error",
                    "No scores could be loaded. Please check your Internet connection and try again."
                );
            return;
        }
        // Only a load that found something replaces the old scores. They are kept even on the
        // local tab, for the next OnGlobal.
        globalScores = read;
        if (!globalTab)
            return;
        Log.Debug("User is still on globalTab, ReloadGUI will be called!");
        scores = globalScores;
        ReloadGUI();
    }

    void LoadIfSignedIn(bool signedIn)
    {
        if (signedIn)
            AuthenticatedLoadGlobalScores();
    }
}
