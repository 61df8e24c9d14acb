/*
 * Shows what a campaign's quicksave contains and lets the player continue from it, restart the
 * stage without it or forfeit the campaign. GetRedirect sets an unreadable quicksave aside and
 * leads on to the campaign's next choice, and OnWillBecomeVisible fills the labels from a readable
 * one. LoadSave opens the quicksave, and if that fails it falls back to GoPlay, the same path as
 * the restart button.
 */
namespace vantor.menu;

/// <summary>The touch menu's screen for a campaign with a saved game.</summary>
public class MenuCampaignOverview : MenuScreen2d
{
    public readonly Label campaignProgress = Theme.Title();
    public readonly Image preview = CampaignLook.RegionPicture();
    public readonly SavedStageSummary summary = new();

    public MenuCampaignOverview(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            campaignProgress,
            Theme.Panel(Stack(preview.Fill()).Grow(), summary.Width(800).AlignMiddle()).AsRow().Pad(32).Gap(48),
            Theme.DangerButton("Forfeit", GoAbort),
            Theme.QuietButton("Restart Region", GoPlay),
            Theme.ThumbButton("Continue", LoadSave)
        );

    public static bool HasCampaignQuickSave() => CampaignQuickSave.Exists;

    public static SaveMeta? GetQuicksaveMeta() => CampaignQuickSave.ReadSummary();

    public override MenuScreen? GetRedirect(bool isGoingForward, MenuScreen current)
    {
        // Redirects only if a campaign is active, a quicksave exists and its summary comes back as
        // null. Without a campaign or a quicksave there is no redirect, and OnWillBecomeVisible
        // logs an error instead.
        if (ActiveCampaign is not { } campaign || !HasCampaignQuickSave() || GetQuicksaveMeta() != null)
            return null;
        // There is a saved game, but it cannot be read.
        CampaignQuickSave.SetAside();
        return mainMenu.NextCampaignChoice(campaign);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        if (ActiveCampaign == null)
            Log.Error("Showing campaign load panel but no campaign exists. This shouldn't happen");
        else if (!HasCampaignQuickSave())
            Log.Error("On overview screen without a quicksave");
        else if (GetQuicksaveMeta() is { } meta)
            PopulateMeta(meta);
    }

    public void PopulateMeta(SaveMeta meta)
    {
        SoundController.Click();
        var saved = CampaignSaveMetaBundle.GetCampaignMeta(meta, ActiveCampaign);
        summary.Show(saved);
        preview.Picture = saved.preview;
        preview.Mirror(saved.isMirrored);
        campaignProgress.Text = mainMenu.CampaignNameProgressString();
    }

    /// <summary>
    /// Continues without the saved game. If either side's new tactic is due, opens the screen for that. Otherwise,
    /// opens the details of the current stage, from which it can be started again.
    /// </summary>
    public void GoPlay()
    {
        // Does nothing unless the campaign has a current stage, because the launch data is made
        // from it.
        if (ActiveCampaign is not { gauntlet: { } stage } campaign)
            return;
        campaign.justWon = false;
        // The launch data is made from the stage and replaces whatever launcher was set, so this
        // path takes nothing from the quicksave.
        mainMenu.launcher = campaign.CreateLaunchData(stage);
        mainMenu.GoForwardWithSound(
            campaign.IsRevealDue || campaign.IsPlayerTacticDue
                ? mainMenu.NextCampaignChoice(campaign)
                : mainMenu.campaign
        );
    }

    public void LoadSave()
    {
        try
        {
            mainMenu.launcher = CampaignQuickSave.Open(ActiveCampaign);
            mainMenu.GoForward(mainMenu.preloader);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Unable to load campaign quicksave");
            // The quicksave that failed to open is put away first, then the stage is offered from
            // its start.
            CampaignQuickSave.SetAside();
            GoPlay();
        }
    }

    /// <summary>
    /// The load screen calls this too, so both screens share one dialog.
    /// </summary>
    public void GoAbort() => Forfeit.Confirm(mainMenu);
}
