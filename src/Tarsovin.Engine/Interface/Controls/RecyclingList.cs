namespace Tarsovin.Engine;

/// <summary>Provides the rows, or cells, of a <see cref="RecyclingList"/>.</summary>
public interface IListSource
{
    int GetNumberOfCells();

    /// <summary>The row's height.</summary>
    float GetCellViewSize(int dataIndex);

    /// <summary>Returns a view from <see cref="RecyclingList.Take"/>, filled with the row's data.</summary>
    SceneObject GetCellView(RecyclingList list, int dataIndex);
}

/// <summary>A scrolling list of any length. It has views only for the visible rows, and reuses them.</summary>
public class RecyclingList : ScrollView
{
    readonly List<Slot> slots = [];
    readonly List<float> tops = [0];
    (int First, int End) shown;
    bool isStale;

    /// <summary>Raised with a row's index and view when it becomes visible.</summary>
    public event Action<int, SceneObject>? CellShown;

    /// <summary>Provides the rows. Call <see cref="Reload"/> when they change.</summary>
    public IListSource? Source
    {
        get;
        set
        {
            field = value;
            isStale = true;
        }
    }

    public int Count => tops.Count - 1;

    /// <summary>
    /// Shows a list of items in rows of equal height, without the need for an <see cref="IListSource"/>.
    /// </summary>
    public void Show<TItem, TView>(
        IReadOnlyList<TItem> items,
        float rowHeight,
        Func<TView> make,
        Action<TView, TItem> fill
    )
        where TView : SceneObject
    {
        Source = new ItemSource<TItem, TView>(items, rowHeight, make, fill);
        Reload();
    }

    /// <summary>
    /// Returns an unused view of this type and kind, or creates one. A view is a widget or a component of one.
    /// </summary>
    public T Take<T>(Func<T> make, string kind = "")
        where T : SceneObject
    {
        var slot = slots.Find(slot => !slot.Active && slot.View is T && slot.Kind == kind);
        if (slot == null)
            slots.Add(slot = Add(new Slot(make(), kind)));
        slot.Active = slot.View.Home.Active = true;
        return (T)slot.View;
    }

    /// <summary>
    /// Reads all rows from the source again, and scrolls to a <see cref="ScrollView.Fraction"/>; null keeps the
    /// position.
    /// </summary>
    public void Reload(float? fraction = 0)
    {
        Clear();
        for (int i = 0, count = Source?.GetNumberOfCells() ?? 0; Source != null && i < count; i++)
            tops.Add(tops[i] + Source.GetCellViewSize(i) + Gap);
        Invalidate();
        if (fraction is { } wanted)
            Fraction = wanted;
        if (IsLive)
            ShowRowsInSight();
    }

    /// <summary>
    /// Reads all rows again after some may have been added at the top. If the player has scrolled down, the visible
    /// rows stay in place.
    /// </summary>
    public void ReloadInPlace()
    {
        int before = Count;
        Reload(fraction: null);
        StayInPlace(tops[Math.Max(0, Count - before)]);
    }

    /// <summary>Empties the list until the next <see cref="Reload"/>.</summary>
    public void Clear()
    {
        foreach (var slot in slots)
            slot.Free();
        tops.RemoveRange(1, Count);
        shown = default;
        isStale = false;
        Invalidate();
    }

    /// <summary>The view of a row; null if it is not visible.</summary>
    public SceneObject? ViewAt(int dataIndex) => slots.Find(slot => slot.Row == dataIndex)?.View;

    public void JumpTo(int dataIndex) => Offset = tops[Math.Clamp(dataIndex, 0, Count)];

    protected internal override void LateFrame()
    {
        base.LateFrame();
        if (isStale)
            Reload();
        ShowRowsInSight();
    }

    protected override float ContentWidth() => 0;

    protected override float ContentHeight(float width) => MathF.Max(0, tops[^1] - Gap);

    protected override void ArrangeContent(Rect content)
    {
        foreach (var slot in slots)
            if (slot.Row is { } row)
                slot.Place(
                    new(content.X, content.YMax - tops[row + 1] + Gap, content.Width, tops[row + 1] - tops[row] - Gap)
                );
    }

    void ShowRowsInSight()
    {
        float top = Offset - Padding.Top;
        var wanted = (First: RowAt(top), End: Math.Min(Count, RowAt(top + ViewLength) + 1));
        if (wanted == shown)
            return;
        foreach (var slot in slots)
            if (slot.Row < wanted.First || slot.Row >= wanted.End)
                slot.Free();
        shown = wanted;

        // Stop if "shown" changes, because a handler of CellShown may reload the list.
        for (int row = wanted.First; row < wanted.End && row < Count && shown == wanted; row++)
            ShowRow(row);
    }

    void ShowRow(int row)
    {
        if (Source == null || ViewAt(row) != null)
            return;
        var view = Source.GetCellView(this, row);
        var slot =
            slots.Find(slot => slot.View.Home == view.Home)
            ?? throw new InvalidOperationException($"The views of '{Path}' must come from its Take.");
        slot.Row = row;
        Invalidate();
        CellShown?.Invoke(row, view);
    }

    int RowAt(float distance)
    {
        int found = tops.BinarySearch(distance);
        return Math.Max(0, found >= 0 ? found : ~found - 1);
    }

    sealed class Slot(SceneObject view, string kind) : Widget(view.Home)
    {
        public SceneObject View => view;
        public string Kind => kind;
        public int? Row { get; set; }

        public void Free() => (Row, Active) = (null, false);
    }

    sealed class ItemSource<TItem, TView>(
        IReadOnlyList<TItem> items,
        float height,
        Func<TView> make,
        Action<TView, TItem> fill
    ) : IListSource
        where TView : SceneObject
    {
        public int GetNumberOfCells() => items.Count;

        public float GetCellViewSize(int dataIndex) => height;

        public SceneObject GetCellView(RecyclingList list, int dataIndex)
        {
            var view = list.Take(make);
            fill(view, items[dataIndex]);
            return view;
        }
    }
}
