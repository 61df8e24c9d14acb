/*
 * Tells the player about the derricks on the oil map, without offering choices. An event method is
 * called in phases: it answers the enable check, then a global or a local condition, and sends its
 * message only when outcome is set. oil_intro and oil_rebel_raid depend on global state alone,
 * while the others look at one zone and name a trigger in their attribute.
 */
namespace vantor.game;

// Events about the fighting for the oil map's derricks.
public partial class GameEvents
{
    const string WhyDerricksMatter =
        "Oil Derricks are vital to {operation_s} budget. They will generate funds when you have full Intel on them.";

    bool IsOilMap => world.launchdata.meta == Launcher.BlackGold;
    /// <summary>
    /// A single soldier in a rebel-held zone makes this false. No building is checked, so the zone
    /// is taken to be one with a derrick.
    /// </summary>
    bool IsDerrickSeized => global.oil_enabled && local.zone_rebel_control && local.num_soldiers < 1;

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? oil_intro()
    {
        if (condition_enable)
            return IsOilMap;
        if (condition_global)
            return global.oil_enabled && Turn > 14;
        if (outcome)
            Tell("Secure the Oil", WhyDerricksMatter, "scenario_oilrigs");
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? oil_rebel_raid()
    {
        if (condition_enable)
            return IsOilMap;
        if (condition_global)
            return global.oil_enabled && global.turns_since_insurgency_started > 12;
        if (outcome)
            Tell(
                "Insurgent Raids",
                "Intel suggests that Insurgent forces are radically altering their tactics to aggressively target Oil Derricks.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "oil_rebel_control")]
    bool? oil_rebel_control()
    {
        if (condition_enable)
            return IsOilMap;
        if (condition_local)
            return IsDerrickSeized;
        if (outcome)
            TellHere(
                "Insurgents seize Oil Derrick in {zone}",
                "They will sell the oil to fund the Insurgency. The Oil Derrick will not provide {operation} with funds while Insurgents are present.",
                "scenario_oilrigs"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, trigger: "oil_rebel_control_2")]
    bool? oil_rebel_control_2()
    {
        if (condition_enable)
            return IsOilMap;
        // Tested afresh, so the reminder stays away if the zone was retaken or has received a
        // soldier. That it follows oil_rebel_control rests on the triggers, not on a check here.
        if (condition_local)
            return IsDerrickSeized;
        if (outcome)
            TellHere(
                "Urgent: Insurgents control Oil Derrick in {zone}",
                "They continue to use the oil to fund the Insurgency, greatly increasing their strength. Retake the Oil Derrick.",
                "scenario_oilrigs"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, trigger: "oil_no_intel")]
    bool? oil_no_intel()
    {
        if (condition_enable)
            return IsOilMap;
        // Rules out rebel control, which IsDerrickSeized requires, so a zone cannot qualify for
        // this reminder and a seizure message at the same time.
        if (condition_local)
            return global.oil_enabled && !local.full_intel && !local.zone_rebel_control;
        if (outcome)
            TellHere("Oil Derricks require Intel", WhyDerricksMatter, "scenario_oilrigs");
        return null;
    }
}
