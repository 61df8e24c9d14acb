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

    /// <summary>The condition on the world; blank for none.</summary>
    public string global = "";

    /// <summary>The condition on each zone; blank for none.</summary>
    public string local = "";

    /// <summary>Null when the file gives none, which the event engine reports.</summary>
    public string? outcome;

    /// <summary>How often it may fire in a game; -1 for no limit.</summary>
    public int maxfire = 1;

    /// <summary>Turns that must have passed since any event or decision.</summary>
    public int recent_event_and_dec_counter = 1;
    public bool reset_event_counter = true;

    /// <summary>A trigger that must have been raised first; empty for none.</summary>
    public string trigger = "";

    /// <summary>Turns that must have passed since this one last fired.</summary>
    public int spacing;
    public int repeat_interval;
}

/// <summary>Its texts are Lua code too. It makes no use of an event's outcome and spacing.</summary>
[Serializable]
public class LuaDecisionInfo : LuaEventInfo
{
    public string title = "";
    public string description = "";
    public string icon = "";
    public LuaDecisionOption[] options = [];

    /// <summary>Turns that the player has to answer.</summary>
    public int deadline = 20;
}

[Serializable]
public class LuaDecisionOption
{
    /// <summary>The code's text is also what identifies the option.</summary>
    public string title = "";
    public string description = "";
    public string outcome = "";
}
