/*
 * Holds what the region windows of both front ends share: the named cards, the simulation step,
 * and the rules for opening and closing by key. Subclasses decide which card an opening starts on,
 * through the abstract Open methods, and add their own overview card to layout. Setup completes
 * the list of reputation causes before the simulation uses it, and SimulateQ0 then passes each
 * step to the bundles, the cards and the overview.
 */
namespace vantor.game;

/// <summary>The window about the whole region. Its cards show the map, statistics, security and reputation.</summary>
public abstract partial class RegionWindow : Window, ISimulateQ0, ISimulationSetup, Serializable
{
    public const string StatsCardName = "stats";
    public const string SecurityCardName = "security";
    public const string AuthorityCardName = "authority";

    public readonly CardLayout<RegionWindow> layout;
    public required StatsCard stats;
    public required SecurityCard security;
    public required AuthorityCard authority;
    public required WorldOverview worldOverview;

    protected RegionWindow() => layout = new CardLayout<RegionWindow>(this);

    bool CanOpenByKey =>
        GlobalState.IsActiveAbility.Available()
        && !gameView.settings.Node.IsLive
        && !Tutorial.IsActive
        && world.AreAllHQsPlaced()
        && gameView.AmOnlyOneOpening(this);

    public abstract void OpenWithStatsCard();

    public abstract void OpenWithDefault();

    public abstract void OpenForPeaceTalks();

    public virtual void SwitchStats() => layout.Switch(StatsCardName);

    public virtual void SwitchAuthority() => layout.Switch(AuthorityCardName);

    public virtual void SwitchSecurity() => layout.Switch(SecurityCardName);

    public override bool CanOpen() => world.tutorial.CanUse(Tutorial.UIFeature.StabilityBar);

    // The overview in this window is itself a window. Close it too, or it would count as open for ever.
    public override void CloseActions()
    {
        base.CloseActions();
        if (worldOverview.IsOpen() || worldOverview.IsFading())
            worldOverview.Close();
    }

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        // Multiplayer causes are added before the statistics card is set up, so that card finds
        // the full list if it looks.
        if (world.launchdata.isMultiplayer)
            AddMultiplayerBundles();
        stats.Setup(global, world, phase);
    }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        // Bundles come before the cards and PlotLosses, which reads lastValue from each loss
        // bundle. Moving PlotLosses ahead of this loop would plot values from before this step.
        foreach (var bundle in bundles)
            bundle.SimulateQ0(global, world);
        authority.SimulateQ0(global, world);
        worldOverview.SimulateQ0(global, world);
        stats.SimulateQ0(global, world);
        PlotLosses(global.gameturn);
    }

    public bool OnButtonOpen(ButtonEvents.Key key)
    {
        // The game-over window blocks this key but not the one for statistics, which can still be
        // opened after the end of the game.
        if (gameView.gameOverWindow.IsOpen() || !CanOpenByKey)
            return false;
        // If this window was open, it showed the statistics, because OnButtonClose handles the key on the other cards.
        if (CloseMainWindow())
            OpenWithDefault();
        else
            OpenWithSound();
        return true;
    }

    public bool OnButtonOpenStats(ButtonEvents.Key key)
    {
        if (!CanOpenByKey)
            return false;
        // Whichever main window is open is closed first, and the result is ignored because the
        // statistics are opened in either case.
        CloseMainWindow();
        OpenWithStatsCard();
        return true;
    }

    /// <summary>
    /// This and OnButtonCloseStats divide the cards between two keys: each closes the window only
    /// from its own side. On the statistics card this one returns false, which leaves OnButtonOpen
    /// to switch to the default card.
    /// </summary>
    public bool OnButtonClose(ButtonEvents.Key key) => !stats.Node.IsLive && CloseByKey();

    public bool OnButtonCloseStats(ButtonEvents.Key key) => stats.Node.IsLive && CloseByKey();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Translates the loss lines' names in place, once, when the window is created.
        foreach (var bundle in bundles.Where(bundle => bundle.indicatesLoss))
            bundle.line.ident = Locale.Text(bundle.line.ident);
        layout.Add(StatsCardName, stats);
        layout.Add(SecurityCardName, security);
        layout.Add(AuthorityCardName, authority);
    }

    /// <summary>Closes the open main window. Returns whether that was this one.</summary>
    bool CloseMainWindow()
    {
        // Must be read before the clean-up, which closes the window and would make the answer
        // false.
        bool wasOpen = IsOpen();
        gameView.WindowCleanUp();
        return wasOpen;
    }

    bool CloseByKey()
    {
        if (!IsOpen() || !world.nexus.Exists() || Tutorial.IsActive)
            return false;
        CloseWithSound();
        return true;
    }
}
