namespace com.vantorstudios.foundation;

/// <summary>
/// The outline of a zone or a body of water: a closed loop of points relative to a position, with y pointing up.
/// </summary>
[Serializable]
public partial class SvgPolygon : Stretchable
{
    /// <summary>
    /// The result of <see cref="ComputeLoopDirection"/> for counter-clockwise, which all stored outlines are.
    /// </summary>
    public const int CorrectDirection = -1;
    public const float worldMapScale = 1;
    const int RandomPointTimeout = 1000;

    public string ident = "";

    /// <summary>Relative to <see cref="position"/>. The first point is not repeated at the end.</summary>
    public Vector2[] coordinates;
    public Vector2 position;

    /// <summary>The size of the map; zero if unknown.</summary>
    public Vector2 worldsize;

    /// <summary>Relative to <see cref="position"/>.</summary>
    public Rect bounds;

    /// <summary>Does not copy the array. Neither do the next two constructors.</summary>
    public SvgPolygon(Vector2 position, Vector2[] coordinates, Vector2 worldsize = default)
        : this(position, coordinates, worldsize, ComputeBounds(position, coordinates)) { }

    public SvgPolygon(Vector2 position, Vector2[] coordinates, Rect bounds)
        : this(position, coordinates, Vector2.Zero, bounds) { }

    public SvgPolygon(Vector2 position, Vector2[] coordinates, Vector2 worldsize, Rect bounds)
    {
        this.position = position;
        this.coordinates = coordinates;
        this.worldsize = worldsize;
        this.bounds = bounds;
    }

    /// <summary>Copies the polygon and its array, but not its ident.</summary>
    public SvgPolygon(SvgPolygon polygon)
        : this(polygon.position, [.. polygon.coordinates], polygon.worldsize, polygon.bounds) { }

    SvgPolygon()
        : this(Vector2.Zero, []) { }

    /// <summary>Reads the polygon elements of an SVG drawing. Its canvas must have the size of the map.</summary>
    public static List<SvgPolygon> ParseFromXml(string xmldata, Vector2 worldsize) =>
        SvgReader.Read(xmldata, worldsize);

    /// <summary>The bounds in world coordinates.</summary>
    public Rect absBounds => new(bounds.Min + position, bounds.Size);

    /// <summary>Returns a corner in world coordinates. The index wraps around at both ends of the loop.</summary>
    public Vector2 WorldVertex(int index) => position + coordinates.Around(index);

    public static Rect ComputeBounds(Vector2 position, Vector2[] coordinates) =>
        coordinates.Length == 0
            ? default
            : Rect.FromCorners(coordinates.Aggregate(Vector2.Min), coordinates.Aggregate(Vector2.Max));

    public void RecomputeBounds() => bounds = ComputeBounds(position, coordinates);

    /// <summary>
    /// Returns -1 for counter-clockwise, or for fewer than three points; 1 for clockwise, or if the area is 0.
    /// </summary>
    public int ComputeLoopDirection() => coordinates.Length < 3 ? CorrectDirection : Loops.Direction(coordinates);

    /// <returns>Whether the loop was clockwise, and has been reversed.</returns>
    public bool FixLoopDirection()
    {
        if (ComputeLoopDirection() == CorrectDirection)
            return false;
        ReverseLoopDirection();
        return true;
    }

    public void ReverseLoopDirection() => Array.Reverse(coordinates);

    /// <summary>
    /// Whether the polygon contains a point in world coordinates. <paramref name="scale"/> is ignored. Does not
    /// allocate memory.
    /// </summary>
    public bool Contains(Vector2 point, float scale = 1)
    {
        var origin = point - position;
        bool isInside = false;
        for (int from = coordinates.Length - 1, to = 0; to < coordinates.Length; from = to++)
            isInside ^= CrossesDiagonalRay(coordinates[from] - origin, coordinates[to] - origin);
        return isInside;
    }

    // Whether an edge crosses the ray that runs diagonally down and left from the origin. A corner exactly on the ray
    // counts as below it. So if the outline crosses the ray at a corner, exactly one of the corner's two edges does; if
    // it only touches the ray, none or both do.
    static bool CrossesDiagonalRay(Vector2 from, Vector2 to)
    {
        bool rises = to.Y > to.X;
        if (rises == from.Y > from.X)
            return false;
        float turn = Utils.Cross(from, to);
        return rises ? turn < 0 : turn > 0;
    }

    /// <summary>The average of the corners, in world coordinates.</summary>
    public Vector2 ComputeAverage() =>
        coordinates.Length == 0 ? position : position + coordinates.Aggregate(Vector2.Add) / coordinates.Length;

    /// <summary>The centroid of the area, in world coordinates. If the area is 0, the average of the corners.</summary>
    public Vector2 ComputeCentroid()
    {
        var (moment, doubleArea) = (Vector2.Zero, 0f);
        for (int i = 0; i < coordinates.Length; i++)
        {
            var (from, to) = (coordinates[i], coordinates.Around(i + 1));
            float cross = Utils.Cross(from, to);
            moment += (from + to) * cross;
            doubleArea += cross;
        }
        return doubleArea == 0 ? ComputeAverage() : position + moment / (3 * doubleArea);
    }

    public Vector2 RandomPoint() => RandomPoint(Rand.Default);

    /// <summary>
    /// A random point inside the polygon, in world coordinates. Returns the position if no point was found in
    /// <paramref name="timeout"/> - 1 attempts.
    /// </summary>
    public Vector2 RandomPoint(IRand rng, int timeout = RandomPointTimeout)
    {
        var box = absBounds;
        while (--timeout > 0)
        {
            var point = new Vector2(rng.RandomFloat(box.X, box.XMax), rng.RandomFloat(box.Y, box.YMax));
            if (Contains(point))
                return point;
        }
        Log.Warning("Could not generate a randompoint inside SVGPolygon with ident '{0}'.", ident);
        return position;
    }

    /// <summary>The corners in world coordinates, truncated to integers.</summary>
    public List<Vector2> ToPath()
    {
        // Adjacent polygons have common corners, but different positions. Without rounding, float errors would truncate
        // some of these corners to different integers, and the union of the polygons would have a notch there.
        const float Steps = 128;
        return [.. coordinates.Select(corner => Vector2.Truncate(Vector2.Round((position + corner) * Steps) / Steps))];
    }

    public Vector2 NearestPointOnBorder(Vector2 worldpos)
    {
        if (coordinates.Length < 2)
        {
            Log.Warning("Computing NearestPointOnBorder on a SvgPolygon instance without coordinates.");
            return Vector2.Zero;
        }

        var point = worldpos - position;
        var nearest = Utils.SegmentNearestPoint(point, coordinates[^1], coordinates[0]);
        for (int i = 1; i < coordinates.Length; i++)
        {
            var candidate = Utils.SegmentNearestPoint(point, coordinates[i - 1], coordinates[i]);
            if (Vector2.DistanceSquared(candidate, point) < Vector2.DistanceSquared(nearest, point))
                nearest = candidate;
        }
        return nearest + position;
    }

    public UIAnchors GetAnchors(Func<Vector2, Vector2> transf) => new(absBounds, transf);

    public virtual void Stretch(Vector2 stretch)
    {
        Scale(stretch);
        RecomputeBounds();
    }

    /// <summary>Scales the position and the coordinates, but not the bounds.</summary>
    public SvgPolygon CopyAndScale(float x, float y)
    {
        var copy = new SvgPolygon(this);
        copy.Scale(new Vector2(x, y));
        return copy;
    }

    /// <summary>
    /// Whether the value is in the range from a to b on a circle of <paramref name="modspace"/> numbers. This is only
    /// correct if neither b nor the value is below a, because the remainder of a negative number is negative.
    /// </summary>
    public static bool InModRange(int a, int b, int value, int modspace) =>
        (value - a) % modspace <= (b - a) % modspace;

    void Scale(Vector2 factors)
    {
        position *= factors;
        for (int i = 0; i < coordinates.Length; i++)
            coordinates[i] *= factors;
    }
}
