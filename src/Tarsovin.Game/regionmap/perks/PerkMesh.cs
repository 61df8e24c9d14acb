namespace vantor.ui;

/// <summary>
/// The large picture of a perk that the player can choose. It fades in and out, and gets a seal when it is chosen.
/// </summary>
public partial class PerkMesh : Component
{
    // The names of the shader's parameters.
    const string texCache = "_MainTex";
    const string colorCache = "_Color";
    const string SealBlend = "_Blend";

    const string StampSound = "audio/ImpactAndTool_mixdown";
    const float FadeSpeed = 2.5f;
    const float StallSeconds = 0.25f;

    public MenuScreen.BlendBundle? stampBlend;
    public Action? onComplete;

    /// <summary>Delays <see cref="onComplete"/> after the seal has landed.</summary>
    public Timer? stallTimer;

    /// <summary>The animated colours of the icon, the corner and the overlay.</summary>
    public readonly Interpolator<Color>[] perkAlpha;

    public static void LoadTexture(MeshNode renderer, Picture? texture)
    {
        renderer.Active = texture != null;
        if (texture != null)
            renderer.OwnMaterial.Set(texCache, texture);
    }

    public void Init(Perk perk, PerkIconProcessor processor)
    {
        var pictures = processor.NewPerkTexture(perk, null, blurRadius: 1.75f, blurIterations: 1);
        LoadTexture(tech, pictures.icon);
        LoadTexture(overlay, pictures.overlay);
        LoadTexture(corner, pictures.corner);
        star.Material = starMaterials[Maths.Clamp(perk.stars - 1, 0, starMaterials.Length - 1)].Copy();
        borderColor = PerkIcon.ColorOf(perk.perktype);
    }

    public void OnDidBecomeVisible() => Array.ForEach(perkAlpha, fade => fade.FadeIn());

    public void HidePerk() => Array.ForEach(perkAlpha, fade => fade.FadeOut());

    public void OnSelect(Action? callback)
    {
        onComplete = callback;
        SoundController.Play(StampSound);
        BlendSeal(0, 1, speed: 2.5f).onBlendComplete = () =>
        {
            stampBlend = null;
            stallTimer = new Timer(StallSeconds, TimerType.GUI, autostart: true);
        };
    }

    /// <summary>Fades the seal out, and then calls the callback, which can show another perk here.</summary>
    public void OnReload(Action? callback)
    {
        SoundController.Play(StampSound);
        BlendSeal(1, 0, speed: 1).onBlendComplete = () =>
        {
            callback?.Invoke();
            stampBlend = null;
        };
    }

    public void HideStamps() => BlendSeal(1, 0, speed: 2);

    protected override void EachFrame()
    {
        for (int i = 0; i < layers.Length; i++)
        {
            perkAlpha[i].Interpolate(Time.Delta);
            layers[i].OwnMaterial.Set(colorCache, perkAlpha[i].current);
        }

        stampBlend?.Update(Time.Delta);
        if (stallTimer == null || !stallTimer.Elapsed())
            return;
        stallTimer = null;
        onComplete?.Invoke();
    }

    static Interpolator<Color> HiddenFade()
    {
        var fade = new Interpolator<Color>(Color.White.WithAlpha(0), Color.White, FadeSpeed);
        fade.FadeOut();
        return fade;
    }

    MenuScreen.BlendBundle BlendSeal(float from, float to, float speed) =>
        stampBlend = new MenuScreen.BlendBundle(null, blend => seal.OwnMaterial.Set(SealBlend, blend), from, to, speed);
}
