/*
 * Builds the desktop overview as one row: the headquarters picture, then the funds graph above the
 * list of funded initiatives, then the sheet of facts. The constructor only creates and places the
 * widgets. WhenCreated connects the graph lines and the list, and each reload fills in the texts
 * through the fields kept here.
 */
namespace vantor.ui;

public partial class CommandOverview3d
{
    public readonly RecyclingList scroller = Theme.List();
    public readonly LineGraph fundsGraph = new();
    /// <summary>
    /// There is one item for each of the three lines that WhenCreated adds to fundsGraph, so a
    /// change to the lines there needs a matching change here.
    /// </summary>
    public readonly StatsCard.KeyItem[] keyItems = [KeyItem(), KeyItem().WithoutFigure(), KeyItem().WithoutFigure()];
    public readonly DateAxis dates = new();
    /// <summary>
    /// Kept as a field, unlike the other row names, because ConfigureInfoTable replaces its text
    /// for a speed run.
    /// </summary>
    public readonly Label difficultyHeader = Theme.Text("Difficulty:");

    readonly Widget nothingFunded = Theme.EmptyState(
        MaterialIconKind.HexagonMultipleOutline,
        "No Initiatives funded yet"
    );

    /// <param name="headquarters">The window's picture of the headquarters scene.</param>
    /// <param name="portrait">The window's portrait of the governor.</param>
    [SetsRequiredMembers]
    public CommandOverview3d(Widget headquarters, Image portrait)
    {
        // The order must match the row constants: index 2 is GovernorRow, hence the heading. This
        // has to come before the facts are built, because Fact reads infoValues immediately.
        infoValues = [Value(), Value(), Theme.Heading().Wrapped(), Value(), Value()];
        var funds = Theme.Well(Flow(keyItems).Gap(12), Column(new ScaledGraph(dates, 0, fundsGraph)).Height(208));
        // The message and the list share the same space, and ReloadHistory activates the message
        // only when the history is empty.
        var history = Theme.Well(Theme.Overline("Funded Initiatives"), Stack(scroller, nothingFunded).Grow());
        var facts = Theme.Paper(
            Row(
                    Theme.Card(portrait.Fill()).Size(136, 168).Masked(),
                    Column(Theme.Overline("Governor"), infoValues[GovernorRow]).Gap(8).Grow()
                )
                .Gap(24)
                .AlignMiddle(),
            Theme.Divider(),
            Fact(MaterialIconKind.Flag, Theme.Text("Mission:"), MissionRow),
            Fact(MaterialIconKind.CalendarMonth, Theme.Text("Length:"), LengthRow),
            Fact(MaterialIconKind.Cash, Theme.Text("Annual Budget:"), BudgetRow),
            Fact(MaterialIconKind.Speedometer, difficultyHeader, DifficultyRow),
            advisers,
            Spacer(),
            Theme.Divider(),
            corruptionBox
        );

        Row(headquarters.Grow(), Column(funds, history.Grow()).Gap(24).Width(432), facts.Width(448))
            .Named("Overview")
            .Gap(24)
            .With(this);
    }

    static Label Value() => Theme.Text().Bold().AlignRight();

    static StatsCard.KeyItem KeyItem() =>
        new StatsCard.KeyItem().Set(item =>
        {
            item.caption.FontSize(Theme.Small).Muted();
            item.figure.FontSize(Theme.Small);
        });

    Widget Fact(MaterialIconKind icon, Label name, int row)
    {
        return Row(Theme.Icon(icon, 24).Color(Tone.Muted), name.Muted(), infoValues[row].Grow()).Gap(8).AlignMiddle();
    }
}
