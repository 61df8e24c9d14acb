using System.Reflection;

namespace Tarsovin.Tools;

/// <summary>
/// The decisions, options, events and triggers that code names exist, and every awaited trigger is fired.
/// </summary>
public sealed class ScriptNameCheck : ICheck
{
    const string TakingDecision =
        @"ForceDecision|DestroyDecisions|DecisionOption|NumFired|LastDecisionMade|gameDecisions\.Find";
    const string TakingEvent = @"EventFired|EventCount|gameEvents\.Find";

    // Known to be awaited and never fired, or fired and never awaited, by the built-in scripts.
    static readonly string[] OneSided =
    [
        "subprime_collapse",
        "ExplainTraining",
        "opium_compensation_paid",
        "heavy_truck_disruption",
    ];

    static readonly Dictionary<string, string?> Decisions = TriggersByScript(typeof(GameDecisions));
    static readonly Dictionary<string, string?> Events = TriggersByScript(typeof(GameEvents));

    public IEnumerable<string> Faults() => FaultsOf(GameSource.All);

    public static IEnumerable<string> FaultsOf(IReadOnlyList<GameSource> sources)
    {
        var options = sources.PassedTo(@"\w*Option", 0).Select(option => option.Name).ToHashSet();
        var decisions = sources.PassedTo(TakingDecision, 0).Concat(sources.ComparedWith(@"decision\.ident"));
        var awaited = Decisions
            .Values.Concat(Events.Values)
            .OfType<string>()
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        var fired = Fired(sources).ToList();
        return
        [
            .. Unknown("decision", decisions, Decisions.ContainsKey),
            .. Unknown(
                "option",
                [.. sources.PassedTo("DecisionOption", 1), .. sources.PassedTo("TimesChosen")],
                options.Contains
            ),
            .. Unknown("event", sources.PassedTo(TakingEvent, 0), Events.ContainsKey),
            .. Unknown("trigger", fired, trigger => awaited.Contains(trigger) || OneSided.Contains(trigger)),
            .. awaited
                .Except([.. fired.Select(trigger => trigger.Name), .. OneSided], awaited.Comparer)
                .Select(trigger => $"trigger {trigger}: a script waits for it, and nothing fires it"),
        ];
    }

    static IEnumerable<Mention> Fired(IReadOnlyList<GameSource> sources) =>
        [
            .. sources.PassedTo("Trigger|UnTrigger", 0),
            .. sources.HeldBy("DiscoveryEvent"),
            .. sources.PassedTo(@"Demand \w+ = new", 0),
            .. from happening in sources.PassedTo("TriggerProjectEvent", 0)
            from project in new[] { "dam_", "lip_" }
            select happening with
            {
                Name = project + happening.Name,
            },
        ];

    static IEnumerable<string> Unknown(string kind, IEnumerable<Mention> mentions, Func<string, bool> exists) =>
        mentions.Distinct().Where(it => !exists(it.Name)).Select(it => it.AsUnknown(kind));

    static Dictionary<string, string?> TriggersByScript(Type engine) =>
        (
            from method in engine.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            from settings in method.GetCustomAttributes<CoreEventSystem.BaseAttribute>()
            select (method.Name, settings.trigger)
        ).ToDictionary();
}
