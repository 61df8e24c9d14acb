using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>
/// The desktop's Region window. Its first card shows the world overview, the stability over time, who controls which
/// zones, and the most frequent concerns.
/// </summary>
public partial class RegionWindow3d : RegionWindow
{
    public const string RegionCard = "region";

    const int ConcernsListed = 3;

    public readonly CardLayout<RegionWindow> priorityLayout;

    /// <summary>The card to show when the window opens next.</summary>
    public string defaultTab = RegionCard;

    /// <summary>
    /// After the end of the game, this window opens on the statistics. Its Region tab is then disabled, and its
    /// Operation button hidden.
    /// </summary>
    bool IsGameOver => gameView.gameOverWindow.IsOpen();

    public override void OpenWithStatsCard() => OpenOn(StatsCardName);

    public override void OpenWithDefault() => OpenOn(RegionCard);

    public override void OpenForPeaceTalks() => OpenOn(SecurityCardName);

    public void SwitchRegion()
    {
        if (!IsGameOver)
            ClickTo(RegionCard);
    }

    public override void SwitchStats() => ClickTo(StatsCardName);

    public override void SwitchSecurity() => ClickTo(SecurityCardName);

    public override void SwitchAuthority() => ClickTo(AuthorityCardName);

    public void OnCommand()
    {
        if (IsGameOver)
            return;
        Close();
        gameView.commandWindow.OpenWithSound();
    }

    public override void SimulateQ0(WorldSimulation global, WorldController world)
    {
        base.SimulateQ0(global, world);
        if (IsOpen())
            ReloadGUI();
    }

    public void ReloadGUI()
    {
        security.OnReload();
        authority.OnReload();
        worldOverview.ReloadGui();
        ReloadControlTable();
        ReloadPriorities();
    }

    public void ReloadControlTable()
    {
        var byControl = world.zones.ToLookup(
            zone =>
                zone.simulation.zone_rebel_control ? rebelZones
                : zone.simulation.zone_gov_control ? stableZones
                : unstableZones,
            zone => zone.DisplayName
        );
        foreach (var list in (ZoneNameList[])[stableZones, unstableZones, rebelZones])
            list.Show([.. byControl[list]]);
    }

    public void ReloadPriorities()
    {
        var commonest = world
            .zones.Where(zone => zone.actions.ShouldShowConcern())
            .CountBy(zone => zone.actions.active_priority.type)
            .OrderByDescending(concern => concern.Value)
            .Take(ConcernsListed)
            .ToList();

        priorityLayout.Switch(commonest.Count > 0 ? "yes" : "no");
        foreach (var (place, tile) in concernTiles.Index())
        {
            tile.Active = place < commonest.Count;
            if (tile.Active)
                ShowConcern(tile, commonest[place].Key, commonest[place].Value);
        }
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        layout.Add(RegionCard, regionLayout);
        fader.OnWillShow += OnWillShow;
        fader.OnWillHide += worldOverview.OnWillHide;

        stabilityGraph.Add(stats.stabilityProgress);
        stabilityGraph.Add(stats.stability);
        stabilityGraph.Add(stats.supportLevel);
        stabilityGraph.FillDirection(-1);

        priorityLayout.Add("yes", yesPriority);
        priorityLayout.Add("no", noPriority);
    }

    void OpenOn(string card)
    {
        defaultTab = card;
        OpenWithSound();
    }

    void OnWillShow(Fader fader)
    {
        // Where anti-aliasing is off, the computer is probably too slow for this effect too.
        droneCamGlitchEffect.Active = Display.AntiAliasing > 0;
        ShowCard(defaultTab);
        defaultTab = RegionCard;
        DescribeMap();
        ReloadGUI();
    }

    void DescribeMap()
    {
        var map = world.launchdata.meta;
        mapName.English = "{region}";
        mapDescription.English = world.simulation.HasMapFeatures ? map.description : map.DescriptionWithoutFeatures;
        mapDescription.Active = mapDescription.English != "";
    }

    void ClickTo(string card)
    {
        ShowCard(card);
        SoundController.Click();
    }

    void ShowCard(string card)
    {
        layout.Switch(card);
        foreach (var (name, tab) in tabs)
            tab.Selected = name == card;
        tabs[RegionCard].Interactable = commandButton.Active = !IsGameOver;

        // The overview is part of the region card, and cannot open while that card is hidden.
        if (card == RegionCard)
            worldOverview.Open();
    }

    void ShowConcern(ConcernTile tile, ZoneActionPriorityType type, int zones) =>
        tile.Show(type.ToString().ToLowerInvariant(), world.zones[0].actions.GetPriorityByType(type)?.name, zones);
}
