/*
 * Fills the ground with houses, fields, town blocks and trees, all while the constructor runs. It
 * builds a settlement round each zone's crossroads, then lays out farms, then plants trees. The
 * three steps share a raster of taken ground, so what comes earlier keeps its place and what comes
 * later goes round it. They also share one random generator seeded from the map, so a draw that is
 * added, removed or moved changes what is drawn after it. Houses and fields are tested with IsFree
 * and then claimed with Take; trees and town blocks claim nothing.
 */
namespace Tarsovin.Tools;

/// <summary>Every house, field and tree on the ground, inside the region and out.</summary>
public sealed class Scenery
{
    /// <summary>A field or a block of a town, as the picture shows it.</summary>
    /// <param name="Angle">In degrees, counter-clockwise.</param>
    public sealed record Plot(Vector2 Position, Vector2 Size, float Angle, int Colour);

    public List<BakedHouse> Houses { get; } = [];
    public List<Plot> Plots { get; } = [];
    public List<BakedTree> Trees { get; } = [];

    /// <summary>The squares between a town's streets.</summary>
    public List<Plot> Blocks { get; } = [];

    readonly Landscape land;
    readonly LandCover cover;
    readonly Random random;
    readonly Raster<bool> taken = new(Surface.Fine);

    Climate Climate => land.Source.Climate;

    public Scenery(Landscape land, LandCover cover, RoadPlanner roads)
    {
        this.land = land;
        this.cover = cover;
        random = new Random(land.Source.Seed);
        // The road with the lowest Kind gives the streets their direction. Each zone needs at
        // least one road here, or First throws.
        foreach (var (zone, site) in land.Source.Zones.Index())
            BuildSettlement(site, roads.Crossroads[zone], roads.Roads[zone].OrderBy(road => road.Kind).First());
        LayOutFarms();
        PlantTrees();
    }

    /// <summary>The corners of a turned rectangle.</summary>
    public static Vector2[] Corners(Vector2 middle, Vector2 size, float degrees)
    {
        var along = BakeMath.Heading(float.DegreesToRadians(degrees));
        var (x, y) = (along * size.X / 2, BakeMath.LeftOf(along) * size.Y / 2);
        // Callers rely on this order: the first two corners span a side along the angle, the first
        // and last a side across it.
        return [middle - x - y, middle + x - y, middle + x + y, middle - x + y];
    }

    /// <summary>
    /// Lays a grid of blocks along the main road's first segment, whose two points must differ to
    /// give a direction. The half steps put the crossroads between four blocks. With a radius of
    /// 40, reach is 3 and the centres run from -37.5 to 37.5 along each axis; the distance test
    /// then rounds off the corners.
    /// </summary>
    void BuildSettlement(ZoneSite zone, Vector2 middle, BakedRoad mainRoad)
    {
        const float block = 15;
        var along = Vector2.Normalize(mainRoad.Points[1] - mainRoad.Points[0]);
        float angle = MathF.Round(float.RadiansToDegrees(MathF.Atan2(along.Y, along.X)));
        float radius = LandCover.SettlementRadius(zone) * 1.5f;
        int reach = (int)(radius / block) + 1;
        for (int row = -reach; row < reach; row++)
        for (int column = -reach; column < reach; column++)
        {
            var position = middle + (along * (column + 0.5f) + BakeMath.LeftOf(along) * (row + 0.5f)) * block;
            if (Vector2.Distance(position, middle) < radius)
                BuildBlock(zone, position, block - 2.2f, angle);
        }
    }

    void BuildBlock(ZoneSite zone, Vector2 middle, float side, float angle)
    {
        bool isCity = zone.Has(ZoneTags.City);
        float density = cover.BuiltUp.At(middle);
        // Remembered so that the end of the method can tell whether this block got any house.
        int before = Houses.Count;
        if (isCity && density > 0.2f && random.NextSingle() < 0.07f)
            return;
        // The large building claims its ground before the four lots are tried, so smaller houses
        // that would overlap it are refused.
        if (isCity && density > 0.5f && random.NextSingle() < 0.25f)
            TryHouse(middle, new Vector2(side - 1.5f, random.Between(7, side - 1.5f)), angle, random.Between(5, 9));
        foreach (var lot in Corners(middle, new Vector2(side / 2), angle))
        {
            float here = cover.BuiltUp.At(lot);
            // The chance of a house grows with density: 54% at 0.1, and certain from about 0.29.
            // Lots outside the built-up area get none.
            if (here <= 0 || random.NextSingle() > 0.3f + 2.4f * here)
                continue;
            var size = new Vector2(random.Between(3.8f, 5.9f), random.Between(3.4f, 5.6f));
            float height = random.Between(2, 3) + (isCity ? here * random.Between(0, 4.5f) : 0);
            TryHouse(
                lot + random.Within(1.4f * (1 - here)),
                size,
                angle + (here < 0.25f ? random.Next(-14, 15) : 0),
                height
            );
        }
        // Only a dense block with at least one new house is paved; others stay open ground.
        if (Houses.Count > before && density > 0.22f)
            Blocks.Add(new Plot(middle, new Vector2(side), angle, Climate.Roofs[2]));
    }

    void TryHouse(Vector2 position, Vector2 size, float angle, float height)
    {
        // A house that does not fit is dropped silently, which is why BuildBlock counts houses
        // instead of attempts.
        if (!IsFree(position, size, angle, 3) || land.Relief.Steepness[position] > 0.5f)
            return;
        Take(position, size, angle);
        Houses.Add(
            new BakedHouse(
                Polyline.Round(position),
                Polyline.Round(size),
                angle,
                MathF.Round(height, 1),
                random.OneOf(Climate.Roofs)
            )
        );
    }

    /// <summary>
    /// Divides estates, each with its own direction, into plots, and keeps those that are on free farmland.
    /// </summary>
    void LayOutFarms()
    {
        const float estate = 130;
        var estates = new Raster<bool>(estate);
        // Stored in an array because the centres are read again for each plot; a lazy query would
        // draw new random offsets each time.
        Vector2[] centres = [.. estates.Indices.Select(cell => estates.CentreOf(cell) + random.Within(estate * 0.4f))];
        foreach (var centre in centres)
        {
            var shore = land.Water.Shore.SlopeAt(centre);
            float angle = MathF.Round(float.RadiansToDegrees(MathF.Atan2(shore.Y, shore.X))) + random.Next(-18, 19);
            // The square is 286 wide, far more than the 130 between estates, so neighbours
            // overlap. Keeping a plot only if this centre is its nearest gives each spot to one
            // estate. The random threshold thins out the fields where farmland fades: at 0.475
            // about half the plots stay.
            foreach (var (position, size) in Subdivide(centre, new Vector2(estate * 2.2f), angle))
                if (
                    cover.Farms.At(position) > random.Between(0.25f, 0.7f)
                    && centres.MinBy(other => Vector2.DistanceSquared(other, position)) == centre
                )
                    TryPlot(position, size, angle);
        }
    }

    /// <summary>
    /// Cuts a piece again and again until its area falls below a limit drawn afresh for each piece,
    /// so plots differ in size. The pieces come lazily, so these draws mix with those of TryPlot in
    /// the caller's loop; storing the result first would change the map.
    /// </summary>
    IEnumerable<(Vector2 Position, Vector2 Size)> Subdivide(Vector2 middle, Vector2 size, float angle) =>
        size.X * size.Y < random.Between(240, 640)
            ? [(middle, size)]
            : Halve(middle, size, angle).SelectMany(half => Subdivide(half.Position, half.Size, angle));

    (Vector2 Position, Vector2 Size)[] Halve(Vector2 middle, Vector2 size, float angle)
    {
        // A side 1.8 times the other or longer is the one that gets cut; for squarer pieces chance
        // decides.
        bool isAcross = size.X > size.Y * random.Between(0.7f, 1.8f);
        var axis = isAcross ? Vector2.UnitX : Vector2.UnitY;
        var way = BakeMath.Heading(float.DegreesToRadians(angle + (isAcross ? 0 : 90))) * Vector2.Dot(size, axis) / 2;
        float fraction = random.Between(0.38f, 0.62f);
        // The parts fill the whole without a gap. For a length of 100 and a fraction of 0.4, the
        // first is 40 long and centred at -30, the second 60 long and centred at 20, and they meet
        // at -10.
        return
        [
            (middle - way * (1 - fraction), size - size * axis * (1 - fraction)),
            (middle + way * fraction, size - size * axis * fraction),
        ];
    }

    void TryPlot(Vector2 position, Vector2 size, float angle)
    {
        var inner = size - new Vector2(2.6f);
        if (!IsFree(position, inner, angle, 3.5f) || cover.BuiltUp.At(position) > 0.12f)
        {
            // A blocked plot is halved and each part tried again, so that fields reach close to
            // roads and shores. Pieces of 130 or less are given up, which ends the recursion.
            if (size.X * size.Y > 130)
                foreach (var half in Halve(position, size, angle))
                    TryPlot(half.Position, half.Size, angle);
            return;
        }
        // A few plots hold a farmhouse instead of a field. Only the house claims ground, so trees
        // can grow on the rest.
        if (random.NextSingle() < 0.025f)
        {
            TryHouse(position, new Vector2(random.Between(4, 6), random.Between(3.2f, 4.4f)), angle, 2.2f);
            return;
        }
        Take(position, inner, angle);
        Plots.Add(new Plot(position, size - new Vector2(0.9f), angle, PatchColor(Climate.Crops, position, 70, 0.28f)));
        if (random.NextSingle() < 0.5f * Climate.Woods)
            foreach (var spot in Polyline.Resample(Corners(position, size, angle)[..2], 4.2f))
                Plant(
                    spot + random.Within(0.6f),
                    random.Between(1.5f, 2.2f),
                    Climate.IsArid ? BakedTreeKind.Palm : BakedTreeKind.Broadleaf
                );
    }

    void PlantTrees()
    {
        var spots = new Raster<bool>(5.4f);
        foreach (int cell in spots.Indices)
        {
            var spot = spots.CentreOf(cell) + random.Within(2.9f);
            // One roll decides between tree, bush and nothing: low rolls give trees and the
            // highest give bushes. A bush needs a roll above 0.93 at best, and middling moisture.
            float roll = random.NextSingle();
            if (taken[spot] || cover.RoadDistance.At(spot) < 5.5f || land.Water.Shore.At(spot) < 4.5f || IsBarren(spot))
                continue;
            float moisture = cover.Moisture.At(spot);
            float height = land.Relief.Broad.At(spot);
            // The random limit blends the kinds of tree: no conifers up to a height of 16, about
            // half at 21, and nothing else from 26 up.
            bool isUpland = !Climate.IsArid && height > random.Between(16, 26);
            bool isGarden = cover.BuiltUp.At(spot) > 0 && roll < 0.3f;
            if (isGarden || roll < 0.94f * cover.Forest.At(spot) + (height < 20 ? 0.012f * moisture : 0))
                Plant(
                    spot,
                    isGarden ? random.Between(1.6f, 2.4f) : random.Between(2.3f, 3.9f),
                    isUpland ? BakedTreeKind.Conifer : Climate.Tree
                );
            else if (
                height < 26
                && roll
                    > 1
                        - 0.07f
                            * BakeMath.SmoothStep(0.08f, 0.25f, moisture)
                            * BakeMath.SmoothStep(0.6f, 0.4f, moisture)
            )
                Plant(spot, random.Between(0.9f, 1.6f), BakedTreeKind.Bush);
        }
    }

    bool IsBarren(Vector2 spot) =>
        land.Source.Landmarks.Exists(mark =>
            Vector2.Distance(mark.Position, spot) < mark.Radius * (mark.Kind == LandmarkKind.Volcano ? 0.62f : 1)
        );

    /// <summary>
    /// Tests nothing itself, so callers must have checked the spot.
    /// </summary>
    void Plant(Vector2 spot, float radius, BakedTreeKind kind)
    {
        int color = kind == BakedTreeKind.Bush ? 0x6E7C3C : PatchColor(Climate.Leaves, spot, 60, 0.14f);
        Trees.Add(new BakedTree(Polyline.Round(spot), MathF.Round(radius, 1), kind, color));
    }

    /// <summary>
    /// Chooses a colour that is similar to those nearby, so that there are patches instead of noise.
    /// </summary>
    int PatchColor(int[] colors, Vector2 spot, float patchSize, float variation)
    {
        // The noise changes slowly over patchSize and gives neighbours a similar pick; the random
        // part lets single ones stand out. The pick can leave the range 0 to 1, hence the clamp:
        // 1.1 with four colours gives index 4, which becomes 3.
        float pick =
            0.5f + 0.55f * new Noise(land.Source.Seed).At(spot, patchSize) + random.Between(-variation, variation);
        return colors[Math.Clamp((int)(pick * colors.Length), 0, colors.Length - 1)];
    }

    /// <summary>
    /// Tests points all over the rectangle, not just its corners, so a narrow road through the
    /// middle is noticed too. Steepness is left to TryHouse.
    /// </summary>
    bool IsFree(Vector2 position, Vector2 size, float angle, float verge) =>
        Footprint(position, size, angle)
            .All(point => !taken[point] && cover.RoadDistance.At(point) > verge && land.Water.Shore.At(point) > 6);

    void Take(Vector2 position, Vector2 size, float angle)
    {
        // Marks half a unit less on each side than the rectangle, so that its edge does not block
        // a close neighbour.
        foreach (var point in Footprint(position, size - Vector2.One, angle))
            taken.Cells[taken.IndexAt(point)] = true;
    }

    static IEnumerable<Vector2> Footprint(Vector2 position, Vector2 size, float angle)
    {
        // Steps along the side from the first corner to the last, and from each step draws a row
        // parallel to the other side, with points about one unit apart.
        var corners = Corners(position, size, angle);
        return Polyline
            .Resample([corners[0], corners[3]], 1)
            .SelectMany(start => Polyline.Resample([start, start + corners[1] - corners[0]], 1));
    }
}
