/*
 * Adds a new game to the counters of the player, the governor and the advisers, and sends the
 * chosen team to the analytics. Count and ReportTeam don't depend on each other; both read the
 * launch data and fall back to the default governor if none is chosen.
 */
namespace vantor.menu;

/// <summary>Records the start of a new game in the player's statistics, and reports the chosen team.</summary>
public static class GameStart
{
    public static void Count(LaunchData launch, bool isCampaign)
    {
        var governor = launch.partner ?? Partner.Default;
        App.sharedSettings.cloud.games_started++;
        governor.gamesStarted++;
        // A campaign game is not counted for the map, and a challenge raises neither the campaign
        // nor the map counters.
        if (isCampaign)
            governor.campaignGamesStarted++;
        else if (!launch.isChallenge)
        {
            launch.meta.gamesStarted++;
            governor.IncreaseStartedForLevel(launch.meta);
        }
        foreach (var adviser in AdvisersOf(launch))
            adviser.gamesStarted++;
    }

    public static void ReportTeam(LaunchData launch)
    {
        var (map, governor) = (launch.meta, launch.partner ?? Partner.Default);
        Analytics.Kibana(
            "partner",
            [
                map.ident,
                governor.ident,
                Word(map.NeedsPrime()),
                Word(map.IsPrime(governor)),
                Word(map.HasUnlockedNextLevel()),
            ]
        );
        Analytics.Kibana(
            "partner_suggested",
            [map.lastSuggestedPartner?.ident ?? "none", governor.ident, Word(map.lastSuggestedPartner == governor)]
        );
        foreach (var adviser in AdvisersOf(launch))
            Analytics.Kibana(
                $"staff_category_{Staff.FindCategory(adviser)}",
                [map.ident, governor.ident, adviser.name]
            );
    }

    /// <summary>
    /// Ordinals for which no adviser is found are dropped, so callers never meet null.
    /// </summary>
    static IEnumerable<Staff> AdvisersOf(LaunchData launch) => launch.staff.Select(Staff.FindByOrdinal).OfType<Staff>();

    static string Word(bool value) => value ? "true" : "false";
}
