/*
 * Checks initiative rows one at a time, for names that lead nowhere and for effects that are
 * missing or ignored. Faults joins NameFaults and EffectFaults for each row through RowFaults.
 * EffectFaults finds the columns a row sets by comparing it with the untouched row Blank, then
 * asks IsLive whether the code reads them. FilterFaults needs nothing but the row, so it can also
 * be called without an instance.
 */
using System.Reflection;
using static Tarsovin.Tools.RuleSheets;

namespace Tarsovin.Tools;

/// <summary>Checks each initiative's row by itself.</summary>
sealed class InitiativeRules(RuleSheets sheets, WorldVariables variables)
{
    const int MaxNameLength = 35;
    const string Change = "_change";

    /// <summary>
    /// Holds the default of every column. A cell that repeats its default therefore counts as not
    /// set.
    /// </summary>
    static readonly Tech Blank = new();
    static readonly string[] CampaignForces = ["", "enable", "disable", "exclusive_enable", "exclusive_disable"];

    // Corruption is part of the price, so it does not count.
    static readonly FieldInfo[] EffectColumns =
    [
        .. typeof(Tech)
            .GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(column =>
                column.Name.EndsWith(Change)
                || column.Name.EndsWith("_change_perc")
                || column.Name.EndsWith("_perception_max")
                || column.Name.StartsWith("change_bool_to_")
                || column.Name is "custom_command" or "enable_aa" or "give_attachments" or "unlock_perk"
            )
            .Where(column => column.Name != nameof(Tech.base_corruption_change)),
    ];

    public IEnumerable<string> Faults() =>
        RowFaults(
            "initiative",
            sheets.Initiatives,
            row => row.ident,
            row => [.. NameFaults(row), .. EffectFaults(row)]
        );

    /// <summary>Finds unknown maps and governors in an initiative's filters.</summary>
    public static IEnumerable<string> FilterFaults(Tech row)
    {
        // Strips the "!" so that excluded names are checked too, and compares in upper case.
        // "!all" becomes "ALL" and is dropped, while "!north" is looked up as "NORTH".
        static IEnumerable<string> Named(string[] filter) =>
            filter.Select(entry => entry.TrimStart('!').ToUpperInvariant()).Where(entry => entry != "ALL");

        return
        [
            .. Unknown("map", Named(row.level), ident => Launcher.Everything.Any(map => map.ident == ident)),
            .. Unknown("governor", Named(row.partner), ident => Partner.All.Any(it => it.ident == ident)),
        ];
    }

    IEnumerable<string> NameFaults(Tech row)
    {
        // Both layers also need a picture ending in "_off", but the corner does not. Empty layers
        // are left out before the ending is added, since a bare "_off" would be reported as an
        // unknown picture.
        string[] layers = [row.tech_icon, row.tech_overlay];
        // None stands for an empty cell and names no variable, so it must not reach FaultsOf,
        // which looks for a bool of that name.
        var flags = new[] { row.change_bool_to_true, row.change_bool_to_false }
            .Where(flag => flag != EnableDisableBool.Type.None)
            .Select(flag => flag.ToString());
        return
        [
            .. Unknown(
                "initiative",
                [.. row.required_initiatives_and, .. row.required_initiatives_or],
                sheets.HasInitiative
            ),
            .. Unknown("perk", [row.unlock_perk, row.unlock_perk_remote], sheets.HasPerk),
            .. FilterFaults(row),
            .. Unknown("campaign_force", [row.campaign_force], CampaignForces.Contains),
            .. UnknownPictures([.. layers, row.tech_corner, .. layers.Where(it => it != "").Select(it => it + "_off")]),
            .. variables.FaultsOf(flags, typeof(bool)),
        ];
    }

    IEnumerable<string> EffectFaults(Tech row)
    {
        // A name of 35 letters passes and one of 36 fails.
        if (row.name.Length is 0 or > MaxNameLength || row.flavour == "" || row.tech_icon == "")
            yield return $"needs a name of up to {MaxNameLength} letters, a flavour text and an icon";

        // GetValue returns boxed values, so Equals is needed to compare what they hold; == would
        // compare references.
        var effects = EffectColumns.Where(column => !Equals(column.GetValue(row), column.GetValue(Blank))).ToList();
        // Only columns that the row sets are tested, so an unread column that stays at its default
        // raises no fault.
        foreach (var column in effects.Where(column => !IsLive(column.Name)))
            yield return $"sets {column.Name}, which no rule reads";

        // A row without effects still has a use if a zone action requires it or if its cost is
        // negative.
        bool isBuiltInZones = sheets.Actions.Exists(action => action.techs_required.Contains(row.ident));
        if (effects.Count == 0 && !isBuiltInZones && row.dollar_cost_to_do >= 0)
            yield return "changes nothing";

        // The two tests are equal just when one half is missing: an ident with the default
        // modifier gives true and true, a changed modifier without an ident gives false and false.
        if (row.aa_ident != default == (row.aa_cooldown_modifier_change == Blank.aa_cooldown_modifier_change))
            yield return "needs both aa_ident and aa_cooldown_modifier_change, or neither";
    }

    // A column "x_change" is usually added to the variable "x", which must matter in its turn.
    bool IsLive(string column) =>
        variables.IsRead(column)
        && (
            !column.EndsWith(Change)
            || WorldVariables.TypeOf(column[..^Change.Length]) == null
            || variables.IsRead(column[..^Change.Length])
        );
}
