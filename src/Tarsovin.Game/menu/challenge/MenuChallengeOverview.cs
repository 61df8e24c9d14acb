/*
 * Fills its widgets from the selected launch data each time it is about to appear, so a challenge
 * must have been selected before. The subclasses choose the kind of perk panel, build the layout
 * and set the map picture and the difficulty. Their StartGame leads to CountGameAndStart, which
 * raises the counts of started games, saves them, hands the launch data to the menu and moves on
 * to the preloader.
 */
namespace vantor.menu;

/// <summary>Shows the details of the chosen challenge and starts it.</summary>
public abstract class MenuChallengeOverview(DoZOR doZOR, Func<ChallengeModePerkInfoPanel> newPanel) : MenuScreen(doZOR)
{
    public readonly Image governerIcon = CampaignLook.RegionPicture().Size(Theme.DesktopOrTouch(112, 144));
    public readonly Image levelPreview = CampaignLook.RegionPicture().Fill();
    public readonly Label operationNameText = Theme.Title();
    /// <summary>
    /// There is one place for each staff category. Advisers beyond that number would not be shown.
    /// </summary>
    public readonly AdviserIcon[] adviserIcons =
    [
        .. Staff.Categories.Select(_ => new AdviserIcon(Theme.DesktopOrTouch(72, 104))),
    ];
    public readonly ChallengeModePerkPanelParent mapFeatureInfoPanels = new(5, newPanel);
    public readonly ChallengeModePerkPanelParent playerPerkInfoPanels = new(3, newPanel);
    public readonly ChallengeModePerkPanelParent rebelPerkInfoPanels = new(3, newPanel);
    public readonly Label mapControlPlayer = Theme.Figure();
    public readonly Label mapControlRebel = Theme.Figure();

    protected readonly Label regionName = Theme.Heading();
    protected readonly Label governorName = Theme.Subheading();
    protected readonly Label noAdvisers = Theme.Text("None").Muted().Italic();

    /// <summary>
    /// Asks the manager on each use, so it follows the current selection, and throws when nothing
    /// is selected.
    /// </summary>
    protected LaunchData Selected => doZOR.challengeManager.selectedChallengeLaunchData ?? throw Unset.Link();

    protected IEnumerable<Node> AdviserPlaces => [.. adviserIcons.Select(icon => icon.frame), noAdvisers];

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        var launch = Selected;
        operationNameText.Text = launch.operationName.ToUpperInvariant();
        regionName.Text = launch.GetActualRegionName();
        governorName.English = launch.partner?.title;
        governerIcon.Picture = launch.partner?.GetImage();
        levelPreview.Mirror(launch.flipMap);
        ConfigureAdviserIcons(launch);
        ShowPerks(mapFeatureInfoPanels, PerkType.MAP_MINOR, PerkType.MAP_MAJOR);
        ShowPerks(playerPerkInfoPanels, PerkType.PLAYER_MINOR, PerkType.PLAYER_MAJOR);
        ShowPerks(rebelPerkInfoPanels, PerkType.REBEL);
        ConfigureAdditionalInformation(launch);
        // Looking at this screen is enough to mark the perks as discovered; the game need not be
        // started. Perks of type NONE are left out. The save comes afterwards so that it includes
        // them.
        Campaign.AddDiscoveredPerks(launch.perks.FindAll(perk => perk.perktype != PerkType.NONE));
        settings.Save();
    }

    public virtual void ConfigureAdviserIcons(LaunchData launch)
    {
        var hired = Staff.All.Where(adviser => launch.staff.Contains(adviser)).ToList();
        // Places are filled from the start. With two advisers, icons 0 and 1 show them, and the
        // rest get null, which hides their frames.
        foreach (var (i, icon) in adviserIcons.Index())
            icon.Show(hired.ElementAtOrDefault(i));
        noAdvisers.Active = hired.Count == 0;
    }

    public virtual void ConfigureAdditionalInformation(LaunchData launch)
    {
        // A float keeps the division fractional: 3 of 12 zones gives 0.25, where whole numbers
        // would give 0. A missing challenge counts as no zones for either side.
        float zones = launch.meta.zone_count;
        mapControlPlayer.Text = Locale.Percent((launch.challenge?.initialPlayerZonesControlled ?? 0) / zones, 1);
        mapControlRebel.Text = Locale.Percent((launch.challenge?.initialEnemyZonesControlled ?? 0) / zones, 1);
    }

    public void GoBack() => doZOR.GoBackwardWithSound();

    public abstract void StartGame();

    protected void CountGameAndStart(MenuScreen preloader)
    {
        // Does nothing when the launch has no governor. In the same way, the loop below skips
        // ordinals that match no adviser.
        Selected.partner?.gamesStarted += 1;
        settings.cloud.games_started++;
        Session.games_started++;
        foreach (int ordinal in Selected.staff)
            Staff.FindByOrdinal(ordinal)?.gamesStarted += 1;
        // Saving waits until all the counts have been raised, so that one save covers them.
        settings.Save();
        // Set before the move, so that the launch data is in place when the preloader opens.
        doZOR.launcher = Selected;
        doZOR.GoForward(preloader);
    }

    /// <summary>A card with the region, the governor, the given widgets, and how much each side controls.</summary>
    protected Box Briefing(params IEnumerable<Node> below) =>
        Theme
            .Panel(
                regionName,
                Stack(levelPreview).Grow(),
                Row(governerIcon, Column(Theme.Text("Governor").Muted(), governorName).Gap(4).AlignMiddle().Grow())
                    .Gap(24)
            )
            .Containing(below)
            .Containing(CampaignLook.ZoneControl(mapControlPlayer, mapControlRebel))
            .Pad(24)
            .Gap(16);

    void ShowPerks(ChallengeModePerkPanelParent panels, params PerkType[] types)
    {
        // FindAll keeps the order of the launch data, so minor and major perks are not sorted
        // apart.
        var perks = Selected.perks.FindAll(perk => types.Contains(perk.perktype));
        panels.Configure(perks, Selected.challenge?.iconProcessor ?? new());
    }
}
