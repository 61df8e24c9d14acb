namespace vantor.menu;

/// <summary>The choice of a special governor. These are unlocked by wins on Brutal.</summary>
public class MenuPartnerSpecial : MenuPartnerBase
{
    public readonly PartnerSelectButton warlord;
    public readonly PartnerSelectButton tankCommander;
    public readonly PartnerSelectButton projectManager;

    public MenuPartnerSpecial(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            "Special Governors",
            TouchLook.Tiles(
                maxHeight: 328,
                (warlord = new(GoWarlord)).button,
                (tankCommander = new(GoTankCommander)).button,
                (projectManager = new(GoProjectManager)).button
            )
        );

    /// <summary>Makes a card the placeholder for a governor who does not exist yet.</summary>
    public static void ConfigureAsNotAvailable(PartnerSelectButton button) =>
        button.ShowPlaceholder("Unknown special governor coming in a future expansion.", GoComingSoon);

    public static void GoComingSoon()
    {
        SoundController.Click();
        Ask.Tell("Coming Soon", "This governor will be available in a future update.");
    }

    /// <summary>Has no effect at present, because the menu only asks for a redirect when it goes forward.</summary>
    public override MenuScreen? GetRedirect(bool isGoingForward, MenuScreen current) =>
        isGoingForward ? null : mainMenu.mapSelect.GetNextScreen();

    public override void ReloadGui()
    {
        Refresh(warlord, Partner.Warlord);
        Refresh(tankCommander, Partner.TankCommander);
        Refresh(projectManager, Partner.DevelopmentDirector);
    }

    public void GoWarlord() => SelectPartner(Partner.Warlord);

    public void GoTankCommander() => SelectPartner(Partner.TankCommander);

    public void GoProjectManager() => SelectPartner(Partner.DevelopmentDirector);
}
