/*
 * Fills the three lists of lifetime statistics: all games, campaign and maps. InitStats empties
 * the lists, adds the rows with small factory methods and registers each list under its display
 * mode. Counts and sums are given as delegates that read the saved figures when called, while
 * governors, advisers and perks are looked up as the rows are made. InitStats must therefore run
 * again to bring the grids up to date.
 */
namespace vantor.game;

public partial class MenuHighScoreStats3d
{
    /// <summary>
    /// Looked up on every access, so the delegates below follow along if the settings object is
    /// replaced.
    /// </summary>
    static CloudSettings Cloud => App.sharedSettings.cloud;

    /// <summary>
    /// The height of one line of cells, passed to each grid bundle.
    /// </summary>
    static float CellHeight => ListStatItem.CellSize.Y;

    public void InitStats()
    {
        // Without clearing, a second call would add every row again.
        mainStats.Clear();
        campaignStats.Clear();
        mapStats.Clear();
        // The grid rows below take columnCount at the moment they are made, so it has to be up to
        // date by then.
        RefreshOffsets();

        // The null map makes the governors' cells count games over all maps. The last row sorts
        // the advisers by ordinal, whereas the favourites keep the order they arrive in.
        mainStats.AddRange(
            Governors(isCampaign: false, map: null),
            Advisers("Favourite Staff", Staff.MostUsedStaffPerCategory()),
            Count("Games Won", () => Cloud.games_won),
            Money("Total Money Spent", () => Cloud.total_money_spent),
            Count("Total Turns Played", () => Cloud.turns_played),
            Count("Peace Deals Signed", () => Cloud.peace_deals_total),
            Count("Zones Stabilised", () => Cloud.zones_stabilised),
            Count("Service Initiatives Rolled Out", () => Cloud.service_initiatives_rolled_out),
            Count("Job Initiatives Rolled Out", () => Cloud.job_initiatives_rolled_out),
            Count("Roads Built", () => Cloud.roads_built),
            Count("Elections Held", () => Cloud.elections_held),
            Count("Anti-Corruption Teams Formed", () => Cloud.anti_corruption_team_count),
            Count("Decisions Responded To", () => Cloud.decisions_made),
            Count("Soldier Units Deployed", () => Cloud.soldiers_deployed),
            Count("Garrisons Built", () => Cloud.garrisons_built),
            Count("Total Insurgents Killed", () => Cloud.insurgents_killed),
            Count("Airstrikes Called In", () => Cloud.airstrikes_called),
            Count("Insurgent Camps Destroyed", () => Cloud.insurgent_camps_destroyed),
            Count("Standard Challenges Completed", () => Cloud.challenges_won_normal),
            Count("Brutal Challenges Completed", () => Cloud.challenges_won_brutal),
            Advisers("Advisors Unlocked", [.. Staff.All.OrderBy(adviser => adviser.ordinal)])
        );
        // The campaign flag makes the governors' cells show campaign games and no shield. Perks
        // are split into three rows by type, and the "significantconcern" family is cut to one
        // perk so that its variants do not fill the grid.
        campaignStats.AddRange(
            Governors(isCampaign: true, map: null),
            Count("Campaigns Won", () => Cloud.campaigns_won),
            Money("Total Money Spent", () => Cloud.total_campaign_money_spent),
            Count("Best Campaign Time", () => Cloud.best_campaign_time),
            Count("Campaign Regions Stabilised", () => Cloud.campaign_regions_stabilised),
            Count("Refugee Groups Accepted", () => Cloud.refugee_groups_accepted),
            Count("Aid Programs Accepted", () => Cloud.aid_programs_accepted),
            Count("Insurgents Run Over by Tanks", () => Cloud.insurgents_run_over_by_tanks),
            Money("Money Lost to 'Creative Accountants'", () => Cloud.money_lost_to_accountants),
            Perks("Player Tactics Discovered", [PerkType.PLAYER_MAJOR, PerkType.PLAYER_MINOR]),
            Perks(
                "Map Features Discovered",
                [PerkType.MAP_MAJOR, PerkType.MAP_MINOR],
                narrowFamilies: ["significantconcern"]
            ),
            Perks("Insurgent Tactics Discovered", [PerkType.REBEL])
        );

        // Only the maps named here get a row, in this order, so a new map has to be added by hand.
        Launcher[] maps =
        [
            Launcher.FloodPlains,
            Launcher.Khost,
            Launcher.Herat,
            Launcher.Badghis,
            Launcher.Nangahar,
            Launcher.Asadabad,
            Launcher.AzureDam,
            Launcher.OpiumTrail,
        ];
        foreach (var map in maps)
            AddMapStats(map);

        // Assigning by key lets InitStats run again, where Add would throw on the second call. The
        // dictionary holds the lists themselves, so clearing a list also empties its entry.
        statDictionary[DisplayMode.All] = mainStats;
        statDictionary[DisplayMode.Campaign] = campaignStats;
        statDictionary[DisplayMode.Map] = mapStats;
    }

    /// <summary>
    /// Only appends, and relies on InitStats having emptied mapStats first.
    /// </summary>
    public void AddMapStats(Launcher map)
    {
        // These rows appear when the map is expanded. Passing the map limits the governors' counts
        // and shields to it, and each delegate keeps the map of its own call.
        StatBundle[] rows =
        [
            Governors(isCampaign: false, map),
            Count("Games Won", () => map.gamesWon),
            Count("Games Played", () => map.gamesStarted),
        ];
        // The Map type is what makes ListStatItemMap fill in its shields and inner rows. The rows
        // inside must have other types, because BuildRows skips nested maps.
        mapStats.Add(new MapStatBundle(map.region_name, map, ListStatItemMap.ClosedHeight, rows, StatBundle.Type.Map));
    }

    /// <summary>
    /// The figure is read and formatted when the bundle calls the delegate, not here, so a row can
    /// show a total that has changed since InitStats.
    /// </summary>
    static SimpleStatBundle Count(string title, Func<long> read) =>
        new(title, () => Locale.Number(read()), ListStatItem.Height, StatBundle.Type.Standard);

    static SimpleStatBundle Money(string title, Func<float> read) =>
        new(title, () => Locale.Money(read(), 0), ListStatItem.Height, StatBundle.Type.Standard);

    /// <summary>
    /// The flag and the map go both to the ordering and to the bundle, so the cells count the same
    /// kind of games as the order is based on.
    /// </summary>
    GovernorStatBundle Governors(bool isCampaign, Launcher? map) =>
        new(
            "Favourite Governors",
            Partner.OrderedByHighestPlayed(isCampaign, map),
            CellHeight,
            columnCount,
            isCampaign,
            map,
            StatBundle.Type.GovernorGrid
        );

    /// <summary>
    /// Locked advisers are requested for both staff rows, so InitGridWithStaff adds a dimmed cell
    /// for them instead of leaving them out.
    /// </summary>
    StaffStatBundle Advisers(string title, List<Staff> staff) =>
        new(title, staff, CellHeight, columnCount, showLocked: true, StatBundle.Type.StaffGrid);

    /// <param name="narrowFamilies">Families of which only one perk is shown.</param>
    PerkStatBundle Perks(string title, List<PerkType> types, List<string>? narrowFamilies = null) =>
        new(
            title,
            Perk.GetPlayedPerks(sortByType: true, types, narrowFamilies),
            CellHeight,
            columnCount,
            iconProcessor,
            StatBundle.Type.PerkGrid
        );
}
