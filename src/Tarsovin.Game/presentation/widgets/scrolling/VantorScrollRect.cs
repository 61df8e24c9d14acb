namespace vantor.ui;

/// <summary>A scroll view whose wheel follows the invert-scrolling setting.</summary>
public class VantorScrollRect(params IEnumerable<Node> children) : ScrollView(children)
{
    protected override void LateFrame()
    {
        int inversion = App.sharedSettings.invertScrolling;
        if ((inversion >= 1 && WheelStep > 0) || (inversion <= -1 && WheelStep < 0))
            WheelStep = -WheelStep;
        base.LateFrame();
    }
}
