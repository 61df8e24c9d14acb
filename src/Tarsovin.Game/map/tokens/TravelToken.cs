namespace vantor.game;

/// <summary>A unit that travels for some turns. It belongs to the new zone as soon as it is dropped there.</summary>
public abstract partial class TravelToken : Token
{
    /// <summary>Where the unit's travel starts: the zone it last arrived in, unless an origin was set.</summary>
    public ZoneController? lastKnownZone;
    public (int turns, PathRoute<ZoneController> route)? lastKnownRoute;
    public readonly Footprints footprints = new();
    public float travelTurns;
    public float travelTurnsElapsed;
    public int lastMovement;
    public int num_times_arrived;

    public abstract Partisan party { get; }

    public bool has_arrived => travelTurns <= travelTurnsElapsed;

    public float progress =>
        has_arrived ? 1
        : travelTurns <= 0 ? 0
        : Maths.Clamp01(travelTurnsElapsed / travelTurns);

    /// <summary>Called when the unit arrives.</summary>
    public virtual void ProgressFillCompleted()
    {
        travelTurnsElapsed = travelTurns;
        lastKnownZone = zone;
        num_times_arrived++;
    }

    public void IncrementTravelProgress()
    {
        if (has_arrived)
            return;
        travelTurnsElapsed += 1;
        if (has_arrived)
            ProgressFillCompleted();
    }

    /// <summary>Sets where the unit comes from. With a route, its journey from there starts now.</summary>
    public void SetOrigin(ZoneController? origin, (int turns, PathRoute<ZoneController> route)? route)
    {
        lastKnownZone = origin;
        lastKnownRoute = route;
        if (route is not { } planned)
            return;
        travelTurnsElapsed = 0;
        travelTurns = planned.turns;
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        lastKnownZone = zone;
        lastMovement = global.gameturn;
        if (has_arrived)
            ProgressFillCompleted();
    }

    public override bool CanMove(WorldSimulation global, WorldController world, ZoneController to) =>
        to == zone || to.CanSoldierMoveHere(party, [attachment], zone);

    public override void OnMove(WorldSimulation global, WorldController world, ZoneController? from, ZoneController? to)
    {
        // Dragging has usually computed the route. It is null if the unit was never dragged over a zone.
        if (lastKnownRoute == null && (lastKnownZone ?? from) is { } origin && to != null)
            lastKnownRoute = ComputeTravelRoute(this, world, origin, to, party, [attachment]);

        travelTurnsElapsed = 0;
        travelTurns = lastKnownRoute?.turns ?? 0;
        lastMovement = global.gameturn;
        if (travelTurns == 0)
            ProgressFillCompleted();
    }

    public override void OnHoverChange(ZoneController? previous, ZoneController? next)
    {
        if (lastKnownZone != null && next != null)
            lastKnownRoute = ComputeTravelRoute(this, world, lastKnownZone, next, party, [attachment]);
        ShowTravelRoute(lastKnownZone, next, lastKnownRoute, EvaluateZoneTravel);
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone) =>
        footprints.Destroy();

    /// <summary>Tells the player what dropping the unit on <paramref name="target"/> would do.</summary>
    public virtual void ShowTravelRoute(
        ZoneController? origin,
        ZoneController? target,
        (int turns, PathRoute<ZoneController> route)? route,
        Action<ZoneController, (int turns, PathRoute<ZoneController> route)>? conditionalAction
    )
    {
        if (origin == null)
            HideInfoBox();
        else if (target == null)
            DisplayInfoBox("travel", Locale.Text("Invalid destination"));
        else if (route is not { route.foundDestination: true } planned)
            DisplayInfoBox("travel", Locale.Text("{0} - Unreachable zone", GetName()));
        else if (target == origin)
            DisplayInfoBox("travel", DescribeCancelling(target == zone ? 0 : planned.turns));
        else if (target != zone)
            (conditionalAction ?? EvaluateZoneTravel)(target, planned);
        else if (GetTopBarStatus() is (var icon, var text))
            DisplayInfoBox(icon, text);
    }

    /// <summary>What dropping the unit on the target would do, for the status line.</summary>
    public string DescribeDrop(ZoneController? target, UIToken.FailReason failReason)
    {
        if (failReason == UIToken.FailReason.CantHoverZone && target != null)
            return target.DescribeRefusal(party, [attachment]);
        if (failReason == UIToken.FailReason.Hinterlands)
            return Locale.Text("Invalid destination");
        if (failReason != UIToken.FailReason.None || target == null || target == zone)
            return has_arrived ? DescribeCancelling(turns: 0) : DescribeJourney();
        int turns = ComputeTravelRoute(this, world, lastKnownZone ?? boundZone, target, party, [attachment]).turns;
        if (target == lastKnownZone)
            return DescribeCancelling(turns);
        return WithArrival(
            Locale.Text("{0} - Move to {1}\n(logistics: {2})", GetName(), target.DisplayName, turns),
            turns
        );
    }

    /// <summary>Adds the time of arrival to a text. The rules count turns, and players read days.</summary>
    public static string WithArrival(string plan, float turns) =>
        turns > 0 ? Locale.Text("{0} - arrives in {1} days", plan, (int)turns * Simulator.daysPerWeek) : plan;

    public virtual void EvaluateZoneTravel(ZoneController target, (int turns, PathRoute<ZoneController> route) route)
    {
        if (route.route.Count == 0)
        {
            DisplayInfoBox("travel", Locale.Text("{0} - No suitable route available", GetName()));
            return;
        }
        footprints.DrawRoute(route.route, party);
        DisplayInfoBox(
            "travel",
            WithArrival(
                Locale.Text("{0} - Move to {1}\n(logistics: {2})", GetName(), target.DisplayName, route.turns),
                route.turns
            )
        );
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        if (version >= SerializationVersion.V4)
            SerializeTravel(context, version);
    }

    /// <summary>Before version 4, these values were in the middle of a soldier's record.</summary>
    protected void SerializeTravel(Context context, SerializationVersion version)
    {
        if (version >= SerializationVersion.V3)
            context.Serialize(ref num_times_arrived);
        context.Serialize(ref travelTurns);
        context.Serialize(ref travelTurnsElapsed);
        context.Serialize(ref lastMovement);
        if (context.phase == Phase.Saving)
            context.Write(lastKnownZone?.ident ?? NoZoneIdent);
        else
            lastKnownZone = world.FindZone(context.ReadString());
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Node.Add(new Node("Footprints").With(footprints));
    }

    protected string DescribeJourney() =>
        WithArrival(
            Locale.Text(
                "{0} - Moving to {1}\n(logistics {2}/{3})",
                GetName(),
                boundZone.DisplayName,
                travelTurnsElapsed,
                travelTurns
            ),
            travelTurns - travelTurnsElapsed
        );

    // A unit that is already on its way needs time to return.
    string DescribeCancelling(int turns) => WithArrival(Locale.Text("{0} - Cancel movement", GetName()), turns);
}
