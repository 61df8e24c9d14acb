using MoonSharp.Interpreter;

namespace vantor.game;

/// <summary>
/// A Lua state for untrusted scenario scripts: no files, commands, modules or reflection, and a budget.
/// </summary>
public sealed class LuaSandbox
{
    const int LongestRepeatedString = 1 << 20;

    readonly Script script = new(CoreModules.Preset_HardSandbox);
    readonly LuaBudget budget = new();
    readonly LuaObjects objects;

    // Compiled code is never freed, so each chunk is compiled once however many turns ask for it.
    readonly Dictionary<string, DynValue> chunks = [];
    readonly DynValue seedRandom;
    readonly DynValue nextRandom;

    public LuaSandbox(LuaObjects objects, Action<string> print)
    {
        this.objects = objects;
        script.Options.DebugPrint = print;
        script.Globals.Remove("collectgarbage");
        Wrap("string", "rep", RepeatWithinReason);
        Wrap("string", "gsub", (_, call) => budget.Nest(call));
        Wrap("table", "sort", (_, call) => budget.Nest(call));

        var math = script.Globals.Get("math").Table;
        seedRandom = math.Get("randomseed");
        nextRandom = math.Get("random");
        script.Call(seedRandom, Time.NextSeed());
        script.AttachDebugger(budget);
    }

    /// <summary>Makes an object of one of the exposed types a global.</summary>
    public DynValue Bind(string name, object value)
    {
        var handle = objects.ToLua(script, value);
        script.Globals.Set(name, handle);
        return handle;
    }

    public void Bind(string name, Func<LuaArguments, object?> function) =>
        script.Globals.Set(
            name,
            LuaObjects.Callback(name, arguments => objects.ToLua(script, function(new LuaArguments(name, arguments))))
        );

    public void Bind(string name, Action<LuaArguments> procedure) =>
        Bind(
            name,
            arguments =>
            {
                procedure(arguments);
                return null;
            }
        );

    /// <summary>Runs a chunk and gives its value, or the reason why it failed or was stopped.</summary>
    /// <param name="seed">What the script function <c>random</c> starts from, each time it is called.</param>
    public bool TryRun(string code, int seed, out DynValue value, [NotNullWhen(false)] out string? error)
    {
        value = DynValue.Nil;
        error = null;
        script.Globals.Set("random", LuaObjects.Callback("random", arguments => DrawNumbers(arguments, seed)));
        try
        {
            if (!chunks.TryGetValue(code, out var chunk))
                chunks[code] = chunk = script.LoadString(code);
            budget.Refill();
            value = script.Call(chunk).ToScalar();
        }
        catch (Exception exception)
        {
            error = (exception as InterpreterException)?.DecoratedMessage ?? exception.Message;
        }
        return error == null;
    }

    // random(amt, x, y): the same numbers in an option's description and in its outcome.
    DynValue DrawNumbers(CallbackArguments arguments, int seed)
    {
        var numbers = new Table(script);
        script.Call(seedRandom, seed);
        int count = arguments.AsInt(0, "random");
        for (int i = 1; i <= count; i++)
        {
            budget.Spend();
            numbers.Set(i, script.Call(nextRandom, arguments[1], arguments[2]));
        }

        var table = DynValue.NewTable(numbers);
        script.Globals.Set("ret", table);
        return table;
    }

    void Wrap(string library, string name, Func<CallbackArguments, Func<DynValue>, DynValue> wrapper)
    {
        var functions = script.Globals.Get(library).Table;
        var original = functions.Get(name);
        functions.Set(
            name,
            LuaObjects.Callback(
                name,
                arguments => wrapper(arguments, () => script.Call(original, arguments.GetArray()))
            )
        );
    }

    // The budget is checked between instructions, and this one could take any amount of memory at once.
    static DynValue RepeatWithinReason(CallbackArguments arguments, Func<DynValue> repeat)
    {
        int unit = (arguments[0].CastToString() + arguments[2].CastToString()).Length;
        if (Math.Max(1, unit) * arguments[1].CastToNumber() > LongestRepeatedString)
            throw new ScriptRuntimeException("resulting string too large");
        return repeat();
    }
}
