/*
 * Puts free builders to work each turn, and starts projects for experts. CommenceNewActions first
 * scores every place where an action could start and groups the places by builder type and build
 * family; only then does it draw projects at random from the best ones. Because starts change what
 * is still possible, TryStartOne checks each place again before it calls StartAction. StartAction
 * keeps the family counts, the zone's project list and the builder pool in step, and loading a
 * save uses it too. ForceBegin goes around the limits and leaves counts and pool alone.
 */
namespace vantor.game;

public partial class ZoneActions
{
    /// <summary>
    /// Failed attempts count too. This also bounds the loop for Simple builders, whose pool is too
    /// large to run out.
    /// </summary>
    const int AttemptsPerBuilderType = 9;

    /// <summary>The places where a project of one build family could start this turn, best first.</summary>
    sealed class Family(ZoneAction first)
    {
        /// <summary>The place is drawn from this many of the best ones, or from all if this is below 1.</summary>
        public readonly int spread = first.gov_reach_rand_spread;
        /// <summary>
        /// An entry is a pair, so a zone appears once for each action of the family that could
        /// start there.
        /// </summary>
        public readonly SortedPicker<(ZoneAction action, ZoneController zone)> picker = new();
    }

    public void CommenceNewActions(WorldSimulation global, WorldController world)
    {
        // Indexed by the enum's integer value, like the builder arrays.
        var offers = Builders.Map(_ => new Dictionary<string, Family>());
        foreach (var action in actions)
        {
            if (!action.HasInitiatives(world.techs))
                continue;
            List<(float score, ZoneController zone)>[]? sites = null;
            foreach (var builder in Builders)
            {
                if (!CanTakeOn(builder, action))
                    continue;
                // Computed once per action, and only if some builder type can take it on. The
                // scores do not depend on the builder, so the types share the result.
                sites ??= ComputeApplicableZones(global, world, action);
                Offer(offers[(int)builder], action, sites[(int)builder]);
            }
        }

        // Types are served in enum order, so a zone filled by Rural builders is already full when
        // Generic ones get their turn.
        foreach (var builder in Builders)
            StartProjects(builder, offers[(int)builder]);
    }

    /// <summary>The zones where the action could start, with their scores, for each type of builder.</summary>
    public List<(float score, ZoneController zone)>[] ComputeApplicableZones(
        WorldSimulation global,
        WorldController world,
        ZoneAction action
    )
    {
        var sites = Builders.Map(_ => new List<(float score, ZoneController zone)>());
        foreach (var zone in world.zones)
        {
            if (!action.IsApplicable(world, zone) || IsFullyBusy(zone))
                continue;
            float score = Score(global, action, zone);
            foreach (var builder in Builders)
                if (CanZoneUseBuilder(zone, builder))
                    sites[(int)builder].Add((score, zone));
        }
        return sites;
    }

    /// <summary>
    /// Additions come first, then the factors scale the whole sum. With a reach of 0.5, a met
    /// concern, a modifier of 0.2, stability 0.5 and no government control, the sum is 0.5 + 0.4 +
    /// 2.5 = 3.4. If no other factor applies and two projects already run, the result is 3.4 *
    /// 0.36, about 1.22.
    /// </summary>
    static float Score(WorldSimulation global, ZoneAction action, ZoneController zone)
    {
        var local = zone.local;
        float score = local.gov_reach;
        if (MeetsConcern(action, zone))
        {
            score += 2f * local.priority_modifer;
            // Squaring favours stable zones strongly: stability 0.5 adds 2.5, while 1 adds 10.
            if (!local.zone_gov_control)
                score += 10f * (local.stability * local.stability);
        }

        if (zone.core_zone_type == CoreZoneType.Remote && !local.has_militairy_hq)
            score *= 0.5f;
        if (local.neighbours_with_rebels >= 1)
            score *= 0.6f;
        if (local.neighbour_rebels_territory_count > 0f)
            score *= 0.5f;
        if (local.adjusted_intel >= 1f)
            score *= 1.4f;
        if (zone.tokens.HasToken<DevAidBuilder>())
            score *= 5f;
        if (local.has_expert)
            score *= 2f;
        if (global.peace_or_control_victory && local.zone_gov_control)
            score *= 0.5f;
        if (
            (action.priority_target, zone.core_zone_type)
            is
                ("urban", CoreZoneType.Urban)
                or
                ("rural", CoreZoneType.Rural)
        )
            score *= 5f;
        // Each running project takes off 40%, which spreads work over the zones. Projects started
        // later in the same turn do not lower scores that are already computed.
        return score * MathF.Pow(0.6f, zone.actions.active.Count);
    }

    /// <summary>
    /// The test for None is needed because a zone without a concern holds a priority of type None,
    /// which would otherwise match each action that answers nothing.
    /// </summary>
    static bool MeetsConcern(ZoneAction action, ZoneController zone) =>
        action.priority_type != TechVariables.ZoneActionPriorityType.None
        && zone.actions.active_priority == action.priority_type;

    /// <summary>
    /// The projects of experts count here as well and can push a zone past its maximum, so the test
    /// is not for equality.
    /// </summary>
    bool IsFullyBusy(ZoneController zone) => zone.actions.active.Count >= MaxBuilders(zone);

    bool CanTakeOn(Builder builder, ZoneAction action)
    {
        int type = (int)builder;
        if (global_builder_pool[type] < 1)
            return false;
        int running = active_action_families[type][action.action_family];
        // A Simple builder may exceed the family limit up to the action's own number. With a limit
        // of 1, a number of 3 and 2 running, the first test fails but 2 < 3 lets it through.
        return active_build_families[type][action.build_family] < max_builders_per_build_family[type]
            && (
                running < max_builders_per_action_family[type]
                || (builder == Builder.Simple && running < action.number_of_simple_builders)
            );
    }

    static void Offer(
        Dictionary<string, Family> offers,
        ZoneAction action,
        List<(float score, ZoneController zone)> sites
    )
    {
        // Without this, a family with no places could enter the offers and use up an attempt.
        if (sites.Count == 0)
            return;
        // The first action offered sets the spread for its whole family.
        if (!offers.TryGetValue(action.build_family, out var family))
            offers[action.build_family] = family = new Family(action);
        foreach (var (score, zone) in sites)
            family.picker.Add((action, zone), score);
    }

    void StartProjects(Builder builder, Dictionary<string, Family> offers)
    {
        int started = 0;
        for (int attempt = 0; attempt < AttemptsPerBuilderType; attempt++)
        {
            // This is the usual end: no free builder or nothing left to build. The message below
            // appears only when all attempts are used up.
            if (global_builder_pool[(int)builder] < 1 || offers.Count == 0)
                return;
            if (TryStartOne(builder, offers))
                started++;
        }

        Log.Verbose(
            "Could not started enough jobs for {0} builder, {1} builders left. Did successfully start {2} local actions.",
            builder,
            global_builder_pool[(int)builder],
            started
        );
    }

    bool TryStartOne(Builder builder, Dictionary<string, Family> offers)
    {
        // The draw is made among families before places, so a family does not gain entries here by
        // having many suitable zones.
        var (name, family) = offers.Random(rng);
        if (family == null)
            return false;

        var best = family.picker.PickTop(family.spread < 1 ? 9999 : family.spread);
        if (best.Count == 0)
        {
            if (!offers.Remove(name))
                Log.Error("Could not remove empty family.");
            return false;
        }

        var (action, zone) = best.Random(rng);
        if (action == null)
        {
            Log.Error(
                "CommenceNewActions3() tried to start null action in null zone. Picker contains {0} items. picked contains {1} items.",
                family.picker.Count,
                best.Count
            );
            return false;
        }

        // The place is removed before it is checked again, so a rejected one cannot be drawn a
        // second time this turn.
        if (family.picker.Remove((action, zone)) == 0)
            Log.Warning(
                "Could not remove action '{0}' in zone '{1}' from a picker of {2} items.",
                action,
                zone,
                family.picker.Count
            );
        if (family.picker.Count == 0 && !offers.Remove(name))
            Log.Warning("Action family '{0}' could not be removed.", name);

        // A project that was started earlier this turn may have taken the place.
        if (!action.IsApplicable(world, zone) || IsFullyBusy(zone))
            return false;

        StartAction(action, zone, builder, -1, 0f);
        int type = (int)builder;
        // StartAction has already counted the new project. With a build family limit of 1, one
        // start therefore closes the family for this builder type this turn. The family may
        // already be gone if its last place was just taken; Remove then does nothing.
        if (
            active_build_families[type][action.build_family] >= max_builders_per_build_family[type]
            || active_action_families[type][action.action_family] >= max_builders_per_action_family[type]
        )
            offers.Remove(name);
        return true;
    }

    /// <summary>
    /// Starts a project with a builder of this type. If the start turn is negative, the current turn is used.
    /// </summary>
    public LocalZoneAction StartAction(
        ZoneAction action,
        ZoneController zone,
        Builder builder,
        int start_turn,
        float initial_points
    )
    {
        // No limits are checked here. Callers that must respect them do so first, while loading
        // restarts whatever was saved.
        int type = (int)builder;
        active_build_families[type][action.build_family] += 1;
        active_action_families[type][action.action_family] += 1;

        var project = new LocalZoneAction(
            action,
            start_turn < 0 ? Simulator.gameturn : start_turn,
            LocalZoneAction.State.Active,
            builder,
            zone.SpawnRandomHammer(),
            initial_points
        );
        zone.actions.active.Add(project);
        // Loading can restart more projects than the pool has builders, so the count stops at 0.
        global_builder_pool[type] = Math.Max(0, global_builder_pool[type] - 1);
        return project;
    }

    /// <summary>
    /// Starts a project for an expert. It takes no builder, although it is recorded with a generic one.
    /// <paramref name="classification"/> is the tab of the project's initiative.
    /// </summary>
    public (LocalZoneAction? action, Tech? tech, int candidates) ForceBegin(
        WorldSimulation global,
        WorldController world,
        ZoneController zone,
        bool ignore_gov_reach,
        bool ignore_tech_dependencies,
        bool tags_only,
        bool always_check_intel,
        bool prioritise_zone_priorities,
        int classification,
        bool applied_techs_only
    )
    {
        var candidates = new RandomPicker<(ZoneAction, Tech)>(rng);
        foreach (var action in actions)
        {
            if (world.techs.GetTech(action) is not { } tech)
                Log.Once(
                    "Project '{0}' its parent tech '{1}' is not found. This is bad.",
                    action.ident,
                    action.parent_tech
                );
            else if (
                (int)tech.tab_classification == classification
                && (tech.is_applied || !applied_techs_only)
                && action.IsApplicable(
                    world,
                    zone,
                    ignore_tech_dependencies,
                    ignore_gov_reach,
                    tags_only,
                    always_check_intel
                )
            )
                candidates.Add((action, tech), prioritise_zone_priorities && MeetsConcern(action, zone) ? 1000f : 1f);
        }
        // Callers must expect a null project when nothing qualifies.
        if (candidates.Count == 0)
            return (null, null, 0);

        var (chosen, parent) = candidates.Pick();
        // No count or pool changes here, and the zone's maximum is not checked.
        // RecogniseExpertProjects relies on the unchanged counts to find these projects after
        // loading, so counting them here would make them look like normal ones.
        var project = new LocalZoneAction(
            chosen,
            Simulator.gameturn,
            LocalZoneAction.State.ForcedActive,
            Builder.Generic,
            zone.SpawnRandomHammer(),
            0f
        );
        // The project still fills a place in the zone, which can hold back normal starts there.
        zone.actions.active.Add(project);
        return (project, parent, candidates.Count);
    }
}
