using Clipper2Lib;

namespace com.vantorstudios.foundation;

public partial class SvgPolygon
{
    const float UnionUpscale = 1000;
    const float UnionDownscale = 0.001f;
    const int MaxSliverCorners = 5;
    const float MaxBorderGap = 5;

    /// <summary>Transforms the corners, scales them up, and truncates them to integers.</summary>
    public List<Vector2> ToPath(float upscale, Matrix4x4 transform) =>
        [
            .. coordinates
                .Select(corner => Vector4.Transform(position + corner, transform))
                .Select(placed => Vector2.Truncate(new Vector2(placed.X, placed.Y) / placed.W * upscale)),
        ];

    /// <summary>
    /// Joins polygons that touch. Each is transformed by the matrix with the same index. Where two overlap, the result
    /// has a hole, whose outline is returned as a separate polygon. Drops all results with five corners or fewer.
    /// </summary>
    public static List<SvgPolygon> Merge(IReadOnlyList<SvgPolygon> polygons, IReadOnlyList<Matrix4x4> matrices)
    {
        List<SvgPolygon> merged = [];
        if (polygons.Count == 0)
            return merged;

        var clipper = new Clipper64 { PreserveCollinear = false };
        foreach (var (index, polygon) in polygons.Index())
            clipper.AddSubject(
                new Path64(polygon.ToPath(UnionUpscale, matrices[index]).Select(point => new Point64(point.X, point.Y)))
            );

        var outlines = new Paths64();
        if (!clipper.Execute(ClipType.Union, FillRule.EvenOdd, outlines))
        {
            Log.Error(
                "The clipping algorithm returned false. Unsure what that means. There are {0} (ignored) solutions and {1} SvgPolygons",
                outlines.Count,
                polygons.Count
            );
            return merged;
        }

        foreach (var outline in outlines)
        {
            if (outline.Count > MaxSliverCorners)
                merged.Add(
                    new SvgPolygon(
                        Vector2.Zero,
                        [.. outline.Select(point => new Vector2(point.X, point.Y) * UnionDownscale)]
                    )
                );
            else
                Log.Verbose(
                    "Dropped dodgy SvgPolygon with only {0} vertices. Likely there's no visual impact - it's just a side effect from merging polygons.",
                    outline.Count
                );
        }
        return merged;
    }

    /// <summary>
    /// Merges two adjacent polygons by removing their common border. The bounds of the result are not set.
    /// </summary>
    public static SvgPolygon Merge(SvgPolygon a, SvgPolygon b)
    {
        var border = SharedBorder(a, b, MaxBorderGap);
        var middle = (a.position + b.position) * 0.5f;

        // Join what is left of both outlines. The removed border runs from offsets_a[1] to offsets_a[0] on a, and
        // from offsets_b[0] to offsets_b[1] on b.
        List<Vector2> loop =
        [
            .. a.CornersBetween(border.offsets_a[0], border.offsets_a[1]).Select(corner => corner - middle),
        ];
        var rest = b.CornersBetween(border.offsets_b[1], border.offsets_b[0])
            .Select(corner => corner - middle)
            .ToList();
        if (rest[^1].IsNear(loop[0]))
            rest.RemoveAt(rest.Count - 1);
        foreach (var corner in rest.Where(corner => !corner.IsNear(loop[^1])))
            loop.Add(corner);

        RemoveRepeatedCorners(loop);
        return new SvgPolygon(middle, [.. loop], a.worldsize, default);
    }

    IEnumerable<Vector2> CornersBetween(int first, int last) =>
        Enumerable.Range(first, Utils.Wrap(last - first, coordinates.Length) + 1).Select(WorldVertex);

    static void RemoveRepeatedCorners(List<Vector2> loop)
    {
        for (int i = loop.Count - 1; i >= 0; i--)
        {
            for (int later = loop.Count - 1; later > i; later--)
            {
                if (!loop[later].IsNear(loop[i]))
                    continue;
                loop.RemoveAt(later);
                Log.Warning(
                    "SvgPolygon contains duplicate coordinate. It has been removed. Rather this wouldn't ever happen though."
                );
            }
        }
    }
}
