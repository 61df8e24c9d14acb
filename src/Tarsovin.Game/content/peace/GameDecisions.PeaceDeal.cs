/*
 * Offers the finished deal, prices it and carries out the player's choice. PeaceDeal serves the
 * solo and co-op decisions, and opens a round that the chosen handler must close. PriceOfPeace
 * turns the state of the war, the average firmness and the reputation into a price of three parts,
 * which SignDeal charges and AddPriceOfDeal previews for the other answers. Signing ends the
 * talks, in co-op for both regions. Reopening or tearing up the deal applies a TalksSetback and
 * raises the average firmness, so that a later deal costs less for concessions.
 */
namespace vantor.game;

// Decisions about the final peace deal: to sign it, negotiate again or reject it.
public partial class GameDecisions
{
    /// <summary>
    /// The order is disbanding, zones, concessions, which is the reverse of the fields in
    /// PeacePrice. Pass the parts by name.
    /// </summary>
    const string PriceInParts = "{0} for disbanding Insurgents, {1} for their zones, {2} for concessions.";

    static readonly TalksSetback DealReopened = new(
        Spawns: 1,
        BaseSpawns: 1,
        Capability: 3,
        Bases: 1,
        ShareOfPointsLost: 0.35f,
        PaceFactor: 0.8f
    );
    /// <summary>
    /// The share of 1 goes with the option's promise to restart the talks completely. In co-op,
    /// both regions apply the same setback.
    /// </summary>
    static readonly TalksSetback DealTornUp = new(
        Spawns: 3,
        BaseSpawns: 2,
        Capability: 5,
        Bases: 2,
        ShareOfPointsLost: 1,
        PaceFactor: 0.7f
    );

    [DovrexDecision(maxfire: -1, repeat_interval: 10, token: "peace")]
    bool? taliban_peace_final() => PeaceDeal(coop: false);

    [DovrexDecision(maxfire: -1, repeat_interval: 10, token: "peace")]
    bool? taliban_peace_final_coop() => PeaceDeal(coop: true);

    bool? PeaceDeal(bool coop)
    {
        // The solo version is enabled in a co-op match too, where a player can make peace for
        // their own region.
        if (condition_enable)
            return !coop || IsCoopMatch;
        if (condition_global)
        {
            // The draw of 0.7 can put off a deal that is otherwise ready. The flag
            // peace_round_underway keeps it back while an issue or an earlier deal is still
            // unanswered.
            return global.total_negotiation_points >= global.required_negotiation_points
                && global.taliban_negotiation_started
                && Utils.Chance(0.7f)
                && !global.taliban_walk_out
                && !global.peace_or_control_victory
                && !global.peace_round_underway
                && MayNegotiate(coop);
        }
        if (!present_decision)
            return null;

        // The first two deals can be refused without a risk to support. From the third on there is
        // a random part, and on MegaBrutal the refusals add to it: two add 0.1 * 2^1.5, about
        // 0.28.
        int earlierDeals = decision.decision.numchosen;
        float support_fall_chance =
            earlierDeals < 2
                ? 0
                : DrawWarWeariness(
                    global.gov_supporter_perc,
                    TalksDifficulty(coop) == Difficulty.MegaBrutal ? earlierDeals : 0
                );
        // The three handlers clear this when they are chosen. An option that did not would block
        // later deals.
        global.peace_round_underway = true;
        Present(
            "Peace negotiations complete",
            "A potential peace agreement is ready to be presented to the leadership on both sides. How should {operation} proceed?",
            "peace"
        );
        AddOption("agree deal", outcome => SignDeal(outcome, coop));
        AddOption("demand_concessions", outcome => ReopenDeal(outcome, coop, support_fall_chance));
        AddOption("tear_up_deal", outcome => TearUpDeal(outcome, coop, support_fall_chance));
        return null;
    }

    void SignDeal(bool outcome, bool coop)
    {
        Describe(
            "Agree peace deal",
            "Sign the negotiated peace deal.\nIt will become significantly easier to stabilise the region.\nMay reduce Reputation."
        );
        var war = StateOfTheWar(coop);
        // The cap is doubled in co-op because each player pays half. With a shown reputation of
        // 40, a minimum of 15 and a weight of 0.5, one player can afford a price of 50.
        var price = PriceOfPeace(war, global.deal_compromise_mod, global.authority)
            .AtMost(Players(coop) * AffordablePrice);
        // The price is what goes into stab_change_rebel_activity; multiplied by the weight, it is
        // the reputation lost.
        var loss = price.Times(global.RebelAuthorityWeight);
        // The solo figure has to match the bar. From 50.4, a loss of 0.8 leaves 49.6, and both
        // show as 50, so it is 0 points although 0.8 would round to 1.
        int points = coop ? Maths.RoundToInt(loss.Total) : PointsOffTheBar(loss.Total);
        var shown = loss.InWholePoints(points);
        // Points are negative when the reputation is below the minimum after a deal, because
        // PriceOfPeace then returns a negative price.
        CurrentOption.explanation = Text(
            points < 0 ? "Gain {0} Reputation." : "Lose {0} Reputation.",
            Math.Abs(points)
        );
        CurrentOption.isCaptionGood = points < 0;
        if (points > 0)
            CurrentOption.explanation +=
                "\n" + Text(PriceInParts, shown.Disbanding, shown.Territory, shown.Concessions);
        if (IsCoopMatch && !coop)
            CurrentOption.explanation +=
                "\n" + Text("The war then also ends in your partner's region, at no cost to them.");
        if (!outcome)
            return;

        global.peace_round_underway = false;
        Good(
            "Permanent peace agreed",
            "{operation} and the Insurgents have agreed a permanent peace deal which takes effect immediately.\nSignificantly easier to stabilise the region."
        );
        global.peace_complete = true;
        global.peace_completed_date = Turn;
        EndDecisions();
        App.sharedSettings.cloud.peace_deals_total++;
        // Gets the same rounded parts as the explanation, so the report and the option agree.
        ReportPriceOfPeace(shown, war, coop);

        // Taken from the price before weighting, as AffordablePrice already allows for the weight.
        float share = price.Total / Players(coop);
        global.stab_change_rebel_activity -= share;
        // With no zones, the territory share is 0 / 0, which is NaN and passes through the whole
        // price. Left in the field, it would turn later additions into NaN too.
        if (float.IsNaN(global.stab_change_rebel_activity))
        {
            Log.Warning(
                "Warning: NaN when setting global.stab_change_rebel_activity! Probably due to a division by 0. Setting to 0 by default."
            );
            global.stab_change_rebel_activity = 0;
        }
        // Tests for the match, not for the kind of deal: a solo deal also ends the other region's
        // talks, and sends a price of 0.
        if (IsCoopMatch)
            SendToOtherPlayer(nameof(receive_taliban_final_agree), coop ? share : 0f);
    }

    // If the drivers are being investigated, the decision that would let the convoys drive again does not come either.
    void EndDecisions()
    {
        StopPresentingDecisions();
        // If an open decision will call LiftConvoyHalt when it is dropped, that is left to it.
        // Otherwise the halt is lifted here, as no later decision could do so.
        if (!engaged.Exists(open => open.whenDropped == LiftConvoyHalt))
            LiftConvoyHalt();
    }

    /// <summary>
    /// The loss as the reputation bar will show it: the difference of the rounded values, not the rounded difference.
    /// </summary>
    int PointsOffTheBar(float loss) =>
        Maths.RoundToInt(global.shownAuthority) - Maths.RoundToInt(global.shownAuthority - loss);

    /// <summary>
    /// Makes the option's explanation say what signing the deal would cost after an answer of this firmness.
    /// </summary>
    void AddPriceOfDeal(bool coop, float firmness, float reputationChange)
    {
        // Adds the answer as if it had been recorded. With a total of 1.6 from two answers, a hard
        // one gives 2.84 / 3, about 0.95. The + 1 also avoids a division by 0 before the first
        // answer.
        float meanFirmness = (global.deal_compromise_total + firmness) / (global.deal_compromise_count + 1);
        float reputation = global.visualAuthority + reputationChange / Players(coop);
        var price = PriceOfPeace(StateOfTheWar(coop), meanFirmness, reputation).Times(global.RebelAuthorityWeight);
        // Also true for a negative price, so a deal that would gain reputation is shown as costing
        // 0%.
        bool isFree = price.Total < 0.5f;
        int percent = isFree ? 0 : Maths.RoundToInt(100 * price.Total / reputation);
        CurrentOption.explanation = Text(
            "At present, the deal would then cost {0} of your Reputation.",
            Locale.Percent(0.01f * percent)
        );
        if (isFree)
            return;
        // Splits the rounded percentage so that the parts add up to it, then makes fractions of
        // them for Locale.Percent.
        var parts = price.InWholePoints(percent).Times(0.01f);
        CurrentOption.explanation +=
            "\n"
            + Text(
                PriceInParts,
                Locale.Percent(parts.Disbanding),
                Locale.Percent(parts.Territory),
                Locale.Percent(parts.Concessions)
            );
    }

    /// <summary>
    /// The highest price that leaves this player the minimum reputation after a deal. It takes into account what they
    /// have lost since the last turn, and that <see cref="WorldSimulation.RebelAuthorityWeight"/> applies to the price.
    /// </summary>
    float AffordablePrice =>
        MathF.Max(0, global.shownAuthority - global.min_post_peace_rep) / global.RebelAuthorityWeight;

    // Concessions, territory and disbanding reduce the reputation one after the other, each by a fraction of what is
    // left.
    PeacePrice PriceOfPeace(WarState war, float firmness, float reputation)
    {
        // These are weights and can exceed 1. Held zones count three times as much as contested
        // ones: of 10 zones, 2 held and 1 contested give 0.7. An average firmness of 1 or more
        // makes concessions free.
        var shares = new PeacePrice(
            Concessions: 1 - MathF.Min(1, firmness),
            Territory: (war.ContestedZones + 3f * war.HeldZones) / war.Zones,
            Disbanding: 0.023f * war.Insurgents
        );
        // Nothing has to be paid for, and the scale below would divide by 0.
        if (shares.Total == 0)
            return shares;

        // A fraction above 1 leaves nothing. Two of them must not multiply to a positive rest.
        float left =
            (1 - shares.Concessions)
            * MathF.Max(0, 1 - shares.Territory)
            * MathF.Max(0, 1 - shares.Disbanding)
            * reputation;
        // Shares of 0.2, 0.7 and 0.46 leave 0.8 * 0.3 * 0.54 of a reputation of 60, about 7.8.
        // With a minimum of 10, the loss is therefore held at 50, and is divided in proportion to
        // the shares: about 7.4, 25.7 and 16.9. A reputation below the minimum makes the scale
        // negative, and the price a gain.
        float scale = MathF.Min(reputation - left, reputation - global.min_post_peace_rep) / shares.Total;
        return shares.Times(scale);
    }

    void ReportPriceOfPeace(PeacePrice price, WarState war, bool coop)
    {
        void Report(string english, params object[] args)
        {
            string body = Text(english, args);
            if (coop)
                body += "\n" + Text("Each of you gets half of the Reputation that is gained or lost.");
            ResultBad(Text("Reputation falls"), body);
        }

        // Parts that are 0 or negative get no report, so a deal that gains reputation produces
        // none.
        if (price.Disbanding > 0)
            Report(
                "The process to disband {0} Insurgents reduces your Reputation by {1:F0}.",
                war.Insurgents,
                price.Disbanding
            );
        if (price.Territory > 0)
        {
            Report(
                "The Insurgents control/are active in {0} zones. Taking over the zones reduces your Reputation by {1:F0}.",
                war.HeldZones + war.ContestedZones,
                price.Territory
            );
        }
        if (price.Concessions > 0)
        {
            // The arms are tried in order, so 0.6 gets no adverb. The words end in a space because
            // the sentence has none after the placeholder.
            string degree = global.deal_compromise_mod switch
            {
                < 0.4f => Text("significantly "),
                < 0.8f => "",
                _ => Text("slightly "),
            };
            Report(
                "People feel the Insurgents came out {0}on top in the negotiations. This reduces your Reputation by {1:F0}.",
                degree,
                price.Concessions
            );
        }
    }

    void ReopenDeal(bool outcome, bool coop, float support_fall_chance)
    {
        // Falls from 4 by one for each earlier demand, but not below 1; doubled in co-op.
        int gain = Players(coop) * Math.Max(1, 4 - TimesChosen("demand_concessions"));
        Describe(
            "Demand concessions",
            "Reopen negotiations to demand a better deal.\nGain {0} Reputation for standing up to the Insurgents.\nAntagonise Insurgents.",
            gain
        );
        AddPriceOfDeal(coop, firmness: 1.6f, gain);
        if (outcome)
        {
            global.peace_round_underway = false;
            Neutral(
                "Demand additional concessions from the Insurgents",
                "Reopened negotiations to get a better deal.\nGain {0} Reputation for standing up to the Insurgents.\nAntagonise Insurgents.",
                gain
            );
            BookReputation(coop, gain);
            SetTalksBack(DealReopened);
            // 1.6 lifts the average more than a hard answer: 1.6 from two answers becomes 3.2 / 3,
            // about 1.07, and concessions are free. It must be the value passed to AddPriceOfDeal,
            // or the preview would be wrong.
            RecordStance(firmness: 1.6f);
            // Sends the setback alone; BookReputation has already passed on the other player's
            // half of the gain.
            if (coop)
                SendToOtherPlayer(nameof(receive_taliban_final_concessions));
        }
        RiskWarWeariness(outcome, coop, support_fall_chance, "peace_final demand_concessions");
    }

    void TearUpDeal(bool outcome, bool coop, float support_fall_chance)
    {
        const string claim =
            "Claim the deal is outrageous and completely restart negotiations.\nGain {0} Reputation for standing up to the Insurgents.\nSignificantly antagonise Insurgents.";
        // Gives 10, 7, 4 and then 1 point for repeated rejections, doubled in co-op.
        int gain = Players(coop) * Math.Max(1, 10 - 3 * TimesChosen("tear_up_deal"));
        Describe("Reject deal", claim, gain);
        if (outcome)
        {
            global.peace_round_underway = false;
            Neutral("Deal rejected", claim, gain);
            BookReputation(coop, gain);
            SetTalksBack(DealTornUp);
            RecordStance(firmness: 2.2f);
            if (coop)
                SendToOtherPlayer(nameof(receive_taliban_final_reject));
            else
                global.peace_rejected = true;
            world.achievements.Unlock(Achievement.reject_peace);
        }
        // Runs for both outcomes, with half as much risk again as for reopening. For the first two
        // deals it stays 0.
        RiskWarWeariness(outcome, coop, 1.5f * support_fall_chance, "peace_final tear_up_deal");
    }

    void SetTalksBack(TalksSetback setback)
    {
        global.auto_spawn_rebels += setback.Spawns;
        global.rebel_base_starting_spawn += setback.BaseSpawns;
        AntagoniseInsurgents(setback.Capability, setback.Bases);
        LoseNegotiationPoints(setback.ShareOfPointsLost);
        // Multiplies, so setbacks build up: two reopened deals leave 0.64 of the pace. The other
        // effects, apart from the lost points, are added.
        global.negotiation_modifier *= setback.PaceFactor;
    }

    sealed record TalksSetback(
        int Spawns,
        int BaseSpawns,
        float Capability,
        float Bases,
        float ShareOfPointsLost,
        float PaceFactor
    );

    /// <summary>
    /// Holds shares, prices or whole points, depending on the step. The methods return a new value
    /// and keep the proportions, apart from rounding.
    /// </summary>
    readonly record struct PeacePrice(float Concessions, float Territory, float Disbanding)
    {
        public float Total => Concessions + Territory + Disbanding;

        public PeacePrice Times(float factor) => new(Concessions * factor, Territory * factor, Disbanding * factor);

        /// <summary>
        /// A negative price passes unchanged under a limit of 0 or more.
        /// </summary>
        public PeacePrice AtMost(float total) => Total > total ? Times(total / Total) : this;

        /// <summary>Scales the parts to whole numbers with the sum <paramref name="total"/>.</summary>
        public PeacePrice InWholePoints(int total)
        {
            if (Total == 0)
                return this;
            var scaled = Times(total / Total);
            // Rounds running sums instead of single parts, so that no point is lost. For 3.4, 3.3
            // and 3.3 with a total of 10, the sums 3.4 and 6.7 become 3 and 7, and the parts 3, 4
            // and 3. Rounded singly, they would add up to 9.
            float disbanding = MathF.Round(scaled.Disbanding);
            float withZones = MathF.Round(scaled.Disbanding + scaled.Territory);
            return new(total - withZones, withZones - disbanding, disbanding);
        }
    }
}
