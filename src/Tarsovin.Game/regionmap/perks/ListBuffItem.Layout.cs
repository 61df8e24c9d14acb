/*
 * Builds both forms of a list row, a header and a content box, in one stack. InitWith fills the
 * one it needs, and ShowHideElements activates it and hides the other, so a row can change its
 * form when it is reused.
 */
namespace vantor.game;

public partial class ListBuffItem
{
    static float PictureSize => Theme.DesktopOrTouch(56, 88);

    public readonly Widget rectTransform;
    public readonly Label header;
    public readonly Box headerBackrgound;
    public readonly Box perkBackground;
    public readonly PerkIcon perkIcon;
    public readonly Image staffSprite;
    public readonly Box staffBackground;
    public readonly Label title;
    public readonly Label description;

    public ListBuffItem()
    {
        headerBackrgound = new Box(header = Theme.Subheading().Color(Tone.Accent)).Pad(16, 8).Rounded(Theme.Corner);
        // The perk icon and the adviser's picture have the same size and are never shown together,
        // so the text starts at the same place for both. The icon needs no tooltip, as the
        // description stands beside it.
        perkBackground = new Box(
            perkIcon = new PerkIcon(PictureSize, hasTooltip: false),
            staffBackground = new Box(staffSprite = Theme.Picture().Fill())
                .Size(PictureSize)
                .Rounded(Theme.Corner)
                .Masked(),
            Column(title = Theme.Text(), description = Theme.Paragraph().FontSize(Theme.Small).Muted())
                .AlignMiddle()
                .Grow()
        )
            .AsRow()
            .Gap(16)
            .Pad(16, 4)
            .Rounded(Theme.Corner);
        rectTransform = Stack(headerBackrgound, perkBackground).Named("ListBuffItem").With(this);
    }

    public Node headerObject => headerBackrgound;
    public Widget headerRect => headerBackrgound;
    public Node buffObject => perkBackground;
    public Node perkParent => perkIcon.Node;
    public Node staffParent => staffBackground;
}
