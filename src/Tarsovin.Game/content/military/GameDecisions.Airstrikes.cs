/*
 * Presents two decisions: how much risk to civilians an airstrike may carry, and how to answer for
 * civilians who were hit. The first moves global.acceptable_collateral_chance, which
 * IsDeniedAirSupport compares with the risk in a zone. The second uses up one recorded hit and
 * draws its random values before it adds the options. An option describes itself on every run and
 * changes the game only if outcome is true. Changes of opinion go through AlienateSupporters and
 * EmbitterNeutrals, and earlier apologies and cover-ups raise the risk that the next one fails.
 */
namespace vantor.game;

// Decisions about airstrikes that may hit civilians, or have hit some.
public partial class GameDecisions
{
    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 40)]
    bool? collateral_risk_question()
    {
        if (condition_global)
            return global.has_airstrike;
        if (condition_local)
        {
            // The threshold grows with each time the question was asked: more than 2 hits before
            // the first time, more than 4 before the second. This keeps old hits from raising it
            // again and again.
            bool worriesHeadquarters =
                local.has_militairy_hq
                && Utils.Chance(0.1f)
                && global.airstrike_collateral_hit_total > 2 * (NumFired(nameof(collateral_risk_question)) + 1);
            return IsDeniedAirSupport || worriesHeadquarters;
        }
        if (!present_decision)
            return null;

        bool hasHitMany = global.airstrike_collateral_hit_total > 4 * NumFired(nameof(collateral_risk_question));
        // The last case covers both values of hasHitMany, for when no soldiers lack air support
        // and the worry comes from headquarters alone.
        string description = (IsDeniedAirSupport, hasHitMany) switch
        {
            (true, true) =>
                "There is concern internally that the Rules of Engagement for our airstrikes need adjustment. The risk of civilian deaths must be balanced against the need of our soldiers in combat. What risk is acceptable?",
            (true, false) =>
                "Our soldiers in {zone} need air support but rules of engagement say there is too great a risk of civilian deaths. The risk of civilian deaths must be balanced against the need of our soldiers in combat. What risk is acceptable here?",
            _ =>
                "There is concern internally that the Rules of Engagement for our airstrikes need tightening to prevent civilian deaths. The risk of civilian deaths must be balanced against the need of our soldiers in combat. What risk is acceptable?",
        };
        Present("Update Rules of Engagement for Airstrikes", description, "airstrike");

        const string rule =
            "Airstrikes may not be carried out if there is more than a {0:P0} risk of civilian casualties.";
        // Lowers the limit by a quarter, and to 0.5 at most: 0.4 becomes 0.3, while 0.8 becomes
        // 0.5 rather than 0.6.
        float riskband_down = Maths.Clamp01(MathF.Min(0.5f, 0.75f * global.acceptable_collateral_chance));
        // Raises the limit by a tenth, or as far as this zone's risk requires. From 0.5, a zone at
        // 0.7 gives 0.7, and a zone at 0.2 gives 0.55.
        float riskband_up = Maths.Clamp01(
            MathF.Max(local.collateral_chance, 1.1f * global.acceptable_collateral_chance)
        );
        AddOption(
            "reduce_risk",
            outcome =>
            {
                Describe("Tighten rules", rule, riskband_down);
                if (!outcome)
                    return;
                Neutral("Rules of Engagement tightened", rule, riskband_down);
                global.acceptable_collateral_chance = riskband_down;
            }
        );
        AddOption(
            "unchange",
            outcome =>
            {
                Describe("Keep rules unchanged", rule, global.acceptable_collateral_chance);
                if (outcome)
                    Neutral("Rules of Engagement unchanged", rule, global.acceptable_collateral_chance);
            }
        );
        AddOption(
            "increase_risk",
            outcome =>
            {
                Describe(
                    "Relax rules",
                    "Airstrikes may now be carried out if there is less than a {0:P0} risk of civilian casualties.",
                    riskband_up
                );
                // Both are equal once the limit is 1, because 1.1 is clamped back to 1. The lock
                // comes before the outcome check, so the option is already shown as locked when
                // offered.
                if (riskband_up == global.acceptable_collateral_chance)
                    Lock(
                        "Rules cannot be relaxed further",
                        "Airstrikes are already being carried out at maximum risk to civilian casualties."
                    );
                if (!outcome)
                    return;
                Neutral("Rules of Engagement relaxed", rule, riskband_up);
                global.acceptable_collateral_chance = riskband_up;
            }
        );
        return null;
    }

    /// <summary>
    /// All three must hold: the fight is going badly, the risk is above the limit, and the soldiers
    /// are weaker than the insurgents. A risk equal to the limit is still allowed.
    /// </summary>
    bool IsDeniedAirSupport =>
        local.fight_progress < 0.3f
        && local.collateral_chance > global.acceptable_collateral_chance
        && local.total_soldier_strength < local.rebel_strength;

    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 0, deadline: 21)]
    bool? airstrike_collateral_damage()
    {
        if (condition_global)
            return !global.IsScenario(MetaVariables.OfficialScenario.FlyingFortress);
        // In one check out of ten the roll fails. The hit stays recorded, so the decision can
        // still come up at a later check.
        if (condition_local)
            return local.airstrike_collateral_hit >= 1 && Utils.Chance(0.9f);
        if (!present_decision)
            return null;

        // Each hit pays for one decision. A restored decision has already taken its hit, and
        // taking another would swallow a later airstrike.
        if (!decision.isRestored)
            local.airstrike_collateral_hit--;
        Present(
            "Airstike hits civilians in {zone}",
            "The {operation} authorised airstrike successfully hit Insurgents in the district, but has also caused multiple civilian casualties. How should we respond?",
            "airstrike"
        );
        // Drawn once, outside the options, so the price shown is the price paid. Apology and
        // payoffs share the draw and become dearer or cheaper together.
        int randomRange = Rand1.Int(-1, 1);
        int apologies = global.airstrike_collateral_apology;
        // The risk grows with the square of earlier apologies: none give 0, 3 give about 18%, and
        // from 7 on the cap of 90% applies.
        float apologyFails = Maths.Clamp(apologies * apologies * 0.02f * Rand.Float(0.95f, 1.05f), 0, 0.9f);
        float coverUpFails = DrawCoverUpRisk();

        AddOption("Public Apology", outcome => ApologiseForAirstrike(outcome, randomRange + 2, apologyFails));
        AddOption("coverup", outcome => DenyAirstrike(outcome, coverUpFails));
        AddOption(
            "downplay",
            outcome =>
            {
                // Populous zones cost more, and so does each earlier use. A share of 0.035 gives
                // 4.5, rounded up to 5, before the random part and the earlier uses are added.
                int cost = Maths.CeilToInt(1 + 100 * local.zone_pop_perc) + randomRange + TimesChosen("downplay");
                dollar_funds_check(cost);
                Describe(
                    "Downplay",
                    "Use payoffs and false information to downplay the scale of the tragedy and protect {operation_s} Reputation.\nCosts ${0}.",
                    cost
                );
                if (outcome)
                {
                    Neutral(
                        "Civilian casualties downplayed",
                        "Payoffs and false information used to downplay the scale of the tragedy."
                    );
                    global.dollar_currency -= cost;
                    EmbitterNeutrals(0.004f);
                }
                // These two stand outside the outcome check and receive the flag instead, so they
                // also run while the option is only being described.
                corruption_increase(outcome, corruption_medium, 1);
                bad_international_pr(outcome, local.zone_pop_perc + 0.2f, 5);
            }
        );
        return null;
    }

    // The risk is higher where people can travel easily, and after earlier cover-ups.
    float DrawCoverUpRisk()
    {
        bool isMegaBrutal = global.difficulty == Difficulty.MegaBrutal;
        float suspicion = local.local_cover_up_count;
        // On MegaBrutal the travel value is capped at 0.1, but gossip can spread wider and the
        // final risk is multiplied by at least 1.5 when hostile support is not negative.
        float travel = isMegaBrutal ? MathF.Min(0.1f, local.internal_gov_travel) : local.internal_gov_travel;
        float gossip = Rand.Float(0.9f, 1.1f + (isMegaBrutal ? 2.5f : 2) * suspicion);
        // With no earlier cover-ups, travel of 0.2 and gossip of 1, the risk is 0.65 * 0.2 = 0.13.
        // Local suspicion adds 0.5 at most, and the count of cover-ups chosen reaches its cap at
        // 18.
        float risk =
            0.65f
            * (MathF.Min(5, suspicion) * 0.1f + travel * gossip + MathF.Min(0.174f, 0.01f * TimesChosen("coverup")));
        return isMegaBrutal ? risk * (local.hostile_support_perc + 1.5f) : risk;
    }

    void ApologiseForAirstrike(bool outcome, int cost, float failChance)
    {
        dollar_funds_check(cost);
        Describe(
            "Apologise",
            "Apologise, pay compensation and conduct an internal review.\nCosts ${0}.\nSlightly decrease Support Level.",
            cost
        );
        // Must run before the outcome check, as it also puts the chance of failure into the
        // option's description.
        bool hasFailed = Risk(outcome, failChance, "{0} Apology fails.");
        if (!outcome)
            return;

        global.dollar_currency -= cost;
        if (!hasFailed)
        {
            Neutral(
                "Public apology received",
                "Despite the tragic loss of civilian life, your apology is accepted.\nDecrease Support Level."
            );
            EmbitterNeutrals(0.004f);
        }
        else if (global.airstrike_collateral_apology < 3)
        {
            // The count still excludes this apology. A failure counts double, so one success
            // followed by one failure makes 3, and the next failure takes the harsher branch
            // below.
            Bad(
                "{operation} apology fails",
                "People are losing patience with your repeated apologies.\nDecrease Support Level.\nLose 1 Reputation."
            );
            global.auth_change_other -= 1;
            AlienateSupporters(0.06f);
            EmbitterNeutrals(0.02f);
        }
        else
        {
            Bad(
                "Worldwide condemnation",
                "Your apology sparks anger as many feel you have said similar things in the past and nothing has changed.\nDecrease Support Level.\nLose 4 Reputation."
            );
            global.auth_change_other -= 4;
            AlienateSupporters(0.1f);
            EmbitterNeutrals(0.03f);
        }
        global.airstrike_collateral_apology += hasFailed ? 2 : 1;
    }

    void DenyAirstrike(bool outcome, float failChance)
    {
        Describe("Cover Up", "Deny any responsibility for the airstrike");
        bool hasFailed = Risk(outcome, failChance, "{0} Cover up fails.");
        if (!outcome)
            return;

        // Choosing to deny is enough to lose the achievement, whether or not the cover-up holds.
        // The campaign is saved at once so that the loss is kept.
        if (world.launchdata is { isCampaign: true, campaign: { } campaign })
        {
            Log.Info("Airstrike Coverup. Honesty is the best policy Achievement is disabled");
            campaign.honesty_is_the_best_policy = false;
            campaign.Save();
        }

        if (hasFailed)
        {
            // Uses the count from before this failure, so it must come ahead of the increase
            // below. The first failure passes 3, and a second one in a zone without surveillance
            // passes 9.
            ReportFailedCoverUp(Maths.RoundToInt(2 * local.local_cover_up_count + 3));
            AlienateSupporters(0.15f);
            EmbitterNeutrals(0.04f);
            local.local_autospawn += 1;
            // Surveillance limits the growth of suspicion to 1 instead of 3. The count feeds
            // DrawCoverUpRisk, so later cover-ups in this zone become riskier, while a successful
            // one leaves it unchanged.
            local.local_cover_up_count += local.has_surveillance ? 1 : 3;
        }
        else
        {
            Neutral("{zone} airstrike covered up", "Airstrike successfully denied.");
            EmbitterNeutrals(0.005f);
        }
    }

    /// <summary>Makes a share of the zone's supporters, plus one, neutral.</summary>
    void AlienateSupporters(float share) => local.g2n += share * local.gov_supporter.persons + 1;

    /// <summary>Makes a share of the zone's neutral people, plus one, hostile.</summary>
    void EmbitterNeutrals(float share) => local.n2r += share * local.neutral_supporter.persons + 1;
}
