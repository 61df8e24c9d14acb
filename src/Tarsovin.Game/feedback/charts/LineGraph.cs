namespace vantor.ui;

/// <summary>A line graph. It is redrawn every frame, so the owners of its lines can change them at any time.</summary>
public class LineGraph : Component
{
    static readonly float[] RoundSteps = [1, 1.2f, 1.5f, 2, 2.5f, 3, 4, 5, 6, 8, 10];

    public readonly Widget rect;
    public readonly SimpleLines lineGraphic = new();
    public readonly SimpleLinesFill fillGraphic = new();
    public readonly SimpleLinesAxis axisGraphic = new()
    {
        graphPaper = true,
        encase = true,
        xTicks = 8,
        thickness = Theme.DesktopOrTouch(1.5f, 3),
    };

    /// <summary>
    /// The lines as they are drawn, in the figures that the player sees. Lines of the same unit share a scale, which is
    /// large enough for all of them.
    /// </summary>
    public readonly List<Line> drawn = [];
    public LineGraphLegend? legend;

    /// <summary>Has no effect.</summary>
    public int numberOfTicks = 10;

    /// <summary>Formats the x of a point. If null, x is taken as a game turn and shown as a date.</summary>
    public Func<float, string>? dateOf;

    public LineGraph() =>
        rect = Stack(
                fillGraphic.Fill(),
                axisGraphic.Color(Tone.Line).Fill(),
                lineGraphic.Fill(),
                new GraphPointer(this)
            )
            .Named("LineGraph")
            .Grow()
            .With(this);

    public List<Line> lines
    {
        get;
        set
        {
            field = value;
            Draw();
        }
    } = [];

    public void Draw()
    {
        drawn.Clear();
        foreach (var line in lines)
            drawn.Add(line.InFigures(Simulator.gameturn, below: fillGraphic.stack ? drawn.LastOrDefault() : null));
        foreach (var (unit, sharing) in drawn.GroupBy(line => line.Unit).Select(group => (group.Key, group.ToList())))
        {
            var (low, high) = RangeOf(sharing, lines.Find(line => line.Unit == unit)!);
            sharing.ForEach(line => line.Fit(low, high));
        }

        fillGraphic.Draw(drawn);
        axisGraphic.Draw();
        lineGraphic.Draw(drawn);
    }

    public string DateAt(float x)
    {
        if (dateOf != null)
            return dateOf(x);
        // The developers' test scene, Trials, shows a graph without a game.
        return App.GetWorld() is { } world ? Locale.Date(world.simulator.GetDate((int)x)) : Locale.Number((int)x);
    }

    /// <summary>Returns a drawn line's figure at a point. In a stacked graph, the line below is subtracted.</summary>
    public string ReadingOf(Line line, int point)
    {
        float height = line.points[point].Y;
        if (fillGraphic.stack && drawn.IndexOf(line) is > 0 and var place)
            height -= drawn[place - 1].points.ElementAtOrDefault(point).Y;
        return line.FormatFigure(line.ValueAt(height));
    }

    public void Add(Line line)
    {
        lines.Add(line);
        legend?.Add(line.ident, line.Stroke, line.IsDashedAmong(lines), line.English);
    }

    public Line? GetLine(string name)
    {
        var line = lines.Find(it => it.ident == name);
        if (line == null)
            Log.Warning("Could not find line {0} in line graph!", name);
        return line;
    }

    // Both methods also write a number behind the line's name in the legend: the x of a single new point, or NaN.
    public void UpdateLine(string name, IEnumerable<Vector2> points) => Append(name, points, float.NaN);

    public void UpdateLine(string name, Vector2 point) => Append(name, [point], point.X);

    public void RemoveLine(string name)
    {
        if (GetLine(name) is not { } line)
            return;
        lines.Remove(line);
        Draw();
    }

    public void RemoveAllExcept(Line line) => lines.RemoveAll(it => it != line);

    /// <summary>
    /// Raises each line's newest point by that of the line below, as a stacked graph needs. Call it once for each
    /// sample.
    /// </summary>
    public void StackLastPoint()
    {
        foreach (var (lower, upper) in Pairs())
            upper.points[^1] += lower.points[^1].WithX(0);
    }

    /// <summary>Stacks all points of all lines. This changes the stored points, so call it only once.</summary>
    public void StackAllPoints()
    {
        foreach (var (lower, upper) in Pairs())
        {
            for (int i = 0; i < Math.Min(lower.points.Count, upper.points.Count); i++)
                upper.points[i] = lower.points[i] + upper.points[i].WithX(0);
            if (lower.points.Count > upper.points.Count)
                Log.Debug(
                    "Line {0} has more points than Line {1}, end StackAllPoints for {1}",
                    lower.ident,
                    upper.ident
                );
        }
    }

    /// <summary>Fills each line only down to the line below it. The points must have been stacked already.</summary>
    public void StackFill(bool stack) => fillGraphic.stack = stack;

    /// <summary>With -1 the fill fades downwards, with 1 upwards.</summary>
    public void FillDirection(float dir) => fillGraphic.GradientDirection = dir;

    protected override void EachFrame() => Draw();

    /// <summary>
    /// The range ends at the first line's maximum (for a percentage, at most at 100%), or higher if a value exceeds
    /// that, rounded up. If a value is clearly negative, zero is in the middle.
    /// </summary>
    static (float low, float high) RangeOf(List<Line> drawn, Line first)
    {
        float usual = first.ToFigure(first.max);
        float high = first.Unit == Unit.Percent ? MathF.Min(usual, 1) : usual;
        float low = 0;
        foreach (var point in drawn.SelectMany(line => line.points))
            (low, high) = (MathF.Min(low, point.Y), MathF.Max(high, point.Y));

        bool isSigned = low < -0.05f * high;
        high = RoundUp(MathF.Max(high, -low));
        return (isSigned ? -high : 0, high);
    }

    static float RoundUp(float value)
    {
        float magnitude = MathF.Pow(10, MathF.Floor(MathF.Log10(value)));
        return magnitude * RoundSteps.First(step => step * magnitude > 0.999f * value);
    }

    IEnumerable<(Line lower, Line upper)> Pairs() =>
        lines.Zip(lines.Skip(1)).Where(pair => pair.First.points.Count > 0 && pair.Second.points.Count > 0);

    void Append(string name, IEnumerable<Vector2> points, float legendValue)
    {
        if (GetLine(name) is not { } line)
        {
            Log.Warning("Cannot locate line {0} in line graph", name);
            return;
        }
        line.AddPoints(points);
        legend?.UpdateEntry(name, legendValue);
    }
}
