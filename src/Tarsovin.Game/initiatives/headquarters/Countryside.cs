/*
 * Generates the landscape as one mesh from sine waves and a random source with a fixed seed, so
 * each kind looks the same whenever it is built. Of looks up the climate and runs Build, whose
 * steps add ground, road, fields, houses, trees, boulders and yard to a shared SolidBuilder.
 * HeightAt shapes the relief, and OnGround turns it into positions for whatever stands or lies on
 * it. The steps depend on their order: they draw from the same random sequence, and Scatter avoids
 * the plots that Plough has recorded.
 */
namespace vantor.game;

/// <summary>
/// The land around the headquarters: fields and a small village, a road to the gate, and wooded hills in the distance.
/// </summary>
sealed class Countryside
{
    /// <summary>
    /// Hills scales the height of the relief, and Trees counts attempts, not trees. The number of
    /// crops also sets how many fields are sown, and the second crop colour tints the leaves, so
    /// there must be at least two.
    /// </summary>
    sealed record Climate(string Dry, string Lush, string Rock, string Leaves, float Hills, int Trees, string[] Crops);

    const float Reach = 400;
    const float Cell = 16;
    const float FlatRadius = 150;
    const float RoadHalfWidth = 5.5f;

    static readonly Vector2 YardHalfSize = new(70, 53);
    static readonly Vector2 Hamlet = new(-112, 62);
    static readonly Vector2 PlotSize = new(34, 26);
    static readonly Color Dust = Color.Hex("#CDB585");
    static readonly Color Bark = Color.Hex("#6B4F33");
    static readonly Color InShadow = new(0.66f, 0.68f, 0.74f);
    /// <summary>
    /// Holds the last kind only. Asking for it again returns the same Mesh object, while
    /// alternating between kinds rebuilds the land each time.
    /// </summary>
    static (string Kind, Mesh Mesh) latest = ("", new());

    static readonly Dictionary<string, Climate> Climates = new()
    {
        ["grass"] = new(
            "#A9B05E",
            "#66953F",
            "#9C8F74",
            "#437A34",
            58,
            900,
            ["#D9BE58", "#7FB043", "#A88454", "#B5C455"]
        ),
        ["sand"] = new("#E2C48C", "#C6A66A", "#B98A5C", "#76873F", 44, 200, ["#D8B866", "#8FA24C", "#B08C58"]),
        ["stone"] = new("#B0A48A", "#83905F", "#8B8680", "#3B6444", 92, 520, ["#BFAE66", "#7E9A4E", "#94795A"]),
    };

    readonly Climate climate;
    readonly SolidBuilder shapes = new();
    readonly List<Vector2> plots = [];

    // A random source of its own, so that scenery does not change the game's sequence of random numbers.
    readonly Random random = new(11);

    Countryside(Climate climate) => this.climate = climate;

    /// <param name="kind">"grass", "sand" or "stone".</param>
    public static Mesh Of(string kind)
    {
        // An unknown kind throws in the lookup, before the stored mesh is replaced.
        if (latest.Kind != kind)
            latest = (kind, new Countryside(Climates[kind]).Build());
        return latest.Mesh;
    }

    /// <summary>A smooth wave between about -1 and 1, which is different for each salt.</summary>
    static float Swell(Vector2 point, float wavelength, float salt)
    {
        // Turns the point into radians, one full turn per wavelength along X. The weights 0.55 and
        // 0.45 add up to 1, which bounds the result, and the inner sines bend the crests so that
        // they do not form a regular grid.
        var at = point * (MathF.Tau / wavelength);
        return 0.55f * MathF.Sin(at.X + salt + 1.3f * MathF.Sin(0.7f * at.Y + 2 * salt))
            + 0.45f * MathF.Sin(1.2f * at.Y - salt + 1.1f * MathF.Sin(0.8f * at.X + salt));
    }

    /// <summary>
    /// The sine is 0 down to y = -70, so the road is straight as far as that. Its bends then grow,
    /// and at y = -170 it lies about 25 units to the side of negative X.
    /// </summary>
    static float RoadX(float y) => 26 * MathF.Sin(MathF.Min(0, y + 70) / 55) * Maths.InverseLerp(-70, -170, y);

    /// <summary>The distance from the road, which leads south from the middle of the yard.</summary>
    static float FromRoad(Vector2 point) => point.Y < 0 ? MathF.Abs(point.X - RoadX(point.Y)) : point.Length();

    /// <summary>
    /// Keeps the yard's rectangle, the road and a circle of 26 around the hamlet clear, each
    /// widened by the margin. With a margin of 5, a point must be more than 10.5 from the middle of
    /// the road.
    /// </summary>
    static bool IsFree(Vector2 point, float margin) =>
        (MathF.Abs(point.X) > YardHalfSize.X + margin || MathF.Abs(point.Y) > YardHalfSize.Y + margin)
        && FromRoad(point) > RoadHalfWidth + margin
        && Vector2.Distance(point, Hamlet) > 26 + margin;

    /// <summary>
    /// Turns the shape about its own foot and then moves it. In the reverse order, it would swing
    /// around the middle of the yard.
    /// </summary>
    static Matrix4x4 Placed(Vector3 foot, float degrees) =>
        Matrix4x4.CreateRotationZ(degrees * Maths.Deg2Rad) * Matrix4x4.CreateTranslation(foot);

    Mesh Build()
    {
        LayGround();
        LayRoad();
        LayFields();
        BuildHamlet();
        // The same wave as in GroundColor, so that the trees stand on the moist ground.
        Scatter(climate.Trees, point => Swell(point, 150, 4) + RandomBetween(-0.35f, 0.35f) > 0.15f, PlantTree);
        Scatter(90, _ => true, DropBoulder);
        LayYard();
        return shapes.ToMesh();
    }

    float RandomBetween(float least, float most) => float.Lerp(least, most, random.NextSingle());

    float HeightAt(Vector2 point)
    {
        // The first factor grows between 150 and 260 units from the middle, the second between 22
        // and 90 from the road. Their product raises hills only where both do, which leaves a
        // valley for the road.
        float rise =
            Maths.SmoothStep(0, 1, (point.Length() - FlatRadius) / 110) * Maths.InverseLerp(22, 90, FromRoad(point));
        // The absolute value makes ridges where the long wave crosses zero. The bracket stays
        // between 0 and 0.74, so hills never become pits, and those of "grass" reach at most about
        // 43.
        return climate.Hills * rise * (0.62f - 0.5f * MathF.Abs(Swell(point, 330, 1)) + 0.12f * Swell(point, 85, 2));
    }

    // Negative is up. Level ground is a little lower than the yard, which covers it.
    Vector3 OnGround(Vector2 point, float lift = 0) => new(point, 0.3f - HeightAt(point) - lift);

    Color GroundColor(Vector2 point)
    {
        float moisture = 0.5f + 0.45f * Swell(point, 150, 4) + 0.2f * Swell(point, 47, 7);
        var soil = Color.Lerp(Color.Hex(climate.Dry), Color.Hex(climate.Lush), moisture);
        // Rock shows through from a height of 14 and covers the soil at 34.
        return Color.Lerp(soil, Color.Hex(climate.Rock), Maths.InverseLerp(14, 34, HeightAt(point)));
    }

    void LayGround()
    {
        // The shift of up to 4 units depends on the coordinates alone, so neighbouring facets
        // compute the same corner. A random shift would tear gaps between them.
        Vector3 Corner(float x, float y) =>
            OnGround(
                new Vector2(x, y) + 4 * new Vector2(MathF.Sin(x * 1.7f + y * 2.9f), MathF.Sin(x * 3.1f - y * 1.3f))
            );

        void Facet(params ReadOnlySpan<Vector3> corners) =>
            shapes.AddPatch(
                corners,
                GroundColor((corners[0] + corners[1] + corners[2]).XY() / 3).Lighten(RandomBetween(0, 0.035f))
            );

        for (float x = -Reach; x < Reach; x += Cell)
        for (float y = -Reach; y < Reach; y += Cell)
        {
            if (new Vector2(x, y).Length() > Reach)
                continue;
            Facet(Corner(x, y), Corner(x + Cell, y), Corner(x + Cell, y + Cell));
            Facet(Corner(x, y), Corner(x + Cell, y + Cell), Corner(x, y + Cell));
        }
    }

    // Bare ground with a ragged edge, worn into lighter and darker patches. The road to the gate lies above it.
    void LayYard()
    {
        var soil = Color.Lerp(Dust, Color.Hex(climate.Dry), 0.5f);
        // The depth of 0.05 puts the yard above level ground, which lies at 0.3.
        Patch(Vector2.Zero, YardHalfSize + new Vector2(2), 0.05f, 48, soil);
        for (int i = 0; i < 70; i++)
        {
            var size = new Vector2(RandomBetween(5, 17), RandomBetween(2, 7));
            // Keeps the whole patch within the yard, whatever its size.
            var room = YardHalfSize - size;
            var at = new Vector2(RandomBetween(-room.X, room.X), RandomBetween(-room.Y, room.Y));
            // Each patch lies slightly above the one before, from 0.045 to 0.0105, so that
            // overlapping patches never share a plane.
            Patch(at, size, 0.045f - 0.0005f * i, 9, Color.Lerp(soil, i % 2 == 0 ? Dust.Lighten(0.1f) : Bark, 0.11f));
        }
    }

    /// <summary>A flat patch with an uneven edge. Its shape is between an oval and a rectangle.</summary>
    void Patch(Vector2 middle, Vector2 radius, float depth, int corners, Color color)
    {
        var outline = new Vector3[corners];
        for (int corner = 0; corner < corners; corner++)
        {
            var heading = Vector2.UnitX.Rotated(360f * corner / corners);
            // Stretches the circle towards a rectangle: the reach is 1 along the axes and about
            // 1.3 on the diagonal. The random factor only pulls corners inwards, so the patch
            // stays within its radius.
            float reach =
                MathF.Pow(MathF.Pow(heading.X, 8) + MathF.Pow(heading.Y, 8), -1 / 8f) * RandomBetween(0.95f, 1);
            outline[corner] = new(middle + radius * heading * reach, depth);
        }
        shapes.AddPatch(outline, color);
    }

    void LayRoad()
    {
        const float Stride = 8;
        void Strip(float y, float from, float to, float lift, Color color) =>
            shapes.AddPatch(
                [
                    OnGround(new(RoadX(y) + from, y), lift),
                    OnGround(new(RoadX(y) + to, y), lift),
                    OnGround(new(RoadX(y - Stride) + to, y - Stride), lift),
                    OnGround(new(RoadX(y - Stride) + from, y - Stride), lift),
                ],
                color
            );

        for (float y = -10; y > -Reach; y -= Stride)
        {
            // On level ground the road lies at 0.3 - 0.31 = -0.01, just above the yard's patches,
            // and the two wheel tracks at -0.08. Consecutive strips share an edge, since both take
            // it from RoadX at the same y.
            Strip(y, -RoadHalfWidth, RoadHalfWidth, 0.31f, Dust);
            Strip(y, -3.2f, -1.8f, 0.38f, Color.Lerp(Dust, Bark, 0.22f));
            Strip(y, 1.8f, 3.2f, 0.38f, Color.Lerp(Dust, Bark, 0.22f));
        }
    }

    void LayFields()
    {
        const float Angle = 14;
        for (int column = -5; column <= 5; column++)
        for (int row = -6; row <= 6; row++)
        {
            // Odd rows are shifted by 0.4 of a column, like bricks. The remainder is -1 for
            // negative odd rows, which therefore shift the other way.
            var centre = (new Vector2(column + 0.4f * (row % 2), row) * (PlotSize + new Vector2(3))).Rotated(Angle);
            // Four crops give each suitable place a chance of 0.8, three a chance of 0.6. The
            // random number is drawn last, for suitable places only, so changing the other
            // conditions alters all later scenery.
            if (
                centre.Length() < FlatRadius + 4
                && IsFree(centre, 19)
                && RandomBetween(0, 1) < 0.2f * climate.Crops.Length
            )
                Plough(centre, Angle);
        }
    }

    void Plough(Vector2 centre, float degrees)
    {
        const float FurrowSpacing = 3.2f;
        var crop = Color.Hex(climate.Crops[random.Next(climate.Crops.Length)]);
        // Swapping the sides and turning by a further 90 degrees covers the same rectangle, but
        // with furrows that run across it.
        var (size, turn) =
            random.Next(2) == 0 ? (PlotSize, degrees) : (new Vector2(PlotSize.Y, PlotSize.X), degrees + 90);
        var place = Placed(centre.ToVector3(0.3f), turn);
        shapes.AddBox(place, new(size, 0.4f), Vector2.One, Color.Lerp(crop, Bark, 0.3f));
        // On a plot 26 deep, the furrows run from -10.9 to 11.5, which makes eight. Each is placed
        // in the plot's own axes first and then turned with it.
        for (float y = (FurrowSpacing - size.Y) / 2 + 0.5f; y < size.Y / 2 - 1; y += FurrowSpacing)
            shapes.AddBox(
                Matrix4x4.CreateTranslation(0, y, -0.4f) * place,
                new(size.X - 2, 2.5f, 0.8f),
                new(1, 0.4f),
                crop
            );
        plots.Add(centre);
    }

    void BuildHamlet()
    {
        for (int house = 0; house < 9; house++)
        {
            // A spiral whose radius grows with the square root spreads the houses evenly. The last
            // one stands about 24 from the middle, within the circle of 26 that IsFree keeps
            // clear.
            var at = Hamlet + new Vector2(8.5f * MathF.Sqrt(house), 0).Rotated(Maths.GoldenAngle * house);
            var size = new Vector3(RandomBetween(7, 10), RandomBetween(5.5f, 7), RandomBetween(4, 5.5f));
            var place = Placed(OnGround(at), 90 * random.Next(2) + RandomBetween(5, 20));
            CastShadow(at, size.X * 0.6f, size.Z);
            shapes.AddBox(place, size, Vector2.One, Color.Hex(house % 2 == 0 ? "#EFE3C8" : "#D9C29A"));
            // The roof starts at the top of the walls and is 12 percent larger, so that it
            // overhangs.
            shapes.AddBox(
                Matrix4x4.CreateTranslation(0, 0, -size.Z) * place,
                new(size.XY() * 1.12f, 2.2f),
                Vector2.UnitX,
                Color.Hex(house % 3 == 0 ? "#8D7B66" : "#B9603F")
            );
        }
    }

    void Scatter(int tries, Func<Vector2, bool> suits, Action<Vector2> put)
    {
        for (int i = 0; i < tries; i++)
        {
            // Distances are drawn evenly, from 53 to 340, which makes the scenery denser near the
            // yard. Unsuitable points are dropped without another attempt, so fewer objects than
            // tries appear.
            var point = new Vector2(RandomBetween(YardHalfSize.Y, 0.85f * Reach), 0).Rotated(RandomBetween(0, 360));
            if (IsFree(point, 5) && suits(point) && !plots.Exists(plot => Vector2.Distance(plot, point) < 20))
                put(point);
        }
    }

    void PlantTree(Vector2 at)
    {
        float width = RandomBetween(6.5f, 11);
        var leaves = Color.Lerp(Color.Hex(climate.Leaves), Color.Hex(climate.Crops[1]), RandomBetween(0, 0.5f));
        // The width also determines how far the tree is turned.
        Matrix4x4 Up(float height) => Placed(OnGround(at, height), 40 * width);

        CastShadow(at, 0.5f * width, width);
        // The trunk starts 1 below the ground, so that no gap shows on a slope, and its top, 3
        // above the ground, is hidden in the crown.
        shapes.AddRound(Up(-1), new(1.4f, 1.4f, 4), top: 0.7f, sides: 3, Bark);
        // A conifer on the hills, a broad-leaved tree in the valley.
        if (HeightAt(at) > RandomBetween(0, 12))
        {
            shapes.AddRound(Up(2), new(width, width, 1.1f * width), top: 0, sides: 5, leaves);
            // The upper cone starts halfway up the lower one. For a width of 10, they span 2 to 13
            // and 7.5 to 17.5.
            shapes.AddRound(
                Up(2 + 0.55f * width),
                new(0.7f * width, 0.7f * width, width),
                top: 0,
                sides: 5,
                leaves.Lighten(0.06f)
            );
            return;
        }
        shapes.AddRound(Up(2.5f), new(0.5f * width, 0.5f * width, 0.3f * width), top: 2, sides: 6, leaves);
        // Starts exactly where the lower part of the crown ends, at 5.5 for a width of 10.
        shapes.AddRound(Up(2.5f + 0.3f * width), new(width, width, 0.5f * width), top: 0.45f, sides: 6, leaves);
    }

    void DropBoulder(Vector2 at)
    {
        // One random factor scales all three sides, so boulders differ in size but not in
        // proportions. They are at least 1.5 high and sunk by 0.6.
        var size = RandomBetween(2.5f, 7) * new Vector3(1.2f, 0.9f, 0.6f);
        CastShadow(at, 0.45f * size.X, size.Z);
        shapes.AddRound(
            Placed(OnGround(at, -0.6f), RandomBetween(0, 360)),
            size,
            top: 0.5f,
            sides: 5,
            Color.Hex(climate.Rock)
        );
    }

    void CastShadow(Vector2 foot, float radius, float height)
    {
        Span<Vector3> outline = stackalloc Vector3[6];
        var middle = foot + 0.7f * height * HeadquartersModels.ShadowPerHeight;
        // Each corner takes its own ground height, so the shadow follows the slope. It is lifted
        // further on high ground, from 0.15 on the level to 2.15 at a height of 50, where the
        // relief could otherwise poke through the flat patch.
        for (int corner = 0; corner < outline.Length; corner++)
            outline[corner] = OnGround(
                middle + new Vector2(radius, 0).Rotated(60 * corner),
                0.15f + 0.04f * HeightAt(foot)
            );
        // The darkened colour of the ground at the foot stands for the shadow, so the patch needs
        // no transparency.
        shapes.AddPatch(outline, GroundColor(foot) * InShadow);
    }
}
