namespace vantor.engine;

/// <summary>Loads the items of an <see cref="InfiniteScroller"/>, and creates their rows.</summary>
public interface IInfiniteScrollerDelegate
{
    /// <summary>The number of items that have been loaded.</summary>
    int GetTotalScrollerItems();

    /// <summary>The height of a row.</summary>
    float GetItemSize();

    /// <summary>Creates the row for an item. Get a view from <paramref name="generate"/> and fill it in.</summary>
    SceneObject GetItem(int dataIndex, InfiniteScroller.GenerateItemFromPrefab generate);

    /// <summary>
    /// Loads more items, immediately or in the background. Then calls the callback on the main thread with their
    /// number.
    /// </summary>
    void OnRequestItems(int maxExpectedItems, InfiniteScroller.OnItemsLoadedCallback callback);
}

/// <summary>
/// A list that loads more items when the player scrolls to its end. Until all items are loaded, its last row is a
/// <see cref="InfiniteScrollerLoadingItem"/>.
/// </summary>
public class InfiniteScroller : Component, IListSource
{
    public readonly RecyclingList scroller;
    public int itemsPerLoad = 10;
    public bool moreItemsAvailable = true;
    public IInfiniteScrollerDelegate? Delegate;

    /// <summary>Attaches itself to the list, or to a new one.</summary>
    public InfiniteScroller(RecyclingList? scroller = null) => this.scroller = (scroller ?? Theme.List()).With(this);

    public delegate void OnItemsLoadedCallback(int numItemsLoaded);

    /// <summary>
    /// Returns a row that is no longer visible, if the same function created it; otherwise calls the function to create
    /// one.
    /// </summary>
    public delegate SceneObject GenerateItemFromPrefab(Func<SceneObject> make);

    int ItemCount => Delegate?.GetTotalScrollerItems() ?? 0;

    /// <summary>Scrolls to the top, and assumes that there are more items.</summary>
    public void Refresh()
    {
        moreItemsAvailable = true;
        scroller.Reload();
    }

    /// <summary>If fewer items were loaded than requested, there are no more.</summary>
    public void OnItemsLoaded(int numItemsLoaded)
    {
        if (IsGone)
            return;
        moreItemsAvailable = numItemsLoaded >= itemsPerLoad;
        scroller.Reload(fraction: null);
    }

    public SceneObject? GetCellViewAt(int dataIndex) => scroller.ViewAt(dataIndex);

    public int GetNumberOfCells() => ItemCount + moreItemsAvailable.ToInt();

    public float GetCellViewSize(int dataIndex) =>
        Delegate == null || IsLoadingRow(dataIndex) ? InfiniteScrollerLoadingItem.Height : Delegate.GetItemSize();

    public SceneObject GetCellView(RecyclingList list, int dataIndex) =>
        Delegate == null || IsLoadingRow(dataIndex)
            ? list.Take(() => new InfiniteScrollerLoadingItem())
            : Delegate.GetItem(dataIndex, make => list.Take(make, kind: make.Method.Name));

    protected override void WhenCreated()
    {
        scroller.Source = this;
        scroller.CellShown += (dataIndex, _) =>
        {
            if (IsLoadingRow(dataIndex))
                Delegate?.OnRequestItems(itemsPerLoad, OnItemsLoaded);
        };
    }

    bool IsLoadingRow(int dataIndex) => moreItemsAvailable && dataIndex == ItemCount;
}

/// <summary>The last row of an <see cref="InfiniteScroller"/> while there are more items to load.</summary>
public class InfiniteScrollerLoadingItem : Component
{
    public const float Height = 96;

    public readonly SpinningWheel loadingWheel = new();

    public InfiniteScrollerLoadingItem() => Row(loadingWheel).Centered().With(this);

    protected override void WhenCreated() => loadingWheel.Show();
}
