using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

// Sends this region's values to the other player, where they are stored in OpponentWorldInfo and shown in the panels.
public partial class MultiplayerInteractor
{
    /// <summary>
    /// When the invasion shock of one region has gone down to this, both regions get the first rumour of an insurgency.
    /// </summary>
    const int ShockAtFirstRumour = 17;
    const int ConcernsSent = 3;

    /// <summary>
    /// If the partner has an initiative that helps, losses and training times are multiplied by this.
    /// </summary>
    const float Eased = 0.6f;

    bool initialShockSent;

    float InsurgentCapability =>
        global.rebel_max_strength_total_float / (global.starting_rebel_max + global.invasion_shock);

    public void SendSimulatorData()
    {
        SendReputation();
        SendRegionValues();
        SendClock();
        if (!IsCoop)
            SendVersusValues();
        Tell(nameof(Mirror.opponent_temp_negotiation_mod), global.temp_negotiation_mod);
        Tell(nameof(Mirror.opponent_temp_negotiation_mod_export), global.temp_negotiation_mod_export);
        Tell(nameof(Mirror.versus_average_zone_stability_progress), global.average_zone_stability_progress);
        SendPriorityData();
        SendRebelBaseData();
        if (IsCoop)
            SendStabilityGraphPoints();
        else
            SendRebelGraphPoints();
        ShareFirstRumour();

        if (global.insurgency_started)
            global.coop_num_turns_insurgency_started++;
        if (IsCoop)
        {
            InsurgentSurge();
            ShareSignedPeace();
        }
        UpdateCooldown(AbilityType.Airstrike, nameof(Mirror.airstrikeCooldown));
        UpdateCooldown(AbilityType.Drone, nameof(Mirror.droneCooldown));
        UpdateCooldown(AbilityType.Fort, nameof(Mirror.fortCooldown));
        SendFavours();
        if (IsCoop)
            Banners.UpdateExperienceText(world);
    }

    // If the partner has made peace, the talks in this region end too.
    void ShareSignedPeace()
    {
        if (global.peace_complete || !Mirror.coop_opponent_peace_complete)
            return;
        global.peace_complete = true;
        global.peace_completed_date = global.gameturn;
        if (!global.taliban_negotiation_started)
            global.peace_talks_start_date = global.gameturn;
        global.total_negotiation_points = global.required_negotiation_points;
    }

    void SendReputation()
    {
        Tell(nameof(Mirror.coop_auth_total), global.authority - Mirror.coop_auth_total);
        Mirror.coop_auth_change = 0;
        Tell(nameof(Mirror.coop_auth_gain_recieve), Mirror.coop_auth_gain);
        Tell(nameof(Mirror.coop_auth_loss_recieve), Mirror.coop_auth_loss);
    }

    public void SendRegionValues()
    {
        Tell(nameof(Mirror.onlineCoopOpponentStability), global.stability);
        Tell(nameof(Mirror.coopOpponentRebelCount), global.total_rebels);
        Tell(nameof(Mirror.coopOpponentMoney), global.dollar_currency);
        Tell(nameof(Mirror.coopOpponentInflation), global.total_inflation);
        Tell(nameof(Mirror.coopOpponentCorruption), global.corruption_max);
        Tell(nameof(Mirror.coopOpponentReputation), global.localAuthority);
        Tell(nameof(Mirror.coopOpponentTotalZones), global.num_zones);
        Tell(nameof(Mirror.coopOpponentRebelZones), global.num_zone_rebel_control);
        Tell(nameof(Mirror.coopOpponentGovZones), global.num_zone_gov_control);
        Tell(nameof(Mirror.coopOpponentRebelContestingZones), global.num_zone_rebels_contesting);
        Tell(nameof(Mirror.coop_opponent_insurgency_started), global.insurgency_started);
        Tell(nameof(Mirror.coop_opponent_total_soldiers), global.total_soldiers);
        Tell(nameof(Mirror.coop_opponent_num_turns_insurgency_started), global.coop_num_turns_insurgency_started);
        Tell(nameof(Mirror.coop_opponent_starting_authority), global.starting_authority);
        Tell(nameof(Mirror.opponent_insurgent_capability), InsurgentCapability);
        Tell(nameof(Mirror.coop_opponent_peace_complete), global.peace_complete);
        Tell(nameof(Mirror.coop_opponent_total_rebels), global.total_rebels);
        Tell(nameof(Mirror.opponent_rebel_graveyard), global.rebel_graveyard);
        Tell(nameof(Mirror.coop_opponent_gov_supporter_perc), global.gov_supporter_perc);
        Tell(nameof(Mirror.coop_opponent_difficulty), global.difficulty);
        Tell(nameof(Mirror.coop_opponent_universal_justice), global.universal_justice);
        Tell(nameof(Mirror.coop_opponent_average_zone_gov_supporter_perc), global.average_zone_gov_supporter_perc);
        Tell(nameof(Mirror.coop_opponent_total_int_soldiers), global.total_int_soldiers);
        Tell(nameof(Mirror.coop_opponent_total_nat_soldiers), global.total_nat_soldiers);
        Tell(nameof(Mirror.coop_opponent_fight_progress_mod), global.coop_fight_progress_mod);
        Tell(nameof(Mirror.coop_opponent_total_rebels_potential), global.total_rebels_potential);
        Tell(nameof(Mirror.coop_opponent_max_rebel_territory), global.max_rebel_territory);
        Tell(nameof(Mirror.coop_opponent_opium_total_production), global.opium_total_production);
        Tell(nameof(Mirror.coop_gov_supporter), global.gov_supporter);
        Tell(nameof(Mirror.coop_hostile_supporter), global.hostile_supporter);
        Tell(nameof(Mirror.coop_neutral_supporter), global.neutral_supporter);
        Tell(nameof(Mirror.coop_opponent_airstrike_count), global.coop_airstrike_count);
        Tell(nameof(Mirror.coop_opponent_drone_count), global.coop_drone_count);
        Tell(nameof(Mirror.coop_opponent_fort_count), global.coop_fort_count);
        Tell(nameof(Mirror.coop_opponent_peace_bar_progress), global.negotiation_peace_perc);
        Tell(nameof(Mirror.coop_opponent_peace_bar_walkout), global.taliban_walk_out);
        Tell(nameof(Mirror.num_forts), global.num_forts);
        Tell(nameof(Mirror.potential_num_forts), global.potential_num_forts);
    }

    void SendClock()
    {
        if (!initialShockSent)
            Tell(nameof(Mirror.opponentInvasionShock), global.invasion_shock);
        initialShockSent = true;
        Tell(nameof(Mirror.opponentGameTurn), global.gameturn);
    }

    void SendVersusValues()
    {
        Tell(nameof(Mirror.versusOpponentRepChange), global.authority_change.Get());
        Tell(nameof(Mirror.opponentRebelsNeeded), global.rebels_needed);
        SendAuthorityLossReasons();
    }

    void SendAuthorityLossReasons()
    {
        var reasons = world
            .gameView.region.GetMajorCausesOfReputationLoss(global)
            .Select(cause => new AuthorityLossMetadata
            {
                turn = global.gameturn,
                title = cause.title,
                recentLoss = cause.RecentChange(),
                total = cause.lastValue,
            });
        Send(nameof(MultiplayerOverviewBottomBarVersus.ReceiveAuthorityLossReasons), [reasons.ToArray()]);
    }

    void SendPriorityData()
    {
        var concerns = world
            .zones.Where(zone => zone.actions.ShouldShowConcern())
            .CountBy(zone => zone.actions.active_priority.type)
            .OrderByDescending(concern => concern.Value)
            .Take(ConcernsSent)
            .ToArray();
        Send(
            nameof(MultiplayerOverviewBottomBarCoop.UpdateRegionConcerns),
            Array.ConvertAll(concerns, concern => concern.Key.ToString().ToLowerInvariant()),
            Array.ConvertAll(concerns, concern => world.zones[0].actions[concern.Key].name),
            Array.ConvertAll(concerns, concern => concern.Value)
        );
    }

    void SendRebelBaseData()
    {
        Tell(nameof(Mirror.opponent_num_rebel_base), global.num_rebel_base);
        Tell(nameof(Mirror.opponent_max_num_rebel_base), global.max_num_rebel_base);
        Tell(nameof(Mirror.opponent_num_rebel_base_ever), global.num_rebel_base_ever);
    }

    void SendStabilityGraphPoints() =>
        Send(
            nameof(MultiplayerOverviewBottomBarCoop.AddStabilityLinePoints),
            global.gameturn,
            global.average_zone_stability_progress,
            global.stability_perc,
            global.total_visual_pro_gov
        );

    void SendRebelGraphPoints() =>
        Send(
            nameof(MultiplayerOverviewBottomBarVersus.AddRebelLinePoints),
            global.gameturn,
            global.rebel_max_strength_total_float,
            (float)global.num_zone_rebel_control / Math.Max(global.num_zones, 1),
            global.total_rebels,
            global.rebels_needed
        );

    void ShareFirstRumour()
    {
        if (global.invasion_shock > ShockAtFirstRumour || Mirror.coop_insurgent_shock_override)
            return;
        Tell(nameof(Mirror.coop_insurgent_shock_override), true);
        Mirror.coop_insurgent_shock_override = true;
    }

    // Each flag is set by an initiative that helps the partner. It is reset when the partner has been notified.
    void SendFavours()
    {
        void Pass(ref bool isOwed, string receiver)
        {
            if (isOwed)
                Send(receiver, Eased);
            isOwed = false;
        }

        Pass(ref global.coop_rebel_auth, nameof(ReceiveCoopRebel));
        Pass(ref global.coop_progress_auth, nameof(ReceiveCoopRep));
        Pass(ref global.coop_train_other, nameof(ReceiveCoopTrain));
        if (global.coop_train)
            global.coop_train_time_mod = Eased;
    }
}
