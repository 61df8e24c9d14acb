/*
 * Shows the zone in world.selected and lets the player step to its neighbours. Opening the window
 * or changing the zone runs ReloadGui, which switches between two layouts by the zone's full_intel
 * and, if that is set, has ReloadYesIntel fill in the texts, bars, icons and the project list.
 * WhenCreated must have registered both layouts and the list's source before that. The key
 * handlers return whether they acted on the key.
 */
namespace vantor.ui;

/// <summary>The window about the selected zone. How much it shows depends on the player's intel.</summary>
public partial class ZoneOverview : BaseOverview, ISimulateQ0, IReloadGui
{
    public readonly CardLayout<ZoneOverview> layout;
    public required Node yesintel;
    public required Node nointel;
    public required FillImage intelEye;
    public required Image noIntelEye;
    public required ProgressIndicator greenIndicator;
    public required ProgressIndicator redIndicator;
    public required Label textIndicator;
    public required VantorButton infoButton;
    public required Label title;
    public required Label stabalizeNeeded;
    public required Label line1;
    public required Label line2;
    public required Label line3;
    public required StateSprite securityIcon;
    public required StateSprite roads;
    public required StateSprite terrain;
    public required StateSprite priorityStateSprite;
    public Label? roadName;
    public Label? terrainName;

    // The present layouts do not have these widgets.
    public Node? projectsroot;
    public Widget? projects;
    public Widget? rightBox;

    /// <summary>The last zone that was shown.</summary>
    public ZoneController? currentZone;

    /// <summary>
    /// Made here and not in the field's initialiser, which cannot use this.
    /// </summary>
    public ZoneOverview() => layout = new(this);

    bool AcceptsKeys => IsOpen() && world.nexus.Exists() && !Tutorial.IsActive;

    public static string RoadName(ZoneController zone) =>
        Locale.Text(ByRoad(zone, Locale.T("Minor Roads"), Locale.T("Main Roads"), Locale.T("Highways")));

    /// <summary>
    /// Checks for a selected zone, because this is also called by a click on the bottom bar, which can still show a
    /// zone that is no longer selected.
    /// </summary>
    public override bool CanOpen() => world.selected != null;

    public override void OnWillShow(Fader fader) => ReloadGui();

    public override void OnWillHide(Fader fader) { }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world) { }

    public virtual void ReloadGui()
    {
        // Without a selection the widgets and currentZone keep what they had.
        if (world.selected is not { } zone)
        {
            Log.Warning("opening ZoneOverview without selecting a zone");
            return;
        }
        currentZone = zone;
        // One value drives it all. The info button is hidden here because it sits in the header,
        // outside the two layouts, where switching them would not reach it.
        bool isKnown = infoButton.Active = terrain.Node.Active = roads.Node.Active = zone.simulation.full_intel;
        layout.Switch(isKnown ? "yesintel" : "nointel");
        if (isKnown)
            ReloadYesIntel(zone);
        else
        {
            NoIntelConsole.StyleNoIntelEye(zone, intelEye, noIntelEye);
            title.Text = Locale.Text("Zone Overview: {0} Has No Intel", zone.DisplayName);
        }
    }

    public virtual void ReloadYesIntel(ZoneController zone)
    {
        var local = zone.simulation;
        roads.SwitchState(ByRoad(zone, "remote", "road", "highways"));
        roadName?.Text = RoadName(zone);
        terrain.SwitchState(zone.core_zone_type.ToString().ToLowerInvariant());
        terrainName?.Text = Locale.Text(EnumStringifier.ToString(zone.core_zone_type));
        PopulateProjects(zone);
        // The casts cut off the fraction, so 12.9 supporters count as 12.
        UpdatePopulationSupport((int)local.gov_supporter, (int)local.hostile_supporter, (int)local.neutral_supporter);

        string status = textIndicator.Text = local.GetZoneStatus();
        title.Text = Locale.Text("Zone Overview: {0} is {1}", zone.DisplayName, status);
        greenIndicator.SetValue(local.stability);
        // Security is turned round into insecurity: a level of 0.7 fills 0.3 of the bar.
        redIndicator.SetValue(1 - local.security_level_perc);
        // The present layouts do not have this label.
        redIndicator
            .valueLabel
            ?.Text = Locale.Text(redIndicator.format, MathF.Min(local.stability, local.security_level_perc));
        stabalizeNeeded.Text = WhatItTakesToStabilise(local);
        ShowThreat(local);
    }

    /// <summary>Selects the next (+1) or the previous (-1) zone in alphabetical order.</summary>
    public void ChangeZone(int dir)
    {
        // Ordinal order does not depend on the system's culture, so stepping visits the zones in
        // the same order everywhere.
        var byName = world.zones.OrderBy(zone => zone.simulation.real_zone_name, StringComparer.Ordinal).ToList();
        // FindIndex gives -1 if nothing is selected; the step then starts from the first zone.
        int index = Math.Max(0, byName.FindIndex(zone => zone == world.selected));
        // Adding Count keeps the index from going below zero: with 5 zones, a step of -1 from
        // index 0 gives 4, the last one, and +1 from index 4 gives 0.
        world.SetZoneSelected(byName[(index + dir + byName.Count) % byName.Count]);
        ReloadGui();
    }

    public bool OnButtonOpen(ButtonEvents.Key key)
    {
        // Any one of these is enough to leave the window closed. The tests come before
        // WindowCleanUp, so a refused key does not get as far as that call.
        if (
            GlobalState.IsActiveAbility.IsRetained
            || gameView.gameOverWindow.IsOpen()
            || world.selected == null
            || IsOpen()
            || gameView.settings.Node.IsLive
            || Tutorial.IsActive
            || !world.AreAllHQsPlaced()
            || !gameView.AmOnlyOneOpening(this)
        )
            return false;
        gameView.WindowCleanUp();
        OpenWithSound();
        return true;
    }

    public bool OnButtonClose(ButtonEvents.Key key)
    {
        if (!AcceptsKeys)
            return false;
        world.tokens.OnWindowChange(opening: false);
        CloseWithSound();
        return true;
    }

    public bool OnKeyNext(ButtonEvents.Key key) => StepByKey(1);

    public bool OnKeyPrevious(ButtonEvents.Key key) => StepByKey(-1);

    /// <summary>Shows a few sentences about the selected zone.</summary>
    public void GoInfoButton()
    {
        SoundController.Click();
        if (world.selected is { } zone)
            MenuPopup.Show(Node, Locale.Text("{0} info", zone.DisplayName), KorlAlgorithm(zone), Locale.Text("Close"));
        else
            Log.Warning("Can't show zone info popup. No zone is selected.");
    }

    /// <summary>
    /// The names must be the ones ReloadGui passes to Switch. The window starts on the layout
    /// without intel until a zone is loaded, and the list asks this object for its number of rows
    /// and their views.
    /// </summary>
    protected override void WhenCreated()
    {
        base.WhenCreated();
        layout.Add("nointel", nointel);
        layout.Add("yesintel", yesintel);
        layout.Switch("nointel");
        scroller.Source = this;
    }

    bool StepByKey(int dir)
    {
        if (!AcceptsKeys || !gameView.AmOnlyOneOpening(this))
            return false;
        ChangeZone(dir);
        return true;
    }

    /// <summary>
    /// The icon from GetDetailedZoneStatus picks the lines. For "rebels" the first line gives the
    /// insurgents' strength, or ?? if rebel_hidden is set; other icons put the status there. For
    /// "gun" the second and third lines give the strengths of both sides; otherwise the second
    /// shows security and the third is hidden.
    /// </summary>
    void ShowThreat(ZoneSimulate local)
    {
        var (_, icon, status) = local.GetDetailedZoneStatus();
        string insurgents = Locale.Text("Insurgents: {0:F0} strength", local.rebel_strength);
        securityIcon.SwitchState(icon);
        line1.Text =
            icon != "rebels" ? status
            : world.simulation.rebel_hidden ? Locale.Text("Insurgents: ??")
            : insurgents;

        bool isInCombat = icon == "gun";
        line2.Text = isInCombat
            ? insurgents
            : Locale.Text("{operation} security: {0}", Locale.Percent(local.security_level));
        line2.Active = true;
        line3.Active = isInCombat;
        if (isInCombat)
            line3.Text = Locale.Text("{operation}: {0:F0} strength", local.total_soldier_strength);
    }
}
