namespace vantor.ui;

/// <summary>A scroll view that applies the player's "invert scrolling" setting to the mouse wheel.</summary>
public class VantorScrollRect(params IEnumerable<Node> children) : ScrollView(children)
{
    /// <summary>Returns 1 if scrolling is inverted, and otherwise -1.</summary>
    public static Func<int> InvertScrolling = () => -1;

    /// <summary>Makes the wheel step negative if scrolling is inverted, and otherwise positive.</summary>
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

/// <summary>A recycling list that applies the player's "invert scrolling" setting to the mouse wheel.</summary>
public class VantorList : RecyclingList
{
    protected override void LateFrame()
    {
        VantorScrollRect.FollowSetting(this);
        base.LateFrame();
    }
}
