/*
 * Fills the end screen from the active campaign and disposes of that campaign on leaving. Opening
 * computes a CampaignResult, shows the verdict, stars, statistics, regions and score, and unlocks
 * the achievements; each frame then advances the fades. Leaving records the result and deletes the
 * campaign, and the rows go once the screen is hidden. The shared state is doZOR.activeCampaign:
 * once it is null, nothing is recorded or deleted again.
 */
namespace vantor.menu;

/// <summary>
/// The end screen of a campaign. When the player leaves it, a victory is added to the statistics, and the campaign is
/// deleted.
/// </summary>
public abstract partial class MenuCampaignEnd(DoZOR doZOR) : MenuScreen(doZOR)
{
    public readonly List<CampaignGauntletSummary> campaignGauntletSummaries = [];
    public readonly List<CampaignStat> campaignStats = [];
    public string socialShareMessage = "";
    public BlendBundle? infoBlend;
    public BlendBundle? fadeBlend;

    // The previous screens need the campaign, which will have been deleted.
    public override bool LeadsBackToRoot => true;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // Without a campaign the method stops here, and the widgets keep what they showed before.
        if (doZOR.activeCampaign is not { } campaign)
        {
            Log.Error("Tried to open campaign end screen with null gauntlet");
            return;
        }
        var outcome = new CampaignResult(campaign);
        ShowVerdict(campaign);
        // With two stars earned, indexes 0 and 1 are full, and the others are outlines in the
        // colour of the result.
        foreach (var (i, star) in stars.Index())
            star.SwitchState(
                i < outcome.Stars ? "full"
                : campaign.hasWon ? "winEmpty"
                : "loseEmpty"
            );
        // This must come before PopulateGauntlets, because it calls ClearRows, which destroys the
        // region cards as well as the statistics.
        PopulateStats(campaign, outcome);
        totalScore.Text = Locale.Number(outcome.Score);
        PopulateGauntlets(outcome.played);
        // Achievements are unlocked on opening, whereas the result is recorded only on leaving.
        HandleAchievements(outcome);
    }

    /// <summary>
    /// This covers every way out. After EndCampaign has deleted the campaign, the call finds none
    /// and returns, so a victory is not recorded twice.
    /// </summary>
    public override void OnWillBecomeHidden(MenuScreen? next, bool forward) => DeleteCampaign();

    /// <summary>
    /// The rows are cleared only now, so that they can still be seen while the screen is on its way
    /// out.
    /// </summary>
    public override void OnDidBecomeHidden(MenuScreen? next, bool forward) => ClearRows();

    public void PopulateStats(Campaign campaign, CampaignResult outcome)
    {
        CampaignStat.Bundle[] rows =
        [
            new(Locale.Text("Total Turns"), Locale.Number(outcome.TotalTurns)),
            new(Locale.Text("Difficulty"), Locale.Text(Difficulty.ByName(campaign.difficulty))),
            new(Locale.Text("Total Reputation"), Locale.Number(outcome.TotalReputation)),
            new(Locale.Text("Fastest Map"), Describe(outcome.Fastest)),
            new(Locale.Text("Slowest Map"), Describe(outcome.Slowest)),
        ];
        ClearRows();
        // Indexes 0, 2 and 4 are shaded, so with five rows the blank one below continues the
        // pattern. With an even number of rows, two unshaded ones would meet at the end.
        foreach (var (i, row) in rows.Index())
            AddStat().Init(row, backgroundOn: i % 2 == 0, campaign.hasWon);
        // Every other row is shaded. An empty one without shading ends the list.
        AddStat().Init("", "", backgroundOn: false, win: false);
        // The perks of both sides share one box. The count below is right only after this call has
        // made the icons.
        perkBox.SetPerks([.. campaign.playerUnlockedPerks, .. campaign.rebelUnlockedPerks], campaign.iconProcessor);
        noPerks.Active = perkBox.activePerkIcons.Count == 0;
    }

    public abstract void PopulateGauntlets(List<Gauntlet> played);

    public void HandleAchievements(CampaignResult outcome)
    {
        foreach (var achievement in outcome.Achievements)
            doZOR.achievements.Unlock(achievement);
    }

    public static void HandleStats(Campaign campaign) => new CampaignResult(campaign).Record();

    /// <summary>Keeps the campaign if its victory cannot be written, so that this screen can be left again.</summary>
    public void DeleteCampaign()
    {
        if (doZOR.activeCampaign is not { } campaign)
            return;
        var record = App.sharedSettings.cloud;
        // Read before HandleStats, so that both values can be put back if the writing fails.
        // Otherwise the next attempt to leave would count the same victory again.
        var before = (record.campaigns_won, record.best_campaign_time);
        HandleStats(campaign);
        // A defeat never waits for the writing: the first operand is false, and the campaign is
        // deleted at once.
        if (campaign.hasWon && !ProgressAlerts.FinishWriting())
        {
            (record.campaigns_won, record.best_campaign_time) = before;
            return;
        }
        campaign.Delete();
        doZOR.activeCampaign = null;
    }

    public void EndCampaign()
    {
        SoundController.Clack();
        DeleteCampaign();
        // A campaign that is still active here means that its victory could not be written. The
        // player then stays on this screen and can press the button again.
        if (doZOR.activeCampaign == null)
            doZOR.GoBackToRoot();
    }

    public void GoFacebook() => Share(DovrexUtils.FacebookShare);

    public void GoTwitter() => Share(DovrexUtils.TwitterShare);

    protected abstract CampaignStat NewStatRow();

    /// <summary>
    /// ShowVerdict sets the message, which is empty until a campaign has been shown.
    /// </summary>
    protected void Share(Action<string, string> share)
    {
        SoundController.Click();
        share(socialShareMessage, DovrexUtils.GetShareUrl(doZOR.launcher, socialShareMessage));
    }

    protected override void EachFrame()
    {
        // Both blends are null until ShowVerdict has run.
        fadeBlend?.Update(Time.Delta);
        infoBlend?.Update(Time.Delta);
    }

    /// <summary>
    /// A stage that took 12 turns reads as its name followed by "(12 Turns)".
    /// </summary>
    static string Describe(Gauntlet? stage) =>
        stage == null
            ? Locale.Text("Not Available")
            : Locale.Text(
                "{0} ({1} {2})",
                Locale.Text(stage.gauntletName),
                CampaignResult.TurnsOf(stage),
                Locale.Text("Turns")
            );

    void ShowVerdict(Campaign campaign)
    {
        bool won = campaign.hasWon;
        foreach (var toggle in winLossToggle)
            toggle.SwitchState(won ? "win" : "lose");
        (result.Text, result.Tone) = won ? (Locale.Text("Victory!"), Tone.Accent) : (Locale.Text("Defeat!"), Tone.Bad);
        summary.Text = socialShareMessage = won
            ? Locale.Text(
                "My operation, '{0}', was successful and all five regions are now flourishing. Sign me up to the peace keepers!",
                campaign.campaignName
            )
            : Locale.Text(
                "My operation, '{0}' was unsuccessful. Looks like I won't be joining the peace keepers just yet.",
                campaign.campaignName
            );
        (background.Picture, background.Grey) = (MenuPictures.Map(campaign.gauntlet?.launcher), won ? 0 : 1);
        background.Mirror(campaign.gauntlet is { flip_map: true });
        // Made anew at each opening, so that the fades start over. The factor keeps the picture
        // faint behind the text: a blend value of 1 gives an opacity of 0.3.
        fadeBlend = new(null, opacity => background.Opacity = 0.3f * opacity, 0, 1, 1);
        infoBlend = new(null, opacity => starRow.Opacity = opacity, 0, 1, 0.8f);
    }

    CampaignStat AddStat()
    {
        campaignStats.Add(statParent.Add(NewStatRow()));
        return campaignStats[^1];
    }

    void ClearRows()
    {
        // Concat reads the two lists lazily, so they may be emptied only after the loop.
        foreach (var row in campaignStats.Concat<Component>(campaignGauntletSummaries))
            row.Node.Inactive().Destroy();
        campaignStats.Clear();
        campaignGauntletSummaries.Clear();
    }
}
