namespace Tarsovin.Tools;

/// <summary>Checks that the sheets are up to date, and that they match each other, the maps and the code.</summary>
public sealed class SheetCheck : ICheck
{
    public IEnumerable<string> Faults() =>
        [
            .. SheetBaker.All.SelectMany(sheets => sheets.Faults()),
            .. FaultsOf(new RuleSheets(), GameSource.All),
            .. MatchRules.Sheets().SelectMany(sheets => new MatchRules(sheets).Faults(GameSource.All)),
        ];

    public static IEnumerable<string> FaultsOf(RuleSheets sheets, IReadOnlyList<GameSource> sources)
    {
        var variables = new WorldVariables(sources);
        return
        [
            .. sheets.ReadingFaults,
            .. new IdentsInCode(sheets, sources).Faults(),
            .. new InitiativeRules(sheets, variables).Faults(),
            .. new TreeRules(sheets).Faults(),
            .. new ActionRules(sheets).Faults(),
            .. new PerkRules(sheets, variables).Faults(),
            .. CampaignRules.Faults(sheets),
        ];
    }
}
