namespace com.vantorstudios.foundation;

// Projects closed lines onto the terrain, which can consist of several surfaces.
public partial class MeshTool3d
{
    const int MaxOutlineSteps = 100_000;

    public static Vertex GetSampleClosestToCamera(IReadOnlyList<MeshTool3d> meshtools, Vector2 pos) =>
        GetSampleClosestToCamera(meshtools, pos, out _);

    /// <summary>
    /// Samples the highest surface at a point, which has the smallest z. Outside of all surfaces, z is 0. Needs at
    /// least one surface.
    /// </summary>
    public static Vertex GetSampleClosestToCamera(
        IReadOnlyList<MeshTool3d> meshtools,
        Vector2 pos,
        out MeshTool3d usedMt
    )
    {
        usedMt = meshtools[0];
        Vertex? highest = null;
        foreach (var tool in meshtools)
        {
            var sample = tool.SampleAt(pos, out var success);
            if (success && (highest == null || sample.position.Z < highest.position.Z))
                (highest, usedMt) = (sample, tool);
        }
        if (highest == null)
            DebugGizmos.DrawCube("error", pos.ToVector3());
        return highest ?? new Vertex(pos.ToVector3());
    }

    public static List<Vertex> Shrink(List<Vertex> outline, MeshTool3d sampler, float thickness) =>
        Shrink(outline, [sampler], thickness);

    /// <summary>Moves each point to the right of the loop's direction, which is inward for a clockwise loop.</summary>
    public static List<Vertex> Shrink(List<Vertex> outline, IReadOnlyList<MeshTool3d> samplers, float thickness) =>
        [
            .. outline.Select(
                (vertex, i) =>
                {
                    var point = vertex.Planar;
                    var sideways = Rightward(
                        outline.Around(i - 1).Planar - point,
                        outline.Around(i + 1).Planar - point
                    );
                    return GetSampleClosestToCamera(samplers, point + sideways * thickness);
                }
            ),
        ];

    /// <summary>
    /// Projects an outline onto the terrain. The points are at most <paramref name="interval"/> apart, and store the
    /// direction towards the inside.
    /// </summary>
    /// <param name="sampleInset">The distance inward to the point that determines this direction.</param>
    public static List<BorderVertex> GenerateBorderVertices(
        IReadOnlyList<MeshTool3d> meshtools,
        SvgPolygon polygon,
        float sampleInset,
        float interval
    )
    {
        List<Vertex> samples = [];
        for (int corner = 0; corner < polygon.coordinates.Length; corner++)
        {
            var (start, end) = (polygon.WorldVertex(corner), polygon.WorldVertex(corner + 1));
            DebugGizmos.DrawLine("polygon", Sample(start).position, Sample(end).position, Color.Yellow);
            int count = Maths.CeilToInt(Vector2.Distance(start, end) / interval);
            for (int i = 0; i < count; i++)
                samples.Add(Sample(start + (float)i / count * (end - start)));
        }

        var inset = Shrink(samples, meshtools, polygon.ComputeLoopDirection() * sampleInset);
        return [.. samples.Zip(inset, (outer, inner) => ToBorderVertex(outer.position, inner.position))];

        Vertex Sample(Vector2 point) => GetSampleClosestToCamera(meshtools, point);
    }

    static BorderVertex ToBorderVertex(Vector3 point, Vector3 inset)
    {
        DebugGizmos.DrawCube("shurnk", inset, Color.Red);
        DebugGizmos.DrawLine("line", point, inset);
        DebugGizmos.DrawCube("outline", point);
        var scaled = point * BorderVertex.clipperScaling;
        var quantized = new Vector3Int(
            Maths.RoundToInt(scaled.X),
            Maths.RoundToInt(scaled.Y),
            Maths.RoundToInt(scaled.Z)
        );
        return new BorderVertex(quantized, (inset - point).Normalized());
    }

    static Vector2 Rightward(Vector2 toPrevious, Vector2 toNext)
    {
        var back = toPrevious.Normalized();
        if (MathF.Abs(Utils.Cross(toPrevious, toNext)) < 0.00001f)
            return back.Perpendicular();
        var bisector = ((back.Perpendicular() - toNext.Normalized().Perpendicular()) * 0.5f).Normalized();
        return bisector * Maths.Clamp(1 / Utils.Cross(back, bisector), 0.75f, 1.25f);
    }

    /// <summary>
    /// Samples the terrain along each side of the loop. The side from the last corner to the first comes first.
    /// </summary>
    static List<Vertex> GenerateOutline(List<Vertex> coordinates, IReadOnlyList<MeshTool3d> samplers, float interval)
    {
        // Avoids samples exactly on the edge between two faces.
        const float Nudge = 0.00001f;

        List<Vertex> outline = [];
        var (side, walked) = (0, 0f);
        for (int step = 0; step < MaxOutlineSteps && side < coordinates.Count; step++)
        {
            var start = coordinates.Around(side - 1).Planar;
            var span = coordinates[side].Planar - start;
            var along = walked * span.Normalized();
            if (along.Length() / span.Length() >= 1)
                (side, walked) = (side + 1, 0);
            else
            {
                outline.Add(
                    GetSampleClosestToCamera(samplers, start + along + span.Perpendicular().Normalized() * Nudge)
                );
                walked += interval;
            }
        }
        return outline;
    }
}
