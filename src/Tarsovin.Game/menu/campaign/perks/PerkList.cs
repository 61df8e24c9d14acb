/*
 * Supplies a recycling list with one row for each perk. The list asks this object, its Source, for
 * the number, height and content of the rows. Call UpdatePerks before NewPerk or NewPerkMega,
 * since these look the perk up in enabledPerks and store its index.
 */
namespace vantor.menu;

/// <summary>A scrolling list of perks. It can highlight the newest perk, and the newest major one.</summary>
public class PerkList : Component, IListSource
{
    public readonly RecyclingList list;
    public List<Perk> enabledPerks = [];
    public int newIndex = -1;
    public int newMegaIndex = -1;
    public PerkIconProcessor icon = new();

    public PerkList()
    {
        list = Theme.List().Gap(4).With(this);
        list.Source = this;
    }

    /// <summary>Changes the data only. Reload <see cref="list"/> to refresh the rows.</summary>
    public void UpdatePerks(List<Perk> perks, PerkIconProcessor processor) => (enabledPerks, icon) = (perks, processor);

    public void NewPerk(Perk perk) => Mark(perk, out newIndex);

    public void NewPerkMega(Perk perk) => Mark(perk, out newMegaIndex);

    public int GetNumberOfCells() => enabledPerks.Count;

    public float GetCellViewSize(int dataIndex) => ListPerkItem.RowHeight;

    public SceneObject GetCellView(RecyclingList view, int dataIndex)
    {
        var row = view.Take(() => new ListPerkItem());
        // An index outside the data returns the row unfilled. If newIndex and newMegaIndex are
        // equal, the row gets the mark for a new major perk.
        if (enabledPerks.ElementAtOrDefault(dataIndex) is { } perk)
            row.InitWith(
                icon,
                perk,
                mega: dataIndex == newIndex || dataIndex == newMegaIndex,
                on: dataIndex % 2 == 0,
                altMega: dataIndex == newMegaIndex
            );
        return row;
    }

    void Mark(Perk perk, out int index)
    {
        // A perk that is not in the list gives -1, which matches no row, and the list is not
        // reloaded.
        index = enabledPerks.IndexOf(perk);
        if (index >= 0)
            list.Reload();
    }
}
