namespace vantor.ui;

/// <summary>A vertex of the region map, in the coordinates of its drawing area.</summary>
/// <param name="RibbonUv">For a band along an outline: y is 1 on the outline and 0 on the other edge.</param>
public record struct MinimapVertex(Vector3 Position, Color Color, Vector2 Uv = default, Vector2 RibbonUv = default);

/// <summary>One part of a layer, such as the area of a zone, a band, a lake or a road.</summary>
public class MinimapBundle(ZoneController? zone, MinimapVertex[] verts, int[] tris)
{
    public readonly ZoneController? zone = zone;
    public readonly MinimapVertex[] verts = verts;
    public readonly int[] tris = tris;

    /// <summary>
    /// The outlines that a band follows, or the middle of a road. The mesh is not antialiased, so the layer also draws
    /// smooth lines along these.
    /// </summary>
    public Vector2[][] Rims { get; init; } = [];
}

/// <summary>The area of a zone, which the map passes to each <see cref="AbstractMinimapFeature"/>.</summary>
/// <param name="mesh">In the coordinates of the zone's polygon.</param>
/// <param name="vertices">
/// The same vertices in the coordinates of the drawing area. All layers that store them share this array.
/// </param>
public record ZoneFeatureBundle(ZoneController zone, Mesh mesh, MinimapVertex[] vertices);
