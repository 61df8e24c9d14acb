namespace vantor.engine;

/// <summary>The handler that receives all mouse input, for example for a token that is being dragged.</summary>
public class FirstResponder(IEventHandler listener, Vector2 lastposition, bool hasbegun)
{
    /// <summary>Whether a button is pressed. Releasing it ends the drag, unless that was only a click.</summary>
    public bool hasbegun = hasbegun;
    public Vector2 lastposition = lastposition;

    public readonly Vector2 startPosition = lastposition;
    public readonly IEventHandler listener = listener;

    internal bool receivedBegin;

    /// <summary>
    /// Whether the token was picked up by pressing a mouse button, and the mouse has hardly moved since. If the button
    /// is released now, that was a click, and the token stays attached to the pointer.
    /// </summary>
    internal bool mayBeClick = hasbegun;
}
