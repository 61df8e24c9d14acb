/*
 * Checks the panel from which attachments are dragged onto units, and several small widgets: the
 * deploy button, a progress bar, a perk card and a state selector. The panel tests set the stock
 * of each kind directly and call ReloadGUI or CycleAttachment, or let a MapPlayer drag and tap
 * like a player while frames are played. The bar and the selector are tested without a game.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Game.Tests;

public class AttachmentAndWidgetTests
{
    [Fact]
    public void The_panel_shows_what_was_last_received_and_taps_go_round_the_kinds_until_none_is_in_stock()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var panel = game.World.tokenAttachments;
        foreach (var button in new[] { panel.all[0], panel.all[2] })
        {
            button.IncreaseAvailable(1);
            panel.ReloadGUI(button);
        }
        Assert.Equal(AttachmentType.RemoteSpecialist, panel.current.type);

        // The kind after the specialist has no stock and is skipped, so the cycle wraps round to
        // the tank at index 0.
        panel.CycleAttachment(AttachmentType.RemoteSpecialist);

        Assert.Equal(AttachmentType.Tank, Assert.Single(panel.all, button => button.Node.Active).type);

        // With nothing left in stock, cycling hides the whole panel instead of leaving an empty
        // button.
        panel.all.ForEach(button => button.available = 0);
        panel.CycleAttachment(AttachmentType.Tank);
        Assert.False(panel.Node.Active);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_drag_that_an_open_card_refuses_does_not_switch_to_the_next_kind_like_a_tap(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7, touch: touch).PlayTurns(1);
        var (panel, map) = (game.World.tokenAttachments, new MapPlayer(game.Driver, touch));
        map.AwaitClearView();
        panel.all.ForEach(button => button.available = 1);
        panel.ReloadGUI(panel.current);
        game.World.gameView.ShowDialog("Rain", "It rains.", "news");
        // The card needs frames to open before the drag starts, or there would be nothing to
        // refuse it.
        game.PlayFrames(60);

        map.StartDrag(MapPlayer.CentreOf(panel.current.Node), map.OnScreen(game.Home));
        map.Drop();
        game.PlayFrames(60);
        Assert.Equal(AttachmentType.Tank, panel.current.type);

        // The same button does react to a tap, which shows that the drag above was refused and the
        // panel was not simply dead.
        map.Click(MapPlayer.CentreOf(panel.current.Node));
        game.PlayFrames(2);
        Assert.Equal(AttachmentType.RuralSpecialist, panel.current.type);
    }

    [Fact]
    public void A_tank_that_is_dropped_next_to_a_unit_on_its_way_home_goes_to_its_successor()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var (panel, map) = (game.World.tokenAttachments, new MapPlayer(game.Driver));
        map.AwaitClearView();
        // With the clock stopped, the withdrawing soldier does not walk away before the drop.
        game.WithClockStopped();
        Soldier[] units = [game.Deploy<IntSoldier>(), game.Deploy<NatSoldier>()];
        units[0].Withdraw();
        panel.all[0].available = 1;
        // Setting the count directly does not show the panel, so it is switched on by hand.
        panel.Node.Active = true;
        panel.ReloadGUI(panel.all[0]);
        game.PlayFrames(20);

        // At 0.4 of the way the drop is closer to the first unit, so distance alone would choose
        // the one that is leaving.
        var nearerToTheFirst = Vector2.Lerp(MapPlayer.OnScreen(units[0]), MapPlayer.OnScreen(units[1]), 0.4f);
        map.StartDrag(MapPlayer.CentreOf(panel.current.Node), nearerToTheFirst);
        map.Drop();
        game.PlayFrames(2);

        Assert.Equal([AttachmentType.None, AttachmentType.Tank], units.Select(unit => unit.attachment));
    }

    [Fact]
    public void A_saved_count_of_an_unknown_kind_does_not_overwrite_the_tanks()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var stock = game.World.tokenAttachments.all;
        stock[0].available = 2;
        stock[1].available = 9;
        stock[2].available = 3;
        // The count of 9 belongs to the unknown kind. If it were given to the first button, the
        // tanks would come back as 9 instead of 2.
        stock[1].type = (AttachmentType)77;
        game.QuickSave();
        // The expected error has to be announced before Reload, which is what raises it.
        game.ExpectError("Could not find TokenAttachmentButton for type '77'");

        Assert.Equal([2, 0, 3, 0], game.Reload().World.tokenAttachments.all.Select(button => button.available));
    }

    [Fact]
    public void The_deploy_button_shows_while_it_has_a_count_and_puts_a_soldier_at_headquarters()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var (view, label) = (game.World.gameView, Theme.Text());
        // The label also serves as the group, so its opacity shows whether the button has faded in
        // after the 90 frames.
        var button = view
            .Node.Add(label)
            .Attach(
                new DeployButton
                {
                    label = label,
                    group = label,
                    gameView = view,
                }
            );

        button.SetCount(1200);
        game.PlayFrames(90);
        button.OnClick();

        Assert.Equal(("1200", 1f), (label.Text, label.Opacity));
        Assert.Single(game.Home.tokens.GetTokens<IntSoldier>());
    }

    /// <summary>
    /// A gain leaves the fill at the value and puts the preview at the sum: 40 and 20 give 0.4 and
    /// 0.6. A loss swaps them, so 40 and -15 give a fill of 0.25 with the preview at 0.4. A loss
    /// greater than the value, 10 and -15, keeps the fill at 0.1 and empties the preview. Values
    /// above 100 fill the bar.
    /// </summary>
    [Theory]
    [InlineData(40, 20, 0.4f, 0.6f)]
    [InlineData(40, -15, 0.25f, 0.4f)]
    [InlineData(10, -15, 0.1f, 0)]
    [InlineData(150, 0, 1, 1)]
    public void An_expected_gain_is_shown_after_the_fill_and_an_expected_loss_inside_it(
        float value,
        float change,
        float fill,
        float preview
    )
    {
        var bar = new ProgressIndicator { progress = new Meter(), preview = new Meter() };

        bar.SetValue(value, change);

        Assert.Equal(fill, bar.progress.FillAmount, 0.001f);
        Assert.Equal(preview, bar.preview.FillAmount, 0.001f);
    }

    /// <summary>
    /// Counts outside the range are limited to it, so 0 shows one star and 99 shows five.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 3)]
    [InlineData(99, 5)]
    public void A_card_of_a_perk_shows_from_one_to_five_stars(int stars, float shown)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var perk = Perk.CreateGenericPerk(PerkType.PLAYER_MAJOR, "Title", "Text", -1);
        (perk.stars, perk.perkIcon) = (stars, Theme.Glyph(MaterialIconKind.Star));
        var card = new PerkMesh();

        card.Init(perk, new PerkIconProcessor());

        Assert.Equal(shown, card.star.Material?.GetFloat("_Stars"));
    }

    [Theory]
    [InlineData(false, "C", 0)]
    [InlineData(true, "A", 1)]
    public void A_selector_continues_after_its_last_state_only_if_it_wraps(bool wrap, string state, int events)
    {
        var selector = new StateSelector { wrap = wrap, states = ["A", "B", "C"] };
        int raised = 0;
        selector.OnChange += _ => raised++;
        // An index beyond the end becomes the last state, C, without raising the event. Going
        // forward then either stays there silently or wraps to A and raises it once.
        selector.CurrentIndex = 7;

        selector.OnForward();

        Assert.Equal((state, events), (selector.CurrentState, raised));
    }
}
