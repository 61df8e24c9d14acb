namespace vantor.ui;

/// <summary>
/// A graph with a vertical scale. The scale belongs to the first line, and is updated when that line's range grows.
/// </summary>
public class ScaledGraph : Widget
{
    static readonly float[] Heights = [0, 0.5f, 1];

    readonly LineGraph graph;
    readonly Func<float, string>? format;
    readonly Label[] marks = [.. Heights.Select(height => Mark(height, AxisWidth))];
    float shownMax = -1;

    /// <param name="format">
    /// Formats the scale's values. If null, a range up to 1 is written in percent and a larger one in whole numbers.
    /// </param>
    public ScaledGraph(LineGraph graph, Func<float, string>? format = null)
    {
        (this.graph, this.format) = (graph, format);
        this.AsRow()
            .LeftToRight()
            .Grow()
            .Containing(new Widget(marks).Width(AxisWidth).LeftToRight(), graph)
            .Margin(0, 8);
    }

    public static float AxisWidth => Theme.Sized(48, 80);

    protected override void LateFrame()
    {
        float max = graph.lines is [var first, ..] ? first.max : 0;
        if (max == shownMax)
            return;
        shownMax = max;
        foreach (var (mark, height) in marks.Zip(Heights))
            mark.Text =
                max == 0 ? ""
                : format != null ? format(max * height)
                : max <= 1 ? Locale.Percent(max * height)
                : Locale.Number(max * height, 0);
    }

    /// <summary>A label to the left of the plot, at a fraction of its height.</summary>
    public static Label Mark(float height, float width) =>
        Theme
            .Caption()
            .AlignRight()
            .Width(width - 8)
            .Anchor(new Vector2(0, height), new Vector2(0, height))
            .Pivot(0, 0.5f)
            .LeftToRight();
}
