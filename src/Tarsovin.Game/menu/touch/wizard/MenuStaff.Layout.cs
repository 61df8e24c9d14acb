/*
 * Builds the adviser screen: a card for each category in three columns, and over it a dialog with
 * one hex for each adviser of a category. The same hexes are refilled for whichever category is
 * open, so they hold no adviser of their own. The constructor only creates and arranges the
 * widgets; WillShowFirstTime attaches the clicks of slots and hexes, and ReloadGui and SelectStaff
 * decide what is active.
 */
namespace vantor.menu;

public partial class MenuStaff
{
    /// <summary>Indexed by category.</summary>
    public readonly MenuStaffButton[] buttons =
    [
        .. Staff.Colors.Select((_, category) => new MenuStaffButton(category)),
    ];

    /// <summary>The advisers of the open category. All categories have the same number of advisers.</summary>
    public readonly MenuStaffHex[] hexes = [.. Staff.Categories[0].Select(_ => new MenuStaffHex())];
    public readonly Widget selector;
    public readonly Label staffName = Theme.Heading();
    public readonly Label staffDescription = Theme.Paragraph();
    public readonly Button staffHireButton;
    public readonly Button perkButton;

    readonly Button fireAllButton;
    /// <summary>
    /// SelectStaff shows this only while the adviser in view is locked.
    /// </summary>
    readonly Label howToUnlock = Theme
        .Text("These Advisors are currently locked. You can unlock them by playing the main game.")
        .Wrapped()
        .AlignMiddle()
        .Grow();

    public MenuStaff(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        var slots = new CardRows(columns: 3);
        foreach (var slot in buttons)
            slots.AddCard(slot.button);
        // The perk and dismiss buttons are assigned inside the argument list, so they exist only
        // once these arguments have been evaluated.
        Layout(
            new WizardTrail(mainMenu, WizardTrail.Step.Advisers, "Select your Advisors"),
            slots,
            perkButton = MenuLook.PerkButton(ShowCampaignMapOverlay),
            fireAllButton = Theme.QuietButton("Dismiss all", GoFireAll, MaterialIconKind.AccountOff),
            Theme.ThumbButton("Next", GoNext)
        );

        selector = Theme
            .Dialog(
                1100,
                Row(hexes.Select(hex => TouchLook.Share(hex.button))).Gap(16),
                Theme.Paper(staffName, staffDescription.Grow()).Height(240),
                Row(
                    Theme.QuietButton("Close", GoCloseStaffPicker, MaterialIconKind.Close).Height(Theme.ThumbHeight),
                    Row(howToUnlock).Pad(24, 0).Grow(),
                    staffHireButton = Theme.ThumbButton("Hire", GoHire).Height(Theme.ThumbHeight)
                )
            )
            .Inactive();
        // The dialog starts inactive, and ShowCategory activates it.
        Node.Add(selector);
    }
}
