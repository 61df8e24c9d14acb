/*
 * Registers events whose conditions and outcomes are Lua chunks from a custom scenario's JSON
 * file. LoadScenarioEvents checks the file, EventFromJson reads its entries, and AddLuaEvent wraps
 * each one in a script for RegisterEvent. When the engine later asks that script for a condition
 * or the outcome, the chunk runs through EvaluateLua.
 */
namespace vantor.game;

// Events from custom scenarios.
public abstract partial class BaseGameEvents
{
    public bool? EventFromJson(string fileName)
    {
        if (ReadScriptFile(fileName) is not { } root)
            return false;

        foreach (var entry in root.events)
        {
            var meta = new DovrexEventAttribute(
                entry.maxfire,
                entry.recent_event_and_dec_counter,
                entry.reset_event_counter,
                entry.trigger,
                entry.spacing,
                entry.repeat_interval
            );
            AddLuaEvent(entry.name, UnlessBlank(entry.global), UnlessBlank(entry.local), entry.outcome, meta);
        }
        return true;
    }

    public void AddLuaEvent(
        string name,
        string? globalCode,
        string? localCode,
        string? outcomeCode,
        DovrexEventAttribute meta
    )
    {
        RegisterEvent(name, Script, meta);

        bool? Script()
        {
            // The null test must come before the condition. RegisterEvent notes which conditions a
            // script reads, so reading condition_global without code would set hasGlobal. The
            // script would then return null, which MeetsGlobalCondition takes as false, and the
            // event would not fire in SimulateQ1.
            if (globalCode != null && condition_global)
                return RunCondition($"{name}, global", globalCode);
            if (localCode != null && condition_local)
                return RunCondition($"{name}, local", localCode);
            if (outcomeCode != null && outcome)
                return RunChunk($"{name}, outcome", outcomeCode);
            return null;
        }
    }

    /// <summary>Runs a chunk like the script of an event.</summary>
    public bool? testLua(string luaCode) => RunChunk(nameof(testLua), luaCode);

    public override bool? EvaluateLua(
        LuaSandbox? script,
        string code,
        WorldSimulation global,
        WorldController world,
        ZoneController? local = null,
        int seed = 1
    )
    {
        luaEnv.Bind("Text", call => Text(call.Text(0), call.Rest(1)));
        luaEnv.Bind("EventTitle", call => Locale.Text(call.Text(0), call.Rest(1)));
        luaEnv.Bind("EventDescription", call => Locale.Text(call.Text(0), call.Rest(1)));
        // Calls the view directly instead of this class's ShowDialog, so that method's check for
        // tips does not apply and it does not set the headline.
        luaEnv.Bind(
            "ShowDialog",
            call =>
                world.gameView.ShowDialog(
                    call.Text(0),
                    call.Text(1),
                    call.Text(2),
                    call.Object<ZoneController>(3),
                    call.Flag(4, otherwise: true),
                    EventPopup.Category.Default
                )
        );
        return base.EvaluateLua(luaEnv, code, global, world, local, seed);
    }

    /// <summary>Registers a custom scenario's events, after the built-in ones.</summary>
    protected void LoadScenarioEvents(Scenario? scenario)
    {
        // Without a verified file, no events are added. The result is ignored, because
        // ReadScriptFile has already logged a failure.
        if (VerifiedScriptFile(scenario, scenario?.events) is { } file)
            EventFromJson(file);
    }
}
