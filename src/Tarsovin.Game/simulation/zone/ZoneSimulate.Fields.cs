using static com.vantorstudios.foundation.SerializationVersion;

namespace vantor.game;

// Sheets, scenarios and saves address these fields by name, and saves before version 39 by position:
// never rename or reorder them, and keep them all in this one file. There are many that no rule reads.
public partial class ZoneSimulate
{
    public const float convoy_expected_base_value = 0.1f;

    // Scenarios and the eruption
    [SerializeVersion(V36)]
    public bool scenario_strike_has_heli;

    [SerializeVersion(V36)]
    public float scenario_defense_kill_counter;

    [SerializeVersion(V36)]
    public bool scenario_defense_has_sentry;

    [SerializeVersion(V36)]
    public bool scenario_defense_sentry_in_combat;

    [SerializeVersion(V36)]
    public float scenario_defense_turn_counter = 60f;

    [SerializeVersion(V38)]
    public bool eruption_zone_active;

    [SerializeVersion(V38)]
    public bool eruption_zone_picked;

    [SerializeVersion(V38)]
    public bool eruption_zone_evacuated;

    [SerializeVersion(V38)]
    public int eruption_zone_count;

    [SerializeVersion(V38)]
    public float eruption_zone_timer;

    // Versus modifiers and opium
    [SerializeVersion(V30)]
    public float rebel_strength_mod_bucket = 1f;

    [SerializeVersion(V30)]
    public bool no_rebel_flee;

    [SerializeVersion(V26)]
    public bool opium_warlord_shutdown;

    [SerializeVersion(V26)]
    public float opium_production;

    [SerializeVersion(V26)]
    public int opium_hostile_population;

    [SerializeVersion(V26)]
    public int opium_hostile_population_last_max;

    [SerializeVersion(V26)]
    public int opium_neutral_population;

    [SerializeVersion(V26)]
    public int opium_neutral_population_last_max;

    [SerializeVersion(V26)]
    public int opium_turns_since_last_had_field;

    [SerializeVersion(V26)]
    public int opium_local_fields_destroyed;

    [SerializeVersion(V26)]
    public bool has_opium;

    // Timers and starting conditions
    [SerializeVersion(V26)]
    public int turns_since_gov_control;

    [SerializeVersion(V26)]
    public int soldier_present_timer;

    [SerializeVersion(V13)]
    public bool initial_rebel_control;

    /// <summary>Whether the zone has been stable since the start. To stay so, it only needs security.</summary>
    [SerializeVersion(V13)]
    public bool force_gov_control;

    [SerializeVersion(V13)]
    public bool has_vip;
    readonly ZoneController zone;

    [SerializeVersion(V13)]
    public int road_upgrades_complete;

    // People
    public float zone_starting_gov_sup_perc;
    public float zone_starting_hostile_sup_perc;

    /// <summary>The fixed shares are people who do not change sides for now.</summary>
    public float gov_fixed_population_perc;
    public float neutral_fixed_population_perc;
    public float rebel_fixed_population_perc;

    [FromSpreadsheet]
    public int initial_population = 100;

    /// <summary>Without the dead.</summary>
    public float total_zone_pop;

    // How the people see the government
    /// <summary>How much people like the government, before publicity and concerns are taken into account.</summary>
    public float gov_perception;

    /// <summary>The final value, which makes people change sides.</summary>
    public float modified_gov_perception;

    /// <summary>Habituation: the longer people are pleased, the less it moves them.</summary>
    public float gov_perception_decay;

    /// <summary>The goodwill that has spread from the headquarters to this zone.</summary>
    public float gov_perception_emitted;
    public float gov_perception_emitted_max;
    public float gov_perception_local_mod;
    public float gov_perception_local_change;
    public float gov_perception_expectations_fail_count;

    /// <summary>How much convoy traffic the insurgents expect here.</summary>
    [SerializeVersion(V4)]
    public float convoy_route_expected_count;
    public float builder_prob_mod;

    // How the people see the insurgency
    public float hostile_perception;
    public float modified_hostile_perception;
    public float hostile_perception_local_mod;

    /// <summary>What the government does about the insurgents' standing. Negative values reduce it.</summary>
    public float hostile_perception_local_gov_mod;

    /// <summary>See <see cref="gov_perception_decay"/>.</summary>
    public float hostile_perception_local_gov_mod_decay;

    // Neighbours, as counted this turn
    /// <summary>Zones that insurgents control, without soldiers in them.</summary>
    public float neighbour_rebels_territory_count;

    /// <summary>The largest <see cref="rebel_territory"/> of a neighbour.</summary>
    [SerializeVersion(V8)]
    public int neighbour_max_rebel_territory;
    public int neighbours_with_rebels;
    public int neighbour_zone_gov_control_count;

    // The insurgency in the zone
    /// <summary>For how many more turns the last flight of insurgents from or to here counts as recent.</summary>
    public int recent_flee_count;

    [SerializeVersion(V3)]
    public int total_flee_count;

    /// <summary>How well the insurgents serve the people here, from 0 to 20.</summary>
    public float rebel_services;
    public float zizod_iriome_contribution;
    public float rebel_cost_contribution;
    public float rebel_troop_cost;
    public float rebel_services_cost;
    public float rebel_reach;
    public float readonly_rebel_reach;
    public int times_overrun_by_rebels;
    public int times_destabilised;

    /// <summary>How much the insurgents want the zone.</summary>
    public float attack_priority;

    [SerializeVersion(V3)]
    public float attack_priority_mod;

    [FromSpreadsheet, SerializeVersion(V4)]
    public float attack_priority_starting_mod;

    [CreatorVariable(
        "Rebels Present",
        CreatorVariable.Category.Cat2,
        "This is where rebels are found",
        modifiable: true
    )]
    public bool rebels_present;
    public float local_rebel_development;
    public float local_rebel_development_mod;
    public float rebel_preparation;
    public float local_rebel_fear;
    public float rebel_time_until_move;

    /// <summary>Fighters who appear in the zone's next turn, or a turn later if it has no insurgents yet.</summary>
    public int local_autospawn;
    public int rebel_spawn_timer = 10 + Rand1.Int(0, 20);

    /// <summary>Whether the zone has no room for more fighters.</summary>
    public bool rebel_spawn_block;
    public bool neighbour_has_rebel_spawn_block;

    /// <summary>The fighters in training at the insurgent base here.</summary>
    public int rebel_base_spawn_pot;
    public bool attack_zone_action;
    public float rebel_terror_attack_chance;
    public float rebel_activity_chance_mult;
    public float rebel_spawn_emit;
    public float rebel_spawn_emit_source;
    public bool terror_campaign;
    public bool spawn_campaign;
    public int spawn_campaign_stop_count;
    public int terror_attack_successful_temp;
    public int terror_attack_successful_count;
    public bool initial_rebels_spawned;

    /// <summary>Whether <see cref="initial_rebels"/> fighters appear in the next turn.</summary>
    public bool uprising_successful;
    public bool uprising_mission_prepare;
    public float rebel_rebel_fight_flee;

    // Control and security
    public int zone_control;
    public bool zone_rebel_control;

    /// <summary>Whether the zone is stable.</summary>
    public bool zone_gov_control;

    /// <summary>Whether stable zones have ever linked the zone to the headquarters. Never reset.</summary>
    public bool gov_control_connected_hq;

    /// <summary>In turns. Once the insurgency has started, each turn counts twice.</summary>
    public float time_zone_rebel_control;

    [FromSpreadsheet]
    public float security_level;

    /// <summary>The security that police and projects provide, without soldiers and garrisons.</summary>
    public float security_level_max;

    /// <summary>The share of the attainable security. 1 is secure.</summary>
    public float security_level_perc = 1f;

    /// <summary>The attainable security in the last turn without insurgents here.</summary>
    public float old_modified_security_level_max;
    public int force_security;
    public float long_term_insecurity;

    // Stability
    /// <summary>The share of supporters at which the zone is fully behind the government.</summary>
    public float gov_control_target = 1f;
    public float old_gov_control_target = 1f;

    /// <summary>
    /// The smaller of <see cref="population_support_percentage"/> and <see cref="security_level_perc"/>, plus
    /// <see cref="peace_gov_control_bonus"/>. 1 is stable. With <see cref="force_gov_control"/>, it is 1.
    /// </summary>
    public float stability;

    /// <summary>Stability that comes by itself after the war or, in versus, in a region without insurgents.</summary>
    public float peace_gov_control_bonus;

    /// <summary>The supporters divided by <see cref="net_population_target"/>. 1 is enough.</summary>
    public float population_support_percentage;
    public float net_population_support;

    /// <summary>The supporters that a stable zone needs.</summary>
    public float net_population_target;

    /// <summary>How many more supporters a stable zone needs. Negative if there are more than enough.</summary>
    public int net_population_needed;
    public int zone_stabilised_count;

    // Resentment and police
    public float temp_military_control;
    public float resentment_gain;
    public int visible_resentment_count;

    /// <summary>The share of goodwill that is lost because of Coalition soldiers.</summary>
    public float int_soldier_resentment_impact;
    public readonly Population local_gov_police;
    public float police_spawn_count;

    // Development and reach
    /// <summary>The work that soldiers have contributed since the zone's last turn.</summary>
    public float build_point_temp;

    /// <summary>The progress of each project per turn.</summary>
    public float build_point_actual;
    public float local_build_point_bonus;
    public int build_priority;

    /// <summary>Grows while the zone's concern is not met and no insurgents are near.</summary>
    [SerializeVersion(V4)]
    public float priority_time_mod;

    /// <summary>The share of support that the unmet concern costs.</summary>
    [SerializeVersion(V4)]
    public float priority_modifer;
    public float average_gov_terrain_mod;

    /// <summary>How much influence the government has here, from 0 to 1.</summary>
    public float gov_reach;

    /// <summary>How easy it is to travel in the zone.</summary>
    public float internal_gov_travel;

    /// <summary>The zone's own sources of intel. <see cref="new_intel_reach"/> also has its neighbours'.</summary>
    public float new_intel_rating;
    public float new_intel_reach;

    /// <summary>
    /// The part of <see cref="security_level_max"/> that stays when insurgents take the zone. The rest shrinks by 40%.
    /// </summary>
    public float police_mod_on_security;

    /// <summary>1 is the average.</summary>
    public float relative_zone_size;
    public float local_governance_max;
    public float local_governance;

    /// <summary>The zone's share of the region's people.</summary>
    public float zone_pop_perc;
    public float temp_variable_logging_1;
    public float temp_variable_logging_2;
    public float temp_variable_logging_3;

    // What the insurgents show of themselves
    public bool rebel_hidden = true;
    public bool rebel_active;

    /// <summary>Whether to show an explosion. Then reset.</summary>
    public bool rebel_visual_activity;

    /// <summary>Whether to show the effect for new fighters. Then reset.</summary>
    public bool rebel_visual_spawn_activity;
    public float turns_until_rebel_hidden = -1f;
    public float rebel_activity_count;

    // Combat
    /// <summary>Grows with each turn that soldiers spend here, up to 10.</summary>
    public float local_soldier_preparedness;
    public bool soldier_present_before_rebels;

    /// <summary>The turns that the fight has lasted.</summary>
    public float fight_counter;

    /// <summary>How long insurgents have been here, in turns. Fades when they are gone.</summary>
    public float rebel_present_timer;
    public float search_timer;
    public bool search_active;

    /// <summary>0.5 is even; at 1 the soldiers have won.</summary>
    public float fight_progress = 0.5f;
    public float fight_progress_previous;

    /// <summary>How many groups of insurgents were killed here, or fled here from a lost fight.</summary>
    public int fights_won;
    public int fight_losing_streak;

    [SerializeVersion(V4)]
    public bool fight_active_losing;

    /// <summary>Whether the beaten insurgents are on their way out.</summary>
    public bool victory_in_progress;
    public bool airstrike_victory_in_progress;
    public float fight_timer_previous;
    public bool fight_active;

    /// <summary>Whether the two sides have found each other.</summary>
    public bool fight_ready;
    public float soldier_bonus_gov_perception;
    public float soldier_bonus_anti_hostile_perception;
    public float rebel_strength;
    public float rebel_strength_mod = 1f;
    public float int_soldier_strength;
    public float nat_soldier_strength;
    public float total_soldier_strength;

    // Territory and garrisons
    /// <summary>The number of zones in the insurgents' connected territory that includes this one.</summary>
    public int rebel_territory;
    public int rebel_unit_territory;
    public int army_units_promised;
    public int num_forts;

    /// <summary>
    /// Whether a neighbour has ever had a garrison or the headquarters, and no insurgents at that time. Never reset.
    /// </summary>
    public bool neighbour_has_fort;

    /// <summary>
    /// The neighbours with soldiers, plus the garrisons and headquarters in neighbours without insurgents, divided by
    /// the number of neighbours.
    /// </summary>
    public float soldier_neighbours_perc;
    public float fort_reinforcements;

    // Air strikes
    /// <summary>Strikes since the zone's last turn.</summary>
    public int air_strike_active;
    public int air_strike_last_turn = -9999;

    /// <summary>The lingering effect of earlier strikes.</summary>
    public float air_strike_active_count;
    public float air_strike_miss_count;
    public int airstrike_collateral_hit;
    public int airstrike_collateral_miss;
    public float incremental_hit_increase;
    public float local_cover_up_count;

    // Bases, surveillance and intel
    /// <summary>Attracts drones, because a base might be here. Fades, and is reset when the zone is watched.</summary>
    public float potential_rebel_base;

    /// <summary>Whether the player is about to be offered a garrison here.</summary>
    public bool spawn_fort_here;
    public bool has_airdrop;
    public bool has_surveillance;

    /// <summary>
    /// The better of <see cref="intel"/> and <see cref="secondary_intel"/>, but at most
    /// <see cref="WorldSimulation.soldier_intel_max"/>.
    /// </summary>
    public float adjusted_intel;

    /// <summary>What people and initiatives know. 1 is full intel, and more takes longer to fade.</summary>
    public float intel;
    public float intel_maxima;
    public float building_intel_gain;
    public bool full_intel;
    public bool ever_intel;

    /// <summary>Intel that lasts only while soldiers or a drone are here.</summary>
    public float secondary_intel;
    public bool neighbour_soldier_intel;
    public bool camp_discovered;
    public float camp_discover_chance;

    /// <summary>Not a probability: what people know of the insurgent base. Above 1, it is discovered.</summary>
    public float base_camp_discover_chance;
    public bool destroy_camp;

    // Name and what stands in the zone
    [FromSpreadsheet]
    public string real_zone_name = "";
    public bool has_rebel_base;
    public bool neighbour_has_rebel_base;

    [FromSpreadsheet]
    public bool has_militairy_hq;

    [SerializeVersion(V3)]
    public bool has_tank;

    [SerializeVersion(V4)]
    public bool has_expert;

    [SerializeVersion(V4)]
    public int neighbour_num_experts;

    [SerializeVersion(V13)]
    public bool has_rural_specialist;

    [SerializeVersion(V13)]
    public bool has_remote_specialist;

    [SerializeVersion(V13)]
    public bool has_urban_specialist;
    public int num_int_soldiers;
    public int num_nat_soldiers;

    /// <summary>Coalition units in neighbouring zones that support a fight here.</summary>
    public int num_int_support;

    /// <summary>National units that do so.</summary>
    public int num_nat_support;

    // Shares of the people
    [FromSpreadsheet]
    public float gov_support_perc;

    [FromSpreadsheet]
    public float hostile_support_perc;
    public float neutral_support_perc;

    /// <summary>How much the zone leans towards the insurgency.</summary>
    [FromSpreadsheet]
    public float taliban_bias = 1f;

    // Changes of reputation, not of stability, collected and cleared by the world each turn
    public float stab_change_zone_takeover;
    public float stab_change_terror_attack;
    public float stab_change_rebel_activity;
    public float stab_change_pop_support;

    // Last turn's flows
    /// <summary>A sum of the flows in both directions, not their difference.</summary>
    public float net_gov_supporter_change;

    /// <summary>See <see cref="net_gov_supporter_change"/>.</summary>
    public float net_hostile_supporter_change;

    [SerializeVersion(V4)]
    public float temp_variable_logging2;

    // Population groups and buildings
    public readonly Population gov_supporter;
    public readonly Population neutral_supporter;
    public readonly Population hostile_supporter;
    public readonly Population dead_population;

    /// <summary>One bit for each type of generic building that stands here.</summary>
    public DynBitSet genericBuildingsPresent = new();

    // Flows to apply at the end of the turn: g government, n neutral, r hostile, d dead, rr fighters
    public float old_rebel_supporter;
    public float n2g;
    public float g2n;
    public float n2r;
    public float r2n;
    public float r2rr;
    public float g2d;
    public float n2d;
    public float r2d;

    /// <summary>The remainder of a fighter that has not been added or removed yet.</summary>
    public float r2rr_bucket;
    public float army_change_bucket;

    /// <summary>The size of the pending uprising.</summary>
    public int initial_rebels;

    // Terrain and presentation
    [FromSpreadsheet]
    public float road_assessment;
    readonly WorldController world;

    /// <summary>The zone's size.</summary>
    [FromSpreadsheet, SerializeVersion(V4)]
    public int num_hexes;

    /// <summary>Whether no project can start here.</summary>
    public bool no_go_zone;

    /// <summary>In turns. Negative if projects can start here, or if the end of the ban is not fixed.</summary>
    public float time_until_no_go_zone_lifted = -1f;
    public float[] terrain_percentages = [];
    public float field_quality = 1f;
    public float urban_level;
    public float rural_level;
    public bool force_rebels_visible;
    public bool force_rebels_hidden;

    [SerializeVersion(V35)]
    public bool ignore_priorities;

    // The values that the overlays were last drawn for
    readonly FloatChanged road_assessment_changed = new(float.NaN);
    readonly FloatChanged population_support_percentage_changed = new(float.NaN);
    readonly FloatChanged security_level_perc_changed = new(float.NaN);
    readonly BoolChanged zone_rebel_control_changed = new(false);
    readonly IntChanged rebel_rebel_changed = new(int.MinValue);
    readonly IntChanged neighbours_with_rebels_changed = new(int.MinValue);

    // Last turn's values
    public float last_percentage;
    public float last_security_level;
}
