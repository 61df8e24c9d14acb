/*
 * Drives the controls with simulated pointer, wheel and key input and checks the state they end up
 * in. A test usually passes a node to Show, which puts it on a canvas and runs one step, then acts
 * through the inherited host and reads the control's properties. Input, Interface and the open
 * dropdown are reached through static members, so the tests share them. Disposing the base class
 * also fails a test that logged a warning or an error.
 */
using static Tarsovin.Engine.Layouts;

namespace Tarsovin.Engine.Tests;

public class ControlTests : InterfaceTest
{
    /// <summary>
    /// Centre of the 1920 by 1080 screen; a node shown with only a size lies around it, so gestures
    /// that start here hit that node.
    /// </summary>
    static readonly Vector2 Middle = new(960, 540);

    [Fact]
    public void Setting_a_value_in_code_calls_its_handler_once_if_it_has_changed()
    {
        var heard = new List<object>();
        var (toggle, slider, dropdown, field) = (
            new Toggle(),
            new Slider { Max = 10, Step = 2 },
            new Dropdown { Options = ["a", "b"] },
            new TextField()
        );
        toggle.Changed += value => heard.Add(value);
        slider.Changed += value => heard.Add(value);
        dropdown.Changed += value => heard.Add(value);
        field.Changed += heard.Add;
        // The second pass assigns the same raw values, 4.4 and 7, which again become 4 (step 2)
        // and 1 (last index). The handlers stay silent only if the comparison uses the adjusted
        // value.
        for (int i = 0; i < 2; i++)
        {
            toggle.IsOn = true;
            slider.Value = 4.4f;
            dropdown.Value = 7;
            field.Text = "x";
        }

        Assert.Equal([true, 4f, 1, "x"], heard);
    }

    [Fact]
    public void A_disabled_button_is_translucent_but_not_the_buttons_of_a_window_that_fades_out()
    {
        var button = new Button();
        var window = Show(Stack(button));

        window.Interactable = false;
        Assert.Equal(1, button.ShownOpacity);
        // Only the button's own flag halves its opacity; the one inherited from the window left it
        // at 1.
        button.Interactable = false;
        Assert.Equal(0.5f, button.ShownOpacity);
    }

    [Fact]
    public void One_toggle_of_a_group_is_always_on()
    {
        var group = new ToggleGroup();
        var (first, second) = (new Toggle { Group = group, IsOn = true }, new Toggle { Group = group });
        Show(Row(first.Grow(), second.Grow()));
        Click(second);
        Click(second);

        Assert.Equal((false, true), (first.IsOn, second.IsOn));
    }

    [Fact]
    public void A_slider_follows_a_drag_past_its_end()
    {
        var slider = Show(new Slider { Max = 50 }.Size(200, 40));
        Click(slider);
        Assert.Equal(25, slider.Value);
        // The drag ends far outside the 200 by 40 slider, which must keep following the pointer
        // and clamp at Max.
        host.Drag(Middle, new(1900, 100));
        Assert.Equal(50, slider.Value);
    }

    [Fact]
    public void A_dropdown_opens_inside_the_screen_and_accepts_a_choice_and_closes_after_a_click_elsewhere()
    {
        var dropdown = Show(
            new Dropdown { Options = ["a", "b", "c"] }
                .Size(200, 48)
                .Anchor(Anchor.BottomLeft)
        );
        Click(dropdown);
        // The choices are buttons in the overlay, and index 2 is "c". The click goes to a screen
        // position, so the list has to open on screen although the dropdown sits in the bottom
        // corner.
        Click(Interface.Overlay.GetAllInChildren<Button>()[2]);
        Assert.Equal((2, "c", false), (dropdown.Value, dropdown.Caption.Text, Dropdown.Opened == dropdown));

        Click(dropdown);
        host.Click(Middle);
        Assert.Equal((2, false), (dropdown.Value, Dropdown.Opened == dropdown));
    }

    [Fact]
    public void A_text_field_edits_at_the_caret_within_its_limit_and_releases_the_keyboard()
    {
        string? submitted = null;
        var field = Show(new TextField { MaxLength = 8 }.Size(400, 48));
        field.Submitted += text => submitted = text;
        Click(field);
        host.Type("Dusk😀");
        // Backspace removes the whole emoji, two UTF-16 units, leaving "Dusk"; the left arrow and
        // Delete then take the "k".
        host.Tap(Key.Backspace);
        host.Tap(Key.LeftArrow);
        host.Tap(Key.Delete);
        // Puts the caret right after the "D" of "Dus". With a limit of 8 only five of the seven
        // typed letters fit, giving "Dангелus".
        host.Click(new(field.ScreenRect.X + 16 + field.Placeholder.Measure("D").X, Middle.Y));
        host.Type("ангелов");
        Assert.True(Input.IsTyping && Interface.TakesKeys);

        host.Tap(Key.Return);
        host.Type("ignored");
        Assert.Equal(("Dангелus", "Dангелus", false), (field.Text, submitted, Input.IsTyping));

        // Seven letters and a two-unit emoji make 9 units; the cut at 8 must drop the emoji whole,
        // not leave half a pair.
        field.Text = "starman😀";
        Assert.Equal("starman", field.Text);
    }

    [Fact]
    public void No_letter_is_lost_or_late_when_a_key_opens_a_field_and_typing_goes_on_at_once()
    {
        var field = Show(new TextField().Size(400, 48));
        foreach (char letter in "\rhello")
        {
            Input.Post(new InputEvent.KeyChanged((Key)letter, IsDown: true));
            if (letter != '\r')
                Input.Post(new InputEvent.Typed(letter.ToString()));
            Input.Post(new InputEvent.KeyChanged((Key)letter, IsDown: false));
        }
        // Everything is queued before this step, yet the field gets focus only after it, so the
        // letters must wait in the queue behind Return.
        host.Step();
        Assert.True(Input.WasPressed(Key.Return));
        field.Focus();
        host.Step(2);

        Assert.Equal("hello", field.Text);
    }

    [Fact]
    public void A_held_key_is_released_in_time_although_it_repeats_faster_than_the_frame_rate()
    {
        var field = Show(new TextField { Text = "12345678" }.Size(400, 48));
        Click(field);
        host.Tap(Key.End);

        // Repeated downs without an up stand for a held key; five of them shorten eight characters
        // to three, and the release must be handled within the same two steps.
        for (int i = 0; i < 5; i++)
            Input.Post(new InputEvent.KeyChanged(Key.Backspace, IsDown: true));
        Input.Post(new InputEvent.KeyChanged(Key.Backspace, IsDown: false));
        host.Step(2);

        Assert.Equal("123", field.Text);
        Assert.False(Input.IsDown(Key.Backspace));
    }

    [Fact]
    public void Dragging_a_list_scrolls_it_without_clicking_a_row_and_the_wheel_stops_at_its_end()
    {
        int clicks = 0;
        var rows = Enumerable.Range(0, 10).Select(_ => new Button().Height(100).OnClick(() => clicks++)).ToList();
        var scroll = Show(new ScrollView(rows).Size(300, 400));
        // Y grows upwards, so the pointer rises from 10 to 90 above the middle and the offset
        // becomes 80.
        host.MovePointer(Middle + new Vector2(0, 10));
        host.Press();
        host.Glide(Middle + new Vector2(0, 90));
        Assert.Equal(80, scroll.Offset);
        host.Release();
        Assert.Equal(0, clicks);

        host.Scroll(-50);
        host.Step(60);
        // Equal lower edges mean the end is reached: 1000 of rows in a view of 400, an offset of
        // 600.
        Assert.Equal(scroll.ScreenRect.Y, rows[^1].ScreenRect.Y);
        scroll.Reveal(rows[1]);
        Assert.Equal(100, scroll.Offset);
    }

    [Fact]
    public void A_long_list_creates_only_enough_rows_to_fill_its_view_and_shows_the_right_ones()
    {
        int made = 0;
        var list = Show(new RecyclingList().Size(300, 400).Gap(10));
        list.Show(
            [.. Enumerable.Range(0, 10_000)],
            40,
            () => new Label().CatchingPointer().Set(_ => made++),
            (label, row) => label.Text = $"{row}"
        );
        list.JumpTo(5000);
        host.Step();
        // Rows repeat every 50 and 5000 is at the top. The point is 20 above the middle, 180 below
        // the top, inside 5003, which covers 150 to 190.
        Assert.Equal("5003", Assert.IsType<Label>(Interface.Hit(Middle + new Vector2(0, 20))).Text);
        // Eight rows fill the view; the count includes the jump, so rows must be reused.
        Assert.InRange(made, 8, 10);

        list.Show([7], 40, () => new Label(), (label, row) => label.Text = $"{row}");
        Assert.Equal("7", Assert.Single(list.GetAllInChildren<Label>()).Text);
    }

    [Theory]
    [InlineData(-20, 1)]
    [InlineData(-120, 2)]
    [InlineData(120, 0)]
    public void A_pager_stops_at_a_page_after_a_swipe(float swipe, int page)
    {
        Box[] pages = [new(), new(), new()];
        var pager = Show(new Pager(pages).Size(400, 300));
        pager.Page = 1;
        // Lets the move to page 1 settle before the swipe starts.
        host.Step(60);
        host.Drag(Middle, Middle + new Vector2(swipe, 0));
        host.Step(60);

        Assert.Equal((page, pager.ScreenRect), (pager.Page, pages[page].ScreenRect));
    }
}
