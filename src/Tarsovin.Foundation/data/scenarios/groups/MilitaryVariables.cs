/*
 * Holds the part of a scenario that is stored as military.json, with one public field for each
 * setting and attributes that give its label, initial value and suggested range. The base class
 * does the work: on loading it assigns the initial values, overwrites them from the JSON and then
 * sanitises the result, so a setting missing from the JSON keeps its initial value. A new object
 * that has not been through those steps holds only 0 and false, even where the attribute says
 * otherwise. The field names tie the class to WorldSimulation, so a field without CustomLoader
 * must be renamed in both places.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// A scenario's settings for soldiers, garrisons, air support and tanks. Those without a <see
/// cref="CustomLoaderAttribute"/> are copied to the fields of the same name in <c>WorldSimulation</c>.
/// </summary>
public class MilitaryVariables : ScenarioVariables
{
    /// <summary>
    /// Save and Load use the name as it stands, while LoadOfficial drops the extension and looks
    /// for a resource called military in the scenario's folder. If the name changes, Load no longer
    /// finds the file in existing scenario folders and returns an error.
    /// </summary>
    public const string filename = "military.json";

    /// <summary>
    /// The section heading is an attribute of this field alone, and the fields after it carry none
    /// until the garrisons begin. If another field becomes the first of the group, the heading has
    /// to move with it.
    /// </summary>
    [SecondarySection("Soldiers")]
    [Float("Soldier Strength Multiplier", 1, suggestedMin: 1, suggestedMax: 1.5f)]
    [Description("Increases the strength of all Soldiers.")]
    public float soldier_strength_mod;

    /// <summary>
    /// The prefixes int_ and coalition_ both mark settings for Coalition Soldiers, and nat_ those
    /// for National Soldiers. The initial multipliers are 20 and 4, a ratio of five to one until a
    /// scenario changes either.
    /// </summary>
    [Float("Coalition Soldier Strength", 20, suggestedMin: 5, suggestedMax: 40)]
    [Description("Multiply strength of Coalition Soldiers.")]
    public float int_soldier_strength_mult;

    [Float("National Soldier Strength Multiplier", 4, suggestedMin: 0.1f, suggestedMax: 10)]
    [Description("Multiply strength of National Soldiers.")]
    public float nat_soldier_strength_mult;

    /// <summary>
    /// The suggested range runs from -0.05 to 0.2, so this is a signed adjustment and not a factor:
    /// 0 is neutral, and a negative value eases the penalty.
    /// </summary>
    [Float("Multiple Soldier Training Penalty", 0, suggestedMin: -0.05f, suggestedMax: 0.2f)]
    [Description(
        "Increases penalty to Unit training speed when 3 or more Units are trained simultaneously. This value stacks per unit training."
    )]
    [Advanced]
    public float mult_training_penalty_mod;

    /// <summary>
    /// True removes a rule, so the initial false leaves the longer training in force.
    /// </summary>
    [Boolean("Disable National Soldier Training Penalty", false)]
    [Description("Stops National Soldiers taking longer to train if no Coalition Soldiers are present in the Region.")]
    public bool unit_int_to_nat;

    [Integer("Coalition Soldier Training", 5, suggestedMin: 1, suggestedMax: 20)]
    [Description("Turns to train a Coalition Soldier.")]
    public int int_soldier_train_time;

    /// <summary>
    /// At the initial values this is 18 times the training time of a Coalition Soldier, 90 turns
    /// against 5.
    /// </summary>
    [Integer("National Soldier Training", 90, suggestedMin: 1, suggestedMax: 100)]
    [Description("Turns to train a National Soldier.")]
    public int nat_soldier_train_time;

    [Integer("National Soldier - Restless Militia", 150, suggestedMin: 20, suggestedMax: 250)]
    [Description("Turns until a National Soldier restless decision. <i>(Warlord only).</i>")]
    public int warlord_deployment_time;

    /// <summary>
    /// Several later settings bear on this time or on what follows it:
    /// coalition_win_deployment_bonus, no_int_withdraw, coalition_no_extend and
    /// extend_int_with_money. Each is stored on its own, and nothing in this class rejects or
    /// reconciles a combination that contradicts itself.
    /// </summary>
    [Integer("Coalition Soldier Deployment Time", 210, suggestedMin: 50, suggestedMax: 500)]
    [Description("Turns until a Coalition Soldier withdraw decision.")]
    public int coalition_deployment_time;

    [Float("Coalition Soldier Extension Cost", 1, suggestedMin: 0, suggestedMax: 10)]
    [Description("Modify Reputation required to extend a Coalition Soldiers tour.")]
    public float int_withdraw_cost_mod;

    [Float("Coalition Soldier to National Soldier Support", 1, suggestedMin: 0.1f, suggestedMax: 10)]
    [Description("The strength of Support Coalition Soldiers provide to National Soldiers.")]
    public float int_soldier_support_nat_mod;

    [Boolean("Scouts", false)]
    [Description("Soldiers scout intel in neighbouring zones.")]
    public bool soldier_intel_on_neighbours;

    [Boolean("Sniper Support", false)]
    [Description("Fleeing insurgents take 1 casualty for every soldier and garrison assisting in the fight.")]
    public bool rebel_flee_kill;

    [Boolean("Coordinated Fireteams", false)]
    [Description("Soldiers can support while fighting.")]
    public bool soldiers_support_while_fighting;

    [Boolean("Amphibious Transport", false)]
    [Description("Soldiers able to move across rivers.")]
    public bool soldiers_traverse_water;

    /// <summary>
    /// Independent of soldiers_traverse_water: a scenario can let soldiers support across a river
    /// that they cannot cross, or the reverse.
    /// </summary>
    [Boolean("Amphibious Support", false)]
    [Description("Soldiers can support across rivers.")]
    public bool soldiers_support_over_water;

    [Boolean("War Censorship", false)]
    [Description("No additional reputation loss when insurgents retake zones.")]
    public bool disable_rebel_retake_authloss;

    [Boolean("Nationalist Government", false)]
    [Description("Coalition soldiers unable to move into or through stable zones.")]
    public bool coalition_prevent_move_gov_control;

    /// <summary>
    /// If coalition_prevent_move_gov_control is true as well, both stable and insurgent zones are
    /// closed to Coalition Soldiers, which leaves them only the zones in neither state.
    /// </summary>
    [Boolean("Defensive Mandate", false)]
    [Description("Coalition soldiers unable to move into or through insurgent controlled zones.")]
    public bool coalition_prevent_move_rebel_control;

    [Boolean("Committed Coalition", false)]
    [Description("Coalition soldiers never withdraw.")]
    public bool no_int_withdraw;

    [Boolean("Extended Deployment", false)]
    [Description("Coalition soldier deployment time increased significantly, but cannot be extended.")]
    public bool coalition_no_extend;

    [Boolean("Private Military Contractors", false)]
    [Description("Coalition unit deployment time is extended with funds instead of reputation.")]
    public bool extend_int_with_money;

    /// <summary>
    /// Added to the turns that remain: with a bonus of 10, a soldier with 30 turns left has 40
    /// after a won battle.
    /// </summary>
    [Integer("Morale Boost", 0, suggestedMin: 0, suggestedMax: 20)]
    [Description(
        "After winning battles, add this to the number of turns until a Coalition Soldier withdraw decision. <i>0 = system disabled.</i>"
    )]
    public int coalition_win_deployment_bonus;

    [Boolean("On The Job Training", false)]
    [Description("Coalition soldiers leave a national unit when they are withdrawn.")]
    public bool int_to_nat_on_withdraw;

    /// <summary>
    /// False does not guarantee quick deployment, because the two difficulties named in the
    /// description turn the slow one on by themselves.
    /// </summary>
    [Boolean("Slow Deployment", false)]
    [Description("Units walk from the HQ when deployed. <i>Always enabled in Brutal and Mega Brutal.</i>")]
    public bool unit_slow_deploy;

    [Float("Soldier Travel Time", 1, suggestedMin: 0.1f, suggestedMax: 1.6f)]
    [Description("Multiplies travel time of Soldiers.")]
    public float unit_move_multiplier;

    /// <summary>
    /// Added to the travel time, whereas unit_move_multiplier scales it, so it weighs more on short
    /// journeys: adding 2 doubles a time of 2 but lengthens one of 10 by a fifth. A negative value
    /// shortens travel.
    /// </summary>
    [Integer("Soldier Speed Penalty", 0, suggestedMin: -2, suggestedMax: 10)]
    [Description("Add to the travel time of Soldiers.")]
    [Advanced]
    public int soldier_travel_base_increase;

    [Boolean("Personal Teleporters", false)]
    [Description("Soldiers instantly travel across Region.")]
    public bool instant_soldier_travel;

    [Boolean("Weak Supply Chains", false)]
    [Description("Soldiers can only move into and adjacent to zones that include soldiers or government structures.")]
    public bool unit_limited_movement;

    [SecondarySection("Government Structures & Garrisons")]
    [Float("Maximum Health", 1, suggestedMin: 0.3f, suggestedMax: 1)]
    [Description("Increase the maximum health of Government Structures.")]
    public float fort_hq_max_health;

    /// <summary>
    /// CustomLoader keeps the field out of the copy by name, so the loading code has to apply the
    /// value explicitly. The same holds for manual_drones and manual_airstrikes.
    /// </summary>
    [Boolean("Manual Garrisons", false)]
    [Description("Manually choose Garrison locations. <i>Available once Garrisons have been purchased.</i>")]
    [CustomLoader]
    public bool manual_garrisons;

    [Boolean("Government Takeover", false)]
    [Description("Insurgent camps become garrisons when destroyed.")]
    public bool rebel_bases_become_forts;

    [Boolean("Trip Wires", false)]
    [Description("When destroyed, garrisons kill all insurgents in the neighbouring zones.")]
    public bool forts_explode_on_death;

    /// <summary>
    /// By its description this leaves forts_explode_on_death nothing to act on, as garrisons count
    /// among the government structures.
    /// </summary>
    [Boolean("Heavy Fortifications", false)]
    [Description("Government structures are indestructible.")]
    public bool invincible_fort_hq;

    [Boolean("Overwatch", false)]
    [Description("If insurgents are adjacent to a garrison, they can only attack the garrison.")]
    public bool rebel_forts_attack_focus;

    [Boolean("Inaccessible Terrain", false)]
    [Description("Garrisons cannot be built in remote zones.")]
    public bool no_remote_forts;

    [SecondarySection("Support")]
    [Integer("Drone Scanning", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Additional Zones a Drone can scan.")]
    public int drones_additional_zones;

    [Boolean("Manual Drone Scanning", false)]
    [Description("Manually control Drones. <i>Only available once Drones have been purchased.</i>")]
    [CustomLoader]
    public bool manual_drones;

    [Boolean("Informants", false)]
    [Description("Reveal insurgent camps immediately in zones with full intel.")]
    public bool instant_rebel_base_discovery;

    [Float("Airstrike Strength", 1, suggestedMin: 0.1f, suggestedMax: 10)]
    [Description("Multiplier. Changes strength of Airstrikes and increases chance of collateral damage.")]
    public float airstrike_strength;

    /// <summary>
    /// Pulls against airstrike_strength, which raises the chance of collateral damage while a
    /// higher value here lowers it. A scenario that raises one may need to raise the other to keep
    /// the balance.
    /// </summary>
    [Float("Airstrike Accuracy", 1, suggestedMin: 0.1f, suggestedMax: 10)]
    [Description(
        "Chance for 'Collateral Damage' decision to appear after an Airstrike. <i>Higher values = lower chance.</i>"
    )]
    public float airstrike_accuracy;

    [Boolean("Manual Airstrikes", false)]
    [Description("Manually control Airstrikes. <i>Only available once Airstrikes have been purchased.</i>")]
    [CustomLoader]
    public bool manual_airstrikes;

    [SecondarySection("Tanks")]
    [Float("Strength", 3.5f, suggestedMin: 1.5f, suggestedMax: 4)]
    [Description("Increase strength of Tanks.")]
    public float soldier_tank_strength;

    /// <summary>
    /// An addition to the training time, not the whole of it. The initial 5 is also the lowest
    /// suggested value.
    /// </summary>
    [Integer("Additional Training", 5, suggestedMin: 5, suggestedMax: 10)]
    [Description("Additional turns added to the training of a Tank.")]
    public int tank_attachment_training_mod;

    [Boolean("All Terrain Tanks", false)]
    [Description("Tanks can access and fight in all terrains.")]
    public bool tanks_ignore_terrain;

    [Integer("Dangerous Driving", 0, suggestedMin: 0, suggestedMax: 5)]
    [Description("Number of Insurgents Tanks destroy when entering a zone.")]
    public int tank_arrival_casualties;

    /// <summary>
    /// Without this override the name would be null, and Save, Load and LoadOfficial would each
    /// return an error.
    /// </summary>
    public override string GetFilename() => filename;
}
