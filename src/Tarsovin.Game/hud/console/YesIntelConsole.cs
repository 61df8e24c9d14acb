/*
 * Fills a console page with a zone's status, stability, insecurity, supporters, terrain and road.
 * The constructor builds the layout and leaves three tooltips empty, because their texts depend on
 * the zone. ShowForZone copies the zone's current values into the widgets and must be called again
 * when they change. It gets the road's sprite from RoadState, which reduces the zone's best road
 * and tags to one of three states.
 */
namespace vantor.ui;

/// <summary>The console page for a zone on which the player has full intel.</summary>
public class YesIntelConsole : CenterConsole
{
    public readonly ProgressIndicator greenIndicator = HudKit.NamedBar("Stability", Theme.Stable);
    public readonly ProgressIndicator redIndicator = HudKit.NamedBar("Insecurity", Theme.Insurgent);
    public readonly Label textIndicator = Theme.Subheading();
    public readonly Label leftText = Theme.Figure().Color(Tone.Good);
    public readonly Label centerText = Theme.Figure();
    public readonly Label rightText = Theme.Figure().Color(Tone.Bad);
    public readonly StateSprite terrain = HudKit.TerrainIcons(Theme.Larger);
    /// <summary>
    /// These names are the states that RoadState returns, so change them together.
    /// </summary>
    public readonly StateSprite road = HudKit.RoadIcons(Theme.Larger, "Path", "Road", "Highways");
    public readonly StateSprite zoneStatus = HudKit.ThreatIcons(Theme.Largest);
    public readonly ToolTip roadToolTip;
    public readonly ToolTip terrainToolTip;
    public readonly ToolTip statusToolTip;
    public readonly ToolTip stabilityToolTip;

    // No layout has these widgets.
    public StateSprite? concern;
    public ToolTip? zoneConcernToolTip;
    public StateSprite? newsreaderBackground;
    public Label? zoneTextStatus;

    public YesIntelConsole()
    {
        // The column is kept in a variable because it is both the target of the stability tooltip
        // and a part of the row.
        var bars = Column(textIndicator, greenIndicator, redIndicator).Gap(2).AlignMiddle().Grow();
        (roadToolTip, terrainToolTip) = (HudKit.Tip(road, ""), HudKit.Tip(terrain, ""));
        statusToolTip = HudKit.Tip(zoneStatus, "");
        stabilityToolTip = HudKit.Tip(
            bars,
            "Supporters make a zone stable; Insurgents make it insecure. Click for details."
        );

        Row(
                zoneStatus,
                bars,
                Theme.Stat("Supporters", leftText).MinWidth(Theme.DesktopOrTouch(88, 160)),
                Theme.Stat("Neutral", centerText).MinWidth(Theme.DesktopOrTouch(88, 130)),
                Theme.Stat("Hostile", rightText).MinWidth(Theme.DesktopOrTouch(88, 130)),
                Theme.UprightDivider().Height(72),
                Column(terrain, road).Gap(8)
            )
            .Gap(12)
            .Pad(16, 8)
            .AlignMiddle()
            .Named("YesIntelConsole")
            .With(this);
    }

    public override void OnClick() => gameView.zoneOverview.OpenWithSound();

    public void ShowForZone(ZoneController zone)
    {
        var (local, dots) = (zone.simulation, world.dotsystem);
        // A missing zone is only logged. The method carries on, because everything it shows comes
        // from the zone's controller and simulation, not from the dot system.
        if (!dots.ZoneExistsAtIndex(zone.index))
            Log.Error(
                "Selected zone at index {0} does not exist in dot system. There are {1} zones. Map: {2}",
                zone.index,
                dots.NumZones(),
                world.launchdata.meta.ident
            );

        textIndicator.Text = Locale.Text("{0}: {1}", Locale.Text(local.real_zone_name), local.GetZoneStatus());
        // The casts cut off any fraction, so 1234.9 supporters would show as 1234.
        leftText.Text = Locale.Number((int)local.gov_supporter);
        centerText.Text = Locale.Number((int)local.neutral_supporter);
        rightText.Text = Locale.Number((int)local.hostile_supporter);
        consoleBackground.SwitchState("hollow");
        greenIndicator.SetValue(local.stability);
        // The red bar is what security lacks: a level of 0.8 gives 0.2. The green bar reads a
        // separate value, so the two need not add up to 1.
        redIndicator.SetValue(1 - local.security_level_perc);

        // The icon and the tooltip's text come from the same call, so they describe the same
        // status.
        var (_, icon, status) = local.GetDetailedZoneStatus();
        zoneStatus.SwitchState(icon);
        statusToolTip.SetText(status);
        terrain.SwitchState(zone.core_zone_type.ToString().ToLowerInvariant());
        terrainToolTip.SetText(Locale.Text(EnumStringifier.ToString(zone.core_zone_type)));
        road.SwitchState(RoadState(zone));
        roadToolTip.SetText(ZoneOverview.RoadName(zone));
    }

    /// <summary>
    /// The trail tag is tested before the road type, so a zone with that tag gives "Path" even if
    /// its best road is Tarmac. Without the tag, Tarmac gives "Highways" and other types give
    /// "Road". A zone with no best road logs a warning and also falls back to "Path", so there is
    /// always a state to show.
    /// </summary>
    static string RoadState(ZoneController zone)
    {
        if (zone.BestRoad == null)
            Log.Warning("Zone has not suitable road tag, thus the center console icon cannot be shown.");
        return zone.BestRoad == null || zone.tags.Contains("trail") ? "Path"
            : zone.BestRoad == RoadType.Tarmac ? "Highways"
            : "Road";
    }
}
