namespace vantor.menu;

/// <summary>Base class of the desktop menu's screens.</summary>
public class MenuScreen3d(DoZOR3d mainMenu) : MenuScreen(mainMenu)
{
    public readonly DoZOR3d mainMenu = mainMenu;

    /// <summary>The settings of the next game.</summary>
    protected LaunchData Launch => mainMenu.launcher;
    protected Campaign? ActiveCampaign => mainMenu.activeCampaign;

    public virtual void OnBack() => mainMenu.GoBackwardWithSound();
}
