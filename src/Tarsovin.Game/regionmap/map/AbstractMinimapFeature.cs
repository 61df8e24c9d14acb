namespace vantor.ui;

/// <summary>
/// One part of the region map, such as its roads. To build itself, the map calls the first four methods in the order in
/// which they are declared.
/// </summary>
public abstract class AbstractMinimapFeature : Component
{
    public Vector2 scalingFactor;
    public int siblingIndex;

    public MinimapGraphic minimap
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public virtual void Build(MinimapGraphic map) => (minimap, scalingFactor) = (map, map.scaling);

    public virtual void Init(IReadOnlyList<ZoneController> zones) { }

    /// <summary>Called once for each zone.</summary>
    public virtual void Generate(ZoneFeatureBundle bundle) { }

    public virtual void PostGenerate() { }

    /// <summary>Called in every frame, even before the map is built.</summary>
    public virtual void UpdateFeature() { }

    /// <summary>Called when what the feature shows may have changed.</summary>
    public virtual void ReloadFeature() { }

    /// <summary>Called when the map's <see cref="ShadingProfile"/> is set.</summary>
    public virtual void Draw() { }
}

/// <summary>A feature that consists of widgets, placed relative to the map's origin.</summary>
public abstract class MinimapFeature : AbstractMinimapFeature
{
    protected MinimapFeature() => Pin().Named(GetType().Name).With(this);

    /// <summary>A widget without a size, as a parent for others that are placed relative to it.</summary>
    protected static Widget Pin() => new Widget().Size(0).At(0, 0);
}

/// <summary>A feature that is drawn as triangles, on its own layer.</summary>
public abstract class MinimapLayerFeature : AbstractMinimapFeature
{
    public readonly MinimapLayer layer;

    protected MinimapLayerFeature() => layer = new MinimapLayer().Named(GetType().Name).With(this);

    public override void Build(MinimapGraphic map)
    {
        layer.Active = true;
        base.Build(map);
    }

    public override void Draw() => layer.Draw();

    /// <summary>Creates a part of the layer from a mesh at a position in the world.</summary>
    protected MinimapBundle Piece(ZoneController? zone, Mesh mesh, Vector2 position, Color color) =>
        new(zone, minimap.Place(mesh, position, color), mesh.Triangles);

    protected static Mesh Ribbon(
        SvgPolygon polygon,
        float thickness,
        Outline side,
        MeshTool2d.OverlapStrategy overlap = MeshTool2d.OverlapStrategy.None
    ) => new MeshTool2d(polygon).GenerateOutline(thickness, side, flipNormals: false, overlap).ToMesh();
}
