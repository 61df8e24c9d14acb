/*
 * Plays the game by touch and checks that taps, pans, pinches and drags do what the player means,
 * also when a finger slips or the system cancels it. The tests put simulated fingers on the host,
 * let frames pass with Step, and read the camera, the selection or the clock. HoldStill pauses the
 * game and Prepare readies something to drag. Both wait for a clear view, because positions on the
 * screen are valid only until the camera or the layout moves. Frames must pass before a check
 * wherever an animation or a glide has to end.
 */
namespace Tarsovin.Game.Tests;

public sealed class FingerTests : IDisposable
{
    /// <summary>
    /// The cheat provides the airstrike, which Prepare expects as the first ability button.
    /// </summary>
    readonly TestGame game = TestGame.Start(
        Launcher.FloodPlains,
        configure: launch => launch.cheats.Add(Cheat.Airstrike.ordinal),
        touch: true
    );

    /// <summary>
    /// A new player is made on each access, so nothing can be remembered in it between two calls.
    /// </summary>
    MapPlayer Map => new(game.Driver, byFinger: true);
    WorldController World => game.World;
    GameCamera2d Camera => (GameCamera2d)World.gameCamera;
    Host Host => game.Host;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Pan_pinch_and_wheel_keep_the_view_on_the_map_in_any_window()
    {
        HoldStill();
        foreach (var (width, height) in ((int, int)[])[(1600, 900), (844, 390), (1024, 768)])
        {
            // Taken before the window changes, as a new size must not alter the zoom.
            float zoom = Camera.GetZoom();
            Display.SetMode(width, height, fullScreen: false);
            Host.Step(2);
            Assert.Equal(zoom, Camera.GetZoom(), 0.01f);

            Host.MovePointer(Display.Size / 2);
            Host.Scroll(-40);
            Assert.Equal(Camera.maxZoom, Camera.vertExtent);
            Assert.All(World.zones, zone => Assert.True(Camera.viewport.ScreenRect.Contains(Map.OnScreen(zone))));
            // The corners of the view when zoomed out fully mark how far any later pan may reach.
            var whole = Camera.GetCorners(Camera.fullscreen);

            // Fingers that spread from 4 pixels to the width of the screen reach the closest zoom,
            // where there is the most room to pan.
            Host.Pinch(OpenGround(), 4, Display.Width);
            Assert.Equal(Camera.minZoom, Camera.vertExtent);
            foreach (var corner in (Vector2[])[Vector2.Zero, Display.Size])
            {
                for (int swipe = 0; swipe < 4; swipe++)
                    Host.Swipe(OpenGround(), corner);
                // Lets the glide after the last swipe run out.
                Host.Step(60);
                var seen = Camera.GetCorners(Camera.fullscreen);
                // The map follows the finger, so swipes to the top left bring the opposite corner
                // of the map into view. That is index 2, and for the other direction index 0.
                int end = corner == Vector2.Zero ? 2 : 0;
                Assert.True(Vector2.Distance(seen[end], whole[end]) < 1, $"{seen[end]} is not {whole[end]}.");
            }
        }
    }

    [Fact]
    public void A_tap_with_a_small_movement_still_selects_the_zone()
    {
        HoldStill();
        // A zone with a token on it or a button above it would not receive the tap itself.
        var zone = World.zones.First(zone => !zone.tokens.Any() && Interface.Hit(Map.OnScreen(zone)) == null);

        var finger = Host.Touch(Map.OnScreen(zone));
        // The finger moves almost 8 pixels, which must still count as a tap.
        finger.Glide(finger.Position + new Vector2(6, 5), steps: 1).Lift();

        Assert.Same(zone, World.selected);
    }

    [Fact]
    public void A_second_tap_on_the_close_button_does_not_reach_the_gear_behind_it()
    {
        HoldStill();
        var hud = World.gameView;
        Map.Click(MapPlayer.CentreOf(hud.bottomBar.regionButton));
        Host.Step(60);
        // The position is kept, because the button may be gone when the second tap lands there.
        var close = MenuPlayer.Need("Close").ScreenRect.Center;

        // The pauses are so short that the second tap comes while the window is closing.
        foreach (int pause in (int[])[6, 8])
        {
            Map.Click(close);
            Host.Step(pause);
        }
        Host.Step(60);

        Assert.False(hud.HasOpenWindows());
        // The guard against a second tap must not block the button for good.
        Map.Click(MapPlayer.CentreOf(hud.bottomBar.regionButton));
        Host.Step(60);
        Assert.True(hud.region.IsOpen());
    }

    [Theory]
    [InlineData(true, 12, 12, 12, 12)]
    [InlineData(true, 24, 18, 12, 6)]
    [InlineData(false, 12, 12, 12, 12)]
    public void The_map_continues_to_move_after_a_flick_unless_the_touch_is_cancelled(bool lifts, params int[] steps)
    {
        HoldStill();
        // Zooming in first gives the map room to glide.
        Host.Pinch(Display.Size / 2 + new Vector2(0, 60), 4, Display.Width);
        Host.Step(60);
        var finger = Host.Touch(OpenGround());
        foreach (int step in steps)
            finger.Glide(finger.Position + new Vector2(step, 0), steps: 1);
        float letGoAt = Camera.cam.Position.X;

        (lifts ? (Action)finger.Lift : finger.Cancel)();
        Host.Step(60);

        // The finger moves right and the camera therefore left, which makes the difference
        // positive.
        if (lifts)
            Assert.InRange(letGoAt - Camera.cam.Position.X, 20, 200);
        else
            Assert.Equal(letGoAt, Camera.cam.Position.X);
    }

    [Theory]
    [InlineData("slow pan")]
    [InlineData("cancelled touch")]
    [InlineData("pinch with a resting thumb")]
    public void Only_a_tap_selects_a_zone(string gesture)
    {
        HoldStill();
        var thumb = Host.Touch(OpenGround());
        var beside = thumb.Position + new Vector2(60, 0);
        // The slow pan covers 60 pixels in 30 steps, so 2 per step must not pass for a small slip.
        // In the pinch, the thumb stays where it is and looks like a tap when it is lifted.
        if (gesture == "slow pan")
            thumb.Glide(beside, steps: 30);
        else if (gesture == "cancelled touch")
            thumb.Cancel();
        else
            Host.Touch(beside, id: 1).Glide(beside + new Vector2(60, 0)).Lift();
        // This also runs after a cancel, when a late lift must not select anything either.
        thumb.Lift();

        Assert.Null(World.selected);
    }

    [Fact]
    public void A_finger_that_slides_off_a_marker_moves_the_map_and_does_not_open_the_decision()
    {
        game.Ask("int_soldier_withdraw", game.Deploy<IntSoldier>());
        HoldStill();
        Host.Pinch(OpenGround(), 4, Display.Width);
        // The marker is looked up after zooming, since its place on the screen has changed by
        // then.
        var marker = World.tokens.GetToken<DecisionToken>()!;
        var finger = Host.Touch(MapPlayer.OnScreen(marker));
        float before = Camera.cam.Position.X;

        finger.Glide(finger.Position + new Vector2(100, 0)).Lift();
        Host.Step(60);

        Assert.False(World.gameView.decisionWindow.IsOpen());
        Assert.NotEqual(before, Camera.cam.Position.X);
    }

    [Fact]
    public void A_pinch_zooms_as_far_if_one_finger_rests()
    {
        HoldStill();
        Host.Pinch(OpenGround(), 4, 100);
        float start = Camera.vertExtent;
        // The reference: both fingers move, and their distance grows from 200 to 300.
        Host.Pinch(OpenGround(), 200, 300, steps: 4);
        float zoomed = Camera.vertExtent;
        // Returns to the same zoom, so that both attempts can be compared.
        Camera.cam.OrthographicSize = start;

        var thumb = Host.Touch(OpenGround());
        var finger = Host.Touch(thumb.Position + new Vector2(200, 0), id: 1);
        finger.Glide(finger.Position + new Vector2(100, 0), steps: 4);
        Assert.Equal(zoomed, Camera.vertExtent, 0.1f);

        // Both fingers shift by 40 pixels one after the other. The distance goes from 300 to 340
        // and back to 300, so the zoom has to come back too, within a wider tolerance.
        thumb.Glide(thumb.Position - new Vector2(40, 0), steps: 1);
        finger.Glide(finger.Position - new Vector2(40, 0));
        Assert.Equal(zoomed, Camera.vertExtent, 2f);
    }

    [Theory]
    [InlineData("soldier")]
    [InlineData("ready trainee")]
    [InlineData("raw trainee")]
    [InlineData("ability")]
    [InlineData("attachment")]
    public void A_cancelled_touch_or_a_second_finger_does_not_leave_the_game_paused(string thing)
    {
        World.deployment.SpawnTrainee(1, Partisan.International, 1);
        // Deploying the trainee provides the soldier that one of the cases drags.
        game.PlayTurns(3).World.deployment.TryDeploy(World.deployment.trainees[0], World.RecommendedSite);
        // Ways for the two touches to end: both cancelled, the second lifted before the first is
        // cancelled, or both lifted.
        Func<Finger, Finger, Action[]>[] endings =
        [
            (first, second) => [first.Cancel, second.Cancel],
            (first, second) => [second.Lift, first.Cancel],
            (first, second) => [first.Lift, second.Lift],
        ];

        foreach (var ending in endings)
        foreach (bool onTheSameThing in (bool[])[true, false])
        {
            // Prepared anew in each of the six rounds, because a finished drag may have used the
            // thing up.
            var start = Prepare(thing);
            var first = Host.Touch(start).Glide(Map.OnScreen(World.zones[2]));
            // A drag holds the clock, which shows that the finger really caught something.
            Assert.False(IsClockFree());
            var second = Host.Touch(onTheSameThing ? start : OpenGround(), id: 1).Glide(Map.OnScreen(World.zones[5]));

            Array.ForEach(ending(first, second), end => end());

            Host.Step(30);
            // A drop can cause an event whose popup pauses the game as well. Once it is closed, a
            // pause that remains comes from the drag.
            World.gameView.eventPopup.CloseAll();
            Host.Step(30);
            Assert.True(IsClockFree());
            Assert.Empty(Scenes.FindAll<UIToken>());
            game.PlayTurns(1);
        }
    }

    [Theory]
    [InlineData("soldier")]
    [InlineData("ready trainee")]
    [InlineData("ability")]
    [InlineData("attachment")]
    public void A_piece_goes_back_if_the_system_cancels_the_drag(string thing)
    {
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        var target = game.Home.ConnectedZones.First().WithFullIntel();
        var start = Prepare(thing);
        // Prepare plays turns, so the clock is stopped after it. Otherwise the counters in Pieces
        // could change while frames pass.
        HoldStill();
        var before = Pieces();

        Drag().Cancel();
        Host.Step(60);
        Assert.Equal(before, Pieces());

        // The same drag, now completed, has to change something. Without this, the check above
        // would also pass if the drag never began.
        Drag().Lift();
        Assert.NotEqual(before, Pieces());

        Finger Drag() =>
            Host.Touch(start).Glide(thing == "attachment" ? MapPlayer.OnScreen(soldier) : Map.OnScreen(target));

        (ZoneController?, Vector2, TechVariables.AttachmentType, int, int?) Pieces() =>
            (
                soldier.zone,
                soldier.position,
                soldier.attachment,
                World.deployment.trainees.Count,
                World.abilities.Find(TechVariables.AbilityType.Airstrike)?.turns_left
            );
    }

    [Fact]
    public void A_finger_on_a_trainee_does_not_keep_the_game_paused_whatever_happens_below_it()
    {
        Action[] surprises =
        [
            () => World.gameView.eventPopup.Show("Meanwhile", "Body", "news"),
            () =>
            {
                // More progress than the 500 that Prepare asks for, so the trainee is finished and
                // can be withdrawn from under the finger.
                World.deployment.trainees[0].progress = 1000;
                Assert.True(World.deployment.WithdrawTrainedSoldier(Partisan.National));
            },
        ];
        foreach (var surprise in surprises)
        {
            var finger = Host.Touch(Prepare("raw trainee"));
            Assert.False(IsClockFree());
            surprise();
            Host.Step(30);
            finger.Lift();
            World.gameView.eventPopup.CloseAll();
            Host.Step(30);
            Assert.True(IsClockFree());
        }
    }

    /// <summary>
    /// The clock is free if neither a drag nor a menu holds it.
    /// </summary>
    static bool IsClockFree() => GlobalState.IsActiveAbility.Available() && GlobalState.IsMenuShown.Available();

    /// <summary>Waits until the thing can be dragged, and returns its position on the screen.</summary>
    Vector2 Prepare(string thing)
    {
        var (deployment, strike) = (World.deployment, World.abilities.buttons[0]);
        // Two turns are played below, which is enough for a training time of 1 but not of 500.
        if (thing.EndsWith("trainee") && deployment.trainees.Count == 0)
            deployment.SpawnTrainee(1, Partisan.National, thing == "raw trainee" ? 500 : 1);
        if (thing == "attachment")
            World.tokenAttachments.AddPerkAttachment(TechVariables.AttachmentType.Tank, whileInGame: true);
        // The strike may need more turns until its button is enabled. For the other things the
        // condition holds at once.
        game.PlayTurns(2).PlayUntil(() => thing != "ability" || strike.isVisuallyEnabled);
        Map.AwaitClearView();
        return thing switch
        {
            "soldier" => MapPlayer.OnScreen(World.tokens.GetToken<Soldier>()!),
            "ability" => MapPlayer.CentreOf(strike.Node),
            "attachment" => MapPlayer.CentreOf(World.tokenAttachments.current.Node),
            _ => MapPlayer.CentreOf(deployment.trainees[0].chip.Node),
        };
    }

    void HoldStill()
    {
        // A window could cover the pause button, so the view is cleared before the click and again
        // after it.
        Map.AwaitClearView();
        Map.ChooseSpeed(World.gameView.clock.pauseIcon);
        Map.AwaitClearView();
    }

    // Of five points across the middle of the screen, the one that is farthest from any token.
    Vector2 OpenGround() =>
        Enumerable
            .Range(-2, 5)
            .Select(step => Display.Size / 2 + new Vector2(step * Display.Width / 12f, 0))
            .MaxBy(at => World.tokens.GetTokens<Token>().Min(token => Vector2.Distance(MapPlayer.OnScreen(token), at)));
}
