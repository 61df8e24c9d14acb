using System.Reflection;

namespace Tarsovin.Tools;

/// <summary>Checks that the initiatives, actions and perks that code names have rows.</summary>
sealed class IdentsInCode(RuleSheets sheets, IReadOnlyList<GameSource> sources)
{
    // The calls whose first argument is an initiative's ident, those that take several, and the tables that hold some.
    const string TakingOne =
        @"IsApplied|[Tt]echs\.Find|PadlockTech|GetHexTileByTech|NameOfInitiative|RollForProposal|HasNotUsed|SayWhereToFund";
    const string TakingSeveral = "CountApplied|Raise|SetPrice|Padlock|Unpadlock|ConvertToTanks";
    const string Tables = @"\w*[Ii]nitiative\w*|CorruptionModuleHex|CaveTactics";

    // The official scenarios' rules lock and unlock rows whose idents are GUIDs. Code also unlocks the insurgents' rows
    // of a versus match.
    static readonly HashSet<string> inOtherSheets =
    [
        .. from scenario in ScenarioCheck.Sheets()
        from row in scenario.Initiatives
        where Guid.TryParseExact(row.ident, "D", out _)
        select row.ident,
        .. from match in MatchRules.Sheets()
        from row in match.Initiatives
        where row.padlock && row.tab_classification == TechVariables.Tab.Multiplayer
        select row.ident,
    ];

    public IEnumerable<string> Faults() =>
        [
            .. MissingInitiatives().Select(it => it.AsUnknown("initiative")),
            .. sources
                .ComparedWith(@"action\.ident")
                .Concat(sources.PassedTo("FindOrNull"))
                .Where(action => !sheets.HasAction(action.Name))
                .Select(action => action.AsUnknown("action")),
            .. typeof(Perk)
                .GetFields(BindingFlags.Public | BindingFlags.Static)
                .Where(it => it.IsLiteral && it.GetValue(null) is int ident && !sheets.HasPerk($"{ident}"))
                .Select(constant => $"Perk.{constant.Name}: names the unknown perk '{constant.GetValue(null)}'"),
        ];

    IEnumerable<Mention> MissingInitiatives()
    {
        var card = sources.Where(file => file.Name.Contains("/TechCard.")).ToList();
        IEnumerable<Mention> named =
        [
            .. sources.PassedTo(TakingOne, 0),
            .. sources.PassedTo(TakingSeveral),
            .. sources.HeldBy(Tables),
            .. sources.PassedTo(@"Demand \w+ = new", 1),
            .. sources.ComparedWith(@"tech\.ident"),
            .. sources.Strings().Where(text => Guid.TryParseExact(text.Name, "D", out _)),
            .. card.PassedTo("Find", 0),
            .. card.PassedTo("Change", 1),
        ];
        return named
            .Distinct()
            .Where(initiative => !sheets.HasInitiative(initiative.Name) && !inOtherSheets.Contains(initiative.Name));
    }
}
