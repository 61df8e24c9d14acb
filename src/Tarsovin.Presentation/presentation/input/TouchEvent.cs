namespace vantor.engine;

/// <summary>One finger, or the mouse, in one frame, with where it is on the screen and on the map.</summary>
public class TouchEvent
{
    /// <summary>The point of the map under the touch.</summary>
    public Vector2 world;

    /// <summary>
    /// How much this frame's movement differs from the last one's. The movement itself is the raw delta.
    /// </summary>
    public Vector2 displacement;

    /// <summary>Over a part of the interface, not counting widgets that take touches as handlers do.</summary>
    public bool isOverGui;

    /// <summary>In screen pixels, which are also the world space of widgets.</summary>
    public Vector2 screen;

    public Touch raw;
    public int observations;
    public int ignores;
    public InputEvents system;
    public TouchPhase phase;

    /// <summary>The colliders of interface elements under the touch, front to back.</summary>
    public Collider2d[] colliders2d;

    public TouchEvent(InputEvents system, Touch raw)
        : this(system, raw, raw.Phase) { }

    public TouchEvent(InputEvents system, Touch raw, TouchPhase phase)
    {
        this.system = system;
        this.raw = raw;
        this.phase = phase;
        screen = raw.Position;
        colliders2d = Picking.AllAt(screen).Filter(collider => collider.GetInParents<Widget>() != null);
        Array.Sort(colliders2d, FrontToBack);
        isOverGui = system.IsOverGui(raw);
        world = system.mainCamera is { } camera
            ? PointOnGround(camera)
            : Camera.Main?.ScreenToWorld(screen.ToVector3()).XY() ?? screen;
        displacement = system.GetPreviousTouch(raw) is { } previous ? raw.Delta - previous.Delta : Vector2.Zero;
    }

    public bool hasMoved =>
        MathF.Abs(raw.Delta.X) > InputEvents.movementThreshold
        || MathF.Abs(raw.Delta.Y) > InputEvents.movementThreshold;

    public float deltaTime { get; } = Time.UnscaledDelta;

    public PointerEvent? pointerEventData => system.GetPointerEventData(this);

    /// <summary>Every widget under the touch, front to back, as found when first asked.</summary>
    public List<Widget> raycastGuiResults => field ??= RaycastGui();

    /// <summary>What the main camera's ray through the touch met, if anything.</summary>
    public RayHit? hit3d { get; private set; }

    public bool IsOver(Collider2d collider) => colliders2d.Contains(collider);

    public bool IsProbablyOver(Node sceneObject) =>
        colliders2d.Some(collider => collider.Node == sceneObject)
        || raycastGuiResults.Some(widget => widget == sceneObject);

    Vector2 PointOnGround(Camera camera)
    {
        var ray = camera.ScreenToRay(screen);
        if (Picking.Raycast(ray, out var hit))
            hit3d = hit;
        // Beyond the map's edge the desk's level stands in for the ground.
        return (hit3d?.Point ?? ray.AtDepth(0) ?? camera.ScreenToWorld(screen.ToVector3(camera.WorldPosition.Z))).XY();
    }

    List<Widget> RaycastGui()
    {
        try
        {
            return Interface.HitAll(screen);
        }
        catch (Exception e)
        {
            Log.Exception(e, "raycastGuiResults");
            return [];
        }
    }

    // Of two overlapping badges the player means the one that is drawn on top, which is the later in the tree.
    static int FrontToBack(Collider2d a, Collider2d b) =>
        PlaceInTree(b.Node).AsSpan().SequenceCompareTo(PlaceInTree(a.Node));

    static int[] PlaceInTree(Node node) => node.Parent is { } parent ? [.. PlaceInTree(parent), node.SiblingIndex] : [];
}
