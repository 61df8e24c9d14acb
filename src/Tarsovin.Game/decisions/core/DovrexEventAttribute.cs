namespace vantor.game;

/// <summary>Marks an event script and defines when the engine may fire it.</summary>
public class DovrexEventAttribute(
    int maxfire = 1,
    int recent_event_and_dec_counter = 1,
    bool reset_event_counter = true,
    string? trigger = null,
    int spacing = 0,
    int repeat_interval = 0,
    bool kibana = false,
    CoreEventSystem.Tag tag = CoreEventSystem.Tag.None
) : CoreEventSystem.BaseAttribute(maxfire, repeat_interval, trigger, kibana)
{
    /// <summary>
    /// The number of turns that must have passed since the last event or decision that restarted this count.
    /// </summary>
    public readonly int recent_event_and_dec_counter = recent_event_and_dec_counter;

    /// <summary>Whether this event restarts that count.</summary>
    public readonly bool reset_event_counter = reset_event_counter;

    /// <summary>
    /// The number of turns that must have passed since the event last fired. <c>repeat_interval</c> means the same. The
    /// longer one counts.
    /// </summary>
    public readonly int spacing = spacing;
    public readonly CoreEventSystem.Tag tag = tag;
}
