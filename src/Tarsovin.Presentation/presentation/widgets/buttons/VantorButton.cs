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
