namespace vantor.engine;

/// <summary>A finger or the mouse in the current frame, with its positions on the screen and on the map.</summary>
public class TouchEvent
{
    /// <summary>The position on the map.</summary>
    public Vector2 world;

    /// <summary>
    /// The difference between the movement in this frame and in the last one. For the movement itself, use
    /// <see cref="raw"/>.
    /// </summary>
    public Vector2 displacement;

    /// <summary>
    /// Whether there is a widget without an event handler at this position. It keeps the touch from the map. One with a
    /// handler does so only if that claims the touch.
    /// </summary>
    public bool isOverGui;

    /// <summary>The position in screen pixels. The world coordinates of widgets are in the same unit.</summary>
    public Vector2 screen;

    public Touch raw;

    /// <summary>1 if an object on the 3D map has observed the touch, and otherwise 0.</summary>
    public int observations;

    /// <summary>One more than the number of hit tests that have ignored the touch. Nothing reads it.</summary>
    public int ignores;
    public InputEvents system;

    /// <summary>
    /// The phase of <see cref="raw"/>, or Began for a handler to which <see cref="InputEvents.SwapHandler"/> passes the
    /// touch.
    /// </summary>
    public TouchPhase phase;

    /// <summary>The colliders of widgets at this position, from front to back.</summary>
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

    /// <summary>
    /// Whether the finger, or another one meanwhile, has moved too far for a tap. Always false in the desktop front
    /// end.
    /// </summary>
    public bool hasMoved { get; init; }

    /// <summary>Whether a touch that ends was a tap, and not a drag or a touch that the system has cancelled.</summary>
    public bool isTap => !hasMoved && phase != TouchPhase.Canceled;

    public float deltaTime { get; } = Time.UnscaledDelta;

    public PointerEvent? pointerEventData => system.GetPointerEventData(this);

    /// <summary>All widgets at this position, from front to back. Computed when first used.</summary>
    public List<Widget> raycastGuiResults => field ??= RaycastGui();

    /// <summary>The object on the 3D map at this position, if any.</summary>
    public RayHit? hit3d { get; private set; }

    public bool IsOver(Collider2d collider) => colliders2d.Contains(collider);

    public bool IsProbablyOver(Node node) =>
        colliders2d.Any(collider => collider.Node == node) || raycastGuiResults.Any(widget => widget == node);

    Vector2 PointOnGround(Camera camera)
    {
        var ray = camera.ScreenToRay(screen);
        if (Picking.Raycast(ray, out var hit))
            hit3d = hit;
        // Outside of the map, use the plane of the desk.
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

    // The object that is drawn on top comes first. That is the one that is later in the node tree.
    static int FrontToBack(Collider2d a, Collider2d b) =>
        TreePosition(b.Node).AsSpan().SequenceCompareTo(TreePosition(a.Node));

    static int[] TreePosition(Node node) =>
        node.Parent is { } parent ? [.. TreePosition(parent), node.SiblingIndex] : [];
}
