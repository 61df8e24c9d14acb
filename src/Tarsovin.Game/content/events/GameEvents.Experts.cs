/*
 * Tells the player what happens to teams of experts in a zone and can stage an ambush on them.
 * Conditions about one zone are answered under condition_local, using local and here, and TellHere
 * places that zone in the text. Other events wait for a named trigger raised elsewhere and add at
 * most a global test. Apart from the ambush, the methods show messages and leave the zone
 * unchanged.
 */
namespace vantor.game;

// Events about the teams of experts.
public partial class GameEvents
{
    [DovrexEvent(recent_event_and_dec_counter: 0, reset_event_counter: false, tag: Tag.AdvancedTip)]
    bool? expert_under_attack()
    {
        // The pattern on the token covers two cases at once: no Expert token, and one that is
        // still on its way. Neither gives a warning.
        if (condition_local)
            return local.rebels_present
                && local.has_expert
                && local.num_soldiers < 1
                && here.tokens.GetToken<Expert>() is { has_arrived: true };
        if (outcome)
            TellHere(
                "Experts under attack!",
                "Insurgent attacks have forced the Experts in {zone} back into their compound, where they are surrounded and unable to move. Deploy soldiers to push the Insurgents back.",
                "explosion"
            );
        return null;
    }

    /// <summary>
    /// Has no condition of its own, so the trigger alone decides when the message is due.
    /// </summary>
    [DovrexEvent(
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        trigger: "expert_killed",
        tag: Tag.AdvancedTip
    )]
    bool? expert_killed()
    {
        if (outcome)
            TellHere(
                "Experts killed in {zone}",
                "The team of Experts was killed in an Insurgent attack. Without soldiers to protect them, they were helpless.",
                "explosion"
            );
        return null;
    }

    /// <summary>
    /// Cannot hold together with expert_under_attack in the same zone, since that one needs
    /// insurgents and no soldiers, and this one the reverse.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, reset_event_counter: false, tag: Tag.AdvancedTip)]
    bool? expert_safe_fort()
    {
        if (condition_local)
            return !local.rebels_present && local.num_soldiers >= 1 && local.has_expert;
        if (outcome)
            TellHere(
                "Experts refuse to work",
                "The Experts in {zone} find the soldiers disruptive and have returned to their compound. They refuse to work until the soldiers leave the zone.",
                "expert"
            );
        return null;
    }

    [DovrexEvent(
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        trigger: "expert_explain_cost",
        tag: Tag.BasicTip
    )]
    bool? expert_explain_cost()
    {
        // Filters the trigger: with expert_corruption_build set, the explanation is withheld.
        if (condition_global)
            return !global.expert_corruption_build;
        if (!outcome)
            return null;

        string cost = Locale.Money(global.expert_build_cost);
        // Zero additional zones selects the text about a single zone; from 1 upwards the text
        // mentions the neighbours.
        if (global.expert_additional_zones < 1)
            TellHere(
                "Experts roll out unfunded Initiative",
                "Experts have spent {0} to roll out an unfunded Initiative in {zone}. The cost to fund that Initiative in the future is reduced.",
                "expert",
                cost
            );
        else
            TellHere(
                "Experts roll out unfunded Initiatives in multiple zones at once",
                "Experts have spent {0} to roll out an unfunded Initiative in {zone} and its neighbouring zones. Cost of rollout in each neighbouring zone is halved.",
                "expert",
                cost
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? expert_small_attack_mission()
    {
        // The roll of 0.5% is made only for zones with an expert and insurgents next door, and
        // RollForStory only after that roll succeeds. One soldier in the zone is enough to prevent
        // the ambush.
        if (condition_local)
            return local.has_expert
                && local.neighbours_with_rebels > 0
                && Utils.Chance(0.005f)
                && local.neighbour_rebels_territory_count > 0
                && local.num_soldiers < 1
                && RollForStory()
                && !IsWarOver;
        if (outcome)
        {
            // These two writes are the ambush's effect on the zone; the message alone would change
            // nothing.
            local.r2rr += 1;
            local.rebel_visual_spawn_activity = true;
            TellHere(
                "Insurgent Ambush!",
                "Insurgents from a neighbouring zone have launched a surprise attack on {operation} Experts in {zone}.",
                "expert"
            );
        }
        return null;
    }
}
