namespace vantor.ui;

public partial class AuthorityCard
{
    /// <summary>One cause of changes in reputation, with its total so far and its change in each turn.</summary>
    public class Bundle(string ident, string title, Func<WorldSimulation, float>? getter, Line line, bool indicatesLoss)
        : Serializable
    {
        public readonly string ident = ident;

        /// <summary>An English translation key.</summary>
        public readonly string title = title;
        public readonly Line line = line;
        public readonly bool indicatesLoss = indicatesLoss;

        /// <summary>
        /// Returns the total so far, which is negative for a loss. Null only in the placeholder for an unknown cause in
        /// a saved game.
        /// </summary>
        public readonly Func<WorldSimulation, float>? getter = getter;
        public readonly CircularBuffer<float> recent = new(Simulator.TurnsPerMonth);
        public float lastValue;

        /// <summary>
        /// The change in each turn, the latest last. A saved game only contains the <see cref="recent"/> ones.
        /// </summary>
        public readonly List<float> changes = [];

        public void SimulateQ0(WorldSimulation global, WorldController world) =>
            Add(getter?.Invoke(global) ?? lastValue);

        public void Add(float total)
        {
            recent.PushBack(total - lastValue);
            changes.Add(total - lastValue);
            lastValue = total;
        }

        public float RecentChange() => recent.Aggregate(0f, (sum, change) => sum + change);

        public float Last() => lastValue;

        public void Serialize(Context context, SerializationVersion version, Phase phase)
        {
            context.Serialize(ref lastValue);
            recent.Serialize(context, version, phase);
            line.Serialize(context, version, phase);
            if (phase != Phase.Loading)
                return;
            changes.Clear();
            changes.AddRange(recent);
        }
    }
}
