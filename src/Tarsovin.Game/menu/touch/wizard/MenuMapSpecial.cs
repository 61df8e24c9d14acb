/*
 * Offers four fixed special regions and tells the player how to unlock the first one that is still
 * locked. Each card is tied to its Launcher entry by name, both in its tap handler and in the
 * refresh, so a new region has to be added in both places and in the list behind the hint. A tap
 * goes through Choose in the base class, which selects the map or explains the lock.
 */
namespace vantor.menu;

/// <summary>The choice of a special region. These are unlocked by wins on Brutal.</summary>
public class MenuMapSpecial : MenuMapBase
{
    public readonly MapSelectButton asadabad;
    public readonly MapSelectButton azureDam;
    public readonly MapSelectButton opiumMap;
    public readonly MapSelectButton blackGoldMap;

    readonly Label howToUnlockNext = Theme.Caption().Wrapped().AlignRight().Grow();

    public MenuMapSpecial(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            new WizardTrail(mainMenu, WizardTrail.Step.Region, "Special Maps"),
            TouchLook.Tiles(
                (asadabad = new(GoAsadabad, upright: true)).button,
                (azureDam = new(GoAzureDam, upright: true)).button,
                (opiumMap = new(GoOpiumMap, upright: true)).button,
                (blackGoldMap = new(GoBlackGoldMap, upright: true)).button
            ),
            howToUnlockNext
        );

    /// <summary>Makes a card the placeholder for a map that does not exist yet.</summary>
    public static void ConfigureAsNotAvailable(MapSelectButton button) =>
        button.ShowPlaceholder("Unknown special map coming in a future expansion.", GoComingSoon);

    /// <summary>
    /// The tap action of a placeholder card, which explains itself and selects no map.
    /// </summary>
    public static void GoComingSoon()
    {
        SoundController.Click();
        Ask.Tell("Coming Soon", "This map will be available in a future update.");
    }

    /// <summary>Has no effect at present, because the menu only asks for a redirect when it goes forward.</summary>
    public override MenuScreen? GetRedirect(bool isGoingForward, MenuScreen current) =>
        isGoingForward ? null : mainMenu.mapSelect;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // The null means no suggested governor, which hides the badge on the card.
        Refresh(asadabad, Launcher.Asadabad, null);
        Refresh(azureDam, Launcher.AzureDam, null);
        Refresh(opiumMap, Launcher.OpiumTrail, null);
        Refresh(blackGoldMap, Launcher.BlackGold, null);
        // Finds the first locked map in the order of this list. With Asadabad open but AzureDam
        // and BlackGold locked, the hint is about AzureDam; with all four open, next is null and
        // the label is emptied.
        var next = Array.Find(
            [Launcher.Asadabad, Launcher.AzureDam, Launcher.OpiumTrail, Launcher.BlackGold],
            map => !UnlockManager.IsAvailable(map.unlockable_ident)
        );
        howToUnlockNext.Text =
            next == null
                ? ""
                : $"<b>{Locale.Text(next.region_name)}:</b> {Locale.Text(next.unlock_popup_message ?? "")}";
    }

    public void GoAsadabad() => Choose(Launcher.Asadabad);

    public void GoAzureDam() => Choose(Launcher.AzureDam);

    public void GoOpiumMap() => Choose(Launcher.OpiumTrail);

    public void GoBlackGoldMap() => Choose(Launcher.BlackGold);
}
