namespace Tarsovin.Engine;

/// <summary>A widget that is painted by a function, which is given the widget's rectangle each frame.</summary>
public class Drawing(Action<Painter, Rect> draw) : Widget
{
    protected internal override void Paint(Painter painter) => draw(painter, Rect);
}
