using System.Reflection;
using MoonSharp.Interpreter;

namespace vantor.game;

// Running the Lua that a custom scenario brings.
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

    // A region rarely has a hundred tokens. Scripts can add buildings, and without a limit could fill the memory.
    const int MostTokens = 1_000;

    // The world controller's other methods save, load and end games.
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

    /// <summary>The one interpreter state that all of this engine's custom scripts share, made on first use.</summary>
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

    /// <summary>Runs a chunk. Anything but a boolean counts as false; a chunk that fails gives no value.</summary>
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
        if (world.tokens.Count > MostTokens)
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
            // A condition is asked every turn, and would fail every turn.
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

    /// <summary>Tries what a script must not be able to do. Each of the four probes should log an error.</summary>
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
    /// The path of a scenario's script file, if it names one that lies in its folder and is unaltered.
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

    /// <param name="name">Whose chunk it is, and which, for the log.</param>
    protected bool? RunChunk(string name, string? code, int seed = 1)
    {
        chunkName = name;
        return EvaluateLua(luaEnv, code ?? "", global, world, zone, seed);
    }

    /// <summary>Runs a chunk that answers a question. One that fails says no.</summary>
    protected bool MeetsChunk(string name, string code) => RunChunk(name, code) ?? false;

    protected static string? UnlessBlank(string? code) => string.IsNullOrWhiteSpace(code) ? null : code;

    static bool IsVisibleToScripts(MemberInfo member)
    {
        if (member.GetCustomAttribute<CreatorVariable>() is { } mark)
            return mark.Modifiable;

        // A text handed to a method, or kept by the world controller, could be the name of a file.
        bool isWorld = member.ReflectedType == typeof(WorldController);
        return member switch
        {
            FieldInfo field => field.IsPublic && !(isWorld && field.FieldType == typeof(string)),
            PropertyInfo property => property.GetMethod is { IsPublic: true }
                && !(isWorld && property.PropertyType == typeof(string)),
            MethodInfo method when isWorld => WorldMethodsForScripts.Contains(method.Name),
            // What takes the world is for the simulation to call, and could set up a region again and again.
            MethodInfo method => method.IsPublic
                && method.Name != nameof(WorldSimulation.PlaceRandomHQ)
                && !method
                    .GetParameters()
                    .Any(it => it.ParameterType == typeof(string) || it.ParameterType == typeof(WorldController)),
            _ => false,
        };
    }
}
