/*
 * Lays out the choice of a tactic as a touch page with a row of cards and a button to confirm. The
 * base class draws the offer and takes the chosen tactic, while the overrides here keep the button
 * in step with the selection. Once no choice is due, OnProgressScreen goes on to the map.
 */
namespace vantor.menu;

public class MenuPerkScreen2d : MenuPerkScreen
{
    public readonly VantorButton selectButton;
    public readonly Button perkPopupButton;

    readonly DoZOR2d mainMenu;

    /// <summary>
    /// Builds a card for each place in a full offer. The base class's Reload deactivates those that
    /// get no tactic.
    /// </summary>
    public MenuPerkScreen2d(DoZOR2d mainMenu)
        : base(mainMenu, Enumerable.Range(0, TacticDraft.OfferSize).Select(_ => new MenuPerkButton2d()))
    {
        this.mainMenu = mainMenu;
        var page = Theme.TouchPage(
            title,
            mainMenu.GoBackwardWithSound,
            TouchLook.Tiles(playerPerkButtons.Select(button => button.toggle.Margin(4, 16, 4, 0))),
            perkPopupButton = MenuLook.PerkButton(ShowPerkPopup, showsFeatures: false),
            selectButton = Theme.MainButton(new VantorButton(), "Select").MinWidth(400).OnClick(OnNext)
        );
        Stack(page).Fill().With(this);
    }

    public override void Reload()
    {
        base.Reload();
        perkPopupButton.Active = ShouldDisplayPerkButton();
        ToggleSelectButton();
    }

    // There may be nothing to choose, for example because no tactics are left. Then continue at once.
    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward)
    {
        // The offer was drawn in OnWillBecomeVisible, so by now a choice with no tactics left no
        // longer counts as due.
        if (isOpen && !Campaign.IsPlayerTacticDue)
            OnProgressScreen();
    }

    public override void SelectPlayerPerk(int index)
    {
        base.SelectPlayerPerk(index);
        ToggleSelectButton();
    }

    public override void OnProgressScreen()
    {
        // The back button has to skip the insurgents' screen as well, since their reveal is over.
        // MoveOnTo does the same for this screen.
        mainMenu.rebelPerk.ignoredByBackButton = true;
        MoveOnTo(mainMenu.campaignMapSelect);
    }

    public void ToggleSelectButton() => selectButton.Interactable = selectedPlayerPerk != null;
}
