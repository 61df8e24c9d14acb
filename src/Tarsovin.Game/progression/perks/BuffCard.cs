namespace vantor.ui;

/// <summary>
/// Lists the perks in force, on the overview page of the initiatives window. Ordinary games have none.
/// </summary>
public class BuffCard : Component, IListSource
{
    static float RowHeight => Theme.Sized(88, 136);

    public readonly CommandWindow commandWindow;
    public readonly RecyclingList list;
    public readonly Label title;
    public bool isOn = true;

    readonly PerkIconProcessor iconProcessor = new();

    // In both lists a null is a header.
    readonly List<Perk?> enabledPerks = [];
    readonly List<Staff?> enabledStaff = [];
    int playerHeaderIndex = -1;
    int rebelHeaderIndex = -1;

    public BuffCard(CommandWindow commandWindow)
    {
        this.commandWindow = commandWindow;
        Theme.Card(title = Theme.Subheading("Tactics and Features"), list = Theme.List().Grow()).With(this);
        list.Source = this;
    }

    LaunchData Launch => commandWindow.world.launchdata;

    public bool ShouldShowPerks() => Launch.isChallengeCampaign || (Launch.isScenario && Launch.perks.Count > 0);

    public void SetState(bool active)
    {
        if (!ShouldShowPerks())
            return;
        Node.Active = active;
        if (active)
            ReloadList();
    }

    public void ToggleList()
    {
        if (!ShouldShowPerks())
            return;
        SetState(isOn = !isOn);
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
        enabledPerks.AddRange(Launch.perks);
        if (Launch.staff.NumItems > 0)
            enabledStaff.AddRange([null, .. Staff.All.Where(adviser => Launch.staff.Contains(adviser))]);
    }

    public int GetNumberOfCells() => enabledPerks.Count + enabledStaff.Count;

    public float GetCellViewSize(int dataIndex) => RowHeight;

    public SceneObject GetCellView(RecyclingList view, int dataIndex)
    {
        var row = view.Take(() => new ListBuffItem());
        bool isEven = dataIndex % 2 == 0;
        if (dataIndex < enabledPerks.Count)
            row.InitWith(iconProcessor, enabledPerks[dataIndex], KindOfPerkRow(dataIndex), isEven);
        else if (enabledStaff[dataIndex - enabledPerks.Count] is var adviser)
            row.InitWith(adviser, adviser == null ? ListBuffItem.Type.StaffHeader : ListBuffItem.Type.Staff, isEven);
        return row;
    }

    protected override void WhenStarted()
    {
        Node.Active = ShouldShowPerks();
        RefreshPerks();
        ReloadList();
    }

    ListBuffItem.Type KindOfPerkRow(int index) =>
        enabledPerks[index] != null ? ListBuffItem.Type.Buff
        : index == playerHeaderIndex ? ListBuffItem.Type.PlayerHeader
        : index == rebelHeaderIndex ? ListBuffItem.Type.RebelHeader
        : ListBuffItem.Type.MapHeader;

    List<Perk> OfType(params PerkType[] types) => Launch.perks.FindAll(perk => types.Contains(perk.perktype));

    void AddGroups(List<Perk> player, List<Perk> rebel, List<Perk> map)
    {
        playerHeaderIndex = AddGroup([.. player.OrderByDescending(perk => perk.perktype)]);
        rebelHeaderIndex = AddGroup(rebel);
        AddGroup(map);
    }

    /// <summary>Answers the row of the group's header, or -1 for an empty group.</summary>
    int AddGroup(List<Perk> group)
    {
        if (group.Count == 0)
            return -1;
        enabledPerks.AddRange([null, .. group]);
        return enabledPerks.Count - group.Count - 1;
    }
}
