namespace vantor.game;

public abstract partial class BaseGameDecisions
{
    /// <summary>A registered decision script and how often it has come up.</summary>
    public sealed class Decision(string ident, EventGenerator decision, DovrexDecisionAttribute meta) : Serializable
    {
        public readonly string ident = ident;
        public readonly EventGenerator decision = decision;
        public readonly DovrexDecisionAttribute meta = meta;
        public bool hasLocal;
        public bool hasGlobal;
        public bool hasValidCheck;
        public int numfired;
        public int numchosen;
        public int last_decision_made = -9999;
        public readonly CountSet<string> optionsChosen = new();

        /// <summary>The zone that its trigger was fired in.</summary>
        public ZoneController? zone;

        public bool hasTrigger => meta.trigger != null;

        public void Serialize(Context context, SerializationVersion version, Phase phase)
        {
            context.Serialize(ref numfired);
            context.Serialize(ref numchosen);
            context.Serialize(ref last_decision_made);
            context.Serialize(optionsChosen);
        }
    }

    /// <summary>A decision that is on the map, waiting for its answer.</summary>
    public sealed class EngagedDecision(Decision decision, ZoneController? zone, object? context = null)
    {
        public readonly Decision decision = decision;
        public readonly ZoneController? zone = zone;
        public string title = "";
        public string description = "";
        public string image = "";

        /// <summary>Gives the title and the description in the present language.</summary>
        public Action<EngagedDecision>? tellings;
        public int engagedtime;

        /// <summary>When it came up, on the player's own clock.</summary>
        public float askedAt = Time.Real;
        public DecisionToken? token;
        public readonly List<OptionBlock> options = [];
        public readonly List<DecisionResult> results = [];

        /// <summary>What became of the chances that the chosen option had shown.</summary>
        public readonly List<Chance> rolls = [];
        public bool retainedPause;

        /// <summary>What the token follows over the map.</summary>
        public Node? transformToTrack;

        /// <summary>Handed over by whoever forced the decision.</summary>
        public readonly object? context = context;

        /// <summary>It comes from a saved game, whose world already holds whatever presenting it changed.</summary>
        public bool isRestored;

        /// <summary>Runs if the decision leaves the map unanswered, to undo what presenting it began.</summary>
        public Action? whenDropped;

        public int timeleft => engagedtime + decision.meta.deadline - Simulator.gameturn;
        public bool hasDeadline => decision.meta.deadline != DovrexDecisionAttribute.NoDeadline;
        public bool isOverdue => hasDeadline && timeleft < 0;

        /// <summary>A match can run through a deadline in less time than it takes to find and read the question.</summary>
        public bool hasHadTimeToAnswer => Time.Real - askedAt >= SecondsToAnswerInAMatch;

        /// <summary>It belongs to the talks for both regions of a co-op match.</summary>
        public bool isForBoth => decision.ident.EndsWith("_coop");

        /// <summary>Until it is overdue, by the game's calendar.</summary>
        public int daysLeft => Math.Max(0, timeleft + 1) * Simulator.daysPerWeek;
    }

    /// <summary>One answer to an engaged decision.</summary>
    public sealed class OptionBlock(Action<bool> option, string? ident, int order) : IComparable<OptionBlock>
    {
        /// <summary>Describes the option; given true, it also carries it out.</summary>
        public readonly Action<bool> option = option;
        public readonly string? ident = ident;
        public readonly int order = order;
        public string title = "";
        public string description = "";
        public float priority = 5;
        public readonly List<string> flavours = [];

        /// <summary>For each flavour line about a chance, by its index: whether it is one to hope for.</summary>
        public readonly Dictionary<int, bool> isHopeful = [];

        /// <summary>What each flavour line has of good and bad news, row by row.</summary>
        public readonly List<bool?[]> tones = [];

        public readonly List<Chance> chances = [];
        public string? lockedTitle;
        public string? lockedMessage;
        public Achievement? achievement;

        /// <summary>What it costs in money, for the window to pick out; 0 when it is free.</summary>
        public int price;

        /// <summary>More about the option. Its first line is short, since it is the option's caption as well.</summary>
        public string? explanation;

        public string caption => explanation?.Split('\n')[0] ?? "";

        [MemberNotNullWhen(true, nameof(lockedMessage))]
        public bool isLocked => lockedMessage != null;

        public void ReloadFlavours(bool outcome)
        {
            lockedMessage = explanation = null;
            price = 0;
            flavours.Clear();
            isHopeful.Clear();
            tones.Clear();
            chances.Clear();
            option(outcome);
        }

        public int CompareTo(OptionBlock? other)
        {
            if (other == null)
                return -1;
            return priority == other.priority ? order.CompareTo(other.order) : other.priority.CompareTo(priority);
        }
    }

    /// <summary>An uncertain effect, in the words of the option's card, and what came of it once it has been rolled.</summary>
    public sealed record Chance(string subject, string line, float odds, bool isHopeful, bool? cameTrue = null)
    {
        /// <summary>Reads as 100%.</summary>
        public bool isSure => odds >= 0.995f;
    }

    /// <summary>One box that tells the player what came of their choice.</summary>
    public sealed class DecisionResult(string ident, string title, string body, string? cornerImage = null)
    {
        /// <summary>"good", "bad", "neutral", "special" or "error".</summary>
        public readonly string ident = ident;
        public readonly string title = title;
        public readonly string body = body;
        public readonly string? cornerImage = cornerImage;
    }
}
