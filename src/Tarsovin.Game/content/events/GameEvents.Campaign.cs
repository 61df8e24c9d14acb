/*
 * Carries the results of one campaign map over to the others, as rewards for won maps and as
 * crises that hit several regions. Rewards are looked up by the turn in which a map was completed
 * and are paid into this game's money and reputation. For a crisis, one map rolls the dice and
 * ApplyCrisis stores the turn in the campaign; later maps read that turn and have the crisis then.
 * How hard a region is hit depends on the initiatives it has funded by that time.
 */
namespace vantor.game;

// The maps of a campaign are played one after another, as if they took place at the same time. So a map that was won
// rewards the later ones in the turn of its victory, and a crisis of one map can hit the later ones only in the same
// turn.
public partial class GameEvents
{
    /// <summary>
    /// Throws outside a campaign, so the enabling conditions test isCampaign first and rely on
    /// &amp;&amp; to stop there. The other users run only after such a condition has passed.
    /// </summary>
    Campaign RunningCampaign =>
        world.launchdata.campaign ?? throw new InvalidOperationException("This game is not part of a campaign.");

    /// <summary>
    /// True on the map that decides when the crisis happens; other maps only follow the stored
    /// turn.
    /// </summary>
    bool IsFirstMapOfCrisis => RunningCampaign.GetMapNumber() == RunningCampaign.e_narrative_map;

    [DovrexEvent(maxfire: 5, recent_event_and_dec_counter: 0, reset_event_counter: false)]
    bool? reward_for_previous_gauntlets()
    {
        if (condition_enable)
            return world.launchdata.isCampaign && RunningCampaign.GetNumWon() > 0;
        // Compares with the current turn exactly, so a map won in turn 80 is rewarded in turn 80
        // of this game and not later.
        if (condition_global)
            return RunningCampaign.HasCompletedGauntletsAtGameTurn(Turn);
        if (!outcome)
            return null;

        // One firing pays for all maps completed in this turn, so maxfire limits the number of
        // such turns and not the number of maps.
        foreach (var won in RunningCampaign.GetCompletedGauntletsAtGameTurn(Turn))
        {
            // A map without a score card gives no reward and no message, as the amounts are
            // calculated from its card.
            if (won.scoreCard is { } result)
                PayReward(Locale.Text(won.gauntletName), result);
        }
        return null;
    }

    void PayReward(string neighbour, ScoreCard result)
    {
        // Money grows by a logarithm, so a rich map doesn't flood the next one: 1000 gives log
        // base 1.25 of 1000, about 30.96, rounded to 31. Zero or debt skips the logarithm, which
        // has no usable value there, and gives 1. Reputation 60 gives 0.15 * 60 - 1 = 8. Both
        // rewards are at least 1.
        var (money, reputation) = RewardFor(result.dollar_currency, result.authority);
        global.dollar_currency += money;
        global.auth_change_other += reputation;
        Tell(
            "Nearby region stabilised!",
            "'{0}' has been stabilised by {operation}. Your Reputation rises, and the stable region's excess funds are made available to you.\n{operation} in {region} gains {1} and {2} reputation.",
            "news",
            neighbour,
            Locale.Money(money),
            reputation
        );
        Headline(Locale.News("{0} was stabilised, citizens rejoice.", neighbour), NewsEntry.Priority.Medium);
    }

    /// <summary>The reward for a won map, which depends on the money and reputation at its end.</summary>
    internal static (int Money, int Reputation) RewardFor(float money, float reputation) =>
        (
            money <= 0 ? 1 : Maths.RoundToInt(MathF.Max(1, MathF.Log(money, 1.25f))),
            Math.Max(1, Maths.RoundToInt(0.15f * reputation - 1))
        );

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? campaign_cholera()
    {
        if (condition_enable)
            return CanHaveCrisis(Campaign.EventNarrative.CHOLERA);
        if (condition_global)
            return RollForCrisis();
        // The switch looks at how many of the two initiatives are applied, not at which. Either
        // one alone gives the middle result.
        if (outcome)
            ApplyCrisis(
                "Cholera outbreak in multiple regions",
                "river",
                CountApplied("advanced_sanitation", "basic_sanitation") switch
                {
                    2 => new(
                        "The disease infected almost no one in {region} due to the roll out of advanced sanitation initiatives. Significant boost to support and reputation.",
                        Support: 1,
                        Reputation: 4
                    ),
                    1 => new(
                        "The disease only infected some people in {region} due to the roll out of basic sanitation initiatives. Regional support slightly increased.",
                        Support: 1
                    ),
                    _ => new(
                        "The disease has infected many people in {region} due to a lack of sanitation initiatives. Regional support decreased.",
                        Support: -3
                    ),
                }
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? campaign_jobs()
    {
        if (condition_enable)
            return CanHaveCrisis(Campaign.EventNarrative.JOBS);
        if (condition_global)
            return RollForCrisis();
        // DevelopmentFunded is the count that the protest events use too. The arms are tested from
        // the top, so 6 gets full protection, 3 to 5 the middle result and 2 or less the loss of
        // support.
        if (outcome)
            ApplyCrisis(
                "Economic crisis impacts multiple regions",
                "protest",
                DevelopmentFunded switch
                {
                    >= 6 => new(
                        "{operation_s} efforts to develop the economy in {region} completely protected the local people from the crisis. Regional support and reputation significantly increased.",
                        Support: 2,
                        Reputation: 4
                    ),
                    >= 3 => new(
                        "{operation} partially developed the economy in {region}, which softened the consequences for the local people. Regional support slightly increased.",
                        Support: 1
                    ),
                    _ => new(
                        "{operation} failed to develop the economy in {region} with devastating consequences for the local people. Regional support decreased.",
                        Support: -3
                    ),
                }
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? campaign_telecom()
    {
        // Shared opening of the three reports; the trailing space separates it from the sentence
        // that is appended.
        const string craze =
            "The hugely popular 'Talent Search!' television show has recently added a phone in vote option. ";
        if (condition_enable)
            return CanHaveCrisis(Campaign.EventNarrative.TELECOMS);
        if (condition_global)
            return RollForCrisis();
        if (outcome)
            ApplyCrisis(
                "Phone line demand spikes in multiple regions",
                "news",
                CountApplied("telecoms_1", "telecoms_2") switch
                {
                    2 => new(
                        craze
                            + "The phone network was able to fully handle demand as advanced telecoms initiatives were funded in {region}. Significant boost to support and reputation.",
                        Support: 2,
                        Reputation: 5
                    ),
                    1 => new(
                        craze
                            + "The phone network was able to mostly handle demand as basic telecoms initiatives were funded in {region}. Regional support slightly increased.",
                        Support: 1
                    ),
                    _ => new(
                        craze
                            + "Sadly the phone network crashed for hours as telecoms initiatives were not funded in {region}. Regional support decreased.",
                        Support: -2
                    ),
                }
            );
        return null;
    }

    /// <summary>
    /// Later maps qualify only if a turn above 0 was stored, which means that the crisis has
    /// already struck on its first map. If it never did, they are spared as well.
    /// </summary>
    bool CanHaveCrisis(Campaign.EventNarrative crisis) =>
        world.launchdata.isCampaign
        && RunningCampaign.e_narrative_enabled == crisis
        && (IsFirstMapOfCrisis || RunningCampaign.e_narrative_turn > 0);

    /// <summary>
    /// The first map has a 1% chance per check from turn 56 on. A later map needs the exact stored
    /// turn and makes no roll, so all maps that reach it share the same date.
    /// </summary>
    bool RollForCrisis() =>
        IsFirstMapOfCrisis ? Turn >= 56 && Utils.Chance(0.01f) : Turn == RunningCampaign.e_narrative_turn;

    int CountApplied(params string[] initiatives) => initiatives.Count(techs.IsApplied);

    void ApplyCrisis(string title, string icon, Aftermath aftermath)
    {
        // On the first map this publishes the turn for later maps. On those it writes back the
        // same number, because RollForCrisis has just required the two to be equal.
        RunningCampaign.e_narrative_turn = Turn;
        global.auth_change_other += aftermath.Reputation;
        // Support moves the region's gov_perception_max, so a crisis changes the limit and not the
        // current value directly.
        global.gov_perception_max += aftermath.Support;
        Tell(title, aftermath.Report, icon);
    }

    /// <summary>
    /// Reputation defaults to 0, so an outcome that leaves it out adds nothing to
    /// auth_change_other.
    /// </summary>
    readonly record struct Aftermath(string Report, int Support, int Reputation = 0);
}
