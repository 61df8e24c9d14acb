namespace Tarsovin.Engine;

/// <summary>A box over the whole screen, behind a dialog or a window. Fingers rest when it comes and when it goes.</summary>
public class Cover(params IEnumerable<Node> children) : Box(children)
{
    bool isLeaving;

    protected internal override void WhenEnabled()
    {
        isLeaving = false;
        Interface.RestFingers();
    }

    // One that fades away has rested since it began to.
    protected internal override void WhenDisabled()
    {
        if (!isLeaving)
            Interface.RestFingers();
    }

    protected internal override void EachFrame()
    {
        if (isLeaving == !IsInteractable)
            return;
        isLeaving = !isLeaving;
        Interface.RestFingers();
    }
}
