namespace vantor.ui;

/// <summary>A scroll view whose wheel follows the invert-scrolling setting.</summary>
public class VantorScrollRect(params IEnumerable<Node> children) : ScrollView(children)
{
    /// <summary>Reads the setting: -1, or 1 when scrolling is inverted.</summary>
    public static Func<int> InvertScrolling = () => -1;

    public static void FollowSetting(ScrollView view)
    {
        if (InvertScrolling() * view.WheelStep > 0)
            view.WheelStep = -view.WheelStep;
    }

    protected override void LateFrame()
    {
        FollowSetting(this);
        base.LateFrame();
    }
}

/// <summary>A recycling list whose wheel follows the invert-scrolling setting.</summary>
public class VantorList : RecyclingList
{
    protected override void LateFrame()
    {
        VantorScrollRect.FollowSetting(this);
        base.LateFrame();
    }
}
