/*
 * Alternates between a random pause and a random state. WhenCreated builds a stopped timer and the
 * helper, and EachFrame starts the timer when nothing is animating and calls Next when it has
 * elapsed.
 */
namespace vantor.engine;

/// <summary>Plays random animation states, with pauses of random length between them.</summary>
public class RandomAnimator : Component
{
    public required Animator animator;
    public string[] states = [];

    /// <summary>The shortest and longest pause, in seconds.</summary>
    public float min = 5;
    public float max = 10;

    public Timer timer
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public AnimatorHelper helper
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public void Next()
    {
        // The upper bound is excluded, so the index stays in range. Without states nothing plays,
        // and another pause follows.
        if (states.Length > 0)
            helper.Play(states[Rand.Int(0, states.Length)]);
    }

    protected override void WhenCreated()
    {
        helper = new AnimatorHelper(animator, null, animateWhenPaused: false, alwaysActive: true);
        timer = new Timer(Rand.Float(min, max), TimerType.GameTime, autostart: false);
    }

    protected override void EachFrame()
    {
        if (!timer.running && !helper.IsAnimating())
            timer.Restart(Rand.Float(min, max), remainPausedIfPaused: false);
        else if (timer.running && timer.Elapsed())
        {
            timer.Stop();
            Next();
        }
    }
}
