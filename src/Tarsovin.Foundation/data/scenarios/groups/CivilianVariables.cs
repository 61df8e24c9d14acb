/*
 * Holds one scenario's non-combat settings as plain public fields, with no logic beyond naming the
 * file that stores them. Loading, saving, assigning initial values and sanitising are inherited
 * from ScenarioVariables, which asks GetFilename for the file. The attributes on a field carry its
 * editor title, initial value, suggested range and help text. They are metadata and do not run on
 * construction, so a new object holds 0 or false in nearly all fields until AssignInitialValues or
 * Load has been called. Because values reach the simulation by field name, a field must be renamed
 * on both sides together.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// A scenario's settings for reputation, support, economy, peace, corruption, security and experts. They are copied to
/// the fields of the same name in <c>WorldSimulation</c>.
/// </summary>
public class CivilianVariables : ScenarioVariables
{
    /// <summary>
    /// Existing scenario folders hold the group under this name, so a new name would leave their
    /// saved settings unread.
    /// </summary>
    public const string filename = "civilian.json";

    /// <summary>
    /// The section heading is attached to this field, so deleting or moving the field takes the
    /// heading with it. The row edits whole numbers although the field is a float.
    /// </summary>
    [SecondarySection("Reputation")]
    [Integer("Starting Reputation", 80, suggestedMin: 70, suggestedMax: 100)]
    [Description("Operation's Reputation at the start of the game.")]
    public float starting_authority;

    /// <summary>
    /// A delay in turns, so a higher value is kinder to the player: at 160, instability does no
    /// damage to Reputation until that many turns have passed.
    /// </summary>
    [Float("Lack of Stability", 160, suggestedMin: 0, suggestedMax: 1000)]
    [Description("Turns before lack of Stability starts to damage Reputation.")]
    public float delay_to_lack_stability;

    /// <summary>
    /// The direction is easy to misread: raising the value lowers the Reputation loss, and negative
    /// values make Corruption hurt more. Here -3.6 is given both as the hard minimum and as the
    /// start of the suggested range.
    /// </summary>
    [Float("Corruption", 0, min: -3.6f, suggestedMin: -3.6f, suggestedMax: 2)]
    [Description("Impact of Corruption on Reputation loss. <i>Higher value = decreased Reputation loss.</i>")]
    public float auth_loss_corruption_mod;

    /// <summary>
    /// A factor on the loss, so the initial 0 cancels it altogether. That 0 lies below the
    /// suggested 0.1 to 1.2, which shows that a suggested range is advice and not a limit.
    /// </summary>
    [Float("Insurgent Control", 0, suggestedMin: 0.1f, suggestedMax: 1.2f)]
    [Description("Multiply the Reputation lost due to Insurgent Zone Control.")]
    public float long_term_auth_loss_from_reb_control;

    /// <summary>
    /// The hard limits of -1000 and 1000 are far wider than the suggested -0.5 to 1.5, so code that
    /// reads the value cannot assume it is a small fraction.
    /// </summary>
    [SecondarySection("Support Level")]
    [Float("Support Level", 0, min: -1000, max: 1000, suggestedMin: -0.5f, suggestedMax: 1.5f)]
    [Description("Changes Neutral population into Supporters.")]
    public float gov_perception_max;

    /// <summary>
    /// Works on the same Neutral population as the support setting above, but moves it towards
    /// hostility, so the two should be balanced together.
    /// </summary>
    [Float("Hostility Level", 0, min: -1000, max: 1000, suggestedMin: 0, suggestedMax: 1)]
    [Description("Changes Neutral population into Hostile population.")]
    public float hostile_perception_max;

    [Float("Corruption Opinions", 1, suggestedMin: 0.75f, suggestedMax: 1.4f)]
    [Description("Increases impact of Corruption on overall Support Levels.")]
    public float corruption_impact_mod;

    [Boolean("Disable Concerns", false)]
    [Description("Disable Local Concerns.")]
    public bool no_zone_priorities;

    /// <summary>
    /// Adds concerns to the usual ones, so it has nothing to add to when no_zone_priorities has
    /// turned local concerns off.
    /// </summary>
    [Boolean("Additional Concerns", false)]
    [Description("Enable Roads and Security as local concerns. <i>Always enabled in Mega Brutal.</i>")]
    public bool extra_priorities;

    [Float("Local Concerns' Opinions", 1, suggestedMin: 0.2f, suggestedMax: 1)]
    [Description("Increases impact of local Concerns on local Support Levels.")]
    [Advanced]
    public float priority_difficulty_mod;

    [SecondarySection("Economic")]
    [Integer("Starting Funds", 28, suggestedMin: 20, suggestedMax: 40)]
    [Description("Operation's Funds at the start of the game.")]
    public float dollar_currency;

    /// <summary>
    /// The initial value is written twice, in the attribute and in the initialiser, and both must
    /// change together. Unlike the other fields here, this one already holds its initial value,
    /// 0.08, in a newly constructed object.
    /// </summary>
    [Float("Starting Budget", 0.08f, suggestedMin: 0, suggestedMax: 5)]
    [Description("Minimum income Operation receives per turn.")]
    public float base_pot_turn_increase = 0.08f;

    /// <summary>
    /// An upper amount that is scaled by Reputation, not a fixed income: the player gets only a
    /// share of the 0.42. The guaranteed part is base_pot_turn_increase.
    /// </summary>
    [Float("Reputation Income", 0.42f, suggestedMin: 0, suggestedMax: 5)]
    [Description("The player will receive a percentage of this value based on Reputation.")]
    public float max_authority_income;

    [Float("Stable Zones Income", 1, suggestedMin: 1, suggestedMax: 1.8f)]
    [Description("Changes income gained from Stable Zones.")]
    public float stability_tax_mod;

    [Boolean("Disable Inflation", false)]
    [Description("Inflation will be permanently set to 0.")]
    public bool disable_inflation;

    /// <summary>
    /// Affects only how fast Inflation grows, so it has no visible effect while disable_inflation
    /// holds Inflation at 0.
    /// </summary>
    [Float("Inflation Growth", 1, suggestedMin: 0.6f, suggestedMax: 1.3f)]
    [Description("Increase the rate Inflation is affected by Initiatives.")]
    public float inflation_multiplier;

    /// <summary>
    /// Zero means that there is no limit, not that all funds are excess. Code that compares funds
    /// with this value must therefore test for 0 first.
    /// </summary>
    [Float("Funds Excess Limit", 0, suggestedMin: 10, suggestedMax: 40)]
    [Description("Operation will lose funds over this amount. <i>0 = system disabled.</i>")]
    public float dollar_softcap;

    [Boolean("Deficit Funding", false)]
    [Description("Allows Operation to go into debt at the expense of Reputation.")]
    public bool allow_funds_overdraft;

    [Float("Unreliable Funding", 0, suggestedMin: 0, suggestedMax: 2.5f)]
    [Description("Makes income more inconsistent. <i>Higher value = Greater income variance. 0 = system disabled.</i>")]
    public float random_budget_variance;

    /// <summary>
    /// Counted in turns, with 0 as the off switch and not as a deadline on the first turn. A value
    /// of 500 stops income after 500 turns.
    /// </summary>
    [Integer("Budget Deadline", 0, suggestedMin: 500, suggestedMax: 800)]
    [Description("Stops income after specified number of turns. <i>0 = system disabled.</i>")]
    public int budget_deadline;

    /// <summary>
    /// Sets the length of the good period, not its size. With 200, the budget is 50% higher for 200
    /// turns and then falls to 25%, so a larger value postpones the fall.
    /// </summary>
    [Integer("Subprime Exposure", 0, suggestedMin: 200, suggestedMax: 700)]
    [Description(
        "Budget increased by 50% for specified number of turns, then reduced to 25%. <i>0 = system disabled.</i>"
    )]
    public int golden_age_turns;

    /// <summary>
    /// Takes precedence over the other settings of this section, which only tune negotiations that
    /// no longer take place when this is true.
    /// </summary>
    [SecondarySection("Peace")]
    [Boolean("Disable Peace Negotiations", false)]
    [Description("Disable Peace Progress and Negotiations.")]
    public bool disable_peace;

    [Float("Negotiation Effectiveness", 1, suggestedMin: 0.8f, suggestedMax: 1.2f)]
    [Description("Change negotiation speed.")]
    public float negotiation_modifier;

    [Float("Stable Zone Negotiation Impact", 1, suggestedMin: 0.9f, suggestedMax: 1.2f)]
    [Description("Increase impact of Stable Zones on negotiation speed.")]
    public float positive_negotiation_mult;

    /// <summary>Does not advance the peace talks, because they overwrite it before they use it.</summary>
    [Float("Starting Progress", 0, suggestedMin: 0, suggestedMax: 100)]
    [Description("Initial value of Peace negotiation progress.")]
    [Advanced]
    public float accelerate_negotiation_progress;

    [SecondarySection("Corruption")]
    [Boolean("Disable Corruption", false)]
    [Description("Disable Corruption and Corruption Risk.")]
    public bool disable_corruption;

    /// <summary>
    /// Despite its name, this is a starting level and not a fixed ceiling: it is the Corruption
    /// Risk towards which Corruption rises, and Initiatives can add to it later.
    /// </summary>
    [Float("Starting Corruption Risk", 0, suggestedMin: 0, suggestedMax: 0.5f)]
    [Description("Amount of Corruption Risk the Operation begins with.")]
    public float corruption_max;

    /// <summary>
    /// Changes the speed of the rise only. The level that Corruption rises to is the Corruption
    /// Risk, which begins at corruption_max.
    /// </summary>
    [Float("Growth", 1, suggestedMin: 0.5f, suggestedMax: 1.5f)]
    [Description("speed at which Corruption rises to Corruption Risk.")]
    public float corruption_growth_difficulty_mod;

    /// <summary>
    /// The initial 1.1 is already the top of the suggested range and adds a tenth: an Initiative
    /// worth 0.10 of risk counts as 0.11.
    /// </summary>
    [Float("Initiative Corruption Risk", 1.1f, suggestedMin: 0.9f, suggestedMax: 1.1f)]
    [Description("Multiplies Corruption Risk gained from all Initiatives.")]
    public float corruption_increase_mod;

    [Integer("Anti-Corruption Teams", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Number of Anti-Corruption Teams.")]
    public int num_anti_corrupt_team;

    /// <summary>
    /// Adjusts the teams counted by num_anti_corrupt_team, so it changes nothing while there are
    /// none. Zero is the unmodified effect, and negative values weaken the teams.
    /// </summary>
    [Float("Anti-Corruption Team Effectiveness", 0, suggestedMin: -0.5f, suggestedMax: 1)]
    [Description("Modifies Anti-Corruption teams effectiveness.")]
    [Advanced]
    public float corruption_reduction_perc;

    [Float("Charity Corruption Risk", 1, suggestedMin: 0.2f, suggestedMax: 1.2f)]
    [Description("Change Corruption Risk when charities complete Initiatives.")]
    [Advanced]
    public float ngo_charity_corruption_mod;

    [SecondarySection("Zones")]
    [Float("Security Bonus", 0, suggestedMin: -0.5f, suggestedMax: 0.5f)]
    [Description("Modify Security Level for all zones.")]
    public float global_security_level_bonus;

    [Float("Stable Zone Security Modifier", 0, suggestedMin: 0, suggestedMax: 0.8f)]
    [Description("Multiply Security Level when a Zone becomes Stable.")]
    public float zone_stability_security_bonus;

    [SecondarySection("Experts")]
    [Integer("Initiative Build Cost", 1, suggestedMin: 0, suggestedMax: 2)]
    [Description("Cost per Initiative that Experts roll out.")]
    public int expert_build_cost;

    [Float("Expert Travel Time Modifier", 0, suggestedMin: 0, suggestedMax: 1)]
    [Description("Modifies Soldier time travel through Zones adjacent to an Expert.")]
    public float expert_travel_boost;

    /// <summary>
    /// Counts zones beyond those that an Expert develops anyway, so 0 does not stop Experts from
    /// working.
    /// </summary>
    [Integer("Expert Additional Zones Affected", 0, suggestedMin: 0, suggestedMax: 6)]
    [Description("Number of additional Zones that Experts develop.")]
    public int expert_additional_zones;

    public override string GetFilename() => filename;
}
