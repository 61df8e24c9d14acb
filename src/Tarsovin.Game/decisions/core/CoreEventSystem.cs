using System.Reflection;

namespace vantor.game;

/// <summary>
/// The common base of the decision and event engines: the world, the current zone and the conditions.
/// </summary>
/// <remarks>
/// A script is called several times, for different purposes. Each time, the engine enables one condition. The script
/// checks its conditions in turn, and returns the answer for the one that is enabled.
/// </remarks>
public abstract partial class CoreEventSystem
{
    /// <summary>A decision or event script.</summary>
    public delegate bool? EventGenerator();

    /// <summary>The category by which the player's settings hide an event's pop-up.</summary>
    public enum Tag
    {
        None,
        BasicTip,
        AdvancedTip,
    }

    public readonly WorldController world;
    public readonly Condition condition_local;
    public readonly Condition condition_global;

    /// <summary>
    /// Enabled when the script is registered. If the script returns false, it is left out of the game.
    /// </summary>
    public readonly Condition condition_enable;

    /// <summary>
    /// The strings that have been triggered, in lower case. Triggering them again does nothing. The event engine saves
    /// its set, but the decision engine does not.
    /// </summary>
    public readonly Set<string> triggers = new();

    protected CoreEventSystem(WorldController worldcontroller)
    {
        world = worldcontroller;
        condition_global = new Condition(this);
        condition_enable = new Condition(this);
        condition_local = new Condition(this);
    }

    /// <summary>
    /// The zone that the script runs for; null if there is none, as for the enable and global conditions.
    /// </summary>
    public ZoneController? zone { get; private set; }

    /// <summary>The zone that the script runs for. Throws if there is none.</summary>
    public ZoneController here => zone ?? throw new InvalidOperationException("The script has no context zone.");

    public TechCard techs => world.techs;
    public WorldSimulation global => world.simulation;
    protected int Turn => global.gameturn;
    public ZoneSimulate local => here.simulation;

    public void SetZoneContext(ZoneController? zone) => this.zone = zone;

    /// <summary>Translates a text, and replaces "{zone}" with the name of the current zone.</summary>
    public string Text(string text, params object[] args)
    {
        Locale.AddSymbol("{zone}", zone?.DisplayName ?? "N/A");
        return Locale.Text(text, args);
    }

    /// <summary>Enables one condition and disables the others.</summary>
    public virtual void EnableCondition(Condition condition, ZoneController? zoneContext = null)
    {
        condition_local.isEnabled = false;
        condition_enable.isEnabled = false;
        condition_global.isEnabled = false;
        condition.isEnabled = true;
        condition.zone = zoneContext;
        zone = null;
    }

    /// <summary>Disables a condition and resets its state.</summary>
    public void DisableCondition(Condition condition)
    {
        condition.isEnabled = false;
        condition.wasSniffed = false;
        condition.zone = null;
    }

    /// <summary>
    /// Returns whether a condition is enabled. If so, its zone becomes the current zone, and the global and local
    /// conditions hold for the rest of the script.
    /// </summary>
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

    /// <summary>
    /// The zones for which a local condition is checked: the zone that the script is bound to, or otherwise all.
    /// </summary>
    protected ZoneController[] ZonesToTry(ZoneController? bound) => bound == null ? world.zones : [bound];

    /// <summary>
    /// Runs a script with all conditions disabled, to find out which of them it checks (<c>wasSniffed</c>).
    /// </summary>
    protected void FindConditionsUsed(EventGenerator script, params ReadOnlySpan<Condition> ownConditions)
    {
        DisableCondition(condition_enable);
        DisableCondition(condition_local);
        DisableCondition(condition_global);
        foreach (var condition in ownConditions)
            DisableCondition(condition);
        script();
    }

    /// <summary>
    /// Registers scripts by their method names, in the order of the catalogue, and returns the names.
    /// </summary>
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

    /// <summary>A condition that scripts can check by converting it to a bool.</summary>
    public sealed class Condition(CoreEventSystem system)
    {
        public bool isEnabled;
        public bool wasSniffed;
        public ZoneController? zone;
        public readonly CoreEventSystem system = system;

        public static implicit operator bool(Condition condition) => condition.system.UseCondition(condition);
    }

    /// <summary>The settings that decisions and events share.</summary>
    [AttributeUsage(AttributeTargets.Method, AllowMultiple = true, Inherited = false)]
    public abstract class BaseAttribute(int maxfire, int repeat_interval, string? trigger, bool kibana) : Attribute
    {
        public const int Unlimited = -1;

        /// <summary>
        /// How often the script can fire in a game; -1 for no limit. Code can force it regardless of this.
        /// </summary>
        public readonly int maxfire = maxfire;

        /// <summary>
        /// The number of turns until the script can be used again. For an event, they count from when it fired, and for
        /// a decision from its answer.
        /// </summary>
        public readonly int repeat_interval = repeat_interval;

        /// <summary>The script can only run after this string has been triggered.</summary>
        public readonly string? trigger = trigger?.ToLowerInvariant();

        /// <summary>Whether each use of the script is reported to analytics.</summary>
        public readonly bool kibana = kibana;

        public bool IsSpent(int numfired) => maxfire != Unlimited && numfired >= maxfire;
    }
}
