/*
 * Offers two ways to learn the game, as tiles: one opens the tutorials page and the other the
 * manual. Each tile's handler only passes a page that mainMenu already holds to
 * GoForwardWithSound, so nothing is set up here beforehand.
 */
namespace vantor.menu;

/// <summary>Links to the tutorials and the manual.</summary>
public class MenuHowToPlay : MenuScreen2d
{
    public MenuHowToPlay(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            "How to Play",
            TouchLook.Tiles(
                TouchLook.Tile(
                    "expert",
                    MaterialIconKind.School,
                    "Tutorials",
                    "Learn by playing, one step at a time",
                    GoTutorial
                ),
                TouchLook.Tile("city", MaterialIconKind.BookOpenPageVariant, "Manual", "How it all works", GoManual)
            )
        );

    public void GoTutorial() => mainMenu.GoForwardWithSound(mainMenu.tutorials);

    public void GoManual() => mainMenu.GoForwardWithSound(mainMenu.manual);
}
