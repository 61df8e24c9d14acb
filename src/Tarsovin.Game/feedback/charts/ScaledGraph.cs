namespace vantor.ui;

/// <summary>
/// Shows one of several graphs, with its scale at the left and the dates below it. Lines with another unit have a scale
/// at the right, in their colour.
/// </summary>
public class ScaledGraph : Widget
{
    const float Spacing = 8;

    /// <summary>The marks of the scale, from the lowest to the highest.</summary>
    public readonly Label[] marks;
    public readonly Widget scale;

    readonly float[] heights;
    readonly Label[] otherMarks;
    readonly Widget otherScale;
    readonly LineGraph[] graphs;

    /// <param name="lowestMark">The height of the lowest mark, from 0 to 1.</param>
    public ScaledGraph(DateAxis? dates, float lowestMark, params LineGraph[] graphs)
    {
        this.graphs = graphs;
        heights = [lowestMark, 0.5f, 1];
        marks = [.. heights.Select(height => Mark(0, height).AlignRight())];
        otherMarks = [.. heights.Select(height => Mark(1, height).AlignLeft())];
        scale = new Widget(marks).LeftToRight().Fill();
        otherScale = new Widget(otherMarks).LeftToRight().Fill();
        this.AsColumn()
            .Gap(Spacing)
            .Grow()
            .LeftToRight()
            .Containing(Stack([.. graphs.Select(graph => graph.Node), scale, otherScale]).Grow());
        if (dates != null)
            Add(dates);
    }

    static float AxisWidth => Theme.DesktopOrTouch(56, 88);

    public void ShowScales()
    {
        if (Array.Find(graphs, graph => graph.rect.Active)?.drawn is not [var first, ..] drawn)
            return;
        var main = drawn.Find(line => line.fill) ?? first;
        Show(marks, main);

        var other = drawn.Find(line => line.Unit != main.Unit);
        otherScale.Active = other != null;
        this.Pad(AxisWidth, 8, other == null ? 0 : AxisWidth, 0);
        if (other == null)
            return;
        Show(otherMarks, other);
        foreach (var mark in otherMarks)
            mark.Color = other.Stroke;
    }

    protected override void LateFrame()
    {
        base.LateFrame();
        ShowScales();
    }

    void Show(Label[] marks, Line line)
    {
        foreach (var (i, mark) in marks.Index())
        {
            // If the scale goes below zero, its lowest mark is at the very bottom, where the number is round.
            float height = i == 0 && line.min < 0 ? 0 : heights[i];
            mark.Text = line.FormatFigure(line.ValueAt(height));
            mark.AnchorMin = mark.AnchorMax = mark.AnchorMin.WithY(height);
        }
    }

    /// <param name="side">The edge of the graph to stand beside: 0 for the left and 1 for the right.</param>
    static Label Mark(float side, float height) =>
        Theme
            .Caption()
            .Width(AxisWidth - Spacing)
            .Anchor(new Vector2(side, height), new Vector2(side, height))
            .Pivot(1 - side, 0.5f)
            .At(side == 0 ? -Spacing : Spacing, 0)
            .LeftToRight();
}
