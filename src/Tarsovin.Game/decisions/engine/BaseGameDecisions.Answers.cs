namespace vantor.game;

public abstract partial class BaseGameDecisions
{
    /// <summary>
    /// Carries out the player's choice if the decision is still open and the option is not locked. Returns whether it
    /// did.
    /// </summary>
    public bool TryDecide(EngagedDecision engagedDecision, OptionBlock option)
    {
        // What the player has read. Some options draw their chances again each time they are described.
        Chance[] shown = [.. option.chances];
        if (!engaged.Contains(engagedDecision) || !Refresh(engagedDecision))
            return false;
        if (option.isLocked || !engagedDecision.options.Contains(option))
            return false;

        MakeDecision(engagedDecision, option);
        ReportRolls(engagedDecision.results, shown, option.chances);
        return true;
    }

    /// <summary>Carries out an option, even if it is locked. The results are stored in the decision.</summary>
    public void MakeDecision(EngagedDecision engagedDecision, OptionBlock option)
    {
        var made = engagedDecision.decision;
        ReportChoice(made, option);
        made.last_decision_made = Simulator.gameturn;
        engagedDecision.results.Clear();
        Log.Info(
            "Executing option '{0}' outcome from decision '{1}' in zone '{2}'",
            option.title,
            made.ident,
            engagedDecision.zone
        );
        ApplyForcePause(engagedDecision, doit: false);

        var ledger = world.simulation.ledger;
        ledger.RecordChangeSinceLast();
        TryRun(engagedDecision, option, outcome: true, "MakeDecision 1");
        using (Enter(engagedDecision, option))
            TryAsk(made, always_outcome, engagedDecision.zone, "decision() outcome = true");
        ledger.RecordChangeSinceLast(engagedDecision.title);

        if (option.ident != null)
            made.optionsChosen[option.ident]++;
        PostNews(engagedDecision);
        made.numchosen++;
        if (!string.IsNullOrEmpty(made.meta.mutex))
            MutexReset(made.meta.mutex);

        engagedDecision.options.Clear();
        Disengage(engagedDecision);
        EnsureSomeResult(engagedDecision, option);
    }

    /// <summary>Chooses an open option at random, because the player has not answered in time.</summary>
    public void MonkeyMakesDecisions(EngagedDecision engagedDecision)
    {
        var open = engagedDecision.options.FindAll(option => !option.isLocked);
        if (open.Count == 0)
        {
            Log.Error("Monkey can't make decision. There are no options for decision '{0}'.", engagedDecision.title);
            return;
        }

        var picked = open.Random();
        Log.Info("Monkey picked '{0}' for decision '{1}'", picked.ident, engagedDecision.title);
        if (!world.launchdata.isMultiplayer)
            world.gameView.bottomBar.flyingtextBubble.SetValue(picked.title);
        var (dollars, reputation) = (global.dollar_currency, global.shownAuthority);
        MakeDecision(engagedDecision, picked);
        if (world.launchdata.isMultiplayer)
            TellOfLateAnswer(
                engagedDecision,
                picked,
                (int)global.dollar_currency - (int)dollars,
                Maths.RoundToInt(global.shownAuthority) - Maths.RoundToInt(reputation)
            );
    }

    // In a match the clock never waits, so the player may not even have seen the question.
    void TellOfLateAnswer(EngagedDecision answered, OptionBlock picked, int dollars, int reputation)
    {
        List<string> lines = [Locale.Text("You did not answer in time, so chance decided: {0}.", picked.title)];
        if (reputation != 0)
            lines.Add(
                Locale.Text(reputation < 0 ? "Lose {0} Reputation." : "Gain {0} Reputation.", Math.Abs(reputation))
            );
        if (dollars != 0)
            lines.Add(Locale.Text(dollars < 0 ? "Costs {0}." : "Gain {0}.", Locale.Money(Math.Abs(dollars))));
        world.gameView.eventPopup.Show(answered.heading, string.Join('\n', lines), answered.image);
        world.OnDecisionLeftToChance(answered, string.Join(' ', lines));
    }

    void ReportChoice(Decision made, OptionBlock option)
    {
        numDecisionsMade++;
        App.sharedSettings.cloud.decisions_made++;
        if (option.achievement != null)
            world.achievements.Unlock(option.achievement);
        if (made.meta.kibana)
            Analytics.Kibana("decision", [made.ident, option.ident ?? ""]);
    }

    // Reports each chance as it was shown to the player, because earlier effects of the outcome may have changed it
    // before it was rolled. A chance without a result of its own is reported with the main result: the first that is
    // neither due to a chance that came true nor a governor's bonus.
    static void ReportRolls(List<DecisionResult> results, Chance[] shown, List<Chance> rolled)
    {
        var main =
            results.Find(result =>
                result.ident != "special" && !rolled.Exists(roll => roll.cameTrue == true && roll.result == result)
            ) ?? results[0];
        foreach (var chance in shown)
        {
            int i = rolled.FindIndex(roll => roll.cameTrue != null && roll.subject == chance.subject);
            if (i < 0)
                continue;
            if (!chance.isSure)
                (rolled[i].result ?? main).rolls.Add(chance with { cameTrue = rolled[i].cameTrue });
            rolled.RemoveAt(i);
        }
    }

    void PostNews(EngagedDecision engagement)
    {
        if (engagement.results is [var first, ..])
            world.gameView.AddNews(new NewsEntry($"{engagement.title} - {first.title}", NewsEntry.Priority.High));
        else
            Log.Warning("Could not generate news from decision. There's no result message.");
    }

    static void EnsureSomeResult(EngagedDecision engagement, OptionBlock option)
    {
        if (engagement.results.Count > 0)
            return;

        Log.Error(
            "Decision '{0}' for option '{1}' did not produce any outcomes. Interjecting a generic one now.",
            engagement.decision.ident,
            option.ident
        );
        engagement.results.Add(
            new DecisionResult("error", Locale.Text("No outcome"), Locale.Text("There is no outcome."))
        );
    }
}
