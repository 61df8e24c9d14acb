namespace vantor.menu;

/// <summary>Starts the game as soon as this screen is visible.</summary>
public class MenuPreloader : MenuScreen2d
{
    public MenuPreloader(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        origin = Direction.Center;
        Stack(Theme.Backdrop(), Theme.Spinner(112).Anchor(Anchor.Center)).Fill().With(this);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward) => mainMenu.StartGameWithLauncher();
}
