namespace com.vantorstudios.foundation;

// Smoothed versions of the outline, relative to the polygon's position. Quality is the number of points per corner.
public partial class SvgPolygon
{
    /// <summary>A Bezier curve with all corners as control points. It is not closed.</summary>
    public Vector2[] BezierCurve(int quality)
    {
        int count = quality * coordinates.Length;
        return [.. Enumerable.Range(0, count).Select(i => Utils.BezierCurve(coordinates, (double)i / count))];
    }

    /// <summary>A closed curve through the midpoints of all edges.</summary>
    public Vector2[] MidPointCubicCurve(int quality)
    {
        var samples = new Vector2[quality * coordinates.Length];
        var (t, leadingRepeats) = (0f, 0);
        for (int i = 0; i < samples.Length; i++, t += 1f / samples.Length)
        {
            samples[i] = Utils.MidPointCubicCurve(coordinates, t, closeLoop: true);
            if (i == 0 || !samples[i].IsNear(samples[i - 1]))
                continue;

            // The sample repeats the previous one. Move that one back towards its predecessor; near the start, drop a
            // sample instead.
            if (i >= 3)
                samples[i - 1] = (samples[i - 2] + samples[i - 1]) * 0.5f;
            else
                leadingRepeats++;
        }
        return samples[leadingRepeats..];
    }

    /// <summary>
    /// An open spline through all corners. Here, quality is the number of points per edge, including both its ends.
    /// </summary>
    public Vector2[] CatmullSpline(CatmullRomType type, int quality) =>
        [.. CatmullRom.Interpolate(coordinates, quality, type)];

    /// <summary>A closed, uniform Catmull-Rom spline through all corners.</summary>
    public Vector2[] CatmullSpline(int quality)
    {
        var points = new Vector2[quality * coordinates.Length];
        for (int i = 0; i < coordinates.Length; i++)
        {
            var (p0, p1, p2, p3) = (
                coordinates.Around(i - 1),
                coordinates[i],
                coordinates.Around(i + 1),
                coordinates.Around(i + 2)
            );
            for (int k = 0; k < quality; k++)
            {
                float t = (float)k / quality;
                var (square, cube) = (2 * p0 - 5 * p1 + 4 * p2 - p3, 3 * p1 - p0 - 3 * p2 + p3);
                points[quality * i + k] = 0.5f * (2 * p1 + (p2 - p0) * t + square * t * t + cube * t * t * t);
            }
        }
        return points;
    }
}
