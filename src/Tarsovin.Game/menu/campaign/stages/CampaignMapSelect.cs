/*
 * Lists the stages that the campaign offers next, beside a minimap, and opens the one that is
 * picked. OnWillBecomeVisible shows the minimap and calls ReloadGauntlets, which builds a button
 * for each playable stage. A click leads to SelectMap, which prepares the launch data, records the
 * choice in the campaign, saves it and opens the stage's details.
 */
namespace vantor.menu;

/// <summary>The touch menu's screen for choosing the next stage of a campaign, with the campaign's map.</summary>
public class CampaignMapSelect : MenuScreen2d
{
    public readonly Label campaignProgressTitle = Theme.Title();
    public readonly Widget gauntletButtonParent = Column().Gap(16);
    public readonly Button perkButton;
    public readonly MapSheet minimap = new(920, angle: 0);
    public GauntletSelectButton[] buttons = [];

    public CampaignMapSelect(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        minimap.title.English = "Theatre of operations";
        minimap.picture.Picture = CampaignMinimap.rt;
        CampaignMinimap.ShowOn(minimap);
        Layout(
            campaignProgressTitle,
            Row(
                    Theme.Panel(Theme.Heading("Select a Region"), gauntletButtonParent).Gap(16).Grow(),
                    Column(minimap).AlignMiddle()
                )
                .Gap(32),
            Theme.QuietButton("Forfeit", () => Forfeit.Confirm(mainMenu), MaterialIconKind.FlagOutline),
            perkButton = MenuLook.PerkButton(ShowPerkPopup, showsFeatures: false)
        );
    }

    /// <summary>
    /// The minimap belongs to the menu and not to this screen, so it has to be shown and hidden
    /// explicitly as the screen comes and goes.
    /// </summary>
    MenuCampaignMinimap CampaignMinimap => mainMenu.menuCampaignMinimap;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        perkButton.Active = ShouldDisplayPerkButton();
        campaignProgressTitle.Text = mainMenu.CampaignNameProgressString();
        if (ActiveCampaign is not { } campaign)
        {
            Log.Error(
                "On campaign map select screen with no campaign loaded. From screen {0} in direction {1}",
                previous,
                forward ? "Forward" : "Backwards"
            );
            return;
        }
        // Only a forward visit configures the minimap for the campaign. Coming back shows it as it
        // was left.
        if (forward)
            CampaignMinimap.ConfigureWithCampaign(campaign);
        CampaignMinimap.Show(true);
        ReloadGauntlets();
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        base.OnWillBecomeHidden(next, forward);
        // Discards the campaign's launch data. The map is only a placeholder.
        if (!forward)
            mainMenu.launcher = new LaunchData(Launcher.FloodPlains);
        CampaignMinimap.Show(false);
    }

    public override void ShowPerkPopup() => ShowPerkPopup(showMapPerks: false);

    public void ReloadGauntlets()
    {
        // The old buttons go first, or a reload would add a second set below them. Without a
        // campaign no buttons are made and the array is empty.
        gauntletButtonParent.DestroyChildren();
        buttons = [.. (ActiveCampaign?.GetPlayableGauntlets() ?? []).Select(AddButton)];
    }

    public void SelectMap(Gauntlet stage)
    {
        mainMenu.launcher = stage.campaign.CreateLaunchData(stage);
        stage.campaign.SelectGauntlet(stage);
        // Saving has to follow SelectGauntlet, or the file would lack the stage just chosen.
        stage.campaign.Save();
        mainMenu.GoForwardWithSound(mainMenu.campaign);
    }

    GauntletSelectButton AddButton(Gauntlet stage)
    {
        // The handler captures its own stage, so each button selects the one it shows.
        var button = gauntletButtonParent.Add(new GauntletSelectButton(() => SelectMap(stage)));
        button.InitWithGauntlet(stage, stage.campaign);
        return button;
    }
}
