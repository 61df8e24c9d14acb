/*
 * Drives the map cameras through simulated input and checks where they end up, in both the
 * perspective and the touch version. The constructor boots the app, adds the camera to the scene
 * and runs one step, so that tests begin with a working camera. Tests then send input or queue
 * waypoints, advance the host by a number of steps and read zoom, pan or projected points. Ranges
 * are used where smoothing makes the exact value unimportant.
 */
namespace Tarsovin.Game.Tests;

public class CameraTests : KitTest
{
    readonly LerpCamera3d camera = OverviewFraming.CreateCamera([new(-900, -420), new(880, 430)]);

    public CameraTests()
        : base(App.Boot)
    {
        Scenes.Add(camera);
        host.Step();
    }

    /// <summary>
    /// A ray that misses the map gives NaN, which lies in no range, so the distance check then
    /// fails instead of passing by accident.
    /// </summary>
    Vector2 UnderPointer => camera.RayCast(out var point) ? point.XY() * MapScale.Desktop : new(float.NaN);

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1440, 900)]
    [InlineData(2560, 1080)]
    public void The_far_view_shows_the_whole_region(int width, int height)
    {
        Display.SetMode(width, height, fullScreen: false);
        host.Step();

        // The corners must keep a margin of 3% at the sides and 5% at the top and bottom, not
        // merely be on the screen.
        foreach (var corner in (Vector3[])[new(-900, -420, 0), new(880, -420, 0), new(-900, 430, 0)])
        {
            var seen = camera.cam.WorldToViewport(corner);
            Assert.InRange(seen.X, 0.03f, 0.97f);
            Assert.InRange(seen.Y, 0.05f, 0.95f);
        }
    }

    [Fact]
    public void The_mouse_wheel_zooms_in_steps_around_the_pointer()
    {
        host.MovePointer(new(1000, 500));
        // Read before scrolling, since the property is computed anew on each use and gives the
        // point under the same pointer position afterwards.
        var aimedAt = UnderPointer;

        host.Scroll(3);
        host.Step(60);

        Assert.InRange(camera.GetZoom(), 0.55f, 0.62f);
        Assert.InRange(Vector2.Distance(aimedAt, UnderPointer), 0, 2);
    }

    [Fact]
    public void A_zoom_key_zooms_for_as_long_as_it_is_held()
    {
        camera.SetupButtonEvents(Scenes.Add(new ButtonEvents()));

        host.Send(new InputEvent.KeyChanged(Key.KeypadPlus, true));
        host.Step(19);
        host.Send(new InputEvent.KeyChanged(Key.KeypadPlus, false));
        // The extra steps let the movement settle and would carry the zoom out of the range if it
        // went on after the release.
        host.Step(60);

        Assert.InRange(camera.GetZoom(), 0.5f, 0.6f);
    }

    [Fact]
    public void A_recorded_camera_position_is_used_for_that_end_of_the_zoom_range()
    {
        camera.SwitchToDefaultDetail();
        // Stores the current close pose for the far end of the zoom range, so Preview shows that
        // pose although the zoom is 1.
        camera.RecordOverview();
        camera.Preview();

        Assert.InRange(Vector3.Distance(new(0, -512, -569.6f), camera.cam.Position), 0, 0.01f);
        Assert.Equal((1, 27.39f), (camera.GetZoom(), camera.cam.FieldOfView));
    }

    [Fact]
    public void A_camera_movement_ends_within_a_second_and_returns_after_exceeding_its_limits()
    {
        camera.InterpolateAnimation(new(Vector2.Zero, 0), new(Vector2.Zero, 0), 1);
        camera.panMomentum = new(0.5f, 0);
        host.Step(60);
        var rested = camera.pan;
        host.Step(60);
        // Compared exactly, not within a range: after one second the pan must stand still, not
        // creep on.
        Assert.Equal(rested, camera.pan);
        Assert.InRange(rested.X, 0.1f, 1.5f);

        // Far more than the zoom range allows. The target must return to exactly 1 and the pan to
        // the centre.
        host.Scroll(-30);
        host.Step(120);
        Assert.Equal(1, camera.zoomTarget);
        Assert.InRange(camera.pan.Length(), 0, 0.1f);
    }

    [Fact]
    public void A_camera_flight_passes_all_its_points_and_a_locked_camera_ignores_the_mouse_wheel()
    {
        var first = new GameCamera.Waypoint(new(160, 80), zoom: 0, speed: 2);
        GameCamera.Waypoint? turnedAt = null;
        var second = new GameCamera.Waypoint(new(-160, 0), zoom: 0.5f, speed: 1)
        {
            begin = reached => turnedAt = reached,
        };
        camera.LockInteraction(true);

        camera.Animate(new Queue<GameCamera.Waypoint>([first, second]));
        host.StepUntil(() => turnedAt != null);
        Assert.Same(first, turnedAt);
        // The first point is passed exactly and not cut off: position (160, 80) corresponds to a
        // pan of (2, 1), which is 80 map units per unit of pan.
        Assert.Equal(new Vector2(2, 1), camera.pan);

        host.Step(62);
        // Scrolled after the flight has ended, so only the lock can keep the zoom at 0.5. The
        // generation stays 0 because ignored input does not count as an interaction.
        host.Scroll(5);
        host.Step(30);
        Assert.Equal(
            (new Vector2(-160, 0), 0.5f, 0),
            (camera.MakeWaypoint().position, camera.GetZoom(), camera.interactionGeneration)
        );
    }

    [Fact]
    public void Listeners_can_be_added_and_removed_while_they_are_being_called()
    {
        string calls = "";
        void Late(GameCamera _) => calls += "L";
        void Dropped(GameCamera _) => calls += "D";
        void Once(GameCamera _)
        {
            calls += "O";
            camera.RemoveChangeListener(Once);
            camera.RemoveChangeListener(Dropped);
            camera.AddChangeListener(Late);
        }
        camera.AddChangeListener(Once);
        camera.AddChangeListener(_ => calls += "K");
        camera.AddChangeListener(Dropped);

        // In the first round Once removes itself and Dropped and adds Late. K still runs, Dropped
        // is skipped although its turn had not come, and Late has to wait: "OK". The second round
        // calls the two that are left: "KL".
        camera.InvokeChangeListeners();
        camera.InvokeChangeListeners();

        Assert.Equal("OK" + "KL", calls);
    }

    [Fact]
    public void A_pinned_widget_covers_its_map_position_on_a_wide_screen()
    {
        // Wider than 16:9, so an error in converting between the game camera and the interface
        // camera would show as a shift.
        Display.SetMode(2560, 1080, fullScreen: false);
        var uiCamera = Scenes.Add(LetterboxCamera.Create(coversScreen: true));
        canvas.Add(new Widget().Named("Middle").Fill());
        var screen = canvas.Attach(
            new ScreenSpace
            {
                gameCamera = camera,
                uiCamera = uiCamera,
                root = canvas,
            }
        );
        var point = new Vector3(700, -200, 0);
        var pin = screen.Spawn(new Widget().Size(40).At(0, 0).Attach(new ScreenSpaceObject()), point, "Middle");

        camera.Animate(new GameCamera.Waypoint(new(500, -100), zoom: 0.2f, speed: 10));
        // The pin is checked after the camera has moved, so it must have been repositioned and not
        // just placed correctly once.
        host.Step(10);

        Assert.InRange(
            Vector2.Distance(camera.cam.WorldToScreen(point).XY(), pin.Need<Widget>().ScreenRect.Center),
            0,
            0.5f
        );
    }

    /// <summary>
    /// The wide screen is a third wider than 16:9 but the map is stretched only by 1.25, and the
    /// 4:3 screen is a third taller but gets only 1.2. The size follows the vertical stretch alone:
    /// 675 × 1.2 = 810.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1, 1, 675)]
    [InlineData(2560, 1080, 1.25f, 1, 675)]
    [InlineData(2048, 1536, 1, 1.2f, 810)]
    public void The_touch_camera_fits_the_stretched_map_between_the_bars(
        int width,
        int height,
        float x,
        float y,
        float size
    )
    {
        Display.SetMode(width, height, fullScreen: false);
        var eye = new Camera { Orthographic = true };
        var touch = new GameCamera2d
        {
            cam = eye,
            fullscreen = canvas,
            viewport = canvas.Add(new Widget().Anchor(new Vector2(0, 0.1f), new Vector2(1, 0.9f))),
        };

        Scenes.Add(eye.With(touch));

        Assert.Equal(new Vector2(x, y), touch.stretch);
        Assert.Equal(size, touch.maxZoom, 0.1f);
        // With the whole map in view there is nowhere to pan to: Translate either refuses or
        // leaves the camera at the centre.
        Assert.False(touch.Translate(new(50, 50)) && eye.Position.Length() > 0.1f);
    }
}
