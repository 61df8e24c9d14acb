/*
 * Stages four natural disasters and the three ways to answer them. Each decision method goes by
 * the flag that is set: condition_global rolls whether a disaster may come now, condition_local
 * tests whether the zone fits, and present_decision puts up the texts and options. The four differ
 * in zone test and wording, while RollForDisaster and PresentDisaster do the shared work. The aid
 * methods return actions that hold on to their cost and support gain, and that run both to
 * describe an option and to carry it out.
 */
namespace vantor.game;

// Natural disasters. There is at most one per game.
public partial class GameDecisions
{
    /// <summary>
    /// RollForDisaster looks these names up with NumFired, so a new disaster method has to be
    /// listed here. Left out, it would be held back by the others but would hold back neither them
    /// nor itself.
    /// </summary>
    static readonly string[] Disasters = [nameof(earthquake), nameof(flood), nameof(drought), nameof(mudslide)];

    [NarrativeDecision]
    bool? earthquake()
    {
        if (condition_global)
            return RollForDisaster();
        if (condition_local)
            return !IsRemote;
        if (present_decision)
        {
            PresentDisaster(
                "Earthquake devastates {zone}",
                "A number of buildings in {zone} have collapsed due to an unexpected earthquake, causing multiple fatalities and leaving many injured. Local councillors request additional aid from {operation}.",
                "news"
            );
        }
        return null;
    }

    /// <summary>
    /// Needs a zone by a river, while drought needs one away from it, so no zone qualifies for
    /// both.
    /// </summary>
    [NarrativeDecision]
    bool? flood()
    {
        if (condition_global)
            return RollForDisaster();
        if (condition_local)
            return here.is_by_river && !IsRemote;
        if (present_decision)
        {
            PresentDisaster(
                "Floods devastates {zone}",
                "Heavy rainfall in {zone} has resulted in flooding, displacing many civilians and causing extensive property damage. What will {operation} do?",
                "news"
            );
        }
        return null;
    }

    [NarrativeDecision]
    bool? drought()
    {
        if (condition_global)
            return RollForDisaster();
        if (condition_local)
            return !here.is_by_river && !IsUrban;
        if (present_decision)
        {
            PresentDisaster(
                "Drought devastates {zone}",
                "Dry conditions are affecting crop production, leaving many of the zone's most vulnerable families without an adequate source of income or food. What will {operation} do?",
                "news"
            );
        }
        return null;
    }

    /// <summary>
    /// The mountain tag alone decides; unlike an earthquake or a flood, a mudslide can also strike
    /// a remote zone.
    /// </summary>
    [NarrativeDecision]
    bool? mudslide()
    {
        if (condition_global)
            return RollForDisaster();
        if (condition_local)
            return here.tags.Contains("mountain");
        if (present_decision)
        {
            PresentDisaster(
                "Mudslides devastate mountain villages",
                "Unusually high rainfall in {zone} has caused catastrophic mudslides. Village elders request additional aid from {operation}.",
                "mountains"
            );
        }
        return null;
    }

    /// <summary>
    /// The rare roll stands first, so the other two tests are reached in about 1 of 2000 calls.
    /// Once one listed disaster has fired, All fails for the other three as well.
    /// </summary>
    bool RollForDisaster() =>
        Utils.Chance(0.0005f) && Disasters.All(disaster => NumFired(disaster) < 1) && RollForStory();

    void PresentDisaster(string title, string description, string icon)
    {
        Present(title, description, icon);
        // The cost is drawn while the action is built, not inside it, so the price described is
        // also the price charged. A draw of -1 makes basic aid cost 2; unlimited aid has a draw of
        // its own.
        AddOption("send_basic_aid", send_basic_aid(3 + Rand1.Int(-1, 1), loc_support_medium));
        AddOption("send_Unlimited_aid", send_Unlimited_aid(6 + Rand1.Int(-1, 1), loc_support_vhigh));
        AddOption("no_aid", no_aid());
    }

    Action<bool> send_basic_aid(int dollar_cost, NamedFloat support_gain) =>
        outcome =>
        {
            dollar_funds_check(dollar_cost);
            security_check();
            Describe(
                "Basic aid",
                "Provide basic aid to help with the immediate recovery.\n{1}.\nCosts ${0}.",
                dollar_cost,
                support_gain
            );
            if (outcome)
            {
                Neutral(
                    "Basic emergency aid provided",
                    "Provided basic aid to help with the immediate recovery.\n{0}.",
                    support_gain
                );
                global.dollar_currency -= dollar_cost;
                local.gov_perception_local_mod += support_gain.value;
            }
            // Stands outside the if so that the describing run reaches it too and the corruption
            // risk can be made known before the choice.
            corruption_increase(outcome, corruption_low, 0.7f);
        };

    Action<bool> send_Unlimited_aid(int dollar_cost, NamedFloat support_gain) =>
        outcome =>
        {
            dollar_funds_check(dollar_cost);
            intel_check();
            security_check();
            Describe(
                "Extensive aid",
                "Provide extensive aid and recovery support.\n{1}.\nCosts ${0}.",
                dollar_cost,
                support_gain
            );
            if (outcome)
            {
                Neutral("Unlimited aid provided", "Provide extensive aid and recovery support.\n{0}.", support_gain);
                global.dollar_currency -= dollar_cost;
                // The next turn adds this to gov_perception_local_mod.
                local.gov_perception_local_change += support_gain.value;
            }
            corruption_increase(outcome, corruption_high, 0.7f);
        };

    Action<bool> no_aid() =>
        outcome =>
        {
            Describe("No aid", "Do nothing due to ‘logistical and security challenges’.");
            if (outcome)
                Neutral("Aid offer declined", "Did nothing due to ‘logistical and security challenges’.");
            generic_local_support_level_fall(outcome, 1, loc_support_fall_medium);
            generic_locals_join_insurgents(outcome, 0.5f, 1);
            // The weaker the government's reach, the larger this factor: a reach of 0.2 gives 1.3,
            // a reach of 1 gives 0.5.
            insurgents_help_locals(outcome, 1.5f - local.gov_reach);
        };
}
