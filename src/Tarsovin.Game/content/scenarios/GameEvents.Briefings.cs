/*
 * Shows the story messages of several official scenarios: governor welcomes, gunship and turret
 * reports, and the news about Southern Fever. Every event first answers condition_enable with a
 * test for its scenario, so it takes no part in other ones. After that it waits for a turn, for a
 * flag of the zone, or for a named trigger raised by other code. When outcome is set, it shows its
 * message and returns null, as there is no condition left to answer. Apart from the first
 * infection, which also unlocks the field hospital, the events only inform.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

// Introductions to the governors and rules of the official scenarios.
public partial class GameEvents
{
    /// <summary>
    /// Due from turn 6 on, as the comparison is strict. The same limit is used for the other
    /// governor welcomes.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? only_experts_welcome()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.OnlyExperts);
        if (condition_global)
            return Turn > 5;
        if (outcome)
            WelcomeGovernor(
                "The Board of Directors has no access to Civilian Initiatives but can hire additional Experts. Use them wisely.",
                "governor_privatecontractor"
            );
        return null;
    }

    /// <summary>
    /// Differs from the welcome above in its scenario, text and picture alone; the flow through the
    /// phases is the same.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? omnigovernor_welcome()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.Omnigovernor);
        if (condition_global)
            return Turn > 5;
        if (outcome)
            WelcomeGovernor(
                "The Omnigovernor has every governor's initiatives, benefits and drawbacks.",
                "governor_omnigovernor"
            );
        return null;
    }

    /// <summary>
    /// Has no trigger and is found by polling: the zone flag scenario_strike_has_heli makes the
    /// event due in the zone where the gunship is. The scenario is called FlyingFortress in the
    /// enum, not flying_fury.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? flying_fury_arrived()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.FlyingFortress);
        if (condition_local)
            return local.scenario_strike_has_heli;
        if (outcome)
            TellHere(
                "Helicopter Gunship patrolling {zone}",
                "It will force any Insurgents to flee the zone and provide Intel and build a temporary Garrison",
                "scenario_eyeinthesky"
            );
        return null;
    }

    /// <summary>
    /// Started by its trigger, so beyond the scenario test there is no condition. It uses Tell
    /// instead of TellHere, as its text is about no particular zone.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "flying_fury_ready")]
    bool? flying_fury_ready()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.FlyingFortress);
        if (outcome)
            Tell(
                "Helicopter Gunship ready to relocate",
                "Use the Active Ability button on the bottom of the screen to relocate it to a new zone.",
                "scenario_eyeinthesky"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? southern_tropics_governor_welcome()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.SouthernTropics);
        if (condition_global)
            return Turn > 5;
        if (outcome)
            WelcomeGovernor(
                "The Medic has limited access to Coalition Soldiers but can treat infected Soldiers to restore their combat effectiveness",
                "scenario_governor_medic"
            );
        return null;
    }

    /// <summary>
    /// The trigger string is the link to the code that infects soldiers, and must be changed on
    /// both sides together.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "soldier_infected")]
    bool? southern_tropics_infected_unit()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.SouthernTropics);
        if (outcome)
        {
            // The hospital is unlocked along with the message that recommends it. Without this
            // step the player would be told to use an initiative that is still padlocked.
            techs.PadlockTech(ScenarioInitiatives.FieldHospital, doLock: false);
            TellHere(
                "Soldier Infected",
                "A Soldier has caught Southern Fever, greatly reducing their combat effectiveness. The HQ Field Hospital can treat them.",
                "scenario_southerntropics"
            );
        }
        return null;
    }

    /// <summary>
    /// Reports the cure and changes nothing itself; the soldier has to be restored by whatever
    /// raises the trigger.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "soldier_cleared")]
    bool? southern_tropics_infected_unit_cleared()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.SouthernTropics);
        if (outcome)
            TellHere(
                "Soldier Treated",
                "A Soldier has been treated for Southern Fever, restoring their combat effectiveness.",
                "scenario_southerntropics"
            );
        return null;
    }

    /// <summary>
    /// Reports an infection passed on by another soldier, under a trigger of its own. It does not
    /// unlock the field hospital, which is left to the soldier_infected event.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "soldier_infected_cross")]
    bool? southern_tropics_infected_cross()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.SouthernTropics);
        if (outcome)
            TellHere(
                "Soldier spreads Southern Fever",
                "A Soldier has caught Southern Fever after long exposure to an infected Soldier nearby. Move Soldiers to the HQ to treat them and stop the spread.",
                "scenario_southerntropics"
            );
        return null;
    }

    /// <summary>
    /// Despite the name, this belongs to the scenario CovertOps. Like the gunship report it polls a
    /// zone flag, here scenario_defense_has_sentry, rather than waiting for a trigger.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? defence_grid_turret_deployed()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.CovertOps);
        if (condition_local)
            return local.scenario_defense_has_sentry;
        if (outcome)
            TellHere(
                "Sentry Turret Deployed in {zone}",
                "It will pin Insurgents down and inflict heavy casualties over time, but will run out of power eventually",
                "scenario_defencegrid"
            );
        return null;
    }

    /// <summary>
    /// The counterpart of the deployment report. It needs a trigger because a turret that is gone
    /// leaves no flag to poll for.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "turret_destroyed")]
    bool? defence_grid_turret_destroyed()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.CovertOps);
        if (outcome)
            TellHere(
                "Self-Destruct initiated in {zone}",
                "A Turret has run out of power and initiated it's self-destruct sequence, preventing the technology falling into Insurgent hands.",
                "explosion"
            );
        return null;
    }
}
