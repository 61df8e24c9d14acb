/*
 * Shows the manual as a row of pages that the player swipes or steps through with two buttons. The
 * constructor only lays out empty controls; the text is read and the slides are built when the
 * page is first shown. From then on the pager holds the page number, and EachFrame copies it to
 * the dots and the buttons.
 */
namespace vantor.menu;

/// <summary>
/// The touch menu's manual. Each section of a <see cref="Booklet"/> is a page, and swiping turns the pages.
/// </summary>
public class MenuManual : MenuScreen2d
{
    const string TextPath = "text/manual-touch";

    /// <summary>The pictures, indexed by page. Only their middle is visible.</summary>
    static readonly string[] Scenes =
    [
        "victory",
        "river",
        "hq",
        "rural",
        "expert",
        "inflation",
        "rebelcamp",
        "intsoldiers",
        "peace",
        "protest",
        "boardgame",
        "mountains",
        "special",
        "scenario_tunnel",
    ];

    public readonly Pager scrollSnap = new Pager().Gap(96);
    public readonly StateSpriteCarousel dotCarousel = new();

    readonly Button previousButton;
    readonly Button nextButton;

    public MenuManual(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            "Manual",
            scrollSnap,
            Stack(dotCarousel).Grow(),
            previousButton = Theme.IconButton(
                MaterialIconKind.ChevronLeft,
                "Previous",
                () => scrollSnap.Page--,
                filled: true
            ),
            nextButton = Theme.MainButton("Next", () => scrollSnap.Page++)
        );

    public override void WillShowFirstTime()
    {
        // Scenes[page] needs a picture for every section: there are 14, so a fifteenth section
        // would throw here. ToList builds the slides once, for the pager and the dot count alike.
        var slides = Booklet
            .Read(TextPath)
            .Select((section, page) => Slide(Scenes[page], section.title, section.paragraphs))
            .ToList();
        scrollSnap.Containing(slides);
        dotCarousel.init(slides.Count, 0);
    }

    protected override void EachFrame()
    {
        // Swiping changes the page without either button, so the state is polled. With 14 pages,
        // Next is off at page 13.
        dotCarousel.updateSprites(scrollSnap.Page);
        previousButton.Interactable = scrollSnap.Page > 0;
        nextButton.Interactable = scrollSnap.Page < scrollSnap.PageCount - 1;
    }

    static Widget Slide(string scene, string title, string[] paragraphs) =>
        Theme
            .Paper(
                Stack(Theme.Picture(scene).Cover().Fill()).Masked().Width(440),
                Theme.Scroll(Booklet.Section(title, paragraphs)).Pad(40, 16, 40, 16).Grow()
            )
            .AsRow()
            .Pad(0)
            .Gap(0)
            .Masked();
}
