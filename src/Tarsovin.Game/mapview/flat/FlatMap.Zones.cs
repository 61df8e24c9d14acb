/*
 * Fills the zones with their ground, road beds, fields, town, bridges, market and project.
 * FillZone leads: the Build methods for scenery return overlay components, which it adds to the
 * zone's node and hands to one OverlaySystem2d together with the roads. The roads are not made
 * here but searched for among the zone's children, so they must exist before FillZone runs.
 * Scenery sprites come from Decoration, which gives each a Grayscale, and the code that sets up
 * their state sprites depends on that component.
 */
namespace vantor.game;

public sealed partial class FlatMap
{
    /// <summary>
    /// An upper limit: further plots of a tier are left out, and a tier with fewer gives a shorter
    /// array without empty places.
    /// </summary>
    const int FieldsInATier = 5;

    // By kind of road, best first. Roads are light and borders dark, to tell them apart.
    static readonly (Color color, float width, float casing)[] RoadLooks =
    [
        (RoadMaterials.HighwayBed, 10, 1),
        (Theme.Cream, 4, 0.45f),
        (Theme.Cream.WithAlpha(0.5f), 2, 0),
    ];

    void FillZone(int index)
    {
        var (zone, baked) = (zones[index], map.Zones[index]);
        zone.Node.With(new PolygonCollider(baked.Outline));
        zone.zonerenderer = BuildGround(zone, baked);

        List<Road> roads = zone.GetAllInChildren<Road>();
        // A road whose surface is hidden gets no bed, but it still becomes one of the zone's
        // overlays below.
        foreach (var road in roads.Where(road => road.meshRenderer.Visible))
            LayBed(road);
        zone.fields = zone.Node.Add(BuildFields(zone, baked));
        List<AbstractOverlay> overlays = [.. roads, zone.fields, zone.Node.Add(BuildTown(baked))];
        foreach (var bridge in map.Bridges.Where(bridge => bridge.Zone == index))
            overlays.Add(zone.Node.Add(BuildBridge(bridge)));
        if (Market.Site(zone, baked) is { } site)
            overlays.Add(zone.Node.Add(BuildMarket(site)));
        if (map.Project.Zone == index)
            overlays.Add(zone.Node.Add(BuildProject(map.Project)));
        zone.overlays = zone.Node.Attach(new OverlaySystem2d { zone = zone, overlays = [.. overlays] });
    }

    ZoneRenderer2d BuildGround(ZoneController zone, BakedZone baked)
    {
        MeshNode Layer(string name, Mesh mesh, ShaderMaterial material, int order = 0) =>
            zone.Node.Add(new MeshNode(name, mesh, material) { Order = order });

        // Both meshes serve several layers: the inside is used for the ground and the pulse, the
        // ribbon for the tape, the outline and the selection. A new ribbon width therefore changes
        // all three.
        var (inside, ribbon) = (Inside(baked.Outline), Ribbon(baked.Outline, 18));
        var fill = Layer("Ground", inside, new ShaderMaterial("flat-zone").Set("_MainTex", ground))
            .With(new ZoneFill());
        var tape = Layer("Tape", ribbon, new ShaderMaterial("flat-alarm"), DrawOrder.ZoneMarks);
        zone.Node.With(new ZoneMarks(zone, baked, tape, fill));

        return zone.Node.Attach(
            new ZoneRenderer2d
            {
                fillRenderer = fill,
                outlineRenderer = Layer(
                    "Outline",
                    ribbon,
                    Border(Theme.Desk.WithAlpha(0.9f), lineWidth: 0.15f, glow: 0.14f),
                    DrawOrder.Borders
                ),
                selectionMeshrenderer =
                [
                    Layer("Selection", ribbon, Border(Color.White, lineWidth: 0.4f, glow: 0.6f), DrawOrder.Selection),
                    Layer("Pulse", inside, new ShaderMaterial("unlit"), DrawOrder.Selection),
                ],
            }
        );
    }

    // The colour under the road shows its kind, however poor its surface is at the moment.
    static void LayBed(Road road)
    {
        // The road's type is the index, so the table must keep the order of the enum and have a
        // row for each type in use. A type beyond the last row throws.
        var (color, width, casing) = RoadLooks[(int)road.roadType];
        var line = MapMeshes.Line(
            Array.ConvertAll(road.curve, point => point.XY()),
            closed: false,
            point => point.ToVector3()
        );
        // Better kinds are drawn over poorer ones where roads meet: a Trail gets RoadBeds itself,
        // and a road one kind better gets one more. Only the surface of Tarmac is then raised to
        // Roads; the others share the order of their bed.
        int order = DrawOrder.RoadBeds + RoadType.Trail - road.roadType;
        road.Node.Add(new MeshNode("Bed", line, MapMaterials.Edge(color, width, casing)) { Order = order });
        road.meshRenderer.Order = road.roadType == RoadType.Tarmac ? DrawOrder.Roads : order;
        road.meshRenderer.Overrides.Set("_Color", color.Lighten(0.2f));
    }

    static Fields BuildFields(ZoneController zone, BakedZone baked)
    {
        var node = new Node("Fields");
        // A plot is dropped if any of its corners lies outside the zone. The groups that remain
        // are sorted by tier, and Tier picks them by their place in this list, not by their key.
        // If only keys 0 and 2 have plots left, Tier(1) returns those of key 2 and gives them tier
        // 2.
        var tiers = baked
            .Fields.Where(plot => MapMeshes.Corners(plot).All(zone.Contains))
            .GroupBy(plot => plot.Tier)
            .OrderBy(tier => tier.Key)
            .ToList();

        Field?[] Tier(int number) =>
            [
                .. (tiers.ElementAtOrDefault(number) ?? Enumerable.Empty<BakedField>())
                    .Take(FieldsInATier)
                    .Select(plot =>
                    {
                        var sprite = node.Add(Decoration("Field", plot.Position, plot.Size, plot.Angle));
                        return sprite.Attach(new Field { deformer = sprite, tier = number + 1 });
                    }),
            ];

        return node.Attach(
            new Fields
            {
                basic = Tier(0),
                standard = Tier(1),
                advanced = Tier(2),
            }
        );
    }

    static UrbanOverlay BuildTown(BakedZone baked)
    {
        // The angle has the settlement's position as its only input, so it needs no stored value.
        var sprite = Decoration(
            "Town",
            baked.Settlement,
            new(baked.Kind == BakedZoneKind.Urban ? 110 : 64),
            360 * MapMeshes.StableRandom(baked.Settlement)
        );
        return sprite.Attach(new UrbanOverlay { sprite = Levels(sprite, FlatScenery.Towns) });
    }

    static Bridge BuildBridge(BakedBridge baked)
    {
        // The sprite lies centred between both ends and is as long as the gap. From (0, 0) to (30,
        // 40) the centre is (15, 20) and the length 50.
        var span = baked.To - baked.From;
        float width = baked.Kind == BakedRoadKind.Tarmac ? 24 : 17;
        var sprite = Decoration("Bridge", baked.From + span / 2, new(span.Length(), width), span.AngleDegrees());
        var bridge = new Bridge();
        // States and pictures are paired by position, and Zip drops whatever has no partner. The
        // Grayscale and the bridge must hold the same state sprite, hence the double assignment.
        bridge.sprite = sprite.Need<Grayscale>().stateSprite = TokenKit.States(
            sprite,
            bridge.states.Zip<string, Picture?>(FlatScenery.Bridges)
        );
        return sprite.Attach(bridge);
    }

    static Overlay BuildMarket(Vector2 site)
    {
        // Twice the reach, because the size is the full side of a square centred on the site.
        var sprite = Decoration("Market", site, new(2 * Market.Reach), 360 * MapMeshes.StableRandom(site));
        return sprite.Attach(
            new Overlay { taxonomy = AbstractOverlay.Taxonomy.Widgets, sprite = Levels(sprite, FlatScenery.Markets) }
        );
    }

    // The token of a large project finds its zone by this overlay. So every project has one, but only the dam's has
    // pictures.
    static DamOverlay BuildProject(BakedProject project)
    {
        // DamSize.X belongs to a span of ModelLength. A span half as long halves the sprite's
        // length, while its other side stays the same.
        var span = project.To - project.From;
        var sprite = Decoration(
            "Project",
            project.From + span / 2,
            new(FlatScenery.DamSize.X * span.Length() / Structures.ModelLength, FlatScenery.DamSize.Y),
            span.AngleDegrees()
        );
        // Replaces the order set by Decoration, so that the project is drawn above borders and
        // territories and not below them.
        sprite.Order = DrawOrder.ZoneMarks;
        return sprite.Attach(new DamOverlay { sprite = Levels(sprite, project.IsDam ? FlatScenery.Dams : []) });
    }

    static SpriteNode Decoration(string name, Vector2 position, Vector2 size, float angle)
    {
        var sprite = new SpriteNode(name)
        {
            Position = position.ToVector3(),
            Size = size,
            Angle = angle,
            Order = DrawOrder.Scenery,
        };
        return sprite.With(new Grayscale { spriteRenderer = sprite });
    }

    /// <summary>
    /// The names follow the array: the first picture becomes level_0, the next level_1. Reordering
    /// the pictures changes which level shows them.
    /// </summary>
    static StateSprite Levels(SpriteNode sprite, Picture[] pictures) =>
        sprite.Need<Grayscale>().stateSprite = TokenKit.States(
            sprite,
            pictures.Select((picture, level) => ($"level_{level}", (Picture?)picture))
        );
}
