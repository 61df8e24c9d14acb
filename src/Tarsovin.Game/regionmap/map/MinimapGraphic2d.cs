namespace vantor.ui;

/// <summary>
/// The touch front end's region map. It is stretched to the proportions of the world, or up to a quarter wider.
/// </summary>
public class MinimapGraphic2d : MinimapGraphic
{
    const float WideningFactor = 0.35f * 0.9f;
    const float MaxWidening = 1.25f;

    /// <summary>
    /// The size of the region as a fraction of the whole map's, in the direction that limits the scale.
    /// </summary>
    public float overscale;
    public float overscaleScalerX = 1920;
    public float overscaleScalerY = 1080;
    public float xStretch = 1;

    public override void GenerateMesh(IReadOnlyList<ZoneController> zones)
    {
        base.GenerateMesh(zones);
        GetLayerOfType<ZonesBackground>()?.shadingProfile = ShadingProfile.BlitProfile;
        if (GetFeatureOfType<Icons>() is not { } icons)
            return;
        icons.Display(true);
        icons.ReloadFeature();
    }

    public override Vector2 CalculateScale(IReadOnlyList<ZoneController> zones)
    {
        foreach (var zone in zones)
            ConsiderZone(zone.polygon, zone);

        var area = layerRect.Size;
        var world = zones[0].world.meta.worldsize;
        float aspect = world.X / world.Y;
        xStretch = Maths.Clamp(extremaX.range * WideningFactor / area.Y, 1, MaxWidening);

        bool heightLimits = aspect * area.Y <= area.X;
        overscale = heightLimits ? extremaY.range / overscaleScalerY : extremaX.range / overscaleScalerX;
        return overscale * (heightLimits ? new Vector2(aspect * area.Y, area.Y) : new Vector2(area.X, area.X / aspect));
    }

    public override Vector3 ScalePosition(Vector3 vertex, Vector3 position) =>
        (vertex + position) * new Vector3(xStretch * scaling.X / extremaX.range, scaling.Y / extremaY.range, 1);
}
