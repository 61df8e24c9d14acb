/*
 * Carries one group from a lost fight to its refuge. The constructor sets the dots off and adds
 * the phases: losses at the start, the arrival, then Success, which settles the fight through
 * FleeMission.ExecuteFinishLogic. Meanwhile Simulate watches both ends of the way while the group
 * is together. A safe origin makes it turn back, and a dangerous destination makes it look for
 * another, take a tunnel or make a last stand. IsNotSafeForRebelFlee also serves FleeMission when
 * it rates targets.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

/// <summary>
/// A group that flees from a lost fight. It turns back if the soldiers leave, and looks for another destination if its
/// own is no longer safe.
/// </summary>
public class LocalFleeMission : LocalRetreatMission
{
    public readonly FleeMission fleeMission;

    public LocalFleeMission(
        MissionController controller,
        FleeMission mission,
        ZoneController zone,
        FleeMission.FleeData fleedata,
        int num_rebels
    )
        : base(controller, mission, zone, fleedata)
    {
        fleeMission = mission;
        SetOff(fleedata.destination, num_rebels, NewsEntry.Priority.High);
        AddPhase("CountAndLoseStragglers", CountAndLoseStragglers);
        AwaitArrival();
        AddPhase("Success", Success);
        MissionCompleted();
    }

    public static bool IsNotSafeForRebelFlee(
        ZoneController zone,
        WorldSimulation global,
        WorldController world,
        FleeMission.FleeData fleeData
    )
    {
        if (world.simulation.IsScenario(OfficialScenario.DaduduzodAzuv))
            return false;
        // An eruption rules the zone out even if allow_flee_to_danger is set, since that flag only
        // excuses a military presence.
        if (zone.simulation.IsErupting)
            return true;

        var local = zone.simulation;
        // Despite its name, easy_flee makes fleeing harder for the insurgents, and so the game easier.
        bool canPursue = !local.fight_active || local.fight_progress > 0.4f || global.easy_flee;
        bool watching = local.full_intel || global.easy_flee;
        // All four conditions must hold. A fort with full_intel is still open to the insurgents
        // while a fight there stands at 0.3, because canPursue is then false; at 0.5 it is closed.
        // With easy_flee, any held zone is closed unless the flag allows it.
        return FleeMission.IsHeldByMilitary(local) && canPursue && watching && !fleeData.allow_flee_to_danger;
    }

    public override bool Simulate(MissionController controller, WorldSimulation global, WorldController world)
    {
        if (IsTogether)
        {
            // Checked before the danger ahead, so a group that could do either goes home rather
            // than to a new destination.
            if (IsOriginSafe())
                TurnBack(global);
            else if (IsRunningIntoDanger)
                FindAnotherWay();
        }
        return base.Simulate(controller, global, world);
    }

    /// <summary>Adds a phase in which one insurgent hides in the zone's cave.</summary>
    public void TryEnteringCave() =>
        AddPhase(
            "TryEnteringCave",
            () =>
            {
                var local = zone.simulation;
                // Unlike FleeMission.TryEnterCave, this makes no exception for versus: the timer
                // must be above 15 there too.
                if (local is { has_cave: true, rebel_rebel: > 1, rebel_present_timer: > 15, rebel_rebel_hiding: 0 })
                    FleeMission.HideOneInCave(world, zone);
                if (local.rebel_rebel < 1)
                {
                    Log.Info("All rebels fled into cave. Aborting mission.");
                    Abort(Mission.AbortReason.ManuallyDestroyed);
                }
                return Mission.Outcome.NextAgain;
            }
        );

    Mission.Outcome CountAndLoseStragglers()
    {
        CountMembers();
        var local = origin.simulation;
        // In this case the fixed losses replace the garrison's: with a headquarters and 2 scenario
        // casualties, r2rr drops by 3, and LoseToGarrison is not called.
        if (world.simulation.IsScenario(OfficialScenario.FlyingFortress) && local.scenario_strike_has_heli)
            local.r2rr -= (local.has_militairy_hq ? 1 : 0) + world.simulation.scenario_strike_casualties;
        else if (LoseToGarrison() is > 0 and var shot)
            Log.Info("Killed {0} rebel(s) when flee mission started.", shot);

        if (LoseStragglers(out float chance) is > 0 and var caught)
            Log.Info("Killed {0} rebel(s) with {1:F2} chance when starting to flee", caught, chance);
        // Success sets recent_flee_count in the zone that a group reaches, so in versus a larger
        // group pays one more when it has to flee again from such a refuge.
        if (world.simulation.IsVersus && local.total_rebels_inc_hidden > 3 && local.recent_flee_count > 0)
            local.r2rr -= 1;
        RecordFlee();
        return Mission.Outcome.NextAgain;
    }

    Mission.Outcome Success()
    {
        var arrival = fleedata ?? throw Unset.Link();
        var refuge = arrival.destination.simulation;
        refuge.recent_flee_count = FleeMemory;
        // Raises the timer to 15 but never lowers it. The cave needs more than 15, so it does not
        // open to them straight away.
        if (arrival.increase_destination_rebel_timer)
            refuge.rebel_present_timer = MathF.Max(refuge.rebel_present_timer, 15);
        // A neighbour link with a weight of 0 or less counts as water. A zone that is not a
        // neighbour, such as a distant tunnel exit, gives null and so the ordinary event.
        bool hasCrossedWater = origin.FindNeighbour(arrival.destination) is { weight: <= 0 };
        world.gameEvents.Trigger(hasCrossedWater ? "first_taliban_river_flee" : "first_taliban_flee", zone);
        Log.Debug("Phase - FinishedWithSuccess");
        FleeMission.ExecuteFinishLogic(world, zone, rebel_count, theyAllDied: false);
        world.simulation.total_rebel_flee_count++;
        return Mission.Outcome.NextAgain;
    }

    bool IsOriginSafe() =>
        !Mission.IsRouted(origin.simulation)
        && origin.simulation.num_soldiers == 0
        && !world.simulation.IsScenario(OfficialScenario.DaduduzodAzuv);

    void TurnBack(WorldSimulation global)
    {
        Log.Debug("Origin is safe. Returning back to {0}", origin);
        foreach (var journey in journeys)
            journey.MoveTo(zone, origin);
        if (num_dots >= 1)
        {
            int returning = NumPersons();
            // A return works against the military: beliefs and talks move the opposite way to
            // ExecuteFinishLogic. Nine returning insurgents add 0.2 * 9 + 0.1 = 1.9 to the belief.
            global.rebel_battle_belief_mod += 0.2f * returning + 0.1f;
            global.temp_negotiation_mod -= 0.2f * returning + 0.2f;
            global.soldier_retreat_count++;
            // Grows with the square root: 1 insurgent costs 0, 4 cost 1, and 9 cost 2, from 2.1
            // rounded up to 3, less 1.
            int reputationLoss = Maths.CeilToInt(0.7f * MathF.Sqrt(returning)) - 1;
            world.verticalNotifications.Add(zone, -reputationLoss, VerticalNotifications.Style.Authority);
            zone.simulation.stab_change_terror_attack -= reputationLoss;
        }
        GiveUp(Mission.AbortReason.ManuallyDestroyed);
    }

    void FindAnotherWay()
    {
        var barred = destination;
        Reconsider();
        if (destination != null && NumPersons() >= 1)
        {
            ChangeDestination(barred, destination);
            return;
        }

        // The tunnel is only tried when no destination is left. If there is one but nobody is
        // under way any more, the last stand follows instead.
        if (destination == null && zone.HasTunnel)
            FleeMission.TunnelFleeMission(zone, world);
        else
            MakeLastStand();
        Abort(Mission.AbortReason.ManuallyDestroyed);
    }

    void ChangeDestination(ZoneController? barred, ZoneController target)
    {
        // A lone insurgent is spared, since the loss would end the group that is being redirected.
        int casualties = NumPersons() == 1 ? 0 : 1;
        Log.Debug(
            casualties == 0
                ? "Destination '{0}' has danger. Now moving to {1} instead. Took no casualties."
                : "Destination '{0}' has danger. Now moving to {1} instead. Took {2} casualties.",
            barred,
            target,
            casualties
        );
        if (journeys.Count == 0)
        {
            Log.Error("General failure - there's no journeys in FleeMission.");
        }
        else
        {
            journeys[0].Kill(casualties);
            journeys[0].MoveTo(zone, target);
        }
        // The kill above may have made the group smaller, so it is counted again.
        CountMembers();
    }

    // On purpose, the group counts as wiped out, although it stays in the zone alive. If no other insurgents are there,
    // it has almost lost the next fight from the start, and must then flee again or die.
    void MakeLastStand()
    {
        Log.Debug("Destination has danger and could not find an alternative. Aborting mission.");
        // Has to come before the dots are dropped, because that clears the journeys and NumPersons
        // would then return 0.
        FleeMission.ExecuteFinishLogic(world, zone, NumPersons(), theyAllDied: true);
        // Looks for other insurgents, so it must run before the group itself is released into the
        // zone.
        if (zone.simulation.rebel_rebel < 1)
        {
            // Must follow ExecuteFinishLogic, which sets the progress back to 0.5.
            zone.simulation.fight_progress = 1;
            zone.simulation.fight_active = true;
        }
        DropAllDotsWhereTheyAre();
    }
}
