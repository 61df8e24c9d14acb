namespace vantor.ui;

public partial class StatsCard
{
    static readonly float[] AxisHeights = [0.1f, 0.5f, 1];
    static float AxisWidth => Theme.Sized(56, 88);

    public readonly Label graphTitle;
    public readonly Label graphHeader;
    public readonly DateAxis dates = new();
    public readonly Label top;
    public readonly Label mid;
    public readonly Label bottom;
    public readonly Widget yAxisContainer;
    public readonly KeyItem[] keyItems = [new(), new(), new(), new()];

    /// <summary>In the same order as the graphs.</summary>
    public readonly Button[] graphButtons;

    readonly Label[] secondMarks = [.. AxisHeights.Select(height => AxisLabel(height).AlignLeft())];
    readonly Widget secondAxis;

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
        yAxisContainer = new Widget(top = AxisLabel(1), mid = AxisLabel(0.5f), bottom = AxisLabel(0.1f))
            .LeftToRight()
            .Fill();
        secondAxis = new Widget(secondMarks).LeftToRight().Fill().Margin(8, 0, 0, 0);

        var plot = Theme.Well(Graphs.Select(graph => graph.Node)).AsStack().Pad(0).Rounded(0);

        Row(
                Theme.Scroll(graphButtons.Select(button => button.AlignLeft())).Width(Theme.Sized(240, 340)),
                Column(
                        Row(graphTitle = Theme.Heading(), Flow(keyItems).Gap(24).AlignRight().Grow())
                            .Gap(24)
                            .AlignMiddle()
                            .Margin(AxisWidth, 0, AxisWidth, 8),
                        Row(
                                new Widget(yAxisContainer).Width(AxisWidth),
                                plot.Grow(),
                                new Widget(secondAxis).Width(AxisWidth)
                            )
                            .LeftToRight()
                            .Grow(),
                        dates.Margin(AxisWidth, 0, AxisWidth, 0),
                        graphHeader = Theme.Overline("Time").AlignCenter().Margin(AxisWidth, 0, AxisWidth, 0)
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

    static Label AxisLabel(float height) => ScaledGraph.Mark(height, AxisWidth);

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

        /// <param name="reading">The value to show; null for the current one.</param>
        public void Show(List<Line> lines, int index, string? reading = null)
        {
            Active = index < lines.Count;
            if (!Active)
                return;
            swatch.Show(lines[index].Stroke, lines[index].IsDashedAmong(lines));
            if (lines[index].English is { } english)
                caption.English = english;
            else
                caption.Text = lines[index].ident;
            figure.Text = reading ?? lines[index].Reading?.Invoke() ?? "";
        }
    }
}
