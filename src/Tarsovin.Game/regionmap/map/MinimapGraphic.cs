namespace vantor.ui;

/// <summary>
/// The region map, which consists of features such as its roads. It is built once, at the size of its drawing area,
/// which is then scaled to fit the panel.
/// </summary>
public partial class MinimapGraphic : Component
{
    public OnZoneSelected? onZoneSelected;
    public bool generated;

    // The bounds of the zones in the drawing area. Hinterlands extends them by the surrounding land.
    public float minX;
    public float maxX;
    public float minY;
    public float maxY;

    /// <summary>In map units.</summary>
    public float borderThickness = 4;
    public Outline borderOutline = Outline.Inside;
    public readonly Extrema<ZoneController> extremaX = new();
    public readonly Extrema<ZoneController> extremaY = new();

    public delegate void OnZoneSelected(ZoneController zone);

    public ShadingProfile? shadingProfile { get; private set; }

    /// <summary>
    /// The result of <see cref="CalculateScale"/>. On the desktop, it is the number of drawing units per map unit. In
    /// the touch front end, it is the size of the region in the drawing area, before MinimapGraphic2d.xStretch widens
    /// it.
    /// </summary>
    public Vector2 scaling { get; private set; }

    public Rect Bounds => Rect.FromCorners(new(minX, minY), new(maxX, maxY));

    public virtual void SetShadingProfile(ShadingProfile profile)
    {
        shadingProfile = profile;
        Draw();
    }

    public void Draw()
    {
        if (generated)
            Array.ForEach(features, feature => feature.Draw());
    }

    public virtual void ReloadGui() => Array.ForEach(features, feature => feature.ReloadFeature());

    /// <summary>Builds the map, coloured by population. Does nothing if it has been built already.</summary>
    public virtual void GenerateMesh(IReadOnlyList<ZoneController> zones)
    {
        if (generated)
            return;
        Log.Debug("Generate called");
        generated = true;
        shadingProfile = ShadingProfile.populationSupport;
        scaling = CalculateScale(zones);
        minX = minY = float.PositiveInfinity;
        maxX = maxY = float.NegativeInfinity;

        BuildMinimapFeatures();
        Array.ForEach(features, feature => feature.Init(zones));
        foreach (var fill in zones.Select(CreateZoneBundle))
            Array.ForEach(features, feature => feature.Generate(fill));
        Array.ForEach(features, feature => feature.PostGenerate());
    }

    public void BuildMinimapFeatures() => Array.ForEach(features, feature => feature.Build(this));

    /// <summary>
    /// Converts a vertex of a polygon to the drawing area. The second parameter is the polygon's position in the world.
    /// </summary>
    public virtual Vector3 ScalePosition(Vector3 vertex, Vector3 position) => Vector3.Zero;

    public virtual Vector2 CalculateScale(IReadOnlyList<ZoneController> zones) => Vector2.Zero;

    public void ConsiderZone(SvgPolygon polygon, ZoneController zone)
    {
        foreach (var corner in polygon.coordinates)
        {
            extremaX.Consider(corner.X + zone.polygon.position.X, zone);
            extremaY.Consider(corner.Y + zone.polygon.position.Y, zone);
        }
    }

    public T? GetFeatureOfType<T>()
        where T : AbstractMinimapFeature => features.OfType<T>().FirstOrDefault();

    public MinimapLayer? GetLayerOfType<T>()
        where T : MinimapLayerFeature => GetFeatureOfType<T>()?.layer;

    /// <summary>Converts the vertices of a mesh at a position in the world to the drawing area.</summary>
    public MinimapVertex[] Place(Mesh mesh, Vector2 position, Color color)
    {
        var placed = new MinimapVertex[mesh.Vertices.Length];
        for (int i = 0; i < placed.Length; i++)
            placed[i] = new(
                ScalePosition(mesh.Vertices[i], position.ToVector3()),
                color,
                mesh.Uvs.ElementAtOrDefault(i),
                mesh.SecondUvs.ElementAtOrDefault(i)
            );
        return placed;
    }

    /// <summary>Converts a polygon's outline to the drawing area.</summary>
    public Vector2[] Place(SvgPolygon polygon) =>
        Array.ConvertAll(
            polygon.coordinates,
            corner => ScalePosition(corner.ToVector3(), polygon.position.ToVector3()).XY()
        );

    protected override void EachFrame()
    {
        if (generated)
            FitToPanel();
        Array.ForEach(features, feature => feature.UpdateFeature());
    }

    ZoneFeatureBundle CreateZoneBundle(ZoneController zone)
    {
        var mesh = new MeshTool2d(zone.polygon).GenerateMesh().ToMesh();
        var vertices = Place(mesh, zone.polygon.position, CustomColors.Minimap.neutralZone);
        foreach (var vertex in vertices)
        {
            minX = MathF.Min(minX, vertex.Position.X);
            maxX = MathF.Max(maxX, vertex.Position.X);
            minY = MathF.Min(minY, vertex.Position.Y);
            maxY = MathF.Max(maxY, vertex.Position.Y);
        }
        return new ZoneFeatureBundle(zone, mesh, vertices);
    }

    void FitToPanel()
    {
        var room = minimapRect.Size / Bounds.Size;
        float scale = MathF.Min(room.X, room.Y);
        layerRect.Scale = new Vector3(scale, scale, 1);
        layerRect.Position = (-Bounds.Center * scale).ToVector3();
    }
}
