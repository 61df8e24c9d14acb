/*
 * Builds a flock of seven sprites and flies it along a curved path across the map. Dispatch
 * computes the path, puts the flock at its start and starts the wing beat. EachFrame then follows
 * the path by simulation time and destroys the flock at its end. Before Dispatch has set
 * pathingTool, EachFrame does nothing.
 */
namespace vantor.game;

/// <summary>A flock of birds that flies in from a corner of the map, over a zone, and out at the other side.</summary>
public class Birds : IWidget
{
    public const string Template = "prefabs/tokens/Flock";
    const string Flap = "GenericFlap";
    const float Overshoot = 250;
    const float Altitude = 90;

    public readonly Node spriteRenderer;
    public readonly Animator animator;
    public readonly AnimatorHelper helper;
    public AgentProperties agent = new(travelSpeed: 75, rotationSpeed: 2.25f, startingAngle: -90);
    public PathingTool? pathingTool;

    public Birds()
    {
        // Places run from -3 to 3, so the bird at 0 leads and three follow on each side.
        var birds = Enumerable.Range(-3, 7).Select(Bird).ToArray();
        spriteRenderer = new Node("Birds", birds);
        animator = new Animator().Looping(Flap, 0.7f, t => BeatWings(birds, t));
        new Node("Flock", spriteRenderer) { Position = new(0, 0, -Altitude) }
            .With(this)
            .With(animator);
        helper = new AnimatorHelper(animator);
    }

    /// <summary>
    /// Returns the flight path: a corner of the map, the point to fly over, and the point where the flock disappears.
    /// </summary>
    public static Vector2[] Waypoints(Vector2 over, Vector2 worldsize)
    {
        var half = worldsize / 2;
        // The flock starts on the zone's side in X but on the opposite side in Y, so it crosses
        // the map. For a zone at (100, -50) on a map of 1000 by 800, it flies from (500, 400) over
        // the zone to (100, -650).
        float heading = over.Y < 0 ? -1 : 1;
        return
        [
            new(over.X < 0 ? -half.X : half.X, -heading * half.Y),
            over,
            new(over.X, heading * (half.Y + Overshoot)),
        ];
    }

    public override void Dispatch(WorldController world, ZoneController? target)
    {
        // Without a zone, the flock flies over the map's origin.
        var waypoints = Waypoints(target?.position ?? Vector2.Zero, BakedMap.Size);
        pathingTool = new PathingTool([.. CatmullRom.Interpolate(waypoints, 10, CatmullRomType.Chordal)]);
        Node.Position = waypoints[0].ToVector3(Node.Position.Z);
        // Faces along the first segment at once, because EachFrame only turns the flock gradually.
        Node.Angle = Utils.SetFacing(pathingTool.path[1] - pathingTool.path[0], agent.startingAngle);
        helper.Loop(Flap);
    }

    protected override void EachFrame()
    {
        if (pathingTool == null)
            return;
        float dt = Simulator.deltaTime;
        // When the path is finished, the helper is destroyed before the node that carries its
        // animator.
        if (!pathingTool.Follow(dt, Node.Position.XY()))
        {
            helper.Destroy();
            Node.Destroy();
            return;
        }

        Node.Position += (dt * agent.travelSpeed * pathingTool.direction).ToVector3(0);
        Node.TurnTowards(Utils.SetFacing(pathingTool.direction, agent.startingAngle), agent.rotationSpeed * dt);
    }

    static Picture Wings => field ??= Picture.Icon(() => "M1 11Q7 4 12 10Q17 4 23 11Q17 9 13 14L12 17L11 14Q7 9 1 11Z");

    // The birds fly in a V formation.
    static SpriteNode Bird(int place) =>
        new("Bird", Wings)
        {
            Position = new(11 * place, -10 * Math.Abs(place), 0),
            Color = Theme.Cream.WithAlpha(0.9f),
            Draped = false,
        };

    static void BeatWings(SpriteNode[] birds, float t)
    {
        for (int i = 0; i < birds.Length; i++)
        {
            // Each bird is 0.37 of a cycle ahead of the one before it, so they do not beat in
            // unison.
            float beat = MathF.Sin(MathF.Tau * (t + 0.37f * i));
            // Width shrinks as height grows: 17 by 18 at one extreme of the beat, 23 by 8 at the
            // other.
            birds[i].Size = new(20 - 3 * beat, 13 + 5 * beat);
        }
    }

    [Template(Template)]
    static Birds Build() => new();
}
