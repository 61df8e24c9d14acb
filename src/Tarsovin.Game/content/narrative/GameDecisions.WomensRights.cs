/*
 * Puts equality laws to the player and later confronts them with the opposition those laws stir
 * up. womens_rights_1 records the answer, fires an event and may raise the urban modifier.
 * womens_rights_2 waits for the womens_rights_narrative event and uses HasBackedFullReform to
 * decide what is open and how harsh a retreat will be. The lasting effects are small steps on the
 * shared terrain modifiers in global, so the two decisions add up. As with the other decisions,
 * callbacks describe first and change state only when outcome is true.
 */
namespace vantor.game;

// Decisions on proposed laws. An event reports how people react, and supporting the laws causes protests.
public partial class GameDecisions
{
    /// <summary>
    /// Needs a 0.5% roll and at least one zone under government control before RollForStory is
    /// asked.
    /// </summary>
    [NarrativeDecision]
    bool? womens_rights_1()
    {
        if (condition_global)
            return Utils.Chance(0.005f) && global.num_zone_gov_control > 0 && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "Women’s rights laws proposed",
            "New laws are being proposed to improve women's rights and come closer to meeting international equality standards. Will {operation} back the reforms?",
            "news_interview"
        );
        AddOption(
            "Refuse_reform",
            outcome =>
            {
                Describe("No reform", "Refuse to offer {operation} backing for the reforms.");
                if (outcome)
                {
                    Neutral("Reform refused", "Refused to offer {operation} backing for the reforms.");
                    // Refusal fires its own event, while both kinds of support share another one.
                    world.gameEvents.Trigger("decision_womens_rights_fail");
                }
                bad_international_pr(outcome, 1, 2);
            }
        );
        AddOption(
            "Back gradual reform",
            outcome =>
            {
                Describe(
                    "Gradual reform",
                    "Action a slow roll out for the new laws.\nIncrease Support Level in Urban zones."
                );
                if (outcome)
                {
                    Neutral(
                        "Gradual reform backed",
                        "Actioned a slow roll out for the new laws.\nIncrease Support Level in Urban zones."
                    );
                    world.gameEvents.Trigger("decision_womens_rights_1");
                    // The same step as full reform, so the two differ in Reputation, in the
                    // backlash and in what they unlock later.
                    global.urban_civilian_terrain_mod += 0.1f;
                }
                bad_international_pr(outcome, 0.1f, 2);
            }
        );
        AddOption(
            "back_reform",
            outcome =>
            {
                // Equal to the cost in RollBackWomensRights, so a full backer who retreats loses
                // exactly what was gained here, before any further risk.
                const int gain = 4;
                Describe(
                    "Full reform",
                    "Instruct officials to rapidly implement the new laws.\nGain {0} Reputation.\nIncrease Support Level in Urban zones.",
                    gain
                );
                if (outcome)
                {
                    Neutral(
                        "Full reform backed",
                        "Instructed officials to rapidly implement the new laws.\nGain {0} Reputation.\nIncrease Support Level in Urban zones.",
                        gain
                    );
                    global.auth_change_other += gain;
                    global.urban_civilian_terrain_mod += 0.1f;
                    world.gameEvents.Trigger("decision_womens_rights_1");
                }
                // Runs whatever the outcome is, as it takes outcome itself, so keep it outside the
                // if.
                generic_conservative_backlash(outcome, 1, 1);
            }
        );
        return null;
    }

    /// <summary>
    /// Has no chance roll of its own: once the event has fired and a zone is under government
    /// control, only RollForStory holds it back.
    /// </summary>
    [NarrativeDecision]
    bool? womens_rights_2()
    {
        if (condition_global)
            return world.gameEvents.EventFired("womens_rights_narrative")
                && global.num_zone_gov_control > 0
                && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "Protests against new women's rights laws",
            "Councillors from some zones are actively campaigning against the new equality laws, intended to introduce robust new rights for women.",
            "news_interview"
        );
        // The price of winning over the critics, rolled once so that the check, the description
        // and the charge agree.
        int cost = Rand1.Int(-1, 1) + 4;
        AddOption("Roll back new laws", RollBackWomensRights);
        AddOption(
            Achievement.basic_right,
            "Negotiate funding",
            outcome =>
            {
                dollar_funds_check(cost);
                Describe(
                    "Engage critics",
                    "Use engagement and education to convince critics that women's rights reforms are essential for the future of the region.\nCosts ${0}.",
                    cost
                );
                // Gradual reform doesn't count, so those players can only roll back the laws or
                // reject the concerns.
                if (!HasBackedFullReform)
                    Lock(
                        "Not available",
                        "This choice can only be selected if you have fully backed women's rights reforms in the past."
                    );
                if (outcome)
                {
                    Neutral(
                        "Critics won over",
                        "Used engagement and education to convince critics that women's rights reforms are essential for the future of the region."
                    );
                    // Paying is the only answer here that leaves support, perception and
                    // Reputation untouched; what remains is the corruption call below.
                    global.dollar_currency -= cost;
                }
                corruption_increase(outcome, corruption_low, 0.5f);
            }
        );
        AddOption(
            "Reject concerns",
            outcome =>
            {
                Describe(
                    "Reject Concerns",
                    "Continue to enforce the new laws.\nDecrease Support Level, especially in Remote and Rural areas."
                );
                if (outcome)
                {
                    Neutral(
                        "Concerns rejected",
                        "Continued to enforce the new laws.\nDecrease Support Level, especially in Remote and Rural areas."
                    );
                    // Urban zones are left out, so they keep the 0.1 gained by backing the laws
                    // while rural and remote zones each lose 0.1.
                    global.hostile_perception_max += 1;
                    global.rural_civilian_terrain_mod -= 0.1f;
                    global.remote_civilian_terrain_mod -= 0.1f;
                }
                generic_locals_join_insurgents(outcome, 1, 3);
            }
        );
        return null;
    }

    /// <summary>
    /// Compares with the option name as text, so it must match the "back_reform" key in
    /// womens_rights_1 letter for letter. It is false if that decision was never answered.
    /// </summary>
    bool HasBackedFullReform => DecisionOption(nameof(womens_rights_1), "back_reform") > 0;

    /// <summary>
    /// Gives up the reforms at a fixed price in Reputation, then adds two dangers: bad press and a
    /// rise in crime.
    /// </summary>
    void RollBackWomensRights(bool outcome)
    {
        const int cost = 4;
        reputation_funds_check(cost);
        Describe(
            "Roll back reforms",
            "{operation} will stop supporting women's rights reforms.\nLose {0} Reputation.\nDecrease Support Level in Urban zones.",
            cost
        );
        if (outcome)
        {
            Neutral(
                "Support for new laws rolled back",
                "{operation} stopped supporting women's rights reforms.\nLose {0} Reputation.\nDecrease Support Level in Urban zones.",
                cost
            );
            global.auth_change_other -= cost;
            global.urban_civilian_terrain_mod -= 0.1f;
        }
        // Going back on full support passes 2 and on anything less 0.5, so breaking the bigger
        // promise weighs four times as much.
        bad_international_pr(outcome, HasBackedFullReform ? 2 : 0.5f, 3);

        // Local security forces halve the chance from 60% to 30%. Like the other risk branches,
        // the code below trusts Risk to be true only for a real choice.
        if (!Risk(outcome, HasLocalSecurityForces ? 0.3f : 0.6f, "{0} Hate crime rise."))
            return;
        Bad(
            "Crime rate rises",
            "Emboldened anti-equality protesters are targeting progressive women more since support for the new laws ceased.\nDecrease Support Level, especially in Urban zones."
        );
        global.gov_perception_max -= 2;
        // Comes on top of the 0.1 already taken for the rollback. After the 0.1 gained by backing
        // the laws, the urban modifier ends 0.1 below where it began.
        global.urban_civilian_terrain_mod -= 0.1f;
    }
}
