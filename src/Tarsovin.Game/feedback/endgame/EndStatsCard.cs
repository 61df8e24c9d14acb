/*
 * Fills the statistics page from a ScoreCard and handles leaving it. A layout such as
 * EndStatsCard2d builds the labels and sprites and assigns the required members; the nullable ones
 * may be missing, and the code here tests them before use. InitWithScoreCard drives the filling:
 * headings, row order, figures, score, stars, then decorations. GoQuit and GoReplay lead away, and
 * what the menu should open next travels as ExitData. The empty virtual methods are hooks for a
 * layout that shows versus figures.
 */
namespace vantor.ui;

/// <summary>The page with the finished game's figures and stars, and the buttons that lead back to the menu.</summary>
public class EndStatsCard : GameOverCard
{
    public const string BasisOfRegion = "For the region's state, your Reputation and your speed";
    const string BasisOfSpeed = "For your speed and Reputation";
    const string BasisInCoop = "Your own, for your speed and Reputation";
    /// <summary>
    /// The sibling index for the row that matters most in this kind of game: turns in a speed run,
    /// otherwise peace progress.
    /// </summary>
    const int FeaturedRow = 3;

    public required StateSprite[] stars;
    public required Label scoreTitle;
    public required Label exitButtonText;
    public required Node replayButton;
    /// <summary>
    /// ShowDecorations switches these to "win", "lose" or "off", so the sprites need all three
    /// states.
    /// </summary>
    public required StateSprite?[] winLossToggle;
    public required Label negotiationPeacePerc;
    public required Label turns;
    public readonly Label turnsTitle = Theme.Text("Turns").Muted().Grow();
    public required Label govSupporterPerc;
    public required Label stabilityPerc;
    public required Label difficultyTitle;
    public required Label difficulty;
    public required Label authority;
    public required Label score;

    /// <summary>Explains what the score counts, which depends on the kind of game.</summary>
    public readonly Label scoreBasis = Theme.Caption();
    public required Node perkPopupFolder;
    public required Label victoryText;
    /// <summary>
    /// Hidden and shown through its parent, so a layout needs a holder for it that contains nothing
    /// else.
    /// </summary>
    public required Label dollarScoreInterest;
    public StateSprite? gameModeIcon;
    public Node? newBestRunParent;
    public Button? resumeButton;

    /// <summary>Returns how many stars are filled.</summary>
    public static int StarsEarned(bool gameWin, float score, int difficulty)
    {
        if (difficulty >= Constants.maxBounds.Length)
            Log.Debug("difficulty index is highter than maxBounds, capping to max");
        // A difficulty beyond the table uses its last bound: with 4 entries, 6 reads index 3.
        float bound = Constants.maxBounds[Math.Min(difficulty, Constants.maxBounds.Length - 1)];
        // Counts the fractions reached, a tie included. With a bound of 1000 and fractions 0.3,
        // 0.6 and 0.9, a score of 700 would fill 2 stars; a defeat gives 0.
        return gameWin ? Constants.scoreBounds.Count(fraction => score >= bound * fraction) : 0;
    }

    /// <summary>
    /// The title for a number of turns. It includes the months, because the player knows the game's time as months.
    /// </summary>
    public static string TurnsInMonths(float turns) =>
        Locale.Text("Turns ({0} month(s))", (int)turns / Simulator.TurnsPerMonth);

    public virtual void InitWithScoreCard(ScoreCard card)
    {
        ShowHeadings(card);
        // In a speed run, the turns come before the peace progress.
        (launch.isSpeedrun ? turns : negotiationPeacePerc)
            .Parent
            ?.SiblingIndex = FeaturedRow;
        if (IsVersus)
            PopulateVersusLocalStats(card);
        else
            ShowFigures(card);

        replayButton.Active = !card.gameWin && !launch.isCampaign;
        // WhenCreated turns the holder off, so the text is set only if something has turned it on
        // since; a label without a parent is skipped too.
        if (dollarScoreInterest.Parent is { Active: true })
            dollarScoreInterest.Text = Locale.Text("Total Interest: {0}", world.simulation.dollar_interset_pot_TOTAL);
        score.Text = Locale.Text("Total Points: {0}", Locale.Number(card.score, 0));
        bool isForSpeed = launch.isChallenge || launch.isMultiplayer;
        // Co-op is tested first, so that a co-op game that is also multiplayer gets its own text.
        scoreBasis.English =
            launch.IsCoop ? BasisInCoop
            : isForSpeed ? BasisOfSpeed
            : BasisOfRegion;
        // In challenges and matches, reputation does not count after a defeat, so the text would be wrong.
        scoreBasis.Active = card.gameWin || !isForSpeed;
        ShowStars(card);
        ShowDecorations(card);
    }

    public virtual void GoQuit()
    {
        SoundController.Click();
        // Passes Quit on as a callback, so the work of leaving is started by world.Leave.
        world.Leave(Quit);
    }

    void Quit()
    {
        GlobalState.ForcedPause.Release();
        if (launch.isScenario)
        {
            // Reads launch.scenario through AboutScenario, so it must run before the scenario is
            // cleared; otherwise the rating request would carry no title or publish ID.
            ExitWithScenario();
            launch.scenario = null;
            Locale.RemoveStringOverrides();
        }

        // These entries are queued after a scenario's rating request; LoadMenu is then called
        // without exit data of its own.
        if (launch.isCampaign)
            App.EnqueueExitData(new ExitData(ExitData.Command.ShowCampaignOverview, fromCampaign: true));
        else if (launch.isChallenge)
        {
            App.EnqueueExitData(new ExitData(ExitData.Command.ShowChallengeSelect));
            // Queued after the challenge page, and only until the player has dismissed it.
            if (!App.sharedSettings.challengeSettings.hasDismissedChallengeNotificationsPopup)
                App.EnqueueExitData(new ExitData(ExitData.Command.ShowChallengeNotificationPopup));
        }
        App.LoadMenu();
    }

    public virtual void GoReplay()
    {
        SoundController.Click();
        GameStart.Count(launch, isCampaign: false);
        App.LoadMenu(new ExitData(launch));
    }

    public virtual void ToggleVersusUI(bool isVersus) { }

    public virtual void PopulateVersusStats(
        string turns,
        string support,
        string stability,
        string difficulty,
        string reputation,
        string score,
        int rank
    ) { }

    /// <summary>
    /// Called by InitWithScoreCard in place of ShowFigures when the match is versus.
    /// </summary>
    public virtual void PopulateVersusLocalStats(ScoreCard card) { }

    /// <summary>Makes the menu ask the player to rate the scenario.</summary>
    public void ExitWithScenario() => App.EnqueueExitData(AboutScenario(ExitData.Command.ShowScenarioRating));

    public void ShowPerkPopup() => PerkPopup.Show(launch.campaign, null, showMapPerks: true);

    public override bool OnBackButton(ButtonEvents.Key key)
    {
        bool hasSharePage = !launch.isCampaign && window.layout.ContainsCard(GameOverWindow.SocialPage);
        window.layout.Switch(hasSharePage ? GameOverWindow.SocialPage : GameOverWindow.EndPage);
        return true;
    }

    protected override void WhenCreated()
    {
        dollarScoreInterest.Parent?.Active = false;
        resumeButton?.Active = false;
    }

    protected ExitData AboutScenario(ExitData.Command command)
    {
        var exit = new ExitData(command);
        if (launch.scenario is not { } scenario)
            return exit;
        exit.officialScenario = scenario.meta.officialScenario;
        exit.scenarioTitle = scenario.meta.title;
        // An ID that is not a whole number in ulong's range becomes 0.
        exit.scenarioPublishID = ulong.TryParse(scenario.ingamePublishId, out ulong id) ? id : 0;
        return exit;
    }

    void ShowHeadings(ScoreCard card)
    {
        perkPopupFolder.Active = launch.isCampaign;
        scoreTitle.Text = Locale.Text("Operation {operation}");
        // Other games keep the text that the layout gave the button.
        if (launch.isCampaign)
            exitButtonText.Text = Locale.Text("Continue");
        newBestRunParent?.Active = card.new_best_speed;
        // The first match wins: a scenario played as a speed run shows "speedrun". The names are
        // states of EndGameArt.GameMode.
        string mode = launch switch
        {
            { isSpeedrun: true } => "speedrun",
            { isChallenge: true } => "challenge",
            { isScenario: true } => "scenario",
            _ => "none",
        };
        gameModeIcon?.SwitchState(mode);
        gameModeIcon?.Node.Active = mode != "none";
        victoryText.Text = Locale.Text(card.gameWin ? "VICTORY" : "DEFEAT");
        victoryText.Tone = card.gameWin ? Tone.Accent : Tone.Bad;
    }

    void ShowFigures(ScoreCard card)
    {
        // NaN, the result of a division such as 0 / 0 in floating point, is shown as 0 percent.
        negotiationPeacePerc.Text = Locale.Percent(
            float.IsNaN(card.negotiation_peace_perc) ? 0 : card.negotiation_peace_perc
        );
        turns.Text = Locale.Number(card.gameturn, 0);
        turnsTitle.Text = TurnsInMonths(card.gameturn);
        govSupporterPerc.Text = Locale.Percent(card.gov_supporter_perc);
        stabilityPerc.Text = Locale.Percent(card.stability_perc);
        authority.Text = Locale.Number(card.authority, 0);

        // Speed runs and challenges show the kind of game in place of the difficulty, so the title
        // changes with the value. Cheats hide the difficulty's name only in the last case.
        var (kind, name) = launch switch
        {
            { isSpeedrun: true } => ("Game Mode", "Speed Run"),
            { isChallenge: true } => ("Challenge Type", card.difficulty == Difficulty.Brutal ? "Brutal" : "Standard"),
            _ => ("Difficulty", card.cheats ? "Cheats active" : Difficulty.ByName(card.difficulty)),
        };
        difficultyTitle.Text = Locale.Text(kind);
        difficulty.Text = Locale.Text(name);
    }

    void ShowStars(ScoreCard card)
    {
        int earned = StarsEarned(card.gameWin, card.score, card.difficulty);
        string empty = card.gameWin ? "winEmpty" : "loseEmpty";
        foreach (var (i, star) in stars.Index())
        {
            // Stars stay hidden in a challenge, though their state is still set.
            star.Node.Active = !launch.isChallenge;
            star.SwitchState(i < earned ? "full" : empty);
        }
    }

    void ShowDecorations(ScoreCard card)
    {
        string outcome = card.gameWin ? "win" : "lose";
        // Decorations at odd places among their siblings are off. The present layouts have none there.
        foreach (var (i, toggle) in winLossToggle.Index())
        {
            // A missing entry is logged and skipped, so the others still switch.
            if (toggle == null)
                Log.Error("winLossToggle at index {0} is null.", i);
            else
                toggle.SwitchState(toggle.Node.SiblingIndex % 2 == 1 ? "off" : outcome);
        }
    }
}
