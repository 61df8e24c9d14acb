/*
 * Adds the desktop's live headquarters view, television and governor portrait to the shared
 * window. ConfigureCommandWorld connects the headquarters scene, OnWillShow activates it and
 * OnWillHide deactivates it again. The portrait comes either from the launch data's own icon or
 * from the animator's state for the world's partner, and usingCustomGovernor decides between them.
 */
namespace vantor.ui;

/// <summary>The desktop's initiatives window, which also has a television and buttons for other windows.</summary>
public partial class CommandWindow3d : CommandWindow
{
    public Picture? customPartnerSprite;
    public Image? customPartnerImage;

    public bool usingCustomGovernor => customPartnerSprite != null;

    /// <summary>
    /// Throws if it is read before WhenCreated has set it.
    /// </summary>
    public AnimatorHelper partnerAnimatorHelper
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public void ConfigureCommandWorld(CommandWorld3d headquarters)
    {
        // Search the scene tree for the map's description, because WorldController has not been given it yet.
        if (Scenes.Find<WorldMeta3d>(includeInactive: true) is { } meta)
            headquarters.PassMeta(meta);
        // The scene, the camera and the picture are all connected before ShowHeadquarters starts
        // the mini view, which depends on them.
        commandWorld = headquarters;
        overview.commandWorld = headquarters.Node;
        commandWorldMiniView.camera = headquarters.camera;
        commandWorldMiniView.view = headquarters.camera.world;
        commandWorldMiniView.rawImage?.Picture = headquarters.camera.camera.Target;
        ShowHeadquarters();
    }

    public override void ReloadGui()
    {
        base.ReloadGui();
        teamCapacity.Text = Locale.Money((int)world.simulation.dollar_currency);
        operationTitle.Text = Locale.Text("{operation_noquote}");
        SetupCustomGovernor();
    }

    public override void OnWillShow(Fader fader)
    {
        // Runs first, because its reload calls SetupCustomGovernor, and ShowGovernor below needs
        // to know whether there is a custom portrait.
        base.OnWillShow(fader);
        television.Picture = world.tv.SwitchOn();
        ShowHeadquarters();
        ShowGovernor();
    }

    public override void OnWillHide(Fader fader)
    {
        base.OnWillHide(fader);

        // Update the top bar, because it only updates itself while the clock runs.
        ((GameView3d)gameView).gameHUD.ReloadGui();
        // Undoes ShowHeadquarters, so the headquarters scene is inactive while the window is
        // closed. Without a headquarters, only the mini view is told.
        commandWorldMiniView.OnHide();
        commandWorld?.Node.Active = false;
    }

    public override void SwitchOverview()
    {
        base.SwitchOverview();
        ShowGovernor();
    }

    public override bool OnButtonSwitchMilitary(ButtonEvents.Key key)
    {
        bool isHandled = base.OnButtonSwitchMilitary(key);
        if (isHandled && world.launchdata.isMultiplayer)
            multiplayerMilitaryTab.Select();
        return isHandled;
    }

    public void ShowMatchControls() => tabMultiplayer.Active = uplinkButton.Active = true;

    public void OnUplink()
    {
        Close();
        gameView.multiplayerOverviewWindow?.Open();
    }

    public void OnRegion()
    {
        Close();
        gameView.region.OpenWithDefault();
    }

    public void OnStats()
    {
        Close();
        gameView.region.OpenWithStatsCard();
    }

    public void SetupCustomGovernor()
    {
        // Loads the icon once: after that, customPartnerImage is set and later reloads reuse the
        // sprite. Without an icon of its own, both fields stay null and the animator keeps control
        // of the portrait.
        if (customPartnerImage == null && CommandOverview.OwnGovernorIcon(world.launchdata) is { } icon)
            (customPartnerSprite, customPartnerImage) = (techs.LoadSprite(icon), partnerAnimator.Get<Image>());
        if (customPartnerImage != null && customPartnerSprite != null)
            (customPartnerImage.Picture, customPartnerImage.Active) = (customPartnerSprite, true);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        partnerAnimatorHelper = new AnimatorHelper(partnerAnimator, animateWhenPaused: true);
    }

    void ShowHeadquarters()
    {
        // The window can open before ConfigureCommandWorld has run. That method calls this one
        // itself, so the view then appears later.
        if (commandWorld == null)
            return;
        commandWorld.Node.Active = true;
        commandWorldMiniView.OnShow();
    }

    void ShowGovernor()
    {
        // Playing a state would replace the custom picture, because every state puts its
        // governor's image on the same portrait.
        if (!usingCustomGovernor)
            partnerAnimatorHelper.Play(world.partner.ident.ToLowerInvariant());
    }
}
