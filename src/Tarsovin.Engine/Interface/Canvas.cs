namespace Tarsovin.Engine;

/// <summary>
/// A root of widgets that covers the screen, wherever it hangs in the tree. Its origin is the screen's middle.
/// </summary>
public class Canvas(params IEnumerable<Node> children) : Widget(children)
{
    /// <summary>A canvas with a higher order lies in front. Of equals, the one that came to life last does.</summary>
    public int SortOrder
    {
        get;
        set
        {
            field = value;
            if (IsLive)
                Interface.Enlist(this);
        }
    }

    protected internal override void WhenEnabled() => Interface.Enlist(this);

    protected internal override void WhenDisabled() => Interface.Dismiss(this);
}
