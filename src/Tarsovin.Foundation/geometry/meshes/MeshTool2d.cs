namespace com.vantorstudios.foundation;

/// <summary>Makes flat meshes from a closed loop: its inside, or a ribbon along it.</summary>
/// <param name="coordinates">Kept as it is, not copied. Only x and y shape the meshes.</param>
public partial class MeshTool2d(Vector3[] coordinates, Vector2 position = default, Vector2 worldsize = default)
{
    public Vector3[] coordinates = coordinates;

    /// <summary>
    /// Where each point lies on the whole map, from 0 to 1. Made when first needed, given a world size.
    /// </summary>
    public Vector2[]? uvs;
    public Vector2 worldsize = worldsize;
    public Vector2 position = position;

    public MeshTool2d(SvgPolygon polygon)
        : this(polygon.coordinates, polygon.position, polygon.worldsize) { }

    public MeshTool2d(Vector2[] coordinates, Vector2 position = default, Vector2 worldsize = default)
        : this(Array.ConvertAll(coordinates, point => point.ToVector3()), position, worldsize) { }

    bool HasWorldSize => !worldsize.IsNear(Vector2.Zero);

    /// <summary>
    /// The inside of the loop. Given a world size it has three sets of texture coordinates: across the map, outward
    /// from the local origin, and across the loop's own box.
    /// </summary>
    public MutableMesh GenerateMesh()
    {
        ComputeUvs();
        var points = PlanarPoints();
        var mesh = new MutableMesh
        {
            name = "Procedural mesh",
            vertices = coordinates,
            triangles = Triangulation.ClipEars(points),
        };
        if (uvs == null)
            return mesh;

        float radius = points.Select(point => point.Length()).DefaultIfEmpty().Max();
        var box = Loops.Extent(points);
        mesh.uv1 = uvs;
        mesh.uv2 = Array.ConvertAll(points, point => point / radius);
        mesh.uv3 = Array.ConvertAll(points, point => (point - box.Min) / box.Size);
        return mesh;
    }

    /// <summary>-1 for anticlockwise; 1 for clockwise, or for no area; 0 for fewer than three points.</summary>
    public int ComputeLoopDirection() => coordinates.Length < 3 ? 0 : Loops.Direction(PlanarPoints());

    /// <returns>Whether the loop had to be reversed to run anticlockwise.</returns>
    public bool FixLoopDirection()
    {
        if (ComputeLoopDirection() != 1)
            return false;
        ReverseLoopDirection();
        return true;
    }

    public void ReverseLoopDirection()
    {
        Array.Reverse(coordinates);
        if (uvs != null)
            Array.Reverse(uvs);
    }

    void ComputeUvs()
    {
        if (HasWorldSize)
            uvs ??= Array.ConvertAll(coordinates, WorldUv);
    }

    Vector2 WorldUv(Vector3 point) => HasWorldSize ? (point.XY() + position + worldsize / 2) / worldsize : Vector2.Zero;

    Vector2[] PlanarPoints() => Array.ConvertAll(coordinates, point => point.XY());
}
