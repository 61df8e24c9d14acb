namespace Tarsovin.Engine;

public readonly record struct RayHit(MeshCollider Collider, Vector3 Point, float Distance)
{
    public Node Node => Collider.Node;
}

/// <summary>Finds colliders at a point or along a ray. A mask has a bit for each layer to search.</summary>
public static class Picking
{
    /// <summary>All layers except <see cref="Layers.Unpickable"/>.</summary>
    public const int DefaultMask = ~(1 << Layers.Unpickable);

    internal static readonly List<Collider2d> Flat = [];
    internal static readonly List<MeshCollider> Solid = [];

    /// <summary>All flat colliders that contain the point, from front to back.</summary>
    public static Collider2d[] AllAt(Vector2 point, int mask = DefaultMask)
    {
        List<Collider2d>? found = null;
        foreach (var collider in Flat)
        {
            if (InMask(collider, mask) && collider.Contains(point))
                (found ??= []).Add(collider);
        }
        return found == null ? [] : [.. found.OrderBy(collider => collider.Node.WorldPosition.Z)];
    }

    /// <summary>The nearest circle that has the point within its <see cref="CircleCollider.Reach"/>.</summary>
    public static CircleCollider? NearestWithinReach(Vector2 point, int mask = DefaultMask)
    {
        var (nearest, least) = ((CircleCollider?)null, float.PositiveInfinity);
        foreach (var collider in Flat)
            if (collider is CircleCollider circle && InMask(circle, mask) && circle.DistanceTo(point) is { } distance)
                if (distance < least)
                    (nearest, least) = (circle, distance);
        return nearest;
    }

    public static Collider2d? At(Vector2 point, int mask = DefaultMask) => AllAt(point, mask).FirstOrDefault();

    /// <summary>The nearest mesh collider along a ray.</summary>
    public static bool Raycast(
        Ray ray,
        out RayHit hit,
        float maxDistance = float.PositiveInfinity,
        int mask = DefaultMask
    )
    {
        hit = default;
        bool found = false;
        foreach (var collider in Solid)
        {
            if (InMask(collider, mask) && collider.Raycast(ray, out var nearer, maxDistance))
            {
                hit = nearer;
                maxDistance = nearer.Distance;
                found = true;
            }
        }
        return found;
    }

    static bool InMask(Collider collider, int mask) => (mask & (1 << collider.Node.Layer)) != 0;
}
