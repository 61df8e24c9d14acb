/*
 * Makes the insurgency grow over time in three scenarios. ImmortalFortress and the embassy
 * scenario add small amounts to a global modifier, on every turn of a window or every few turns.
 * The long war instead teaches the rebels tactics: long_war_rebel_evolution decides when,
 * DrawNewTactic picks an unused bit, and Adopt applies its effect. The bits in
 * global.scenario_perk_list are the record of what is known, and their count sets the date of the
 * next tactic.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

// Events of the official scenarios in which the insurgency becomes stronger and stronger.
public partial class GameEvents
{
    [DovrexEvent(maxfire: -1, reset_event_counter: false)]
    bool? immortal_fortress_rebel_auth_rampup()
    {
        // Higher difficulty starts and ends the window earlier. Difficulty 2 gives turns 50 to
        // 509, and until itself is excluded.
        int from = 100 - 25 * global.difficulty;
        int until = 650 - 70 * global.difficulty;
        if (condition_enable)
            return global.IsScenario(OfficialScenario.ImmortalFortress);
        if (condition_global)
            return Turn >= from && Turn < until;
        // The total is divided by the length of the window, so firing on every turn adds up to
        // 0.25, or 0.125 on Casual, however long the window is.
        if (outcome)
            global.rebel_auth_mod += (global.difficulty == Difficulty.Casual ? 0.125f : 0.25f) / (until - from);
        return null;
    }

    [DovrexEvent(maxfire: -1, reset_event_counter: false)]
    bool? embassy_ramping_insurgency()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.ZadurerOdorudezor);
        // The period must stay at 1 or more, as it is a divisor. With a period of 4 the event
        // fires 25 times in 100 turns and adds 3 in all.
        if (condition_global)
            return global.insurgency_started && Turn % (int)global.ByDifficulty(8, 4, 2, 2) == 0;
        if (outcome)
            global.rebel_max_strength_local += 0.12f;
        return null;
    }

    [DovrexEvent(maxfire: 8, recent_event_and_dec_counter: 6)]
    bool? long_war_rebel_evolution()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.ZivAveDaRez);
        if (condition_global)
        {
            // The first tactic is due immediately, and the later ones at growing intervals.
            int known = Utils.CountSetBits(global.scenario_perk_list);
            // With nothing known the left side is at most about -29, so it passes at once. One
            // known tactic gives 151 plus the random part, two about 315, three about 517. The
            // random part is drawn anew at each check.
            return 1 + 100 * MathF.Pow(known, 1.4f) + Rand1.Int(0, 20) + (known > 0 ? 50 : -50) < Turn && !IsWarOver;
        }
        if (!outcome)
            return null;

        int tactic = DrawNewTactic();
        // Adding works like setting the bit because DrawNewTactic returns one that is still clear.
        // Adding a bit twice would carry into the next one and record a different tactic. The
        // displays below are refreshed after this, so that they see the new list.
        global.scenario_perk_list += tactic;
        if (world.gameView.perkBox.Exists())
            world.gameView.perkBox.ReloadPerks();
        world.gameView.commandWindow.buff.RefreshPerks();
        Adopt((EvolvedTactic)tactic);
        // A missing description skips the message only; the tactic is already in force and the
        // counter measures are still unlocked.
        if (world.GetScenarioPerk(tactic) is { } perk)
            Tell(
                "Insurgency Evolved",
                "Insurgents have developed a new tactic: {0} - {1}\n\nInitiatives unlocked.",
                "scenario_rebeltank",
                perk.title,
                perk.description
            );
        foreach (var ident in ScenarioInitiatives.CounterMeasures)
            techs.Find(ident, counter => counter.padlock = false);
        return null;
    }

    int DrawNewTactic()
    {
        // LocalAgitators (bit 0) only makes the insurgency start earlier, so it is left out after the first turns.
        int lowestBit = Turn > 19 ? 1 : 0;
        int tactic;
        // Ends only if a free bit is left in the range. The maxfire of 8 on the event keeps the
        // list well short of full.
        do
        {
            tactic = 1 << Rand1.Int(lowestBit, 15);
        } while ((global.scenario_perk_list & tactic) != 0);
        return tactic;
    }

    /// <summary>
    /// Most effects add to or multiply the current value, so this must run once per learned tactic.
    /// Running it again for a known tactic would apply those effects twice.
    /// </summary>
    void Adopt(EvolvedTactic tactic)
    {
        switch (tactic)
        {
            case EvolvedTactic.LocalAgitators:
                global.invasion_shock = Maths.FloorToInt(global.invasion_shock * 0.2f);
                break;
            case EvolvedTactic.InsurgentTanks:
                global.rebel_strength_mod += 1;
                break;
            case EvolvedTactic.AntiAircraftGuns:
                DoubleCooldown(TechVariables.AbilityType.Drone_Passive);
                DoubleCooldown(TechVariables.AbilityType.Airstrike_Passive);
                break;
            case EvolvedTactic.PropagandaTeam:
                // Grows with the turn up to 12 at turn 600. In turn 150 it is 3: the government
                // loses 3 and the hostile side gains 1.5.
                float sway = 12 * MathF.Min(1, Turn / 600f);
                global.gov_perception_max -= sway;
                global.hostile_perception_max += 0.5f * sway;
                break;
            case EvolvedTactic.RelentlessAssault:
                global.attack_mission_cooldown -= 3;
                // The delay is computed again so that the shorter cooldown counts for the current
                // attack mission. Single throws unless there is exactly one such mission.
                world.missions.missions.OfType<RebelAttackMission>().Single().ComputeDelay(world);
                break;
            case EvolvedTactic.CombatNetwork:
                global.rebel_zone_support_amount += 0.15f;
                break;
            case EvolvedTactic.LocalRecruitment:
                global.rebel_bonus_on_cap = true;
                break;
            case EvolvedTactic.Blackout:
                global.enter_no_intel_rebel_spawn += 1;
                global.intel_decay_mod += 1;
                global.lose_intel_rebel_adjacent = true;
                global.intel_change_mod -= 0.3f;
                break;
            case EvolvedTactic.CombatRecruitment:
                global.penalise_soldier_retreat = true;
                break;
            case EvolvedTactic.OverwhelmingForce:
                global.rebel_lethal = true;
                break;
            case EvolvedTactic.RadioSilence:
                global.rebel_hidden = true;
                break;
            case EvolvedTactic.SplitAndRun:
                global.max_flee_destinations += 1;
                break;
            case EvolvedTactic.SwimmingLessons:
                global.rebels_flee_across_water = true;
                break;
            case EvolvedTactic.RiverFording:
                global.rebels_can_attack_across_water = true;
                break;
            case EvolvedTactic.SleeperCells:
                global.stabilise_rebel_spawn_num += 1;
                break;
            case EvolvedTactic.ViolentAmbushes:
                global.int_withdraw_cost_mod *= 1.5f;
                break;
        }
    }

    void DoubleCooldown(TechVariables.AbilityType type)
    {
        // Doubles the modifier the ability has now, so earlier changes are kept. If the ability is
        // not found, nothing happens.
        if (world.abilities.Find(type) is { } ability)
            ability.ModifyCooldown(2 * ability.aa_cooldown_modifier);
    }
}
