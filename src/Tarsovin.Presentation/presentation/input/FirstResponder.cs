namespace vantor.engine;

/// <summary>The handler that has the mouse to itself, such as a token that is being carried.</summary>
public class FirstResponder(IEventHandler listener, Vector2 lastposition, bool hasbegun)
{
    /// <summary>Whether a button is held, whose release will end the carry.</summary>
    public bool hasbegun = hasbegun;
    public Vector2 lastposition = lastposition;

    public readonly Vector2 startPosition = lastposition;
    public readonly IEventHandler listener = listener;

    internal bool receivedBegin;

    /// <summary>True while the press that picked it up may still turn out to be a click rather than a drag.</summary>
    internal bool mayBeClick = hasbegun;
}
