namespace vantor.ui;

/// <summary>
/// Gives another widget the size of this one along one axis, or <see cref="minSize"/> if that is larger, plus padding.
/// </summary>
public class ExpandToFit : Component
{
    public enum Axis
    {
        Horizontal,
        Vertical,
    }

    public required Widget target;
    public Axis matchAxis;
    public float minSize;
    public float padding;

    protected override void LateFrame()
    {
        var own = Need<Widget>().Size;
        if (matchAxis == Axis.Horizontal)
            target.Width = MathF.Max(minSize, own.X) + padding;
        else
            target.Height = MathF.Max(minSize, own.Y) + padding;
    }
}
