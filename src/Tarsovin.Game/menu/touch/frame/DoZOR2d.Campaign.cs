namespace vantor.menu;

// The ways into campaigns and weekly challenges.
public partial class DoZOR2d
{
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
    public MenuScreen NextCampaignChoice(Campaign current) =>
        current.OwesReveal ? rebelPerk
        : current.OwesPlayerTactic ? perk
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

    // Where no reminder could come, none is offered.
    void OfferChallengeNotifications()
    {
        if (AppNotifications.sharedInstance.HasSystemPermission())
            challengeNotificationsPopup.Open();
    }
}
