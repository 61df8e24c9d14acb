namespace vantor.menu;

/// <summary>Starts the game as soon as this screen is visible.</summary>
public class MenuPreloader3d : MenuScreen3d
{
    public MenuPreloader3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        allowBack = false;
        Stack(new Box().Color(Theme.Desk).Fill(), Theme.Spinner(64).Anchor(Anchor.Center)).Fill().With(this);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward) => mainMenu.StartGameWithLauncher();
}
