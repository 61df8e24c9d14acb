namespace vantor.menu;

// The top ten of every region's board, merged into one list.
public partial class MenuHighScore
{
    public List<HighScoreEntry> globalScores = [];
    public bool loadingScores;

    readonly Interpolator<float> scale = new(1, 1.025f, bounce: true);

    public override void WillShowFirstTime() => AuthenticatedLoadGlobalScores();

    public void OnGlobal()
    {
        reloadButton.Active = globalTab = true;
        operationHeader.English = "Player";
        loadingWheel.Node.Active = loadingScores;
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
        if (scores.Count > 0)
            return;
        if (Platform.IsSignedIn)
            AuthenticatedLoadGlobalScores();
        else
            mainMenu.SignIn(interactive: false, LoadIf);
    }

    public void LoadGlobalScores()
    {
        SoundController.Click();
        if (Platform.IsSignedIn || loadingScores)
        {
            AuthenticatedLoadGlobalScores();
            return;
        }
        mainMenu.SignIn(
            interactive: false,
            signedIn =>
            {
                if (signedIn)
                    AuthenticatedLoadGlobalScores();
                else
                    mainMenu.OfferSignIn(LoadIf);
            }
        );
    }

    // TODO: read the boards through ScoreBoardSync.
    public void AuthenticatedLoadGlobalScores() { }

    protected override void EachFrame()
    {
        if (loadingWheel.Node.Active && scale.Interpolate(Time.Delta))
            loadingWheel.Node.Scale = new(scale.current);
    }

    void LoadIf(bool signedIn)
    {
        if (signedIn)
            AuthenticatedLoadGlobalScores();
    }
}
