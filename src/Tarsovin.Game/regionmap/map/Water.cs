namespace vantor.ui;

/// <summary>The region's rivers and lakes.</summary>
public class Water : MinimapLayerFeature
{
    public readonly List<WaterController> renderedWater = [];

    public static bool IsOnMap(WaterController body) => !body.floodland && !body.hinterland;

    public override void Init(IReadOnlyList<ZoneController> zones) => layer.Init(1);

    public override void Generate(ZoneFeatureBundle bundle)
    {
        foreach (var body in bundle.zone.water.Where(IsOnMap))
        {
            if (renderedWater.Contains(body))
            {
                Log.Torwick("skipping water: {0}", Utils.GetSceneObjectPath(body));
                continue;
            }
            renderedWater.Add(body);
            var fill = new MeshTool2d(body.polygon).GenerateMesh().ToMesh();
            // The second texture coordinates are relative to the body of water, the first to the whole map.
            if (fill.SecondUvs.Length > 0)
                fill.Uvs = fill.SecondUvs;
            layer.Add(Piece(bundle.zone, fill, body.polygon.position, CustomColors.Minimap.water));
        }
    }
}
