/*
 * Presents three campaign-wide offers (aid, a bank grant and refugees) that can be taken whole, in
 * part or passed on to a later map. The state lives in the Campaign object: d_narrative_size
 * counts the parts left, from 2 down to 0, and d_narrative_turn holds the turn of the last
 * presentation. CampaignCarries and RollForOffer answer the condition phases, PresentOffer stores
 * the turn and shows the text, and the shared campaign_narrative methods describe each choice and
 * update the parts left. The decision methods add only their own rewards or costs.
 */
namespace vantor.game;

// A campaign can have one offer in two parts. A part that is not accepted on one map can be offered again on a later
// one, but only in the turn with the same number.
public partial class GameDecisions
{
    /// <summary>
    /// Passing something on is possible up to and including this map; from map 5 LockIfNoMapFollows
    /// locks it.
    /// </summary>
    const int LastMapWithASuccessor = 4;

    [NarrativeDecision(mutex_speed_mod: 1)]
    bool? campaign_care_package()
    {
        if (condition_enable)
            return CampaignCarries(Campaign.DecisionNarrative.CAREPACKAGE);
        if (condition_global)
            return RollForOffer();
        if (!present_decision)
            return null;

        var c = PresentOffer(
            "Charity offers generous aid program",
            "The Bloom Charitable Foundation (set up by a number of famous celebrities) is offering a comprehensive aid programme to help {operation} develop the country. It can be used for {region} or redirected to other regions. How does {operation} want to proceed?",
            "news"
        );
        OfferBothParts(
            c,
            outcome =>
            {
                campaign_narrative_accept_full(
                    outcome,
                    c,
                    "Accept all",
                    "Fully focus aid programme on this region. ",
                    "Accepted all aid to the region"
                );
                region_support_gain(outcome, support_vhigh);
                // Written to the shared cloud settings rather than the campaign, and only when the
                // whole programme is taken in one go; accepting it in two parts does not count.
                if (outcome)
                    App.sharedSettings.cloud.aid_programs_accepted++;
            }
        );
        AddOption(
            "accept_partial",
            outcome =>
            {
                campaign_narrative_accept_partial(
                    outcome,
                    c,
                    "Accept some",
                    "Partially focus aid programme to this region, diverting the remaining resources to other regions.",
                    "Accept remaining",
                    "Accept remaining aid programme resources.",
                    "Some aid accepted to region"
                );
                region_support_gain(outcome, support_high);
            }
        );
        AddOption(
            "reject",
            outcome =>
                campaign_narrative_redirect(
                    outcome,
                    c,
                    "Redirect",
                    "Fully redirect aid programme to focus on other regions.",
                    "Aid redirected to other regions"
                )
        );
        return null;
    }

    [NarrativeDecision(mutex_speed_mod: 1)]
    bool? campaign_bank_grant()
    {
        if (condition_enable)
            return CampaignCarries(Campaign.DecisionNarrative.GRANT);
        if (condition_global)
            return RollForOffer();
        if (!present_decision)
            return null;

        var c = PresentOffer(
            "Bank offers large donation",
            "The international bank of Pierce and Hale is making a large donation to help {operation} bring peace to the country. It can be used for {region} or redirected to other regions. How does {operation} want to proceed?",
            "corruption"
        );
        // Drawn anew at each presentation but fixed for the callbacks. With 18, the whole donation
        // pays 18 and one part 0.6 * 18 = 10.8, rounded to 11, so two parts on two such maps bring
        // 22.
        int cash_bonus = Rand1.Int(16, 20);
        OfferBothParts(
            c,
            outcome =>
            {
                campaign_narrative_accept_full(
                    outcome,
                    c,
                    "Accept all",
                    "Accept entire donation from the bank.",
                    "All funds directed to the region"
                );
                dollar_bonus(outcome, cash_bonus);
            }
        );
        AddOption(
            "accept_partial",
            outcome =>
            {
                campaign_narrative_accept_partial(
                    outcome,
                    c,
                    "Share funds",
                    "Accept partial donation from the bank, diverting the remaining funds to others regions",
                    "Accept remaining",
                    "Accept remainder of donation.",
                    "Some funds accepted to region"
                );
                dollar_bonus(outcome, Maths.RoundToInt(0.6f * cash_bonus));
            }
        );
        AddOption(
            "reject",
            outcome =>
                campaign_narrative_redirect(
                    outcome,
                    c,
                    "Redirect funds",
                    "Fully redirect donation to other regions.",
                    "Funds redirected to other regions"
                )
        );
        return null;
    }

    [NarrativeDecision(mutex_speed_mod: 1)]
    bool? campaign_refugees()
    {
        if (condition_enable)
            return CampaignCarries(Campaign.DecisionNarrative.REFUGEES);
        if (condition_global)
            return RollForOffer();
        if (!present_decision)
            return null;

        var c = PresentOffer(
            "International Refugee Crisis",
            "There has been a coup in a neighbouring country to the east and huge numbers of refugees are fleeing the chaos. With all the problems that {region} is currently facing, it would cause discomfort amongst the population. How should we proceed?",
            "news_onsite"
        );
        // Refusing gets dearer the longer the refugees are passed on: 1 plus the random share on
        // the offer's first map, 3 plus it two maps later.
        int reject_rep_cost = c.GetMapNumber() - c.d_narrative_map + 1 + Rand1.Int(0, 2);
        OfferBothParts(
            c,
            outcome =>
            {
                campaign_narrative_accept_full(
                    outcome,
                    c,
                    "Accept all refugees",
                    "House all refugees in this region regardless of the consequences.",
                    "All refugees housed in this region"
                );
                // Accepting refugees costs support where the other two offers bring a benefit, and
                // one part costs a smaller step than the whole group.
                region_support_fall(outcome, support_fall_vhigh);
                if (outcome)
                    App.sharedSettings.cloud.refugee_groups_accepted++;
            }
        );
        AddOption(
            "accept_partial",
            outcome =>
            {
                campaign_narrative_accept_partial(
                    outcome,
                    c,
                    "Accept some refugees",
                    "House some refugees in this region and ask other regions to assist.",
                    "Accept remaining refugees",
                    "House the remaining refugees in this region",
                    "Some refugees accepted to region"
                );
                region_support_fall(outcome, support_fall_high);
            }
        );
        AddOption(
            "reject",
            outcome =>
            {
                campaign_narrative_redirect(
                    outcome,
                    c,
                    "Redirect refugees",
                    "Redirect refugees to other regions to house.",
                    "Refugees redirected to other regions"
                );
                auth_loss(outcome, reject_rep_cost);
            }
        );
        return null;
    }

    /// <summary>
    /// Throws instead of returning null, so code that uses it must only run within a campaign.
    /// </summary>
    Campaign RunningCampaign =>
        world.launchdata.campaign ?? throw new InvalidOperationException("This game is not part of a campaign.");

    /// <summary>
    /// Reads the launch data directly instead of through RunningCampaign, so it can also be asked
    /// outside a campaign and then gives false. Otherwise the campaign must have been given this
    /// very offer, have reached its first map and still have a part left.
    /// </summary>
    bool CampaignCarries(Campaign.DecisionNarrative offer) =>
        world.launchdata is { isCampaign: true, campaign: { } c }
        && c.d_narrative_enabled == offer
        && c.GetMapNumber() >= c.d_narrative_map
        && c.d_narrative_size > 0;

    bool RollForOffer()
    {
        var c = RunningCampaign;
        // On the offer's first map the timing is random, and stability must lie from 0.2 to 0.85.
        // Later maps ignore stability and chance and wait for the stored turn: an offer last shown
        // on turn 40 passes only on turn 40.
        if (c.GetMapNumber() == c.d_narrative_map)
            return global.stability_perc is >= 0.2f and <= 0.85f && Utils.Chance(0.01f);
        return Turn == c.d_narrative_turn;
    }

    Campaign PresentOffer(string title, string description, string icon)
    {
        // Must be stored whatever the player then chooses, since RollForOffer on the next map
        // compares against it. Each presentation overwrites the previous turn.
        RunningCampaign.d_narrative_turn = decision.engagedtime;
        Present(title, description, icon);
        return RunningCampaign;
    }

    /// <summary>
    /// Once a part has been taken there is no whole offer left, so only the partial option,
    /// relabelled as the remainder, and the redirect are added.
    /// </summary>
    void OfferBothParts(Campaign c, Action<bool> accept)
    {
        if (c.d_narrative_size > 1)
            AddOption("accept", accept);
    }

    void campaign_narrative_accept_full(
        bool outcome,
        Campaign c,
        string title,
        string flavour,
        string outcome_description
    )
    {
        Describe(title, flavour);
        if (!outcome)
            return;
        Neutral(title, outcome_description);
        // Taking everything ends the offer for the rest of the campaign, because CampaignCarries
        // needs a size above 0. No following map is needed, so this option is not locked here.
        c.d_narrative_size = 0;
    }

    void campaign_narrative_accept_partial(
        bool outcome,
        Campaign c,
        string title,
        string flavour,
        string remaining_title,
        string remaining_flavour,
        string outcome_description
    )
    {
        // With one part left this is the remainder, which passes nothing on and so stays open on
        // the final map. With two parts left the other one needs a later map, hence the lock.
        if (c.d_narrative_size < 2)
            (title, flavour) = (remaining_title, remaining_flavour);
        else if (LockIfNoMapFollows(c))
            return;

        Describe(title, flavour);
        if (!outcome)
            return;
        Neutral(title, outcome_description);
        // Goes from 2 to 1, which lets the offer return on a later map, or from 1 to 0, which ends
        // it.
        c.d_narrative_size--;
    }

    /// <summary>
    /// Leaves d_narrative_size untouched, and that is what brings the same parts back on a later
    /// map.
    /// </summary>
    void campaign_narrative_redirect(bool outcome, Campaign c, string title, string flavour, string outcome_description)
    {
        if (LockIfNoMapFollows(c))
            return;
        Describe(title, flavour);
        if (outcome)
            Neutral(title, outcome_description);
    }

    /// <summary>
    /// Returns true after locking, which tells the caller to stop before it describes or applies
    /// the option.
    /// </summary>
    bool LockIfNoMapFollows(Campaign c)
    {
        if (c.GetMapNumber() <= LastMapWithASuccessor)
            return false;
        Lock("Unable to redirect", "No maps remain to redirect to");
        return true;
    }
}
