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

/// <summary>One finger in one frame. <paramref name="Delta"/> is how far it moved since the frame before.</summary>
public readonly record struct Touch(int FingerId, TouchPhase Phase, Vector2 Position, Vector2 Delta = default);

/// <summary>What a device, a test or a tool hands to <see cref="Input.Post"/>.</summary>
public abstract record InputEvent
{
    public sealed record PointerMoved(Vector2 Position) : InputEvent;

    public sealed record PointerLeft : InputEvent;

    public sealed record ButtonChanged(MouseButton Button, bool IsDown) : InputEvent;

    /// <summary>In notches; positive y is away from the user.</summary>
    public sealed record Scrolled(Vector2 Amount) : InputEvent;

    /// <summary>A second "down" of a held key is the keyboard's repeat.</summary>
    public sealed record KeyChanged(Key Key, bool IsDown) : InputEvent;

    public sealed record Typed(string Text) : InputEvent;

    public sealed record Touched(int FingerId, TouchPhase Phase, Vector2 Position) : InputEvent;
}
