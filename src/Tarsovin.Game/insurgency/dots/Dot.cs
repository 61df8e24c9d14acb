namespace vantor.game;

/// <summary>A few people of one population type, shown as a dot that wanders in its zone or walks to another.</summary>
public partial class Dot : Component
{
    static int LastDotId = -1;

    public int num_persons = -1;
    public int poptype = -1;
    public required SpriteNode sprite;

    /// <summary>An interface object that follows the dot. Neither front end creates one.</summary>
    public ScreenSpaceObject? screenDot;

    /// <summary>The dot's current journey; null while it is not travelling.</summary>
    public Journey? newjourney;

    /// <summary>
    /// The zone that counts this dot as travelling. Null if the dot is on no journey or outside all zones.
    /// </summary>
    public ZoneController? countedIn;
    public readonly string debugid = $"dot_{++LastDotId}";

    public ZoneController zone
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public DotSystem dotSystem
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public static float ComputeZ(float x, float y) => 0;

    public void InitWithZone(ZoneController zone, int poptype)
    {
        this.zone = zone;
        this.poptype = poptype;
        pos = RandomSpot();
        Node.Position = pos.ToVector3(0);
        goal = RandomSpot();
        state = State.hidden;
        ambientFadingAnimation = new(0, 1, 1 / 0.5f, EasingMode.Wave);
        ambientFadingAnimation.FadeIn();
    }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (poptype == DotSystem.rebel_pop)
        {
            if (world.GetZoneAt(Node.WorldPosition, relaxed: false) is { } under)
            {
                forceAlwaysHidden = under.simulation.force_rebels_hidden;
                forceAlwaysVisible = under.simulation.force_rebels_visible;
            }
            screenDot?.randomAnimator?.Enabled = !forceAlwaysHidden;
        }
        if (num_persons <= 0)
            Log.Warning("Dot in {0} has {1} dots", zone, num_persons);
    }

    public void OnSplit(Dot source, Dot newdot)
    {
        if (this == newdot)
            pos = source.pos;
    }

    public void OnMerge(Dot victor, Dot loser) { }

    protected override void WhenCreated()
    {
        SetAlpha(0);
        sprite.IsIdleAnimation = true;
        swayTime = Rand.Float(0, 5000);
        float pace = RandomWanderingSpeed();
        speed = new(pace, pace, 1 / 0.5f);
        ApplySize();
    }

    protected override void EachFrame()
    {
        float dt = Simulator.deltaTime;
        speed.Interpolate(dt);
        using var timing = Bench.Frame.Scoped("Random Rebel");
        if (!StepFade(dt))
            return;
        swayTime += dt * 0.1f;
        Translate(dt);
        SetAlpha(poptype == DotSystem.rebel_pop ? StepBlink(dt) : FadeWithMovement());
        StepSize(dt);
    }

    protected override void WhenDestroyed()
    {
        DebugLines.Clear(debugid);
        if (screenDot.Exists())
            screenDot.Destroy();
    }
}
