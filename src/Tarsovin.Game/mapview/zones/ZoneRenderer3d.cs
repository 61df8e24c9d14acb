namespace vantor.game;

/// <summary>
/// A zone of the desktop map. All zones share one ground material and have their own values in overrides. Scanner, bars
/// and grey are forwarded to the <see cref="ZoneEffects"/> of the ground and the models in the zone.
/// </summary>
public class ZoneRenderer3d() : ZoneRenderer(pulseAlpha: 0.15f)
{
    public const float NormalHexBlend = 0.2f;

    public required MeshNode selectionOutlineMeshRenderer;
    public List<MeshNode> treeRenderers = [];
    public ZoneEffects[] zoneEffects = [];

    // Whether the dragged token may be dropped here. The outline then stays when the zone is no longer selected.
    bool isOffered;

    public ZoneController zone
    {
        get => field ??= Need<ZoneController>();
        set;
    }

    public MeshNode selectionOutlineMeshFilter => selectionOutlineMeshRenderer;

    public override void ShowOutline(bool doShow) => selectionOutlineMeshRenderer.Active = isOffered = doShow;

    public override void SetSelectionFillColor(Color color) { }

    public override void ShowSelectionFill(bool state) { }

    public override void BeginHover() { }

    public override void EndHover() { }

    public override void OnSelect(ZoneController? previous, UIToken.FailReason failReason)
    {
        selectionPulse.Stop(-1);
        if (failReason == UIToken.FailReason.None)
        {
            fillRenderer.Overrides.Set("_Selected", 1);
            selectionPulse.Bounce();
            selectionOutlineMeshRenderer.Active = true;
        }
        base.OnSelect(previous, failReason);
    }

    public override void OnDeselect(ZoneController? next)
    {
        base.OnDeselect(next);
        fillRenderer.Overrides.Set("_Selected", 0);
        selectionPulse.Stop(-1);
        selectionOutlineMeshRenderer.Active = isOffered;
    }

    public override void EngageScreenGrabMode(bool engage)
    {
        if (engage)
            OnDeselect(null);
        else if (zone.isSelected)
            OnSelect(null, UIToken.FailReason.None);
        SetHexBlend(engage ? 0 : NormalHexBlend);
        AllowMarks(!engage);
    }

    /// <summary>Sets how strongly the colours of the hexes are visible, in all zones.</summary>
    public void SetHexBlend(float level) =>
        // With _HexesAlone, the shader draws the exact hexes even from afar.
        fillRenderer.Material?.Set("_HexBlend", level).Set("_HexesAlone", level > NormalHexBlend);

    public override void ShowBars() => Array.ForEach(zoneEffects, static effects => effects.ShowBars(true));

    public override void ShowBars(float seconds) => Array.ForEach(zoneEffects, effects => effects.ShowBars(seconds));

    public override void HideBars() => Array.ForEach(zoneEffects, static effects => effects.ShowBars(false));

    public override void ShowScanner() => Array.ForEach(zoneEffects, static effects => effects.ShowScanner(true));

    public override void ShowScanner(float seconds) =>
        Array.ForEach(zoneEffects, effects => effects.ShowScanner(seconds));

    public override void HideScanner() => Array.ForEach(zoneEffects, static effects => effects.ShowScanner(false));

    public override void ShowGrayscale(bool doShow)
    {
        grayfader.Fade(doShow);
        foreach (var effects in zoneEffects)
            effects.ShowGrayscale(doShow);
    }

    public override void ForceGrayscale(bool doShow)
    {
        DesaturateTrees(doShow ? 1 : 0);
        foreach (var effects in zoneEffects)
            effects.ForceGrayScale(doShow);
    }

    public override void RestoreGrayscale()
    {
        DesaturateTrees(grayfader.current);
        foreach (var effects in zoneEffects)
            effects.RestoreGrayScale();
    }

    protected override void WhenCreated()
    {
        AllowMarks(true);
        ShowOutline(false);
        zoneEffects = [.. GetAllInChildren<ZoneEffects>()];
        SetHexBlend(NormalHexBlend);
    }

    protected override void EachFrame()
    {
        if (grayfader.Interpolate(Time.Delta))
            DesaturateTrees(grayfader.current);
        if (StepPulse())
            fillRenderer.Overrides.Set("_SelectionValue", selectionPulse.current);
    }

    protected override void WhenDestroyed()
    {
        AllowMarks(false);
        SetHexBlend(NormalHexBlend);
    }

    void AllowMarks(bool allow) =>
        fillRenderer.Material?.Set(ZoneEffects.ScannerKeyword, allow).Set(ZoneEffects.BarsKeyword, allow);

    void DesaturateTrees(float amount)
    {
        foreach (var trees in treeRenderers)
            trees.Overrides.Set(ZoneEffects.Desaturate, amount);
    }
}
