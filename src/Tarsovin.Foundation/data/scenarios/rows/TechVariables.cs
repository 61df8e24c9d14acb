namespace com.vantorstudios.foundation;

/// <summary>
/// A row of an initiative sheet. Funding the initiative adds the value of most fields that end in "_change" to the
/// field of the world without that ending: "pr_mod_change" is added to "pr_mod".
/// </summary>
public partial class TechVariables : ScenarioVariables, IExcelCreatable
{
    [SecondarySection("Initiative Setup")]
    [String("Name", "", max: 35)]
    [FromSpreadsheet]
    public string name = "";

    [LongString("Description", "", max: 999, allowFormatters: true)]
    [FromSpreadsheet]
    public string flavour = "";

    [ImageUpload("Initiative Icon", ["resources/techicons"], "techicons/military_airstrikesNat", ImageFilters.Icons)]
    [FromSpreadsheet]
    public string tech_icon = "";

    [ImageUpload(
        "Initiative Overlay",
        ["resources/techoverlays"],
        "techoverlays/blank_40",
        ImageFilters.Overlays,
        allowUserUploaded: false
    )]
    [FromSpreadsheet]
    public string tech_overlay = "";

    [ImageUpload(
        "Initiative Corner Overlay",
        ["resources/techoverlays"],
        "techoverlays/blank_40",
        ImageFilters.Corners,
        allowUserUploaded: false
    )]
    [FromSpreadsheet]
    public string tech_corner = "";

    [Dropdown("Background Colour", typeof(HexBackground), "#FFFFFF")]
    [FromSpreadsheet]
    public HexBackground.Type hex_style;

    [Integer("Funds", 0, suggestedMin: -20, suggestedMax: 40)]
    [Description("Cost of funding this Initiative in $.")]
    [FromSpreadsheet]
    public float dollar_cost_to_do;

    [Integer("Reputation", 0, suggestedMin: -20, suggestedMax: 40)]
    [Description("Reputation cost to fund this Initiative. <i>0 = No Reputation cost.</i>")]
    [FromSpreadsheet]
    public float support_cost_to_do;

    [Boolean("Lock Initiative", false)]
    [Description("Lock this Initiative. <i>Cannot be unlocked or funded if this is enabled.</i>")]
    [FromSpreadsheet]
    public bool padlock;

    [Boolean("Pre-funded Initiative", false)]
    [Description("Start game with Initiative already funded.")]
    [FromSpreadsheet]
    public bool preevolve;

    [SecondarySection("Civilian")]
    [Float("Support Level", 0, suggestedMin: -5, suggestedMax: 10)]
    [Description("Changes Neutral population into Supporters.")]
    [FromSpreadsheet]
    public float global_gov_perception_max;

    [Float("Hostility Level", 0, suggestedMin: -5, suggestedMax: 10)]
    [Description(
        "Changes rate at which Neutral population are converted into Hostile Supporters when this Initiative is funded."
    )]
    [FromSpreadsheet]
    public float global_hostile_perception_max;

    [Integer("Zone Initiative Rollout", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Change number of Initiatives being rolled out in all Zones.")]
    [FromSpreadsheet]
    public int max_generic_builder_change;

    [Integer("Urban Initiative Rollout", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Change number of Initiatives being rolled out in Urban Zones.")]
    [FromSpreadsheet]
    public int max_urban_builder_change;

    [Integer("Rural Initiative Rollout", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Change number of Initiatives being rolled out in Rural Zones.")]
    [FromSpreadsheet]
    public int max_rural_builder_change;

    [Integer("Remote Initiative Rollout", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Change number of Initiatives being rolled out in Remote Zones.")]
    [FromSpreadsheet]
    public int max_remote_builder_change;

    [Float("Local Support Modifier", 0, suggestedMin: -0.5f, suggestedMax: 1)]
    [Description("Modifies local Support Level in all Zones.")]
    [FromSpreadsheet]
    public float pr_mod_change;

    [SecondarySection("Economic")]
    [Float("Inflation Multiplier", 0, suggestedMin: -0.5f, suggestedMax: 2)]
    [Description("Permanently increase the amount of inflation from Initiatives.")]
    [FromSpreadsheet, Advanced]
    public float inflation_multiplier_change;

    [Float("Inflation Change Percentage", 0, suggestedMin: -0.99f, suggestedMax: 1)]
    [Description("Makes a one-time adjustment to total Inflation by a percentage.")]
    [FromSpreadsheet]
    public float inflation_change_perc;

    [Float("Inflation Gain", 1, suggestedMin: -0.5f, suggestedMax: 0.8f)]
    [Description("How much Inflation increases.")]
    [FromSpreadsheet]
    public float inflation_modifier = 1;

    [Float("Inflation Cost Sensitivity", 1, suggestedMin: 0, suggestedMax: 5)]
    [Description("How sensitive the cost of this Initiative is to Inflation. <i>Higher value = higher prices.</i>")]
    [FromSpreadsheet]
    public float inflation_sensitivity = 1;

    [Float("Military Initiative Cost Multiplier", 0, suggestedMin: -0.05f, suggestedMax: 1)]
    [Description("Increase the cost of Military Initiatives by a percentage.")]
    [FromSpreadsheet, Advanced]
    public float military_tech_time_discount_change;

    [Float("Civilian Initiative Cost Multiplier", 0, suggestedMin: -0.05f, suggestedMax: 1)]
    [Description("Increase the cost of Civilian Initiatives by a percentage.")]
    [FromSpreadsheet, Advanced]
    public float civilian_tech_time_discount_change;

    [SecondarySection("Corruption")]
    [Float("Corruption Risk Gain", 0, suggestedMin: 0, suggestedMax: 1)]
    [Description("Amount of Corruption Risk gained.")]
    [FromSpreadsheet]
    public float base_corruption_change;

    [Float("Corruption From Initiatives", 0, suggestedMin: -1, suggestedMax: 1)]
    [Description("Increase the amount of Corruption caused by Initiatives.")]
    [FromSpreadsheet]
    public float corruption_increase_mod_change;

    [Float("Global Corruption Increase", 0, suggestedMin: -0.9f, suggestedMax: 1)]
    [Description("Increase total Corruption by a percentage.")]
    [FromSpreadsheet]
    public float corruption_change_perc;

    [Integer("Anti-Corruption Teams", 0, suggestedMin: -1, suggestedMax: 4)]
    [Description("How many Anti-Corruption Teams will be added.")]
    [FromSpreadsheet]
    public int num_anti_corrupt_team_change;

    [Float("Anti-Corruption Team Effectiveness", 0, suggestedMin: -0.5f, suggestedMax: 1)]
    [Description("Modifies Anti-Corruption teams effectiveness.")]
    [FromSpreadsheet]
    public float corruption_reduction_perc_change;

    [SecondarySection("Military")]
    [Boolean("Deploy Coalition Soldier", false)]
    [Description("Train a Coalition Soldier.")]
    [FromSpreadsheet]
    public int int_manpower_change;

    [Boolean("Deploy National Soldier", false)]
    [Description("Train a National Soldier.")]
    [FromSpreadsheet]
    public int nat_manpower_change;

    [Integer("Coalition Soldier Training Time", 0, suggestedMin: -100, suggestedMax: 100)]
    [Description("Increase the training time of Coalition Soldiers.")]
    [FromSpreadsheet]
    public int int_soldier_training_change;

    [Integer("National Soldier Training Time", 0, suggestedMin: -100, suggestedMax: 100)]
    [Description("Increase the training time of National Soldiers.")]
    [FromSpreadsheet]
    public int nat_soldier_training_change;

    [Float("National Soldier Strength Multiplier", 0, suggestedMin: 0.01f, suggestedMax: 10)]
    [Description("Multiply strength of National Soldiers.")]
    [FromSpreadsheet]
    public float nat_soldier_strength_mult_change;

    [Float("Soldier Support Level", 0, suggestedMin: -1, suggestedMax: 10)]
    [Description("Change impact Soldiers have on Local Support Level.")]
    [FromSpreadsheet]
    public float soldier_n2g_sup_perception_change;

    [Float("Soldier Hostility Support Level", 0, suggestedMin: -1, suggestedMax: 10)]
    [Description("Change impact Soldiers have on Local Hostility Level.")]
    [FromSpreadsheet]
    public float soldier_n2r_sup_perception_change;

    [Float("Airstrike Strength", 0, suggestedMin: -1, suggestedMax: 10)]
    [Description("Increase strength of Airstrikes <i>(and chance of collateral damage).</i>")]
    [FromSpreadsheet]
    public float airstrike_strength_change;

    [Float("Airstrike Accuracy", 0, suggestedMin: -1, suggestedMax: 10)]
    [Description("Increase accuracy of airstrikes.")]
    [FromSpreadsheet]
    public float airstrike_accuracy_change;

    [SecondarySection("Additional Modifiers")]
    [Dropdown("Enable Gameplay Mechanic", typeof(EnableDisableBool))]
    [Description("Enable the specified gameplay mechanic.")]
    [FromSpreadsheet]
    public EnableDisableBool.Type change_bool_to_true;

    [Dropdown("Disable Gameplay Mechanic", typeof(EnableDisableBool))]
    [Description("Disable the specified gameplay mechanic.")]
    [FromSpreadsheet]
    public EnableDisableBool.Type change_bool_to_false;

    [Dropdown("Custom Component", typeof(CustomCommand))]
    [Description("When this is initiative is funded, run the specified Custom Component.")]
    [FromSpreadsheet]
    public CustomCommandType custom_command;

    [SecondarySection("Initiative Abilities")]
    [Dropdown("Enable Ability", typeof(ActiveAbility))]
    [Description("Enable the specified ability.")]
    [FromSpreadsheet]
    public AbilityType enable_aa;

    /// <summary>The ability to which <see cref="aa_cooldown_modifier_change"/> applies.</summary>
    [Dropdown("Choose Ability for Cooldown Modifier", typeof(ActiveAbility))]
    [FromSpreadsheet]
    public AbilityType aa_ident;

    [Float("Ability Cooldown Modifier", 0, suggestedMin: -0.9f, suggestedMax: 4)]
    [Description("Increases cooldown for the selected Ability.")]
    [FromSpreadsheet]
    public float aa_cooldown_modifier_change = 1;

    [Dropdown("Attachment", typeof(Attachment))]
    [Description("The specified attachment is given when the Initiative is funded.")]
    [FromSpreadsheet]
    public AttachmentType give_attachments;

    /// <summary>Raises the Support Level that players see, but wins no supporters.</summary>
    [FromSpreadsheet]
    public float visual_pro_gov;

    /// <summary>Some events count the initiatives of the groups "services" and "development".</summary>
    [SecondarySection("Initiative Unlock Criteria")]
    [FromSpreadsheet]
    public string init_group_1 = "";

    [FromSpreadsheet]
    public ZoneActionPriorityType priority_type;

    [FromSpreadsheet]
    public Category category;

    /// <summary>
    /// A "perktech" initiative is free, but requires Reputation. A "perktechrand" one is never offered.
    /// </summary>
    [FromSpreadsheet]
    public string sub_classification = "";

    public Color color = Color.Rgb(100, 149, 237);

    [FromSpreadsheet]
    public string event_progress_title = "";

    [FromSpreadsheet]
    public string event_progress_text = "";

    /// <summary>Affects nothing.</summary>
    [FromSpreadsheet]
    public float visual_rebel_support;

    [FromSpreadsheet]
    public float build_point_remote_support_change;

    [FromSpreadsheet]
    public float build_point_rural_support_change;

    [FromSpreadsheet]
    public float build_point_urban_support_change;

    /// <summary>For how many turns the region's stability is frozen.</summary>
    [FromSpreadsheet]
    public int stability_clampdown_change;

    [FromSpreadsheet]
    public float build_points_change;

    /// <summary>A further price in Reputation, as a fraction of what the player has.</summary>
    [FromSpreadsheet]
    public float authority_perc_cost_to_do;

    /// <summary>
    /// In campaigns, challenges and matches, "enable" and "exclusive_enable" add the initiative, and "disable" and
    /// "exclusive_disable" remove it, whatever <see cref="level"/> says. In other games, both exclusive values remove
    /// it.
    /// </summary>
    [FromSpreadsheet]
    public string campaign_force = "";

    /// <summary>Removes the initiative, unless <see cref="campaign_force"/> or a perk adds it.</summary>
    [FromSpreadsheet]
    public bool force_hide;

    /// <summary>Affects nothing.</summary>
    [FromSpreadsheet]
    public float tech_income_change;

    [FromSpreadsheet]
    public float civilian_tech_time_discount_num_change;

    [FromSpreadsheet]
    public float rural_civilian_terrain_mod_change;

    [FromSpreadsheet]
    public float urban_civilian_terrain_mod_change;

    [FromSpreadsheet]
    public float remote_civilian_terrain_mod_change;

    /// <summary>Its weight when an event or a decision grants a random initiative.</summary>
    [FromSpreadsheet]
    public float mutation_chance = 1;

    // The fields from here to num_tech_choice_change affect nothing.
    [FromSpreadsheet]
    public float mountain_army_combat_mod_change;

    [FromSpreadsheet]
    public float desert_army_combat_mod_change;

    [FromSpreadsheet]
    public float urban_army_combat_mod_change;

    [FromSpreadsheet]
    public float soldier_unit_strength_mult_change;

    [FromSpreadsheet]
    public float mountain_soldier_combat_mod_change;

    [FromSpreadsheet]
    public float desert_soldier_combat_mod_change;

    [FromSpreadsheet]
    public float urban_soldier_combat_mod_change;

    [FromSpreadsheet]
    public float soldier_suppression_mult_change;

    [FromSpreadsheet]
    public float soldier_search_mod_change;

    [FromSpreadsheet]
    public float soldier_collateral_mult_change;

    [FromSpreadsheet]
    public float tech_cost_mod_change;

    [FromSpreadsheet]
    public float decision_probability = 1;

    [FromSpreadsheet]
    public bool builder_override_tech_requirements;

    [FromSpreadsheet]
    public int num_tech_choice_change;

    [FromSpreadsheet]
    public float civilian_mutation_change;

    [FromSpreadsheet]
    public float negotiation_modifier_change;

    /// <summary>
    /// The first three prerequisites of each kind: all of the andChoice initiatives are needed, and at least one of the
    /// orChoice ones. When a scenario is saved, these replace <see cref="required_initiatives_and"/> and
    /// <see cref="required_initiatives_or"/>.
    /// </summary>
    public string andChoice1 = "";

    public string andChoice2 = "";

    public string andChoice3 = "";

    public string orChoice1 = "";

    public string orChoice2 = "";

    public string orChoice3 = "";

    [FromSpreadsheet]
    public string ident = "";

    /// <summary>The index of its cell in the grid of its tab.</summary>
    [FromSpreadsheet]
    public int grid_location;

    [FromSpreadsheet]
    public bool disabled;

    [FromSpreadsheet]
    public Tab tab_classification;

    /// <summary>The number of a perk that it unlocks.</summary>
    [FromSpreadsheet]
    public string unlock_perk = "";

    /// <summary>The number of a perk that it unlocks for the opponent in a versus match.</summary>
    [FromSpreadsheet]
    public string unlock_perk_remote = "";

    [FromSpreadsheet]
    public string[] required_initiatives_and = [];

    [FromSpreadsheet]
    public string[] required_initiatives_or = [];

    /// <summary>
    /// The idents of the governors that can use it; empty for all. "!" before an ident excludes that governor. A list
    /// with several exclusions must also contain "all".
    /// </summary>
    [FromSpreadsheet]
    public string[] partner = [];

    /// <summary>The maps on which it is available, in the same form as <see cref="partner"/>.</summary>
    [FromSpreadsheet]
    public string[] level = [];

    /// <summary>Affects nothing.</summary>
    [FromSpreadsheet]
    public SpecialOutcome.Type[] special_outcomes = [];

    /// <summary>One entry with the loaded row and its prerequisites; empty if it has none.</summary>
    public List<(TechVariables tech, string[] allOf, string[] anyOf)> required_techs = [];
}
