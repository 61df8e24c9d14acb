namespace vantor.game;

/// <summary>
/// A sign that appears over a point of the map for a few seconds, whatever the game's speed. Pauses do not count. On
/// the desktop it is an interface object over that point; in the touch front end it lies on the map.
/// </summary>
public abstract class ActivitySign : IEffect
{
    public readonly Animator animator;

    /// <summary>Null in the touch front end.</summary>
    public readonly ScreenSpaceObject? screenObject;
    public readonly Node effect;
    public readonly Timer clock = new(0, TimerType.RealTime, autostart: false);
    public readonly AnimatorHelper animHelper;

    protected ActivitySign(string pinnedTemplate, string flatTemplate)
    {
        screenObject = ScreenSpace.sharedInstance?.Spawn<ScreenSpaceObject>(pinnedTemplate, Vector3.Zero);
        effect = screenObject?.Node ?? Scenes.Add(new Node(flatTemplate));
        animator = screenObject?.animator ?? Instantiate<Animator>(flatTemplate, effect);
        animHelper = new AnimatorHelper(animator, animateWhenPaused: true);
        SetShown(false);
    }

    /// <summary>The first state of the sign's animator.</summary>
    protected abstract string FirstState { get; }
    protected abstract float Seconds { get; }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (running)
            return;
        running = true;
        SetShown(true);
        animHelper.Play(FirstState);
        screenObject?.worldposition = position;
        screenObject?.UpdatePosition();
        if (screenObject == null)
            animator.Node.Position = position.WithZ(-200); // In front of other sprites.
        clock.Restart(Seconds);
    }

    public override void Run()
    {
        if (!clock.Elapsed())
            return;
        running = false;
        SetShown(false);
    }

    public override void SetParent(Node parent)
    {
        if (screenObject == null)
            parent.Add(effect);
    }

    public override void Destroy() => effect.Destroy();

    void SetShown(bool isShown) => effect.Active = animator.Node.Active = isShown;
}
