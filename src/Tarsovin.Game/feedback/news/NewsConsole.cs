namespace vantor.ui;

/// <summary>
/// The news ticker. It scrolls one item at a time, first those with the highest <see cref="NewsEntry.Priority"/>, and
/// drops those that have waited too long.
/// </summary>
public partial class NewsConsole : CenterConsole
{
    const int StaleAfterTurns = 18;
    const int ShortQueue = 4;

    public readonly Label text;
    public readonly Widget mask;

    /// <summary>In canvas units per second.</summary>
    public float speed = 137.5f;

    /// <summary>A factor for <see cref="speed"/> at the game speeds Fast and Faster.</summary>
    public float speedMultiplier = 2;
    public int maxmessages = 100;

    /// <summary>Sorted by priority, the highest first, and then by time of arrival.</summary>
    public readonly LinkedList<NewsEntry> newsList = [];
    public NewsEntry? current;

    bool textChange;
    Color textColor;
    ButtonEvents? buttonEvents;

    public Widget texttransform => text;

    /// <summary>
    /// Whether there is an item to look at. While the clock is stopped the ticker stands still, so an item only counts
    /// if its middle is in view.
    /// </summary>
    public bool HasVisibleNews =>
        current != null
        && (FoundationSimulator.realTime > 0 || !textChange && MathF.Abs(text.Position.X) < mask.Size.X / 2);

    bool AcceptsKey => Node.IsLive && world.nexus != null;

    public void Add(NewsEntry entry)
    {
        DropFrontHalf();
        DropOldestLow();

        var before = newsList.Last;
        while (before != null && before.Value.priority < entry.priority)
            before = before.Previous;
        if (before == null)
            newsList.AddFirst(entry);
        else
            newsList.AddAfter(before, entry);

        if (current == null)
            LoadNext();
    }

    public void Clear()
    {
        newsList.Clear();
        LoadNext();
    }

    /// <summary>
    /// Shows the current item. Items are usually posted already translated; the text is translated again for those that
    /// were posted in English.
    /// </summary>
    public void Write()
    {
        text.Text = Locale.Text(current?.title ?? "");
        text.Width = MathF.Ceiling(text.Measure(text.Text).X) + 1;
    }

    public override void OnClick()
    {
        if (gameView.newsPage.IsOpen())
            gameView.newsPage.CloseWithSound();
        else
            gameView.newsPage.OpenWithSound();
    }

    public void MultiplayerMode() { }

    public void LoadDummyNews()
    {
        foreach (var sample in NewsEntry.Samples())
            Add(sample);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (!text.Pivot.IsNear(new(0.5f)))
        {
            Log.Debug("Fixing up pivot for text in NewsMarquee");
            text.Pivot = new(0.5f);
        }

        buttonEvents = gameView.buttonEvents;
        buttonEvents.RegisterKeyDown(ButtonEvent.open_news, OpenByKey);
        buttonEvents.RegisterKeyDown(ButtonEvent.open_news, CloseByKey);
    }

    protected override void WhenDestroyed()
    {
        buttonEvents?.Remove(OpenByKey);
        buttonEvents?.Remove(CloseByKey);
        base.WhenDestroyed();
    }

    protected override void EachFrame()
    {
        if (current == null)
            return;

        // Both are centred, so at this distance the label is just outside the mask.
        float outOfSight = (mask.Size.X + text.Size.X) / 2;
        if (textChange)
        {
            textChange = false;
            text.Pivot = new(0.5f);
            text.Position = text.Position.WithX(outOfSight * Label.ReadingDirection);
            text.Color = textColor;
        }

        float step = FoundationSimulator.realTime * speed;
        if (world.simulator.IsSpeed(Simulator.GameSpeed.Fast) || world.simulator.IsSpeed(Simulator.GameSpeed.Faster))
            step *= speedMultiplier;

        float x = text.Position.X * Label.ReadingDirection - step;
        if (x < -outOfSight)
            LoadNext();
        else
            text.Position = text.Position.WithX(x * Label.ReadingDirection);
    }

    /// <summary>
    /// Drops the items that would come next. They are not always the oldest, although the warning says so.
    /// </summary>
    void DropFrontHalf()
    {
        if (newsList.Count <= maxmessages)
            return;
        Log.Warning("More than {0} news message in list. Deleted the {1} oldest.", maxmessages, maxmessages / 2);
        while (newsList.Count > maxmessages / 2)
            newsList.RemoveFirst();
    }

    void DropOldestLow()
    {
        if (newsList.Count <= ShortQueue || newsList.Last is not { Value.priority: NewsEntry.Priority.Low } oldest)
            return;
        while (oldest.Previous is { Value.priority: NewsEntry.Priority.Low } earlier)
            oldest = earlier;
        newsList.Remove(oldest);
    }

    void LoadNext()
    {
        textChange = true;
        while (newsList.First is { } head && Simulator.gameturn - head.Value.gameturn > StaleAfterTurns)
            newsList.RemoveFirst();

        current = newsList.First?.Value;
        if (current == null)
        {
            text.Text = "";
            return;
        }

        newsList.RemoveFirst();
        Write();
        text.Color = Color.Clear; // Until the next frame places it outside the mask.
    }

    bool OpenByKey(ButtonEvents.Key key)
    {
        // The page would open behind the other window.
        if (!AcceptsKey || gameView.HasOpenWindows())
            return false;
        gameView.newsPage.OpenWithSound();
        return true;
    }

    bool CloseByKey(ButtonEvents.Key key)
    {
        if (!AcceptsKey || !gameView.newsPage.IsOpen())
            return false;
        gameView.newsPage.CloseWithSound();
        return true;
    }
}
