namespace Tarsovin.Engine;

public enum MouseButton
{
    Left,
    Right,
    Middle,
}

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}

/// <summary>
/// The state of one finger in one frame. <paramref name="Delta"/> is its movement since the last frame.
/// </summary>
public readonly record struct Touch(int FingerId, TouchPhase Phase, Vector2 Position, Vector2 Delta = default);

/// <summary>An event from a device, a test or a tool, for <see cref="Input.Post"/>.</summary>
public abstract record InputEvent
{
    public sealed record PointerMoved(Vector2 Position) : InputEvent;

    public sealed record PointerLeft : InputEvent;

    public sealed record ButtonChanged(MouseButton Button, bool IsDown) : InputEvent;

    /// <summary>A turn of the wheel in notches. Positive y is away from the user, positive x to the right.</summary>
    public sealed record Scrolled(Vector2 Amount) : InputEvent;

    /// <summary>If the key is down already, another "down" event is a repeat.</summary>
    public sealed record KeyChanged(Key Key, bool IsDown) : InputEvent;

    public sealed record Typed(string Text) : InputEvent;

    public sealed record Touched(int FingerId, TouchPhase Phase, Vector2 Position) : InputEvent;
}
