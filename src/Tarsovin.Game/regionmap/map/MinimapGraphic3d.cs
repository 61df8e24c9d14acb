namespace vantor.ui;

/// <summary>The desktop's region map. It is stretched to fill its drawing area, and has a legend.</summary>
public class MinimapGraphic3d : MinimapGraphic
{
    const int KeyRows = 4;

    /// <summary>The legend's entries, which the world overview places above the map.</summary>
    public readonly MinimapKeyBundle[] key = [.. Enumerable.Range(0, KeyRows).Select(_ => new MinimapKeyBundle())];

    public InteractiveZones.ZoneStatus? onZoneHover;

    public override void SetShadingProfile(ShadingProfile profile)
    {
        base.SetShadingProfile(profile);
        UpdateKey();
    }

    public void UpdateKey()
    {
        foreach (var (i, row) in key.Index())
            row.Show(shadingProfile, i);
    }

    public override Vector2 CalculateScale(IReadOnlyList<ZoneController> zones)
    {
        foreach (var zone in zones)
            ConsiderZone(zone.polygon, zone);
        return layerRect.Size / new Vector2(extremaX.range, extremaY.range);
    }

    public override Vector3 ScalePosition(Vector3 vertex, Vector3 position) =>
        (vertex + position) * new Vector3(scaling, 1);

    protected override void WhenCreated() => Draw();
}
