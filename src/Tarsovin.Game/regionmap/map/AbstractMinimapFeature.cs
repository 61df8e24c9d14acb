namespace vantor.ui;

/// <summary>
/// One of the things that the region map shows. The map calls the hooks in the order they stand here.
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

    /// <summary>Once for each zone.</summary>
    public virtual void Generate(ZoneFeatureBundle bundle) { }

    public virtual void PostGenerate() { }

    /// <summary>Every frame, also before the map is built.</summary>
    public virtual void UpdateFeature() { }

    /// <summary>Whenever the window that holds the map reloads.</summary>
    public virtual void ReloadFeature() { }

    /// <summary>Whenever the map gets a shading profile.</summary>
    public virtual void Draw() { }
}

/// <summary>A feature that places widgets, round the map's origin.</summary>
public abstract class MinimapFeature : AbstractMinimapFeature
{
    protected MinimapFeature() => Pin().Named(GetType().Name).With(this);

    /// <summary>A point without a size, for things to be placed from.</summary>
    protected static Widget Pin() => new Widget().Size(0).At(0, 0);
}

/// <summary>A feature that draws triangles on a layer of its own.</summary>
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

    /// <summary>A mesh that lies round a point of the world, as a piece of the map.</summary>
    protected MinimapBundle Piece(ZoneController? zone, Mesh mesh, Vector2 position, Color color) =>
        new(zone, minimap.Place(mesh, position, color), mesh.Triangles);

    protected static Mesh Ribbon(
        SvgPolygon polygon,
        float thickness,
        Outline side,
        MeshTool2d.OverlapStrategy overlap = MeshTool2d.OverlapStrategy.None
    ) => new MeshTool2d(polygon).GenerateOutline(thickness, side, flipNormals: false, overlap).ToMesh();
}
