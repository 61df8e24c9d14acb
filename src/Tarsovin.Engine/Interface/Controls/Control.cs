namespace Tarsovin.Engine;

/// <summary>
/// A box that answers the pointer: it lightens under it, darkens when pressed and fades when disabled.
/// </summary>
public abstract class Control : Box, IHoverHandler, IPressHandler
{
    const float GlowSeconds = 0.1f;
    const float DisabledOpacity = 0.5f;

    float glow;

    protected Control(params IEnumerable<Node> children)
        : base(children)
    {
        Color = Color.Clear;
    }

    /// <summary>Raised when the player works any control; the game plays its click.</summary>
    public static Action<Control>? Sound { get; set; }

    /// <summary>True keeps this control out of <see cref="Sound"/>, for one whose handler makes its own.</summary>
    public bool Silent { get; set; }
    public bool IsHovered { get; private set; }
    public bool IsPressed { get; private set; }

    /// <summary>
    /// The wash laid over the control under the pointer; by default a faint one of the text's colour.
    /// </summary>
    public Color? HoverColor { get; set; }

    internal override float ShownOpacity => IsInteractable ? Opacity : Opacity * DisabledOpacity;

    // A control with colours of its own gives them up when disabled: faded, its text would sink into its plate.
    internal override Ink? ShownInk => Interactable ? Ink : null;

    public virtual void OnPointerEnter(PointerEvent pointer) => IsHovered = true;

    public virtual void OnPointerExit(PointerEvent pointer) => IsHovered = false;

    public virtual void OnPointerDown(PointerEvent pointer) => IsPressed = true;

    public virtual void OnPointerUp(PointerEvent pointer) => IsPressed = false;

    protected void MakeSound()
    {
        if (!Silent)
            Sound?.Invoke(this);
    }

    protected override Color ColorOn(Painter painter) => Ink == ShownInk ? base.ColorOn(painter) : painter.Ink.Raised;

    protected internal override void Paint(Painter painter)
    {
        base.Paint(painter);
        glow = Maths.MoveTowards(glow, IsHovered && IsInteractable ? 1 : 0, painter.Delta / GlowSeconds);
        var wash = HoverColor ?? painter.Ink.Text.WithAlpha(0.1f);
        painter.Box(Rect, IsPressed ? Color.Black.WithAlpha(0.22f) : wash.WithAlpha(wash.A * glow), Radius);
    }
}
