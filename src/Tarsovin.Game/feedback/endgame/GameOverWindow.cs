/*
 * Runs the end of a game from the first page to the return of the music. A concrete window
 * registers its pages with SetUpPages and connects OnWillShow to its fader. OnWillShow makes sure
 * there is a score card, lets InitWithScoreCard fill the pages, and opens the first one.
 * InitWithScoreCard is expected to call SetScoreCard and RecordResult. Afterwards the Go methods
 * change pages, while EachFrame waits for the closing sound to end.
 */
namespace vantor.ui;

/// <summary>
/// The window at the end of a game. It shows the result page by page, and keeps the score card for the menu.
/// </summary>
public abstract class GameOverWindow : Window
{
    public const string EndPage = "end";
    public const string StatsPage = "stats";
    public const string SocialPage = "social";
    public const string RegionPage = "region";
    public const string TutorialPage = "tutorial";

    public required StateSprite background;
    public required PerkBox perkBox;
    public required EndGameCard endGameCard;
    public required RegionWindowCard regionWindowCard;
    public required EndGameCardTutorial endGameTutorial;
    public readonly CardLayout<GameOverWindow> layout;
    public SoundSource? endGameSound;

    /// <summary>Null until the window is first shown.</summary>
    public ScoreCard? scoreCard;

    protected GameOverWindow() => layout = new(this);

    public abstract void InitWithScoreCard(ScoreCard card);

    public void OnWillShow(Fader shown)
    {
        AnswerButton.DelayClicks();
        // The substitute is stored in the world too, so pages that read world.playerScoreCard see
        // the same losing card.
        if (world.playerScoreCard == null)
        {
            Log.Warning(
                "Opening GameOverWindow without world.playerScoreCard instance. Creating a losing ScoreCard now."
            );
            world.playerScoreCard = new ScoreCard(gameWin: false, world.simulation, world);
        }
        var card = world.playerScoreCard;
        // Must come before the switch below, because the tutorial page joins the layout only
        // during this call, in RecordResult.
        InitWithScoreCard(card);

        // A tutorial leaves here, before the music is silenced, so it has no closing sound and
        // nothing to restore.
        if (world.tutorial.isEnabled)
        {
            background.SwitchState("win");
            layout.Switch(TutorialPage);
            return;
        }
        background.SwitchState(card.gameWin ? "win" : "lose");
        SoundController.SilenceBGM();
        SoundController.sharedInstance.SFXChannel.SetLevel(UsualEffectsLevel);
        endGameSound = SoundController.Play(card.gameWin ? "audio/Endgame_win-v2" : "audio/Endgame_lose-v1");
        // Without a sound EachFrame has nothing to wait for and would leave the music silent, so
        // it is restored at once.
        if (endGameSound == null)
            RestoreMusic();
        layout.Switch(EndPage);
    }

    public void GoEndScore() => layout.Switch(EndPage);

    public void GoEndScoreClick() => ClickTo(EndPage);

    public void GoEndScoreClack() => ClackTo(EndPage);

    public void GoStats() => layout.Switch(StatsPage);

    public void GoStatsClick() => ClickTo(StatsPage);

    public void GoStatsClack() => ClackTo(StatsPage);

    public void GoRegionClick() => ClickTo(RegionPage);

    /// <summary>
    /// Used for steps forward. ClackTo does the same with the other sound, for steps back.
    /// </summary>
    protected void ClickTo(string page)
    {
        SoundController.Click();
        layout.Switch(page);
    }

    protected void ClackTo(string page)
    {
        SoundController.Clack();
        layout.Switch(page);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // Goes on only when there is a sound and it has stopped. Clearing the field afterwards
        // makes the music return once and not on every frame.
        if (endGameSound is not { IsPlaying: false })
            return;
        endGameSound = null;
        RestoreMusic();
    }

    /// <summary>
    /// Pass null for social when the share card is not a page of its own. SocialPage is then not
    /// registered, so nothing in that window may switch to it.
    /// </summary>
    protected void SetUpPages(EndStatsCard stats, SocialShareCard? social)
    {
        layout.Add(EndPage, endGameCard);
        layout.Add(StatsPage, stats);
        if (social != null)
            layout.Add(SocialPage, social);
        layout.Add(RegionPage, regionWindowCard);

        // It may not be known yet whether this game is a tutorial, so the tutorial's page is added when the window is
        // shown.
        endGameTutorial.Node.Active = false;
        SetOptions(
            autopause: true,
            hideui: true,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: false,
            disableCamera: false
        );
    }

    protected void SetScoreCard(ScoreCard card)
    {
        // A second call is allowed: it logs a warning and the newer card replaces the older.
        if (scoreCard != null)
            Log.Warning("End game screens are initialized multiple times. Overriding previous init.");
        scoreCard = card;
    }

    /// <summary>
    /// In a tutorial, adds the page that records it as completed. Otherwise, stores the result for the menu.
    /// </summary>
    protected void RecordResult(ScoreCard card)
    {
        // A tutorial's score card goes to its own page and is not queued for the menu.
        if (Tutorial.IsActive)
        {
            layout.Add(TutorialPage, endGameTutorial);
            endGameTutorial.InitWithScoreCard(card);
            return;
        }
        App.EnqueueExitData(new ExitData(card));
    }

    static void RestoreMusic() => SoundController.FadeBGM(targetVol: 1, time: 2, dir: 1);
}
