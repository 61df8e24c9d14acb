/*
 * Offers switchable rules of the world as dropdown options. The enum names the rules, and the
 * constructor gives most of them a localised title. TechVariables, a row of an initiative sheet,
 * has two fields of this enum, change_bool_to_true and change_bool_to_false, so one initiative can
 * name one rule to switch on and another to switch off. The title serves only for display; a rule
 * is identified by its enum value.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// Rules that an initiative can enable or disable. Each member has the name of a bool field of <c>WorldSimulation</c>.
/// Sheets can use all of them, even the few that are not among the dropdown's options.
/// </summary>
public class EnableDisableBool : DropdownDataSource<EnableDisableBool.Type>
{
    /// <summary>
    /// The names look unlike the titles because they have to equal the names of fields: renaming a
    /// member breaks that match, while a title has no such tie. The numbers are written out, so a
    /// member inserted between others leaves their values alone. They run from 0 to 83 without gaps
    /// or repeats, which makes 84 the next free one.
    /// </summary>
    public enum Type
    {
        /// <summary>
        /// The value of a row's field that was never set, since an enum field starts at zero. It is
        /// the one member that stands for no rule.
        /// </summary>
        None = 0,
        disable_inflation = 1,
        disable_corruption = 2,
        no_zone_priorities = 3,
        extra_priorities = 4,
        disable_peace = 5,
        kill_player = 6,
        rebel_raid = 7,
        opium_start = 8,
        opium_compensation = 9,
        lip_started = 10,
        convoy_armored = 11,
        convoy_additional_supplies = 12,
        universal_justice = 13,
        temp_corruption_crackdown = 14,
        gov_intel_bonus = 15,
        diplomacy_team = 16,
        ngo_approached = 17,
        martial_law_activated = 18,
        /// <summary>
        /// Has no option, so GetOption returns null for it. The same holds for has_airstrike,
        /// fort_passive, coop_peace_negotiator and eruption_fire_prox_suit. Code that shows the
        /// title of a stored value has to allow for this.
        /// </summary>
        drone_passive = 19,
        advanced_drone_aa = 20,
        drone_length_increase = 21,
        has_airstrike = 22,
        fort_passive = 23,
        fort_policing_1 = 24,
        fort_outreach = 25,
        fort_soldier_boost = 26,
        expert_corruption_build = 27,
        expert_fast_move = 28,
        expert_compounds = 29,
        expert_fast_build = 30,
        warlord_fort = 31,
        soldier_culture_understand = 32,
        soldier_intel_zone = 33,
        soldier_build_ability_active = 34,
        soldier_advanced_build_active = 35,
        nat_fast_travel = 36,
        corrupt_nat_soldiers = 37,
        fuel_boost = 38,
        cave_tactics = 39,
        tank_support = 40,
        rebel_removal = 41,
        reset_expectations = 42,
        allow_funds_overdraft = 43,
        no_stability_auth_loss = 44,
        disable_rebel_retake_authloss = 45,
        rebel_bases_become_forts = 46,
        forts_explode_on_death = 47,
        invincible_fort_hq = 48,
        rebel_forts_attack_focus = 49,
        no_remote_forts = 50,
        instant_soldier_travel = 51,
        coalition_prevent_move_gov_control = 52,
        coalition_prevent_move_rebel_control = 53,
        tanks_ignore_terrain = 54,
        unit_int_to_nat = 55,
        unit_limited_movement = 56,
        unit_slow_deploy = 57,
        coalition_no_extend = 58,
        rebel_flee_kill = 59,
        soldiers_traverse_water = 60,
        no_int_withdraw = 61,
        int_to_nat_on_withdraw = 62,
        extend_int_with_money = 63,
        soldiers_support_over_water = 64,
        soldiers_support_while_fighting = 65,
        penalise_soldier_retreat = 66,
        instant_rebel_base_discovery = 67,
        lose_intel_rebel_adjacent = 68,
        soldier_intel_on_neighbours = 69,
        rebel_city_control_penalty = 70,
        rebel_bonus_on_cap = 71,
        rebel_lethal = 72,
        rebel_hidden = 73,
        caves_give_rebel_strength = 74,
        rebels_flee_across_water = 75,
        rebels_can_attack_across_water = 76,
        no_rebel_flee = 77,
        rebels_target_hq_and_vip = 78,
        coop_peace_negotiator = 79,
        bunker_buster_1 = 80,
        embassy_evacuation_1 = 81,
        embassy_evacuation_2 = 82,
        eruption_fire_prox_suit = 83,
    }

    /// <summary>
    /// The list follows the order of these calls, which goes by subject and not by number:
    /// reset_expectations is 42, but comes right after disable_peace, which is 5. A new rule is
    /// easiest to find beside those whose titles have the same prefix. Nothing checks for a value
    /// that is added twice; GetOption would return only the first of the two.
    /// </summary>
    public EnableDisableBool()
    {
        // One picture serves all the options except None, so a new rule needs no picture of its
        // own.
        const string Icon = "icons/bullet";
        AddLocalised(Type.None, "None", "categoryicons/none");
        AddLocalised(Type.disable_inflation, "Disable Inflation", Icon);
        AddLocalised(Type.disable_corruption, "Disable Corruption", Icon);
        // What the member names call priorities, the titles call concerns. The concerns themselves
        // are the options of ZoneActionPriority.
        AddLocalised(Type.no_zone_priorities, "Disable Concerns", Icon);
        AddLocalised(Type.extra_priorities, "Additional Concerns", Icon);
        AddLocalised(Type.disable_peace, "Disable Peace", Icon);
        AddLocalised(Type.reset_expectations, "Reset Reputation loss due to low Stability", Icon);
        // The titles say Reputation where the member names say auth, here and in
        // disable_rebel_retake_authloss.
        AddLocalised(Type.no_stability_auth_loss, "Reputation: Expectation Management", Icon);
        AddLocalised(Type.disable_rebel_retake_authloss, "Reputation: War Censorship", Icon);
        AddLocalised(Type.allow_funds_overdraft, "Budget: Deficit Funding", Icon);
        AddLocalised(Type.universal_justice, "Universal Justice", Icon);
        AddLocalised(Type.temp_corruption_crackdown, "Corruption: Temporary Crackdown", Icon);
        AddLocalised(Type.gov_intel_bonus, "Intel: Regional Census", Icon);
        AddLocalised(Type.instant_rebel_base_discovery, "Intel: Informants", Icon);
        AddLocalised(Type.lose_intel_rebel_adjacent, "Intel: Information Decay", Icon);
        AddLocalised(Type.diplomacy_team, "Foreign Relations Office", Icon);
        AddLocalised(Type.ngo_approached, "International Assistance", Icon);
        AddLocalised(Type.martial_law_activated, "Martial Law", Icon);
        AddLocalised(Type.expert_corruption_build, "Experts: Unofficial Procurement", Icon);
        AddLocalised(Type.expert_fast_move, "Experts: ATV Transport", Icon);
        AddLocalised(Type.expert_compounds, "Experts: Secure Compound", Icon);
        AddLocalised(Type.expert_fast_build, "Experts: Project Managers", Icon);
        // The prefixes Azure Dam and Opium Trail are also titles of regions in Map. Here they are
        // only text that groups the options: the option carries no region, so this list does not
        // tie the rule to one.
        AddLocalised(Type.lip_started, "Azure Dam: Dam Construction", Icon);
        AddLocalised(Type.convoy_additional_supplies, "Azure Dam: Extended Convoys", Icon);
        AddLocalised(Type.convoy_armored, "Azure Dam: Armoured Convoys", Icon);
        AddLocalised(Type.opium_start, "Opium Trail: Counter-Narcotics", Icon);
        AddLocalised(Type.opium_compensation, "Opium Trail: Employment Support Programme", Icon);
        AddLocalised(Type.advanced_drone_aa, "Drones: Combat Sensors", Icon);
        AddLocalised(Type.drone_length_increase, "Drones: Fuel and Endurance", Icon);
        AddLocalised(Type.bunker_buster_1, "Bunker Buster: Activate", Icon);
        // The titles speak of garrisons where most of the member names speak of forts. A search
        // for the word in the dropdown therefore does not lead to the member; this list is the
        // link between the two.
        AddLocalised(Type.fort_policing_1, "Garrisons: Security Checkpoints", Icon);
        AddLocalised(Type.fort_outreach, "Garrisons: Civil Support", Icon);
        AddLocalised(Type.fort_soldier_boost, "Garrisons: Combat Reinforcements", Icon);
        AddLocalised(Type.warlord_fort, "Garrisons: Blockades", Icon);
        AddLocalised(Type.rebel_bases_become_forts, "Garrisons: Government Takeover", Icon);
        AddLocalised(Type.forts_explode_on_death, "Garrisons: Trip Wires", Icon);
        AddLocalised(Type.invincible_fort_hq, "Garrisons: Heavy Fortifications", Icon);
        AddLocalised(Type.rebel_forts_attack_focus, "Garrisons: Overwatch", Icon);
        AddLocalised(Type.no_remote_forts, "Garrisons: Inaccessible Terrain", Icon);
        // The titles use three prefixes: Coalition Soldiers, National Soldiers and plain Soldiers.
        // In the member names, int and nat mark the first two, as in no_int_withdraw and
        // corrupt_nat_soldiers. The name alone does not decide the prefix, though:
        // coalition_prevent_move_gov_control is listed under plain Soldiers.
        AddLocalised(Type.soldier_culture_understand, "Coalition Soldiers: Interpreters and Guides", Icon);
        AddLocalised(Type.soldier_intel_zone, "Coalition Soldiers: Human Terrain System", Icon);
        AddLocalised(Type.soldier_build_ability_active, "Soldiers: Civil Assistance", Icon);
        AddLocalised(Type.soldier_advanced_build_active, "Soldiers: Civil Integration", Icon);
        AddLocalised(Type.nat_fast_travel, "National Soldiers: National Travel Logistics", Icon);
        AddLocalised(Type.corrupt_nat_soldiers, "National Soldiers: Military Enterprise", Icon);
        AddLocalised(Type.cave_tactics, "Soldiers: Cave Combat Tactics", Icon);
        AddLocalised(Type.instant_soldier_travel, "Soldiers: Personal Teleporters", Icon);
        AddLocalised(Type.coalition_prevent_move_gov_control, "Soldiers: Nationalist Government", Icon);
        AddLocalised(Type.coalition_prevent_move_rebel_control, "Soldiers: Defensive Mandate", Icon);
        AddLocalised(Type.unit_limited_movement, "Soldiers: Weak Supply Chains", Icon);
        AddLocalised(Type.unit_slow_deploy, "Soldiers: Fuel Shortage", Icon);
        AddLocalised(Type.coalition_no_extend, "Coalition Soldiers: Extended Deployment", Icon);
        AddLocalised(Type.soldiers_traverse_water, "Soldiers: Amphibious Transport", Icon);
        AddLocalised(Type.unit_int_to_nat, "National Soldiers: Disable Training Penalty", Icon);
        AddLocalised(Type.no_int_withdraw, "Coalition Soldiers: Committed Coalition", Icon);
        AddLocalised(Type.int_to_nat_on_withdraw, "Soldiers: On The Job Training", Icon);
        AddLocalised(Type.extend_int_with_money, "Coalition Soldiers: Private Military Contractors", Icon);
        AddLocalised(Type.rebel_flee_kill, "Soldiers: Sniper Support", Icon);
        AddLocalised(Type.soldiers_support_over_water, "Soldiers: Amphibious Support", Icon);
        AddLocalised(Type.soldiers_support_while_fighting, "Soldiers: Coordinated Fireteams", Icon);
        AddLocalised(Type.soldier_intel_on_neighbours, "Soldiers: Scouts", Icon);
        AddLocalised(Type.fuel_boost, "Tanks: Fuel Hoarding", Icon);
        AddLocalised(Type.tank_support, "Tanks: Advanced Driving Lessons", Icon);
        AddLocalised(Type.tanks_ignore_terrain, "Tanks: All Terrain Tanks", Icon);
        // From here on, most titles concern the insurgents, whom the member names call rebels.
        // This rule and kill_player belong to the same group, although their names do not mention
        // rebels.
        AddLocalised(Type.penalise_soldier_retreat, "Insurgents: Combat Recruitment", Icon);
        AddLocalised(Type.rebel_city_control_penalty, "Insurgents: Urban Warzone", Icon);
        AddLocalised(Type.rebel_removal, "Bribe Insurgents", Icon);
        AddLocalised(Type.kill_player, "Insurgents: Aggressive AI", Icon);
        AddLocalised(Type.rebel_raid, "Insurgents: Long-Range Attacks", Icon);
        AddLocalised(Type.rebel_bonus_on_cap, "Insurgents: Local Recruitment", Icon);
        AddLocalised(Type.rebel_lethal, "Insurgents: Overwhelming Force", Icon);
        AddLocalised(Type.rebel_hidden, "Insurgents: Radio Silence", Icon);
        AddLocalised(Type.caves_give_rebel_strength, "Insurgents: Cave Fortifications", Icon);
        AddLocalised(Type.rebels_flee_across_water, "Insurgents: Swimming Lessons", Icon);
        AddLocalised(Type.rebels_can_attack_across_water, "Insurgents: River Fording", Icon);
        AddLocalised(Type.no_rebel_flee, "Insurgents: Fanatical Fighters", Icon);
        AddLocalised(Type.rebels_target_hq_and_vip, "Insurgents: Soft Targets", Icon);
        // The numbered names are two separate values, 81 and 82, and neither includes the other. A
        // row whose change_bool_to_true is embassy_evacuation_1 names only the start of the
        // evacuation, not the boost.
        AddLocalised(Type.embassy_evacuation_1, "Embassy: Evacuation Start", Icon);
        AddLocalised(Type.embassy_evacuation_2, "Embassy: Evacuation Boost", Icon);
    }
}
