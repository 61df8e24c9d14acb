namespace com.vantorstudios.foundation;

/// <summary>Creates flat meshes from a closed loop: the area inside, or a ribbon along it.</summary>
/// <param name="coordinates">The array is not copied. The shapes depend only on x and y.</param>
public partial class MeshTool2d(Vector3[] coordinates, Vector2 position = default, Vector2 worldsize = default)
{
    public Vector3[] coordinates = coordinates;

    /// <summary>
    /// The position of each point on the map, from 0 to 1. Computed when first needed, if the world size is set.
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
    /// Creates the mesh of the area inside the loop. If the world size is set, it has three sets of texture
    /// coordinates: relative to the map, relative to the local origin, and relative to the loop's bounding box.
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

    /// <summary>
    /// Returns -1 for counter-clockwise; 1 for clockwise, or if the area is 0; 0 for fewer than three points.
    /// </summary>
    public int ComputeLoopDirection() => coordinates.Length < 3 ? 0 : Loops.Direction(PlanarPoints());

    /// <returns>Whether the loop was clockwise, and has been reversed.</returns>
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
