/*
 * Exercises the cards with which a player sends sabotage, units, money or support to the other
 * region. The region's counters decide how many cards there are, the tray of the uplink window
 * turns them into deployables, and sending one makes a remote call that Sent reveals. Returned
 * cards come back through remote calls or ReturnGiftCard. The card tables in GiftCard are static,
 * so a game or match has to exist before a test reads them.
 */
using static com.vantorstudios.foundation.TechVariables;
using Building = vantor.game.GenericBuildingToken.Type;
using Kind = vantor.game.GiftCard.Type;

namespace Tarsovin.Match.Tests;

/// <summary>The cards of the uplink window, and gifts that it does not offer.</summary>
public class CardTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    [Fact]
    public void Each_sabotage_card_has_an_explanation_and_works_once_and_is_returned_if_it_cannot_be_used()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (region, window) = (match.Region, match.Match.hud.overviewWindow);
        var tray = window.deployment;
        // One card of each kind, granted before the window opens. After one use the tray must be
        // empty, so a second use would show in the counts.
        region.versus_takeover_card_max = region.versus_cave_card_max = region.versus_ambush_card_max = 1;
        region.versus_mine_card_max = region.versus_tunnel_card_max = 1;
        window.Open();
        match.PlaySeconds(0.5f);
        (Kind kind, string explained, string call)[] cards =
        [
            (Kind.DestroyFort, "Destroy a Garrison", "ReceiveDestroyFortInZone"),
            (Kind.BuildCave, "Create a Cave", "ReceiveCaveInZone"),
            (Kind.Ambush, "Deploy additional", "ReceiveRebelInZone"),
            (Kind.Minefield, "Create a Minefield", "ReceiveRBuildingInZone"),
            (Kind.Tunnel, "Create a Tunnel", "ReceiveRBuildingInZone"),
        ];

        foreach (var (kind, explained, call) in cards)
        {
            // The explanation depends on the pointer, so it is moved onto the card and a moment is
            // played before the text is read.
            match.Game.Host.MovePointer(MapPlayer.CentreOf(tray.deployables[kind].Single().canvas));
            match.PlaySeconds(0.1f);
            Assert.StartsWith(explained, tray.description.Text);
            match.Game.Host.MovePointer(Vector2.Zero);
            tray.SendResource(kind, 2);
            // These are for gifts, and have no effect on a sabotage card.
            GiftCard.versusCards[kind].Activate(null);
            GiftCard.versusCards[kind].ReturnGiftCard(null, 1);
            // Minefield and tunnel use the same remote call. Single still holds for both because
            // the first was already taken out in its own round. The first value is the zone, here
            // 2.
            Assert.Equal(2, match.Sent(call).Single()[0]);
        }
        Assert.Equal([0, 0, 0, 0, 0], cards.Select(card => tray.HowManyAvailable(card.kind)));

        // A cave has its own return call, while minefield and tunnel are told apart by the
        // building type. The three counts go back to 1, and the garrison and ambush cards stay at
        // 0.
        match.OtherCalls("ReceiveReturnedCave").OtherCalls("ReceiveReturnedBuilding", (int)Building.MineField);
        match.OtherCalls("ReceiveReturnedBuilding", (int)Building.Tunnel);
        Assert.Equal([0, 1, 0, 1, 1], cards.Select(card => tray.HowManyAvailable(card.kind)));
    }

    [Fact]
    public void The_last_card_of_its_kind_is_removed_even_if_the_player_is_dragging_it()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (region, window) = (match.Region, match.Match.hud.overviewWindow);
        region.versus_cave_card_max = 2;
        window.Open();
        match.PlaySeconds(0.5f);
        // Takes the last of the two cards, because that is the one the tray gives up when the
        // number falls to 1.
        var card = window.deployment.deployables[Kind.BuildCave][^1];
        match.Game.Host.MovePointer(MapPlayer.CentreOf(card.canvas));
        // The button is pressed and not released, so the card is in the player's hand when the
        // tray is refreshed.
        match.Game.Host.Press();

        region.versus_cave_card_max = 1;
        window.deployment.Refresh();
        // The hand must be empty as well. A reference to the removed card would let the player
        // drop a card that no longer exists.
        Assert.Null(window.deployment.activeDeployable);
        Assert.NotSame(card, Assert.Single(window.deployment.deployables[Kind.BuildCave]));
    }

    [Fact]
    public void A_zone_says_that_it_does_not_take_the_card_in_the_players_hand()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (zones, window) = (MinimapTests.AddZones(match), match.Match.hud.overviewWindow);
        match.Region.versus_cave_card_max = 1;
        window.Open();
        match.PlaySeconds(0.5f);
        var card = window.deployment.deployables[Kind.BuildCave][0];

        // The drag ends over the zone without a drop, which is why the card is still the active
        // one below.
        match.Game.Host.Drag(MapPlayer.CentreOf(card.canvas), zones[1].polygonCollider.Bounds.Center.XY());
        match.PlaySeconds(0.1f);

        Assert.Same(card, window.deployment.activeDeployable);
        // The token under the pointer takes the faded look of its card, in addition to the text
        // about the destination.
        Assert.Equal(card.fadeLevel, card.token?.Need<Widget>().Opacity);
        Assert.True(MenuPlayer.Sees("Invalid destination"));
    }

    [Fact]
    public void The_card_of_a_unit_shows_its_side_and_whether_it_is_a_tank()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        // The object itself is not needed. Creating it prepares the static coopCards that are read
        // below.
        _ = new GiftCard(game.World);
        Assert.Equal(
            ["Send a Coalition Soldier", "Send a Coalition Tank", "Send a National Soldier", "Send a National Tank"],
            new[] { Kind.IntUrban, Kind.IntTank, Kind.NatRural, Kind.NatTank }.Select(kind =>
                GiftCard.coopCards[kind].description
            )
        );
    }

    [Fact]
    public void Unit_cards_have_the_order_of_the_catalogue_and_show_which_units_are_available()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var tray = match.Match.hud.overviewWindow.deployment;
        // The two sides enter the tray at different refreshes, so the cards do not all come from
        // one pass.
        match.Region.total_nat_soldiers = 1;
        tray.Refresh();
        match.Region.total_int_soldiers = 1;
        match.Match.giftCardEffects.GiftSoldier(Partisan.International, AttachmentType.None, 0);
        match.PlayTurns(2);
        (match.Region.total_int_soldiers, match.Region.total_nat_soldiers) = (1, 1);
        tray.Refresh();

        // Reads the cards in the order in which they are displayed, so the check covers position
        // as well as state: the ready one comes before the two deployed ones.
        Assert.Equal(
            ["Ready", "Deployed", "Deployed"],
            tray.deployableZone.Children.Take(3).Select(card => card.Need<MinimapDeployable>().state.Text)
        );
    }

    [Fact]
    public void Money_can_be_sent_without_scrolling_past_the_units()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var window = match.Match.hud.overviewWindow;
        (match.Region.total_int_soldiers, match.Region.total_nat_soldiers) = (3, 2);
        window.Open();
        match.PlaySeconds(0.5f);

        // The row has 3 + 2 units and the money card, 6 in all. The hit test just inside the
        // card's corner shows that it is on screen and uncovered without scrolling.
        var money = window.deployment.deployables[Kind.Money][0].canvas;
        Assert.Equal(6, money.Parent?.Children.Count);
        Assert.True(Interface.Hit(money.ScreenRect.Min + Vector2.One)?.IsInside(money));
    }

    /// <summary>
    /// Such a gift is a switch and not a stock: Activate turns the ability on, giving it away and
    /// taking it back ends with it off, and the number on offer is 0 at both points.
    /// </summary>
    [Fact]
    public void A_support_gift_works_while_it_is_held_and_is_never_offered()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var region = match.Region;
        (Kind kind, string name, Func<bool> works)[] gifts =
        [
            (Kind.Airstrike, "Airstrike", () => region.has_airstrike),
            (Kind.Drone, "Drone", () => region.drone_passive),
            (Kind.Fort, "Garrison", () => region.fort_passive),
        ];

        foreach (var (kind, name, works) in gifts)
        {
            var card = GiftCard.coopCards[kind];
            Assert.Contains(name, card.name);
            Assert.Contains("Authorise", card.description);
            Assert.True(card.CanZoneSend(new() { zone_gov_control = true }));
            card.Activate(null);
            Assert.Equal((0, true), (card.HowManyAvailable(), works()));

            card.Send();
            card.ReturnGiftCard(null, 1);
            Assert.Equal((0, false), (card.HowManyAvailable(), works()));
            // The calls above lead to two messages of this kind. Their second value is false in
            // the first and true in the second.
            Assert.Equal([false, true], match.Sent($"Receive{kind}").Select(values => values[1]));
        }
    }
}
