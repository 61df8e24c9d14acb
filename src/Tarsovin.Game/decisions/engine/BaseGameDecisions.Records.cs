namespace vantor.game;

public abstract partial class BaseGameDecisions
{
    /// <summary>A registered decision script and how often it has been used.</summary>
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

        /// <summary>The turn of the last answer.</summary>
        public int last_decision_made = -9999;
        public readonly CountSet<string> optionsChosen = new();

        /// <summary>
        /// The only zone in which the decision is possible, set by its trigger; null for all. It is not saved.
        /// </summary>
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

    /// <summary>A decision on the map that waits for an answer.</summary>
    public sealed class EngagedDecision(Decision decision, ZoneController? zone, object? context = null)
    {
        public readonly Decision decision = decision;
        public readonly ZoneController? zone = zone;
        public string title = "";
        public string description = "";
        public string image = "";

        /// <summary>Sets the title and the description in the current language.</summary>
        public Action<EngagedDecision>? setTexts;

        /// <summary>The turn from which the deadline is counted.</summary>
        public int engagedtime;

        /// <summary>When the decision appeared or was last opened, in real time.</summary>
        public float askedAt = Time.Real;
        public DecisionToken? token;
        public readonly List<OptionBlock> options = [];
        public readonly List<DecisionResult> results = [];
        public bool retainedPause;

        /// <summary>The node that the token follows on the map.</summary>
        public Node? transformToTrack;

        /// <summary>What the decision is about, such as a soldier, if the code that forced it has set this.</summary>
        public readonly object? context = context;

        /// <summary>
        /// Whether the decision comes from a saved game. The saved world already contains the changes that showing the
        /// decision makes.
        /// </summary>
        public bool isRestored;

        /// <summary>Runs if the decision is removed without an answer, to undo what showing it has changed.</summary>
        public Action? whenDropped;

        public int timeleft => engagedtime + decision.meta.deadline - Simulator.gameturn;
        public bool hasDeadline => decision.meta.deadline != DovrexDecisionAttribute.NoDeadline;
        public bool isOverdue => hasDeadline && timeleft < 0;

        /// <summary>
        /// In a match, a deadline can pass before the player has had time to find and read the question.
        /// </summary>
        public bool hasHadTimeToAnswer => Time.Real - askedAt >= MinSecondsToAnswerInAMatch;

        /// <summary>Whether the decision belongs to the peace talks for both regions of a co-op match.</summary>
        public bool isForBoth => decision.ident.EndsWith("_coop");

        /// <summary>
        /// The title for the player. Peace talks for both regions have the same titles as those for one region, and
        /// both can be open at the same time.
        /// </summary>
        public string heading => isForBoth ? Locale.Text("{0} (both regions)", title) : title;

        /// <summary>The days of game time until the decision is overdue.</summary>
        public int daysLeft => Math.Max(0, timeleft + 1) * Simulator.daysPerWeek;
    }

    /// <summary>One answer to an engaged decision.</summary>
    public sealed class OptionBlock(Action<bool> option, string? ident, int order) : IComparable<OptionBlock>
    {
        /// <summary>Describes the option. If called with true, also carries it out.</summary>
        public readonly Action<bool> option = option;
        public readonly string? ident = ident;
        public readonly int order = order;
        public string title = "";
        public string description = "";
        public float priority = 5;

        /// <summary>The texts about the option's effects. Each has one or more rows.</summary>
        public readonly List<string> flavours = [];

        /// <summary>The indices of the texts that the script added as a risk (false) or as a hope (true).</summary>
        public readonly Dictionary<int, bool> isHopeful = [];

        /// <summary>The English of each text, and the values that were inserted into it.</summary>
        public readonly List<(string english, object[] args)> sources = [];

        public readonly List<Chance> chances = [];
        public string? lockedTitle;
        public string? lockedMessage;
        public Achievement? achievement;

        /// <summary>The price in money, which the window highlights; 0 if there is none.</summary>
        public int price;

        /// <summary>
        /// More details about the option. The first line must be short, because it is also shown as the option's
        /// caption.
        /// </summary>
        public string? explanation;

        public string caption => explanation?.Split('\n')[0] ?? "";

        /// <summary>Whether the caption states a gain or a loss; null for neither.</summary>
        public bool? isCaptionGood;

        [MemberNotNullWhen(true, nameof(lockedMessage))]
        public bool isLocked => lockedMessage != null;

        public void ReloadFlavours(bool outcome)
        {
            lockedMessage = explanation = null;
            isCaptionGood = null;
            price = 0;
            flavours.Clear();
            isHopeful.Clear();
            sources.Clear();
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

    /// <summary>
    /// An uncertain effect, in the words of the option's card, and whether it came true once it has been rolled.
    /// </summary>
    /// <param name="subject">
    /// The row without its percentage. It identifies the effect when the option is carried out, because the percentage
    /// may have changed by then.
    /// </param>
    /// <param name="isSure">Whether the chance is shown as 100%.</param>
    public sealed record Chance(string subject, string row, bool isSure, bool isHopeful, bool? cameTrue = null)
    {
        /// <summary>The result that also shows how the roll went. It is the first one after the roll, if any.</summary>
        public DecisionResult? result { get; init; }
    }

    /// <summary>A box that tells the player a result of their choice.</summary>
    public sealed class DecisionResult(string ident, string title, string body, string? cornerImage = null)
    {
        /// <summary>"good", "bad", "neutral", "special" or "error".</summary>
        public readonly string ident = ident;
        public readonly string title = title;
        public readonly string body = body;
        public readonly string? cornerImage = cornerImage;

        /// <summary>The chances that this box reports on, as the option had shown them.</summary>
        public readonly List<Chance> rolls = [];
    }
}
