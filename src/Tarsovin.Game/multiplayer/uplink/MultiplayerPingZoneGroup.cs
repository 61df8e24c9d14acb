namespace vantor.game;

/// <summary>A pulsing outline around a zone that the other player has pointed at.</summary>
public class MultiplayerPingZoneGroup : ZoneGroup3d
{
    const string Tint = "_Color";
    const float SweepsPerSecond = 3;
    const int Pulses = 4;

    public ZoneController? highlightedZone;
    public Interpolator<float>? colorInterpolator;
    public Color startColor;

    public override void Add(ZoneController zone)
    {
        if (highlightedZone != null)
            Remove(highlightedZone);
        highlightedZone = zone;
        base.Add(zone);
        colorInterpolator = new(0, 1, SweepsPerSecond, EasingMode.Wave);
        colorInterpolator.Pulse(Pulses, endState: -1); // Ends at 0, where the outline is invisible.
    }

    protected override void WhenStarted() => startColor = meshRenderer.OwnMaterial.GetColor(Tint);

    protected override void EachFrame()
    {
        if (colorInterpolator?.Interpolate(Time.Delta) == true)
            meshRenderer.OwnMaterial.Set(Tint, startColor * colorInterpolator.current);
    }
}
