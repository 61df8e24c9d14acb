namespace vantor.game;

/// <summary>
/// The game clock: turns real time into turns of four quarters and calls whoever is registered for each.
/// </summary>
public partial class Simulator : FoundationSimulator
{
    /// <summary>What goes on while the game is paused always runs at normal speed.</summary>
    public const float deltaTimeMultiplierNoPause = 1f;
    public static float animationElapsedTime;
    static float _realtimeSinceStartup;
    static float _gameTimeSinceStartup;
    static int _gameTurn;

    const string attribShaderTime = "_AnimationElapsedTime";

    // Longer ago than any turn lasts, so the first running frame of a new or loaded game ends its turn.
    static readonly TimeSpan LongAgo = TimeSpan.FromDays(-365_000);

    public readonly Quarter[] quarters = [new(0, 0f), new(1, 0.25f), new(2, 0.5f), new(3, 0.75f)];

    /// <summary>Whether the headquarters is placed. Until then the clock is stopped.</summary>
    public bool nexusSpawned;
    public bool opponentNexusSpawned;

    /// <summary>
    /// Runs while only the other player has placed a headquarters. When it ends, this player's is placed automatically.
    /// </summary>
    public Timer? opponentHQCountdown;

    /// <summary>How much of the current turn has passed, 0 to 1.</summary>
    public float progress;

    /// <summary>The fraction of the turn at which the latest quarter ran.</summary>
    public float quarter;

    /// <summary>When the current turn began, on the host's monotonic clock.</summary>
    public TimeSpan lastSimulate = LongAgo;

    /// <summary>A factor for the length of a turn, between 0.5 and 2.</summary>
    public float multiplier = 1f;
    public TimeSpan? pausedTimeStamp;

    /// <summary>The time spent paused during the current turn.</summary>
    public TimeSpan paused;

    public WorldController world
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public static int gameturn
    {
        get => _gameTurn;
        set => _gameTurn = value;
    }

    /// <summary>The total seconds of all frames in which the game was not paused, despite its name.</summary>
    public static float realtimeSinceStartup
    {
        get => _realtimeSinceStartup;
        set => _realtimeSinceStartup = value;
    }

    /// <summary>The total seconds of all frames of this game, also of those in a pause.</summary>
    public static float gameTimeSinceStartUp
    {
        get => _gameTimeSinceStartup;
        set => _gameTimeSinceStartup = value;
    }

    /// <summary>This frame's length in seconds at the game's speed; 0 while paused.</summary>
    public static float deltaTime => Time.Delta * speed;

    /// <summary>This frame's length in seconds for what goes on while the game is paused.</summary>
    public static float deltaTimeWithoutPause => Time.Delta * deltaTimeMultiplierNoPause;

    /// <summary>This frame's length for animations, which speed up less than the game does.</summary>
    public static float animationTime => Time.Delta * deltaTimeAnimationMultiplier * pauseMultiplier;

    static TimeSpan Now => TimeSpan.FromTicks(Time.RealTicks);

    /// <summary>The time now, for a <see cref="Timer"/>.</summary>
    public static float ReadClock(TimerType clock)
    {
        switch (clock)
        {
            case TimerType.GameTime:
                return gameTimeSinceStartUp;
            case TimerType.RealTime:
                return realtimeSinceStartup;
            case TimerType.GameTurns:
                return gameturn;
            default:
                Log.Warning("Could not determine 'now' for TimerType '{0}'", clock);
                return 0;
        }
    }

    /// <summary>Resets the static fields, which still have the values of the previous game.</summary>
    public static void ResetStaticVariables()
    {
        ResetFoundationStaticVariables();
        _realtimeSinceStartup = 0f;
        _gameTimeSinceStartup = 0f;
        animationElapsedTime = 0f;
        _gameTurn = 0;
        Log.tick = 0;
    }

    protected override void WhenCreated() => ResetStaticVariables();

    protected override void WhenDestroyed() => Display.SmoothIdleAnimations = false;

    /// <summary>Advances the clock by one frame. In a new game, the first call runs the load phases.</summary>
    public void Tick()
    {
        if (loadPhase == LoadPhase.NotLoaded)
        {
            Log.Info("InitializeSimulations()");
            InitializeSimulations();
        }

        _gameTimeSinceStartup += Time.Delta;
        if (GlobalState.ShouldSpeedPause(false) || !nexusSpawned)
            StopClock();
        else
            Run();

        Display.SmoothIdleAnimations = speed > 0;
        animationElapsedTime += animationTime;
        ShaderMaterial.Globals.Set(attribShaderTime, animationElapsedTime);
    }

    /// <summary>Restarts the current turn's time, so that the player can see the effect of an order for a moment.</summary>
    public void ResetTurn()
    {
        if (GlobalState.IsMatch)
            return;
        lastSimulate = Now;
        paused = TimeSpan.Zero;
        if (pausedTimeStamp.HasValue)
            pausedTimeStamp = lastSimulate;
    }

    public TimeSpan TimeTilNextSimulation()
    {
        var left = GetTimeSpan(currentInterval) - (Now - lastSimulate - paused);
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    void StopClock()
    {
        if (pauseMultiplier == 0f)
            return;
        pauseMultiplier = 0f;
        pausedTimeStamp = Now;
    }

    void Run()
    {
        _realtimeSinceStartup += Time.Delta;
        pauseMultiplier = 1f;

        var now = Now;
        if (pausedTimeStamp is { } pausedAt)
        {
            paused += now - pausedAt;
            pausedTimeStamp = null;
        }

        float interval = GetTimeSpan(currentInterval).Ticks;
        long length = (long)(Maths.Clamp(multiplier, 0.5f, 2f) * interval * mpTimeMultiplier * mpTimeSlower);
        long elapsed = (now - lastSimulate - paused).Ticks;
        float fraction = MathF.Min((float)elapsed / length, 1f);
        // ResetTurn restarts the time, but not the quarters that have run.
        progress = MathF.Max(progress, fraction);

        RunQuartersDue();
        if (elapsed >= length)
            EndTurn(now);
    }

    void RunQuartersDue()
    {
        foreach (var due in quarters)
        {
            if (due.turn >= _gameTurn || due.perc > progress)
                continue;
            quarter = due.perc;
            due.turn = _gameTurn;
            due.Run(world);
        }
    }

    void EndTurn(TimeSpan now)
    {
        progress = 0f;
        _gameTurn += 1;
        Log.tick = _gameTurn;
        App.sharedSettings.cloud.turns_played += 1;
        paused = TimeSpan.Zero;
        lastSimulate = now;
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("Simulator");
        context.Serialize(ref _gameTurn);
        Log.tick = _gameTurn;
        context.Serialize(ref progress).Serialize(ref quarter).Serialize(ref multiplier);
        context.Serialize(ref nexusSpawned).Serialize(ref alreadySetup);

        int count = quarters.Length;
        context.Serialize(ref count);
        for (int i = 0; i < count; i++)
        {
            int number = phase == Phase.Saving ? quarters[i].quarter : 0;
            context.Serialize(ref number);
            var stored = Array.Find(quarters, candidate => candidate.quarter == number);
            if (stored == null)
                Log.Warning("Stored more quarters than can be read.");
            context.Serialize(stored ?? new Quarter(-1, -1f));
        }

        // The load phases create the objects that the rest of the save is read into.
        if (phase == Phase.Loading)
            InitializeSimulations();
    }
}
