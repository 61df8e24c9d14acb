/*
 * Copies this region's state to the other game and applies the rules that need both regions.
 * SendSimulatorData drives it: it sends the values first, then a graph for the current mode, and
 * then handles the rumour, peace, cooldowns and help. Values are addressed by the names of
 * OtherRegion's members, and what the other game has sent is read from OtherRegion here. Flags
 * such as initialShockSent and hasAnnouncedPeace keep repeated updates from sending or announcing
 * the same thing twice.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

// Sends this region's values to the other player, where they are stored in OpponentWorldInfo and shown in the panels.
public partial class MultiplayerInteractor
{
    /// <summary>
    /// In co-op, when the invasion shock of one region has gone down to this, both regions get the first rumour of an
    /// insurgency.
    /// </summary>
    const int ShockAtFirstRumour = 17;
    /// <summary>
    /// The number of concerns in SendPriorityData. Fewer are sent if the zones have fewer kinds.
    /// </summary>
    const int ConcernsSent = 3;

    /// <summary>
    /// Co-op initiatives reduce losses of reputation, or the training time of soldiers from the other player, to this
    /// fraction.
    /// </summary>
    const float ReducedFactor = 0.6f;

    /// <summary>
    /// Set by the first SendClock, after which the invasion shock is no longer sent from there.
    /// </summary>
    bool initialShockSent;
    bool hasAnnouncedPeace;

    /// <summary>
    /// The insurgents' strength in proportion to their starting maximum plus the invasion shock, so
    /// a greater shock lowers it. A strength of 30 with a maximum of 40 and a shock of 20 gives 30
    /// / 60 = 0.5.
    /// </summary>
    float InsurgentCapability =>
        global.rebel_max_strength_total_float / (global.starting_rebel_max + global.invasion_shock);

    /// <summary>
    /// Called up to twice a turn, and while the players exchange their maps. Also applies the rules that depend on both
    /// regions, such as insurgent surges.
    /// </summary>
    public void SendSimulatorData()
    {
        // The order matters for values that change further down, because the other game gets them
        // as they are at the time of sending.
        SendReputation();
        SendRegionValues();
        SendClock();
        if (!IsCoop)
            SendVersusValues();
        SendValue(nameof(OtherRegion.opponent_temp_negotiation_mod), global.temp_negotiation_mod);
        SendValue(nameof(OtherRegion.opponent_temp_negotiation_mod_export), global.temp_negotiation_mod_export);
        SendValue(nameof(OtherRegion.versus_average_zone_stability_progress), global.average_zone_stability_progress);
        SendPriorityData();
        SendRebelBaseData();
        if (IsCoop)
            SendStabilityGraphPoints();
        else
            SendRebelGraphPoints();
        ShareFirstRumour();

        // SendRegionValues has already sent this count above, so the other game learns of the
        // increase with the next update.
        if (global.insurgency_started)
            global.coop_num_turns_insurgency_started++; // Counts updates, not turns.
        // Both branches react to the peace flag that the other game has sent. In co-op it ends the
        // talks here, whereas in versus it is only news.
        if (IsCoop)
        {
            ShareSignedPeace();
            InsurgentSurge();
        }
        else if (OtherRegion.coop_opponent_peace_complete && !hasAnnouncedPeace)
            AnnouncePeaceOfOpponent();
        UpdateCooldown(AbilityType.Airstrike, nameof(OtherRegion.airstrikeCooldown));
        UpdateCooldown(AbilityType.Drone, nameof(OtherRegion.droneCooldown));
        UpdateCooldown(AbilityType.Fort, nameof(OtherRegion.fortCooldown));
        NotifyOtherPlayerOfHelp();
        if (IsCoop)
            Banners.UpdateExperienceText(world);
    }

    // If the other player has made peace, the talks in this region end too.
    void ShareSignedPeace()
    {
        // This region's own flag is tested first, so that talks which have already led to peace
        // are not ended again at a later update.
        if (!global.peace_complete && OtherRegion.coop_opponent_peace_complete)
            world.gameDecisions.EndPeaceTalks();
    }

    void AnnouncePeaceOfOpponent()
    {
        // The other region's flag can still be true at the next update, so without this the
        // message and the notification would appear again.
        hasAnnouncedPeace = true;
        string news = Locale.Text("Peace Deal agreed");
        Hud.chat.ShowMessage(ChatWindowManager.ChatEventType.PeaceDeal, multiController.cachedOpponentID, news);
        Hud.notificationPanel.ShowPeaceNotification($"{multiController.cachedOpponentName}: {news}");
    }

    void SendReputation()
    {
        // Part of the protocol, but nothing else reads it.
        SendValue(nameof(OtherRegion.coop_auth_total), global.authority - OtherRegion.coop_auth_total);
        // Only the change is reset here. The gain and the loss below are sent as they stand and
        // keep their values for the next update.
        OtherRegion.coop_auth_change = 0;
        SendValue(nameof(OtherRegion.coop_auth_gain_recieve), OtherRegion.coop_auth_gain);
        SendValue(nameof(OtherRegion.coop_auth_loss_recieve), OtherRegion.coop_auth_loss);
    }

    /// <summary>
    /// Each nameof is the key under which the other game stores the value, so renaming a member of
    /// OtherRegion changes what is sent, and both games must have the same names. SendSimulatorData
    /// calls this in both modes.
    /// </summary>
    public void SendRegionValues()
    {
        SendValue(nameof(OtherRegion.onlineCoopOpponentStability), global.stability);
        // The same number is sent again below as coop_opponent_total_rebels. A change to one of
        // them probably has to be made to both, or their readers will disagree.
        SendValue(nameof(OtherRegion.coopOpponentRebelCount), global.total_rebels);
        SendValue(nameof(OtherRegion.coopOpponentMoney), global.dollar_currency);
        SendValue(nameof(OtherRegion.coopOpponentInflation), global.total_inflation);
        SendValue(nameof(OtherRegion.coopOpponentCorruption), global.corruption_max);
        SendValue(nameof(OtherRegion.coopOpponentReputation), global.localAuthority);
        SendValue(nameof(OtherRegion.coopOpponentTotalZones), global.num_zones);
        SendValue(nameof(OtherRegion.coopOpponentRebelZones), global.num_zone_rebel_control);
        SendValue(nameof(OtherRegion.coopOpponentGovZones), global.num_zone_gov_control);
        SendValue(nameof(OtherRegion.coopOpponentRebelContestingZones), global.num_zone_rebels_contesting);
        SendValue(nameof(OtherRegion.coop_opponent_insurgency_started), global.insurgency_started);
        SendValue(nameof(OtherRegion.coop_opponent_total_soldiers), global.total_soldiers);
        // Counts calls of SendSimulatorData during the insurgency, not turns: with two updates a
        // turn, five turns give 10.
        SendValue(
            nameof(OtherRegion.coop_opponent_num_turns_insurgency_started),
            global.coop_num_turns_insurgency_started
        );
        SendValue(nameof(OtherRegion.coop_opponent_starting_authority), global.starting_authority);
        SendValue(nameof(OtherRegion.opponent_insurgent_capability), InsurgentCapability);
        // The other game reads this in SendSimulatorData to end its own talks or to announce the
        // peace.
        SendValue(nameof(OtherRegion.coop_opponent_peace_complete), global.peace_complete);
        SendValue(nameof(OtherRegion.coop_opponent_total_rebels), global.total_rebels);
        SendValue(nameof(OtherRegion.opponent_rebel_graveyard), global.rebel_graveyard);
        SendValue(nameof(OtherRegion.coop_opponent_gov_supporter_perc), global.gov_supporter_perc);
        SendValue(nameof(OtherRegion.coop_opponent_difficulty), global.difficulty);
        SendValue(nameof(OtherRegion.coop_opponent_universal_justice), global.universal_justice);
        SendValue(
            nameof(OtherRegion.coop_opponent_average_zone_gov_supporter_perc),
            global.average_zone_gov_supporter_perc
        );
        SendValue(nameof(OtherRegion.coop_opponent_total_int_soldiers), global.total_int_soldiers);
        SendValue(nameof(OtherRegion.coop_opponent_total_nat_soldiers), global.total_nat_soldiers);
        SendValue(nameof(OtherRegion.coop_opponent_fight_progress_mod), global.coop_fight_progress_mod);
        SendValue(nameof(OtherRegion.coop_opponent_total_rebels_potential), global.total_rebels_potential);
        SendValue(nameof(OtherRegion.coop_opponent_max_rebel_territory), global.max_rebel_territory);
        SendValue(nameof(OtherRegion.coop_opponent_opium_total_production), global.opium_total_production);
        SendValue(nameof(OtherRegion.coop_gov_supporter), global.gov_supporter);
        SendValue(nameof(OtherRegion.coop_hostile_supporter), global.hostile_supporter);
        SendValue(nameof(OtherRegion.coop_neutral_supporter), global.neutral_supporter);
        SendValue(nameof(OtherRegion.coop_opponent_airstrike_count), global.coop_airstrike_count);
        SendValue(nameof(OtherRegion.coop_opponent_drone_count), global.coop_drone_count);
        SendValue(nameof(OtherRegion.coop_opponent_fort_count), global.coop_fort_count);
        SendValue(nameof(OtherRegion.coop_opponent_peace_bar_progress), global.negotiation_peace_perc);
        SendValue(nameof(OtherRegion.coop_opponent_peace_bar_walkout), global.taliban_walk_out);
        SendValue(nameof(OtherRegion.num_forts), global.num_forts);
        SendValue(nameof(OtherRegion.potential_num_forts), global.potential_num_forts);
    }

    void SendClock()
    {
        // Sent once, so the other game keeps the shock from the first update even though the value
        // here goes on changing. The turn below is sent every time.
        if (!initialShockSent)
            SendValue(nameof(OtherRegion.opponentInvasionShock), global.invasion_shock);
        initialShockSent = true;
        SendValue(nameof(OtherRegion.opponentGameTurn), global.gameturn);
    }

    void SendVersusValues()
    {
        SendValue(nameof(OtherRegion.versusOpponentRepChange), global.authority_change.Get());
        SendValue(nameof(OtherRegion.opponentRebelsNeeded), global.rebels_needed);
        SendAuthorityLossReasons();
    }

    void SendAuthorityLossReasons()
    {
        // Each entry carries the current turn, so that the receiver can tell which update it
        // belongs to. The query runs only at ToArray below.
        var reasons = world
            .gameView.region.GetMajorCausesOfReputationLoss(global)
            .Select(cause => new AuthorityLossMetadata
            {
                turn = global.gameturn,
                title = cause.title,
                recentLoss = cause.RecentChange(),
                total = cause.lastValue,
            });
        // The brackets pass the whole array as one argument of the receiver, instead of letting it
        // stand for the list of arguments.
        Send(nameof(MultiplayerOverviewBottomBarVersus.ReceiveAuthorityLossReasons), [reasons.ToArray()]);
    }

    void SendPriorityData()
    {
        // Counts the zones by their most pressing concern and keeps the most frequent ones. If
        // four kinds occur in 5, 4, 2 and 1 zones, the last is left out. The result is made an
        // array because it is read three times below.
        var concerns = world
            .zones.Where(zone => zone.actions.ShouldShowConcern())
            .CountBy(zone => zone.actions.active_priority.type)
            .OrderByDescending(concern => concern.Value)
            .Take(ConcernsSent)
            .ToArray();
        // Sends three parallel arrays with identifiers, names and numbers of zones, in which the
        // same index means the same concern. The names are looked up in the first zone, which is
        // not touched if there are no concerns, because the arrays are then empty.
        Send(
            nameof(MultiplayerOverviewBottomBarCoop.UpdateRegionConcerns),
            Array.ConvertAll(concerns, concern => concern.Key.ToString().ToLowerInvariant()),
            Array.ConvertAll(concerns, concern => world.zones[0].actions[concern.Key].name),
            Array.ConvertAll(concerns, concern => concern.Value)
        );
    }

    void SendRebelBaseData()
    {
        SendValue(nameof(OtherRegion.opponent_num_rebel_base), global.num_rebel_base);
        SendValue(nameof(OtherRegion.opponent_max_num_rebel_base), global.max_num_rebel_base);
        SendValue(nameof(OtherRegion.opponent_num_rebel_base_ever), global.num_rebel_base_ever);
    }

    /// <summary>
    /// The receiver is found by its name, so the number and order of these values must match its
    /// parameters. The turn comes first.
    /// </summary>
    void SendStabilityGraphPoints() =>
        Send(
            nameof(MultiplayerOverviewBottomBarCoop.AddStabilityLinePoints),
            global.gameturn,
            global.average_zone_stability_progress,
            global.stability_perc,
            global.total_visual_pro_gov
        );

    /// <summary>
    /// The third value is the share of zones under insurgent control. The cast prevents a
    /// whole-number division, and the lower limit of 1 prevents a division by zero: 3 of 12 zones
    /// give 0.25, and a region without zones gives 0.
    /// </summary>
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
        // A shock of 18 does nothing yet, while 17 or less sends the rumour, unless the flag shows
        // that either game has already done so.
        if (global.invasion_shock > ShockAtFirstRumour || OtherRegion.coop_insurgent_shock_override)
            return;
        SendValue(nameof(OtherRegion.coop_insurgent_shock_override), true);
        // Set here as well as in the other game, so this region does not send it again, and the
        // other one does not send it back.
        OtherRegion.coop_insurgent_shock_override = true;
    }

    // Each flag is set by an initiative that helps the other player, and reset when their game has been told. Only
    // coop_train helps this player, and remains set.
    void NotifyOtherPlayerOfHelp()
    {
        // Takes the flag by reference, because it has to be reset in global itself. Otherwise the
        // same help would be sent with every update.
        void Pass(ref bool isOwed, string receiver)
        {
            if (isOwed)
                Send(receiver, ReducedFactor);
            isOwed = false;
        }

        Pass(ref global.coop_rebel_auth, nameof(ReceiveCoopRebel));
        Pass(ref global.coop_progress_auth, nameof(ReceiveCoopRep));
        Pass(ref global.coop_train_other, nameof(ReceiveCoopTrain));
        // Since the flag stays set, the factor is assigned again at every update, which does not
        // add up: it remains 0.6.
        if (global.coop_train)
            global.coop_train_time_mod = ReducedFactor;
    }
}
