/*
 * Moves a truck's node together with its optional ground model, tints its sprite through an
 * interpolator and plays its animator states. WhenCreated builds color and helper through Prepare;
 * until then both getters throw, so Blink, DestroyUnit and loading an arrived truck depend on it.
 * When the wrecked state finishes, the handler added in Prepare destroys the node.
 */
namespace vantor.game;

/// <summary>One truck of a convoy.</summary>
public class ConvoyUnit : Component, Serializable
{
    public const string Template = "prefabs/ConvoyUnit";

    const string Wrecked = "ConvoyUnitSplit";

    public required Animator animator;
    public required SpriteNode spriteRenderer;
    public Image? image;

    /// <summary>The truck's model, which drives on the ground.</summary>
    public Node? mesh;
    public ScreenSpaceObject? dot;
    public float speed_modifier = 1;

    /// <summary>The distance between the truck and the convoy's rear end.</summary>
    public readonly Interpolator<float> spacing = new(0, 0, 0.1f);
    public ZoneController? lastKnownZone;
    public bool hasArrived;

    public AnimatorHelper helper
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Interpolator<Color> color
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Vector2 position => Node.WorldPosition.XY();

    public void Blink() => color.Pulse(1, -1);

    public void DestroyUnit() => helper.Play(Wrecked);

    /// <summary>
    /// A helper is bound to one animator, so Prepare builds a new one with its handler. It also
    /// replaces the color interpolator, which now rests at the image's colour if there is an image.
    /// </summary>
    public void SetScreenspaceAnimator(Animator anim)
    {
        animator = anim;
        Prepare(image?.Color ?? spriteRenderer.Color);
    }

    public void DriveTo(Vector2 point)
    {
        // Taken before the node moves, because position reads the node and the difference would be
        // zero afterwards.
        var way = point - position;
        Node.WorldPosition = point.ToVector3(Node.WorldPosition.Z);
        if (mesh == null)
            return;
        mesh.WorldPosition = Ground.Drape(point.ToVector3(0));
        // Steps of 0.01 units or less (0.01 squared is 1e-4) keep the old angle, as they give no
        // usable heading.
        if (way.LengthSquared() > 1e-4f)
            mesh.Angle = Utils.SetFacing(way);
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        var (to, from) = (spacing.to, spacing.from);
        context.Serialize(ref speed_modifier);
        context.Serialize(ref hasArrived);
        context.Serialize(ref spacing.t);
        context.Serialize(ref to);
        context.Serialize(ref from);
        if (phase == Phase.Saving)
            return;

        spacing.to = to;
        spacing.from = from;
        // The current value is not stored, so it is rebuilt: from 2 to 4 at t = 0.5 gives 3.
        spacing.current = Maths.Lerp(from, to, spacing.t);
        spacing.FadeIn();
        if (hasArrived)
            helper.Play("ConvoyUnitHide");
    }

    protected override void WhenCreated() => Prepare(spriteRenderer.Color);

    protected override void EachFrame()
    {
        if (color.Interpolate(Simulator.animationTime))
            spriteRenderer.Color = color.current;
    }

    void Prepare(Color restingColor)
    {
        color = new Interpolator<Color>(restingColor, Colors.Crimson, 12);
        color.Stop(0);
        helper = new AnimatorHelper(animator);
        helper.OnStateFinished += (_, state) =>
        {
            if (state == Wrecked)
                Node.Destroy();
        };
    }
}
