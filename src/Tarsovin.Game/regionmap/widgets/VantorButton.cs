using System.Collections;

namespace vantor.ui;

/// <summary>A button that can also be clicked a moment from now.</summary>
public class VantorButton(params IEnumerable<Node> children) : Button(children)
{
    const float ClickDelay = 0.01f;

    public TouchZone? touchZone;
    public bool isOpeningWithDelay;

    public VantorButton()
        : this([]) { }

    public static void SafeDestroy(SceneObject? target) => target?.Destroy();

    /// <summary>A routine that clicks shortly. One that starts while another waits does nothing.</summary>
    public IEnumerator OpenWithDelay()
    {
        if (isOpeningWithDelay)
            yield break;
        isOpeningWithDelay = true;
        yield return Wait.Seconds(ClickDelay);
        isOpeningWithDelay = false;
        Click();
    }
}

/// <summary>An invisible area whose clicks go to a button.</summary>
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
        button = null;
    }
}
