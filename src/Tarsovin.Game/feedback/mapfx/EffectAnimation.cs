/*
 * Instantiates an animator under a parent node and, on Play, moves it and starts the named state;
 * running stays true until the helper reports a finished state.
 */
namespace vantor.game;

/// <summary>Plays one state of an animator once.</summary>
public class EffectAnimation : IEffect
{
    public readonly Animator animator;
    public readonly AnimatorHelper helper;
    public readonly string animation;

    public EffectAnimation(string resource, string animation, Node parent)
    {
        this.animation = animation;
        animator = Instantiate<Animator>(resource, parent);
        animator.Node.WorldPosition = new Vector3(0, 0, -6);
        helper = new AnimatorHelper(animator);
        helper.OnStateFinished += (_, _) => running = false;
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        // A call during playback is ignored, so it neither moves nor restarts the effect.
        if (helper.IsPlaying(animation))
            return;
        // The depth is -10 whether or not raycast is set.
        animator.Node.WorldPosition = position.WithZ(-10);
        running = true;
        helper.Play(animation);
    }

    public override void Destroy() => animator.Node.Destroy();
}
