namespace vantor.game;

/// <summary>
/// The decision engine. Each turn, it adds at most one decision to the map and updates the open ones.
/// </summary>
public abstract partial class BaseGameDecisions : CoreEventSystem, ISimulateQ3, ISimulationSetup, Serializable
{
    public const float MinSecondsToAnswerInAMatch = 20;

    const int MutexSpacingInTurns = 30;

    public int numDecisionsMade;
    public readonly List<Decision> decisions = [];
    public readonly LinkedList<Decision> decisionsPendingTrigger = new();

    /// <summary>
    /// For each group of exclusive decisions, the turn in which one was last answered or an event reset the group.
    /// </summary>
    public readonly CountSet<string> mutex_last_fired = new();
    public readonly List<EngagedDecision> engaged = [];

    /// <summary>Enabled while the script sets the decision's texts and adds its options.</summary>
    public readonly Condition present_decision;

    /// <summary>
    /// Enabled when an open decision is refreshed. Unless the script returns true, the decision is removed.
    /// </summary>
    public readonly Condition valid_check;

    /// <summary>Enabled after an option has been carried out, whichever it was.</summary>
    public readonly Condition always_outcome;

    /// <summary>Enabled while an option is described or carried out.</summary>
    public readonly Condition condition_reload_flavour_text;

    protected BaseGameDecisions(WorldController worldcontroller)
        : base(worldcontroller)
    {
        present_decision = new Condition(this);
        valid_check = new Condition(this);
        always_outcome = new Condition(this);
        condition_reload_flavour_text = new Condition(this);
    }

    /// <summary>Whether deadlines are ignored, and only <see cref="ForceDecision"/> adds decisions.</summary>
    public bool blockDecisions { get; set; }

    /// <summary>The event engine's counter, which both engines share.</summary>
    public int turnsSinceLastEngagement
    {
        get => world.gameEvents.turnsSinceLastEvent;
        set => world.gameEvents.turnsSinceLastEvent = value;
    }

    public abstract void LoadDecisions(Scenario? scenario);

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
            LoadDecisions(world.launchdata.scenario);
    }

    public virtual void SimulateQ3(WorldSimulation global, WorldController world)
    {
        if (world.tutorial.isEnabled)
            return;

        // If several decisions have been used equally often, MinBy returns the first of them in the list.
        if (!blockDecisions && GetEngagableDecisions().MinBy(candidate => candidate.decision.numfired) is { } next)
            Engage(next);
        ProcessEngaged();
    }

    public override void EnableCondition(Condition condition, ZoneController? zoneContext = null)
    {
        present_decision.isEnabled = false;
        valid_check.isEnabled = false;
        always_outcome.isEnabled = false;
        condition_reload_flavour_text.isEnabled = false;
        base.EnableCondition(condition, zoneContext);
    }

    protected void AutomagicallyRegisterDecisions(EventGenerator[] catalogue) =>
        Log.Verbose(
            "Automagically registering DovrexDecisions: {0}",
            RegisterCatalogue<DovrexDecisionAttribute>(catalogue, RegisterDecision)
        );

    public void RegisterDecision(string ident, EventGenerator decision, DovrexDecisionAttribute meta)
    {
        if (Ask(decision, condition_enable) == false)
        {
            Log.Info("Disabling decision {0} because of enable_cond.", ident);
            return;
        }

        FindConditionsUsed(decision, present_decision, valid_check, always_outcome, condition_reload_flavour_text);
        var record = new Decision(ident, decision, meta)
        {
            hasLocal = condition_local.wasSniffed,
            hasGlobal = condition_global.wasSniffed,
            hasValidCheck = valid_check.wasSniffed,
        };

        if (record.hasTrigger)
            decisionsPendingTrigger.AddLast(record);
        else if (record.hasLocal || record.hasGlobal)
            decisions.Add(record);
        else
            WarnOfUnreachableScript(ident);
    }

    /// <summary>
    /// Activates the decisions that wait for this trigger, and returns how many. Each trigger only works once.
    /// </summary>
    public int Trigger(string str, ZoneController? context = null)
    {
        string trigger = str.ToLowerInvariant();
        if (triggers.Contains(trigger))
            return 0;
        triggers.Add(trigger);

        var released = decisionsPendingTrigger.Where(waiting => waiting.meta.trigger == trigger).ToList();
        foreach (var waiting in released)
        {
            waiting.zone = context;
            Activate(waiting);
        }
        if (context != null)
            Log.Verbose("Enabling {0} event(s) for trigger '{1}' in {2}", released.Count, trigger, context);
        return released.Count;
    }

    /// <summary>Finds an active decision by name. Those that still wait for a trigger are not found.</summary>
    public Decision? Find(string ident) => decisions.Find(candidate => candidate.ident == ident);

    public void StopPresentingDecisions()
    {
        blockDecisions = true;
        ProcessEngaged();
    }

    /// <summary>
    /// Whether a group of exclusive decisions has paused long enough for an event to fire. An event waits one turn
    /// longer than the group's next decision.
    /// </summary>
    public bool MutexElapsed(string ident, float modifier = 1) =>
        modifier * MutexSpacingInTurns < TurnsSinceMutex(ident);

    public void MutexReset(string ident) => mutex_last_fired[ident] = Simulator.gameturn;

    int TurnsSinceMutex(string ident) => Simulator.gameturn - mutex_last_fired[ident];

    void Activate(Decision waiting)
    {
        decisionsPendingTrigger.Remove(waiting);
        decisions.Add(waiting);
    }
}
