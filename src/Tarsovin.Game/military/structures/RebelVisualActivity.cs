namespace vantor.game;

/// <summary>Plays over a zone in which insurgents gather, in real time whatever the game's speed.</summary>
public class RebelVisualActivity : IEffect
{
    public const string PinnedTemplate = "PC/animations/RebelVisualActivity3d";
    public const string FlatTemplate = "RebelVisualActivity";

    public readonly Animator animator;
    public readonly Timer clock;
    public readonly ScreenSpaceObject? screenObject;
    public readonly AnimatorHelper animHelper;
    public readonly Node effect;
    public float initialTime = 0.75f;
    public float completeTime = 3;
    public bool success;

    public RebelVisualActivity()
    {
        screenObject = ScreenSpace.sharedInstance?.Spawn<ScreenSpaceObject>(PinnedTemplate, Vector3.Zero);
        effect = screenObject?.Node ?? Scenes.Add(new Node("RebelVisualActivity"));
        animator = screenObject?.animator ?? Instantiate<Animator>(FlatTemplate, effect);
        if (screenObject == null)
            animator.Node.Position = new Vector3(0, 0, -6);
        clock = new Timer(effectTime, TimerType.RealTime, autostart: false);
        animHelper = new AnimatorHelper(animator, animateWhenPaused: true);
        SetShown(false);
    }

    public float effectTime => initialTime + completeTime;

    public override void SetParent(Node parent)
    {
        if (screenObject == null)
            parent.Add(effect);
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (running)
            return;
        running = true;
        SetShown(true);
        animHelper.Play("spawn");
        screenObject?.worldposition = position;
        screenObject?.UpdatePosition();
        if (screenObject == null)
            animator.Node.Position = position.WithZ(-200);
        clock.Restart(effectTime);
    }

    public override void Run()
    {
        bool isOver = clock.Elapsed();
        if (clock.elapsedTime >= initialTime && !success)
        {
            animHelper.Play("success");
            success = true;
        }
        if (!isOver)
            return;
        success = running = false;
        SetShown(false);
    }

    public override void Destroy() => effect.Destroy();

    void SetShown(bool isShown) => effect.Active = animator.Node.Active = isShown;
}
