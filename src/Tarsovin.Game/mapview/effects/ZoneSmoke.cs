namespace vantor.game;

/// <summary>A plume of smoke that lasts until it is stopped.</summary>
public class ZoneSmoke : IEffect
{
    public readonly Node effect = Scenes.Add(new Node("ZoneSmoke"));
    public readonly Animator smoke;
    public readonly SpriteNode smokeRenderer;

    /// <summary>
    /// The seconds from a stop to the end of the effect. The same number is the speed of the fade, so the smoke fades
    /// faster with a higher one.
    /// </summary>
    public float fadeout = 1.25f;
    readonly Color from;
    readonly Color to;
    Interpolator<Color>? smokeFade;
    Timer? fadeoutClock;
    bool stopping;

    public ZoneSmoke()
    {
        smoke = Instantiate<Animator>(EffectTemplates.SmokePlume, effect);
        smoke.Node.Position = new(0, 0, -5);
        smokeRenderer = smoke.Need<SpriteNode>();
        to = smokeRenderer.Color;
        from = to.WithAlpha(0);
        Show(false);
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (running)
            return;
        smoke.Node.WorldPosition = Utils.GetRaycastWorldPos(position);
        running = true;
        Show(true);
        smokeFade = new(from, to, 0.25f, EasingMode.Wave);
    }

    public void Stop()
    {
        stopping = true;
        smokeFade = new(to, from, fadeout, EasingMode.Wave);
        fadeoutClock = new Timer(fadeout, TimerType.RealTime, autostart: true);
    }

    public override void Run()
    {
        if (!running || smokeFade == null)
            return;
        smoke.Enabled = FoundationSimulator.speed > 0;
        smokeFade.Interpolate(Simulator.deltaTime);
        smokeRenderer.Color = smokeFade.current;
        if (!stopping || fadeoutClock?.Elapsed() != true)
            return;
        Show(false);
        running = false;
    }

    public override void SetParent(Node parent) => effect.SetParent(parent, keepWorld: true);

    void Show(bool shown) => smoke.Node.Active = effect.Active = shown;
}
