/*
 * Writes a map's zones as a CSV sheet, and collects the idents from the sheets of the regions.
 * Write pairs the source's zones with the baked ones by index, so both must list them in the same
 * order. For each zone it counts the hexes, takes a share of the people and lets Row turn kind,
 * threat, tags and roads into cells. Idents keeps what it read first, so a sheet that changes
 * later in the same process goes unnoticed.
 */
namespace Tarsovin.Tools;

/// <summary>The sheet of each zone's starting numbers, worked out from the map's source and its baked layout.</summary>
public static class ZoneSheet
{
    /// <summary>
    /// Must stay in the order of the cells in Row, since only the position ties a value to its
    /// heading.
    /// </summary>
    static readonly string[] Columns =
    [
        "ident",
        "real_zone_name",
        "tags",
        "base_terrain",
        "initial_population",
        "gov_support_perc",
        "hostile_support_perc",
        "taliban_bias",
        "road_assessment",
        "num_hexes",
        "attack_priority_starting_mod",
        "has_militairy_hq",
        "security_level",
    ];

    /// <summary>The idents of the zones of all regions that a scenario can prescribe.</summary>
    public static HashSet<string> Idents =>
        field ??= [
            // The first option is "Any Region".
            .. from region in new com.vantorstudios.foundation.sources.Map().GetDataOptions().Skip(1)
            from row in EditableSheet.Read(FileOf($"{region.GetIdent()}".ToLowerInvariant())).Rows
            select row["ident"],
        ];

    public static string FileOf(string name) => AssetFolder.File($"generated/world - zone data - {name}.csv");

    public static string Write(MapSource source, BakedMap map)
    {
        int[] people = People(source, map);
        var rows = source.Zones.Select((site, zone) => Row(site, map.Zones[zone], people[zone], Hexes(map, zone)));
        return string.Concat(rows.Prepend(Columns).Select(row => string.Join(",", row.Select(Quote)) + "\n"));
    }

    public static int Hexes(BakedMap map, int zone) =>
        map.Lattice.Cells.Count(cell => cell.Zone == zone && cell.IsInsideZone);

    /// <summary>Distributes the map's people among its zones, in multiples of 50.</summary>
    public static int[] People(MapSource source, BakedMap map)
    {
        // The square root dampens size: with equal crowds, a zone of 400 hexes gets twice the
        // people of one with 100, not four times.
        double[] shares = [.. source.Zones.Select((site, zone) => Crowd(site) * Math.Sqrt(Hexes(map, zone)))];
        // Each share is rounded by itself, so the sum can miss source.People: 1000 people in three
        // equal zones give 350 each, 1050 in all. A share below 25 people becomes 0.
        return [.. shares.Select(share => 50 * (int)Math.Round(source.People * share / shares.Sum() / 50))];
    }

    /// <summary>
    /// Min takes the road kind with the lowest enum value, so the order of that enum matters, and
    /// it throws for a zone without roads. The tags cell comes from the baked zone, while the City
    /// check reads the source.
    /// </summary>
    static object[] Row(ZoneSite site, BakedZone zone, int people, int hexes) =>
        [
            site.Ident,
            site.Name,
            string.Join(", ", zone.Tags),
            site.BaseTerrain,
            people,
            Support(site.Kind),
            Hostility(site.Threat),
            site.Threat,
            RoadAssessment(zone.Roads.Min(road => road.Kind)),
            hexes,
            site.Has(ZoneTags.City) ? 0.1 : 0,
            "false",
            0,
        ];

    /// <summary>
    /// Weighs a zone before its size counts. A rural town with farmland and a crowding of 1 gets 1
    /// * 1.5 * 1.2 = 1.8; City takes precedence if a zone has both City and Town.
    /// </summary>
    static double Crowd(ZoneSite zone)
    {
        double settlement =
            zone.Has(ZoneTags.City) ? 3.4
            : zone.Has(ZoneTags.Town) ? 1.5
            : 1;
        double kind = zone.Kind switch
        {
            BakedZoneKind.Urban => 1.4,
            BakedZoneKind.Rural => 1,
            _ => 0.45,
        };
        return kind * settlement * (zone.Has(ZoneTags.Farmland) ? 1.2 : 1) * zone.Crowding;
    }

    static double Support(BakedZoneKind kind) =>
        kind switch
        {
            BakedZoneKind.Urban => 0.0024,
            BakedZoneKind.Rural => 0.0012,
            _ => 0.0004,
        };

    /// <summary>The same formula as in <see cref="ZoneSimulate"/>, which uses it for custom scenarios.</summary>
    static double Hostility(double threat) => Math.Round((4 + 5 * threat + 1.125 * Math.Pow(threat, 3)) * 0.01015, 3);

    static double RoadAssessment(BakedRoadKind road) =>
        road switch
        {
            BakedRoadKind.Tarmac => 0.27,
            BakedRoadKind.Road => 0.16,
            _ => 0.08,
        };

    /// <summary>
    /// The invariant culture keeps a decimal point in numbers, and the quotes keep the commas
    /// between tags within one cell.
    /// </summary>
    static string Quote(object cell) => FormattableString.Invariant($"\"{cell}\"");
}
