/*
 * Runs the whole bake in its constructor and leaves the result in Map, with several intermediate
 * stages exposed as properties. The landscape comes first, then territories, frontiers, roads,
 * land cover and scenery, each built from earlier stages. The private methods turn these stages
 * into the records of the map. Zones are first built without neighbours, because Links reads the
 * tags and centres of both zones, and are then copied with their links added.
 */
namespace Tarsovin.Tools;

/// <summary>Generates a map from its source, in stages. The same source always gives the same map.</summary>
public sealed class MapBaker
{
    /// <summary>
    /// Fields also divides by this number to get the tiers: of nine fields, the nearest three get
    /// 0, the next three 1 and the last three 2. A zone with only four gets 0, 0, 0 and 1.
    /// </summary>
    const int FieldsInAZone = 9;

    public Landscape Land { get; }
    public RoadPlanner Roads { get; }
    public LandCover Cover { get; }
    public Scenery Scenery { get; }

    /// <summary>The flood after the dam has broken; null on a map without a dam.</summary>
    public Floodwater? Flood { get; }
    public BakedMap Map { get; }

    readonly MapSource source;
    readonly Territories territories;
    readonly Frontiers frontiers;
    readonly Placements placements;

    public MapBaker(MapSource source)
    {
        this.source = source;
        Land = new Landscape(source);
        territories = new Territories(Land);
        frontiers = new Frontiers(Land, territories);
        Roads = new RoadPlanner(Land, territories, frontiers);
        Cover = new LandCover(Land, territories, Roads);
        Scenery = new Scenery(Land, Cover, Roads);
        placements = new Placements(Land, territories, Roads);

        // This must come before the waters are gathered, since Floodlands yields nothing while
        // Flood is null.
        if (Land.Water.Dam is { } dam)
            Flood = new Floodwater(Land, dam);

        var lattice = LatticeBuilder.Build(territories, frontiers, Roads, Cover);
        // Zones refer to waters by their position in this array, so the map must receive it in the
        // same order. A floodland keeps the shores of its river, so a zone on that river lists
        // both.
        BakedWater[] waters = [.. Waters(), .. Floodlands()];
        BakedZone[] zones = [.. source.Zones.Select((_, zone) => Zone(zone, waters))];
        Map = new BakedMap
        {
            Name = source.Name,
            SourceHash = source.Hash,
            Floor = source.Climate.Floor,
            Outline = frontiers.Region,
            Zones = [.. zones.Select((zone, index) => zone with { Neighbours = [.. Links(index, zones, lattice)] })],
            Waters = waters,
            Bridges = [.. Roads.Bridges],
            Project = Project(zones),
            Paths = ScenePaths.Plan(source, Roads),
            Lattice = lattice,
            Heights = Land.Relief.ToHeightField(),
        };
    }

    BakedZone Zone(int zone, BakedWater[] waters)
    {
        var site = source.Zones[zone];
        var outline = frontiers.Zones[zone];
        var shrunk = Polyline.Offset(outline, -BakedZone.ShrunkInset);
        var centre = placements.Centre(zone);
        // Owners also assigns water and outside land to the nearest zone, and the outline test
        // drops points there. As a cell has a single owner, no tree, house or plot lands in two
        // zones.
        bool IsHere(Vector2 point) => territories.Owners[point] == zone && Polyline.Encloses(outline, point);
        return new BakedZone
        {
            Ident = site.Ident,
            Kind = site.Kind,
            Tags = [.. site.Tags, ZoneTags.Of(Roads.Roads[zone].Min(road => road.Kind))],
            Centre = centre,
            Outline = outline,
            Shrunk = shrunk,
            IsOnEdge = frontiers.IsOnEdge(zone),
            IsByRiver = frontiers.Waters.Exists(water => water.Shores.Contains(zone)),
            Waters = [.. Enumerable.Range(0, waters.Length).Where(water => waters[water].Shores.Contains(zone))],
            Roads = [.. Roads.Roads[zone]],
            Points = placements.Points(zone, shrunk, centre),
            Settlement = Roads.Crossroads[zone],
            Trees = [.. Scenery.Trees.Where(tree => IsHere(tree.Position))],
            Houses = [.. Scenery.Houses.Where(house => IsHere(house.Position))],
            Fields = [.. Fields(Scenery.Plots.Where(plot => IsHere(plot.Position)), Roads.Crossroads[zone])],
        };
    }

    /// <summary>
    /// The largest fields, whose crops grow with the zone's support. Those nearest to its settlement have the lowest
    /// tier.
    /// </summary>
    static IEnumerable<BakedField> Fields(IEnumerable<Scenery.Plot> plots, Vector2 settlement) =>
        plots
            .OrderByDescending(plot => plot.Size.X * plot.Size.Y)
            .Take(FieldsInAZone)
            .OrderBy(plot => Vector2.Distance(plot.Position, settlement))
            .Select(
                (plot, i) =>
                    new BakedField(
                        Polyline.Round(plot.Position),
                        Polyline.Round(plot.Size),
                        plot.Angle,
                        Tier: i * 3 / FieldsInAZone
                    )
            );

    IEnumerable<BakedLink> Links(int zone, BakedZone[] zones, BakedLattice lattice)
    {
        foreach (int other in frontiers.NeighboursOf(zone))
        {
            var (from, to) = (zones[zone], zones[other]);
            // A bridge is stored once, in the direction in which its route was planned, so both
            // orders are compared.
            bool isBridged = Roads.Bridges.Exists(bridge =>
                (bridge.Zone, bridge.FarZone) == (zone, other) || (bridge.Zone, bridge.FarZone) == (other, zone)
            );
            // Shared land is not enough: the lattice must also hold a journey between the two
            // centres. Without one, the link remains only if the zones face each other across
            // water.
            bool isWalkable =
                frontiers.ShareLand(zone, other) && LatticeBuilder.HasJourney(lattice, from.Centre, to.Centre);
            if (!isWalkable && !frontiers.FaceAcrossWater(zone, other))
                continue;
            // Walking takes precedence over a bridge. Facing zones without a bridge still get a
            // link, but its terrain weight is 0. A bridge between a zone tagged only as valley and
            // one tagged only as mountain gives 0.5 * 0.88 = 0.44.
            var crossing =
                isWalkable ? BakedCrossing.Normal
                : isBridged ? BakedCrossing.Bridge
                : BakedCrossing.None;
            yield return new BakedLink(
                other,
                crossing,
                LinkWeights.Road(from.Tags, to.Tags),
                LinkWeights.Terrain(from.Tags, to.Tags, crossing),
                isWalkable ? [.. Enumerable.Reverse(frontiers.Border(zone, other))] : []
            );
        }
    }

    IEnumerable<BakedWater> Waters() =>
        frontiers.Waters.Select(water => new BakedWater
        {
            Outline = water.Outline,
            Shores = water.Shores,
            Flow = water.Body.Flow,
        });

    IEnumerable<BakedWater> Floodlands()
    {
        if (Flood == null)
            return [];
        // A flow other than zero marks a river. Zip pairs by position, so the outlines must come
        // back in the order of the rivers.
        BakedWater[] rivers = [.. Waters().Where(water => water.Flow != Vector2.Zero)];
        return rivers.Zip(
            Flood.OutlinesAlong(Array.ConvertAll(rivers, river => river.Outline), frontiers.Region),
            (river, outline) => river with { Outline = outline, IsFloodland = true }
        );
    }

    BakedProject Project(BakedZone[] zones)
    {
        // The index is -1 if no zone has the project tag. Without a dam it is used to look up the
        // lip, so such a zone must then exist.
        int zone = source.Zones.FindIndex(site => site.Has(ZoneTags.Project));
        if (Land.Water.Dam is (var from, var to))
            return new BakedProject(zone, Polyline.Round(from), Polyline.Round(to), IsDam: true);
        // With no dam to give the ends, the project spans 40 units along X, centred on the lip.
        var half = new Vector2(20, 0);
        return new BakedProject(zone, zones[zone].Points.Lip - half, zones[zone].Points.Lip + half, IsDam: false);
    }
}
