namespace vantor.ui;

public partial class AuthorityCard
{
    /// <summary>One cause of change in reputation: its running total, and how that moved over the last month.</summary>
    public class Bundle(string ident, string title, Func<WorldSimulation, float>? getter, Line line, bool indicatesLoss)
        : Serializable
    {
        public const string InsurgentActivity = "IDENT-A";

        const int TurnsPerMonth = 6;

        public readonly string ident = ident;

        /// <summary>In English.</summary>
        public readonly string title = title;
        public readonly Line line = line;
        public readonly bool indicatesLoss = indicatesLoss;

        /// <summary>Reads the running total, which is negative for a loss.</summary>
        public readonly Func<WorldSimulation, float>? getter = getter;
        public readonly CircularBuffer<float> recent = new(TurnsPerMonth);
        public float lastValue;

        /// <summary>The change of each turn, up to the latest. A loaded game remembers only the <see cref="recent"/>.</summary>
        public readonly List<float> changes = [];

        public void SimulateQ0(WorldSimulation global, WorldController world) => Add(Total(global));

        /// <summary>As it stands now, which the next sample will take.</summary>
        public float Total(WorldSimulation global) => getter?.Invoke(global) ?? lastValue;

        public void Add(float total)
        {
            recent.PushBack(total - lastValue);
            changes.Add(total - lastValue);
            lastValue = total;
        }

        public float RecentChange() => recent.Aggregate(0f, (sum, change) => sum + change);

        public float Last() => lastValue;

        /// <summary>Its translated title. What a peace deal costs is booked as the insurgents' doing.</summary>
        public string NameIn(WorldSimulation global) =>
            Locale.Text(global.peace_complete && ident == InsurgentActivity ? "Insurgents and the peace deal:" : title);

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
