/*
 * Decides which card the touch window shows when it opens. Most openers store a card name in
 * defaultTab and open the window; the fader then raises OnWillShow, and SelectDefaultTab selects
 * the matching tab, whose click handler switches the layout.
 */
namespace vantor.game;

/// <summary>The touch front end's Region window, with a tab for each of its four cards.</summary>
public partial class RegionWindow2d : RegionWindow
{
    const string OverviewCardName = "worldOverview";

    public required TabGroup tabGroup;
    public required Tab authorityTab;
    public required Tab worldTab;
    public required Tab statsTab;
    public required Tab securityTab;

    /// <summary>The card to show when the window opens next.</summary>
    public string defaultTab = OverviewCardName;

    public void OpenWithOverviewCard() => ClickOpen(OverviewCardName);

    public void OpenWithAuthorityCard() => ClickOpen(AuthorityCardName);

    public void OpenWithInsurgentsCard() => ClickOpen(SecurityCardName);

    public override void OpenForPeaceTalks() => OpenWithInsurgentsCard();

    public override void OpenWithStatsCard()
    {
        defaultTab = StatsCardName;
        Open();
    }

    public override void OpenWithDefault()
    {
        defaultTab = OverviewCardName;
        OpenWithSound();
    }

    public void SwitchWorldOverview()
    {
        // The card is switched first, because the overview sits on it and is a window that has to
        // be opened separately.
        layout.Switch(OverviewCardName);
        worldOverview.Open();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        layout.Add(OverviewCardName, worldOverview);
        fader.OnWillShow += SelectDefaultTab;
    }

    void ClickOpen(string card)
    {
        SoundController.Click();
        defaultTab = card;
        Open();
    }

    // Selecting a tab also switches to its card.
    void SelectDefaultTab(Fader fader)
    {
        tabGroup.Select(
            defaultTab switch
            {
                StatsCardName => statsTab,
                AuthorityCardName => authorityTab,
                SecurityCardName => securityTab,
                _ => worldTab,
            }
        );
        // A choice lasts for one opening. After OpenWithStatsCard, a later plain Open starts on
        // the overview again.
        defaultTab = OverviewCardName;
    }
}
