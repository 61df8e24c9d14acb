/*
 * Tests single interface widgets and helpers without starting a map. KitTest, given App.Boot,
 * supplies the canvas to which widgets are added and the host that steps frames and sends input. A
 * test typically builds a widget, wires its parts by hand, calls it, and steps the host where
 * layout or animation has to run before positions are read. Colours, causes of loss and timers
 * need no canvas and are called directly.
 */
using SkiaSharp;

namespace Tarsovin.Game.Tests;

public class HudWidgetTests() : KitTest(App.Boot)
{
    [Fact]
    public void Cards_receive_the_events_of_a_switch_in_order_and_a_forced_card_stays_visible()
    {
        var (heard, layout) = (new List<string>(), new CardLayout<int>(0));
        var (a, b) = (new TellingCard("a", heard), new TellingCard("b", heard));
        layout.Add("a", a);
        layout.Add("b", b);
        layout.Switch("a");
        heard.Clear();

        layout.Switch("b");
        // The incoming card is announced and reloaded before the outgoing one hears anything, and
        // it is told that it is shown only after the other has gone. Clearing the list above keeps
        // the first switch out of this record.
        Assert.Equal(["b will show", "b reloads", "a will hide", "a hid", "b showed"], heard);

        // The card is already current here. A forced switch must not hide it as its own
        // predecessor.
        layout.Switch("b", force: true);
        Assert.Equal((false, true), (a.Node.Active, b.Node.Active));
    }

    [Fact]
    public void Selecting_a_tab_raises_its_events_in_order_and_a_second_click_can_deselect_it()
    {
        var (heard, group) = (new List<string>(), new TabGroup());
        var tab = canvas.Add(
            new Tab
            {
                tabGroup = group,
                Name = "ROADS",
                allowDeselect = true,
            }
        );
        tab.OnClick += () => heard.Add("click");
        tab.OnSelect += () => heard.Add("on");
        tab.OnDeselect += () => heard.Add("off");
        group.OnDeselect += (_, _) => heard.Add("group off");
        group.OnSelect += (_, _) => heard.Add("group on");

        // The lookup ignores case, since the tab is called "ROADS".
        Assert.True(group.Select("roads"));
        Assert.True(tab.Selected);
        tab.Select();

        // The first selection raises the group's deselect event although nothing was selected
        // before, and the tab's own event comes last. The second one only deselects the tab and
        // raises no group event.
        Assert.Equal(["click", "group off", "group on", "on", "click", "off"], heard);
        Assert.False(tab.Selected);
    }

    [Fact]
    public void Buttons_with_a_counter_show_it_only_if_it_is_not_zero()
    {
        var government = new GovernmentButton { counter = new Label(), bubble = new Image() };
        var decisions = new NumberFillButton
        {
            gameView = new GameView3d(),
            numberText = new Label(),
            canvasGroup = new Widget(),
            backgroundImage = new Image(),
            circleImage = new Image(),
            button = new Button(),
        };
        canvas.Add(new Widget(government.bubble).With(government).With(decisions));

        government.SetCount(3);
        decisions.SetProgress(0.25f, 2);
        host.Step(30);
        Assert.Equal(("3", true), (government.counter.Text, government.bubble.IsLive));
        // While something is waiting, the background is completely filled whatever the progress.
        // Only with a count of 0 does it show the 0.25 that was passed.
        Assert.Equal(("2", 1), (decisions.numberText.Text, decisions.backgroundImage.FillAmount));

        government.SetCount(0);
        decisions.SetProgress(0.25f, 0);
        Assert.False(government.bubble.Visible || decisions.circleImage.Active);
        Assert.Equal(0.25f, decisions.backgroundImage.FillAmount);
    }

    [Fact]
    public void A_priority_button_is_filled_according_to_its_level()
    {
        var (plain, fill) = (new StateSprite(new Image()), new Image());
        var button = new PriorityButton
        {
            arrow = plain,
            icon = plain,
            gradientFill = new StateSprite(fill),
            title = new Label(),
            buttonLabel = new Label(),
        };

        button.SetProgress(0.4f);

        Assert.Equal((0.4f, 0.4f), (fill.FillAmount, button.gradientFill.material.GetFloat("_Fill")));
    }

    [Fact]
    public void A_toggle_shows_one_set_of_nodes_when_it_is_on_and_another_one_when_it_is_off()
    {
        var (on, off) = (new Widget(), new Widget());
        // The null among the targets has to be skipped. The toggle starts switched off, and its
        // targets must match that before any click.
        var toggle = canvas.Add(
            new Toggle().With(new UIMatchToggle { toggleTargets = [on, null], toggleTargetsInverts = [off] })
        );
        Assert.Equal((false, true), (on.Active, off.Active));

        toggle.Click();
        Assert.Equal((true, false), (on.Active, off.Active));
    }

    [Fact]
    public void A_drag_beside_a_list_can_be_passed_on_to_it()
    {
        var list = canvas.Add(new ScrollView(new Widget().Size(200, 2000)).Size(200, 400).Anchor(Anchor.Left));
        // The grip lies beside the list and passes its drag on through scrollRect. Dragging up by
        // 100 must scroll by at least 50 and, once settled, not beyond the range.
        var grip = canvas.Add(
            new Box().Size(400).Anchor(Anchor.Center).With(new vantor.engine.ui.UpdateScrollRect { scrollRect = list })
        );
        host.Step();

        host.Drag(MapPlayer.CentreOf(grip), MapPlayer.CentreOf(grip) + new Vector2(0, 100));
        host.Step(10);

        Assert.InRange(list.Offset, 50, list.Range);
    }

    [Fact]
    public void A_widget_can_be_aligned_with_a_widget_of_another_scale()
    {
        // At scale 2 the origin covers 200 by 100, so copying its size of 100 by 50 would not be
        // enough. Comparing both corners on the screen checks position and size together.
        var origin = canvas.Add(
            new Widget { Scale = new(2) }
                .Size(100, 50)
                .At(300, -200)
        );
        var target = canvas.Add(new Widget().Size(10).At(0, 0));
        host.Step();

        AutoArrow.MatchSize(origin, target);
        host.Step();

        Assert.InRange(Vector2.Distance(origin.ScreenRect.Min, target.ScreenRect.Min), 0, 1);
        Assert.InRange(Vector2.Distance(origin.ScreenRect.Max, target.ScreenRect.Max), 0, 1);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void The_shaft_of_an_arrow_with_a_short_last_leg_passes_behind_its_head(int up)
    {
        var bubble = canvas.Add(new Widget().Size(200, 100).At(0, 0));
        var target = canvas.Add(new Widget().Size(100, 100).At(-400, up * 70));
        var arrow = canvas.Add(new AutoArrow(bubble));
        arrow.PointAt(target);
        host.Step();
        using var shot = new SKBitmap(Display.Width, Display.Height);
        using var surface = new SKCanvas(shot);
        Interface.Paint(surface);

        // The head is 32 long and 40 wide. The shaft comes from the right.
        SKColor Seen(float right, float back)
        {
            var at = arrow.Tip!.Value + new Vector2(right, -up * back) * Interface.Scale;
            return shot.GetPixel((int)at.X, Display.Height - (int)at.Y);
        }
        // A point 26 to the side is outside the head, whose half width is 20. At 48 behind the tip
        // the shaft is found there in the colour of the head; at 32, level with the base of the
        // head, nothing is painted.
        Assert.Equal(Seen(0, 24), Seen(26, 48));
        Assert.Equal(SKColors.Empty, Seen(26, 32));
    }

    [Fact]
    public void A_timer_does_not_count_its_pauses()
    {
        Simulator.gameturn = 10;
        var timer = new Timer(5, TimerType.GameTurns, true);
        // The pauses last 3 and 2 turns, so a timer of 5 turns started at 10 ends at 10 + 5 + 5 =
        // 20. At turn 19 it has counted 9 - 5 = 4 turns, which is 4 / 5 = 0.8.
        foreach (var (from, to) in new[] { (11, 14), (15, 17) })
        {
            Simulator.gameturn = from;
            timer.Pause();
            Simulator.gameturn = to;
            timer.Resume();
        }

        Simulator.gameturn = 19;
        Assert.False(timer.Elapsed());
        Assert.Equal(0.8f, timer.progression);
        Simulator.gameturn = 20;
        Assert.True(timer.Elapsed());
        // The turn is static and would otherwise carry over into other tests.
        Simulator.gameturn = 0;
    }

    [Fact]
    public void The_main_causes_of_loss_are_the_recent_ones_unless_an_older_loss_is_larger()
    {
        // Builds a history whose last step alone holds the recent change: "new" is 0 six times and
        // then -1, while "old" stays at -7 throughout.
        AuthorityCard.Bundle Cause(string name, float old, float recent)
        {
            var cause = new AuthorityCard.Bundle(name, name, null, new Line(0, 1, 2, Color.Red, name, 0, false), true);
            for (int turn = 0; turn < 6; turn++)
                cause.Add(old);
            cause.Add(old + recent);
            return cause;
        }
        List<AuthorityCard.Bundle> causes =
        [
            Cause("slight", -5, 0),
            Cause("old", -7, 0),
            Cause("new", 0, -1),
            Cause("worst", 0, -3),
        ];
        causes.Sort(AuthorityCard.GetMostRecentLoss);
        string Picked(int rows) =>
            string.Join(' ', AuthorityCard.PickMajorCauses(causes, rows, 60).Select(cause => cause.ident));

        Assert.Equal("worst new old", Picked(4));
        // With two rows, "slight" with its older loss of 5 takes the place of "new", which lost
        // only 1.
        Assert.Equal("worst slight", Picked(2));
        Assert.Equal("", Picked(0));
    }

    /// <summary>
    /// Names are matched with their case, and channels of rgb are fractions of 1.
    /// </summary>
    [Theory]
    [InlineData("rgb(0.5, 0.5, 0.5)", true)]
    [InlineData("LightGrey", true)]
    [InlineData("lightgray", false)]
    [InlineData("transparent", false)]
    [InlineData("#8", false)]
    public void The_interface_knows_the_same_colours_as_the_sheets(string text, bool parses) =>
        Assert.Equal(parses, Colors.TryParseColor(text, out _));

    [Fact]
    public void Colours_can_be_lightened_and_complemented_and_found_by_name()
    {
        // Each channel moves half of its way to 1, so 0 becomes 0.5 and 0.5 becomes 0.75. Alpha
        // stays at 0.25.
        Assert.Equal(new Color(0.5f, 0.75f, 1, 0.25f), Colors.Lighten(new Color(0, 0.5f, 1, 0.25f), 0.5f));
        Assert.Equal(Colors.Cyan, Colors.Compliment(Colors.Red));
        Assert.Equal(141, Colors.htmlColors.Count);
    }

    [Fact]
    public void A_display_cut_out_on_one_side_adds_the_same_margin_to_the_other_side()
    {
        var usual = NativeTools.ReadSafeInsets;
        NativeTools.ReadSafeInsets = () => (0, 40, 0, 0);
        App.sharedSettings.androidInsets = true;

        var hud = canvas.Add(new Widget().Fill().With(new SafeArea()));
        host.Step();
        // The static reader is put back before the assertions, so a failing one cannot leave the
        // false inset behind.
        NativeTools.ReadSafeInsets = usual;

        Assert.Equal(40, hud.ScreenRect.X, 0.01f);
        Assert.Equal(Display.Width - 40, hud.ScreenRect.XMax, 0.01f);
    }

    sealed class TellingCard(string name, List<string> heard) : Card<int>
    {
        public override void OnWillShow(ICard<int>? previous) => heard.Add($"{name} will show");

        public override void OnReload() => heard.Add($"{name} reloads");

        public override void OnWillHide(ICard<int>? next) => heard.Add($"{name} will hide");

        public override void OnDidHide(ICard<int>? next) => heard.Add($"{name} hid");

        public override void OnDidShow(ICard<int>? previous) => heard.Add($"{name} showed");
    }
}
