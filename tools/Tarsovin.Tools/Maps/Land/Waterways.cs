/*
 * Turns the drawn watercourses into rasters of shore distance, nearest body and water level, and
 * places the dam. The constructor first traces each course into a channel, which also fills the
 * list of bodies, and then measures each cell against all channels. The channels are needed only
 * during construction. Shore distances come from a channel's centre line, less half its width,
 * plus noise that makes the edge ragged.
 */
namespace Tarsovin.Tools;

/// <summary>The rivers and lakes of a map, with their meanders and shores.</summary>
public sealed class Waterways
{
    const float ReservoirLevel = 9;
    const float StretchLength = 260;

    /// <summary>A lake, or a stretch of river about as long as a zone is wide.</summary>
    /// <param name="Flow">The direction of a river; zero for a lake.</param>
    public sealed record Body(Vector2 Flow);

    public List<Body> Bodies { get; } = [];

    /// <summary>Distance to the nearest shore; negative on the water.</summary>
    public Surface Shore { get; } = new(Surface.Coarse);

    /// <summary>Index of the nearest body.</summary>
    public Raster<int> NearestBody { get; } = new(Surface.Coarse);

    /// <summary>The height that the water stands at, fading away inland.</summary>
    public Surface Level { get; } = new(Surface.Coarse);

    /// <summary>The two ends of the dam's wall.</summary>
    public (Vector2 From, Vector2 To)? Dam { get; }

    readonly Noise noise;

    public Waterways(MapSource source)
    {
        noise = new Noise(source.Seed).Layer(10);
        // ToList makes the tracing happen once, since Trace adds to Bodies and the indices it
        // hands out depend on how many are there.
        var channels = source.Waters.Select(Trace).ToList();
        Shore.ForEach((x, y) => MeasureShore(channels, Shore.IndexOf(x, y)));
        if (source.Waters.Find(water => water.Kind == WaterKind.Reservoir) is { } reservoir)
        {
            // The course's first point is the dam's middle, and the wall runs 12 past the nominal
            // width on each side: a width of 100 gives a wall of 124.
            var half = BakeMath.LeftOf(Upstream(reservoir)) * (reservoir.Widths[0] / 2 + 12);
            Dam = (reservoir.Points[0] - half, reservoir.Points[0] + half);
        }
    }

    /// <summary>
    /// Line, Widths and Bodies run parallel: one index means the same point in all three.
    /// </summary>
    sealed record Channel(Watercourse Course, Vector2[] Line, float[] Widths, int[] Bodies);

    static Vector2 Upstream(Watercourse reservoir) => Vector2.Normalize(reservoir.Points[1] - reservoir.Points[0]);

    Channel Trace(Watercourse course)
    {
        bool isRiver = course.Kind == WaterKind.River;
        var drawn = Polyline.Resample(Polyline.Curve(course.Points, 12), 9);
        var line = isRiver ? Meander(drawn) : drawn;
        // Measured on the line before it meanders, which works because Meander keeps the number
        // and order of points.
        float[] widths = [.. drawn.Select(point => WidthAt(course, point) * (1 + 0.26f * noise.At(point, 60)))];

        int stretches = isRiver ? Math.Max(1, (int)MathF.Round(Polyline.Length(line) / StretchLength)) : 1;
        // Divides the points evenly among the stretches. With 2 bodies present, 90 points and 3
        // stretches, points 0 to 29 get body 2, the next 30 body 3 and the last 30 body 4. The
        // loop below adds the bodies in that same order.
        int[] bodies = [.. line.Select((_, i) => Bodies.Count + i * stretches / line.Length)];
        foreach (var stretch in line.Index().GroupBy(point => bodies[point.Index], point => point.Item))
            Bodies.Add(new Body(isRiver ? Vector2.Normalize(stretch.Last() - stretch.First()) : default));
        return new Channel(course, line, widths, bodies);
    }

    static float WidthAt(Watercourse course, Vector2 point)
    {
        float place = Polyline.Nearest(course.Points, point).Place;
        // Place counts course points, with a fraction between them. The limit keeps a next width
        // to blend with at the very end, so a course needs at least two widths.
        int before = Math.Min((int)place, course.Widths.Length - 2);
        return float.Lerp(course.Widths[before], course.Widths[before + 1], BakeMath.SmoothStep(0, 1, place - before));
    }

    // The meanders become smaller towards both ends, so that the river still meets the lake or river there.
    Vector2[] Meander(Vector2[] line)
    {
        // A copy, so that directions are taken from the unswung line and one swing does not
        // disturb the next.
        Vector2[] swung = [.. line];
        float phase = 0;
        for (int i = 1; i < line.Length - 1; i++)
        {
            // Noise varies the step and so the length of the bends; without it a full wave takes
            // about 23 points.
            phase += 0.27f + 0.24f * noise.Layer(1).At(line[i], 90);
            float swing =
                (15 + 18 * noise.Layer(2).At(line[i], 130))
                * BakeMath.SmoothStep(0, 9, Math.Min(i, line.Length - 1 - i));
            swung[i] += BakeMath.LeftOf(Vector2.Normalize(line[i + 1] - line[i - 1])) * swing * MathF.Sin(phase);
        }
        return swung;
    }

    void MeasureShore(List<Channel> channels, int cell)
    {
        var point = Shore.CentreOf(cell);
        // The ground's width stands for "none found" until a channel comes nearer.
        float toReservoir = BakedMap.GroundSize.X;
        float toLowWater = BakedMap.GroundSize.X;
        Shore.Cells[cell] = BakedMap.GroundSize.X;
        foreach (var channel in channels)
        {
            var (distance, body) = ShoreOf(channel, point);
            if (channel.Course.Kind == WaterKind.Reservoir)
                toReservoir = MathF.Min(toReservoir, distance);
            else
                toLowWater = MathF.Min(toLowWater, distance);
            if (distance < Shore.Cells[cell])
                (Shore.Cells[cell], NearestBody.Cells[cell]) = (distance, body);
        }
        toLowWater = MathF.Max(toLowWater, 0);
        // Shares the height out between the reservoir and other water. At 50 from low water and
        // 150 from the reservoir the fraction is 0.25, and the fade halves that again, giving
        // 1.125. The test for the reservoir itself also avoids dividing zero by zero.
        float fraction = toReservoir <= 0 ? 1 : toLowWater / (toLowWater + toReservoir);
        Level.Cells[cell] = ReservoirLevel * fraction * BakeMath.SmoothStep(300, 0, toReservoir);
    }

    (float Distance, int Body) ShoreOf(Channel channel, Vector2 point)
    {
        var course = channel.Course;
        float raggedness = course.Kind == WaterKind.River ? 3 : 20;
        // Keeps the shore smooth within 30 of the dam, so that it meets the wall neatly, and fully
        // ragged from 130 on.
        if (course.Kind == WaterKind.Reservoir)
            raggedness *= 1.4f * BakeMath.SmoothStep(30, 130, Vector2.Distance(point, course.Points[0]));

        var (distance, place) = Polyline.Nearest(channel.Line, point);
        int before = Math.Min((int)place, channel.Line.Length - 2);
        distance -= float.Lerp(channel.Widths[before], channel.Widths[before + 1], place - before) / 2;
        distance += raggedness * noise.Layer(3).Fractal(point, course.Kind == WaterKind.River ? 24 : 64, 3);
        // Cuts the reservoir off straight at the dam: a point 20 downstream of the wall gets a
        // distance of at least 20, however wide the water is.
        if (course.Kind == WaterKind.Reservoir)
            distance = MathF.Max(distance, Vector2.Dot(course.Points[0] - point, Upstream(course)));
        return (distance, channel.Bodies[before]);
    }
}
