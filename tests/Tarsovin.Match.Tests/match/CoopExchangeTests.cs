/*
 * Plays cooperative matches against a simulated partner and checks what the two programs tell each
 * other. A test opens its own TestMatch on the hub that the class fixture shares, feeds in the
 * partner's messages with OtherCalls and OtherSets, lets turns pass where it needs them, and then
 * compares the state of the region and the world with what Sent reports. Sent hands over the
 * messages of one name and forgets them, so a second call shows only what has been sent since, and
 * some tests call it just to discard older ones. Static state such as Simulator.gameturn and
 * GiftCard.coopCards is used next to the match, so it is read or set only while a match is open.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Match.Tests;

/// <summary>Gifts, roles, shared support and the surge.</summary>
public class CoopExchangeTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    LocalHub Hub => fixture.Hub;

    [Fact]
    public void Only_a_soldier_from_the_map_continues_the_service_time_in_the_partners_region()
    {
        using var match = TestMatch.Coop(Hub);
        var (world, deployment) = (match.World, match.World.deployment);
        Deployment.Trainee Receive()
        {
            // The last argument tells a new gift (false) from one that comes back unclaimed
            // (true). Claim turns the new gift into a trainee, whose progress is then set to its
            // full duration, so that it can be deployed or given away without waiting.
            // Assert.Single needs an empty list of trainees, so an earlier soldier must have left
            // it before the next call.
            match.OtherCalls("ReceiveIntSoldier", 0, 1, 40f, 1, 2.5f, false);
            Claim(match);
            var trainee = Assert.Single(deployment.trainees);
            Assert.Equal(12, trainee.duration);
            trainee.progress = trainee.duration;
            return trainee;
        }

        // This soldier goes back without having been on the map. The values 40, 1 and 2.5 that
        // came with it are not passed on, and the message carries -1, 0 and 0 instead.
        Receive();
        GiftCard.coopCards[GiftCard.Type.IntSoldier].Send();
        Assert.Equal([0, 1, -1f, 0f, 0f, false], match.Sent("ReceiveIntSoldier").Single());

        // The second soldier is deployed before it is given away. Its timer continues from the 40
        // that came with the gift, so after three turns it must still lie between 35 and 40.
        var soldier = Assert.IsType<IntSoldier>(deployment.TryDeploy(Receive(), world.RecommendedSite));
        match.PlayTurns(3);
        Assert.InRange(soldier.withdraw_timer, 35, 40);

        GiftCard.coopCards[GiftCard.Type.IntSoldier].Send();
        Assert.True(soldier.isWithdrawing);
        // Only the first four values are compared. The third is the current timer of the soldier
        // on the map, where the trainee above had -1, so the partner's region can continue from
        // it.
        Assert.Equal([0, 1, soldier.withdraw_timer, 1f], match.Sent("ReceiveIntSoldier").Single()[..4]);
    }

    [Fact]
    public void A_tank_that_was_just_deployed_is_not_deducted_from_the_soldiers_without_one()
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("ReceiveNatSoldier", (int)AttachmentType.Tank, 1, 0f, false);
        Claim(match);
        var trainee = Assert.Single(match.World.deployment.trainees);
        trainee.progress = trainee.duration;

        Assert.NotNull(match.World.deployment.TryDeploy(trainee, match.World.RecommendedSite));
        // The count is taken right after the deployment, with no turn in between. The only soldier
        // here has a tank, so there is none without one to give away, and the tank must not be
        // subtracted a second time.
        Assert.Equal(0, GiftCard.coopCards[GiftCard.Type.NatSoldier].HowManyAvailable());
    }

    [Fact]
    public void A_gift_that_is_not_claimed_for_twenty_turns_is_returned_once_and_stays_afterwards()
    {
        // The money arrives with true, as a gift of this player that has come back, and the
        // soldier with false, as a new gift of the partner. Only the second kind may be returned.
        using var match = TestMatch
            .Coop(Hub)
            .OtherCalls("ReceiveMoney", 10f, true)
            .OtherCalls("ReceiveNatSoldier", 1, 1, 3f, false);

        // Nothing goes back in the first 18 turns, and exactly one message does by turn 22, with
        // the last value changed to true. The money has waited just as long, but sending it back
        // again would make gifts travel to and fro without end.
        Assert.Empty(match.PlayTurns(18).Sent("ReceiveNatSoldier"));
        Assert.Equal([1, 1, 3f, true], match.PlayTurns(4).Sent("ReceiveNatSoldier").Single());
        Assert.Empty(match.Sent("ReceiveMoney"));

        float money = match.Region.dollar_currency;
        // Claim accepts only a single token that is neither activated nor returned. It therefore
        // finds the money and passes over the soldier, which also shows that the money can still
        // be claimed after 22 turns.
        Claim(match);
        Assert.Equal(money + 10, match.Region.dollar_currency);
    }

    [Fact]
    public void Only_the_lead_negotiator_is_asked_about_peace_for_both_regions()
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("SyncSpeedTo", 1);
        var (region, decisions) = (match.Region, match.World.gameDecisions);
        // These values meet the other conditions for the questions about peace, so that the role
        // of negotiator set further down is the only difference between the two calls of Due.
        region.taliban_negotiation_started = true;
        region.total_negotiation_points = region.required_negotiation_points;
        decisions.turnsSinceLastEngagement = 5;
        // Some conditions are random, so check them many times.
        string[] Due() =>
            [
                .. Enumerable
                    .Range(0, 50)
                    .SelectMany(_ => decisions.GetEngagableDecisions())
                    .Where(due => due.isForBoth)
                    .Select(due => due.decision.ident)
                    .Distinct()
                    .Order(),
            ];

        // Neither question may turn up in any of the 50 draws while the role is missing. With the
        // role, both must. Due removes duplicates and sorts the names, so the result does not
        // depend on how often or in which order they were drawn.
        Assert.Empty(Due());
        region.coop_peace_negotiator = true;
        Assert.Equal(["taliban_peace_final_coop", "taliban_peace_issue_1_coop"], Due());
    }

    [Fact]
    public void A_peace_deal_that_the_partner_signs_ends_the_talks_here_and_withdraws_the_open_question()
    {
        using var match = TestMatch.Coop(Hub);
        var window = match.World.gameView.decisionWindow;
        // The question has to be open in the window before the partner signs, or the check for
        // null below would pass without showing that the deal withdraws it.
        window.ShowDecision(
            Assert.IsType<BaseGameDecisions.EngagedDecision>(
                match.World.gameDecisions.ForceDecision("taliban_peace_final")
            )
        );
        Assert.NotNull(window.Shown);

        // Set by hand so that the last assertion can show that the deal lifts the stop again.
        match.Region.convoy_force_stop = true;
        match.OtherSets("coop_opponent_peace_complete", true).PlayTurns(2);

        Assert.Null(window.Shown);
        Assert.Equal((true, 1), (match.Region.peace_complete, match.Region.negotiation_peace_perc));
        Assert.True(match.World.gameDecisions.blockDecisions);
        Assert.False(match.Region.convoy_force_stop);
    }

    [Fact]
    public void After_a_deal_for_both_regions_the_partner_cannot_sign_and_pay_for_another_one()
    {
        using var match = TestMatch.Coop(Hub);
        // The question is still open when the partner's signature arrives with a price of 5. If it
        // stayed in the list of engaged decisions, this player could answer it and pay for a
        // second deal.
        match.World.gameDecisions.ForceDecision("taliban_peace_final");

        match.OtherCalls("receive_taliban_final_agree", 5f);

        Assert.Empty(match.World.gameDecisions.engaged);
    }

    [Theory]
    [InlineData("taliban_contact", "taliban_contact_coop")]
    [InlineData("taliban_contact_coop", "taliban_contact")]
    public void Once_talks_have_begun_the_other_offer_to_talk_cannot_be_refused(string answered, string other)
    {
        using var match = TestMatch.Coop(Hub);
        var decisions = match.World.gameDecisions;
        match.Region.new_negotiation_speed = 1;
        // Both offers are open at the same time, and the two rows answer them in either order. A
        // decision that cannot be forced stops the test here, so a broken setup is not mistaken
        // for a refused answer.
        var open = Array.ConvertAll([answered, other], ident => decisions.ForceDecision(ident) ?? throw Unset.Link());

        Assert.True(decisions.TryDecide(open[0], open[0].options[0]));

        // The second option is the refusal. TryDecide must reject it, since talks have already
        // begun through the other offer.
        Assert.False(decisions.TryDecide(open[1], open[1].options[1]));
    }

    // The deal costs a quarter of the reputation of 80. In the last row, only 5 is left, of which 2 must remain.
    [Theory]
    [InlineData("taliban_peace_final", 0, 0)]
    [InlineData("taliban_peace_final_coop", 0, 10)]
    [InlineData("taliban_peace_final_coop", -75, 3)]
    public void The_partner_is_told_of_a_signature_in_a_pause_and_pays_only_for_a_deal_for_both_regions(
        string ident,
        float change,
        float share
    )
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("SyncSpeedTo", 1);
        var (region, decisions) = (match.Region, match.World.gameDecisions);
        // The authority is raised to 80 first, and then auth_change_other moves the shown value to
        // 80 plus the change of the row. In the last row that is 80 - 75 = 5.
        region.starting_authority += 80 - region.authority;
        (region.deal_compromise_total, region.deal_compromise_count) = (3, 4);
        region.min_post_peace_rep = 2;
        region.auth_change_other += 80 + change - region.shownAuthority;
        var deal = decisions.ForceDecision(ident) ?? throw Unset.Link();
        string details = deal.options[0].explanation ?? "";

        Assert.True(decisions.TryDecide(deal, deal.options[0]));

        // A quarter of 80 is 20, and the partner's share is 10 of it. With 5 left and a minimum of
        // 2, it is 5 - 2 = 3. The deal for one region sends the message too, with a share of 0,
        // because the partner must still learn of the signature.
        Assert.Equal(share, Convert.ToSingle(match.Sent("receive_taliban_final_agree").Single()[0]), 1e-3f);
        // The text of the option has to agree with the price: it promises a deal at no cost to the
        // partner in just the case where the share is 0.
        Assert.Equal(share == 0, details.Contains("partner's region, at no cost"));
    }

    // The partner's program may have been modified.
    [Theory]
    [InlineData(6, false, 34)]
    [InlineData(0, false, 40)]
    [InlineData(50, false, 2)]
    [InlineData(-500, false, 42)]
    [InlineData(6, true, 40)]
    public void A_partners_peace_deal_never_costs_all_reputation_nor_anything_if_this_player_has_signed_too(
        float price,
        bool hasSigned,
        float left
    )
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("SyncSpeedTo", 1);
        var region = match.Region;
        (region.peace_complete, region.min_post_peace_rep) = (hasSigned, 2);
        // The shown reputation starts at 40. A price of 6 leaves 34, one of 50 stops at the
        // minimum of 2, and one of -500 adds no more than 2, which gives 42. If this player has
        // signed already, the 40 remain untouched.
        region.auth_change_other += 40 - region.shownAuthority;

        match.OtherCalls("receive_taliban_final_agree", price);

        Assert.Equal(left, region.shownAuthority, 1e-3f);
        Assert.True(region.peace_complete);
    }

    [Fact]
    public void A_gift_that_arrives_before_the_headquarters_is_placed_is_returned()
    {
        // The constructor and ShakeHands are used instead of TestMatch.Coop, so that the match has
        // begun but no headquarters stands yet.
        using var match = new TestMatch(Hub, new(IsCoop: true)).ShakeHands();

        // Only the new gift may go back. The second message is a returned gift already, and Single
        // would fail if that one were sent to the partner again.
        match.OtherCalls("ReceiveMoney", 10f, false).OtherCalls("ReceiveMoney", 10f, true);

        Assert.Equal([10f, true], match.Sent("ReceiveMoney").Single());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void If_both_players_claim_a_role_at_the_same_time_the_host_gets_it(bool isHost)
    {
        using var match = TestMatch
            .Coop(Hub, isHost)
            .OtherCalls("RequestExclusiveTech", "surveillance_drones")
            .OtherCalls("SyncSpeedTo", 1);
        var techs = match.World.techs;
        // Discards the answer to the partner's claim from the setup, so that Single in Cross finds
        // only the answer to the claim made there.
        match.Sent("RecieveTechClaimResponse");
        (bool allowed, bool applied, bool paid) Cross(string ident, bool isAllowed)
        {
            // The money is reset for each call, so that a value below 100 at the end means that
            // this purchase was paid for. A role is not applied when it is bought but only after
            // the partner's reply, and the partner's own claim arrives in between.
            match.Region.dollar_currency = 100;
            Assert.True(techs.TryBuy(techs.lookup[ident]));
            Assert.False(techs.IsApplied(ident));
            match.OtherCalls("RequestExclusiveTech", ident).OtherCalls("RecieveTechClaimResponse", ident, isAllowed);
            object? answer = match.Sent("RecieveTechClaimResponse").Single()[1];
            return (answer is true, techs.IsApplied(ident), match.Region.dollar_currency < 100);
        }

        // As host, this player refuses the partner's claim, gets the role and pays. As guest, it
        // allows the claim, goes without the role and has its 100 back.
        Assert.Equal((!isHost, isHost, isHost), Cross("lead_negotiator", isAllowed: isHost));
        Assert.Equal(!isHost, techs.lookup["lead_negotiator"].padlock);
        // Both may have this one, so both claims are allowed and it is applied for host and guest
        // alike, but only the host's money falls below 100.
        Assert.Equal((true, true, isHost), Cross("drone_squadron", isAllowed: true));
    }

    [Fact]
    public void Each_partner_commands_one_kind_of_air_support_and_requests_the_other()
    {
        using var match = TestMatch.Coop(Hub);
        var (world, region) = (match.World, match.Region);
        region.dollar_currency = 100;
        world.techs.TryBuy(world.techs.lookup["air_commander"]);
        match
            .OtherCalls("RecieveTechClaimResponse", "air_commander", true)
            .OtherCalls("RecieveTechClaimResponse", "airstrikes", true);
        match
            .OtherCalls("RequestExclusiveTech", "drone_commander")
            .OtherCalls("RequestExclusiveTech", "surveillance_drones");

        // One purchase sends two claims, the commander and the air support that belongs to it.
        // That is why the setup answers both.
        Assert.Equal(["air_commander", "airstrikes"], match.Sent("RequestExclusiveTech").Select(values => values[0]));
        Assert.Equal(
            [AbilityType.Airstrike, AbilityType.RequestDrone],
            world.abilities.buttons.Distinct().Select(button => button.ability?.parent.type)
        );

        // The first charge of the player's own kind is available immediately. That of the partner's kind follows after
        // half the recharge time.
        match.PlayTurns(2);
        // After 2 turns there is one own charge and none of the partner's kind. After 19 turns
        // there are two and one, and these three charges match the three messages counted below.
        Assert.Equal((1, 0), (region.airstrikeChargePool, region.droneChargePool));
        Assert.InRange(region.GetLowestMultiplayerCooldown(AbilityType.Drone), 0.3f, 0.5f);
        match.PlayTurns(17);
        Assert.Equal((2, 1), (region.airstrikeChargePool, region.droneChargePool));
        Assert.Equal(3, match.Sent("UpdateCharges").Count);

        // If the ability were not found, the null check would skip the request silently, and
        // Single below would fail for want of a message.
        world
            .abilities.Find(AbilityType.RequestDrone, SubAbilityType.active)
            ?.Apply(region, world, world.zones[4], default);
        Assert.Equal([4], match.Sent("OpponentRequestedDrone").Single());
        // Now the other direction: a request of the partner for zone 4 must launch exactly one
        // vehicle here, so the number is noted first.
        int flying = world.vehicles.vehicles.Count;
        Assert.Equal(
            flying + 1,
            match.OtherCalls("ReceiveActiveAbility", (int)GiftCard.Type.Drone, 4).World.vehicles.vehicles.Count
        );
    }

    [Fact]
    public void A_surge_begins_in_the_weaker_region_and_decreases_only_after_it_has_caught_up()
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("SyncSpeedTo", 1);
        // The partner's region is reported with 10 soldiers while this one has been given none,
        // which makes this region the weaker one where the surge has to begin.
        var (region, mirror) = (match.Region, match.OtherRegion);
        (region.rebels_can_spawn, region.coop_num_turns_insurgency_started) = (true, 72);
        (mirror.coop_opponent_total_soldiers, mirror.coop_opponent_num_turns_insurgency_started) = (10, 72);
        (mirror.rebel_max_strength_coop_base, mirror.coop_opponent_fighter_deficit_mod) = (8, 0.5f);
        float Feed()
        {
            // The result is positive when the timer has gone down and negative when it has gone
            // up, so the start of a surge shows as a negative number.
            float before = region.coop_insurgent_surge_timer;
            match.Own.InsurgentSurge();
            return before - region.coop_insurgent_surge_timer;
        }

        // Nothing happens before turn 72. On that turn the timer is filled with 54 to 89, and the
        // next call takes nothing off, since this region has not caught up yet.
        Assert.Equal(0, Feed());
        Simulator.gameturn = 72;
        Assert.InRange(-Feed(), 54, 89);
        Assert.Equal((0, 9), (Feed(), region.rebel_max_strength_coop));
        // With 13 soldiers against 10, this region has caught up, and the timer begins to fall, by
        // 1.99 in one call.
        region.total_soldiers = 13;
        Assert.Equal(1.99f, Feed(), 0.001f);
        region.coop_insurgent_surge_timer = 20;
        Assert.Equal(
            "Insurgent Assault: 3 months",
            match.Match.hud.coopStabilityPanel.experiences.GetTitleText(
                (WorldController3d)match.World,
                ExperiencesContainer.ExperienceType.INSURGENT_SURGE
            )
        );

        // Peace ends the surge at once although the timer still has time left. The partner gets
        // the turn of the end, which is the 72 set above, and a single message that it is over.
        region.peace_complete = true;
        Feed();
        Assert.Equal((false, 0), (region.coop_insurgent_surge, region.rebel_max_strength_coop));
        Assert.Equal([72], match.Sent("coop_insurgent_surge_host_endturn").Single());
        Assert.Single(match.Sent("InsurgentSurgeReceiveEnd"));
    }

    [Fact]
    public void A_zone_with_an_open_question_about_a_garrison_takes_no_other_one()
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("SyncSpeedTo", 1);
        var site = match.World.zones.First(zone => !zone.local.has_militairy_hq);
        site.local.full_intel = true;
        bool IsOffered()
        {
            // Discards earlier zone data, so that Single below finds the zone once, in the data
            // that UpdateZoneData sends now.
            match.Sent("MinimapUpdateZoneData");
            match.Match.UpdateZoneData();
            var sent = match
                .Sent("MinimapUpdateZoneData")
                .Select(values => values[0])
                .OfType<MultiplayerZoneMetadata>();
            return sent.Single(zone => zone.zoneIndex == site.index).canFort;
        }

        Assert.True(IsOffered());
        // The first request opens a question about the zone. The second finds it open and is
        // returned, so the partner does not lose it.
        match
            .OtherCalls("ReceiveActiveAbility", (int)GiftCard.Type.Fort, site.index)
            .OtherCalls("ReceiveActiveAbility", (int)GiftCard.Type.Fort, site.index);

        Assert.Single(match.World.gameDecisions.engaged);
        Assert.Single(match.Sent("ReceiveReturned"));
        Assert.False(IsOffered());
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_zone_proposed_for_a_garrison_takes_no_other_one_unless_peace_prevents_the_question(
        bool hasPeace,
        int questions
    )
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("SyncSpeedTo", 1);
        // The zone is only marked for a garrison here, without an open question. The mark alone
        // turns the partner's request away, but with decisions blocked it cannot lead to a
        // question, so the request is accepted and counts as one.
        var site = match.World.zones.First(zone => !zone.local.has_militairy_hq);
        (site.local.full_intel, site.local.spawn_fort_here) = (true, true);
        match.World.gameDecisions.blockDecisions = hasPeace;

        match.OtherCalls("ReceiveActiveAbility", (int)GiftCard.Type.Fort, site.index);

        Assert.Equal(questions, match.World.gameDecisions.engaged.Count);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void No_surge_begins_after_the_partner_has_made_peace(bool hasPeace, int surges)
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("SyncSpeedTo", 1);
        (match.Region.rebels_can_spawn, match.Region.coop_num_turns_insurgency_started) = (true, 72);
        var mirror = match.OtherRegion;
        (mirror.coop_opponent_total_soldiers, mirror.coop_opponent_num_turns_insurgency_started) = (10, 72);
        Simulator.gameturn = 72;
        mirror.coop_opponent_peace_complete = hasPeace;

        // The data is sent twice to show that a surge that has begun is not announced a second
        // time.
        match.Own.SendSimulatorData();
        match.Own.SendSimulatorData();

        Assert.Equal(surges, match.Sent("InsurgentSurgeReceiveStart").Count);
    }

    [Fact]
    public void All_kinds_of_gifts_are_received_by_the_partner()
    {
        using var match = TestMatch.Coop(Hub);
        var region = match.Region;
        var initiatives = match.World.techs;
        foreach (var favour in (string[])["character_witness", "joint_report", "travel_papers"])
            initiatives.Acquire(initiatives.lookup[favour], isFree: true);
        match.PlayTurns(2).OtherCalls("SyncSpeedTo", 1);
        (region.auth_change_other, region.supportCostDiscount) = (0, 0.5f);
        match.Own.ChargeOpponentForRepTech(-3, totalCost: -6);
        match.Own.ResetOpponentTechRepDiscount();
        match.Own.SendGiftGeneric(GiftCard.Type.Expert);
        match.Game.ExpectError("Received generic gift for type Expert");

        // OtherReturns sends the messages that this player has just sent back to it as if the
        // partner had sent them, so one match tests both sending and receiving. An expert has no
        // generic form and causes the expected error; it is received through its own message
        // below.
        match.OtherReturns("ReceiveCoopRebel", "ReceiveCoopRep", "ReceiveCoopTrain", "ReceiveGiftGeneric");
        match.OtherReturns("CoopChangeAuthRemote", "CoopChangeAuthFromPerkTech", "TechRepDiscountReset");

        Assert.All(
            [region.coop_rebel_auth_mod, region.coop_no_progress_auth_mod, region.coop_train_time_mod],
            modifier => Assert.Equal(0.6f, modifier)
        );
        Assert.Equal(
            (-3, -6, 0),
            (region.auth_change_other, region.auth_change_perk_tech_purchases, region.supportCostDiscount)
        );
        Assert.Single(match.OtherCalls("ReceiveExpert", 1).World.tokens.GetTokens<GiftToken>());

        (match.OtherRegion.coop_auth_change_local, match.OtherRegion.coop_auth_change_local) = (5, -2);
        // An assignment to coop_auth_change_local adds to it instead of replacing it: 5 and -2
        // make 3, while the gain of 5 and the loss of -2 are also kept apart.
        Assert.Equal(
            (3, 5, -2),
            (
                match.OtherRegion.coop_auth_change_local,
                match.OtherRegion.coop_auth_gain,
                match.OtherRegion.coop_auth_loss
            )
        );
    }

    [Fact]
    public void Both_players_are_informed_when_an_unclaimed_gift_is_returned()
    {
        using var match = TestMatch.Coop(Hub);
        match.OtherCalls("ReceiveMoney", GiftCard.DollarCard.dollars, false);
        // The token is returned by hand, which saves waiting the turns after which it would go
        // back by itself.
        Assert.Single(match.World.tokens.GetTokens<GiftToken>()).ReturnToken();
        match.OtherCalls("ReceiveMoney", GiftCard.DollarCard.dollars, true);

        // The first line bears the partner's name, for the gift that went back to the partner, and
        // the second that of the local player, whose own gift came back.
        Assert.Equal(
            ["Tomas", Lobbies.NameOf(Lobbies.LocalUser)],
            match
                .Match.hud.chat.messageHistory.Where(line =>
                    line.eventType == ChatWindowManager.ChatEventType.GiftWentBack
                )
                .Select(line => Lobbies.NameOf(line.ID))
        );
    }

    static void Claim(TestMatch match)
    {
        // Fails if there is no open gift or more than one, so a test must not leave two unclaimed
        // gifts when it calls this.
        var gift = Assert.Single(match.World.tokens.GetTokens<GiftToken>(gift => !gift.activated && !gift.returned));
        gift.OnClick(match.Region, match.World, gift.boundZone);
    }
}
