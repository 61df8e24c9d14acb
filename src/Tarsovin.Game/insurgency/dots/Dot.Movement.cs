namespace vantor.game;

public partial class Dot
{
    const float MarchingSpeed = 30;
    const float LookAhead = 50;

    /// <summary>The point that the dot walks to while it has no route.</summary>
    public Vector2 goal;
    public Interpolator<float> speed = new(15, 15, 1 / 0.5f);
    public PathRoute<Hex>? route;
    public Hex? endHexGoal;
    public Hex? currentHexGoal;
    public Vector2 dir;
    public int routeIndex;
    public float swayMagnitudeMax = 10;
    float swayMagnitude = 10;
    float swayTime;
    float perpOffset = 2.5f;

    /// <summary>The dot's real position. It is drawn swaying around this point.</summary>
    public Vector2 pos { get; set; }

    /// <summary>Whether the dot marches to a destination instead of wandering.</summary>
    public bool isTransfering
    {
        get;
        set
        {
            speed.SetNewTargetValue(value ? MarchingSpeed : RandomWanderingSpeed());
            field = value;
        }
    }

    float Sway => Utils.PerlinNoise(-swayMagnitude, swayMagnitude, swayTime);

    /// <summary>Ends any route, assigns the dot to a zone and sends it straight there.</summary>
    public void MoveTo(ZoneController? zone, bool moveToCenter)
    {
        if (zone == null)
        {
            Log.Warning("Moving a dot to a null zone.");
            return;
        }
        this.zone = zone;
        goal = moveToCenter ? zone.position : RandomSpot();
        isTransfering = true;
        if (route == null)
            return;
        route = null;
        routeIndex = int.MaxValue;
    }

    public void MoveTo(Hex? hex)
    {
        if (hex == null)
        {
            Log.Warning("Moving a dot to a null hex.");
            return;
        }
        if (hex.zone == null)
            Log.Info("Dot moved onto water. Now Pretending it's part of the previous zone.");
        else
            zone = hex.zone;
        goal = hex.position;
        currentHexGoal = hex;
        isTransfering = true;
    }

    /// <summary>Starts a route. With null, the dot wanders again.</summary>
    public void Route(PathRoute<Hex>? route)
    {
        this.route = route;
        if (route == null)
        {
            // The goal is replaced below. It is still chosen here, because that affects all later random numbers.
            MoveTo(GetNewRandomGoal());
            dir = Vector2.Zero;
            goal = RandomSpot();
            isTransfering = false;
            return;
        }

        goal = Node.Position.XY();
        routeIndex = 0;
        endHexGoal = route.to;
        if (route.Count == 0)
            Log.Warning("A dot just generated an empty or null route");
        else
            MoveTo(route.waypoints[0].hex);
    }

    public Hex? GetRouteHex() =>
        route != null && routeIndex >= 0 && routeIndex < route.Count ? route.waypoints[routeIndex].hex : null;

    public Hex? GetNewRandomGoal() => zone.RandomTraversableHex(avoidBorder: false);

    /// <summary>Steers along the route. Returns false if there was none, or if its last waypoint is reached.</summary>
    public bool Follow()
    {
        if (route is not { } walked || routeIndex >= walked.Count)
            return false;

        int startIndex = routeIndex;
        var here = Node.Position.XY();
        var leg = RouteLeg.RestOf(walked, routeIndex, here);
        if (leg.IsAtItsEnd)
        {
            perpOffset = calculatePerpOffset();
            routeIndex++;
        }

        var target = leg.LookAhead(routeIndex + 2, LookAhead, sideways: 5 * Sway * perpOffset);
        dir = Vector2.Lerp(dir, (target - here).Normalized(), 0.35f).Normalized();
        if (leg.IsLeftBehind(here, target))
            routeIndex++;
        if (routeIndex != startIndex)
            PassWaypoints(walked, startIndex);

        if (route == null || routeIndex != route.Count - 1)
            return true;
        Route(null);
        return false;
    }

    public void Translate(float dt)
    {
        bool onRoute = Follow();
        var way = (onRoute && endHexGoal != null ? endHexGoal.position : goal) - pos;
        if (!onRoute)
            dir = way.Normalized();

        swayMagnitude = MathF.Min(swayMagnitude + speed.current * dt, swayMagnitudeMax);
        var step = dir * speed.current * dt;
        var sway = new Vector2(-dir.Y, dir.X) * Sway;
        if (step.LengthSquared() >= way.LengthSquared())
        {
            ReachGoal();
            // The sway has been reset. The position takes over its last value, so that the dot does not jump.
            pos += sway;
            sway = Vector2.Zero;
        }
        else
        {
            pos += step;
        }
        Node.Position = (pos + sway).ToVector3(ComputeZ(pos.X, pos.Y));
    }

    /// <summary>
    /// A factor for how far the dot sways from its route: 0 on a road, otherwise 1. Random without a route.
    /// </summary>
    public float calculatePerpOffset()
    {
        if (route != null)
            return GetRouteHex()?.terrain == Hex.Terrain.Road ? 0 : 1;
        float size = Rand.Float(2.25f, 22);
        return Rand.Float(0, 100) < 50 ? -size : size;
    }

    static float RandomWanderingSpeed() => Rand.Float(5, 15);

    Vector2 RandomSpot() => GetNewRandomGoal()?.position ?? zone.position;

    void PassWaypoints(PathRoute<Hex> walked, int startIndex)
    {
        perpOffset = calculatePerpOffset();
        int reached = routeIndex = Maths.Clamp(routeIndex, 0, walked.Count - 1);
        MoveTo(walked.waypoints[reached].hex);
        for (int i = startIndex; i < reached && newjourney != null; i++)
            if (!newjourney.OnDotArrived(this, walked.waypoints[i].hex, walked.waypoints[i + 1].hex))
                break;
    }

    void ReachGoal()
    {
        goal = RandomSpot();
        swayMagnitude = 0;
        // Only if it changes, because setting it also chooses a new random speed.
        if (isTransfering)
            isTransfering = false;
    }
}
