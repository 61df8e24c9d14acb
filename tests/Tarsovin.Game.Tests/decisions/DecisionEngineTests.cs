/*
 * Tests how the engine raises, orders, pauses on, removes and reloads decisions, and how triggered
 * events are released. Most tests ask a question, make it overdue by moving its start back past
 * the deadline, and call ProcessEngaged themselves, since the stopped clock does not run the
 * turns. Decisions and events registered by the tests are single functions that the engine calls
 * in several phases, told apart by flags such as condition_global, present_decision and outcome.
 * The turn counter, the pause and the dialog state are static, so they are reached without going
 * through the game object.
 */
using System.Globalization;

namespace Tarsovin.Game.Tests;

public class DecisionEngineTests
{
    /// <summary>
    /// The optional callback edits the launch data before the game starts, which is how the monkey
    /// joins the staff.
    /// </summary>
    static TestGame Start(Action<LaunchData>? configure = null) =>
        TestGame.Start(Launcher.FloodPlains, seed: 7, configure: configure).WithClockStopped();

    [Theory]
    [InlineData("destroyed")]
    [InlineData("settled elsewhere")]
    [InlineData("unit gone")]
    public void An_overdue_decision_pauses_the_game_only_until_it_is_removed_from_the_map(string how)
    {
        using var game = Start();
        var soldier = game.Deploy<IntSoldier>();
        game.Decisions.ProcessEngaged(game.Ask("int_soldier_withdraw", soldier).MakeOverdue());
        // Not being available means that somebody holds the pause, here on behalf of the overdue
        // question.
        Assert.False(GlobalState.ForcedPause.Available());

        // The question can go by its ident, by its unit and ident together, or because the unit
        // itself is destroyed. All three must release the pause.
        if (how == "destroyed")
            game.Decisions.DestroyDecisions("int_soldier_withdraw");
        else if (how == "settled elsewhere")
            ((GameDecisions)game.Decisions).RemoveEngagedWithdrawalDecision(soldier, "int_soldier_withdraw");
        else
            soldier.Destroy();
        // The engine gets another pass to notice that the question is gone, as no turn will do it.
        game.Decisions.ProcessEngaged();

        Assert.Empty(game.Decisions.engaged);
        Assert.True(GlobalState.ForcedPause.Available());
    }

    /// <summary>
    /// One row stays open: a ban on Coalition withdrawals does not concern the warlord's soldiers.
    /// Peace or a departing unit closes the extension for both kinds.
    /// </summary>
    [Theory]
    [InlineData("int_soldier_withdraw", "the unit leaves", false)]
    [InlineData("int_soldier_withdraw", "peace", false)]
    [InlineData("int_soldier_withdraw", "the Coalition stays", false)]
    [InlineData("warlord_soldier_withdraw", "the unit leaves", false)]
    [InlineData("warlord_soldier_withdraw", "peace", false)]
    [InlineData("warlord_soldier_withdraw", "the Coalition stays", true)]
    public void A_tour_of_duty_is_only_prolonged_while_the_unit_might_stay_or_go(string ident, string news, bool isOpen)
    {
        using var game = Start();
        bool isCoalition = ident == "int_soldier_withdraw";
        Soldier soldier = isCoalition ? game.Deploy<IntSoldier>() : game.Deploy<NatSoldier>();
        // Enough money is provided, so that a refusal cannot be due to the price.
        game.Global.dollar_currency = 50;
        // Asked before the news arrives, so the option has to be checked again at the moment of
        // the answer.
        var question = game.Ask(ident, soldier);

        if (news == "the unit leaves")
            soldier.Withdraw();
        else if (news == "peace")
            game.Global.peace_complete = true;
        else
            game.Global.no_int_withdraw = true;

        var extension = question.Option(isCoalition ? "short term extension" : "pay_off");
        Assert.Equal(isOpen, game.Decisions.TryDecide(question, extension));
        // Refused or accepted, the question must not remain open once its subject is settled.
        Assert.Empty(game.Decisions.engaged);
    }

    [Fact]
    public void The_marker_of_an_answered_decision_is_in_no_zone_even_if_its_soldier_moves_on()
    {
        using var game = Start();
        var soldier = game.Deploy<IntSoldier>();
        var question = soldier.TriggerWithdrawDecision() ?? throw Unset.Link();
        // Kept aside while the question is open, to be able to look for the marker after the
        // answer.
        var marker = question.token;
        game.PlayFrames(5);

        game.Answer(question, question.options[^1].ident ?? "");
        // The move comes after the answer, because a marker still tied to the soldier would turn
        // up in the new zone.
        soldier.Relocate(soldier.zone!.ConnectedZones.First().position);
        game.PlayFrames(60);

        Assert.False(marker.Exists());
        Assert.All(game.World.zones, zone => Assert.DoesNotContain(marker, zone.tokens));
    }

    [Fact]
    public void The_camera_shows_an_overdue_decision_when_the_map_is_released_and_then_returns()
    {
        using var game = Start();
        var camera = game.World.gameCamera;
        // The starting view is stored to prove at the end that position and zoom are restored
        // exactly.
        var view = camera.MakeWaypoint();
        game.Host.MovePointer(Display.Size / 2);
        // The button stays down over the middle of the map, as if the player were dragging it.
        game.Host.Press();
        var question = game.Ask("soldier_frisking").MakeOverdue();

        game.Decisions.ProcessEngaged(question);
        game.PlayFrames(60);
        // A full 60 frames pass without any zoom, so the camera waits for as long as the map is
        // held.
        Assert.Equal(view.zoom, camera.GetZoom());
        game.Host.Release();
        game.PlayFrames(2);
        Assert.True(camera.isAnimating);
        game.PlayFrames(120);
        // After the release, 120 frames are enough for the flight to end at the close-up zoom of
        // 0.1.
        Assert.Equal(0.1f, camera.GetZoom(), 0.01f);

        game.Answer(question, question.options[^1].ident ?? "");
        game.PlayFrames(120);
        Assert.Equal((view.position, view.zoom), (camera.MakeWaypoint().position, camera.GetZoom()));
    }

    [Fact]
    public void The_notice_of_an_overdue_decision_names_the_zone_that_its_unit_has_gone_to()
    {
        using var game = Start();
        var there = game.Home.ConnectedZones.First();
        var soldier = game.Place<IntSoldier>(there, IntSoldier.Template);
        // The question belongs to the home zone but follows a soldier who stands next door, and
        // the notice must name the soldier's zone.
        var question = game.Decisions.ForceDecision("soldier_frisking", game.Home, toTrack: soldier.Node);

        game.PlayFrames(2);
        Assert.IsType<DecisionToken>(question?.MakeOverdue().token).ConfigureGraphics();
        game.PlayFrames(2);

        Assert.True(MenuPlayer.Sees($"You have a decision to make in {there.DisplayName}!"));
        Locale.SwitchLanguage(Locale.DE);
        // No frame is played after the switch, so the visible notice must change its language at
        // once.
        Assert.True(MenuPlayer.Sees(Locale.Text("You have a decision to make in {0}!", there.DisplayName)));
    }

    [Fact]
    public void The_monkey_answers_overdue_decisions_with_open_options_and_leaves_no_window()
    {
        using var game = Start(launch => launch.staff.Add(Staff.TrainedMonkey));
        // Without money, options that cost something are closed, and the monkey has to find one
        // that is open.
        game.Global.dollar_currency = 0;

        // Ten rounds make it less likely that a wrong choice slips through by luck.
        for (int i = 0; i < 10; i++)
        {
            // As after loading a game: the options of the decision have no descriptions yet.
            var question = new BaseGameDecisions.EngagedDecision(
                Assert.IsType<BaseGameDecisions.Decision>(game.Decisions.Find("build_park")),
                game.Home
            );
            game.Decisions.Engage(question);
            game.World.gameView.decisionWindow.ShowDecision(question.MakeOverdue());
        }

        Assert.Equal(10, game.Decisions.DecisionOption("build_park", "reject_civil_project"));
        // The decision window was opened in every round, so a single one left behind would still
        // hold the dialog state.
        Assert.True(GlobalState.IsDialogShown.Available());
    }

    [Fact]
    public void The_monkey_leaves_alone_a_decision_that_its_last_answer_removed()
    {
        using var game = Start(launch => launch.staff.Add(Staff.TrainedMonkey));
        var engine = game.Decisions;
        engine.RegisterDecision("clear_the_desk", ClearTheDesk, new DovrexDecisionAttribute());
        // The desk is cleared by the question asked last, after two others have become overdue
        // alongside it.
        foreach (var question in (string[])["build_park", "build_park", "clear_the_desk"])
            game.Ask(question).MakeOverdue();

        engine.ProcessEngaged();

        Assert.Empty(engine.engaged);
        // A count of 1 for three overdue questions means that clear_the_desk was answered first
        // and the two it removed were not answered afterwards.
        Assert.Equal(1, engine.numDecisionsMade);

        bool? ClearTheDesk()
        {
            // Returning false keeps the engine from proposing this decision by itself; Ask forces
            // it all the same.
            if (engine.condition_global)
                return false;
            if (engine.present_decision)
                engine.AddOption(
                    "clear",
                    outcome =>
                    {
                        // The callback can also run without being the real outcome, and must not
                        // remove anything then.
                        if (!outcome)
                            return;
                        engine.DestroyDecisions("build_park");
                        engine.ResultGood("Cleared", "");
                    }
                );
            return null;
        }
    }

    [Fact]
    public void After_an_answer_a_group_of_decisions_waits_for_its_minimum_interval()
    {
        using var game = Start();
        var engine = game.Decisions;
        // The condition is always met, so the interval of the group is the one thing that can hold
        // this decision back.
        engine.RegisterDecision(
            "story",
            () => engine.condition_global ? true : null,
            new DovrexDecisionAttribute(recent_event_and_dec_counter: -1, mutex: "tales", mutex_speed_mod: 1.5f)
        );
        Simulator.gameturn = 40;
        engine.MutexReset("tales");

        (bool Candidate, bool Elapsed) On(int turn)
        {
            // The turn is set directly instead of being played, which allows the exact edge to be
            // tested.
            Simulator.gameturn = turn;
            return (
                engine.GetEngagableDecisions().Exists(next => next.decision.ident == "story"),
                engine.MutexElapsed("tales", 1.5f)
            );
        }

        // Counted from the reset on turn 40, nothing is allowed after 44 turns, the decision
        // becomes a candidate after 45, and MutexElapsed agrees one turn later, after 46.
        Assert.Equal([(false, false), (true, false), (true, true)], [On(84), On(85), On(86)]);
    }

    [Fact]
    public void A_trigger_works_once_until_it_is_reset_and_ignores_case_and_culture()
    {
        using var game = Start();
        var events = game.World.gameEvents;
        int firings = 0;
        events.RegisterEvent(
            "alarm",
            () =>
            {
                // Counts the outcome phase alone, since the engine may call the function in other
                // phases too.
                if (events.outcome)
                    firings++;
                return null;
            },
            new DovrexEventAttribute(recent_event_and_dec_counter: 0, trigger: "INTRUDER")
        );

        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("tr-TR");
        int[] released = [events.Trigger("Intruder"), events.Trigger("intruder")];
        // Restored ahead of the assertions, so that a failing one does not leave the Turkish
        // culture behind.
        CultureInfo.CurrentCulture = culture;

        Assert.Equal([1, 0], released);
        // The event has been released but has not fired yet, so there is nothing to reset. After
        // it has fired, the same call succeeds and the trigger works again.
        Assert.False(events.UnTrigger("intruder"));
        events.SimulateQ1(game.Global, game.World);
        // The second pass must not fire the event again.
        events.SimulateQ1(game.Global, game.World);
        Assert.Equal(1, firings);
        Assert.True(events.UnTrigger("intruder"));
        Assert.Equal(1, events.Trigger("intruder"));
    }

    [Fact]
    public void A_saved_decision_that_no_longer_exists_is_skipped()
    {
        using var game = Start();
        var engine = game.Decisions;
        // This decision exists in the present engine alone; the one created on reloading does not
        // know the ident found in the save.
        engine.RegisterDecision("retired", () => engine.condition_global ? false : null, new DovrexDecisionAttribute());
        game.Ask("retired");
        game.Ask("build_park");
        game.QuickSave();

        // Announced before the reload, during which the error is reported.
        game.ExpectError("Cannot find decision ident 'retired'");

        // The unknown entry must not take the valid one down with it.
        Assert.Equal(["build_park"], game.Reload().Decisions.engaged.Select(open => open.decision.ident));
    }
}
