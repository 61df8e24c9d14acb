using System.Reflection;
using MoonSharp.Interpreter;

namespace vantor.game;

// Runs the Lua code of custom scenarios.
public abstract partial class CoreEventSystem
{
    public static readonly LuaObjects ScriptObjects = new(
        [
            ("global", typeof(WorldSimulation)),
            ("zone.simulation", typeof(ZoneSimulate)),
            ("zone", typeof(ZoneController)),
            ("world", typeof(WorldController)),
            ("world.nexus", typeof(Headquarter)),
        ],
        IsVisibleToScripts
    );

    // A region rarely has a hundred tokens. Without a limit, scripts could add buildings until the memory is full.
    const int MaxTokens = 1_000;

    // The other methods of WorldController can save, load and end games.
    static readonly string[] WorldMethodsForScripts =
    [
        nameof(WorldController.FindZone),
        nameof(WorldController.AreAllHQsPlaced),
    ];

    readonly HashSet<string> reportedFaults = [];
    string scriptFile = "";
    string chunkName = "";

    public DynValue? worldObj;
    public DynValue? globalObj;
    public DynValue? localObj;
    public bool isInitialised;

    /// <summary>The interpreter state that all custom scripts of this engine share. Created on first use.</summary>
    protected LuaSandbox luaEnv => field ??= new LuaSandbox(ScriptObjects, line => Log.Debug("{0}", line));

    public void InitLua(LuaSandbox? script)
    {
        if (script == null)
        {
            Log.Error("EvaluateLua was called directly, call an override method!");
            return;
        }

        script.Bind("Print", arguments => Log.Info("{0}", arguments.Text(0)));
        script.Bind("Error", arguments => Log.Error("{0}", arguments.Text(0)));
        isInitialised = true;
    }

    /// <summary>
    /// Runs a chunk. Returns false for every value that is not a boolean, and null if the chunk fails or may not run.
    /// </summary>
    /// <param name="script">The overrides ignore it and use <see cref="luaEnv"/>.</param>
    public virtual bool? EvaluateLua(
        LuaSandbox? script,
        string code,
        WorldSimulation global,
        WorldController world,
        ZoneController? local = null,
        int seed = 1
    )
    {
        if (!isInitialised || script == null)
            InitLua(script);
        if (script == null || script.IsOff)
            return null;
        if (world.tokens.Count > MaxTokens)
        {
            Log.Once("Scripts have put too much on the map, and no longer run.");
            return null;
        }

        script.BeginTurn(global.gameturn);
        worldObj = script.Bind("world", world);
        globalObj = script.Bind("global", global);
        if (local != null)
            localObj = script.Bind("zone", local);

        if (!script.TryRun(code, seed, out var value, out var error))
        {
            // Report each error only once, because a condition that fails would do so every turn.
            string fault = $"{scriptFile}, {chunkName}: {error}";
            if (reportedFaults.Add(fault))
                Log.Error("Lua runtime exception thrown: {0}", fault);
            return null;
        }
        if (value.Type == DataType.Boolean)
            return value.Boolean;

        Log.Once("Event returned something other than a boolean, returning false!");
        return false;
    }

    /// <summary>Tries four things that scripts must not be able to do. Each should log an error.</summary>
    public void RunTests(LuaSandbox script)
    {
        const string probes = """
            function runTest(i)
                if i == 1 then io.open("sandbox-probe.txt", "w"):write("probe")
                elseif i == 2 then os.remove("sandbox-probe.txt")
                elseif i == 3 then os.execute("ping localhost")
                elseif i == 4 then require("sandbox_probe")
                else print("Unknown argument") end
            end
            """;
        for (int probe = 1; probe <= 4; probe++)
        {
            if (!script.TryRun($"{probes} runTest({probe})", 1, out _, out var error))
                Log.Error("{0}", error);
        }
    }

    /// <summary>
    /// The path of a scenario's script file. Returns null if there is none, if it is outside the scenario's folder, or
    /// if it has been changed.
    /// </summary>
    protected static string? VerifiedScriptFile(Scenario? scenario, SCPath? file)
    {
        if (scenario == null || file == null || string.IsNullOrWhiteSpace(file.filename))
            return null;

        if (!scenario.TryGetScriptPath(file, null, out var path))
        {
            Log.Error("Script file '{0}' lies outside the scenario's folder, ignoring it.", file.filename);
            return null;
        }
        if (scenario.ValidateChecksum(file))
            return path;

        Log.Error("Checksum does not match, ignoring file: {0}, {1}", scenario.meta.title, Path.GetFileName(path));
        return null;
    }

    protected LuaScenarioRoot? ReadScriptFile(string fileName)
    {
        scriptFile = Path.GetFileName(fileName);
        try
        {
            return Json.FromJson<LuaScenarioRoot>(File.ReadAllText(fileName));
        }
        catch (Exception exception)
        {
            Log.Error("Could not read script file '{0}', ignoring it: {1}", scriptFile, exception.Message);
            return null;
        }
    }

    /// <param name="name">The script and the name of the chunk, for the log.</param>
    protected bool? RunChunk(string name, string? code, int seed = 1)
    {
        chunkName = name;
        return EvaluateLua(luaEnv, code ?? "", global, world, zone, seed);
    }

    /// <summary>Runs a chunk that checks a condition. Returns false if it fails.</summary>
    protected bool RunCondition(string name, string code) => RunChunk(name, code) ?? false;

    protected static string? UnlessBlank(string? code) => string.IsNullOrWhiteSpace(code) ? null : code;

    static bool IsVisibleToScripts(MemberInfo member)
    {
        if (member.GetCustomAttribute<CreatorVariable>() is { } mark)
            return mark.Modifiable;

        // A string could be the name of a file. So WorldController's strings are hidden, and so are methods that take a
        // string, except FindZone.
        bool isWorld = member.ReflectedType == typeof(WorldController);
        return member switch
        {
            FieldInfo field => field.IsPublic && !(isWorld && field.FieldType == typeof(string)),
            PropertyInfo property => property.GetMethod is { IsPublic: true }
                && !(isWorld && property.PropertyType == typeof(string)),
            MethodInfo method when isWorld => WorldMethodsForScripts.Contains(method.Name),
            // PlaceRandomHQ and methods that take a WorldController are only for the simulation. Scripts could use them
            // to set up the region again and again.
            MethodInfo method => method.IsPublic
                && method.Name != nameof(WorldSimulation.PlaceRandomHQ)
                && !method
                    .GetParameters()
                    .Any(it => it.ParameterType == typeof(string) || it.ParameterType == typeof(WorldController)),
            _ => false,
        };
    }
}
