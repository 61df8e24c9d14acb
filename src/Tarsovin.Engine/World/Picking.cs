namespace Tarsovin.Engine;

public readonly record struct RayHit(MeshCollider Collider, Vector3 Point, float Distance)
{
    public Node Node => Collider.Node;
}

/// <summary>Finds the colliders at a point or along a ray. A mask has a bit for each layer to look in.</summary>
public static class Picking
{
    /// <summary>Every layer but the one that asks to be ignored.</summary>
    public const int DefaultMask = ~(1 << Layers.Unpickable);

    internal static readonly List<Collider2d> Flat = [];
    internal static readonly List<MeshCollider> Solid = [];

    /// <summary>Every flat collider that holds the point, the nearest to the viewer first.</summary>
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

    /// <summary>The nearest circle that has the point within its reach.</summary>
    public static CircleCollider? Beside(Vector2 point, int mask = DefaultMask)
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
