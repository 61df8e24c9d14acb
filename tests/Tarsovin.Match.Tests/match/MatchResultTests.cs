/*
 * Checks who wins a match, when the result becomes final, and what it does to ranks, stakes,
 * achievements and the texts on screen. Most cases are stories: words separated by spaces, which
 * are looked up in Steps and played in that order against a TestMatch, whose other player only
 * sends scripted messages. A versus match takes a stake from the rank when it starts, normally 100
 * points, and settles it at the end, so many expected ranks are 1400 plus what is returned. The
 * tests share one hub through the fixture, except for those that stop or move it and therefore
 * start their own.
 */
using System.Threading.Tasks;

namespace Tarsovin.Match.Tests;

/// <summary>The end of a match, also when messages arrive at the same time, and its effect on the ranks.</summary>
public class MatchResultTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    /// <summary>
    /// These are constants because attribute arguments must be constant. They keep the rows of the
    /// theories readable.
    /// </summary>
    const bool Coop = true;
    const bool Versus = false;
    const bool Host = true;
    const bool Guest = false;
    /// <summary>
    /// A stage that stands for a paused campaign. The record made for it gets stage 1, from
    /// Math.Max(-1, 1), and isPaused.
    /// </summary>
    const int Paused = 0;

    /// <summary>
    /// The vocabulary of the stories. Names that begin with "they" or "the other" side's view act
    /// through the remote player, and the rest act on this game, its hub or the stored statistics.
    /// "falter" and "lose" ruin the region alike, but "falter" stops after one turn and 0.1
    /// seconds, while the defeat can still be averted, and "lose" plays up to four turns. A word
    /// that is not a key throws, so words for the hub itself must be handled before the lookup.
    /// </summary>
    static readonly Dictionary<string, Action<TestMatch>> Steps = new()
    {
        ["stabilise"] = match => Set(match, target: -1).PlayTurns(2),
        ["slip"] = match => Set(match, target: 1000).PlayTurns(2),
        ["falter"] = match => Ruin(match).PlayTurns(1).PlaySeconds(0.1f),
        ["lose"] = match => Ruin(match).PlayTurns(4),
        ["concede"] = match => match.Match.ForceGameEndRemote(true),
        ["drop"] = match => SteamManager.Hub.Close(),
        ["wait"] = match => match.PlaySeconds(65),
        ["otherMatch"] = match => Platform.Stake.hub = "elsewhere",
        ["winElsewhere"] = match =>
        {
            // Overwrites the deducted 1400, as a win on another computer would. The end of this
            // match must add to these values and not restore its own older ones.
            Platform.SetStat(TrackedStats.VERSUS_RANK, 1530);
            Platform.SetStat(TrackedStats.VERSUS_WIN_STREAK, 1);
        },
        ["recallOlderMatch"] = match =>
            Platform.OlderStakes.Add(
                new()
                {
                    hub = "http://older.version/tarsovin#" + SteamManager.Hub.HubId,
                    lobby = 7,
                    rank = 3100,
                    streak = 2,
                }
            ),
        ["theyStabilise"] = match => match.OtherSets("onlineCoopOpponentWon", true),
        ["theyClaim"] = match => match.OtherCalls("HostVerifyWinnerVersus", true),
        ["theyLose"] = match => match.OtherCalls("OpponentLost", 0f),
        ["theyConcede"] = match => match.OtherCalls("ForceGameEndRemote", false),
        ["theyLeave"] = match => match.OtherLeaves(),
        ["theyLoseUnheard"] = match => match.OtherLosesUnheard(),
        ["theyRecordResult"] = match => match.OtherCalls("ReceiveEndVSStats", 155f, 0.5f, 0.5f, 1, 50f, 900f),
        ["playLong"] = match => Simulator.gameturn = 155,
        ["silence"] = match => match.KeepsUp = false,
        ["theyConfirm"] = match => match.OtherCalls("VerdictConfirmed"),
        ["theySayWon"] = match => match.OtherCalls("ForceVersusWinLose", true),
        ["theySayBothWon"] = match => match.OtherSets("coopFinalAuthority", 50f),
    };

    /// <summary>
    /// Each row gives a story, the expected result, where null means that the match must still be
    /// running, and a message that must have been sent. For example, after "silence theyStabilise
    /// stabilise" the host has sent coopFinalAuthority, but the match stays open because the
    /// partner does not confirm it. With "theyConfirm" added, it ends in a victory, even though the
    /// host has slipped and conceded in between.
    /// </summary>
    [Theory]
    [InlineData(Coop, Host, "stabilise slip theyStabilise theySayBothWon", null, "onlineCoopOpponentWon")]
    [InlineData(Coop, Host, "theyStabilise stabilise theyLose", true, "coopFinalAuthority")]
    [InlineData(Coop, Host, "silence theyStabilise stabilise", null, "coopFinalAuthority")]
    [InlineData(Coop, Host, "silence theyStabilise stabilise slip concede theyConfirm", true, "coopFinalAuthority")]
    [InlineData(Coop, Host, "silence theyStabilise stabilise theyLose theyConfirm", false, "coopFinalAuthority")]
    [InlineData(Coop, Host, "silence theyStabilise stabilise drop", false, "coopFinalAuthority")]
    [InlineData(Coop, Guest, "stabilise theyStabilise lose", false, "OpponentLost")]
    [InlineData(Coop, Guest, "stabilise theySayBothWon theyLeave", true, "VerdictConfirmed")]
    [InlineData(Coop, Guest, "concede theySayBothWon", false, "ForceGameEndRemote")]
    [InlineData(Coop, Guest, "theyLose", false, null)]
    [InlineData(Versus, Host, "theySayWon theyClaim stabilise theyLeave", false, "ForceVersusWinLose")]
    [InlineData(Versus, Host, "stabilise theyClaim theyConcede", true, "versusWonGame")]
    [InlineData(Versus, Host, "silence stabilise theyClaim drop", false, "ForceVersusWinLose")]
    [InlineData(Versus, Host, "silence stabilise theyLeave", true, "ForceVersusWinLose")]
    [InlineData(Versus, Host, "silence theyClaim theyConcede", true, "ForceVersusWinLose")]
    [InlineData(Versus, Host, "falter theyLose", false, "ReceiveEndVSStats")]
    [InlineData(Versus, Host, "silence stabilise falter theyLose", true, "ReceiveEndVSStats")]
    [InlineData(Versus, Guest, "lose", false, "OpponentLost")]
    [InlineData(Versus, Host, "concede theyConcede", false, "ForceGameEndRemote")]
    [InlineData(Versus, Guest, "stabilise", null, "HostVerifyWinnerVersus")]
    [InlineData(Versus, Guest, "stabilise theySayWon", true, "VerdictConfirmed")]
    [InlineData(Versus, Guest, "concede theySayWon", false, "ReceiveEndVSStats")]
    [InlineData(Versus, Guest, "concede", false, "ForceGameEndRemote")]
    [InlineData(Versus, Guest, "theyLeave", true, null)]
    [InlineData(Versus, Guest, "drop", false, null)]
    [InlineData(Versus, Guest, "theyLoseUnheard drop", true, null)]
    public void A_match_ends_with_the_first_result_that_the_host_accepts(
        bool isCoop,
        bool isHost,
        string story,
        bool? wins,
        string? told
    )
    {
        using var match = new TestMatch(fixture.Hub, new(isCoop), isHost).Begin();
        foreach (string step in story.Split(' '))
            Steps[step](match);
        // A match that should stay open may be waiting for a silent player, so its turns may not
        // advance. It is given a fixed time of 8 seconds instead. PlayTurns returns early once the
        // game is over.
        if (wins == null)
            match.PlaySeconds(8);
        else
            match.PlayTurns(7);

        Assert.Equal(wins, match.World.IsGameOver ? match.World.playerScoreCard?.gameWin : null);
        // Sent removes what it returns, so a second query for the same name would find nothing.
        // That is why OpponentLost is counted here, even when none is expected, and left out of
        // the next check.
        Assert.Equal(told == "OpponentLost" ? 1 : 0, match.Sent("OpponentLost").Count);
        if (told is not (null or "OpponentLost"))
            Assert.NotEmpty(match.Sent(told));
        // The cooperative rank counts victories, so it stays 0 after a defeat, in an open match
        // and in versus.
        Assert.Equal(isCoop && wins == true ? 1 : 0, Platform.GetStat(TrackedStats.COOP_RANK));
    }

    [Fact]
    public void After_a_coop_match_both_players_see_the_reputation_of_both_regions()
    {
        using var match = TestMatch.Coop(fixture.Hub);
        match.Region.stability_target = -1;
        Steps["theyStabilise"](match.PlayTurns(2));
        // The reputation still moves after the partner's success has arrived. The score card and
        // the last value sent must agree with where it ends.
        match.Region.auth_change_other -= 7;
        match.PlayTurns(7).OtherSets("coop_opponent_starting_authority", 80f).OtherSets("coopOpponentReputation", 33f);

        float last = match.Region.authority;
        Assert.Equal(last, match.World.playerScoreCard?.authority);
        Assert.Equal(last, match.Sent("coopOpponentReputation")[^1][0]);
        // The partner started at 80 and ended at 33, which gives the -47 in the panel.
        Assert.StartsWith("-47 ", match.Match.stabilityPanel.reputationText[1].Text);
    }

    /// <summary>
    /// Both sides lose here: this region falters, and the other player reports a defeat with a
    /// reputation of 12. The host keeps its own value, and a guest must show the 12 that came from
    /// the host.
    /// </summary>
    [Theory]
    [InlineData(Host, false)]
    [InlineData(Guest, true)]
    public void When_both_regions_fall_both_players_reports_show_the_hosts_reputation(bool isHost, bool isPartners)
    {
        using var match = TestMatch.Coop(fixture.Hub, isHost);
        Steps["falter"](match);
        match.OtherCalls("OpponentLost", 12f).PlaySeconds(4);

        Assert.Equal(isPartners, match.Match.referee.ShowsPartnersReputation);
        Assert.Equal(isPartners, match.World.playerScoreCard?.authority == 12);
    }

    [Fact]
    public void A_player_who_waits_for_the_other_one_is_not_left_paused_at_the_end()
    {
        using var match = TestMatch.Versus(fixture.Hub).PlayTurns(5);
        // The other player normally answers each opponentTurn with the turn after it. That reply
        // would replace the 0 sent below and end the pause, so it is switched off first.
        match.KeepsUp = false;
        Assert.True(match.PlayTurns(1).OtherSets("opponentTurn", 0).Match.pausedForSync);

        Assert.True(
            match.OtherCalls("OpponentLost", 0f).PlaySeconds(3).World
                is { IsGameOver: true, playerScoreCard.gameWin: true }
        );
    }

    [Fact]
    public void The_possible_loss_of_rank_is_deducted_at_the_start_and_settled_at_the_end()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        // The stake of 100 has left the rank, but the best rank still shows 1500.
        Assert.Equal(
            (1400, 1500),
            (Platform.GetStat(TrackedStats.VERSUS_RANK), Platform.GetStat(TrackedStats.VERSUS_BEST_RANK))
        );

        (int turn, int rank, int streak, bool wins, int opponent, int change)[] cases =
        [
            (10, 1500, 0, true, 1500, 0),
            (300, 1500, 0, true, 1500, 130),
            (300, 1500, 9, true, 1800, 300),
            (300, 3000, 9, true, 2700, 200),
            (155, 1500, 4, false, 1500, -50),
            (155, 3000, 0, false, 1500, -100),
            (155, 30, 0, false, 1500, -30),
        ];
        // The cases share one match, so each sets the turn, rank and streak that the calculation
        // starts from. A win at turn 10 brings nothing, and at turn 300 it brings 130 or more. A
        // defeat at turn 155 costs 50 from 1500 and 100 from 3000, but only 30 from a rank of 30,
        // which cannot fall below 0.
        foreach (var (turn, rank, streak, wins, opponent, change) in cases)
        {
            (Simulator.gameturn, match.Match.cachedVersusRank, match.Match.cachedVersusWinStreak) = (
                turn,
                rank,
                streak
            );
            Assert.Equal(change, match.Match.ChangeVersusRank(wins, opponent));
            Assert.Equal(wins ? streak + 1 : 0, Platform.GetStat(TrackedStats.VERSUS_WIN_STREAK));
        }
        // The best rank comes from the fourth case, 3000 + 200. The defeats that follow leave it
        // and the count of four wins alone.
        Assert.Equal(3200, Platform.GetStat(TrackedStats.VERSUS_BEST_RANK));
        Assert.Equal(4, Platform.GetStat(TrackedStats.VERSUS_WIN_COUNT));
    }

    /// <summary>
    /// Taking 100 from 550 would give 450, so the deduction stops at 500. A rank of 300 is already
    /// below that limit and stays as it is.
    /// </summary>
    [Theory]
    [InlineData(550, 500)]
    [InlineData(300, 300)]
    public void The_deduction_leaves_500_and_does_not_raise_a_lower_rank(int rank, int left)
    {
        using var match = new TestMatch(
            fixture.Hub,
            new(Versus),
            before: () => Platform.SetStat(TrackedStats.VERSUS_RANK, rank)
        );
        // The match is only launched, without Begin, because the deduction does not wait for the
        // headquarters.
        match.PlaySeconds(1);
        Assert.Equal(left, Platform.GetStat(TrackedStats.VERSUS_RANK));
    }

    [Fact]
    public void A_new_match_keeps_the_deducted_rank_of_a_match_that_was_interrupted_on_another_hub()
    {
        using var match = new TestMatch(
            fixture.Hub,
            new(Versus),
            before: () => Platform.Stake = new() { hub = "elsewhere", lobby = 7 }
        );
        match.PlaySeconds(1);

        // The earlier stake moves to the older ones, where it can still be settled, and the
        // current stake then belongs to the new lobby.
        Assert.Equal("elsewhere", Assert.Single(Platform.OlderStakes).hub);
        Assert.Equal(match.World.launchdata.lobbyID, Platform.Stake.lobby);
    }

    [Fact]
    public void What_another_computer_adds_to_the_rank_during_a_match_is_still_there_after_it()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        Steps["winElsewhere"](match);
        Steps["theyConcede"](match);
        match.PlaySeconds(3);

        Assert.True(match.World.IsGameOver);
        // The rank is the 1530 written during the match plus the returned stake of 100, since such
        // an early win adds no points. The streak goes from 1 to 2.
        Assert.Equal((1630, 2), Standing());
    }

    [Theory]
    [InlineData(Coop, "theySayBothWon", 1, 1500)]
    [InlineData(Versus, "theyLose", 0, 1500)]
    [InlineData(Versus, "concede", 0, 1450)]
    [InlineData(Versus, "falter", 0, 1450)]
    public void A_result_counts_even_if_the_window_is_closed_before_it_is_visible(
        bool isCoop,
        string step,
        int coopRank,
        int rank
    )
    {
        using var match = new TestMatch(fixture.Hub, new(isCoop), Guest).Begin();
        // A late turn gives the two defeats their cost of 50. At turn 10 the other two cases leave
        // the versus rank at 1500.
        Simulator.gameturn = rank < 1500 ? 155 : 10;
        Steps[step](match);
        // The step must leave the result undecided on screen, or closing the window would prove
        // nothing.
        Assert.False(match.World.IsGameOver);
        match.Game.Host.RequestClose();
        match.Game.Restart();

        Assert.Equal((coopRank, rank), (Platform.GetStat(TrackedStats.COOP_RANK), Standing().Item1));
        // Lobby 0 means that no stake is open any more. A loss of 50 is also kept as unconfirmed
        // among the older stakes, so that it can be given back later.
        Assert.Equal(0ul, Platform.Stake.lobby);
        Assert.Equal(1500 - rank, Platform.OlderStakes.Sum(stake => stake.unconfirmedLoss));
    }

    [Fact]
    public void A_player_who_stays_because_saving_fails_can_still_avert_a_defeat()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        Steps["falter"](match);
        match.Game.BreakDisk().ExpectError("already exists").Host.RequestClose();

        // Closing would make the faltering region a final defeat. As the save fails and the player
        // stays in the game, no result may be fixed yet.
        Assert.Equal((false, false), (match.Game.Host.IsQuitting, match.Match.referee.HasResult));
    }

    [Theory]
    [InlineData(false, 1450)]
    [InlineData(true, 1500)]
    public void Only_a_public_match_changes_the_rank(bool isPrivate, int rank)
    {
        using var match = new TestMatch(fixture.Hub, new(Versus) { IsPrivate = isPrivate }).Begin();
        Simulator.gameturn = 155;
        match.Match.ForceGameEndRemote(true);
        // The other player leaves after the concession has been counted, which must not change the
        // rank a second time.
        match.PlaySeconds(1).OtherLeaves().PlaySeconds(1);

        Assert.Equal(rank, Platform.GetStat(TrackedStats.VERSUS_RANK));
        Assert.Equal(rank - 1500, match.World.playerScoreCard?.skillChange);
    }

    [Fact]
    public void The_question_before_conceding_keeps_up_with_what_it_costs()
    {
        using var match = TestMatch.Versus(fixture.Hub);
        foreach (var (turn, cost) in new[] { (155, 50), (184, 60) })
        {
            Simulator.gameturn = turn;
            // The question is opened only in the first round. The second round finds the same one
            // still open and checks that its text has moved from 50 to 60.
            if (cost == 50)
                match.World.gameView.settings.GoForfeit();
            match.PlaySeconds(0.5f);
            Assert.True(MenuPlayer.Sees($"you lose about {cost} Skill"));
        }
    }

    // If the hub were killed before it has stored the loss, it would take the disconnection for its own failure.
    static void AwaitEnd(LocalHub hub, ulong lobby) => Task.Run(() => PacketPlayer.AwaitEnd(hub, lobby)).Wait();

    /// <summary>
    /// The rank starts at 1500 with a streak of 4, and the stake lowers them to 1400 and 0. A
    /// player who drops out alone gets nothing back, but a failed hub returns both. With
    /// "recallOlderMatch" the older stake is returned too: 1400 + 100 + 200 = 1700, and 4 + 2 = 6
    /// for the streak. A concession at turn 155 costs its 50 points only if the other player has
    /// recorded the result before the hub restarts.
    /// </summary>
    [Theory]
    [InlineData("theyLeave", 1500, 4, null)]
    [InlineData("otherMatch theyLeave", 1500, 4, null)]
    [InlineData("drop signIn", 1400, 0, "Defeat")]
    [InlineData("drop awaitEnd restart signIn", 1400, 0, "Defeat")]
    [InlineData("theyLoseUnheard drop signIn", 1500, 5, "Victory")]
    [InlineData("restart signIn", 1500, 4, "Connection Lost")]
    [InlineData("restart signIn drop signIn", 1500, 4, "Connection Lost")]
    [InlineData("stop restart signIn", 1500, 4, "Connection Lost")]
    [InlineData("stop wait restart signIn", 1500, 4, "Connection Lost")]
    [InlineData("winElsewhere move signIn", 1630, 5, "Connection Lost")]
    [InlineData("recallOlderMatch restart signIn", 1700, 6, "Connection Lost")]
    [InlineData("playLong concede restart signIn", 1500, 4, "Defeat")]
    [InlineData("playLong concede theyRecordResult restart signIn", 1450, 0, "Defeat")]
    [InlineData("stop winElsewhere restart signIn", 1630, 5, "Connection Lost")]
    public void Losing_the_other_player_or_the_hub_costs_no_rank_but_disconnecting_does(
        string story,
        int rank,
        int streak,
        string? title
    )
    {
        // The stories stop, restart and move the hub, which would disturb the tests that share the
        // fixture's hub.
        using var hub = new LocalHub();
        using var match = new TestMatch(
            hub,
            new(Versus),
            before: () => Platform.SetStat(TrackedStats.VERSUS_WIN_STREAK, 4)
        );
        match.PlaySeconds(1);
        Assert.Equal((1400, 0), Standing());

        // In stories that end with "theyLeave" the other player goes before the headquarters are
        // placed, so the match has not really begun. These rows have no title to check.
        if (!story.EndsWith("theyLeave"))
            match.Begin();
        foreach (string step in story.Split(' '))
        {
            if (step == "awaitEnd")
                AwaitEnd(hub, match.World.launchdata.lobbyID);
            else if (step == "restart")
                hub.Restart();
            else if (step == "move")
                hub.Move();
            else if (step == "stop")
            {
                // The hub exits when its input closes. Waiting for that makes sure that it is
                // really gone before the next step.
                hub.Process.StandardInput.Close();
                hub.Process.WaitForExit();
            }
            else if (step == "signIn")
                hub.SignIn("Mira");
            else
                Steps[step](match);
            // Gives the game time to notice each step, such as a lost connection, before the next
            // one follows.
            match.PlaySeconds(2);
        }

        Assert.Equal((rank, streak), Standing());
        // This match has returned its own 100 points, but the stake that was relabelled during it
        // must be kept for the other hub.
        if (story.Contains("otherMatch"))
            Assert.Equal("elsewhere", Assert.Single(Platform.OlderStakes).hub);
        if (title == null)
            return;
        Assert.True(MenuPlayer.Sees(title));
        var window = Assert.IsType<GameOverWindow3d>(match.World.gameView.gameOverWindow);
        Assert.Equal(title.ToUpperInvariant(), window.endStatsCard.operation.Text);
        Assert.Equal(title == "Victory", MenuPlayer.Sees("Tomas had already lost when your connection failed."));
        // A conceded match counts as lost here even where the hub's failure has given the rank
        // back.
        Assert.Equal(title == "Defeat" ? 1 : 0, App.sharedSettings.cloud.games_lost);
    }

    [Theory]
    [InlineData(Coop, false, Difficulty.Normal, 60, "casual_acquaintance")]
    [InlineData(Coop, true, Difficulty.Brutal, 60, "best_friends")]
    [InlineData(Coop, true, Difficulty.MegaBrutal, 9, "best_friends marriage_material what_reputation")]
    [InlineData(Versus, false, Difficulty.Brutal, 9, "crossed_swords just_like_the_simulations clear_conscience")]
    [InlineData(Versus, true, Difficulty.Normal, 60, "crossed_swords we_were_friends clear_conscience")]
    public void A_victory_earns_the_rewards_of_its_type_of_match(
        bool isCoop,
        bool isPrivate,
        int difficulty,
        int reputation,
        string feats
    )
    {
        var kind = new BareMatch(isCoop) { IsPrivate = isPrivate, Difficulty = difficulty };
        using var match = new TestMatch(fixture.Hub, kind, Guest).Begin();
        // Shifts the start by the difference, so that the current reputation becomes the wanted
        // one. From 60, a wanted 9 lowers the start by 51.
        match.Region.starting_authority += reputation - match.Region.authority;
        Steps[isCoop ? "theySayBothWon" : "theySayWon"](match);
        match.PlayTurns(7);

        // Compares the whole list, so an achievement too many fails as well. The names in a row
        // must follow the order of Achievement.GetAll.
        Assert.Equal(feats.Split(' '), Earned());
    }

    /// <summary>
    /// Only a cooperative victory in a campaign that is not paused carries a warning. At stages 1
    /// and 2 it would count for this player alone, and at stage 3 it would even count as a loss.
    /// </summary>
    [Theory]
    [InlineData(Coop, 1, "theySayBothWon", "This victory only counts in your campaign")]
    [InlineData(Coop, 2, "theySayBothWon", "This victory only counts in your campaign")]
    [InlineData(Coop, 3, "theySayBothWon", "this victory counts as a loss in your campaign")]
    [InlineData(Coop, 3, "theyLose", null)]
    [InlineData(Coop, Paused, "theySayBothWon", null)]
    [InlineData(Versus, 1, "theySayWon", null)]
    public void The_winners_of_a_coop_match_are_told_what_they_lose_if_they_do_not_return_together(
        bool isCoop,
        int stage,
        string story,
        string? warning
    )
    {
        using var match = new TestMatch(fixture.Hub, new(isCoop), Guest).Begin();
        // Showing the regions has already subtracted a stage. A pair's first victory creates their record.
        if (stage != 1)
            App.sharedSettings.coopPairProgress.Add(
                new(match.Match.cachedOpponentID, playCount: 9, Math.Max(stage - 1, 1), isPaused: stage == Paused)
            );
        match.World.launchdata.multiplayerMetadata!.campaignStage = stage;
        Steps[story](match);
        match.PlayTurns(7).World.gameView.gameOverWindow.GoStats();
        match.OtherCalls("OpponentContinueCampaignVoteChanged", true);
        new MenuPlayer(match.Game.Host).Settle();

        Assert.NotNull(MenuPlayer.Find("Return to Lobby"));
        AssertWarning();
        // The warning must outlast the departure of the other player, who has already voted to
        // continue.
        match.OtherLeaves();
        Assert.True(MenuPlayer.Sees("The other player has disconnected."));
        AssertWarning();

        void AssertWarning()
        {
            // The phrase common to the warnings is checked first, so that a row without a warning
            // fails if any of them appears.
            Assert.Equal(warning != null, MenuPlayer.Sees("both return to the lobby"));
            Assert.True(warning == null || MenuPlayer.Sees(warning));
        }
    }

    [Fact]
    public void A_rematch_earns_its_achievement_even_after_a_defeat_but_helping_the_insurgents_prevents_another_one()
    {
        using var match = TestMatch.Versus(fixture.Hub, Guest);
        // Makes this match a rematch. RecordResult is called directly, so no end has to be played.
        Session.last_versus_opponent = match.Match.cachedOpponentID;
        match.World.techs.Acquire(match.World.techs.lookup["caves_1_rebel"], isFree: true);
        match.Match.RecordResult(new(gameWin: false, match.Region, match.World));
        Assert.Equal(["round_2"], Earned());

        // Without a last opponent the victory is no rematch. It also lacks clear_conscience, which
        // other versus victories earn, because of the rebel technology acquired above. round_2 is
        // still there from the first result.
        Session.last_versus_opponent = 0;
        match.Match.RecordResult(new(gameWin: true, match.Region, match.World));
        Assert.Equal(["crossed_swords", "round_2", "just_like_the_simulations"], Earned());
    }

    static (int, int) Standing() =>
        (Platform.GetStat(TrackedStats.VERSUS_RANK), Platform.GetStat(TrackedStats.VERSUS_WIN_STREAK));

    /// <summary>
    /// Lists what is completed in the order of GetAll, not in the order in which it was earned.
    /// </summary>
    static IEnumerable<string> Earned() =>
        Achievement
            .GetAll()
            .Where(it => App.sharedSettings.progress.completedAchievements[it.ordinalValue])
            .Select(it => it.iOSIdent);

    /// <summary>
    /// Returns the match so that a step can go on to play turns. The target has no effect on the
    /// result until the game has run.
    /// </summary>
    static TestMatch Set(TestMatch match, int target)
    {
        match.Region.stability_target = target;
        return match;
    }

    static TestMatch Ruin(TestMatch match)
    {
        // Takes away far more reputation than a region has, but the collapse only shows once the
        // game plays on.
        match.Region.auth_change_other -= 500;
        return match;
    }
}
