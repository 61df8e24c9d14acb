namespace Tarsovin.Engine;

/// <summary>
/// A box over the whole screen, behind a dialog or a window. When it comes or goes, a finger that is already on its way
/// down was meant for something else, so presses rest for a moment.
/// </summary>
public class Cover(params IEnumerable<Node> children) : Box(children)
{
    const float RestSeconds = 0.3f;

    bool isLeaving;

    protected internal override void WhenEnabled()
    {
        isLeaving = false;
        Rest();
    }

    // One that fades away has rested since it began to.
    protected internal override void WhenDisabled()
    {
        if (!isLeaving)
            Rest();
    }

    protected internal override void EachFrame()
    {
        if (isLeaving == !IsInteractable)
            return;
        isLeaving = !isLeaving;
        Rest();
    }

    static void Rest()
    {
        if (Interface.IsForFingers)
            Input.RestFromPresses(RestSeconds);
    }
}
