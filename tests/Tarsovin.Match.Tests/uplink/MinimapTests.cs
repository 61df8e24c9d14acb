/*
 * Feeds the uplink map the messages that the other player would send, or calls the map directly,
 * then checks the zones, arrows, dots, marks and texts on it and the calls that the local side
 * sends back. Most tests start a Coop or Versus match on the hub from the class fixture and lay
 * out four zones with AddZones before they address a zone by its index. They then write a zone's
 * metadata by hand as the input for the map's rules. Where the result appears over time, a test
 * plays frames or seconds before it reads the screen.
 */
using static com.vantorstudios.foundation.TechVariables;
using static vantor.ui.MinimapToken;
using static vantor.ui.MultiplayerMinimapZone;

namespace Tarsovin.Match.Tests;

/// <summary>The map in the uplink window. The simulated player sends it four square zones in a row.</summary>
public class MinimapTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    [Fact]
    public void Invalid_map_data_is_ignored_and_the_hidden_map_still_replies()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var map = match.Match.hud.minimap;
        int rebelPerk = Perk.All.First(perk => perk.perktype == PerkType.REBEL).ident;
        // The result is discarded on purpose: this takes the receipts sent so far out of the
        // record, so that the count further down covers only the messages below.
        match.Sent("ReceiveReceipt");

        // This list has 41 ids: -7, which is no perk, and then one real perk 40 times. That is
        // more than the map has slots for, so the count must stop at the length of rebelPerks.
        match.OtherCalls(
            "MinimapInitialise",
            "Atlantis",
            1f,
            1f,
            Enumerable.Repeat(rebelPerk, 40).Prepend(-7).ToArray()
        );
        AddZones(match);
        // Index 0 is already taken, so this must neither rename Zone 0 nor add a zone. The next
        // call has only two points, too few for an area, and one of them is extremely far away, so
        // no Zone 9 may appear either.
        match.OtherCalls("MinimapAddZone", Vector2.Zero, Square(0), 0, "Again");
        match.OtherCalls("MinimapAddZone", Vector2.Zero, new[] { new Vector2(1e30f), Vector2.One }, 9, "Far");
        // Three positions come with only two numbers, one of them negative. One dot must remain,
        // and its 16 gives a scale of 8.
        match.OtherCalls("MinimapUpdateRebelDots", new[] { Vector2.One, Vector2.Zero, Vector2.One }, new[] { 16, -1 });
        match
            .OtherCalls("MinimapUpdateSupportLines", new[] { 0, 1, 77 }, new[] { 1 })
            .OtherCalls("ConfirmAddedMinimapZones");

        // The window is never opened in this test, so these replies come from a map that is still
        // hidden, after all the bad data.
        Assert.Equal(2, match.Sent("ReceiveReceipt").Count);
        Assert.Equal(map.perks.rebelPerks.Length, map.perks.numRebelPerks);
        Assert.Equal(["Zone 0", "Zone 1", "Zone 2", "Zone 3"], Zones(match).Select(zone => zone.displayName));
        Assert.Equal(8, map.rebelDotsManager.activeDotsAndUnscaledPositions.Single().dot.Scale.X, precision: 4);
    }

    [Fact]
    public void An_arrow_disappears_when_it_is_no_longer_in_the_data()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var zones = AddZones(match);
        foreach (var zone in zones)
        {
            // Each zone gets a strength of 1 and a soldier token, so that its lines start from
            // supportArrow. With a garrison token they start from fortSupportArrow instead, as the
            // next test shows.
            zone.metadata = new() { total_soldier_strength = 1 };
            zone.tokenCluster.UpdateToken(new() { type = TokenType.NatSoldier, health = 1 });
        }
        // Fetched once and read after each update, so the map has to change this same collection
        // and not replace it. Its keys are the supportArrow objects of the target zones.
        var arrows = zones[0].tokenCluster.supportArrow.arrowsByTarget;

        // The two arrays are read in pairs: 0 to 1 and 0 to 2. Each message is the complete set of
        // lines, so the next one removes 0 to 1 by leaving it out.
        match.OtherCalls("MinimapUpdateSupportLines", new[] { 0, 0 }, new[] { 1, 2 });
        Assert.Equal(2, arrows.Count);
        match.OtherCalls("MinimapUpdateSupportLines", new[] { 0 }, new[] { 2 });
        Assert.Equal(zones[2].tokenCluster.supportArrow, arrows.Keys.Single());
        // The removed arrow has lost its entry, but its node is still on the map: one entry, two
        // children. Nodes go later than entries, which is why the last check plays 0.1 s first.
        Assert.Equal(2, match.Match.hud.minimap.arrowParent.Children.Count);

        zones[0].tokenCluster.supportArrow.HideArrows();
        Assert.Empty(match.PlaySeconds(0.1f).Match.hud.minimap.arrowParent.Children);
    }

    [Fact]
    public void A_garrison_whose_soldier_has_left_draws_one_arrow()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var zones = AddZones(match);
        // With a fort and a garrison token, the line must start from fortSupportArrow alone. If
        // supportArrow kept one too, the same support would be drawn twice.
        zones[0].metadata = new() { hasFort = true, total_soldier_strength = 1 };
        zones[0].tokenCluster.UpdateToken(new() { type = TokenType.Garrison, health = 1 });
        zones[1].tokenCluster.UpdateToken(new() { type = TokenType.NatSoldier, health = 1 });

        match.OtherCalls("MinimapUpdateSupportLines", new[] { 0 }, new[] { 1 });

        Assert.Single(zones[0].tokenCluster.fortSupportArrow.arrowsByTarget);
        Assert.Empty(zones[0].tokenCluster.supportArrow.arrowsByTarget);
    }

    [Fact]
    public void A_request_is_shown_in_one_zone_for_half_a_minute_and_an_old_one_does_not_flash()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (zones, window) = (AddZones(match), match.Match.hud.overviewWindow);
        TokenType[] Markers() => [.. zones.Select(zone => zone.tokenCluster.aaToken.type)];

        // The request moves from zone 0 to zone 1, since only the latest may be marked. Repeating
        // it for zone 1 must leave the mark there and not switch it off.
        match
            .OtherCalls("OpponentRequestedFort", 0)
            .OtherCalls("OpponentRequestedFort", 1)
            .OtherCalls("OpponentRequestedFort", 1);
        // The ping on zone 3 is 7 s old when the window opens, so it no longer flashes, while the
        // pending request in zone 1 still does.
        match.OtherCalls("ReceivePingOnOpponentLocalZone", 3).PlaySeconds(7);
        window.Open();
        match.PlaySeconds(0.5f);
        Assert.Equal([TokenType.None, TokenType.Garrison, TokenType.None, TokenType.None], Markers());
        Assert.Equal([zones[1]], zones.Where(zone => zone.IsFlashing));
        // Square places zone 0 to the left of zone 1, and a coop map keeps that order. The versus
        // test below expects the reverse.
        Assert.True(zones[0].polygonCollider.Bounds.Center.X < zones[1].polygonCollider.Bounds.Center.X);

        // 7 + 0.5 + 23 makes 30.5 s since the requests, just over the half minute that a mark
        // lasts.
        match.PlaySeconds(23);
        Assert.All(Markers(), marker => Assert.Equal(TokenType.None, marker));
    }

    [Fact]
    public void An_opponents_map_is_mirrored_and_darkens_where_insurgents_cannot_go()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (zones, map) = (AddZones(match), match.Match.hud.minimap);
        map.overviewWindow.Open();
        match.PlaySeconds(0.5f);
        Assert.True(zones[0].polygonCollider.Bounds.Center.X > zones[1].polygonCollider.Bounds.Center.X);
        // Starts the ability, which makes the map repaint its zones, and returns the indexes of
        // those without the "cannot deploy" material.
        int[] Open(AbilityType ability)
        {
            map.OnMinimapAAButtonStarted(map.aaButtons.First(button => button.abilityType == ability));
            return [.. zones.Where(zone => zone.zoneFill != cannotDeployAAMaterial).Select(zone => zone.zoneIndex)];
        }

        // The camp in zone 0 opens its neighbour, zone 1, but zone 0 itself, which has a fort,
        // stays closed.
        zones[0].metadata = new() { hasCamp = true, hasFort = true };
        Assert.Equal([1], Open(AbilityType.RebelSpawn));
        // range_spawn extends the reach to two steps from the camp: zone 2 opens, while zone 3,
        // three steps away, stays dark despite having the flag.
        zones[2].metadata = zones[3].metadata = new() { range_spawn = true };
        Assert.Equal([1, 2], Open(AbilityType.RebelSpawn));

        zones[0].metadata = new()
        {
            zone_rebel_control = true,
            rebel_rebel = 12,
            hasTunnel = true,
        };
        zones[1].metadata = new()
        {
            zone_rebel_control = true,
            rebel_rebel = 3,
            fight_active = true,
            fight_progress = 0.5f,
        };
        // A move first asks for its source. Zone 0 qualifies with 12 insurgents, zone 1 does not
        // because its 3 are in a fight at 0.5, and zone 3 has a tunnel but no insurgents.
        zones[3].metadata = new() { hasTunnel = true };
        Assert.Equal([0], Open(AbilityType.RebelMove));

        var move = map.aaButtons.First(button => button.abilityType == AbilityType.RebelMove);
        // This drop picks zone 0 as the source, and starting the move again must keep that choice.
        // The open zones are now the source, its neighbour 1 and zone 3, which is linked by the
        // tunnels at both ends.
        map.DropAbility(move, zones[0]);
        Assert.Equal([0, 1, 3], Open(AbilityType.RebelMove));
        // Zone 2 is out of reach, so it sends nothing. The other drops carry at most 5 each and
        // share the 12 insurgents as 5 + 5 + 2, though the metadata still says 12, so the map has
        // to count those already sent. Each message holds source, target, whether a tunnel is
        // used, and the number.
        foreach (int target in new[] { 1, 2, 1, 3 })
            map.DropAbility(move, zones[target]);
        Assert.Equal(
            [
                [0, 1, false, 5],
                [0, 1, false, 5],
                [0, 3, true, 2],
            ],
            match.Sent("ReceiveRebelMoveAbility")
        );

        Assert.Equal([zones[1], zones[3]], zones.Where(zone => zone.isShowingRebelMoveToken));
        match.OtherCalls("ReceiveRebelMoveAllowed", 0);
        Assert.DoesNotContain(zones, zone => zone.isShowingRebelMoveToken);
    }

    [Fact]
    public void A_shared_ability_needs_a_charge_and_a_valid_zone_and_answers_the_request_there()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (zones, map) = (AddZones(match), match.Match.hud.minimap);
        var airstrike = map.aaButtons.First(button => button.abilityType == AbilityType.Airstrike);
        zones[1].metadata = new() { canAirstrike = true };
        match.OtherCalls("OpponentRequestedAirstrike", 1);

        // The first try has no charge and the second aims at a zone without canAirstrike, so only
        // the third may go through. The request is checked before each try because a failed one
        // must not answer it.
        foreach (var (charges, zone) in new[] { (0, 1), (1, 0), (1, 1) })
        {
            Assert.True(zones[1].hasPendingRequest);
            match.Region.airstrikeChargePool = charges;
            map.DropAbility(airstrike, zones[zone]);
        }

        Assert.Equal([(int)GiftCard.Type.Airstrike, 1], match.Sent("ReceiveActiveAbility").Single());
        Assert.Equal((false, 0), (zones[1].hasPendingRequest, match.Region.airstrikeChargePool));
    }

    [Fact]
    public void An_ability_that_is_clicked_instead_of_another_is_carried_over_its_own_marks()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (zones, map) = (AddZones(match), match.Match.hud.minimap);
        (match.Region.coop_airstrike_commander, match.Region.airstrikeChargePool) = (true, 1);
        zones[1].metadata = new() { canAirstrike = true };
        map.overviewWindow.Open();
        match.PlaySeconds(0.5f);

        // Airstrike is clicked while Ping is still being carried, so it has to end that deployment
        // and replace its marks. The cooldown is cleared because a button that is still charging
        // refuses the click.
        foreach (var ability in new[] { AbilityType.Ping, AbilityType.Airstrike })
        {
            var button = map.aaButtons.First(it => it.abilityType == ability);
            button.cooldown = 0;
            match.Game.Host.Click(button.Need<Widget>().ScreenRect.Center);
            match.Game.PlayFrames(2);
        }

        Assert.Equal([AbilityType.Airstrike], map.aaButtons.Where(it => it.isDeploying).Select(it => it.abilityType));
        Assert.Equal([zones[1]], zones.Where(zone => zone.zoneFill != cannotDeployAAMaterial));
    }

    [Fact]
    public void A_rejected_ability_states_the_reason()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (zones, map) = (AddZones(match), match.Match.hud.minimap);
        var camp = map.aaButtons.First(button => button.abilityType == AbilityType.RebelCamp);
        map.overviewWindow.Open();
        match.PlaySeconds(0.5f);
        camp.cooldown = 0.5f;
        match.Game.Host.Click(camp.Need<Widget>().ScreenRect.Center);
        match.Game.PlayFrames(2);
        // The pointer leaves the button for the map, and the reason for the refusal has to stay
        // readable.
        match.Game.Host.MovePointer(map.zoneRaycaster.Node.Need<Widget>().ScreenRect.Center);
        match.Game.PlayFrames(2);
        Assert.Equal(
            (false, "This is not charged yet."),
            (camp.isDeploying, map.overviewWindow.deployment.description.Text)
        );

        map.OnZoneHighlightUpdated(zones[0]);
        // With a charge available, the refusal can only come from the zone, whose metadata was
        // never filled in.
        match.Region.rebelCampChargePool = 1;
        map.DropAbility(camp, zones[0]);
        match.Game.PlayFrames(1);
        Assert.True(MenuPlayer.Sees("No camp can be founded"));

        camp.cooldown = 0;
        camp.BeginDeployment();
        // Aims 9 units inside the map's corner, away from the row of zones, so that the drop has
        // no target.
        match.Game.Host.MovePointer(map.zoneRaycaster.Node.Need<Widget>().ScreenRect.Min + new Vector2(9));
        match.Game.PlayFrames(2);
        camp.Drop();
        match.Game.PlayFrames(2);
        Assert.True(MenuPlayer.Sees("Invalid destination"));
    }

    [Fact]
    public void If_no_insurgents_can_leave_a_zone_the_uplink_says_why()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (zones, map) = (AddZones(match), match.Match.hud.minimap);
        var move = map.aaButtons.First(button => button.abilityType == AbilityType.RebelMove);
        map.overviewWindow.Open();
        // Puts 3 insurgents in zone 0 into a fight with the given progress and returns the opacity
        // of the move button after half a second. At 0.1 they can still leave and the button is
        // fully visible; at 0.5 they cannot and it is dimmed.
        float Opacity(float fightProgress)
        {
            zones[0].metadata = new()
            {
                zone_rebel_control = true,
                rebel_rebel = 3,
                fight_active = true,
                fight_progress = fightProgress,
            };
            match.PlaySeconds(0.5f);
            return move.Need<Widget>().Opacity;
        }
        Assert.Equal(1, Opacity(fightProgress: 0.1f));
        Assert.True(Opacity(fightProgress: 0.5f) < 1);

        map.OnMinimapAAButtonStarted(move);
        map.OnZoneHighlightUpdated(zones[0]);
        match.Game.PlayFrames(1);
        Assert.True(MenuPlayer.Sees("These Insurgents are losing a fight"));

        // Zone 0 is still highlighted, so the text must follow the new metadata within a frame,
        // without another highlight event. rebel_rebel is left out and is therefore zero.
        zones[0].metadata = new() { zone_rebel_control = true };
        match.Game.PlayFrames(1);
        Assert.True(MenuPlayer.Sees("No Insurgents are here now"));
    }

    [Fact]
    public void The_partners_surge_shows_among_the_insurgents_perks_while_it_lasts()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var window = match.Match.hud.overviewWindow;
        window.Open();
        bool IsShown(bool hasSurge)
        {
            // The flag is set on the partner's region, not on the local one. Going from false to
            // true and back shows that the icon also disappears again.
            match.OtherRegion.coop_opponent_insurgent_surge = hasSurge;
            match.PlaySeconds(0.1f);
            return window.minimap.perks.insurgentSurgePerkIcon.Node.IsLive;
        }

        Assert.Equal([false, true, false], new[] { false, true, false }.Select(IsShown));
    }

    [Fact]
    public void The_insurgents_focus_is_on_at_most_one_zone_and_marks_and_terrain_can_be_hidden()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (zones, map) = (AddZones(match), match.Match.hud.minimap);
        // Returns the index of the focused zone, or -1 for none. SingleOrDefault throws if two
        // zones are active, which enforces the limit of one. Choosing zone 2 a second time clears
        // the focus, hence 1, 2, -1.
        int Focus(int zone)
        {
            map.RebelFocusZone(zone);
            return zones.SingleOrDefault(it => it.rebelFocus.Node.Active)?.zoneIndex ?? -1;
        }
        Assert.Equal([1, 2, -1], new[] { 1, 2, 2 }.Select(Focus));

        zones[0].rebelFocus.SetAlpha(0);
        map.ToggleMinimap();
        Assert.Equal((0, false), (zones[0].rebelFocus.Need<Widget>().Opacity, map.background.Visible));
    }

    [Fact]
    public void A_dot_has_the_colour_of_its_side_and_keeps_it_if_the_next_type_is_unknown()
    {
        using var game = TestGame.Boot();
        var dot = new MultiplayerMinimapDot();
        dot.Init(MultiplayerMinimapDot.Type.NatSoldier, new(3, 4));
        // 7 is no known type, so the dot must keep the "nat" state that Init gave it.
        dot.ChangeType((MultiplayerMinimapDot.Type)7);
        Assert.Equal(("nat", new Vector3(3, 4, 0)), (dot.image.currentState, dot.Node.Position));
    }

    /// <summary>
    /// The corners of a square with sides of 200, moved right by 200 for each place. Square(1)
    /// covers x from 200 to 400 and so shares an edge with Square(0).
    /// </summary>
    static Vector2[] Square(int place) =>
        [
            .. new Vector2[] { new(0, 0), new(200, 0), new(200, 200), new(0, 200) }.Select(it =>
                it + new Vector2(200 * place, 0)
            ),
        ];

    /// <summary>
    /// The tests use positions in this array as zone indexes. That works because AddZones adds
    /// zones 0 to 3 in ascending order.
    /// </summary>
    static MultiplayerMinimapZone[] Zones(TestMatch match) =>
        [.. match.Match.hud.minimap.minimapZonesByZoneIndex.Values];

    internal static MultiplayerMinimapZone[] AddZones(TestMatch match)
    {
        for (int index = 0; index < 4; index++)
            match
                .OtherCalls("MinimapAddZone", Vector2.Zero, Square(index), index, $"Zone {index}")
                .OtherCalls("MinimapAddZoneNeighbours", index, new[] { index - 1, index + 1 });
        // Each zone named the ones before and after it as neighbours, so zone 0 also named -1 and
        // zone 3 named 4. The map has to cope with neighbours that do not exist, or do not exist
        // yet.
        return Zones(match);
    }
}
