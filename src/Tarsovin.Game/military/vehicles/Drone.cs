namespace vantor.game;

/// <summary>Circles over a zone and keeps it under surveillance. In one scenario it is a helicopter gunship.</summary>
public abstract partial class Drone : Vehicle
{
    public const string Template = "prefabs/tokens/Drone";
    public const string HelicopterTemplate = "prefabs/tokens/Helicopter";

    /// <summary>The size of the flight path, relative to the zone's. The gunship has a smaller one.</summary>
    public const float pathScale = 0.75f;
    const float RevealSeconds = 10;

    public enum State
    {
        dispatch,
        surveillance,
        home,
    }

    public Vector2 destination;
    public float startingAngle = -90;
    public State state;
    public Timer activeTimer = new(0, TimerType.GameTurns, autostart: false);
    public int pathPoints = 25;

    /// <summary>The size of the flight path, in map units. It has nothing to do with the size of the drone.</summary>
    public float currentScale;

    /// <summary>The parameter for the shape of the flight path.</summary>
    public float b;
    public float maxSpeed = 250;
    public float acceleration = 50;

    /// <summary>The drone grows to this scale after it has appeared.</summary>
    public float targetScale = 0.75f;

    /// <summary>Whether the drone has marked zones as under surveillance, and must remove the marks.</summary>
    public bool has_set_surveillance;
    public bool perma_drone;
    public bool force_home;

    /// <summary>The other zones under surveillance, as indices in the zone's list of neighbours.</summary>
    public int[] neighbouringZones = [];

    bool IsGunship => world.simulation.IsScenario(MetaVariables.OfficialScenario.FlyingFortress);

    public override void Dispatch(ZoneController zone, WorldController world)
    {
        this.world = world;
        if (IsGunship)
            LeaveLastZone();
        else
            SoundController.Play("audio/drone_fly");

        force_home = false;
        int turns = IsGunship ? GunshipTurns : Rand1.Int(10, 12) * (world.simulation.drone_length_increase ? 2 : 1);
        activeTimer = new Timer(turns, TimerType.GameTurns, autostart: true);
        this.zone = zone;
        state = State.dispatch;
        speed = 60;
        rotationSpeed = 65;
        pathIndex = 0;
        var bounds = zone.polygon.bounds;
        currentScale = MathF.Min(bounds.Width, bounds.Height) * (IsGunship ? 0.5f : pathScale);
        // Always 3, but the game's later random numbers depend on this draw.
        b = 2 * Rand.Int(1, 2) + 1;
        destination = PlanPath()[0];

        if (IsGunship)
        {
            HeadForZone();
        }
        else
        {
            Spot = destination;
            SetFacing();
            Reveal(zone);
        }
        ChooseExtraZones();
        UpdateShadow(world.meta.lightPosition);
    }

    public void SetFacing()
    {
        direction = (destination - Spot).Normalized();
        Node.Angle = Utils.SetFacing(direction, startingAngle);
    }

    public override void SimulateQ0(WorldSimulation global, WorldController world)
    {
        steeringStrength = world.simulator.GetGameSpeed() switch
        {
            Simulator.GameSpeed.Uber => 0.35f,
            Simulator.GameSpeed.Fast or Simulator.GameSpeed.Faster => 0.1f,
            _ => 0.025f,
        };
        perma_drone = global.permanent_drone && state == State.surveillance;

        if (state == State.home)
            StandDown();
        else if (state == State.surveillance)
            Watch(global);
        else if (IsGunship && world.GetZoneAt(Spot, relaxed: false) == zone)
            zone.simulation.scenario_strike_has_heli = zone.simulation.airstrike_victory_in_progress = true;
    }

    protected override void WhenCreated() => prefabName = Utils.GetResourcePath(Template);

    protected override void EachFrame()
    {
        if (path == null)
            return;
        float dt = Simulator.deltaTime;
        animator.Speed = FoundationSimulator.speed;
        if (state == State.surveillance)
            Circle(path, dt);
        else if (state == State.dispatch)
            Approach(path, dt);
        else if (speed < maxSpeed)
            speed += acceleration * dt;

        Node.Scale = Node.Scale.X < targetScale ? Node.Scale + new Vector3(0.5f * dt) : new Vector3(targetScale);
        Spot += dt * direction * speed;
        Node.TurnTowards(Utils.SetFacing(direction, startingAngle), rotationSpeed * dt);
        UpdateShadow(world.meta.lightPosition);
    }

    Vector2[] PlanPath()
    {
        Utils.BeanCurve(ref path, currentScale, zone.position, pathPoints, 1, b);
        return path;
    }

    IEnumerable<ZoneController> ExtraZonesAround(ZoneController centre) =>
        neighbouringZones.Select(index => centre.neighbours.ElementAtOrDefault(index)?.zone).OfType<ZoneController>();

    void Reveal(ZoneController watched) => world.dotsystem.Reveal(watched, DotSystem.rebel_pop, RevealSeconds);

    void ChooseExtraZones()
    {
        neighbouringZones = [];
        int wanted = world.simulation.drones_additional_zones;
        if (wanted < 1)
            return;

        var candidates = new SortedPicker<int>();
        for (int i = 0; i < zone.neighbours.Length; i++)
            candidates.Add(i, zone.neighbours[i].zone.ConsiderDrone() + 1);
        neighbouringZones = [.. candidates.PopTop(Math.Min(wanted, zone.neighbours.Length))];
        foreach (var extra in ExtraZonesAround(zone))
            Reveal(extra);
    }

    void Watch(WorldSimulation global)
    {
        var local = zone.simulation;
        local.has_surveillance = has_set_surveillance = true;
        local.secondary_intel = MathF.Max(local.secondary_intel, global.drone_intel_max);
        foreach (var extra in ExtraZonesAround(zone))
        {
            extra.simulation.secondary_intel = local.secondary_intel;
            extra.simulation.has_surveillance = true;
        }
    }

    // This may remove the mark of another drone, which will set it again in its next turn.
    void StandDown()
    {
        if (has_set_surveillance)
        {
            zone.simulation.has_surveillance = has_set_surveillance = false;
            foreach (var neighbour in zone.neighbours)
                neighbour.zone.simulation.has_surveillance = false;
        }
        if (MathF.Abs(Spot.X) > mapWidth || MathF.Abs(Spot.Y) > mapHeight)
            Destroy();
    }

    void Approach(Vector2[] points, float dt)
    {
        Follow(dt);
        if (IsGunship)
        {
            ApproachZone(points, dt);
        }
        else if (pathIndex > 0)
        {
            SoundController.Play("audio/drone_fly");
            speed /= 2;
            activeTimer.Restart();
            BeginSurveillance(points, scannerSeconds: 3);
        }
    }

    void BeginSurveillance(Vector2[] points, float scannerSeconds)
    {
        state = State.surveillance;
        if (direction.Y < 0)
            Array.Reverse(points);
        destination = points[1];
        foreach (var watched in ExtraZonesAround(zone).Prepend(zone))
            watched.zonerenderer.ShowScanner(scannerSeconds);
    }

    // Both halves of the path follow the same loop, so the drone starts again after the first.
    void Circle(Vector2[] points, float dt)
    {
        Follow(dt);
        if (IsGunship)
            Brake(dt);
        if (force_home || (activeTimer.Elapsed() && !perma_drone))
            state = State.home;
        else if (activeTimer.Elapsed())
            activeTimer.Restart();
        if (pathIndex >= (points.Length - 1) / 2)
            pathIndex = 0;
    }
}

/// <summary>The drone of the touch front end.</summary>
public class Drone2d : Drone
{
    public required SpriteNode spriteRenderer;
}

/// <summary>The drone of the desktop map.</summary>
public class Drone3d : Drone
{
    public required MeshNode meshRenderer;

    public override void UpdateShadow(Vector2 lightPos) { }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Node.Position = Node.Position.WithZ(-1 * MapScale.Desktop);
    }
}
