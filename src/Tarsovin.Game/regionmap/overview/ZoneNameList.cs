namespace vantor.ui;

/// <summary>
/// A column of the Region window's table of control: a state, the number of zones in it, and their names.
/// </summary>
public class ZoneNameList : Widget
{
    readonly Label count = Theme.Text().Bold();
    readonly ScrollView rows = Theme.Scroll().Gap(4).Pad(0, 0, 12, 0);

    public ZoneNameList(string english, Color color) =>
        this.AsColumn()
            .Width(0)
            .Grow()
            .Gap(8)
            .Containing(
                Row(Theme.Text(english).Grow(), count).Gap(8),
                new Box().Color(color).Height(4).Rounded(),
                Stack(rows.Fill()).Grow()
            );

    public IReadOnlyList<string> Names { get; private set; } = [];

    public void Show(IReadOnlyList<string> names)
    {
        count.Text = Locale.Number(names.Count);
        if (names.SequenceEqual(Names))
            return;
        Names = names;
        foreach (var row in rows.Children.ToList())
            row.Inactive().Destroy();
        foreach (string name in names)
            rows.Add(Theme.Caption(name).Verbatim());
    }
}
