/*
 * Fills one zone of the desktop map with its ground, fields, town, market, bridges and project.
 * The constructor calls FillZone for each index, after MapDefinition has described the zones and
 * before it collects the highways. The ground comes first, because the roads, the warning tape and
 * the zone marks use its renderers. The other Build methods add nodes and return overlays, which
 * FillZone gathers into the zone's OverlaySystem3d.
 */
namespace vantor.game;

public sealed partial class DesktopMap
{
    /// <summary>One house in this many is covered by a new building when the town prospers.</summary>
    const int HousesPerNewBuilding = 5;

    /// <summary>By kind of road, as a share of the model's width, which fits a highway.</summary>
    static readonly float[] BridgeWidths = [1, 0.5f, 0.35f];

    /// <summary>
    /// The index picks matching entries of zones, map.Zones and meshes.Zones, so these must stay in
    /// the same order.
    /// </summary>
    void FillZone(int index)
    {
        var (zone, baked) = (zones[index], map.Zones[index]);
        zone.borderVertices = BorderLoops.Along(baked.Outline, meshes.Relief.DepthAt);
        var closeUps = new CloseUpScenery(meshes.Zones[index]);
        zone.zonerenderer = BuildGround(zone, baked, meshes.Zones[index], closeUps);

        // The roads are searched for, so they must be under the zone before this runs. Sharing the
        // fill's overrides gives them every value that is set for the ground.
        List<Road> roads = zone.GetAllInChildren<Road>();
        foreach (var road in roads)
            (road.meshRenderer.Order, road.meshRenderer.Overrides) = (
                road.roadType == RoadType.Tarmac ? DrawOrder.Highways : DrawOrder.Roads,
                zone.zonerenderer.fillRenderer.Overrides
            );

        // The spread runs the iterator once and keeps its results. The fields are used twice
        // below, and enumerating the iterator again would add a second set of nodes.
        Field3d[] fields = [.. BuildFields(zone, baked)];
        // The tape reuses the selection outline's mesh, so both follow the same line. Its order of
        // -4 puts it under the selection at -3.
        var outline = zone.zonerenderer.outlineRenderer.Mesh;
        var tape = zone.Node.Add(new MeshNode("Tape", outline, materials.WarningTape) { Order = DrawOrder.ZoneMarks });
        MeshNode[] land = [zone.zonerenderer.fillRenderer, .. fields.Select(plots => plots.Need<MeshNode>())];
        zone.Node.With(new ZoneMarks(zone, baked, tape, land));

        var buildings = zone.Node.Add(new Node("Buildings")).With(new ZoneEffectsGroup3d());
        zone.overlays = zone.Node.Attach(
            new OverlaySystem3d
            {
                zone = zone,
                overlays =
                [
                    .. roads,
                    .. fields,
                    BuildTown(buildings, baked, closeUps),
                    BuildMarket(buildings, zone, baked, closeUps),
                    .. BuildStructures(buildings, index),
                ],
            }
        );
        if (baked.Kind == BakedZoneKind.Urban)
            zone.Node.Add(new City { zone = zone });
    }

    ZoneRenderer3d BuildGround(ZoneController3d zone, BakedZone baked, Mesh mesh, CloseUpScenery closeUps)
    {
        var ground = zone.Node.Add(new MeshNode("Ground", mesh, materials.Ground));
        ground.With(new MeshCollider(mesh)).With(new ZoneFill()).With(new ZoneEffects3d(ground));
        // One node serves as both outlineRenderer and selectionOutlineMeshRenderer, so a change
        // through either shows in the other. It only joins the zone in the initializer below.
        var outline = new MeshNode("Outline", meshes.Line(baked.Outline, closed: true), materials.Selection)
        {
            Order = DrawOrder.Selection,
        };
        // Trees share a tile when their positions, divided by 160, round to the same pair: one at
        // (250, 90) gives (1.56, 0.56) and goes into tile (2, 1).
        var trees = closeUps.Tiles("Trees", baked.Trees, tree => tree.Position, scenery.Trees, materials.Trees);
        zone.Node.Add(new Node("Woods", [.. trees]));
        return zone.Node.Attach(
            new ZoneRenderer3d
            {
                zone = zone,
                fillRenderer = ground,
                outlineRenderer = outline,
                selectionOutlineMeshRenderer = zone.Node.Add(outline),
                treeRenderers = trees,
            }
        );
    }

    /// <summary>
    /// Yields one overlay for each tier that has plots left, lowest tier first. The plots of a tier
    /// share one mesh and so change together. A zone without such plots yields nothing.
    /// </summary>
    IEnumerable<Field3d> BuildFields(ZoneController3d zone, BakedZone baked)
    {
        // Leave out plots that cross the border. They would show their crop in a neighbour that is still grey,
        // or outside the region.
        var inside = baked.Fields.Where(field => MapMeshes.Corners(field).All(zone.Contains));
        foreach (var tier in inside.GroupBy(field => field.Tier).OrderBy(tier => tier.Key))
        {
            var plots = zone.Node.Add(
                new MeshNode("Fields", meshes.Plots(tier), materials.Field) { Order = DrawOrder.Fields }
            );
            yield return plots.With(new ZoneEffects3d(plots)).Attach(new Field3d(plots) { tier = tier.Key });
        }
    }

    UrbanOverlay3d BuildTown(Node buildings, BakedZone baked, CloseUpScenery closeUps)
    {
        // Takes houses 0, 5, 10 and so on, so 11 houses give 3 sites and an empty list gives none.
        var sites = baked.Houses.Where((_, i) => i % HousesPerNewBuilding == 0);
        var newBuildings = new MeshNode("New buildings", scenery.NewBuildings(sites), materials.NewBuildings)
        {
            Visible = false,
        };
        List<MeshNode> parts =
        [
            newBuildings,
            .. closeUps.Tiles("Houses", baked.Houses, house => house.Position, scenery.Houses, materials.Houses),
        ];
        // One set of overrides serves the new buildings and all house tiles, so a single Set in
        // the callbacks below reaches them all, including tiles whose mesh is not made yet.
        var state = newBuildings.Overrides;
        foreach (var part in parts)
            buildings.Add(part).Overrides = state;

        // Only the overlay and its animator sit on this node. The meshes belong to the buildings
        // node, so moving the town would not move its houses.
        var town = buildings.Add(new Node("Town") { Position = baked.Settlement.ToVector3() });
        var anim = new Animator()
            .Parameter("Stage", stage => newBuildings.Visible = state.Set("_Stage", stage).IsOn("_Stage"))
            .Parameter("Damage", damage => state.Set("_Damage", damage));
        return town.Attach(new UrbanOverlay3d { anim = town.Attach(anim) });
    }

    Widget3d BuildMarket(Node buildings, ZoneController zone, BakedZone baked, CloseUpScenery closeUps)
    {
        // The site is worked out when the first stalls come into view, and once for all rows. If
        // there is none, each row's function returns null instead of a mesh.
        var site = new Lazy<Vector2?>(() => Market.Site(zone, baked));
        var market = buildings.Add(new Node("Market"));
        foreach (int row in Enumerable.Range(0, Market.Rows))
            market.Add(
                closeUps.Tile("Stalls", () => site.Value is { } at ? scenery.Stalls(at, row) : null, materials.Houses)
            );

        // Compares each child's position with the last open row: 1 leaves rows 0 and 1 active, and
        // -1 closes them all. This needs the rows to be the market's only children, in order.
        void OpenRows(int last)
        {
            foreach (var (row, stalls) in market.Children.Index())
                stalls.Active = row <= last;
        }
        var anim = new Animator().Parameter("Stage", OpenRows);
        // Starts at -1 because 0 would already open the first row.
        anim.SetInteger("Stage", -1);
        return market.With(anim).Attach(new Widget3d());
    }

    IEnumerable<AbstractOverlay> BuildStructures(Node buildings, int zone)
    {
        // Drapes both ends over the relief, so that the model is spanned between points on the
        // terrain.
        Animator Span(string model, Vector2 from, Vector2 to, ShaderMaterial material, float widthScale = 1) =>
            buildings.Add(
                Structures.Span(model, meshes.Relief.Drape(from), meshes.Relief.Drape(to), material, widthScale)
            );

        // The bridge's kind is the index into BridgeWidths, so it must be 0, 1 or 2. Kind 1 gives
        // a bridge half as wide as the model, and a new kind needs a width there, or this throws.
        foreach (var bridge in map.Bridges.Where(bridge => bridge.Zone == zone))
        {
            var anim = Span("bridge", bridge.From, bridge.To, materials.Bridge, BridgeWidths[(int)bridge.Kind]);
            yield return anim.Node.Attach(new Bridge3d(anim));
        }
        // The map has a single project, so every other zone ends here with just its bridges.
        if (map.Project.Zone != zone)
            yield break;

        // Every large project is a token, which finds its zone by this overlay. Only the dam also has a model on the
        // map.
        var project = map.Project.IsDam
            ? Span("dam", map.Project.From, map.Project.To, materials.Structures)
            : buildings.Add(new Animator());
        yield return project.Node.Attach(new DamOverlay3d { anim = project });
    }
}
