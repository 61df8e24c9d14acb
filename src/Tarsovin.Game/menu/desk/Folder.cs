/*
 * Paints a folder from back to front: shadow, outline if marked, tab and back, two sheets of
 * paper, and the cover. The children are laid out in a column, with padding at the top that keeps
 * them below the tab. CoverColor sets the colour of the cover and, darkened, of the tab and back;
 * SetRedness moves it from Manila towards red. Vertical coordinates grow upwards, so YMax is the
 * top edge.
 */
namespace vantor.menu;

/// <summary>A folder with a tab and papers inside. Its children are drawn on the cover.</summary>
public class Folder : Widget
{
    const float TabHeight = 36;

    static readonly Color Manila = Color.Lerp(Theme.Parchment, Theme.Gold, 0.5f);

    /// <summary>
    /// Kept in English and passed to Locale.Text on each paint, so that the tab follows the current
    /// language.
    /// </summary>
    readonly string tabText;

    public Folder(string englishTab, params IEnumerable<Node> children)
        : base(children)
    {
        tabText = englishTab;
        this.AsColumn().Pad(32, TabHeight + 48, 32, 32).Gap(12).Ink(Theme.InkOnGold);
    }

    public Color CoverColor { get; set; } = Manila;

    /// <summary>Draws an outline that shows that the folder is selected.</summary>
    public bool IsMarked { get; set; }

    /// <summary>0 is the normal colour of the folder, and 1 the reddest.</summary>
    public void SetRedness(float redness) => CoverColor = Color.Lerp(Manila, Theme.Insurgent, 0.42f * redness);

    protected override void Paint(Painter painter)
    {
        // Takes the tab's height off the top, so that the tab stays within the widget's bounds.
        var back = Rect with { Height = Rect.Height - TabHeight };
        // The tab begins two corner radii below the top of the back, which then covers its lower
        // rounded corners. Its width is 55% of the back but at most 260, so a folder 400 wide gets
        // 220.
        var tab = InReadingOrder(
            new Rect(
                back.X,
                back.YMax - Theme.Corner * 2,
                MathF.Min(260, back.Width * 0.55f),
                TabHeight + Theme.Corner * 2
            )
        );
        // Leaves 24 units of the back uncovered at the top, where the sheets show.
        var cover = back with { Height = back.Height - 24 };
        var inside = Color.Lerp(CoverColor, Theme.Brown, 0.22f);

        painter.Shadow(back, Theme.Corner);
        // Drawn before the folder, so that only a rim of 6 units remains visible.
        if (IsMarked)
        {
            painter.Box(back.Inflated(6), Theme.Cream, Theme.Corner + 6);
            painter.Box(tab.Inflated(6), Theme.Cream, Theme.Corner + 6);
        }
        painter.Box(tab, inside, Theme.Corner);
        painter.Box(back, inside, Theme.Corner);
        painter.Text(
            Locale.Text(tabText),
            new(ReadsRightToLeft ? tab.XMax - 20 : tab.X + 20, tab.YMax - TabHeight / 2),
            Theme.Brown,
            Theme.Small,
            ReadsRightToLeft ? Anchor.Right : Anchor.Left,
            bold: true
        );
        // The two sheets slope in opposite directions, so both can be seen. The rises are relative
        // to the top of the back, and the cover hides the lower parts.
        PaintSheet(painter, back, leftRise: -14, rightRise: 4, Theme.Parchment);
        PaintSheet(painter, back, leftRise: -5, rightRise: -12, Theme.Cream);
        // Extends 2 units above the cover and so leaves a thin shadow on the papers.
        painter.Box(cover with { Height = cover.Height + 2 }, Theme.Brown.WithAlpha(0.25f), Theme.Corner);
        painter.Gradient(cover, CoverColor, Color.Lerp(CoverColor, Theme.Brown, 0.1f), Theme.Corner);
        foreach (var crease in (ReadOnlySpan<float>)[10, 16])
            painter.Line(
                new(cover.X + 4, cover.Y + crease),
                new(cover.XMax - 4, cover.Y + crease),
                Theme.Brown.WithAlpha(0.14f),
                1.5f
            );
    }

    static void PaintSheet(Painter painter, Rect back, float leftRise, float rightRise, Color color) =>
        painter.Polygon(
            [
                new(back.X + 18, back.YMax + leftRise),
                new(back.XMax - 22, back.YMax + rightRise),
                new(back.XMax - 20, back.Center.Y),
                new(back.X + 20, back.Center.Y),
            ],
            color
        );
}
