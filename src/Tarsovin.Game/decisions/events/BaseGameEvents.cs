namespace vantor.game;

/// <summary>The event engine: each turn it fires every registered event whose conditions hold.</summary>
public abstract partial class BaseGameEvents : CoreEventSystem, ISimulateQ1, ISimulationSetup, ILogger, Serializable
{
    public int numEventsFired;
    public readonly LinkedList<Bundle> eventsPendingTrigger = new();

    /// <summary>Turns since an event or a decision last reset the count.</summary>
    public int turnsSinceLastEvent = -1;
    public readonly List<Bundle> events = [];

    /// <summary>Every registered event, active or waiting.</summary>
    public readonly Dictionary<string, Bundle> lookup = [];

    /// <summary>On while an event fires.</summary>
    public readonly Condition outcome;

    Bundle? current;

    /// <summary>What the event that is firing has told the player, if anything.</summary>
    string? headline;

    protected BaseGameEvents(WorldController worldcontroller)
        : base(worldcontroller)
    {
        outcome = new Condition(this);
    }

    /// <summary>The event whose script is running.</summary>
    public Bundle gameEvent => current ?? throw new InvalidOperationException("No event is running.");

    public abstract void LoadEvents(Scenario? scenario);

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
            LoadEvents(world.launchdata.scenario);
    }

    public virtual void SimulateQ1(WorldSimulation global, WorldController world)
    {
        turnsSinceLastEvent++;

        // By index: an outcome can trigger further events, which join the end of the list and fire in this pass.
        for (int i = 0; i < events.Count; i++)
        {
            var candidate = current = events[i];
            try
            {
                if (IsDue(candidate) && MeetsGlobalCondition(candidate) && TryPickZone(candidate, out var place))
                    Fire(candidate, place);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, "exception-event");
            }
        }
    }

    public virtual void OnLogger(Log.IVisitor logger, Log.IVisitor more) =>
        logger.Log("turnsSinceLastEvent", turnsSinceLastEvent);

    public override void EnableCondition(Condition condition, ZoneController? zoneContext = null)
    {
        outcome.isEnabled = false;
        base.EnableCondition(condition, zoneContext);
    }

    protected void AutomagicallyRegisterEvents(EventGenerator[] catalogue) =>
        Log.Verbose(
            "Automagically registering DovrexEvents: {0}",
            RegisterCatalogue<DovrexEventAttribute>(catalogue, RegisterEvent)
        );

    public void RegisterEvent(string ident, EventGenerator gameEvent, DovrexEventAttribute meta)
    {
        var bundle = current = new Bundle(ident, gameEvent, meta);
        if (Ask(gameEvent, condition_enable) == false)
        {
            Log.Info("Disabling event '{0}' due to enable_cond.", ident);
            return;
        }

        Sniff(gameEvent, outcome);
        bundle.hasLocal = condition_local.wasSniffed;
        bundle.hasGlobal = condition_global.wasSniffed;
        bundle.hasCondEnabled = condition_enable.wasSniffed;
        if (!(bundle.hasLocal || bundle.hasGlobal || bundle.hasTrigger || bundle.hasCondEnabled))
        {
            WarnOfUnreachableScript(ident);
            return;
        }

        if (!outcome.wasSniffed)
            Log.Error("Event with ident '{0}' has no outcome.", ident);
        if (bundle.hasTrigger)
            eventsPendingTrigger.AddLast(bundle);
        else
            events.Add(bundle);
        if (!lookup.TryAdd(ident, bundle))
            Log.Warning("Event with ident '{0}' already exists. Second instance is partially ignored.", ident);
    }

    /// <summary>Runs an event's outcome in a zone, whatever its limits and conditions.</summary>
    public void Fire(Bundle bundle, ZoneController? place)
    {
        current = bundle;
        if (bundle.meta.kibana)
            Analytics.Kibana("gameevent", [bundle.ident]);
        numEventsFired++;
        bundle.numfired++;

        var ledger = world.simulation.ledger;
        ledger.RecordUnexplained();
        headline = null;
        Ask(bundle.gameEvent, outcome, place);
        ledger.RecordUnexplained(headline);

        if (bundle.meta.reset_event_counter)
            turnsSinceLastEvent = 0;
        bundle.lastfired = Simulator.gameturn;
    }

    /// <summary>The active event of that name. Those that wait for a trigger are not found.</summary>
    public Bundle? Find(string ident) => events.Find(bundle => bundle.ident == ident);

    bool IsDue(Bundle candidate)
    {
        var meta = candidate.meta;
        int sinceLastFiring = Simulator.gameturn - candidate.lastfired;
        return sinceLastFiring >= meta.spacing
            && !meta.IsSpent(candidate.numfired)
            && (meta.repeat_interval == 0 || sinceLastFiring >= meta.repeat_interval)
            && turnsSinceLastEvent >= meta.recent_event_and_dec_counter;
    }

    public bool MeetsGlobalCondition(Bundle candidate)
    {
        if (!candidate.hasGlobal)
            return true;

        var answer = Ask(candidate.gameEvent, condition_global);
        if (answer == null)
            Log.Warning("Event has global condition, but returned null when evaluated. Assumed false.");
        return answer == true;
    }

    public bool TryPickZone(Bundle candidate, out ZoneController? picked)
    {
        picked = candidate.zone;
        if (!candidate.hasLocal)
            return true;

        // Keeping the k-th passing zone with a chance of 1/k picks evenly among them in a single walk.
        int passed = 0;
        foreach (var place in ZonesToTry(candidate.zone))
        {
            var answer = Ask(candidate.gameEvent, condition_local, place);
            if (answer == null)
                Log.Warning(
                    "Event has local condition, but returned null when evaluated. Assumed false. ({0})",
                    candidate.ident
                );
            else if (answer.Value && Rand.Default.Chance(1f / ++passed))
                picked = place;
        }
        return passed > 0;
    }

    /// <summary>A registered event script and how often it has fired.</summary>
    public sealed class Bundle(string ident, EventGenerator gameEvent, DovrexEventAttribute meta) : Serializable
    {
        public readonly EventGenerator gameEvent = gameEvent;
        public readonly DovrexEventAttribute meta = meta;
        public readonly string ident = ident;
        public int numfired;
        public bool hasGlobal;
        public bool hasLocal;
        public bool hasCondEnabled;
        public int lastfired = -9999;

        /// <summary>The zone it is bound to, by its trigger or by <see cref="UseContext"/>.</summary>
        public ZoneController? zone;

        /// <summary>Handed over for the outcome to use. It is not saved, so it is null after loading.</summary>
        public object? context;

        public bool hasTrigger => meta.trigger != null;

        public void Serialize(Context context, SerializationVersion version, Phase phase) =>
            context.Serialize(ref numfired);
    }
}
