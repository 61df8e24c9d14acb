/*
 * Moves a plane along a straight path to its target zone, spawns a soldier there, and then fades
 * the sprite until the node is destroyed. Dispatch builds the path and the fader, and EachFrame
 * does nothing until both exist. The deployed flag separates the two stages: before it is set the
 * path is followed, and afterwards the fader runs and the plane is no longer saved.
 */
namespace vantor.game;

/// <summary>Flies in from the left edge of the map, drops one soldier into a zone, and fades out.</summary>
public class CarrierPlane : IVehicle
{
    public const string Template = "prefabs/tokens/CarrierPlane";

    public required SpriteNode spriteRenderer;
    public required Animator animator;
    public AnimatorHelper? helper;
    public PathingStrategy? pathingTool;
    public AgentProperties agent = new(travelSpeed: 400, rotationSpeed: 15, startingAngle: 0);
    public Partisan party;
    public bool deployed;
    public Interpolator<Color>? fader;

    /// <summary>Once the soldier has been dropped, there is nothing left to save.</summary>
    public override bool IsSerializable => !deployed;

    public void Dispatch(WorldController world, ZoneController target, Partisan party)
    {
        zone = target;
        this.world = world;
        this.party = party;
        // A map 1000 units wide gives x = -500, which is the left edge because positions are
        // measured from the centre.
        var start = new Vector2(-0.5f * BakedMap.Size.X, 0);
        pathingTool = new PathingTool([start, target.position]);
        Spot = start;
        fader = new Interpolator<Color>(spriteRenderer.Color, spriteRenderer.Color.WithAlpha(0));
        Node.Angle = Utils.SetFacing(target.position - start, agent.startingAngle);
        spriteRenderer.Visible = Node.Active = true;
    }

    /// <summary>
    /// The record holds no position and Dispatch sets Spot anew, so a loaded plane repeats its
    /// flight from the edge. The zone must already be set.
    /// </summary>
    public override void OnLoad(WorldController world) => Dispatch(world, zone, party);

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (deployed)
            return;
        context.Chapter($"CarrierPlane-{Utils.GetSceneObjectPath(Node)}");
        int partyNumber = (int)party;
        var (travelSpeed, rotationSpeed, startingAngle) = agent;
        // The order of these calls is the save format. It differs from the order in
        // AgentProperties, where travelSpeed comes first, so keep it when editing.
        context.Serialize(ref partyNumber);
        context.Serialize(ref rotationSpeed);
        context.Serialize(ref startingAngle);
        context.Serialize(ref travelSpeed);
        party = (Partisan)partyNumber;
        agent = new AgentProperties(travelSpeed, rotationSpeed, startingAngle);
    }

    protected override void WhenCreated() => helper = new AnimatorHelper(animator, alwaysActive: true);

    protected override void EachFrame()
    {
        if (pathingTool == null || fader == null)
            return;
        float dt = Simulator.deltaTime;
        // A false result from Follow is taken as the end of the path. After the drop Follow is no
        // longer called, so the plane keeps its last direction and flies straight on while it
        // fades.
        if (!deployed && !pathingTool.Follow(dt, Spot))
            DropSoldier();
        // Not an else, so the fade begins in the same frame as the drop.
        if (deployed)
            Fade(fader, dt);

        Spot += dt * pathingTool.direction * agent.travelSpeed;
        Node.TurnTowards(Utils.SetFacing(pathingTool.direction, agent.startingAngle), agent.rotationSpeed * dt);
    }

    protected override void WhenDestroyed() => helper?.Destroy();

    void DropSoldier()
    {
        // Keeps EachFrame from coming here again, so one flight drops one soldier.
        deployed = true;
        // Every party other than International gets the NatSoldier template.
        world.tokens.SpawnToken(zone, party == Partisan.International ? IntSoldier.Template : NatSoldier.Template);
    }

    void Fade(Interpolator<Color> color, float dt)
    {
        color.Interpolate(dt);
        spriteRenderer.Color = color.current;
        // The node is kept until the fade has run its full course.
        if (color.t < 1)
            return;
        destroy = true;
        Node.Destroy();
    }
}
