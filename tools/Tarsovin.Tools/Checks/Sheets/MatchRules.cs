/*
 * Checks the initiative sheets of co-op and versus matches, which have a tree of their own. Faults
 * first applies the row and tree rules that the usual sheet also gets, then either CoopFaults or
 * VersusFaults, and marks each fault with the kind of match. IsCoop makes that choice from the
 * match the sheets were read for. Sheets supplies one freshly read set of each kind.
 */
using Command = com.vantorstudios.foundation.TechVariables.CustomCommandType;

namespace Tarsovin.Tools;

/// <summary>Checks the sheet of initiatives for co-op or versus matches.</summary>
public sealed class MatchRules(RuleSheets sheets)
{
    /// <summary>
    /// Pairs the command of a role's exclusive row with the command that the shared row behind it
    /// must carry.
    /// </summary>
    static readonly (Command Role, Command Support)[] Roles =
    [
        (Command.coop_airstrike_role, Command.coop_airstrike),
        (Command.coop_drone_role, Command.coop_drone),
        (Command.coop_garrison_role, Command.coop_fort),
    ];

    // Sheets may name these commands, but the game only logs a warning for them.
    static readonly string[] Unbuilt = ["versus_gunrunning_", "versus_landgrab_", "versus_recruit_"];

    /// <summary>
    /// False also when the sheets belong to no match, so such sheets would be held to the versus
    /// rules.
    /// </summary>
    bool IsCoop => sheets.Match is { isCoop: true };

    public static RuleSheets[] Sheets() =>
        [new(new MultiplayerMetadata { isCoop = true }), new(new MultiplayerMetadata { isCoop = false })];

    public IEnumerable<string> Faults(IReadOnlyList<GameSource> sources)
    {
        IEnumerable<string> faults =
        [
            .. sheets.ReadingFaults,
            .. new InitiativeRules(sheets, new WorldVariables(sources)).Faults(),
            .. new TreeRules(sheets).Faults(),
            .. IsCoop ? CoopFaults() : VersusFaults(),
        ];
        return faults.Select(fault => $"{(IsCoop ? "co-op" : "versus")} sheet: {fault}");
    }

    IEnumerable<string> CoopFaults()
    {
        foreach (var (command, support) in Roles)
        {
            string grants = Tech.InitiativeOfRole[command];
            // Above 0 means exclusive to a player and below 0 shared, so a row with 0 satisfies
            // neither this search nor the next one.
            var role = sheets.Initiatives.Find(row => row.custom_command == command && row.coop_player_exclusive > 0);
            // The shared row is looked for only once the role's row is found, because it must
            // require that row's ident. One single row has to meet all the conditions.
            if (role == null)
                yield return $"needs an exclusive row with {command}";
            else if (
                !sheets.Initiatives.Exists(row =>
                    (row.ident, row.custom_command) == (grants, support)
                    && row.coop_player_exclusive < 0
                    && row.required_initiatives_and.Contains(role.ident)
                )
            )
                yield return $"initiative {grants}: must be shared, carry {support} and lie behind {role.ident}";
        }
        if (
            !sheets.Initiatives.Exists(row =>
                row is { change_bool_to_true: EnableDisableBool.Type.coop_peace_negotiator, coop_player_exclusive: > 0 }
            )
        )
            yield return "needs an exclusive row that sets coop_peace_negotiator";
    }

    /// <summary>
    /// The commands come from the enum, so a new member starting with "versus_" needs a row at
    /// once, unless it begins with one of the prefixes in Unbuilt.
    /// </summary>
    IEnumerable<string> VersusFaults() =>
        from command in Enum.GetValues<Command>()
        where $"{command}".StartsWith("versus_") && !Unbuilt.Any($"{command}".StartsWith)
        where !sheets.Initiatives.Exists(row => row.custom_command == command)
        select $"has no row with {command}";
}
