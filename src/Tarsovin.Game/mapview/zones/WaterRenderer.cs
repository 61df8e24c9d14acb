namespace vantor.game;

/// <summary>Draws a body of water. It turns grey when all zones around it are grey.</summary>
public abstract class WaterRenderer : Component
{
    public virtual void ApplyGrayscale(bool toApply) { }

    public virtual void ApplyFlood(bool toApply) { }

    /// <summary>
    /// Sets the grey look immediately, until <see cref="RestoreGrayscale"/> or the next step of its fade.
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
    /// <summary>Water is drawn in full colour up to this desaturation, so its fade to grey starts here.</summary>
    public const float MinGrey = 0.4f;

    /// <summary>The bed, and the surface over it.</summary>
    public required MeshNode meshRendererTerrain;
    public required MeshNode meshRendererWater;
    public ShaderMaterial? waterMaterial;
    public ShaderMaterial? waterMaterialOptimized;

    /// <summary>
    /// The shader uniforms for each neighbouring water: the line where the two meet, and the neighbour's grey value.
    /// </summary>
    static readonly (string line, string grey)[] Seams =
    [
        ("_Seam0", "_SeamGrey0"),
        ("_Seam1", "_SeamGrey1"),
        ("_Seam2", "_SeamGrey2"),
    ];

    readonly Interpolator<float> grayfader = ZoneLooks.GreyFader(MinGrey);
    readonly List<(WaterRenderer3d water, string grey)> adjoining = [];

    public MeshNode meshFilterTerrain => meshRendererTerrain;
    public MeshNode meshFilterWater => meshRendererWater;

    public override void ApplyGrayscale(bool toApply) => grayfader.Fade(toApply);

    public override void ForceGrayscale(bool toApply) => SetGrey(toApply ? 1 : 0);

    public override void RestoreGrayscale() => SetGrey(grayfader.current);

    /// <summary>Blends the greys of two parts of a river across the line where they meet.</summary>
    public void Adjoin(WaterRenderer3d other, Vector2 from, Vector2 to)
    {
        if (adjoining.Count == Seams.Length || other.adjoining.Count == Seams.Length)
            return;
        var (mine, theirs) = (Seams[adjoining.Count], Seams[other.adjoining.Count]);
        var line = new Vector4(from.X, from.Y, to.X, to.Y);
        meshRendererWater.Overrides.Set(mine.line, line);
        other.meshRendererWater.Overrides.Set(theirs.line, line);
        adjoining.Add((other, theirs.grey));
        other.adjoining.Add((this, mine.grey));
    }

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

    void SetGrey(float amount)
    {
        meshRendererWater.Overrides.Set(ZoneEffects.Desaturate, amount);
        foreach (var (water, grey) in adjoining)
            water.meshRendererWater.Overrides.Set(grey, amount);
    }
}
