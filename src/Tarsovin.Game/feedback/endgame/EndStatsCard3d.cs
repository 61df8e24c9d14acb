/*
 * Fills the card from a score card, handles the ways out of it, and passes the page's events on to
 * the share card it contains. InitWithScoreCard is the way in, and its order matters: the general
 * steps come first, and ShowMatch and ShowVersus then override parts of them, such as the share
 * card's visibility. The card must already belong to a window, because launch and world are read
 * through it.
 */
namespace vantor.ui;

/// <summary>
/// The desktop's statistics page. It also shows the governor and the advisers, and contains the share card.
/// </summary>
public partial class EndStatsCard3d : EndStatsCard
{
    /// <summary>
    /// The governor sprite's state name for a scenario's own picture. Other pictures use the
    /// partner's ident.
    /// </summary>
    const string CustomGovernor = "scenario_custom";

    public override void InitWithScoreCard(ScoreCard card)
    {
        base.InitWithScoreCard(card);
        // In a campaign the share card is hidden and also left unfilled.
        social.Node.Active = !launch.isCampaign;
        if (!launch.isCampaign)
            social.InitWithScoreCard(card);
        starContainer.Active = !launch.isChallenge && !IsVersus;
        ShowOutcome(card);
        ShowAdvisers();
        ShowGovernor();
        onwardButtonText.Text = Locale.Text(launch.isScenario ? "Scenario Menu" : "Next Level");
        if (Match is { } match)
            ShowMatch(card, match);
        if (IsVersus)
            ShowVersus(card);
        else
            operation.Text = Locale.Text("{operation_noquote}").ToUpperInvariant();
    }

    public void SetExplanation(string text) => explanation.Text = text;

    public override void GoQuit()
    {
        // The lobby is closed before the base class leaves the game. A scenario keeps its lobby
        // open, and without a match there is none to close.
        if (!launch.isScenario)
            Match?.network.lobbyManager.CloseLobby();
        base.GoQuit();
    }

    public override void GoReplay()
    {
        // Only a solo game is replayed through the base class. A multiplayer game returns to the
        // menu instead.
        if (!launch.isMultiplayer)
        {
            base.GoReplay();
            return;
        }
        SoundController.Click();
        App.LoadMenu();
    }

    public void GoOnwards()
    {
        SoundController.Click();
        GlobalState.ForcedPause.Release();
        App.LoadMenu(
            launch.isScenario
                ? AboutScenario(ExitData.Command.ShowScenarioBrowser)
                : new ExitData(ExitData.Command.ShowMapSelectScreen)
        );
    }

    /// <summary>
    /// The share card sits inside this page, so the layout's calls for this page are handed on to
    /// it here and in the methods below.
    /// </summary>
    public override void OnWillShow(ICard<GameOverWindow>? previous) => social.OnWillShow(previous);

    public override void OnDidShow(ICard<GameOverWindow>? previous) => social.OnDidShow(previous);

    public override void OnWillHide(ICard<GameOverWindow>? next) => social.OnWillHide(next);

    public override void OnDidHide(ICard<GameOverWindow>? next) => social.OnDidHide(next);

    public override void OnReload() => social.OnReload();

    public override void OnAddedToLayout(CardLayout<GameOverWindow> layout)
    {
        base.OnAddedToLayout(layout);
        social.OnAddedToLayout(layout);
    }

    void ShowOutcome(ScoreCard card)
    {
        string outcome = card.gameWin ? "win" : "lose";
        string? disaster = card.gameWin ? null : EndGameCard.DisasterIcon(card.reason);
        string challenge = card.difficulty == Difficulty.Brutal ? "brutal_challenge" : "standard_challenge";
        // The cause of a defeat comes first, then the challenge, then the plain outcome. A lost
        // Brutal challenge without a disaster icon gives "brutal_challenge", and an ordinary win
        // gives "win".
        string emblem = disaster ?? (launch.isChallenge ? challenge : outcome);
        leftIcon.SwitchState(emblem);
        rightIcon.SwitchState(emblem);
        // After a win the button is hidden in challenge campaigns and speedruns. After a defeat it
        // stays only for scenarios, where it leads to the scenario browser and not to a next
        // level.
        nextButton.Active = card.gameWin ? !launch.isChallengeCampaign && !launch.isSpeedrun : launch.isScenario;

        // In a campaign, this button says "Continue" and is the only way on, so it is highlighted.
        exitButton.Selected = exitKey.Enabled = launch.isCampaign;
        // Stops before the stripes, which ToggleVersusUI sets for the rows of a versus match.
        if (IsVersus)
        {
            background.SwitchState(outcome);
            return;
        }
        foreach (var bar in blackBars)
            bar.SwitchState(launch.isChallenge ? "challenge" : "normal");
        background.SwitchState(launch.isChallenge ? "challenge" : outcome);
    }

    void ShowAdvisers()
    {
        // Hides every slot first, so a category without an adviser stays empty.
        foreach (var icon in staffIcons)
            icon.Node.Active = false;
        // If two chosen advisers share a category, the one with the higher ordinal is written last
        // and is the one shown.
        foreach (var adviser in Staff.All.Where(it => launch.staff[it.ordinal]).OrderBy(it => it.ordinal))
        {
            var icon = staffIcons[Staff.FindCategory(adviser)];
            icon.image.Picture = Resources.Load<Picture>(adviser.image);
            icon.rim.Color = Staff.GetColor(adviser);
            icon.toolTip.SetText(Locale.Text(adviser.description));
            icon.Node.Active = true;
        }
    }

    void ShowGovernor()
    {
        // The scenario chooses this file's name. ImageLoader refuses names that lead out of its folder of images.
        var custom = launch.scenario
            is { overview: { scenario_governor_selection: not Governor.Type.Any } overview } scenario
            ? ImageLoader.Load(overview.custom_gov_icon, scenario.GetImagesDirectory())
            : null;
        // A custom picture is used only if the scenario restricts the choice of governor and the
        // image loads. In other cases the partner's picture is shown.
        string state = custom == null ? world.partner.ident : CustomGovernor;
        governor.AddState(new StateSprite.Bundle(state, custom ?? world.partner.GetImage()));
        // The state may already be current from an earlier call with another picture, so a reload
        // is forced. The state has to be added before this switch.
        governor.SwitchState(state, forceReload: true);
    }
}
