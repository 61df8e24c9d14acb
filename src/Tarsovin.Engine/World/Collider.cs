namespace Tarsovin.Engine;

/// <summary>A shape that <see cref="Picking"/> can find while it is enabled on a live node.</summary>
public abstract class Collider : Component
{
    /// <summary>The box around it in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            var local = LocalBounds;
            var matrix = Node.WorldMatrix;
            var size =
                Vector3.Abs(Vector3.TransformNormal(Vector3.UnitX * local.Size.X, matrix))
                + Vector3.Abs(Vector3.TransformNormal(Vector3.UnitY * local.Size.Y, matrix))
                + Vector3.Abs(Vector3.TransformNormal(Vector3.UnitZ * local.Size.Z, matrix));
            return new(Vector3.Transform(local.Center, matrix), size);
        }
    }

    protected abstract Bounds LocalBounds { get; }
}

/// <summary>A flat shape in its node's plane. Only x and y decide whether it contains a point.</summary>
public abstract class Collider2d : Collider
{
    public bool Contains(Vector2 worldPoint) =>
        ContainsLocal(Node.ToLocal(new Vector3(worldPoint, Node.WorldPosition.Z)).XY());

    protected abstract bool ContainsLocal(Vector2 point);

    protected internal sealed override void WhenEnabled() => Picking.Flat.Add(this);

    protected internal sealed override void WhenDisabled() => Picking.Flat.Remove(this);
}

public class CircleCollider(float radius) : Collider2d
{
    public float Radius { get; set; } = radius;

    /// <summary>
    /// The radius for <see cref="Picking.NearestWithinReach"/>, for taps that just miss it; 0 turns this off.
    /// </summary>
    public float Reach { get; set; }
    public Vector2 Offset { get; set; }

    protected override Bounds LocalBounds => new(new(Offset, 0), new(2 * Radius, 2 * Radius, 0));

    /// <summary>
    /// The distance from its edge in the node's units, negative inside; null outside its <see cref="Reach"/>.
    /// </summary>
    internal float? DistanceTo(Vector2 worldPoint)
    {
        if (Reach == 0)
            return null;
        float distance = Vector2.Distance(Node.ToLocal(new Vector3(worldPoint, Node.WorldPosition.Z)).XY(), Offset);
        return distance <= Reach ? distance - Radius : null;
    }

    protected override bool ContainsLocal(Vector2 point) => Vector2.DistanceSquared(point, Offset) <= Radius * Radius;
}

public class PolygonCollider(params Vector2[] points) : Collider2d
{
    /// <summary>A closed outline, which may be concave.</summary>
    public Vector2[] Points { get; set; } = points;

    protected override Bounds LocalBounds
    {
        get
        {
            if (Points.Length == 0)
                return default;
            var (min, max) = (Points.Aggregate(Vector2.Min), Points.Aggregate(Vector2.Max));
            return new(new((min + max) / 2, 0), new(max - min, 0));
        }
    }

    protected override bool ContainsLocal(Vector2 point)
    {
        bool inside = false;
        for (int i = 0, previous = Points.Length - 1; i < Points.Length; previous = i++)
        {
            var (a, b) = (Points[i], Points[previous]);
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y))
                inside = !inside;
        }
        return inside;
    }
}
