/*
 * Shows one statistic as a row with a title and either a text value or a grid of cells. InitWith
 * chooses the form from the bundle's type, sets the heights and calls FillGrid, which creates
 * cells to suit the bundle's class. A row can be given one bundle after another; the bound field
 * remembers the last one, so the cells are rebuilt only when the bundle changes.
 */
namespace vantor.ui;

/// <summary>A row of the lifetime statistics: a title, and a value or a grid of pictures.</summary>
public class ListStatItem : Component
{
    public const float Height = 56;
    public const float TitleWidth = 360;

    public static readonly Vector2 CellSize = new(96);

    public readonly Widget rect;
    public readonly Label statTitle = Theme.Text().AlignMiddle().Size(TitleWidth, Height).Pad(0, 0, 16, 0);
    public readonly Label statValue = Theme.Subheading().AlignRight().AlignMiddle().Height(Height);
    /// <summary>
    /// Starts with one column. Whoever creates the row sets the real number, as ListStatItemMap
    /// does for its inner rows.
    /// </summary>
    public readonly Widget grid = Grid(1).Gap(0);
    public readonly Widget gridSpace;
    public readonly Widget gridParent;
    public readonly Widget divider = Theme.Divider().Anchor(Anchor.TopEdge, 0, -4);

    /// <summary>
    /// The data that the row shows. Compared by reference, because rows of different lists can have the same title.
    /// </summary>
    protected StatBundle? bound;

    /// <summary>
    /// Kept for the InitGridWith methods, which hand it to every cell; InitWith must therefore set
    /// it before FillGrid runs.
    /// </summary>
    Widget? tooltipArea;

    public ListStatItem()
    {
        gridParent = Stack(grid).Fill();
        // The value and the grid share one space, since a row uses one or the other.
        gridSpace = new Widget(gridParent, statValue.Anchor(Anchor.TopEdge)).Grow();
        rect = Row(divider, Column(statTitle), gridSpace)
            .Named("ListStatItem")
            .Gap(0)
            .Pad(16, 0, 32, 0)
            .Height(Height)
            .With(this);
    }

    /// <param name="screenspace">The tooltips of the pictures stay inside this area.</param>
    public virtual void InitWith(StatBundle stat, Widget screenspace, SpriteGenerator spriteGen, bool showDivider)
    {
        statTitle.Text = Locale.Text(stat.statTitle);
        statValue.Text = stat.value;
        tooltipArea = screenspace;
        gridParent.Active = stat.bundleType != StatBundle.Type.Standard;
        divider.Active = showDivider;
        grid.Active = stat.bundleType is not (StatBundle.Type.Standard or StatBundle.Type.Map);
        rect.Height = stat.GetCellViewSize();
        // In a grid row the labels are one cell high, 96, so the title stays level with the first
        // line of cells however many lines follow. In a plain row they fill the row's whole
        // height.
        if (stat.bundleType != StatBundle.Type.Map)
            statTitle.Height = statValue.Height = grid.Active ? CellSize.Y : rect.Height;
        // Showing the same bundle again keeps its cells, so a change inside a bundle does not
        // appear in the grid. A plain row leaves old cells in place but hidden, and the next grid
        // bundle replaces them.
        if (grid.Active && stat != bound)
            FillGrid(stat);
        // Set last, because the test above needs the previous bundle.
        bound = stat;
    }

    public void ClearGridEntries() => grid.DestroyChildren();

    public void InitGridWithGovs(GovernorStatBundle stat)
    {
        foreach (var governor in stat.governors)
            AddCell<ImageStatElementGov>().Init(governor, stat.isCampaign, stat.launcher, tooltipArea);
    }

    public void InitGridWithStaff(StaffStatBundle stat)
    {
        foreach (var adviser in stat.staff)
        {
            // A locked adviser is skipped unless the bundle asks for locked ones; then the cell is
            // shown dimmed.
            bool isAvailable = UnlockManager.IsAvailable(adviser.unlockable);
            if (isAvailable || stat.showLocked)
                AddCell<ImageStatElementStaff>().Init(adviser, locked: !isAvailable, tooltipArea);
        }
    }

    public void InitGridWithPerk(PerkStatBundle stat)
    {
        foreach (var perk in stat.perks)
            AddCell<ImageStatElementPerk>().Init(perk, tooltipArea, stat.iconProcessor);
    }

    void FillGrid(StatBundle stat)
    {
        ClearGridEntries();
        // The bundle's class decides here, not its bundleType. A class without a case leaves the
        // grid empty.
        switch (stat)
        {
            case GovernorStatBundle governors:
                InitGridWithGovs(governors);
                break;
            case StaffStatBundle staff:
                InitGridWithStaff(staff);
                break;
            case PerkStatBundle perks:
                InitGridWithPerk(perks);
                break;
        }
    }

    /// <summary>
    /// Puts the cell into the grid before the caller runs Init on it, so cells appear in the order
    /// of the bundle's list.
    /// </summary>
    T AddCell<T>()
        where T : ImageStatElement, new()
    {
        var cell = new T();
        grid.Add(cell.Node);
        return cell;
    }
}
