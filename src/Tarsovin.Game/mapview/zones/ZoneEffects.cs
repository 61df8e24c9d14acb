namespace vantor.game;

/// <summary>
/// Shows a desktop zone's effects on its ground or the models there: a moving grid (the scanner), bars where the
/// dragged token may not be dropped, and grey in place of its colours.
/// </summary>
public abstract class ZoneEffects : Component
{
    public const string ScannerKeyword = "_SHOWSCANNER_ON";
    public const string BarsKeyword = "_SHOWBARS_ON";
    public const string Desaturate = "_Desaturate";

    readonly Interpolator<float> grayfader = ZoneLooks.GreyFader();

    protected ShaderEffect? scanner;
    protected ShaderEffect? bars;

    public virtual void ShowScanner(bool doShow) => scanner?.Show(doShow);

    public virtual void ShowScanner(float seconds) => scanner?.Show(seconds);

    public virtual void ShowBars(bool doShow) => bars?.Show(doShow);

    public virtual void ShowBars(float seconds) => bars?.Show(seconds);

    public virtual void ShowGrayscale(bool doShow) => grayfader.Fade(doShow);

    /// <summary>
    /// Sets the grey look immediately, until <see cref="RestoreGrayScale"/> or the next step of its fade.
    /// </summary>
    public virtual void ForceGrayScale(bool doShow) => SetGrey(doShow ? 1 : 0);

    public void RestoreGrayScale() => SetGrey(grayfader.current);

    protected abstract void SetGrey(float amount);

    protected override void EachFrame()
    {
        if (grayfader.Interpolate(Time.Delta))
            SetGrey(grayfader.current);
        scanner?.Step();
        bars?.Step();
    }
}

/// <summary>Changes one mesh through its overrides.</summary>
public class ZoneEffects3d(MeshNode meshRenderer) : ZoneEffects
{
    public readonly MeshNode meshRenderer = meshRenderer;

    protected override void SetGrey(float amount) => meshRenderer.Overrides.Set(Desaturate, amount);

    protected override void WhenCreated()
    {
        meshRenderer.Material?.Set(ScannerKeyword, true).Set(BarsKeyword, true);
        scanner = new(meshRenderer, "_AlphaGrid", ZoneLooks.ScannerSpeed, playDuringPause: true);
        bars = new(meshRenderer, "_AlphaBars", ZoneLooks.BarsSpeed, playDuringPause: true);
    }
}

/// <summary>
/// Changes all meshes under its node. They get copies of their materials, so that no other mesh changes.
/// </summary>
public class ZoneEffectsGroup3d : ZoneEffects
{
    public readonly List<ShaderMaterial> materials = [];

    protected override void SetGrey(float amount)
    {
        foreach (var material in materials)
            material.Set(Desaturate, amount);
    }

    protected override void WhenCreated()
    {
        var copies = new Dictionary<ShaderMaterial, ShaderMaterial>();
        foreach (var renderer in GetAllInChildren<MeshNode>(includeInactive: true))
        {
            if (renderer.Material is not { } source)
                continue;
            if (!copies.TryGetValue(source, out var copy))
                materials.Add(copies[source] = copy = source.Copy());
            renderer.Material = copy;
        }
        scanner = new(materials, ScannerKeyword, "_AlphaGrid", ZoneLooks.ScannerSpeed, playDuringPause: true);
        bars = new(materials, BarsKeyword, "_AlphaBars", ZoneLooks.BarsSpeed, playDuringPause: true);
    }
}
