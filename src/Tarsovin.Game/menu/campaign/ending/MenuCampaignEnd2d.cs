/*
 * Turns the pages of the touch layout and fills its own widgets. Opening sets the titles, hides
 * the popup, goes to the first page and then lets the base class fill the rest, which calls back
 * into PopulateGauntlets. The current page is kept in index, and the length of gauntletButtons
 * decides whether the page of maps is skipped.
 */
namespace vantor.menu;

/// <summary>
/// The touch front end's end screen. Its four pages show the result, the statistics, the regions and the score.
/// </summary>
public partial class MenuCampaignEnd2d : MenuCampaignEnd
{
    /// <summary>
    /// Must equal the position of the page of maps in endGameScreens.
    /// </summary>
    const int StagesPage = 2;
    const int MaxStages = 5;

    public GauntletSelectButton[] gauntletButtons = [];
    public int index;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        if (doZOR.activeCampaign is { } campaign)
        {
            mapScreenTitle.Text = Locale.Text("Operation '{0}' Maps", campaign.campaignName);
            finalScoreOperationName.Text = Locale.Text(campaign.campaignName);
        }
        perkButton.Active = ShouldDisplayPerkButton();
        MinimisePerkInfo();
        ShowPage(0);
        base.OnWillBecomeVisible(previous, forward);
    }

    public override void PopulateGauntlets(List<Gauntlet> played)
    {
        // This only logs: with six stages, a button is still made for each one played. Without a
        // campaign the count is null and the pattern does not match.
        if (doZOR.activeCampaign?.gauntlets.Count is > MaxStages and var count)
            Log.Error("Too many gauntlets found in the Campaign. {0} in total.", count);
        // ClearRows knows nothing of these buttons, so the old ones are removed here. Otherwise
        // they would pile up each time the screen opens.
        gauntletParents.DestroyChildren();
        gauntletButtons = [.. played.Select(AddButton)];
    }

    public override void ShowPerkPopup() => ShowPerkPopup(showMapPerks: false);

    public void NextScreen() => Turn(1);

    public void BackScreen() => Turn(-1);

    public void MinimisePerkInfo() => modifierPopup.Active = false;

    public void GoGeneric() => Share(DovrexUtils.ShareGeneric);

    protected override CampaignStat NewStatRow() => new CampaignStat2d();

    GauntletSelectButton AddButton(Gauntlet stage)
    {
        var button = gauntletParents.Add(new GauntletSelectButton(() => ShowModifiers(stage)));
        button.InitWithGauntlet(stage, stage.campaign);
        return button;
    }

    void ShowModifiers(Gauntlet stage)
    {
        SoundController.Click();
        modifierPopup.Active = true;
        modifierPopupTitle.Text = Locale.Text("{0} Modifiers", Locale.Text(stage.gauntletName));
        foreach (var (i, entry) in perkTemplates.Index())
        {
            // With two perks, entries 0 and 1 are shown and the others hidden. The check also
            // keeps the index below within the list.
            entry.Node.Active = i < stage.perks.Count;
            if (entry.Node.Active)
                entry.Init(stage.perks[i], stage.campaign);
        }
    }

    void Turn(int direction)
    {
        int page = index + direction;
        // Without buttons the page is passed over in the direction of travel: 1 + 1 = 2 becomes 3,
        // and 3 - 1 = 2 becomes 1.
        if (page == StagesPage && gauntletButtons.Length == 0)
            page += direction;
        // Turning back from page 0 gives -1, which becomes 0, so the ends do not wrap round.
        ShowPage(Maths.Clamp(page, 0, endGameScreens.Length - 1));
    }

    /// <summary>
    /// Expects a valid index, since any other value would hide all the pages.
    /// </summary>
    void ShowPage(int page)
    {
        index = page;
        foreach (var (i, screen) in endGameScreens.Index())
            screen.Active = i == page;
    }
}
