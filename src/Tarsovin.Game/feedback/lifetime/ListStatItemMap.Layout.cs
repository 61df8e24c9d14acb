/*
 * Builds a map's row twice over, as a closed heading and as an expanded version with room for
 * inner rows, and Refresh shows one of them. Each version has its own picture, title and shields,
 * so InitWith has to update both sets. A click on either heading runs Toggle.
 */
namespace vantor.ui;

public partial class ListStatItemMap
{
    /// <summary>
    /// The heading is 8 lower than this, 96, which leaves a gap below it. The same 104 is the top
    /// padding of the expanded rows and the closed height given to each MapStatBundle.
    /// </summary>
    public const float ClosedHeight = 104;

    public readonly Image backgroundImage = Preview();
    public readonly Image expandedBackgroundImage = Preview();
    /// <summary>
    /// The index is the difficulty, as in ImageStatElementGov.ShieldGlyphs.
    /// </summary>
    public readonly StateSprite[] shields = Shields();
    public readonly StateSprite[] shieldsExpanded = Shields();
    public readonly Label expandedTitleText = Theme.Subheading();
    public readonly Widget closedParent;
    public readonly Widget expandedParent;

    /// <summary>The padding leaves room for the heading, so this widget is as high as the whole expanded row.</summary>
    public readonly Widget statRowParent = Column().Gap(8).Pad(0, ClosedHeight, 0, 16);

    public ListStatItemMap()
    {
        // Reuses the title label of the base class, while the expanded heading has a label of its
        // own.
        closedParent = Heading(
            backgroundImage,
            statTitle.FontSize(Theme.Large).Bold(),
            shields,
            MaterialIconKind.ChevronDown
        );
        expandedParent = Stack(
            statRowParent,
            Heading(expandedBackgroundImage, expandedTitleText, shieldsExpanded, MaterialIconKind.ChevronUp)
        );
        // These parts of the ordinary row have no use in a map's row.
        gridSpace.Active = divider.Active = false;
        rect.Named("ListStatItemMap").Containing(closedParent, expandedParent.Fill());
        // Starts the row closed, at ClosedHeight. No bundle is set yet, which Refresh allows for.
        Refresh();
    }

    static Image Preview() =>
        new Image { Radius = Theme.Corner }
            .Cover()
            .Size(128, 72);

    /// <summary>
    /// The number of shields follows ShieldGlyphs, so another glyph there adds a shield to both
    /// headings. InitWith relies on the state names "off" and "on".
    /// </summary>
    static StateSprite[] Shields() =>
        [
            .. Enumerable
                .Range(0, ImageStatElementGov.ShieldGlyphs.Length)
                .Select(difficulty =>
                    new StateSprite(new Image().Size(40).Tooltip(Difficulty.ByName(difficulty)))
                        .State("off", Theme.Glyph(MaterialIconKind.ShieldOutline), Theme.Track)
                        .State("on", Theme.Glyph(ImageStatElementGov.ShieldGlyphs[difficulty]), Theme.Gold)
                ),
        ];

    Button Heading(Image preview, Label title, StateSprite[] won, MaterialIconKind chevron) =>
        Theme
            .ListRow(
                Toggle,
                preview,
                title,
                Spacer(),
                Row(won.Select(shield => shield.Node)).Gap(8),
                Theme.Icon(chevron)
            )
            .Height(ClosedHeight - 8)
            .Anchor(Anchor.TopEdge);
}
