namespace com.vantorstudios.foundation;

/// <summary>The calendar that dates are worked out with.</summary>
public interface ISimulator
{
    int GetDaysPerMonth();
    int GetDaysPerWeek();
}

/// <summary>
/// The base of the turn clock. Things that move read their pace from here, so that a pause freezes them.
/// </summary>
public abstract class FoundationSimulator : Component, Serializable, ISimulator
{
    protected static float pauseMultiplier;
    protected static float deltaTimeMultiplier;
    protected static float deltaTimeAnimationMultiplier;
    protected static float mpTimeMultiplier;
    protected static float mpTimeSlower;

    static FoundationSimulator() => ResetFoundationStaticVariables();

    /// <summary>This frame's seconds, or 0 while the game stands still.</summary>
    public static float realTime => Time.Delta * pauseMultiplier;

    /// <summary>How fast game time runs: a factor, not a time.</summary>
    public static float speed => deltaTimeMultiplier * pauseMultiplier * mpTimeMultiplier * mpTimeSlower;

    /// <summary>How fast animations play: a factor, not a time.</summary>
    public static float animationSpeed => deltaTimeAnimationMultiplier * pauseMultiplier;

    public abstract int GetDaysPerMonth();

    public abstract int GetDaysPerWeek();

    public abstract void Serialize(Context context, SerializationVersion version, Phase phase);

    protected static void ResetFoundationStaticVariables() =>
        pauseMultiplier = deltaTimeMultiplier = deltaTimeAnimationMultiplier = mpTimeMultiplier = mpTimeSlower = 1;
}
