using System.Reflection;
using static Tarsovin.Tools.GameSource;

namespace Tarsovin.Tools;

/// <summary>The initiatives, actions and perks that code names have their rows.</summary>
sealed class IdentsInCode(RuleSheets sheets, GameSource source)
{
    // The calls whose first argument is an initiative's ident, those that take several, and the tables that hold some.
    const string TakingOne =
        @"IsApplied|[Tt]echs\.Find|PadlockTech|GetHexTileByTech|NameOfInitiative|IsProjectProposed|WentWithout";
    const string TakingSeveral = "CountApplied|Raise|SetPrice|Padlock|Unpadlock|ApplyFree|ConvertToTanks";
    const string Tables = @"\w*[Ii]nitiative\w*|CorruptionModuleHex";

    public IEnumerable<string> Faults() =>
        [
            .. MissingInitiatives().Where(it => !IsForAnotherSheet(it)).Select(it => Complaint("initiative", it)),
            .. source.ComparedWith(@"action\.ident")
                .Concat(source.PassedTo("FindOrNull"))
                .Where(action => !sheets.HasAction(action.Name))
                .Select(action => Complaint("action", action)),
            .. typeof(Perk)
                .GetFields(BindingFlags.Public | BindingFlags.Static)
                .Where(it => it.IsLiteral && it.GetValue(null) is int ident && !sheets.HasPerk($"{ident}"))
                .Select(constant => $"Perk.{constant.Name}: names the unknown perk '{constant.GetValue(null)}'"),
        ];

    public IEnumerable<string> Pending() =>
        MissingInitiatives().Where(IsForAnotherSheet).Select(it => $"initiative {it.Name}").Distinct();

    public static string Complaint(string kind, Mention mention) =>
        $"{mention.File}: names the unknown {kind} '{mention.Name}'";

    // The official scenarios' own rows go by GUIDs, and those of the insurgents' side in a versus match end in "_rebel".
    static bool IsForAnotherSheet(Mention initiative) =>
        Guid.TryParse(initiative.Name, out _) || initiative.Name.EndsWith("_rebel");

    IEnumerable<Mention> MissingInitiatives()
    {
        var card = new GameSource([.. source.Files.Where(file => file.Name.Contains("/TechCard."))]);
        IEnumerable<Mention> named =
        [
            .. source.PassedTo(TakingOne, 0),
            .. source.PassedTo(TakingSeveral),
            .. source.HeldBy(Tables),
            .. source.PassedTo(@"Demand \w+ = new", 1),
            .. source.ComparedWith(@"tech\.ident"),
            .. source.Strings.Where(text => Guid.TryParse(text.Name, out _)),
            .. card.PassedTo("Find", 0),
            .. card.PassedTo("Change", 1),
        ];
        return named.Distinct().Where(initiative => !sheets.HasInitiative(initiative.Name));
    }
}
