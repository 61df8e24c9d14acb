using System.Threading;
using MoonSharp.Interpreter;

namespace vantor.game;

/// <summary>
/// An interpreter for untrusted scripts of scenarios: without files, commands, modules and reflection, and with limited
/// time and memory.
/// </summary>
public sealed class LuaSandbox
{
    const int MaxChunkLength = 32_000;
    const int MaxSourceLength = 500_000;
    const int MaxErrorLength = 500;
    const long MaxBytesKept = 16L << 20;

    /// <summary>
    /// The limit for all chunks together. Each chunk has a limit of its own, but a scenario can have thousands of them.
    /// </summary>
    static readonly TimeSpan MaxTimePerTurn = TimeSpan.FromSeconds(3);

    // The compiler is recursive, and a stack overflow cannot be caught. This is enough for a chunk that consists only
    // of brackets or operators. Memory is only used for the part of the stack that is needed.
    const int CompilerStackBytes = 128 << 20;

    readonly LuaBudget budget = new();
    readonly LuaObjects objects;
    readonly Action<string> print;
    readonly Dictionary<string, DynValue> bindings = [];

    // The interpreter never frees compiled code, so each chunk is compiled only once.
    readonly Dictionary<string, (DynValue? function, string? fault)> chunks = [];
    int sourceLength;
    long bytesSinceEstimate;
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

    /// <summary>
    /// Whether scripts have used too much time in one turn. They then stay disabled. Too much memory only clears their
    /// globals.
    /// </summary>
    public bool IsOff { get; private set; }

    /// <summary>Makes an object of an exposed type available as a global.</summary>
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

    /// <summary>Resets the time limit if a new turn has started.</summary>
    public void BeginTurn(int current)
    {
        if (turn != current)
            (turn, timeInTurn) = (current, default);
    }

    /// <summary>Runs a chunk. Returns its value, or the reason why it failed or was stopped.</summary>
    /// <param name="seed">Each call of the script function <c>random</c> starts from this seed.</param>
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
        if (timeInTurn > MaxTimePerTurn)
        {
            IsOff = true;
            error = "scripts took too long in one turn, and have been switched off";
        }
        else if (UsesTooMuchMemory())
        {
            StartAfresh();
            error = "scripts kept too much in their globals, which have been cleared";
        }
        return error == null;
    }

    static string Describe(Exception exception)
    {
        // The chunk has no name, so the message starts with the position: ":(1,5-9): attempt to call a nil value".
        string message = ((exception as InterpreterException)?.DecoratedMessage ?? exception.Message).TrimStart(':');
        return message.Length > MaxErrorLength ? message[..MaxErrorLength] : message;
    }

    [MemberNotNull(nameof(script), nameof(seedRandom), nameof(nextRandom))]
    void StartAfresh()
    {
        chunks.Clear();
        sourceLength = 0;
        script = new(CoreModules.Preset_HardSandbox);
        script.Options.DebugPrint = print;
        new LuaLibrary(script, budget).ApplyLimits();
        foreach (var (name, value) in bindings)
            script.Globals.Set(name, value);

        var math = script.Globals.Get("math").Table;
        seedRandom = math.Get("randomseed");
        nextRandom = math.Get("random");
        script.Call(seedRandom, Time.NextSeed());
        // The interpreter calls its debugger before every instruction, which is how the budget counts them.
        script.AttachDebugger(budget);
    }

    DynValue SetGlobal(string name, DynValue value)
    {
        script.Globals.Set(name, bindings[name] = value);
        return value;
    }

    (DynValue? function, string? fault) Compile(string code)
    {
        if (code.Length > MaxChunkLength || sourceLength + code.Length > MaxSourceLength)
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

    // Measuring is slow, and scripts cannot keep more than they allocate. So measure only after they have allocated the
    // maximum.
    bool UsesTooMuchMemory()
    {
        bytesSinceEstimate += budget.BytesSpent;
        if (bytesSinceEstimate < MaxBytesKept)
            return false;
        bytesSinceEstimate = 0;
        return LuaHeap.EstimateSize(script.Globals) > MaxBytesKept;
    }

    // random(amt, x, y): returns the same numbers for an option's description and its outcome.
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

        // Scripts can also read the last numbers from this global.
        var table = DynValue.NewTable(numbers);
        script.Globals.Set("ret", table);
        return table;
    }
}
