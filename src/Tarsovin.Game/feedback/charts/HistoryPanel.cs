namespace vantor.ui;

/// <summary>A graph with a legend, for cards that show some of the history's lines beside their own figures.</summary>
public class HistoryPanel : Widget
{
    const int MaxLines = 5;

    readonly LineGraph graph = new();
    readonly DateAxis dates = new();
    readonly StatsCard.KeyItem[] key = [.. Enumerable.Range(0, MaxLines).Select(_ => new StatsCard.KeyItem())];

    public HistoryPanel()
    {
        graph.FillDirection(-1);
        this.AsColumn()
            .Gap(16)
            .Grow()
            .Containing(
                Theme.Well(new ScaledGraph(dates, lowestMark: 0, graph)).Pad(8, 8, 16, 8).Grow(),
                Flow(key).Gap(24)
            );
    }

    public void Show(IEnumerable<Line> lines, Simulator clock)
    {
        graph.lines = [.. lines];
        Active = graph.lines.Count > 0;
        StatsCard.KeyItem.ShowAll(key, graph);
        dates.Show(clock);
    }
}
