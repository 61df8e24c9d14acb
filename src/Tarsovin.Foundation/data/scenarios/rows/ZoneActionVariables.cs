/*
 * Holds the texts, rollout conditions, effects and insurgent risks of one action as plain public
 * fields. CSVContainer.Load matches a [FromSpreadsheet] field to the column of the same name, so
 * renaming a field cuts it off from its column, and LoadField refuses one that is not public or is
 * readonly. If a column is missing, the field keeps its initializer, or zero, false or null
 * without one; the defaults inside the attributes do not initialize it. PostCSVLoad sets
 * max_build_points and the two [ToSpreadsheet] arrays afterwards.
 */
namespace com.vantorstudios.foundation;

/// <summary>A row of an actions sheet: a project that is built in the zones after its initiative was funded.</summary>
public partial class ZoneActionVariables : IExcelCreatable
{
    /// <summary>
    /// LoadField does not check the max of 25, so a longer text in a cell does not add an error.
    /// </summary>
    [SecondarySection("Overview")]
    [String("Name", "", max: 25, allowFormatters: true)]
    [Description("The name that appears over a Zone when the Initiative rolls out.")]
    [FromSpreadsheet]
    public string short_name = "";

    [String("Completed Name", "{name} Completed", max: 35, allowFormatters: true)]
    [Description("This will appear on the Zone Overview screen in-game.")]
    [FromSpreadsheet]
    public string name = "";

    /// <summary>
    /// LoadField stores what GetValue returns and does not replace {name} or {zone} itself.
    /// </summary>
    [String("News Headline: Success", "{name} built in {zone}", max: 50, allowFormatters: true)]
    [Description("The news headline that appears when the Initiative rolls out.")]
    [FromSpreadsheet]
    public string news_title_success = "";

    [String("News Headline: Destroyed", "{name} destroyed in {zone}", max: 50, allowFormatters: true)]
    [Description("The news headline that appears when the Zone Action is destroyed by Insurgents.")]
    [FromSpreadsheet]
    public string news_title_destroyed = "";

    /// <summary>
    /// PostCSVLoad divides this by minimum_time_to_do to get max_build_points: a cost of 12 with
    /// the initial 3 turns gives 4 per turn. Changing either field later does not update that
    /// result.
    /// </summary>
    [Float("Rollout Time", 10, suggestedMin: 4, suggestedMax: 30)]
    [Description("Modify how long this Initiative takes to rollout in a Zone.")]
    [FromSpreadsheet]
    public float cost_to_build;

    [Dropdown("Concern Type", typeof(sources.ZoneActionPriority))]
    [Description("Set the Concern type this Initiative fulfils.")]
    [FromSpreadsheet]
    public TechVariables.ZoneActionPriorityType priority_type;

    [SecondarySection("Rollout Requirements")]
    [Boolean("Enable Local Intel Requirement", true)]
    [Description("Require a Zone to have Full Intel for this Initiative to be rolled out.")]
    [FromSpreadsheet]
    public bool local_intel_req;

    [Float("Government Restricted Rollout", 0, suggestedMin: 0, suggestedMax: 20)]
    [Description("Set the minimum amount of government influence required for this Intiative to rollout in a Zone.")]
    [FromSpreadsheet]
    public float min_gov_reach_req;

    /// <summary>
    /// The sign matters, as the suggested range runs from -1 to 3. LoadField does not clamp to that
    /// range, so a parsed value of 5 is stored as 5.
    /// </summary>
    [SecondarySection("Rollout Actions")]
    [Float("Local Support level", 0.65f, suggestedMin: -1, suggestedMax: 3)]
    [Description("Changes Neutral population into Supporters in a Zone.")]
    [FromSpreadsheet]
    public float local_gov_perception_change;

    [Float("Local Hostility Support Level", -1.8f, suggestedMin: -3, suggestedMax: 3)]
    [Description("Changes Neutral population into Hostile population in a Zone.")]
    [FromSpreadsheet]
    public float local_hostile_perception_gov_change;

    /// <summary>
    /// The suggested range, -0.1 to 0.25, is much narrower than that of
    /// local_gov_perception_change. A value of 0.65, the attribute's default there, is already
    /// outside the range here.
    /// </summary>
    [Float("Support Level", 0, suggestedMin: -0.1f, suggestedMax: 0.25f)]
    [Description("Changes Neutral population into Supporters.")]
    [FromSpreadsheet]
    public float local_global_gov_perception_max_change;

    [Float("Hostility Level", 0, suggestedMin: -0.25f, suggestedMax: 0.1f)]
    [Description("Changes Neutral population into Hostile population.")]
    [FromSpreadsheet]
    public float local_global_hostile_perception_max_change;

    [Float("Local Intel Speed", 0, suggestedMin: 0, suggestedMax: 1)]
    [Description("Change the speed of Intel gathering in a Zone.")]
    [FromSpreadsheet]
    public float local_new_intel_rating_change;

    [Float("Regional Intel Speed", 0, suggestedMin: 0, suggestedMax: 5)]
    [Description("Change the speed of Intel gathering across all Zones.")]
    [FromSpreadsheet]
    public float local_new_intel_bonus_change;

    [Float("Rollout Time Bonus", 0, suggestedMin: 0, suggestedMax: 1)]
    [Description("Change how long Initiatives take to rollout in a Zone.")]
    [FromSpreadsheet]
    public float local_build_point_bonus_change;

    [Float("Upgrade Roads", 0, suggestedMin: 0, suggestedMax: 1)]
    [Description("Upgrade Road level in a Zone.")]
    [FromSpreadsheet]
    public float local_road_network_change;

    [Float("Security Level", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Adjust Security Level in a Zone.")]
    [FromSpreadsheet]
    public float police_mod_on_security_change;

    [SecondarySection("Insurgent")]
    [Integer("Kill Insurgents", 0, suggestedMin: 0, suggestedMax: 20)]
    [Description("When this Initiative is destroyed, the specified number of Insurgents will be killed.")]
    [FromSpreadsheet]
    public int local_rebel_kill_on_destroy_count;

    [Float("Destruction Chance", 0.005f, suggestedMin: 0.025f, suggestedMax: 0.2f)]
    [Description("The chance that Insurgents will choose this Initiative for destruction.")]
    [FromSpreadsheet]
    public float destroy_chance;

    /// <summary>
    /// Starts at 1, the lowest suggested value. A cell that TryParse rejects leaves that 1 in place
    /// and adds nothing to the errors that Load returns.
    /// </summary>
    [Integer("Rollout Focus", 1, suggestedMin: 1, suggestedMax: 100)]
    [Description("The chance this Initiative will be rolled out in a Zone that is far away from government control.")]
    [FromSpreadsheet]
    public int gov_reach_rand_spread = 1;

    /// <summary>
    /// How many more zones can complete it. A completion lowers this by 1, and a destruction raises it by 1.
    /// </summary>
    [Integer("Rollout Amount", 99, max: int.MaxValue, suggestedMin: 1, suggestedMax: 40)]
    [Description("Number of times this initiative can be rolled out across the region. <i>99 = no limit.</i>")]
    [FromSpreadsheet]
    public int max_fire_cap = int.MaxValue;

    /// <summary>The progress per turn that would complete it in the minimum time. No rule reads this.</summary>
    public float max_build_points;

    /// <summary>
    /// Load does not compare rows with each other or test for an empty text, so a repeated or empty
    /// ident adds nothing to its errors.
    /// </summary>
    [FromSpreadsheet]
    public string ident = "";

    /// <summary>How many builders of the type Simple can work on its action family at the same time.</summary>
    [FromSpreadsheet]
    public int number_of_simple_builders = 1;

    /// <summary>How much it reduces a zone's concern.</summary>
    [FromSpreadsheet]
    public float priority_amount = 1;

    /// <summary>
    /// Load fills a disabled row like any other and does not act on this flag, so a caller that
    /// wants to leave the row out has to test it.
    /// </summary>
    [FromSpreadsheet]
    public bool disabled;

    /// <summary>
    /// Load does not check that a tech with this name exists, so a misspelled name is kept without
    /// an error.
    /// </summary>
    [FromSpreadsheet]
    public string parent_tech = "";

    /// <summary>A zone builds only one action of each action family.</summary>
    [FromSpreadsheet]
    public string action_family = "";

    /// <summary>
    /// In the whole region, each type of builder except Simple works on one action of a build family at a time.
    /// </summary>
    [FromSpreadsheet]
    public string build_family = "";

    /// <summary>The type of zone that is preferred, "urban" or "rural"; empty for none.</summary>
    [FromSpreadsheet]
    public string priority_target = "";

    [FromSpreadsheet]
    public string tech_icon = "";

    [FromSpreadsheet]
    public float local_hostile_supporter_req;

    [FromSpreadsheet]
    public float local_neutral_supporter_req;

    // No rule reads the fields from here to local_forest_req.
    [FromSpreadsheet]
    public Requirement local_urban_req;

    /// <summary>
    /// Cells of type Requirement are read by the container's TryParse and not by LoadEnum. A cell
    /// that TryParse rejects therefore leaves the field as it was, and adds no error as an unknown
    /// member of another enum would.
    /// </summary>
    [FromSpreadsheet]
    public Requirement local_city_req;

    [FromSpreadsheet]
    public Requirement local_farm_req;

    [FromSpreadsheet]
    public Requirement local_mountain_req;

    [FromSpreadsheet]
    public Requirement local_desert_req;

    [FromSpreadsheet]
    public Requirement local_grassland_req;

    [FromSpreadsheet]
    public Requirement local_forest_req;

    /// <summary>
    /// A copy made by the copy constructor refers to the same array. To change the list of one
    /// copy, assign a new array; writing to an element would change it for both.
    /// </summary>
    [FromSpreadsheet]
    public string[] actions_required = [];

    [FromSpreadsheet]
    public string[] techs_required = [];

    [FromSpreadsheet]
    public string[] actions_prohibited = [];

    /// <summary>Turns.</summary>
    [FromSpreadsheet]
    public int minimum_time_to_do = 3;

    /// <summary>
    /// Read as plain strings, so a misspelled terrain is kept and reported nowhere in the load. An
    /// unknown CoreZoneType, by contrast, is logged and dropped.
    /// </summary>
    [FromSpreadsheet]
    public string[] base_terrain_have_either = [];

    [FromSpreadsheet]
    public string[] base_terrain_have_not = [];

    [FromSpreadsheet]
    public string[] terrain_detail_have_all = [];

    [FromSpreadsheet]
    public string[] terrain_detail_have_not = [];

    /// <summary>
    /// PostCSVLoad fills this through ParseCoreZoneCategory, so three entries of which one is
    /// misspelled give two kinds. With [FromSpreadsheet] it would go through ParseMembers, which
    /// throws a FormatException for the misspelled entry.
    /// </summary>
    [ToSpreadsheet]
    public CoreZoneType[] core_zone_have_either = [];

    /// <summary>
    /// Unknown entries are dropped here too, so the list can be shorter than its cell, or empty.
    /// The warning in the log is the only sign of that, as Load returns no error for it.
    /// </summary>
    [ToSpreadsheet]
    public CoreZoneType[] core_zone_have_not = [];

    [FromSpreadsheet]
    public string[] connection_have_either = [];

    [FromSpreadsheet]
    public string[] connection_have_not = [];

    [FromSpreadsheet]
    public string[] tag_have_all = [];

    [FromSpreadsheet]
    public string[] tag_have_not = [];

    /// <summary>
    /// Stays 0 if the sheet has no such column or TryParse rejects the cell, so a 0 does not show
    /// which of these happened.
    /// </summary>
    [FromSpreadsheet]
    public float local_global_urban_civilian_terrain_mod_change;

    [FromSpreadsheet]
    public float local_global_rural_civilian_terrain_mod_change;
}
