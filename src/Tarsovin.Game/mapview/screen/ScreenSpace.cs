namespace vantor.engine;

/// <summary>Keeps interface objects over points of the map while the camera moves.</summary>
public class ScreenSpace : Component
{
    public static ScreenSpace? sharedInstance;

    public required GameCamera gameCamera;
    public required LetterboxCamera uiCamera;

    /// <summary>Contains the layers, which are found by name.</summary>
    public required Widget root;
    public readonly LinkedList<ScreenSpaceObject> items = [];
    public readonly Dictionary<string, Node> roots = [];

    /// <summary>
    /// Converts a point of the map to a pixel of the screen. The point's z is replaced with that of the ground.
    /// </summary>
    public Vector3 WorldToScreenSpace(Vector3 world) =>
        uiCamera.targetCamera.ViewportToWorld(gameCamera.cam.WorldToViewport(Ground.Drape(world)));

    /// <summary>
    /// Converts a point of the map to the screen, in either front end. The touch one has no <see cref="ScreenSpace"/>.
    /// </summary>
    public static Vector3 PixelOf(Vector3 world) =>
        sharedInstance?.WorldToScreenSpace(world) ?? Camera.Main?.WorldToScreen(world) ?? world;

    public void UpdatePosition(ScreenSpaceObject? item)
    {
        if (item.Exists())
            item.Node.WorldPosition = (WorldToScreenSpace(item.GetWorldPosition()).XY() + item.offset).ToVector3();
    }

    public void UpdateAllPositions()
    {
        for (var link = items.First; link != null; link = link.Next)
            link.Value.UpdatePosition();
    }

    /// <summary>Pins a copy of a template over a node of the map, and follows it.</summary>
    public T? Spawn<T>(string resourcePath, Node transform, string layer = "Middle")
        where T : ScreenSpaceObject => Copy<T>(resourcePath) is { } item ? Spawn(item, transform, layer) : null;

    public T? Spawn<T>(string resourcePath, Vector3 worldPoint, string layer = "Middle")
        where T : ScreenSpaceObject => Copy<T>(resourcePath) is { } item ? Spawn(item, worldPoint, layer) : null;

    /// <summary>Pins a new object over a node of the map, and follows it.</summary>
    public T Spawn<T>(T item, Node transform, string layer = "Middle")
        where T : ScreenSpaceObject
    {
        Spawn(item, transform.WorldPosition, layer);
        item.parent = transform;
        item.UpdateScaleAndRot();
        return item;
    }

    public T Spawn<T>(T item, Vector3 worldPoint, string layer = "Middle")
        where T : ScreenSpaceObject
    {
        item.worldposition = worldPoint;
        item.screenspace = this;
        items.AddLast(item);
        roots.GetValueOrDefault(layer, root).Add(item.Node);
        UpdatePosition(item);
        return item;
    }

    public void Remove(ScreenSpaceObject item) => items.Remove(item);

    public UIArrowHandle? SpawnArrow(
        Vector3 a,
        Vector3 b,
        string resourcePath,
        ShaderMaterial? material,
        string layer = "Middle"
    ) => SpawnArrow(a, b, Vector2.Zero, Vector2.Zero, resourcePath, material, layer);

    /// <summary>
    /// Pins an arrow between two points of the map. The offsets are in screen pixels, and are subtracted from its ends.
    /// </summary>
    public UIArrowHandle? SpawnArrow(
        Vector3 a,
        Vector3 b,
        Vector2 aOffset,
        Vector2 bOffset,
        string resourcePath,
        ShaderMaterial? material,
        string layer = "Middle"
    )
    {
        if (Spawn<UIArrowHandle>(resourcePath, a, layer) is not { } handle)
            return null;
        handle.offset = -aOffset;
        handle.arrow.Init(gameCamera, material);
        handle.targetWorldPosition = b;
        handle.targetOffset = bOffset;
        handle.UpdatePosition();
        return handle;
    }

    public Node GetRoot(string layer) => roots.GetValueOrDefault(layer) ?? roots["Middle"];

    protected override void WhenCreated()
    {
        if (sharedInstance != null)
            Log.Error("ScreenSpace sharedInstance already assigned. Overriding with new instance.");
        sharedInstance = this;
        foreach (var layer in root.Children)
            roots[layer.Name] = layer;
        gameCamera.AddChangeListener(OnCameraChange);
    }

    protected override void WhenDestroyed()
    {
        gameCamera.RemoveChangeListener(OnCameraChange);
        if (sharedInstance == this)
            sharedInstance = null;
    }

    static T? Copy<T>(string resourcePath)
        where T : class => Templates.Build(resourcePath)?.Get<T>();

    void OnCameraChange(GameCamera camera) => UpdateAllPositions();
}
