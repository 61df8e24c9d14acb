/*
 * Lets the player continue or forfeit the running campaign. GetRedirect diverts a finished
 * campaign to the end screen. OnWillBecomeVisible reads the summary of the saved game and shows
 * either that game or the campaign's map with the unlocked tactics. It records the choice in
 * containsQuickSave, which later tells Load whether to open the saved game or go on to the next
 * stage.
 */
namespace vantor.menu;

/// <summary>The desktop's screen for a running campaign, where the player can resume or abandon it.</summary>
public partial class CampaignLoadPanel3d : MenuScreen3d
{
    /// <summary>
    /// Set when the screen appears. Load relies on it and does not look at the file again, so the
    /// button does what the screen shows.
    /// </summary>
    public bool containsQuickSave;

    public static bool HasCampaignQuickSave() => CampaignQuickSave.Exists;

    public static SaveMeta? GetQuicksaveFileMeta() => CampaignQuickSave.ReadSummary();

    public override MenuScreen? GetRedirect(bool isGoingForward, MenuScreen current)
    {
        if (ActiveCampaign == null)
            Log.Error("Attempting to access the campaign load panel with no valid campaign");
        // Without a campaign the pattern does not match, so there is no redirect, and
        // OnWillBecomeVisible deals with the missing campaign.
        return ActiveCampaign is { IsOver: true } or { justLost: true } or { justWon: true }
            ? mainMenu.campaignEnd
            : null;
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        if (ActiveCampaign is not { } campaign)
        {
            Log.Error("Showing campaign load panel but no campaign exists. This shouldn't happen");

            // ShowCorruptionError goes back to the first screen. That is only possible after the current navigation has
            // finished.
            MainThread.Post(() => Campaign.ShowCorruptionError(mainMenu, canDelete: true));
            return;
        }
        var savedGame = GetQuicksaveFileMeta();
        // A saved game that exists but yields no summary is set aside. The screen then continues
        // as if there were none.
        if (savedGame == null && HasCampaignQuickSave())
            CampaignQuickSave.SetAside();
        yesQuicksaveUI.Active = containsQuickSave = savedGame != null;
        noQuicksaveUI.Active = !containsQuickSave;
        // The name is the last argument but comes first in the text: 2, 5 and "Delta" give "Delta
        // Progress 2/5".
        title.Text = Locale.Text(
            "{2} Progress {0}/{1}",
            campaign.GetMapNumber(),
            campaign.gauntlets.Count,
            campaign.campaignName
        );
        if (savedGame != null)
            ShowSavedGame(savedGame, campaign);
        else
            ShowNextStage(campaign);
    }

    public void Load()
    {
        if (ActiveCampaign is not { } campaign)
            return;
        if (!containsQuickSave)
        {
            mainMenu.GoForwardWithSound(mainMenu.NextCampaignChoice(campaign));
            return;
        }
        SoundController.Click();
        try
        {
            Analytics.Kibana("gameloaded");
            mainMenu.launcher = CampaignQuickSave.Open(campaign);
            campaign.SyncPlayedPerks();
            mainMenu.GoForward(mainMenu.preloader);
        }
        catch (Exception exception)
        {
            // A saved game that fails to open does not end the campaign. It is set aside, and the
            // player goes on to the next choice, as if there had been no saved game.
            Log.Exception(exception, "Unable to load campaign save game: {0}", exception.Message);
            CampaignQuickSave.SetAside();
            // The click was already played above, so this is not GoForwardWithSound.
            mainMenu.GoForward(mainMenu.NextCampaignChoice(campaign));
        }
    }

    /// <summary>
    /// Only asks for confirmation here. The callback empties the list of saved games if the load
    /// screen is active.
    /// </summary>
    public void Delete() =>
        Forfeit.Confirm(
            mainMenu,
            () =>
            {
                if (mainMenu.load.Node.Active)
                    mainMenu.load.loadSavePanel.ClearEntries();
            }
        );

    static void ShowIcons(GenericPerkBox row, Label header, List<Perk> perks, Campaign campaign)
    {
        // The header and its icons appear together, or not at all if there are no perks.
        row.Node.Active = header.Active = perks.Count > 0;
        row.SetPerks(perks, campaign.iconProcessor);
    }

    void ShowSavedGame(SaveMeta meta, Campaign campaign)
    {
        SoundController.Click();
        var saved = CampaignSaveMetaBundle.GetCampaignMeta(meta, campaign);
        yesQuicksaveUI.Show(saved);
        ShowRegion(saved.preview, saved.mapName, saved.isMirrored);
    }

    void ShowNextStage(Campaign campaign)
    {
        Log.Info("Loading campaign meta");
        // Paints this campaign's land into the picture that defaultImage returns. Without this
        // step the sheet could show the land of an earlier campaign.
        mainMenu.menuCampaignMinimap.ConfigureWithCampaign(campaign);
        ShowRegion(defaultImage, "Theatre of operations", isMirrored: false);
        ShowIcons(playerIcons, playerPerksHeader, campaign.playerUnlockedPerks, campaign);
        ShowIcons(rebelIcons, rebelPerksHeader, campaign.rebelUnlockedPerks, campaign);
        difficulty.English = Difficulty.ByName(campaign.difficulty);
    }

    void ShowRegion(Picture? picture, string english, bool isMirrored)
    {
        (previewImage.picture.Picture, previewImage.title.English) = (picture, english);
        previewImage.picture.Mirror(isMirrored);
        // The borders and markers fit only the map of the whole campaign. Over the preview of a
        // saved game they stay hidden, although ShowOn still attaches them to the sheet.
        mainMenu.menuCampaignMinimap.Show(picture == defaultImage);
        mainMenu.menuCampaignMinimap.ShowOn(previewImage);
    }
}
