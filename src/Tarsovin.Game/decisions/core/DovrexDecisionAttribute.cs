namespace vantor.game;

/// <summary>Marks a decision script and says when the engine may engage it.</summary>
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

    /// <summary>Quiet turns needed since the last event or decision.</summary>
    public readonly int recent_event_and_dec_counter = recent_event_and_dec_counter;
    public readonly bool reset_event_counter = reset_event_counter;

    /// <summary>Turns that the player has to answer; -1 for as long as they like.</summary>
    public readonly int deadline = deadline;

    /// <summary>An open engagement is not restored on loading; whoever forced it forces it again.</summary>
    public readonly bool do_not_serialize = do_not_serialize;

    /// <summary>The look of the map token.</summary>
    public readonly string token = token;

    /// <summary>A group of which one member is open at a time, with a pause after each.</summary>
    public readonly string? mutex = mutex;
    public readonly float mutex_speed_mod = mutex_speed_mod;
}

/// <summary>A story that comes after a quiet spell, and well apart from the other stories.</summary>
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
