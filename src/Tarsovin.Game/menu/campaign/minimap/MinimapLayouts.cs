namespace vantor.menu;

/// <summary>The possible maps of a campaign. Saved campaigns contain their names, so do not change those.</summary>
static class MinimapLayouts
{
    const int Halvings = 4;

    /// <summary>How far a new point is moved aside at most, as a fraction of the segment that it divides.</summary>
    const float Roughness = 0.13f;

    /// <param name="Corners">In map units relative to the centre. Y points up.</param>
    /// <param name="Zones">
    /// In the order of the stages. Each is a loop of indices into <paramref name="Corners"/>, and neighbours use the
    /// same corners.
    /// </param>
    public record Plan(string Name, (float x, float y)[] Corners, int[][] Zones);

    // csharpier-ignore
    public static readonly Plan[] All =
    [
        new(
            "River Provinces",
            [
                (-830, -40), (-720, 310), (-400, 410), (-350, 40), (-440, -340), (-740, -350), (70, 430), (150, 50),
                (-60, -450), (230, -340), (490, 400), (810, 260), (540, -10), (830, -170), (590, -420),
            ],
            [[0, 1, 2, 3, 4, 5], [2, 6, 7, 3], [3, 7, 9, 8, 4], [6, 10, 11, 12, 7], [7, 12, 13, 14, 9]]
        ),
        new(
            "Highlands",
            [
                (-820, 50), (-660, 390), (-260, 420), (-230, 10), (-290, -410), (-700, -370), (20, 340), (250, 400),
                (290, -10), (190, -420), (630, 420), (840, 190), (740, -40), (710, -390),
            ],
            [[0, 3, 4, 5], [0, 1, 2, 3], [2, 6, 7, 8, 9, 4, 3], [8, 12, 13, 9], [7, 10, 11, 12, 8]]
        ),
        new(
            "Borderlands",
            [
                (-840, -130), (-700, 100), (-370, -10), (-310, -370), (-690, -420), (-610, 400), (-130, 440), (-50, 90),
                (260, -10), (190, -350), (360, 420), (630, 290), (570, 30), (840, -70), (770, -380), (420, -440),
            ],
            [[8, 12, 13, 14, 15, 9], [6, 10, 11, 12, 8, 7], [2, 7, 8, 9, 3], [1, 5, 6, 7, 2], [0, 1, 2, 3, 4]]
        ),
    ];

    public static SvgPolygon OutlineOf(Plan plan, int[] zone)
    {
        var borders = zone.Select((corner, i) => Border(plan, corner, zone[(i + 1) % zone.Length]));
        var polygon = new SvgPolygon(Vector2.Zero, [.. borders.SelectMany(points => points.SkipLast(1))]);
        polygon.FixLoopDirection();
        return polygon;
    }

    // Makes the line between two corners irregular: halves it several times, and moves each new point aside. Starts at
    // the corner with the lower index, so that the random line is identical for both neighbours.
    static IEnumerable<Vector2> Border(Plan plan, int from, int to)
    {
        if (from > to)
            return Border(plan, to, from).Reverse();
        var dice = new Rand(1000 * plan.Corners.Length + 31 * from + 7 * to);
        List<Vector2> points = [.. new[] { from, to }.Select(i => new Vector2(plan.Corners[i].x, plan.Corners[i].y))];
        for (int pass = 0; pass < Halvings; pass++)
        for (int i = points.Count - 1; i > 0; i--)
        {
            var along = points[i] - points[i - 1];
            var aside = new Vector2(-along.Y, along.X) * Roughness * dice.RandomInt(-100, 101) / 100;
            points.Insert(i, points[i - 1] + along / 2 + aside);
        }
        return points;
    }
}
