using System.Collections;

namespace vantor.engine;

/// <summary>
/// Plays and repeats an animator's states, usually at the speed of the game, and raises an event when a state is
/// finished.
/// </summary>
public class AnimatorHelper
{
    public readonly Animator animator;

    readonly Coroutine routine;
    readonly string? defaultState;
    readonly bool animateWhenPaused;
    readonly bool alwaysActive;
    readonly bool hasAnimator;
    int loop;

    /// <summary>False from the start of a state until the next update, so that the routine continues.</summary>
    bool allowRoutineExit = true;
    bool mustStop;
    bool mustDestroy;

    /// <param name="animateWhenPaused">
    /// Whether the animations ignore the speed of the game, and continue while it is paused.
    /// </param>
    /// <param name="alwaysActive">
    /// Whether the animator's node stays visible before the first animation and after <see cref="Stop"/>.
    /// </param>
    public AnimatorHelper(
        Animator? animator,
        string? defaultState = null,
        bool animateWhenPaused = false,
        bool alwaysActive = false
    )
    {
        hasAnimator = animator != null;
        this.animator = animator ?? new Animator();
        this.defaultState = defaultState;
        this.animateWhenPaused = animateWhenPaused;
        this.alwaysActive = alwaysActive;
        routine = new Coroutine(Process);

        if (animator == null)
            Log.Error("Created a new animator helper with 'null' animation.");
        else if (!alwaysActive)
            animator.Enabled = animator.Node.Active = false;
    }

    /// <summary>
    /// Creates the node from a template, which must have an animator, and adds it to <paramref name="root"/>.
    /// </summary>
    public AnimatorHelper(
        string path,
        Node? root,
        Vector3 localPos,
        string? defaultState = null,
        bool animateWhenPaused = true
    )
        : this(Templates.Create<Animator>(path, root), defaultState, animateWhenPaused) =>
        transform.Position = localPos;

    public delegate void Event(AnimatorHelper sender, string state);

    public event Event? OnStateFinished;
    public event Event? OnStateBegan;

    public string? currentState { get; private set; }

    /// <summary>Whether <see cref="OnStateFinished"/> has been raised for the current state.</summary>
    public bool hasFinishedCurrentState { get; private set; }

    public Vector3 position => transform.WorldPosition;

    public Node transform => animator.Node;

    public Node? sceneObject => IsGone ? null : animator.Node;

    bool IsGone => !hasAnimator || animator.IsGone;

    public AnimatorHelper Play() => Play(defaultState);

    public AnimatorHelper Play(string? state)
    {
        loop = 0;
        BeginAnimation(state);
        return this;
    }

    /// <summary>Plays a state the given number of times. Does nothing if it is already repeating.</summary>
    public void Loop(string state, int numRepetitions = int.MaxValue)
    {
        if (currentState == state && loop >= 1)
            return;
        loop = numRepetitions;
        BeginAnimation(state);
    }

    public void Loop(int numRepetitions = int.MaxValue)
    {
        loop = numRepetitions;
        BeginAnimation(defaultState);
    }

    /// <summary>
    /// Ends the repetition. If an animation is playing, also hides the node in the next frame in which it is not
    /// paused. A node that is always active stays visible instead, and its animation plays to the end.
    /// </summary>
    public void Stop()
    {
        loop = 0;
        mustStop = true;
    }

    /// <summary>
    /// Destroys the node immediately, or if an animation is playing, in the next frame in which it is not paused.
    /// </summary>
    public void Destroy()
    {
        Stop();
        if (routine.IsRunning())
            mustDestroy = true;
        else
            sceneObject?.Destroy();
    }

    /// <summary>Whether the state was the last one to begin. It may already be finished.</summary>
    public bool IsPlaying(string state) => currentState == state;

    public bool IsAnimating()
    {
        if (IsGone)
        {
            Log.Verbose("IsAnimating() called, but animator is destroyed.");
            return false;
        }
        return transform.IsLive && (loop > 0 || !allowRoutineExit || animator.NormalizedTime < 1);
    }

    public IEnumerator Process()
    {
        while (UpdateAnimation())
            yield return null;
    }

    void BeginAnimation(string? state)
    {
        if (mustDestroy)
        {
            Log.Warning(
                "BeginAnimation('{0}') invoked, while mustDestroy = true. Current animation: '{1}'. Not playing new animation.",
                state,
                currentState
            );
            return;
        }
        if (IsGone || !FinishEarlierState(state))
            return;

        animator.Enabled = transform.Active = true;
        mustStop = false;
        // Happens if a listener has requested the destruction, and then an exception was thrown.
        if (mustDestroy)
            Log.Warning(
                "BeginAnimation({0}) invoked while mustDestroy is true. This means an animation is being played with an to be destroy AnimatorHelper.",
                state
            );
        currentState = state ??= animator.DefaultState ?? "";
        allowRoutineExit = hasFinishedCurrentState = false;

        // A component of the node may have deactivated it again.
        if (!transform.Active)
        {
            Log.Warning(
                "BeginAnimation('{0}') ignored - gameObject is disabled. This could be an illusive crash.",
                state
            );
            return;
        }
        animator.Play(state);
        routine.Start();
        OnStateBegan?.Invoke(this, state);
    }

    /// <summary>
    /// If the current state is another one and not finished, skips to its end. Returns false if a listener then
    /// requested the node's destruction.
    /// </summary>
    bool FinishEarlierState(string? next)
    {
        if (string.IsNullOrEmpty(currentState) || currentState == next || hasFinishedCurrentState)
            return true;

        Log.Verbose(
            "Existing animation '{0}' on gameObject '{1}' is at timestep {2:F2}, and isn't completed yet. Fastforwarding it now such that '{3}' can play.",
            currentState,
            transform.Name,
            animator.IsRunning ? Maths.Clamp01(animator.NormalizedTime) : 1,
            next
        );
        animator.Play(currentState, normalizedTime: 1);
        if (!ReportFinished() || !mustDestroy)
            return true;
        Log.Info(
            "OnStateFinished('{0}') suggested AnimatorHelper must stop. Not playing the next animation '{1}'. This is highly experimental.",
            currentState,
            next
        );
        return false;
    }

    /// <summary>Returns false if a listener has thrown an exception.</summary>
    bool ReportFinished()
    {
        hasFinishedCurrentState = true;
        try
        {
            OnStateFinished?.Invoke(this, currentState ?? "");
            return true;
        }
        catch (Exception e)
        {
            Log.Error("AnimatorHelper.OnStateFinished('{0}') - exception: {1}", transform, e.Message);
            return false;
        }
    }

    /// <summary>Updates the animation in each frame. Returns whether the routine continues.</summary>
    bool UpdateAnimation()
    {
        allowRoutineExit = true;
        if (IsGone)
        {
            transform.Destroy();
            return false;
        }
        if (!transform.Active)
        {
            Log.Verbose(
                "Playing animator {0} but it's not enabled. Halting coroutine.",
                Utils.GetSceneObjectPath(transform)
            );
            return false;
        }

        FollowGameSpeed();
        if (!animator.IsRunning)
            return true;

        bool hasEnded = animator.NormalizedTime >= 1;
        if (hasEnded && FinishAndRepeat())
            return true;

        if (mustDestroy)
            transform.Destroy();
        else if (mustStop && !alwaysActive)
            transform.Active = false;
        else
            return !hasEnded;
        return false;
    }

    void FollowGameSpeed()
    {
        if (FoundationSimulator.speed > 0)
            animator.Enabled = true;
        else if (!animateWhenPaused && !alwaysActive)
            animator.Enabled = false;
        if (!animateWhenPaused)
            animator.Speed = FoundationSimulator.animationSpeed;
    }

    /// <summary>Returns whether another animation has begun.</summary>
    bool FinishAndRepeat()
    {
        if (OnStateFinished != null && !hasFinishedCurrentState)
            ReportFinished();
        if (--loop > 0)
            BeginAnimation(currentState);
        return !allowRoutineExit;
    }
}
