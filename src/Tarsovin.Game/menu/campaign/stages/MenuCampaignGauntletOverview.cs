/*
 * Shows the current stage's map, its starting shares of control and its features before the player
 * goes on to choose a partner. Each time the screen is about to appear, ReloadGUI fills it in anew
 * from the active campaign. Without a campaign or a current stage, it updates only the title and
 * the perk button.
 */
namespace vantor.menu;

/// <summary>The touch menu's screen with the details of the chosen stage.</summary>
public class MenuCampaignGauntletOverview : MenuScreen2d
{
    public readonly Label campaignProgressTitle = Theme.Title();
    public readonly Label region = Theme.Heading();
    public readonly Label govControl = Theme.Figure();
    public readonly Label rebelControl = Theme.Figure();
    public readonly CampaignMapPreview preview = new();
    public readonly CampaignMapPerkList perks = new();
    public readonly Button perkOverlayButton;

    public MenuCampaignGauntletOverview(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            campaignProgressTitle,
            Row(
                    Theme.Panel(region, preview, CampaignLook.ZoneControl(govControl, rebelControl)).Pad(24).Width(720),
                    TouchLook.Share(Theme.Panel(perks).Pad(24))
                )
                .Gap(TouchLook.Gap),
            perkOverlayButton = MenuLook.PerkButton(ShowPerkPopup),
            Theme.ThumbButton("Continue", () => mainMenu.GoForward(mainMenu.partnerSelect))
        );

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => ReloadGUI();

    public void ReloadGUI()
    {
        perkOverlayButton.Active = ShouldDisplayPerkButton();
        campaignProgressTitle.Text = mainMenu.CampaignNameProgressString();
        if (ActiveCampaign is not { gauntlet: { } stage } campaign)
            return;
        region.English = stage.gauntletName;
        preview.InitWithLaunchData(stage.launcher);
        preview.preview.Mirror(stage.flip_map);

        // A preset that the stage already has takes precedence. Otherwise the campaign supplies
        // one, but it is asked only if it has any. With no preset, both shares appear as a
        // question mark.
        var preset = stage.presetUsed ?? (campaign.presets.Count > 0 ? campaign.GetPresetToPlay() : null);
        rebelControl.Text = Percent(preset == null ? null : stage.RebelShareAtStart(preset));
        govControl.Text = Percent(preset?.initial_gov_control_perc(stage));
        perks.UpdateGauntlet(stage, mainMenu);
        perks.Show();
    }

    /// <summary>
    /// Null stands for an unknown share. A share of 0 is known and is still shown as a percentage.
    /// </summary>
    static string Percent(float? fraction) => fraction is { } known ? Locale.Percent(known, 1) : Locale.Text("?");
}
