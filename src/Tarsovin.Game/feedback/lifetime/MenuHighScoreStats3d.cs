/*
 * Supplies a recycling list with rows from one of several statistics lists, chosen by
 * currentDisplayMode. Enabling the component builds the statistics, makes it the list's source and
 * reloads the list, which then gets the row count, row sizes and row views from here. The Show
 * methods change the mode and reload. Row layout depends on columnCount and valueOffset, which
 * hold what RefreshOffsets last computed, so they must be refreshed before the reload when the
 * width changes.
 */
namespace vantor.game;

/// <summary>The player's lifetime statistics as a list: for all games, for each map, or for campaigns.</summary>
public partial class MenuHighScoreStats3d : Component, IListSource
{
    public enum DisplayMode
    {
        All,
        Map,
        Campaign,
    }

    public DisplayMode currentDisplayMode;
    public readonly List<StatBundle> mainStats = [];
    public readonly List<StatBundle> campaignStats = [];
    public readonly List<StatBundle> mapStats = [];
    public readonly Dictionary<DisplayMode, List<StatBundle>> statDictionary = [];
    public readonly PerkIconProcessor iconProcessor = new();
    public int columnCount;

    /// <summary>The width that remains when the columns are laid out. It is added to the rows' titles.</summary>
    public float valueOffset;

    Language? localizedLanguage;
    bool generated;

    readonly SpriteGenerator spriteGenerator = new();

    float ColumnPitch => ListStatItem.CellSize.X + listStatItem.grid.Gap;

    /// <summary>
    /// The list's width without the part of a row that lies outside its grid space, less one gap,
    /// rounded down to a whole number.
    /// </summary>
    float RoomForColumns =>
        MathF.Floor(
            listRect.Size.X - (listStatItem.rect.Size.X - listStatItem.gridSpace.Size.X) - listStatItem.grid.Gap
        );

    public void ShowMain() => Show(DisplayMode.All);

    public void ShowMap() => Show(DisplayMode.Map);

    public void ShowCampaign() => Show(DisplayMode.Campaign);

    /// <summary>
    /// With room for 430 and a pitch of 100, this gives 4 columns, and GetValueIndent gives the
    /// remaining 30 to the title. A list narrower than one pitch still gets 1 column.
    /// </summary>
    public int GetColumnCount() => Math.Max(1, Maths.FloorToInt(RoomForColumns / ColumnPitch));

    public float GetValueIndent() => RoomForColumns % ColumnPitch;

    public void RefreshOffsets() => (columnCount, valueOffset) = (GetColumnCount(), GetValueIndent());

    public int GetNumberOfCells() =>
        Rows("Display Mode hasn't been accounted for. Cannot get number of cells")?.Count ?? 0;

    /// <summary>
    /// The fallback to 0 covers only a mode without a list. The index must be within the current
    /// list, or the lookup throws.
    /// </summary>
    public float GetCellViewSize(int dataIndex) =>
        Rows("Display Mode hasn't been accounted for. Cannot get cell size")?[dataIndex].GetCellViewSize() ?? 0;

    public SceneObject GetCellView(RecyclingList list, int dataIndex)
    {
        // A mode without a list still yields a view: an empty widget, after the error is logged.
        if (Rows("No stat item was created")?[dataIndex] is not { } bundle)
            return list.Take(() => new Widget());

        var row =
            bundle is MapStatBundle
                ? list.Take(() => new ListStatItemMap(), "expandable_map")
                : list.Take(() => new ListStatItem(), "simple_row");
        // Set on each call, because a recycled row can still have the columns and title width of
        // an earlier layout.
        row.grid.Columns = columnCount;
        row.statTitle.Width = ListStatItem.TitleWidth + valueOffset;
        row.InitWith(bundle, tooltipParent, spriteGenerator, showDivider: dataIndex != 0);

        // InitWith must come first: Expand and Close store the state in the map that the row is bound to.
        if (row is ListStatItemMap mapRow && bundle is MapStatBundle map)
        {
            mapRow.onExpand = (expanded, manual) => OnExpand(map, expanded, manual);
            if (map.expanded)
                mapRow.Expand();
            else
                mapRow.Close();
        }
        return row;
    }

    protected override void WhenCreated() => localizedLanguage = Locale.CurrentLanguage;

    protected override void WhenEnabled()
    {
        InitStats();
        list.Source = this;
        // Logged for every update but the first, even if the language is still the same.
        if (localizedLanguage != Locale.CurrentLanguage || generated)
            Log.Info("The language was changed. Rows are force updating.");
        localizedLanguage = Locale.CurrentLanguage;
        list.Reload();
        generated = true;
    }

    List<StatBundle>? Rows(string errorIfNone)
    {
        if (!statDictionary.TryGetValue(currentDisplayMode, out var rows))
            Log.Error(errorIfNone);
        return rows;
    }

    void Show(DisplayMode mode)
    {
        currentDisplayMode = mode;
        list.Clear();
        list.Reload();
    }

    /// <summary>
    /// Keeps at most one map expanded by clearing the flag of the others. This must precede the
    /// reload, because GetCellView reads the flag to choose between Expand and Close. An expansion
    /// that is not manual changes the flags without reloading.
    /// </summary>
    void OnExpand(MapStatBundle toggled, bool expanded, bool manual)
    {
        foreach (var other in mapStats.OfType<MapStatBundle>().Where(it => it != toggled))
            other.expanded = false;
        if (manual || !expanded)
            list.Reload(list.Fraction);
    }
}
