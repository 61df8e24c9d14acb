/*
 * Shows the achievements in a recycling list with two to a row. WhenEnabled takes a snapshot of
 * the player's progress, sorts it, and makes this panel the list's source. The list then asks the
 * panel for the number of rows, their height and their content, all of which rest on that
 * snapshot.
 */
namespace vantor.menu;

/// <summary>Lists all achievements, including those of matches. Completed ones come first.</summary>
public class AchievementPanel : Component, IListSource
{
    const int PerRow = 2;
    const float RowHeight = 96;

    public readonly RecyclingList list = Theme.List();
    public readonly Label tally = Theme.Figure().Muted();

    List<(Achievement Achievement, bool IsDone)> entries = [];

    public AchievementPanel() => Column(tally, list.Grow()).Named("Achievements").Gap(16).Grow().With(this);

    /// <summary>
    /// Rounds up so that an odd last entry still gets a row: 5 entries give (5 + 1) / 2 = 3 rows,
    /// and none give 0.
    /// </summary>
    public int GetNumberOfCells() => (entries.Count + PerRow - 1) / PerRow;

    public float GetCellViewSize(int dataIndex) => RowHeight;

    public SceneObject GetCellView(RecyclingList list, int dataIndex)
    {
        var row = list.Take(() => new PairOfAchievements());
        foreach (var (column, item) in row.items.Index())
        {
            int index = dataIndex * PerRow + column;
            // Shades the items like a chessboard: row 0 shades its left item, row 1 its right one.
            bool isShaded = (dataIndex + column) % 2 == 0;
            // Set in both directions because a row can be reused. With 5 entries, row 2 asks for
            // indices 4 and 5, and the second item is hidden.
            item.Active = index < entries.Count;
            if (item.Active)
                item.InitWith(entries[index].Achievement, entries[index].IsDone, on: isShaded);
        }
        return row;
    }

    protected override void WhenEnabled()
    {
        var done = App.sharedSettings.progress.completedAchievements;
        // The sort is stable, so within the completed and the open ones the order of GetAll is
        // kept.
        entries =
        [
            .. Achievement
                .GetAll()
                .Select(it => (Achievement: it, IsDone: done.Contains(it.ordinalValue)))
                .OrderByDescending(it => it.IsDone),
        ];
        tally.Text = Locale.Text("{0} of {1}", entries.Count(it => it.IsDone), entries.Count);
        list.Source = this;
        list.Reload();
    }

    sealed class PairOfAchievements : Widget
    {
        public readonly ListAchievementItem[] items = [new(), new()];

        public PairOfAchievements() => this.AsRow().Gap(8).Containing([.. items.Select(item => item.Grow())]);
    }
}
