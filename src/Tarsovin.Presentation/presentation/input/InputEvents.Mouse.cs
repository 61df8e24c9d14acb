using static vantor.engine.EventHandler;

namespace vantor.engine;

// The left button is treated as a finger. While it is not pressed, the mouse hovers. If there is a first responder, it
// receives all mouse input instead.
public partial class InputEvents
{
    // Objects can move under a mouse that stands still. Checking for that in every frame would be slow.
    const float HoverRefreshSeconds = 0.1f;

    readonly List<(IEventHandler handler, bool claimed)> hovered = [];
    bool hoverIsStale;
    float nextHoverRefresh;

    public FirstResponder? mouseFirstResponder { get; private set; }

    /// <summary>
    /// Sends all mouse input to one handler: TouchBegin, then TouchMove in every frame, and TouchEnd when the dragged
    /// object is dropped. That is when the button is released, or if the object was picked up with a click, at the next
    /// click. Null stops this without calling TouchEnd.
    /// </summary>
    public void SetFirstResponder(IEventHandler? firstResponder)
    {
        if (firstResponder == null)
        {
            mouseFirstResponder = null;
            return;
        }

        if (claimers.Count > 0)
            Log.Debug(
                "'{0}' was already tracking input when first responder is assigned. Expect touches to be weird now.",
                claimers[0].handler
            );
        if (mouseFirstResponder != null)
            Log.Debug("Assigning first responder, when there already is one. Keeping the new one.");
        if (swap is { } pending)
            Log.Debug(
                "Assigning first responder '{0}', when a swap '{1}' is scheduled. Results may be unexpected.",
                firstResponder,
                pending.successor
            );
        // On a slow machine, a whole drag can be a single move, so measure it from the press.
        mouseFirstResponder = new FirstResponder(
            firstResponder,
            Interface.PointerOf(PointerEvent.MouseId)?.PressPosition ?? Input.Pointer,
            Input.IsDown(MouseButton.Left) || Input.IsDown(MouseButton.Right)
        );
    }

    static TouchPhase? MousePhase() =>
        Input.WasPressed(MouseButton.Left) ? TouchPhase.Began
        : Input.WasReleased(MouseButton.Left) ? TouchPhase.Ended
        : Input.IsDown(MouseButton.Left) ? MouseMotion()
        : null;

    static TouchPhase MouseMotion() => Input.PointerDelta == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved;

    static Touch MouseTouch(TouchPhase phase) => new(PointerEvent.MouseId, phase, Input.Pointer, Input.PointerDelta);

    bool RouteToFirstResponder()
    {
        if (mouseFirstResponder is { } stale && IsDestroyed(stale.listener))
            mouseFirstResponder = null;
        if (mouseFirstResponder is not { } responder)
            return false;

        // If the handler was already following this touch, it has received TouchBegin, and must not receive TouchEnd
        // twice.
        var listener = responder.listener;
        bool wasListening = DropPairs(pair => pair.finger == PointerEvent.MouseId && pair.handler == listener) > 0;
        if (!responder.receivedBegin && !wasListening)
            listener.TouchBegin(new TouchEvent(this, MouseTouch(TouchPhase.Began)));
        responder.receivedBegin = true;

        listener.TouchMove(new TouchEvent(this, MouseTouch(MouseMotion())));
        if (TrackDrag(responder) && mouseFirstResponder == responder)
        {
            mouseFirstResponder = null;
            listener.TouchEnd(new TouchEvent(this, MouseTouch(TouchPhase.Ended)));
        }
        return true;
    }

    /// <summary>Returns true when the object has been dropped.</summary>
    static bool TrackDrag(FirstResponder responder)
    {
        responder.lastposition = Input.Pointer;
        responder.mayBeClick &= Vector2.Distance(Input.Pointer, responder.startPosition) < Interface.DragThreshold;
        responder.hasbegun |= Input.WasPressed(MouseButton.Left);
        if (!responder.hasbegun || Input.IsDown(MouseButton.Left))
            return false;

        bool onlyPickedUp = responder.mayBeClick;
        responder.hasbegun = responder.mayBeClick = false;
        return !onlyPickedUp;
    }

    void RouteHover()
    {
        if (!Input.PointerIsInside || Interface.IsForFingers || mouseFirstResponder != null)
        {
            if (hovered.Count > 0)
                EndHovers(new TouchEvent(this, MouseTouch(TouchPhase.Ended)), kept: []);
            return;
        }
        if (
            Input.IsDown(MouseButton.Left)
            || !(hoverIsStale || Input.PointerDelta != Vector2.Zero || Time.Real >= nextHoverRefresh)
        )
            return;

        hoverIsStale = false;
        nextHoverRefresh = Time.Real + HoverRefreshSeconds;
        var touch = new TouchEvent(this, MouseTouch(MouseMotion()));
        var candidates = HoverCandidates(touch)
            .OfType<IEventHandler>()
            .Where(handler => !IsDestroyed(handler))
            .Distinct()
            .ToList();

        // Call HoverEnd before HoverBegin, so that one handler hides its text before another shows its own.
        EndHovers(touch, kept: candidates);
        int claimer = candidates.FindIndex(handler => Hover(handler, touch));
        if (claimer >= 0)
            EndHovers(touch, kept: candidates[..(claimer + 1)]);
    }

    // In the same order as RunHitTests().
    IEnumerable<IEventHandler?> HoverCandidates(TouchEvent touch)
    {
        yield return FrontHandler(touch);
        if (touch.isOverGui)
            yield break;
        foreach (var collider in touch.colliders2d.Concat(MapCollidersUnder(touch)))
            yield return collider.Get<IEventHandler>();
        yield return touch.hit3d?.Node.Parent?.Get<IEventHandler>();
        foreach (var subscriber in subscribers)
            yield return subscriber;
    }

    // If a handler claims HoverBegin, the claim remains valid until HoverEnd.
    bool Hover(IEventHandler handler, TouchEvent touch)
    {
        int known = hovered.FindIndex(entry => entry.handler == handler);
        if (known >= 0)
            return handler.HoverMove(touch) == Outcome.Claim || hovered[known].claimed;
        hovered.Add((handler, handler.HoverBegin(touch) == Outcome.Claim));
        return hovered[^1].claimed;
    }

    void EndHovers(TouchEvent touch, List<IEventHandler> kept)
    {
        for (int i = hovered.Count - 1; i >= 0; i--)
        {
            var handler = hovered[i].handler;
            if (kept.Contains(handler))
                continue;
            hovered.RemoveAt(i);
            if (!IsDestroyed(handler))
                handler.HoverEnd(touch);
        }
    }
}
