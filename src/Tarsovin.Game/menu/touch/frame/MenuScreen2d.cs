namespace vantor.menu;

/// <summary>A screen of the touch menu. Its constructor ends by calling <c>Layout</c>.</summary>
public class MenuScreen2d(DoZOR2d mainMenu) : MenuScreen(mainMenu)
{
    public readonly DoZOR2d mainMenu = mainMenu;

    /// <summary>The game that is being set up.</summary>
    protected LaunchData Launch => mainMenu.launcher;
    protected Campaign? ActiveCampaign => mainMenu.activeCampaign;

    /// <summary>What the screen's own Back button does.</summary>
    public virtual void GoBack() => mainMenu.GoBackwardWithSound();

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward) => ClosePerkPopup();

    /// <summary>Makes this screen a <c>Theme.TouchPage</c>. Put the main action last.</summary>
    protected void Layout(string title, Widget content, params IEnumerable<Widget> actions) =>
        Layout(Theme.Title(title), content, actions);

    protected void Layout(Node header, Widget content, params IEnumerable<Widget> actions) =>
        Stack(Theme.TouchPage(header, GoBack, content, actions)).Fill().With(this);
}
