namespace Tarsovin.Engine;

/// <summary>
/// The root of a tree of widgets. It covers the whole screen, whatever node it belongs to, and its origin is the
/// screen's centre.
/// </summary>
public class Canvas(params IEnumerable<Node> children) : Widget(children)
{
    /// <summary>
    /// Canvases with a higher order are in front. If the order is equal, the one that was activated last is.
    /// </summary>
    public int SortOrder
    {
        get;
        set
        {
            field = value;
            if (IsLive)
                Interface.AddCanvas(this);
        }
    }

    protected internal override void WhenEnabled() => Interface.AddCanvas(this);

    protected internal override void WhenDisabled() => Interface.RemoveCanvas(this);
}
