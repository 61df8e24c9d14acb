namespace vantor.game;

/// <summary>The region-wide state of one game, and the rules that change it each turn.</summary>
public partial class WorldSimulation : ISliders, ISimulateQ0, ISimulationSetup, HudSelectable, ILogger, Serializable
{
    public WorldSimulation(WorldController world, IRand rand)
    {
        this.world = world;
        this.rand = rand;
        ledger = new MoneyLedger(this);
    }

    public MoneyLedger ledger { get; }

    public WorldSimulation global => this;
    public int gameturn => Simulator.gameturn;

    /// <summary>The player's reputation.</summary>
    public float authority => HasReputationCheat ? 100f : localAuthority;

    public float localAuthority =>
        starting_authority
        + int_support_authority
        + no_progress_auth
        + rebel_activity_authority
        + total_corruption_authority
        + total_afghan_support;

    /// <summary>
    /// Reputation including this turn's pending changes, so that the effect of a choice is visible immediately.
    /// </summary>
    public float visualAuthority =>
        HasReputationCheat
            ? 100f
            : localAuthority
                + auth_change_other
                + auth_change_opium
                + auth_change_afgan
                + auth_change_corruption
                + auth_change_maintenance;

    /// <summary>
    /// Like <see cref="visualAuthority"/>, but also includes pending losses that count as insurgent activity, such as
    /// the price of a peace deal.
    /// </summary>
    public float shownAuthority =>
        HasReputationCheat
            ? 100f
            : visualAuthority
                + RebelAuthorityWeight
                    * (stab_change_zone_takeover + stab_change_terror_attack + stab_change_rebel_activity);

    /// <summary>A factor for the reputation that insurgents cost the player.</summary>
    public float RebelAuthorityWeight => world.launchdata.isMultiplayer ? coop_rebel_auth_mod : rebel_auth_mod;

    // max_authority is 0 until the region's first turn has run.
    public float scale_of_loss => max_authority == 0f ? 0f : 1f - authority / max_authority;

    public bool peace_or_control_victory => control_point_victory || peace_complete || peace_victory_override;

    /// <summary>The percentage of zones that are stable. It is frozen while a clampdown runs.</summary>
    public float stability
    {
        get => _stability;
        set
        {
            if (stability_clampdown < 1)
                _stability = value;
        }
    }

    public int total_rebels => rebel_rebel + rebel_rebel_traveling + rebel_rebel_hiding;
    public int total_population =>
        neutral_supporter + rebel_rebel + gov_supporter + hostile_supporter + dead_population;
    public float secure_gov_supporter_perc => (float)secure_gov_supporter_pop / total_population;

    /// <summary>The maximum number of fighters in the insurgency.</summary>
    public float rebel_max_strength_total_float =>
        MathF.Max(
            1f,
            MathF.Floor(
                (
                    rebel_max_strength_versus
                    + rebel_max_strength_coop
                    + rebel_max_strength_opium
                    + rebel_max_strength_foreign
                    + rebel_max_strength_local
                    + rebel_max_strength_gov_sup
                ) * rebel_max_strength_coop_mod
            )
        );

    public int rebel_max_strength_total => (int)rebel_max_strength_total_float;

    public float total_inflation =>
        civ_temp_inflation
        + civ_base_inflation
        + gov_temp_inflation
        + gov_base_inflation
        + mil_temp_inflation
        + mil_base_inflation;

    public float money_spent_inflation => initiatives_money_spend - initiatives_money_spend_no_inflation;

    /// <summary>Multiplied by <see cref="pr_mod"/>, this is the Support Level that players see.</summary>
    public float total_visual_pro_gov =>
        (visual_pro_gov + gov_perception_max - 0.2f * hostile_perception_max) * (1f - corruption_impact_gov_perception);

    /// <summary>The publicity that counts. On easier levels, it is closer to the highest possible one.</summary>
    public float modified_pr_mod =>
        (pr_mod + pr_dificulty_average_unit * total_pr_mod) / (pr_dificulty_average_unit + 1f);

    /// <summary>The government's mean firmness in the peace talks. Below 1, the deal favours the insurgents.</summary>
    public float deal_compromise_mod => deal_compromise_total / deal_compromise_count;

    public float negotiation_round_length =>
        (required_negotiation_points - total_negotiation_points)
        / (negotiation_round_number - negotiation_rounds_complete);

    public float peace_sell_authority_cost =>
        MathF.Ceiling(
            MathF.Max(0f, (60f + 20f * (1f - peace_deal_succeed_perc)) * (1f - 0.1f * 1.2f * MathF.Sqrt(stability)))
        );

    public float rebel_peace_authority_cost => (authority - peace_sell_authority_cost - 1f) * 0.03f * total_rebels;

    /// <summary>
    /// A factor for the chance of narrative decisions and events. It is 0 in the first turns, and then higher the fewer
    /// insurgents there are.
    /// </summary>
    public float narrative_lack_of_activity_chance
    {
        get
        {
            if (gameturn < (difficulty == Difficulty.Casual ? 60 : 30))
                return 0f;
            float activity = 0.035f * MathF.Pow(num_zone_rebel_control, 2f) + 0.0018f * MathF.Pow(total_rebels, 2f);
            return MathF.Max(0.02f, 1f - activity);
        }
    }

    public int opium_num_fields_undiscovered => opium_num_fields - opium_num_fields_discovered;
    public int convoy_turns_until_spawn => convoy_base_delay - convoy_turns_since_last_deployment;

    public float convoy_truck_actual_value =>
        convoy_truck_construction_value * (1f - convoy_supplies_missing_mod) * (0.5f + 0.5f * (1f - corruption));

    internal bool IsVersus => world.launchdata.IsVersus;

    bool HasReputationCheat => HasCheat(Cheat.Reputation);

    internal bool IsScenario(MetaVariables.OfficialScenario scenario) =>
        world.launchdata.scenario?.meta.officialScenario == scenario;

    internal bool HasHired(Staff adviser) => world.staff.Contains(adviser.ordinal);

    bool HasCheat(Cheat cheat) => world.cheats.Contains(cheat.ordinal);

    /// <summary>The value for this game's difficulty.</summary>
    internal float ByDifficulty(float casual, float normal, float brutal, float megaBrutal) =>
        difficulty switch
        {
            <= Difficulty.Casual => casual,
            Difficulty.Normal => normal,
            Difficulty.Brutal => brutal,
            _ => megaBrutal,
        };

    public void MultiplyOpiumProduction(float factor)
    {
        foreach (var zone in world.zones)
            zone.local.opium_production = Maths.Clamp01(zone.local.opium_production * factor);
    }

    public void UpdateOverview(ZoneOverview overview) { }

    public string SelectBottomBar() => "region";

    public void UpdateBottomBar(BottomBar bottom) => bottom.regionConsole.ReloadGui();

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("WorldSimulation");
        context.Serialize(ref opname);
        context.Serialize(rebel_victory_belief_calc_average);
        context.Serialize(r_belief_zone_control_average);
        context.Serialize(r_belief_rebel_num_average);
        context.Serialize(gov_victory_belief_calc_average);
        context.Serialize(gov_belief_zone_control_average);
        context.Serialize(gov_belief_soldier_num_average);
        for (int zoneType = 0; zoneType < 3; zoneType++)
        {
            context.Serialize(ref total_gov_supporters_by_zone_type[zoneType]);
            context.Serialize(ref total_hostile_supporters_by_zone_type[zoneType]);
        }
        context.Serialize(authority_change);
        context.Serialize(GetType(), this);

        if (phase == Phase.Loading)
            lastTip = GetLoseTip();

        if (version >= SerializationVersion.V13)
        {
            int priority = (int)super_priority;
            context.Serialize(ref priority);
            super_priority = (TechVariables.ZoneActionPriorityType)priority;
            context.Serialize(cost_minor_increase_techs);
        }
    }
}
