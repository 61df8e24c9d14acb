using static com.vantorstudios.foundation.SerializationVersion;

namespace vantor.game;

// Sheets, scenarios and saves address these fields by name, and saves before version 39 by position:
// never rename or reorder them, and keep them all in this one file. There are many that no rule reads.
public partial class WorldSimulation
{
    readonly WorldController world;

    // Map and scenario features. Four scenarios have fields of their own: scenario_southern_ is Southern Tropics, _red_
    // Red Route, _defense_ Covert Ops, and _strike_ Flying Fortress.
    [SerializeVersion(V36)]
    public int num_tunnels_start;

    [SerializeVersion(V36)]
    public float rebel_auth_mod = 1f;

    [SerializeVersion(V36)]
    public float no_progress_auth_mod = 1f;

    [SerializeVersion(V36)]
    public bool advanced_tunnel_flee;

    /// <summary>One bit for each <see cref="EvolvedTactic"/> that the insurgents have learnt.</summary>
    [SerializeVersion(V36)]
    public int scenario_perk_list;

    [SerializeVersion(V36)]
    public int num_oil_derricks;

    [SerializeVersion(V36)]
    public bool peace_victory_override;

    /// <summary>Not a time: how ready the embassy's extraction teams are. At 1 they can be used.</summary>
    [SerializeVersion(V36)]
    public float embassy_evacuation_timer = 0.999f;

    [SerializeVersion(V36)]
    public bool embassy_evacuation_1;

    [SerializeVersion(V36)]
    public bool embassy_evacuation_2;

    [SerializeVersion(V36)]
    public int scenario_southern_civ_treatment;

    [SerializeVersion(V36)]
    public bool scenario_southern_hq_treatment;

    [SerializeVersion(V36)]
    public bool scenario_southern_soldier_ppe;

    [SerializeVersion(V36)]
    public bool scenario_southern_garrison_treatment;

    [SerializeVersion(V36)]
    public bool scenario_red_control;

    [SerializeVersion(V36)]
    public float scenario_defense_turn_counter_max = 60f;

    [SerializeVersion(V36)]
    public bool scenario_defense_explosive;

    [SerializeVersion(V36)]
    public int expert_retrain_timer;

    [SerializeVersion(V36)]
    public float expert_retrain_cost;

    [SerializeVersion(V36)]
    public bool scenario_strike_had_first_heli;

    [SerializeVersion(V38)]
    public int scenario_strike_casualties;

    [SerializeVersion(V38)]
    public bool scenario_strike_buildings;

    [SerializeVersion(V38)]
    public bool has_withdrawn_any_coalition_soldier;

    [SerializeVersion(V38)]
    public bool minefield_metaldetectors;

    [SerializeVersion(V38)]
    public int raid_cooldown_mod;

    [SerializeVersion(V38)]
    public bool oil_coalition_extend;

    [SerializeVersion(V38)]
    public bool oil_enabled;

    [SerializeVersion(V38)]
    public float oil_profits_mod = 1f;

    [SerializeVersion(V38)]
    public bool eruption_enabled;

    [SerializeVersion(V38)]
    public int eruption_start_turn;

    [SerializeVersion(V38)]
    public float eruption_zone_timer_max = 250f;

    [SerializeVersion(V38)]
    public bool eruption_fire_prox_suit;

    /// <summary>The part of the insurgents' strength factor that comes from buildings.</summary>
    [SerializeVersion(V30)]
    public float rebel_strength_mod_bucket = 1f;

    /// <summary>The money per turn that the highest reputation brings.</summary>
    [SerializeVersion(V31)]
    public float max_authority_income = 0.42f;

    [SerializeVersion(V31)]
    public bool control_point_victory;

    [SerializeVersion(V34)]
    public bool disable_map_features;

    // Versus matches. No rule reads the insurgents' weapons training, defense, propaganda, territory loss and camp
    // capability.
    /// <summary>Killed fighters whose replacements have to wait. Only in versus.</summary>
    [SerializeVersion(V30)]
    public float rebel_graveyard;

    [SerializeVersion(V30)]
    public float versus_rebel_weapons_training = 1f;

    [SerializeVersion(V30)]
    public float versus_rebel_defense = 1f;

    [SerializeVersion(V30)]
    public float versus_rebel_propaganda = 1f;

    [SerializeVersion(V30)]
    public float versus_rebel_graveyard_speed = 1f;

    [SerializeVersion(V30)]
    public float versus_rebel_territory_auth_loss = 1f;

    [SerializeVersion(V30)]
    public float versus_rebel_camp_capability;

    [SerializeVersion(V30)]
    public bool versus_rebel_camp_reach;

    [SerializeVersion(V30)]
    public int versus_cave_card_max;

    [SerializeVersion(V30)]
    public int versus_ambush_card_max;

    [SerializeVersion(V30)]
    public int versus_takeover_card_max;

    [SerializeVersion(V30)]
    public int versus_mine_card_max;

    [SerializeVersion(V30)]
    public int versus_stronghold_card_max;

    [SerializeVersion(V30)]
    public int versus_opium_card_max;

    [SerializeVersion(V30)]
    public int versus_tunnel_card_max;

    [SerializeVersion(V30)]
    public float rebel_max_strength_versus;

    [SerializeVersion(V35)]
    public float versus_no_rebel_pr_mod = 1f;

    [SerializeVersion(V35)]
    public float versus_camp_charge_mod;

    [NonSerialized]
    public OpponentWorldInfo? opponentWorld;

    // Co-operative matches
    [SerializeVersion(V28)]
    public float rebel_max_strength_coop;

    [SerializeVersion(V28)]
    public float rebel_max_strength_coop_mod = 1f;

    [SerializeVersion(V28)]
    public bool rebels_can_spawn;

    /// <summary>How well the soldiers hold their zones, up to 1. It counts in every mode.</summary>
    [SerializeVersion(V28)]
    public float coop_fight_progress_mod;

    [SerializeVersion(V28)]
    public int coop_airstrike_count;

    [SerializeVersion(V28)]
    public int coop_drone_count;

    [SerializeVersion(V28)]
    public int coop_fort_count;

    [SerializeVersion(V28)]
    public bool coop_peace_negotiator;

    [SerializeVersion(V28)]
    public int total_nat_soldier_remote;

    [SerializeVersion(V28)]
    public int total_nat_soldier_rural;

    [SerializeVersion(V28)]
    public int total_nat_soldier_urban;

    [SerializeVersion(V28)]
    public int total_nat_soldier_tank;

    [SerializeVersion(V28)]
    public int total_int_soldier_remote;

    [SerializeVersion(V28)]
    public int total_int_soldier_rural;

    [SerializeVersion(V28)]
    public int total_int_soldier_urban;

    [SerializeVersion(V28)]
    public int total_int_soldier_tank;

    [SerializeVersion(V28)]
    public bool coop_airstrike_commander;

    [SerializeVersion(V28)]
    public bool coop_drone_commander;

    [SerializeVersion(V28)]
    public bool coop_fort_commander;

    [SerializeVersion(V28)]
    public bool coop_insurgent_surge;

    [SerializeVersion(V28)]
    public int coop_insurgent_surge_count;

    [SerializeVersion(V28)]
    public float coop_insurgent_surge_timer;

    [SerializeVersion(V28)]
    public int coop_insurgent_surge_turns_active;

    [SerializeVersion(V28)]
    public int coop_insurgent_surge_soldier_disparity;

    [SerializeVersion(V28)]
    public int coop_num_turns_insurgency_started;

    /// <summary>See <see cref="RebelAuthorityWeight"/>. It counts in versus too.</summary>
    [SerializeVersion(V28)]
    public float coop_rebel_auth_mod = 1f;

    /// <summary>Multiplies the penalty for lack of stability, in versus too.</summary>
    [SerializeVersion(V28)]
    public float coop_no_progress_auth_mod = 1f;

    [SerializeVersion(V28)]
    public bool coop_rebel_auth;

    [SerializeVersion(V28)]
    public bool coop_progress_auth;

    [SerializeVersion(V28)]
    public bool coop_unified_tax;

    [SerializeVersion(V28)]
    public bool coop_train;

    [SerializeVersion(V28)]
    public int coop_train_time = 10;

    [SerializeVersion(V28)]
    public float coop_train_time_mod = 1f;

    [SerializeVersion(V28)]
    public bool coop_train_other;

    // Ability charges: those of airstrikes, drones and garrisons are shared by co-op players, the others are for versus
    [SerializeVersion(V28)]
    public int airstrikeChargePool;

    [SerializeVersion(V28)]
    public int droneChargePool;

    [SerializeVersion(V28)]
    public int fortChargePool;

    [SerializeVersion(V30)]
    public int rebelCampChargePool;

    [SerializeVersion(V30)]
    public int rebelAttackMissionChargePool;

    [SerializeVersion(V30)]
    public bool initialRebelBaseCharge;

    [SerializeVersion(V30)]
    public int rebelSpawnChargePool = 1;

    /// <summary>The turns after losses in which insurgent camps train no additional fighters.</summary>
    [SerializeVersion(V35)]
    public int rebel_kill_cooldown;

    // Refused peace, rogue outposts and opium
    [SerializeVersion(V35)]
    public bool peace_rejected;

    [SerializeVersion(V30)]
    public int num_rogue_outposts;

    [SerializeVersion(V26)]
    public int opium_turns_since_field;

    [SerializeVersion(V26)]
    public int opium_fields_destroyed;

    [SerializeVersion(V26)]
    public int opium_fields_destroyed_by_tank;

    [SerializeVersion(V26)]
    public int opium_num_fields_discovered;

    [SerializeVersion(V26)]
    public int opium_num_fields;

    [SerializeVersion(V26)]
    public bool opium_compensation;

    /// <summary>Whether counter-narcotics have started, so that soldiers destroy poppy fields.</summary>
    [SerializeVersion(V26)]
    public bool opium_start;

    /// <summary>Whether poppy fields grow in this region.</summary>
    [SerializeVersion(V26)]
    public bool opium_enabled;

    [SerializeVersion(V26)]
    public float opium_total_production;

    [SerializeVersion(V26)]
    public float opium_rebel_combat_mod = 1f;

    [SerializeVersion(V26)]
    public float opium_field_spawn_delay_mod = 1f;

    [SerializeVersion(V26)]
    public float opium_field_growth_mod = 1f;

    [SerializeVersion(V26)]
    public int opium_compensation_cost_mod = 2;

    [SerializeVersion(V26)]
    public float opium_neighbor_hostility_bonus;

    // The dam and its convoys
    [SerializeVersion(V4)]
    public int lip_num_needing_convoy;

    [SerializeVersion(V4)]
    public int lip_turns_since_last_repaired;

    [SerializeVersion(V4)]
    public bool lip_started;

    [SerializeVersion(V4)]
    public bool dam_is_breaking;

    [SerializeVersion(V4)]
    public bool dam_introduced;

    [SerializeVersion(V4)]
    public float dam_damage_rebel_total;

    [SerializeVersion(V4)]
    public float dam_damage_decay_total;

    /// <summary>The turns for which the loss of a truck still counts as recent.</summary>
    [SerializeVersion(V4)]
    public int convoy_truck_destroyed_window;

    [SerializeVersion(V4)]
    public float convoy_supplies_missing_mod;

    [SerializeVersion(V4)]
    public bool convoy_skimming_supplies;

    [SerializeVersion(V4)]
    public bool convoy_armored;

    [SerializeVersion(V4)]
    public bool convoy_additional_supplies;

    [SerializeVersion(V4)]
    public int convoy_num_trucks_destroyed_recently;

    [SerializeVersion(V4)]
    public int convoy_num_trucks_destroyed_total;

    [SerializeVersion(V4)]
    public int convoy_turns_since_last_decision;

    [SerializeVersion(V4)]
    public int convoy_turns_since_last_deployment;

    [SerializeVersion(V4)]
    public int convoy_base_num_trucks = 4;

    [SerializeVersion(V4)]
    public bool convoy_force_stop;
    public ZoneController? convoy_last_deployment_zone;

    [SerializeVersion(V4)]
    public float convoy_damage_mod = 1f;

    [SerializeVersion(V4)]
    public int convoy_num_trucks_mod;

    [SerializeVersion(V4)]
    public int convoy_num_arrived;

    /// <summary>The turns until convoys may set out again.</summary>
    [SerializeVersion(V4)]
    public int convoy_delay_count;

    [SerializeVersion(V4)]
    public float convoy_rural_speed_perc = 1f;

    [SerializeVersion(V4)]
    public float convoy_remote_speed_perc = 1f;

    [SerializeVersion(V4)]
    public float convoy_urban_speed_perc = 1f;

    [SerializeVersion(V4)]
    public float convoy_truck_construction_value = 0.013f;
    public const int convoy_base_delay = 40;
    public const int convoy_damage_window_max = 35;

    // Development priorities and initiatives whose price rises
    /// <summary>The concern that a perk has made more common and more urgent.</summary>
    public TechVariables.ZoneActionPriorityType super_priority;
    public DynBitSet cost_minor_increase_techs = new();

    // Starting layout and unit limits
    /// <summary>Not a limit: additional points that soldiers need to clear a cave.</summary>
    [SerializeVersion(V13)]
    public int cave_limit = 5;

    [SerializeVersion(V13)]
    public int num_caves_start;

    [SerializeVersion(V13)]
    public int num_forts_start;

    [SerializeVersion(V13)]
    public int num_tank_depos;

    [SerializeVersion(V13)]
    public int num_specialist_depos;

    [SerializeVersion(V13)]
    public int num_vips_start;

    [SerializeVersion(V13)]
    public int initial_rebel_zones;

    [SerializeVersion(V13)]
    public int initial_gov_zones;

    /// <summary>About how many turns a Coalition unit stays before it is due to go home.</summary>
    [SerializeVersion(V13)]
    public int coalition_deployment_time = 210;

    /// <summary>The same for the National units of the Warlord.</summary>
    [SerializeVersion(V13)]
    public int warlord_deployment_time = 150;

    [SerializeVersion(V13)]
    public int drones_additional_zones;

    [SerializeVersion(V13)]
    public int max_flee_destinations = 1;

    [SerializeVersion(V13)]
    public float unit_move_multiplier = 1f;

    [SerializeVersion(V13)]
    public float fort_hq_max_health = 1f;

    /// <summary>Each turn, up to 4% of the money above this sum is lost. 0 means no cap.</summary>
    [SerializeVersion(V13)]
    public float dollar_softcap;

    [SerializeVersion(V13)]
    public float intel_change_mod = 1f;

    /// <summary>By what share each neighbouring zone that the insurgents control makes them stronger.</summary>
    [SerializeVersion(V13)]
    public float rebel_zone_support_amount;

    // Rule switches
    [SerializeVersion(V13)]
    public bool extra_priorities;

    [SerializeVersion(V13)]
    public bool lock_air_initiatives;

    [SerializeVersion(V13)]
    public bool lock_security_initiatives;

    [SerializeVersion(V13)]
    public bool rebel_city_control_penalty;

    [SerializeVersion(V13)]
    public bool coalition_prevent_move_gov_control;

    [SerializeVersion(V13)]
    public bool coalition_prevent_move_rebel_control;

    [SerializeVersion(V13)]
    public bool random_hq_placement;

    [SerializeVersion(V13)]
    public bool forts_explode_on_death;

    [SerializeVersion(V13)]
    public bool tanks_ignore_terrain;

    [SerializeVersion(V13)]
    public bool instant_rebel_base_discovery;

    [SerializeVersion(V13)]
    public bool allow_funds_overdraft;

    /// <summary>Whether the insurgents gain fighters when they capture a zone.</summary>
    [SerializeVersion(V13)]
    public bool rebel_bonus_on_cap;

    /// <summary>Whether a National unit that has all but lost a fight is destroyed.</summary>
    [SerializeVersion(V13)]
    public bool rebel_lethal;

    [SerializeVersion(V13)]
    public bool rebel_hidden;

    /// <summary>Whether National soldiers train at full speed without Coalition soldiers in the region.</summary>
    [SerializeVersion(V13)]
    public bool unit_int_to_nat;

    [SerializeVersion(V13)]
    public bool unit_limited_movement;

    /// <summary>Whether new units have to travel from the headquarters to their zone.</summary>
    [SerializeVersion(V13)]
    public bool unit_slow_deploy;

    [SerializeVersion(V13)]
    public bool caves_give_rebel_strength;

    [SerializeVersion(V13)]
    public bool region_has_lip;

    [SerializeVersion(V13)]
    public bool disable_peace;

    [SerializeVersion(V13)]
    public bool invincible_fort_hq;

    [SerializeVersion(V13)]
    public bool disable_corruption;

    [SerializeVersion(V13)]
    public bool disable_inflation;

    [SerializeVersion(V13)]
    public bool disable_rebel_retake_authloss;

    /// <summary>Whether the tours of Coalition units cannot be extended.</summary>
    [SerializeVersion(V13)]
    public bool coalition_no_extend;

    [SerializeVersion(V13)]
    public bool rebels_flee_across_water;

    [SerializeVersion(V13)]
    public bool rebels_can_attack_across_water;

    [SerializeVersion(V13)]
    public bool rebel_flee_kill;

    [SerializeVersion(V13)]
    public int tank_arrival_casualties;

    [SerializeVersion(V13)]
    public bool disable_exhaustion;

    [SerializeVersion(V13)]
    public int coalition_win_deployment_bonus;

    [SerializeVersion(V13)]
    public int expert_additional_zones;

    [SerializeVersion(V13)]
    public int rebel_unmet_concern_spawn;

    [SerializeVersion(V13)]
    public float expert_travel_boost;

    [SerializeVersion(V13)]
    public int pre_evolve_civ_initiatives;

    [SerializeVersion(V13)]
    public int soldier_travel_base_increase;

    [SerializeVersion(V13)]
    public int enter_no_intel_rebel_spawn;

    [SerializeVersion(V13)]
    public int stabilise_rebel_spawn_num;

    [SerializeVersion(V13)]
    public float intel_decay_mod = 1f;

    [SerializeVersion(V13)]
    public bool lose_intel_rebel_adjacent;

    [SerializeVersion(V16)]
    public bool campaign_extra_life;

    [SerializeVersion(V16)]
    public bool soldiers_traverse_water;

    [SerializeVersion(V16)]
    public bool strong_int_to_nat_support;

    [SerializeVersion(V16)]
    public bool instant_soldier_travel;

    [SerializeVersion(V16)]
    public bool no_int_withdraw;

    [SerializeVersion(V16)]
    public bool no_rebel_flee;

    [SerializeVersion(V16)]
    public bool rebel_forts_attack_focus;

    [SerializeVersion(V16)]
    public bool no_remote_forts;

    [SerializeVersion(V16)]
    public bool has_hinterland_convoys;

    [SerializeVersion(V16)]
    public bool int_to_nat_on_withdraw;

    [SerializeVersion(V16)]
    public bool extend_int_with_money;

    [SerializeVersion(V16)]
    public bool start_with_full_intel;

    [SerializeVersion(V16)]
    public bool soldiers_support_over_water;

    [SerializeVersion(V16)]
    public bool rebel_bases_become_forts;

    [SerializeVersion(V16)]
    public bool no_stability_auth_loss;

    [SerializeVersion(V16)]
    public bool rebels_target_hq_and_vip;

    [SerializeVersion(V16)]
    public bool rebels_spread_on_airstrike;

    [SerializeVersion(V16)]
    public bool no_zone_priorities;

    [SerializeVersion(V16)]
    public bool soldier_intel_on_neighbours;

    [SerializeVersion(V16)]
    public bool soldiers_support_while_fighting;

    [SerializeVersion(V16)]
    public bool penalise_soldier_retreat;

    // Rule modifiers, experts and passive abilities
    [SerializeVersion(V16)]
    public float int_soldier_support_nat_mod = 1f;

    [SerializeVersion(V16)]
    public float max_rebels_flee_airstrike;

    [SerializeVersion(V16)]
    public float rebel_strength_mod = 1f;

    [SerializeVersion(V16)]
    public int num_caves_start_urban;

    [SerializeVersion(V16)]
    public float ngo_charity_corruption_mod = 1f;

    [SerializeVersion(V16)]
    public float soldier_strength_mod = 1f;

    [SerializeVersion(V16)]
    public float int_withdraw_cost_mod = 1f;

    [SerializeVersion(V16)]
    public float rebel_base_airstrike_damage = 1f;

    [SerializeVersion(V16)]
    public float zone_stability_security_bonus;

    /// <summary>The turn from which on there is no budget, or 0 if it never ends.</summary>
    [SerializeVersion(V16)]
    public int budget_deadline;

    /// <summary>In about half of all cases, a payment of the budget grows by up to twice this sum.</summary>
    [SerializeVersion(V16)]
    public float random_budget_variance;

    [SerializeVersion(V16)]
    public bool lock_garrison_initiatives;

    [SerializeVersion(V16)]
    public bool edu_removes_corruption;

    /// <summary>The budget is 1.5 times as large until this turn, and then a quarter. 0 switches it off.</summary>
    [SerializeVersion(V16)]
    public int golden_age_turns;

    [SerializeVersion(V16)]
    public int camp_destruction_rep_bonus;

    [SerializeVersion(V16)]
    public int camp_destruction_dollar_bonus;

    [SerializeVersion(V16)]
    public float stability_tax_mod = 1f;

    [SerializeVersion(V16)]
    public int preevolve_ac_teams;

    [SerializeVersion(V16)]
    public int urban_stabilised_dollar_bonus;

    [SerializeVersion(V4)]
    public bool expert_corruption_build;

    [SerializeVersion(V4)]
    public bool expert_fast_move;

    [SerializeVersion(V4)]
    public bool expert_compounds;

    [SerializeVersion(V4)]
    public bool expert_fast_build;

    [SerializeVersion(V4)]
    public bool expert_killed;

    [SerializeVersion(V4)]
    public int expert_killed_turn_delay;

    [SerializeVersion(V4)]
    public int expert_build_cost = 1;

    [SerializeVersion(V4)]
    public int hoarding_decision_fire_count;

    /// <summary>How long the player has been in debt. Large debts count for more.</summary>
    [SerializeVersion(V13)]
    public float negative_currency_count;

    /// <summary>
    /// Whether air strikes also happen automatically. For other abilities, see the "_passive" fields.
    /// </summary>
    public bool has_airstrike;
    public bool fort_passive;
    public bool drone_passive;
    public bool devaidbuilder_passive;

    // The operation
    public string opname = "Hopeful Dawn";

    // A DateTime's layout belongs to the framework. As a field, it would leave the offsets of all fields here unknown
    // until run time, and much of a turn's code could not be compiled ahead of time.
    readonly long startTicks = Time.LocalNow.Ticks;
    public DateTime startdate => new(startTicks, DateTimeKind.Local);

    [NonSerialized]
    public LoseReason lastTip;

    // Difficulty
    public float rebel_support = 1f;
    public int difficulty = 1;

    [SerializeVersion(V4)]
    public float generic_difficulty_prob_mod = 1f;
    public float starting_rebel_mod = 1f;
    public float chance_of_flee_failure = 0.2f;

    /// <summary>Easier for the player: insurgents do not flee to a zone that the military holds.</summary>
    public bool easy_flee;
    public float chance_of_air_strike_kill = 1.5f;
    public float second_chance_auth_perc = 1f;

    [SerializeVersion(V3)]
    public float long_term_auth_loss_from_reb_control;

    [SerializeVersion(V4)]
    public float priority_difficulty_mod = 1f;
    public int mission_start_cooldown;
    public float auth_loss_corruption_mod;
    public float corruption_impact_mod = 1f;
    public float rebel_attack_target_intelligence_mod = 1f;

    /// <summary>How well people tolerate Coalition soldiers.</summary>
    public float int_resentment_cooldown_mod;

    [SerializeVersion(V3)]
    public bool smarter_rebel_spawning;

    // Perception and corruption
    /// <summary><see cref="gov_perception_max"/> with changes that last only until the next turn.</summary>
    public float gov_perception;

    /// <summary>How much people in the whole region like the government.</summary>
    public float gov_perception_max;

    /// <summary>Raises the Support Level that players see, but wins no supporters.</summary>
    public float visual_pro_gov;
    public const float StartingPublicity = 0.55f;

    /// <summary>The government's publicity, a factor for support.</summary>
    public float pr_mod = StartingPublicity;

    /// <summary>The value of <see cref="pr_mod"/> with every initiative that raises it.</summary>
    public float total_pr_mod = 1.25f;
    public bool universal_justice;
    public float starting_security_mod;
    public float global_security_level_bonus;
    public float hostiles_impact_on_gov_support;

    /// <summary>The weight of <see cref="total_pr_mod"/> in <see cref="modified_pr_mod"/>.</summary>
    public float pr_dificulty_average_unit;
    public float rural_civilian_terrain_mod = 1f;
    public float urban_civilian_terrain_mod = 1f;
    public float remote_civilian_terrain_mod = 1f;
    public float corruption = Rand.Float(0f, 0.04f);

    /// <summary>The level that <see cref="corruption"/> slowly approaches.</summary>
    public float corruption_max = Rand.Float(0f, 0.04f);
    public float corruption_possible_limit = 1.2f;
    public bool corr_team_need_help;
    public float corrupt_manage_mod;

    /// <summary>Acts once, in the next turn: 70% of the corruption disappears.</summary>
    public bool temp_corruption_crackdown;

    /// <summary>Acts once, in the next turn: half of the insurgents disappear.</summary>
    public bool rebel_removal;

    [SerializeVersion(V8)]
    public float corruption_growth_difficulty_mod = 1f;
    public float corruption_increase_mod = 1.1f;
    public float corruption_change_perc;
    public float corruption_reduction_perc;
    public float num_anti_corrupt_team;
    public float initiatives_money_spend;
    public float initiatives_money_spend_no_inflation;
    public float corruption_impact_hostile_perception_max;
    public float corruption_impact_hostile_perception;
    public float corruption_impact_gov_perception;

    // Intel and hostile perception
    public int starting_intel_zones = 6;
    public float intel;
    public float civilian_intel_max = 1.1f;
    public float soldier_intel_max = 1.5f;
    public float drone_intel_max = 1f;
    public float new_intel_bonus = 1f;

    /// <summary>No rule reads it.</summary>
    public float intel_bonus_mod;
    public bool gov_intel_bonus;
    public bool soldier_intel_zone;
    public bool soldier_culture_understand;
    public bool soldier_intel_neighbour;
    public bool drone_length_increase;
    public bool permanent_drone;
    public int soldier_retreat_count;
    public int total_rebel_flee_count;
    public int total_rebel_destroyed_count;
    public int num_combat_bubble_spawned;

    /// <summary><see cref="hostile_perception_max"/> with the effect of the insurgents' territory.</summary>
    public float hostile_perception;

    /// <summary>How much people in the whole region like the insurgents.</summary>
    public float hostile_perception_max;
    public float visual_rebel_support;

    // Insurgents, building and soldier totals. rebel_max_strength_opium, _foreign, _local and _gov_sup are numbers of
    // fighters, and parts of rebel_max_strength_total.
    /// <summary>Fighters who will appear in the next turns, a few at a time.</summary>
    public int auto_spawn_rebels;
    public int total_autospawn_count;

    /// <summary>How many fighters the insurgency may still gain. If it is negative, it has too many.</summary>
    public int rebels_needed;

    /// <summary>By how much each stable zone lowers the maximum number of fighters.</summary>
    public float rebel_reduce_amount;
    public float rebel_reduce_amount_mod = 1.5f;

    /// <summary>For a zone of average size.</summary>
    public int max_rebel_in_zone;
    public int starting_rebel_max;
    public float rebel_max_strength_opium;
    public float rebel_max_strength_foreign;
    public float rebel_max_strength_local;
    public float rebel_max_strength_gov_sup;
    public float rebel_funds;

    /// <summary>No rule reads it.</summary>
    public float total_zizod_iriome;
    public float rebel_funds_outside_support = 1500f;
    public float new_rebel_cost = 1800f;
    public float build_points = 1f;
    public float build_points_corruption_mod = 1f;
    public bool soldier_build_ability_active;
    public bool soldier_advanced_build_active;
    public bool soldier_prevent1;
    public bool soldier_prevent2;
    public int total_soldiers;
    public int total_int_soldiers;
    public int total_nat_soldiers;

    // The surge, uprisings and first contact
    /// <summary>The turn after which promised reinforcements arrive.</summary>
    public int reenforcements_available_turn = int.MaxValue;

    /// <summary>The turn after which the military surge ends, and all Coalition soldiers leave.</summary>
    public int velmor_surge_turn = int.MaxValue;
    public bool insurgency_started;
    public bool uprising_started;
    public bool taliban_open_to_peace;
    public int uprising_cancelled_count;
    public int training_succeed_count;
    public int rebels_trained_count;
    public int rebel_surrounded_count;
    public bool taliban_contact_team;
    public bool taliban_negotiation_started;
    public bool peace_talk_fail;
    public bool unofficial_contact;
    public bool peace_deal_negotiated;

    // Negotiation and casualties
    /// <summary>How much the balance of power favours a peace deal. Negative if it favours the insurgents.</summary>
    public float new_negotiation_speed;

    /// <summary>The sum of the government's firmness in its answers. If it is high, there was no compromise.</summary>
    public float deal_compromise_total = 1f;
    public float deal_compromise_count = 1f;

    /// <summary>The talks' points per turn, without <see cref="accelerate_negotiation_progress"/>.</summary>
    public float negotiation_progress;
    public float total_negotiation_points;
    public float temp_negotiation_points;

    /// <summary>The effect that recent victories and defeats will still have on the talks.</summary>
    public float temp_negotiation_mod;

    /// <summary>The part of <see cref="temp_negotiation_mod"/> that counted in the last turn.</summary>
    [SerializeVersion(V30)]
    public float temp_negotiation_mod_export;
    public bool taliban_walk_out;
    public int taliban_walk_out_count;
    public float required_negotiation_points = 100f;

    /// <summary>How far the talks have come, from 0 to 1.</summary>
    public float negotiation_peace_perc;
    public float positive_negotiation_mult = 1f;
    public int airstrike_collateral_apology;
    public float acceptable_collateral_chance = 0.5f;
    public int airstrike_collateral_hit_total;

    /// <summary>How many rounds the talks have in all.</summary>
    public float negotiation_round_number = 6f;
    public int negotiation_rounds_complete;
    public bool peace_round_underway;
    public float negotiation_modifier = 1f;

    /// <summary>Not a probability: how well the talks go, up to 1.</summary>
    public float peace_deal_succeed_perc;
    public float rebel_victory_belief_perc;
    public float rebel_belief_start_bonus = 150f;
    public bool cheat_peace;

    /// <summary>
    /// Counts down to the next possible contact with the insurgents, once the insurgency has started. The better the
    /// balance of power, the faster.
    /// </summary>
    public float contact_timer = 350f;
    public float taliban_contact_delay;
    public float gov_belief_deal;
    public float rebel_belief_deal;
    public float civilian_casualties;
    public float taliban_casualties;
    public float nat_soldier_casualties;
    public float int_soldier_casualties;
    public bool military_withdrawal_triggered;
    public int global_withdraw_extended_count;

    // Each side's belief in victory. Of these fields, rules only read max_rebel_territory.
    public float rebel_victory_belief_calc;
    public MovingAverage rebel_victory_belief_calc_average = new(25);
    public float r_belief_zone_control;

    /// <summary>The number of zones in the largest connected territory of the insurgents.</summary>
    public float max_rebel_territory;
    public MovingAverage r_belief_zone_control_average = new(25);
    public float r_belief_rebel_num;
    public MovingAverage r_belief_rebel_num_average = new(25);

    /// <summary>Battles change it, but no rule reads it.</summary>
    public float rebel_battle_belief_mod = 1f;
    public float gov_victory_belief_calc;
    public MovingAverage gov_victory_belief_calc_average = new(25);
    public float gov_belief_zone_control;
    public MovingAverage gov_belief_zone_control_average = new(25);
    public float gov_belief_soldier_num;
    public MovingAverage gov_belief_soldier_num_average = new(25);

    /// <summary>Battles change it, but no rule reads it.</summary>
    public float gov_battle_belief_mod = 1f;

    // Economy and governance. No rule uses these.
    public float global_economy_max;
    public float global_economy;
    public int police_funding;
    public int army_funding;
    public int focus_max = 1;
    public int economy_focus_max = 1;
    public int economy_focus_count;
    public float rebel_to_support_ratio;
    public float too_many_rebel_count;
    public float not_enough_rebel_count;
    public float rebel_service_state;
    public float global_max_governance;
    public float global_governance;
    public float soldier_cost = 1f;
    public float global_edumed_max;
    public float global_edumed;
    public int edumed_focus_max = 1;
    public int edumed_focus_count;

    // Zone counts, elections, bases, garrisons and the end of the war
    /// <summary>Stable zones, and those where a volcano erupts.</summary>
    public int num_zone_gov_control;
    public int starting_population;
    public int rebel_total_zones;
    public int num_zone_rebel_control;

    /// <summary>Zones that insurgents have entered, but do not control.</summary>
    public int num_zone_rebels_contesting;
    public float population_in_rebel_zone;
    public float population_in_rebel_contested_zone;
    public float num_zone_rebel_territory_adjacent;
    public float num_zone_rebel_territory_adjacent_population;
    public int num_zones;
    public int narrative_chain_timer;
    public int diplomacy_timer = 30;
    public int diplomacy_timer_increase = 30;
    public float diplomacy_points;
    public bool diplomacy_team;
    public int election_disrupt_count;

    /// <summary>Turns until the election, which is due at 1. -1 if none is planned.</summary>
    public int election_count_down = -1;
    public float election_secure_zone;
    public float election_secure_zone_population;
    public int secure_gov_supporter_pop;
    public int previous_secure_gov_supporter_pop;
    public int num_rebel_base;
    public int num_rebel_base_ever;
    public float max_num_rebel_base = 1f;

    /// <summary>The fighters in training when a new insurgent base is built.</summary>
    public int rebel_base_starting_spawn;

    /// <summary>Additional fighters in training, for the next new base only.</summary>
    public int unused_base_bonus;

    [SerializeVersion(V4)]
    public bool rebel_raid;

    [SerializeVersion(V4)]
    public int rebel_raid_max_steps = 2;
    public float total_army;
    public float army_limit;
    public float army_training_timer;
    public bool army_training_mission;
    public float army_training_size;
    public int num_forts;

    /// <summary>Garrisons that have been proposed, but not built yet.</summary>
    public int potential_num_forts;
    public bool peace_complete;

    /// <summary>A turn, like <see cref="peace_completed_date"/>.</summary>
    public int peace_talks_start_date;
    public int peace_completed_date;
    public int min_post_peace_rep = 2;

    // Population totals and attack missions
    /// <summary>Indexed by <see cref="CoreZoneType"/>.</summary>
    public int[] total_gov_supporters_by_zone_type = new int[3];
    public int[] total_hostile_supporters_by_zone_type = new int[3];
    public int gov_supporter;
    public int neutral_supporter;
    public int hostile_supporter;
    public int rebel_rebel;
    public int rebel_rebel_traveling;

    [SerializeVersion(V3)]
    public int rebel_rebel_hiding;
    public int total_rebels_killed;
    public int dead_population;
    public float hostile_supporter_perc;
    public float gov_supporter_perc;
    public float average_zone_gov_supporter_perc;
    public float total_rebels_spawned;
    public float total_reb_control_respawn_count;
    public float max_rebels_reduced_count;

    /// <summary>The maximum number of fighters minus the present one.</summary>
    public float total_rebels_potential;
    public float total_rebels_converted;

    /// <summary>Whether the insurgents attack more often, and from further away.</summary>
    public bool kill_player;

    [SerializeVersion(V3)]
    public float attack_mission_chance = 0.15f;

    [SerializeVersion(V3)]
    public int attack_mission_cooldown = 11;
    public float int_soldier_pop_opinion_mod;

    // Income and discounts
    public float income;
    public float costs;
    public float net_income;
    public float money_boost;
    public float gov_income_pot;
    public float pot_turn_increase;

    /// <summary>A part of the budget, per turn, that does not depend on reputation.</summary>
    public float base_pot_turn_increase = 0.08f;
    public int income_turn_count = 12;
    public float total_income_pot_awarded = 10f;
    public float income_time_reduction;
    public float tech_income;

    /// <summary>A share of the price that is added to it, so a discount is negative.</summary>
    public float civilian_tech_time_discount;

    /// <summary>Money that is added to the price as well.</summary>
    public float civilian_tech_time_discount_num_change;

    /// <summary>See <see cref="civilian_tech_time_discount"/>.</summary>
    public float military_tech_time_discount;
    public bool ngo_approached;

    /// <summary>How quickly charities provide free initiatives.</summary>
    public float civilian_mutation;
    public float civilian_mutation_counter;
    public float civilian_mutation_trigger = 50f;
    public bool charity_corruption_stop;
    public bool charity_inflation_stop;
    public float inflation_multiplier = 1f;

    // Inflation and support for development
    public float civ_temp_inflation;
    public float civ_base_inflation;
    public float gov_temp_inflation;
    public float gov_base_inflation;
    public float mil_temp_inflation;
    public float mil_base_inflation;

    /// <summary>Recent purchases in each tab, which raise the tab's inflation.</summary>
    public float recent_num_civ_tech;
    public float recent_num_gov_tech;
    public float recent_num_mil_tech;
    public float total_ongoing_costs;
    public float build_point_remote_support;
    public float build_point_urban_support;
    public float build_point_rural_support;
    public float rebels_alive;
    public float average_zone_size;
    public float mountain_adapt;
    public float rural_level;

    // Timers and stability
    /// <summary>The turns until the insurgency starts.</summary>
    public int invasion_shock = 115 + Rand1.Int(-1, 1);
    public int turns_since_insurgency_started;
    public bool military_requested;
    public int turns_since_military_deployed;

    /// <summary>Not a number of turns: how impatient people are for stability.</summary>
    public float turns_since_zone_stabilised;
    public float rebel_aggression_mod = 1f;
    public float terror_chance;
    public int terror_campaign_count;
    public bool terror_campaign;
    public int terror_attack_successful_count;
    public int max_spawn_campaign_count;
    public int spawn_campaign_count;
    public int num_tech_choice = 2;

    [Saved]
    float _stability;
    public float stability_perc;
    public float stability_target = 100f;
    public float stability_change;

    /// <summary>The turns for which <see cref="stability"/> is frozen.</summary>
    public int stability_clampdown;
    public float average_zone_stability_progress;
    public float average_security_perc_across_zones;
#pragma warning disable CS0169 // Only needed to read older saves.
    [SerializeVersion(V29)]
    float prevAuthority;

    [SerializeVersion(V29)]
    float prevAuthLocal;
#pragma warning restore CS0169
    [SerializeVersion(V29)]
    public float supportCostDiscount;

    [SerializeVersion(V29)]
    public float supportCostDiscountReduction;

    [NonSerialized]
    public AverageChange authority_change = new(10);

    // Reputation: its parts, their totals and this turn's pending changes. These include the fields that start with
    // "stab_change_".
    /// <summary>From decisions, extended tours and opium.</summary>
    public float int_support_authority;
    public float no_progress_auth;
    public float total_afghan_support;
    public float rebel_activity_authority;
    public float total_corruption_authority;
    public bool expectation_mgmt;
    public bool reset_expectations;
    public bool martial_law_activated;
    public float total_zone_takeover;
    public float total_terror_attack;
    public float total_rebel_activity;

    /// <summary>What extending the tours of Coalition soldiers has cost.</summary>
    public float total_maintenance;
    public float total_other;

    [SerializeVersion(V26)]
    public float total_opium;
    public float total_other_negative;

    [SerializeVersion(V26)]
    public float total_opium_negative;

    /// <summary>What stabilising zones has earned.</summary>
    public float total_afghan;
    public float starting_authority = 80f;

    /// <summary>The lowest reputation so far. It lowers the budget.</summary>
    public float lowest_authority = 100f;
    public float max_authority;
    public float stab_change_zone_takeover;
    public float stab_change_terror_attack;
    public float stab_change_rebel_activity;
    public float auth_change_no_progress;
    public float auth_change_maintenance;
    public float auth_change_other;

    [SerializeVersion(V26)]
    public float auth_change_opium;
    public float auth_change_afgan;
    public float auth_change_corruption;

    [SerializeVersion(V29)]
    public float auth_change_perk_tech_purchases;
    public bool dev_cheat_suppression;

    // Military modifiers and initiative flags
    public float tech_cost_mod = 1f;
    public int army_fort_unit_max = 3;
    public float nat_soldier_strength_mult = 4f;
    public float int_soldier_strength_mult = 20f;

    /// <summary>No rule reads it.</summary>
    public float soldier_unit_strength_mult = 1f;

    [SerializeVersion(V3)]
    public float soldier_tank_strength = 3.5f;

    [SerializeVersion(V3)]
    public bool tank_support;
    public float mountain_army_combat_mod = 1f;
    public float desert_army_combat_mod = 1f;
    public float urban_army_combat_mod = 1f;
    public float mountain_soldier_combat_mod;
    public float desert_soldier_combat_mod;
    public float urban_soldier_combat_mod;
    public float soldier_n2g_sup_perception = -2f;
    public float soldier_n2r_sup_perception = -4f;
    public float soldier_suppression_mult = 1f;
    public float soldier_search_mod = 1f;
    public float soldier_collateral_mult = 1f;
    public float airstrike_accuracy = 1f;
    public float airstrike_strength = 1f;
    public bool bunker_buster_1;
    public bool bunker_buster_2;
    public bool strategic_deployment = true;
    public bool strategic_cooperation;

    [SerializeVersion(V3)]
    public bool cave_tactics;

    [SerializeVersion(V3)]
    public bool fuel_boost;
    public bool nat_fast_travel;
    public float soldier_travel_diff_mod = 0.8f;
    public int nat_soldier_travel_increase = 1;
    public bool fort_policing_1;
    public bool fort_policing_2;
    public bool fort_outreach;
    public bool fort_soldier_boost;
    public bool warlord_fort;
    public bool corrupt_nat_soldiers;

    /// <summary>The turn after which lack of stability costs reputation.</summary>
    [SerializeVersion(V5)]
    public float delay_to_lack_stability = 160f;
    public bool aa_builder_corruption_reduction;
    public bool gov_support_bar_visible;
    public bool corruption_bar_visible;
    public bool advanced_drone_aa;
    public bool dev_aid_builder_upgrade;

    /// <summary>Added to the money that development aid requires. No rule raises it above 0.</summary>
    public float dev_aid_builder_impact;

    /// <summary>Whether the game continues after its end.</summary>
    public bool debug_resume;

    // Money and training
    [SerializeVersion(V1)]
    [CreatorVariable(
        "Currency",
        CreatorVariable.Category.Cat3,
        "The spendable currency within the game",
        modifiable: true
    )]
    public float dollar_currency = Rand1.Int(27, 29);
    public float dollar_currency_payday = Rand1.Int(4, 6);

    /// <summary>Money from the other player since the last check for cheats.</summary>
    [SerializeVersion(V32)]
    public float gifted_amount_diff;
    public float dollar_currency_last_payday;

    /// <summary>The money that has been saved up for the next payment of the budget.</summary>
    public float dollar_currency_pot = 15f;

    /// <summary>Side income, which is paid out in whole dollars.</summary>
    public float dollar_interest_pot;
    public float dollar_interset_pot_TOTAL;
    public float accelerate_negotiation_progress;
    public int int_soldier_train_time = 5;
    public int nat_soldier_train_time = 90;

    [SerializeVersion(V3)]
    public int tank_attachment_training_mod = 5;
    public float mult_training_penalty_mod;

    /// <summary>The random source for set-up. In challenges, its seed is fixed.</summary>
    [NonSerialized]
    public IRand rand;
}
