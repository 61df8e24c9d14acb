namespace vantor.ui;

/// <summary>
/// Shows a text next to the pointer when it rests on the widget. Unlike <see cref="Widget.Tooltip"/>, the text follows
/// the pointer and can include a keyboard shortcut, and other code can show and hide it.
/// </summary>
public class ToolTip(string english = "", ButtonEvent.Ident hotkey = ButtonEvent.Ident.none) : Component, IHoverHandler
{
    public const float hoverTime = 0.5f;
    public const float padding = 22;

    /// <summary>In canvas units per second. The box is hidden when the pointer is faster.</summary>
    public const float movementThreshold = 75;

    const string HotkeyMarker = "[HOTKEY]";
    const float TextMargin = 10;

    /// <summary>The constructor's English text, or a translated one from <see cref="SetText"/>.</summary>
    public string? tooltip_Text = english;

    /// <summary>The area in which the box must stay; null for the whole screen.</summary>
    public Widget? parent;

    /// <summary>The maximum width. The box of a shorter text is narrower.</summary>
    public float fixedWidth = 250;
    public float oldWidth;
    public Orientation orientation = Orientation.bottomRight;
    public ToolTipComponent? toolTipComponent;
    public readonly Timer hoverTimer = new(hoverTime, TimerType.GUI, autostart: false);
    public Vector2 lastMouse;

    /// <summary>The shortcut whose key replaces "[HOTKEY]" in the text.</summary>
    public ButtonEvent.Ident hotkey = hotkey;

    /// <summary>
    /// Whether the box is hidden when the pointer leaves or moves fast, or when the widget is disabled.
    /// </summary>
    public bool autoHide = true;
    public string? oldString;

    public enum Orientation
    {
        bottomLeft,
        topLeft,
        bottomRight,
        topRight,
    }

    /// <summary>Whether the box is visible, or will appear after a moment.</summary>
    public bool onDisplay { get; set; }

    bool IsWaiting => hoverTimer.running;

    Widget Area => parent ?? Interface.Overlay;

    /// <param name="text">A translated text.</param>
    public void SetText(string? text)
    {
        tooltip_Text = text;
        if (toolTipComponent.Exists())
            Write(toolTipComponent, text ?? "");
    }

    public void OnPointerEnter(PointerEvent pointer) => BeginWaiting();

    public void OnPointerExit(PointerEvent pointer) => ExitIfAutomatic();

    public void OnEnter()
    {
        if (!onDisplay && !IsWaiting)
            BeginWaiting();
    }

    public void OnExit()
    {
        onDisplay = false;
        hoverTimer.Stop();
        if (toolTipComponent.Exists())
        {
            toolTipComponent.Show(false);
            toolTipComponent.Node.Destroy();
        }
        toolTipComponent = null;
    }

    public float CalculateTextWidth(Label label)
    {
        if (label.Text != oldString)
            (oldString, oldWidth) = (label.Text, MathF.Min(label.Measure(label.Text).X + TextMargin, fixedWidth));
        return oldWidth;
    }

    protected override void EachFrame()
    {
        if (!onDisplay)
            return;
        if (IsWaiting && hoverTimer.Elapsed())
        {
            hoverTimer.Stop();
            ShowBox();
        }
        if (Input.Pointer == lastMouse || IsWaiting)
            return;

        var speed = Vector2.Abs(Input.Pointer - lastMouse) / Interface.Scale / Time.UnscaledDelta;
        if (autoHide && MathF.Max(speed.X, speed.Y) >= movementThreshold)
        {
            hoverTimer.Restart();
            toolTipComponent?.Show(false);
        }
        else if (toolTipComponent.Exists())
            SetPosition(toolTipComponent);
    }

    protected override void WhenDisabled() => ExitIfAutomatic();

    // The box is not a child of this node, so it must be removed separately.
    protected override void WhenDestroyed() => OnExit();

    /// <summary>
    /// If the box would extend beyond an edge of the area, returns the position of its centre next to that edge;
    /// otherwise null. Works for one axis. <paramref name="outward"/> is the sign of the direction towards the edge.
    /// </summary>
    static float? PositionAtEdge(float middle, float half, float edge, int outward) =>
        (middle + outward * half - edge) * outward >= 0 ? edge - outward * (padding + half) : null;

    void BeginWaiting()
    {
        if (string.IsNullOrEmpty(tooltip_Text))
            return;
        onDisplay = true;
        hoverTimer.Restart();
    }

    void ExitIfAutomatic()
    {
        if (autoHide)
            OnExit();
    }

    void ShowBox()
    {
        if (!toolTipComponent.Exists())
            toolTipComponent = Templates.Create<ToolTipComponent>(ToolTipComponent.Template, Area);
        if (toolTipComponent is not { } box)
            return;
        box.Show(true);
        // A text that is translated already stays as it is.
        Write(box, WithHotkey(Locale.Text(tooltip_Text)));
        SetPosition(box);
    }

    void Write(ToolTipComponent box, string text)
    {
        box.SetText(text);
        box.Resize(CalculateTextWidth(box.toolTipText));
    }

    string WithHotkey(string text) =>
        hotkey != ButtonEvent.Ident.none && ButtonEvent.GetAll().Find(binding => binding.ident == hotkey) is { } bound
            ? text.Replace(HotkeyMarker, ButtonEvent.NameOf(bound.key))
            : text;

    void SetPosition(ToolTipComponent box)
    {
        lastMouse = Input.Pointer;
        var half = box.toolTipRect.Size / 2;
        var side = new Vector2(
            orientation is Orientation.bottomRight or Orientation.topRight ? 1 : -1,
            orientation is Orientation.topLeft or Orientation.topRight ? 1 : -1
        );
        // The vertical offset is the text's whole height, and not half of it as for the width.
        var at =
            Area.FromScreen(lastMouse) + side * new Vector2(half.X + padding, box.toolTipTextRect.Size.Y + padding);

        var area = Area.Rect;
        at.X = PositionAtEdge(at.X, half.X, area.XMax, 1) ?? PositionAtEdge(at.X, half.X, area.X, -1) ?? at.X;
        at.Y = PositionAtEdge(at.Y, half.Y, area.Y, -1) ?? PositionAtEdge(at.Y, half.Y, area.YMax, 1) ?? at.Y;
        box.toolTipRect.MoveToScreen(Area.ToScreen(at));
    }
}
