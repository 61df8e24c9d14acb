/*
 * Builds a tab and a section for each heading of the text, in one loop, so an index means the same
 * entry in both lists. Clicking a tab scrolls the page, and scrolling the page moves the selected
 * tab. A missing text gives an empty panel.
 */
namespace vantor.menu;

/// <summary>A manual on one long page, with a tab for each section. Its text is a <see cref="Booklet"/>.</summary>
public class ManualPanel3d : Component
{
    public const string MainManual = "text/manual";

    public readonly List<Button> buttons = [];
    public readonly List<Widget> sections = [];
    public readonly ScrollView scrollRect;

    public ManualPanel3d(string textPath)
    {
        foreach (var (title, paragraphs) in Booklet.Read(textPath))
        {
            var section = Booklet.Section(title, paragraphs);
            sections.Add(section);
            buttons.Add(Theme.ListRow(() => Open(section), Theme.Text(title).Bold()));
        }
        scrollRect = Theme.Scroll(sections).Gap(48).Pad(0, 0, 32, 0).Grow();
        // Selects the last section that starts no more than 200 below the top edge. With sections
        // at 0, 900 and 1500, an offset of 750 reaches to 950 and selects the second.
        scrollRect.Scrolled += () =>
            Mark(sections.FindLastIndex(section => scrollRect.OffsetOf(section) <= scrollRect.Offset + 200));
        Row(Theme.Scroll(buttons).Width(340), Theme.Paper(scrollRect).Pad(48, 32, 16, 32).Grow())
            .Gap(24)
            .Grow()
            .With(this);
    }

    public void OnWillBecomeVisible()
    {
        scrollRect.Offset = 0;
        Mark(0);
    }

    void Open(Widget section)
    {
        scrollRect.Offset = scrollRect.OffsetOf(section);
        // Marks the clicked section by its index, since one near the end may be unable to scroll
        // up to the top.
        Mark(sections.IndexOf(section));
    }

    void Mark(int current)
    {
        for (int i = 0; i < buttons.Count; i++)
            buttons[i].Selected = i == current;
    }
}
