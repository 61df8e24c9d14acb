namespace com.vantorstudios.foundation;

/// <summary>How a spline spaces its knots.</summary>
public enum CatmullRomType
{
    /// <summary>No curve at all.</summary>
    None = 0,

    /// <summary>By the square root of the distance between points.</summary>
    Centripetal = 1,
    Uniform = 2,

    /// <summary>By the distance between points.</summary>
    Chordal = 3,
}

/// <summary>Smooths a line of points by adding more between them, along a spline through them all.</summary>
public static class CatmullRom
{
    /// <param name="pointsPerSegment">Counts both ends of a segment.</param>
    public static List<Vector2> Interpolate(
        IReadOnlyList<Vector2> coordinates,
        int pointsPerSegment,
        CatmullRomType curveType
    )
    {
        if (curveType == CatmullRomType.None || coordinates.Count <= 2)
            return [.. coordinates];

        // The ends get the neighbours that they would have in a loop whose last point repeats its first.
        List<Vector2> controls = [coordinates[^2], .. coordinates, coordinates[1]];
        List<Vector2> curve = [coordinates[0]];
        for (int index = 0; index < coordinates.Count - 1; index++)
            curve.AddRange(Interpolate(controls, index, pointsPerSegment, curveType).Skip(1));
        return curve;
    }

    /// <summary>The segment between the middle two of the four points from <paramref name="index"/> on.</summary>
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
    /// One coordinate of the spline with control values <paramref name="p"/> at knots <paramref name="time"/>.
    /// </summary>
    public static float Interpolate(float[] p, float[] time, float t)
    {
        var (a1, a2, a3) = (Blend(p[0], p[1], 0, 1), Blend(p[1], p[2], 1, 2), Blend(p[2], p[3], 2, 3));
        return Blend(Blend(a1, a2, 0, 2), Blend(a2, a3, 1, 3), 1, 2);

        // A repeated point makes two knots equal, and there is then nothing to blend.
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
