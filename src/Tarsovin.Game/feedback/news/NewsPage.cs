/*
 * Keeps the entries as plain data and lets the recycling list ask for rows through the IListSource
 * methods. An entry added while the window is closed only joins the data; the rows are rebuilt
 * when the window is about to show, or at once if it is open. Serialize writes the whole list or
 * replaces it.
 */
namespace vantor.ui;

/// <summary>The window that lists all the news of a game, newest first.</summary>
public partial class NewsPage : Window, IListSource, Serializable
{
    public readonly RecyclingList scroller;
    public readonly Node nothingToShowText;

    /// <summary>In order of arrival. It is never shortened.</summary>
    public readonly List<NewsEntry> news = [];

    public void Add(NewsEntry entry)
    {
        news.Add(entry);
        if (IsOpen())
            ShowNewest();
    }

    public override bool CanOpen() => gameView.world.tutorial.CanUse(Tutorial.UIFeature.NewsButton);

    public void LoadDummyNews()
    {
        foreach (var sample in NewsEntry.Samples())
            Add(sample);
    }

    public int GetNumberOfCells() => news.Count;

    public float GetCellViewSize(int dataIndex) => ListNewsItem.Height;

    public SceneObject GetCellView(RecyclingList list, int dataIndex)
    {
        // Row 0 is the newest: with 5 entries, dataIndex 0 reads news[4] and dataIndex 4 reads
        // news[0].
        var entry = news[news.Count - 1 - dataIndex];
        var date = gameView.world.simulator.GetDate(entry.gameturn);
        var cell = list.Take(() => new ListNewsItem());
        cell.InitWithNews(entry, date.year, date.month, date.day);
        return cell;
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        int count = context.SerializeCount(news.Count);
        if (phase == Phase.Saving)
        {
            // Loading reads title, priority and turn in this same order, so a change here needs
            // the same change there.
            foreach (var entry in news)
                context.Write(entry.title).Write((int)entry.priority).Write(entry.gameturn);
            return;
        }

        // With some governors, setting up the game has posted the opening news again.
        gameView.newsTicker.Clear();
        news.Clear();
        for (int i = 0; i < count; i++)
            news.Add(new NewsEntry(context.ReadString(), (NewsEntry.Priority)context.ReadInt(), context.ReadInt()));
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        scroller.Source = this;
        fader.OnWillShow += _ => ShowNewest();
    }

    void ShowNewest()
    {
        scroller.Reload();
        nothingToShowText.Active = news.Count == 0;
    }
}
