/*
 * Builds a zone's starting state in steps, one per load phase. The primary phase applies the
 * scenario's entry for the zone and weighs its terrain. The secondary phase turns the resulting
 * support shares into head counts, sets who holds the zone and derives its travel factor. So
 * ApplyScenarioStart has to run before SettlePeople and SetStartingControl, which read the shares
 * and control flags that it writes. Structures from the scenario follow in a phase of their own.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class ZoneSimulate
{
    /// <summary>The scenario's settings for the zones; null if it has none.</summary>
    List<ZoneVariables>? ScenarioZones =>
        world.launchdata.scenario is { meta.hasZoneLab: true } scenario ? scenario.zone.zones : null;

    /// <summary>
    /// Entries are matched to zones by position alone. An index past the end of the list raises no
    /// exception; PlaceScenarioStructures logs it, and the other users skip the entry quietly.
    /// </summary>
    ZoneVariables? ScenarioEntry => ScenarioZones?.ElementAtOrDefault(zone.index);

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        switch (phase)
        {
            case LoadPhase.Primary:
                if (ScenarioEntry is { } entry)
                    ApplyScenarioStart(entry);
                WeighTerrain();
                break;
            case LoadPhase.Secondary:
                SettlePeople();
                SetStartingControl();
                // A zone of average size gets 1. With twice that size, a terrain modifier of 1.4
                // and roads at 0.2, the travel factor below is 1 / 2 * 1.6 = 0.8. The terrain
                // modifier must be ready from the primary phase.
                relative_zone_size = num_hexes / global.average_zone_size;
                internal_gov_travel = 1f / relative_zone_size * (average_gov_terrain_mod + road_assessment);
                // Sorts the zone into groups by its control flags, so it has to follow
                // SetStartingControl.
                UpdateShadingGroups();
                PlaceScenarioLandmarks();
                if (global.eruption_enabled)
                    eruption_zone_timer = global.eruption_zone_timer_max;
                break;
            case LoadPhase.SpawningSecondary:
                zone.overlays.ApplyAllLevels();
                break;
            case LoadPhase.NexusPlaced:
                PlaceScenarioStructures();
                break;
        }
    }

    void ApplyScenarioStart(ZoneVariables entry)
    {
        float bias = entry.taliban_bias;
        // 4% without a bias, 10% with a bias of 1, and half of the people with a bias of 3.
        float hostiles = (4f + 5f * bias + 1.125f * MathF.Pow(bias, 3f)) * 0.01015f;
        // The cap keeps both shares together at 1 or less: with government support of 0.7, a bias
        // of 3 yields 0.3 instead of 0.5. The lower limit catches negative biases, as -1 would
        // give about -0.02.
        hostile_support_perc = Maths.Clamp(hostiles, 0f, 1f - gov_support_perc);

        // Other control types leave both flags as they were.
        if (entry.zone_control == ZoneControl.Type.Gov)
        {
            initial_rebel_control = false;
            force_gov_control = true;
        }
        else if (entry.zone_control == ZoneControl.Type.Rebel)
        {
            full_intel = true;
            initial_rebel_control = true;
            force_gov_control = false;
        }

        if (entry.full_intel)
            intel = 1f;
    }

    // The base terrain sets the scale, and the weighted mean of the other tags adjusts it.
    void WeighTerrain()
    {
        float baseTerrain = 0f;
        float weights = 0f;
        foreach (string tag in zone.tags)
        {
            // An unknown tag adds neither scale nor weight, so the mean is taken over the
            // remaining tags.
            if (!world.tagproperties.TryGetValue(tag, out var properties))
            {
                Log.Once("Tag '" + tag + "' has no properties. Cannot use it for zone weight computation.");
            }
            else if (properties.type == "base")
            {
                // With several base tags the last one counts. With none the scale stays 0, and so
                // does the final modifier.
                baseTerrain = properties.gov_terrain_mod;
            }
            else
            {
                // The field doubles as the running sum until the last line replaces it with the
                // result. It must therefore be 0 on entry, and a second call would mix the old
                // result into the new sum.
                average_gov_terrain_mod += properties.terrain_type_weighting * properties.gov_terrain_mod;
                weights += properties.terrain_type_weighting;
            }
        }
        // With a base of 0.8 and two tags of weights 1 and 3 and modifiers 1 and 2, the mean is 7
        // / 4 = 1.75 and the result 1.4. Without weights the base stands alone, which avoids
        // dividing by zero.
        average_gov_terrain_mod = weights > 0f ? baseTerrain * (average_gov_terrain_mod / weights) : baseTerrain;
    }

    /// <summary>
    /// Needs the final support shares. The starting hostile share saved here is the divisor in
    /// current_taliban_bias.
    /// </summary>
    void SettlePeople()
    {
        zone_starting_gov_sup_perc = gov_support_perc;
        zone_starting_hostile_sup_perc = hostile_support_perc;
        // With shares of 0.5 for the government and 0.2 hostile, the fixed parts reach at most
        // 0.05, 0.075 for neutrals and 0.03 for rebels. Reordering these draws would give each
        // part a different random number.
        gov_fixed_population_perc = gov_support_perc * Rand.Float(0f, 0.1f);
        neutral_fixed_population_perc = Rand.Float(0f, 0.25f) * (1f - (gov_support_perc + hostile_support_perc));
        rebel_fixed_population_perc = hostile_support_perc * Rand.Float(0f, 0.15f);

        int hostiles = Maths.CeilToInt(hostile_support_perc * initial_population);
        int supporters = Maths.CeilToInt(gov_support_perc * initial_population);
        // Both other groups are rounded up, so neutrals take what is left. Five people split 0.5
        // to 0.5 make 3 and 3, and the remainder of -1 has to be held at 0.
        neutral_supporter.Add(Math.Max(0, initial_population - hostiles - supporters));
        hostile_supporter.Add(hostiles);
        gov_supporter.Add(supporters);
    }

    void SetStartingControl()
    {
        if (force_gov_control)
        {
            intel = 1f;
            zone_gov_control = true;
        }

        // Level and maximum start equal. A starting modifier of 0.4 gives 0.5 for both, and
        // insurgent control then lowers them to 0 and 0.2.
        security_level = security_level_max = Global.starting_security_mod + 0.1f;
        if (!initial_rebel_control)
            return;
        zone_rebel_control = true;
        no_go_zone = true;
        security_level = security_level_perc = 0f;
        security_level_max *= 0.4f;
        // Counting the start as a takeover makes the next one dearer, since TakeoverLoss squares
        // this count: 4 instead of 1.
        times_overrun_by_rebels += 1;
    }

    void PlaceScenarioLandmarks()
    {
        if (ScenarioEntry is { has_vip: true })
            world.tokens.SpawnToken(zone, VIP.Template);
        if (Global.IsScenario(OfficialScenario.RedRoute) && zone.ident == "Romeo")
            zone.SpawnGenericBuilding(GenericBuildingToken.Type.MineField);
    }

    void PlaceScenarioStructures()
    {
        if (ScenarioZones is not { } entries)
            return;
        if (ScenarioEntry is not { } entry)
        {
            Log.Warning(
                "Custom zone data for zone at index {0} does not exist in scenario. Scenario has {1} zones.",
                zone.index,
                entries.Count
            );
            return;
        }

        // Fort and cave are added where the zone has none yet, while the structures below are
        // requested whatever already stands there.
        if (entry.start_with_garrison && num_forts < 1)
            zone.SpawnAt(ZonePositions.Type.Fort, Fort.Template);
        if (entry.start_with_cave && !has_cave)
            zone.SpawnCave();
        if (entry.has_rebel_base)
            zone.SpawnAt(ZonePositions.Type.RebelBase, RebelBase.Template);
        if (entry.has_tank_depot)
            world.tokens.SpawnToken(zone, TankDepot.Template);
        if (entry.has_urban_specialist)
            SpawnSpecialistDepot(SpecialistType.Urban);
        if (entry.has_rural_specialist)
            SpawnSpecialistDepot(SpecialistType.Rural);
        if (entry.has_remote_specialist)
            SpawnSpecialistDepot(SpecialistType.Remote);

        foreach (var (isWanted, building) in BuildingsOf(entry))
            if (isWanted)
                zone.SpawnGenericBuilding(building);
    }

    /// <summary>
    /// The spawn can yield null, in which case there is no depot to give a type.
    /// </summary>
    void SpawnSpecialistDepot(SpecialistType type) =>
        world.tokens.SpawnToken<SpecialistDepot>(zone, SpecialistDepot.Template)?.SetType(type);

    /// <summary>
    /// The array order is the order of spawning. A new scenario building needs its own pair here to
    /// be placed.
    /// </summary>
    static (bool isWanted, GenericBuildingToken.Type building)[] BuildingsOf(ZoneVariables entry) =>
        [
            (entry.has_ambush, GenericBuildingToken.Type.Ambush),
            (entry.has_large_ambush, GenericBuildingToken.Type.LargeAmbush),
            (entry.has_minefield, GenericBuildingToken.Type.MineField),
            (entry.has_oil_derrick, GenericBuildingToken.Type.OilDerrick),
            (entry.has_opium_farm, GenericBuildingToken.Type.OpiumFarm),
            (entry.has_rogue_outpost, GenericBuildingToken.Type.RogueOutpost),
            (entry.has_smuggling_post, GenericBuildingToken.Type.SmugglingPost),
            (entry.has_stronghold, GenericBuildingToken.Type.Stronghold),
            (entry.has_training_camp, GenericBuildingToken.Type.TrainingComplex),
            (entry.has_tunnel, GenericBuildingToken.Type.Tunnel),
            (entry.has_arms_factory, GenericBuildingToken.Type.ArmsFactory),
            (entry.has_blockade, GenericBuildingToken.Type.Blockade),
            (entry.has_control_point, GenericBuildingToken.Type.ControlPoint),
            (entry.has_fanatical_outpost, GenericBuildingToken.Type.FanaticalOutpost),
        ];
}
