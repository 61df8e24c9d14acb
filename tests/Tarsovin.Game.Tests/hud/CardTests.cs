/*
 * Plays the map by mouse or finger through MapPlayer and game.Host while cards are raised with
 * eventPopup.Show, and checks which of the two gets the input. The usual order is to bring a
 * soldier onto the map, play turns until it can be moved, call AwaitClearView, and only then make
 * the gesture. A card that is requested during a drag must wait, the drag must still give its
 * order, and an open card must block the map and the speed keys until it is closed. Frames are
 * played after a gesture or a close because cards need time to appear and to go.
 */
namespace Tarsovin.Game.Tests;

/// <summary>Event cards can appear at any time, and must not interfere with the player's use of the map.</summary>
public class CardTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_event_card_waits_until_a_unit_is_dropped_and_then_has_to_be_closed_before_the_next_drag(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch);
        var (map, popup) = (new MapPlayer(game.Driver, byFinger: touch), game.World.gameView.eventPopup);
        game.World.deployment.SpawnTrainee(1, Partisan.International, 1);
        game.PlayTurns(3);
        var soldier = Assert.IsType<IntSoldier>(
            game.World.deployment.TryDeploy(game.World.deployment.trainees[0], game.Home)
        );
        // The soldier is dragged only after it has arrived; the turns before that cover its
        // training and its way to the zone.
        game.PlayTurns(2).PlayUntil(() => soldier.has_arrived);
        map.AwaitClearView();
        // The target is found by asking the zones themselves, so the test does not depend on the
        // layout of the map. First throws if no neighbour admits the soldier.
        var there = game.Home.neighbours.First(it => it.zone.CanSoldierMoveHere(soldier.party, [], game.Home)).zone;

        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        // Show returns false because a unit is being held. Even after 60 frames no bundle is
        // current, so the card is still waiting and has not been opened underneath the drag.
        Assert.False(popup.Show("Meanwhile", "Body", "news", there));
        game.PlayFrames(60);
        Assert.Null(popup.currentBundle);
        map.DragOn(map.OnScreen(there) + Vector2.One);
        map.Drop();
        Assert.Same(there, soldier.zone);
        game.PlayFrames(60);
        Assert.True(popup.IsOpen());

        // This drag happens under the open card. The soldier must stay where it is, and the card
        // answers by pulsing, which is seen as a scale above 1. The same drag works after Close.
        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(game.Home));
        map.Drop();
        Assert.Same(there, soldier.zone);
        Assert.True(popup.popup.Scale.X > 1, "The card does not pulse.");
        popup.Close();
        game.PlayFrames(60);
        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(game.Home));
        map.Drop();
        Assert.Same(game.Home, soldier.zone);
    }

    [Fact]
    public void A_tip_follows_the_language()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        game.PlayTurns(2);
        new MapPlayer(game.Driver).AwaitClearView();
        game.World.gameEvents.Fire(game.World.gameEvents.lookup["inactive_soldier"], game.Home);
        game.PlayFrames(60);
        Assert.True(MenuPlayer.Sees("A Soldier unit is idle."));

        // No frame is played after the switch, so the open card has to renew its title at once.
        // The expected text comes from Locale.Text with the English text as its key, which keeps
        // the German wording out of the test.
        Locale.SwitchLanguage(Locale.DE);
        Assert.Equal(
            Locale.Text("Soldier awaiting orders in {0}", game.Home.simulation.real_zone_name),
            game.World.gameView.eventPopup.title.Text
        );
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_marker_of_a_decision_stays_beside_its_soldier_so_that_the_soldier_can_be_dragged_on(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch);
        var map = new MapPlayer(game.Driver, byFinger: touch);
        var (first, second) = (game.Home.ConnectedZones.First(), game.Home);
        var soldier = game.Place<IntSoldier>(first, IntSoldier.Template);
        game.PlayTurns(4);
        map.AwaitClearView();
        // With the clock stopped, the frames played below cannot advance the game and change the
        // soldier or the decision.
        game.World.gameView.clock.OnPause();
        // If no decision is triggered, the null propagates and IsType fails here, before any drag.
        var marker = Assert.IsType<DecisionToken>(soldier.TriggerWithdrawDecision()?.token);

        // Goes home, back to the neighbour and home again. After each move the marker must be more
        // than 40 pixels away, or the next press on the soldier could hit the marker.
        foreach (var there in new[] { second, first, second })
        {
            game.PlayFrames(10);
            map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(there));
            map.Drop();
            game.PlayFrames(60);
            Assert.Same(there, soldier.zone);
            Assert.True(Vector2.Distance(MapPlayer.OnScreen(soldier), MapPlayer.OnScreen(marker)) > 40);
        }
    }

    [Fact]
    public void Quick_clicks_do_not_close_the_next_card_unread()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var popup = game.World.gameView.eventPopup;
        new MapPlayer(game.Driver).AwaitClearView();
        popup.Show("First", "Body", "news");
        popup.Show("Second", "Body", "news");
        game.PlayFrames(60);
        // The position is looked up once and reused, because the danger lies in the next card
        // having its button at the same place.
        var ok = MapPlayer.CentreOf(MenuPlayer.Find("OK") ?? throw Unset.Link());

        // Six clicks, six frames apart. The first ones close "First", and the rest fall on
        // "Second" while it has only just come up, so they must not count. The single click after
        // a rest of 30 frames does.
        for (int clicks = 0; clicks < 6; clicks++)
        {
            game.Host.Click(ok);
            game.PlayFrames(6);
        }
        game.PlayFrames(30);
        Assert.True(MenuPlayer.Sees("Second"));
        game.Host.Click(ok);
        game.PlayFrames(30);
        Assert.False(popup.IsOpen());
    }

    [Fact]
    public void An_event_card_waits_for_a_soldier_that_was_picked_up_by_a_click()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (map, popup) = (new MapPlayer(game.Driver), game.World.gameView.eventPopup);
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        game.PlayTurns(2);
        map.AwaitClearView();
        var there = game.Home.neighbours.First(it => it.zone.CanSoldierMoveHere(soldier.party, [], game.Home)).zone;

        // A click without a drag picks the soldier up, and the second click sets it down. The card
        // must treat the time between them like a held drag, although no button is down.
        game.Host.Click(MapPlayer.OnScreen(soldier));
        popup.Show("Meanwhile", "Body", "news");
        game.PlayFrames(60);
        game.Host.Glide(map.OnScreen(there));
        game.Host.Click(map.OnScreen(there));
        Assert.Same(there, soldier.zone);
        game.PlayFrames(60);
        Assert.True(popup.IsOpen());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_drag_that_takes_only_one_frame_is_completed(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch);
        var map = new MapPlayer(game.Driver, byFinger: touch);
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        game.World.tokenAttachments.AddPerkAttachment(TechVariables.AttachmentType.Tank, whileInGame: true);
        game.PlayTurns(4);
        map.AwaitClearView();
        var there = game.Home.neighbours.First(it => it.zone.CanSoldierMoveHere(soldier.party, [], game.Home)).zone;

        // The first flick puts the tank on the soldier, the second moves the soldier, so both
        // kinds of drag are covered.
        Flick(MapPlayer.CentreOf(game.World.tokenAttachments.current.Node), MapPlayer.OnScreen(soldier));
        Flick(MapPlayer.OnScreen(soldier), map.OnScreen(there));

        Assert.Equal(TechVariables.AttachmentType.Tank, soldier.attachment);
        Assert.Same(there, soldier.zone);

        // No PlayFrames call separates press and release, and the way is covered in a single step.
        // Code that waits for an intermediate position would miss the gesture.
        void Flick(Vector2 from, Vector2 to)
        {
            if (touch)
            {
                game.Host.Touch(from).Glide(to, steps: 1).Lift();
                return;
            }
            game.Host.MovePointer(from);
            game.Host.Press();
            game.Host.MovePointer(to);
            game.Host.Release();
        }
    }

    [Theory]
    [InlineData("right click")]
    [InlineData("wheel")]
    [InlineData("second finger")]
    public void A_second_gesture_does_not_cancel_the_order_of_a_drag(string gesture)
    {
        bool touch = gesture == "second finger";
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch);
        var (map, popup) = (new MapPlayer(game.Driver, byFinger: touch), game.World.gameView.eventPopup);
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        game.PlayTurns(4);
        map.AwaitClearView();
        var there = game.Home.neighbours.First(it => it.zone.CanSoldierMoveHere(soldier.party, [], game.Home)).zone;

        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        popup.Show("Meanwhile", "Body", "news");
        // The first drag is still held during each of these gestures. The right button is posted
        // straight to Input, and the extra finger needs an id of its own so that it is not taken
        // for the one that drags.
        switch (gesture)
        {
            case "right click":
                Input.Post(new InputEvent.ButtonChanged(MouseButton.Right, true));
                game.PlayFrames(5);
                Input.Post(new InputEvent.ButtonChanged(MouseButton.Right, false));
                break;
            case "wheel":
                game.Host.Scroll(2);
                break;
            default:
                game.Host.Touch(Display.Size / 2, id: 1).Lift();
                break;
        }
        game.PlayFrames(60);
        Assert.Null(popup.currentBundle);
        map.DragOn(map.OnScreen(there));
        map.Drop();

        Assert.Same(there, soldier.zone);
    }

    [Fact]
    public void A_pause_that_the_player_chose_under_an_event_card_continues_after_it()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        game.DismissPopups();
        game.World.gameView.eventPopup.Show("Meanwhile", "Body", "news");
        game.PlayFrames(60);

        game.World.gameView.clock.OnPause();
        game.PlayFrames(2);
        Assert.True(MenuPlayer.Sees("The clock stays stopped"));
        game.Host.Tap(Key.Return);
        // The turn is read after the card was closed with Return. If closing it resumed the clock,
        // the 200 frames would move the turn on.
        int turn = game.Turn;
        game.PlayFrames(200);

        Assert.False(game.World.gameView.eventPopup.IsOpen());
        Assert.Equal(turn, game.Turn);
    }

    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Alpha3)]
    public void An_event_card_leaves_its_zone_uncovered_and_no_speed_key_works_until_it_is_closed(Key key)
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        game.DismissPopups();
        var popup = game.World.gameView.eventPopup;
        var map = new MapPlayer(game.Driver);
        popup.Show(
            "Meanwhile",
            "Body",
            "news",
            game.World.zones.First(zone => IsJustAboveTheMiddle(map.OnScreen(zone)))
        );
        game.PlayFrames(60);
        Assert.True(popup.popup.Position.Y < 0);

        // The same key is tapped twice. Under the card the speed must remain Play; after the card
        // is closed, both Space and Alpha3 must change it.
        game.Host.Tap(key);
        Assert.True(game.World.simulator.IsSpeed(Simulator.GameSpeed.Play));
        game.Host.Tap(Key.Return);
        game.PlayFrames(60);
        game.Host.Tap(key);
        Assert.False(game.World.simulator.IsSpeed(Simulator.GameSpeed.Play));

        // Y grows upwards: on a screen 1000 high this accepts 500 to 700. A zone there would lie
        // under a centred card, so the card has to move below the middle, to a negative Y.
        static bool IsJustAboveTheMiddle(Vector2 pixel) => pixel.Y / Display.Height is > 0.5f and < 0.7f;
    }
}
