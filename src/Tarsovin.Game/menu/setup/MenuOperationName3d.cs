namespace vantor.menu;

/// <summary>
/// The choice of the operation's name: two random words, or the player's own text. Afterwards, the folder is stamped
/// and the game starts. For a new campaign, the choice of difficulty follows instead.
/// </summary>
public partial class MenuOperationName3d : MenuScreen3d
{
    public float gameStartDelay = 1;

    /// <summary>Despite its name, the speed of the stamp's animation.</summary>
    public float stampBlendTime = 2.5f;
    public Timeline? campaignForwardDirector;
    public Timeline? campaignBackwardDirector;
    public bool isCampaign;

    BlendBundle? stampBlend;
    Timer? stallTimer;

    public override void WillShowFirstTime() => namer.LoadLastName();

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        stampBlend = null;
        stallTimer = null;
        allowBack = true;
        controls.Opacity = startButton.Opacity = 1;
        isCampaign = ActiveCampaign != null;
        startButton.Label.English = isCampaign ? "Next" : "Start Game";
        // Once a campaign has been created, the back button skips this screen. Undo that for other games.
        ignoredByBackButton &= isCampaign;
        FillInOrders();
        namer.ReloadGui();
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        if (!forward && isCampaign)
            mainMenu.activeCampaign = null;
    }

    public override Timeline? GetForwardDirector(MenuScreen previous) =>
        ActiveCampaign != null ? campaignForwardDirector : forwardDirector;

    public override Timeline? GetBackwardDirector(MenuScreen next) =>
        isCampaign ? campaignBackwardDirector : backDirector;

    public void GoStartGame()
    {
        if (ActiveCampaign is { } campaign)
        {
            campaign.campaignName = namer.StoreName();
            settings.Save();
            mainMenu.GoForwardWithSound(mainMenu.difficultySelect);
            return;
        }
        allowBack = canvasGroup.ReceivesPointer = false;
        controls.Opacity = startButton.Opacity = 0;
        SoundController.Play(Stamp.Sound);
        stampBlend = new(null, activeStamp.Press, 0, 1, stampBlendTime)
        {
            onBlendComplete = () =>
                (stampBlend, stallTimer) = (null, new Timer(gameStartDelay, TimerType.GUI, autostart: true)),
        };
    }

    public void StartGame()
    {
        if (ActiveCampaign != null)
            return;
        SoundController.Click();
        namer.RecordStart();
        mainMenu.GoForward(mainMenu.preloader);
    }

    protected override void EachFrame()
    {
        stampBlend?.Update(Time.Delta);
        if (stallTimer?.Elapsed() != true)
            return;
        stallTimer = null;
        StartGame();
    }
}
