/*
 * Drives the decision window, event popups and dialogs through a headless host and checks what is
 * selected, shown and paused. Each test starts its own game, brings up a decision or popup, and
 * then alternates input with played frames. The frame counts belong to the scenarios: an option
 * fills up over time after a click, so a short wait leaves room to cancel and a long one lets the
 * selection happen. Several tests end by checking that GlobalState is available again, which fails
 * if a closed window keeps its hold on the game.
 */
namespace Tarsovin.Game.Tests;

public class DecisionWindowTests
{
    /// <summary>
    /// The fixed seed keeps random results repeatable, and the stopped clock lets a test play
    /// frames to animate windows without turns passing meanwhile.
    /// </summary>
    static TestGame Start() => TestGame.Start(Launcher.FloodPlains, seed: 7).WithClockStopped();

    [Fact]
    public void An_option_needs_a_deliberate_click_and_can_be_cancelled_while_it_fills_up()
    {
        using var game = Start();
        game.Global.dollar_currency = 50;
        var window = game.World.gameView.decisionWindow;
        window.ShowDecision(game.Ask("soldier_frisking"));
        // Only 20 frames, so that the next click still falls into the period in which the freshly
        // opened window ignores input.
        game.PlayFrames(20);
        var investigate = window.buttons[2].button;

        // A click just after the window has opened, and a press that becomes a drag, must not select an option.
        Click(game, investigate, thenWait: 60);
        // The press starts on the option but is released 90 to the right of its centre, which must
        // count as a drag and not as a click.
        game.Host.MovePointer(investigate.ScreenRect.Center);
        game.Host.Press();
        game.Host.Glide(investigate.ScreenRect.Center + new Vector2(90, 0));
        game.Host.Release();
        game.PlayFrames(60);
        // A decision stays in the engaged list until it is answered, so one entry means that
        // neither gesture selected anything.
        Assert.Single(game.Decisions.engaged);

        // The first click starts filling the option and the second, 20 frames later, cancels it.
        // The 60 frames after that would be enough to complete a selection that had not been
        // cancelled.
        Click(game, investigate, thenWait: 20);
        Click(game, investigate, thenWait: 60);
        Assert.Single(game.Decisions.engaged);

        // The same click, now left alone for 60 frames, completes the selection and takes the
        // decision off the engaged list.
        Click(game, investigate, thenWait: 60);
        Assert.Empty(game.Decisions.engaged);

        // A click that comes too late to cancel must not close the result. Later, a click anywhere on it does.
        Click(game, window.outcomes[^1].button, thenWait: 40);
        Assert.Equal("Investigation complete", window.outcomes[^1].title.Text);
        // This option yields two results, stacked with the last one on top. Closing "Investigation
        // complete" therefore makes "Situation resolved" the new last entry.
        Click(game, window.outcomes[^1].title, thenWait: 2);
        Assert.Equal("Situation resolved", window.outcomes[^1].title.Text);
        Click(game, window.outcomes[^1].button, thenWait: 20);

        Assert.True(GlobalState.IsDialogShown.Available());
    }

    [Fact]
    public void An_overdue_decision_can_be_opened_from_its_marker_and_a_selected_option_can_be_changed()
    {
        using var game = Start();
        var (window, player) = (game.World.gameView.decisionWindow, new MenuPlayer(game.Host));
        // Without money the first option cannot be paid for, which leads to the "Insufficient
        // Funds" dialog below.
        game.Global.dollar_currency = 0;
        // This popup must still be there once the decision is answered, so opening and closing the
        // decision may not lose it.
        game.World.gameView.eventPopup.Show("Meanwhile", "Body", "news");
        var question = game.Ask("nat_soldier_down").MakeOverdue();
        game.Decisions.ProcessEngaged();
        game.PlayFrames(120);

        Click(game, Assert.IsType<DecisionToken>(question.token).GetInteractiveObject().Need<Widget>(), thenWait: 40);
        player.Click(window.buttons[0].button);
        Assert.True(MenuPlayer.Sees("Insufficient Funds"));
        player.Click("Close");

        // A click elsewhere in the window, here on the title, also cancels an option that is
        // filling up. The decision is still engaged 60 frames later and another option can be
        // chosen.
        Click(game, window.buttons[1].button, thenWait: 20);
        Click(game, window.title, thenWait: 60);
        Assert.Single(game.Decisions.engaged);

        Click(game, window.buttons[2].button, thenWait: 100);
        player.Click(Assert.Single(window.outcomes).button);
        // The option's recorded count is 1, so the third button was the one carried out, not
        // either of the two tried earlier.
        Assert.Equal(1, game.Decisions.DecisionOption("nat_soldier_down", "nothing_happens"));
        Assert.True(MenuPlayer.Sees("Meanwhile"));
        game.DismissPopups();
        Assert.True(GlobalState.ForcedPause.Available() && GlobalState.IsDialogShown.Available());
    }

    [Fact]
    public void An_open_decision_unlocks_an_option_when_the_player_buys_what_it_requires()
    {
        using var game = Start();
        var (view, techs, player) = (game.World.gameView, game.World.techs, new MenuPlayer(game.Host));
        // Pays for the instant purchase of the office below.
        game.Global.dollar_currency = 100;
        view.decisionWindow.ShowDecision(game.Ask("diplomacy_foreign_rival"));
        player.Settle();
        Assert.True(MenuPlayer.Sees("needs the Foreign relations office"));

        // Q opens the command window while the decision stays open behind it. The second Q closes
        // it again, and the decision must then show the requirement as met without being reopened.
        player.Press(Key.Q).Click(view.commandWindow.tabGovernment);
        player.Click(Assert.IsType<HexTile>(techs.GetHexTileByTech("foreign_relations_office")).rectTransform);
        player.Click(techs.buyInstant).Press(Key.Q);

        Assert.True(view.decisionWindow.IsOpen() && !view.commandWindow.IsOpen());
        Assert.False(MenuPlayer.Sees("needs the Foreign relations office"));
    }

    [Fact]
    public void Popups_are_shown_one_after_the_other_and_pause_the_game_until_the_last_one_is_closed()
    {
        using var game = Start();
        var popup = game.World.gameView.eventPopup;

        // Show returns true only for the popup that appears at once; B and C have to wait behind
        // A. ToArray makes the three calls happen here, in order.
        Assert.Equal([true, false, false], "ABC".Select(name => popup.Show($"{name}", "Body", "news")).ToArray());
        foreach (var name in "ABC")
        {
            game.PlayFrames(40);
            Assert.Equal($"{name}", popup.title.Text);
            Assert.False(GlobalState.IsDialogShown.Available());
            popup.Close();
            // The repeated Close must not reach the next popup. If it did, B would be gone before
            // the next round looks for its title.
            popup.Close();
        }

        Assert.True(GlobalState.IsDialogShown.Available() && GlobalState.LimitedInteraction.Available());
    }

    [Fact]
    public void The_button_on_an_events_card_selects_its_initiative_even_if_the_window_was_never_open()
    {
        using var game = Start();
        var (view, techs) = (game.World.gameView, game.World.techs);
        var wells = techs.lookup["services_discussions"];
        // The initiative passed along gives the card a button labelled with its name, which the
        // test then clicks.
        view.eventPopup.Show("Thirsty", "Body", "news", zone: null, extras: new(wells, Translate: null));

        new MenuPlayer(game.Host).Settle().Click(wells.name).Settle();

        Assert.Same(wells, techs.selected?.tech);
        Assert.True(techs.Node.IsLive && MenuPlayer.Sees(wells.flavour));
    }

    [Fact]
    public void A_dialog_closes_and_runs_its_action_only_once_however_often_it_is_clicked()
    {
        using var game = Start();
        int runs = 0;
        // This dialog stays open to the end, so two dialogs hold IsDialogShown once the second is
        // open. Closing the top one must bring the count from 2 to 1; releasing its hold twice
        // would give 0.
        Confirm.CreateInstance(game.World.gameView).Open("Beneath", "Close");
        var dialog = Confirm.CreateInstance(game.World.gameView);
        dialog.Open("On top", "Close", () => runs++);

        dialog.OnLeft();
        dialog.OnLeft();

        Assert.Equal(1, runs);
        Assert.Equal(1, GlobalState.IsDialogShown.Count());
    }

    [Fact]
    public void The_price_of_an_option_is_shown_before_it_is_selected_and_deducted_immediately()
    {
        using var game = Start();
        var window = game.World.gameView.decisionWindow;
        (game.Global.deal_compromise_total, game.Global.deal_compromise_count) = (3, 4);

        // A quarter of the firmness is missing, which costs a quarter of the reputation of 80.
        window.ShowDecision(game.Ask("taliban_peace_final"));
        // The price belongs in the option's explanation, not in the outcome text of the button.
        Assert.DoesNotContain("20", window.buttons[0].outcome.Text);
        Assert.StartsWith("Lose 20 Reputation.", window.buttons[0].option?.explanation);
        Assert.Contains("\n<color=#00FF00>Gain 4 Reputation", window.buttons[1].outcome.Text);
        window.MakeDecision(window.buttons[0]);
        game.PlayFrames(1);

        // 80 - 20 = 60 is on screen after a single frame, before any result has been closed.
        Assert.True(MenuPlayer.Sees("60"));
    }

    [Fact]
    public void Each_result_shows_the_odds_that_the_option_had_stated_for_it()
    {
        using var game = Start();
        var seen = new HashSet<string>();
        // Results are random, so the question is asked 40 times to meet all the combinations
        // listed below. Money is reset each time so that every round starts from the same amount.
        for (int i = 0; i < 40; i++)
        {
            game.Global.dollar_currency = 5000;
            var question = game.Ask("hoarding_money");
            string stated = string.Join('\n', question.Option("keep_money").flavours);
            foreach (var result in game.Answer(question, "keep_money").results)
            foreach (var roll in result.rolls)
            {
                Assert.Contains(roll.row, stated);
                seen.Add($"{result.title}:{roll.subject} {roll.cameTrue}");
            }
        }

        // The exact set shows that the odds agree with the result they belong to: "Annual Budget
        // Reduced" only comes with a budget roll that came true, and "Annual Budget Unchanged"
        // only with one that did not.
        Assert.Equal(
            [
                "Annual Budget Reduced: Decrease Annual Budget. True",
                "Annual Budget Reduced: Increase Corruption False",
                "Annual Budget Unchanged: Decrease Annual Budget. False",
                "Annual Budget Unchanged: Increase Corruption False",
                "Corruption Increases: Increase Corruption True",
            ],
            seen.Order()
        );
    }

    [Fact]
    public void Neither_a_speed_key_nor_a_click_on_the_banner_opens_an_overdue_decision()
    {
        // Unlike the other tests, this one keeps the clock running, because the speed key and the
        // waiting banner concern a clock held up by an overdue decision.
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        game.DismissPopups();
        var (view, question) = (game.World.gameView, game.Ask("soldier_frisking").MakeOverdue());
        game.Decisions.ProcessEngaged();
        question.token?.ConfigureGraphics();
        game.PlayFrames(60);
        Assert.True(MenuPlayer.Sees("The clock waits for your answer"));

        game.Host.Tap(Key.Alpha1);
        Click(game, view.infoBox.notification, thenWait: 60);

        Assert.False(view.decisionWindow.IsOpen());
        Assert.True(MenuPlayer.Sees("The clock waits for your answer"));
    }

    [Fact]
    public void The_back_key_closes_a_decision_with_all_its_results()
    {
        using var game = Start();
        game.Global.dollar_currency = 50;
        var window = game.World.gameView.decisionWindow;
        window.ShowDecision(game.Ask("soldier_frisking"));
        game.PlayFrames(60);
        // Calling MakeDecision directly skips the filling of the button, so both results are there
        // at once. A single Escape must then close them together with the window.
        window.MakeDecision(window.buttons[2]);
        Assert.Equal(2, window.outcomes.Count);

        game.Host.Tap(Key.Escape);
        game.PlayFrames(60);

        Assert.Empty(window.outcomes);
        Assert.True(GlobalState.IsDialogShown.Available());
    }

    static void Click(TestGame game, Widget target, int thenWait)
    {
        // Clicks at the target's centre on the screen through the host instead of calling a
        // handler, so the input takes the same path as a player's. The frames afterwards decide
        // how far a clicked option fills up.
        Assert.IsType<HeadlessHost>(Host.Current).Click(target.ScreenRect.Center);
        game.PlayFrames(thenWait);
    }
}
