namespace vantor.menu;

/// <summary>A screen of the desktop menu.</summary>
public class MenuScreen3d(DoZOR3d mainMenu) : MenuScreen(mainMenu)
{
    public readonly DoZOR3d mainMenu = mainMenu;

    /// <summary>The game that is being set up.</summary>
    protected LaunchData Launch => mainMenu.launcher;
    protected Campaign? ActiveCampaign => mainMenu.activeCampaign;

    public virtual void OnBack() => mainMenu.GoBackwardWithSound();
}
