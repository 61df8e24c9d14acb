namespace vantor.engine;

/// <summary>The clock that a <see cref="Timer"/> uses.</summary>
public enum TimerType
{
    /// <summary>Seconds since the start of the game. Despite its name, it also runs during pauses.</summary>
    GameTime,

    /// <summary>Seconds since the start of the game. Despite its name, it stops during pauses.</summary>
    RealTime,
    GameTurns,

    /// <summary>Seconds since the start of the program.</summary>
    GUI,
}

/// <summary>
/// Measures whether a duration has passed on one of the game's clocks. It raises no events: call <see cref="Elapsed"/>.
/// </summary>
public class Timer : Serializable
{
    /// <summary>Returns the time of a game clock. The game replaces this; without a game, it is always 0.</summary>
    public static Func<TimerType, float> ReadGameClock = _ => 0;

    const float NotPaused = -1;

    public readonly TimerType type;

    /// <summary>The duration, in seconds or turns.</summary>
    public float time;

    /// <summary>Updated by <see cref="Elapsed"/>.</summary>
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

    /// <summary>The fraction of the duration that has passed, from 0 to 1.</summary>
    public float progression
    {
        get
        {
            Elapsed();
            return time == 0 ? 1 : MathF.Min(1, elapsedTime / time);
        }
    }

    /// <summary>Whether the duration has passed. Remains true until the timer is restarted or stopped.</summary>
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

    /// <summary>
    /// Makes <see cref="progression"/> 1 while the timer is stopped. <see cref="Elapsed"/> stays false.
    /// </summary>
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

    /// <summary>Does not save the type. The timer must be created with the right one before loading.</summary>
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
