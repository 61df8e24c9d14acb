using System.Threading;
using MoonSharp.Interpreter;

namespace vantor.game;

/// <summary>
/// A Lua state for untrusted scenario scripts: no files, commands, modules or reflection, and a budget.
/// </summary>
public sealed class LuaSandbox
{
    const int LongestChunk = 32_000;
    const int LongestSource = 500_000;
    const int LongestError = 500;
    const long MostBytesKept = 16L << 20;

    /// <summary>For all chunks together. Each stays within its own budget, but a scenario can have thousands.</summary>
    static readonly TimeSpan MostTimeInATurn = TimeSpan.FromSeconds(3);

    // The compiler recurses once for each bracket or operator, and an overflow cannot be caught. This is enough for a
    // chunk that is nothing else; only the pages that it touches are ever used.
    const int CompilerStackBytes = 128 << 20;

    readonly LuaBudget budget = new();
    readonly LuaObjects objects;
    readonly Action<string> print;
    readonly Dictionary<string, DynValue> bindings = [];

    // Compiled code is never freed, so each chunk is compiled once however many turns ask for it.
    readonly Dictionary<string, (DynValue? function, string? fault)> chunks = [];
    int sourceLength;
    long bytesSinceWeighing;
    int turn;
    TimeSpan timeInTurn;

    Script script;
    DynValue seedRandom;
    DynValue nextRandom;

    public LuaSandbox(LuaObjects objects, Action<string> print)
    {
        this.objects = objects;
        this.print = print;
        StartAfresh();
    }

    /// <summary>Set for good once the scripts have taken too much. No chunk runs then.</summary>
    public bool IsOff { get; private set; }

    /// <summary>Makes an object of one of the exposed types a global.</summary>
    public DynValue Bind(string name, object value) => SetGlobal(name, objects.ToLua(script, value));

    public void Bind(string name, Func<LuaArguments, object?> function) =>
        SetGlobal(
            name,
            LuaObjects.Callback(name, arguments => objects.ToLua(script, function(new(name, arguments, budget))))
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

    /// <summary>Starts the time limit afresh if this is another turn than the last time.</summary>
    public void BeginTurn(int current)
    {
        if (turn != current)
            (turn, timeInTurn) = (current, default);
    }

    /// <summary>Runs a chunk and gives its value, or the reason why it failed or was stopped.</summary>
    /// <param name="seed">What the script function <c>random</c> starts from, each time it is called.</param>
    public bool TryRun(string code, int seed, out DynValue value, [NotNullWhen(false)] out string? error)
    {
        value = DynValue.Nil;
        if (IsOff)
        {
            error = "scripts have been switched off";
            return false;
        }
        if (!chunks.TryGetValue(code, out var chunk))
            chunks[code] = chunk = Compile(code);
        error = chunk.fault;
        if (error != null)
            return false;

        script.Globals.Set("random", LuaObjects.Callback("random", arguments => DrawNumbers(arguments, seed)));
        budget.Refill();
        try
        {
            value = script.Call(chunk.function).ToScalar();
        }
        catch (Exception exception)
        {
            error = Describe(exception);
        }

        timeInTurn += budget.TimeSpent;
        if (timeInTurn > MostTimeInATurn)
        {
            IsOff = true;
            error = "scripts took too long in one turn, and have been switched off";
        }
        else if (KeepsTooMuch())
        {
            StartAfresh();
            error = "scripts kept too much in their globals, which have been cleared";
        }
        return error == null;
    }

    static string Describe(Exception exception)
    {
        // The chunk has no name of its own, so the place in it comes first: ":(1,5-9): attempt to call a nil value".
        string message = ((exception as InterpreterException)?.DecoratedMessage ?? exception.Message).TrimStart(':');
        return message.Length > LongestError ? message[..LongestError] : message;
    }

    [MemberNotNull(nameof(script), nameof(seedRandom), nameof(nextRandom))]
    void StartAfresh()
    {
        chunks.Clear();
        sourceLength = 0;
        script = new(CoreModules.Preset_HardSandbox);
        script.Options.DebugPrint = print;
        new LuaLibrary(script, budget).Restrain();
        foreach (var (name, value) in bindings)
            script.Globals.Set(name, value);

        var math = script.Globals.Get("math").Table;
        seedRandom = math.Get("randomseed");
        nextRandom = math.Get("random");
        script.Call(seedRandom, Time.NextSeed());
        script.AttachDebugger(budget);
    }

    DynValue SetGlobal(string name, DynValue value)
    {
        script.Globals.Set(name, bindings[name] = value);
        return value;
    }

    (DynValue? function, string? fault) Compile(string code)
    {
        if (code.Length > LongestChunk || sourceLength + code.Length > LongestSource)
            return (null, "script too long");
        sourceLength += code.Length;

        (DynValue?, string?) chunk = default;
        var compiler = new Thread(
            () =>
            {
                try
                {
                    chunk = (script.LoadString(code, codeFriendlyName: ""), null);
                }
                catch (Exception exception)
                {
                    chunk = (null, Describe(exception));
                }
            },
            CompilerStackBytes
        );
        compiler.Start();
        compiler.Join();
        return chunk;
    }

    // Scripts cannot have kept more than they allocated, so most runs need no weighing.
    bool KeepsTooMuch()
    {
        bytesSinceWeighing += budget.BytesSpent;
        if (bytesSinceWeighing < MostBytesKept)
            return false;
        bytesSinceWeighing = 0;
        return LuaHeap.Weigh(script.Globals) > MostBytesKept;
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
}
