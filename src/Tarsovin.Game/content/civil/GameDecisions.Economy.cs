/*
 * Offers three zone decisions about the local economy: a crop infestation, a livestock breeding
 * programme and a luxury hotel. Each method first answers whether the decision may come up now,
 * then whether the zone suits it, and finally presents it with its options. Random amounts are
 * drawn once during presentation and captured by the option actions, so describing and choosing
 * work with the same numbers. The infestation and the hotel write their own actions, whereas the
 * breeding programme takes its actions from the shared project options. Choices act on the shared
 * dollar_currency and on the zone's support, and the hotel also triggers game events.
 */
namespace vantor.game;

// Decisions about farming and business.
public partial class GameDecisions
{
    /// <summary>
    /// Comes up in zones that are rural, secure and fully known to intelligence. Its three options
    /// trade money against the size of the bankruptcy risk passed to farmers_bankrupted.
    /// </summary>
    [NarrativeDecision]
    bool? rural_infestation()
    {
        if (condition_global)
            return Utils.Chance(0.002f) && RollForStory() && global.insurgency_started;
        if (condition_local)
            return IsRural && IsSecure && local.full_intel;
        if (!present_decision)
            return null;

        Present(
            "Aphid infestation affecting crop yields",
            "Farmers in {zone} are reporting terrible harvests due to aphid infestations, which are destroying their crops. What will {operation} give them?",
            "desert"
        );
        // Holds one drawn offset, not a range. Both paid options add it to their base price, so
        // pesticides cost exactly 3 more than advice: a draw of -1 gives 3 and 6.
        int randomRange = Rand1.Int(-1, 1);
        AddOption(
            "pracitical_training",
            outcome =>
            {
                int cost = 4 + randomRange;
                dollar_funds_check(cost);
                Describe(
                    "Advice",
                    "Provide limited practical advice for farmers on how to deal with the infestation.\nCosts ${0}.",
                    cost
                );
                if (outcome)
                {
                    Neutral(
                        "Practical training provided",
                        "Provided limited practical advice for farmers on how to deal with the infestation."
                    );
                    global.dollar_currency -= cost;
                }
                // Called on both passes, so the risk belongs to the description as well as to the
                // result. The two numbers run from 0.5 and 1 for pesticides, through 0.8 and 2
                // here, to 1 and 4 for doing nothing.
                farmers_bankrupted(outcome, 0.8f, 2);
            }
        );
        AddOption(
            "chemical_training",
            outcome =>
            {
                int cost = 7 + randomRange;
                dollar_funds_check(cost);
                Describe(
                    "Pesticides",
                    "Provide farmers with pesticides and training to deal with the infestation.\nIncrease Support Level.\nCosts ${0}.",
                    cost
                );
                if (outcome)
                {
                    Good(
                        "Chemical training provided",
                        "Provided farmers with pesticides and training to deal with the infestation.\nIncrease Support Level."
                    );
                    global.dollar_currency -= cost;
                    // A fixed gain of 3 that takes effect in the zone alone; giving advice brings
                    // no such gain.
                    local.gov_perception_local_mod += 3;
                }
                farmers_bankrupted(outcome, 0.5f, 1);
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                Describe("Do nothing", "{operation} is unable to help.\nDecrease Support Level.");
                if (outcome)
                {
                    Neutral("Did nothing", "{operation} did nothing to help.\nDecrease Support Level.");
                    // The loss of support is made by raising the hostile side's standing by 3;
                    // gov_perception_local_mod is left as it is.
                    local.hostile_perception_local_gov_mod += 3;
                }
                farmers_bankrupted(outcome, 1, 4);
            }
        );
        return null;
    }

    /// <summary>
    /// Can't come up until the livestock_development tech is applied. That is tested before
    /// RollForStory, so without the tech no story roll is made.
    /// </summary>
    [NarrativeDecision]
    bool? breeding_program()
    {
        if (condition_global)
            return Utils.Chance(0.002f) && techs.IsApplied("livestock_development") && RollForStory();
        if (condition_local)
            return !IsUrban && IsSecure;
        if (!present_decision)
            return null;

        // Half of the programmes are about goats, whatever the zone. The other half are about
        // cattle in rural zones and poultry elsewhere; urban zones were already ruled out by
        // condition_local.
        string animal =
            Utils.Chance(0.5f) ? "goats"
            : IsRural ? "cattle"
            : "poultry";
        Present(
            "New Breeding programme for {0}",
            "Agricultural scientists have proposed a livestock breeding program for {0} in {zone}. What will {operation} do?",
            "river",
            Text(animal)
        );
        // Translated here because the project actions insert these texts as they are. The same two
        // serve both approval options.
        string thing = Text("breeding programme");
        string done = Text("Breeding programme done");
        // The full and the limited programme carry the same corruption level but differ in cost
        // and support gain. Each makes its own DrawLocalProjectRisk call, so their risk factors
        // may differ. The factor is drawn when the option is built and then stays the same for the
        // description and the result.
        AddOption(
            "approve",
            approve_local_project(
                "Approve Project",
                thing,
                done,
                Rand1.Int(4, 5),
                corruption_medium,
                loc_support_medium,
                DrawLocalProjectRisk()
            )
        );
        AddOption(
            "limited",
            approve_local_project(
                "Approve (limited)",
                thing,
                done,
                Rand1.Int(1, 2),
                corruption_medium,
                loc_support_low,
                DrawLocalProjectRisk()
            )
        );
        // Needs a wording of its own, since the text is put after "Refuse to" and so has to start
        // with a verb.
        AddOption("rejected", reject_civil_project(Text("do breeding programme")));
        return null;
    }

    /// <summary>
    /// Uses no RollForStory. A second roll takes its place, which grows with
    /// narrative_lack_of_activity_chance: at 0.15 it passes with 0.2, which makes 0.0004 per call
    /// together with the first roll. The added 0.05 keeps the hotel possible when that chance is
    /// zero.
    /// </summary>
    [NarrativeDecision]
    bool? luxury_hotel()
    {
        if (condition_global)
            return Utils.Chance(0.002f)
                && global.insurgency_started
                && Utils.Chance(global.narrative_lack_of_activity_chance + 0.05f);
        if (condition_local)
            return !local.zone_rebel_control && here.tags.Contains("city") && local.full_intel;
        if (!present_decision)
            return null;

        Present(
            "Luxury hotel proposed in {zone}",
            "An international firm wants to build a lavish new hotel tower in {zone}. Completing this project would be a reassuring sign of prosperity. How should we proceed?",
            "city"
        );
        // Drawn outside the actions so that the price stays the same between description and
        // payment. Only the option with security uses it.
        int cost = 6 + Rand1.Int(-1, 1);
        AddOption(
            "approve_hotel",
            outcome =>
            {
                Describe(
                    "Approve project",
                    "Ensure all necessary approvals are given for the new building.\n{0}.\nUnknown chance of long term tourism boom.",
                    loc_support_medium
                );
                if (!outcome)
                    return;
                Good(
                    "Approved project",
                    "Ensured all necessary approvals given for the new building.\n{0}.\nUnknown chance of long term tourism boom.",
                    loc_support_medium
                );
                ShiftZoneSupport(loc_support_medium.value);
                // This extra event is what sets the unsecured hotel apart: both approvals trigger
                // hotel_built and give the same support, but the one with paid security leaves
                // this event out. Both events are tied to the zone.
                world.gameEvents.Trigger("hotel_security_not_funded", zone);
                world.gameEvents.Trigger("hotel_built", zone);
            }
        );
        AddOption(
            "approve_plus_security",
            outcome =>
            {
                dollar_funds_check(cost);
                // Money alone isn't enough for this option. The test sits inside the action, so it
                // is made again on each run instead of once at presentation.
                if (!HasLocalSecurityForces)
                    Lock(
                        "Security Initiatives required",
                        "You need to have approved more security initiatives to choose this option."
                    );
                Describe(
                    "Approve project plus security",
                    "Provide all necessary approvals for the construction project and fund extra security measures.\nCosts ${0}.\n{1}.\nUnknown chance of long term tourism boom.",
                    cost,
                    loc_support_medium
                );
                if (!outcome)
                    return;
                Good(
                    "Approved project plus security",
                    "Provided all necessary approvals for the construction project and fund extra security measures.\n{0}.\nUnknown chance of long term tourism boom.",
                    loc_support_medium
                );
                global.dollar_currency -= cost;
                ShiftZoneSupport(loc_support_medium.value);
                world.gameEvents.Trigger("hotel_built", zone);
            }
        );
        AddOption(
            "refuse_to_fund_project",
            outcome =>
            {
                Describe(
                    "Reject project",
                    "Explain that it is not possible for {operation} to guarantee the security of the project and withhold permission.\n{0}",
                    loc_support_fall_high
                );
                if (!outcome)
                    return;
                Neutral(
                    "Reject project",
                    "Explained that it is not possible for {operation} to guarantee the security of the project and withhold permission.\n{0}.",
                    loc_support_fall_high
                );
                // The minus sign turns the level into a loss, so this relies on
                // loc_support_fall_high.value being a positive size.
                ShiftZoneSupport(-loc_support_fall_high.value);
            }
        );
        return null;
    }
}
