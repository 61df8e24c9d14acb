/*
 * Forwards each click to the linked button, unless its own node already has one.
 */
namespace vantor.ui;

/// <summary>An invisible area that passes its clicks to a button.</summary>
public class TouchZone : Widget, IClickHandler
{
    public VantorButton? button;

    public void OnPointerClick(PointerEvent pointer) => button?.Click();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (button == null || Get<VantorButton>() == null)
            return;
        Log.Verbose(
            "TouchZone in {0} has a sibling VantorButton. This will cause double clicks.",
            Utils.GetSceneObjectPath(this)
        );
        // Without the link, this zone's clicks do nothing, so one click does not count twice.
        button = null;
    }
}
