/*
 * Checks which widget receives hovering, clicks and touches, and when tooltips appear. The tests
 * drive the inherited host with simulated input, and the handlers made by Hear write words into
 * one list, whose content and order are then compared. Steps of the host let time pass for
 * tooltips, dialogs and scene changes. Widgets shown without an anchor are expected around Middle,
 * the centre of the 1920 by 1080 screen.
 */
using static Tarsovin.Engine.Layouts;

namespace Tarsovin.Engine.Tests;

public class PointerTests : InterfaceTest
{
    static readonly Vector2 Middle = new(960, 540);

    /// <summary>
    /// Starts empty in every test, because xUnit creates a new instance of the class for each one.
    /// </summary>
    readonly List<string> heard = [];

    Action Hear(string what) => () => heard.Add(what);

    [Fact]
    public void Widgets_under_a_point_are_returned_from_front_to_back_without_transparent_ones()
    {
        var front = Show(Block(50, 50), order: 5);
        var inner = Block(80, 80);
        // The inner block is large enough to cover Middle, but its mask is 20 wide and 100 to the
        // side, so it must not be hit.
        var maskedAway = Stack(Block(900, 900).At(0, 0)).Size(20).Masked().At(100, 0);
        var back = Show(
            new Box(inner, new Label("text"), Block(90, 90).ClickThrough(), Block(90, 90).Opacity(0), maskedAway).Size(
                300
            )
        );

        Assert.Equal([front, inner, back], Interface.HitAll(Middle));
        host.MovePointer(Middle);
        Assert.True(Interface.IsPointerOver);
        host.MovePointer(new(10, 10));
        Assert.False(Interface.IsPointerOver);
    }

    [Fact]
    public void A_click_needs_press_and_release_on_an_enabled_button()
    {
        var button = new Button(Block(20, 20)).Size(100).OnClick(Hear("click"));
        var group = Show(Stack(button).Size(400));
        for (int i = 0; i < 20; i++)
            Click(button);
        Assert.Equal(20, heard.Count);

        heard.Clear();
        // The button reaches 50 from Middle, so this drag releases outside it. The right click and
        // the click in a disabled group must stay silent as well, hence a single check at the end.
        host.Drag(Middle, Middle + new Vector2(100, 0));
        host.Click(Middle, MouseButton.Right);
        group.Interactable = false;
        Click(button);
        Assert.Empty(heard);
    }

    [Fact]
    public void A_scene_that_a_button_closes_can_be_garbage_collected_before_the_next_one_is_created()
    {
        WeakReference? left = null;
        bool isGone = false;
        Scenes.Register(
            "First",
            () =>
            {
                // The button exists as a local in this factory alone, so the test itself keeps
                // nothing but the weak reference. The scene change is requested during the
                // button's own click, when the interface is still busy with it.
                var button = new Button().Size(100).OnClick(() => Scenes.Load("Second"));
                left = new(button);
                return new Canvas(button);
            }
        );
        Scenes.Register(
            "Second",
            () =>
            {
                GC.Collect();
                // The pattern is also false for null, so the test fails if the first scene was
                // never built.
                isGone = left is { IsAlive: false };
                return new Node("Second");
            }
        );

        Scenes.Load("First");
        host.Step(2);
        host.Click(Middle);
        host.Step(2);

        Assert.True(Scenes.IsLoaded("Second"));
        Assert.True(isGone);
    }

    [Fact]
    public void A_tap_shows_the_tooltip_of_a_number_until_the_next_touch_but_clicks_a_button()
    {
        Interface.IsForFingers = true;
        var figure = Block(100, 100).Tooltip(() => "Why");
        var button = new Button().Size(100).Tooltip("Do").OnClick(Hear("click"));
        Show(Row(figure, button).Gap(200).AlignMiddle());
        // Looks for any active tooltip, so the last check covers both the one of the number and
        // the button's own.
        bool Explains() => Interface.Overlay.Children.Any(box => box is { Name: "Tooltip", Active: true });

        host.Tap(figure.ScreenRect.Center);
        host.Step(3);
        Assert.True(Explains());

        host.Tap(button.ScreenRect.Center);
        host.Step(3);
        Assert.Equal(["click"], heard);
        Assert.False(Explains());
    }

    [Fact]
    public void A_finger_clicks_and_does_not_leave_a_widget_highlighted()
    {
        var button = Show(new Button().Size(100).OnClick(Hear("click")));
        host.Send(
            new InputEvent.Touched(3, TouchPhase.Began, Middle),
            new InputEvent.Touched(3, TouchPhase.Ended, Middle)
        );
        // A cancelled touch must end the press without a click, so one click is heard from two
        // touches.
        host.Send(
            new InputEvent.Touched(3, TouchPhase.Began, Middle),
            new InputEvent.Touched(3, TouchPhase.Canceled, Middle)
        );

        Assert.Equal(["click"], heard);
        Assert.False(button.IsHovered || button.IsPressed);
    }

    [Fact]
    public void A_touch_beside_a_small_control_hits_it_unless_it_is_on_another_one()
    {
        Interface.IsForFingers = true;
        var (small, other) = (
            new Button().Size(40).OnClick(Hear("small")),
            new Button().Size(40, 200).OnClick(Hear("other"))
        );
        var row = Show(Row(small, other).Gap(10).AlignMiddle());
        var covered = Show(new Button().Size(40).At(0, 300).OnClick(Hear("covered")));
        Show(new Box().Size(200).At(0, 300), order: 1);

        foreach (
            var (at, what) in new[]
            {
                (small.ScreenRect.Center + new Vector2(-48, 48), "small"),
                (small.ScreenRect.Center + new Vector2(-56, 0), ""),
                (small.ScreenRect.Center + new Vector2(24, 0), "small"),
                (small.ScreenRect.Center + new Vector2(31, 0), "other"),
                (covered.ScreenRect.Center + new Vector2(25, 0), ""),
            }
        )
        {
            heard.Clear();
            host.Tap(at);
            Assert.Equal(what, string.Concat(heard));
        }
    }

    [Fact]
    public void Taps_but_not_drags_are_ignored_while_a_dialog_appears_or_disappears()
    {
        Interface.IsForFingers = true;
        var behind = Show(new Button().Size(100).OnClick(Hear("behind")));
        // Lets the first button settle, so that later ignored taps are due to the dialog.
        host.Step(30);
        var dialog = Show(new Scrim(new Button().Size(100).At(0, 0).OnClick(Hear("dialog"))).Fill(), order: 1);

        // Too early, so it is ignored. The tap after 20 frames reaches the dialog, and the one
        // directly after hiding it is ignored again.
        host.Tap(Middle);
        host.Step(20);
        host.Tap(Middle);
        dialog.Active = false;
        host.Tap(Middle);
        host.MovePointer(Middle);
        host.Press();
        // The drag is accepted during the same period and presses the button behind. It is
        // released 100 from the centre, outside the button, and so adds no click.
        host.Glide(Middle + new Vector2(100, 0));
        Assert.True(behind.IsPressed);
        host.Release();
        host.Step(20);
        host.Tap(Middle);

        Assert.Equal(["dialog", "behind"], heard);
    }

    [Fact]
    public void A_widget_is_hovered_together_with_its_children_until_it_is_hidden()
    {
        var card = Show(new Box(Block(20, 20)).Size(200).OnHover(Hear("enter"), Hear("leave")));
        // Starts on the card beside its child and then moves onto the child, which must not count
        // as leaving the card.
        host.MovePointer(Middle + new Vector2(50, 0));
        host.MovePointer(Middle);
        card.Active = false;
        host.Step();

        Assert.Equal(["enter", "leave"], heard);
    }

    [Fact]
    public void An_exception_in_a_click_handler_is_logged_and_the_next_click_works()
    {
        // The handler that records comes before the one that throws, so both clicks are heard
        // despite the exceptions.
        var button = Show(
            new Button().Named("Faulty").OnClick(Hear("click")).OnClick(() => throw new InvalidOperationException())
        );
        EngineLog.PrintFrom = null;
        Click(button);
        Click(button);
        EngineLog.PrintFrom = Severity.Warning;

        Assert.Equal(2, heard.Count);
        // Counts the expected errors and takes them out of the inherited list in one go.
        Assert.Equal(2, errors.RemoveAll(error => error.Contains("Faulty")));
    }

    [Fact]
    public void A_tooltip_appears_after_a_delay_inside_the_screen_and_disappears_when_the_pointer_leaves()
    {
        var icon = Show(Stack().Size(20).Anchor(Anchor.BottomRight).Tooltip("A long word about this corner"));
        host.MovePointer(icon.ScreenRect.Center);
        Assert.Null(Interface.Overlay.GetInChildren<Label>());

        host.Step(40);
        var tip = Interface.Overlay.Need<Box>();
        // The icon fills the lowest 20 pixels of the corner, so the tooltip has to be above it and
        // within the right edge.
        Assert.True(tip is { IsLive: true, ScreenRect: { XMax: <= 1920, Y: >= 20 } });
        host.MovePointer(Middle);
        Assert.False(tip.IsLive);
    }

    [Fact]
    public void The_amounts_in_a_tooltip_are_in_a_column_beside_their_wrapped_names()
    {
        string cause = string.Join(' ', Enumerable.Repeat("cause", 20));
        var figure = Show(Stack().Size(20).Anchor(Anchor.Center).Tooltip(() => $"Why\n{cause}\t-5\nPay\t+12"));
        host.MovePointer(figure.ScreenRect.Center);
        host.Step(40);

        // The tab separates a name from its amount, and each becomes a label of its own that can
        // be found by its text.
        var texts = Interface.Overlay.GetAllInChildren<Label>().ToDictionary(label => label.Text);
        Assert.Equal(texts["-5"].ScreenRect.XMax, texts["+12"].ScreenRect.XMax, 1f);
        Assert.True(texts[cause].ScreenRect.XMax < texts["-5"].ScreenRect.X);
        Assert.True(texts[cause].ScreenRect.Height > 1.5f * texts["Pay"].ScreenRect.Height);
    }

    [Fact]
    public void The_tooltip_of_a_widget_in_a_column_at_the_edge_of_the_screen_covers_none_of_the_column()
    {
        var chip = Stack().Size(60).Tooltip("A long word about this one");
        Show(Column(Stack().Size(60), chip, Stack().Size(60)).Anchor(Anchor.Left));

        host.MovePointer(chip.ScreenRect.Center);
        host.Step(40);

        // The column is 60 wide like the chip, so a tooltip to the right of the chip clears the
        // neighbours above and below too.
        Assert.True(Interface.Overlay.Need<Box>().ScreenRect.X >= chip.ScreenRect.XMax);
    }
}
