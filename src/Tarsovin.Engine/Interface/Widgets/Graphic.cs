namespace Tarsovin.Engine;

/// <summary>
/// A widget with a colour: one of its own, or a <see cref="Tone"/> that depends on the surface underneath.
/// </summary>
public abstract class Graphic(params IEnumerable<Node> children) : Widget(children)
{
    Color? own = new Color(1, 1, 1, 1);

    public Color Color
    {
        get => own ?? InkInUse[Tone];
        set => own = value;
    }

    /// <summary>Setting this clears the graphic's own colour.</summary>
    public Tone Tone
    {
        get;
        set => (field, own) = (value, null);
    }

    protected virtual Color ColorOn(Painter painter) => own ?? painter.Ink[Tone];
}
