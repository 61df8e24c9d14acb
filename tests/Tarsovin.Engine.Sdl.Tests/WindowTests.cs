/*
 * Tests the SDL host in a real window on a virtual X screen: input, focus and size under a window
 * manager, the drawn pixels, the skipping of unneeded frames and the release of memory. Apart from
 * the test without a display, each test first opens a RealWindow, then fills the static Scenes,
 * advances frames by hand with Step, StepUntil or Capture, and checks pixels, counters or logs.
 * Input comes from xdotool, from a second X connection or from Input.Post. Scenes, Input, Display
 * and Time are shared static state, so two of these tests must not overlap.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl.Tests;

public class WindowTests
{
    [Fact]
    public void Fast_clicks_and_typed_text_are_all_received()
    {
        using var window = new RealWindow();
        int clicks = 0;
        var button = new Button().Size(600, 300).Anchor(Anchor.TopLeft);
        var field = new TextField().Size(600, 300).Anchor(Anchor.BottomRight);
        button.Clicked += () => clicks++;
        Scenes.Add(new Canvas(button, field));
        // Focuses the field from the component's frame callback, so the text arrives only if
        // Return has been handled before the letters behind it.
        Scenes.Add(new Node("Shortcut", new ReturnOpens(field)));
        window.Host.Step(5);

        // A keyboard with a letter that is no Key.
        Process.Start("setxkbmap", "de").WaitForExit();
        window.Host.Step(5);
        // The clicks are 1 ms apart and are sent between two frames. A host that looked at the
        // button's state once per frame would merge them.
        window.Xdotool("mousemove 100 50 click --repeat 20 --delay 1 1");
        window.Xdotool("key Return type \"Höhe, Zone 77!?\"");
        // Removes the question mark, which is why the expected text ends in "!".
        window.Xdotool("key BackSpace");
        // The result of the wait is ignored on purpose: after a timeout, the assertion below
        // reports the text that did arrive.
        window.Host.StepUntil(() => field.Text == "Höhe, Zone 77!", seconds: 120);

        Assert.Equal(20, clicks);
        Assert.Equal("Höhe, Zone 77!", field.Text);
    }

    [Fact]
    public void A_fast_click_has_one_effect_even_if_a_window_manager_delays_it()
    {
        using var window = new RealWindow();
        int clicks = 0;
        Scenes.Add(new Canvas(new Button().Fill().OnClick(() => clicks++)));
        window.Xdotool("mousemove 100 50");

        // The press is held back by a grab and then replayed, so the window may see it together
        // with other events. The count must be 1: a lost click would give 0, and one handled twice
        // would give 2.
        window.ClickThroughWindowManager();

        Assert.Equal(1, clicks);
    }

    [Fact]
    public void The_game_keeps_running_if_a_program_that_requested_its_clipboard_ends()
    {
        using var window = new RealWindow();
        Application.Clipboard = "A result";

        // The asker's window is gone when the host answers, which makes the X server report an
        // error. Xlib's default handler ends the process on such an error, so reaching the
        // assertion is already half of the test.
        window.AskForClipboardAndLeave();

        Assert.Equal("A result", Application.Clipboard);
    }

    [Fact]
    public void Only_minimising_the_window_moves_the_program_to_the_background()
    {
        // Minimising and activating are requests to a window manager, so one has to run. The
        // screen has room for a second window beside this one.
        using var window = new RealWindow(room: 2, isManaged: true);
        List<bool> heard = [];
        Scenes.Add(new Node("Game").With(new PauseListener(heard)));
        window.Host.Step(5);

        window.OpenAnotherWindow();
        Assert.False(Application.IsFocused);
        // Losing the focus alone must not pause the game, so the listener has heard nothing yet.
        Assert.Empty(heard);

        // The pattern matches the whole title that RealWindow gives its window, so that no other
        // window is minimised.
        window.Xdotool("search --name ^Test$ windowminimize");
        window.Host.StepUntil(() => heard.Count == 1);
        window.Xdotool("search --name ^Test$ windowactivate");
        window.Host.StepUntil(() => heard.Count == 2);
        // One call with true for minimising and one with false for the return. A repeated
        // notification would make the list longer.
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void A_window_is_never_larger_than_its_screen_and_is_restored_before_it_is_resized()
    {
        using var window = new RealWindow(room: 2, isManaged: true);
        window.Host.Step(5);

        // Asks for far more than the virtual screen has, which is 2 × 640 by 2 × 360, so 1280 ×
        // 720.
        Display.SetMode(3840, 2160, fullScreen: false);
        window.Host.Step(5);
        Assert.InRange(Display.Width, 1200, 2 * RealWindow.Width);
        // The upper limit is 710 rather than 720, because the title bar needs some of the screen's
        // height.
        Assert.InRange(Display.Height, 640, 2 * RealWindow.Height - 10);

        // A double click on the title bar maximises the window, which then has no borders at its sides.
        window.Xdotool("search --name ^Test$ mousemove --window %1 300 -10 click --repeat 2 1");
        // The pointer was at y = -10 relative to the window's contents, so the double click hit
        // the title bar above them. A width of the full 1280 shows that the window is maximised.
        Assert.True(window.Host.StepUntil(() => Display.Width == 2 * RealWindow.Width));
        Display.SetMode(800, 600, fullScreen: false);
        window.Host.Step(5);
        // An exact match proves that the maximised state was left first. Otherwise the window
        // manager could keep the window at the size of the screen.
        Assert.Equal(new Vector2(800, 600), Display.Size);
    }

    [Fact]
    public void A_drag_ends_when_the_button_is_released_after_the_window_has_lost_the_focus()
    {
        using var window = new RealWindow(room: 2, isManaged: true);
        window.Host.Step(5);
        // In xdotool, %1 is the first window that the search found, so the position is relative to
        // the game's window. The button is pressed here and released in a later call.
        window.Xdotool("search --name ^Test$ mousemove --window %1 300 200 mousedown 1");
        // Without this check, the last assertion would also pass if the press had never arrived.
        Assert.True(Input.IsDown(MouseButton.Left));

        window.OpenAnotherWindow();
        // Releases the button near the lower left corner of the 1280 × 720 screen while the other
        // window has the focus. The host must notice the release even if it gets no event for it.
        window.Xdotool("mousemove 5 700 mouseup 1");
        window.Xdotool("search --name ^Test$ windowactivate --sync mousemove --window %1 300 200");
        window.Host.StepUntil(() => Application.IsFocused);

        Assert.False(Input.IsDown(MouseButton.Left));
    }

    [Fact]
    public void A_click_that_gives_the_window_the_focus_counts()
    {
        using var window = new RealWindow(room: 2, isManaged: true);
        int clicks = 0;
        Scenes.Add(new Canvas(new Button().Fill().OnClick(() => clicks++)));
        window.Host.Step(5);
        window.OpenAnotherWindow();

        // One click both activates the window and presses the button. The further frames after the
        // focus has arrived give a late or second click time to be counted.
        window.Xdotool("search --name ^Test$ mousemove --window %1 300 200 click 1");
        window.Host.StepUntil(() => Application.IsFocused);
        window.Host.Step(5);

        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// Writes each notification into the test's own list, so that the test can check their number
    /// and order.
    /// </summary>
    sealed class PauseListener(List<bool> heard) : Component
    {
        protected override void WhenAppPaused(bool paused) => heard.Add(paused);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void A_lit_mesh_is_drawn_in_perspective_with_the_interface_over_it(int samples)
    {
        using var window = new RealWindow();
        // Must follow the creation of the window, because RealWindow's constructor sets the value
        // to 0.
        Display.AntiAliasing = samples;
        var camera = Scenes.Add(
            new Camera
            {
                Position = new(0, 0, -200),
                FieldOfView = 90,
                Background = Color.Blue,
            }
        );
        // The base is 300 × 300 at z = 0. The top lies 100 nearer to the camera, at z = -100, and
        // is 0.2 times as wide, so it reaches 30 units from the centre.
        Scenes.Add(Model.Parse("box #FF0000 0 0 0 300 300 100 top=0.2").Build());
        Scenes.Add(new SpriteNode("Marker", BasicPictures.Square) { Position = new(-300, 150, 0), Size = new(20) });
        Scenes.Add(
            new Canvas(
                new Box { Color = Color.Green }
                    .Size(60)
                    .Anchor(Anchor.Center)
            )
        );

        // The second frame is the first one after Skia has changed the state of the OpenGL context.
        window.Host.Step();
        using var frame = SKBitmap.FromImage(window.Host.Capture());
        // Finds the pixel for a point in the world. Screen coordinates start at the bottom and
        // rows of the bitmap at the top, so y is flipped: 0 becomes row 359.
        SKColor At(float x, float y, float z)
        {
            var point = camera.WorldToScreen(new(x, y, z));
            return frame.GetPixel((int)point.X, RealWindow.Height - 1 - (int)point.Y);
        }

        // x = 200 is outside the base, which ends at 150, so the background shows.
        Assert.Equal(SKColors.Blue, At(200, 0, 0));
        Assert.Equal(SKColors.White, At(-300, 150, 0));
        // The centre of the model's top is covered by the canvas, which must be drawn over the
        // world.
        Assert.Equal(new SKColor(0, 255, 0), At(0, 0, -100));
        // At z = -40 the sloping sides are 150 - 0.4 × 120 = 102 units from the centre, so x =
        // ±100 lies just beneath the west and east faces. The point on the top is moved to y = -25
        // to get clear of the green box.
        var (sunny, shaded, top) = (At(-100, 0, -40), At(100, 0, -40), At(0, -25, -100));
        Assert.All([sunny, shaded, top], face => Assert.Equal((0, 0), (face.Green, face.Blue)));
        // The model has one colour, so a clear difference between two faces can come only from the
        // light.
        Assert.True(sunny.Red > shaded.Red + 40, $"The west face is {sunny} and the east face {shaded}.");

        // The top is half as far away as the base, so it is drawn twice as large: 30 units extend as far as 60 on the
        // ground.
        Assert.Equal(top, At(55, 0, 0));
        // The top's edge appears at 60 on the ground, so 55 still shows the top and 65 already
        // shows the east face.
        Assert.Equal(shaded, At(65, 0, 0));
    }

    [Fact]
    public void Every_change_is_shown_and_identical_frames_are_not_drawn()
    {
        using var window = new RealWindow();
        var texture = new RenderTexture(8, 8);
        var table = new PixelPicture(1, 1) { [0, 0] = Color.Red };
        var mesh = Model.Parse("box #FF0000 0 0 0 40 40 9").Mesh;
        var camera = new Camera { Position = new(0, 0, -200) };
        var solid = new MeshNode("Solid", mesh);
        var sprite = new SpriteNode("Sprite", table) { Size = new(30), Position = new(60, 0, 0) };
        var box = new Box { Color = Color.Green }.Size(90);
        var label = new Label("One").Size(90, 40);
        var image = new Image(texture).Size(60);
        Scenes.Add(new Node("World", camera, solid, sprite));
        Scenes.Add(new Canvas(new Widget(box, label, image).AsColumn().Anchor(Anchor.Left)));

        (string what, Action change)[] changes =
        [
            ("a box's colour", () => box.Color = Color.Blue),
            ("a widget's opacity", () => box.Opacity = 0.5f),
            ("a widget's place", () => box.Position = new(20, 0, 0)),
            ("a text", () => label.Text = "Two"),
            ("what is painted into a picture", () => texture.Paint(canvas => canvas.Clear(SKColors.Lime))),
            ("a picture's tint", () => image.Color = Color.Red),
            ("a table of colours", () => Paint(table, Color.Green)),
            ("a sprite's turn", () => sprite.Angle = 30),
            ("a mesh's shape", () => mesh.Vertices = [.. mesh.Vertices.Select(corner => corner * 1.5f)]),
            ("a material's value", () => solid.Overrides.Set("_Color", Color.Green)),
            ("the camera's view", () => camera.FieldOfView = 50),
            ("a widget that goes", () => label.Active = false),
        ];
        byte[] shown = [];
        // Each drawn frame replaces the array instead of writing into it, so an older reference
        // keeps the older pixels.
        window.Host.Drawn += drawn => shown = Pixels(drawn);
        // Starts from a settled window. Otherwise a frame that was still due could pass for the
        // effect of the first change.
        window.Host.StepUntil(() => window.Host.IsStill);
        // The changes build on one another, so their order matters: the label must get its new
        // text before it is hidden.
        foreach (var (what, change) in changes)
        {
            byte[] before = shown;
            change();
            window.Host.Step();
            byte[] after = shown;

            // If the host skips the frame, shown still refers to the same array, and this
            // comparison fails.
            Assert.False(before.AsSpan().SequenceEqual(after), $"The window does not show {what}.");
            // The capture serves as the reference for the whole picture. A difference means that
            // only a part of the changed area was redrawn.
            Assert.True(after.AsSpan().SequenceEqual(Pixels(window.Host.Capture())), $"Not all of {what} is shown.");
            Assert.True(window.Host.IsStill, $"After {what}, a frame is drawn that looks the same.");
        }

        static void Paint(PixelPicture table, Color color)
        {
            table[0, 0] = color;
            table.Apply();
        }

        // Bytes returns a managed copy, so the result outlives the disposed bitmap.
        static byte[] Pixels(SKImage picture)
        {
            using var bitmap = SKBitmap.FromImage(picture);
            return bitmap.Bytes;
        }
    }

    [Fact]
    public void Idle_animations_are_drawn_only_a_few_times_per_second_until_there_is_input()
    {
        using var window = new RealWindow();
        var inset = new RenderTexture(40, 40);
        var box = new Box { Color = Color.Green, IsIdleAnimation = true }.Size(90);
        var view = new Image(inset) { IsIdleAnimation = true }.Size(40);
        Scenes.Add(new Canvas(new Widget(view, box).AsColumn().Masked()));
        // Draws the scene into the inset, which the image in the canvas shows. Idle changes thus
        // reach the window by three ways: a widget, a sprite and a render texture.
        Scenes.Add(
            new Camera
            {
                Orthographic = true,
                Position = new(0, 0, -10),
                Target = inset,
            }
        );
        var mark = Scenes.Add(new SpriteNode("Mark") { Size = new(30), IsIdleAnimation = true });
        Scenes.Add(new Camera { Orthographic = true, Position = new(0, 0, -10) });
        int drawn = 0;
        byte[] shown = [];
        window.Host.Drawn += picture => (drawn, shown) = (drawn + 1, picture.Encode().ToArray());

        // When the window opens, it receives the position of the pointer, which counts as input.
        window.Host.StepUntil(() => Input.HasRecentInput, seconds: 1);
        window.Host.StepUntil(() => !Input.HasRecentInput);
        // Changes the box and the sprite before each step for as long as goesOn holds, and returns
        // how many of the frames were drawn.
        int Blink(Func<bool> goesOn)
        {
            // The opacity falls from 1 towards 0.5 and starts again every 200 frames. At frame 100
            // it is 1 - 100 / 400 = 0.75.
            for (drawn = 0; goesOn(); window.Host.Step())
                (box.Opacity, box.Angle, mark.Angle) = (
                    1 - Time.FrameCount % 200 / 400f,
                    Time.FrameCount,
                    Time.FrameCount
                );
            return drawn;
        }

        float end = Time.Now + 2;
        // At most 20 frames in two seconds are ten per second, although something changes before
        // each step. The lower limit of 1 makes sure that the animation does not freeze.
        Assert.InRange(Blink(() => Time.Now < end), 1, 20);
        // The last change may have fallen between two of the rare frames. Half a second without
        // further changes gives the host time to show it, so the capture below must find nothing
        // new.
        window.Host.StepUntil(() => false, seconds: 0.5f);
        byte[] latest = shown;
        window.Host.Capture().Dispose();
        Assert.Equal(shown, latest);

        Input.Post(new InputEvent.PointerMoved(new(5, 5)));
        int last = Time.FrameCount + 3;
        // After input, each of the three frames must be drawn.
        Assert.Equal(3, Blink(() => Time.FrameCount < last));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void Objects_that_move_over_unchanged_terrain_are_hidden_behind_it_and_leave_no_trace(int samples)
    {
        using var window = new RealWindow();
        Display.AntiAliasing = samples;
        // The size is half the height of the view, here 180 units for 180 pixels, so one unit is
        // one pixel. The test relies on this when it reads pixels.
        Scenes.Add(
            new Camera
            {
                Position = new(0, 0, -90),
                Orthographic = true,
                OrthographicSize = RealWindow.Height / 2,
                Background = Color.Blue,
            }
        );
        var (wall, lorry) = (
            Model.Parse("box #FF0000 0 0 0 20 20 20").Mesh,
            Model.Parse("box #00FF00 0 0 0 10 10 9").Mesh
        );
        // Places eight columns and five rows of walls, 40 units apart. For i = 9, the position is
        // (40, 40). Each wall is 20 wide, so the gaps between them are 20 wide as well.
        for (int i = 0; i < 40; i++)
            Scenes.Add(new MeshNode("Wall", wall) { Position = new(i % 8 * 40, i / 8 * 40, 0) });
        // Starts to the left of the walls, the first of which begins at x = -10. The steps that
        // follow draw the walls while nothing moves.
        var moving = Scenes.Add(new MeshNode("Lorry", lorry) { Position = new(-50, 0, 0), Order = 1 });
        window.Host.Step(3);

        var colors = new List<(char Wall, char Gap)>();
        // At z = 5 the lorry reaches up to z = -4, well below the walls' top at z = -20. It is
        // therefore hidden at x = 40 and visible in the gap at x = 20.
        foreach (var (x, z) in new[] { (0, 5), (20, 0), (20, 5), (40, 5), (60, 5) })
        {
            moving.Position = new(x, 0, z);
            using var frame = SKBitmap.FromImage(window.Host.Capture());
            char At(int across)
            {
                // Reads the row through the centre of the lowest walls, where the lorry drives
                // too.
                var color = frame.GetPixel(RealWindow.Width / 2 + across, RealWindow.Height / 2);
                return color.Red > 0 ? 'r'
                    : color.Green > 0 ? 'g'
                    : 'b';
            }
            colors.Add((At(40), At(20)));
        }

        // Each pair is the wall at x = 40 and the gap at x = 20. The gap is green while the lorry
        // is in it, and blue again once it has moved on to 40 and 60. The wall stays red even with
        // the lorry inside it.
        Assert.Equal([('r', 'b'), ('r', 'g'), ('r', 'g'), ('r', 'b'), ('r', 'b')], colors);
    }

    [Fact]
    public void A_still_sprite_that_is_drawn_between_unchanged_meshes_stays_visible_while_something_moves()
    {
        using var window = new RealWindow();
        Scenes.Add(
            new Camera
            {
                Position = new(0, 0, -90),
                Orthographic = true,
                OrthographicSize = RealWindow.Height / 2,
            }
        );
        var box = Model.Parse("box #FF0000 0 0 0 20 20 20").Mesh;
        // The lowest row is at y = 40 and begins at y = 30, so no wall covers the centre, which
        // the test reads.
        for (int i = 0; i < 40; i++)
            Scenes.Add(new MeshNode("Wall", box) { Position = new(i % 8 * 40, 40 + i / 8 * 40, 0) });
        var white = Picture.Drawn(1, 1, canvas => canvas.Clear(SKColors.White));
        Scenes.Add(new SpriteNode("Still", white) { Size = new(20), Position = new(0, 0, -30) });
        // Has a higher order than the walls, so unchanged meshes are drawn both before and after
        // the still sprite.
        Scenes.Add(new MeshNode("Mark", box, new("unlit")) { Position = new(-60, 0, 0), Order = 1 });
        var moving = Scenes.Add(new SpriteNode("Moving", white) { Size = new(10), Order = 2 });

        var shown = new List<SKColor>();
        for (int x = 0; x < 6; x++)
        {
            // Moves by one unit per frame at x = 60 to 65. It is 10 wide, so it stays clear of the
            // centre and cannot supply the white pixel itself.
            moving.Position = new(60 + x, 0, -30);
            using var frame = SKBitmap.FromImage(window.Host.Capture());
            // Samples each frame, because the sprite could get lost only after the unchanged
            // objects have been drawn once.
            shown.Add(frame.GetPixel(RealWindow.Width / 2, RealWindow.Height / 2));
        }

        Assert.All(shown, color => Assert.Equal(SKColors.White, color));
    }

    [Fact]
    public void A_render_texture_is_the_right_way_up()
    {
        using var window = new RealWindow();
        var texture = new RenderTexture(16, 16);
        var camera = Scenes.Add(
            new Camera
            {
                Position = new(0, 0, -9),
                Orthographic = true,
                OrthographicSize = 8,
            }
        );
        camera.Target = texture;
        // Row 0 of the table is the bottom one, so red belongs at the top. The sprite is 16 units
        // high and fills the view, which is 2 × 8 high.
        var table = new PixelPicture(1, 2) { [0, 0] = Color.Blue, [0, 1] = Color.Red };
        Scenes.Add(new SpriteNode("Table", table) { Size = new(16) });

        // Renders into the texture directly, without a frame of the host.
        camera.Render();

        using var pixels = SKBitmap.Decode(texture.EncodePng());
        // PNG rows count from the top, so row 2 must be red and row 13 blue. A flipped texture
        // would swap them.
        Assert.Equal((SKColors.Red, SKColors.Blue), (pixels.GetPixel(8, 2), pixels.GetPixel(8, 13)));
    }

    [Fact]
    public void A_picture_is_not_rasterised_before_an_edge_of_its_sprite_is_in_view()
    {
        using var window = new RealWindow();
        Scenes.Add(
            new Camera
            {
                Position = new(0, 0, -9),
                Orthographic = true,
                OrthographicSize = RealWindow.Height / 2,
            }
        );
        int timesDrawn = 0;
        var picture = Picture.Drawn(
            64,
            64,
            canvas =>
            {
                // Counts how often the picture is rasterised, because this callback runs only when
                // its pixels are needed.
                timesDrawn++;
                canvas.Clear(SKColors.Lime);
            }
        );
        float edge = Display.Width / 2f;
        // The sprite is 40 wide, so it starts 10 units beyond the right edge of the view.
        var sprite = Scenes.Add(new SpriteNode("Sprite", picture) { Size = new(40), Position = new(edge + 30, 0, 0) });
        window.Host.Step();
        Assert.Equal(0, timesDrawn);

        // Now a strip of 10 pixels is in view while the centre is still outside. A test for the
        // centre alone would leave the picture out.
        sprite.Position = new(edge + 10, 0, 0);

        using var frame = SKBitmap.FromImage(window.Host.Capture());
        // The third pixel from the right lies within that strip.
        Assert.Equal(SKColors.Lime, frame.GetPixel(frame.Width - 3, frame.Height / 2));
    }

    [Fact]
    public void A_picture_that_is_prepared_as_the_ground_of_a_map_can_also_be_drawn_as_a_sprite()
    {
        using var window = new RealWindow();
        Scenes.Add(
            new Camera
            {
                Position = new(0, 0, -9),
                Orthographic = true,
                OrthographicSize = RealWindow.Height / 2,
            }
        );
        var drawing = Picture.Drawn(600, 600, canvas => canvas.Clear(SKColors.Lime));
        Scenes.Add(new SpriteNode("Drawing", drawing) { Size = Display.Size });
        // Uses the same picture in the canvas as in the world, so both ways of drawing it are
        // needed at once.
        Scenes.Add(new Canvas(new Image(drawing).Size(200).Anchor(Anchor.Center)));
        var source = new RenderTexture(drawing.Width, drawing.Height);
        source.Paint(canvas => canvas.Clear(SKColors.Red));
        // Encodes and decodes the red square to get a picture that comes from file data instead of
        // a drawing callback.
        var file = Picture.Decode(source.EncodePng());
        Assert.NotNull(file);
        window.Host.Step();

        Application.PrepareGround(file);
        Scenes.Add(new SpriteNode("File", file) { Size = new(200), Order = 1 });

        using var frame = SKBitmap.FromImage(window.Host.Capture());
        SKColor At(int x) => frame.GetPixel(frame.Width / 2 + x, frame.Height / 2);
        // The canvas image covers the centre, the red sprite reaches 100 pixels to each side, and
        // the first drawing fills the rest. So 0 is lime, 80 red and 150 lime again.
        Assert.Equal((SKColors.Lime, SKColors.Red, SKColors.Lime), (At(0), At(80), At(150)));
    }

    [Fact]
    public void Each_map_shows_its_own_ground_in_the_right_colours_and_orientation()
    {
        using var window = new RealWindow();
        Scenes.Add(
            new Camera
            {
                Position = new(0, 0, -9),
                Orthographic = true,
                OrthographicSize = 1,
            }
        );
        var land = new ShaderMaterial("ground");
        // Spans -1 to 1, which is the full height of the view. The texture coordinates start at
        // the lower left corner, so a picture that is upside down would swap the two colours.
        var square = new Mesh
        {
            Vertices = [new(-1, -1, 0), new(1, -1, 0), new(1, 1, 0), new(-1, 1, 0)],
            Uvs = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        Scenes.Add(new MeshNode("Land", square, land));

        // The third map has a different size, which is an odd number.
        (int Side, SKColor Top, SKColor Bottom)[] maps =
        [
            (64, SKColors.Red, SKColors.Lime),
            (64, SKColors.Blue, SKColors.White),
            (51, new(120, 90, 40), SKColors.Black),
        ];
        // All maps share one window and one material. The second has the size of the first, so
        // leftover pixels of the old ground would show up as wrong colours.
        foreach (var (side, top, bottom) in maps)
        {
            var source = new RenderTexture(side, side);
            source.Paint(canvas =>
            {
                canvas.Clear(bottom);
                canvas.DrawRect(0, 0, side, side / 2, new SKPaint { Color = top });
            });
            var ground = Picture.Decode(source.EncodePng());
            Assert.NotNull(ground);
            Application.PrepareGround(ground);
            land.Set("_MainTex", ground);

            using var frame = SKBitmap.FromImage(window.Host.Capture());
            foreach (var (color, y) in new[] { (top, frame.Height / 4), (bottom, frame.Height * 3 / 4) })
            {
                var shown = frame.GetPixel(frame.Width / 2, y);
                // The largest difference of the three channels, whatever its sign. Bytes are
                // subtracted as int, so a negative result does not wrap around.
                int off = new[] { shown.Red - color.Red, shown.Green - color.Green, shown.Blue - color.Blue }.Max(
                    Math.Abs
                );
                // Allows for rounding on the way to the screen: a channel of 120 may be shown as
                // 118 to 122.
                Assert.True(off <= 2, $"{color} is shown as {shown}.");
            }
        }
    }

    [Fact]
    public void A_hidden_map_remains_in_memory_until_it_is_freed()
    {
        using var window = new RealWindow();
        static Camera View() =>
            new()
            {
                Position = new(0, 0, -9),
                Orthographic = true,
                OrthographicSize = 1,
            };
        Scenes.Add(View());
        using var pixels = new SKBitmap(64, 64, SKColorType.Rgba8888, SKAlphaType.Opaque);
        pixels.Erase(SKColors.Red);
        // The image uses the bitmap's own memory without a copy, so the bitmap must live as long
        // as the image. This lets the test change the source later.
        using var shared = pixels.PeekPixels();
        var ground = Picture.FromImage(SKImage.FromPixels(shared));
        // Kept in a variable because the mesh uses this array, and the test changes a corner of it
        // below.
        Vector3[] corners = [new(-1, -1, 0), new(1, -1, 0), new(1, 1, 0)];
        var land = new MeshNode(
            "Land",
            new Mesh { Vertices = corners, Triangles = [0, 1, 2] },
            new ShaderMaterial("ground").Set("_MainTex", ground)
        );
        Application.PrepareGround(ground);
        Scenes.Add(land);
        window.Host.Capture().Dispose();

        land.Active = false;
        // Advances the clock by 60 with each step, so the land is hidden for a long time without a
        // real wait.
        window.Host.FixedStep = 60;
        window.Host.Step(3);
        window.Host.FreeUnusedMemory();
        window.Host.Step(3);

        // These changes would be visible only if the data were uploaded again.
        pixels.Erase(SKColors.Blue);
        corners[0] = new(-1, 1, 0);
        land.Active = true;
        // The point is about (0.11, -0.22) in the world. It is inside the original triangle, the
        // lower right half of the square, but outside the triangle with the moved corner.
        SKColor Shown()
        {
            using var frame = SKBitmap.FromImage(window.Host.Capture());
            return frame.GetPixel(frame.Width / 2 + 20, frame.Height / 2 + 40);
        }
        // Red means that neither the new pixels nor the moved corner were uploaded, so both the
        // picture and the mesh were still in memory.
        Assert.True(Shown() is { Red: > 250, Blue: < 5 });
        Application.FreeGround();
        // Once the ground is freed, it has to be uploaded again from the bitmap, which is blue by
        // now.
        Assert.True(Shown() is { Red: < 5, Blue: > 250 });

        // The window frees the memory by itself after a while, although the water in the next scene never stands still.
        var water = new Mesh { Vertices = [new(-1, -1, 0), new(1, -1, 0), new(1, 1, 0)], Triangles = [0, 1, 2] };
        Scenes.Register("Menu", () => new Node("Menu", View(), new MeshNode("Water", water, new("water"))));
        Scenes.Load("Menu");
        window.Host.Step(3);
        window.Host.FixedStep = null;
        // So large an array is collected only with the oldest objects.
        static WeakReference CreateGarbage() => new(new byte[100_000]);
        var garbage = CreateGarbage();
        // The weak reference does not keep the array alive, so it dies as soon as the host has
        // triggered a full collection by itself.
        Assert.True(window.Host.StepUntil(() => !garbage.IsAlive));
    }

    [Fact]
    public void After_the_computer_has_slept_the_date_is_right()
    {
        using var window = new RealWindow();
        // Sets the clock that measures frames apart from the system's, as a sleep does.
        window.Host.FixedStep = 9000;
        window.Host.Step();
        window.Host.FixedStep = null;
        // The first step with the real clock has to bring the date back after the jump of 9000.
        window.Host.Step();

        Assert.InRange((Time.UtcNow - DateTime.UtcNow).TotalMinutes, -1, 1);
    }

    [Fact]
    public void A_window_that_is_resized_after_an_idle_time_is_drawn_completely()
    {
        using var window = new RealWindow(room: 2);
        Scenes.Add(new Canvas(new Box { Color = Color.Green }.Fill()));
        // Parks the pointer outside the later area of 1200 × 700, so that it causes no input there
        // which would have the window drawn anyway.
        window.Xdotool("search --name Test windowmove 0 0 mousemove 1270 710");
        window.Host.StepUntil(() => window.Host.IsStill && !Input.HasRecentInput);
        window.Host.FreeUnusedMemory();

        window.Xdotool("search --name Test windowsize 1200 700");
        window.Host.StepUntil(() => Display.Width == 1200 && window.Host.IsStill);
        window.Host.Step(5);

        // Counts pixels on the virtual screen rather than in a capture, because a capture would
        // not reveal a part that never reached the window.
        Assert.Equal(1200 * 700, window.PixelsOnScreen(0x00FF00));
    }

    [Fact]
    public void Every_shader_compiles()
    {
        using var window = new RealWindow();
        Scenes.Add(new Camera { Position = new(0, 0, -50) });
        var mesh = Model.Parse("box #FFFFFF 0 0 0 9 9 9").Mesh;
        foreach (string path in Resources.List("shaders"))
        {
            // Skips shaders without a file and files without a blend line, which are not used as
            // materials here.
            if (Resources.FileOf(path, ".glsl") is not { } file || !File.ReadAllText(file).Contains("#pragma blend"))
                continue;
            var plain = new ShaderMaterial(path["shaders/".Length..]);
            // The copy gets each variant switched on, while the plain material stays as it is, so
            // both forms are compiled.
            var everyVariant = plain.Copy();
            foreach (string line in File.ReadLines(file).Where(line => line.StartsWith("#pragma variant")))
                everyVariant.Set(line.Split(' ')[3], 1);
            Scenes.Add(
                new Node(path, new MeshNode("Plain", mesh, plain), new MeshNode("Variants", mesh, everyVariant))
            );
        }

        // Shaders are compiled when they are first drawn, so the handler must be in place before
        // the step. A line of any severity fails the test.
        List<string> log = [];
        void Note(Severity severity, string line) => log.Add(line);
        EngineLog.Written += Note;
        window.Host.Step();
        // The event is static, so a handler that stayed would go on collecting lines from later
        // tests.
        EngineLog.Written -= Note;

        Assert.Empty(log);
    }

    [Fact]
    public void Whatever_fails_to_draw_is_logged_once_and_the_rest_of_the_world_is_still_drawn()
    {
        using var window = new RealWindow();
        Scenes.Add(new Camera { Orthographic = true, Position = new(0, 0, -50) });
        // Throws when its pixels are needed, so the failure happens during drawing and not here.
        var broken = Picture.Drawn(9, 9, _ => throw new InvalidOperationException());
        var box = Model.Parse("box #FFFFFF 0 0 0 9 9 9").Mesh;
        Scenes.Add(new SpriteNode("Sprite", broken));
        Scenes.Add(new MeshNode("Mesh", box, new ShaderMaterial("unlit").Set("_MainTex", broken)));
        Scenes.Add(new LineNode("Lines")).BeforeDrawing += () => throw new InvalidOperationException();
        Scenes.Add(
            new MeshNode("House", box, new("unlit")) { MakeWhenInView = () => throw new InvalidOperationException() }
        );
        var white = Picture.Drawn(1, 1, canvas => canvas.Clear(SKColors.White));
        Scenes.Add(new SpriteNode("Whole", white) { Size = new(20), Order = 1 });

        List<string> log = [];
        // Cuts the line at slashes and quotes and keeps the third piece, which is the node's name.
        // A change to the format of these messages breaks this.
        void Note(Severity severity, string line) => log.Add(line.Split('/', '\'')[2]);
        EngineLog.Written += Note;
        window.Host.Capture().Dispose();
        // Draws everything a second time, so an error that is logged per frame would appear twice.
        using var frame = SKBitmap.FromImage(window.Host.Capture());
        EngineLog.Written -= Note;

        // The intact sprite lies at the same place as the broken nodes and has a higher order, so
        // white shows that drawing went on after the failures.
        Assert.Equal(SKColors.White, frame.GetPixel(RealWindow.Width / 2, RealWindow.Height / 2));
        // The names are sorted, because the order in which the nodes fail does not matter.
        // Duplicates would remain and fail the test.
        Assert.Equal(["House", "Lines", "Mesh", "Sprite"], log.Order());
    }

    [Fact]
    public void Without_a_display_the_error_is_a_single_line()
    {
        RealWindow.UseDisplay("");

        // The constructor itself throws, so there is no host to dispose. The start of the program
        // shows this message to the player as it is, hence the demand for one line.
        var failure = Assert.Throws<DisplayException>(() => new SdlHost(new("Test", Path.GetTempPath())));

        Assert.Matches("^Test needs a display[^\n]*$", failure.Message);
    }

    /// <summary>
    /// Moves the focus with a key instead of a click, so that a test can send the key and the text
    /// in one go.
    /// </summary>
    sealed class ReturnOpens(TextField field) : Component
    {
        protected override void EachFrame()
        {
            if (Input.WasPressed(Key.Return))
                field.Focus();
        }
    }
}
