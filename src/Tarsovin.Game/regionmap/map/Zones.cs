namespace vantor.ui;

/// <summary>The zones' fills, in whatever profile the layer is given.</summary>
public class ZonesBackground : MinimapLayerFeature
{
    public override void Init(IReadOnlyList<ZoneController> zones) => layer.Init(zones.Count);

    public override void Generate(ZoneFeatureBundle bundle) =>
        layer.Add(new MinimapBundle(bundle.zone, bundle.vertices, bundle.mesh.Triangles));
}

/// <summary>The zones' fills, which follow the map's profile and the zones' state from frame to frame.</summary>
public class Zones : MinimapLayerFeature
{
    public GetShading? getShading;

    public delegate ShadingProfile? GetShading();

    public override void Build(MinimapGraphic map)
    {
        base.Build(map);
        getShading = () => map.shadingProfile;
    }

    public override void Init(IReadOnlyList<ZoneController> zones) => layer.Init(zones.Count);

    public override void Generate(ZoneFeatureBundle bundle) =>
        layer.Add(new MinimapBundle(bundle.zone, bundle.vertices, bundle.mesh.Triangles));

    public override void UpdateFeature() => Draw();

    public override void Draw()
    {
        layer.shadingProfile = getShading?.Invoke();
        base.Draw();
    }
}
