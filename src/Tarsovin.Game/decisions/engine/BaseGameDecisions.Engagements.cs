namespace vantor.game;

public abstract partial class BaseGameDecisions
{
    /// <summary>
    /// Adds a decision to the map. Its deadline is counted from <paramref name="startTurn"/>, by default the current
    /// turn.
    /// </summary>
    public void Engage(EngagedDecision engagedDecision, int startTurn = -1)
    {
        if (!engagedDecision.isRestored)
        {
            if (engagedDecision.decision.meta.reset_event_counter)
                turnsSinceLastEngagement = 0;
            engagedDecision.decision.numfired++;
        }
        engagedDecision.engagedtime = startTurn == -1 ? Simulator.gameturn : startTurn;

        LoadOptions(engagedDecision);
        SpawnToken(engagedDecision);
        world.OnDecisionSpawned(engagedDecision);
        engaged.Add(engagedDecision);
    }

    /// <summary>
    /// Adds a decision to the map immediately, regardless of its limits and conditions. Returns null if it is unknown
    /// or invalid.
    /// </summary>
    public EngagedDecision? ForceDecision(
        string ident,
        ZoneController? zone = null,
        object? context = null,
        Node? toTrack = null
    )
    {
        if (Find(ident) is not { } found)
        {
            Log.Warning("Could not find decision '{0}' to ForceDecision()", ident);
            return null;
        }

        zone ??= HeadquartersZone;
        if (zone == null)
            Log.Warning("ForceDecision for '{0}' can't find the nexus for spawning decision at.", ident);

        var engagement = new EngagedDecision(found, zone, context) { transformToTrack = toTrack };
        Engage(engagement);
        if (ProcessEngaged(engagement))
            return engagement;

        Log.Warning("Force started a decision, but it got deleted right away.");
        return null;
    }

    /// <summary>Removes a decision from the map without an answer, in all zones.</summary>
    public void DestroyDecisions(string ident)
    {
        foreach (var engagement in engaged.FindAll(open => open.decision.ident == ident))
            Drop(engagement);
    }

    /// <summary>Runs the script, which sets the texts and options of the decision.</summary>
    public void LoadOptions(EngagedDecision engagedDecision)
    {
        using var context = Enter(engagedDecision);
        if (TryAsk(engagedDecision.decision, present_decision, engagedDecision.zone, "decision LoadOptions()") != null)
            Log.Warning("present_decision returned non null value. That is unexpected.");

        if (string.IsNullOrEmpty(engagedDecision.title))
            Log.Warning("Decision has no title.");
        if (string.IsNullOrEmpty(engagedDecision.description))
            Log.Warning("Decision has no description.");
        if (string.IsNullOrEmpty(engagedDecision.image))
            Log.Warning("Decision has no icon.");
        if (engagedDecision.options.Count == 0)
            Log.Warning("Decision did not yield any options.");
    }

    /// <summary>Processes every open decision, newest first.</summary>
    public void ProcessEngaged()
    {
        // A copy, because an overdue decision may be answered here, which can remove others.
        foreach (var engagement in Enumerable.Reverse(engaged).ToArray())
            ProcessEngaged(engagement);
    }

    /// <summary>
    /// Applies the deadline and updates the options. Returns false if the decision is no longer possible.
    /// </summary>
    /// <remarks>
    /// In a match, or with the adviser "Trained Monkey", an overdue decision is answered at random here. So even if
    /// this returns true, the decision may no longer be in <see cref="engaged"/>.
    /// </remarks>
    public bool ProcessEngaged(EngagedDecision engagedDecision)
    {
        if (!engaged.Contains(engagedDecision))
            return false;

        bool isMatch = world.launchdata.isMultiplayer;
        bool isOverdue =
            engagedDecision.isOverdue && !blockDecisions && (!isMatch || engagedDecision.hasHadTimeToAnswer);
        bool isAnsweredAtRandom = isMatch || world.staff.Contains(Staff.TrainedMonkey);
        ApplyForcePause(engagedDecision, doit: isOverdue && !isAnsweredAtRandom);

        if (!Refresh(engagedDecision))
            return false;
        // Do not answer for a player who is just reading the question.
        if (isOverdue && isAnsweredAtRandom && world.gameView.decisionWindow.Shown != engagedDecision)
            MonkeyMakesDecisions(engagedDecision);
        return true;
    }

    /// <summary>Removes a decision from the map without an answer, and undoes what showing it had changed.</summary>
    protected void Drop(EngagedDecision engagement)
    {
        engagement.results.Clear();
        Disengage(engagement);
        engagement.whenDropped?.Invoke();
    }

    ZoneController? HeadquartersZone => world.nexus.Exists() ? world.nexus.zone : null;

    void Disengage(EngagedDecision engagement)
    {
        engaged.Remove(engagement);
        ApplyForcePause(engagement, doit: false);
        if (engagement.token.Exists())
            engagement.token.Destroy();
    }

    /// <summary>Updates the options. If the decision is no longer possible, removes it and returns false.</summary>
    bool Refresh(EngagedDecision engagement)
    {
        if (!MeetsValidCheck(engagement, engagement.zone))
        {
            Log.Info(
                "Removing engaged decison '{0}' - valid_check for zone '{1}' no longer holds",
                engagement.decision.ident,
                engagement.zone
            );
            if (engagement.retainedPause)
                Log.Info("Resuming game because no longer valid decision previously paused the game.");
            Drop(engagement);
            return false;
        }

        // If all options fail, remove the decision: nobody could answer it, and its deadline would stop the game for
        // ever.
        int broken = engagement.options.RemoveAll(option =>
            !TryRun(engagement, option, outcome: false, "decision ReloadFlavours()")
        );
        if (broken > 0 && engagement.options.Count == 0)
        {
            Drop(engagement);
            return false;
        }

        using (Enter(engagement))
        {
            SetZoneContext(engagement.zone);
            engagement.setTexts?.Invoke(engagement);
        }
        engagement.options.Sort();
        return true;
    }

    /// <summary>
    /// Carries out an option or, if <paramref name="outcome"/> is false, only updates its texts. Returns false if it
    /// fails.
    /// </summary>
    bool TryRun(EngagedDecision engagement, OptionBlock option, bool outcome, string errorText)
    {
        using var context = Enter(engagement, option);
        try
        {
            EnableCondition(condition_reload_flavour_text, engagement.zone);
            UseCondition(condition_reload_flavour_text);
            option.ReloadFlavours(outcome);
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, errorText);
            return false;
        }
    }

    void SpawnToken(EngagedDecision engagement)
    {
        const int topClearance = 8;
        var place = engagement.zone ?? FallbackZone(engagement.decision.ident);
        var position = engagement.transformToTrack.Exists()
            ? engagement.transformToTrack.WorldPosition.XY()
            : place.RandomPosition(topClearance);

        engagement.token = world.tokens.SpawnToken<DecisionToken>(
            place,
            position,
            DecisionToken.Template,
            optimalPosition: true
        );
        engagement.token?.SetDecision(engagement);
    }

    ZoneController FallbackZone(string ident)
    {
        var headquarters = world.tokens.GetToken<Headquarter>();
        if (headquarters?.zone is { } home)
            return home;

        Log.Warning(
            headquarters == null
                ? "Decision '{0}' has no zone, additionally, no HQ was found to use as alternative spawn location. Decision can thus not be reached."
                : "Decision '{0}' has no zone. HQ was found to use instead, but the HQ has no zone. Decision can thus not be reached.",
            ident
        );
        Log.Warning(
            "Decision has no zone associated. This means there is no token, thus the decision can't be reached. Using arbitrary zone."
        );
        return world.zones[0];
    }
}
