namespace vantor.game;

/// <summary>Draws a body of water, which turns grey when every zone around it is.</summary>
public abstract class WaterRenderer : Component
{
    public virtual void ApplyGrayscale(bool toApply) { }

    public virtual void ApplyFlood(bool toApply) { }

    /// <summary>
    /// Sets the grey look at once, until <see cref="RestoreGrayscale"/> or the next step of its fade.
    /// </summary>
    public virtual void ForceGrayscale(bool toApply) { }

    public virtual void RestoreGrayscale() { }
}

public class WaterRenderer2d : WaterRenderer
{
    public required MeshNode meshRenderer;
    public float time;
    public float cycleTime = 5;

    readonly Interpolator<float> grayfader = ZoneLooks.GreyFader();

    public MeshNode meshFilter => meshRenderer;

    public override void ApplyGrayscale(bool toApply) => grayfader.Fade(toApply);

    protected override void WhenCreated() => meshRenderer.OwnMaterial.Set("_FlowSpeed", 0.1f);

    protected override void EachFrame()
    {
        var material = meshRenderer.OwnMaterial;
        if (grayfader.Interpolate(Time.Delta))
            material.Set("_GrayIntensity", grayfader.current);
        time += Simulator.animationTime;
        material.Set("_AnimTime", time);
        if (time > cycleTime)
            time = 0;
    }
}

public class WaterRenderer3d : WaterRenderer
{
    /// <summary>The desaturation of water that is fully in colour.</summary>
    public const float LeastGrey = 0.4f;

    /// <summary>The bed, and the surface over it.</summary>
    public required MeshNode meshRendererTerrain;
    public required MeshNode meshRendererWater;
    public ShaderMaterial? waterMaterial;
    public ShaderMaterial? waterMaterialOptimized;

    readonly Interpolator<float> grayfader = ZoneLooks.GreyFader(LeastGrey);

    public MeshNode meshFilterTerrain => meshRendererTerrain;
    public MeshNode meshFilterWater => meshRendererWater;

    public override void ApplyGrayscale(bool toApply) => grayfader.Fade(toApply);

    public override void ForceGrayscale(bool toApply) => SetGrey(toApply ? 1 : 0);

    public override void RestoreGrayscale() => SetGrey(grayfader.current);

    public void ApplyQualitySetting()
    {
        if ((App.sharedSettings.video.highqualityWater ? waterMaterial : waterMaterialOptimized) is { } material)
            meshRendererWater.Material = material;
        else
            Log.Error("Could not swap water material. It's not setup in the scene.");
    }

    protected override void WhenCreated() => ApplyQualitySetting();

    protected override void EachFrame()
    {
        if (grayfader.Interpolate(Time.Delta))
            SetGrey(grayfader.current);
    }

    void SetGrey(float amount) => meshRendererWater.Overrides.Set(ZoneEffects.Desaturate, amount);
}
