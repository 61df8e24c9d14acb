/*
 * Toggle opens or closes the card, and each opening rebuilds both lists from the selected
 * challenge. The recycling list then uses this object as its source: it asks for the number of
 * cells and has a row filled for each index from the two lists together.
 */
namespace vantor.menu;

/// <summary>
/// Lists the perks and advisers of the chosen challenge with their descriptions. It covers the touch menu's overview.
/// </summary>
public class ChallengeOverviewPerkCard2d : Component, IListSource
{
    public readonly RecyclingList list = Theme.List().Gap(4).Grow();
    public readonly DoZOR doZor;

    // In both lists, a null stands for a header.
    public readonly List<Perk?> enabledPerks = [];
    public readonly List<Staff?> enabledStaff = [];

    PerkIconProcessor iconProcessor = new();

    public ChallengeOverviewPerkCard2d(DoZOR doZor)
    {
        this.doZor = doZor;
        Theme
            .Canvas(Theme.Order.Popup, Theme.Window("Tactics and Features", Toggle, list))
            .With(new ClosesOnBack(OnBackButton))
            .Inactive()
            .With(this);
    }

    public void Toggle()
    {
        SoundController.Click();
        Node.Active = !Node.Active;
        if (Node.Active)
            InitialiseData();
    }

    /// <summary>
    /// Makes no sound and can be called when the card is already closed, where Toggle would open
    /// it.
    /// </summary>
    public void ForceClose() => Node.Active = false;

    public bool OnBackButton(ButtonEvents.Key key)
    {
        Toggle();
        return true;
    }

    public void InitialiseData()
    {
        // Without a selected challenge the lists keep their earlier contents.
        if (doZor.challengeManager.selectedChallengeLaunchData is not { challenge: { } challenge } launch)
            return;
        iconProcessor = challenge.iconProcessor;
        enabledPerks.Clear();
        // GroupBy keeps the order in which the headers first occur, so the sections follow the
        // descending sort by perktype.
        foreach (var section in launch.perks.OrderByDescending(perk => perk.perktype).GroupBy(ListBuffItem.HeaderOf))
            ListBuffItem.AddSection(enabledPerks, [.. section]);
        enabledStaff.Clear();
        // Filtering Staff.All puts the advisers in its order, not in that of the launch data.
        ListBuffItem.AddSection(enabledStaff, [.. Staff.All.Where(adviser => launch.staff.Contains(adviser))]);
        list.Source = this;
        list.Reload();
    }

    /// <summary>
    /// Headers are entries as well and take up a cell. With 7 perk entries and 3 staff entries,
    /// dataIndex runs from 0 to 9.
    /// </summary>
    public int GetNumberOfCells() => enabledPerks.Count + enabledStaff.Count;

    public float GetCellViewSize(int dataIndex) => 112;

    public SceneObject GetCellView(RecyclingList view, int dataIndex)
    {
        var row = view.Take(() => new ListBuffItem());
        // A recycled row can still hold another entry, so it is filled on every request.
        row.InitWith(iconProcessor, enabledPerks, enabledStaff, dataIndex);
        return row;
    }
}
