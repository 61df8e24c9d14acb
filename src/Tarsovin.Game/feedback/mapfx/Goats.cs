/*
 * Moves a group of disc sprites along a path looked up in the scene. Dispatch finds the path,
 * places the herd at its start and begins the fade-in, or destroys the herd if there is no path.
 * EachFrame then advances the fade and the movement by simulation time, and destroys the herd when
 * the path ends.
 */
namespace vantor.game;

/// <summary>
/// A herd of goats that walks along one of the map's goat paths. It fades in at the start and out near the end.
/// Not used: <see cref="AnimationMachine"/> only sends birds.
/// </summary>
public class Goats : IWidget
{
    public const string Template = "prefabs/tokens/Goats";
    const string Shuffle = "GoatShuffle";

    /// <summary>
    /// Each goat's resting place, by the same index as its sprite in spriteRenderer.
    /// </summary>
    static readonly Vector2[] Places = [new(0, -7), new(-5, -1), new(4, 1), new(-2, 6), new(5, 9)];

    public readonly SpriteNode[] spriteRenderer;
    public readonly Animator animator;
    public readonly AnimatorHelper helper;
    public readonly Interpolator<float> alpha = new(0, 1);
    public AgentProperties agent = new(travelSpeed: 5, rotationSpeed: 2.5f, startingAngle: 90);
    public PathingTool? pathingTool;

    /// <summary>The index of the path's point from which the herd fades out.</summary>
    public float fadeStart;

    public Goats()
    {
        spriteRenderer =
        [
            .. Places.Select(_ => new SpriteNode("Goat", BasicPictures.Disc) { Size = new(3, 5), Color = Color.Clear }),
        ];
        animator = new Animator().Looping(Shuffle, 2, Jostle);
        new Node("Goats", spriteRenderer).With(this).With(animator);
        helper = new AnimatorHelper(animator);
    }

    public override void Dispatch(WorldController world, ZoneController? target)
    {
        // A scene without Paths and a missing path both give an empty array, which is handled
        // below before the first point is read.
        var path = Scenes.Find<Paths>()?.GetPath(PathingItems.goats) ?? [];
        // A path of 40 points gives 30, so the fade-out begins at point 30.
        fadeStart = path.Length * 0.75f;
        if (path.Length == 0)
        {
            Node.Destroy();
            return;
        }

        pathingTool = new PathingTool(path);
        Node.Position = path[0].ToVector3(0);
        Node.Angle = Utils.SetFacing(pathingTool.direction, agent.startingAngle);
        // Applies the fader's current value now, so the herd does not wait for the first EachFrame
        // to get its colour.
        ShowAlpha();
        alpha.FadeIn();
        helper.Loop(Shuffle);
    }

    protected override void EachFrame()
    {
        if (pathingTool == null)
            return;
        float dt = Simulator.deltaTime;
        alpha.Interpolate(dt);
        // Called in every frame from this point on. Since Interpolate has already run, the
        // fade-out first shows in the next frame.
        if (pathingTool.pathIndex >= fadeStart)
            alpha.FadeOut();
        ShowAlpha();

        if (!pathingTool.Follow(dt, Node.Position.XY()))
        {
            helper.Destroy();
            Node.Destroy();
            return;
        }
        Node.Position += (dt * agent.travelSpeed * pathingTool.direction).ToVector3(0);
        // Set directly, so the herd turns at once where the path bends.
        Node.Angle = Utils.SetFacing(pathingTool.direction, agent.startingAngle);
    }

    void ShowAlpha()
    {
        foreach (var goat in spriteRenderer)
            goat.Color = Theme.Cream.WithAlpha(alpha.current);
    }

    void Jostle(float t)
    {
        // Sways each goat by up to 1 unit in Y, 0.3 of a cycle apart. The offset is added to the
        // fixed place and not to the current position, so the goats do not drift.
        for (int i = 0; i < Places.Length; i++)
            spriteRenderer[i].Position = (Places[i] + new Vector2(0, MathF.Sin(MathF.Tau * (t + 0.3f * i)))).ToVector3(
                0
            );
    }

    [Template(Template)]
    static Goats Build() => new();
}
