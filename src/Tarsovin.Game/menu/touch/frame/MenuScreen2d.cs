namespace vantor.menu;

/// <summary>
/// Base class of the touch menu's screens. The constructor builds the page, usually with <c>Layout</c>.
/// </summary>
public class MenuScreen2d(DoZOR2d mainMenu) : MenuScreen(mainMenu)
{
    public readonly DoZOR2d mainMenu = mainMenu;

    /// <summary>The settings of the next game.</summary>
    protected LaunchData Launch => mainMenu.launcher;
    protected Campaign? ActiveCampaign => mainMenu.activeCampaign;

    /// <summary>Called by the screen's "Back" button.</summary>
    public virtual void GoBack() => mainMenu.GoBackwardWithSound();

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward) => ClosePerkPopup();

    /// <summary>Builds the screen as a <c>Theme.TouchPage</c>. The last action is the main one.</summary>
    protected void Layout(string title, Widget content, params IEnumerable<Widget> actions) =>
        Layout(Theme.Title(title), content, actions);

    protected void Layout(Node header, Widget content, params IEnumerable<Widget> actions) =>
        Stack(Theme.TouchPage(header, GoBack, content, actions)).Fill().With(this);
}
