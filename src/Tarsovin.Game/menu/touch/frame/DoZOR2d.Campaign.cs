namespace vantor.menu;

// Opens campaigns and weekly challenges.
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

    /// <summary>
    /// Perks that are due come before the next map: first the insurgents' new one, and then the player's choice.
    /// </summary>
    public MenuScreen NextCampaignChoice(Campaign current) =>
        current.IsRevealDue ? rebelPerk
        : current.IsPlayerTacticDue ? perk
        : campaignMapSelect;

    /// <summary>Opens the weekly challenges as soon as they are ready.</summary>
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

    // Only ask if the system can show notifications.
    void OfferChallengeNotifications()
    {
        if (AppNotifications.sharedInstance.HasSystemPermission())
            challengeNotificationsPopup.Open();
    }
}
