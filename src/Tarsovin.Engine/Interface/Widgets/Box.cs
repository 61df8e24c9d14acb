namespace Tarsovin.Engine;

/// <summary>
/// A filled rectangle behind its children, with optional rounded corners, border and shadow. It blocks the pointer.
/// </summary>
public class Box(params IEnumerable<Node> children) : Graphic(children)
{
    public float Radius { get; set; }

    /// <summary>If set, the fill is a gradient from the box's colour at the top to this one at the bottom.</summary>
    public Color? BottomColor { get; set; }
    public Color BorderColor { get; set; }
    public float BorderWidth { get; set; }
    public bool Shadow { get; set; }

    internal override bool IsSolid => true;
    internal override bool DrawsInsideRect => true;
    internal override float MaskRadius => Radius;

    protected internal override void Paint(Painter painter)
    {
        if (Shadow)
            painter.Shadow(Rect, Radius);
        if (BottomColor is { } bottom)
            painter.Gradient(Rect, ColorOn(painter), bottom, Radius);
        else
            painter.Box(Rect, ColorOn(painter), Radius);
        painter.Border(Rect, BorderColor, BorderWidth, Radius);
    }
}
