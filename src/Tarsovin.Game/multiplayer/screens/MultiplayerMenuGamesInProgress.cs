/*
 * Shows a screen title beside a match count that is refreshed from the hub. The count and the time
 * of the last request are kept in ProgramRun.Current, not here, so a newly enabled bar can show
 * the last known number at once. EachFrame starts a download when that number is too old, and
 * OnDownloaded stores the answer and redraws the label.
 */
namespace vantor.ui;

/// <summary>The title of a multiplayer screen, with the number of matches on the hub.</summary>
public class MultiplayerMenuGamesInProgress : Component
{
    const float textRefreshDelaySeconds = 30;

    public readonly Label titleText = Theme.Heading();
    public readonly Label gamesInProgressText = Theme.Text();

    public MultiplayerMenuGamesInProgress() =>
        Row(titleText.Grow(), Theme.Chip(gamesInProgressText, icon: MaterialIconKind.Earth).Gap(8))
            .AlignMiddle()
            .With(this);

    public void UpdateTitle() => titleText.Text = Locale.Text("Multiplayer | <size=18>{gameMode}</size>");

    public void UpdateTitleSetup() =>
        titleText.Text = Locale.Text("Multiplayer | <size=18>{gameMode} — Game Setup</size>");

    public void UpdateTitleMapSelect() =>
        titleText.Text = Locale.Text("Multiplayer | <size=18>{gameMode} — Region & Governor Select</size>");

    protected override void WhenCreated() => DownloadGamesInProgress.SubscribeSuccessCallback(OnDownloaded);

    protected override void WhenEnabled() => ShowCount();

    protected override void WhenDestroyed() => DownloadGamesInProgress.Unsubscribe(OnDownloaded);

    protected override void EachFrame()
    {
        if (
            MathF.Abs(Time.Real - ProgramRun.Current.gamesInProgress.askedAt) <= textRefreshDelaySeconds
            || !SteamManager.Hub.IsConnected
        )
            return;
        // Stamped before the download starts, so a slow or failed request isn't repeated in each
        // frame: the next one has to wait until more than 30 seconds have passed. Without a
        // connection the stamp stays as it is, and an overdue request goes out once the hub is
        // back.
        ProgramRun.Current.gamesInProgress.askedAt = Time.Real;
        DownloadGamesInProgress.sharedInstance.BeginDownload();
    }

    void OnDownloaded(GamesInProgressMessage message)
    {
        ProgramRun.Current.gamesInProgress.count = message.numGames;
        ShowCount();
    }

    // On purpose, the displayed number is higher than the real one, and never 0.
    void ShowCount() =>
        gamesInProgressText.Text = Locale.Text(
            "{0} games in progress",
            Locale.Number(Maths.RoundToInt(ProgramRun.Current.gamesInProgress.count * 1.4f) + 3)
        );
}
