namespace Tarsovin.Engine;

/// <summary>Sends the events of the mouse and of each finger to the widgets.</summary>
sealed class PointerRouter
{
    readonly PointerTrack mouse = new(PointerEvent.MouseId);
    readonly List<PointerTrack> fingers = [];
    readonly HoverTooltip tooltip = new();

    public PointerEvent? Find(int id) => id == PointerEvent.MouseId ? mouse.Event : Finger(id)?.Event;

    public void Route()
    {
        RouteMouse();
        fingers.RemoveAll(static finger => !finger.IsDown);
        for (int i = 0; i < Input.Touches.Count; i++)
            RouteTouch(Input.Touches[i]);
        if (Interface.IsForFingers)
            tooltip.UpdateTapped();
    }

    // On the touch interface the mouse simulates a finger. It has no hover then: it counts only while the left button
    // is down or the wheel turns.
    bool IsMousePresent =>
        Input.PointerIsInside
        && (
            !Interface.IsForFingers || mouse.IsDown || Input.WasPressed(MouseButton.Left) || Input.Wheel != Vector2.Zero
        );

    void RouteMouse()
    {
        bool wasDown = mouse.IsDown;
        mouse.MoveTo(Input.Pointer, Input.PointerDelta, IsMousePresent);
        if (Input.WasPressed(MouseButton.Left))
            mouse.Press();
        else if (mouse.IsDown && !Input.IsDown(MouseButton.Left))
            mouse.Release(canClick: true);
        if (Input.Wheel != Vector2.Zero)
            mouse.TurnWheel(Input.Wheel);
        if (Interface.IsForFingers)
            UpdateTapTooltip(mouse, wasDown);
        else
            tooltip.Follow(mouse.IsDown ? null : mouse.Event.Over);
    }

    // On the touch interface there is no hover, so a tap shows the tooltip.
    void UpdateTapTooltip(PointerTrack track, bool wasDown)
    {
        if (track.IsDown)
            tooltip.Tap(null);
        else if (wasDown)
            tooltip.Tap(track.UnhandledTap);
    }

    void RouteTouch(Touch touch)
    {
        if (Finger(touch.FingerId) is not { } finger)
            fingers.Add(finger = new(touch.FingerId));
        finger.MoveTo(touch.Position, touch.Delta, isPresent: true);
        if (touch.Phase == TouchPhase.Began)
            finger.Press();
        else if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
        {
            finger.Release(canClick: touch.Phase == TouchPhase.Ended);
            finger.Hover(null);
        }
        if (Interface.IsForFingers)
            UpdateTapTooltip(finger, wasDown: true);
    }

    PointerTrack? Finger(int id)
    {
        foreach (var finger in fingers)
            if (finger.Event.Id == id)
                return finger;
        return null;
    }
}
