namespace vantor.menu;

/// <summary>The player's lifetime statistics.</summary>
// TODO: the leaderboards, as a second panel under header tabs, with their filters and pages.
public class MenuHighScore3d : MenuScreen3d
{
    public readonly MenuHighScoreStats3d stats;

    public MenuHighScore3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        stats = new MenuHighScoreStats3d();
        MenuLook.Sheet("Statistics", OnBack, 1400, Stack(stats).Grow()).With(this);
    }
}
