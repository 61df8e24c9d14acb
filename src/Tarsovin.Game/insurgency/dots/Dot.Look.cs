namespace vantor.game;

public partial class Dot
{
    /// <summary>The phases of an insurgent dot's blinking.</summary>
    public enum State
    {
        hidden = 0,
        visible = 2,
    }

    public State state = State.hidden;
    public bool forceAlwaysHidden;
    public bool forceAlwaysVisible;
    public bool destroyAndDissipate;
    public float alphaSpeed = 1.12f;
    public float hiddenTime = 1;
    public float visibleTime = 0.75f;
    readonly Interpolator<float> scaleinterpolation = new(1, 1, 1 / Rand.Float(0.3f, 0.5f), EasingMode.EaseIn2);
    Interpolator<float> ambientFadingAnimation = new(0, 1, 1 / 0.35f, t => Utils.Wave(0.3f, 1, 1, t));
    Timer delay = new(0, TimerType.RealTime, autostart: false);
    Color color;
    float fade;
    float fadeRate = 1;

    public Color GetColor() => color;

    /// <summary>Sets the dot's colour but not its opacity.</summary>
    public void SetColor(Color color) => sprite.Color = this.color = color.WithAlpha(sprite.Color.A);

    public void SetAlpha(float alpha)
    {
        if (sprite.Color.A != alpha)
            sprite.Color = sprite.Color.WithAlpha(alpha);
    }

    /// <summary>
    /// Shows the dot immediately, for some seconds at any speed of the game, not counting pauses. In the tutorial's
    /// military introduction, it begins to fade out at once.
    /// </summary>
    public void Reveal(float visibleTime)
    {
        ambientFadingAnimation.Stop(1);
        state = State.visible;
        bool isIntroduction = zone.world.tutorial.IsModule(Tutorial.Module.MILITARY_INTRO);
        delay = new Timer(isIntroduction ? 0 : visibleTime, TimerType.RealTime, autostart: true);
        SetAlpha(1);
    }

    /// <summary>Shows the dot without fading it in. For dots that were visible before.</summary>
    public void SkipFade()
    {
        (fade, fadeRate) = (1, 0);
        ambientFadingAnimation.Goto(1);
        state = State.visible;
    }

    public void DissipateAndDestroyFade() => Dissipate(rate: 1);

    /// <summary>Removes the dot immediately, and plays an effect in its place.</summary>
    public void DissipateAndDestroyAnimated()
    {
        Dissipate(rate: 100);
        var burst = screenDot.Exists() ? SpawnScreenBurst() : SpawnMapBurst();
        burst.transform.Scale = sprite.Scale;
        burst.OnStateFinished += (helper, _) => helper.Destroy();
        burst.Play();
    }

    AnimatorHelper SpawnScreenBurst()
    {
        var pinned = ScreenSpace.sharedInstance?.Spawn<ScreenSpaceObject>(
            "PC/RebelDotSplit3d",
            Node.WorldPosition,
            "Bottom"
        );
        return new AnimatorHelper(pinned?.animator, "RebelDotDestroy3d");
    }

    AnimatorHelper SpawnMapBurst() => new("RebelDotSplit", dotSystem.Node, Node.Position, "RebelDotDestroy");

    void Dissipate(float rate)
    {
        fadeRate = -rate;
        destroyAndDissipate = true;
        ambientFadingAnimation.Stop(1);
    }

    /// <summary>Returns false once the dot has faded out for good.</summary>
    bool StepFade(float dt)
    {
        if (fade <= 0 && fadeRate < 0)
        {
            fade = fadeRate = 0;
            if (destroyAndDissipate)
                Node.Destroy();
            return !destroyAndDissipate;
        }

        if (fade >= 1 && fadeRate > 0)
            (fade, fadeRate) = (1, 0);
        else
            fade += dt * fadeRate * alphaSpeed;
        return true;
    }

    // Soldiers are only visible while they march to another zone.
    float FadeWithMovement()
    {
        if (!destroyAndDissipate && fade != (isTransfering ? 1 : 0))
            fadeRate = isTransfering ? 1 : -1;
        return fade;
    }

    float StepBlink(float dt)
    {
        // To force a dot to stay hidden or visible, set the opposite state: when a state ends, the dot fades to the
        // other one.
        if (forceAlwaysHidden)
            state = State.visible;
        if (forceAlwaysVisible)
            state = State.hidden;

        if ((delay.running && delay.Elapsed()) || forceAlwaysHidden || forceAlwaysVisible)
        {
            delay.Stop();
            if (state == State.visible)
                ambientFadingAnimation.FadeOut();
            else
                ambientFadingAnimation.FadeIn();
        }
        if (!ambientFadingAnimation.Interpolate(dt) && !delay.running)
            BeginNextBlinkPhase(zone.simulation);
        return fade * ambientFadingAnimation.current;
    }

    // The better the intel, the longer the dot is visible and the shorter it is hidden.
    void BeginNextBlinkPhase(ZoneSimulate local)
    {
        float intel = local.adjusted_intel;
        if (state == State.visible)
        {
            state = State.hidden;
            hiddenTime =
                local.full_intel ? 0
                : intel > 0 ? Rand.Float(1, 5) * (1 - intel)
                : Rand.Float(1, 8);
            delay.Restart(hiddenTime, remainPausedIfPaused: false);
        }
        else
        {
            state = State.visible;
            visibleTime = intel > 0 ? Rand.Float(0, MathF.Pow(intel + 1, 3.5f)) : 0;
            delay.Restart(visibleTime, remainPausedIfPaused: false);
        }
    }

    void StepSize(float dt)
    {
        if (scaleinterpolation.to != num_persons)
            scaleinterpolation.SetNewTargetValue(num_persons);
        if (scaleinterpolation.Interpolate(dt))
            ApplySize();
    }

    void ApplySize()
    {
        float size = 0.8f * MathF.Sqrt(MathF.Max(0, scaleinterpolation.current));
        sprite.Scale = new Vector3(size, size, 1) * dotSystem.dotScale;
    }
}
