/*
 * Detects the end of a game, lets a countdown run, and then records and shows the result.
 * CheckGameEnd drives this: DetectEnd creates the score card and starts endGameTimer, and EndGame
 * runs once the timer has elapsed. In a match, the referee takes over both steps. Code elsewhere
 * can end the game by setting playerScoreCard, which DetectEnd then picks up. The card and the
 * timer belong together, so withdrawing a loss has to reset both.
 */
namespace vantor.game;

public partial class WorldController
{
    public ScoreCard? playerScoreCard;
    public Timer endGameTimer = new(Constants.VictoryTurns, TimerType.GameTurns, autostart: false);

    /// <summary>
    /// Whether the game has ended, the player's progress has been recorded, and the result is visible.
    /// </summary>
    public bool IsGameOver { get; private set; }

    /// <summary>
    /// Whether the game has been won, but the result is not visible yet. If the player leaves now, the game still
    /// counts as won. Always false in a match.
    /// </summary>
    public bool IsWinDue => endGameTimer.running && playerScoreCard is { gameWin: true } && !launchdata.isMultiplayer;

    /// <summary>Whether the game will be lost in a few turns. Always false in a match.</summary>
    internal bool IsDefeatDue => playerScoreCard is { gameWin: false } && !IsGameOver && !launchdata.isMultiplayer;

    /// <param name="includeScoreCard">Whether the result on an existing score card counts too.</param>
    public virtual bool CheckWin(bool includeScoreCard) =>
        (includeScoreCard && playerScoreCard is { gameWin: true })
        || simulation.stability >= simulation.stability_target;

    /// <param name="includeScoreCard">Whether the result on an existing score card counts too.</param>
    public virtual bool CheckLose(bool includeScoreCard) =>
        (includeScoreCard && playerScoreCard is { gameWin: false })
        || simulation.stability < 0
        || simulation.authority <= 0
        || !nexus.Exists()
        || nexus.health <= 0;

    public virtual void MultiplayerEndUI() { }

    public void CheckGameEnd()
    {
        if (simulation.gameturn < 2)
            return;
        if (Multiplayer is { IsInMatch: true, referee: var referee })
        {
            if (!referee.HasResult)
                CancelOutdatedLoss();
            referee.CheckOwnRegion();
            return;
        }
        // This comes before the other two steps, so a region that recovers on the last turn of the
        // countdown is still saved. As it also stops the timer, DetectEnd can find a new result,
        // such as a win, in the same call.
        CancelOutdatedLoss();
        if (!simulation.debug_resume && !endGameTimer.running)
            DetectEnd();
        if (endGameTimer.Elapsed())
            EndGame();
    }

    /// <summary>
    /// Withdraws a pending defeat once its cause is gone, for example when authority is above 0
    /// again. A card with a custom reason stays. The existing card must not count in CheckLose
    /// here, or it would confirm itself and no loss could be withdrawn.
    /// </summary>
    void CancelOutdatedLoss()
    {
        if (
            !endGameTimer.running
            || playerScoreCard is not { gameWin: false, reason: ScoreCard.CustomReason.None }
            || CheckLose(includeScoreCard: false)
        )
            return;
        // If the card stayed, DetectEnd would take it as a loss and start the countdown again.
        playerScoreCard = null;
        endGameTimer.Stop();
    }

    void DetectEnd()
    {
        // A card that was set elsewhere counts as a result here. If the region meets both
        // conditions at once, the new card is a win, because only the value of won is passed on.
        var (won, lost) = (CheckWin(includeScoreCard: true), CheckLose(includeScoreCard: true));
        if (won || lost)
            playerScoreCard ??= new ScoreCard(
                won,
                simulation,
                this,
                won ? Constants.VictoryTurns : Constants.LoseTurns
            );
        // Also starts the countdown for a card set elsewhere, with the number of turns that this
        // card asks for.
        if (playerScoreCard != null)
            endGameTimer = new Timer(playerScoreCard.turns_to_wait, TimerType.GameTurns, autostart: true);
    }

    /// <summary>Records the result and shows it.</summary>
    public void EndGame()
    {
        if (playerScoreCard == null)
            Log.Warning("endGameTimer expired, but there's no score card.");
        // Without a card the game counts as a defeat.
        var card = playerScoreCard ??= new ScoreCard(gameWin: false, simulation, this);
        GlobalState.ForcedPause.Retain();
        endGameTimer.Stop();
        IsGameOver = true;

        // Exceptions from recording the result are logged inside, so they do not keep the campaign
        // and challenge steps below from running.
        DoUnlocks(card);
        if (launchdata.campaign is { } campaign)
        {
            // The extra life replaces AdvanceCampaign altogether, so the campaign neither
            // registers the defeat nor moves on to another map.
            if (!card.gameWin && simulation.campaign_extra_life)
                SpendExtraLife(campaign);
            else
                AdvanceCampaign(campaign, card);
        }
        if (card.gameWin && launchdata.challenge is { } challenge)
            CompleteChallenge(challenge, card);
        WriteResult();
        SyncCloudSave();
        gameView.gameOverWindow.Open();
    }

    static void SpendExtraLife(Campaign campaign)
    {
        if (Perk.FindByIdent(Perk.ExtraLife) is { } perk)
            campaign.RemovePlayerUnlockedPerk(perk);
        CampaignQuickSave.Delete(); // It still has the extra life.
        App.EnqueueExitData(
            new ExitData(
                Locale.Text("Combat Simulation"),
                Locale.Text(
                    "Combat Simulation tactic used.\n\nDefeat in {region} reversed!\n\nCombat Simulation tactic cannot be used again."
                ),
                Locale.Text("OK")
            )
        );
    }

    void AdvanceCampaign(Campaign campaign, ScoreCard card)
    {
        var settings = App.sharedSettings;
        campaign.justWon = card.gameWin;
        campaign.hasLost = campaign.justLost = !card.gameWin;
        campaign.gauntlet?.scoreCard = card;
        campaign.incrementMap();
        if (card.gameWin)
        {
            settings.cloud.campaign_regions_stabilised++;
            campaign.PostGameExhaustionUpdate(simulation, this);
        }
        if (
            campaign.GetNumWon() == campaign.gauntlets.Count
            && campaign.difficulty > settings.progress.highestDifficultyCampaign
        )
            settings.progress.highestDifficultyCampaign = launchdata.difficulty;
        settings.Save();
    }

    static void CompleteChallenge(Challenge challenge, ScoreCard card)
    {
        // The win always completes this challenge, but one with a seed below the latest win leaves
        // the records alone.
        challenge.isCompleted = true;
        // A saved game can be of an earlier week.
        if (challenge.seed < challenge.LatestWinHere)
            return;
        var records = App.sharedSettings.challengeSettings;
        var highScore = challenge.GetHighScore();
        // A win with cheats has a negative score, so it cannot beat a high score of 0 or more. The
        // seed below is stored even if the high score stays the same.
        if (card.score > highScore.score)
            highScore.score = Maths.RoundToInt(card.score);

        if (challenge.difficulty == Difficulty.Brutal)
            (records.lastCompletedBrutalChallengeSeed, records.brutalChallengeHighScore) = (challenge.seed, highScore);
        else
            (records.lastCompletedNormalChallengeSeed, records.normalChallengeHighScore) = (challenge.seed, highScore);
        App.sharedSettings.Save();
    }

    static void SyncCloudSave()
    {
        static void SyncQuietly()
        {
            AndroidSync.displayPopups = false;
            AndroidSync.SyncGameFile(upload: false);
        }

        if (Platform.IsSignedIn)
        {
            Log.Info("Player logged in. Syncing immediately.");
            SyncQuietly();
            return;
        }
        Log.Info("Player not logged in, attempting silent login.");
        // The sync waits for the callback, and a failed login only leaves a line in the log. The
        // login is not interactive, so that it does not interrupt the player at the end of a game.
        DoZOR2d.InitSocial(
            success =>
            {
                Log.Info("Silent login success: {0}", success);
                if (success)
                    SyncQuietly();
            },
            interactive: false
        );
    }
}
