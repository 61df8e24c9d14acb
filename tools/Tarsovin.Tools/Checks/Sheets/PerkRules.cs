/*
 * Checks perk rows for unknown names, for key and value lists that do not fit together, and for
 * perks that do nothing or can't be drawn. Faults runs NameFaults and UseFaults on each row.
 * UseFaults leaves the question of whether a perk does anything to HasEffect, and also compares
 * the row with the perks it blocks. Keys are checked against the types of the world's variables.
 */
using static Tarsovin.Tools.RuleSheets;

namespace Tarsovin.Tools;

/// <summary>Checks each perk's row.</summary>
sealed class PerkRules(RuleSheets sheets, WorldVariables variables)
{
    /// <summary>
    /// These perks pass HasEffect even if their columns are empty.
    /// </summary>
    static readonly int[] WithEffectInCode = [Perk.NoExhaustion, Perk.FreeRoads, Perk.CancelsRebelTactic];
    /// <summary>
    /// Accepted as requirements even if no perk carries them.
    /// </summary>
    static readonly string[] TagsFromCode = ["tanks", "experts", "cave_challenge"];

    public IEnumerable<string> Faults() =>
        RowFaults("perk", sheets.Perks, row => row.ident, row => [.. NameFaults(row), .. UseFaults(row)]);

    /// <summary>
    /// A required tag must come from another perk: a row that carries the tag itself can't meet its
    /// own requirement. Keys to add to or multiply must name numbers, those to switch must name
    /// bools.
    /// </summary>
    IEnumerable<string> NameFaults(Perk row) =>
        [
            .. Unknown("initiative", Initiatives(row), sheets.HasInitiative),
            .. Unknown("perk", row.perk_block, sheets.HasPerk),
            .. Unknown(
                "tag",
                row.challenge_tag_requirements,
                tag => TagsFromCode.Contains(tag) || sheets.Perks.Exists(it => it != row && it.tag.Contains(tag))
            ),
            .. UnknownPictures(row.tech_icon, row.tech_overlay, row.tech_corner),
            .. variables.FaultsOf([.. row.bool_enable, .. row.bool_disable], typeof(bool)),
            .. variables.FaultsOf([.. row.increment_key, .. row.multiply_key], typeof(float), typeof(int)),
        ];

    IEnumerable<string> UseFaults(Perk row)
    {
        if (row.ident < 0 || row.title == "" || row.description == "")
            yield return "needs an ident of 0 or more, a title and a description";
        // A disabled perk may have odds of 0, as it is not meant to be drawn.
        if (row.odds <= 0 && !row.disable)
            yield return "can never be drawn";
        if (
            row.increment_key.Length != row.increment_value.Length
            || row.multiply_key.Length != row.multiply_value.Length
        )
            yield return "needs one value for each key";
        // Zip stops at the shorter list, so lists of unequal length, reported just above, do not
        // throw here. The cast cuts off the fraction: 1.5 becomes 1 and is a fault, 2.0 stays 2
        // and passes.
        foreach (var (key, amount) in row.increment_key.Zip(row.increment_value))
            if (WorldVariables.TypeOf(key) == typeof(int) && amount != (int)amount)
                yield return $"adds a fraction to the whole number '{key}'";
        if (!HasEffect(row))
            yield return "changes nothing";

        // The perk_block of a perk only keeps the perk itself from being drawn after those that it names, so both must
        // name each other.
        foreach (var other in sheets.Perks.Where(other => row.perk_block.Contains($"{other.ident}")))
            if (!other.perk_block.Contains($"{row.ident}"))
                yield return $"blocks perk {other.ident}, which does not block it";
    }

    /// <summary>
    /// Serves both the check for unknown initiatives and HasEffect, where any entry counts as an
    /// effect.
    /// </summary>
    static string[] Initiatives(Perk row) =>
        [.. row.pre_evolve, .. row.force_enable_initiative, .. row.force_disable_initiative];

    /// <summary>
    /// Adding 0 or multiplying by 1 is no effect, so a perk with only increments of 0 and factors
    /// of 1 fails. Its tag and perk_block do not count either.
    /// </summary>
    static bool HasEffect(Perk row) =>
        WithEffectInCode.Contains(row.ident)
        || row.increment_value.Any(amount => amount != 0)
        || row.multiply_value.Any(factor => factor != 1)
        || row.enable_aa != default
        || row.priority_type != default
        || new Array[]
        {
            row.bool_enable,
            row.bool_disable,
            row.soldiers,
            row.give_attachments,
            row.tech_category,
            Initiatives(row),
        }.Any(list => list.Length > 0);
}
