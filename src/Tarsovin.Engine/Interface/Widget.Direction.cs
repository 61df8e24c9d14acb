namespace Tarsovin.Engine;

// In languages that are read from the right, every widget's content is mirrored: the order of its children, the side
// that they are aligned or anchored to, paddings, margins and its own text. Two properties make exceptions.
public partial class Widget
{
    /// <summary>Whether the language is read from the right. It takes effect at the next retranslation.</summary>
    public static bool ReadsRightToLeft { get; set; }

    /// <summary>
    /// For content that is ordered from left to right in every language, such as a map, a graph or the speed buttons.
    /// This covers the widget's own text and its direct children, but not what is inside those.
    /// </summary>
    public bool IsLeftToRight
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// Draws the widget, with everything in it, as its mirror image in languages that are read from the right. For
    /// arrows, sliders and bars.
    /// </summary>
    public bool FlipsWithLanguage { get; set; }

    internal bool IsMirrored => ReadsRightToLeft && !IsLeftToRight && !FlipsWithLanguage;

    /// <summary>Mirrors a rectangle within the widget, if the widget's content is mirrored.</summary>
    protected Rect InReadingOrder(Rect rect) => IsMirrored ? rect with { X = Rect.X + Rect.XMax - rect.XMax } : rect;
}
