/*
 * Shows or hides the flood through a fader. ApplyFlood only sets the fader's direction; EachFrame
 * advances it, copies its value to the material and moves the water's animation time on.
 */
namespace vantor.game;

/// <summary>
/// The water that covers low land after the dam has been destroyed. It fades in even while the game is paused, but does
/// not flow then.
/// </summary>
public class FloodRenderer : WaterRenderer
{
    const string _AnimTime = "_AnimTime";
    const string _Alpha = "_Alpha";

    public required MeshNode meshRenderer;
    public readonly Interpolator<float> alphafader = new(0, 1);
    public float time;
    public float cycleTime = 5;

    public MeshNode meshFilter => meshRenderer;

    public static ShaderMaterial MaterialFor(BakedMap map) =>
        new ShaderMaterial("flood")
            .Set("_Noise", MapMaterials.Noise)
            .Set("_Depth", Resources.Load<Picture>(map.FloodPicture));

    public override void ApplyFlood(bool toApply)
    {
        if (toApply)
            alphafader.FadeIn();
        else
            alphafader.FadeOut();
    }

    protected override void WhenCreated()
    {
        // Alpha and visibility need these starting values, because EachFrame sets them only when
        // the fader reports a change.
        meshRenderer.OwnMaterial.Set("_FlowSpeed", 0.1f).Set("_Flood", 1f).Set("_GrayIntensity", 1f).Set(_Alpha, 0f);
        meshRenderer.Visible = false;
        alphafader.FadeOut();
    }

    protected override void EachFrame()
    {
        var material = meshRenderer.OwnMaterial;
        // The fade runs on frame time, the flow below on the simulator's animation time.
        if (alphafader.Interpolate(Time.Delta))
        {
            material.Set(_Alpha, alphafader.current);
            // Fully transparent water is hidden.
            meshRenderer.Visible = alphafader.current > 0;
        }
        time += Simulator.animationTime;
        material.Set(_AnimTime, time);
        // Starts again from zero without carrying over the excess: 5.02 becomes 0, not 0.02.
        if (time > cycleTime)
            time = 0;
    }
}
