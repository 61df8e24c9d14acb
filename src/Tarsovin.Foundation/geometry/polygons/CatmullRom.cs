namespace com.vantorstudios.foundation;

/// <summary>Determines the distance between a spline's knots.</summary>
public enum CatmullRomType
{
    /// <summary>Straight lines, without a spline.</summary>
    None = 0,

    /// <summary>The square root of the distance between the points.</summary>
    Centripetal = 1,
    Uniform = 2,

    /// <summary>The distance between the points.</summary>
    Chordal = 3,
}

/// <summary>Smooths a line by inserting points along a spline. The spline passes through all original points.</summary>
public static class CatmullRom
{
    /// <param name="pointsPerSegment">Includes both end points of the segment.</param>
    public static List<Vector2> Interpolate(
        IReadOnlyList<Vector2> coordinates,
        int pointsPerSegment,
        CatmullRomType curveType
    )
    {
        if (curveType == CatmullRomType.None || coordinates.Count <= 2)
            return [.. coordinates];

        // The first and the last point have only one neighbour. Take the other from the opposite end, as if the line
        // were a closed loop that repeats its first point at the end.
        List<Vector2> controls = [coordinates[^2], .. coordinates, coordinates[1]];
        List<Vector2> curve = [coordinates[0]];
        for (int index = 0; index < coordinates.Count - 1; index++)
            curve.AddRange(Interpolate(controls, index, pointsPerSegment, curveType).Skip(1));
        return curve;
    }

    /// <summary>
    /// Interpolates one segment. Of the four points from <paramref name="index"/> on, it connects the middle two.
    /// </summary>
    public static List<Vector2> Interpolate(
        IReadOnlyList<Vector2> points,
        int index,
        int pointsPerSegment,
        CatmullRomType curveType
    )
    {
        var (x, y, knots) = (new float[4], new float[4], new float[4]);
        for (int i = 0; i < 4; i++)
        {
            x[i] = points[index + i].X;
            y[i] = points[index + i].Y;
            if (i > 0)
                knots[i] = knots[i - 1] + KnotSpacing(points[index + i - 1], points[index + i], curveType);
        }

        var (start, span) = (points[index + 1], knots[2] - knots[1]);
        List<Vector2> segment = [start];
        for (int i = 1; i < pointsPerSegment - 1; i++)
        {
            float t = knots[1] + span * i / (pointsPerSegment - 1);
            segment.Add(span == 0 ? start : new Vector2(Interpolate(x, knots, t), Interpolate(y, knots, t)));
        }
        segment.Add(points[index + 2]);
        return segment;
    }

    /// <summary>
    /// Evaluates one coordinate of the spline, with the control values <paramref name="p"/> at the knots
    /// <paramref name="time"/>.
    /// </summary>
    public static float Interpolate(float[] p, float[] time, float t)
    {
        var (a1, a2, a3) = (Blend(p[0], p[1], 0, 1), Blend(p[1], p[2], 1, 2), Blend(p[2], p[3], 2, 3));
        return Blend(Blend(a1, a2, 0, 2), Blend(a2, a3, 1, 3), 1, 2);

        // If two points are equal, so are their knots. Return the first value to avoid a division by zero.
        float Blend(float from, float to, int first, int last)
        {
            float span = time[last] - time[first];
            return span == 0 ? from : from * (time[last] - t) / span + to * (t - time[first]) / span;
        }
    }

    static float KnotSpacing(Vector2 from, Vector2 to, CatmullRomType curveType) =>
        curveType switch
        {
            CatmullRomType.Uniform => 1,
            CatmullRomType.Centripetal => MathF.Pow(Vector2.DistanceSquared(from, to), 0.25f),
            _ => Vector2.Distance(from, to),
        };
}
