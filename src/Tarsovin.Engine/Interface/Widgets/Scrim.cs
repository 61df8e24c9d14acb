namespace Tarsovin.Engine;

/// <summary>
/// A box over the whole screen, behind a dialog or a window. When it opens and when it closes, taps are ignored for a
/// moment.
/// </summary>
public class Scrim(params IEnumerable<Node> children) : Box(children)
{
    // Whether the scrim is fading out. It notices this by IsInteractable, which is false from the start of a fade-out.
    bool isClosing;

    protected internal override void WhenEnabled()
    {
        isClosing = false;
        Interface.IgnoreTapsBriefly();
    }

    protected internal override void WhenDisabled()
    {
        // If it faded out, taps were already ignored when the fade began.
        if (!isClosing)
            Interface.IgnoreTapsBriefly();
    }

    protected internal override void EachFrame()
    {
        if (isClosing == !IsInteractable)
            return;
        isClosing = !isClosing;
        Interface.IgnoreTapsBriefly();
    }
}
