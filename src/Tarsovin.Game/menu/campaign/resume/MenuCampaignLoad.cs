/*
 * Offers to resume or forfeit a campaign that has a quicksave. On the way forward, GetRedirect
 * makes sure that a campaign is loaded and passes on to the overview screen when there is no
 * quicksave. GoLoadGame opens the quicksave and hands the resulting launcher to the preloader,
 * while forfeiting goes through the overview screen's dialog.
 */
namespace vantor.menu;

/// <summary>
/// The touch menu's shortcut to a campaign's saved game. Unlike <see cref="MenuCampaignOverview"/>, it does not set
/// aside a saved game that cannot be read.
/// </summary>
public class MenuCampaignLoad : MenuScreen2d
{
    public MenuCampaignLoad(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            "Load Campaign",
            TouchLook.Sheet(
                1200,
                Row(TouchLook.IconDisc(MaterialIconKind.MapMarkerPath, 176)).AlignCenter(),
                Theme.Heading("A region of your campaign is waiting").Wrapped().AlignCenter(),
                Theme.Paragraph("Take it up where you left it, or give up the whole campaign.").Muted().AlignCenter()
            ),
            Theme.DangerButton("Forfeit", GoAbort),
            Theme.ThumbButton("Load", GoLoadGame)
        );

    /// <summary>
    /// Null means no redirect. Going forward with neither a campaign in memory nor a campaign file
    /// leads home, and a campaign without a quicksave leads to the overview.
    /// </summary>
    public override MenuScreen? GetRedirect(bool isGoingForward, MenuScreen current)
    {
        if (!isGoingForward)
            return null;
        if (ActiveCampaign == null && !Campaign.HasSavedGame(Constants.CampaignFilename))
        {
            Log.Error(
                "Reached quick load screen without campaign existing. No save file exists either. This shouldn't happen"
            );
            return mainMenu.home;
        }
        LoadCampaign();
        return CampaignQuickSave.Exists ? null : mainMenu.campaignOverview;
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => LoadCampaign();

    public void GoLoadGame()
    {
        SoundController.Click();
        if (!CampaignQuickSave.Exists)
        {
            Ask.Tell("No saved game", "There is no saved game available for starting.");
            return;
        }
        try
        {
            Analytics.Kibana("gameloaded");
            // If opening throws, this assignment does not happen: the launcher keeps its earlier
            // value and the player gets a message.
            mainMenu.launcher = CampaignQuickSave.Open(null);
            mainMenu.GoForward(mainMenu.preloader);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Unable to load campaign save game: {0}", exception.Message);
            Ask.Tell("Error", "Unable to load your saved campaign game. The save file is corrupted.");
        }
    }

    public void GoAbort() => mainMenu.campaignOverview.GoAbort();

    /// <summary>
    /// Reads the campaign file only while no campaign is active, so repeated calls keep the one in
    /// memory with its current state.
    /// </summary>
    void LoadCampaign() => mainMenu.activeCampaign ??= Campaign.LoadFromSave(Constants.CampaignFilename);
}
