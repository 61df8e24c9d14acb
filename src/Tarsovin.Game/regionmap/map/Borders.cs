/*
 * Draws bands in the border colour on the region map: a ribbon for each zone, one around the union
 * of the zones, and one around the union of their water. The first class can finish its piece in
 * Generate, because a zone's ribbon depends on that zone alone. The other two only collect
 * polygons there and merge them in PostGenerate, when the map has passed in every zone. The water
 * variant changes only what is collected. Build must come first, since it stores the map and the
 * band's thickness.
 */
using Clipper2Lib;

namespace vantor.ui;

/// <summary>A band along the outline of each zone.</summary>
public class Borders : MinimapLayerFeature
{
    public float borderThickness;
    public Outline borderOutline;

    public override void Build(MinimapGraphic map)
    {
        // The base stores the map, which Piece uses in Generate to place the mesh.
        base.Build(map);
        borderThickness = map.borderThickness;
        borderOutline = map.borderOutline;
    }

    public override void Init(IReadOnlyList<ZoneController> zones) => layer.Init(zones.Count);

    public override void Generate(ZoneFeatureBundle bundle)
    {
        var polygon = bundle.zone.polygon;
        var ribbon = Ribbon(polygon, borderThickness, borderOutline);
        layer.Add(Piece(bundle.zone, ribbon, polygon.position, CustomColors.Minimap.border));
    }
}

/// <summary>One band around all the zones together.</summary>
public class ExtraBorders : MinimapLayerFeature
{
    /// <summary>
    /// This limit is inclusive: an outline with 5 corners is dropped, one with 6 is kept.
    /// </summary>
    const int MaxSliverCorners = 5;

    public float borderThickness;
    public Outline borderOutline;
    public readonly List<SvgPolygon> plys = [];

    public override void Build(MinimapGraphic map)
    {
        base.Build(map);
        borderThickness = map.borderThickness;
        borderOutline = map.borderOutline;
    }

    public override void Init(IReadOnlyList<ZoneController> zones) => layer.Init(1);

    public override void Generate(ZoneFeatureBundle bundle) => plys.Add(bundle.zone.polygon);

    public override void PostGenerate() => CreateExtraBorderMesh(plys, layer);

    /// <summary>
    /// Puts all the outlines into a single bundle without a zone, as the band belongs to none in
    /// particular. If Unite returns nothing, the bundle is built from no ribbons and has no rims.
    /// </summary>
    public void CreateExtraBorderMesh(List<SvgPolygon> polygons, MinimapLayer target)
    {
        target.GradientStart = 0.5f;
        var outlines = Unite(polygons);
        var ribbons = Mesh.Combine(
            outlines.Select(outline =>
                Ribbon(outline, borderThickness, Outline.Inside, MeshTool2d.OverlapStrategy.Centroid)
            )
        );
        target.Add(
            new MinimapBundle(
                null,
                minimap.Place(ribbons, Vector2.Zero, CustomColors.Minimap.border),
                ribbons.Triangles
            )
            {
                Rims = [.. outlines.Select(minimap.Place)],
            }
        );
    }

    /// <summary>
    /// Merges touching polygons so that their shared edges disappear. Clipper64 works on whole
    /// numbers, so coordinates are rounded: 10.4 becomes 10. Separate areas come back as separate
    /// paths, and so do holes.
    /// </summary>
    static List<SvgPolygon> Unite(List<SvgPolygon> polygons)
    {
        List<SvgPolygon> kept = [];
        if (polygons.Count == 0)
            return kept;

        // Without collinear points, the corner count that is tested below reflects the real shape
        // and not leftover points on straight edges.
        var clipper = new Clipper64 { PreserveCollinear = false };
        foreach (var polygon in polygons)
            clipper.AddSubject(new Path64(polygon.ToPath().Select(point => new Point64(point.X, point.Y))));
        var paths = new Paths64();
        if (!clipper.Execute(ClipType.Union, FillRule.EvenOdd, paths))
        {
            Log.Error(
                "The clipping algorithm returned false. Unsure what that means. There are {0} (ignored) solutions and {1} water/zones bits",
                paths.Count,
                polygons.Count
            );
            return kept;
        }

        foreach (var path in paths)
        {
            // The new polygon's position is zero, which matches the zero position at which the
            // combined ribbons are placed.
            if (path.Count > MaxSliverCorners)
                kept.Add(new SvgPolygon(Vector2.Zero, [.. path.Select(point => new Vector2(point.X, point.Y))]));
            else
                Log.Verbose(
                    "Dropped dodgy polygon with only {0} vertices. Likely there's no visual impact - it's just a side effect from merging polygons.",
                    path.Count
                );
        }
        return kept;
    }
}

/// <summary>One band around all the water together.</summary>
public class ExtraWaterBorders : ExtraBorders
{
    // With the even-odd fill rule, areas that are added twice cancel out. So add water that borders on several zones
    // only once.
    public override void Generate(ZoneFeatureBundle bundle)
    {
        foreach (var body in bundle.zone.water)
            if (Water.IsOnMap(body) && !plys.Contains(body.polygon))
                plys.Add(body.polygon);
    }
}
