namespace Tarsovin.Engine;

/// <summary>The mouse or one finger, as the interface sees it. The object is reused: copy what you keep.</summary>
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

    /// <summary>Notches that the wheel turned; y is positive away from the player.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>2 on the second click of a double click.</summary>
    public int ClickCount { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>The frontmost widget under the pointer.</summary>
    public Widget? Over { get; internal set; }
}

// A widget, or a component on one, takes pointer events by implementing these. That also makes the widget catch the
// pointer. Presses, clicks, drags and the wheel go to the nearest taker, from the widget that was hit up its parents.

/// <summary>
/// Marks a widget that a finger aims at, so that a touch within reach of it counts. Its size should be a fingertip's.
/// </summary>
public interface IFingerTarget;

/// <summary>Told when the pointer arrives over the widget or anything inside it, and when it leaves.</summary>
public interface IHoverHandler
{
    void OnPointerEnter(PointerEvent pointer) { }
    void OnPointerExit(PointerEvent pointer) { }
}

/// <summary>
/// Told when the left button or a finger goes down on the widget, and when it lifts, wherever that is.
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
    /// <summary>False passes the drag that is about to begin on to the parents.</summary>
    bool TakesDrag(PointerEvent pointer) => true;
    void OnBeginDrag(PointerEvent pointer) { }
    void OnDrag(PointerEvent pointer) { }
    void OnEndDrag(PointerEvent pointer) { }
}

public interface IWheelHandler
{
    /// <summary>False passes the wheel on to the parents.</summary>
    bool TakesWheel(PointerEvent pointer) => true;
    void OnScroll(PointerEvent pointer);
}
