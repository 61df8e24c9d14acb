namespace vantor.menu;

/// <summary>The settings panel as a screen of the menu.</summary>
public class MenuSettings3d : MenuScreen3d
{
    public readonly MenuSettingsPanel3d panel = new();

    public MenuSettings3d(DoZOR3d mainMenu)
        : base(mainMenu) => MenuLook.Sheet("Settings", CloseWithPopup, 1200, panel).With(this);

    public override void WillShowFirstTime()
    {
        panel.onBack = mainMenu.GoBackwardWithSound;
        panel.WillShowFirstTime();
        // Here and not on the card, which the pause screen shows too: a match would not survive a change of hub.
        panel.AddToGeneral(
            "Hub",
            "Sign in to a hub for multiplayer, leaderboards and shared scenarios.",
            new SignInButton().button.Height(48)
        );
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => panel.OnWillShow();

    /// <summary>Leaves, after asking about changes that have not been applied.</summary>
    public void CloseWithPopup() => panel.OnBack();
}
