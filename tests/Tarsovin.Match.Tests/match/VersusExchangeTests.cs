/*
 * Runs one local game of a networked match and plays the other player by hand. OtherCalls delivers
 * a remote call as if the opponent had made it, OtherSets changes one of the opponent's shared
 * values, and PlayTurns or PlaySeconds lets the game react. The result is read from the region,
 * the zones or the HUD, and from Sent, which gives the calls that the local side has made. Sent
 * hands out each call once, so a second read shows what has come since the first, and several
 * tests depend on that. Most matches use the hub of the class fixture and are disposed at the end
 * of their test.
 */
using Building = vantor.game.GenericBuildingToken.Type;
using Kind = vantor.game.GiftCard.Type;

namespace Tarsovin.Match.Tests;

/// <summary>What an opponent can do to a region in a versus match, and what no player may do in any match.</summary>
public class VersusExchangeTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    /// <summary>
    /// Remote calls carry a building type as a number, so the enum is cast once here for the tests
    /// that pass or compare it.
    /// </summary>
    const int Tunnel = (int)Building.Tunnel;

    /// <summary>
    /// xUnit creates the fixture once for the class, so the hub outlives a single test. A test that
    /// depends on who was first on the hub needs a hub of its own.
    /// </summary>
    LocalHub Hub => fixture.Hub;

    [Fact]
    public void The_first_camp_is_possible_once_the_opponents_insurgency_has_begun()
    {
        using var match = TestMatch.Versus(Hub);
        // Works on the same match at each call, so the turns played for one value are still there
        // for the next, and the pool is a running total.
        int CampsAt(int turn) => match.OtherSets("opponentGameTurn", turn).PlayTurns(2).Region.rebelCampChargePool;

        // The opponent has not yet reported when the invasion comes, so the pool has to be empty
        // here whatever the turn is.
        Assert.Equal(0, match.Region.rebelCampChargePool);
        match.OtherSets("opponentInvasionShock", 40);
        // With the shock at turn 40, turn 39 gives no camp and turn 40 gives one. At 41 the pool
        // still holds 1, which shows that the charge is granted once and not again on later turns.
        Assert.Equal([0, 1, 1], new[] { 39, 40, 41 }.Select(CampsAt));
    }

    /// <summary>
    /// Covers both ends of a refusal. First the opponent uses the ability on this region, which
    /// must send it back. Then the local player uses it, and gets the charge back when the
    /// opponent's side refuses.
    /// </summary>
    [Theory]
    [InlineData(Kind.RebelCamp, "No camp can be founded")]
    [InlineData(Kind.RebelSpawn, "Drag it onto a zone with a camp")]
    [InlineData(Kind.DestroyFort, "The Garrison was already gone")]
    [InlineData(Kind.Fort, "A Garrison needs a free place")]
    public void What_a_region_cannot_take_goes_back_to_the_player_who_has_used_it(Kind kind, string reason)
    {
        // A garrison is a gift between partners, so that row needs a co-op match, while the other
        // three are versus abilities. SyncSpeedTo with 1 pauses the game, so no turn changes the
        // charges while they are compared.
        using var match = new TestMatch(Hub, new(IsCoop: kind == Kind.Fort)).Begin().OtherCalls("SyncSpeedTo", 1);
        var (region, there) = (match.Region, MinimapTests.AddZones(match)[1]);
        // A ref local is an alias of the field in the region, not a copy. Setting it to 2 further
        // down therefore gives the player charges, and reading it shows what the game has done to
        // them. The takeover cards are the default because DestroyFort is the one row that no
        // branch below catches.
        ref int left = ref region.versus_takeover_card_max;
        if (kind == Kind.Fort)
            left = ref region.fortChargePool;
        else if (kind == Kind.RebelCamp)
            left = ref region.rebelCampChargePool;
        else if (kind == Kind.RebelSpawn)
            left = ref region.rebelSpawnChargePool;

        // The recommended site refuses each of the four kinds. Tests that need a camp to succeed
        // use the zone with the most steps from it instead.
        int home = match.World.RecommendedSite.index;
        // Destroying a garrison has a remote call of its own. The other kinds share one call, with
        // the kind as its first value.
        if (kind == Kind.DestroyFort)
            match.OtherCalls("ReceiveDestroyFortInZone", home);
        else
            match.OtherCalls("ReceiveActiveAbility", (int)kind, home);
        // Single fails on a missing refusal as well as on a double one, and a double one would
        // give the sender two charges for one.
        Assert.Equal([(int)kind], match.Sent("ReceiveReturned").Single());

        // The count goes from 2 to 1 when the ability is sent, and back to 2 when the other side
        // returns it.
        left = 2;
        if (kind == Kind.DestroyFort)
            GiftCard.versusCards[kind].Send(there.zoneIndex);
        else
            match.Own.SendActiveAbility(kind, there);
        Assert.Equal(1, left);
        match.OtherCalls("ReceiveReturned", (int)kind);
        Assert.Equal(2, left);
        Assert.StartsWith(reason, match.Match.hud.overviewWindow.deployment.description.Text);
    }

    /// <summary>
    /// No time is played after the garrison is destroyed, so the new zone data has to be sent by
    /// the removal itself and cannot wait for the next turn.
    /// </summary>
    [Fact]
    public void The_opponent_sees_in_a_pause_that_a_garrison_is_gone()
    {
        using var match = TestMatch.Versus(Hub);
        var site = match.World.zones.First(zone => !zone.local.has_militairy_hq);
        site.SpawnAt(ZonePositions.Type.Fort, Fort.Template);
        // The closing Sent call throws away the reports made while the garrison stood. Without it,
        // Single below could find an older report about the same zone.
        match.PlayTurns(1).OtherCalls("SyncSpeedTo", 1).Sent("MinimapUpdateZoneData");

        match.OtherCalls("ReceiveDestroyFortInZone", site.index);

        var zones = match.Sent("MinimapUpdateZoneData").Select(values => values[0]).OfType<MultiplayerZoneMetadata>();
        Assert.False(zones.Single(zone => zone.zoneIndex == site.index).hasFort);
    }

    /// <summary>
    /// The two rows differ in whether the own region already has peace, which must not suppress the
    /// news about the opponent.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_is_told_once_that_the_opponent_has_made_peace(bool hasPeace)
    {
        using var match = TestMatch.Versus(Hub);
        match.Region.peace_complete = hasPeace;
        // The notification panel skips messages while just the map is visible, so a window has to
        // be open before the news arrives.
        match.Match.hud.overviewWindow.Open();
        match.PlaySeconds(0.5f);

        // The same value is delivered twice with turns after each, as a repeated report would do.
        // The second must not count as news.
        for (int feeds = 0; feeds < 2; feeds++)
            match.OtherSets("coop_opponent_peace_complete", true).PlayTurns(2);

        Assert.Equal("Tomas: Peace Deal agreed", match.Match.hud.notificationPanel.message.Text);
        // A duplicate would wait behind the message that is on show, so the visible text alone
        // would not reveal it.
        Assert.Empty(match.Match.hud.notificationPanel.notificationQueue);
        var line = match.Match.chat.messageHistory.Single();
        Assert.Equal((match.Match.cachedOpponentID, "Peace Deal agreed"), (line.ID, line.messages.Single()));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void After_peace_a_region_takes_neither_camps_nor_ambushes(bool hasPeace, int camps)
    {
        using var match = TestMatch.Versus(Hub).OtherCalls("SyncSpeedTo", 1);
        var site = match.World.zones.MaxBy(match.World.RecommendedSite.StepsTo) ?? match.World.zones[0];
        match.Region.peace_complete = hasPeace;

        // The camp arrives before the opponent's peace is reported, so its refusal rests on the
        // own region's peace_complete alone. The ambush card is the reverse case and asks about
        // the opponent's peace.
        match
            .OtherCalls("ReceiveActiveAbility", (int)GiftCard.Type.RebelCamp, site.index)
            .OtherSets("coop_opponent_peace_complete", hasPeace);

        Assert.Equal(camps, site.tokens.GetTokens<RebelBase>().Count);
        Assert.Equal(!hasPeace, GiftCard.versusCards[GiftCard.Type.Ambush].CanZoneSend(new()));
    }

    /// <summary>
    /// The note appears in the first row alone: the opponent has peace, the initiative helps
    /// insurgents and it is not yet funded. Each other row changes one of these conditions.
    /// </summary>
    [Theory]
    [InlineData("Multiplayer", "rapid_assault_1_rebel", true, false, true)]
    [InlineData("Multiplayer", "rapid_assault_1_rebel", true, true, false)]
    [InlineData("Multiplayer", "rapid_assault_1_rebel", false, false, false)]
    [InlineData("Civilian", "services_discussions", true, false, false)]
    public void After_the_opponents_peace_deal_help_for_their_insurgents_says_so_before_it_is_bought(
        string tab,
        string ident,
        bool hasPeace,
        bool isFunded,
        bool isTold
    )
    {
        using var match = TestMatch.Versus(Hub).OtherSets("coop_opponent_peace_complete", hasPeace);
        var card = match.World.techs;
        if (isFunded)
            card.Acquire(card.lookup[ident], isFree: true);
        match.World.gameView.commandWindow.Open();
        new MenuPlayer(match.PlaySeconds(1).Game.Host).Click(tab);

        card.OnSelect(card.GetHexTileByTech(ident));

        // The usual text has to stay in front in every row. The note is an addition at its end, so
        // the two checks look at opposite ends of the same label.
        Assert.StartsWith(card.lookup[ident].flavour, card.flavour.Text);
        Assert.Equal(isTold, card.flavour.Text.EndsWith("<b>Tomas: Peace Deal agreed</b>"));
    }

    /// <summary>
    /// The count comes from the opponent's report and is a float. The limit is inclusive: 7 is not
    /// enough and 8 is.
    /// </summary>
    [Theory]
    [InlineData(7, false)]
    [InlineData(8, true)]
    public void Eight_connected_insurgent_zones_are_an_achievement(float zones, bool isAchieved)
    {
        using var match = TestMatch.Versus(Hub).OtherSets("coop_opponent_max_rebel_territory", zones).PlayTurns(2);

        Assert.Equal(isAchieved, App.sharedSettings.progress.completedAchievements[Achievement.red_tide.ordinalValue]);
    }

    [Fact]
    public void The_opponent_can_fund_an_initiative_in_another_tab_than_the_visible_one()
    {
        using var match = TestMatch.Versus(Hub);
        // Takes one initiative from each tab. The window shows one tab at a time, so the others in
        // this list belong to tabs that are hidden when the purchase arrives.
        Tech[] funded = [.. match.World.techs.lookup.Values.DistinctBy(tech => tech.tab_classification)];
        match.World.gameView.commandWindow.Open();
        match.PlaySeconds(1);

        foreach (var tech in funded)
            match.OtherCalls("RecieveTechPurchaseNotification", tech.ident, true);

        Assert.True(match.World.gameView.commandWindow.IsOpen() && funded.All(tech => tech.isMultiplayerVisible));
    }

    /// <summary>
    /// Each order must be answered with ReceiveRebelMoveAllowed for its zone of origin. Three cases
    /// follow: nobody to move, a move through tunnels, and a march that takes time.
    /// </summary>
    [Fact]
    public void Every_movement_order_releases_its_origin()
    {
        using var match = TestMatch.Versus(Hub);
        var dots = match.World.dotsystem;
        var from = match.World.zones.First(zone => zone.StepsTo(match.World.RecommendedSite) > 1);
        // MaxBy is declared to return null for an empty sequence, and the fallback satisfies the
        // null check.
        var (next, far) = (from.ConnectedZones.First(), match.World.zones.MaxBy(from.StepsTo) ?? from);

        // Nobody is in the zone yet, so there is no march to wait for and the release comes at
        // once.
        match.OtherCalls("ReceiveRebelMoveAbility", from.index, next.index, false, 5);
        Assert.Single(match.Sent("ReceiveRebelMoveAllowed"));

        // The move through tunnels needs one at both ends, so they are built before the order with
        // the flag true is given.
        match
            .OtherCalls("ReceiveRBuildingInZone", from.index, Tunnel)
            .OtherCalls("ReceiveRBuildingInZone", far.index, Tunnel);
        dots.Add(from, 3, DotSystem.rebel_pop);
        match.OtherCalls("ReceiveRebelMoveAbility", from.index, far.index, true, 5);
        // The order asks for 5 but 3 are there, so 3 arrive. No time has been played, so this move
        // is immediate and its release is already waiting.
        Assert.Equal(3, dots.Get(far, DotSystem.rebel_pop));
        Assert.Single(match.Sent("ReceiveRebelMoveAllowed"));

        dots.Add(from, 2, DotSystem.rebel_pop);
        match.OtherCalls("ReceiveRebelMoveAbility", from.index, next.index, false, 2);
        // The two insurgents are still on the road, so the origin stays closed until the list of
        // active journeys is empty.
        Assert.Empty(match.Sent("ReceiveRebelMoveAllowed"));
        match.Game.PlayUntil(() => match.Match.rebelMoveAbilityJourneyManager.activeJourneys.Count == 0);
        Assert.Equal([from.index], match.Sent("ReceiveRebelMoveAllowed").Single());
    }

    [Fact]
    public void Insurgents_can_be_deployed_only_near_a_camp_and_a_second_building_is_returned()
    {
        using var match = TestMatch.Versus(Hub);
        var (zones, region) = (match.World.zones, match.Region);
        var site = zones.MaxBy(match.World.RecommendedSite.StepsTo) ?? zones[0];
        // Sets how many insurgents are wanted, clears the count of trained ones and then deploys,
        // so each result stands for one call and not for a sum.
        int Deploy(int needed)
        {
            (region.rebels_needed, region.rebels_trained_count) = (needed, 0);
            match.Own.ReceiveActiveAbility((int)GiftCard.Type.RebelSpawn, site.index);
            return region.rebels_trained_count;
        }

        Assert.Equal(0, Deploy(needed: 3));
        match.OtherCalls("ReceiveActiveAbility", (int)GiftCard.Type.RebelCamp, site.index).PlayTurns(1);
        // With a camp in the zone the result stays between two bounds: 1 although none are needed,
        // and 4 although 9 are.
        Assert.Equal([1, 4], new[] { 0, 9 }.Select(Deploy));

        // Each building is sent twice to the same zone. The first takes the place, and the second
        // must go back to its sender, as one returned cave and one returned tunnel.
        match.OtherCalls("ReceiveCaveInZone", site.index).OtherCalls("ReceiveCaveInZone", site.index);
        match
            .OtherCalls("ReceiveRBuildingInZone", site.index, Tunnel)
            .OtherCalls("ReceiveRBuildingInZone", site.index, Tunnel);
        Assert.Single(site.tokens.GetTokens<CaveToken>());
        Assert.Single(match.Sent("ReceiveReturnedCave"));
        Assert.Equal([Tunnel], match.Sent("ReceiveReturnedBuilding").Single());
    }

    [Fact]
    public void Orders_without_a_button_also_work()
    {
        using var match = TestMatch.Versus(Hub);
        var site = match.World.zones.MaxBy(match.World.RecommendedSite.StepsTo) ?? match.World.zones[0];
        ZoneController? Focus() =>
            match
                .OtherCalls("ReceiveActiveAbility", (int)GiftCard.Type.RebelFocus, site.index)
                .Own.versusRebelFocusZone;
        // The same order is a switch: the first call sets the focus on the zone and the second
        // clears it. The array evaluates its elements from left to right, so the order is certain.
        Assert.Equal([site, null], new[] { Focus(), Focus() });

        match.Own.PlaceCampInZone(site.index);
        // Go by the result and not by the name of this call: afterwards the zone holds exactly one
        // camp, and the attack mission below starts from that zone.
        match.OtherReturns("ReceiveDestroyCampInZone");
        Assert.Single(site.tokens.GetTokens<RebelBase>());

        match.OtherCalls("ReceiveActiveAbility", (int)GiftCard.Type.RebelAttackMission, site.index);
        Assert.Equal(1, match.PlayTurns(3).World.missions.Find("rebel_attack")?.num_started);

        Assert.True(match.OtherCalls("OtherPlayerDetectedModifiedPacket").OtherRegion.opponentCheated);
    }

    [Fact]
    public void The_infection_achievement_begins_with_the_hubs_first_player_and_is_passed_to_opponents()
    {
        // On the shared hub an earlier test may already have been the first player, so this test
        // brings its own.
        using var hub = new LocalHub();
        // The inner block disposes the first match before the second begins on the same hub. The
        // second player is therefore not infected by the hub, and can pass the achievement on only
        // after receiving it.
        using (var outbreak = TestMatch.Versus(hub))
            Assert.Single(outbreak.Sent("BeInfected"));

        using var match = TestMatch.Versus(hub);
        Assert.Empty(match.Sent("BeInfected"));
        match.OtherCalls("BeInfected").Own.InfectOpponent();
        Assert.Single(match.Sent("BeInfected"));
    }

    /// <summary>
    /// Buys all initiatives of the tab and then plays the resulting calls back to the sender. One
    /// region thus goes through both the sending and the receiving half of each effect.
    /// </summary>
    [Fact]
    public void The_effects_of_all_versus_initiatives_are_received()
    {
        using var match = TestMatch.Versus(Hub).OtherCalls("SyncSpeedTo", 1);
        var (techs, region) = (match.World.techs, match.Region);
        foreach (var tech in techs.GetTab(TechVariables.Tab.Multiplayer).techs.OrderBy(tech => tech.grid_location))
            techs.Apply(tech, 1, isFree: true, scaleInflation: false);

        // Looks up the receivers by reflection, so a new method whose name begins with
        // VersusReceive is replayed without a change here. Sent hands out each call once, so an
        // overload with the same name does not apply an effect twice.
        var receivers = typeof(MultiplayerInteractor).GetMethods().Select(method => method.Name);
        foreach (string name in receivers.Where(name => name.StartsWith("VersusReceive") || name == "UnlockPerkRemote"))
        foreach (var values in match.Sent(name))
            match.OtherCalls(name, [.. values.OfType<object>()]);

        Assert.Equal(
            [20, 1.1f, 0.6f, 1.4f, 1.4f, 1.5f, 0.4f],
            [
                region.rebel_max_strength_versus,
                region.versus_rebel_defense,
                region.versus_rebel_weapons_training,
                region.versus_rebel_propaganda,
                region.versus_rebel_graveyard_speed,
                region.versus_rebel_territory_auth_loss,
                region.rebel_base_airstrike_damage,
            ]
        );
        Assert.True(region.versus_rebel_camp_reach);
        Assert.Equal(6, match.World.perks.Count);
        Assert.Equal(6, match.World.gameView.perkBox?.activePerkIcons.Count);
        Assert.False(match.World.gameView.commandWindow.buff.ShouldShowPerks());
        Assert.All(GiftCard.versusCards.Values, card => Assert.Equal(3, card.HowManyAvailable()));
    }

    /// <summary>
    /// Sorts the messages by the mode in which they are legitimate. Each mode receives those of the
    /// other mode and those that fit neither, and the state of the game must stay the same to the
    /// byte.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Messages_that_a_normal_game_never_sends_have_no_effect(bool isCoop)
    {
        using var match = new TestMatch(Hub, new(isCoop)).Begin().OtherCalls("SyncSpeedTo", 1);
        match.World.zones[2].local.full_intel = true;
        // These values are acceptable in co-op, so in versus it is the mode alone that must stop
        // them.
        object[][] ofCoop =
        [
            ["ReceiveMoney", 10f, false],
            ["CoopChangeAuthRemote", -50f],
            ["RequestExclusiveTech", "airstrikes"],
            ["InsurgentSurgeReceiveStart"],
            ["receive_taliban_final_agree", 6f],
            ["ReceiveActiveAbility", (int)GiftCard.Type.Airstrike, 2],
        ];
        object[][] ofVersus =
        [
            ["ReceiveRebelInZone", 2, 3],
            ["VersusReceiveInsurgentFunding", 2f, 0f],
            ["UnlockPerkRemote", 111],
            ["HostVerifyWinnerVersus", false],
            ["ReceiveActiveAbility", (int)GiftCard.Type.RebelCamp, 2],
        ];
        // Wrong in both modes, often by the value alone: a ReceiveMoney of 10 is listed for co-op,
        // but 1000 is not allowed anywhere. NaN needs its own cases because each ordered
        // comparison with it is false, so a check for "too small or too large" does not catch it.
        object[][] ofNeither =
        [
            ["SyncResume"],
            ["ForceVersusWinLose", false],
            ["ForceGameEndRemote", true],
            ["ReceiveMoney", 1000f, false],
            ["ReceiveIntSoldier", 7, 1, -1f, 0f, 0f, false],
            ["ReceiveNatSoldier", 0, 1, -50f, false],
            ["UpdateCharges", 1, 6],
            ["CoopChangeAuthRemote", float.NaN],
            ["ReceiveCoopRebel", 99f],
            ["receive_taliban_final_agree", float.NaN],
            ["RecieveTechClaimResponse", "air_commander", true],
            ["ReceiveRebelInZone", 2, 300],
            ["ReceiveRBuildingInZone", 2, (int)Building.Stronghold],
            ["VersusReceiveInsurgentFunding", 500f, 0f],
            ["VersusReceiveStrongCamp", 0f],
            ["UnlockPerkRemote", 112],
            ["ReceiveZoneNotification", 2, "<size=900>", "../secret", 1f, 0f, 0f, 1f],
        ];
        // One of the messages makes the game log this error, so it has to be announced before the
        // loop begins.
        match.Game.ExpectError("Unsupported active ability");
        // Taken once and not renewed in the loop, so small changes cannot add up unseen. The
        // message is the text of the assertion, which names the culprit.
        byte[] before = State(match);

        foreach (var message in ofNeither.Concat(isCoop ? ofVersus : ofCoop))
        {
            match.OtherCalls((string)message[0], message[1..]);
            Assert.True(before.SequenceEqual(State(match)), string.Join(' ', message));
        }
        // The same rule holds for shared values: an unknown difficulty, markup as a map name and
        // an unexpected final authority read as 0, empty and null afterwards.
        match.OtherSets("coop_opponent_difficulty", 7).OtherSets("mapName", "<b>").OtherSets("coopFinalAuthority", 1f);

        Assert.True(match.OtherRegion is { coop_opponent_difficulty: 0, mapName: "", coopFinalAuthority: null });
        // The game is still paused although SyncResume was among the messages.
        Assert.True(match.World.simulator.IsSpeed(Simulator.GameSpeed.Pause));
        Assert.Empty(match.Own.worldMapNotificationHelper.queuedNotifications);
    }

    /// <summary>
    /// Turns the game into bytes that can be compared: the save data of the simulation, the zones
    /// and the initiatives, followed by a few counts.
    /// </summary>
    static byte[] State(TestMatch match)
    {
        var world = match.World;
        using var save = new SaveContext((SerializationVersion)Constants.DovrexVersion);
        Serializable[] parts = [world.simulation, .. world.zones, world.techs];
        foreach (var part in parts)
            save.Serialize(part);
        // Objects on the map are compared by number. The score card stands for the end of the game
        // and counts as 0 while there is none. Each count becomes a single byte at the end of the
        // array.
        int[] counts =
        [
            world.tokens.Count,
            world.vehicles.vehicles.Count,
            world.perks.Count,
            world.simulation.airstrikeChargePool,
            world.playerScoreCard == null ? 0 : 1,
        ];
        return [.. save.ToBytes(), .. counts.Select(count => (byte)count)];
    }
}
