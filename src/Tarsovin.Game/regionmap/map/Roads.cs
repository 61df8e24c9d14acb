namespace vantor.ui;

/// <summary>Every road that is visible on the map, at its real width.</summary>
public class Roads : MinimapLayerFeature
{
    public override void Init(IReadOnlyList<ZoneController> zones) => layer.Init(1);

    public override void Generate(ZoneFeatureBundle bundle)
    {
        foreach (var road in bundle.zone.roads)
        {
            if (road.meshRenderer is not { Visible: true, Mesh: { } mesh })
                continue;
            // On a mirrored map, a road's node is transformed but not its mesh.
            var laid = new Mesh
            {
                Vertices = Array.ConvertAll(mesh.Vertices, road.meshRenderer.ToWorld),
                Triangles = mesh.Triangles,
            };
            // A line along the middle prevents gaps in narrow roads on a small map. It also runs back to its start,
            // because rims are closed.
            var middle = road.curve.Select(point =>
                minimap.ScalePosition(road.meshRenderer.ToWorld(point), default).XY()
            );
            layer.Add(
                new(bundle.zone, minimap.Place(laid, Vector2.Zero, Colors.Yellow), laid.Triangles)
                {
                    Rims =
                    [
                        [.. middle, .. middle.Reverse()],
                    ],
                }
            );
        }
    }
}
