/*
 * Shows a map's best difficulty in a heading and its detailed statistics in rows below when
 * expanded. InitWith fills both headings and builds the inner rows through BuildRows. Expand,
 * Close and Toggle change the expanded flag and then call Refresh, which copies it to the bundle,
 * swaps the two versions and sets the height. Only Toggle stores the measured height in the bundle
 * and notifies onExpand.
 */
namespace vantor.ui;

/// <summary>A map in the lifetime statistics. It can be expanded to show more rows.</summary>
public partial class ListStatItemMap : ListStatItem
{
    public delegate void OnExpand(bool expanded, bool manual);

    public bool expanded;
    public MapStatBundle? stat;
    public OnExpand? onExpand;

    public bool isExpanded => expanded;

    /// <summary>
    /// Replaces the base version without calling it, since a map has no value or grid of its own.
    /// It leaves the expanded flag and the row's height as they are.
    /// </summary>
    public override void InitWith(StatBundle stat, Widget screenspace, SpriteGenerator spriteGen, bool showDivider)
    {
        statTitle.Text = expandedTitleText.Text = Locale.Text(stat.statTitle);
        if (stat is MapStatBundle { bundleType: StatBundle.Type.Map } map)
        {
            for (int i = 0; i < shields.Length; i++)
            {
                // Every shield up to the best difficulty is lit: a best of 1 lights numbers 0 and
                // 1, and -1 lights none.
                string state = map.map.highestCompletedDifficulty < i ? "off" : "on";
                shields[i].SwitchState(state);
                shieldsExpanded[i].SwitchState(state);
            }
            backgroundImage.Picture = expandedBackgroundImage.Picture = spriteGen.GetSprite(
                map.map.preview_image_computer
            );
            // The inner rows are rebuilt only for another map. The test has to come before bound
            // is overwritten below.
            if (map != bound)
                BuildRows(map, screenspace, spriteGen);
            this.stat = map;
        }
        bound = stat;
    }

    public void Expand()
    {
        expanded = true;
        Refresh();
    }

    public void Close()
    {
        expanded = false;
        Refresh();
    }

    public void Toggle()
    {
        // Refresh comes before measuring, so the expanded part is active by then. The height is
        // stored before onExpand runs, so a listener finds it in the bundle.
        expanded = !expanded;
        Refresh();
        if (expanded)
            stat?.CacheExpandedHeight(statRowParent.PreferredHeight(rect.Size.X));
        onExpand?.Invoke(expanded, manual: true);
    }

    public void Refresh()
    {
        stat?.expanded = expanded;
        expandedParent.Active = expanded;
        closedParent.Active = !expanded;
        // The preferred height already includes the heading through the top padding, so
        // ClosedHeight is not added. It depends on the row's current width.
        rect.Height = expanded ? statRowParent.PreferredHeight(rect.Size.X) : ClosedHeight;
    }

    void BuildRows(MapStatBundle map, Widget screenspace, SpriteGenerator spriteGen)
    {
        statRowParent.DestroyChildren();
        // Index runs before the filter, so i is the position in the map's full list, and only
        // position 0 goes without a divider. Nested map bundles are left out.
        foreach (var (i, inner) in map.statBundles.Index().Where(it => it.Item.bundleType != StatBundle.Type.Map))
        {
            var row = new ListStatItem();
            // The column count is copied from this row's own unused grid, so it must be set there
            // before InitWith builds the rows.
            row.grid.Columns = grid.Columns;
            statRowParent.Add(row.rect);
            row.InitWith(inner, screenspace, spriteGen, showDivider: i != 0);
        }
    }
}
