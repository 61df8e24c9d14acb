/*
 * Shows a row of dots in which the one for the current page is lit. init rebuilds the row and
 * passes the page to updateSprites, which only switches the old and the new dot. This relies on
 * currentSlide being the index of the lit dot.
 */
namespace vantor.engine;

/// <summary>The dots under a carousel that show the current page.</summary>
public class StateSpriteCarousel : Component
{
    /// <summary>Creates a dot, which must have the states "on" and "off".</summary>
    public Func<StateSprite> stateSpriteTemplate = PlainDot;
    public readonly List<StateSprite> sprites = [];

    public StateSpriteCarousel() => Row().Gap(12).Centered().Named("PageDots").With(this);

    public int totalSlides { get; set; }
    public int currentSlide { get; set; }

    /// <summary>If <paramref name="slides"/> is 0, uses <see cref="totalSlides"/>.</summary>
    public void init(int slides, int current)
    {
        sprites.ForEach(dot => dot.Node.Destroy());
        sprites.Clear();
        if (slides > 0)
            totalSlides = slides;
        // With no pages, a single unlit dot remains. For init(3, 1), dot 0 is lit first, and
        // updateSprites(1) then moves the light to dot 1.
        for (int i = 0; i < Math.Max(totalSlides, 1); i++)
        {
            sprites.Add(Node.Add(stateSpriteTemplate()));
            sprites[i].SwitchState(i == 0 && totalSlides > 0 ? "on" : "off");
        }
        currentSlide = 0;
        updateSprites(current);
    }

    public void updateSprites(int slide)
    {
        // Pages out of range are ignored, so the lit dot stays as it is.
        if (slide < 0 || slide == currentSlide || slide >= totalSlides)
            return;
        sprites[currentSlide].SwitchState("off");
        currentSlide = slide;
        sprites[slide].SwitchState("on");
    }

    static StateSprite PlainDot() =>
        new StateSprite(new Image().Size(Theme.DesktopOrTouch(12, 24)))
            .State("off", BasicPictures.Disc, Theme.InkOnDark.Muted.WithAlpha(0.5f))
            .State("on", BasicPictures.Disc, Theme.Gold);
}
