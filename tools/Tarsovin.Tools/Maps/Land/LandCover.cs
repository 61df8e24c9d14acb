/*
 * Works out what covers the land, as coarse surfaces that are computed once in the constructor.
 * Values of the zones are blurred and warped into soft regions, then combined with noise, water,
 * relief and roads. The surfaces build on each other: roads shape the settlements, farms add
 * moisture, and moisture, farms and settlements limit sand and forest. TerrainAt reduces the
 * finished surfaces to a single kind of terrain for a point.
 */
namespace Tarsovin.Tools;

/// <summary>Forests, farms, sand and settlements, by the zones' tags. The values are from 0 to about 1.</summary>
public sealed class LandCover
{
    public Surface Moisture { get; }
    public Surface Sand { get; }
    public Surface Forest { get; }
    public Surface Farms { get; }

    /// <summary>1 in the middle of a settlement, 0 at its last houses.</summary>
    public Surface BuiltUp { get; }

    /// <summary>The distance to the nearest road, in map units.</summary>
    public Surface RoadDistance { get; }

    readonly Landscape land;
    readonly Territories territories;
    readonly Noise noise;

    /// <summary>
    /// The order of the assignments matters, because the methods called here read the properties
    /// already set. BuiltUpAt needs RoadDistance, and ForestAt needs Moisture, Farms and BuiltUp. A
    /// surface that is read too early is still null.
    /// </summary>
    public LandCover(Landscape land, Territories territories, RoadPlanner roads)
    {
        this.land = land;
        this.territories = territories;
        noise = new Noise(land.Source.Seed).Layer(70);
        RoadDistance = Surface.DistanceTo(roads.All.Select(road => Polyline.Curve(road.Points, 4)));

        var rainfall = ByZone(Rainfall, 56);
        var desert = ByZone(zone => zone.Has(ZoneTags.Desert) ? 1 : 0, 44);
        var forest = ByZone(zone => zone.Has(ZoneTags.Forest) ? 1 : 0, 52);
        var farmland = ByZone(zone => zone.Has(ZoneTags.Farmland) ? 1 : 0, 30);
        // The mean height around a point. Less the point's own height it is positive in a hollow
        // and negative on a crest, which MoistureAt takes as hollowness.
        var surroundings = land.Relief.Broad.Blurred(30);

        BuiltUp = Surface.Of(Surface.Coarse, point => BuiltUpAt(point, roads.Crossroads));
        Farms = Surface.Of(Surface.Coarse, point => FarmsAt(point, farmland[point], desert[point], roads.Crossroads));
        var irrigated = Farms.Blurred(20);
        Moisture = Surface.Of(
            Surface.Coarse,
            point =>
                MoistureAt(point, rainfall[point], surroundings[point] - land.Relief.Broad[point], irrigated[point])
        );
        // The factors are multiplied, so any one of them can rule out sand: moisture from 0.3 up,
        // a road within 2 units, or a landmark within 0.9 of its radius.
        Sand = Surface.Of(
            Surface.Coarse,
            point =>
                BakeMath.SmoothStep(0.35f, 0.9f, desert[point])
                * BakeMath.SmoothStep(0.3f, 0.1f, Moisture[point])
                * BakeMath.SmoothStep(0.4f, 0.15f, land.Relief.Ruggedness[point])
                * BakeMath.SmoothStep(2, 16, RoadDistance[point])
                * BakeMath.SmoothStep(0.2f, 0, BuiltUp[point])
                * BakeMath.SmoothStep(0.9f, 1.6f, RadiiFromLandmarks(point))
        );
        Forest = Surface.Of(Surface.Coarse, point => ForestAt(point, forest[point]));
    }

    /// <summary>How far a zone's settlement spreads from its crossroads.</summary>
    public static float SettlementRadius(ZoneSite zone) =>
        zone.Has(ZoneTags.City) ? 84 * MathF.Sqrt(zone.Crowding)
        : zone.Has(ZoneTags.Town) ? (zone.Kind == BakedZoneKind.Urban ? 54 : 40)
        : zone.Kind == BakedZoneKind.Remote ? 15
        : 23;

    /// <summary>
    /// The first test that holds wins, so a wooded mountain counts as mountainous and a settlement
    /// in a forest as urban.
    /// </summary>
    public BakedTerrain TerrainAt(Vector2 point) =>
        BuiltUp.At(point) > 0.3f ? BakedTerrain.Urban
        : land.Relief.Ruggedness.At(point) > 0.5f ? BakedTerrain.Mountainous
        : Forest.At(point) > 0.5f ? BakedTerrain.Forest
        : Farms.At(point) > 0.5f ? BakedTerrain.Farm
        : Moisture.At(point) < 0.2f ? BakedTerrain.Desert
        : BakedTerrain.Default;

    /// <summary>The distance to the nearest landmark, as a multiple of its radius.</summary>
    float RadiiFromLandmarks(Vector2 point) =>
        land
            .Source.Landmarks.Select(mark => Vector2.Distance(mark.Position, point) / mark.Radius)
            .DefaultIfEmpty(float.MaxValue)
            .Min();

    /// <summary>
    /// The base that MoistureAt starts from. It also sets the strength of the noise there: a
    /// desert's -0.04 gives 0.08, and grassland's 0.58 gives the full 0.28.
    /// </summary>
    static float Rainfall(ZoneSite zone) =>
        zone.BaseTerrain switch
        {
            ZoneTags.Desert => -0.04f,
            ZoneTags.Scrubland => 0.27f,
            ZoneTags.Mountain => 0.36f,
            ZoneTags.Grassland => 0.58f,
            _ => 0.74f,
        };

    Surface ByZone(Func<ZoneSite, float> valueOf, float blur)
    {
        // The values stand in the order of the source's zones, because the owner of a point is
        // used as the index.
        float[] values = [.. land.Source.Zones.Select(valueOf)];
        var blurred = Surface.Of(Surface.Coarse, point => values[territories.Owners[point]]).Blurred(blur);
        // Reading the blurred surface at warped points makes the borders wander instead of
        // following the territories' outlines.
        return Surface.Of(Surface.Coarse, point => blurred.At(noise.Warp(point, 80, 30, 4)));
    }

    float BuiltUpAt(Vector2 point, Vector2[] crossroads)
    {
        // Settlements extend along their roads.
        float stretch =
            1.12f
            - 0.3f * BakeMath.SmoothStep(22, 4, RoadDistance[point])
            + 0.35f * noise.Layer(1).Fractal(point, 46, 2);
        // Crossroads and zones are paired by index, so both must have the same order. Zip drops
        // what is left over in the longer list, and Min throws if there are no pairs.
        float nearest = crossroads
            .Zip(land.Source.Zones, (middle, zone) => Vector2.Distance(point, middle) / SettlementRadius(zone))
            .Min();
        // Without noise, a town of radius 40 ends at 40 / 1.12, about 36 units, but at 40 / 0.82,
        // about 49, along a road. Nothing is built in water or within 2 units of the shore.
        return Maths.Clamp01(1 - nearest * stretch) * BakeMath.SmoothStep(2, 8, land.Water.Shore[point]);
    }

    float FarmsAt(Vector2 point, float farmland, float desert, Vector2[] crossroads)
    {
        float toVillage = crossroads
            .Zip(land.Source.Zones, (middle, zone) => Vector2.Distance(point, middle) - 1.3f * SettlementRadius(zone))
            .Min();
        // Farmland alone gives 0.5, which the step below turns into about 0.35. Beside a village
        // 0.42 is added, and the field is full. The noise shifts these limits, so fields break up
        // into patches.
        float want =
            0.5f * farmland
            + 0.42f * BakeMath.SmoothStep(46, 0, toVillage) * (1 - desert)
            + 0.12f * BakeMath.SmoothStep(90, 20, land.Water.Shore[point])
            + 0.5f * noise.Layer(2).Fractal(point, 100, 2);
        return BakeMath.SmoothStep(0.42f, 0.62f, want)
            * BakeMath.SmoothStep(0.24f, 0.14f, land.Relief.Steepness[point]);
    }

    float MoistureAt(Vector2 point, float rainfall, float hollowness, float irrigated)
    {
        // Hollowness is limited to 6 either way, so it changes the moisture by at most 0.17, even
        // beside a high mountain.
        float moisture =
            rainfall
            + (0.08f + 0.2f * Maths.Clamp01(rainfall * 2)) * noise.Layer(3).Fractal(point, 130, 5)
            + 0.028f * Math.Clamp(hollowness, -6, 6)
            + (land.Source.Climate.IsArid ? 0.07f : 0.2f) * BakeMath.SmoothStep(20, 0, land.Streams.Distance[point]);
        float bank = BakeMath.SmoothStep(
            64,
            0,
            land.Water.Shore[point] * (1 + 0.6f * noise.Layer(4).Fractal(point, 50, 3))
        );
        // Banks and fields draw the moisture towards 0.86 and never dry out wetter ground. On a
        // shore with the full bank, dry land of 0.1 becomes 0.1 + 0.9 * 0.76, about 0.78.
        return Maths.Clamp01(
            float.Lerp(moisture, MathF.Max(moisture, 0.86f), MathF.Max(bank * 0.9f, irrigated * 0.55f))
        );
    }

    float ForestAt(Vector2 point, float forest)
    {
        var climate = land.Source.Climate;
        float patches = noise.Layer(5).Fractal(point, 74, 4);
        // The second factor keeps thick forest within reach of a forest zone. In its middle, where
        // forest is 1, a clearing is fully open once the patches fall below about -0.38.
        float thick =
            BakeMath.SmoothStep(0.36f, 0.56f, forest * 0.7f + 0.9f * patches)
            * BakeMath.SmoothStep(0.05f, 0.3f, forest);
        // Copses need no forest zone, only enough moisture: none grow below 0.25.
        float copses =
            BakeMath.SmoothStep(0.74f, 0.95f, patches + climate.Woods + 0.5f * (Moisture[point] - 0.3f))
            * BakeMath.SmoothStep(0.25f, 0.45f, Moisture[point]);
        float banks =
            0.55f * BakeMath.SmoothStep(20, 8, land.Water.Shore[point])
            + (climate.IsArid ? 0 : 0.35f) * BakeMath.SmoothStep(8, 3, land.Streams.Distance[point]) * Moisture[point];
        // Trees thin out from a height of 21 and end at 30. In the middle of a forest zone both
        // limits lie 12 higher.
        float treeLine = BakeMath.SmoothStep(30, 21, land.Relief.Broad[point] - 12 * forest);
        // Farms clear the thick forest and the copses but not the trees on the banks. The tree
        // line and the settlements limit all three.
        return MathF.Max(
                MathF.Max(thick, copses) * (1 - Farms[point]),
                banks * BakeMath.SmoothStep(-0.3f, 0.2f, patches)
            )
            * treeLine
            * BakeMath.SmoothStep(0.15f, 0, BuiltUp[point]);
    }
}
