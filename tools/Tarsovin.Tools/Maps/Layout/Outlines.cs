namespace Tarsovin.Tools;

/// <summary>
/// Turns territories into polygons. Each border is smoothed once, from junction to junction, and both sides use that
/// one line, so outlines fit exactly.
/// </summary>
public sealed class Outlines(Territories territories, int seed)
{
    const float VertexSpacing = 7;
    const int MaxVertices = 90;

    /// <summary>Part of an outline, counter-clockwise, with the label that lies beyond it.</summary>
    public sealed record Border(int Beyond, Vector2[] Points);

    readonly Raster<int> labels = territories.Labels;
    readonly Noise noise = new Noise(seed).Layer(50);
    readonly Dictionary<((int, int), (int, int)), Vector2[]> smoothed = [];

    public static Vector2[] Ring(IEnumerable<Border> borders) => [.. borders.SelectMany(border => border.Points[..^1])];

    /// <summary>
    /// The borders round all cells whose label passes a test, in order; none if there are no such cells.
    /// </summary>
    public List<Border> Around(Predicate<int> isInside)
    {
        int first = Array.FindIndex(labels.Cells, isInside);
        if (first < 0)
            return [];
        var walk = Walk((first % labels.Width, first / labels.Width), isInside);
        int start = Math.Max(0, walk.FindIndex(step => IsJunction(step.Corner)));
        walk = [.. walk[start..], .. walk[..start], walk[start]];

        var borders = new List<Border>();
        for (int from = 0, to = 1; to < walk.Count; to++)
        {
            if (to < walk.Count - 1 && !IsJunction(walk[to].Corner))
                continue;
            var corners = walk[from..(to + 1)].ConvertAll(step => step.Corner);
            borders.Add(new Border(walk[from].Right, Smoothed(corners, walk[from].Left, walk[from].Right)));
            from = to;
        }
        return borders;
    }

    /// <summary>
    /// Traces the contour of an area along the edges of its cells, with the inside on the left.
    /// </summary>
    List<((int X, int Y) Corner, int Left, int Right)> Walk((int X, int Y) start, Predicate<int> isInside)
    {
        var walk = new List<((int, int), int, int)>();
        var corner = start;
        int heading = 0;
        do
        {
            walk.Add((corner, Quadrant(corner, heading), Quadrant(corner, heading + 3)));
            corner = (corner.X + Steps.Four[heading].X, corner.Y + Steps.Four[heading].Y);
            if (!isInside(Quadrant(corner, heading)))
                heading = (heading + 1) % 4;
            else if (isInside(Quadrant(corner, heading + 3)))
                heading = (heading + 3) % 4;
        } while (corner != start);
        return walk;
    }

    /// <summary>The label of one of the four cells at a corner, counter-clockwise from the north-east.</summary>
    int Quadrant((int X, int Y) corner, int quadrant) =>
        labels[corner.X - (quadrant % 4 is 1 or 2 ? 1 : 0), corner.Y - (quadrant % 4 is 2 or 3 ? 1 : 0)];

    bool IsJunction((int, int) corner) =>
        Enumerable.Range(0, 4).Count(quadrant => Quadrant(corner, quadrant) != Quadrant(corner, quadrant + 1)) > 2;

    Vector2[] Smoothed(List<(int X, int Y)> corners, int left, int right)
    {
        if (smoothed.TryGetValue((corners[0], corners[1]), out var known))
            return known;
        Vector2[] line =
        [
            .. corners.Select(corner => labels.CentreOf(corner.X, corner.Y) - new Vector2(labels.CellSize / 2)),
        ];
        bool isInland = territories.IsZone(left) && territories.IsZone(right);
        line = isInland ? Wander(Polyline.Smooth(line, 10)) : Polyline.Smooth(line, 5);

        int parts = Math.Max(1, (int)MathF.Round(Polyline.Length(line) / VertexSpacing));
        line = Polyline.Round(Polyline.Divide(line, isInland ? Math.Min(parts, MaxVertices) : parts));
        smoothed[(corners[^1], corners[^2])] = [.. Enumerable.Reverse(line)];
        return smoothed[(corners[0], corners[1])] = line;
    }

    Vector2[] Wander(Vector2[] line) =>
        [
            .. line.Select(
                (point, i) =>
                    noise.Warp(point, 46, 12 * BakeMath.SmoothStep(0, 13, Math.Min(i, line.Length - 1 - i)), 3)
            ),
        ];
}
