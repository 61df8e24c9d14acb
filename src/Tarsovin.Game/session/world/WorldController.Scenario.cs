/*
 * Brings scenario settings and the sheet of tags into the world. ApplyScenario sends each enabled
 * group of variables to the simulation, and BuildZone uses the same copying for single zones.
 * Fields are matched by name through reflection, so renaming one on either side still compiles,
 * but its value is no longer copied and only a warning tells.
 */
using System.Reflection;

namespace vantor.game;

public partial class WorldController
{
    /// <summary>
    /// Copies variables to the fields that have the same names. Leaves out those with a <see
    /// cref="CustomLoaderAttribute"/>, and the advanced ones unless <paramref name="variableLevel"/> includes them.
    /// </summary>
    public static void ApplyScenarioVariables(
        object destination,
        ScenarioVariables variables,
        VariableLevel variableLevel
    )
    {
        foreach (var variable in variables.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            ApplyScenarioVariable(destination, variables, variable, variableLevel);
    }

    public static void ApplyScenarioVariable(
        object destination,
        ScenarioVariables variables,
        FieldInfo variable,
        VariableLevel variableLevel
    )
    {
        if (variable.IsDefined(typeof(CustomLoaderAttribute)))
            return;
        // Only public instance fields count as targets, so turning one into a property makes the
        // lookup fail.
        if (
            destination.GetType().GetField(variable.Name, BindingFlags.Public | BindingFlags.Instance) is not { } target
        )
        {
            Log.Warning(
                "Failed to load scenario variable \"{0}\", could not find variable in object of type {1}.",
                variable.Name,
                destination.GetType().Name
            );
            return;
        }
        // An ordinary variable needs level 0 or higher, an advanced one level 1 or higher.
        if ((int)variableLevel >= (variable.IsDefined(typeof(AdvancedAttribute)) ? 1 : 0))
            target.SetValue(destination, variable.GetValue(variables));
    }

    public void InitTagProperties(string sheetName)
    {
        if (CSVContainer.CreateFromAsset(sheetName) is not { } sheet)
            return;
        for (int row = 0; row < sheet.Count; row++)
        {
            var tag = new TagProperties(row);
            sheet.Load(row, tag);
            // A rejected duplicate still uses up its row number, so indexes can have gaps: the
            // idents a, a, b leave a with 0 and b with 2.
            if (!tagproperties.TryAdd(tag.ident, tag))
                Log.Warning("Tag property ident '{0}' is a duplicate. Only the first instance is kept.", tag.ident);
        }
        Log.Verbose("Read {0} tag properties from sheet '{1}'.", tagproperties.Count, sheetName);
    }

    void ApplyScenario()
    {
        if (launchdata.scenario is not { } scenario)
            return;
        // Set before the check for a save, so a resumed scenario gets its start date too.
        simulator.visualStartDate = new DovrexDate(scenario.overview.start_year, (int)scenario.overview.start_month, 0);
        if (launchdata.loadContext != null)
            return;

        (bool isOn, ScenarioVariables variables)[] groups =
        [
            (scenario.meta.hasRegionLab, scenario.region),
            (scenario.meta.hasCivilianLab, scenario.civilian),
            (scenario.meta.hasInsurgentLab, scenario.insurgent),
            (scenario.meta.hasMilitaryLab, scenario.military),
        ];
        // The groups write to the same object in the order listed, so a later group wins if two
        // share a field name.
        foreach (var group in groups.Where(group => group.isOn))
            ApplyScenarioVariables(simulation, group.variables, scenario.meta.variableLevel);
    }
}
