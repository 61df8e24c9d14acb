/*
 * Spreads insurgents out from zones that have few free ways out for their number. The mission
 * decides whether a zone qualifies; its local mission then picks a neighbour, moves part of the
 * group there and completes. Both look at connected neighbours only.
 */
namespace vantor.game;

/// <summary>Moves some insurgents from a crowded zone to a neighbouring one without soldiers.</summary>
public class TacticalMovementMission : Mission
{
    public TacticalMovementMission(int index, string ident)
        : base(index, ident, "movement") => max_active = 1000;

    /// <summary>
    /// True about one time in ten.
    /// </summary>
    public override bool CanBegin(WorldController world) => !Utils.Chance(0.9f);

    public override float UrgeToBegin(WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        // Insurgents who can raid also leave zones with soldiers.
        bool isHeldBySoldiers = local.num_soldiers > 0 && !world.simulation.rebel_raid;
        if (local.recent_flee_count > 0 || local.rebel_rebel < 3 || IsRouted(local) || isHeldBySoldiers)
            return 0;

        // Ways out are connected neighbours with neither a Soldier token nor a fort.
        int waysOut = zone.neighbours.Count(next =>
            next.IsConnected && !next.zone.tokens.HasToken<Soldier>() && !next.zone.simulation.has_fort
        );
        // Needs fewer ways out than a quarter of the insurgents, rounded up. With 3 insurgents the
        // limit is 1, so only a zone with no way out counts; with 8 it is 2, so one way out still
        // counts.
        bool isCrowded = waysOut < Maths.CeilToInt(0.25f * local.rebel_rebel);
        // Hostile support serves as the probability, so the same crowded zone may pass one time
        // and fail the next.
        return isCrowded && Utils.Chance(local.hostile_support_perc) ? 1 : 0;
    }

    public override List<LocalMission> CreateLocalMissions(
        MissionController controller,
        WorldController world,
        ZoneController zone,
        bool wasForced
    ) => [new LocalTacticalMovementMission(controller, this, zone)];
}

public class LocalTacticalMovementMission : LocalMission
{
    public LocalTacticalMovementMission(MissionController controller, Mission mission, ZoneController zone)
        : base(controller, mission, zone)
    {
        // Comes first because the move needs the destination that this phase sets.
        AddPhase("PickDestination", PickDestination);
        MoveToDestination(0.4f, 0.5f, Journey.Intent.Advance);
        AwaitArrival();
        MissionCompleted();
    }

    // Takes the first suitable neighbour. With rebel_forts_attack_focus, each neighbour with a fort resets the choice,
    // and from then on only forts qualify.
    Mission.Outcome PickDestination()
    {
        bool wantsFort = false;
        foreach (var next in zone.neighbours.Where(next => next.IsConnected))
        {
            var local = next.zone.simulation;
            if (world.simulation.rebel_forts_attack_focus && local.has_fort)
                (destination, wantsFort) = (null, true);

            // Without the fort focus wantsFort stays false, so neighbours with a fort never
            // qualify. With it, a free plain neighbour followed by a free fort is picked first,
            // then dropped for the fort.
            bool isOption = local.has_fort == wantsFort && local.num_soldiers == 0 && !Mission.IsRouted(local);
            Log.Debug(isOption ? "option = {0}" : "not = {0}", next.zone);
            if (isOption)
                destination ??= next.zone;
        }

        if (destination == null)
            GiveUp(Mission.AbortReason.FailedToStart);
        else
            Log.Debug("Picked for tactical retreat = {0}", destination);
        return Mission.Outcome.Next;
    }
}
