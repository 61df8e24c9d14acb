namespace Tarsovin.Engine;

/// <summary>
/// The triangles of a mesh, for rays from either side. Changes of the mesh after the first ray are ignored.
/// </summary>
public class MeshCollider(Mesh mesh) : Collider
{
    TriangleTree? tree;
    Matrix4x4 toWorld;
    Matrix4x4 toLocal;

    public Mesh Mesh { get; } = mesh;

    protected override Bounds LocalBounds => Mesh.Bounds;

    public bool Raycast(Ray ray, out RayHit hit, float maxDistance = float.PositiveInfinity)
    {
        hit = default;
        if (toWorld != Node.WorldMatrix)
            Matrix4x4.Invert(toWorld = Node.WorldMatrix, out toLocal);

        // The local direction is not normalised, so that distances along it equal those in the world.
        var origin = Vector3.Transform(ray.Origin, toLocal);
        var direction = Vector3.TransformNormal(ray.Direction, toLocal);
        tree ??= new TriangleTree(Mesh);
        float distance = maxDistance;
        if (!tree.Nearest(origin, direction, ref distance))
            return false;

        hit = new(this, ray.At(distance), distance);
        return true;
    }

    protected internal sealed override void WhenEnabled() => Picking.Solid.Add(this);

    protected internal sealed override void WhenDisabled() => Picking.Solid.Remove(this);
}
