namespace vantor.game;

/// <summary>
/// Crop fields of the desktop map. They appear at the level of their tier, and ripen at levels 1 and 2.
/// </summary>
public class Field3d(MeshNode meshRenderer) : AbstractOverlay
{
    public readonly MeshNode meshRenderer = meshRenderer;

    /// <summary>The lowest level at which the fields are visible.</summary>
    public int tier;
    public int current;

    readonly Interpolator<float> stage1 = new(0, 1);
    readonly Interpolator<float> stage2 = new(0, 1);
    readonly Interpolator<float> stage3 = new(0, 1);

    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject != Taxonomy.Fields || (int)level == current)
            return;
        current = (int)level;
        ApplyStages();
    }

    protected override void WhenEnabled()
    {
        ApplyStages();
        // Skips the fades.
        foreach (var stage in (Interpolator<float>[])[stage1, stage2, stage3])
            stage.Goto(stage.dir);
    }

    protected override void EachFrame()
    {
        float seconds = Simulator.animationTime;
        if (!(stage1.Interpolate(seconds) | stage2.Interpolate(seconds) | stage3.Interpolate(seconds)))
            return;
        meshRenderer
            .Overrides.Set("_Fade", stage1.current)
            .Set("_Stage2", stage2.current)
            .Set("_Stage3", stage3.current);
        meshRenderer.Visible = stage1.current > 0;
    }

    void ApplyStages()
    {
        stage1.Fade(current >= tier);
        if (current < tier || current is < 0 or > 2)
            return;
        stage2.Fade(current >= 1);
        stage3.Fade(current >= 2);
    }
}
