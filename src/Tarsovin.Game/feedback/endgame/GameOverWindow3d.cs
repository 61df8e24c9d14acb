/*
 * Presents a finished game on the desktop. InitWithScoreCard hands the result to both cards,
 * starts the confetti, records the result and resets the vote buttons. MyOnWillShow is attached to
 * the fader in WhenCreated; it closes the other windows before it runs the base class's
 * OnWillShow. The vote handlers all go through VoteScenario, which changes the buttons and then
 * passes the vote to the Steam Workshop.
 */
namespace vantor.ui;

/// <summary>The desktop's game-over window.</summary>
public partial class GameOverWindow3d : GameOverWindow
{
    public override void InitWithScoreCard(ScoreCard card)
    {
        var launch = world.launchdata;
        SetScoreCard(card);
        endGameCard.InitWithScoreCard(card);
        endStatsCard.InitWithScoreCard(card);
        // Perks are shown for challenge campaigns and scenarios only; in other games the holder
        // hides the box even if ShowIfUsed shows it.
        perkHolder.Active = launch.isChallengeCampaign || launch.isScenario;
        perkBox.ShowIfUsed();
        endStatsCard.SetExplanation(endGameCard.GetEndCardInfo(card).message);
        // Confetti needs both a win and a challenge. Brutal difficulty plays its own emitter, and
        // every other difficulty plays the standard one.
        if (card.gameWin && launch.isChallenge)
            (card.difficulty == Difficulty.Brutal ? brutalWinParticle : standardWinParticle).Play();
        RecordResult(card);

        // The pattern is also false when there is no scenario, so the buttons then disappear
        // without a separate null check.
        voteButtons.Active = launch.scenario is { ingameIsPublished: true };
        // Zero turns both buttons off, so a vote on an earlier scenario does not stay lit.
        SetupScenarioVote(0);
    }

    public void MyOnWillShow(Fader shown)
    {
        CloseAllOtherWindows();
        OnWillShow(shown);
        playAgainButton.Active = !world.launchdata.isCampaign;
    }

    public void OnContinue() => GoStats();

    public void GoVoteUpScenario() => VoteScenario(1);

    public void GoVoteDownScenario() => VoteScenario(-1);

    public void VoteScenario(int vote)
    {
        // Without a published scenario, or with an id that is not a ulong, the method ends before
        // the buttons change.
        if (
            world.launchdata.scenario is not { ingameIsPublished: true } scenario
            || !ulong.TryParse(scenario.ingamePublishId, out ulong item)
        )
            return;
        // The buttons switch at once, without waiting for an answer from Steam.
        SetupScenarioVote(vote);
        if (SteamManager.Initialized)
            SteamManager.Workshop.steamUGCHandler.SetItemVote(item, vote, _ => { });
    }

    public void SetupScenarioVote(int vote)
    {
        // A vote of 1 lights only the up button, -1 only the down button, and 0 neither.
        voteUpButton.SwitchState(vote > 0 ? "on" : "off");
        voteDownButton.SwitchState(vote < 0 ? "on" : "off");
    }

    public void CloseAllOtherWindows()
    {
        // The options are shut through CloseActions first; the loop below then closes the settings
        // window itself if it is still open.
        if (gameView.settings.IsOpen() && gameView.settings.GetOptionsOpen())
            gameView.settings.CloseActions();
        Window?[] others =
        [
            gameView.settings,
            gameView.region,
            gameView.newsPage,
            gameView.commandWindow,
            gameView.zoneOverview,
            gameView.decisionWindow,
            gameView.multiplayerOverviewWindow,
        ];
        // An entry may be null, and a window that is not open is left alone.
        foreach (var other in others)
        {
            if (other?.IsOpen() == true)
                other.Close();
        }
        gameView.eventPopup.SupressAllDialogs(true);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Log.Debug("Awake GameOverWindow3d");
        SetUpPages(endStatsCard, social: null);
        fader.OnWillShow += MyOnWillShow;
    }

    // The graphs are in the Region window, which this backdrop would cover.
    protected override void LateFrame() => backdrop.Active = !layout.Current(RegionPage);
}
