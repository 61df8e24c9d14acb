namespace vantor.game;

/// <summary>
/// The common part of fleeing from a lost fight and from an airstrike: a group leaves its origin, and checks on the way
/// whether its destination is still safe.
/// </summary>
public abstract class LocalRetreatMission : LocalMission
{
    /// <summary>The number of turns after which a zone forgets that insurgents fled from it or to it.</summary>
    protected const int FleeMemory = 20;

    public readonly ZoneController origin;
    public int rebel_count;
    public int num_dots;

    /// <summary>The current destination and its odds; null if there is nowhere left to go.</summary>
    public FleeMission.FleeData? fleedata;

    protected LocalRetreatMission(
        MissionController controller,
        Mission mission,
        ZoneController zone,
        FleeMission.FleeData fleedata
    )
        : base(controller, mission, zone)
    {
        this.fleedata = fleedata;
        destination = fleedata.destination;
        origin = zone;
    }

    /// <summary>
    /// Whether no dot has arrived or been lost since the last count. Only then can the group change its destination.
    /// </summary>
    protected bool IsTogether => NumDots() == num_dots;

    protected bool IsRunningIntoDanger =>
        fleedata != null
        && LocalFleeMission.IsNotSafeForRebelFlee(fleedata.destination, world.simulation, world, fleedata);

    protected void SetOff(ZoneController target, int num_rebels, NewsEntry.Priority priority)
    {
        string name = target.DisplayName;
        PostEither(
            priority,
            Locale.Text("Local rebels flee to {0}", name),
            Locale.Text("Insurgents take refuge in {0}", name)
        );
        MoveToDestination(num_rebels, Journey.Intent.Retreat, world.simulation.rebels_flee_across_water);
    }

    protected void CountMembers()
    {
        rebel_count = NumPersons();
        num_dots = NumDots();
    }

    protected void Reconsider()
    {
        fleedata = FleeMission.ReconsiderDestination(world, zone, fleedata);
        destination = fleedata?.destination;
    }

    /// <summary>
    /// Subtracts the insurgents that a garrison or headquarters kills in the origin, and returns how many. Soon after
    /// an earlier flight, it kills none.
    /// </summary>
    protected int LoseToGarrison()
    {
        var local = origin.simulation;
        if (!(local.has_militairy_hq || local.has_fort) || local.recent_flee_count >= 1)
            return 0;
        int losses = world.simulation.fort_policing_1 ? 2 : 1;
        local.r2rr -= losses;
        return losses;
    }

    /// <summary>
    /// Subtracts a random number of stragglers in the origin, and returns how many. Soon after an earlier flight, there
    /// are none.
    /// </summary>
    /// <param name="chance">The chance that there were any.</param>
    protected int LoseStragglers(out float chance)
    {
        var local = origin.simulation;
        int pursuers = local.num_support + (local.neighbour_has_fort ? 1 : 0) + 1;
        chance = local.internal_gov_travel * world.simulation.chance_of_flee_failure * pursuers;
        if (local.recent_flee_count >= 1 || !Utils.Chance(chance))
            return 0;
        int losses = Rand1.Int(0, local.num_support) + 1;
        local.r2rr -= losses;
        return losses;
    }

    protected void RecordFlee()
    {
        origin.simulation.recent_flee_count = FleeMemory;
        origin.simulation.total_flee_count++;
    }
}
