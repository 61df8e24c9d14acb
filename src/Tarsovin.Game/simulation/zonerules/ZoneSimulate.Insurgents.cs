/*
 * Updates the insurgents of a zone: whether they are active, how many come or go, and what they
 * cost in security and reputation. ApplyInsurgentPressure settles rebel_active and the presence
 * timers, on which ApplyInsurgentActivity relies to erode security and reputation. Gains and
 * losses of fighters are added to r2rr, and no method here assigns rebel_rebel or total_rebels.
 * RecruitOrDisbandInsurgents carries an uprising from one call to the next through
 * uprising_successful and initial_rebels.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class ZoneSimulate
{
    void UpdateMilitaryPresence()
    {
        // Without soldiers, has_tank keeps its last value, but the rules for the soldiers'
        // influence read it only while soldiers are present.
        if (SoldiersPresent)
            has_tank = zone.tokens.HasToken<Soldier>(unit => unit.HasAttachment(TechVariables.AttachmentType.Tank));

        bool isWatched = has_surveillance || (SoldiersPresent && !fight_active && full_intel);
        potential_rebel_base = isWatched ? 0f : MathF.Max(potential_rebel_base - 0.02f, 0f);

        force_rebels_visible = has_surveillance || fight_active;
        force_rebels_hidden = Global.rebel_hidden;
        if (recent_flee_count >= 1)
            recent_flee_count -= 1;
    }

    /// <summary>
    /// Against soldiers, the chance to be active is the square of the fight's remaining part: at a
    /// fight_progress of 0.5 it is 25%.
    /// </summary>
    void ApplyInsurgentPressure()
    {
        if (Global.dev_cheat_suppression)
            r2rr -= rebel_rebel;
        if (has_rebel_base || zone_rebel_control)
            rebel_reach = 1f;
        UpdateAttackPriority();
        UpdateSpawnBlock();
        if (IsErupting)
            KillInsurgents();
        TickPresenceTimers();

        // The last condition excludes zones that the insurgents only control or travel through, where both numbers are
        // 0. It also excludes those where as many insurgents hide as stand (rebel_rebel).
        rebel_active =
            (InsurgentsPresent || zone_rebel_control)
            && (!SoldiersPresent || Utils.Chance(Square(1f - fight_progress)))
            && !Global.peace_or_control_victory
            && rebel_rebel_hiding != rebel_rebel;
    }

    void UpdateAttackPriority()
    {
        attack_priority =
            attack_priority_mod + attack_priority_starting_mod + zone_pop_perc * Math.Max(1, times_overrun_by_rebels);
        if (zone.tokens.HasToken<TankDepot>())
            attack_priority += 0.1f;
        if (Global.rebels_target_hq_and_vip && (has_militairy_hq || has_vip))
            attack_priority += 0.8f;
    }

    // A full zone stays closed until it is well below its limit again.
    void UpdateSpawnBlock()
    {
        // With a limit of 20, the block starts above 20 fighters and ends at 16 or fewer. In
        // between, the previous state holds, so the zone does not open and close with every small
        // change.
        float limit = relative_zone_size * Global.max_rebel_in_zone;
        rebel_spawn_block = IsErupting || rebel_rebel > limit || (rebel_spawn_block && rebel_rebel > limit * 0.8f);
    }

    void KillInsurgents()
    {
        if (InsurgentsPresent)
            r2rr -= total_rebels;
    }

    void TickPresenceTimers()
    {
        if (InsurgentsPresent)
        {
            // ErodeSecurity multiplies by this timer, so the pressure mounts the longer insurgents
            // stay. In a zone that they control but have left, the timer holds its value;
            // elsewhere it loses a tenth per call.
            rebel_present_timer += 1f;
            rebel_reach = MathF.Max(0.5f, rebel_reach);
        }
        else if (!zone_rebel_control)
        {
            rebel_present_timer *= 0.9f;
        }
        rebel_present_timer = MathF.Max(0f, rebel_present_timer);
        soldier_present_timer = SoldiersPresent ? soldier_present_timer + 1 : 0;
    }

    void RecruitOrDisbandInsurgents()
    {
        // This has to come before PlaceAutomaticSpawns, which sets the flag for the next call. The
        // other way round, the uprising would happen at once.
        if (uprising_successful)
        {
            if (full_intel)
                Trigger("uprising_successful");
            rebel_visual_spawn_activity = true;
            uprising_successful = false;
            r2rr += initial_rebels;
            initial_rebels = 0;
            rebels_present = true;
        }

        if (Global.IsVersus)
            return;
        PlaceAutomaticSpawns();
        DisbandSurplus();
    }

    // In a zone without insurgents, the fighters appear a turn later, as an uprising.
    void PlaceAutomaticSpawns()
    {
        if (local_autospawn < 1)
            return;

        if (InsurgentsPresent)
        {
            r2rr += local_autospawn;
            Global.total_autospawn_count += local_autospawn;
        }
        else
        {
            uprising_successful = true;
            initial_rebels += local_autospawn;
        }
        local_autospawn = 0;
    }

    void DisbandSurplus()
    {
        // A negative rebels_needed is a surplus, and each fighter removed brings it one closer to
        // 0. With 50 fighters, the chance is 10% per call.
        if (Global.rebels_needed >= 0 || !Utils.Chance(rebel_rebel * 0.002f) || !zone_rebel_control || fight_active)
            return;
        r2rr -= 1f;
        Global.rebels_needed += 1;
    }

    void ClearDestroyedMissions()
    {
        foreach (var mission in Tokens<MissionToken>(mission => mission.to_be_destroyed))
        {
            DebugLines.DrawBubble("mission destroyed", zone.position, Colors.Red, 0.5f);
            mission.Destroy();
            rebel_hidden = true;
            rebel_visual_activity = true;
        }
    }

    void ApplyInsurgentActivity()
    {
        // UpdateGovernmentPerception subtracts this value, so ten turns of insurgents cost 1
        // point, and a single turn without their presence or control wipes it out.
        long_term_insecurity = InsurgentsPresent || zone_rebel_control ? long_term_insecurity + 0.1f : 0f;

        if (rebel_active)
        {
            if (!zone_rebel_control)
            {
                rebel_visual_activity = true;
                KillCivilians(baseToll: 1f, perPerson: 0.00034f);
            }
            ErodeSecurity();
            ErodeReputation();
        }

        // In this scenario a zone has no security while insurgents are in it, so it soon falls to them.
        if (!Global.IsScenario(OfficialScenario.DaduduzodAzuv))
            return;
        if (InsurgentsPresent)
            security_level = 0f;
        else if (security_level <= 0f && Global.gameturn >= 2)
            security_level = 0.1f;
    }

    void ErodeSecurity()
    {
        float freedom = SoldiersPresent ? 1f - fight_progress : 1f;
        // With a timer of 10, 20 insurgents, at most one neighbour with insurgents and hardly any
        // population, this is -0.026. The random factor below averages 2, so an open zone then
        // loses about 0.05 per call.
        float pressure =
            -0.065f
            * rebel_present_timer
            * total_rebels
            * 0.002f
            * Math.Max(neighbours_with_rebels, 1)
            * Square(1f - zone_pop_perc);
        security_level += RaidFactor() * freedom * pressure * Rand.Float(0f, 4f) * (has_fort ? 0.5f : 1f);
    }

    // Small raiding parties that only pass through should not take zones on their way.
    float RaidFactor()
    {
        if (!Global.rebel_raid || zone_gov_control || Global.num_zone_rebel_control < 1)
            return 1f;
        // A party of 3 exerts 0.3 of the normal pressure, one of 10 all of it and one of 20
        // double, while 1 or 2 fighters exert only 0.05.
        float factor = rebel_rebel >= 3 ? 0.1f * rebel_rebel : 0.05f;
        return convoy_route_expected_count > 0f ? factor * 0.5f : factor;
    }

    void ErodeReputation()
    {
        float loss =
            time_zone_rebel_control * MathF.Pow(zone_pop_perc, 3f) * Global.long_term_auth_loss_from_reb_control
            + Prominence * Square(zone_pop_perc) * 5f
            + Square(rebel_territory) * 0.0005f;
        stab_change_rebel_activity -= loss;
        ShowReputationChange(-loss);
    }
}
