namespace vantor.game;

/// <summary>
/// A group of dots that walks from one zone to another. They are counted as travelling in the zone that they are in.
/// </summary>
public partial class Journey
{
    public enum Intent
    {
        Unknown,
        Retreat,
        Advance,
    }

    static int lastDebugId = -1;

    /// <summary>Null once the journey is over.</summary>
    public List<Dot>? dots;
    public ZoneController from;
    public ZoneController to;
    public readonly DotSystem dotsystem;
    public readonly int poptype;
    public readonly Intent intent;

    /// <summary>0 except while a dot is arriving, because it then leaves the journey.</summary>
    public int dots_arrived;

    /// <summary>The zones that the latest route leads through, in order.</summary>
    public readonly List<ZoneController> zonesAlongJourney = [];

    /// <summary>Whether the route may run outside the zones even away from roads, and may cross water.</summary>
    public readonly bool considerOutsideZone;

    readonly HashSet<ZoneController> announcedZones = [];

    public Journey(
        DotSystem dotsystem,
        int poptype,
        Intent intent,
        IEnumerable<Dot> initialDots,
        ZoneController from,
        ZoneController to,
        bool considerHexesOutsideZone
    )
    {
        this.dotsystem = dotsystem;
        this.poptype = poptype;
        this.intent = intent;
        considerOutsideZone = considerHexesOutsideZone;
        dots = [.. initialDots];
        MoveTo(from, to);
        location = ComputeMajorityZone();
    }

    /// <summary>The zone that most of the group is in.</summary>
    public ZoneController location { get; set; }

    /// <summary>If set, the journey does not end when its last dot arrives. At present, nothing sets it.</summary>
    public bool claimed { get; set; }

    public string debugid => field ??= $"{++lastDebugId}-journey";

    public Lattice lattice => dotsystem.world.lattice;

    public int dots_transit => NumDotsTransit();

    public static ZoneController DetermineZone(Dot dot) => dot.zone;

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (dots == null)
            return;
        foreach (var dot in dots)
            dot.SimulateQ0(global, world);
    }

    public bool ShouldBeDeleted() => dots == null;

    public int NumDots() => dots?.Count ?? 0;

    public int NumDotsTransit() => dots == null ? 0 : dots.Count - dots_arrived;

    public int NumPersons()
    {
        if (dots != null)
            return dots.Sum(dot => dot.num_persons);
        Log.Warning("Calling NumPersons() on a journey that's about to be deleted.");
        return 0;
    }

    /// <summary>The mean position of the group, or that of its last zone if no dots are left.</summary>
    public Vector2 ComputePosition()
    {
        if (dots is not { Count: > 0 })
            return location.position;
        var sum = Vector2.Zero;
        foreach (var dot in dots)
            sum += dot.Node.WorldPosition.XY();
        return sum / dots.Count;
    }

    public ZoneController ComputeMajorityZone()
    {
        if (dots?.GroupBy(DetermineZone).MaxBy(group => group.Sum(dot => dot.num_persons)) is { } largest)
            return largest.Key;
        Log.Warning("Could not determine where the journey is. Dots are not in a zone. Returning 'from'.");
        return from;
    }

    /// <summary>
    /// Called by a dot for each cell that it reaches. Returns false when the dot has arrived, and must not call this
    /// again.
    /// </summary>
    public bool OnDotArrived(Dot dot, Hex previous, Hex current)
    {
        if (previous.zone == current.zone)
            return true;

        Uncount(dot, "OnDotArrived previous.zone");
        if (current.zone != null)
        {
            Count(dot, current.zone, "OnDotArrived current.zone");
            dotsystem.SetJourneyOrigin(current.zone, location, intent, poptype);
        }
        if (previous.zone != null && current.zone != null && announcedZones.Add(current.zone))
            AnnounceCrossing(previous.zone, current.zone);
        location = ComputeMajorityZone();
        if (current.zone != to)
            return true;

        Arrive(dot);
        return false;
    }

    /// <summary>Takes over another journey's dots, and ends that journey.</summary>
    public void Merge(Journey journey)
    {
        if (claimed != journey.claimed)
            Log.Warning("Merging a journey of which one is claimed and the other is not. This is indicative of a bug.");
        if (poptype != journey.poptype)
        {
            Log.Warning("Merging two journeys with different poptype. E.g., merging rebels into armies. Ignored.");
            return;
        }
        if (to != journey.to)
            Log.Warning("Merging journeys with different destination. Behaviour is currently not well understood.");
        if (journey == this)
        {
            Log.Warning("Merging a journey into itself.");
            return;
        }

        dots_arrived += journey.dots_arrived;
        foreach (var dot in journey.dots ?? [])
        {
            (dots ??= []).Add(dot);
            dot.newjourney = this;
        }
        journey.dots = null;
    }

    public void UnClaim()
    {
        if (!claimed && NumDotsTransit() == 0)
            Log.Warning(
                "Unclaiming journey when nothing is in transit. This means Release() will never be called. (that's a bug)"
            );
        claimed = false;
    }

    void AnnounceCrossing(ZoneController exited, ZoneController entered)
    {
        // At a corner of several zones, a step can lead to a zone that is not a neighbour. There is no border for the
        // arrow then.
        if (!dotsystem.world.simulation.rebel_hidden && exited.FindNeighbour(entered) != null)
            exited.ShowArrow(entered, NumPersons());
        if (intent == Intent.Retreat)
            SoundController.Play("audio/insurgents_fleeing-v1");
    }

    void Arrive(Dot dot)
    {
        // A dot reports a frame's steps once it has taken them all, so it may have left the destination again already.
        dot.zone = to;
        if (++dots_arrived > NumDots())
            Log.Warning("More dots arrived than are in the journey. {0} vs {1}", dots_arrived, NumDots());
        Release(dot, forKilling: false);
    }

    void Count(Dot dot, ZoneController zone, string reason)
    {
        dot.countedIn = zone;
        dotsystem.ChangeTraveling(zone, dot.num_persons, poptype, reason);
    }

    void Uncount(Dot dot, string reason)
    {
        Deduct(dot, dot.num_persons, reason);
        dot.countedIn = null;
    }

    void Deduct(Dot dot, int persons, string reason)
    {
        if (dot.countedIn is { } zone)
            dotsystem.ChangeTraveling(zone, -persons, poptype, reason);
    }
}
