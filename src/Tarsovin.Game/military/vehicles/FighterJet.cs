namespace vantor.game;

/// <summary>Flies in from a corner of the map, strikes its zone once, and flies away.</summary>
public abstract class FighterJet : Vehicle
{
    public const string Template = "prefabs/tokens/Jet";

    // Without a rotation, the nose of the picture or model points down.
    const float StartingAngle = 90;
    const float StrikeTestSpacing = 10;

    public enum JetStates
    {
        dispatching,
        homeward,
    }

    public Vector2 startPos;

    /// <summary>The target and, after the strike, the point where the jet leaves the map.</summary>
    public Vector2 destination;
    public JetStates state;
    public Vector2 desiredDirection;
    public float steeringForce = 0.35f;

    /// <summary>The greatest sideways distance of the exit point from the strike, as a negative number.</summary>
    public float turnAroundThreshold = -25;
    public bool spawnLeft;

    // The position at the last test for the target.
    Vector2 lastTested;

    protected abstract Visual Body { get; }

    protected virtual Animator ShadowAnimator => animator;

    protected virtual bool IsMirrored { get; set; }

    bool IsOffMap => MathF.Abs(Spot.X) >= mapWidth || MathF.Abs(Spot.Y) >= mapHeight;

    public override void Dispatch(ZoneController zone, WorldController world)
    {
        Node.Active = true;
        state = JetStates.dispatching;
        SoundController.Play("audio/Plane_flyby-v1");
        this.zone = zone;
        destination = zone.position;
        startPos = new Vector2(destination.X < 0 ? -mapWidth : mapWidth, destination.Y > 0 ? -mapHeight : mapHeight);
        Node.Position = startPos.ToVector3(0);
        OnLoad(world);
    }

    public override void OnLoad(WorldController world)
    {
        this.world = world;
        spawnLeft = zone.position.X < 0;
        lastTested = Spot;
        direction = (destination - Spot).Normalized();
        Node.Angle = Utils.SetFacing(direction, StartingAngle);
    }

    // Both front ends use the same format, so that each can load the other's saves.
    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        var (spot, stateNumber, isMirrored) = (Spot, (int)state, IsMirrored);
        world.SerializePoint(context, ref destination);
        context.Serialize(animator);
        context.Serialize(ShadowAnimator);
        world.SerializePoint(context, ref spot);
        context.Serialize(ref stateNumber);
        context.Serialize(ref isMirrored);
        if (phase == Phase.Saving)
            return;
        Node.Active = Body.Visible = true;
        Spot = spot;
        state = (JetStates)stateNumber;
        IsMirrored = isMirrored;
    }

    protected abstract bool IsOverTarget(Vector2 point);

    protected virtual void Bank() { }

    protected override void WhenCreated()
    {
        prefabName = Utils.GetResourcePath(Template);
        startPos = Spot;
        Node.Active = false;
    }

    protected override void EachFrame()
    {
        float dt = Simulator.deltaTime;
        animator.Speed = ShadowAnimator.Speed = FoundationSimulator.speed;
        if (!Body.Visible)
            Destroy();

        if (state == JetStates.homeward)
            FlyHome(dt);
        else if (HasCrossedTarget())
            Strike();
        else if (IsOffMap && Vector2.Dot(destination - Spot, direction) < 0)
            Vanish();

        Spot += dt * direction * speed;
        UpdateShadow(world.meta.lightPosition);
    }

    // Tests several points, because at the game's highest speed the jet can cross a whole zone in one frame.
    bool HasCrossedTarget()
    {
        var (from, to) = (lastTested, Spot);
        lastTested = to;
        int steps = Math.Max(1, Maths.CeilToInt(Vector2.Distance(from, to) / StrikeTestSpacing));
        for (int i = 1; i <= steps; i++)
            if (IsOverTarget(Vector2.Lerp(from, to, (float)i / steps)))
                return true;
        return false;
    }

    void Strike()
    {
        Log.Debug("Jet {0} reached target zone {1}. Air Strike Active!", Node.Name, zone.ident);
        SoundController.Play("audio/Airstrike_hit-v2");
        Bombing.In(zone);
        zone.simulation.air_strike_active += 1;
        App.sharedSettings.cloud.airstrikes_called++;
        zone.simulation.air_strike_last_turn = Simulator.gameturn;

        float x = Spot.X;
        float exitX = spawnLeft ? Rand.Float(x, x - turnAroundThreshold) : Rand.Float(x + turnAroundThreshold, x);
        destination = new Vector2(exitX, direction.Y <= 0 ? -mapHeight : mapHeight);
        Bank();
        state = JetStates.homeward;
    }

    void FlyHome(float dt)
    {
        desiredDirection = (destination - Spot).Normalized();
        direction = (direction + (desiredDirection - direction) * Maths.Clamp01(steeringForce * dt)).Normalized();
        Node.Angle = Utils.SetFacing(direction, StartingAngle);
        if (IsOffMap)
            Vanish();
    }

    void Vanish()
    {
        Body.Visible = false;
        shadow?.Active = false;
    }
}
