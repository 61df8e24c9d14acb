namespace vantor.ui;

/// <summary>
/// Maps lines into its rectangle. Each line is stretched so that its last point lies on the right edge.
/// </summary>
public abstract class BaseLines : GraphMesh
{
    public List<Line> lines = [];

    /// <summary>
    /// Clamps points beyond the left or the bottom edge. Those beyond the right or the top edge are always clamped.
    /// </summary>
    public bool clampLines = true;

    protected BaseLines() => Color = Color.White;

    public float width => Size.X;
    public float height => Size.Y;

    /// <summary>The lower left corner, relative to the pivot.</summary>
    public Vector2 corner1 => -Pivot * Size;
    public Vector2 corner2 => corner1 + Size;

    public void Draw(List<Line> lines)
    {
        this.lines = lines;
        MarkDirty();
    }

    /// <summary>The position of a line's point, relative to the lower left corner.</summary>
    public Vector2 GetPoint(Line line, int i)
    {
        var size = Size;
        float last = line.points[^1].X;
        float along = last == 0 ? 0 : line.points[i].X / last;
        var point = new Vector2(along, line.points[i].Y) * size;
        if (point.X > size.X || point.Y > size.Y || clampLines && (point.X < 0 || point.Y < 0))
            point = Vector2.Clamp(point, Vector2.Zero, size);
        if (point.X < 0)
            Log.Warning("Point has gone negative, send help!!");
        return point;
    }

    /// <summary>The positions of all points of a line, relative to the pivot.</summary>
    protected Vector2[] Plot(Line line)
    {
        var origin = corner1;
        var plot = new Vector2[line.points.Count];
        for (int i = 0; i < plot.Length; i++)
            plot[i] = GetPoint(line, i) + origin;
        return plot;
    }
}
