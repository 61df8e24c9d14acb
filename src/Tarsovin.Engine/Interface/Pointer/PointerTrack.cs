namespace Tarsovin.Engine;

/// <summary>Turns the movements and presses of the mouse or of one finger into events for the widgets.</summary>
sealed class PointerTrack(int id)
{
    const float DoubleClickSeconds = 0.4f;

    readonly List<Node> hovered = [];
    readonly WeakReference<Node?> clickedLast = new(null);
    Widget? pressedOn;

    // The nodes that handle the press, the click and the drag.
    Node? pressed;
    Node? clicking;
    Node? dragged;
    float clickedAt;

    public PointerEvent Event { get; } = new(id);
    public bool IsDown { get; private set; }

    /// <summary>The widget that was last tapped, if there was nothing to click.</summary>
    public Widget? UnhandledTap { get; private set; }

    public void MoveTo(Vector2 position, Vector2 delta, bool isPresent)
    {
        Event.Position = position;
        Event.Delta = delta;
        Event.Over = isPresent ? Interface.Target(position) : null;
        Hover(Event.Over);
        if (!IsDown || delta == Vector2.Zero)
            return;
        if (!Event.IsDragging && Vector2.Distance(position, Event.PressPosition) >= Interface.DragThreshold)
            BeginDrag();
        Send<IDragHandler>(dragged, static (it, pointer) => it.OnDrag(pointer));
    }

    public void Hover(Widget? over)
    {
        for (int i = hovered.Count - 1; i >= 0; i--)
        {
            var node = hovered[i];
            if (over != null && over.IsInside(node))
                continue;
            hovered.RemoveAt(i);
            Send<IHoverHandler>(node, static (it, pointer) => it.OnPointerExit(pointer));
        }
        Enter(over);
    }

    public void Press()
    {
        IsDown = true;
        UnhandledTap = null;
        Event.PressPosition = Event.Position;
        pressedOn = Event.Over;
        if (Interface.Focused is { } field && pressedOn?.IsInside(field) != true)
            field.Blur();
        pressed = IfInteractable(FindHandler<IPressHandler>(pressedOn));
        clicking = IfInteractable(FindHandler<IClickHandler>(pressedOn));
        Send<IPressHandler>(pressed, static (it, pointer) => it.OnPointerDown(pointer));
    }

    public void Release(bool canClick)
    {
        var target = clicking;
        LetGo();
        if (canClick && target != null && target == IfInteractable(FindHandler<IClickHandler>(Event.Over)))
            Click(target);
        Send<IDragHandler>(dragged, static (it, pointer) => it.OnEndDrag(pointer));
        bool isTap = dragged == null && Vector2.Distance(Event.Position, Event.PressPosition) < Interface.DragThreshold;
        UnhandledTap = canClick && target == null && isTap ? pressedOn : null;
        IsDown = false;
        Event.IsDragging = false;
        dragged = null;
        pressedOn = null;
    }

    public void TurnWheel(Vector2 notches)
    {
        Event.Wheel = notches;
        var handler = FindHandler<IWheelHandler>(Event.Over, static (it, pointer) => it.TakesWheel(pointer));
        Send<IWheelHandler>(IfInteractable(handler), static (it, pointer) => it.OnScroll(pointer));
        Event.Wheel = Vector2.Zero;
    }

    static Node? IfInteractable(Node? node) => node?.GetInParents<Widget>() is { IsInteractable: false } ? null : node;

    static Node? Above(Node node) => node is Canvas ? null : node.Parent;

    void Enter(Node? node)
    {
        if (node == null || hovered.Contains(node))
            return;
        Enter(Above(node));
        hovered.Add(node);
        Send<IHoverHandler>(node, static (it, pointer) => it.OnPointerEnter(pointer));
    }

    void BeginDrag()
    {
        dragged = IfInteractable(FindHandler<IDragHandler>(pressedOn, static (it, pointer) => it.TakesDrag(pointer)));
        if (dragged == null)
            return;
        Event.IsDragging = true;
        clicking = null;
        if (dragged != pressed)
            LetGo();
        Send<IDragHandler>(dragged, static (it, pointer) => it.OnBeginDrag(pointer));
    }

    void LetGo()
    {
        Send<IPressHandler>(pressed, static (it, pointer) => it.OnPointerUp(pointer));
        pressed = null;
        clicking = null;
    }

    void Click(Node target)
    {
        bool isTooLate = Time.Real - clickedAt > DoubleClickSeconds;
        if (isTooLate || !clickedLast.TryGetTarget(out var last) || last != target)
            Event.ClickCount = 0;
        Event.ClickCount++;
        clickedLast.SetTarget(target);
        clickedAt = Time.Real;
        Send<IClickHandler>(target, static (it, pointer) => it.OnPointerClick(pointer));
    }

    /// <summary>
    /// Finds the first node, from a widget upwards, that handles this type of event itself or by a component.
    /// </summary>
    /// <param name="accepts">Asks a handler whether it wants this event.</param>
    Node? FindHandler<T>(Widget? from, Func<T, PointerEvent, bool>? accepts = null)
    {
        for (Node? node = from; node != null; node = Above(node))
        for (int i = -1; i < node.Components.Count; i++)
            if (PartOf(node, i) is { IsRunning: true } and T handler && accepts?.Invoke(handler, Event) != false)
                return node;
        return null;
    }

    // Also sends to hidden widgets, because one that is hidden during a gesture must still be notified of its end.
    void Send<T>(Node? node, Action<T, PointerEvent> deliver)
    {
        for (int i = -1; node.Exists() && i < node.Components.Count; i++)
        {
            if (PartOf(node, i) is not (T handler and not Component { Enabled: false }))
                continue;
            try
            {
                deliver(handler, Event);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception, $"{handler.GetType().Name} at '{node.Path}'");
            }
        }
    }

    // The node itself for index -1, otherwise one of its components. Without the cast, the compiler would convert the
    // component to its node.
    static SceneObject PartOf(Node node, int index) => index < 0 ? (SceneObject)node : node.Components[index];
}
