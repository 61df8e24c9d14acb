using System.Collections;

namespace vantor.ui;

/// <summary>A button that can also be clicked with a short delay.</summary>
public class VantorButton(params IEnumerable<Node> children) : Button(children)
{
    const float ClickDelaySeconds = 0.01f;

    public TouchZone? touchZone;
    public bool isOpeningWithDelay;

    public VantorButton()
        : this([]) { }

    public static void SafeDestroy(SceneObject? target) => target?.Destroy();

    /// <summary>Clicks the button after a short delay. Does nothing if a click is already pending.</summary>
    public IEnumerator OpenWithDelay()
    {
        if (isOpeningWithDelay)
            yield break;
        isOpeningWithDelay = true;
        yield return Wait.Seconds(ClickDelaySeconds);
        isOpeningWithDelay = false;
        Click();
    }
}
