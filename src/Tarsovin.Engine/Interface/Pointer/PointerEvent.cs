namespace Tarsovin.Engine;

/// <summary>
/// The state of the mouse or of one finger. The object is reused in every frame, so copy values that you need later.
/// </summary>
public sealed class PointerEvent(int id)
{
    public const int MouseId = -1;

    /// <summary><see cref="MouseId"/>, or the finger's id.</summary>
    public int Id { get; } = id;

    /// <summary>In screen pixels, y up.</summary>
    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The movement since the last frame, in screen pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The turn of the wheel in notches. Positive y is away from the player.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>2 on the second click of a double click.</summary>
    public int ClickCount { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>The widget under the pointer, as found by <see cref="Interface.Target"/>.</summary>
    public Widget? Over { get; internal set; }
}

/// <summary>
/// Marks a touch control. If it is smaller than <see cref="Interface.MinTouchSize"/>, a touch just beside it counts
/// too.
/// </summary>
public interface IFingerTarget;

// A widget or one of its components receives pointer events by implementing these interfaces. The widget then also
// blocks the pointer. Presses, clicks, drags and the wheel go to the first handler among the widget that was hit
// and its ancestors.

/// <summary>Receives an event when the pointer enters or leaves the widget, including everything inside it.</summary>
public interface IHoverHandler
{
    void OnPointerEnter(PointerEvent pointer) { }
    void OnPointerExit(PointerEvent pointer) { }
}

/// <summary>
/// Receives an event when the left button or a finger is pressed on the widget, and another when that is released
/// anywhere or starts to drag a different widget, such as the list around this one.
/// </summary>
public interface IPressHandler : IFingerTarget
{
    void OnPointerDown(PointerEvent pointer) { }
    void OnPointerUp(PointerEvent pointer) { }
}

public interface IClickHandler : IFingerTarget
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IDragHandler
{
    /// <summary>Whether to handle a drag that is about to start. If not, the parents are asked.</summary>
    bool TakesDrag(PointerEvent pointer) => true;
    void OnBeginDrag(PointerEvent pointer) { }
    void OnDrag(PointerEvent pointer) { }
    void OnEndDrag(PointerEvent pointer) { }
}

public interface IWheelHandler
{
    /// <summary>Whether to handle the wheel. If not, the parents are asked.</summary>
    bool TakesWheel(PointerEvent pointer) => true;
    void OnScroll(PointerEvent pointer);
}
