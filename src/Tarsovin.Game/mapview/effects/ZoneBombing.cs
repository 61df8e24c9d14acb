/*
 * Shows an explosion followed by smoke, both timed by one clock. Play moves the node into place,
 * starts the explosion and restarts the clock. Run must then be called each frame: it compares the
 * elapsed seconds with the set times, starts the smoke, steps its colour and stops the animators.
 * When the clock has run out, Run clears the running flag, which blocks a second Play until then,
 * and destroys the node itself.
 */
namespace vantor.game;

/// <summary>An explosion and the smoke after it. Its clock stops while the game is paused.</summary>
public abstract class ZoneBombing : IEffect
{
    public readonly Timer clock;
    public readonly Node effect = Scenes.Add(new Node("ZoneBombing"));
    public float explosionTime = 1.2f;
    public float smokeTime = 10;

    /// <summary>
    /// Field initializers run before this body, so the first length is 1.2 + 10 = 11.2 seconds.
    /// Play computes the sum again, so times changed before it still count.
    /// </summary>
    protected ZoneBombing() => clock = new Timer(effectTime, TimerType.RealTime, autostart: false);

    public float effectTime => explosionTime + smokeTime;

    public override void SetParent(Node parent) => effect.SetParent(parent);

    public override void Destroy() => effect.Destroy();
}

/// <summary>The bombing made of sprites, which both front ends show.</summary>
public class ZoneBombing2d : ZoneBombing
{
    /// <summary>
    /// How long before the end of the explosion the smoke starts. The default explosion is shorter than this, so the
    /// smoke starts with it.
    /// </summary>
    const float SmokeLead = 1.25f;

    /// <summary>How long before the effect's end the smoke starts to fade.</summary>
    const float FadeSeconds = 1.25f;

    public readonly Animator smoke;
    public readonly Animator explosion;
    public readonly SpriteNode smokeRenderer;
    readonly Color from;
    readonly Color to;
    readonly AnimatorHelper smokeHelper;
    readonly AnimatorHelper explosionHelper;
    Interpolator<Color> smokeFade;
    bool fadeout;

    public ZoneBombing2d()
    {
        explosion = Instantiate<Animator>(EffectTemplates.Explosion, effect);
        smoke = Instantiate<Animator>(EffectTemplates.SmokePlume, effect);
        smoke.Node.Active = false;
        smoke.Node.Position = new(0, 40, -5);
        explosion.Node.Position = new(0, 5, -6);
        effect.Active = false;

        smokeRenderer = smoke.Need<SpriteNode>();
        // Read before Run changes the renderer's colour: the template's colour is the full
        // strength for both fades.
        to = smokeRenderer.Color;
        from = to.WithAlpha(0);
        smokeFade = FadeSmokeIn();
        smokeHelper = new AnimatorHelper(smoke, null, animateWhenPaused: false, alwaysActive: false);
        explosionHelper = new AnimatorHelper(explosion, null, animateWhenPaused: false, alwaysActive: false);
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (running)
            return;
        running = true;
        effect.Active = true;
        smoke.Node.Active = false;
        explosion.Node.Active = true;
        smokeFade = FadeSmokeIn();
        effect.Position = position.WithZ(effect.Position.Z);
        explosionHelper.Play("ExplosionTest01");
        clock.Restart(effectTime, remainPausedIfPaused: false);
    }

    public override void Run()
    {
        if (!running)
            return;
        float elapsed = clock.elapsedTime;
        // By default the limit is 1.2 - 1.25 = -0.05, so the first Run already passes it. The test
        // of the node keeps the loop from being started again in later frames.
        if (elapsed >= explosionTime - SmokeLead && !smoke.Node.Active)
        {
            smoke.Node.Active = true;
            smokeHelper.Loop("SmokePlumeTest01", int.MaxValue);
        }
        if (smoke.Node.Active)
            StepSmoke(elapsed);
        if (elapsed >= explosionTime && explosion.Node.Active)
            explosionHelper.Stop();
        if (!clock.Elapsed())
            return;

        fadeout = false;
        smokeHelper.Stop();
        effect.Active = false;
        running = false;
        Destroy();
    }

    Interpolator<Color> FadeSmokeIn() => new(from, to, speed: 0.25f, EasingMode.Wave);

    void StepSmoke(float elapsed)
    {
        smokeFade.Interpolate(Simulator.deltaTime);
        smokeRenderer.Color = smokeFade.current;
        // By default the fade begins at 11.2 - 1.25 = 9.95 seconds. The flag lets it be set up
        // once; a new interpolator in each frame would begin again at the full colour.
        if (fadeout || elapsed < effectTime - FadeSeconds)
            return;
        fadeout = true;
        smokeFade = new(to, from, speed: 1.25f, EasingMode.Wave);
    }
}
