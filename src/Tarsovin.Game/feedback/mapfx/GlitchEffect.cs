namespace vantor.game;

/// <summary>
/// Occasionally makes an image flicker like a bad video signal, in random styles. Its widget must lie over the image.
/// </summary>
public class GlitchEffect : Component
{
    const string GlitchType = "_GlitchType";
    const string Pixelation = "_Pixelation";

    /// <summary>The material's keyword for each style; 0 is none. Drawing does not use them.</summary>
    static readonly string[] Keywords =
    [
        "_GLITCHTYPE_OFF",
        "_GLITCHTYPE_GLITCH_01",
        "_GLITCHTYPE_GLITCH_02",
        "_GLITCHTYPE_GLITCH_03",
    ];

    public required Image image;

    /// <summary>Only holds the current values of the effect. There is no such shader.</summary>
    public readonly ShaderMaterial defaultMaterial = new("glitch");
    public bool allowGlitching = true;
    public bool allowPixelation = true;

    /// <summary>The chance in percent that a glitch starts in a frame, once the cooldown is over.</summary>
    public float glitchFrequency = 30;
    public float maxGlitchTime = 1;
    public float minGlitchTime = 0.1f;
    public float maxPhaseTime = 0.5f;
    public float minPhaseTime = 0.1f;
    public float coolDownDuration = 3;
    public float pixelationMax = 1;
    public float pixelationMin;

    // A separate random generator, because an open window must not change the game's random sequence.
    readonly Rand dice = new(seed: 1);

    float timeInPhase;
    float timeInGlitch;
    float glitchDuration;
    float phaseDuration;
    float timeInCoolDown;
    bool isGlitching;

    public bool IsGlitching() => isGlitching;

    public bool ShouldGlitch() => dice.RandomFloat(0, 100) < glitchFrequency;

    public string GetRandomPhase() => $"Glitch_{dice.RandomInt(1, 4)}";

    public void SetGlitchType(string? name)
    {
        int look = name switch
        {
            "Glitch_1" => 1,
            "Glitch_2" => 2,
            "Glitch_3" => 3,
            _ => 0,
        };
        DisableKeywords();
        defaultMaterial.Set(GlitchType, look).Set(Keywords[look], true);
    }

    public void SetPixelation(float amount) => defaultMaterial.Set(Pixelation, amount);

    public void SetPixelAmount(float amount) => defaultMaterial.Set("_PixelAmount", amount);

    public void SetPixelationMax(float value)
    {
        pixelationMax = value;
        ClampPixelation();
    }

    public void SetPixelationMin(float value)
    {
        pixelationMin = value;
        ClampPixelation();
    }

    public void ResetToDefault() => SetGlitchType("Off");

    public void DisableKeywords()
    {
        foreach (string keyword in Keywords)
            defaultMaterial.Set(keyword, false);
    }

    protected override void WhenCreated() => Node.Add(new Drawing(PaintGlitch).Fill());

    protected override void EachFrame()
    {
        if (!allowGlitching && !allowPixelation)
            return;
        if (!isGlitching && (timeInCoolDown == 0 || timeInCoolDown > coolDownDuration))
            RollForGlitch();
        if (isGlitching)
            StepGlitch();
        if (timeInGlitch <= glitchDuration)
            return;
        isGlitching = false;
        ResetToDefault();
        timeInCoolDown += Time.Delta;
    }

    void RollForGlitch()
    {
        if (!ShouldGlitch())
        {
            ResetToDefault();
            return;
        }
        isGlitching = true;
        timeInPhase = timeInGlitch = timeInCoolDown = 0;
        glitchDuration = dice.RandomFloat(minGlitchTime, maxGlitchTime);
    }

    void StepGlitch()
    {
        timeInPhase += Time.Delta;
        timeInGlitch += Time.Delta;
        if (timeInPhase <= phaseDuration)
            return;
        timeInPhase = 0;
        if (allowGlitching)
            SetGlitchType(GetRandomPhase());
        if (allowPixelation)
            SetPixelation(dice.RandomFloat(pixelationMin, pixelationMax));
        phaseDuration = dice.RandomFloat(minPhaseTime, maxPhaseTime);
    }

    void ClampPixelation()
    {
        float amount = defaultMaterial.GetFloat(Pixelation);
        SetPixelation(amount > pixelationMax ? pixelationMax : MathF.Max(amount, pixelationMin));
    }

    // Widgets have no shaders, so draw the effect as strips of the image that are shifted sideways. The style sets
    // their tint, and the material's pixelation their height.
    void PaintGlitch(Painter painter, Rect rect)
    {
        int look = (int)defaultMaterial.GetFloat(GlitchType);
        if (look == 0 || image.Picture is not { } picture)
            return;
        var tint = look switch
        {
            1 => Color.White,
            2 => Color.Cyan.Lighten(0.75f),
            _ => Color.Magenta.Lighten(0.75f),
        };
        float coarseness = Maths.Clamp01(
            defaultMaterial.GetFloat(Pixelation) + defaultMaterial.GetFloat("_PixelAmount") / 100
        );
        float band = rect.Height * Maths.Lerp(0.04f, 0.16f, coarseness);
        var whole = image.Framed(picture, rect);
        for (int i = 1; i <= 3; i++)
        {
            float y = rect.Y + Maths.Repeat(0.37f * i * look + timeInGlitch, 1) * (rect.Height - band);
            float slip = 0.06f * rect.Width * MathF.Sin(40 * timeInGlitch + 2 * i);
            int clip = painter.Clip(new Rect(rect.X, y, rect.Width, band));
            painter.Picture(picture, whole with { X = whole.X + slip }, tint);
            painter.Unclip(clip);
        }
    }
}
