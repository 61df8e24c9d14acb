namespace Tarsovin.Engine;

/// <summary>A widget that is painted by a function. It receives the painter and the widget's rectangle.</summary>
public class Drawing(Action<Painter, Rect> draw) : Widget
{
    protected internal override void Paint(Painter painter) => draw(painter, Rect);
}
