namespace vantor.ui;

/// <summary>A row of the list of news.</summary>
public class ListNewsItem : Component
{
    public static float Height => Theme.DesktopOrTouch(64, 104);

    public readonly Label title;
    public readonly Label date;
    public readonly Box background;

    // The background colours of the priorities are bright, so they fill only a stripe at the edge.
    public ListNewsItem()
    {
        var paper = new Box(
            background = new Box().Width(12),
            date = Theme.Text().Bold().FontSize(Theme.Small).Muted().AlignMiddle().Width(Theme.DesktopOrTouch(96, 190)),
            title = Theme.Text().Wrapped().AlignMiddle().Grow()
        )
            .AsRow()
            .Color(Theme.Parchment)
            .Ink(Theme.InkOnPaper)
            .Rounded(Theme.Corner)
            .Masked()
            .Gap(16)
            .Pad(0, 0, 16, 0);
        Stack(paper).Named("ListNewsItem").Pad(0, 0, 0, 8).With(this);
    }

    public void InitWithNews(NewsEntry entry, int year, int month, int day)
    {
        title.Text = Locale.Text(entry.title);
        date.Text = Locale.Date(new DovrexDate(year, month, day));
        title.Color = date.Color = entry.GetTextColourForPriority();
        background.Color = entry.GetBackgroundColourForPriority();
    }
}

/// <summary>
/// A simple row of news that shows the turn instead of the date. News with the priority
/// <see cref="NewsEntry.Priority.Real"/> has the colours of a low priority.
/// </summary>
public class NewsRow : Component
{
    public required Label date;
    public required Label title;
    public required Graphic background;

    public void InitWithNews(NewsEntry entry)
    {
        bool hasColors = entry.priority is >= NewsEntry.Priority.Low and <= NewsEntry.Priority.High;
        date.Text = $"{entry.gameturn}";
        title.Text = entry.title;
        title.Color = date.Color = hasColors
            ? entry.GetTextColourForPriority()
            : NewsEntry.LowTextInstead(entry.priority);
        background.Color = hasColors
            ? entry.GetBackgroundColourForPriority()
            : NewsEntry.LowBackgroundInstead(entry.priority);
    }
}
