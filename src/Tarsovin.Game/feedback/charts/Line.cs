namespace vantor.ui;

/// <summary>
/// One series of a line graph. The y of each point is stored as a fraction of the range from min to max, and is not
/// clamped.
/// </summary>
public class Line(
    float min,
    float max,
    float thickness,
    Color lineColor,
    Color fillColor,
    string tag,
    int axisIndex = 0
) : Serializable
{
    public readonly List<Vector2> points = [];
    public string ident = tag;

    /// <summary>Half the width of the drawn line.</summary>
    public float thickness = thickness;
    public bool fill = true;
    public Color lineColor = lineColor;
    public Color fillColor = fillColor;

    /// <summary>
    /// The limit to which <see cref="AverageLine"/> and <see cref="SampleLine"/> reduce the points. Nothing else
    /// applies it.
    /// </summary>
    public int maxPoints = 100;
    public float min = min;
    public float max = max;
    public int averageIndex;
    public int sampleIndex = 1;

    public Line(
        float min,
        float max,
        float thickness,
        Color lineColor,
        string tag,
        int axisIndex = 0,
        bool fill = false
    )
        : this(min, max, thickness, lineColor, lineColor, tag, axisIndex) => this.fill = fill;

    /// <summary>A tone of the line's colour that is legible on a dark panel.</summary>
    public Color Stroke
    {
        get
        {
            const float Darkest = 0.7f;
            float brightness = MathF.Max(lineColor.R, MathF.Max(lineColor.G, lineColor.B));
            if (brightness == 0)
                return Theme.Cream;
            float lift = MathF.Max(1, Darkest / brightness);
            return Color.Lerp(
                new Color(lineColor.R * lift, lineColor.G * lift, lineColor.B * lift),
                Theme.Cream,
                0.15f
            );
        }
    }

    /// <summary>Has no effect. <see cref="Unit"/> decides which lines share a scale.</summary>
    public int AxisIndex
    {
        get;
        set => field = Maths.Clamp(value, 0, 1);
    } = axisIndex;

    /// <summary>The translation key of its name. With it, a legend can follow a change of language.</summary>
    public string? English { get; set; }

    /// <summary>The lines of a graph that have the same unit share a scale.</summary>
    public Unit Unit { get; set; } = max <= 1 ? Unit.Percent : Unit.Number;

    /// <summary>Converts a value to the figure that the player sees, if they differ.</summary>
    public Func<float, float> ToFigure { get; set; } = value => value;

    /// <summary>Formats a figure. If null, the unit's format is used.</summary>
    public Func<float, string>? Format { get; set; }

    /// <summary>
    /// Returns the current value, with which the drawn line ends. If null, it ends with the last point.
    /// </summary>
    public Func<float>? Now { get; set; }

    /// <summary>Returns the index of the point that is nearest to a position along the line, from 0 to 1.</summary>
    public int NearestTo(float along)
    {
        float x = along * points[^1].X;
        int nearest = 0;
        for (int i = 1; i < points.Count; i++)
            if (MathF.Abs(points[i].X - x) < MathF.Abs(points[nearest].X - x))
                nearest = i;
        return nearest;
    }

    /// <summary>Returns the value at a fraction of the range.</summary>
    public float ValueAt(float fraction) => min + fraction * (max - min);

    public string FormatFigure(float figure) =>
        Format?.Invoke(figure)
        ?? Unit switch
        {
            Unit.Percent => Locale.Percent(figure),
            Unit.Money => Locale.Money((int)figure),
            _ => Locale.Number(figure, 0),
        };

    /// <summary>
    /// Returns a copy to draw, with the figures that the player sees. It ends with <see cref="Now"/>, if that is set.
    /// </summary>
    /// <param name="below">
    /// In a stacked graph, the copy of the line below. The stored points already include that line;
    /// <see cref="Now"/> does not.
    /// </param>
    public Line InFigures(float turn, Line? below)
    {
        var copy = new Line(0, 1, thickness, lineColor, fillColor, ident)
        {
            fill = fill,
            English = English,
            Unit = Unit,
            Format = Format,
        };
        foreach (var point in points)
            if (Now == null || point.X < turn)
                copy.AddPoint(point.X, ToFigure(ValueAt(point.Y)));
        if (Now?.Invoke() is { } now)
            copy.AddPoint(turn, ToFigure(float.IsNaN(now) ? 0 : now) + (below?.points.LastOrDefault().Y ?? 0));
        return copy;
    }

    /// <summary>Changes the range and keeps the values.</summary>
    public void Fit(float newMin, float newMax)
    {
        for (int i = 0; i < points.Count; i++)
            points[i] = points[i].WithY((ValueAt(points[i].Y) - newMin) / (newMax - newMin));
        (min, max) = (newMin, newMax);
    }

    /// <summary>
    /// Whether to draw the line dashed, because an earlier line in the same graph has a similar colour.
    /// </summary>
    public bool IsDashedAmong(IEnumerable<Line> lines) =>
        lines.TakeWhile(line => line != this).Any(earlier => AreAlike(earlier.Stroke, Stroke));

    public void AddPoint(float x, float y) => points.Add(new Vector2(x, (y - min) / (max - min)));

    /// <summary>
    /// Adds a point, if both numbers are finite, and merges neighbours while the line has more than
    /// <see cref="maxPoints"/>.
    /// </summary>
    public void AddSample(float x, float y)
    {
        if (!float.IsFinite(x) || !float.IsFinite(y))
            return;
        AddPoint(x, y);
        SampleLine();
    }

    public void AddPoints(IEnumerable<Vector2> values)
    {
        foreach (var point in values)
            AddPoint(point.X, point.Y);
    }

    public void AddPoints(IEnumerable<float> values) => AddPoints(values.Select((value, i) => new Vector2(i, value)));

    public void AddPoints(IEnumerable<int> values) => AddPoints(values.Select((value, i) => new Vector2(i, value)));

    public void Clear()
    {
        points.Clear();
        averageIndex = 0;
        sampleIndex = 1;
    }

    /// <summary>
    /// Changes the maximum and rescales the points, so that they keep their values. Assumes that min is 0.
    /// </summary>
    public void RescaleLine(float newMax)
    {
        for (int i = 0; i < points.Count; i++)
            points[i] *= new Vector2(1, max / newMax);
        max = newMax;
    }

    /// <summary>
    /// Reduces the points by merging three neighbours into one, a little further along the line each time. Stops at the
    /// end of the line, even if there are still too many.
    /// </summary>
    public void AverageLine()
    {
        while (points.Count > maxPoints && averageIndex + 2 < points.Count)
        {
            int i = averageIndex;
            points[i] = points[i].WithY((points[i].Y + points[i + 1].Y + points[i + 2].Y) / 3);
            points.RemoveRange(i + 1, 2);
            averageIndex = i < maxPoints ? i + 1 : 0;
        }
    }

    /// <summary>
    /// Reduces the points by replacing pairs of neighbours with their midpoint, in passes from the start of the line.
    /// </summary>
    public void SampleLine()
    {
        while (points.Count > Math.Max(maxPoints, 1))
        {
            if (sampleIndex < points.Count)
            {
                if (sampleIndex >= 1)
                    points[sampleIndex - 1] = (points[sampleIndex - 1] + points[sampleIndex]) / 2;
                points.RemoveAt(sampleIndex);
            }
            sampleIndex += 2;
            if (sampleIndex > points.Count)
                sampleIndex = 1;
        }
    }

    /// <summary>Adds the y of the other line's points to the points with the same index.</summary>
    public void StackLines(Line? other)
    {
        if (other == null)
        {
            Log.Warning("StackPoints failed, Line {0} has no points!", ident);
            return;
        }
        for (int i = 0; i < Math.Min(points.Count, other.points.Count); i++)
            points[i] += other.points[i].WithX(0);
        if (other.points.Count < points.Count)
            Log.Warning(
                "Exiting StackPoints, line {0} does not have the same number of points as line {1}",
                ident,
                other.ident
            );
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        int count = context.SerializeCount(points.Count, bytesEach: 8);
        points.Resize(count, Vector2.Zero);
        for (int i = 0; i < count; i++)
        {
            var point = points[i];
            context.Serialize(ref point);
            points[i] = point;
        }
        context.Serialize(ref min).Serialize(ref max).Serialize(ref averageIndex).Serialize(ref sampleIndex);
        context.Serialize(ref ident).Serialize(ref thickness).Serialize(ref fill);
        context.Serialize(ref lineColor).Serialize(ref fillColor).Serialize(ref maxPoints);
    }

    static bool AreAlike(Color a, Color b) => new Vector3(a.R - b.R, a.G - b.G, a.B - b.B).Length() < 0.45f;
}

public enum Unit
{
    Number,
    Percent,
    Money,
}
