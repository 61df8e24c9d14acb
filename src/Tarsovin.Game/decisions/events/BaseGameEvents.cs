namespace vantor.game;

/// <summary>
/// The event engine. Each turn, it fires the active events that are due and whose conditions are met. Usually that is
/// only one, because most events cannot fire in the same turn as another.
/// </summary>
public abstract partial class BaseGameEvents : CoreEventSystem, ISimulateQ1, ISimulationSetup, ILogger, Serializable
{
    public int numEventsFired;
    public readonly LinkedList<Bundle> eventsPendingTrigger = new();

    /// <summary>The number of turns since an event or a decision last reset this counter.</summary>
    public int turnsSinceLastEvent = -1;
    public readonly List<Bundle> events = [];

    /// <summary>All registered events, whether active or waiting for a trigger.</summary>
    public readonly Dictionary<string, Bundle> lookup = [];

    /// <summary>Enabled while an event fires.</summary>
    public readonly Condition outcome;

    Bundle? current;

    /// <summary>The last headline that the firing event passed to <see cref="ShowDialog"/>; null before that.</summary>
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

        // Uses the index, because an outcome can trigger more events, which are added to the list and fire in the same
        // loop.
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

        FindConditionsUsed(gameEvent, outcome);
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

    /// <summary>Runs the outcome of an event in a zone, regardless of its limits and conditions.</summary>
    public void Fire(Bundle bundle, ZoneController? place)
    {
        current = bundle;
        if (bundle.meta.kibana)
            Analytics.Kibana("gameevent", [bundle.ident]);
        numEventsFired++;
        bundle.numfired++;

        var ledger = world.simulation.ledger;
        ledger.RecordChangeSinceLast();
        headline = null;
        Ask(bundle.gameEvent, outcome, place);
        ledger.RecordChangeSinceLast(headline);

        if (bundle.meta.reset_event_counter)
            turnsSinceLastEvent = 0;
        bundle.lastfired = Simulator.gameturn;
    }

    /// <summary>Finds an active event by name. Those that still wait for a trigger are not found.</summary>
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

        // Reservoir sampling: the k-th suitable zone replaces the choice with a probability of 1/k, so all are equally
        // likely.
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

        /// <summary>The turn of the last firing. <see cref="SerializeTimes"/> saves it.</summary>
        public int lastfired = -9999;

        /// <summary>The zone of the event, set by its trigger or by <see cref="UseContext"/>.</summary>
        public ZoneController? zone;

        /// <summary>An object for the outcome. It is not saved, so it is null after loading.</summary>
        public object? context;

        public bool hasTrigger => meta.trigger != null;

        public void Serialize(Context context, SerializationVersion version, Phase phase) =>
            context.Serialize(ref numfired);
    }
}
