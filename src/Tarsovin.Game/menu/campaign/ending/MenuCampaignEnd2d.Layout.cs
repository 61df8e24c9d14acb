/*
 * Builds the touch layout once, from the widgets of the base class and a few of its own. The pages
 * are stacked on top of each other with the popup among them, and ShowPage later leaves one page
 * active. Their order in endGameScreens is the order in which NextScreen and BackScreen turn them,
 * and StagesPage holds the index of the one with the maps.
 */
namespace vantor.menu;

public partial class MenuCampaignEnd2d
{
    public readonly Widget[] endGameScreens;
    public readonly Widget gauntletParents = Grid(2).Gap(8);
    public readonly Widget modifierPopup;
    public readonly Label modifierPopupTitle = Theme.Heading();
    /// <summary>
    /// ShowModifiers fills one entry for each perk and hides those left over, so their number
    /// limits how many perks the popup can show.
    /// </summary>
    public readonly PerkInfoStatic[] perkTemplates = [new(128), new(128), new(128), new(128)];
    public readonly Label mapScreenTitle = Theme.Title();
    public readonly Label finalScoreOperationName = Theme.Heading().AlignCenter();

    readonly Button perkButton;

    public MenuCampaignEnd2d(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        // The first page has no action for going back, and the last has the button that ends the
        // campaign in place of Next.
        endGameScreens =
        [
            Theme.TouchPage("Campaign Report", null, Banner(summary.Margin(240, 0)), Next()),
            Theme.TouchPage(
                "Statistics",
                BackScreen,
                Row(
                        Theme.Panel(statParent).Pad(32).Grow(),
                        Theme.Panel(Theme.Heading("Tactics"), perkBox, noPerks).Pad(32).Gap(24).Width(608)
                    )
                    .Gap(TouchLook.Gap),
                perkButton = MenuLook.PerkButton(ShowPerkPopup, showsFeatures: false),
                Next()
            ),
            Theme.TouchPage(mapScreenTitle, BackScreen, Column(gauntletParents), Next()),
            Theme.TouchPage(
                "Final Score",
                BackScreen,
                TouchLook.Sheet(1200, finalScoreOperationName.Margin(0, 24), ScoreAndStars().Margin(0, 0, 0, 32)),
                ShareButton("Facebook", GoFacebook),
                ShareButton("Twitter", GoTwitter),
                ShareButton("Share", GoGeneric),
                Theme.ThumbButton("End Campaign", EndCampaign)
            ),
        ];
        var modifiers = Theme.Dialog(
            960,
            Row(modifierPopupTitle.Grow(), Theme.CloseButton(MinimisePerkInfo)).AlignMiddle(),
            Column(perkTemplates.Select(entry => entry.Node)).Gap(24)
        );
        // It starts hidden. The close button and ClosesOnBack share one action, which only hides
        // it, so it can be opened again for another stage.
        modifierPopup = Theme.Canvas(Theme.Order.Popup, modifiers).With(new ClosesOnBack(MinimisePerkInfo)).Inactive();
        Stack(endGameScreens).Containing(modifierPopup).Fill().With(this);
    }

    Button Next() => Theme.ThumbButton("Next", NextScreen);
}
