/*
 * Plays real pointer and key input against a running game to check how units are ordered around
 * the map. A typical test places a trainee or soldier, calls Settle so that nothing covers the
 * map, turns world positions into screen points with OnScreen, then drags or clicks and reads the
 * zone of the unit. Drag does a whole gesture, while Press, Glide and Release or StartDrag and
 * Drop split it, so that something can be checked or changed while the button is held. Screen
 * points hold only for the current camera, so they are computed after it has come to rest, except
 * where its flight is the subject.
 */
using static Tarsovin.Playing.MapPlayer;

namespace Tarsovin.Game.Tests;

public sealed class OrderByMouseTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no game is shared between
    /// them, and Dispose ends it afterwards. The fixed seed keeps the starting situation the same.
    /// </summary>
    readonly TestGame game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(3);

    WorldController World => game.World;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Partisan.International)]
    [InlineData(Partisan.Expert)]
    public void A_unit_is_dragged_from_its_chip_then_dragged_on_then_sent_back_by_two_clicks(Partisan party)
    {
        var (first, second) = (game.Home.ConnectedZones.First().WithFullIntel(), game.Home);
        World.deployment.SpawnTrainee(1, party, 1);
        Settle();

        game.Host.Drag(CentreOf(World.deployment.trainees[0].chip.Node), OnScreen(first));
        // The drop turns the trainee into a token on the map, so it must appear here and vanish
        // from the list of trainees.
        var unit = Assert.Single(World.tokens.GetTokens<TravelToken>());
        Assert.Equal(first, unit.zone);
        Assert.Empty(World.deployment.trainees);
        Settle();

        game.Host.Drag(CentreOf(unit.GetInteractiveObject()), OnScreen(second));
        // The zone changes at the moment of the drop, while has_arrived stays false until the walk
        // is over. Code that reads the zone of a unit therefore sees its destination.
        Assert.Equal((second, false), (unit.zone, unit.has_arrived));
        game.PlayUntil(() => unit.has_arrived, seconds: 60);
        Settle();

        // Adds a newer structure at the position of the unit, which is on the headquarters.
        World.tokens.SpawnToken(second, unit.position, Fort.Template, optimalPosition: false);
        Settle();
        // The fort lies at the same position and is newer, yet this click must pick the unit. The
        // second click, on the other zone, then gives the order.
        game.Host.Click(CentreOf(unit.GetInteractiveObject()));
        game.Host.Glide(OnScreen(first));
        game.Host.Click(OnScreen(first));
        Assert.Equal(first, unit.zone);
        game.PlayUntil(() => unit.has_arrived, seconds: 60);
    }

    [Fact]
    public void A_selected_zone_stays_marked_while_a_unit_is_dragged_onto_it()
    {
        var (map, zone) = (new MapPlayer(game.Driver), game.Home.ConnectedZones.First().WithFullIntel());
        World.deployment.SpawnTrainee(1, Partisan.International, 1);
        Settle();
        map.Select(zone);

        // In a single step, so that the pointer enters no other zone on the way.
        game.Host.MovePointer(CentreOf(World.deployment.trainees[0].chip.Node));
        game.Host.Press();
        game.Host.MovePointer(OnScreen(zone));
        game.PlayFrames(2);

        // Read while the button is still down: the drag must neither deselect the zone nor remove
        // its mark.
        Assert.Equal((zone, true), (World.selected, zone.isSelected));
        map.Drop();
        Assert.Equal(zone, Assert.Single(World.tokens.GetTokens<TravelToken>()).zone);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_unit_can_be_dropped_where_a_caption_of_the_drag_covers_the_zone(bool isConsole)
    {
        var (map, view, zone) = (
            new MapPlayer(game.Driver),
            World.gameView,
            game.Home.ConnectedZones.First().WithFullIntel()
        );
        var caption = isConsole ? view.bottomBar.centerConsole : view.infoLine;
        World.deployment.SpawnTrainee(1, Partisan.International, 1);
        Settle();
        view.clock.OnPause();
        Look(zone.position);
        // Measures how many pixels one world unit takes at this zoom by projecting two points that
        // lie one unit apart. The camera must already rest at its final zoom, or the scale would
        // be wrong.
        float pixels = OnScreen(zone.position + Vector2.UnitY).Y - OnScreen(zone).Y;
        var spot = caption.ScreenRect.Center;
        // Moves the camera so that the zone slides behind the caption. With the zone at height
        // 500, the caption at 100 and 4 pixels per unit, the camera moves by (500 - 100) / 4 = 100
        // units. Only the height is corrected, so sideways the spot must already lie within the
        // zone.
        Look(zone.position + Vector2.UnitY * (OnScreen(zone).Y - spot.Y) / pixels);

        map.StartDrag(CentreOf(World.deployment.trainees[0].chip.Node), spot);
        game.PlayFrames(60);
        // Guards the premise: unless the caption is fully visible and under the pointer, the drop
        // below would prove nothing.
        Assert.True(caption.Opacity == 1 && caption.ScreenRect.Contains(spot));
        map.DragOn(spot + Vector2.One);
        map.Drop();

        Assert.Equal(zone, Assert.Single(World.tokens.GetTokens<TravelToken>()).zone);

        void Look(Vector2 at)
        {
            // Plays 120 frames after starting the flight, because OnScreen would give points of a
            // moving camera if it were called at once.
            World.gameCamera.Animate(new GameCamera.Waypoint(at, zoom: 0.3f, speed: 4));
            game.PlayFrames(120);
        }
    }

    [Theory]
    [InlineData(Key.Q)]
    [InlineData(Key.E)]
    [InlineData(Key.F)]
    public void A_key_that_is_pressed_in_the_same_frame_as_a_drop_still_opens_its_window(Key key)
    {
        var there = game.Home.ConnectedZones.First().WithFullIntel();
        World.deployment.SpawnTrainee(1, Partisan.International, 1);
        Settle();

        new MapPlayer(game.Driver).StartDrag(CentreOf(World.deployment.trainees[0].chip.Node), OnScreen(there));
        // Sends the release and the key stroke as one batch, with no frame between them. The drop
        // must not swallow the key, and the key must not cancel the drop, so both results are
        // checked.
        game.Host.Send(
            new InputEvent.ButtonChanged(MouseButton.Left, IsDown: false),
            new InputEvent.KeyChanged(key, IsDown: true),
            new InputEvent.KeyChanged(key, IsDown: false)
        );
        game.PlayFrames(60);

        Assert.Equal(there, Assert.Single(World.tokens.GetTokens<TravelToken>()).zone);
        Assert.True(World.gameView.HasOpenWindows());
    }

    [Fact]
    public void Dropping_a_unit_on_an_occupied_zone_changes_nothing_and_resumes_the_game()
    {
        var (free, taken) = (game.Home.ConnectedZones.First(), game.Home);
        var soldier = game.Place<IntSoldier>(free, IntSoldier.Template);
        game.Place<NatSoldier>(taken, NatSoldier.Template);
        World.deployment.SpawnTrainee(1, Partisan.International, 1);
        Settle();

        var (chip, badge, nowhere) = (
            World.deployment.trainees[0].chip.Node,
            soldier.GetInteractiveObject(),
            OnScreen(new Vector2(0, 2000))
        );
        // The same target gives different lines. On the occupied zone the chip of a trainee puts
        // "Invalid destination" before the reason, while the badge of a soldier shows the reason
        // alone. Away from any zone, the chip offers to cancel the deployment and the badge only
        // reports an invalid destination.
        DragAndRead(chip, OnScreen(taken), "Invalid destination\n" + taken.DescribeRefusal(soldier.party, []));
        DragAndRead(badge, OnScreen(taken), taken.DescribeRefusal(soldier.party, []));
        DragAndRead(chip, nowhere, "Cancel deployment");
        DragAndRead(badge, nowhere, "Invalid destination");

        // Two of the four drags end on the occupied zone, one from the chip and one from the
        // badge, but the counter is expected to be 1.
        Assert.Equal(1, World.counters["one_soldier_per_zone"]);
        Assert.Single(World.deployment.trainees);
        Assert.Equal((free, true), (soldier.zone, soldier.has_arrived));
        // No assertion follows. That a turn can pass after the four drops is itself the check that
        // the game goes on.
        game.PlayTurns(1);

        void DragAndRead(Node unit, Vector2 target, string line)
        {
            var map = new MapPlayer(game.Driver);
            map.StartDrag(CentreOf(unit), target);
            game.PlayFrames(2);
            // The line must be read before the drop, since it has to be out of the queue right
            // after it.
            Assert.Equal(line, World.gameView.infoBox.notification.Text);
            map.Drop();
            Assert.DoesNotContain(World.gameView.infoBox.queue, shown => shown.text == line);
        }
    }

    [Fact]
    public void Dragging_what_is_not_ready_says_so()
    {
        // The last argument is 100 here and 1 in the other tests, so the three turns of Settle are
        // not enough to finish the training.
        World.deployment.SpawnTrainee(1, Partisan.National, 100);
        Settle();

        game.Host.Drag(CentreOf(World.deployment.trainees[0].chip.Node), OnScreen(game.Home));

        Assert.True(MenuPlayer.Sees("National Soldiers - Still in training"));
        game.PlayFrames(120);
        Assert.Empty(World.gameView.infoBox.queue);
    }

    [Fact]
    public void A_unit_that_dies_while_being_dragged_is_not_added_to_a_zone_when_dropped()
    {
        var (from, to) = (game.Home.ConnectedZones.First(), game.Home);
        var soldier = game.Place<IntSoldier>(from, IntSoldier.Template);
        Settle();

        // Uses the separate steps of a drag, because the soldier has to die after the pointer has
        // reached the target and before the button is released.
        game.Host.MovePointer(CentreOf(soldier.GetInteractiveObject()));
        game.Host.Press();
        game.Host.Glide(OnScreen(to));
        game.PlayFrames(1);
        soldier.Destroy();
        game.Host.Release();
        game.PlayFrames(2);

        Assert.False(to.tokens.HasToken<Soldier>());
        // The count in the simulation is kept apart from the tokens, so a dead soldier could be
        // added to one and not to the other.
        Assert.Equal(0, to.simulation.num_int_soldiers);
        // The drag must also give back this global state, although the unit that it began with no
        // longer exists.
        Assert.True(GlobalState.IsActiveAbility.Available());
    }

    [Fact]
    public void At_close_range_the_model_of_a_soldier_can_be_dragged_and_a_hidden_base_keeps_its_marker()
    {
        var (from, to) = (game.Home.ConnectedZones.First(), game.Home);
        var soldier = game.Place<IntSoldier>(from, IntSoldier.Template);
        var camp = game.Place<RebelBase>(World.zones.OrderBy(World.StepsToHeadquarters).Last(), RebelBase.Template);
        // Aims midway between the two zones at a zoom where models replace badges, so that both
        // the soldier and his target can be reached. The assertion after Settle confirms that the
        // models do show.
        World.gameCamera.Animate(new GameCamera.Waypoint((soldier.position + to.position) / 2, 0.2f));
        Settle();
        Assert.True(World.tokens.ShouldTokenModelShow());
        Assert.True(camp.undiscovered.Node.IsLive);

        game.Host.MovePointer(OnScreen(soldier.position));
        // Checks every frame and not only the last, since a badge that flickers under the resting
        // pointer would otherwise go unnoticed.
        for (int frame = 0; frame < 30; frame++)
        {
            game.PlayFrames(1);
            Assert.True(soldier.GetInteractiveObject().IsLive, "The hovered model's badge went away.");
        }
        // Starts wherever the pointer rests, which is on the model and not on the badge.
        game.Host.Drag(Input.Pointer, OnScreen(to));

        Assert.Equal(to, soldier.zone);
        game.PlayUntil(() => soldier.has_arrived, seconds: 60);
    }

    [Fact]
    public void A_click_on_the_model_of_a_soldier_while_the_camera_flies_leaves_him_in_his_zone()
    {
        var soldier = game.Place<IntSoldier>(game.Home.ConnectedZones.First(), IntSoldier.Template);
        World.gameCamera.Animate(new GameCamera.Waypoint(soldier.position, 0.2f));
        Settle();
        var (place, camera) = (soldier.position, World.gameCamera);
        camera.Animate(new GameCamera.Waypoint(game.Home.position, zoom: 0.1f, speed: 2));
        game.PlayFrames(4);
        // Takes two projections one frame apart to find the speed on the screen, then adds two
        // such steps to the newer one. With 400 and then 405, the pointer goes to 405 + 2 * 5 =
        // 415.
        var before = OnScreen(soldier.position);
        game.PlayFrames(1);

        // The model moves on for two more frames until it is pressed.
        var at = OnScreen(soldier.position) + 2 * (OnScreen(soldier.position) - before);
        game.Host.MovePointer(at);
        game.Host.Press();
        // Makes sure that the press hit the soldier during the flight. If it had missed him, the
        // checks below would pass without testing anything.
        Assert.True(camera.isAnimating && soldier.isMoving);
        game.PlayFrames(20);
        // The pointer moves by a single pixel while the camera moves the map beneath it. This must
        // still count as a click, so the soldier has to end within 5 units of his place.
        game.Host.MovePointer(at + Vector2.UnitX);
        game.Host.Release();

        Assert.True(Vector2.Distance(place, soldier.position) < 5);
        game.PlayFrames(60);
        Assert.Equal(0.1f, camera.GetZoom(), 0.01f);
    }

    [Fact]
    public void The_tooltip_of_a_soldier_follows_its_state_while_the_pointer_rests_on_it()
    {
        var soldier = game.Place<IntSoldier>(game.Home.ConnectedZones.First(), IntSoldier.Template);
        Settle();
        game.Host.Drag(CentreOf(soldier.GetInteractiveObject()), OnScreen(game.Home));
        game.PlayFrames(5);
        // Keeps the same tooltip for both checks, so the text has to change in place, without a
        // new hover.
        var tooltip = soldier.tokenHandle?.tooltip;
        Assert.Contains("Moving to", tooltip?.tooltip_Text);

        game.PlayUntil(() => soldier.has_arrived, seconds: 60);
        game.PlayFrames(2);

        Assert.DoesNotContain("Moving to", tooltip?.tooltip_Text);
    }

    [Fact]
    public void The_tooltip_of_a_soldier_at_the_bottom_of_the_map_stays_above_the_bar_of_the_zone()
    {
        var place = Assert.IsAssignableFrom<ZoneController>(World.zones.MinBy(zone => zone.position.Y));
        var soldier = game.Place<IntSoldier>(place, IntSoldier.Template);
        Settle();
        // Selecting the zone brings up its bar at the bottom, which the tooltip could otherwise
        // overlap. Screen heights grow upwards, so the lower edge of the tooltip is compared with
        // the top of the bar.
        World.SetZoneSelected(place, ignoreDeselect: true);

        game.Host.MovePointer(CentreOf(soldier.GetInteractiveObject()));
        game.PlayFrames(60);

        var box = Assert.IsType<ToolTipComponent>(soldier.tokenHandle?.tooltip.toolTipComponent);
        Assert.True(box.toolTipRect.ScreenRect.Y > World.gameView.bottomBar.centerConsole.ScreenRect.YMax);
    }

    [Fact]
    public void Dragging_a_tank_highlights_soldiers_without_revealing_hidden_camps()
    {
        var soldier = game.Place<IntSoldier>(game.Home.ConnectedZones.First(), IntSoldier.Template);
        var camp = game.Place<RebelBase>(World.zones.OrderBy(World.StepsToHeadquarters).Last(), RebelBase.Template);
        World.tokenAttachments.AddPerkAttachment(TechVariables.AttachmentType.Tank, whileInGame: true);
        Settle();

        new MapPlayer(game.Driver).StartDrag(CentreOf(World.tokenAttachments.current.Node), OnScreen(game.Home));
        game.PlayFrames(2);

        // A ring can belong to the token or to its handle and can mark it as applicable or not, so
        // all four are examined. The pattern also rejects a ring or handle that is null.
        static bool IsRinged(Token token) =>
            new[]
            {
                token.applicableIndicator,
                token.inapplicableIndicator,
                token.tokenHandle?.applicableIndicator,
                token.tokenHandle?.inapplicableIndicator,
            }.Any(ring => ring is { IsLive: true });
        // A ring of either kind around the undiscovered camp would tell the player where it is.
        Assert.Equal((true, false, false), (IsRinged(soldier), camp.discovered, IsRinged(camp)));
    }

    [Fact]
    public void A_specialist_that_is_dropped_on_the_HUD_is_kept_and_one_dropped_on_a_soldier_is_used()
    {
        var soldier = game.Place<IntSoldier>(game.Home.ConnectedZones.First(), IntSoldier.Template);
        var panel = World.tokenAttachments;
        panel.AddPerkAttachment(TechVariables.AttachmentType.UrbanSpecialist, whileInGame: true);
        Settle();
        var stock = panel.current;

        // The button lies over the map, so a drop that ignored the HUD could spend the specialist
        // on whatever is below.
        game.Host.Drag(CentreOf(stock.Node), CentreOf(World.gameView.bottomBar.regionButton));
        Assert.Equal((1, TechVariables.AttachmentType.None), (stock.available, soldier.attachment));

        // The class name is needed here: the OnScreen methods of this class hide the one from the
        // static import, and neither of them takes a token.
        game.Host.Drag(CentreOf(stock.Node), MapPlayer.OnScreen(soldier));
        Assert.Equal((0, stock.type), (stock.available, soldier.attachment));
        Assert.True(GlobalState.IsMenuShown.Available() && !stock.Node.Active);
    }

    // Waits until units that need a turn of training are ready, and no popup or animation covers the map.
    void Settle()
    {
        game.PlayTurns(3);
        new MapPlayer(game.Driver).AwaitClearView();
    }

    Vector2 OnScreen(ZoneController zone) => OnScreen(zone.position);

    Vector2 OnScreen(Vector2 point) => new MapPlayer(game.Driver).OnScreen(point);
}
