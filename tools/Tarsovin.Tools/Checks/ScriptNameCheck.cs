/*
 * Compares the names that the game's code passes around as strings with the scripts that really
 * exist. The scripts are read once by reflection, from the attributed methods of GameDecisions and
 * GameEvents, while names, options and fired triggers come from searching the sources. FaultsOf
 * reports names that lead nowhere and scripts missing from a catalogue; NeverTriggered goes the
 * other way and finds scripts that nothing sets off, for ReachabilityCheck to report.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that the decisions, options, events and triggers that code names exist, and that the catalogues list every
/// script.
/// </summary>
public sealed class ScriptNameCheck : ICheck
{
    // The calls whose first argument is the ident of a decision or of an event.
    const string TakingDecision =
        @"ForceDecision|DestroyDecisions|DecisionOption|NumFired|LastDecisionMade|gameDecisions\.Find";
    /// <summary>
    /// Find is given with its owner, as the bare name would also match calls on other objects.
    /// </summary>
    const string TakingEvent = @"EventFired|EventCount|gameEvents\.Find";

    // Triggers that the game itself has no script for. A scenario may have one.
    static readonly string[] ForScenarios = ["opium_compensation_paid", "heavy_truck_disruption"];

    static readonly Dictionary<string, CoreEventSystem.BaseAttribute> Decisions = Scripts(typeof(GameDecisions));
    static readonly Dictionary<string, CoreEventSystem.BaseAttribute> Events = Scripts(typeof(GameEvents));

    public IEnumerable<string> Faults() => FaultsOf(GameSource.All);

    public static IEnumerable<string> FaultsOf(IReadOnlyList<GameSource> sources)
    {
        var options = sources.PassedTo(@"\w*Option", 0).Select(option => option.Name).ToHashSet();
        var decisions = sources.PassedTo(TakingDecision, 0).Concat(sources.ComparedWith(@"decision\.ident"));
        // Scripts without a trigger drop out through OfType. Triggers are compared without regard
        // to case, here and in NeverTriggered, whereas the idents of scripts must match exactly.
        var awaited = Decisions
            .Values.Concat(Events.Values)
            .Select(script => script.trigger)
            .OfType<string>()
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        return
        [
            .. Unlisted(sources, nameof(GameDecisions), Decisions.Keys),
            .. Unlisted(sources, nameof(GameEvents), Events.Keys),
            .. Unknown("decision", decisions, Decisions.ContainsKey),
            .. Unknown(
                "option",
                [.. sources.PassedTo("DecisionOption", 1), .. sources.PassedTo("TimesChosen")],
                options.Contains
            ),
            .. Unknown("event", sources.PassedTo(TakingEvent, 0), Events.ContainsKey),
            .. Unknown(
                "trigger",
                Fired(sources).Concat(sources.PassedTo("UnTrigger", 0)),
                trigger => awaited.Contains(trigger) || ForScenarios.Contains(trigger)
            ),
        ];
    }

    /// <summary>
    /// The scripts that wait for a trigger which nothing fires, or that may only be forced and never are.
    /// </summary>
    public static IEnumerable<string> NeverTriggered(IReadOnlyList<GameSource> sources)
    {
        var fired = Fired(sources).Select(trigger => trigger.Name).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var named = sources.Strings().Select(text => text.Name).ToHashSet();
        // A script with a maxfire of 0 counts as forced if its ident occurs as a string anywhere
        // in the sources, not just in a forcing call.
        return from script in Decisions.Concat(Events)
            where
                (script.Value.maxfire == 0 && !named.Contains(script.Key))
                || (script.Value.trigger is { } trigger && !fired.Contains(trigger))
            select script.Key;
    }

    /// <summary>
    /// Matches whole words, and an underscore belongs to the word, so listing "dam_built" does not
    /// also list "dam". Sources without the catalogue file give no faults.
    /// </summary>
    static IEnumerable<string> Unlisted(IEnumerable<GameSource> sources, string engine, IEnumerable<string> scripts) =>
        from source in sources
        where source.Name.EndsWith($"{engine}.Catalogue.cs")
        from script in scripts
        where !Regex.IsMatch(source.Code, $@"\b{script}\b")
        select $"{source.Name}: does not list the script '{script}', which therefore never comes.";

    /// <summary>
    /// Both prefixed names count as fired: "collapse" gives "dam_collapse" and "lip_collapse". As
    /// FaultsOf checks this same list, a script has to wait for each of the two.
    /// </summary>
    static IEnumerable<Mention> Fired(IReadOnlyList<GameSource> sources) =>
        [
            .. sources.PassedTo("Trigger", 0),
            .. sources.HeldBy("DiscoveryEvent|PlunderEvent"),
            .. sources.PassedTo(@"Demand \w+ = new", 0),
            // This call adds a prefix, which depends on the map's project.
            .. from happening in sources.PassedTo("TriggerProjectEvent", 0)
            from project in new[] { "dam_", "lip_" }
            select happening with
            {
                Name = project + happening.Name,
            },
        ];

    static IEnumerable<string> Unknown(string kind, IEnumerable<Mention> mentions, Func<string, bool> exists) =>
        mentions.Distinct().Where(it => !exists(it.Name)).Select(it => it.AsUnknown(kind));

    /// <summary>
    /// ToDictionary throws on a repeated key, so a script's method name must be unique among the
    /// attributed methods of its engine, and it may carry only one such attribute. Static methods
    /// are not looked at.
    /// </summary>
    static Dictionary<string, CoreEventSystem.BaseAttribute> Scripts(Type engine) =>
        (
            from method in engine.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            from settings in method.GetCustomAttributes<CoreEventSystem.BaseAttribute>()
            select (method.Name, settings)
        ).ToDictionary();
}
