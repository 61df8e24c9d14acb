/*
 * Lists the achievements that do not belong to multiplayer, split by whether the player has
 * completed them. Each time the page appears, it sorts them into two lists and updates the tally;
 * the tabs then only switch which list is shown. The list control asks this page for its rows, and
 * both the count and the rows come from Shown, so completed must be set before a reload.
 */
namespace vantor.menu;

/// <summary>The single-player achievements, with one tab for the completed ones and one for the others.</summary>
public class MenuAchievements : MenuScreen2d, IListSource
{
    public readonly RecyclingList list = Theme.List();
    public readonly Widget nothingToShowText = Theme
        .EmptyState(MaterialIconKind.TrophyOutline, "Nothing to show here yet.")
        .Fill();
    public List<Achievement> unlockedAchievements = [];
    public List<Achievement> lockedAchievements = [];
    /// <summary>
    /// Keeps its value between visits, so the page reopens on the last tab.
    /// </summary>
    public bool completed = true;

    readonly Label tally = Theme.Figure().Muted();

    public MenuAchievements(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            Row(Theme.Title("Achievements").Grow(), tally),
            Theme.Panel(list.Grow(), nothingToShowText),
            DoZOR2d.PlatformButton(PlatformViews.Achievements, GoGameCenterAchievements),
            Theme.Segments(OnTab, "Completed", "Incomplete").Height(Theme.ThumbHeight).MinWidth(720)
        );

    List<Achievement> Shown => completed ? unlockedAchievements : lockedAchievements;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // A lookup gives an empty sequence for a missing key, so a player with nothing completed
        // gets an empty list. With 12 completed and 30 others the tally reads 12 of 42.
        var byState = Achievement
            .GetAll()
            .Where(achievement => !achievement.multiplayer)
            .ToLookup(achievement => settings.progress.completedAchievements.Contains(achievement.ordinalValue));
        (unlockedAchievements, lockedAchievements) = ([.. byState[true]], [.. byState[false]]);
        tally.Text = Locale.Text("{0} of {1}", unlockedAchievements.Count, byState.Sum(group => group.Count()));
        Show(completed);
    }

    public void OnComplete() => Show(completed: true);

    public void OnIncomplete() => Show(completed: false);

    public void GoGameCenterAchievements() => mainMenu.ShowPlatformView(PlatformViews.Achievements);

    public int GetNumberOfCells() => Shown.Count;

    public float GetCellViewSize(int dataIndex) => ListAchievementItem.RowHeight;

    public SceneObject GetCellView(RecyclingList list, int dataIndex)
    {
        var row = list.Take(() => new ListAchievementItem());
        // Take may hand back a row used before, so InitWith sets its text, cup and shade each
        // time.
        row.InitWith(Shown[dataIndex], completed, on: dataIndex % 2 == 0);
        return row;
    }

    void OnTab(int tab)
    {
        if (tab == 0)
            OnComplete();
        else
            OnIncomplete();
    }

    void Show(bool completed)
    {
        this.completed = completed;
        list.Source = this;
        list.Reload();
        nothingToShowText.Active = Shown.Count == 0;
    }
}
