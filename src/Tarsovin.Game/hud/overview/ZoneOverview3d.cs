/*
 * Shows one zone with a drone camera picture, a graph of stability and support, its main concern,
 * and tags for the forces in it. Opening starts the camera and hiding stops it. ReloadGui takes
 * the zone from world.selected and passes it to the Show methods, which read its simulation and
 * tokens. SimulateQ0 repeats that as the game runs, so the Show methods must be cheap to repeat
 * and must not change the game's state. WhenCreated does the one-time setup of the graph, the two
 * concern layouts and the window options.
 */
namespace vantor.ui;

/// <summary>The desktop's zone window, with a live picture from a drone and the zone's recent history.</summary>
public partial class ZoneOverview3d : ZoneOverview
{
    /// <summary>
    /// The comparison is strict, so a strength of exactly 10 does not show the "Strong force" tag.
    /// </summary>
    const float HighInsurgentStrength = 10;

    static readonly string[] SecurityInitiatives =
    [
        "local_militia",
        "local_police_recruitment",
        "local_police_expansion",
    ];

    public readonly Line stability = new(
        min: 0,
        max: 1,
        thickness: 2,
        CustomColors.Graphs.stability,
        "Stability",
        fill: true
    );
    public readonly Line support = new(
        min: 0,
        max: Figures.FullLocalSupport,
        thickness: 2,
        CustomColors.Graphs.support,
        "Support Level"
    );
    public readonly CardLayout<ZoneOverview3d> priorityLayout;

    /// <summary>
    /// The cast throws if the window is used with a world that is not a WorldController3d.
    /// </summary>
    ZoneDroneCameraController droneCamera => ((WorldController3d)world).zoneDroneCamera;

    public override void Open()
    {
        // When opening is refused, the tokens must not be told of a window change, so this returns
        // before both calls.
        if (!CanOpen())
            return;
        base.Open();
        world.tokens.OnWindowChange(opening: true);
    }

    public override void Close()
    {
        base.Close();
        world.tokens.OnWindowChange(opening: false);
    }

    public override void OnWillShow(Fader fader)
    {
        base.OnWillShow(fader);
        // Where anti-aliasing is off, the computer is probably too slow for this effect too.
        droneCamGlitchEffect.Active = Display.AntiAliasing > 0;
        // A tutorial keeps the player on its zone by locking both buttons.
        nextButton.Interactable = previousButton.Interactable = world.launchdata.tutorialMode == Tutorial.Mode.None;
        // OnWillHide has the matching Deactivate, so the camera is switched on only around the
        // time the window is shown.
        droneCamera.Activate();
        droneView.Picture = droneCamera.picture;
        EnableRegionButtons();
    }

    public override void OnWillHide(Fader fader) => droneCamera.Deactivate();

    public override void SimulateQ0(WorldSimulation global, WorldController world)
    {
        // There is nothing to refresh until ReloadGui has found a selected zone.
        if (currentZone == null)
            return;
        EnableRegionButtons();
        ReloadGui();
    }

    public override void ReloadGui()
    {
        base.ReloadGui();
        currentZone = world.selected;
        // With no zone selected, the widgets below keep their last contents.
        if (currentZone is not { } zone)
            return;
        var local = zone.simulation;
        ShowHistory(zone);
        ShowConcern(zone);
        stabilityConsole.Active = local.full_intel;
        // The cast cuts off decimals instead of rounding, so a stability of 0.678 shows as 67%.
        stabilityValue.Text = Locale.Text("Stability: {0}%", (int)(local.stability * 100));
        droneCamera.UpdatePosition(zone);
        zoneIdent.Text = zone.DisplayName;
        populationLevelTitle.Text = Locale.Text(
            "Zone Population: {0}",
            Locale.Number((int)(local.gov_supporter + local.hostile_supporter + local.neutral_supporter))
        );
        ShowOwnForces(zone);
        ShowInsurgents(zone);
    }

    public override void ReloadYesIntel(ZoneController zone)
    {
        base.ReloadYesIntel(zone);
        var local = zone.simulation;
        textStabilityValue.Text = Locale.Text(
            "{0}: {1}",
            Locale.Text("Stability"),
            Figures.Stability(local.stability, 2)
        );
        populationPercent.Text = Locale.Percent(local.zone_pop_perc, 2);
        satisfaction.Text = Figures.LocalSupport(local.modified_gov_perception);
        satisfactionShare.Text = $"({Figures.LocalSupportShare(local.modified_gov_perception)})";
        // The panicLevel label holds the number of times the zone was overrun.
        panicLevel.Text = Locale.Number(local.times_overrun_by_rebels);
    }

    public override void PopulateProjects(ZoneController zone)
    {
        base.PopulateProjects(zone);
        // Decided after the base call, from the bundles as they then stand. One of the two widgets
        // is active, never both.
        yesNews.Active = bundles.Count > 0;
        noNews.Active = bundles.Count == 0;
    }

    public void OnPreviousZone()
    {
        ChangeZone(-1);
        SoundController.Click();
    }

    public void OnNextZone()
    {
        ChangeZone(1);
        SoundController.Clack();
    }

    public void OnStats()
    {
        // This window closes before the Region window opens, so the two do not overlap.
        Close();
        gameView.region.OpenWithStatsCard();
    }

    public void OnRegion()
    {
        Close();
        gameView.region.OpenWithDefault();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        stabilityGraph.Add(stability);
        stabilityGraph.Add(support);
        stabilityGraph.FillDirection(-1);
        stability.Format = value => Figures.Stability(value);
        (stability.English, support.English) = ("Stability", "Support Level");
        support.Unit = Unit.Percent;
        // Turns raw support into a fraction for the percent unit. Half of FullLocalSupport gives
        // 0.5, and anything above the full value is capped at 1.
        support.ToFigure = value => MathF.Min(1, value / Figures.FullLocalSupport);
        // A point's position in the line becomes an offset from today. With 10 points, the last
        // one has index 9 and gives 9 + 1 - 10 = 0, which is today, and index 0 gives 9 turns ago.
        stabilityGraph.dateOf = turn =>
            Locale.Date(world.simulator.GetDateFromNow((int)turn + 1 - stability.points.Count));
        priorityLayout.Add("yes", yesPriority);
        priorityLayout.Add("no", noPriority);
        SetOptions(
            autopause: true,
            hideui: true,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: false,
            disableCamera: true
        );
        // Without this subscription, the fader's hiding would not reach the method that stops the
        // drone camera.
        fader.OnWillHide += OnWillHide;
    }

    /// <summary>
    /// Both buttons lead to the Region window and stay locked until all headquarters are placed.
    /// SimulateQ0 calls this again, so they unlock while the window is open.
    /// </summary>
    void EnableRegionButtons() => commandButton.Interactable = statsButton.Interactable = world.AreAllHQsPlaced();

    void ShowHistory(ZoneController zone)
    {
        // Both lines are refilled from the replay data on each call. Clearing them first keeps out
        // the points of the zone or turn shown before.
        stability.Clear();
        support.Clear();
        stability.AddPoints(world.replaySystem.GetTurnData(ReplaySystem.TurnsKept, turn => turn.stability[zone.index]));
        support.AddPoints(
            world.replaySystem.GetTurnData(ReplaySystem.TurnsKept, turn => turn.modified_gov_perception[zone.index])
        );
        StatsCard.KeyItem.ShowAll(graphKey, stabilityGraph);
    }

    void ShowConcern(ZoneController zone)
    {
        priorityLayout.Switch(HasConcern(zone) ? "yes" : "no");
        // Returns before the code below reads active_priority, which only matters for a zone with
        // a concern.
        if (!HasConcern(zone))
            return;
        // A weight of 0.05 is printed as a percentage, while 0.004 gives the "less than 1%" text,
        // so a small loss is not shown as none.
        float weight = zone.simulation.priority_modifer;
        string concern = Locale.Text("Concern over lack of {0}", Locale.Text(zone.actions.active_priority.name));
        priorityStateSprite.SwitchState(ConcernState(zone));
        priorityText.Text = WithComingHelp(
            zone,
            weight > 0.01f
                ? Locale.Text("{0}\nLocal Support reduced by {1}", concern, Locale.Percent(weight))
                : Locale.Text("{0}\nLocal Support reduced by less than 1%", concern)
        );
    }

    // Takes the first soldier, because choosing a random one would use the game's random numbers whenever the window is
    // updated.
    void ShowOwnForces(ZoneController zone)
    {
        var soldier = zone.tokens.GetTokens<Soldier>().FirstOrDefault();
        // The headquarters takes precedence: a zone with both it and a fort shows the headquarters
        // look.
        bool hasHeadquarters = world.nexus.Exists() && world.nexus.zone == zone;
        iconFortsAndHQ.Node.Active = hasHeadquarters || zone.tokens.HasToken<Fort>();
        iconFortsAndHQ.SwitchState(hasHeadquarters ? "Headquarter" : "Fort");
        iconFortsAndHQ.Node.Need<Label>().English = hasHeadquarters ? "Headquarters" : "Garrison";
        iconDrone.Active = zone.simulation.has_surveillance;
        iconAirstrike.Active = world.vehicles.vehicles.OfType<FighterJet3d>().Any(jet => jet.zone == zone);
        iconSoldier.Node.Active = soldier != null;
        // Without a soldier this picks "soldier int", which is not seen because the tag was just
        // made inactive.
        iconSoldier.SwitchState(soldier is { nat_soldier: true } ? "soldier nat" : "soldier int");
        // Comparing with true makes a missing soldier count as having no tank. A depot counts only
        // once discovered, so the tag does not give away a hidden one.
        iconTank.Active =
            soldier?.HasAttachment(TechVariables.AttachmentType.Tank) == true
            || zone.tokens.HasToken<TankDepot>(depot => depot.discovered);
        // Goes from tech names to techs, then to their related actions, and looks for one that
        // this zone has completed. OfType drops names for which no tech was found. A single
        // completed action is enough.
        iconSecurityInitiative.Active = SecurityInitiatives
            .Select(ident => world.techs.Find(ident))
            .OfType<Tech>()
            .SelectMany(world.zoneactions.GetRelated)
            .Any(action => zone.actions.completed.Contains(action.index));
    }

    void ShowInsurgents(ZoneController zone)
    {
        var local = zone.simulation;
        iconRebels.Active = local.rebels_present;
        // Only a discovered base counts, so the tag does not reveal one the player has yet to
        // find.
        iconRebelCamp.Active = zone.tokens.HasToken<RebelBase>(camp => camp.discovered);
        iconRebelStrength.Active = local.rebel_strength > HighInsurgentStrength;
        iconRebelTerritory.Active = local.zone_rebel_control;
        // Fighting counts whichever side won: the zone was overrun, or a fight there was won.
        iconPreviousAttacks.Active = local.times_overrun_by_rebels > 0 || local.fights_won > 0;
    }
}
