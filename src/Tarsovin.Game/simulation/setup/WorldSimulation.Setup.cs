/*
 * Prepares a new region in steps, one group for each load phase. Primary turns the launch record
 * into starting numbers, SpawningPrimary sizes the insurgency and marks territory, Secondary
 * counts people and places the headquarters, and NexusPlaced adds the structures around it. The
 * steps communicate only through fields of the simulation and its zones, so a number must be final
 * before the phase that reads it. The Apply methods mix additions with factors, which makes their
 * order part of the result.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    /// <summary>
    /// Whether the map has its special features: caves, dam, opium, oil or volcano. Campaigns, challenges and matches
    /// do without them, and place caves of their own.
    /// </summary>
    internal bool HasMapFeatures => !IsCampaignChallengeOrMatch && !disable_map_features;

    /// <summary>
    /// Tests isChallengeCampaign, which is not the isChallenge flag that the placement of
    /// structures looks at.
    /// </summary>
    bool IsCampaignChallengeOrMatch => world.launchdata.isChallengeCampaign || world.launchdata.isMultiplayer;

    bool IsMap(Launcher map) => world.launchdata.meta == map;

    /// <summary>
    /// Sets up a new region: the rules that follow from the launch record, the territories and the structures.
    /// </summary>
    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        // A phase without a case does nothing here, but still reaches the campaign's own Setup
        // below.
        switch (phase)
        {
            case LoadPhase.Primary:
                ApplyStartingModifiers();
                break;
            case LoadPhase.SpawningPrimary:
                // Reads starting_rebel_mod, which advisers and cheats change in the Primary phase,
                // so it can't run earlier.
                SizeInsurgentPool();
                MarkStartingTerritory();
                break;
            case LoadPhase.Secondary:
                CountStartingPopulation();
                ShowOpeningDialogs();
                PlaceOrRequestHeadquarters();
                PlaceEmbassies();
                PlaceInfrastructureProject();
                if (IsMap(Launcher.BlackGold))
                    SetUpBlackGold();
                break;
            case LoadPhase.NexusPlaced:
                // The order matters. Caves and tunnels look at the garrisons in a zone, tunnels
                // skip zones that have a cave, and oil derricks keep away from zones next to a
                // tunnel.
                PlaceGarrisons();
                PlaceDepots();
                PlaceCaves();
                PlaceTunnels();
                PlaceOilDerricks();
                break;
        }

        // The campaign comes after the general steps of the same phase, so it sees their results
        // and can override them.
        world.launchdata.campaign?.Setup(global, world, phase);
        // Runs last, so that the factor also covers income that the campaign has just changed.
        if (phase == LoadPhase.Primary)
            ScaleVersusIncome();
    }

    void ApplyStartingModifiers()
    {
        // Must come first, because many of the steps below choose their amounts by difficulty.
        difficulty = world.launchdata.difficulty;
        Log.Debug("Loading difficulty: {0} and partner {1}", difficulty, world.partner.ident);

        // Moving a step changes the outcome. An invasion_shock of 40 is cut to 4 by the insurgent
        // cheat, and a scenario that then adds 12 makes it 16; the other way round it would be 5.
        ApplyDifficulty();
        ApplyGameMode();
        ApplyAdvisers();
        ApplyCheats();
        EaseHostileMaps();
        ApplyMapRules();
        ApplyScenarioRules();
        ApplyGovernor();

        // The number of zones is the divisor in the next line, so the map needs at least one zone.
        num_zones = world.zones.Length;
        average_zone_size = world.zones.Sum(zone => zone.local.zone_size) / num_zones;
    }

    void ApplyGameMode()
    {
        var launch = world.launchdata;
        if (!IsVersus)
            advanced_tunnel_flee = true;
        if (launch.isChallengeCampaign)
            delay_to_lack_stability += difficulty > Difficulty.Brutal ? 20f : 10f;
        // Can apply together with the bonus above. A rebel_precontrol of 5 adds 20 on MegaBrutal
        // and 30 on the lower levels, so here the hardest level gets less, while above it gets
        // more.
        if (launch is { isMultiplayer: true, multiplayerMetadata: { } match })
            delay_to_lack_stability += match.rebel_precontrol * (difficulty > Difficulty.Brutal ? 4 : 6);
        // The challenge gets its Primary call from here, before advisers, cheats and scenario
        // rules change the same fields.
        launch.challenge?.Setup(this, world, LoadPhase.Primary);
    }

    /// <summary>
    /// Pairs each adviser with a deferred change, so building the table alters nothing. An adviser
    /// with two effects has two entries.
    /// </summary>
    void ApplyAdvisers()
    {
        (Staff adviser, Action effect)[] effects =
        [
            (Staff.Farmer, () => rural_civilian_terrain_mod += 0.1f),
            (Staff.VillageElder, () => remote_civilian_terrain_mod += 0.1f),
            (Staff.TownPlanner, () => urban_civilian_terrain_mod += 0.1f),
            (Staff.ReligiousLeader, () => rebel_reduce_amount_mod += 0.1f),
            (Staff.MilitiaChief, () => starting_rebel_mod -= 0.05f),
            (Staff.MilitiaChief, () => corruption_max += 0.02f),
            (Staff.TribalElder, () => ScaleInvasionShock(1.095f)),
            (Staff.Negotiator, () => negotiation_modifier *= 1.1f),
            (Staff.Tourist, () => starting_intel_zones += 2),
            (Staff.Celebrity, () => gov_perception_max += 1.5f),
            (Staff.TaxCollector, () => stability_tax_mod += 0.65f),
            (Staff.PrivateDonor, () => dollar_currency += 5f),
            (Staff.Realist, () => delay_to_lack_stability += 20f),
            (Staff.InvestigativeReporter, () => corrupt_manage_mod += 0.15f),
            (Staff.Instructor, () => mult_training_penalty_mod += 0.1f),
            (Staff.DrillSergeant, () => ScaleNationalTraining(0.84f)),
            (Staff.ArmsDealer, () => nat_soldier_strength_mult += 1f),
            (Staff.Tactician, () => chance_of_flee_failure = chance_of_flee_failure * 1.2f + 0.02f),
            (Staff.ArmchairArchitect, () => random_hq_placement = true),
            (Staff.ArmchairArchitect, () => dollar_currency += 6f),
        ];
        // Each entry is checked by itself, in table order. For the tactician, a
        // chance_of_flee_failure of 0.1 becomes 0.1 * 1.2 + 0.02 = 0.14.
        foreach (var (adviser, effect) in effects)
            if (HasHired(adviser))
                effect();
    }

    void ApplyCheats()
    {
        if (HasCheat(Cheat.Super_soldier))
        {
            Log.Info("Super soldier cheat applied.");
            int_soldier_strength_mult += 15f;
            nat_soldier_strength_mult += 15f;
        }
        if (HasCheat(Cheat.Insurgent))
        {
            Log.Info("Insurgent cheat applied.");
            // Works on the value that the advisers have already scaled: 20 turns become 22 with
            // the tribal elder (21.9 rounded up), and then 2 here.
            invasion_shock = Maths.RoundToInt(invasion_shock * 0.1f);
            // SizeInsurgentPool multiplies this by 0.65 for each zone, so on a map of 40 zones the
            // cheat adds about 26 insurgents.
            starting_rebel_mod += 1f;
        }
        if (HasCheat(Cheat.Money))
        {
            Log.Info("Money cheat applied.");
            dollar_currency += 1000f;
        }
    }

    /// <summary>
    /// A governor without a branch here changes nothing at this point.
    /// </summary>
    void ApplyGovernor()
    {
        var governor = world.partner;
        if (governor == Partner.Economist)
        {
            dollar_currency += 30f;
        }
        else if (governor == Partner.General)
        {
            StartWithGarrison();
            ScaleNationalTraining(0.85f);
            RaiseCivilianPrices(0.33f);
        }
        else if (governor == Partner.Banker)
        {
            dollar_currency -= 10f;
            ApplyBankerInflation();
        }
        else if (governor == Partner.Smuggler)
        {
            ApplySmugglerTraits();
        }
        else if (governor == Partner.Warlord)
        {
            ScaleNationalTraining(0.1f);
            ApplyWarlordTraits();
        }
        else if (governor == Partner.TankCommander)
        {
            RaiseCivilianPrices(0.17f);
        }
        else if (governor == Partner.DevelopmentDirector)
        {
            inflation_multiplier *= 1.1f;
            // Multiplies with the factor above, so Brutal and MegaBrutal end at 1.1 * 1.15 =
            // 1.265.
            if (difficulty is Difficulty.Brutal or Difficulty.MegaBrutal)
                inflation_multiplier *= 1.15f;
        }
    }

    void StartWithGarrison()
    {
        // The delay until the next garrison grows with the number of those that are built or proposed. This one should
        // not count, so it is subtracted from the proposed ones.
        potential_num_forts -= 1;
        // Only a count for now. PlaceGarrisons builds the garrison in the NexusPlaced phase, when
        // the headquarters stands.
        num_forts_start += 1;
    }

    // Despite their names, these fields are added to the price.
    void RaiseCivilianPrices(float fraction)
    {
        civilian_tech_time_discount += fraction;
        civilian_tech_time_discount_num_change += 1f;
    }

    void ApplyBankerInflation() => inflation_multiplier *= difficulty == Difficulty.MegaBrutal ? 1.3f : 1.15f;

    void ApplySmugglerTraits()
    {
        auth_loss_corruption_mod += 0.05f;
        corruption_impact_mod += 0.2f;
        mult_training_penalty_mod += 0.1f;
    }

    void ApplyWarlordTraits()
    {
        // Cancels out the arms dealer's bonus of 1 when that adviser is hired.
        nat_soldier_strength_mult -= 1f;
        gov_perception_max -= 0.5f;
        hostile_perception_max += 1f;
    }

    // The invasion shock is the number of turns before the insurgency starts.
    void ScaleInvasionShock(float factor) => invasion_shock = Maths.CeilToInt(invasion_shock * factor);

    /// <summary>
    /// Rounding up keeps a positive time at 1 or more, even with the warlord's factor of 0.1: 15
    /// becomes 2, and 5 becomes 1.
    /// </summary>
    void ScaleNationalTraining(float factor) =>
        nat_soldier_train_time = Maths.CeilToInt(nat_soldier_train_time * factor);

    void ScaleVersusIncome()
    {
        // Co-operative matches and single-player games leave here with their income unchanged.
        if (world.launchdata is not { isMultiplayer: true, multiplayerMetadata: { isVersus: true } match } launch)
            return;
        // The two modifiers are offsets from 1: 0.1 for the map and -0.2 for the tier give a
        // factor of 0.9, and two zeros change nothing.
        float factor = launch.meta.mapIncomeMod + match.difficultyTier.income_modifier + 1f;
        max_authority_income *= factor;
        base_pot_turn_increase *= factor;
    }
}
