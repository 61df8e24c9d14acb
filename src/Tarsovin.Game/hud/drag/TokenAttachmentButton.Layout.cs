/*
 * Builds the button's widgets: a badge whose glyph has one state per attachment kind, above the
 * number in stock.
 */
namespace vantor.game;

public partial class TokenAttachmentButton
{
    /// <summary>
    /// The four pictures are kept as fields because DragPicture puts the same ones on the dragged
    /// token.
    /// </summary>
    public readonly Picture tankIcon = Theme.Glyph(MaterialIconKind.Tank);
    public readonly Picture ruralIcon = Theme.Glyph(MaterialIconKind.Barley);
    public readonly Picture remoteIcon = Theme.Glyph(MaterialIconKind.Terrain);
    public readonly Picture urbanIcon = Theme.Glyph(MaterialIconKind.City);
    public readonly Label number;
    public readonly StateSprite stateSprite;

    public TokenAttachmentButton(GameView gameView)
    {
        this.gameView = gameView;
        var badge = new TokenBadge().Color(Theme.National).Size(Theme.DesktopOrTouch(56, 104));
        // These state names must match the icon names in TokenAttachments.Kinds, which
        // LoadAttachments passes to SwitchState.
        stateSprite = new StateSprite(badge.Glyph)
            .State("tank", tankIcon)
            .State("rural", ruralIcon)
            .State("remote", remoteIcon)
            .State("urban", urbanIcon);

        Column(badge, number = Theme.Text().Bold().Color(Tone.Accent))
            .Named("Attachment")
            .Gap(4)
            .AlignCenter()
            .Tooltip("Drag onto a soldier to attach. Click to show the next kind.")
            .With(this);
    }
}
