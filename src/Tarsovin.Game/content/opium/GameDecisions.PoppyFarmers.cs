/*
 * Offers the player story decisions about poppy farmers and turns the chosen answer into changes
 * to money, support, corruption and the spread of new fields. A decision method is run in phases
 * told apart by flags: condition_enable asks whether the map suits it, condition_global and
 * condition_local whether it may come up now, and present_decision builds the text and the
 * options. A bool answers a condition, and null means there is nothing to answer. An option's
 * lambda runs with outcome false to describe itself and with outcome true to take effect. Effects
 * land in shared global counters, so one answer influences later ones.
 */
namespace vantor.game;

// Decisions about the farmers who grow opium poppies, or might start to.
public partial class GameDecisions
{
    /// <summary>
    /// The opium decisions return this in their condition_enable phase, which keeps them out of
    /// play on other maps whatever their other conditions say.
    /// </summary>
    bool IsOpiumMap => world.launchdata.meta == Launcher.OpiumTrail;

    /// <summary>
    /// Returns at once on a preview, so an option that calls this shows nothing of the effect
    /// beforehand. With outcome true it brings the next field closer and announces it.
    /// </summary>
    void IncreaseOpiumAppeal(bool outcome)
    {
        if (!outcome)
            return;
        AdvanceNextPoppyField();
        Bad("Opium Production increased", "Due to the operations actions, the rate of Opium Production has increased.");
    }

    /// <summary>
    /// Adds at least 12 to the turns counted since the last field, as if that time had already
    /// passed, so the next field is due sooner. It shows no message, which lets a caller repeat the
    /// effect without a second announcement.
    /// </summary>
    void AdvanceNextPoppyField() => global.opium_turns_since_field += Rand.Int(12, 16);

    [OpiumDecision]
    bool? opium_demand_compensation()
    {
        if (condition_enable)
            return IsOpiumMap;
        // && stops at the first false, so the 2% roll is made once the state already fits, and
        // RollForStory is asked after a lucky roll, on average every 50 fitting checks. Note the
        // scales: global.stability is compared with numbers such as 70, local.stability with
        // fractions such as 0.5.
        if (condition_global)
            return global.opium_enabled
                && !global.opium_compensation
                && Turn > 200
                && global.opium_fields_destroyed > 3
                && global.stability < 70
                && Utils.Chance(0.02f)
                && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "Mass protests after repeated Poppy Field destruction",
            "Former poppy farmers are protesting across the region. Without the income from their Poppy Fields, they cannot support their families. How does {operation} want to proceed?",
            "opiumfielddestroyed"
        );
        // Drawn outside the lambdas and captured by them, so the cost an option shows and the cost
        // it charges come from the same draw.
        int compensation = Rand1.Int(7, 8);
        int programmeCost = Rand1.Int(4, 5);
        AddOption(
            "compensation",
            outcome =>
            {
                Describe("Pay Compensation", "Generously compensate farmers for their economic losses.");
                AddCost(outcome, compensation);
                GlobalSupportBoost(outcome, support_vhigh);
                corruption_increase(outcome, corruption_medium, 0.7f);
                // The calls above receive outcome themselves and have to run on a preview too, so
                // that the player sees cost and effects. What follows changes state directly and
                // must stay behind this check, or merely showing the option would apply it.
                if (!outcome)
                    return;
                // Both changes hasten new fields: 100 turns count as passed, and the factor on the
                // spawn delay shrinks. Because the factor is multiplied, answers build on each
                // other: 0.7 here and 0.9 from another answer leave 0.63.
                global.opium_turns_since_field += 100;
                global.opium_field_spawn_delay_mod *= 0.7f;
                Good(
                    "Farmers Compensated",
                    "Farmers have been compensated for their economic losses. Increased local support level."
                );
                Bad(
                    "Poppy growing frenzy",
                    "Farmers are planting as many poppies as possible to try and to cash-in on compensation."
                );
            }
        );
        AddOption(
            "expand_support",
            outcome =>
            {
                // The player can fund this initiative while the decision is open.
                if (!global.opium_compensation)
                {
                    // The decision comes up while opium_compensation is unset, so this option
                    // starts out locked. There is no return after the lock, so the description,
                    // cost and effects are still listed and the player can judge whether the
                    // programme is worth funding.
                    Lock(
                        "Employment Support Programme needed",
                        "{operation} needs the Employment Support Programme initiative to choose this option."
                    );
                    SayWhereToFund("opium_compensation");
                }
                Describe(
                    "Announce Assistance",
                    "Announce the ‘Employment Support Programme’ to assist former poppy farmers."
                );
                AddCost(outcome, programmeCost);
                GlobalSupportBoost(outcome, support_medium);
                corruption_increase(outcome, corruption_low, 0.5f);
                if (outcome)
                {
                    // Milder than paying compensation: the factor drops by 10% instead of 30%, and
                    // no turns are skipped.
                    global.opium_field_spawn_delay_mod *= 0.9f;
                    Good(
                        "Farmers Appeased",
                        "People are once again able to support their families once they have joined the Employment Support Programme."
                    );
                }
                // Stands outside the outcome check so that the bonus is passed on during a preview
                // as well. The free tech is wrapped in a lambda, because it must not be applied at
                // that point.
                PartnerBonus(
                    outcome,
                    Partner.DevelopmentDirector,
                    Text(
                        "Combine announcement with the rollout of a new scheme.\nA civilian initiative has been completed for free."
                    ),
                    () =>
                        techs.ApplyRandomTechFromTab(TechVariables.Tab.Civilian, useMutationChance: true, isFree: true)
                );
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                Describe("Ignore", "Don’t take any action.");
                GlobalSupportFall(outcome, support_fall_medium);
                // Grows with the fields destroyed so far, read when the option runs. The decision
                // needs more than 3 of them, so 4 give 0.8 and 5 give 1.
                generic_locals_join_insurgents(outcome, 0.2f * global.opium_fields_destroyed, 2);
                if (outcome)
                    Neutral("Ignored", "No action taken.");
            }
        );
        return null;
    }

    [OpiumDecision(deadline: 32)]
    bool? opium_farmers_under_threat()
    {
        if (condition_enable)
            return IsOpiumMap;
        if (condition_global)
            return global.opium_enabled
                && Turn > 120
                && global.opium_total_production > 0.5f
                && global.stability < 75
                && Utils.Chance(0.008f)
                && RollForStory();
        // Picks a zone without opium of its own, which fits the story of failed crops, and with
        // rebel territory next door for the lenders to come from. The production tested above is
        // that of the whole region, so it can exceed 0.5 although this zone grows nothing.
        if (condition_local)
            return local.full_intel
                && IsRural
                && !local.has_opium
                && local.stability < 0.5f
                && local.neighbour_rebels_territory_count > 0;
        if (!present_decision)
            return null;

        Present(
            "Indebted poppy farmers threatened by Insurgents",
            "Insurgents lent money to farmers in {zone} to grow opium. The crops have failed, but the Insurgents are still demanding repayment. What will {operation} do?",
            "opiumfield"
        );
        int cost = Rand1.Int(4, 6);
        AddOption(
            "protect",
            outcome =>
            {
                RequireSoldiers();
                Describe("Protect", "Soldiers in {zone} will defend the farmers from the Insurgents.");
                LocalSupportBoost(outcome, loc_support_medium);
                // Lowering rebel_max_strength_local is what the texts call decreasing Insurgent
                // Capability; the same field is used for this in the trafficker decisions.
                PartnerBonus(
                    outcome,
                    Partner.General,
                    Text(
                        "Superior military tactics enabled soldiers to ambush the Insurgents.\nDecrease Insurgent Capability."
                    ),
                    () => global.rebel_max_strength_local -= 2
                );
                if (outcome)
                    Good("Protect", "Soldiers stopped the farmers from being forced to join the Insurgency.");
            }
        );
        AddOption(
            "pay_debt",
            outcome =>
            {
                Describe("Pay Debt", "Provide the farmers with the money to pay off the Insurgents.");
                AddCost(outcome, cost);
                Flavour("Increase Insurgent Capability.");
                LocalSupportBoost(outcome, loc_support_medium);
                corruption_increase(outcome, corruption_high, 0.5f);
                // This call and the direct one below make separate draws, so at least 24 turns are
                // skipped in total. Only this one announces the effect, so the player reads about
                // it once.
                IncreaseOpiumAppeal(outcome);
                if (!outcome)
                    return;
                // A second time, after IncreaseOpiumAppeal: this answer is meant to have twice the usual effect.
                AdvanceNextPoppyField();
                Neutral("Pay Debt", "Farmers were not forced to join the Insurgents.");
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                Describe("Do nothing", "Farmers will have to deal with the Insurgents on their own.");
                GlobalSupportFall(outcome, support_fall_medium);
                generic_locals_join_insurgents(outcome, 0.6f, 1);
                if (outcome)
                    Neutral("Ignored", "No action taken.");
            }
        );
        return null;
    }

    [OpiumDecision]
    bool? opium_normal_farmers_struggling()
    {
        if (condition_enable)
            return IsOpiumMap;
        // RollForStory stands before the 0.005 roll, so it is asked on each check where the state
        // fits, not just after a lucky roll as in opium_demand_compensation. Swapping the two
        // would change how often it is called.
        if (condition_global)
            return global.opium_enabled
                && Turn > 100
                && global.opium_total_production > 0.9f
                && RollForStory()
                && Utils.Chance(0.005f);
        if (!present_decision)
            return null;

        Present(
            "Devastating collapse in crop export value",
            "The region's farmers are struggling after an extreme fall in the world prices of wheat and rye. Opium farming, however, remains profitable. How does {operation} want to proceed?",
            "rural"
        );
        int cost = Rand1.Int(6, 7);
        AddOption(
            "subsidise",
            outcome =>
            {
                // Feeds both the promised sum and the payment, so text and effect stay equal. With
                // this bonus a subsidy that costs 6 comes to 3 net.
                const int saving = 3;
                Describe("Subsidise Farming", "Provide government-funded subsidies for grain farming in the region.");
                AddCost(outcome, cost);
                GlobalSupportBoost(outcome, support_high);
                corruption_increase(outcome, corruption_medium, 0.7f);
                PartnerBonus(
                    outcome,
                    Partner.Economist,
                    Text(
                        "Careful application of economic theory allows finely targeted subsidies.\nSlightly increase Support Level.\nGain {0}.",
                        Locale.Money(saving)
                    ),
                    () =>
                    {
                        global.dollar_currency += saving;
                        ShiftRegionSupport(1);
                    }
                );
                if (outcome)
                    Good(
                        "Farmers Subsided",
                        "Farmers were able to prevent their farms from collapsing despite the crisis, thanks to the actions of {operation}."
                    );
            }
        );
        AddOption(
            "devalue",
            outcome =>
            {
                Describe(
                    "Market Manipulation",
                    "Devalue local currency against the dollar, boosting exports.\nPermanently increase inflation."
                );
                GlobalSupportBoost(outcome, support_medium);
                if (!outcome)
                    return;
                // Multiplied, not set, so it compounds with earlier inflation: 1.2 becomes 1.32.
                // No answer here lowers it again, which is why the option text calls it permanent.
                global.inflation_multiplier *= 1.1f;
                Neutral(
                    "Market Manipulation",
                    "Devalued local currency against the dollar, exports boosted. Permanent increasing inflation."
                );
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                Describe("Do nothing", "Leave the farmers to find another source of income.");
                Flavour("Significantly boost Opium Production.");
                GlobalSupportFall(outcome, support_fall_medium);
                if (!outcome)
                    return;
                global.opium_turns_since_field += 1000; // The next field then appears without delay.
                // Works apart from the skipped turns above: those bring a new field forward, while
                // this raises production by 40% at once.
                global.MultiplyOpiumProduction(1.4f);
                Bad(
                    "Farms Collapse",
                    "Wheat and rye fields in the region collapse due to the devalued exports. Some farmers move to farming Opium to maintain a living."
                );
            }
        );
        return null;
    }
}
