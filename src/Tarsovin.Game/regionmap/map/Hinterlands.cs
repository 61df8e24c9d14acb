namespace vantor.ui;

/// <summary>The land around the zones on the region map. It extends the map's bounds to include itself.</summary>
public class Hinterlands : MinimapLayerFeature
{
    public float padding = 15;

    public override void Init(IReadOnlyList<ZoneController> zones) => layer.Init(1);

    public override void PostGenerate()
    {
        minimap.minX -= padding;
        minimap.minY -= padding;
        minimap.maxX += padding;
        minimap.maxY += padding;
        layer.Add(
            new MinimapBundle(null, [Corner(0, 0), Corner(1, 1), Corner(0, 1), Corner(1, 0)], [0, 1, 2, 0, 3, 1])
        );
    }

    MinimapVertex Corner(float u, float v)
    {
        var uv = new Vector2(u, v);
        return new((minimap.Bounds.Min + minimap.Bounds.Size * uv).ToVector3(), CustomColors.Minimap.hinterlands, uv);
    }
}
