/*
 * Builds the initiatives of one game from a CSV sheet. InitWithLauncher passes the rows from
 * OpenSheet through ReadRows and IsOffered, then fills the tabs and the ident lookup.
 * Prerequisites are resolved only when the lookup is complete, then lifted for one initiative if
 * the Instructor is on the staff, and ComputeAllDependencies runs last, on the final links.
 */
namespace vantor.game;

public partial class TechCard
{
    /// <summary>The only row that perks can add to, or remove from, a scenario.</summary>
    const string CaveTactics = "cave_combat_tactics";

    /// <summary>Reads the rows of the sheet that apply to the game's map, governor, mode and perks.</summary>
    public void InitWithLauncher(LaunchData launch)
    {
        // The numeric value of a tab kind is its index in the array.
        foreach (var kind in Enum.GetValues<TechVariables.Tab>())
            tabs[(int)kind] = new TechTab(kind);

        // ReadRows is lazy and the result is walked twice below. Without ToList, the second pass
        // would create new Tech objects that are not in the tabs.
        var loaded = ReadRows(OpenSheet(launch), launch.isCustomScenario)
            .Where(tech => IsOffered(tech, launch))
            .ToList();
        // Random perk rows stay out of the tabs and the lookup, but still get their prerequisites
        // resolved below.
        foreach (var tech in loaded.Where(tech => tech.sub_classification != Tech.RandomPerkKind))
        {
            GetTab(tech).techs.Add(tech);
            // If two rows share an ident, the later one wins here, while both stay in their tabs.
            lookup[tech.ident] = tech;
        }
        foreach (var tab in tabs)
        {
            tab.techs = [.. tab.techs.OrderBy(tech => tech.grid_location)];
            Log.Verbose("Loaded {0} initiatives for tab '{1}'.", tab.techs.Count, tab.ident);
        }

        foreach (var tech in loaded)
            tech.LoadDependencies(lookup, tech.required_initiatives_and, tech.required_initiatives_or);
        // Must follow the loop above, which would otherwise put the sheet's prerequisites back.
        if (launch.staff.Contains(Staff.Instructor.ordinal))
            OpenNationalTraining();
        ComputeAllDependencies();
    }

    /// <summary>
    /// Returns null if the scenario's own file cannot be read, which ReadRows treats as a sheet
    /// without rows.
    /// </summary>
    static CSVContainer? OpenSheet(LaunchData launch)
    {
        string sheet = launch.initiatives_sheet;
        // Also taken when there is no scenario, because null fails the pattern.
        if (launch.scenario is not { meta.hasInitiativeLab: true } scenario)
            return CSVContainer.CreateFromAsset(sheet, parseCol: true, skiprows: 1);
        if (scenario.meta.officialScenario != MetaVariables.OfficialScenario.None)
            return CSVContainer.CreateFromAsset(sheet);

        var read = CSVContainer.CreateFromPath(sheet);
        if (read.TryGet(out var table))
            return table;
        Log.Error("{0} with file path: '{1}'", read.GetLocalisedError(), sheet);
        return null;
    }

    static IEnumerable<Tech> ReadRows(CSVContainer? sheet, bool isDownloaded)
    {
        var generator = new AttributeBundleGenerator();
        for (int row = 0; row < sheet?.Count; row++)
        {
            var tech = new Tech();
            sheet.Load(row, tech);
            if (isDownloaded)
                generator.ReplaceUnsafeValues(tech);
            if (tech.disabled)
                continue;
            if (string.IsNullOrEmpty(tech.ident))
                Log.Warning(
                    "Skipping initiative hex at row {0} because it has no ident ('{1}') or taxonomy ('{1}').",
                    row,
                    tech.ident
                );
            else
                yield return tech;
        }
    }

    /// <summary>Whether the row applies to a game with this map, governor, mode and perks.</summary>
    public static bool IsOffered(Tech tech, LaunchData launch)
    {
        string governor = (launch.partner ?? Partner.Default).ident;
        // The governor is checked separately, so no perk or campaign_force value can bring in a
        // row that excludes the governor.
        return Admits(tech.partner, governor) && IsWanted(tech, launch);
    }

    static bool IsWanted(Tech tech, LaunchData launch)
    {
        bool suitsMap = Admits(tech.level, launch.meta.ident) && !tech.force_hide;
        bool canBeForced =
            launch.isChallengeCampaign || launch.isMultiplayer || (launch.isScenario && tech.ident == CaveTactics);
        if (!canBeForced)
            return suitsMap && tech.campaign_force is not ("exclusive_enable" or "exclusive_disable");

        bool isForcedIn = launch.perks.Exists(perk => perk.force_enable_initiative.Contains(tech.ident));
        bool isForcedOut = launch.perks.Exists(perk => perk.force_disable_initiative.Contains(tech.ident));
        if (isForcedIn && isForcedOut)
            Log.Error("Trying to both force enable and force disable tech {0} with a perk", tech.ident);
        // A perk's decision overrides both the map and campaign_force, and disabling wins if perks
        // disagree.
        if (isForcedIn || isForcedOut)
            return !isForcedOut;
        // For example, "enable" offers a row even if its level list excludes the map or force_hide
        // is set.
        return tech.campaign_force switch
        {
            "enable" or "exclusive_enable" => true,
            "disable" or "exclusive_disable" => false,
            _ => suitsMap,
        };
    }

    /// <summary>
    /// Whether a list of maps or governors includes the ident. An empty list includes all. A single exclusion includes
    /// all others, but several exclusions only do so if the list also contains "all".
    /// </summary>
    static bool Admits(string[] list, string ident) =>
        !Has(list, "!" + ident)
        && (list.Length == 0 || (list is [var only] && only.Contains('!')) || Has(list, "all") || Has(list, ident));

    /// <summary>
    /// Compares whole entries and ignores case: "!North" matches "!north", but not "!northeast".
    /// </summary>
    static bool Has(string[] list, string entry) => list.Contains(entry, StringComparer.OrdinalIgnoreCase);

    void OpenNationalTraining()
    {
        if (Find("deploy_national_soldiers_1") is { } training)
            training.LoadDependencies(lookup, [], []);
        else
            Log.Warning("Could not find deploy_national_soldiers_1 for Instructor staff.");
    }
}
