namespace vantor.menu;

/// <summary>The screen on which a match is set up.</summary>
// TODO: comes with the lobby screens; these are the members that the rest of the menu needs.
public abstract class MPGameSetup(DoZOR3d mainMenu) : MenuScreen3d(mainMenu)
{
    public abstract void ReinitialiseScreen(bool forward);
}
