namespace vantor.ui;

/// <summary>
/// An overlay that shows the values of a graph's lines at the pointer's position. It relies on the graph's legend for
/// their names.
/// </summary>
public class GraphPointer : Widget, IHoverHandler
{
    const int MaxLines = 5;
    const float Distance = 16;

    /// <summary>
    /// How long the values remain after a touch, because the finger covers them and may be lifted before they are read.
    /// </summary>
    const float SecondsAfterTouch = 4;

    readonly LineGraph graph;
    readonly Label date = Theme.Caption();
    readonly StatsCard.KeyItem[] items = [.. Enumerable.Range(0, MaxLines).Select(_ => new StatsCard.KeyItem())];
    readonly Box box;
    PointerEvent? pointer;
    float? along;
    float shownUntil;

    public GraphPointer(LineGraph graph)
    {
        this.graph = graph;
        box = new Box(date).Containing(items).Color(Theme.Dark).Rounded(Theme.Corner).Border(Theme.InkOnDark.Line);
        this.Fill().Containing(box.AsColumn().Gap(4).Pad(12, 8).At(0, 0).ClickThrough().Inactive());
    }

    public void OnPointerEnter(PointerEvent pointer) => this.pointer = pointer;

    public void OnPointerExit(PointerEvent pointer)
    {
        this.pointer = null;
        shownUntil = FrontEnd.IsTouch ? Time.Real + SecondsAfterTouch : 0;
    }

    protected override void LateFrame()
    {
        base.LateFrame();
        if (pointer != null)
            along = Maths.Clamp01((FromScreen(pointer.Position).X - Rect.X) / Rect.Width);
        else if (Time.Real >= shownUntil)
            along = null;

        var lines = graph.drawn.FindAll(line => line.points.Count > 1);
        box.Active = along != null && lines.Count > 0;
        if (along is { } place && box.Active)
            Show(lines, place);
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (along is { } place && box.Active)
            painter.Box(new Rect(Rect.X + place * Rect.Width - 1, Rect.Y, 2, Rect.Height), Theme.Cream.WithAlpha(0.6f));
    }

    void Show(List<Line> lines, float place)
    {
        date.Text = graph.DateAt(place * lines[0].points[^1].X);
        foreach (var (i, item) in items.Index())
        {
            var line = lines.ElementAtOrDefault(i);
            item.Show(graph, line, line?.NearestTo(place));
            item.caption.Active = false;
        }

        // Place the box beside the pointer, on the side with more room, and keep it inside the graph.
        float half = box.Size.X / 2;
        float x = Rect.X + place * Rect.Width + (half + Distance) * (place < 0.5f ? 1 : -1);
        x = MathF.Max(Rect.X + half, MathF.Min(x, Rect.XMax - half));
        box.Position = new Vector3(x, Rect.YMax - box.Size.Y / 2 - Distance / 2, 0);
    }
}
