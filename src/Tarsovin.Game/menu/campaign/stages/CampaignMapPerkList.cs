/*
 * Shows a stage's perks in a recycling list that has this component as its source: UpdateGauntlet
 * stores the perks and the menu, and the reloaded list gets its rows through the IListSource
 * methods.
 */
namespace vantor.menu;

/// <summary>The features of a campaign's stage. The list is as high as its content and does not scroll.</summary>
public class CampaignMapPerkList : Component, IListSource
{
    public readonly RecyclingList list = Theme.List().Gap(4);
    public List<Perk> enabledPerks = [];
    public DoZOR? mainMenu;

    public CampaignMapPerkList()
    {
        Column(Theme.Subheading("Map Features").Color(Tone.Accent), list).Gap(8).With(this);
        list.Source = this;
    }

    public void UpdateGauntlet(Gauntlet gauntlet, DoZOR mainMenu)
    {
        (enabledPerks, this.mainMenu) = (gauntlet.perks, mainMenu);
        // Each row counts with one gap, the last one too, so a stage without perks gives a height
        // of 0.
        list.Height = enabledPerks.Count * (ListPerkItem.RowHeight + list.Gap);
        list.Reload();
    }

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    public int GetNumberOfCells() => enabledPerks.Count;

    public float GetCellViewSize(int dataIndex) => ListPerkItem.RowHeight;

    public SceneObject GetCellView(RecyclingList view, int dataIndex)
    {
        var row = view.Take(() => new ListPerkItem());
        // Without a perk at this index or an active campaign, the row is returned without being
        // filled. Rows 0, 2 and 4 pass true for on, the odd ones false.
        if (enabledPerks.ElementAtOrDefault(dataIndex) is { } perk && mainMenu?.activeCampaign is { } campaign)
            row.InitWith(campaign.iconProcessor, perk, perk.IsMajor(), on: dataIndex % 2 == 0);
        return row;
    }
}
