/*
 * Defines what the replay remembers about a game: a GameTurn holds a snapshot of all zones and the
 * money, and an Initiative holds the name of one initiative. A GameTurn is either filled from the
 * world by its second constructor, or created with only its turn and then filled by Serialize.
 * Both types share the type and the turn number in Record.
 */
namespace vantor.game;

public partial class ReplaySystem
{
    public enum RecordType
    {
        Turn,
        Initiative,
    }

    public abstract class Record(RecordType type, int gameturn) : Serializable
    {
        /// <summary>
        /// Neither the type nor the turn is written by the Serialize methods below. Code that loads
        /// a record must know both beforehand, to choose the class and call its constructor.
        /// </summary>
        public readonly RecordType type = type;
        public readonly int gameturn = gameturn;

        public abstract void Serialize(Context context, SerializationVersion version, Phase phase);
    }

    /// <summary>
    /// An initiative was started (if <c>dir</c> is true) or reverted. Only old saves contain these, and without
    /// <c>dir</c>.
    /// </summary>
    public class Initiative(int gameturn, string tech = "", bool dir = false) : Record(RecordType.Initiative, gameturn)
    {
        public string tech = tech;
        /// <summary>
        /// Not serialized, so after loading it keeps the value from the constructor, which is false
        /// by default.
        /// </summary>
        public bool dir = dir;

        public override void Serialize(Context context, SerializationVersion version, Phase phase) =>
            context.Serialize(ref tech);
    }

    /// <summary>
    /// The state of all zones in one turn. The arrays have one element for each zone, in the same order as the world's
    /// zones.
    /// </summary>
    public class GameTurn(int gameturn) : Record(RecordType.Turn, gameturn)
    {
        public float[] stability = [];
        public float[] modified_gov_perception = [];
        public int[] gov_supporter = [];
        public int[] neutral_supporter = [];
        public int[] hostile_supporter = [];
        public short[] rebels = [];
        public float[] intel = [];

        /// <summary>
        /// From the lowest bit: government control, insurgent control, soldiers, an insurgent base, an airstrike.
        /// </summary>
        public int[] bits = [];
        /// <summary>
        /// One set of completed actions for each zone.
        /// </summary>
        public DynBitSet[] actionsCompleted = [];
        public float money;

        public GameTurn(int gameturn, WorldController world)
            : this(gameturn)
        {
            // ConvertAll keeps the length and the order of world.zones, so the same index means
            // the same zone in all arrays.
            T[] OfEachZone<T>(Func<ZoneSimulate, T> read) =>
                Array.ConvertAll(world.zones, zone => read(zone.simulation));

            stability = OfEachZone(zone => zone.stability);
            modified_gov_perception = OfEachZone(zone => zone.modified_gov_perception);
            // The casts to whole numbers drop any fraction, so the three groups may add up to
            // slightly less than in the zone.
            gov_supporter = OfEachZone(zone => (int)zone.gov_supporter);
            neutral_supporter = OfEachZone(zone => (int)zone.neutral_supporter);
            hostile_supporter = OfEachZone(zone => (int)zone.hostile_supporter);
            rebels = OfEachZone(zone => (short)zone.rebel_rebel);
            intel = OfEachZone(zone => zone.intel);
            bits = OfEachZone(FlagsOf);
            actionsCompleted = Array.ConvertAll(world.zones, zone => new DynBitSet(zone.actions.completed));
            money = world.simulation.dollar_currency;
        }

        public override void Serialize(Context context, SerializationVersion version, Phase phase)
        {
            // The values are read back in the order in which they are written, so changing this
            // order or adding a value in between would make existing saves unreadable.
            context.Serialize(ref stability);
            context.Serialize(ref modified_gov_perception);
            context.Serialize(ref gov_supporter);
            context.Serialize(ref neutral_supporter);
            context.Serialize(ref hostile_supporter);
            context.Serialize(ref rebels);
            context.Serialize(ref intel);
            context.Serialize(ref bits);
            context.Serialize(ref money);
            // This array is passed without ref, so it must have its sets before it is read. The
            // stability array is already loaded and gives the number of zones: with 12 values, 12
            // empty sets are created.
            if (phase == Phase.Loading)
                actionsCompleted = Array.ConvertAll(stability, _ => new DynBitSet());
            context.Serialize(actionsCompleted);
        }

        /// <summary>
        /// Shifts bind more tightly than the bitwise or, so each flag gets its own bit. A zone with
        /// government control, soldiers and an airstrike gives 1 + 4 + 16 = 21. A new flag needs
        /// the next free bit, as old saves contain these.
        /// </summary>
        static int FlagsOf(ZoneSimulate zone) =>
            zone.zone_gov_control.ToInt()
            | zone.zone_rebel_control.ToInt() << 1
            | (zone.num_soldiers > 0).ToInt() << 2
            | zone.has_rebel_base.ToInt() << 3
            | (zone.air_strike_active > 0).ToInt() << 4;
    }
}
