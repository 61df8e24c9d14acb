/*
 * Plays the multiplayer screens with simulated clicks and keys while a scripted second player
 * answers through the hub, then compares labels, settings and received packets with expected
 * values. Tests that need a partner start with Meet, which puts both players in one lobby. Tests
 * of the return from a match start with ComeBackFromAMatch, which calls Meet, leaves the lobby for
 * an empty scene and opens the menu with prepared results. Campaign progress has to be in the
 * settings before either call, because it is stored under the partner's id and used once they
 * meet.
 */
using System.Runtime.CompilerServices;
using static vantor.game.VantorPacket;

namespace Tarsovin.Match.Tests;

// The choices, the chat, and the return from a match.
public sealed partial class LobbyTests
{
    MPGameSetup Setup => Menu.multiGameSetup;

    [Fact]
    public void Coop_difficulties_wrap_around_and_versus_tiers_do_not()
    {
        App.sharedSettings.multiplayerDifficulty = Difficulty.Casual;
        // One step down from Casual, the lowest co-op difficulty, lands on Mega Brutal, and one
        // step up returns to Casual.
        player.Choose(coop: true).Click("Play with a Friend", "Easier");
        Assert.Equal("Mega Brutal", Setup.localDifficultyText.Text);
        player.Click("Harder");
        Assert.Equal("Casual", Setup.localDifficultyText.Text);

        (App.sharedSettings.versusDifficulty, App.sharedSettings.versusRankedTier) = (Difficulty.Normal, 0);
        player.Click("Cancel", "Back", "Versus", "Play with a Friend", "Easier");
        Assert.Equal("Casual - A", Setup.localDifficultyText.Text);
        // The loop calls the method itself, since the button is expected to be disabled once the
        // highest tier is reached.
        for (int step = 0; step < 20; step++)
            Setup.NextDifficulty();
        Assert.Equal("Mega Brutal - A", Setup.localDifficultyText.Text);
        Assert.False(MenuPlayer.Need("Harder").IsInteractable);
    }

    [Fact]
    public void Invalid_characters_are_removed_from_a_name_and_an_empty_one_is_replaced()
    {
        player.Choose(coop: false).Click("Play with a Friend");
        var keys = new MenuPlayer(game.Host);
        // Just the angle brackets go, so "<b>Iron" becomes "bIron". Nothing remains of "{}", so
        // the second half of the name becomes "Dawn".
        keys.Fill(Setup.leftOperationNameInput, "<b>Iron").Press(Key.Return);
        keys.Fill(Setup.rightOperationNameInput, "{}").Press(Key.Return);
        Assert.Equal("bIron Dawn", Pregame.localPlayerDetails.operationName);

        player.Click("Cancel", "Back", "Co-Op", "Play with a Friend");
        keys.Fill(Setup.operationNameInput, "<>").Press(Key.Return);
        Assert.Equal("Hopeful", App.sharedSettings.multiplayerNameLeft);
    }

    [Fact]
    public void In_Dari_the_name_that_the_rival_receives_has_no_invisible_characters()
    {
        Locale.SwitchLanguage(Locale.DA);
        (App.sharedSettings.versusOpNameLeft, App.sharedSettings.versusOpNameRight) = ("Green", "Journey");
        // The language has to be switched before the name is composed. Assert.Equal compares
        // strings character by character, so an invisible mark in the result would fail the test
        // although both names look alike.
        Pregame.TakeOwnVersusName();
        Assert.Equal("Green Journey", Pregame.localPlayerDetails.operationName);
    }

    [Fact]
    public void The_lobby_can_send_every_type_of_packet_and_the_first_choices_are_sent_only_once()
    {
        Meet(asHost: true);
        // The packets of the meeting itself are dropped, so that the list below starts with
        // PreparationComplete.
        peer.Received.Clear();

        Pregame.PreparationComplete();
        Setup.FollowUp(new(Target.Player));
        Setup.SendEmpty(Target.Player);
        Setup.SendImmediateEmpty(Target.Player);
        Setup.SendMethod(Target.Player, "A call");
        Setup.SendProperty(Target.Player, "A field", 1);
        Setup.SendImmediateProperty(Target.Player, "Another field", 2);
        peer.AwaitReplies();

        // The whole sequence is compared, so a first choice that PreparationComplete sent again
        // would appear as an extra entry and fail the test.
        Assert.Equal(["", "", "A call", "A field", "Another field"], peer.Received.Select(it => $"{it.receiverName}"));
    }

    [Fact]
    public void The_chat_can_be_scrolled_to_its_first_line_and_is_collapsed_when_inactive()
    {
        Meet(asHost: true);
        var (chat, window) = (Menu.chatManager, Menu.chatWindow);
        // Reduces each visible line to its last character, with '-' for an empty one. After the
        // messages 1 to 7, the five lines read "34567".
        string Shown() => string.Concat(window.chatEntries.Select(line => line.textText.Text.LastOrDefault('-')));
        foreach (char line in "1234567")
            peer.Say($"{line}");

        player.Click("Chat");
        Assert.Equal(("34567", true), (Shown(), chat.IsBlockingHotkeys()));
        window.input.Blur();
        var older = MapPlayer.CentreOf(window.scrollUpButton);
        for (int step = 0; step < 9; step++)
            game.Host.Click(older);
        Assert.Equal("----1", Shown());
        game.Host.Scroll(-1);
        Assert.Equal("---12", Shown());
        player.Click(window.scrollBottomButton);
        Assert.Equal(("34567", false), (Shown(), chat.IsBlockingHotkeys()));
        // One step up shows "23456". When 8 arrives, the view stays one line behind the newest,
        // which gives "34567", and closing and opening the chat does not change that.
        game.Host.Click(older);
        peer.Say("8");
        player.Click("Chat", "Chat");
        Assert.Equal("34567", Shown());

        window.input.Blur();
        // Eleven seconds at 60 frames each are enough for the inactive window to hide and for the
        // older lines to fade. The last two lines, 9 and 10, came later and are still opaque.
        game.PlayFrames(11 * 60);
        peer.Say("9");
        Assert.True(window.hidden);
        chat.ShowMessage(ChatWindowManager.ChatEventType.NONE, Lobbies.LocalUser, "10");
        Assert.Equal([0, 0, 0, 1, 1], window.latestChatEntries.Select(line => line.canvasGroup.Opacity));
    }

    [Fact]
    public void The_chat_key_opens_the_focused_window_unless_the_chat_is_muted()
    {
        Meet(asHost: true);
        var (chat, keys) = (Menu.chatManager, new MenuPlayer(game.Host));
        var second = chat.AddWindow();
        Menu.AddOverlay(second.canvasGroup);
        // The checks below need the focus on the second window, also after the call with 2.
        chat.SwapFocusIndex(1);
        chat.SwapFocusIndex(2);
        chat.SetIndexActive(0, false);
        Assert.False(Menu.chatWindow.Node.Active);

        // While the window is muted, Return must leave it hidden. After the mute is lifted, the
        // same key focuses its input.
        second.Mute();
        keys.Press(Key.Return);
        Assert.True(second.hidden);

        second.ToggleMuteChat();
        Assert.True(second.recentStrip.Active);
        keys.Press(Key.Return);
        peer.AwaitReplies();
        Assert.True(second.input.IsFocused);
        Assert.Equal(ChatWindowManager.ChatEventType.ChatEnabled, Assert.Single(chat.messageHistory).eventType);

        // Nothing has been typed, so this Return just gives up the focus.
        keys.Press(Key.Return);
        Assert.False(second.input.IsFocused);
    }

    [Fact]
    public void The_details_of_a_region_without_tactics_do_not_mention_a_week()
    {
        App.sharedSettings.coopPairProgress.Add(new(peer.Id, playCount: 2, winCount: 2, isPaused: false));
        Meet(asHost: true);
        // The region screen needs the votes of both players: the click gives one and the packet
        // gives the other.
        player.Click("Next");
        peer.Send("ReceiveNextVote", true);
        player.Click("Region details");
        Assert.Equal((true, false), (MenuPlayer.Sees("None"), MenuPlayer.Sees("this week")));
    }

    [Fact]
    public void A_victory_counts_once_and_its_rewards_are_announced_after_leaving_the_lobby()
    {
        ComeBackFromAMatch(won: true, isDeserted: false, new ExitData("New unlocks", "A map", "OK"));
        Assert.Equal((Setup, 1), (Menu.Top, App.sharedSettings.numberWins));
        // The news is held back while the lobby is open. It appears after the player has quit to
        // the menu.
        Assert.Null(Scenes.Find<MenuPopup>());

        player.Click("Leave Lobby", "Quit to Menu").Await("the news", () => MenuPlayer.Sees("New unlocks"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_first_defeat_the_lobby_reports_a_missing_partner_and_offers_no_tutorial_yet(bool isDeserted)
    {
        ComeBackFromAMatch(won: false, isDeserted);
        Assert.Equal(isDeserted, MenuPlayer.Sees("Player Disconnection"));
        Assert.Null(Scenes.Find<MenuPopup>());
        Assert.False(App.sharedSettings.askedToPlayTutorialAfterLoss);
    }

    /// <summary>
    /// The first value is the difficulty on which stages 1 to 8 were won, the second that of stage
    /// 9. The celebration depends on the second alone: a last stage already won on Casual is not
    /// celebrated again, even when it is now won on Brutal.
    /// </summary>
    [Theory]
    [InlineData(Difficulty.Normal, Difficulty.NeverWonGame, true)]
    [InlineData(Difficulty.Normal, Difficulty.Casual, false)]
    [InlineData(Difficulty.MegaBrutal, Difficulty.NeverWonGame, true)]
    public void The_last_stage_can_be_won_again_and_is_celebrated_the_first_time(int level, int wonOn, bool celebrated)
    {
        int[] AllWonOn(int last) => [.. Enumerable.Repeat(level, 8), last];
        int difficulty = Math.Max(level, Difficulty.Brutal);
        App.sharedSettings.coopPairProgress.Add(new(peer.Id, 12, 9, isPaused: false, AllWonOn(wonOn)));
        ComeBackFromAMatch(won: true);
        peer.Send("PersistentLobbyArrival", false, true, difficulty).Introduce(isCoop: true);
        // The partner reports 9 wins in 13 matches, one match more than the stored 12. The wins
        // stay at 9 because the campaign has no further stage.
        peer.Send("ReceiveCampaignSyncResponse", Lobbies.LocalUser, 9, 13, false, AllWonOn(difficulty));

        Assert.Equal(celebrated, MenuPlayer.Sees("Co-Op Campaign Completed!"));
        Assert.Equal(("CO-OP CAMPAIGN ACTIVE: STAGE 9", 6), (Setup.header.Text, Pregame.campaignManager.coopLevel));
        // The index starts at 0, so 8 is the diamond of stage 9.
        Assert.Equal(8, Array.FindIndex(Setup.coopProgress.diamonds, diamond => diamond.isCurrent));
        Pregame.campaignManager.ShowResetPopup();
        Assert.True(MenuPlayer.Sees("reached Stage 9"));
        Assert.Equal(
            (true, level == Difficulty.MegaBrutal),
            (HasEarned(Achievement.the_long_war), HasEarned(Achievement.the_longest_war))
        );

        static bool HasEarned(Achievement it) => App.sharedSettings.progress.completedAchievements[it.ordinalValue];
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_match_while_the_campaign_is_paused_leaves_the_last_stage_as_it_was(bool won)
    {
        int[] stages = [.. Enumerable.Repeat(Difficulty.Normal, CoopCampaignManager.Stages)];
        // The settings get a copy of the array. If the game changed its own array, the expected
        // values would otherwise change with it and the comparison would prove nothing.
        App.sharedSettings.coopPairProgress.Add(new(peer.Id, 12, 9, isPaused: true, [.. stages]));

        ComeBackFromAMatch(won);
        peer.Send("PersistentLobbyArrival", false, won, Difficulty.Brutal).Introduce(isCoop: true);

        Assert.Equal(stages, App.sharedSettings.coopPairProgress.Single().difficulties);
    }

    /// <summary>Loads an empty scene instead of the match, and leaves the same results as a real match.</summary>
    void ComeBackFromAMatch(bool won, bool isDeserted = false, params ExitData[] news)
    {
        // The partner has to be the host, because a StartGame from a guest is ignored.
        Meet(asHost: false);
        // Loading the scene takes the menu away, but its launcher is still needed for the exit
        // data below.
        var menu = Menu;
        peer.Send("StartGame");
        Scenes.Register("A staged match", () => new Node());
        Scenes.Load("A staged match");
        game.PlayFrames(2);
        if (isDeserted)
            peer.Leave();

        // The object is created without running a constructor, so its fields have default values
        // except for gameWin.
        var card = (ScoreCard)RuntimeHelpers.GetUninitializedObject(typeof(ScoreCard));
        card.gameWin = won;
        // The order matters: first the news, then the score card, and last the command that brings
        // the player back to the lobby screen.
        ExitData.setup = [.. news, new(card), new(menu.launcher, card, ExitData.Command.ShowMultiplayerLobbyScreen)];
        new MenuPlayer(game.Host).OpenMenu();
    }
}
