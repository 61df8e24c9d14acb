/*
 * Shapes the heights of the land in stages, all within the constructor. Zones, ridges and
 * volcanoes give an uplift, Erosion turns it into mountains on the coarse grid, and RawHeight adds
 * hills, walls, cones and water levels on the fine grid. Single drops then erode that surface, and
 * Settle levels the water and limits the height. Broad and Steepness are taken from the finished
 * heights, and ToHeightField packs them into samples for the game. All noise and random numbers
 * come from the source's seed.
 */
namespace Tarsovin.Tools;

/// <summary>
/// The shape of the land: hills everywhere, peaks in mountain zones and along ridges, valleys round the water.
/// </summary>
public sealed class Relief
{
    /// <summary>
    /// The distance from a wall's crest at which ToWall is zero, before noise.
    /// </summary>
    const float WallHalfWidth = 34;
    const float WallLift = 13;
    const float VolcanoHeight = 54;

    public Surface Height { get; }

    /// <summary>The height without its small bumps, for choosing routes and sites.</summary>
    public Surface Broad { get; }

    /// <summary>Rise for each map unit, averaged over a few cells.</summary>
    public Surface Steepness { get; }

    /// <summary>How mountainous the country is, 0 to 1.</summary>
    public Surface Ruggedness { get; }

    readonly MapSource source;
    readonly Waterways water;
    readonly Noise noise;
    readonly Vector2[] passes;
    readonly (Ridge Ridge, Surface Distance)[] ridges;

    /// <summary>
    /// The steps depend on each other: Uplift reads the ridges, and Terrace reads Ruggedness while
    /// Height is filled.
    /// </summary>
    public Relief(MapSource source, Waterways water)
    {
        this.source = source;
        this.water = water;
        noise = new Noise(source.Seed).Layer(20);
        passes =
        [
            .. source
                .Zones.Where(zone => zone.Has(ZoneTags.Mountain) && zone.Has(ZoneTags.Valley))
                .Select(zone => zone.Site),
        ];
        ridges = [.. source.Ridges.Select(ridge => (ridge, DistanceToCrest(ridge)))];

        var mountains = NearSites(zone => zone.Has(ZoneTags.Mountain) ? 1 : 0);
        var hills = NearSites(Hilliness);
        var uplift = Surface.Of(Surface.Coarse, point => Uplift(point, mountains.At(point)));
        // Rugged land comes from uplift or from a volcano. A cone of 27, half the full height, is
        // enough for the value 1.
        Ruggedness = Surface.Of(
            Surface.Coarse,
            point => Maths.Clamp01(uplift.At(point) / source.Climate.Peaks + 2 * Cone(point) / VolcanoHeight)
        );

        // One generator serves both erosions in turn, so another draw in the first also changes
        // every drop of the second.
        var random = new Random(source.Seed);
        var rise = Surface.Of(
            Surface.Coarse,
            point => 0.035f * hills.At(point) + uplift[point] / 60 * (0.62f + 0.6f * Spurs(point))
        );
        // Serves only to guide the first streams. Its weight in RaiseMountains shrinks with each
        // age, while the rise sets how steep the slopes become.
        var firstShape = Surface.Of(
            Surface.Coarse,
            point => (Hills(point, hills.At(point)) + uplift[point] * (0.4f + Spurs(point))) * Valley(point)
        );
        var peaks = Erosion.RaiseMountains(rise, firstShape, water.Shore, random);
        Height = Surface.Of(Surface.Fine, point => RawHeight(point, peaks, hills.At(point)));
        Erosion.ErodeByDrops(Height, Ruggedness, random);
        // Runs after the drops, which would otherwise leave cuts and silt in the level water and
        // salt pans.
        Height.Fill(point => Settle(point, Height[point]));
        Broad = Surface.Of(Surface.Coarse, Height.At).Blurred(6);
        Steepness = Surface.Of(Surface.Coarse, point => Height.SlopeAt(point).Length()).Blurred(6);
    }

    /// <summary>The distance from the nearest ridge that nothing can cross; negative on it.</summary>
    public float ToWall(Vector2 point)
    {
        // Stays at the largest float if no ridge is a wall, and RawHeight then adds no lift.
        float distance = float.MaxValue;
        foreach (var (ridge, crest) in ridges)
            if (ridge.IsWall)
                distance = MathF.Min(distance, crest.At(point) - WallHalfWidth - 14 * noise.Fractal(point, 50, 2));
        return distance;
    }

    /// <summary>The heights as the game gets them.</summary>
    public HeightField ToHeightField()
    {
        const float spacing = 6;
        // The extra column and row put samples on the far edges too, if the size is a multiple of
        // the spacing.
        int columns = (int)(BakedMap.GroundSize.X / spacing) + 1;
        int rows = (int)(BakedMap.GroundSize.Y / spacing) + 1;
        var samples = new byte[columns * rows];
        for (int i = 0; i < samples.Length; i++)
        {
            // Samples run row by row from the corner with the lowest coordinates, and the map's
            // origin lies in the middle.
            var point = new Vector2(i % columns, i / columns) * spacing - BakedMap.GroundSize / 2;
            // Broad is blurred across the shore, so its banks reach into the water. Up to 4 units
            // from the shore the sample is the plain water level, and from 14 on it is Broad
            // alone.
            samples[i] = HeightField.Encode(
                float.Lerp(water.Level.At(point), Broad.At(point), BakeMath.SmoothStep(4, 14, water.Shore.At(point)))
            );
        }
        return new HeightField(columns, rows, samples);
    }

    /// <summary>
    /// The first match wins: a city among farmland gets 0.2, not 0.45.
    /// </summary>
    static float Hilliness(ZoneSite zone) =>
        zone.Has(ZoneTags.City) ? 0.2f
        : zone.Has(ZoneTags.Farmland) || zone.Has(ZoneTags.Desert) ? 0.45f
        : zone.Kind == BakedZoneKind.Remote ? 1.5f
        : 1;

    Surface DistanceToCrest(Ridge ridge)
    {
        var crest = Polyline.Curve(ridge.Points, 4);
        // The point is warped, not the crest, so a ridge drawn with a few points still winds
        // across the land.
        return Surface.Of(Surface.Coarse, point => Polyline.Nearest(crest, noise.Warp(point, 110, 26)).Distance);
    }

    /// <summary>Blends a value of each zone by how near its site is.</summary>
    Surface NearSites(Func<ZoneSite, float> valueOf)
    {
        float[] values = [.. source.Zones.Select(valueOf)];
        return Surface.Of(
            Surface.Coarse * 2,
            point =>
            {
                point = noise.Layer(1).Warp(point, 170, 40);
                (double Sum, double Weight) blend = (0, 0);
                for (int zone = 0; zone < values.Length; zone++)
                {
                    // A site that is 38 units farther away weighs about 0.37 as much. Doubles keep
                    // the weights above zero far from all sites, where the division would
                    // otherwise be 0 / 0.
                    double weight = Math.Exp(-Vector2.Distance(point, source.Zones[zone].Site) / 38);
                    blend = (blend.Sum + weight * values[zone], blend.Weight + weight);
                }
                return (float)(blend.Sum / blend.Weight);
            }
        );
    }

    float Uplift(Vector2 point, float mountains)
    {
        // Outside the region there are mountains at random.
        float beyond = BakeMath.SmoothStep(190, 340, source.Zones.Min(zone => Vector2.Distance(zone.Site, point)));
        mountains = MathF.Max(
            mountains,
            0.7f * beyond * BakeMath.SmoothStep(-0.3f, 0.4f, noise.Layer(2).At(point, 420))
        );
        float uplift = source.Climate.Peaks * mountains * (0.9f + 0.2f * noise.Layer(3).At(point, 260));
        foreach (var (ridge, distance) in ridges)
        {
            float rise = ridge.Height * MathF.Pow(Maths.Clamp01(1 - distance.At(point) / ridge.Width), 1.25f);
            // Where ridges and mountains meet, the higher counts in full and the lower by 0.3: 40
            // and 20 make 46, not 60.
            uplift = MathF.Max(uplift, rise) + 0.3f * MathF.Min(uplift, rise);
        }
        // Takes away up to 45% of the uplift under a volcano, whose cone RawHeight adds
        // separately.
        return uplift * (1 - BakeMath.SmoothStep(0, 22, Cone(point)) * 0.45f);
    }

    float Spurs(Vector2 point) => noise.Layer(7).Ridged(noise.Layer(4).Warp(point, 130, 20), 190, 4);

    float Hills(Vector2 point, float hilliness)
    {
        // The same warp as in Spurs, so hills and spurs bend together.
        var warped = noise.Layer(4).Warp(point, 130, 20);
        float rolling = 0.5f + 0.5f * noise.Layer(5).Fractal(warped, 190, 4);
        // The 1 keeps some height even where hilliness is zero, which Valley then lowers to
        // nothing at the shore.
        return 1 + source.Climate.Hills * hilliness * rolling * (0.6f + 0.35f * noise.Layer(6).Ridged(warped, 120, 3));
    }

    float RawHeight(Vector2 point, Surface peaks, float hilliness)
    {
        float mountains = Terrace(peaks.CurvedAt(noise.Warp(point, 26, 5, 2)), point);
        // Within 15 units of a pass the mountains keep 38% of their height, and from 125 units on
        // all of it.
        mountains *= 1 - 0.62f * BakeMath.SmoothStep(125, 15, ToPass(point));
        // ToWall is -34 on the crest, noise aside, so the lift is complete there and fades out 70
        // units beyond the wall's edge.
        mountains += WallLift * BakeMath.SmoothStep(70, -WallHalfWidth, ToWall(point));
        // Only hills and cones are scaled by Valley. The mountains already rise from zero at the
        // water, because the outlets of the drainage keep their height of 0.
        return mountains + (Hills(point, hilliness) + Cone(point)) * Valley(point) + water.Level.At(point);
    }

    /// <summary>Distance to the nearest site of a valley among mountains.</summary>
    float ToPass(Vector2 point) =>
        passes.Aggregate(float.MaxValue, (least, pass) => MathF.Min(least, Vector2.Distance(pass, point)));

    /// <summary>The fraction of its height that land keeps, from none at the shore to all of it far inland.</summary>
    float Valley(Vector2 point)
    {
        float shore = MathF.Max(0, water.Shore.At(point));
        // Land 22 units from the shore keeps about 28% of its height, and at 100 units about 91%.
        return 1 - MathF.Exp(-shore * shore / (shore + 22) / 34);
    }

    float Terrace(float height, Vector2 point)
    {
        const float riser = 8;
        float steps = height / riser + 0.25f * noise.Layer(8).At(point, 90);
        // Flattens the land near multiples of 8 and steepens it between them. Without noise, 17
        // becomes 16 and 23 becomes 24, while 20 stays.
        float stepped = riser * (MathF.Floor(steps) + BakeMath.SmoothStep(0.25f, 0.75f, steps - MathF.Floor(steps)));
        return float.Lerp(
            height,
            stepped,
            source.Climate.Terraces * BakeMath.SmoothStep(0.1f, 0.4f, Ruggedness.At(point))
        );
    }

    /// <summary>The height of the volcanoes: gullied cones, each with a crater.</summary>
    float Cone(Vector2 point)
    {
        float height = 0;
        foreach (var volcano in source.Landmarks)
        {
            var offset = point - volcano.Position;
            if (volcano.Kind != LandmarkKind.Volcano || offset.Length() > volcano.Radius * 1.2f)
                continue;
            float along = offset.Length() / volcano.Radius * (1 + 0.12f * noise.Layer(9).Fractal(point, 60, 3));
            // The noise is sampled almost on a circle, by direction more than by distance, so the
            // gullies run down the slope instead of around it.
            float gullies = noise.Layer(9).Ridged(offset / (offset.Length() + 1) * (100 + 30 * along), 42, 3);
            float flank = MathF.Pow(Maths.Clamp01((1 - along) / 0.87f), 2.1f) * (1 - 0.7f * along * (1 - gullies));
            float crater = 0.42f * BakeMath.SmoothStep(0.14f, 0.06f, along);
            // In the centre the flank is 1 and the crater 0.42, so a volcano with a radius of 260
            // or more has a floor of about 31 below its rim. Smaller ones are lower in proportion.
            height += VolcanoHeight * MathF.Min(1, volcano.Radius / 260) * (flank - crater);
        }
        return height;
    }

    /// <summary>After the erosion, levels the water and the salt pans, and limits the height.</summary>
    float Settle(Vector2 point, float height)
    {
        const float knee = 46;
        const float headroom = HeightField.Ceiling - knee;
        // Heights up to 46 stay as they are. Above that, tanh starts with the same slope, so no
        // edge shows, and approaches the ceiling without passing it.
        if (height > knee)
            height = knee + headroom * MathF.Tanh((height - knee) / headroom);
        // A pan is flat at height 2 up to 0.7 of its radius, and blends into the land until 1.7.
        foreach (var pan in source.Landmarks)
            if (pan.Kind == LandmarkKind.SaltPan)
                height = float.Lerp(
                    2,
                    height,
                    BakeMath.SmoothStep(0.7f, 1.7f, Vector2.Distance(point, pan.Position) / pan.Radius)
                );
        // Water and its very edge get exactly the water level, and the land has its own height
        // from 8 units inland.
        return float.Lerp(
            water.Level.At(point),
            MathF.Max(height, 0),
            BakeMath.SmoothStep(0, 8, water.Shore.At(point))
        );
    }
}
