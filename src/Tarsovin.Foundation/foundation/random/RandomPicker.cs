namespace com.vantorstudios.foundation;

/// <summary>Chooses items at random. An item's probability is its weight divided by the sum of all weights.</summary>
public class RandomPicker<T>(IRand rng) : IPicker<T>(rng)
{
    float totalWeight;

    public RandomPicker()
        : this(Rand.Default) { }

    public RandomPicker(IEnumerable<T> items)
        : this(Rand.Default, items) { }

    public RandomPicker(IRand rng, IEnumerable<T> items)
        : this(rng)
    {
        foreach (var item in items)
            Add(item);
    }

    public override void Add(T item, float weight)
    {
        if (TryAppend(item, weight))
            totalWeight += weight;
    }

    public override int Update(T item, float weight)
    {
        var matches = options.Filter(option => option.Holds(item));
        foreach (var option in matches)
        {
            totalWeight = totalWeight - option.weight + weight;
            Reweigh(option, weight);
        }
        return matches.Count;
    }

    public override T Pick() => Pick(out _);

    // As the base class says, "probability" receives the weight of the chosen item.
    public override T Pick(out float probability) => Take(Draw(out probability), remove: false);

    public override T Pop() => Pop(out _);

    public override T Pop(out float probability) => Take(Draw(out probability), remove: true);

    protected override void RemoveAt(int position)
    {
        totalWeight -= options[position].weight;
        base.RemoveAt(position);
    }

    int Draw(out float weight)
    {
        int position = PositionOf(rng.RandomFloat(0, totalWeight));
        weight = position < 0 ? -1 : options[position].weight;
        return position;
    }

    int PositionOf(float draw)
    {
        if (options.Count == 0)
        {
            Log.Error("Cannot pick random entry from empty RandomPicker instance.");
            return -1;
        }

        float sum = 0;
        for (int i = 0; i < options.Count; i++)
        {
            if (options[i].weight == 0)
                continue;
            sum += options[i].weight;
            if (draw <= sum)
                return i;
        }

        // All weights are 0, or rounding errors have made the running total larger than the sum of the weights.
        Log.Error("Random picker did not pick anything. Returning last item instead.");
        int lastWeighted = options.FindLastIndex(option => option.weight > 0);
        return lastWeighted >= 0 ? lastWeighted : options.Count - 1;
    }
}
