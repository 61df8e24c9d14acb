namespace vantor.menu;

/// <summary>
/// Lists the perks of a campaign: the player's, the insurgents' and, if <see cref="showMapPerks"/> is set, those of the
/// current stage.
/// </summary>
public partial class PerkPopup : Component, IListSource
{
    public const string Template = "prefabs/CampaignPerkPopup";

    public List<Perk> enabledRebelPerks = [];
    public List<Perk> enabledPlayerPerks = [];
    public List<Perk>? enabledMapPerks;

    /// <summary>The rows. A null stands for a header.</summary>
    public readonly List<Perk?> allEnabledPerks = [];
    public Campaign? campaign;
    public bool showMapPerks = true;
    public MenuScreen? menuScreen;
    public int maxRows = 6;
    public int playerHeaderIndex = -1;
    public int rebelHeaderIndex = -1;

    public static PerkPopup? Show(Campaign? campaign, MenuScreen? screen, bool showMapPerks) =>
        Show(campaign, MenuPopup.FindRoot(), screen, showMapPerks);

    public static PerkPopup? Show(Campaign? campaign, Node? root, MenuScreen? screen, bool showMapPerks)
    {
        if (campaign == null)
        {
            Log.Warning("The Perk Popup hasn't been passed a campain.");
            return null;
        }
        if (Templates.Create<PerkPopup>(Template, root) is not { } popup)
            return null;
        (popup.campaign, popup.menuScreen, popup.showMapPerks) = (campaign, screen, showMapPerks);
        popup.scrim.Active = FrontEnd.IsTouch || screen == null;
        if (popup.scrim.Active)
            popup.parentRectTransform.Anchor(Anchor.Center).Position = Vector3.Zero;
        popup.ReloadGUI();
        SoundController.Click();
        return popup;
    }

    public void Minimize()
    {
        menuScreen?.ScrollPriorityClaim(external: false);
        Node.Inactive().Destroy();
        SoundController.Clack();
    }

    public void ReloadGUI()
    {
        if (campaign == null)
            return;
        ForgetOldChoices(campaign);
        enabledPlayerPerks = MajorFirst(campaign.playerUnlockedPerks);
        enabledRebelPerks = campaign.rebelUnlockedPerks;
        enabledMapPerks = campaign.gauntlet is { } stage ? MajorFirst(stage.perks) : null;

        allEnabledPerks.Clear();
        playerHeaderIndex = ListBuffItem.AddSection(allEnabledPerks, enabledPlayerPerks);
        rebelHeaderIndex = ListBuffItem.AddSection(allEnabledPerks, enabledRebelPerks);
        if (showMapPerks && enabledMapPerks != null)
            ListBuffItem.AddSection(allEnabledPerks, enabledMapPerks);
        if (expandable)
            RecalculateScrollRect();
        scroller.Reload();
    }

    /// <summary>Gives the panel the height of its rows, unless it already has the greatest height that fits.</summary>
    public void RecalculateScrollRect()
    {
        // A rough estimate of how many rows fit. The higher the panel is placed, the more rows fit. The shorter list
        // without the stage's perks gets a smaller panel.
        float fitting = (parentRectTransform.Position.Y * 2.2f + Interface.Size.Y) / RowHeight;
        maxRows = (int)(showMapPerks ? fitting : fitting * 0.6f);
        int rows = allEnabledPerks.Count;
        if (parentRectTransform.Height < maxRows * (scroller.Gap + RowHeight))
            parentRectTransform.Height = scroller.Gap * rows + RowHeight * Math.Min(rows, maxRows) + 10;
    }

    public bool OnBackButton(ButtonEvents.Key key)
    {
        Minimize();
        return true;
    }

    public int GetNumberOfCells() => campaign?.gauntlet == null ? 0 : allEnabledPerks.Count;

    public float GetCellViewSize(int dataIndex) => allEnabledPerks[dataIndex] == null ? HeaderHeight : RowHeight;

    public SceneObject GetCellView(RecyclingList list, int dataIndex)
    {
        var row = list.Take(() => new ListBuffItem());
        if (campaign != null && dataIndex >= 0 && dataIndex < allEnabledPerks.Count)
            row.InitWith(campaign.iconProcessor, allEnabledPerks, [], dataIndex);
        return row;
    }

    // While the pointer is over the panel, the mouse wheel must not scroll the screen's own list.
    protected override void EachFrame() =>
        menuScreen?.ScrollPriorityClaim(external: parentRectTransform.ScreenRect.Contains(Input.Pointer));

    static List<Perk> MajorFirst(List<Perk> perks) => [.. perks.OrderByDescending(perk => perk.perktype)];

    static void ForgetOldChoices(Campaign campaign)
    {
        if (!campaign.newPlayerPerkFlag)
            campaign.recentPlayer = null;
        if (!campaign.newRebelPerkFlag)
            campaign.recentRebel = null;
        if (!campaign.newPlayerPerkMajorFlag)
            campaign.recentPlayerMajor = null;
    }
}
