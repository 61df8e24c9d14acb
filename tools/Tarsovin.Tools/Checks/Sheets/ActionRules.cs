/*
 * Reports zone actions that name unknown things, that fit no zone or that change nothing, and zone
 * concerns that the sheet can't fully answer. Faults runs NameFaults and UseFaults on each row,
 * then adds what UnansweredConcerns finds across maps. Both UseFaults and UnansweredConcerns ask
 * CanStandIn whether a row suits a zone, and that method calls itself for the actions a row
 * requires. The baked zones in Maps are the shared background: they decide which tags exist and
 * where an action fits.
 */
using static Tarsovin.Tools.RuleSheets;
using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that each zone action can be built somewhere, and that every concern of every zone has an action.
/// </summary>
sealed class ActionRules(RuleSheets sheets)
{
    // A zone raises only the concern about its own kind of road.
    static readonly Dictionary<Sector, string> RoadOfConcern = new()
    {
        [Sector.Minor_roads] = "trail",
        [Sector.Main_roads] = "road",
        [Sector.Highway] = "tarmac",
    };

    /// <summary>
    /// Loaded once, when the type is first used, and shared by all instances, because the zones do
    /// not depend on the sheets being checked.
    /// </summary>
    static readonly (Launcher Map, BakedZone[] Zones)[] Maps =
    [
        .. Launcher.Everything.Select(map => (map, BakedMap.Load(map.ident).Zones)),
    ];

    /// <summary>
    /// Zones of the same kind on one map give the same text for a concern, so Distinct leaves one
    /// line of them.
    /// </summary>
    public IEnumerable<string> Faults() =>
        [
            .. RowFaults("action", sheets.Actions, row => row.ident, row => [.. NameFaults(row), .. UseFaults(row)]),
            .. UnansweredConcerns().Distinct(),
        ];

    /// <summary>
    /// A tag counts as known only if a zone of some map carries it. Distinct keeps a missing
    /// parent_tech that is also in techs_required from being reported twice.
    /// </summary>
    IEnumerable<string> NameFaults(ZoneAction row) =>
        [
            .. Unknown("initiative", row.techs_required.Append(row.parent_tech).Distinct(), sheets.HasInitiative),
            .. Unknown("action", [.. row.actions_required, .. row.actions_prohibited], sheets.HasAction),
            .. Unknown(
                "tag",
                [.. row.base_terrain_have_either, .. row.connection_have_either, .. Needed(row), .. Barred(row)],
                tag => Maps.Any(map => map.Zones.Any(zone => zone.Tags.Contains(tag)))
            ),
            .. UnknownPictures(row.tech_icon),
        ];

    IEnumerable<string> UseFaults(ZoneAction row)
    {
        if (!row.techs_required.Contains(row.parent_tech))
            yield return "does not require its parent_tech, and would be built for free";
        if (row.action_family == "" || row.build_family == "")
            yield return "needs an action_family and a build_family";
        // Looks at the zone alone, not at whether the required initiatives are on offer there;
        // UnansweredConcerns takes those into account.
        if (!Maps.Any(map => map.Zones.Any(zone => CanStandIn(row, zone))))
            yield return "suits no zone of any map";
        // Amounts are compared one by one and not summed, so +1 in one column and -1 in another
        // still count as a change.
        if (Effects(row).All(amount => amount == 0))
            yield return "changes nothing";
    }

    // Only what every governor can buy on the map counts, and a zone holds one action of a family.
    IEnumerable<string> UnansweredConcerns() =>
        from map in Maps
        let launches = Partner.All.Select(governor => new LaunchData(map.Map) { partner = governor }).ToList()
        let offered = sheets.Initiatives.FindAll(row => launches.All(launch => TechCard.IsOffered(row, launch)))
        let actions = sheets.Actions.FindAll(row => !row.techs_required.Except(offered.Select(it => it.ident)).Any())
        from zone in map.Zones
        from concern in Enum.GetValues<Sector>()
        where concern != Sector.None
        where !RoadOfConcern.TryGetValue(concern, out string? road) || zone.Tags.Contains(road)
        let answers = actions.Where(row => row.priority_type == concern && CanStandIn(row, zone))
        where answers.GroupBy(row => row.action_family).Sum(family => family.Max(row => row.priority_amount)) < 1
        select $"concern {concern}: has no full answer in a {zone.Kind} zone of {map.Map.ident}";

    // The depth limit ends the recursion if actions require each other.
    bool CanStandIn(ZoneAction row, BakedZone zone, int depth = 0)
    {
        // An empty list makes no demand. Otherwise one shared tag is enough.
        bool Either(string[] tags) => tags.Length == 0 || tags.Any(zone.Tags.Contains);
        // A required action must fit this same zone, with its own requirements, and an ident
        // without a row fails.
        bool CanGoFirst(string ident) =>
            sheets.Actions.Find(other => other.ident == ident) is { } first && CanStandIn(first, zone, depth + 1);

        var kind = (CoreZoneType)zone.Kind;
        // The depth is tested first, so that it stops the recursion before more calls are made.
        // With two rows that require each other, depths 0 and 1 pass and depth 2 fails, so neither
        // can stand. A chain without a loop has at most as many rows as the sheet and is never cut
        // short.
        return depth < sheets.Actions.Count
            && (row.core_zone_have_either.Length == 0 || row.core_zone_have_either.Contains(kind))
            && !row.core_zone_have_not.Contains(kind)
            && Either(row.base_terrain_have_either)
            && Either(row.connection_have_either)
            && Needed(row).All(zone.Tags.Contains)
            && !Barred(row).Any(zone.Tags.Contains)
            && row.actions_required.All(CanGoFirst);
    }

    /// <summary>
    /// NameFaults and CanStandIn both read this list and Barred, so a column added here is checked
    /// for unknown tags and for fit alike.
    /// </summary>
    static string[] Needed(ZoneAction row) => [.. row.terrain_detail_have_all, .. row.tag_have_all];

    static string[] Barred(ZoneAction row) =>
        [.. row.base_terrain_have_not, .. row.terrain_detail_have_not, .. row.connection_have_not, .. row.tag_have_not];

    /// <summary>
    /// The priority amount counts only if a concern is named. The other columns are found by their
    /// ending, so a new "_change" field joins by itself, but it must hold something that
    /// Convert.ToSingle accepts, or the check throws.
    /// </summary>
    static float[] Effects(ZoneAction row) =>
        [
            row.priority_type == Sector.None ? 0 : row.priority_amount,
            .. typeof(ZoneAction)
                .GetFields()
                .Where(column => column.Name.EndsWith("_change"))
                .Select(column => Convert.ToSingle(column.GetValue(row))),
        ];
}
