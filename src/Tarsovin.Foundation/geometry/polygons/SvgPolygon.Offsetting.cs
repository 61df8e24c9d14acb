using Clipper2Lib;

namespace com.vantorstudios.foundation;

public partial class SvgPolygon
{
    const float MaxMitre = 1.87f;

    /// <summary>
    /// Computes the exact offset polygon. If it consists of several pieces, returns the one with the most corners; if
    /// nothing is left, a polygon without corners.
    /// </summary>
    public SvgPolygon GrowSlowAndAccurate(float offset)
    {
        var pieces = OffsetLoop(coordinates, offset);
        if (pieces.Count != 1)
            Log.Warning(
                "Offsetting gave {0} results for SvgPolygon '{1}'. Using the one with the most points.",
                pieces.Count,
                ident
            );
        return WithCorners(pieces.MaxBy(piece => piece.Length) ?? []);
    }

    public SvgPolygon ShrinkSlowAndAccurate(float offset) => GrowSlowAndAccurate(-offset);

    /// <summary>
    /// Moves each corner outward along its bisector. This is fast and keeps the number of corners, but the result may
    /// intersect itself.
    /// </summary>
    public SvgPolygon Grow(float offset) =>
        WithCorners([
            .. coordinates.Select(
                (corner, i) =>
                {
                    var (direction, distance) = Loops.Mitre(
                        coordinates.Around(i - 1),
                        corner,
                        coordinates.Around(i + 1)
                    );
                    return corner + direction * (Maths.Clamp(distance, -MaxMitre, MaxMitre) * offset);
                }
            ),
        ]);

    public SvgPolygon Shrink(float offset) => Grow(-offset);

    /// <summary>
    /// Moves each corner whose angle is below the threshold to the middle between its neighbours. Does not update the
    /// bounds.
    /// </summary>
    /// <returns>The number of corners that were moved.</returns>
    public int RemoveAcuteAngles(float degreeThreshold)
    {
        int moved = 0;
        for (int i = 0; i < coordinates.Length; i++)
        {
            var (previous, next) = (coordinates.Around(i - 1), coordinates.Around(i + 1));
            if (degreeThreshold > DegreesBetween(coordinates[i] - previous, coordinates[i] - next))
            {
                coordinates[i] = (previous + next) * 0.5f;
                moved++;
            }
        }
        return moved;
    }

    /// <summary>
    /// The corners, truncated to whole units. Unlike those of other borders, they are not multiplied by
    /// <see cref="BorderVertex.clipperScaling"/>, and their bisectors are 0.
    /// </summary>
    public List<BorderVertex> ToBorder() => [.. ToPath().Select(corner => new BorderVertex(corner.X, corner.Y, 0f))];

    internal static List<Vector2[]> OffsetLoop(IEnumerable<Vector2> loop, float offset)
    {
        PathsD paths = [new PathD(loop.Select(point => new PointD(point.X, point.Y)))];
        var pieces = Clipper.InflatePaths(
            paths,
            offset,
            JoinType.Miter,
            EndType.Polygon,
            miterLimit: 2,
            precision: 4,
            arcTolerance: 0.25
        );
        return
        [
            .. pieces.Select(piece => piece.Select(point => new Vector2((float)point.x, (float)point.y)).ToArray()),
        ];
    }

    SvgPolygon WithCorners(Vector2[] corners) => new(position, corners, worldsize) { ident = ident };

    static float DegreesBetween(Vector2 u, Vector2 v)
    {
        float lengths = MathF.Sqrt(u.LengthSquared() * v.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Maths.Clamp(Vector2.Dot(u, v) / lengths, -1, 1)) * Maths.Rad2Deg;
    }
}
