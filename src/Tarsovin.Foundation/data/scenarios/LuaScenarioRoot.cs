namespace com.vantorstudios.foundation;

/// <summary>A scenario's script file: events and decisions whose conditions and effects are Lua code.</summary>
public class LuaScenarioRoot
{
    public int version;
    public LuaEventInfo[] events = [];
    public LuaDecisionInfo[] decisions = [];
}

[Serializable]
public class LuaEventInfo
{
    public string name = "";

    /// <summary>A Lua condition for the whole region; blank for none.</summary>
    public string global = "";

    /// <summary>A Lua condition that is checked for each zone; blank for none.</summary>
    public string local = "";

    /// <summary>Null if the file does not set it. The event engine logs that as an error.</summary>
    public string? outcome;

    /// <summary>How often it can fire in one game; -1 for no limit.</summary>
    public int maxfire = 1;

    /// <summary>
    /// The minimum number of turns since the last event or decision with <see cref="reset_event_counter"/>.
    /// </summary>
    public int recent_event_and_dec_counter = 1;

    /// <summary>
    /// Whether the <see cref="recent_event_and_dec_counter"/> of all events and decisions counts from this one.
    /// </summary>
    public bool reset_event_counter = true;

    /// <summary>
    /// The name of a trigger that must have been raised first; null for none. Even an empty name counts as one.
    /// </summary>
    public string? trigger;

    /// <summary>The minimum number of turns since this event last fired.</summary>
    public int spacing;

    /// <summary>Like <see cref="spacing"/>. For a decision, the turns count from the player's answer.</summary>
    public int repeat_interval;
}

/// <summary>
/// A decision of a scenario's script file. Its texts are Lua code too. The inherited outcome and spacing are ignored.
/// </summary>
[Serializable]
public class LuaDecisionInfo : LuaEventInfo
{
    public string title = "";
    public string description = "";
    public string icon = "";
    public LuaDecisionOption[] options = [];

    /// <summary>How many turns the player has to answer; -1 for no limit.</summary>
    public int deadline = 20;
}

[Serializable]
public class LuaDecisionOption
{
    /// <summary>The title as Lua code. This code also identifies the option.</summary>
    public string title = "";
    public string description = "";
    public string outcome = "";
}
