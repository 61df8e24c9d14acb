namespace com.vantorstudios.foundation;

/// <summary>The lengths of months and weeks in the game's calendar.</summary>
public interface ISimulator
{
    int GetDaysPerMonth();
    int GetDaysPerWeek();
}

/// <summary>The base of the game clock. Animations use its speeds, so they stop while the game is paused.</summary>
public abstract class FoundationSimulator : Component, Serializable, ISimulator
{
    protected static float pauseMultiplier;
    protected static float deltaTimeMultiplier;
    protected static float deltaTimeAnimationMultiplier;
    protected static float mpTimeMultiplier;
    protected static float mpTimeSlower;

    static FoundationSimulator() => ResetFoundationStaticVariables();

    /// <summary>The duration of this frame in seconds; 0 while the game is paused.</summary>
    public static float realTime => Time.Delta * pauseMultiplier;

    /// <summary>The factor for the speed of what moves on the map; 0 while the game is paused.</summary>
    public static float speed => deltaTimeMultiplier * pauseMultiplier * mpTimeMultiplier * mpTimeSlower;

    /// <summary>The factor for the speed of animations.</summary>
    public static float animationSpeed => deltaTimeAnimationMultiplier * pauseMultiplier;

    public abstract int GetDaysPerMonth();

    public abstract int GetDaysPerWeek();

    public abstract void Serialize(Context context, SerializationVersion version, Phase phase);

    protected static void ResetFoundationStaticVariables() =>
        pauseMultiplier = deltaTimeMultiplier = deltaTimeAnimationMultiplier = mpTimeMultiplier = mpTimeSlower = 1;
}
