/*
 * Adjusts the starting values, switches and zones of a simulation to suit the chosen map.
 * ApplyMapRules runs the set-up method of one map, while EaseHostileMaps and SetUpBlackGold are
 * separate entry points. The set-up methods mostly add to or scale shared fields such as
 * starting_rebel_mod, so they build on the values they find, and a second run would stack. Some
 * also depend on the kind of game, giving campaigns, challenges and matches a zone bias in place
 * of the map's special features.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class WorldSimulation
{
    // Campaigns and challenges are harder anyway, so two hostile maps are made easier there.
    void EaseHostileMaps()
    {
        if (!world.launchdata.isChallengeCampaign || !(IsMap(Launcher.Asadabad) || IsMap(Launcher.Nangahar)))
            return;
        float relief = IsMap(Launcher.Asadabad) ? 1f : 0.5f;
        // The floor keeps the bias from going below zero: 0.3 with a relief of 0.5 ends at 0, not
        // -0.2. A bias that was already negative is raised to 0.
        foreach (var zone in world.zones)
            zone.local.taliban_bias = MathF.Max(0f, zone.local.taliban_bias - relief);
    }

    void ApplyMapRules()
    {
        // The order matters: versus play is tested before the maps, so a versus match on Khost
        // gets none of the changes in SetUpKhost. A map without a branch is left alone.
        if (IsVersus)
            SetUpVersusMap();
        else if (IsMap(Launcher.FloodPlains))
            SetUpFloodPlains();
        else if (IsMap(Launcher.Khost))
            SetUpKhost();
        else if (IsMap(Launcher.Herat))
            SetUpHerat();
        else if (IsMap(Launcher.Badghis))
            SetUpBadghis();
        else if (IsMap(Launcher.Nangahar))
            SetUpNangahar();
        else if (IsMap(Launcher.Asadabad))
            SetUpAsadabad();
        else if (IsMap(Launcher.AzureDam))
            SetUpAzureDam();
        else if (IsMap(Launcher.OpiumTrail))
            SetUpOpiumTrail();
        else if (IsMap(Launcher.Eruption))
            SetUpEruption();
    }

    /// <summary>
    /// Has no upper limit and keeps no record of earlier calls, so each call adds its bias again to
    /// the zones that pass the test.
    /// </summary>
    void AddBias(float bias, Func<ZoneController, bool> where)
    {
        foreach (var zone in world.zones.Where(where))
            zone.local.taliban_bias += bias;
    }

    void SetUpVersusMap()
    {
        if (!IsMap(Launcher.FloodPlains))
            return;
        Log.Info("You are playing FloodPlains.");
        MakeFloodPlainsHarder();
        AddBias(1f, zone => zone.is_by_river);
    }

    // The beginners' map is otherwise too easy for campaigns, challenges and matches.
    void MakeFloodPlainsHarder()
    {
        starting_rebel_mod += 0.5f;
        ScaleInvasionShock(0.7f);
        long_term_auth_loss_from_reb_control += 1f;
    }

    void SetUpFloodPlains()
    {
        Log.Info("You are playing FloodPlains.");
        if (IsCampaignChallengeOrMatch)
        {
            // Twice on purpose. Versus matches do it once.
            MakeFloodPlainsHarder();
            // Together the two calls add 1 to starting_rebel_mod and 2 to
            // long_term_auth_loss_from_reb_control. The river bias below is added only once.
            MakeFloodPlainsHarder();
            AddBias(1f, zone => zone.is_by_river);
        }

        // These changes come on top of the ones above, so a campaign on Brutal asks for the 0.7
        // shock scaling three times. Normal gets no adjustment here.
        if (difficulty == Difficulty.Casual)
        {
            starting_rebel_mod -= 0.05f;
            starting_authority += 5f;
        }
        else if (difficulty is Difficulty.Brutal or Difficulty.MegaBrutal)
        {
            ScaleInvasionShock(difficulty == Difficulty.Brutal ? 0.7f : 0.5f);
            starting_rebel_mod += 0.05f;
        }

        if (IsScenario(OfficialScenario.DesolateFields))
            SetUpDesolateFields();
    }

    void SetUpKhost()
    {
        Log.Info("You are playing Khost.");
        ScaleInvasionShock(1.1f);
        dollar_currency += 5f;
        if (difficulty == Difficulty.Normal)
            starting_rebel_mod -= 0.03f;
        if (difficulty == Difficulty.Casual)
        {
            // Comes after the ScaleInvasionShock call, so that call does not see these 7.
            invasion_shock += 7;
            starting_rebel_mod -= 0.05f;
        }
    }

    void SetUpHerat()
    {
        Log.Info("You are playing Herat.");
        required_negotiation_points += 30f;
        if (difficulty == Difficulty.Normal)
            starting_rebel_mod -= 0.02f;
        // At most one of the two cuts applies, and the harder levels get neither.
        if (difficulty == Difficulty.Casual)
            starting_rebel_mod -= 0.05f;
    }

    void SetUpBadghis()
    {
        Log.Info("You are playing Badghis.");
        starting_rebel_mod += 0.1f;
        dollar_currency += 5f;
        // Takes back half of the 0.1 added above, so Casual still ends 0.05 higher.
        if (difficulty == Difficulty.Casual)
            starting_rebel_mod -= 0.05f;
    }

    void SetUpNangahar()
    {
        Log.Info("You are playing Nangahar.");
        ScaleInvasionShock(0.8f);
        starting_rebel_mod += 0.1f;
        // Leaves Casual with a net rise of 0.03 instead of 0.1.
        if (difficulty == Difficulty.Casual)
            starting_rebel_mod -= 0.07f;
    }

    void SetUpAsadabad()
    {
        if (HasMapFeatures)
        {
            num_tank_depos += 1;
            // The difficulty is used as a number here: a level with the value 2 adds 7 caves.
            num_caves_start += difficulty + 5;
            long_term_auth_loss_from_reb_control += 1f;
            if (difficulty == Difficulty.Normal)
                ScaleInvasionShock(0.95f);
            else if (difficulty is Difficulty.Brutal or Difficulty.MegaBrutal)
                StrengthenInsurgents(strength: 0.2f, shock: 0.85f, attackChance: 0.3f);
        }

        if (IsScenario(OfficialScenario.DarkTunnels))
            SetUpDarkTunnels();

        // Applies with or without the map's features. On the two hardest levels with features,
        // attack_mission_chance rises by 0.4 in all: 0.3 from StrengthenInsurgents and 0.1 here.
        attack_mission_chance += 0.1f;
        smarter_rebel_spawning = true;
    }

    void StrengthenInsurgents(float strength, float shock, float attackChance)
    {
        starting_rebel_mod += strength;
        ScaleInvasionShock(shock);
        attack_mission_chance += attackChance;
    }

    void SetUpAzureDam()
    {
        if (IsCampaignChallengeOrMatch)
        {
            AddBias(0.1f, zone => zone.is_by_river);
        }
        else if (HasMapFeatures)
        {
            // PlaceInfrastructureProject does nothing unless this is set, so these rules have to
            // run before it.
            region_has_lip = true;
            smarter_rebel_spawning = true;
            dollar_currency += 6f;
        }

        starting_rebel_mod -= 0.1f;
        attack_mission_chance -= 0.1f;
        if (difficulty is Difficulty.Casual or Difficulty.Normal)
        {
            // Multiplies with the 0.2 from ApplyCasual, so Casual ends at 0.12 of the value before
            // both.
            priority_difficulty_mod *= difficulty == Difficulty.Casual ? 0.6f : 0.75f;
            build_point_remote_support += 0.2f;
        }
        else if (difficulty is Difficulty.Brutal or Difficulty.MegaBrutal)
        {
            build_point_remote_support += 0.15f;
        }
        ApplyDamSurcharge();
    }

    /// <summary>Also called when a game is loaded, because prices are not saved.</summary>
    internal void ApplyDamSurcharge()
    {
        // The "or" belongs to the pattern, so the map test covers both levels. Each call adds 2 to
        // the price, so it must run only once on the same set of techs.
        if (IsMap(Launcher.AzureDam) && difficulty is Difficulty.Brutal or Difficulty.MegaBrutal)
            world.techs.Find("dam_start", tech => tech.dollar_cost_to_do += 2f);
    }

    void SetUpOpiumTrail()
    {
        Log.Info("You are playing OpiumTrail.");
        if (IsCampaignChallengeOrMatch)
        {
            AddBias(0.1f, zone => zone.is_on_edge_of_map && !zone.tags.Contains("urban"));
        }
        else if (HasMapFeatures)
        {
            opium_enabled = true;
            starting_intel_zones -= 1;
            starting_rebel_mod -= 0.1f;
            attack_mission_chance -= 0.1f;
            dollar_currency += 2f;
        }

        // Adds to the cut above: Casual with map features loses 0.2 in all, and a campaign on
        // Casual only 0.1.
        if (difficulty == Difficulty.Casual)
            starting_rebel_mod -= 0.1f;
    }

    void SetUpEruption()
    {
        Announce(Locale.Text("Military Initiatives unlocked"), NewsEntry.Priority.High);
        world.techs.UnlockMillitaryTechs();
        // Only the eruption depends on the map features. The news and the unlocked techs come in
        // every kind of game that reaches this method.
        if (HasMapFeatures)
            eruption_enabled = true;
    }

    // Not part of ApplyMapRules: Setup calls it in a later load phase.
    void SetUpBlackGold()
    {
        Log.Info("You are playing BlackGold.");
        if (!HasMapFeatures)
            return;

        string[][] oilfields =
        [
            ["Xray", "Whisky"],
            ["Papa", "November"],
            ["Foxtrot", "Golf"],
            ["Tango", "Uniform"],
        ];
        foreach (var sites in oilfields)
        {
            // One zone of each pair gets a derrick, so there are at most four. A name missing from
            // the map costs only its own derrick, and the other zone of the pair is not tried.
            string ident = sites.Random();
            if (world.FindZone(ident) is { } zone)
                zone.SpawnGenericBuilding(GenericBuildingToken.Type.OilDerrick);
            else
                Log.Warning("Zone '{0}' does not exist. Oil Derrick not spawned.", ident);
        }

        oil_enabled = true;
        rebel_raid = true;
        base_pot_turn_increase = 0f;
        starting_intel_zones -= 2;
        // Shrinks as the difficulty's number rises: 0 adds 24, 1 adds 16 and 3 adds nothing.
        raid_cooldown_mod += 24 - 8 * difficulty;
        max_authority_income -= 0.32f;
        stability_tax_mod *= 0.65f;
        starting_rebel_mod *= 0.8f; // Has no effect, because the size of the insurgent pool has already been computed.
    }

    /// <summary>
    /// Expects a title that has already been through Locale.Text, whereas ShowDialog takes the
    /// untranslated text.
    /// </summary>
    void Announce(string title, NewsEntry.Priority priority) => world.gameView.AddNews(new NewsEntry(title, priority));
}
