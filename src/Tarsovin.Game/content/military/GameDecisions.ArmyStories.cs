/*
 * Runs four random story decisions about national and coalition soldiers, each written as one
 * method that is called in several modes. Flags such as condition_global, condition_local and
 * valid_check ask whether the story may happen; with present_decision set, the method shows its
 * text and registers its options, and other questions get null. An option's callback runs with
 * outcome false to describe the choice and with outcome true to carry it out, so changes to global
 * and local state must stay behind a test of outcome. Some stories also do harm on being
 * presented, which the options then undo, offset or leave in place.
 */
namespace vantor.game;

// Small stories about the army.
public partial class GameDecisions
{
    /// <summary>
    /// Needs at least two national units and one coalition unit. There is no branch for
    /// condition_local, so that question falls through to null.
    /// </summary>
    [NarrativeDecision]
    bool? afghan_air()
    {
        if (condition_global)
            return Utils.Chance(0.0016f) && global.total_nat_soldiers > 1 && global.total_int_soldiers > 0;
        if (!present_decision)
            return null;

        Present(
            "National airforce 'inadequate'",
            "Air support is vital for combat operations but Coalition forces control all the air support in the region currently. National forces are requesting more air support for logistics and medevac. What will {operation} do?",
            "natsoldiers"
        );
        // Drawn once, outside the callback, so that the price checked and described is also the
        // price deducted. A draw inside the callback could give a different number on each run.
        int cost = Rand1.Int(-1, 1) + 13;
        AddOption(
            "new_airpower",
            outcome =>
            {
                // The funds check stands before the test of outcome, so it also runs while the
                // option is only being described. Below the return it would run only once the
                // choice had been made.
                dollar_funds_check(cost);
                Describe(
                    "New airforce",
                    "Fully fund a modern airforce to provide logistic and medevac support for National military.\nIncrease National soldier strength.\nCosts ${0}.",
                    cost
                );
                if (!outcome)
                    return;
                Good(
                    "New airforce funded",
                    "Fully fund a modern airforce to provide logistic and medevac support for National military.\nIncrease National soldier strength."
                );
                // The paid option gives 1.2 and leaves coalition strength alone, while sharing
                // gives 1 for free but takes 1 from the coalition.
                global.nat_soldier_strength_mult += 1.2f;
                global.dollar_currency -= cost;
            }
        );
        AddOption(
            "shared_airforce",
            outcome =>
            {
                const string sharing =
                    "National forces to gain access to Coalition air support when available.\nSlightly increase National soldier strength.\nSlightly decrease Coalition soldier strength.";
                Describe("Shared airforce", sharing);
                if (!outcome)
                    return;
                Neutral("Shared airforce", sharing);
                global.nat_soldier_strength_mult += 1;
                global.int_soldier_strength_mult -= 1;
            }
        );
        AddOption(
            "no_airpower",
            outcome =>
            {
                Describe("No airforce", "Refuse to give National forces access to any air support.");
                if (outcome)
                    Neutral("No airforce", "Refused to give National forces access to any air support.");
                // Risk is called with outcome false as well, so this option cannot return early
                // after its description. The value grows with the number of rebels: none gives
                // 0.1, 10 give 0.4 and 30 give 1.
                if (!Risk(outcome, 0.1f + 0.03f * global.total_rebels, "{0} National soldier morale drop."))
                    return;
                Bad(
                    "Morale drops among National soldiers",
                    "National soldiers resent the lack of air support and feel their lives are not valued.\nNational soldier strength reduced."
                );
                global.nat_soldier_strength_mult -= 1;
            }
        );
        return null;
    }

    /// <summary>
    /// The global question asks for two national units in the region, and the local one then
    /// accepts a zone that holds at least one of them.
    /// </summary>
    [NarrativeDecision]
    bool? nat_soldier_deserting()
    {
        if (condition_global)
            return Utils.Chance(0.003f) && global.total_nat_soldiers > 1;
        if (condition_local)
            return local.num_nat_soldiers > 0;
        if (!present_decision)
            return null;

        Present(
            "High desertion rates among National soldiers'",
            "Large numbers of National soldiers are deserting - reducing National Soldier strength combat effectiveness. What should {operation} do?",
            "natsoldiers"
        );
        int cost = Rand1.Int(-1, 2) + 6;
        // Desertion costs 1 strength as soon as the story appears. A restored decision has already
        // taken that point, so taking it again would weaken the soldiers on each restore.
        if (!decision.isRestored)
            global.nat_soldier_strength_mult -= 1;

        AddOption(
            "train_and_pay",
            outcome =>
            {
                dollar_funds_check(cost);
                Describe(
                    "Increase Pay",
                    "Increase the wages for National soldiers across the region, and devote more funds to training.\nCosts ${0}.\nIncrease National soldier strength.",
                    cost
                );
                if (!outcome)
                    return;
                Neutral(
                    "Increase Pay",
                    "Increase the wages for National soldiers across the region, and devote more funds to training.\nIncrease National soldier strength."
                );
                // Together with the point lost at presentation, this leaves national strength 1
                // higher than before the story.
                global.nat_soldier_strength_mult += 2;
                global.dollar_currency -= cost;
            }
        );
        AddOption(
            "threaten",
            outcome =>
            {
                Describe(
                    "Threaten",
                    "Make it clear that deserters will be assumed to be colluding with the Insurgents and executed if caught.\nPrevent National soldier strength falling"
                );
                if (outcome)
                {
                    Neutral(
                        "Threaten",
                        "Make it clear that deserters will be assumed to be colluding with the Insurgents and executed if caught.\nPrevent National soldier strength falling."
                    );
                    // Gives back exactly the point lost at presentation, so the net change is
                    // zero, which is why the text speaks of preventing a fall and not of an
                    // increase.
                    global.nat_soldier_strength_mult += 1;
                }
                // Both calls take outcome themselves and so stay outside the if, where they are
                // reached during the description too.
                generic_locals_join_insurgents(outcome, 0.8f, global.total_nat_soldiers + 1);
                universal_justice_check(outcome, 1, support_fall_high);
            }
        );
        AddOption(
            "embed_coalition",
            outcome =>
            {
                const string embedding =
                    "Deploy Coalition soldiers within all National soldier units to make up any missing numbers.\nSignificantly increase National soldier strength.\nDecrease Coalition soldier strength.";
                // The lock is decided on each run of the callback from the current totals: 2
                // coalition units against 3 national ones lock the option.
                if (global.total_int_soldiers < global.total_nat_soldiers)
                    Lock("Option Locked", "You need to have more Coalition soldiers to do this");
                Describe("Embed Coalition soldiers", embedding);
                if (!outcome)
                    return;
                Neutral("Embed Coalition soldiers", embedding);
                // National strength ends 2 above its level before the story (-1, then +3), and the
                // coalition pays 4 for it, the highest price among these options.
                global.nat_soldier_strength_mult += 3;
                global.int_soldier_strength_mult -= 4;
            }
        );
        return null;
    }

    /// <summary>
    /// The global question is only a rare draw. What the story needs from its place is asked
    /// through condition_local, and valid_check repeats just the part that can't be missing when it
    /// is shown.
    /// </summary>
    [NarrativeDecision]
    bool? field_ambushes()
    {
        if (condition_global)
            return Utils.Chance(0.004f);
        if (condition_local)
        {
            // Asks for grassland in a rural zone with a coalition unit and a fight that has gone
            // on for a while (counter above 10) but is not close to finished (progress below 0.7).
            return IsRural
                && here.tags.Contains("grassland")
                && local.num_int_soldiers >= 1
                && local.fight_counter > 10
                && local.fight_progress < 0.7f;
        }
        if (valid_check)
            return local.num_int_soldiers > 0;
        if (!present_decision)
            return null;

        Present(
            "Insurgents launching ambushes from wheat fields",
            "Coalition soldiers are requesting permission to destroy extensive wheat fields which Insurgents have launched ambushes from. What should {operation} do?",
            "soldiersfighting"
        );
        // The ambushes double rebel strength here until the player answers. Skipping this for a
        // restored decision keeps the factor at 2, where a second doubling would make it 4 and one
        // halving could no longer undo it.
        if (!decision.isRestored)
            local.rebel_strength_mod *= 2;
        int cost = Rand1.Int(-1, 1) + 5;

        AddOption(
            "compensate_farmer",
            outcome =>
            {
                dollar_funds_check(cost);
                // The placeholders are out of order on purpose: {0} is the cost and {1} the
                // support loss. The result text below shows no cost, so there the support loss is
                // {0}.
                Describe(
                    "Destroy & compensate",
                    "Burn down the wheat fields, eliminating the threat of ambush. Compensate the farmers and help them re-establish their business.\n{1}.\nCosts ${0}.",
                    cost,
                    loc_support_fall_medium
                );
                if (!outcome)
                    return;
                Neutral(
                    "Destroyed & compensated",
                    "Burned the wheat fields, eliminating the threat of ambush. Compensated the farmer.\n{0}.",
                    loc_support_fall_medium
                );
                global.dollar_currency -= cost;
                // Cancels the doubling from presentation, for example 1.5 to 3 and back to 1.5. An
                // option that burns the fields must do this, or the zone keeps the penalty.
                local.rebel_strength_mod /= 2;
                local.gov_perception_local_mod -= loc_support_fall_medium.value;
            }
        );
        AddOption(
            "destroy_fields",
            outcome =>
            {
                const string burning = "Burn the wheat fields, eliminating the threat of ambush.\n{0}.";
                Describe("Destroy fields", burning, loc_support_fall_high);
                if (outcome)
                {
                    Neutral("Fields destroyed", burning, loc_support_fall_high);
                    EmbitterNeutrals(0.03f);
                    // The same object supplies the wording shown to the player and the number
                    // subtracted, so the two stay in step.
                    local.gov_perception_local_mod -= loc_support_fall_high.value;
                    local.rebel_strength_mod /= 2;
                }
                // Called outside the if with outcome passed on, so this consequence also takes
                // part in the description run.
                farmers_bankrupted(outcome, 1, 2);
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                // Changes no state, which means that the doubled rebel strength from presentation
                // stays in force.
                Describe(
                    "Do nothing",
                    "Refuse to destroy farms. Soldiers will have to learn to deal with the ambushes."
                );
                if (outcome)
                    Neutral(
                        "Did nothing",
                        "Refused to destroy farms. Soldiers will have to learn to deal with the ambushes."
                    );
            }
        );
        return null;
    }

    [NarrativeDecision]
    bool? soldier_frisking()
    {
        if (condition_global)
        {
            // Two separate draws must both succeed. With narrative_lack_of_activity_chance at 0
            // that is 0.003 * 0.05 = 0.00015, and a higher value makes the story likelier.
            return Utils.Chance(0.003f)
                && global.insurgency_started
                && global.total_int_soldiers > 0
                && Utils.Chance(global.narrative_lack_of_activity_chance + 0.05f);
        }
        if (condition_local)
            return local.num_int_soldiers >= 1 && IsRural;
        if (!present_decision)
            return null;

        Present(
            "Coalition stop and search causing anger",
            "Villagers are complaining that male Coalition soldiers are frisking local women during searches. However, Coalition soldiers deny that this is happening and say that local women are only ever searched by female soldiers. Support level has fallen - how should we proceed?",
            "intsoldiers"
        );
        int cost = Rand1.Int(-1, 1) + 4;
        // The complaints lower support by 1 at once, but not again for a restored decision, which
        // has already had this effect.
        if (!decision.isRestored)
            ShiftRegionSupport(-1);

        AddOption(
            "back_soldiers",
            outcome =>
            {
                Describe(
                    "Back soldiers",
                    "Ignore the complaints of the villagers, you trust that the Coalition soldiers are doing what they need to.\nConsequences unknown."
                );
                if (!outcome)
                    return;
                Bad(
                    "Backed soldiers",
                    "Ignored the complaints of the villagers. The searches continue to raise tensions.\nDecrease Support Level."
                );
                // Both of the simple answers change gov_perception_max, by -2 here and +1 for the
                // villagers, and leave the drop from presentation as it is. Only the investigation
                // shifts region support back.
                global.gov_perception_max -= 2;
            }
        );
        AddOption(
            "back_villagers",
            outcome =>
            {
                Describe(
                    "Back villagers",
                    "Inform all Coalition soldiers they must never search local women under any circumstances.\nConsequences unknown."
                );
                if (!outcome)
                    return;
                Neutral(
                    "Backed villagers",
                    "Ordered Coalition soldiers to never search local women under any circumstances.\nIncrease Support Level.\nDecrease Coalition soldier combat strength."
                );
                global.gov_perception_max += 1;
                global.int_soldier_strength_mult -= 2;
            }
        );
        AddOption(
            "Investigate further",
            outcome =>
            {
                dollar_funds_check(cost);
                Describe(
                    "Investigate further",
                    "Send {operation} envoys out on patrol with accused Coalition forces to investigate the allegations.\nCosts {0}.\nConsequences unknown.",
                    Locale.Money(cost)
                );
                if (!outcome)
                    return;
                Neutral(
                    "Investigation complete",
                    "Sent {operation} envoys out on patrol with accused Coalition forces to investigate the allegations.\nAwaiting report..."
                );
                global.dollar_currency -= cost;
                Good(
                    "Situation resolved",
                    "It turns out female soldiers are performing the searches, but the villagers didn't realise women could be soldiers. Helmets will be removed when soldiers perform searches in the future.\nIncrease Support Level."
                );
                // The opposite of the shift of -1 made at presentation, so the paid investigation
                // makes up for the initial drop.
                ShiftRegionSupport(1);
            }
        );
        return null;
    }
}
