/*
 * Keeps a picture, with an optional text above it, at the pointer by moving it in LateFrame. Init
 * chooses the card type and text, and both templates build the same widget.
 */
namespace vantor.ui;

/// <summary>The picture that follows the pointer while a card or an ability is dragged over the uplink map.</summary>
public class UITokenMinimap : Component
{
    public const string CardTemplate = "PC/prefabs/UITokenMinimap";
    public const string AbilityTemplate = "PC/prefabs/UITokenMultiplayerMinimap";

    public GiftCard.Type type;
    public readonly StateSprite stateSprite = CardPictures.States(new Image().Size(56));
    public readonly Label displayText = Theme.Text().Bold().Outlined().Anchor(Anchor.Top, 0, -28);

    readonly Widget body;

    /// <summary>
    /// The body lets clicks through, because it lies under the pointer and would otherwise cover
    /// the zones and panels that must receive the drop.
    /// </summary>
    public UITokenMinimap() =>
        body = Stack(stateSprite, displayText).Named("DraggedCard").At(0, 0).ClickThrough().With(this);

    public void Init(GiftCard.Type type, string? text = null)
    {
        this.type = type;
        UpdateGraphics(text);
    }

    /// <summary>
    /// Leaving the text out hides the label, so a count from an earlier call does not linger.
    /// </summary>
    public void UpdateGraphics(string? text = null)
    {
        stateSprite.SwitchState(type.ToString());
        displayText.Active = text != null;
        displayText.Text = text ?? "";
    }

    public void UpdatePosition(float x, float y, float z = 0) => body.MoveToScreen(new Vector2(x, y));

    protected override void LateFrame() => UpdatePosition(Input.Pointer.X, Input.Pointer.Y);

    [Template(CardTemplate)]
    static UITokenMinimap ForCard() => new();

    [Template(AbilityTemplate)]
    static UITokenMinimap ForAbility() => new();
}
