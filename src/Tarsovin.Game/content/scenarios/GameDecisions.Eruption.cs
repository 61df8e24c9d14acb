/*
 * Lets the player choose how to empty a zone that is about to erupt, and applies the price of that
 * choice. hazard_evacuation finds the turn and the zone, then offers three options whose handlers
 * share one pattern: they describe themselves on every call and change the game only if outcome is
 * true. The two real evacuations scale with population and stability through EvacuationEffort and
 * end in CompleteEvacuation. The third option depends on whether the zone holds the headquarters.
 */
namespace vantor.game;

// The decision on how to evacuate a zone, 13 turns before it erupts. (eruption_start_turn is the turn in which the
// zone was chosen, 30 turns before the eruption.)
public partial class GameDecisions
{
    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 0, deadline: 10)]
    bool? hazard_evacuation()
    {
        // The equality gives a single turn per chosen zone: if the zone was picked in turn 70, the
        // decision is due in turn 87 and not later.
        if (condition_global)
            return global.eruption_enabled
                && Turn == global.eruption_start_turn + 17
                && !global.peace_or_control_victory;
        if (condition_local)
            return local.eruption_zone_picked && !local.eruption_zone_active;
        if (!present_decision)
            return null;

        Present(
            "Eruption Imminent",
            "Rising thermals and strong seismic activity in {zone} mean that an eruption is imminent. The population needs immediate evacuation. How should {operation} proceed?",
            "explosion"
        );
        AddOption("fullevac", EvacuateWithSoldiers);
        AddOption("midevac", EvacuateInHaste);
        // The headquarters is checked inside the handler, so the description and the effect both
        // follow the state of the zone at the time of the call.
        AddOption(
            "poorevac",
            outcome =>
            {
                if (local.has_militairy_hq)
                    AbandonHeadquarters(outcome);
                else
                    LeavePeopleToFlee(outcome);
            }
        );
        return null;
    }

    /// <summary>Reduces the effort of an evacuation by the stability of the zone.</summary>
    int EvacuationEffort(int effort) => Math.Max(1, Maths.CeilToInt((1 - local.stability) * effort));

    void EvacuateWithSoldiers(bool outcome)
    {
        RequireSoldiers();
        // Reputation is 3 only if the effort stays at 5 after the reduction. A zone_pop_perc of
        // 0.05 gives 6, capped to 5; stability 0.1 leaves 4.5, rounded up to 5, so 3. With
        // stability 0.5 it is 3, so the gain is 2.
        int reputation = EvacuationEffort(Math.Min(5, Maths.CeilToInt(1 + local.zone_pop_perc * 100))) > 4 ? 3 : 2;
        Describe(
            "Controlled Evacuation",
            "Utilise military logistics to calmly relocate the population and their prepared belongings.\n{0}.\nGain {1} Reputation.",
            support_high,
            reputation
        );
        if (!outcome)
            return;
        global.auth_change_other += reputation;
        CompleteEvacuation(support_high);
        Good("Reputation increases", "{operation} gains {0} reputation.", reputation);
    }

    void EvacuateInHaste(bool outcome)
    {
        // A zone_pop_perc of 0.04 gives 7.8, rounded up to 8, and stability 0.5 halves that to 4
        // dollars. The cap of 10 applies before the reduction, and EvacuationEffort keeps the cost
        // at 1 or more.
        int cost = EvacuationEffort(Math.Min(10, Maths.CeilToInt(3 + local.zone_pop_perc * 120)));
        dollar_funds_check(cost);
        Describe(
            "Evacuate",
            "Relocate the population and some of their immediate belonings.\n{1}.\nCosts ${0}.",
            cost,
            support_low
        );
        if (!outcome)
            return;
        global.dollar_currency -= cost;
        CompleteEvacuation(support_low);
    }

    /// <summary>
    /// Shared end of both evacuations. The gratitude must be the same constant that the option
    /// described, or the player gets something other than what was promised.
    /// </summary>
    void CompleteEvacuation(NamedFloat gratitude)
    {
        global.gov_perception_max += gratitude.value;
        local.eruption_zone_evacuated = true;
        Neutral("{zone} Evacuated", "The local population was successfully evacuated.");
        Good("Support Level increases", "{operation_s} decision pleases the population of {region}.\n{0}.", gratitude);
    }

    void AbandonHeadquarters(bool outcome)
    {
        Describe(
            "Ignore",
            "Leave the local population to manage relocation logistics themselves. Sacrificing the HQ in the process.\nLose all Reputation."
        );
        if (!outcome)
            return;
        // The message rounds up while the exact amount is taken: an authority of 12.3 is reported
        // as 13.
        Bad("Reputation collapses", "{operation} loses {0} reputation", Maths.CeilToInt(global.authority));
        global.auth_change_other -= global.authority;
    }

    void LeavePeopleToFlee(bool outcome)
    {
        // The chance grows with population and stops at 0.9, which is reached at a zone_pop_perc
        // of 0.15; 0.05 gives 0.3.
        float recruitmentChance = MathF.Min(0.9f, local.zone_pop_perc * 6);
        int blame =
            local.zone_gov_control ? 3
            : local.zone_rebel_control ? 1
            : 2;
        Describe(
            "Ignore",
            "Leave the local population to manage relocation logistics themselves.\n{0}.\nLose {1} Reputation.\n{2} Insurgent recruitment bonus.",
            support_fall_medium,
            blame,
            default_chance(recruitmentChance)
        );
        LastRowIsChance(recruitmentChance);
        if (!outcome)
            return;

        // The roll happens after the outcome check, so showing the description does not use up a
        // random number. The losses below apply whether or not the roll succeeds.
        if (RecordChance(Utils.Chance(recruitmentChance)))
        {
            Bad(
                "Insurgent recruitment bonus",
                "Due to {operation_s} decision, there is an increase in local population joining the Insurgents.\nIncrease Insurgent Capability."
            );
            global.rebel_max_strength_local += 0.4f;
        }
        Bad("Reputation decreases", "{operation} loses {0} reputation", blame);
        Bad(
            "Support Level falls",
            "{operation_s} decision angers the population of {region}.\n{0}.",
            support_fall_medium
        );
        global.auth_change_other -= blame;
        global.gov_perception_max -= support_fall_medium.value;
        local.eruption_zone_evacuated = true;
    }
}
