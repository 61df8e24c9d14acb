/*
 * Drives whole matches through their beginning, their shared clock and their end, with the other
 * player simulated by TestMatch. Time passes through PlaySeconds or PlayTurns, while the other
 * player's messages and values arrive through OtherCalls and OtherSets. Normally the other
 * player's turn keeps pace; tests about delays set KeepsUp to false and then control it
 * themselves. As Sent forgets what it has returned, the checks of sent messages depend on the
 * order of the calls.
 */
using GameSpeed = vantor.game.Simulator.GameSpeed;
using Response = vantor.game.MultiplayerClockControls.Response;

namespace Tarsovin.Match.Tests;

/// <summary>Starting a match, synchronising the clocks, and losing the connection.</summary>
public class MatchDriverTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    /// <summary>
    /// These are the numbers by which the messages name the speeds. A lower number is a slower
    /// speed, which decides whether a request needs the consent of both.
    /// </summary>
    const int Pause = 1;
    const int Play = 2;
    const int Fast = 3;
    const int Faster = 4;

    LocalHub Hub => fixture.Hub;

    [Fact]
    public void A_guest_repeats_its_greeting_until_the_host_replies_and_only_then_reports_its_headquarters()
    {
        using var match = new TestMatch(Hub, new(IsCoop: true), isHost: false);
        match.Game.Driver.PlaceHeadquarters();

        // Three greetings in 2.5 seconds are about one per second, beginning at once. The
        // headquarters has been placed already, but its report has to wait for the host.
        Assert.Equal(3, match.PlaySeconds(2.5f).Sent("PlayerArrive").Count);
        Assert.Empty(match.Sent("multiplayerHQPlaced"));

        match.ShakeHands().OtherCalls("InitialDataFromHost").PlaySeconds(2);
        Assert.Empty(match.Sent("PlayerArrive"));
        Assert.Single(match.Sent("multiplayerHQPlaced"));
        Assert.Equal(match.World.zones.Length, match.Sent("MinimapAddZone").Count);
        Assert.Equal("Waiting for the other player...", match.Match.hud.infoText.Text);
    }

    [Fact]
    public void A_player_who_does_not_place_the_headquarters_within_a_minute_gets_the_recommended_zone()
    {
        using var match = new TestMatch(Hub, new(IsCoop: true)).ShakeHands().OtherSets("multiplayerHQPlaced", true);
        match.OtherCalls("ReceiveReceipt", MultiplayerPacketReceiptManager.ReceiptName.InitialisedZones);

        // After 58 seconds 2 are left and nothing has been placed. The next 3 seconds pass the
        // limit of 60, and the recommended zone is taken.
        Assert.Equal("Select a location for your HQ - 2", match.PlaySeconds(58).Match.hud.infoText.Text);
        Assert.Null(match.World.nexus);
        Assert.Equal(Launcher.FloodPlains.nexus, match.PlaySeconds(3).World.nexus?.zone?.ident);
    }

    [Fact]
    public void A_player_whose_partner_leaves_before_placing_the_headquarters_returns_to_the_menu_with_a_message()
    {
        using var match = new TestMatch(Hub, new(IsCoop: true)).OtherLeaves().PlaySeconds(3);

        Assert.True(MenuPlayer.Sees("The other player has disconnected."));
        // A lobby number of 0 means that the player is in none, so the lobby has been left as
        // well.
        Assert.Equal(0ul, Lobbies.Instance.Current);
    }

    [Theory]
    [InlineData(true, 1400)]
    [InlineData(false, 1500)]
    public void Losing_the_connection_costs_rank_only_if_both_players_have_entered_the_match(bool hasOther, int rank)
    {
        // The constructor alone leaves the other player outside the match. Only ShakeHands in the
        // first row brings both in, and then the lost connection costs 100 of the 1500.
        using var match = new TestMatch(Hub, new(IsCoop: false)).PlaySeconds(1);
        if (hasOther)
            match.ShakeHands();
        SteamManager.Hub.Close();

        match.PlaySeconds(3);
        Assert.True(MenuPlayer.Sees("Connection Lost"));
        Assert.Equal(hasOther, MenuPlayer.Sees("which costs you 100 Skill"));
        Assert.Equal(rank, Platform.GetStat(TrackedStats.VERSUS_RANK));
    }

    [Fact]
    public void The_faster_game_slows_down_and_then_waits_and_a_vote_in_the_meantime_is_applied_afterwards()
    {
        using var match = TestMatch.Coop(Hub).PlayTurns(5);
        match.KeepsUp = false;
        match.PlayTurns(1);
        int turn = match.Game.Turn;
        // Sets the other player's turn so that this game is ahead by the given number, and returns
        // the factor by which turns are stretched. A result of 0 means that the game waits.
        float StretchAtLead(int lead)
        {
            match.OtherSets("opponentTurn", match.Game.Turn - lead);
            return Simulator.speed;
        }

        // Each turn of lead adds a quarter: 1 gives 1.25 and 2 gives 1.5. The factor stops at 2,
        // so leads of 4 and 5 are equal, and at 6 the game waits.
        Assert.Equal([1, 1.25f, 1.5f, 2, 2, 0], new[] { 0, 1, 2, 4, 5, 6 }.Select(StretchAtLead));
        Assert.Equal([turn], match.Sent("opponentTurn")[^1]);

        // They have agreed on normal speed. So a faster speed also needs this player's consent, and does not resume the
        // game.
        match.OtherCalls("ReceiveRequest", Fast).World.gameView.clock.OnFastForward();
        match.OtherCalls("ReceiveResponse", (int)Response.THEIRS, Fast, Fast);
        Assert.True(match.World.simulator.IsSpeed(GameSpeed.Pause));

        // The other player catches up, so the lead is 0 again. Only now does the game go on, and
        // at the speed agreed on during the wait.
        match.OtherSets("opponentTurn", turn);
        Assert.True(match.World.simulator.IsSpeed(GameSpeed.Fast));
    }

    [Fact]
    public void One_player_can_slow_down_the_game_but_pausing_and_speeding_up_need_both()
    {
        using var match = TestMatch.Coop(Hub);
        var (clock, simulator) = (match.World.gameView.clock, match.World.simulator);
        Response AnswerTo(int request) =>
            (Response)
                Assert.IsType<int>(match.OtherCalls("ReceiveRequest", request).Sent("ReceiveResponse").Single()[0]);

        // The game runs at normal speed. A pause and a faster speed both need consent, so a
        // request by the other player alone changes nothing.
        Assert.Equal(Response.NOCHANGE, AnswerTo(Pause));
        Assert.Equal(Response.NOCHANGE, AnswerTo(Faster));
        clock.OnFastForward();
        Assert.True(simulator.IsSpeed(GameSpeed.Play));
        // This player has voted for 3 and the other asks for 4. Both want to go faster, and the
        // slower wish, this player's own, is the answer.
        Assert.Equal(Response.MINE, AnswerTo(Faster));
        // The 9 names no speed and has to be ignored, so the game stays at 3. From there, the
        // request for 2 is slower and is granted without a vote.
        match.OtherCalls("SyncSpeedTo", Fast).OtherCalls("SyncSpeedTo", 9);
        Assert.True(simulator.IsSpeed(GameSpeed.Fast));
        Assert.Equal(Response.THEIRS, AnswerTo(Play));

        clock.OnPause();
        Assert.Equal(Response.THEIRS, AnswerTo(Pause));
        match.OtherCalls("SyncSpeedTo", Pause).OtherCalls("SyncResume");
        Assert.Equal(Response.THEIRS, AnswerTo(Play));
        // A pause ends with a countdown of about five seconds: the game still stands after 4.5 and
        // runs after 5.5. SyncResume is sent once, when it is over.
        match.OtherCalls("SyncSpeedTo", Play).PlaySeconds(4.5f);
        Assert.True(simulator.IsSpeed(GameSpeed.Pause));
        Assert.True(match.PlaySeconds(1).World.simulator.IsSpeed(GameSpeed.Play));
        Assert.Single(match.Sent("SyncResume"));
    }

    [Fact]
    public void A_request_for_the_speed_that_the_game_has_reached_meanwhile_does_not_stay_open()
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("ReceiveRequest", Play);
        var clock = (Clock3D)match.World.gameView.clock;

        // The game already runs at the requested speed, so neither the notice nor the request
        // itself may remain.
        Assert.False(clock.pendingBox.Active);
        Assert.True(clock.multiClockHelper.noRequests);
    }

    [Fact]
    public void The_notice_of_a_request_does_not_keep_clicks_from_the_map()
    {
        using var match = TestMatch.Coop(Hub);
        var clock = (Clock3D)match.World.gameView.clock;
        // Other windows are closed first, so that Hit can find nothing but the notice at its
        // centre. It must be visible and still let the click through to the map.
        match.World.gameView.eventPopup.CloseAll();

        clock.OnPause();
        match.PlaySeconds(1);
        Assert.True(MenuPlayer.Sees("Choose the same speed again to withdraw your request."));
        Assert.Null(Interface.Hit(clock.pendingBox.ScreenRect.Center));

        clock.OnPause();
        Assert.False(clock.pendingBox.Active);
    }

    [Fact]
    public void A_speed_that_both_request_while_the_game_is_about_to_resume_is_applied()
    {
        using var match = TestMatch
            .Coop(Hub)
            .OtherCalls("SyncSpeedTo", Pause)
            .OtherCalls("SyncSpeedTo", Play)
            .PlaySeconds(3);

        // Three seconds into the countdown both ask for a faster speed. It is applied directly,
        // and the countdown must not send its own SyncResume afterwards.
        match.World.gameView.clock.OnFastForward();
        match.OtherCalls("ReceiveRequest", Fast).OtherCalls("SyncSpeedTo", Fast).PlaySeconds(6);

        Assert.True(match.World.simulator.IsSpeed(GameSpeed.Fast));
        Assert.Empty(match.Sent("SyncResume"));
    }

    [Fact]
    public void The_performance_warning_needs_no_answer_and_requests_no_pause_and_a_result_cancels_all_votes()
    {
        using var match = TestMatch.Coop(Hub);
        var clock = (Clock3D)match.World.gameView.clock;
        // The whole history is filled with 10, so that no better earlier value can hide the poor
        // performance from the check in SimulateQ0.
        for (int i = 0; i < match.World.fps.historySize; i++)
            match.World.fps.Add(10);
        match.World.SimulateQ0(match.Region, match.World);
        Assert.Contains(match.World.gameView.newsPage.news, entry => entry.title.StartsWith("Game performance"));
        Assert.False(MenuPlayer.Sees("Performance Warning!"));
        Assert.Empty(match.Sent("ReceiveRequest"));

        match.OtherCalls("ReceiveRequest", Faster);
        Assert.True(clock.pendingBox.Active);
        // Once the other player has left, nobody can answer a request. The notice may therefore
        // not be open in a match, and no request may be left.
        Assert.False(match.OtherLeaves().PlaySeconds(0.2f).Match.IsInMatch && clock.pendingBox.Active);
        Assert.True(clock.multiClockHelper.noRequests);
    }

    [Theory]
    [InlineData(0, 1.5f)]
    [InlineData(4, 3)]
    public void Turns_are_longer_and_the_more_so_for_whoever_is_ahead(int lead, float stretch)
    {
        using var match = TestMatch.Versus(Hub).PlayTurns(5);
        match.Region.invasion_shock = 0;
        match.KeepsUp = false;
        match.OtherSets("opponentTurn", match.Game.Turn - lead);

        // A match against each other stretches turns by 1.5 from the start. A lead of 4 doubles
        // that, as in the cooperative mode, to 1.5 × 2 = 3.
        Assert.Equal(Time.Delta * stretch, Simulator.deltaTime, precision: 4);
    }

    [Fact]
    public void Missing_messages_cause_a_warning_and_then_a_window_but_not_while_the_game_is_paused()
    {
        using var match = TestMatch.Coop(Hub).OtherCalls("SyncSpeedTo", Pause);
        var hud = match.Match.hud;
        match.KeepsUp = false;
        // Empty packets, which a paused game sends to show that it is still connected, have no name.
        match.Sent("");

        // In a pause about one empty packet is sent per second. There is no warning after 4.5
        // seconds without messages, but there is one after 5.5, and after 16.5 the window opens
        // and the other player is told.
        Assert.InRange(match.PlaySeconds(4.5f).Sent("").Count, 3, 5);
        Assert.False(hud.infoBox.Active);
        Assert.Equal("Losing connection to match...", match.PlaySeconds(1).Match.hud.infoText.Text);
        Assert.Single(match.PlaySeconds(11).Sent("OpponentLosingConnection"));
        Assert.True(hud.connectionWindow.IsOpen());

        // A single message is enough to end the interruption: the window closes and the other
        // player is told that the connection is back.
        Assert.Single(match.OtherCalls("SendReturnPing").PlaySeconds(1).Sent("OpponentRegainedConnection"));
        Assert.False(hud.connectionWindow.IsOpen());

        // The other player reports the same interruption late. The report counts only if it is not withdrawn.
        match.OtherCalls("OpponentLosingConnection").PlaySeconds(2);
        Assert.False(hud.connectionWindow.IsOpen());
        // A message in the meantime does not withdraw the report. Only OpponentRegainedConnection
        // could, and as it does not come, the window opens after 5 seconds in all.
        match.OtherCalls("SendReturnPing").PlaySeconds(3);
        Assert.True(hud.connectionWindow.IsOpen());

        match.OtherLeaves().PlaySeconds(17);
        Assert.False(hud.connectionWindow.IsOpen() || hud.infoBox.Active);
    }

    [Fact]
    public void No_connection_messages_are_sent_after_a_match_has_a_result()
    {
        using var match = TestMatch.Versus(Hub).OtherCalls("ForceGameEndRemote", false);
        match.KeepsUp = false;

        // Together these are 17 seconds, enough for the warning and the window in a running match.
        // With a result, neither may appear.
        Assert.False(match.PlaySeconds(10).Match.hud.infoBox.Active);
        Assert.False(match.PlaySeconds(7).Match.hud.connectionWindow.IsOpen());
        Assert.True(match.World.IsGameOver);
    }

    [Fact]
    public void The_number_of_visible_insurgents_is_reduced_to_fit_into_a_packet()
    {
        using var match = TestMatch.Versus(Hub);
        // The division rounds down, so there are up to 400 insurgents in all, spread evenly over
        // the zones. This has to be more than the 280 that are sent.
        foreach (var zone in match.World.zones)
            for (int i = 0; i < 400 / match.World.zones.Length; i++)
                zone.dotInfo.Admit(match.World.dotsystem.CreateDot(zone, DotSystem.rebel_pop));
        match.Sent("MinimapUpdateRebelDots");

        match.Match.SimulateQ2(match.Region, match.World);

        Assert.Equal(280, Assert.IsType<object[]>(match.Sent("MinimapUpdateRebelDots")[0][0]).Length);
    }

    [Fact]
    public void Only_a_large_unexplained_increase_of_money_is_considered_cheating()
    {
        using var match = TestMatch.Coop(Hub);
        var detector = match.Match.cheatDetector;
        // The first check notes the present amount, with which the next one compares.
        detector.CheckForCheating();

        // Money from a gift is explained and does not count. What remains is 179, which is not yet
        // enough for suspicion.
        match.Region.dollar_currency += 179;
        match.Match.giftCardEffects.GiftMoney(500);
        detector.CheckForCheating();
        Assert.False(detector.AnyCheatDetected);

        match.Region.dollar_currency += 180;
        detector.CheckForCheating();
        match.Region.dollar_currency += 500;
        Assert.Single(match.PlayTurns(1).Sent("opponentCheated"));
    }

    [Fact]
    public void A_match_does_not_change_the_quick_save_or_the_single_player_records()
    {
        using var match = TestMatch.Versus(Hub);
        string quickSave = match.World.GetQuickSaveFile();
        // Low memory and a pause of the program are moments at which progress could be saved. A
        // match must not write the quick save then, as that file belongs to the single player.
        match.Game.Host.NotifyMemoryLow();
        match.Game.Host.NotifyPaused(true);
        Assert.False(App.HasSavedGame(quickSave));

        // A save from a single player game is put in place by hand, so that the end of the match
        // can be shown not to delete it. The end must leave no best score or speedrun either,
        // although 100 turns have passed.
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Constants.SaveLocation).FullName, quickSave), "solo");
        Simulator.gameturn = 100;
        Assert.True(match.OtherCalls("ForceGameEndRemote", false).PlaySeconds(1).World.IsGameOver);
        Assert.True(App.HasSavedGame(quickSave));
        Assert.Null(Platform.BestScore(Launcher.FloodPlains.playStoreHighScoreIdent));
        Assert.True(Launcher.FloodPlains.bestSpeedrun < 0);
    }
}
