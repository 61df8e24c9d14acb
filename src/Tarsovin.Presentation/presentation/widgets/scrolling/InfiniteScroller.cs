namespace vantor.engine;

/// <summary>The owner of an <see cref="InfiniteScroller"/>, which loads its items and makes their rows.</summary>
public interface IInfiniteScrollerDelegate
{
    /// <summary>How many items have been loaded so far.</summary>
    int GetTotalScrollerItems();

    /// <summary>The height of every item's row.</summary>
    float GetItemSize();

    /// <summary>The row of an item: a view from <paramref name="generate"/>, filled in.</summary>
    SceneObject GetItem(int dataIndex, InfiniteScroller.GenerateItemFromPrefab generate);

    /// <summary>Loads further items, at once or later, and then tells how many on the main thread.</summary>
    void OnRequestItems(int maxExpectedItems, InfiniteScroller.OnItemsLoadedCallback callback);
}

/// <summary>
/// A list that ends in a loading row while more may come, and asks for a page when that row comes into sight.
/// </summary>
public class InfiniteScroller : Component, IListSource
{
    public readonly RecyclingList scroller;
    public int itemsPerLoad = 10;
    public bool moreItemsAvailable = true;
    public IInfiniteScrollerDelegate? Delegate;

    /// <summary>Attaches itself to the list, or to a new one, and so can stand for it in a layout.</summary>
    public InfiniteScroller(RecyclingList? scroller = null) => this.scroller = (scroller ?? Theme.List()).With(this);

    public delegate void OnItemsLoadedCallback(int numItemsLoaded);

    /// <summary>Gives an idle row that this function made earlier, or else calls it for a new one.</summary>
    public delegate SceneObject GenerateItemFromPrefab(Func<SceneObject> make);

    int ItemCount => Delegate?.GetTotalScrollerItems() ?? 0;

    /// <summary>Starts again from the top, expecting more.</summary>
    public void Refresh()
    {
        moreItemsAvailable = true;
        scroller.Reload();
    }

    /// <summary>A short page is the last one.</summary>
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

/// <summary>The last row of an <see cref="InfiniteScroller"/> while more may come.</summary>
public class InfiniteScrollerLoadingItem : Component
{
    public const float Height = 96;

    public readonly SpinningWheel loadingWheel = new();

    public InfiniteScrollerLoadingItem() => Row(loadingWheel).Centered().With(this);

    protected override void WhenCreated() => loadingWheel.Show();
}
