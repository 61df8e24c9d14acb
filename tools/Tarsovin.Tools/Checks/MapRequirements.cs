/*
 * Turns expectations of a map into pairs of a test result and a text, and reports the texts whose
 * test failed. Faults first makes sure that the common zone names exist, then joins the needs of
 * every map with those of the map at hand, chosen by its name. The helpers at the end answer
 * questions about the map as a graph, with searches over zone indexes from MapRules. The lines
 * carry no map name, which MapCheck puts in front.
 */
namespace Tarsovin.Tools;

/// <summary>
/// Checks what the map table, the rules, the tutorials and the official scenarios expect of the game's own maps.
/// </summary>
public static class MapRequirements
{
    /// <summary>
    /// Keyed by map name and read without a fallback, so a map that has no entry here makes the
    /// check throw instead of reporting a fault. Adding or removing a zone means changing the
    /// number too.
    /// </summary>
    static readonly Dictionary<string, int> ZoneCounts = new()
    {
        ["floodplains"] = 25,
        ["khost"] = 27,
        ["herat"] = 28,
        ["badghis"] = 27,
        ["nangahar"] = 26,
        ["asadabad"] = 29,
        ["azuredam"] = 29,
        ["opium"] = 29,
        ["blackgold"] = 29,
        ["eruption"] = 26,
    };

    /// <summary>The rules name these zones, so every map has them.</summary>
    static readonly string[] Idents =
        "Alpha Apple Beta Charlie Delta Echo Foxtrot Golf India Juliet Kilo November Oscar Papa Quebec Romeo Sierra Tango Uniform Victor Whisky Xray".Split(
            ' '
        );

    /// <summary>Events look for each of these on any map.</summary>
    static readonly string[] Tags =
    [
        ZoneTags.Mountain,
        ZoneTags.Desert,
        ZoneTags.Farmland,
        ZoneTags.Forest,
        ZoneTags.Town,
        ZoneTags.City,
        ZoneTags.FortSuitable,
    ];

    public static IEnumerable<string> Faults(BakedMap map)
    {
        // Missing names are returned alone, because the later tests look zones up by name and use
        // the index directly. Without Delta, for example, IndexOf gives -1 and the tutorial tests
        // would throw.
        var missing = Idents
            .Except(map.Zones.Select(zone => zone.Ident))
            .Select(ident => $"needs a zone {ident}")
            .ToList();
        return missing.Count > 0
            ? missing
            : OfEveryMap(map).Concat(OfThisMap(map)).Where(need => !need.IsMet).Select(need => $"needs {need.What}");
    }

    static IEnumerable<(bool IsMet, string What)> OfEveryMap(BakedMap map) =>
        [
            (map.Zones.Length == ZoneCounts[map.Name], $"exactly {ZoneCounts[map.Name]} zones"),
            (map.Zones.DistinctBy(zone => zone.Kind).Count() == 3, "urban, rural and remote zones"),
            (Tagged(map, ZoneTags.ConvoyEntry) >= 2, $"two zones tagged {ZoneTags.ConvoyEntry}"),
            (
                map.Zones.Any(zone => zone.Kind != BakedZoneKind.Urban && zone.Tags.Contains("road")),
                "a road zone outside the cities"
            ),
            (map.Paths.Any(path => path.Use == BakedPathUse.Goats), "a path for goats"),
            .. Tags.Select(tag => (Tagged(map, tag) > 0, $"a zone tagged {tag}")),
        ];

    /// <summary>
    /// Maps that are not listed have no needs of their own. For the convoy, the route is zipped
    /// with itself shifted by one, so a route A, B, C is tested as A to B and B to C. The dam's
    /// place is the midpoint of its two ends, which must lie less than 100 from the lip of its
    /// zone.
    /// </summary>
    static IEnumerable<(bool IsMet, string What)> OfThisMap(BakedMap map) =>
        map.Name switch
        {
            "khost" =>
            [
                .. Tutorials(map),
                (IsOnlyWay(map, "Uniform", "Quebec", "Whisky"), "zone Quebec to be the only way between its cities"),
            ],
            "herat" => Convoy.RedRouteZones.Zip(
                Convoy.RedRouteZones.Skip(1),
                (from, to) => (IsOnlyRoad(map, from, to), $"one road, and no way round it, from zone {from} to {to}")
            ),
            "asadabad" => [(Tagged(map, ZoneTags.Mountain) >= 9, "nine mountain zones for its caves")],
            "azuredam" =>
            [
                (map.Project.IsDam && map.Waters.Any(water => water.IsFloodland), "a reservoir with a river below it"),
                (
                    Vector2.Distance(map.Zones[map.Project.Zone].Points.Lip, (map.Project.From + map.Project.To) / 2)
                        < 100,
                    $"zone {map.Zones[map.Project.Zone].Ident} beside the dam"
                ),
            ],
            "opium" =>
            [
                (
                    map.Zones.Count(zone => zone is { Kind: BakedZoneKind.Rural, IsByRiver: true }) >= 8,
                    "eight rural zones by the river"
                ),
                (
                    map.Zones.Any(zone => zone.IsOnEdge && !zone.Tags.Contains("trail")),
                    "a road or highway zone on its edge"
                ),
            ],
            "eruption" => [(Tagged(map, ZoneTags.Valley) > 0, "a valley zone")],
            _ => [],
        };

    /// <summary>
    /// Y grows to the north and X to the east, so a smaller Y means south or below. The pattern for
    /// Delta's neighbours compares order as well as names: LandNeighbours has to give Apple,
    /// Charlie and Echo in that order, with nothing between or after them.
    /// </summary>
    static IEnumerable<(bool IsMet, string What)> Tutorials(BakedMap map)
    {
        BakedZone Zone(string ident) => map.Zones[IndexOf(map, ident)];
        string[] ByLand(string ident) =>
            [.. MapRules.LandNeighbours(Zone(ident)).Select(zone => map.Zones[zone].Ident)];
        var delta = Zone("Delta");
        return
        [
            (
                ByLand("Delta") is ["Apple", "Charlie", "Echo"],
                $"zone Delta to border Apple, Charlie and Echo only, not {string.Join(", ", ByLand("Delta"))}"
            ),
            (
                delta.Neighbours.Any(link =>
                    link.Crossing == BakedCrossing.None && map.Zones[link.Zone].Centre.Y < delta.Centre.Y
                ),
                "a river south of zone Delta"
            ),
            (
                delta.Tags.Contains(ZoneTags.Forest) || delta.Tags.Contains(ZoneTags.Mountain),
                "difficult terrain in zone Delta"
            ),
            (
                Zone("Charlie").Centre.X < delta.Centre.X && delta.Centre.X < Zone("Echo").Centre.X,
                "zone Delta between Charlie and Echo"
            ),
            (Zone("Apple").Centre.Y < delta.Centre.Y, "zone Apple below Delta"),
            (ByLand("Charlie").Contains("Beta"), "zone Beta to border Charlie"),
            (
                ByLand("Charlie").Contains("Romeo") && Zone("Romeo").Centre.Y < Zone("Charlie").Centre.Y,
                "zone Romeo just south of Charlie"
            ),
            (
                Vector2.Distance(map.Zones[0].Centre, Zone("Uniform").Centre) > 900,
                $"zone {map.Zones[0].Ident} far from Uniform, to start without intel"
            ),
        ];
    }

    /// <summary>
    /// Takes the direct link away and then searches from the first zone along the remaining ones.
    /// Remove returns false if there was no such link, so zones without a direct road fail at once.
    /// If A also leads to C and C to B, the search still reaches B, and the road from A to B is not
    /// the only one.
    /// </summary>
    static bool IsOnlyRoad(BakedMap map, string fromIdent, string toIdent)
    {
        var (from, to) = (IndexOf(map, fromIdent), IndexOf(map, toIdent));
        var links = MapRules.RoadLinks(map);
        return links.Remove((from, to))
            && !MapRules
                .Reachable(from, zone => links.Where(link => link.From == zone).Select(link => link.To))
                .Contains(to);
    }

    /// <summary>
    /// Searches over land borders, not just roads, and leaves the middle zone out of every step, so
    /// the search can never enter it. The result is true if the goal is then out of reach.
    /// </summary>
    static bool IsOnlyWay(BakedMap map, string from, string through, string to) =>
        !MapRules
            .Reachable(
                IndexOf(map, from),
                zone => MapRules.LandNeighbours(map.Zones[zone]).Except([IndexOf(map, through)])
            )
            .Contains(IndexOf(map, to));

    /// <summary>
    /// Returns -1 for an unknown name, so callers that index with the result rely on the name test
    /// in Faults.
    /// </summary>
    static int IndexOf(BakedMap map, string ident) => Array.FindIndex(map.Zones, zone => zone.Ident == ident);

    static int Tagged(BakedMap map, string tag) => map.Zones.Count(zone => zone.Tags.Contains(tag));
}
