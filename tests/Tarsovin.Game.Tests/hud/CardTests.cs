namespace Tarsovin.Game.Tests;

/// <summary>Event cards can appear at any time, and must not interfere with the player's use of the map.</summary>
public class CardTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_event_card_waits_until_a_unit_is_dropped_and_steps_aside_for_the_next_drag(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch);
        var (map, popup) = (new MapPlayer(game.Driver, byFinger: touch), game.World.gameView.eventPopup);
        game.World.deployment.SpawnTrainee(1, Partisan.International, 1);
        game.PlayTurns(3);
        var soldier = Assert.IsType<IntSoldier>(
            game.World.deployment.TryDeploy(game.World.deployment.trainees[0], game.Home)
        );
        game.PlayTurns(2).PlayUntil(() => soldier.has_arrived);
        map.AwaitClearView();
        // The card appears in the middle of the screen, and must not cover the soldier.
        var there = game
            .Home.neighbours.Select(it => it.zone)
            .Where(zone => zone.CanSoldierMoveHere(soldier.party, [], game.Home))
            .MaxBy(zone => Vector2.Distance(map.OnScreen(zone), Display.Size / 2))!;

        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        Assert.False(popup.Show("Meanwhile", "Body", "news", there));
        game.PlayFrames(60);
        Assert.Null(popup.currentBundle);
        map.DragOn(map.OnScreen(there) + Vector2.One);
        map.Drop();
        Assert.Same(there, soldier.zone);
        game.PlayFrames(60);
        Assert.True(popup.IsOpen());

        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(game.Home));
        map.Drop();
        Assert.Same(game.Home, soldier.zone);
        game.PlayFrames(60);
        Assert.True(MenuPlayer.Sees("Meanwhile"));
    }

    // The drag begins this number of frames after the card is requested, or after the one before it is closed.
    [Theory]
    [InlineData(false, false, 2)]
    [InlineData(false, false, 20)]
    [InlineData(false, true, 2)]
    [InlineData(false, true, 17)]
    [InlineData(false, true, 40)]
    [InlineData(true, false, 20)]
    [InlineData(true, true, 2)]
    [InlineData(true, true, 17)]
    [InlineData(true, true, 40)]
    public void An_order_that_began_before_an_event_card_was_visible_is_completed(
        bool touch,
        bool followsAnother,
        int framesLater
    )
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch);
        var (map, popup) = (new MapPlayer(game.Driver, byFinger: touch), game.World.gameView.eventPopup);
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        game.PlayTurns(4);
        map.AwaitClearView();
        game.World.gameView.clock.OnPause();
        var there = game.Home.neighbours.First(it => it.zone.CanSoldierMoveHere(soldier.party, [], game.Home)).zone;
        game.World.gameCamera.Animate(new GameCamera.Waypoint((soldier.position + there.position) / 2, 0.5f));
        game.PlayFrames(120);

        if (followsAnother)
            popup.Show("Meanwhile", "Body", "news");
        popup.Show("Later", "Body", "news");
        if (followsAnother)
        {
            game.PlayFrames(60);
            popup.Close();
        }
        game.PlayFrames(framesLater);
        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        game.PlayFrames(60);
        Assert.True(popup.currentBundle == null || popup.popup.Opacity == 0);
        map.Drop();

        Assert.Same(there, soldier.zone);
        game.PlayFrames(60);
        Assert.True(MenuPlayer.Sees("Later"));
    }

    [Fact]
    public void A_tip_follows_the_language_and_allows_the_drag_that_it_asks_for_which_closes_it()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (map, popup) = (new MapPlayer(game.Driver), game.World.gameView.eventPopup);
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        game.PlayTurns(2);
        map.AwaitClearView();
        game.World.gameEvents.Fire(game.World.gameEvents.lookup["inactive_soldier"], game.Home);
        game.PlayFrames(60);
        Assert.True(MenuPlayer.Sees("A Soldier unit is idle."));

        Locale.SwitchLanguage(Locale.DE);
        Assert.Equal(
            Locale.Text("Soldier awaiting orders in {0}", game.Home.simulation.real_zone_name),
            popup.title.Text
        );
        var there = game.Home.neighbours.First(it => it.zone.CanSoldierMoveHere(soldier.party, [], game.Home)).zone;
        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        map.Drop();
        Assert.Same(there, soldier.zone);
        game.PlayFrames(60);
        Assert.False(popup.IsOpen());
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
        game.World.gameView.clock.OnPause();
        var marker = Assert.IsType<DecisionToken>(soldier.TriggerWithdrawDecision()?.token);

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
        var ok = MapPlayer.CentreOf(MenuPlayer.Find("OK") ?? throw Unset.Link());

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
    public void An_event_card_waits_for_a_soldier_that_was_picked_up_and_for_a_tank_that_is_pressed()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (map, popup) = (new MapPlayer(game.Driver), game.World.gameView.eventPopup);
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        game.World.tokenAttachments.AddPerkAttachment(TechVariables.AttachmentType.Tank, whileInGame: true);
        game.PlayTurns(2);
        map.AwaitClearView();
        var there = game.Home.neighbours.First(it => it.zone.CanSoldierMoveHere(soldier.party, [], game.Home)).zone;

        game.Host.Click(MapPlayer.OnScreen(soldier));
        popup.Show("Meanwhile", "Body", "news");
        game.PlayFrames(60);
        game.Host.Glide(map.OnScreen(there));
        game.Host.Click(map.OnScreen(there));
        Assert.Same(there, soldier.zone);
        game.PlayFrames(60);
        Assert.True(popup.IsOpen());
        popup.Close();
        game.PlayUntil(() => soldier.has_arrived, seconds: 60);
        map.AwaitClearView();

        game.Host.MovePointer(MapPlayer.CentreOf(game.World.tokenAttachments.current.Node));
        game.Host.Press();
        popup.Show("Meanwhile", "Body", "news");
        game.PlayFrames(60);
        game.Host.Glide(MapPlayer.OnScreen(soldier));
        game.Host.Release();
        Assert.Equal(TechVariables.AttachmentType.Tank, soldier.attachment);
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

        Flick(MapPlayer.CentreOf(game.World.tokenAttachments.current.Node), MapPlayer.OnScreen(soldier));
        Flick(MapPlayer.OnScreen(soldier), map.OnScreen(there));

        Assert.Equal(TechVariables.AttachmentType.Tank, soldier.attachment);
        Assert.Same(there, soldier.zone);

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
        int turn = game.Turn;
        game.PlayFrames(200);

        Assert.False(game.World.gameView.eventPopup.IsOpen());
        Assert.Equal(turn, game.Turn);
    }

    [Fact]
    public void A_pause_key_that_is_pressed_just_as_an_event_card_appears_counts()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        game.DismissPopups();
        game.World.gameView.eventPopup.Show("Meanwhile", "Body", "news");
        game.PlayFrames(5);

        game.Host.Tap(Key.Space);
        game.PlayFrames(60);
        game.Host.Tap(Key.Return);
        int turn = game.Turn;
        game.PlayFrames(200);

        Assert.False(game.World.gameView.eventPopup.IsOpen());
        Assert.Equal(turn, game.Turn);
    }

    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Alpha3)]
    public void A_speed_key_under_an_event_card_says_what_to_do_first_and_does_not_move_the_card(Key key)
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
        var place = popup.popup.Position;

        game.Host.Tap(key);
        game.PlayFrames(300);

        var line = game.World.gameView.infoLine;
        Assert.True(line.Opacity == 1 && MenuPlayer.Sees("Close this message first."));
        Assert.True(place.Y < 0 && place == popup.popup.Position);
        Assert.True(game.World.simulator.IsSpeed(Simulator.GameSpeed.Play));
        game.Host.Tap(Key.Return);
        game.PlayFrames(60);
        Assert.Equal(0, line.Opacity);

        static bool IsJustAboveTheMiddle(Vector2 pixel) => pixel.Y / Display.Height is > 0.5f and < 0.7f;
    }
}
