/*
 * Sends part of a zone's insurgents to one other zone in the turn after an airstrike. UrgeToBegin
 * picks the moment; CreateLocalMissions then pops the best target from FleeMission's picker, draws
 * a group size and hands both to a LocalAirstrikeFleeMission. Its constructor sets the group off
 * and adds the phases. After that, Simulate checks the destination for danger before the base
 * class does its step, and redirects the group or ends the mission.
 */
namespace vantor.game;

/// <summary>
/// Some of a zone's insurgents flee in the turn after an airstrike, if <c>max_rebels_flee_airstrike</c> allows it.
/// </summary>
public class AirstrikeFleeMission : Mission
{
    public AirstrikeFleeMission(int index, string ident)
        : base(index, ident, "airstrike_flee")
    {
        max_active = 1000;
        halt_on_soldier = halt_on_security_chance = halt_on_airstrike = false;
    }

    public override bool CanBegin(WorldController world) => true;

    public override float UrgeToBegin(WorldController world, ZoneController zone)
    {
        // True in one turn only: a strike in turn 7 counts in turn 8, and no longer in turn 9.
        bool wasJustStruck = zone.simulation.air_strike_last_turn + 1 == world.simulation.gameturn;
        return world.simulation.max_rebels_flee_airstrike > 0 && zone.simulation.rebel_rebel > 1 && wasJustStruck
            ? 10000
            : 0;
    }

    public override List<LocalMission> CreateLocalMissions(
        MissionController controller,
        WorldController world,
        ZoneController zone,
        bool wasForced
    )
    {
        int present = zone.simulation.rebel_rebel;
        if (present < 1 || FleeMission.CreateTargetPicker(world, zone) is not { Count: > 0 } destinations)
            return [];

        // At most half of those present run, rounded down: 5 present and a maximum of 3 give
        // min(2, 4) = 2. A lone insurgent gives 0, which the next line raises to 1.
        int limit = (int)MathF.Min(present / 2, world.simulation.max_rebels_flee_airstrike + 1);
        int running = Rand.Int(1, Math.Max(1, limit));
        Log.Debug("Airstrike caused {0} rebels to run to {1} zone(s)", running, 1);
        return [new LocalAirstrikeFleeMission(controller, this, zone, destinations.Pop(), running)];
    }
}

/// <summary>
/// A group that flees from an airstrike. Unlike the arrival of a <see cref="LocalFleeMission"/>, its arrival does not
/// count as a fight that the insurgents have lost.
/// </summary>
public class LocalAirstrikeFleeMission : LocalRetreatMission
{
    public readonly AirstrikeFleeMission fleeMission;

    public LocalAirstrikeFleeMission(
        MissionController controller,
        AirstrikeFleeMission mission,
        ZoneController zone,
        FleeMission.FleeData fleedata,
        int num_rebels
    )
        : base(controller, mission, zone, fleedata)
    {
        fleeMission = mission;
        world.gameEvents.Trigger("taliban_airstrike_flee_warn", zone);
        SetOff(fleedata.destination, num_rebels, NewsEntry.Priority.Medium);
        AddPhase("TakeCount", TakeCount);
        AwaitArrival();
        MissionCompleted();
    }

    public override bool Simulate(MissionController controller, WorldSimulation global, WorldController world)
    {
        if (IsTogether && IsRunningIntoDanger)
            FindAnotherWay();
        return base.Simulate(controller, global, world);
    }

    Mission.Outcome TakeCount()
    {
        // Counts the group before the losses and records the flight after them. The numbers lost
        // are not needed here, so both results are ignored.
        CountMembers();
        LoseToGarrison();
        LoseStragglers(out _);
        RecordFlee();
        return Mission.Outcome.NextAgain;
    }

    void FindAnotherWay()
    {
        var barred = destination;
        Reconsider();
        if (destination == null)
        {
            // Despite the message, the insurgents survive, in the zone that they have reached.
            Log.Info("Rebels can't flee from airstrike to safety. Killing all rebels now.");
            // Must precede the abort, so that the dots are released and the list of journeys is
            // empty by then.
            DropAllDotsWhereTheyAre();
            Abort(Mission.AbortReason.ManuallyDestroyed);
            return;
        }

        Log.Info("Destination '{0}' has danger. Now moving to {1} instead.", barred, destination);
        // The diversion costs no lives here, whereas LocalFleeMission.ChangeDestination kills one
        // of a larger group.
        if (journeys.Count == 0)
            Log.Error("General failure - there's no journeys in AirstrikeFleeMission.");
        else
            journeys[0].MoveTo(zone, destination);
    }
}
