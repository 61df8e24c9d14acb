namespace vantor.ui;

public partial class StatsCard
{
    public readonly Label graphTitle;
    public readonly Label graphHeader;
    public readonly DateAxis dates = new();
    public readonly KeyItem[] keyItems = [new(), new(), new(), new()];

    /// <summary>In the same order as the graphs.</summary>
    public readonly Button[] graphButtons;

    readonly ScaledGraph plot;

    public StatsCard()
    {
        FillGraphs();
        ClearAllGraphs();
        graphButtons =
        [
            Theme.QuietButton("Corruption", OnCorruption, MaterialIconKind.HandCoin),
            Theme.QuietButton("Reputation", OnAuthority, MaterialIconKind.Star),
            Theme.QuietButton("Stability", OnStability, MaterialIconKind.ScaleBalance),
            Theme.QuietButton("Population", OnPopulation, MaterialIconKind.AccountGroup),
            Theme.QuietButton("Money", OnMoney, MaterialIconKind.Cash),
            Theme.QuietButton("Peace", OnPeace, MaterialIconKind.Handshake),
            Theme.QuietButton("Insurgents", OnControl, MaterialIconKind.Pistol),
        ];
        plot = new ScaledGraph(dates, lowestMark: 0.1f, Graphs);

        Row(
                Theme.Scroll(graphButtons.Select(button => button.AlignLeft())).Width(Theme.DesktopOrTouch(240, 340)),
                Column(
                        Row(graphTitle = Theme.Heading(), Flow(keyItems).Gap(24).AlignRight().Grow())
                            .Gap(24)
                            .AlignMiddle(),
                        Theme.Well(plot, graphHeader = Theme.Overline("Time").AlignCenter()).Grow()
                    )
                    .LeftToRight()
                    .Gap(8)
                    .Grow()
            )
            .Named("StatsCard")
            .Gap(16)
            .Grow()
            .With(this);
    }

    public Widget yAxisContainer => plot.scale;
    public Label bottom => plot.marks[0];
    public Label mid => plot.marks[1];
    public Label top => plot.marks[2];

    /// <summary>An entry of the legend: a sample of the line, its name and its value.</summary>
    public sealed class KeyItem : Widget
    {
        public readonly StrokeSample swatch = new();
        public readonly Label caption = Theme.Text();
        public readonly Label figure = Theme.Text().Bold();

        public KeyItem() => this.AsRow().AlignMiddle().Gap(8).Containing(swatch, caption, figure);

        /// <summary>Hides the value. For a graph whose axis shows it.</summary>
        public KeyItem WithoutFigure()
        {
            figure.Active = false;
            return this;
        }

        /// <summary>
        /// Shows a graph's lines with their current values, and hides the entries that are left over.
        /// </summary>
        public static void ShowAll(KeyItem[] key, LineGraph graph)
        {
            graph.Draw();
            foreach (var (i, item) in key.Index())
                item.Show(graph, graph.drawn.ElementAtOrDefault(i));
        }

        /// <param name="line">One of the graph's drawn lines; null hides the entry.</param>
        /// <param name="point">
        /// The point whose figure to show; null for the last one, which is the current figure.
        /// </param>
        public void Show(LineGraph graph, Line? line, int? point = null)
        {
            Active = line != null;
            if (line == null)
                return;
            swatch.Show(line.Stroke, line.IsDashedAmong(graph.drawn));
            if (line.English is { } english)
                caption.English = english;
            else
                caption.Text = line.ident;
            figure.Text = line.points.Count > 0 ? graph.ReadingOf(line, point ?? line.points.Count - 1) : "";
        }
    }
}
