/*
 * Finds the initiative that an event's pop-up should offer. InitiativeAdvisedBy looks the event up
 * in Advised, falls back on the protests' demands, and checks the candidates against the current
 * state of the initiatives.
 */
namespace vantor.game;

// The initiatives that the events' texts recommend; those for protests are in GameEvents.Demands.cs. An event's pop-up
// has a button that shows the first of them that has not been funded yet.
public partial class GameEvents
{
    /// <summary>
    /// Order matters: the button offers the earliest unfunded entry. With the first one applied, it
    /// offers "anti-corruption_2".
    /// </summary>
    static readonly string[] AgainstCorruption =
    [
        "anti-corruption_1",
        "anti-corruption_2",
        "anti-corruption_3",
        "anti-corruption_4",
    ];
    static readonly string[] Publicity =
    [
        "pr_and_media_team",
        "strategic_communications",
        "manage_expectations",
        "counter_rumour",
    ];

    /// <summary>
    /// Must stay below the two arrays, which would otherwise still be null when copied in here.
    /// </summary>
    static readonly Dictionary<string, string[]> Advised = new()
    {
        [nameof(explain_intel)] = ["district_representatives"],
        [nameof(corruption_intro)] = AgainstCorruption,
        [nameof(high_corruption_warning)] = AgainstCorruption,
        [nameof(corruption_due_to_no_procurement)] = ["procurement_team"],
        [nameof(pr_needed_tip_1)] = Publicity,
        [nameof(pr_needed_tip_2)] = Publicity,
        [nameof(soldier_resentment_warning)] = ["interpreters_&_guides"],
        [nameof(opium_discovered)] = ["opium_start"],
        [nameof(opium_no_remove)] = ["opium_start"],
        [nameof(opium_soldiers_no_remove)] = ["opium_start"],
        [nameof(opium_destroyed)] = ["opium_compensation"],
        [nameof(opium_destruction_anger)] = ["opium_compensation"],
        [nameof(dam_intro)] = ["dam_start"],
        [nameof(lip_intro)] = ["lip_start"],
    };

    /// <summary>
    /// Returns null if the event advises nothing, or if its initiatives are all applied. Idents
    /// that Find does not know fail the pattern and are skipped.
    /// </summary>
    protected override Tech? InitiativeAdvisedBy(string ident)
    {
        string[] advised =
            Advised.GetValueOrDefault(ident)
            ?? [.. Demands.Where(demand => demand.Protest == ident).Select(demand => demand.Initiative)];
        return advised.Select(techs.Find).FirstOrDefault(tech => tech is { is_applied: false });
    }
}
