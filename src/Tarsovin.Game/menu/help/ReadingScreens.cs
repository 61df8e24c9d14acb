/*
 * Holds three screens for reading: a manual, a legal text and the rolling credits. The manual
 * screen leaves its text to a ManualPanel3d and only tells it when the screen is about to appear.
 * The other two lay out an empty container in the constructor and fill it from a Booklet in
 * WillShowFirstTime. The credits also move their container in each frame.
 */
namespace vantor.menu;

public class MenuManual3d : MenuScreen3d
{
    public readonly ManualPanel3d panel;

    public MenuManual3d(DoZOR3d mainMenu, string title, string textPath)
        : base(mainMenu) => MenuLook.Sheet(title, OnBack, 1520, panel = new(textPath)).With(this);

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => panel.OnWillBecomeVisible();
}

/// <summary>A <see cref="Booklet"/> on a sheet of paper.</summary>
public class MenuLegal3d : MenuScreen3d
{
    public readonly ScrollView scrollRect = Theme.Scroll().Gap(48).Pad(0, 0, 32, 0).Grow();

    /// <summary>
    /// Kept from the constructor because the text is not read until WillShowFirstTime.
    /// </summary>
    readonly string textPath;

    public MenuLegal3d(DoZOR3d mainMenu, string title, string textPath)
        : base(mainMenu)
    {
        this.textPath = textPath;
        Theme
            .Page(title, OnBack, Row(Theme.Paper(scrollRect).Pad(56, 40, 16, 40).Width(1200)).AlignCenter().Grow())
            .With(this);
    }

    public override void WillShowFirstTime()
    {
        // Sections are appended and nothing is cleared first, so a second run would show the whole
        // text twice.
        foreach (var (title, paragraphs) in Booklet.Read(textPath))
            scrollRect.Add(Booklet.Section(title, paragraphs));
    }
}

/// <summary>The credits, rolling upwards for ever.</summary>
public class MenuCredits3d : MenuScreen3d
{
    const float speed = 100;

    public readonly Widget textTransform = Column().Gap(16).Width(800).Anchor(Anchor.Top).Pivot(0.5f, 1);
    public readonly Widget mask;

    public MenuCredits3d(DoZOR3d mainMenu)
        : base(mainMenu) =>
        MenuLook
            .Sheet(
                "Credits",
                OnBack,
                1000,
                Theme.Picture("menu/logo").Height(186),
                Theme.Divider(),
                mask = Stack(textTransform).Masked().Grow()
            )
            .With(this);

    public override void WillShowFirstTime()
    {
        foreach (var (title, lines) in Booklet.Read("text/credits"))
        {
            textTransform.Add(Theme.Heading(title).Color(Tone.Accent).AlignCenter());
            textTransform
                .Containing(lines.Select(line => Theme.Paragraph(line).FontSize(Theme.Large).AlignCenter()))
                .Add(Spacer(48));
        }
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => Rewind();

    protected override void EachFrame()
    {
        textTransform.Position += new Vector3(0, speed * Time.Delta, 0);
        // Y equals the column's own height once its lower edge has reached the top of the mask, so
        // the jump back happens when no text is in view.
        if (textTransform.Position.Y >= textTransform.Size.Y)
            Rewind();
    }

    /// <summary>
    /// Starts the text one mask height below the top: with a mask of 700, Y becomes -700 and the
    /// first line needs 7 seconds to reach the top edge.
    /// </summary>
    void Rewind() => textTransform.Position = new(0, -mask.Size.Y, 0);
}
