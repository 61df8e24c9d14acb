/*
 * Flies a decorative helicopter once from the headquarters to a zone and back, then removes it.
 * Dispatch must come first: it sets both ends, the path and the fade, and until then EachFrame
 * returns at once because pathingTool is null. After that EachFrame follows the path, whose first
 * end starts the way back and whose second destroys the object.
 */
namespace vantor.game;

/// <summary>Scenery: a helicopter that flies from the headquarters to a zone and back.</summary>
public class Helicopter : IWidget
{
    public required SpriteNode spriteRenderer;
    public required Animator animator;
    public AnimatorHelper? helper;
    public Interpolator<Color>? interpolateAlpha;
    public PathingStrategy? pathingTool;
    public AgentProperties agent = new(travelSpeed: 75, rotationSpeed: 100, startingAngle: -90);

    public ZoneController from
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public ZoneController to
    {
        get => field ?? throw Unset.Link();
        set;
    }

    bool isReturning;

    public override void Dispatch(WorldController world, ZoneController? target)
    {
        // Without a target or a headquarters nothing is set, so the helicopter stays idle.
        if (target == null || world.tokens.GetToken<Headquarter>() is not { } headquarters)
            return;
        from = headquarters.boundZone;
        to = target;
        SoundController.Play("audio/Helicopter_flyby-v3", vol: 0.25f);
        pathingTool = new PathingTool([headquarters.position, target.position]);
        Node.Position = from.position.ToVector3(Node.Position.Z);
        Node.Scale = new Vector3(0.75f);
        interpolateAlpha = new Interpolator<Color>(spriteRenderer.Color, spriteRenderer.Color.WithAlpha(0), 0.25f);
        interpolateAlpha.Stop(0);
        helper = new AnimatorHelper(animator);
        helper.Loop("HelicopterFly");
    }

    // Makes the helicopter disappear, because the interpolator's end is the transparent colour.
    public void AbortMission() => interpolateAlpha?.FadeIn();

    protected override void EachFrame()
    {
        if (pathingTool == null)
            return;
        float dt = Simulator.deltaTime;
        if (interpolateAlpha != null && interpolateAlpha.Interpolate(dt))
            spriteRenderer.Color = interpolateAlpha.current;

        if (pathingTool.Follow(dt, Node.Position.XY()))
        {
            // Both steps scale with dt: at 0.02, travelSpeed 75 gives a factor of 1.5 and
            // rotationSpeed 100 allows a turn of at most 2 degrees.
            Node.Position += (dt * pathingTool.direction * agent.travelSpeed).ToVector3(0);
            Node.TurnTowards(Utils.SetFacing(pathingTool.direction, agent.startingAngle), agent.rotationSpeed * dt);
        }
        else if (!isReturning)
        {
            // Set before the second path starts, so that its end reaches the last branch instead
            // of turning round again.
            isReturning = true;
            pathingTool = new PathingTool([to.position, from.position]);
        }
        else
        {
            helper?.Destroy();
            Destroy();
        }
    }
}
