/*
 * Passes the game's events on to the desktop's figures and connects keys to the windows. Setup,
 * SimulateQ0, ReloadTexts and Serialize each combine the base view's work with that of gameHUD.
 * WhenCreated registers the keys for windows and tabs. The keys for a match are registered only
 * when matchHud is first read, which runs SetUpMatch once.
 */
namespace vantor.ui;

/// <summary>The root of the desktop's HUD. It also listens for the keys of the windows.</summary>
public partial class GameView3d : GameView
{
    public required GameHUD3d gameHUD;

    /// <summary>Created on first access, so only use it in a match.</summary>
    public MatchHud matchHud => field ??= SetUpMatch();

    public override void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        base.Setup(global, world, phase);
        // The HUD appears now. Refresh it, because a dialog may delay the first turn.
        if (phase == LoadPhase.NexusPlaced)
            gameHUD.ReloadGui();
    }

    public override void SimulateQ0(WorldSimulation global, WorldController world)
    {
        gameHUD.SimulateQ0(global, world);
        base.SimulateQ0(global, world);
    }

    protected override void ReloadTexts()
    {
        base.ReloadTexts();
        gameHUD.ReloadGui();
    }

    /// <summary>
    /// Closes at most one window per call. The player's own windows come first. If none of them is
    /// open, an open decision or event stays and also keeps the multiplayer overview from closing.
    /// </summary>
    public override void WindowCleanUp()
    {
        if (FirstOpen(region, newsPage, commandWindow, zoneOverview) is { } shown)
            shown.CloseWithSound();
        else if (FirstOpen(decisionWindow, eventPopup) == null)
            FirstOpen(multiplayerOverviewWindow)?.CloseWithSound();
    }

    /// <summary>
    /// Only fading counts here, not being open: while the command window fades, the region window
    /// gets false. The window that asks is left out, so its own fade does not block it.
    /// </summary>
    public override bool AmOnlyOneOpening(Window window) =>
        new Window[] { region, commandWindow, zoneOverview }.All(other => other == window || !other.IsFading());

    /// <summary>
    /// Returns true only if the chat received the key. The multiplayer overview may be null, so the
    /// check skips null entries.
    /// </summary>
    public bool OnChatButton(ButtonEvents.Key key)
    {
        Window?[] windows =
        [
            region,
            commandWindow,
            multiplayerOverviewWindow,
            settings,
            zoneOverview,
            newsPage,
            decisionWindow,
            eventPopup,
        ];
        // A window that is just opening would cover the chat.
        if (windows.Any(window => window != null && (window.IsOpen() || window.IsFading())))
            return false;
        matchHud.chat.HandleChatButton();
        return true;
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        // Data of version V10 or older goes without the HUD's part. Saving and loading share this
        // method, so the order of the two calls must be the same for both.
        if (version > SerializationVersion.V10)
            gameHUD.Serialize(context, version, phase);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        ListenForWindowKeys();
        ListenForTabKeys();
        world.gameCamera.SetupButtonEvents(buttonEvents);
        Interface.WidthOrHeight = VantorResolution.ScalingFromCurrent();
    }

    /// <summary>
    /// The new HUD is not yet in the property's field while this runs. Use the local variable here,
    /// because reading matchHud would start the setup again.
    /// </summary>
    MatchHud SetUpMatch()
    {
        var hud = new MatchHud(this);
        Listen(ButtonEvent.multiplayer_window, hud.overviewWindow.OnHotkeyPressed);
        Listen(ButtonEvent.back_button, hud.overviewWindow.OnCancelPressed);
        Listen(ButtonEvent.chat_interact, OnChatButton);
        // This tab belongs to the command window, but its key is registered here so that it works
        // only once a match HUD exists.
        Listen(ButtonEvent.tab_multi, commandWindow.OnButtonSwitchMultiplayer);
        return hud;
    }

    /// <summary>
    /// Window keys have one handler to open and one to close. The statistics key has its own pair
    /// on the region window. The keys for the next and previous zone need only one handler.
    /// </summary>
    void ListenForWindowKeys()
    {
        Listen(ButtonEvent.command_window, commandWindow.OnButtonOpen, commandWindow.OnButtonClose);
        Listen(ButtonEvent.region_window, region.OnButtonOpen, region.OnButtonClose);
        Listen(ButtonEvent.stats_window, region.OnButtonOpenStats, region.OnButtonCloseStats);
        Listen(ButtonEvent.zone_overview, zoneOverview.OnButtonOpen, zoneOverview.OnButtonClose);
        Listen(ButtonEvent.next_zone, zoneOverview.OnKeyNext);
        Listen(ButtonEvent.previous_zone, zoneOverview.OnKeyPrevious);
    }

    void ListenForTabKeys()
    {
        Listen(ButtonEvent.tab_civ, commandWindow.OnButtonSwitchCivilian);
        Listen(ButtonEvent.tab_gov, commandWindow.OnButtonSwitchGov);
        Listen(ButtonEvent.tab_milit, commandWindow.OnButtonSwitchMilitary);
        Listen(ButtonEvent.tab_overview, commandWindow.OnButtonOverview);

        // The tab handlers are on the desktop's map, so the cast throws if the region window holds
        // another kind of overview.
        var map = (WorldOverview3d)region.worldOverview;
        Listen(ButtonEvent.tab_stability, map.OnButtonStability);
        Listen(ButtonEvent.tab_population_support, map.OnButtonPopulationSupport);
        Listen(ButtonEvent.tab_security, map.OnButtonSecurity);
        Listen(ButtonEvent.tab_terrain, map.OnButtonTerrain);
        Listen(ButtonEvent.tab_road, map.OnButtonRoad);
        Listen(ButtonEvent.tab_accessibility, map.OnButtonAccessibility);
        Listen(ButtonEvent.tab_population_level, map.OnButtonPopulationLevel);
    }
}
