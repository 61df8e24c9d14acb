namespace vantor.game;

public partial class Expert
{
    public int action_capacity = 1;

    /// <summary>The projects that the expert has started and still supports.</summary>
    public readonly List<ExpertAction> actions = [];
    public int num_actions_completed;

    public record ExpertAction(LocalZoneAction action, ZoneController actionZone);

    /// <summary>Starts one project in a zone, and pays for it if its initiative has not been bought.</summary>
    /// <param name="tryHard">
    /// Whether an earlier search among the usual projects found none, so that they can be skipped.
    /// </param>
    /// <param name="extraAction">Whether the project is in a neighbouring zone.</param>
    /// <returns>
    /// <c>nothingStarted</c> is also true for a project that the expert cannot pay for, and so does not support.
    /// </returns>
    public (bool tryHard, bool nothingStarted, LocalZoneAction? action) ExecuteAction(
        ZoneController zone,
        bool tryHard,
        bool extraAction
    )
    {
        bool isShortOfMoney = !global.expert_corruption_build && global.dollar_currency < global.expert_build_cost;
        var (action, tech) = tryHard ? default : Begin(zone, anythingGoes: false, appliedOnly: false);
        if (action == null)
        {
            (action, tech) = Begin(zone, anythingGoes: true, appliedOnly: isShortOfMoney);
            tryHard = true;
        }
        if (action == null)
            return (tryHard, true, null);

        if (tech is { is_applied: false })
        {
            if (isShortOfMoney)
            {
                // The first search does not look at the price. The project goes on without the expert's support.
                Log.Warning("Project '{0}' started, when tech cannot be afforded.", action.action.ident);
                return (tryHard, true, action);
            }
            PayFor(tech, zone, extraAction);
        }
        actions.Add(new ExpertAction(action, zone));
        return (tryHard, false, action);
    }

    public void CancelAllActions()
    {
        for (int i = actions.Count - 1; i >= 0; i--)
        {
            var (project, site) = actions[i];
            // The list may still contain projects that have already ended. The player has been told about those.
            if (project.shouldBeDeleted)
                continue;
            Log.Debug("Cancelling {1} action in {0}", site.ident, project.action.short_name);
            if (!world.zoneactions.CancelAction(project, site, displayNotification: true))
                Log.Warning(
                    "Expert action '{0}' in zone '{1}' did not actually stop. Maybe it wasn't started to begin with?",
                    project.action.ident,
                    site.ident
                );
        }
        actions.Clear();
    }

    (LocalZoneAction? action, Tech? tech) Begin(ZoneController zone, bool anythingGoes, bool appliedOnly)
    {
        var (action, tech, _) = world.zoneactions.ForceBegin(
            global,
            world,
            zone,
            ignore_gov_reach: anythingGoes,
            ignore_tech_dependencies: anythingGoes,
            tags_only: false,
            always_check_intel: anythingGoes,
            prioritise_zone_priorities: anythingGoes,
            classification: (int)TechVariables.Tab.Civilian,
            applied_techs_only: appliedOnly
        );
        return (action, tech);
    }

    void PayFor(Tech tech, ZoneController zone, bool extraAction)
    {
        if (global.expert_corruption_build)
        {
            float factor = extraAction ? 0.5f : 1;
            global.corruption += 0.02f * factor;
            global.corruption_max += 0.008f * factor;
            return;
        }

        flyingtext?.lastValue = global.dollar_currency;
        global.dollar_currency -= global.expert_build_cost;
        global.ledger.Record(Locale.T("Experts"), -global.expert_build_cost);
        flyingtext?.SetValue(global.dollar_currency);
        tech.dollar_cost_discount += global.expert_build_cost;
        world.gameEvents.Trigger("expert_explain_cost", zone);
    }

    void Work(ZoneController zone)
    {
        zone.simulation.build_point_actual *= global.expert_fast_build ? 3 : 1.5f;
        bool tryHard = false;
        for (int free = action_capacity - actions.Count; free > 0; free--)
        {
            tryHard = ExecuteAction(zone, tryHard, extraAction: false).tryHard;
            if (global.expert_additional_zones >= 1)
                tryHard = WorkNextDoor(zone, tryHard);
        }
    }

    bool WorkNextDoor(ZoneController zone, bool tryHard)
    {
        var sites = new SortedPicker<ZoneController>();
        foreach (var neighbour in zone.neighbours)
            sites.Add(neighbour.zone, NeedOf(neighbour.zone));
        foreach (var site in sites.PopTop(global.expert_additional_zones))
            tryHard = ExecuteAction(site, tryHard, extraAction: true).tryHard;
        return tryHard;
    }

    // Infinite for a zone with a concern in which nothing was ever built, so that it comes first.
    float NeedOf(ZoneController zone)
    {
        float priority = zone.simulation.priority_modifer;
        float need = priority == 0 ? 0 : 100f / zone.actions.history.Count * priority;
        if (global.IsScenario(MetaVariables.OfficialScenario.OnlyExperts))
            need += 0.01f;
        if (zone.core_zone_type == CoreZoneType.Remote)
            need *= 0.5f;
        return zone.simulation.zone_gov_control ? need * 0.2f : need;
    }

    void ForgetFinishedProjects()
    {
        for (int i = actions.Count - 1; i >= 0; i--)
        {
            var project = actions[i].action;
            if (project.state == LocalZoneAction.State.Completed)
                num_actions_completed++;
            if (project.shouldBeDeleted)
                actions.RemoveAtSwap(i);
        }
    }
}
