/*
 * Keeps two lists, perks and advisers, and presents them to the RecyclingList as one run of rows
 * with the perks first. RefreshPerks rebuilds both lists from the launch data, and ReloadList
 * makes the list control show them again through the IListSource methods. ReloadList does not
 * collect anything itself, so after a change of perks RefreshPerks has to run before it.
 */
namespace vantor.ui;

/// <summary>
/// Lists the active perks, and in a challenge also the advisers, on the overview page of the initiatives window. Only
/// shown in campaigns, challenges, and scenarios with perks. A match has only the <see cref="PerkBox"/>.
/// </summary>
public class BuffCard : Component, IListSource
{
    static float HeaderHeight => Theme.DesktopOrTouch(56, 80);
    static float RowHeight => Theme.DesktopOrTouch(160, 136);

    public readonly CommandWindow commandWindow;
    public readonly RecyclingList list;
    public readonly Label title;
    public bool isOn = true;

    readonly PerkIconProcessor iconProcessor = new();

    // In both lists, null is a header.
    readonly List<Perk?> enabledPerks = [];
    readonly List<Staff?> enabledStaff = [];

    public BuffCard(CommandWindow commandWindow)
    {
        this.commandWindow = commandWindow;
        Theme.Card(title = Theme.Subheading("Tactics and Features"), list = Theme.List().Grow()).With(this);
        list.Source = this;
    }

    LaunchData Launch => commandWindow.world.launchdata;

    /// <summary>
    /// A challenge campaign shows the card even without perks, but a scenario needs at least one.
    /// </summary>
    public bool ShouldShowPerks() => Launch.isChallengeCampaign || (Launch.isScenario && Launch.perks.Count > 0);

    public void SetState(bool active)
    {
        if (!ShouldShowPerks())
            return;
        // isOn follows the node's state, because ToggleList inverts it to find the next state.
        Node.Active = isOn = active;
        if (active)
            ReloadList();
    }

    public void ToggleList()
    {
        if (!ShouldShowPerks())
            return;
        SetState(!isOn);
        if (isOn)
            SoundController.Click();
        else
            SoundController.Clack();
    }

    public void ReloadList()
    {
        if (ShouldShowPerks())
            list.Reload();
    }

    public void RefreshPerks()
    {
        enabledPerks.Clear();
        enabledStaff.Clear();
        // A campaign takes precedence over a scenario. The map group stays empty if there is no
        // gauntlet.
        if (Launch.campaign is { } campaign)
            AddGroups(campaign.playerUnlockedPerks, campaign.rebelUnlockedPerks, campaign.gauntlet?.perks ?? []);
        else if (Launch.isScenario)
            AddGroups(
                OfType(PerkType.PLAYER_MINOR, PerkType.PLAYER_MAJOR),
                OfType(PerkType.REBEL),
                OfType(PerkType.MAP_MINOR, PerkType.MAP_MAJOR)
            );

        if (Launch.scenario?.meta.officialScenario == MetaVariables.OfficialScenario.ZivAveDaRez)
            enabledPerks.AddRange(commandWindow.world.EvolvedTactics());
        if (!Launch.isChallenge)
            return;
        // These follow whatever was added last, with no null put in front of them.
        enabledPerks.AddRange(Launch.perks);
        // The header is added only when there are advisers, who appear in the order of Staff.All
        // and not in the order they were picked.
        if (Launch.staff.NumItems > 0)
            enabledStaff.AddRange([null, .. Staff.All.Where(adviser => Launch.staff.Contains(adviser))]);
    }

    public int GetNumberOfCells() => enabledPerks.Count + enabledStaff.Count;

    public float GetCellViewSize(int dataIndex) => IsHeader(dataIndex) ? HeaderHeight : RowHeight;

    public SceneObject GetCellView(RecyclingList view, int dataIndex)
    {
        // A row view may have shown another entry before, or a header, so its font size and
        // content are set each time.
        var row = view.Take(() => new ListBuffItem());
        row.description.FontSize(Theme.DesktopOrTouch(20, 28));
        row.InitWith(iconProcessor, enabledPerks, enabledStaff, dataIndex);
        return row;
    }

    protected override void WhenStarted()
    {
        Node.Active = ShouldShowPerks();
        // The lists must be filled before the reload, which asks for the number and height of the
        // rows.
        RefreshPerks();
        ReloadList();
    }

    /// <summary>
    /// Rows past the perks continue in the staff list. With 4 entries in enabledPerks, row 5 is
    /// enabledStaff[1]. The index must be below GetNumberOfCells.
    /// </summary>
    bool IsHeader(int row) =>
        row < enabledPerks.Count ? enabledPerks[row] == null : enabledStaff[row - enabledPerks.Count] == null;

    List<Perk> OfType(params PerkType[] types) => Launch.perks.FindAll(perk => types.Contains(perk.perktype));

    void AddGroups(List<Perk> player, List<Perk> rebel, List<Perk> map)
    {
        // Sorting creates a new list, so the campaign's own list keeps its order. Higher values of
        // PerkType come first, and perks of the same type stay in their given order.
        ListBuffItem.AddSection(enabledPerks, [.. player.OrderByDescending(perk => perk.perktype)]);
        ListBuffItem.AddSection(enabledPerks, rebel);
        ListBuffItem.AddSection(enabledPerks, map);
    }
}
