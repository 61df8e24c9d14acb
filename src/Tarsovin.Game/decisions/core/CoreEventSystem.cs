using System.Reflection;

namespace vantor.game;

/// <summary>What the decision and event engines share: the world, the context zone and the phase conditions.</summary>
/// <remarks>
/// A script is never told why it is called. The engine switches one condition on, and the script asks its conditions
/// in turn and answers for the one that is on.
/// </remarks>
public abstract partial class CoreEventSystem
{
    /// <summary>A decision or event script.</summary>
    public delegate bool? EventGenerator();

    /// <summary>How the player's tip setting treats an event's pop-up.</summary>
    public enum Tag
    {
        None,
        BasicTip,
        AdvancedTip,
    }

    public readonly WorldController world;
    public readonly Condition condition_local;
    public readonly Condition condition_global;
    public readonly Condition condition_enable;

    /// <summary>The trigger strings fired so far, in lower case.</summary>
    public readonly Set<string> triggers = new();

    protected CoreEventSystem(WorldController worldcontroller)
    {
        world = worldcontroller;
        condition_global = new Condition(this);
        condition_enable = new Condition(this);
        condition_local = new Condition(this);
    }

    /// <summary>The context zone; there is none in a script's enable and global phases.</summary>
    public ZoneController? zone { get; private set; }

    /// <summary>The context zone, for the phases that are sure to have one.</summary>
    public ZoneController here => zone ?? throw new InvalidOperationException("The script has no context zone.");

    public TechCard techs => world.techs;
    public WorldSimulation global => world.simulation;
    protected int Turn => global.gameturn;
    public ZoneSimulate local => here.simulation;

    public void SetZoneContext(ZoneController? zone) => this.zone = zone;

    /// <summary>Translates a text in which "{zone}" stands for the context zone's name.</summary>
    public string Text(string text, params object[] args)
    {
        Locale.AddSymbol("{zone}", zone == null ? "N/A" : zone.simulation.real_zone_name);
        return Locale.Text(text, args);
    }

    /// <summary>Switches the engine to one phase.</summary>
    public virtual void EnableCondition(Condition condition, ZoneController? zoneContext = null)
    {
        condition_local.isEnabled = false;
        condition_enable.isEnabled = false;
        condition_global.isEnabled = false;
        condition.isEnabled = true;
        condition.zone = zoneContext;
        zone = null;
    }

    /// <summary>Switches a condition off and forgets that it was asked.</summary>
    public void DisableCondition(Condition condition)
    {
        condition.isEnabled = false;
        condition.wasSniffed = false;
        condition.zone = null;
    }

    /// <summary>Whether a condition is on. Finding it on brings its zone into context.</summary>
    public bool UseCondition(Condition condition)
    {
        condition.wasSniffed = true;
        if (!condition.isEnabled)
            return false;

        zone = condition.zone;
        condition_global.isEnabled = condition_local.isEnabled = true;
        condition_global.zone = condition_local.zone = zone;
        return true;
    }

    protected bool? Ask(EventGenerator script, Condition phase, ZoneController? zoneContext = null)
    {
        EnableCondition(phase, zoneContext);
        return script();
    }

    /// <summary>Where a local condition is tested: the zone that the script is bound to, or else everywhere.</summary>
    protected ZoneController[] ZonesToTry(ZoneController? bound) => bound == null ? world.zones : [bound];

    /// <summary>
    /// Runs a script with everything off, so that each condition's <c>wasSniffed</c> tells if it is used.
    /// </summary>
    protected void Sniff(EventGenerator script, params ReadOnlySpan<Condition> ownConditions)
    {
        DisableCondition(condition_enable);
        DisableCondition(condition_local);
        DisableCondition(condition_global);
        foreach (var condition in ownConditions)
            DisableCondition(condition);
        script();
    }

    /// <summary>Registers scripts under their method names, in the catalogue's order, and returns the names.</summary>
    protected string RegisterCatalogue<TMeta>(
        EventGenerator[] catalogue,
        Action<string, EventGenerator, TMeta> register
    )
        where TMeta : BaseAttribute
    {
        var names = new List<string>();
        foreach (var script in catalogue)
        foreach (var meta in script.Method.GetCustomAttributes<TMeta>(inherit: false))
        {
            register(script.Method.Name, script, meta);
            names.Add(script.Method.Name);
        }

        const BindingFlags everyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var method in GetType().GetMethods(everyMethod))
        {
            if (method.IsDefined(typeof(TMeta), inherit: false) && !names.Contains(method.Name))
                Log.Error("Script '{0}' is missing from the catalogue of {1}.", method.Name, GetType().Name);
        }
        return string.Concat(names.Select(name => $"{name}, "));
    }

    protected static void WarnOfUnreachableScript(string ident) =>
        Log.Warning("Event with ident'{0}' has neither a local nor a global condition nor a trigger", ident);

    /// <summary>One phase that a script can be asked about. Testing it as a bool asks the engine.</summary>
    public sealed class Condition(CoreEventSystem system)
    {
        public bool isEnabled;
        public bool wasSniffed;
        public ZoneController? zone;
        public readonly CoreEventSystem system = system;

        public static implicit operator bool(Condition condition) => condition.system.UseCondition(condition);
    }

    /// <summary>The settings that decisions and events have in common.</summary>
    [AttributeUsage(AttributeTargets.Method, AllowMultiple = true, Inherited = false)]
    public abstract class BaseAttribute(int maxfire, int repeat_interval, string? trigger, bool kibana) : Attribute
    {
        public const int Unlimited = -1;

        /// <summary>How often the script may fire in a game; -1 for no limit.</summary>
        public readonly int maxfire = maxfire;
        public readonly int repeat_interval = repeat_interval;

        /// <summary>The script waits until this string is fired.</summary>
        public readonly string? trigger = trigger?.ToLowerInvariant();

        /// <summary>Whether it is reported to analytics.</summary>
        public readonly bool kibana = kibana;

        public bool IsSpent(int numfired) => maxfire != Unlimited && numfired >= maxfire;
    }
}
