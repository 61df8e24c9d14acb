namespace vantor.game;

/// <summary>Marks where a convoy enters the region.</summary>
public class ConvoyActivity : IEffect
{
    public const string PinnedTemplate = "PC/animations/ConvoyActivity3d";
    public const string FlatTemplate = "ConvoyActivity";
    public const string Appear = "ConvoyAppear";

    public readonly Animator animator;
    public readonly ScreenSpaceObject? screenSpaceObject;
    public readonly Node effect;
    public readonly Timer clock;
    public readonly AnimatorHelper animHelper;
    public float animationTime = 2.5f;

    public ConvoyActivity()
    {
        screenSpaceObject = ScreenSpace.sharedInstance?.Spawn<ScreenSpaceObject>(PinnedTemplate, Vector3.Zero);
        effect = screenSpaceObject?.Node ?? Scenes.Add(new Node("ConvoyActivity"));
        animator = screenSpaceObject?.animator ?? Instantiate<Animator>(FlatTemplate, effect);
        clock = new Timer(animationTime, TimerType.RealTime, autostart: false);
        animHelper = new AnimatorHelper(animator, animateWhenPaused: true);
        animHelper.OnStateFinished += (_, _) => running = false;
        SetShown(false);
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (running)
            return;
        clock.Restart();
        running = true;
        SetShown(true);
        animHelper.Play(Appear);
        screenSpaceObject?.worldposition = Utils.GetRaycastWorldPos(position, 3);
        screenSpaceObject?.UpdatePosition();
        if (screenSpaceObject == null)
            animator.Node.Position = position.WithZ(-200);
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
        if (screenSpaceObject == null)
            parent.Add(effect);
    }

    public override void Destroy() => effect.Destroy();

    void SetShown(bool isShown) => effect.Active = animator.Node.Active = isShown;
}
