/*
 * Shows one window with two cards, an overview and a tech tree that is refilled for each tab,
 * above bars for money, support, corruption and inflation. Events of the fader drive it:
 * WhenCreated subscribes OnWillShow, OnDidShow and OnWillHide, and each opening refills the bars
 * and returns to the overview tab. A key passes through SwitchByKey, which selects the tab and
 * then calls the public Switch method that changes the card. The front ends derive from this class
 * and must set overview before WhenCreated runs, because it is added to the layout there.
 */
using TabKind = com.vantorstudios.foundation.TechVariables.Tab;

namespace vantor.ui;

/// <summary>
/// The window where initiatives are funded: an overview and the trees, and below them the bars that they change.
/// </summary>
public partial class CommandWindow : Window, IReloadGui, Serializable
{
    /// <summary>The money at which its bar is full.</summary>
    public const float FullFunds = 100;

    /// <summary>
    /// WhenCreated adds the cards under these two names and the Switch methods show them by name.
    /// The four tech tabs share TechsCard.
    /// </summary>
    const string OverviewCard = "overview";
    const string TechsCard = "techs";

    public readonly CardLayout<CommandWindow> layout;
    public SafeArea? safeArea;
    public TouchZone?[] touchZones = [];
    public readonly TechCard techs;
    public required CommandOverview overview;
    public readonly Tab tabOverview;
    public readonly Tab tabGovernment;
    public readonly Tab tabCivilian;
    public readonly Tab tabMilitary;
    public readonly Tab tabMultiplayer;

    /// <summary>The money.</summary>
    public readonly Label teamCapacity;
    public readonly ProgressIndicator fundsFill;
    public readonly ProgressIndicator proGovernment;
    public readonly ProgressIndicator corruption;
    public readonly ProgressIndicator inflationIndicator;
    /// <summary>
    /// The touch window sets this in its constructor, but the desktop window only in
    /// ConfigureCommandWorld, so code in this class must expect null.
    /// </summary>
    public CommandWorld? commandWorld;
    public readonly BuffCard buff;
    public readonly Button perksButton;

    // The tutorial points at these.
    public required Widget corruptionBox;
    public readonly Widget corruptionIndicatorBox;
    public readonly Widget inflationBox;
    public readonly Widget govSupportBox;
    public readonly Button closeButton;

    /// <summary>Whether the window is closed and has finished fading out.</summary>
    public bool HasFadedOut => !IsOpen() && !IsFading();

    /// <summary>
    /// Keys that close the window or switch tabs are ignored during the tutorial. OnButtonOpen
    /// can't use this rule, because it needs the window to be closed, so it checks the tutorial
    /// itself.
    /// </summary>
    bool TakesKeys => IsOpen() && !Tutorial.IsActive;

    public virtual void ReloadGui()
    {
        var global = world.simulation;
        fundsFill.SetValue(global.dollar_currency, 0, FullFunds);
        proGovernment.SetValue(Figures.SupportLevel(global), 0, Figures.FullSupport);
        // A map without corruption shows an empty bar, whatever number the simulation holds.
        // Inflation follows the same rule.
        corruption.SetValue(techs.HasCorruption ? global.corruption_max : 0);
        inflationIndicator.SetValue(techs.HasInflation ? global.total_inflation : 0, 0, Figures.FullInflation);
        layout.Reload();
    }

    /// <summary>
    /// Runs on every opening and before every change of card, so that a preview does not stay on
    /// the bars after its card is left. The money bar is not given a preview here.
    /// </summary>
    public void ResetPreviewIndicators()
    {
        proGovernment.SetPreviewValue(0);
        corruption.SetPreviewValue(0);
        inflationIndicator.SetPreviewValue(0);
    }

    /// <summary>
    /// Writes or reads the chapter even without a headquarters scene, so that the rest of the save is read correctly.
    /// </summary>
    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        // Both branches have to cover the same stretch of the save, or whatever is read after it
        // would start at the wrong place.
        if (commandWorld != null)
            context.Serialize(commandWorld);
        else
            CommandWorld.SerializeProgress(context, 0);
    }

    public virtual void OnWillShow(Fader fader)
    {
        SoundController.Click();
        // During the tutorial, the touch zones let the pointer through. Entries of the array can
        // be null.
        if (Tutorial.IsActive)
            foreach (var zone in touchZones)
                zone?.CatchesPointer = false;
        ResetPreviewIndicators();
        ReloadGui();
        tabOverview.Select();
        layout.Reload();
        StartLessonWhileOpening();
    }

    public virtual void OnWillHide(Fader fader)
    {
        gameView.helper.Play("GameViewShowForUI");
        techs.miniview?.OnHide();
        gameView.decisionWindow.Reload();
    }

    /// <summary>
    /// This hides a member of the same name in Window, so a call through a variable of type Window
    /// does not arrive here. It runs because WhenCreated subscribes it to the fader.
    /// </summary>
    public new virtual void OnDidShow(Fader fader)
    {
        gameView.helper.Play("GameViewHideForUI");
        StartLessonOnceOpen();
    }

    /// <summary>
    /// Asks the tutorial about the military tab, so both tabs are allowed or refused together.
    /// </summary>
    public virtual void SwitchMultiplayerTechs() => SwitchTechs(Tutorial.UIFeature.MilitaryTab, TabKind.Multiplayer);

    public virtual void SwitchMilitaryTechs() => SwitchTechs(Tutorial.UIFeature.MilitaryTab, TabKind.Military);

    public virtual void SwitchCivilianTechs() => SwitchTechs(Tutorial.UIFeature.CivilianTab, TabKind.Civilian);

    public virtual void SwitchGovernmentTechs() => SwitchTechs(Tutorial.UIFeature.GovernmentTab, TabKind.Government);

    public virtual void SwitchOverview()
    {
        ResetPreviewIndicators();
        layout.Switch(OverviewCard);
        // One answer decides both the perks panel and its button, so they appear and disappear
        // together.
        bool hasPerks = buff.ShouldShowPerks();
        buff.SetState(hasPerks);
        perksButton.Active = hasPerks;
    }

    /// <summary>Opens the window with an initiative selected.</summary>
    public void OpenAt(Tech tech)
    {
        OpenWithSound();
        // Any classification without a case of its own opens the government tab, so a new kind of
        // tab needs a case here.
        var tab = tech.tab_classification switch
        {
            TabKind.Civilian => tabCivilian,
            TabKind.Military => tabMilitary,
            TabKind.Multiplayer => tabMultiplayer,
            _ => tabGovernment,
        };
        // OnWillShow selects the overview tab, so the initiative's tab is selected only after the
        // call that opens the window.
        tab.Select();
        // When the window opens for the first time, the tiles are only created in the next frame.
        techs.After(0, () => techs.OnSelect(techs.GetHexTileByTech(tech.ident), playSound: false));
    }

    public bool OnButtonOpen(ButtonEvents.Key key)
    {
        bool isBusy =
            GlobalState.IsActiveAbility.IsRetained || gameView.gameOverWindow.IsOpen() || gameView.settings.Node.Active;
        // The window opens by key only when nothing else occupies the player, all headquarters are
        // placed and no other window is opening. Otherwise the method returns false and has
        // changed nothing.
        if (isBusy || IsOpen() || Tutorial.IsActive || !world.AreAllHQsPlaced() || !gameView.AmOnlyOneOpening(this))
            return false;
        gameView.WindowCleanUp();
        OpenWithSound();
        return true;
    }

    public bool OnButtonClose(ButtonEvents.Key key)
    {
        if (!TakesKeys)
            return false;
        CloseWithSound();
        return true;
    }

    public bool OnButtonOverview(ButtonEvents.Key key) => SwitchByKey(tabOverview, SwitchOverview);

    public bool OnButtonSwitchGov(ButtonEvents.Key key) => SwitchByKey(tabGovernment, SwitchGovernmentTechs);

    public bool OnButtonSwitchCivilian(ButtonEvents.Key key) => SwitchByKey(tabCivilian, SwitchCivilianTechs);

    public virtual bool OnButtonSwitchMilitary(ButtonEvents.Key key) => SwitchByKey(tabMilitary, SwitchMilitaryTechs);

    /// <summary>
    /// An inactive tab also switches off its key, so the key does nothing until the tab has been
    /// activated.
    /// </summary>
    public bool OnButtonSwitchMultiplayer(ButtonEvents.Key key) =>
        tabMultiplayer.Active && SwitchByKey(tabMultiplayer, SwitchMultiplayerTechs);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        layout.Add(OverviewCard, overview);
        layout.Add(TechsCard, techs);
        // These methods are virtual, so the fader calls the overrides of the front ends, which in
        // turn call the versions here.
        fader.OnWillShow += OnWillShow;
        fader.OnDidShow += OnDidShow;
        fader.OnWillHide += OnWillHide;
        SetOptions(
            autopause: true,
            hideui: true,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: true,
            disableCamera: true
        );
    }

    bool SwitchByKey(Tab tab, Action show)
    {
        if (!TakesKeys)
            return false;
        tab.Select();
        show();
        return true;
    }

    void SwitchTechs(Tutorial.UIFeature feature, TabKind tab)
    {
        // Returns before anything changes, so a refused tab leaves the card, the previews and the
        // selection as they were.
        if (!tutorial.CanUse(feature))
            return;
        if (world.launchdata.isChallengeCampaign)
        {
            buff.SetState(false);
            perksButton.Active = false;
        }
        ResetPreviewIndicators();
        // The shared card is refilled and its old selection cleared before it is shown, so that
        // the previous tab's tree does not appear first.
        techs.LoadTaxonomy(tab);
        techs.DeselectHex();
        layout.Switch(TechsCard);
        if (tab == TabKind.Government)
            IntroduceGovernmentTab();
    }
}
