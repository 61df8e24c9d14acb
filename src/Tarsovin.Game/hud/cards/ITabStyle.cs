namespace vantor.engine;

/// <summary>The appearance of a tab when it is selected and when it is not, each normal and pressed.</summary>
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
