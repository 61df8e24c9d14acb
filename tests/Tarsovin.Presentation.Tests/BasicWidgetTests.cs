/*
 * Drives scroll lists, buttons, a screen scaler, map text and a progress bar through the headless
 * host that KitTest supplies. A test places widgets on the shared canvas or nodes in the scene,
 * sends input or changes the display where it needs to, and lets frames pass with Step. It then
 * compares positions, click counts or texts with exact numbers.
 */
namespace Tarsovin.Presentation.Tests;

public class BasicWidgetTests : KitTest
{
    [Theory]
    [InlineData("plain", -1, 1096)]
    [InlineData("plain", 1, 904)]
    [InlineData("recycling", 1, 904)]
    [InlineData("drop-down", 1, 904)]
    public void Inverted_scrolling_inverts_the_mouse_wheel_in_every_list(string kind, int setting, float offset)
    {
        // The setting is read through a delegate. From an offset of 1000, one wheel notch of -1
        // moves the list by 96: to 904 with a setting of 1, and to 1096 with -1.
        VantorScrollRect.InvertScrolling = () => setting;
        var list = kind switch
        {
            "plain" => canvas.Add(Theme.Scroll(new Widget().Height(5000)).Size(400).At(0, 0)),
            "recycling" => canvas.Add(Theme.List().Size(400).At(0, 0)),
            _ => OpenedList(),
        };
        (list as RecyclingList)?.Show(new int[50], 100, () => new Widget(), (_, _) => { });
        // The wheel acts on the list under the pointer, so the pointer has to be over the list
        // before it is scrolled.
        host.MovePointer(list.ScreenRect.Center);
        host.Step(2);
        list.Offset = 1000;

        host.Scroll(-1);
        // Ninety steps leave time for the movement to end, because the offset is compared exactly.
        host.Step(90);

        Assert.Equal(offset, list.Offset);

        ScrollView OpenedList()
        {
            ScrollView? opened = null;
            var dropdown = canvas.Add(Theme.Dropdown(new string[50]).At(0, 0));
            // The handler must be attached before Open, which hands over the list that it creates
            // through this event.
            dropdown.ListOpened += it => opened = it;
            dropdown.Open();
            return Assert.IsType<ScrollView>(opened);
        }
    }

    [Fact]
    public void A_button_can_be_clicked_through_its_touch_zone_and_two_delayed_clicks_count_once()
    {
        int clicks = 0;
        // The button lies 400 units to the side, so a click in the middle of the screen can reach
        // it only through the zone.
        var button = canvas.Add(new VantorButton().Size(40).At(400, 0).OnClick(() => clicks++));
        canvas.Add(
            new TouchZone { button = button }
                .Size(200)
                .At(0, 0)
        );
        host.Step();

        host.Click(Display.Size / 2);
        Assert.Equal(1, clicks);

        // Both routines are pending at once. Neither has clicked before a frame passes, and five
        // steps later the count has risen from 1 to 2, not to 3.
        button.StartRoutine(button.OpenWithDelay());
        button.StartRoutine(button.OpenWithDelay());
        Assert.Equal(1, clicks);
        host.Step(5);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_polygon_button_accepts_touches_only_inside_it_and_clicks_wherever_they_end()
    {
        var eye = Scenes.Add(
            new Camera("Eye")
            {
                Tag = Camera.MainTag,
                Orthographic = true,
                OrthographicSize = 500,
                Position = new(0, 0, -100),
            }
        );
        Scenes.Add(new InputEvents { mainCamera = eye });
        var node = new Node("Triangle");
        var button = node.Attach(new VantorPolygonButton { col = node.Attach(new PolygonCollider()) });
        // A point of this triangle satisfies x + y ≤ 200. So (150, 150) is outside although it
        // lies within the bounding square, and (50, 50) is inside.
        button.SetPath([new(0, 0), new(200, 0), new(0, 200)]);
        Scenes.Add(node);
        int clicks = 0;
        button.onClick += () => clicks++;
        Vector2 Pixel(float both) => eye.WorldToScreen(new(both, both, 0)).XY();

        host.Tap(Pixel(150));
        Assert.Equal(0, clicks);

        // The touch begins inside at (50, 50) and ends outside at (300, 300). It still counts,
        // since the place where it began decides.
        host.Swipe(Pixel(50), Pixel(300));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void An_inverse_scaler_keeps_its_size_in_pixels_on_every_screen()
    {
        var mark = canvas.Add(new Widget().Size(100).At(0, 0).With(new InverseCanvasScaler { scaleCanvas = canvas }));

        Display.SetMode(960, 540, fullScreen: false);
        host.Step(2);

        Assert.Equal(100, mark.ScreenRect.Width, 0.01f);
    }

    [Theory]
    [InlineData(0, 500, "a\nb\nc\nd")]
    [InlineData(40, 500, "ab\ncd")]
    [InlineData(40, 40, "ab")]
    public void Text_on_the_map_is_wrapped_to_its_width_and_truncated_below_its_height(
        float width,
        float height,
        string shown
    )
    {
        var text = Scenes.Add(
            new VantorText
            {
                horizontalWrap = TextPreset.HorizontalWrap.Wrap,
                verticalWrap = TextPreset.VerticalWrap.Truncate,
                wrappedWidth = width,
                wrappedHeight = height,
            }
        );

        // With a width of 0 every letter gets its own line and the space disappears. A width of 40
        // holds two letters, and a height of 40 holds one line, so "cd" is dropped.
        text.Text("ab cd");

        Assert.Equal(shown, text.meshRenderer.Text);
    }

    [Theory]
    [InlineData(-10, 0.1f, 0)]
    [InlineData(10, 0, 0.6f)]
    public void A_preview_changes_the_benchmark_if_there_is_one(float change, float deduction, float preview)
    {
        var (marker, taken, ahead) = (new Meter(), new Meter(), new Meter());
        var bar = new ProgressIndicator
        {
            progress = canvas.Add(new Meter().Size(200, 16).At(0, 0)),
            preview = ahead,
            benchmark = marker,
            benchmarkDeduction = taken,
        };

        // The bar is 200 wide, so a benchmark of 50 out of 100 puts the marker at 100. A change of
        // -10 fills the deduction to 0.1 and leaves the preview empty, while +10 fills the preview
        // to (50 + 10) / 100 = 0.6.
        bar.SetBenchmark(50);
        bar.SetPreviewValue(change);

        Assert.Equal(100, marker.Width);
        Assert.Equal(deduction, taken.FillAmount, 0.001f);
        Assert.Equal(preview, ahead.FillAmount, 0.001f);
    }
}
