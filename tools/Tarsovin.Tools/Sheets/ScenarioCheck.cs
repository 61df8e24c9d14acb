/*
 * Loads the scenario in every official folder and turns each broken rule into a line that starts
 * with the scenario's path. The picture rules apply to all scenarios, the sheet rules only to
 * those whose meta has hasInitiativeLab. One WorldVariables, built from the game's sources, serves
 * all the sheets.
 */
namespace Tarsovin.Tools;

/// <summary>Checks that all official scenarios exist, have their pictures, and follow the rules for sheets.</summary>
public sealed class ScenarioCheck : ICheck
{
    public IEnumerable<string> Faults()
    {
        // Kept as a list because the check below goes through it once for each number; a lazy
        // query would load all the folders again each time.
        var scenarios = OfficialScenarios.Folders.Select(AutomaticGame.LoadScenario).ToList();
        var variables = new WorldVariables(GameSource.All);
        // A number fails with two folders as well as with none.
        return
        [
            .. Constants
                .officialScenarioOrder.Where(number => scenarios.Count(it => it.meta.officialScenario == number) != 1)
                .Select(number => $"officialscenarios: needs exactly one folder for {number}"),
            .. from scenario in scenarios
            from fault in PictureFaults(scenario).Concat(SheetFaults(scenario, variables))
            select $"{scenario.path}: {fault}",
        ];
    }

    /// <summary>The sheets of the scenarios that have their own.</summary>
    public static IEnumerable<RuleSheets> Sheets() =>
        OfficialScenarios
            .Folders.Select(AutomaticGame.LoadScenario)
            .Where(it => it.meta.hasInitiativeLab)
            .Select(it => new RuleSheets(it));

    static IEnumerable<string> PictureFaults(Scenario scenario) =>
        RuleSheets.UnknownPictures([
            scenario.meta.preview,
            scenario.overview.custom_gov_icon,
            .. scenario.overview.perks.Select(perk => perk.icon),
        ]);

    static IEnumerable<string> SheetFaults(Scenario scenario, WorldVariables variables)
    {
        if (!scenario.meta.hasInitiativeLab)
            return [];
        var sheets = new RuleSheets(scenario);
        return
        [
            .. sheets.ReadingFaults,
            .. new InitiativeRules(sheets, variables).Faults(),
            .. new TreeRules(sheets).FaultsIn(scenario),
            .. new ActionRules(sheets).Faults(),
        ];
    }
}
