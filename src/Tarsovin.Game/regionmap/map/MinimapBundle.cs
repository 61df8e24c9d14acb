namespace vantor.ui;

/// <summary>A corner of a piece of the region map, in the map's space.</summary>
/// <param name="RibbonUv">On a ribbon, y is 1 along the outline and 0 on the far edge.</param>
public record struct MinimapVertex(Vector3 Position, Color Color, Vector2 Uv = default, Vector2 RibbonUv = default);

/// <summary>One piece of a layer: a zone's fill, a ribbon, a lake or a road.</summary>
public class MinimapBundle(ZoneController? zone, MinimapVertex[] verts, int[] tris)
{
    public readonly ZoneController? zone = zone;
    public readonly MinimapVertex[] verts = verts;
    public readonly int[] tris = tris;

    /// <summary>
    /// The outlines that a ribbon runs along. Triangles have hard edges, so the layer traces these too.
    /// </summary>
    public Vector2[][] Rims { get; init; } = [];
}

/// <summary>A zone's fill, as the map hands it to every feature.</summary>
/// <param name="mesh">In the zone polygon's own space.</param>
/// <param name="vertices">The same corners on the map. The layers that keep them share the array.</param>
public record ZoneFeatureBundle(ZoneController zone, Mesh mesh, MinimapVertex[] vertices);
