namespace vantor.engine;

/// <summary>The four looks of a tab: off, on, and each of them while pressed.</summary>
public interface ITabStyle
{
    Picture? onSprite { get; }
    Picture? offSprite { get; }
    Picture? highlightedSprite { get; }
    Picture? onHighlightedSprite { get; }
    Color textOnColor { get; }
    Color textOffColor { get; }
    Color textHighlightedColor { get; }
    Color textOnHighlightedColor { get; }
    Color imageOnColor { get; }
    Color imageOffColor { get; }
    Color imageHighlightedColor { get; }
    Color imageOnHighlightedColor { get; }
}
