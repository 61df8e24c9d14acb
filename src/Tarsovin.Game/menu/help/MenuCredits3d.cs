/*
 * Builds a credits sheet whose text column moves upwards behind a mask. WillShowFirstTime fills
 * the column from the booklet and fixes its height, and EachFrame then moves it and compares its
 * position with that height. Rewind is shared by the opening of the screen and the end of a round,
 * so both start from the same place.
 */
namespace vantor.menu;

/// <summary>The credits, which scroll up in an endless loop.</summary>
public class MenuCredits3d : MenuScreen3d
{
    const float UnitsPerSecond = 100;
    const float RollWidth = 800;

    public readonly Widget textTransform = Column().Gap(16).Width(RollWidth).Anchor(Anchor.Top).Pivot(0.5f, 1);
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

        // Set the height, because otherwise the text would be limited to the height of the screen.
        textTransform.Height = textTransform.PreferredHeight(RollWidth);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => Rewind();

    protected override void EachFrame()
    {
        // Scaling by Time.Delta keeps the speed at 100 units per second at any frame rate.
        textTransform.Position += new Vector3(0, UnitsPerSecond * Time.Delta, 0);
        if (textTransform.Position.Y >= textTransform.Size.Y)
            Rewind();
    }

    /// <summary>
    /// The column hangs from its top edge, so minus the mask's height puts its first line just
    /// below the visible area. With a mask of 600 and a text of 2000, Y runs from -600 to 2000,
    /// which takes 26 seconds.
    /// </summary>
    void Rewind() => textTransform.Position = new(0, -mask.Size.Y, 0);
}
