namespace vantor.menu;

/// <summary>The settings panel as a page of the menu.</summary>
public class MenuSettings3d : MenuScreen3d
{
    public readonly MenuSettingsPanel3d panel = new();

    public MenuSettings3d(DoZOR3d mainMenu)
        : base(mainMenu) => MenuLook.Sheet("Settings", CloseWithPopup, 1200, panel).With(this);

    public override void WillShowFirstTime()
    {
        panel.onBack = mainMenu.GoBackwardWithSound;
        panel.WillShowFirstTime();
        // Added here and not to SettingsCard.general, because that is also shown during a game, where a change of hub
        // would end a match.
        panel.AddToGeneral(
            "Hub",
            "Sign in to a hub for multiplayer, leaderboards and shared scenarios.",
            new SignInButton().button.Height(48)
        );
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => panel.OnWillShow();

    /// <summary>Closes the settings. If there are changes that have not been applied, asks first.</summary>
    public void CloseWithPopup() => panel.OnBack();
}
