namespace Tarsovin.Engine;

/// <summary>
/// The engine's clock. It runs on while a game is paused. The host advances it once a frame, so it is constant within a
/// frame.
/// </summary>
public static class Time
{
    /// <summary>
    /// The longest frame that <see cref="Delta"/> counts in full, so that animations do not jump after a longer one.
    /// </summary>
    const float MaxFrameSeconds = 1 / 3f;

    static DateTime startedUtc = DateTime.UnixEpoch;
    static TimeZoneInfo zone = TimeZoneInfo.Utc;
    static Random seeds = new(0);
    static double scaledSeconds;
    static double realSeconds;

    /// <summary>
    /// This frame's length in seconds, limited to <see cref="MaxFrameSeconds"/>, times <see cref="Scale"/>.
    /// </summary>
    public static float Delta { get; private set; }

    /// <summary>This frame's real length in seconds, without a limit.</summary>
    public static float UnscaledDelta { get; private set; }
    public static float Scale { get; set; } = 1;
    public static int FrameCount { get; private set; }

    /// <summary>The sum of all <see cref="Delta"/>s.</summary>
    public static float Now => (float)scaledSeconds;

    /// <summary>Seconds since the host started. It never runs backwards.</summary>
    public static float Real => (float)realSeconds;

    /// <summary>
    /// <see cref="Real"/> in ticks of 100 ns. A float loses precision after some hours; this does not.
    /// </summary>
    public static long RealTicks => (long)(realSeconds * TimeSpan.TicksPerSecond);

    public static DateTime UtcNow => startedUtc.AddTicks(RealTicks);
    public static DateTime LocalNow => ToLocal(UtcNow);

    public static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(utc, zone);

    /// <summary>Returns a new seed. The sequence is determined by the host's seed.</summary>
    public static int NextSeed()
    {
        lock (seeds)
            return seeds.Next();
    }

    internal static void Reset(DateTime utcNow, TimeZoneInfo localZone, int seed)
    {
        startedUtc = utcNow;
        zone = localZone;
        seeds = new Random(seed);
        scaledSeconds = 0;
        realSeconds = 0;
        Delta = 0;
        UnscaledDelta = 0;
        Scale = 1;
        FrameCount = 0;
    }

    /// <param name="utcNow">The system's date. If null, the date advances with the frames.</param>
    internal static void Advance(double seconds, DateTime? utcNow)
    {
        FrameCount++;
        UnscaledDelta = (float)seconds;
        Delta = MathF.Min(UnscaledDelta, MaxFrameSeconds) * Scale;
        realSeconds += seconds;
        startedUtc = utcNow?.AddTicks(-RealTicks) ?? startedUtc;
        scaledSeconds += Delta;
    }
}
