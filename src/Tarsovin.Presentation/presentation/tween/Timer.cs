namespace vantor.engine;

/// <summary>The clock that a <see cref="Timer"/> reads.</summary>
public enum TimerType
{
    /// <summary>Seconds since the game started, running on through pauses.</summary>
    GameTime,

    /// <summary>Seconds in which the game ran.</summary>
    RealTime,
    GameTurns,

    /// <summary>Seconds since the program started.</summary>
    GUI,
}

/// <summary>A duration on one of the game's clocks. It does nothing by itself: its owner asks it.</summary>
public class Timer : Serializable
{
    /// <summary>Reads the clocks that stand still without a game.</summary>
    public static Func<TimerType, float> ReadGameClock = _ => 0;

    const float NotPaused = -1;

    public readonly TimerType type;
    public float time;

    /// <summary>As of the last call of <see cref="Elapsed"/>.</summary>
    public float elapsedTime;
    public float startTime;

    bool _running;
    float pauseStart = NotPaused;
    float pauseDuration;

    public Timer(float time, TimerType type, bool autostart)
    {
        this.time = time;
        this.type = type;
        startTime = GetNow();
        _running = autostart;
    }

    public bool running => _running && !paused;

    public bool paused => pauseStart != NotPaused;

    /// <summary>The share of the duration that has passed, at most 1.</summary>
    public float progression
    {
        get
        {
            Elapsed();
            return time == 0 ? 1 : MathF.Min(1, elapsedTime / time);
        }
    }

    /// <summary>Stays true until the timer is restarted or stopped.</summary>
    public bool Elapsed()
    {
        if (!_running)
            return false;
        float now = GetNow();
        elapsedTime = now - startTime - pauseDuration - (paused ? now - pauseStart : 0);
        return time <= elapsedTime;
    }

    public void Restart(bool remainPausedIfPaused = false) => Restart(time, remainPausedIfPaused);

    public void Restart(float time, bool remainPausedIfPaused = false)
    {
        this.time = time;
        pauseDuration = 0;
        startTime = GetNow();
        _running = !(remainPausedIfPaused && paused);
        pauseStart = _running ? NotPaused : startTime;
    }

    public void Stop() => _running = false;

    /// <summary>Lasts only while the timer is stopped: a running one works its time out afresh.</summary>
    public void ForceElapsed() => elapsedTime = time;

    public void Pause()
    {
        if (!paused)
            pauseStart = GetNow();
    }

    public void Resume()
    {
        if (!paused)
            return;
        pauseDuration += GetNow() - pauseStart;
        pauseStart = NotPaused;
    }

    public float GetNow() => type == TimerType.GUI ? Time.Now : ReadGameClock(type);

    /// <summary>The type is not saved: the owner makes the timer before it reads into it.</summary>
    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(ref time);
        context.Serialize(ref elapsedTime);
        context.Serialize(ref startTime);
        context.Serialize(ref _running);
        context.Serialize(ref pauseDuration);
        context.Serialize(ref pauseStart);
    }
}
