/*
 * Handles two approaches from abroad: charities that want access to the region, and a rival
 * country that backs the insurgents. The charity options set how fast civilian_mutation grows and
 * which side effects are stopped, or trade access for a larger budget. The options against the
 * rival try to lower foreign support through generic_foreign_strength_reduce, each with its own
 * odds and size. diplomacy_points ties them together: it sets the odds of pressure and accusation,
 * while a counter-strike or a backfired accusation reduces it. Callbacks describe when outcome is
 * false and also apply when it is true.
 */
namespace vantor.game;

// Decisions about outsiders: charities and a rival country.
public partial class GameDecisions
{
    [DovrexDecision(recent_event_and_dec_counter: 5)]
    bool? ngo_approach_start()
    {
        if (condition_global)
            return Turn > 30 && Utils.Chance(0.02f) && global.ngo_approached;
        if (!present_decision)
            return null;

        Present(
            "Charities prepared to help",
            "A number of major charities and NGOs are prepared to work with {operation} to stabilise the region. How will you allow them to operate?",
            "corruption"
        );
        // Drawn outside the callbacks, so the price in the description is the one that is charged.
        int cost = Rand1.Int(-1, 1) + 3;
        AddOption(
            "full_access",
            outcome =>
            {
                Describe(
                    "Full access",
                    "Allow charities to operate without restrictions.\nThey will provide free Initiatives over time but each one will significantly increase Inflation and Corruption."
                );
                if (!outcome)
                    return;
                Good(
                    "Full access given",
                    "Allowed charities to operate without restrictions.\nThey will provide free Initiatives over time but each one will significantly increase Inflation and Corruption."
                );
                global.civilian_mutation += 0.8f;
            }
        );
        AddOption(
            "limited_access",
            outcome =>
            {
                dollar_funds_check(cost);
                Describe(
                    "Limited Access",
                    "Ensure charities follow bureaucratic processes to limit inefficiencies.\nGain some free Initiatives over time but each one will slightly increase Inflation and Corruption.\nCosts ${0}.",
                    cost
                );
                if (!outcome)
                    return;
                Good(
                    "Limited access given",
                    "Ensured charities follow bureaucratic processes to limit inefficiencies.\nGain some free Initiatives over time but each one will slightly increase Inflation and Corruption."
                );
                global.dollar_currency -= cost;
                // Half of what full access adds, in exchange for the two stop flags below. Both
                // access options add to the current value, unlike funding only, which resets it.
                global.civilian_mutation += 0.4f;
                global.charity_corruption_stop = true;
                global.charity_inflation_stop = true;
            }
        );
        AddOption(
            "funding_only",
            outcome =>
            {
                Describe(
                    "Funding only",
                    "Deny access to the region and instead ask for funds to be provided to {operation} directly so it can choose where to spend them."
                );
                if (!outcome)
                    return;
                Good(
                    "Funding provided",
                    "Charities will provide {operation} with funds over time instead of operating independently. Increase annual budget."
                );
                global.base_pot_turn_increase += 0.06f;
                // The initiative Charity Liaison, which leads to this offer, has already let them start.
                global.civilian_mutation = global.civilian_mutation_counter = 0;
            }
        );
        return null;
    }

    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 60)]
    bool? diplomacy_foreign_rival()
    {
        if (condition_global)
        {
            // The chance grows with the square of the foreign backing: 2 gives 0.0006 and 4 gives
            // 0.0024. At 1 or below, or without any rebels, the decision cannot start.
            float backing = global.rebel_max_strength_foreign;
            return global.total_rebels > 0 && backing > 1 && Utils.Chance(0.00015f * backing * backing);
        }
        if (condition_local)
            return local.has_militairy_hq;
        // Once peace is complete the decision is no longer valid.
        if (valid_check)
            return !global.peace_complete;
        if (!present_decision)
            return null;

        Present(
            "Foreign rival supporting Insurgents",
            "It is becoming increasingly clear that a rival foreign country is trying to destabilise the region - they are providing the Insurgents with significant support in the form of manpower and funding. How should we respond?",
            "news"
        );
        AddOption(
            "counter_strike",
            outcome =>
            {
                // Each earlier strike adds 2 to the price, so after two of them it stands at 12.
                int cost = 8 + 2 * TimesChosen("counter_strike");
                dollar_funds_check(cost);
                Describe(
                    "Counter-strike",
                    "Use deniable assets to attack and destabilise the rival country to prevent it supporting the Insurgents.\nCosts ${0}.\nDamage diplomatic relations.",
                    cost
                );
                if (outcome)
                {
                    Neutral(
                        "Counter-strike",
                        "Deniable assets used to attack and destabilise the rival country to prevent it supporting the Insurgents.\nDamage diplomatic relations."
                    );
                    global.dollar_currency -= cost;
                    // Also weakens the other two options when the decision returns: 5 points
                    // become 4, which takes subtle pressure from 1.5 to 1.2 and raises the
                    // backfire chance of an accusation from 0.5 to 0.6.
                    global.diplomacy_points *= 0.8f;
                }
                // Own strength helps and lost zones hurt: 4 soldiers, 1 fort and 5 rebel zones
                // give 0.3 + 0.5 - 0.15 = 0.65. The sum is passed on without being clamped here.
                float chance =
                    0.3f + 0.1f * (global.total_soldiers + global.num_forts) - 0.03f * global.num_zone_rebel_control;
                generic_foreign_strength_reduce(outcome, chance, 2);
            }
        );
        AddOption(
            "subtle_pressure",
            outcome =>
            {
                // A missing office locks the option and points to the initiative that provides it.
                // An office without points only adds an explanation, and the chance passed below
                // is then no more than 0.
                if (!global.diplomacy_team)
                {
                    Lock(
                        "Foreign Relations office needed",
                        "{operation} needs the Foreign relations office initiative to choose this option."
                    );
                    SayWhereToFund("foreign_relations_office");
                }
                else if (global.diplomacy_points <= 0)
                {
                    CurrentOption.explanation = Text("The office is too new to have any influence.");
                }
                Describe(
                    "Subtle pressure",
                    "Use diplomatic back channels to try to get the rival country to reduce their support for the Insurgents."
                );
                if (outcome)
                {
                    Neutral(
                        "Subtle Pressure",
                        "Used diplomatic back channels to try to get the rival country to reduce their support for the Insurgents."
                    );
                }
                // The chance depends on diplomacy alone, 0.6 at 2 points, while repeated use
                // raises the size of the cut: after two earlier choices it is 2.
                generic_foreign_strength_reduce(
                    outcome,
                    0.3f * global.diplomacy_points,
                    1 + 0.5f * TimesChosen("subtle_pressure")
                );
            }
        );
        AddOption("public_accusation", AccuseRival);
        return null;
    }

    void AccuseRival(bool outcome)
    {
        Describe(
            "Publicly Accuse",
            "Announce to the world that the rival country is supporting Insurgents and demand that it stops immediately."
        );
        // Falls by 0.1 per diplomacy point: 0.7 at 3 points, and nothing left to fear from 10
        // points on.
        float backfireChance = 1 - 0.1f * global.diplomacy_points;
        // This branch does not test outcome, so it relies on Risk being false while the option is
        // only described. The return keeps a backfired accusation from also reducing foreign
        // support.
        if (Risk(outcome, backfireChance, "{0} Accusation backfire."))
        {
            Bad(
                "Accusation backfires",
                "Our diplomatic relations with the rival country decrease significantly and intelligence suggests that it has significantly increased levels of support for the Insurgents.\nIncrease Insurgent Capability."
            );
            global.rebel_max_strength_foreign += 2;
            global.rebel_max_strength_local += 2;
            global.diplomacy_points *= 0.5f;
            return;
        }

        // Reached both when describing and after an accusation that did not backfire, hence the
        // outcome test. The achievement also requires that a backfire was possible, so 10 or more
        // points do not earn it.
        if (outcome && backfireChance > 0)
            world.achievements.Unlock(Achievement.accusation);
        // Escaping the backfire is not yet success: this call gets its own chance, 0.3 at 3
        // points. The cut is half the foreign strength but at least 2, so 6 gives 3 and 3 gives 2.
        generic_foreign_strength_reduce(
            outcome,
            1 - backfireChance,
            MathF.Max(2, 0.5f * global.rebel_max_strength_foreign)
        );
    }
}
