namespace Tarsovin.Engine;

/// <summary>
/// A widget that draws itself in a colour: its own, or else a <see cref="Tone"/> of the surface that it is on.
/// </summary>
public abstract class Graphic(params IEnumerable<Node> children) : Widget(children)
{
    Color? own = new Color(1, 1, 1, 1);

    public Color Color
    {
        get => own ?? InkInUse[Tone];
        set => own = value;
    }

    /// <summary>Setting it gives up the graphic's own colour.</summary>
    public Tone Tone
    {
        get;
        set => (field, own) = (value, null);
    }

    protected virtual Color ColorOn(Painter painter) => own ?? painter.Ink[Tone];
}
