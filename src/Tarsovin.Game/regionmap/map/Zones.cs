namespace vantor.ui;

/// <summary>The areas of the zones, coloured by the layer's own profile.</summary>
public class ZonesBackground : MinimapLayerFeature
{
    public override void Init(IReadOnlyList<ZoneController> zones) => layer.Init(zones.Count);

    public override void Generate(ZoneFeatureBundle bundle) =>
        layer.Add(new MinimapBundle(bundle.zone, bundle.vertices, bundle.mesh.Triangles));
}

/// <summary>The areas of the zones, coloured by the map's profile. Their colours are updated every frame.</summary>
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
