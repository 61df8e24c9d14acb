namespace Tarsovin.Engine;

/// <summary>
/// A box that responds to the pointer: it is highlighted on hover, darker when pressed, and translucent when disabled.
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

    /// <summary>Called when the player uses a control, so that the game can play a click.</summary>
    public static Action<Control>? Sound { get; set; }

    /// <summary>Turns off <see cref="Sound"/> for this control, because its handler plays another sound.</summary>
    public bool Silent { get; set; }
    public bool IsHovered { get; private set; }
    public bool IsPressed { get; private set; }

    /// <summary>
    /// The colour that is drawn over the control's background on hover; by default the text's colour with low opacity.
    /// </summary>
    public Color? HoverColor { get; set; }

    internal override float ShownOpacity => Interactable ? Opacity : Opacity * DisabledOpacity;

    // A control can have a palette of its own. While it is disabled, its text and its background use the inherited
    // palette instead, because at half opacity its own text would be illegible on its own background.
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
        var highlight = HoverColor ?? painter.Ink.Text.WithAlpha(0.1f);
        painter.Box(Rect, IsPressed ? Color.Black.WithAlpha(0.22f) : highlight.WithAlpha(highlight.A * glow), Radius);
    }
}
