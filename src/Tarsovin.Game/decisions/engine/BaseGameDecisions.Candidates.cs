/*
 * Works out which registered decisions can be offered now, and in which zone.
 * GetEngagableDecisions sends each decision through IsDue and its global condition, then lets
 * PickZone draw a zone if there is a local condition. TryAsk runs the condition scripts and Holds
 * turns their answers into yes or no. Nothing here adds to the open decisions in engaged, which
 * are only read to rule candidates out.
 */
namespace vantor.game;

public abstract partial class BaseGameDecisions
{
    /// <summary>Creates an engagement for every decision that is possible now, in the order of registration.</summary>
    public List<EngagedDecision> GetEngagableDecisions()
    {
        var candidates = new List<EngagedDecision>();
        foreach (var candidate in decisions)
        {
            if (!IsDue(candidate) || !MeetsGlobalCondition(candidate))
                continue;
            // Without a local condition the decision keeps its own zone. Otherwise it gives at
            // most one candidate, and none if PickZone finds no zone.
            if (!candidate.hasLocal)
                candidates.Add(new EngagedDecision(candidate, candidate.zone));
            else if (PickZone(candidate) is { } picked)
                candidates.Add(new EngagedDecision(candidate, picked));
        }
        return candidates;
    }

    public bool MeetsGlobalCondition(Decision decision) =>
        !decision.hasGlobal
        || Holds(
            TryAsk(decision, condition_global, null, "MeetsGlobalCondition()"),
            "Decision '{0}' has global condition, but returned null when evaluated. Assumed false.",
            decision
        );

    public bool meetsLocalCondition(Decision decision, ZoneController zone) =>
        !decision.hasLocal
        || Holds(
            TryAsk(decision, condition_local, zone, "meetsLocalCondition"),
            "Decision '{0}' has local condition, but returned null when evaluated. Assumed false.",
            decision
        );

    public bool MeetsValidCheck(EngagedDecision engagedDecision, ZoneController? zone)
    {
        if (!engagedDecision.decision.hasValidCheck)
            return true;

        // The context is released only when the method returns, so it still holds while the script
        // runs.
        using var context = Enter(engagedDecision);
        return Holds(
            TryAsk(engagedDecision.decision, valid_check, zone, "MeetsValidCheck"),
            "Decision has valid_check, but returned null when evaluated. Assumed false.",
            engagedDecision.decision
        );
    }

    // These checks do not run the script. A decision must pass them before its conditions are evaluated.
    bool IsDue(Decision candidate)
    {
        var meta = candidate.meta;
        // An empty mutex or a repeat interval of 0 switches off its own check.
        return !meta.IsSpent(candidate.numfired)
            && turnsSinceLastEngagement >= meta.recent_event_and_dec_counter
            && (string.IsNullOrEmpty(meta.mutex) || IsGroupFree(meta.mutex, meta.mutex_speed_mod))
            && (meta.repeat_interval == 0 || HasRested(candidate));
    }

    bool IsGroupFree(string mutex, float modifier)
    {
        foreach (var open in engaged)
        {
            if (open.decision.meta.mutex == mutex)
                return false;
        }
        // The modifier scales the wait: if the spacing were 10 turns, a modifier of 0.5 would free
        // the group after 5. MakeDecision resets the count.
        return modifier * MutexSpacingInTurns <= TurnsSinceMutex(mutex);
    }

    // A decision with an interval does not repeat while it is open, and never again after it was withdrawn without an
    // answer.
    static bool HasRested(Decision candidate) =>
        candidate.numchosen == candidate.numfired
        && Simulator.gameturn - candidate.last_decision_made >= candidate.meta.repeat_interval;

    /// <summary>
    /// Gathers every matching zone with equal weight before drawing, so the order of the zones
    /// gives none an advantage.
    /// </summary>
    ZoneController? PickZone(Decision candidate)
    {
        var picker = new RandomPicker<ZoneController>();
        foreach (var place in ZonesToTry(candidate.zone))
        {
            if (meetsLocalCondition(candidate, place))
                picker.Add(place, 1f);
        }

        while (picker.Count > 0)
        {
            // A zone where this same decision is already open is discarded and another is drawn.
            var place = picker.Pop();
            if (!engaged.Exists(open => open.decision == candidate && open.zone == place))
                return place;
        }
        return null;
    }

    /// <summary>
    /// Null means that the script threw or gave no answer. Catching the exception here lets the
    /// loop over the candidates go on.
    /// </summary>
    bool? TryAsk(Decision decision, Condition phase, ZoneController? zoneContext, string errorText)
    {
        try
        {
            return Ask(decision.decision, phase, zoneContext);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, errorText);
            return null;
        }
    }

    static bool Holds(bool? answer, string noAnswerWarning, Decision decision)
    {
        if (answer == null)
            Log.Warning(noAnswerWarning, decision.ident);
        return answer == true;
    }
}
