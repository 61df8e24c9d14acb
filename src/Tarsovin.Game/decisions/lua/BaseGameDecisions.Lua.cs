/*
 * Turns the entries of a custom scenario's JSON file into decisions whose conditions, texts and
 * outcomes are chunks of Lua. DecisionFromJson passes each accepted entry to AddLuaDecision, which
 * registers a script that answers one condition at a time. Presenting a decision runs its title
 * and description and then adds its options. Chunks go through RunChunk to EvaluateLua, which
 * binds the functions that the Lua code can call.
 */
namespace vantor.game;

// Decisions from custom scenarios.
public abstract partial class BaseGameDecisions
{
    /// <summary>Registers the decisions of a file. Stops at the first one without texts or options.</summary>
    public bool? DecisionFromJson(string fileName)
    {
        if (ReadScriptFile(fileName) is not { } root)
            return false;

        foreach (var entry in root.decisions)
        {
            // A rejected entry ends the loop but undoes nothing: if the second of three entries
            // has no options, the first stays registered and the third is not registered.
            if (!entry.options.Any() || UnlessBlank(entry.title) == null || UnlessBlank(entry.description) == null)
            {
                Log.Warning("Decision {0} had no options, skipping", entry.name);
                return false;
            }

            var meta = new DovrexDecisionAttribute(
                entry.maxfire,
                entry.recent_event_and_dec_counter,
                entry.reset_event_counter,
                entry.repeat_interval,
                entry.deadline,
                trigger: entry.trigger,
                kibana: false
            );
            AddLuaDecision(entry.name, entry, meta);
        }
        return true;
    }

    public void AddLuaDecision(string name, LuaDecisionInfo entry, DovrexDecisionAttribute meta)
    {
        string? globalCode = UnlessBlank(entry.global);
        string? localCode = UnlessBlank(entry.local);
        RegisterDecision(name, Script, meta);

        bool? Script()
        {
            // Without code, the null test skips the condition altogether. A chunk that fails
            // counts as false, because RunCondition does not return null.
            if (globalCode != null && condition_global)
                return RunCondition($"{name}, global", globalCode);
            if (localCode != null && condition_local)
                return RunCondition($"{name}, local", localCode);
            if (present_decision)
                PresentLuaDecision(entry);
            return null;
        }
    }

    /// <summary>
    /// Binds the functions first, because the base method runs the code at once. It is given
    /// luaEnv, whatever script the caller passed.
    /// </summary>
    public override bool? EvaluateLua(
        LuaSandbox? script,
        string code,
        WorldSimulation global,
        WorldController world,
        ZoneController? local = null,
        int seed = 1
    )
    {
        luaEnv.Bind("DecisionTitle", call => DecisionTitle(call.Text(0), call.Rest(1)));
        luaEnv.Bind("DecisionDescription", call => DecisionDescription(call.Text(0), call.Rest(1)));
        luaEnv.Bind("OptionTitle", call => OptionTitle(call.Text(0), call.Rest(1)));
        luaEnv.Bind("Flavour", call => Flavour(call.Text(0), call.Rest(1)));
        luaEnv.Bind("ResultGood", call => ResultGood(call.Text(0), call.Text(1)));
        luaEnv.Bind("ResultBad", call => ResultBad(call.Text(0), call.Text(1)));
        luaEnv.Bind("ResultNeutral", call => ResultNeutral(call.Text(0), call.Text(1)));
        luaEnv.Bind("ResultSpecial", call => ResultSpecial(call.Text(0), call.Text(1)));
        luaEnv.Bind("Text", call => Text(call.Text(0), call.Rest(1)));
        return base.EvaluateLua(luaEnv, code, global, world, local, seed);
    }

    void PresentLuaDecision(LuaDecisionInfo entry)
    {
        // The texts and outcomes get the same seed, so that the outcome of an option matches its description.
        int seed = new Random(Time.NextSeed()).Next(0, 100);
        RunChunk($"{entry.name}, title", entry.title, seed);
        RunChunk($"{entry.name}, description", entry.description, seed);
        DecisionIcon(entry.icon ?? "");

        foreach (var option in entry.options)
        {
            // Null strings count as empty here, so an option is dropped only if all three are
            // blank. The ident is the Lua code of the title, not the text that it produces.
            if (UnlessBlank(option.title + option.description + option.outcome) != null)
                AddOption(ident: option.title ?? "", outcome => RunLuaOption(entry.name, option, seed, outcome));
        }
    }

    void RunLuaOption(string name, LuaDecisionOption option, int seed, bool outcome)
    {
        // Null means that a chunk failed or may not run. A chunk that merely returns no boolean
        // gives false and passes. The texts run on each call, even when only the outcome is
        // wanted.
        if (
            RunChunk($"{name}, option title", option.title, seed) == null
            || RunChunk($"{name}, option description", option.description, seed) == null
        )
            throw new InvalidDataException($"An option of '{name}' cannot describe itself.");
        if (outcome)
            RunChunk($"{name}, option outcome", option.outcome, seed);
    }
}
