namespace vantor.game;

/// <summary>Makes the vertices of a border from an outline.</summary>
public static class BorderLoops
{
    /// <summary>The border along a loop, on the ground. The inside must be on the loop's left.</summary>
    public static List<BorderVertex> Along(IReadOnlyList<Vector2> loop, Func<Vector2, float> depthAt)
    {
        var border = new List<BorderVertex>(loop.Count);
        for (int i = 0; i < loop.Count; i++)
        {
            var scaled = Vector3.Round(loop[i].ToVector3(depthAt(loop[i])) * BorderVertex.clipperScaling);
            var heading = (loop[i] - loop.Around(i - 1)).Normalized() + (loop.Around(i + 1) - loop[i]).Normalized();
            border.Add(
                new(
                    new Vector3Int((int)scaled.X, (int)scaled.Y, (int)scaled.Z),
                    heading.Normalized().Perpendicular().ToVector3()
                )
            );
        }
        return border;
    }
}
