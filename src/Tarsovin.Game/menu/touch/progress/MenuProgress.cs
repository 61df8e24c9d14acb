/*
 * Leads to the high scores and the achievements with two tiles. Each Go method only hands a page
 * that mainMenu already holds to GoForwardWithSound; those pages refresh their own content when
 * they become visible, so nothing is prepared here.
 */
namespace vantor.menu;

/// <summary>Links to the high scores and the achievements.</summary>
public class MenuProgress : MenuScreen2d
{
    public MenuProgress(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            "Progress",
            TouchLook.Tiles(
                TouchLook.Tile(
                    "authority",
                    MaterialIconKind.Podium,
                    "High Scores",
                    "Your best operations",
                    GoHighScores
                ),
                TouchLook.Tile(
                    "special",
                    MaterialIconKind.Trophy,
                    "Achievements",
                    "What you have done, and what is left to do",
                    GoAchievements
                )
            )
        );

    public void GoHighScores() => mainMenu.GoForwardWithSound(mainMenu.highScore);

    public void GoAchievements() => mainMenu.GoForwardWithSound(mainMenu.menuAchievements);
}
