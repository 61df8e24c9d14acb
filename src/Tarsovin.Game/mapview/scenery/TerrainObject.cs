namespace vantor.engine;

/// <summary>
/// A model on the terrain. Each of its parts is moved to the height of the ground, and some have an upgraded variant.
/// </summary>
public class TerrainObject : Component
{
    const float CastFrom = 5 * MapScale.Desktop;
    const float CastDistance = 10000 * MapScale.Desktop;
    const float SlopeRadius = 0.2f * MapScale.Desktop;
    const int GroundOnly = 1 << Layers.Default;

    public List<Node> meshGroups = [];
    public List<Node> toDisableOnUpgrade = [];
    public List<Node> toEnableOnUpgrade = [];
    public bool upgraded;
    public bool allowHeightAdjust = true;

    public List<MeshNode> meshRenderers
    {
        get => field ??= GetAllInChildren<MeshNode>();
        set;
    }

    public bool HasMeshes() => meshGroups.Count > 0;

    /// <summary>Takes effect at the next <see cref="DisplayMeshes"/>.</summary>
    public void Upgrade(bool upgraded) => this.upgraded = upgraded;

    public void ShowMeshes() => DisplayMeshes(true);

    public void HideMeshes() => DisplayMeshes(false);

    public void DisplayMeshes(bool active)
    {
        foreach (var group in meshGroups)
            group.Active = active;
        foreach (var part in toDisableOnUpgrade)
            part.Active = active && !upgraded;
        foreach (var part in toEnableOnUpgrade)
            part.Active = active && upgraded;
    }

    public Node? TryPlaceAt(float x, float y, bool allowNoZone = false, bool useNormals = false) =>
        TryPlaceAt(new Vector3(x, y, -CastFrom), allowNoZone, useNormals);

    public Node? TryPlaceAt(Vector3 position, bool allowNoZone = false, bool useNormals = false) =>
        TryPlaceAt(new Ray(position, Vector3.UnitZ), allowNoZone, useNormals);

    /// <summary>
    /// Moves to the point where the ray meets the ground, and returns that piece of ground. Returns null if the ray
    /// misses or <see cref="allowHeightAdjust"/> is off.
    /// </summary>
    /// <param name="allowNoZone">Has no effect.</param>
    /// <param name="useNormals">Whether the model and its parts lean with the slope.</param>
    public Node? TryPlaceAt(Ray ray, bool allowNoZone = false, bool useNormals = false)
    {
        if (!allowHeightAdjust || !Picking.Raycast(ray, out var hit, CastDistance, GroundOnly))
            return null;
        Node.WorldPosition = hit.Point;
        if (useNormals)
            LeanWithSlope(Node, Picking.DefaultMask);

        foreach (var group in meshGroups)
        {
            if (Drop(group.WorldPosition.WithZ(ray.Origin.Z), GroundOnly) is not { } ground)
                continue;
            if (useNormals)
                LeanWithSlope(group, GroundOnly);
            group.WorldPosition = group.WorldPosition.WithZ(ground.Z);
        }
        return hit.Node;
    }

    static Vector3? Drop(Vector3 from, int mask) =>
        Picking.Raycast(new(from, Vector3.UnitZ), out var hit, CastDistance, mask) ? hit.Point : null;

    static void LeanWithSlope(Node node, int mask)
    {
        Vector3? Sample(float degrees) =>
            Drop(node.WorldPosition + new Vector3(new Vector2(SlopeRadius, 0).Rotated(degrees), -CastFrom), mask);

        if ((Sample(0), Sample(120), Sample(240)) is ({ } a, { } b, { } c))
            node.WorldRotation = Aiming.Along(Vector3.Cross(b - a, c - a));
    }
}
