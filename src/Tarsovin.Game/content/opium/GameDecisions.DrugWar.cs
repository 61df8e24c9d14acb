/*
 * Offers three decisions that the opium trade sets off: international pressure, rising addiction,
 * and opium use among soldiers. Their methods answer the enable and global checks and have no
 * local condition, as the effects are regional. With present_decision they draw costs, show their
 * text and register options. An option callback lists its effects while outcome is false and
 * applies them when it is true, so rows meant for the preview are added before the outcome check.
 * global.opium_total_production drives several of the chances, which makes lobbying, statements
 * and inaction riskier as it rises.
 */
namespace vantor.game;

// Decisions about the effects of the opium trade on people, soldiers and the region's reputation.
public partial class GameDecisions
{
    [OpiumDecision]
    bool? opium_international_pressure()
    {
        if (condition_enable)
            return IsOpiumMap;
        // The state tests come before the draw and RollForStory comes last, so about one eligible
        // call in 25 reaches it.
        if (condition_global)
            return global.opium_enabled
                && Turn > 300
                && global.opium_total_production > 1.8f
                && Utils.Chance(0.04f)
                && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "Damning report on drug trade",
            "The scale of the region's opium trade has drawn the attention of an international body, which is demanding action. How does {operation} want to proceed?",
            "drugs"
        );
        // Grows with production: 1.8 would give 0.72, and at 2.5 it reaches 1. The value is
        // captured here, so the chance shown is the chance rolled, whereas MakePublicStatement
        // works out its numbers anew on each call.
        float lobby_fail_chance = 0.4f * global.opium_total_production;
        int dollar_cost = Rand.Int(6, 8);
        AddOption("lobby", outcome => HireLobbyists(outcome, dollar_cost, lobby_fail_chance));
        AddOption("defend", MakePublicStatement);
        AddOption("spray", SprayPoppyFields);
        return null;
    }

    void HireLobbyists(bool outcome, int cost, float failChance)
    {
        const int loss = 2;
        const int gain = 4;
        Describe(
            "Hire Lobbyists",
            "Retain a team to positively spin your efforts to stamp out the drug trade and convince the international community of your progress."
        );
        AddCost(outcome, cost);
        ShowHope(1 - failChance, "{0} {1}", Text("Lobbyists succeed"));
        WarnOfLoss(loss, failChance);
        if (!outcome)
            return;

        // RecordChance gets true for success, to match the hope shown above. MakePublicStatement
        // records the backfire instead, because it shows a risk.
        if (!RecordChance(!Utils.Chance(failChance)))
        {
            Bad(
                "International Community Angered",
                "Lobbyists failed to positively spin {operation_s} efforts.\nLoses {0} reputation.",
                loss
            );
            global.auth_change_other -= loss;
        }
        else
        {
            Good(
                "International Community Appeased",
                "Lobbyists positively spin {operation_s} efforts.\nGain {0} reputation.",
                gain
            );
            global.auth_change_other += gain;
        }
    }

    void MakePublicStatement(bool outcome)
    {
        const int bonus = 2;
        bool isDiplomat = world.partner == Partner.CivilServant;
        // A diplomacy team cuts the factor from 0.3 to 0.2: at a production of 2 the chance is 0.6
        // with a team and 0.4 without.
        float successChance = 1 - (global.diplomacy_team ? 0.2f : 0.3f) * global.opium_total_production;
        // The cast drops the fraction and the clamp caps the loss at 12: a production of 1.9 gives
        // 4.8 and so 4, 2 gives 5, and the cap is reached at 5.5.
        int loss = Maths.Clamp((int)(2 * global.opium_total_production + 1), 0, 12);
        Describe("Public Statement", "Attempt to address the concerns of the international community.");
        if (!isDiplomat)
            ShowRisk(1 - successChance, "{0} Statement backfires.");
        // Stands before the outcome check, so that the preview passes through it too.
        PartnerBonus(
            outcome,
            Partner.CivilServant,
            Text(
                "Diplomatic experience ensures positive reception from the international community.\nGain {0} Reputation.",
                bonus
            ),
            () => global.auth_change_other += bonus
        );
        if (!outcome)
            return;

        // The CivilServant partner succeeds whatever the roll says, so no risk is shown and none
        // is recorded. The roll comes first in the expression and is drawn even then.
        bool isAppeased = Utils.Chance(successChance) || isDiplomat;
        if (!isDiplomat)
            RecordChance(!isAppeased);
        if (isAppeased)
        {
            Good("Public Statement successful", "{operation_s} statement appeases the international community.");
        }
        else
        {
            Bad(
                "Public Statement backfires",
                "{operation_s} public response has angered it's partners in the coalition.\nLose {0} Reputation.",
                loss
            );
            global.auth_change_other -= loss;
        }
    }

    void SprayPoppyFields(bool outcome)
    {
        Describe(
            "Take Direct Action",
            "Indiscriminately spray herbicide via crop dusting planes, devastating Poppy Fields and agricultural land."
        );
        // The preview quotes the global count, while the report at the end counts the removals
        // that really happened.
        Flavour("Destroy {0} Poppy Fields.", global.opium_num_fields);
        GlobalSupportFall(outcome, support_fall_mega);
        if (!outcome)
            return;

        // Multiplies the current value, so effects build up: 1.3 after one spraying, 1.69 after
        // two.
        global.opium_field_spawn_delay_mod *= 1.3f;
        int destroyed = 0;
        foreach (var place in world.zones)
        {
            // Only zones that report a removal count, at most one field for each zone.
            if (place.simulation.remove_opium_field())
                destroyed++;
        }
        Good("Poppy Fields Destroyed", "{0} Poppy Fields destroyed by herbicides.", destroyed);
        // Merely reports the fall in support, which GlobalSupportFall has already handled above.
        Bad("Collateral Damage", "Agricultural land in the region has been devastated.\n{0}.", support_fall_mega);
    }

    [OpiumDecision]
    bool? opium_addiction_rising()
    {
        if (condition_enable)
            return IsOpiumMap;
        // Any production above zero is enough, but 0.004 lets only about one eligible call in 250
        // through to RollForStory.
        if (condition_global)
            return global.opium_enabled && global.opium_total_production > 0 && Utils.Chance(0.004f) && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "Opium addiction rising",
            "The booming drug trade is leaving many people across the region addicted to opium, and the public is demanding action. How will {operation} respond?",
            "drugs"
        );
        int cost = Rand1.Int(6, 7);
        AddOption(
            "action",
            outcome =>
            {
                const string plan = "Build rehab clinics, crackdown on dealers and offer treatment to addicts.";
                Describe("Take Action", plan);
                AddCost(outcome, cost);
                GlobalSupportBoost(outcome, support_high);
                if (outcome)
                    Good("Locals Rehabilitated", plan);
            }
        );
        AddOption(
            "coverup",
            outcome =>
            {
                Describe("Cover Up", "Shut down opium dens and arrest addicts.");
                // Corruption is gained whether or not the cover-up works. The message below has no
                // outcome check of its own, so it relies on cover_up returning true only when the
                // option is carried out.
                GainCorruption(outcome, corruption_medium);
                if (cover_up(outcome, 0.65f, 4))
                    Neutral("Addicts Arrested", "Addicts have been quietly moved on, but the problem remains.");
            }
        );
        AddOption(
            "ignore",
            outcome =>
            {
                Describe("Ignore", "Ignore the issue.");
                generic_regional_support_level_fall(outcome, 0.9f, support_fall_high);
                bad_international_pr(outcome, 0.8f, 2);
                if (outcome)
                    Neutral("Ignored", "No action taken.");
            }
        );
        return null;
    }

    [OpiumDecision]
    bool? opium_soldier_using_opium()
    {
        if (condition_enable)
            return IsOpiumMap;
        if (condition_global)
            return global.opium_enabled
                && global.total_nat_soldiers > 0
                && global.opium_total_production > 0
                && Utils.Chance(0.004f)
                && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "National Soldiers found using opium",
            "Opium use by military units is climbing rapidly raising concerns about addiction and ongoing combat effectiveness. How does {operation} want to proceed?",
            "natsoldiers"
        );
        int cost = Rand1.Int(4, 5);
        // Falls with stability and rises with production: a stability_perc of 0.5 and a production
        // of 2 give 0.8 - 0.5 + 0.2 = 0.5.
        float addiction_chance = 0.8f - global.stability_perc + 0.1f * global.opium_total_production;
        AddOption(
            "prevent",
            outcome =>
            {
                Describe("Prevent", "Embed counter narcotics officials to stop opium infiltrating military bases.");
                // Money is the only effect here; the gain lies in avoiding the loss of strength
                // that Ignore risks.
                AddCost(outcome, cost);
                if (outcome)
                    Good("Opium use drops", "Opium use amongst the soldiers has reduced.");
            }
        );
        AddOption(
            "threaten",
            outcome =>
            {
                Describe(
                    "Threaten",
                    "Make it clear that any soldiers caught in possession with opium will be severely punished."
                );
                generic_locals_join_insurgents(outcome, 0.65f, 2);
                if (outcome)
                    Good("Opium use drops", "Opium use amongst the soldiers has reduced.");
            }
        );
        AddOption(
            "ignore",
            outcome =>
            {
                bool isEncouraged = world.partner == Partner.Warlord;
                Describe("Ignore", "Don’t take any action.");
                // With the Warlord partner the soldiers are handed opium, so addiction is certain,
                // and the report that no action was taken is left out below.
                ShowRisk(isEncouraged ? 1 : addiction_chance, "{0} Soldiers become addicted.");
                PartnerBonus(
                    outcome,
                    Partner.Warlord,
                    Text(
                        "Distribute opium to soldiers as a 'performance bonus'.\nSoldiers take longer to become restless."
                    ),
                    () => global.warlord_deployment_time += 22
                );
                if (!outcome)
                    return;
                if (!isEncouraged)
                    Neutral("Ignored", "No action taken.");
                if (RecordChance(isEncouraged || Utils.Chance(addiction_chance)))
                {
                    Bad("Opium Addiction", "Unchecked use of Opium has reduced National soldier strength.");
                    // Multiplies the current strength, so a second addiction would leave 0.7225 of
                    // it and not 0.7.
                    global.nat_soldier_strength_mult *= 0.85f;
                }
            }
        );
        return null;
    }
}
