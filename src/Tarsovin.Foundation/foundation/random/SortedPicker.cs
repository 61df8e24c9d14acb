namespace com.vantorstudios.foundation;

/// <summary>
/// Chooses the item with the largest weight, or one of the first few. Items with equal weights keep their order.
/// </summary>
public class SortedPicker<T>(IRand rng) : IPicker<T>(rng)
{
    const string EmptyMessage = "Cannot pick random entry from empty SortedPicker instance.";

    bool isDirty;

    public SortedPicker()
        : this(Rand.Default) { }

    public override void Add(T item, float weight)
    {
        if (TryAppend(item, weight) && weight != 0)
            isDirty = true;
    }

    public override int Update(T item, float weight)
    {
        var matches = options.Filter(option => option.Holds(item));
        foreach (var option in matches)
        {
            isDirty |= option.weight != weight;
            Reweigh(option, weight);
        }
        return matches.Count;
    }

    public override T Pick() => Pick(out _);

    public override T Pick(out float probability) => Take(Top(out probability), remove: false);

    public override T Pop() => Pop(out _);

    public override T Pop(out float probability) => Take(Top(out probability), remove: true);

    /// <summary>At most <paramref name="n"/> items with a weight other than 0, in descending order of weight.</summary>
    public List<T> PickTop(int n)
    {
        if (Count > 0)
            Sort();
        return [.. Enumerable.Take(this, n)];
    }

    public List<T> PopTop(int n)
    {
        var taken = new List<T>();
        while (taken.Count < n && Count > 0)
            taken.Add(Pop());
        return taken;
    }

    /// <summary>
    /// Returns a random item of the <paramref name="n"/> entries with the largest weights. Those with weight 0 are
    /// considered only if there are no others.
    /// </summary>
    public T PickFromTop(int n) => Take(DrawFromTop(n), remove: false);

    public T PopFromTop(int n) => Take(DrawFromTop(n), remove: true);

    int Top(out float weight)
    {
        Sort();
        // Count leaves out entries with weight 0.
        if (Count < 1)
            Log.Error(
                "Picking items from SortedPicker when no item has a non-zero probability. Including zero entries for now."
            );
        if (options.Count == 0)
        {
            Log.Error(EmptyMessage);
            weight = 0;
            return -1;
        }
        weight = options[0].weight;
        return 0;
    }

    int DrawFromTop(int n)
    {
        Sort();
        int available = Math.Min(n, Count);
        if (available == 0)
        {
            Log.Error(
                n == 0
                    ? "Picking items from top 0 of a SortedPicker. Can't do that :("
                    : "Picking items from SortedPicker when no item has a non-zero probability."
            );
            available = Math.Min(n, options.Count);
        }
        if (available < 1)
        {
            Log.Error(EmptyMessage);
            return -1;
        }
        return rng.RandomInt(0, available);
    }

    void Sort()
    {
        if (isDirty)
            options.StableSort((a, b) => b.weight.CompareTo(a.weight));
        isDirty = false;
    }
}
