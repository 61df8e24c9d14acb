namespace vantor.engine;

/// <summary>
/// Fades one shader value between 0 and 1, for some time or until it is stopped. Its owner must update it.
/// </summary>
public class ShaderEffect
{
    /// <summary>The value to fade, and the keyword that is enabled while it is not 0.</summary>
    public record RendererMeta(string? keyword, string property);

    public interface IShaderEffectAdapter
    {
        void Show(RendererMeta meta);
        void Update(RendererMeta meta, Interpolator<float> fader);
    }

    public class ShaderEffectMaterials(List<ShaderMaterial> materials) : IShaderEffectAdapter
    {
        public void Show(RendererMeta meta) => SwitchKeyword(meta, true);

        public void Update(RendererMeta meta, Interpolator<float> fader)
        {
            foreach (var material in materials)
                material.Set(meta.property, fader.current);
            if (fader.dir < 1 && fader.t <= 0)
                SwitchKeyword(meta, false);
        }

        void SwitchKeyword(RendererMeta meta, bool on)
        {
            if (meta.keyword == null)
                return;
            foreach (var material in materials)
                material.Set(meta.keyword, on);
        }
    }

    public class ShaderEffectMaterial(ShaderMaterial material) : ShaderEffectMaterials([material]);

    /// <summary>
    /// Writes to a given set of overrides and assigns it to the renderer. Does not enable the effect's keyword:
    /// the renderer's material must already have it enabled.
    /// </summary>
    public class ShaderEffectBlock(MeshNode renderer, ShaderMaterial block) : IShaderEffectAdapter
    {
        protected readonly MeshNode renderer = renderer;
        protected ShaderMaterial block = block;

        public void Show(RendererMeta meta) { }

        public virtual void Update(RendererMeta meta, Interpolator<float> fader) =>
            renderer.Overrides = block.Set(meta.property, fader.current);
    }

    /// <summary>Writes to the renderer's current overrides.</summary>
    public class ShaderEffectRenderer(MeshNode renderer) : ShaderEffectBlock(renderer, renderer.Overrides)
    {
        public override void Update(RendererMeta meta, Interpolator<float> fader)
        {
            block = renderer.Overrides;
            base.Update(meta, fader);
        }
    }

    readonly RendererMeta meta;
    readonly IShaderEffectAdapter effect;
    readonly Interpolator<float> fader;

    /// <summary>Game seconds until the effect ends by itself; 0 for never.</summary>
    float showTimer;

    public ShaderEffect(MeshNode renderer, string property, float speed, bool playDuringPause)
        : this(new ShaderEffectRenderer(renderer), new RendererMeta(null, property), speed, playDuringPause) { }

    public ShaderEffect(MeshNode renderer, ShaderMaterial blockRef, string property, float speed, bool playDuringPause)
        : this(new ShaderEffectBlock(renderer, blockRef), new RendererMeta(null, property), speed, playDuringPause) { }

    public ShaderEffect(ShaderMaterial material, string keyword, string fadeProperty, float speed, bool playDuringPause)
        : this(new ShaderEffectMaterial(material), new RendererMeta(keyword, fadeProperty), speed, playDuringPause) { }

    public ShaderEffect(
        List<ShaderMaterial> materials,
        string keyword,
        string fadeProperty,
        float speed,
        bool playDuringPause
    )
        : this(new ShaderEffectMaterials(materials), new RendererMeta(keyword, fadeProperty), speed, playDuringPause)
    { }

    ShaderEffect(IShaderEffectAdapter effect, RendererMeta meta, float speed, bool playDuringPause)
    {
        this.effect = effect;
        this.meta = meta;
        this.playDuringPause = playDuringPause;
        fader = new(0, 1, speed);
        fader.Stop(-1);
    }

    /// <summary>Whether the fade continues while the game is paused. The time limit never does.</summary>
    public bool playDuringPause { get; set; }

    public void Show()
    {
        fader.FadeIn();
        showTimer = 0;
        effect.Show(meta);
    }

    /// <summary>Does not change the remaining time of an effect that is already fully visible.</summary>
    public void Show(float seconds)
    {
        if (fader.dir < 1 || fader.t < 1)
            showTimer = MathF.Max(seconds, showTimer);
        fader.FadeIn();
        effect.Show(meta);
    }

    public void Show(bool doShow)
    {
        if (doShow)
            Show();
        else
            Hide();
    }

    public void Hide() => fader.FadeOut();

    /// <param name="deltaTime">This frame's length in game time, which is 0 while the game is paused.</param>
    /// <param name="deltaTimeWithoutPause">This frame's length for what goes on while the game is paused.</param>
    public void Update(float deltaTime, float deltaTimeWithoutPause)
    {
        if (showTimer > 0)
        {
            showTimer = MathF.Max(0, showTimer - deltaTime);
            if (showTimer == 0)
                Hide();
        }
        if (fader.Interpolate(playDuringPause ? deltaTimeWithoutPause : deltaTime))
            effect.Update(meta, fader);
    }
}
