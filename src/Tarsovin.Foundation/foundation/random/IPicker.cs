using System.Collections;
using System.Text;

namespace com.vantorstudios.foundation;

/// <summary>
/// A collection of weighted items to choose from. If it is empty, choosing logs an error and returns the default.
/// </summary>
public abstract class IPicker<T>(IRand rng) : IEnumerable<T>
{
    protected readonly List<Bundle> options = [];
    protected readonly IRand rng = rng;
    protected int nonNullEntries;

    /// <summary>An item that knows its own weight.</summary>
    public interface IHaveOdds
    {
        float GetOdds();
    }

    protected class Bundle(T item, float weight)
    {
        public readonly T item = item;
        public float weight = weight;

        public bool Holds(T other) => EqualityComparer<T>.Default.Equals(item, other);
    }

    /// <summary>The number of entries with a weight other than 0.</summary>
    public int Count => nonNullEntries;

    public abstract void Add(T item, float weight);

    public void Add(T item) => Add(item, 1f);

    public void Add(T item, bool pickme) => Add(item, pickme ? 1f : 0f);

    public abstract T Pick();

    /// <param name="probability">The weight of the chosen entry. It is not divided by the sum of all weights.</param>
    public abstract T Pick(out float probability);

    public abstract T Pop();

    public abstract T Pop(out float probability);

    /// <summary>Sets the weight of all entries with this item, and returns their number.</summary>
    public abstract int Update(T item, float weight);

    /// <summary>Removes all entries with this item, and returns their number.</summary>
    public virtual int Remove(T item)
    {
        int before = options.Count;
        for (int i = options.Count - 1; i >= 0; i--)
            if (options[i].Holds(item))
                RemoveAt(i);
        return before - options.Count;
    }

    /// <summary>Whether there are any entries, even if their weight is 0.</summary>
    public bool TryPick() => options.Count > 0;

    public bool TryPick([MaybeNullWhen(false)] out T output)
    {
        bool any = TryPick();
        output = any ? Pick() : default;
        return any;
    }

    public string GetDebugString()
    {
        float total = options.Reduce((sum, option) => sum + option.weight, 0f);
        var text = new StringBuilder($"Random picker with {Count} entries\n");
        foreach (var option in options)
            text.Append(
                $"{option.item} with weight: {option.weight:F2}, probably: {(total == 0 ? 0 : option.weight / total):P2}\n"
            );
        return text.ToString();
    }

    /// <summary>Enumerates the items with a weight other than 0.</summary>
    public virtual IEnumerator<T> GetEnumerator()
    {
        for (int i = 0; i < options.Count; i++)
            if (options[i].weight != 0)
                yield return options[i].item;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected bool TryAppend(T item, float weight)
    {
        if (weight < 0)
        {
            Log.Error("Item not added, attempted to add item ({0}) with a negative weight ({1})", item, weight);
            return false;
        }
        options.Add(new Bundle(item, weight));
        if (weight != 0)
            nonNullEntries++;
        return true;
    }

    protected void Reweigh(Bundle option, float weight)
    {
        nonNullEntries += (weight != 0).ToInt() - (option.weight != 0).ToInt();
        option.weight = weight;
    }

    protected virtual void RemoveAt(int position)
    {
        if (options[position].weight != 0)
            nonNullEntries--;
        options.RemoveAt(position);
    }

    /// <summary>Returns the item at this index, or the default if the index is -1.</summary>
    protected T Take(int position, bool remove)
    {
        if (position < 0)
            return default!;
        T item = options[position].item;
        if (remove)
            RemoveAt(position);
        return item;
    }
}
