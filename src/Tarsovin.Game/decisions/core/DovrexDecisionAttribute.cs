namespace vantor.game;

/// <summary>Marks a decision script and defines when the engine may use it.</summary>
public class DovrexDecisionAttribute(
    int maxfire = 1,
    int recent_event_and_dec_counter = 1,
    bool reset_event_counter = true,
    int repeat_interval = 0,
    int deadline = 20,
    bool do_not_serialize = false,
    string? trigger = null,
    string token = "default",
    bool kibana = true,
    string? mutex = null,
    float mutex_speed_mod = 1
) : CoreEventSystem.BaseAttribute(maxfire, repeat_interval, trigger, kibana)
{
    public const int NoDeadline = -1;

    /// <summary>
    /// The number of turns that must have passed since the last event or decision that restarted this count.
    /// </summary>
    public readonly int recent_event_and_dec_counter = recent_event_and_dec_counter;

    /// <summary>Whether this decision restarts that count.</summary>
    public readonly bool reset_event_counter = reset_event_counter;

    /// <summary>The number of turns in which the player can answer; -1 for no limit.</summary>
    public readonly int deadline = deadline;

    /// <summary>
    /// Whether an open decision is not restored from a save. The code that has forced it must force it again.
    /// </summary>
    public readonly bool do_not_serialize = do_not_serialize;

    /// <summary>The name of the map token's picture.</summary>
    public readonly string token = token;

    /// <summary>
    /// A group of decisions. Only one of them is open at a time, and the group pauses for 30 turns after each answer.
    /// </summary>
    public readonly string? mutex = mutex;

    /// <summary>A factor for the length of the pause before this decision.</summary>
    public readonly float mutex_speed_mod = mutex_speed_mod;
}

/// <summary>A story. It needs some quiet turns before it, and a long interval since the last story.</summary>
public sealed class NarrativeDecisionAttribute(
    int maxfire = 1,
    int repeat_interval = 0,
    string token = "default",
    float mutex_speed_mod = 1.5f
)
    : DovrexDecisionAttribute(
        maxfire,
        recent_event_and_dec_counter: 6,
        repeat_interval: repeat_interval,
        token: token,
        mutex: "narrative",
        mutex_speed_mod: mutex_speed_mod
    );
