namespace vantor.ui;

/// <summary>
/// One series of a line graph. Its points' y is stored as a share of the range from min to max, unclamped.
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

    /// <summary>Half the stroke's width.</summary>
    public float thickness = thickness;
    public bool fill = true;
    public Color lineColor = lineColor;
    public Color fillColor = fillColor;

    /// <summary>
    /// What <see cref="AverageLine"/> and <see cref="SampleLine"/> reduce the line to. Nothing else does.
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

    /// <summary>The line's colour in a tone that reads on a dark panel.</summary>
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

    public int AxisIndex
    {
        get;
        set => field = Maths.Clamp(value, 0, 1);
    } = axisIndex;

    /// <summary>The key of its name, by which a legend follows a change of language.</summary>
    public string? English { get; set; }

    /// <summary>What the line stands at now, in the words of the HUD. Lines of one graph can have different scales.</summary>
    public Func<string>? Reading { get; set; }

    /// <summary>Writes a value of its own out. Without it, a range up to 1 reads in percent.</summary>
    public Func<float, string>? Format { get; set; }

    /// <summary>The point at a share of the line's length.</summary>
    public int NearestTo(float along)
    {
        float x = along * points[^1].X;
        int nearest = 0;
        for (int i = 1; i < points.Count; i++)
            if (MathF.Abs(points[i].X - x) < MathF.Abs(points[nearest].X - x))
                nearest = i;
        return nearest;
    }

    public string Write(float share)
    {
        float value = min + share * (max - min);
        return Format?.Invoke(value) ?? (max <= 1 ? Locale.Percent(value) : Locale.Number(value, 0));
    }

    /// <summary>A line is dashed where its colour could be taken for that of an earlier one in the same graph.</summary>
    public bool IsDashedAmong(IEnumerable<Line> lines) =>
        lines.TakeWhile(line => line != this).Any(earlier => AreAlike(earlier.Stroke, Stroke));

    public void AddPoint(float x, float y) => points.Add(new Vector2(x, (y - min) / (max - min)));

    /// <summary>Adds a point to a line that runs on without end, and thins it to its length.</summary>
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
    /// Gives the line a new maximum, and keeps the values that its points stand for. It takes min to be 0.
    /// </summary>
    public void RescaleLine(float newMax)
    {
        for (int i = 0; i < points.Count; i++)
            points[i] *= new Vector2(1, max / newMax);
        max = newMax;
    }

    /// <summary>Thins the line by merging three points into one, further along each time.</summary>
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

    /// <summary>Thins the line by replacing a pair of points with their midpoint, in sweeps from its start.</summary>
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

    /// <summary>Raises each point by the other line's point of the same index.</summary>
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
