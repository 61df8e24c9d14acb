namespace vantor.menu;

/// <summary>The touch menu's first screen.</summary>
public partial class MenuHome : MenuScreen2d
{
    // TODO: the other entries and the flags.
    public MenuHome(DoZOR2d mainMenu)
        : base(mainMenu) => Stack(Theme.ThumbButton("Play", GoPlay).Anchor(Anchor.Center)).Fill().With(this);

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        mainMenu.launcher = new LaunchData(Launcher.FloodPlains);
        mainMenu.activeCampaign = null;
        mainMenu.SetBackground(DoZOR2d.DEFAULT_BACKGROUND_INDEX);
    }

    public void ConfigureSocialLoginButton() { }

    public void GoPlay() => mainMenu.GoForwardWithSound(mainMenu.play);
}
