namespace vantor.ui;

/// <summary>
/// The target for cards that affect the whole region. It covers the map while such a card is being dragged.
/// </summary>
public class MinimapDeploymentReceiver : Component, IHoverHandler
{
    public GiftCard.Type expectedType;

    readonly Box panel;

    public MinimapDeploymentReceiver() =>
        panel = Theme
            .Scrim(
                // At the top, where the dragged card is least likely to cover it.
                Theme
                    .Strip(
                        Theme.Icon(MaterialIconKind.TrayArrowDown, 32).Color(Theme.Gold),
                        Theme.Subheading("Drop here to send")
                    )
                    .Gap(16)
                    .Pad(24, 12)
                    .AlignMiddle()
                    .Anchor(Anchor.Top, 32)
            )
            .Named("Receiver")
            .Rounded(Theme.Corner)
            .Border(Theme.Gold, 0)
            .Inactive()
            .With(this);

    public delegate void OnWasDropped(GiftCard.Type type);

    public event OnWasDropped? onWasDropped;

    public bool mouseHover
    {
        get;
        private set => (field, panel.BorderWidth) = (value, value ? 4 : 0);
    }

    public void Show(GiftCard.Type type)
    {
        expectedType = type;
        Node.Active = true;
        mouseHover = false;
    }

    public void Hide() => Node.Active = mouseHover = false;

    public void OnPointerEnter(PointerEvent pointer) => mouseHover = true;

    public void OnPointerExit(PointerEvent pointer) => mouseHover = false;

    /// <summary>Sends the dropped card if the pointer is over this panel.</summary>
    public void WasDropped()
    {
        if (mouseHover)
            onWasDropped?.Invoke(expectedType);
    }

    protected override void WhenDestroyed() => onWasDropped = null;
}
