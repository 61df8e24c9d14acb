namespace vantor.engine;

/// <summary>
/// Changes a value gradually from one value to another. Call <c>Interpolate</c> in every frame. If it returns false,
/// <see cref="current"/> has not changed.
/// </summary>
public class Interpolator<T>
{
    const int Endless = -1;

    public T current;

    /// <summary>The progress: 0 at <see cref="from"/> and 1 at <see cref="to"/>.</summary>
    public float t;

    // The change of progress per second.
    public float showSpeed;
    public float hideSpeed;

    /// <summary>When bouncing, how long to stay at <see cref="from"/>, in seconds.</summary>
    public float bounceInDelay;

    /// <summary>When bouncing, how long to stay at <see cref="to"/>, in seconds.</summary>
    public float bounceOutDelay;

    internal bool isDirty;

    EasingMode mode;
    EasingMode enqueuedMode;
    Func<float, float>? customInterpolation;
    Func<float, float>? enqueuedCustomInterpolation;
    int bounceRepetitions;
    float timeToFirstBounce;
    float pauseLeft;

    /// <summary>Whether to use <see cref="bounceInDelay"/> and <see cref="bounceOutDelay"/>.</summary>
    bool pausesAtEnds;

    public Interpolator(
        T from,
        T to,
        float speed = 1,
        EasingMode mode = EasingMode.Linear,
        bool bounce = false,
        float initialTime = 0
    )
    {
        current = this.from = from;
        this.to = to;
        this.speed = speed;
        SetFunction(mode);
        pausesAtEnds = bounce;
        bounceRepetitions = bounce ? Endless : 0;
        t = initialTime;
    }

    /// <summary>
    /// Uses a custom easing function. With <paramref name="bounce"/>, the value does not pause at the ends.
    /// </summary>
    public Interpolator(
        T from,
        T to,
        float speed,
        Func<float, float> customInterpolation,
        bool bounce = false,
        float initialTime = 0
    )
        : this(from, to, speed, EasingMode.Linear, bounce, initialTime)
    {
        SetFunction(customInterpolation);
        pausesAtEnds = false;
    }

    public T from
    {
        get;
        set => (field, isDirty) = (value, true);
    }

    public T to
    {
        get;
        set => (field, isDirty) = (value, true);
    }

    /// <summary>1 towards <see cref="to"/>, -1 towards <see cref="from"/>, 0 when stopped.</summary>
    public int dir { get; private set; } = 1;

    public float speed
    {
        set => showSpeed = hideSpeed = value;
    }

    public static implicit operator T(Interpolator<T> lerp) => lerp.current;

    public void SetFunction(EasingMode mode)
    {
        customInterpolation = enqueuedCustomInterpolation = null;
        this.mode = enqueuedMode = mode;
    }

    public void SetFunction(Func<float, float> customInterpolation) =>
        this.customInterpolation = enqueuedCustomInterpolation = customInterpolation;

    /// <summary>
    /// Changes the easing at the next end that is reached. Does nothing if a custom easing function is in use.
    /// </summary>
    public void EnqueueFunction(EasingMode mode)
    {
        enqueuedCustomInterpolation = null;
        enqueuedMode = mode;
    }

    public void EnqueueFunction(Func<float, float> customInterpolation) =>
        enqueuedCustomInterpolation = customInterpolation;

    /// <summary>Starts to move back and forth continuously, optionally after a delay.</summary>
    public void Bounce(float delay = 0)
    {
        if (bounceRepetitions == Endless)
            return;
        pausesAtEnds = true;
        timeToFirstBounce = delay;
        if (delay == 0)
            bounceRepetitions = Endless;
    }

    /// <summary>Jumps to <see cref="to"/> for 1, and to <see cref="from"/> for 0 or -1.</summary>
    public void Goto(int state)
    {
        isDirty = true;
        t = state < 1 ? 0 : 1;
        dir = state;
    }

    public void FadeIn() => Stop(1);

    public void FadeOut() => Stop(-1);

    /// <summary>
    /// Moves back and forth this many times. With an <paramref name="endState"/> of -1 it ends at <see cref="from"/>.
    /// With 1 it ends opposite to where it is heading now: at <see cref="from"/> if <see cref="dir"/> is 1, and at
    /// <see cref="to"/> if it is -1.
    /// </summary>
    public void Pulse(int repetitions = 1, int endState = 1)
    {
        bounceRepetitions = 2 * repetitions;
        if (endState == 1 || (endState == -1 && dir > 0))
            bounceRepetitions--;
    }

    /// <summary>Stops bouncing, and moves in this direction; 0 stops at the current value.</summary>
    public void Stop(int dir)
    {
        this.dir = dir;
        bounceRepetitions = 0;
        timeToFirstBounce = 0;
        isDirty = true;
    }

    public bool ShouldInterpolate() =>
        (t, dir) is (1, -1) or (0, 1) or (> 0 and < 1, _) || isDirty || bounceRepetitions != 0 || timeToFirstBounce > 0;

    /// <summary>Starts to move from the current value to a new target.</summary>
    public void SetNewTargetValue(T target)
    {
        t = 0;
        to = target;
        from = current;
    }

    /// <summary>Advances the progress, and returns it after applying the easing.</summary>
    public float IntegrateTime(float dt)
    {
        if (pauseLeft > 0)
        {
            pauseLeft -= dt;
            if (pauseLeft > 0)
                return t;
        }
        if (timeToFirstBounce > 0)
        {
            timeToFirstBounce -= dt;
            if (timeToFirstBounce <= 0)
                (timeToFirstBounce, bounceRepetitions) = (0, Endless);
        }

        float progress = t + (dir > 0 ? showSpeed : hideSpeed) * dt * dir;
        if (bounceRepetitions is Endless or > 0)
        {
            if (progress >= 1 && dir != -1)
                TurnRound(-1, bounceOutDelay);
            else if (progress <= 0 && dir != 1)
                TurnRound(1, bounceInDelay);
        }

        t = Maths.Clamp01(progress);
        if (t is 0 or 1)
            TakeEnqueuedEasing();
        return customInterpolation?.Invoke(t) ?? Easing.Apply(mode, t);
    }

    void TurnRound(int direction, float pause)
    {
        dir = direction;
        if (bounceRepetitions != Endless)
            bounceRepetitions--;
        if (pausesAtEnds)
            pauseLeft = pause;
    }

    void TakeEnqueuedEasing()
    {
        if (enqueuedCustomInterpolation != null)
            customInterpolation = enqueuedCustomInterpolation;
        else
            mode = enqueuedMode;
    }
}
