namespace vantor.ui;

public partial class ZoneOverview : IListSource
{
    public required RecyclingList scroller;

    /// <summary>Creates a row of the list. Its height is <see cref="projectRowHeight"/>.</summary>
    public required Func<ProjectRow> projectRow;
    public required float projectRowHeight;
    public List<Bundle> bundles = [];

    /// <summary>
    /// The data of one row: a finished project, a running one, or news. If it has a priority, the news is the local
    /// concern that reduces support in the zone.
    /// </summary>
    public class Bundle(ZoneController zone)
    {
        public readonly ZoneController zone = zone;
        public (int turn, ZoneAction action, bool completed, bool forced)? tupleaction;
        public LocalZoneAction? action;
        public NewsEntry? news;
        public ZoneActionPriority? priority;
    }

    /// <summary>
    /// Fills the list: first the concern, then the running projects and then the finished ones, each with the newest
    /// first.
    /// </summary>
    public virtual void PopulateProjects(ZoneController zone)
    {
        bool isUpdate = bundles is [var row, ..] && row.zone == zone;
        bundles = [];
        if (ConcernNewsCondition(zone))
            bundles.Add(
                new(zone)
                {
                    news = new NewsEntry(ConcernNewsText(zone), NewsEntry.Priority.High),
                    priority = zone.actions.active_priority,
                }
            );
        bundles.AddRange(
            Enumerable.Reverse(zone.actions.active).Select(running => new Bundle(zone) { action = running })
        );
        bundles.AddRange(
            Enumerable.Reverse(zone.actions.history).Select(done => new Bundle(zone) { tupleaction = done })
        );
        if (isUpdate)
            scroller.ReloadInPlace();
        else
            scroller.Reload();
    }

    public virtual int GetNumberOfCells() => bundles.Count;

    public virtual float GetCellViewSize(int dataIndex) => projectRowHeight;

    public virtual SceneObject GetCellView(RecyclingList list, int dataIndex)
    {
        var (row, launch) = (list.Take(projectRow), world.launchdata);
        switch (bundles[dataIndex])
        {
            case { action: { } running }:
                row.ConfigureWithAction(launch, running, running.state == LocalZoneAction.State.ForcedActive, -1);
                break;
            case { tupleaction: { } finished }:
                row.ConfigureWithAction(launch, finished, world);
                break;
            case { news: { } news, priority: { } concern }:
                row.ConfigureWithConcern(launch, news.title, concern.onIcon, world);
                break;
            case { news: { } news }:
                row.ConfigureWithNewsItem(launch, news, world);
                break;
        }
        return row;
    }
}
