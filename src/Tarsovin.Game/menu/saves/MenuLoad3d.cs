/*
 * Shows the saves panel beside a panel for the campaign. Each time the screen is about to appear,
 * it refills the list and then calls ReloadGUI, which shows either the campaign's summary or the
 * offer to create one. The campaign is shared through mainMenu, and the buttons for it pass the
 * work on to other parts of the menu. When the screen is hidden, it clears the list's rows.
 */
namespace vantor.menu;

/// <summary>The list of saved games, with a summary of the running campaign.</summary>
public class MenuLoad3d : MenuScreen3d
{
    public readonly LoadSavePanel3d loadSavePanel = new();
    public readonly Widget noCampaign;
    public readonly Widget yesCampaign;
    /// <summary>
    /// Holds the values that come from the campaign's quick save. It is hidden when no summary of
    /// that save is available.
    /// </summary>
    public readonly Widget gaunteltStatsParents;
    /// <summary>
    /// Shown between two regions, when the campaign has no quick save to continue from.
    /// </summary>
    public readonly Label nextStageParent = Theme.Text().Muted();
    public readonly Label operationName = Theme.Subheading();
    public readonly Label campaignProgress = Theme.Text();
    public readonly Label campaignDifficulty = Theme.Text();
    public readonly Label campaignPartner = Theme.Text();
    public readonly Label dateTimeMeta = Theme.Caption();
    public readonly Label reputation = Theme.Figure();
    public readonly Label stability = Theme.Figure();
    public readonly Label peace = Theme.Figure();
    public readonly Image previewImage = Theme.Picture().Height(200).Cover().Set(image => image.Radius = Theme.Corner);

    public MenuLoad3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        gaunteltStatsParents = Column(
                campaignPartner,
                dateTimeMeta,
                Theme.StatLine("Reputation", reputation),
                Theme.StatLine("Stability", stability),
                Theme.StatLine("Peace", peace)
            )
            .Gap(8);
        yesCampaign = Column(
            previewImage,
            operationName,
            campaignProgress,
            campaignDifficulty,
            gaunteltStatsParents,
            nextStageParent,
            Spacer(),
            Theme.QuietButton("Load Campaign", LoadCampaign),
            Theme.DangerButton("Forfeit", DeleteCampaign)
        );
        noCampaign = Column(
            Theme.EmptyState(MaterialIconKind.MapMarkerPath, "No campaign is under way.").Grow(),
            Theme.QuietButton("Create Campaign", CreateCampaign)
        );
        var campaignPanel = Theme
            .Panel(Theme.Heading("Campaign"), yesCampaign.Gap(12).Grow(), noCampaign.Grow())
            .Gap(24)
            .Pad(32)
            .Width(420);
        Row(Theme.Panel(loadSavePanel).Pad(32).Grow(), campaignPanel)
            .Gap(24)
            .Pad(96, 64)
            .MaxWidth(1920)
            .Fill()
            .With(this);
        // The panel doesn't know which screen it is on, so the screen tells it where its Back
        // button leads.
        loadSavePanel.backaction = mainMenu.GoBackward;
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        loadSavePanel.OnWillShowToLoad();
        ReloadGUI();
    }

    /// <summary>
    /// Meets the panel's demand that whoever hides it clears its rows.
    /// </summary>
    public override void OnDidBecomeHidden(MenuScreen? next, bool forward) => loadSavePanel.ClearEntries();

    public void CreateCampaign() => mainMenu.singlePlayer.GoCampaign();

    public void LoadCampaign() => mainMenu.loadCampaign.Load();

    public void DeleteCampaign() => mainMenu.loadCampaign.Delete();

    /// <summary>
    /// Fills the campaign's side from the shared campaign and its quick save. It also sets
    /// containsQuickSave on the campaign loader, so it does more than update the display.
    /// </summary>
    public void ReloadGUI()
    {
        // Reads the file only while no campaign is in memory. If there is none, the result stays
        // null and the file is tried again at the next call.
        var campaign = mainMenu.activeCampaign ??= Campaign.LoadFromSave(Constants.CampaignFilename);
        noCampaign.Active = campaign == null;
        yesCampaign.Active = campaign != null;
        if (campaign == null)
            return;

        // The map number can pass the number of stages, so it is capped: map 6 of 5 is shown as
        // 5/5.
        campaignProgress.Text = Locale.Text(
            "Campaign Progress - {0}/{1}",
            Math.Min(campaign.GetMapNumber(), campaign.gauntlets.Count),
            campaign.gauntlets.Count
        );
        operationName.Text = campaign.campaignName;
        // Can be null although a quick save exists, if the file can't be read. The stats and the
        // next-stage line are then both hidden.
        var quickSave = CampaignLoadPanel3d.GetQuicksaveFileMeta();
        gaunteltStatsParents.Active = quickSave != null;

        // Also true for a file that cannot be read. Loading it then shows what is wrong.
        mainMenu.loadCampaign.containsQuickSave = CampaignLoadPanel3d.HasCampaignQuickSave();
        nextStageParent.Active = !mainMenu.loadCampaign.containsQuickSave;
        nextStageParent.English = campaign.IsOver ? "Campaign Report" : "The next region is waiting.";
        // With a readable quick save, Describe takes the difficulty and picture from it. Otherwise
        // they come from the campaign and the first region that can be played next.
        if (quickSave != null)
            Describe(CampaignSaveMetaBundle.GetCampaignMeta(quickSave, campaign));
        else
        {
            campaignDifficulty.Text = Locale.Text(
                "Difficulty - {0}",
                Locale.Text(Difficulty.ByName(campaign.difficulty))
            );
            var onOffer = campaign.GetPlayableGauntlets().FirstOrDefault();
            // Without a playable region, the default map is shown, and the line below leaves it
            // unmirrored.
            previewImage.Picture = MenuPictures.Map(onOffer?.launcher ?? Launcher.Default);
            previewImage.Mirror(onOffer is { flip_map: true });
        }
    }

    /// <summary>
    /// Shows the state in the quick save. The partner, date and figures are written only here,
    /// because their group is hidden without a quick save.
    /// </summary>
    void Describe(CampaignSaveMetaBundle saved)
    {
        campaignDifficulty.Text = $"{Locale.Text(saved.mapName)} - {Locale.Text(saved.difficulty)}";
        campaignPartner.Text = Locale.Text(saved.partnerName);
        reputation.Text = saved.reputation;
        stability.Text = saved.stability;
        peace.Text = saved.peaceProgress;
        dateTimeMeta.Text = saved.dateTimeMeta;
        previewImage.Picture = saved.preview;
        // Set on both paths, so that a mirrored picture from an earlier call doesn't leave its
        // mark on the next one.
        previewImage.Mirror(saved.isMirrored);
    }
}
