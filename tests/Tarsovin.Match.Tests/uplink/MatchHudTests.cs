/*
 * Plays matches as a user sees them: through windows, notices, chat, decisions and the ways to
 * leave. MenuPlayer clicks on controls by their text, MapPlayer translates map positions to the
 * screen, and the host receives keys, pointer moves and requests to close. OtherSets and
 * OtherCalls supply the other player's side. Windows and notices need time, so a test plays some
 * seconds between an action and its check, and several of these durations are part of what is
 * tested. Most tests share the fixture's hub, and those that close the connection sign in again
 * before they end.
 */
namespace Tarsovin.Match.Tests;

public class MatchHudTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    /// <summary>
    /// Equal values give the middle, but the share is not a plain proportion. 1 against 0.9 would
    /// be 0.526 and fills the bar, and 0.25 against 0.5 would be 0.333 and gives 0.3255.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0.5f)]
    [InlineData(1, 1, 0.5f)]
    [InlineData(1, 0.9f, 1)]
    [InlineData(0.25f, 0.5f, 0.3255f)]
    public void The_comparison_bar_moves_towards_the_more_stable_region(float own, float other, float share) =>
        Assert.Equal(share, MultiplayerTopPanelVersus.TugShare(own, other), precision: 3);

    [Fact]
    public void The_coop_panel_is_empty_before_the_first_report_and_counts_reputation_from_its_start()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var panel = match.Match.hud.coopStabilityPanel;
        Assert.Equal([100, 0], panel.neutralBars.Select(bar => bar.fillValue));

        // Brings the own reputation to exactly 5 above its start, whatever it is now. With a start
        // of 60 and a current 57 it adds 8, which gives 65.
        match.Region.no_progress_auth += match.Region.starting_authority - match.Region.authority + 5;
        // The partner's change is counted from the partner's own start: 68 - 80 = -12.
        match.OtherSets("coop_opponent_starting_authority", 80f).OtherSets("coopOpponentReputation", 68f);
        panel.UpdateLocalValues(match.World, match.OtherRegion);
        panel.UpdateOpponentValues(match.World, match.OtherRegion);
        Assert.Equal(["5 <size=10> ▲ </size>", "-12 <size=10> ▼ </size>"], panel.reputationText.Select(it => it.Text));
    }

    /// <summary>
    /// The count in the region stays 3 in both rows, so rebel_hidden alone decides whether the
    /// panel gives it away.
    /// </summary>
    [Theory]
    [InlineData(false, "3")]
    [InlineData(true, "??")]
    public void The_coop_panel_hides_the_number_of_insurgents_during_a_shadow_war(bool isHidden, string shown)
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var panel = match.Match.hud.coopStabilityPanel;
        (match.Region.rebel_hidden, match.Region.rebel_rebel) = (isHidden, 3);

        panel.UpdateLocalValues(match.World, match.OtherRegion);

        Assert.Equal(shown, panel.rebelText[0].Text);
    }

    [Fact]
    public void In_coop_each_player_sees_at_once_what_the_other_spends_during_a_pause()
    {
        // In a pause no turn is simulated, so the money has to travel outside the turns. A wait of
        // 0.2 seconds must be enough for both directions.
        using var match = TestMatch.Coop(fixture.Hub).OtherCalls("SyncSpeedTo", 1).PlaySeconds(1);
        var panel = match.Match.hud.coopStabilityPanel;

        match.Region.dollar_currency = 28;
        match.OtherSets("coopOpponentMoney", 17f).PlaySeconds(0.2f);

        // The last report counts, as earlier ones may still carry the old amount. The labels show
        // the own money first and the partner's second.
        Assert.Equal(28f, match.Sent("coopOpponentMoney")[^1][0]);
        Assert.Equal(["28", "17"], panel.moneyText.Select(label => label.Text));
    }

    [Fact]
    public void In_coop_the_graph_of_a_loss_uses_the_scale_of_the_reputation_beside_it()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        match.Region.total_maintenance = -20;
        // The graph draws recorded values, so some time has to pass before the lines have points
        // to read.
        match.PlaySeconds(7);

        var region = match.World.gameView.region;
        var graph = new LineGraph { lines = [region.stats.reputation, region.bundle_total_maintenance.line] };
        // Both lines must reach up to 200. If the loss were scaled by its own largest value, 20
        // would look as high as a full reputation.
        Assert.Equal([200, 200], graph.drawn.Select(line => line.max));
        // The maintenance is stored as -20 but read as 20, because the graph shows the size of a
        // loss without its sign.
        Assert.Equal("20", graph.ReadingOf(graph.drawn[1], graph.drawn[1].points.Count - 1));
    }

    [Theory]
    [InlineData("BLACKGOLD", "")]
    [InlineData("HERAT", "A sprawling city")]
    public void The_uplink_promises_nothing_that_matches_leave_out(string map, string described)
    {
        // The name of the map comes from the other side, and it is set before the window opens so
        // that the description can be chosen from it.
        using var match = TestMatch.Coop(fixture.Hub).OtherSets("launcherIdent", map);
        var uplink = match.Match.hud.overviewWindow;

        uplink.Open();

        var description = uplink.bottomBarCoop.mapDescription;
        Assert.Equal((described != "", true), (description.Active, description.Text.StartsWith(described)));
    }

    [Fact]
    public void The_peace_progress_is_also_shown_in_a_match()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (ring, region) = (match.World.gameView.peaceButton, match.Region);
        (region.taliban_negotiation_started, region.taliban_walk_out, region.negotiation_peace_perc) = (
            true,
            true,
            0.5f
        );

        // Called directly, so the ring is updated without waiting for the simulation to reach it.
        // A progress of 0.5 fills it to 50, and the walk-out adds the cross without hiding the
        // ring.
        ring.SimulateQ0(region, match.World);

        Assert.Equal((true, 50, true), (ring.Node.Active, ring.progressIndicator.fillValue, ring.cross.Active));
    }

    /// <summary>
    /// Goes through the whole life of an unanswered decision. First several reasons for a pause
    /// must not stop the turns. Then the decision becomes overdue, is spared while the player looks
    /// at it, is answered by chance after a period of grace, and is finally explained on a card.
    /// </summary>
    [Fact]
    public void In_a_match_nothing_pauses_the_game_and_an_overdue_decision_is_answered_automatically()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (hud, decisions) = (match.World.gameView, match.World.gameDecisions);
        App.sharedSettings.pauseInMenus = true;
        hud.commandWindow.Open();
        match.PlaySeconds(0.5f);
        hud.ShowDialog("Title", "Body", "");
        // Opens one more reason to pause besides the setting, the window and the dialog. Retain
        // has to be matched by the Release below, because the state is global and would outlast
        // this test.
        GlobalState.IsActiveAbility.Retain();
        int turn = match.Game.Turn;
        // Eight steps of half a second make 4 seconds, in which the game has to advance by at
        // least 3 turns.
        for (int drags = 0; drags < 8; drags++)
            match.PlaySeconds(0.5f).World.simulator.ResetTurn();
        Assert.True(match.Game.Turn >= turn + 3);
        GlobalState.IsActiveAbility.Release();

        match.Region.potential_num_forts++;
        var decision = decisions.ForceDecision("auto_fort_placement", match.World.RecommendedSite);
        Assert.NotNull(decision);
        Assert.True(match.Match.hud.notificationPanel.isShowingNotification);
        hud.eventPopup.CloseAll();
        hud.decisionWindow.ShowDecision(decision);
        // Moves the start of the decision far into the past, which makes it overdue without
        // playing that long.
        decision.engagedtime -= 1000;
        match.PlaySeconds(2.5f);
        // Still open although it is overdue, because its own window is on screen and the player
        // may be about to answer.
        Assert.Contains(decision, decisions.engaged);

        const string Told = "You did not answer in time, so chance decided: ";
        hud.decisionWindow.Close();
        hud.ShowDialog("Rain", "It rains.", "");
        match.PlaySeconds(2.5f);
        // Closing the window does not lead to an answer at once. The player gets
        // MinSecondsToAnswerInAMatch first, and 2.5 seconds are less than that.
        Assert.Contains(decision, decisions.engaged);
        match.PlaySeconds(BaseGameDecisions.MinSecondsToAnswerInAMatch);
        Assert.DoesNotContain(decision, decisions.engaged);
        // The card that was open stays in front, so the outcome is told by the notification panel
        // for now.
        Assert.Equal("Rain", hud.eventPopup.currentBundle?.title);
        Assert.StartsWith(Told, match.Match.hud.notificationPanel.message.Text);
        Assert.False(GlobalState.ShouldSpeedPause());

        hud.commandWindow.Close();
        match.PlaySeconds(0.5f);
        // Once the window is closed and the first card confirmed, the outcome follows on a card of
        // its own. It was waiting there and not lost.
        new MenuPlayer(match.Game.Host).Click("OK");
        match.PlaySeconds(0.5f);
        Assert.StartsWith(Told, hud.eventPopup.body.Text);
        Assert.False(Interface.TakesKeys);
    }

    [Fact]
    public void An_answer_by_chance_is_told_by_its_card_and_not_by_a_second_text_over_the_map()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (hud, decisions) = (match.World.gameView, match.World.gameDecisions);

        // Has the decision answered by chance right away, without waiting for it to become
        // overdue. A null decision ends the test here instead of failing later for an unclear
        // reason.
        decisions.MonkeyMakesDecisions(
            decisions.ForceDecision("soldier_frisking", match.World.RecommendedSite) ?? throw Unset.Link()
        );

        Assert.Contains("chance decided", hud.eventPopup.currentBundle?.body);
        Assert.Empty(hud.bottomBar.flyingtextBubble.texts);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_a_paused_match_a_click_on_the_days_left_opens_even_an_overdue_decision(bool isOverdue)
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (view, host) = (match.World.gameView, match.Game.Host);
        view.eventPopup.CloseAll();
        var decision = match.World.gameDecisions.ForceDecision("soldier_frisking", match.World.RecommendedSite)!;
        // The game is paused after the decision has appeared, so it is open but no turn can settle
        // it.
        match.PlaySeconds(2).OtherCalls("SyncSpeedTo", 1);
        // Goes past both the deadline and the period of grace. Without the pause this decision
        // would have been answered by chance, and there would be nothing left to open.
        if (isOverdue)
        {
            decision.engagedtime -= 1000;
            match.PlaySeconds(BaseGameDecisions.MinSecondsToAnswerInAMatch);
        }

        // Finds the label by the end of its text, since the number of days in front of it varies,
        // and clicks where the player would.
        host.Click(Scenes.FindAll<Label>().First(label => label.Text.EndsWith(" days")).ScreenRect.Center);
        match.PlaySeconds(1);
        Assert.True(view.decisionWindow.IsOpen());
    }

    [Fact]
    public void After_peace_an_open_question_no_longer_says_that_chance_decides()
    {
        using var match = TestMatch.Coop(fixture.Hub).OtherCalls("SyncSpeedTo", 1);
        var (window, decisions) = (match.World.gameView.decisionWindow, match.World.gameDecisions);
        window.ShowDecision(
            decisions.ForceDecision("soldier_frisking", match.World.RecommendedSite) ?? throw Unset.Link()
        );
        match.PlaySeconds(1);
        // Makes sure that the warning is there before peace. Otherwise its absence at the end
        // would prove nothing.
        Assert.True(MenuPlayer.Sees("chance decides"));

        match.OtherCalls("receive_taliban_final_agree", 0f);

        // The question itself stays open and can still be answered. Just the remark about chance
        // has to go, and without the window being opened again.
        Assert.NotNull(window.Shown);
        Assert.False(MenuPlayer.Sees("chance decides"));
    }

    [Fact]
    public void A_lead_negotiator_can_tell_the_talks_for_both_regions_from_those_for_the_own_one()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        foreach (string contact in new[] { "taliban_contact", "taliban_contact_coop" })
            Assert.NotNull(match.World.gameDecisions.ForceDecision(contact));

        // Maps each decision to the picture on its marker. The talks for the own region have none,
        // so the picture on the other marker is the visible difference.
        var signs = match
            .World.tokens.GetTokens<DecisionToken>()
            .ToDictionary(marker => marker.decision.decision.ident, marker => TokenKit.PictureOf(marker.statusSprite));
        Assert.Null(signs["taliban_contact"]);
        Assert.NotNull(signs["taliban_contact_coop"]);
        var headings = match.World.gameDecisions.engaged.ConvertAll(open => open.heading);
        // Distinct would shorten the list if two headings were the same, so the comparison fails
        // on any duplicate.
        Assert.Equal(headings.Distinct(), headings);
    }

    [Fact]
    public void Messages_are_shown_one_after_the_other_over_a_window_and_are_skipped_over_the_map()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (notices, window) = (match.Match.hud.notificationPanel, match.Match.hud.overviewWindow);
        // Nothing but the map is visible here, so the notice is dropped and not kept for later.
        notices.ShowTimeNotification(MultiplayerClockControls.Request.FAST);
        Assert.False(notices.isShowingNotification);

        window.Open();
        match.PlaySeconds(0.5f);
        // The first notice is shown at once. Those that follow have to wait for their turn in the
        // queue.
        notices.ShowPingNotification();
        var decisions = match.World.gameDecisions;
        var answered = decisions.ForceDecision("soldier_frisking", match.World.RecommendedSite) ?? throw Unset.Link();
        decisions.MakeDecision(answered, answered.options[0]);
        notices.ShowTimeNotification(MultiplayerClockControls.Request.FAST);
        notices.ShowPingNotification();
        // After 5.1 seconds the first notice has had its time, and the speed change comes ahead of
        // the ping that was requested after it.
        match.PlaySeconds(5.1f);
        Assert.Contains("speed change", notices.message.Text);

        window.Close();
        // The current notice keeps its full time although the window is closed. A second later the
        // panel is empty, because the ping still waiting is skipped over the map instead of being
        // shown late.
        Assert.True(match.PlaySeconds(4).Match.hud.notificationPanel.isShowingNotification);
        match.PlaySeconds(1);
        Assert.False(notices.isShowingNotification);
        Assert.Empty(notices.notificationQueue);
    }

    /// <summary>
    /// The values after the name of the call go through params and become its arguments. The chat
    /// row ends with an array inside that list, since that call takes the texts as one argument.
    /// </summary>
    [Theory]
    [InlineData("A gift", "ReceiveMoney", GiftCard.DollarCard.dollars, false)]
    [InlineData("asks for your support", "OpponentRequestedDrone", 4)]
    [InlineData("Tomas: Hello", "ChatMessageRecieve", 0ul, 0, new object[] { "Hello" })]
    public void Gifts_requests_and_chat_messages_from_the_partner_are_announced_in_an_open_window(
        string notice,
        string message,
        params object[] values
    )
    {
        using var match = TestMatch.Coop(fixture.Hub);
        match.World.gameView.commandWindow.Open();
        match.PlaySeconds(0.5f).OtherCalls(message, values);

        var shown = match.PlaySeconds(0.5f).Match.hud.notificationPanel.message;
        Assert.Contains(notice, shown.Text);
        // Having the text is not enough. The topmost widget at the centre of the notice has to
        // belong to the command window, or the window would cover the notice.
        Assert.True(Interface.Hit(shown.ScreenRect.Center)?.GetInParents<CommandWindow>() != null);
    }

    [Fact]
    public void Escape_closes_the_uplinks_help_before_the_uplink()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (window, host) = (match.Match.hud.overviewWindow, match.Game.Host);
        window.Open();
        match.PlaySeconds(0.5f);
        new MenuPlayer(host).Click("How the uplink works");
        host.Tap(Key.Escape);
        // The first Escape closes the help alone. The null-conditional gives a nullable result,
        // and both Assert.True and Assert.False fail on null, so a missing window cannot pass for
        // a closed one.
        Assert.True(match.PlaySeconds(0.5f).World.gameView.multiplayerOverviewWindow?.IsOpen());
        host.Tap(Key.Escape);
        Assert.False(match.PlaySeconds(0.5f).World.gameView.multiplayerOverviewWindow?.IsOpen());
    }

    /// <summary>
    /// One row confirms and the other cancels, so both the leaving and the staying are covered,
    /// each with the cost of its mode.
    /// </summary>
    [Theory]
    [InlineData(true, "You and your partner will both lose.", "Forfeit")]
    [InlineData(false, "The other player will win, and you lose about 100 Skill.", "Cancel")]
    public void A_player_who_leaves_without_a_connection_is_first_told_what_that_costs(
        bool isCoop,
        string cost,
        string answer
    )
    {
        using var match = new TestMatch(fixture.Hub, new(isCoop)).Begin();
        match.Match.hud.connectionWindow.Open();
        var player = new MenuPlayer(match.PlaySeconds(0.5f).Game.Host);
        Assert.True(MenuPlayer.Sees("Tomas out of sync"));
        player.Click("Quit to Menu");
        Assert.True(MenuPlayer.Sees(cost));

        player.Click(answer).Settle();
        // After Forfeit there is neither a world nor a lobby. After Cancel both are still there.
        // The co-op row is the one that forfeits, so !isCoop stands for "has stayed".
        Assert.Equal((!isCoop, !isCoop), (App.GetWorld() != null, Lobbies.Instance.Current != 0));
    }

    [Fact]
    public void A_player_who_was_cut_off_is_told_what_closing_the_window_costs_and_later_what_leaving_has_cost()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        // Cuts the connection first, so the request to close reaches a game that can no longer
        // report anything to the hub.
        SteamManager.Hub.Close();
        match.PlaySeconds(0.5f).Game.Host.RequestClose();
        var player = new MenuPlayer(match.Game.Host).Settle();
        Assert.True(MenuPlayer.Sees("you lose about 100 Skill."));

        // Declines to close the game and then leaves through the menu, still without a connection.
        // The defeat cannot be settled until the next sign-in.
        player.Click("Cancel", "Quit to Menu").Settle();
        // Signing in again settles the match. The message changes from what leaving would cost to
        // what it has cost.
        fixture.Hub.SignIn("Mira");
        player.Settle();
        Assert.True(MenuPlayer.Sees("The match counts as a defeat, and has cost you 100 Skill."));
    }

    [Fact]
    public void A_player_who_is_cut_off_while_confirming_to_leave_is_told_later_what_that_has_cost()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        match.Match.hud.connectionWindow.Open();
        var player = new MenuPlayer(match.PlaySeconds(0.5f).Game.Host).Click("Quit to Menu");
        // The connection ends between the question and its answer. The question was asked online
        // and is answered offline, and the loss must still be told after the next sign-in.
        SteamManager.Hub.Close();
        player.Settle().Click("Concede").Settle();
        fixture.Hub.SignIn("Mira");
        player.Settle();
        Assert.True(MenuPlayer.Sees("The match counts as a defeat, and has cost you 100 Skill."));
    }

    /// <summary>What can be open when the player starts to type a message.</summary>
    static readonly Dictionary<string, Action<GameView>> Openers = new()
    {
        ["the map"] = _ => { },
        ["a card"] = view => view.ShowDialog("Rain", "It rains.", ""),
        ["Operation"] = view => view.commandWindow.Open(),
        ["Region"] = view => view.region.Open(),
        ["a zone"] = view =>
        {
            // The overview is about the selected zone, so the selection has to come first.
            view.world.SetZoneSelected(view.world.zones[0]);
            view.zoneOverview.Open();
        },
        ["the uplink"] = view => view.multiplayerOverviewWindow?.Open(),
        ["the news"] = view => view.newsPage.Open(),
        ["the pause menu"] = view => view.settings.Open(),
        ["a question"] = _ => Ask.Tell("Title", "Text"),
        ["a decision"] = view =>
        {
            view.world.simulation.potential_num_forts++;
            var decisions = view.world.gameDecisions;
            var decision = decisions.ForceDecision("auto_fort_placement", view.world.RecommendedSite);
            view.decisionWindow.ShowDecision(decision ?? throw Unset.Link());
        },
    };

    /// <summary>
    /// Only the bare map lets Return open the chat. The last row repeats "Operation" but presses
    /// the key after 0.1 seconds, when the window has just begun to open, and that must already
    /// count as open.
    /// </summary>
    [Theory]
    [InlineData("the map", true)]
    [InlineData("the news", false)]
    [InlineData("a card", false)]
    [InlineData("Operation", false)]
    [InlineData("Region", false)]
    [InlineData("a zone", false)]
    [InlineData("the uplink", false)]
    [InlineData("the pause menu", false)]
    [InlineData("a question", false)]
    [InlineData("a decision", false)]
    [InlineData("Operation", false, 0.1f)]
    public void Return_opens_the_chat_unless_a_window_is_open_and_no_letter_acts_as_a_shortcut(
        string opened,
        bool opensChat,
        float secondsBefore = 1
    )
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var (view, host, chat) = (match.World.gameView, match.Game.Host, match.Match.chat.chatWindows[0]);
        // Cards from the start of the match would count as open windows, so they are closed and
        // given a second to disappear.
        view.eventPopup.CloseAll();
        match.PlaySeconds(1);
        Openers[opened](view);
        match.PlaySeconds(secondsBefore);
        // Describes in one text what is open: windows, questions and the number of outcomes in the
        // decision window. Comparing it before and after typing shows whether a key has done
        // anything besides writing.
        string Shown() =>
            string.Join(
                ", ",
                Scenes
                    .FindAll<Window>()
                    .Where(window => window.IsOpen())
                    .Select(window => window.Node.Name)
                    .Concat(Scenes.FindAll<MenuPopup>().Select(_ => "question"))
                    .Append($"{view.decisionWindow.outcomes.Count} outcomes")
            );
        string before = Shown();

        host.Tap(Key.Return);
        match.PlaySeconds(0.1f);
        Assert.Equal(opensChat, chat.input.IsFocused);
        if (!opensChat)
            return;
        // The focus alone does not make the field usable. It must also be the topmost widget at
        // its centre.
        Assert.True(Interface.Hit(chat.input.ScreenRect.Center)?.IsInside(chat.input));
        foreach (
            var (key, letter) in new[] { (Key.T, "t"), (Key.E, "e"), (Key.Q, "q"), (Key.Space, " "), (Key.Alpha3, "3") }
        )
        {
            // A real keyboard reports both a key and a letter, so both are sent. A shortcut would
            // react to the key and the text field to the letter.
            host.Tap(key);
            host.Type(letter);
            match.PlaySeconds(0.1f);
        }
        Assert.Equal("teq 3", chat.input.Text);
        // The second Return sends the text instead of opening the chat again, so the message ends
        // up last in the history.
        host.Tap(Key.Return);
        match.PlaySeconds(0.1f);
        Assert.Equal("teq 3", match.Match.chat.messageHistory[^1].messages[0]);

        host.Tap(Key.Escape);
        match.PlaySeconds(1);
        Assert.True(chat.hidden && !Interface.TakesKeys);
        Assert.Equal(before, Shown());
        // A speed request would not appear in the list of windows, so it is checked separately.
        // The typed space and 3 must not have reached the clock.
        Assert.Equal(MultiplayerClockControls.Request.NONE, ((Clock3D)view.clock).multiClockHelper.playerRequest);
    }

    [Fact]
    public void The_open_chat_covers_no_new_soldier_on_the_map()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var chat = match.Match.chat.chatWindows[0];
        match.World.gameView.eventPopup.CloseAll();
        // Three lines of 99 wide letters make the chat as large as it gets in this test, so an
        // overlap would show.
        for (int line = 0; line < 3; line++)
            match.Match.chat.ShowMessage(ChatWindowManager.ChatEventType.NONE, Lobbies.LocalUser, new string('m', 99));
        match.PlaySeconds(1).Game.Host.Tap(Key.Return);
        match.World.deployment.SpawnTrainee(1, Partisan.International, 1);
        match.PlaySeconds(1);

        // The chat has to be visible and its last line complete. Otherwise the missing overlap
        // could come from a hidden or shortened chat.
        Assert.False(chat.hidden || chat.chatEntries[^1].textText.IsCutShort);
        // Looks at two things the player needs while chatting: the Operation button and the chip
        // of the soldier who has just arrived.
        Widget[] onMap = [MenuPlayer.Need("Operation"), match.World.deployment.trainees[0].chip.Node.Need<Widget>()];
        Assert.DoesNotContain(onMap, control => control.ScreenRect.Overlaps(chat.canvasGroup.ScreenRect));
    }

    [Fact]
    public void Return_says_so_if_the_chat_is_muted()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        // When muted, the key must not seem dead: the info box says why no chat opens.
        match.Match.chat.Mute();
        match.Game.Host.Tap(Key.Return);
        Assert.Equal(ChatWindow.MutedText, match.World.gameView.infoBox.notification.Text);
    }

    [Fact]
    public void No_card_and_no_notice_remains_after_the_match()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (notices, reputation) = (match.Match.hud.notificationPanel, match.Region.authority);
        match.World.gameView.commandWindow.Open();
        // Takes away the whole reputation and 3 more. With 50 it subtracts 53, which leaves -3.
        match.PlaySeconds(0.5f).Region.auth_change_other -= reputation + 3;
        // Two notices and two cards, so that one of each is on show and another is waiting when
        // the match ends. Both queues have to be emptied along with the visible ones.
        notices.ShowPingNotification();
        notices.ShowPingNotification();
        var card = match.World.gameView.eventPopup;
        card.Show("First", "", "");
        card.Show("Second", "", "");
        match.PlaySeconds(1).OtherLeaves().PlaySeconds(2);
        // Requested after the other player has left, this card must not appear over the result
        // either.
        card.Show("Third", "", "");
        Assert.True(match.PlaySeconds(1).World.IsGameOver);
        Assert.False(card.IsOpen() || notices.isShowingNotification);
        Assert.True(match.Region.authority < -1);
        // The final card shows the reputation as it is, below zero and not cut off at 0.
        Assert.Equal("-3", ((GameOverWindow3d)match.World.gameView.gameOverWindow).endStatsCard.authority.Text);
    }

    [Fact]
    public void A_card_refuses_no_drag_because_a_match_is_not_paused()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (world, card, map) = (match.World, match.World.gameView.eventPopup, new MapPlayer(match.Game.Driver));
        var home = world.RecommendedSite;
        var soldier = Assert.IsType<IntSoldier>(world.tokens.SpawnToken(home, IntSoldier.Template));
        // Chooses a neighbour that accepts the soldier and lies most nearly at the same height as
        // the home zone, so the drag runs roughly sideways.
        var there = home
            .neighbours.Select(it => it.zone)
            .Where(zone => zone.CanSoldierMoveHere(soldier.party, [], home))
            .MinBy(zone => MathF.Abs(zone.position.Y - home.position.Y))!;
        world.gameCamera.Animate(new GameCamera.Waypoint(home.position - new Vector2(0, 100), zoom: 0.5f));
        // The camera needs time to arrive. Screen positions computed while it moves would be wrong
        // by the time of the drag.
        match.PlaySeconds(4);
        card.CloseAll();
        match.PlaySeconds(1);

        card.Show("First", "", "", home);
        match.PlaySeconds(2);
        // The card must really be open, or the drag would prove nothing about dragging beside a
        // card.
        Assert.True(card.IsOpen());
        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        map.Drop();
        Assert.Same(there, soldier.zone);
    }

    [Fact]
    public void New_chat_messages_over_the_map_let_clicks_through()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        match.Match.chat.ShowMessage(ChatWindowManager.ChatEventType.NONE, Lobbies.LocalUser, new string('m', 250));
        match.PlaySeconds(0.1f);
        var line = match.Match.chat.chatWindows[0].latestChatEntries[^1];
        // Null means that no widget takes the pointer at the middle of the message, so a click
        // there goes to the map.
        Assert.Null(Interface.Hit(MapPlayer.CentreOf(line.canvasGroup)));
    }

    [Fact]
    public void A_banner_over_the_map_lets_clicks_through_to_the_marker_behind_it()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        var (world, view, banners) = (
            match.World,
            match.World.gameView,
            match.Match.hud.coopStabilityPanel.experiences
        );
        view.eventPopup.CloseAll();
        var decision = world.gameDecisions.ForceDecision("auto_fort_placement", world.RecommendedSite);
        match.PlaySeconds(3);
        // The screen position of the marker is fixed before the banner is moved there, so the
        // click later on aims at the marker and not at the banner.
        var at = MapPlayer.OnScreen(decision?.token ?? throw Unset.Link());
        banners.ShowExperience(local: true, ExperiencesContainer.ExperienceType.INSURGENT_SURGE, match.Match.world);
        var row = banners.Need<Widget>().Anchor(Anchor.Center);
        row.SetParent(view.mainMapUI);
        row.MoveToScreen(at);
        // Confirms that the banner is the topmost widget at that point. The click below therefore
        // has to pass through it to open the decision.
        Assert.True(Interface.Hit(at)?.IsInside(row));

        match.Game.Host.Click(at);
        Assert.True(match.PlaySeconds(0.5f).World.gameView.decisionWindow.IsOpen());
    }

    [Fact]
    public void Closing_the_window_during_a_match_asks_once_but_not_when_the_result_is_known()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var host = match.Game.Host;
        // The cost depends on how far the match has gone: at turn 155 the question names 50 Skill,
        // where tests near the start of a match name 100.
        Simulator.gameturn = 155;
        host.RequestClose();
        match.PlaySeconds(0.5f);
        Assert.True(MenuPlayer.Sees("The other player will win, and you lose about 50 Skill."));
        Assert.False(host.IsQuitting);
        new MenuPlayer(host).Click("Cancel").Settle();

        // After a Cancel the next request asks again instead of closing. A further request 1.5
        // seconds later, with that question still open, counts as the answer: the game closes and
        // the match is conceded.
        host.RequestClose();
        Assert.False(host.IsQuitting);
        match.PlaySeconds(1.5f);
        host.RequestClose();
        Assert.True(host.IsQuitting && match.Match.referee.IsConceded);

        // Takes the closing back so that the same match can go on to its end. With the result
        // known there is nothing to lose, and a single request closes the game.
        host.IsQuitting = false;
        match.OtherLeaves().PlaySeconds(4);
        Scenes.Find<MenuPopup>()?.Close();
        match.PlaySeconds(1);
        host.RequestClose();
        Assert.True(host.IsQuitting);
    }

    /// <summary>
    /// The description in the first column controls the setup: the code below looks for its words,
    /// so a changed wording changes the case. A null question means that the window closes at the
    /// first request.
    /// </summary>
    [Theory]
    [InlineData("versus", 1400, "If you leave now, you lose 100 Skill.")]
    [InlineData("versus, placed meanwhile", 1400, "If you leave now, you lose 100 Skill.")]
    [InlineData("versus, not begun", 1400, "If you leave now, you lose 100 Skill.")]
    [InlineData("versus, private", 1500, null)]
    [InlineData("coop", 1500, null)]
    [InlineData("coop, stage 2", 1500, null)]
    [InlineData("coop, stage 4", 1500, "It also counts as a loss in your campaign.")]
    [InlineData("coop, lost, stage 4", 1500, null)]
    [InlineData("coop, not begun, stage 4", 1500, "It also counts as a loss in your campaign.")]
    public void Closing_the_window_before_the_headquarters_is_placed_asks_only_if_it_costs_something(
        string kind,
        int rank,
        string? question
    )
    {
        using var match = new TestMatch(
            fixture.Hub,
            new(IsCoop: kind.StartsWith("coop")) { IsPrivate = kind.EndsWith("private") },
            before: () => Platform.Stake = new() { hub = "elsewhere", lobby = 7 }
        );
        match.PlaySeconds(1);
        // Without the handshake the match exists but has not begun. Leaving it can already cost
        // something, as two rows show.
        if (!kind.Contains("not begun"))
            match.ShakeHands();
        // Ends the co-op match with a defeat before the window is closed. The loss has then
        // already happened, so leaving costs nothing more and needs no question.
        if (kind.Contains("lost"))
            match.OtherSets("multiplayerHQPlaced", true).OtherCalls("ForceGameEndRemote", false);
        if (kind.Contains("stage"))
        {
            // The stage is the last character of the description: '4' - '0' gives 4.
            int stage = match.World.launchdata.multiplayerMetadata!.campaignStage = kind[^1] - '0';
            ulong partner = match.Match.network.GetOtherPlayer()!.steamID;
            // Records the progress with this partner as one stage less, so stage 4 comes with 3
            // finished stages. Stage 2, with 1 finished, has no question in the table.
            App.sharedSettings.coopPairProgress.Add(new(partner, 9, stage - 1, isPaused: false));
        }

        var host = match.Game.Host;
        host.RequestClose();
        Assert.Equal(question == null, host.IsQuitting);
        if (question != null)
        {
            Assert.True(MenuPlayer.Sees(question));
            // The headquarters is placed while the question is open. The leaving then falls into a
            // running match and counts as conceding.
            if (kind.EndsWith("meanwhile"))
                match.Game.Driver.PlaceHeadquarters();
            // A second request counts as an answer only when the question has been visible for a
            // while, so 1.5 seconds are played first.
            match.PlaySeconds(1.5f);
            host.RequestClose();
        }
        Assert.Equal((true, kind.EndsWith("meanwhile")), (host.IsQuitting, match.Match.referee.IsConceded));
        // In the public versus rows the rank falls from 1500 to 1400. It stays at 1500 in the
        // private and co-op ones.
        Assert.Equal(rank, Platform.GetStat(TrackedStats.VERSUS_RANK));
        // The next sign-in only reports a match whose end the player does not know yet.
        Assert.True(match.Match.referee.IsConceded || Platform.Stake.lobby != match.World.launchdata.lobbyID);
        // The older entry must exist exactly once, either as the current stake or among the older
        // ones: neither lost nor copied.
        Assert.Single(Platform.OlderStakes.Append(Platform.Stake), stake => stake.lobby == 7);
    }

    [Fact]
    public void A_player_who_stays_because_saving_fails_keeps_the_stake_of_the_match()
    {
        using var match = new TestMatch(fixture.Hub, new(IsCoop: false));
        // The disk is broken after the handshake, so the match has begun normally and the later
        // save is what fails. The error is announced because the game will log it.
        match.PlaySeconds(1).ShakeHands().Game.BreakDisk().ExpectError("already exists");
        match.Game.Host.RequestClose();
        var player = new MenuPlayer(match.Game.Host).Settle().Click("Quit");
        Assert.True(MenuPlayer.Sees("Save failed"));
        player.Click("Cancel");

        // The player has not left after all, so the stake must still name this lobby. If it had
        // been cleared when closing began, leaving later would go unnoticed.
        Assert.Equal(match.World.launchdata.lobbyID, Platform.Stake.lobby);
    }

    [Fact]
    public void The_insurgent_status_shows_while_the_pointer_is_on_its_sign_and_a_missing_ability_has_its_reason()
    {
        using var match = TestMatch.Versus(fixture.Hub).OtherSets("opponentRebelsNeeded", 4);
        var window = match.Match.hud.overviewWindow;
        window.Open();
        // Moves the pointer onto a widget and gives the window time before and after, so that the
        // answer belongs to this widget and not to the previous one.
        bool ShowsOver(Widget under)
        {
            match.PlaySeconds(0.5f).Game.Host.MovePointer(MapPlayer.CentreOf(under));
            match.PlaySeconds(0.1f);
            return MenuPlayer.Sees("Ready to Deploy: 4");
        }

        Assert.True(ShowsOver(window.statusButton));
        // The second check shows that the status disappears again when the pointer goes elsewhere.
        Assert.False(ShowsOver(window.money));

        const string reason = "Insurgent Deployment needs a camp";
        Assert.True(MenuPlayer.Sees(reason));
        // As soon as the opponent's report contains a camp, the reason has to go, without the
        // window being opened again.
        match.OtherSets("opponent_num_rebel_base", 1);
        Assert.False(MenuPlayer.Sees(reason));
    }

    [Fact]
    public void The_versus_bar_lists_the_latest_losses_with_their_amounts()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var bar = match.Match.hud.overviewWindow.bottomBarVersus;
        var loss = new AuthorityLossMetadata
        {
            title = "Corruption",
            recentLoss = -0.5f,
            total = -3,
        };

        // Nine entries are enough to fill all lines of the bar. The amounts are shown without
        // their sign, so -0.5 becomes 0.50 and -3 becomes 3.0.
        bar.ReceiveAuthorityLossReasons([.. Enumerable.Repeat(loss, 9)]);
        bar.UpdateProgressText();
        Assert.All(bar.authorityLossReasons, line => Assert.EndsWith(" 0.50 last month (3.0 total)", line.Text));
        // An empty list must also clear the old lines. Joining them leaves exactly "None", so the
        // word stands in one line and the others are blank.
        bar.ReceiveAuthorityLossReasons([]);
        Assert.Equal("None", string.Concat(bar.authorityLossReasons.Select(line => line.Text)));
    }

    [Fact]
    public void The_insurgents_initiatives_are_locked_until_the_opponents_insurgency_has_begun()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        var caves = match.World.techs.lookup["caves_1_rebel"];
        Assert.True(caves.padlock);

        // Three reports arrive, and the turn is still 10 of 40, so the padlock stays. The button's
        // fill is 0.225, slightly below the plain 10 / 40 = 0.25.
        match
            .OtherSets("coopOpponentTotalZones", 20)
            .OtherSets("opponentGameTurn", 10)
            .OtherSets("opponentInvasionShock", 40);
        Assert.True(caves.padlock);
        Assert.Equal(0.225f, match.Match.hud.uplinkButton.fill, precision: 4);
        // The turn reaches the shock turn itself, which already unlocks the initiative. The
        // padlock changes with the report, without any time being played.
        match.OtherSets("opponentGameTurn", 40);
        Assert.False(caves.padlock);
    }

    [Fact]
    public void The_other_player_can_use_debug_commands_only_after_the_developer_tools_were_opened()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        // Meddle clears both values and then makes the two debug calls, so each result shows the
        // effect of that one attempt.
        var zone = match.World.zones[0];
        (float, float) Meddle()
        {
            (zone.local.r2rr, match.Region.auth_change_other) = (0, 0);
            match.Match.debug.DebugSpawnRebelInZone(zone.ident, 3);
            match.Match.debug.DebugChangeRepRecieve(-20);
            return (zone.local.r2rr, match.Region.auth_change_other);
        }
        Assert.Equal((0, 0), Meddle());

        // Left Control goes down and stays down while F9 is tapped, which is the combination that
        // opens the developer tools.
        match.Game.Host.Send(new InputEvent.KeyChanged(Key.LeftControl, true));
        match.Game.Host.Tap(Key.F9);
        Assert.Equal((3, -20), Meddle());
        Assert.Equal(8, match.PlaySeconds(1.1f).Match.hud.debugValues.rows.Count);

        new MenuPlayer(match.Game.Host).Click("Send Insurgents", "Drain Reputation");
        // The button for insurgents sends one call for each zone, while the one for reputation
        // sends a single call.
        Assert.Equal(match.World.zones.Length, match.Sent("DebugSpawnRebelInZone").Count);
        Assert.Equal([-10], match.Sent("DebugChangeRepRecieve").Single());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Random_input_causes_no_errors_and_a_player_without_a_partner_can_return_to_the_menu(bool coop)
    {
        using var match = coop ? TestMatch.Coop(fixture.Hub) : TestMatch.Versus(fixture.Hub);
        // The seed is fixed, so a failure can be repeated with the same input. MayLeave is off,
        // because a match that the random player has left could not be checked to its end.
        var (monkey, player) = (
            new Monkey(match.Game.Host, seed: 1) { MayLeave = false },
            new MenuPlayer(match.Game.Host)
        );
        match.Region.dollar_currency = 100;
        match.Region.versus_ambush_card_max = match.Region.rebelCampChargePool = 3;
        MinimapTests.AddZones(match);
        // Plays at most six bouts of 4 seconds and stops early once there is a result. The uplink
        // is opened anew each time, since random input may have closed it.
        for (int bout = 0; bout < 6 && !match.Match.referee.HasResult; bout++)
        {
            match.Match.hud.overviewWindow.Open();
            monkey.Play(seconds: 4);
        }

        match.Match.gameOverVoteHandler.playerVotedContinueCampaign = true;
        // The departure does not end the game at once, so play goes on until it is over.
        match.OtherLeaves().Game.PlayUntil(() => match.World.IsGameOver);
        // A question left open by the random input would lie over the buttons that are clicked
        // next.
        Scenes.Find<MenuPopup>()?.Close();
        player.Settle();
        match.World.gameView.gameOverWindow.GoStats();
        player.Settle();
        // With the partner gone there is no lobby to go back to. The main menu is the way out, and
        // afterwards no lobby is set.
        Assert.False(MenuPlayer.Need("Return to Lobby").IsInteractable);
        player.Click("Main Menu").Settle();
        Assert.Equal(0ul, player.Menu.multiplayer.lobby.currentLobbyID);
    }

    /// <summary>
    /// A streak is named from 2 wins on, and 4 also gets its number. True Skill appears in the row
    /// with 0 tiers between the players, not in those with 3. A defeat mentions neither, even with
    /// the same streak and tiers.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 3, "Victory")]
    [InlineData(true, 2, 3, "Victory • Win Streak")]
    [InlineData(true, 4, 0, "Victory • Win Streak x4 • True Skill")]
    [InlineData(false, 4, 0, "Defeat")]
    public void The_skill_panel_explains_why_the_rank_has_changed(bool won, int streak, int tiersApart, string notes)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var panel = new VersusSkillChangePanel();
        panel.Show(new(won, game.World.simulation, game.World) { skillChange = won ? 30 : -30 }, streak, tiersApart);
        Assert.Equal((notes, won ? "+30" : "-30"), (panel.subHeader.Text, panel.scoreChange.Text));
    }
}
