namespace vantor.menu;

/// <summary>The regions that are earned on Brutal.</summary>
public class MenuMapSpecial : MenuMapBase
{
    const float TextHeight = 320;

    public readonly MapSelectButton asadabad;
    public readonly MapSelectButton azureDam;
    public readonly MapSelectButton opiumMap;
    public readonly MapSelectButton blackGoldMap;

    public MenuMapSpecial(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            new WizardTrail(mainMenu, WizardTrail.Step.Region, "Special Maps"),
            TouchLook.Tiles(
                (asadabad = new(GoAsadabad, TextHeight)).button,
                (azureDam = new(GoAzureDam, TextHeight)).button,
                (opiumMap = new(GoOpiumMap, TextHeight)).button,
                (blackGoldMap = new(GoBlackGoldMap, TextHeight)).button
            )
        );

    /// <summary>Makes a card stand for a map that does not exist yet.</summary>
    public static void ConfigureAsNotAvailable(MapSelectButton button) =>
        button.ShowPlaceholder("Unknown special map coming in a future expansion.", GoComingSoon);

    public static void GoComingSoon()
    {
        SoundController.Click();
        Ask.Tell("Coming Soon", "This map will be available in a future update.");
    }

    public override MenuScreen? GetRedirect(bool isGoingForward, MenuScreen current) =>
        isGoingForward ? null : mainMenu.mapSelect;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        Refresh(asadabad, Launcher.Asadabad, null);
        Refresh(azureDam, Launcher.AzureDam, null);
        Refresh(opiumMap, Launcher.OpiumTrail, null);
        Refresh(blackGoldMap, Launcher.BlackGold, null);
    }

    public void GoAsadabad() => Choose(Launcher.Asadabad);

    public void GoAzureDam() => Choose(Launcher.AzureDam);

    public void GoOpiumMap() => Choose(Launcher.OpiumTrail);

    public void GoBlackGoldMap() => Choose(Launcher.BlackGold);
}
