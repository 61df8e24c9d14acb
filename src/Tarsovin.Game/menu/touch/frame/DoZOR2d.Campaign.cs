namespace vantor.menu;

// The screens of campaigns and weekly challenges. The play hub hides an entry whose screens are missing.
public partial class DoZOR2d
{
    // TODO: build these, and the base's perk, campaignEnd and challenge screens, in AddCampaignScreens.
    public MenuScreen? campaign;
    public MenuScreen? campaignOverview;
    public MenuScreen? rebelPerk;
    public MenuScreen? campaignLoad;
    public MenuScreen? campaignMapSelect;

    public string CampaignNameProgressString() =>
        activeCampaign is { } current
            ? Locale.Text(
                "Campaign: {0} [{1}/{2}]",
                current.campaignName,
                current.GetMapNumber(),
                current.gauntlets.Count
            )
            : "";

    /// <summary>A perk that is owed comes before the next map, the insurgents' first.</summary>
    public MenuScreen? NextCampaignChoice(Campaign current) =>
        current.needRebelPerk ? rebelPerk
        : current.needPlayerPerkMajor || current.needPlayerPerkMinor ? perk
        : campaignMapSelect;

    /// <summary>Opens the weekly challenges as soon as this week's are known.</summary>
    public void LoadIntoChallengeSelect()
    {
        challengeManager.onChallengeDataCreated -= OnChallengeDataCreated;
        challengeManager.onChallengeDataCreated += OnChallengeDataCreated;
        challengeManager.GetLatestChallengeData(0);
    }

    void OnChallengeDataCreated()
    {
        challengeManager.onChallengeDataCreated -= OnChallengeDataCreated;
        GoForward(challengeDifficultySelectScreen);
    }

    void AddCampaignScreens() { }

    // TODO: challengeNotificationsPopup.Open()
    void OfferChallengeNotifications() { }
}
