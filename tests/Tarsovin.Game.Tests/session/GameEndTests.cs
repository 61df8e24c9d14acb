/*
 * Plays games to their end and checks the score card, the rewards and the records in
 * App.sharedSettings. A game ends through World.playerScoreCard: a test either brings about a
 * cause and lets the world make the card, or has End put a card there. PlayToTheEnd then plays on
 * until the world is over and the game-over window is open. Where a test restarts the game before
 * it reads the settings, it checks what was stored and not only what was in memory.
 */
using Tarsovin.Hub.Protocol;
using static vantor.game.ScoreCard.CustomReason;

namespace Tarsovin.Game.Tests;

public class GameEndTests
{
    /// <summary>
    /// The query runs anew at each enumeration, so it shows the settings of that moment, also after
    /// a restart. The order is that of Achievement.GetAll, which the expected lists have to follow.
    /// </summary>
    static IEnumerable<Achievement> Earned =>
        Achievement.GetAll().Where(it => App.sharedSettings.progress.completedAchievements[it.ordinalValue]);

    /// <summary>
    /// Advisors are left out, so a test that cares about them has to check them separately. Except
    /// also drops duplicates: an unlockable stored twice would appear once here.
    /// </summary>
    static IEnumerable<Unlockable> Unlocked =>
        App.sharedSettings.cloud.unlockables.Select(bit => (Unlockable)bit).Except(UnlockManager.allAdvisors);

    [Fact]
    public void A_victory_ends_the_game_five_turns_later_and_its_rewards_are_kept_after_a_restart()
    {
        using var game = Started();
        // Lowers the target below the present stability instead of raising the stability, so the
        // world itself finds the victory and makes the card.
        game.World.simulation.stability_target = -1;
        game.PlayUntil(() => game.World.playerScoreCard != null);
        // This is the turn in which the card appeared, not the last one. The game runs five turns
        // longer, yet the best speedrun checked below is this turn.
        int wonAt = game.Turn;

        var card = PlayToTheEnd(game);

        Assert.Equal((true, None, wonAt + 5), (card.gameWin, card.reason, game.Turn));
        // A missing description gives null, which the comparison with true counts as no match.
        Assert.Equal(2, ExitData.setup.Count(exit => exit.popupDescription?.Contains("unlocked the") == true));
        game.Restart();
        Assert.Equal([Unlockable.Khost, Unlockable.Economist, Unlockable.Cheats], Unlocked);
        // One advisor has to be available, but the test does not say which.
        Assert.Single(UnlockManager.allAdvisors, UnlockManager.IsAvailable);
        Assert.Equal(
            ["no_peace_win", "first_win", "no_national_soldiers", "uncivil", "foreign_power"],
            Earned.Select(it => it.iOSIdent)
        );
        // Both sides are sorted because the order in which achievements reach the platform does
        // not matter here.
        Assert.Equal(Earned.Select(it => it.ident).Order(), Platform.Achievements.Order());
        var map = Launcher.FloodPlains;
        Assert.Equal((1, 0, 1, wonAt), (map.gamesWon, map.gamesLost, map.highestCompletedDifficulty, map.bestSpeedrun));
        Assert.Equal((1, 1), (Partner.CivilServant.gamesWon, App.sharedSettings.cloud.games_won));
        Assert.Empty(App.sharedSettings.progress.highScores);
    }

    /// <summary>
    /// The number is how many turns pass from the moment the defeat is noticed to the end of the
    /// game. In the "forfeit" row it is also handed to the card; in the others the world has to
    /// choose it.
    /// </summary>
    [Theory]
    [InlineData("reputation", None, 2)]
    [InlineData("headquarters", None, 2)]
    [InlineData("embassy", VipDestroyed, 4)]
    [InlineData("forfeit", CampaignForfeit, 0)]
    public void A_defeat_is_counted_and_unlocks_nothing(string cause, ScoreCard.CustomReason reason, int wait)
    {
        using var game = Started();
        var world = game.World;
        if (cause == "reputation")
            world.simulation.auth_change_other = -1000;
        else if (cause == "headquarters")
            world.tokens.GetToken<Headquarter>()?.Destroy();
        else if (cause == "embassy")
        {
            var embassy = world.tokens.SpawnToken<VIP>(world.zones[0], VIP.Template);
            game.PlayTurns(1);
            embassy?.Destroy();
        }
        else
            world.playerScoreCard = new ScoreCard(false, world.simulation, world, wait, reason);
        // With a wait of 0 the game may be over without the timer being seen running, so either
        // sign ends the search.
        game.PlayUntil(() => world.endGameTimer.running || world.IsGameOver);
        int lostAt = game.Turn;

        var card = PlayToTheEnd(game);

        Assert.Equal((false, reason, lostAt + wait), (card.gameWin, card.reason, game.Turn));
        game.Restart();
        Assert.Equal([Achievement.first_lose], Earned);
        Assert.Empty(App.sharedSettings.cloud.unlockables);
        Assert.Equal(
            (1, 1, 1),
            (Launcher.FloodPlains.gamesLost, Partner.CivilServant.gamesLost, App.sharedSettings.cloud.games_lost)
        );
    }

    [Fact]
    public void The_collapse_of_the_dam_loses_the_game()
    {
        using var game = TestGame.Start(Launcher.AzureDam).PlayTurns(2);

        // If the map had no dam, this assignment would be skipped without an error, and the test
        // would fail only later, when no defeat comes.
        game.World.tokens.GetToken<Dam>()?.health = -1;
        var card = PlayToTheEnd(game);

        Assert.Equal((false, DamDestroyedNotStarted), (card.gameWin, card.reason));
        Assert.Equal([Achievement.first_lose, Achievement.dam_nation], Earned);
    }

    [Fact]
    public void A_defeat_is_cancelled_if_its_cause_disappears_and_a_victory_takes_precedence_over_it()
    {
        using var game = Started();
        var (world, global) = (game.World, game.World.simulation);

        // Just below zero is enough for a defeat card with two turns to wait. At exactly 0 the
        // cause is gone, and the next check takes the card back.
        global.stability = -0.1f;
        world.CheckGameEnd();
        Assert.Equal((false, 2), (world.playerScoreCard?.gameWin, world.playerScoreCard?.turns_to_wait));
        global.stability = 0;
        world.CheckGameEnd();
        Assert.Null(world.playerScoreCard);

        // Both outcomes are now due at once: the stability has reached its target, and the
        // authority is far too low. The check has to choose the victory with its five turns.
        global.stability = global.stability_target;
        global.starting_authority = -1000;
        world.CheckGameEnd();
        Assert.Equal((true, 5), (world.playerScoreCard?.gameWin, world.playerScoreCard?.turns_to_wait));
    }

    [Fact]
    public void The_score_is_the_sum_of_its_parts_and_only_a_long_game_is_added_to_the_high_scores()
    {
        using var game = Started();
        var (world, global) = (game.World, game.World.simulation);
        // Authority is moved through its starting value: adding the difference between 50 and the
        // present authority brings it to 50, whatever the first two turns did to it.
        global.starting_authority += 50 - global.authority;
        (global.stability_perc, global.gov_supporter_perc) = (0.75f, 0.5f);
        global.negotiation_peace_perc = 0;
        // The card takes the turn from the static Simulator.gameturn, so it has to be set before
        // the card is made. It keeps that value after the call.
        ScoreCard Card(bool won, int turn)
        {
            Simulator.gameturn = turn;
            return new ScoreCard(won, global, world);
        }

        // The first three parts come to 825 on both cards. The victory in turn 100 adds 180 + 500
        // and reaches 1505; the defeat in turn 2000 adds 150 and reaches 975.
        Assert.Equal(500 + 75 + 250 + 180 + 500, Card(true, 100).score);
        Assert.Equal(500 + 75 + 250 + 150, Card(false, 2000).score);
        // Both cards are victories, but the one of turn 79 is too short a game. The single entry
        // found after the restart has 1505 points, the score of turn 100.
        world.DoUnlocks(Card(true, 79));
        world.DoUnlocks(Card(true, 100));
        world.launchdata.challenge = new Challenge(1, Difficulty.Normal, false);
        // In a challenge, a defeat in turn 10 gives 825 + 200 = 1025. Turn 0 gives no points even
        // for a victory, and a cheat turns the same 1025 into -1025.
        Assert.Equal(1025, Card(false, 10).score);
        Assert.Equal(0, Card(true, 0).score);
        world.cheats.Add(Cheat.Money);
        Assert.Equal(-1025, Card(false, 10).score);

        game.Restart();
        var entry = Assert.Single(App.sharedSettings.progress.highScores);
        Assert.Equal(("Hopeful Dawn", "FLOODPLAINS", 1505), (entry.operation, entry.map, entry.score));
        Assert.Equal(1505, Platform.BestScore(Launcher.FloodPlains.HighScoreIdent));
    }

    [Fact]
    public void A_victory_with_a_cheat_is_only_recorded_for_the_cheat()
    {
        using var game = Started(launch => launch.cheats.Add(Cheat.Money));

        Assert.True(End(game, won: true).score < 0);

        Assert.Equal(Difficulty.Normal, Cheat.Money.GetHighestForLevel(Launcher.FloodPlains));
        // A map without a counted victory has -1 here; a win on Normal would have made it 1.
        Assert.Equal((0, -1), (App.sharedSettings.cloud.games_won, Launcher.FloodPlains.highestCompletedDifficulty));
        Assert.Empty(Earned);
        Assert.Empty(App.sharedSettings.cloud.unlockables);
    }

    [Fact]
    public void A_challenge_won_twice_counts_once_and_opens_no_map()
    {
        using var game = Started(launch => launch.challenge = new(5, Difficulty.Normal, false));

        var card = End(game, won: true);
        // The card was already handled when the game ended. Handling it a second time must leave
        // the counter at 1.
        game.World.DoUnlocks(card);

        var settings = App.sharedSettings;
        Assert.Equal(
            (1, 5),
            (settings.cloud.challenges_won_normal, settings.challengeSettings.lastCompletedNormalChallengeSeed)
        );
        Assert.Equal(card.score, settings.challengeSettings.normalChallengeHighScore?.score ?? 0);
        Assert.Contains(Achievement.challenge_normal_win, Earned);
        Assert.Empty(Unlocked);
    }

    [Fact]
    public void Winning_an_older_challenge_does_not_replace_the_record_of_the_latest_one()
    {
        using var game = Started(launch => launch.challenge = new(200, Difficulty.Normal, false));
        var best = End(game, won: true);
        // Seeds rise with time, so 100 is an older challenge than 200. Its victory raises the
        // counter to 2 but must leave the stored seed, the leaderboard value and the high score
        // alone.
        game.Launch(new(Launcher.Khost) { challenge = new(100, Difficulty.Normal, false) }).Driver.PlaceHeadquarters();
        End(game.PlayTurns(2), won: true);

        var settings = App.sharedSettings;
        // A new object with the same values is used for the lookup, so the record has to be found
        // by what the challenge contains.
        var latest = new Challenge(200, Difficulty.Normal, false);
        Assert.Equal(
            (2, 200, 200, best.score),
            (
                settings.cloud.challenges_won_normal,
                settings.challengeSettings.lastCompletedNormalChallengeSeed,
                settings.cloud.GetInt(latest.leaderboardIdent),
                latest.GetHighScore().score
            )
        );
    }

    [Fact]
    public void A_challenge_that_was_won_while_the_clock_was_a_year_ahead_does_not_hide_later_wins()
    {
        using var game = Started(launch => launch.challenge = new(200, Difficulty.Normal, false));
        var challenge = game.World.launchdata.challenge!;
        // Stores a seed that lies 52 weeks after the present one, as a win under a wrong clock
        // would. If the higher seed were simply taken as the newer one, the win below would be
        // ignored.
        App.sharedSettings.challengeSettings.lastCompletedNormalChallengeSeed =
            ChallengeWeeks.SeedAt(Time.UtcNow) + 52 * ChallengeWeeks.SeedsPerWeek;

        var card = End(game, won: true);

        Assert.Equal((true, card.score), (challenge.WasWon, challenge.GetHighScore().score));
    }

    /// <summary>
    /// The extra life gives a result between the other two: the region is not completed, but the
    /// campaign is not lost either.
    /// </summary>
    [Theory]
    [InlineData(true, false, 1, false)]
    [InlineData(false, false, 1, true)]
    [InlineData(false, true, 0, false)]
    public void A_campaign_continues_after_a_defeat_only_with_an_extra_life(
        bool won,
        bool extraLife,
        int completed,
        bool lost
    )
    {
        using var game = TestGame.Boot();
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        game.PlayTurns(2).World.simulation.campaign_extra_life = extraLife;
        // There has to be a save at this point, or the later check that the ending removed it
        // would prove nothing.
        Assert.True(game.QuickSave());

        End(game, won);

        Assert.Equal(extraLife, ExitData.setup.Exists(exit => exit.popupTitle == "Combat Simulation"));
        game.Restart();
        Assert.False(CampaignQuickSave.Exists);
        var stored = Campaign.LoadFromSave(Constants.CampaignFilename);
        // If no campaign can be loaded, both values are null and the comparison fails, so this
        // also checks that the file is still there.
        Assert.Equal((completed, lost), (stored?.GetNumCompleted(), stored?.hasLost));
        Assert.Equal(won.ToInt(), App.sharedSettings.cloud.campaign_regions_stabilised);
        Assert.Empty(Unlocked);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Forfeiting_a_region_while_the_game_is_paused_loses_it_immediately(bool touch, bool withHeadquarters)
    {
        using var game = TestGame.Boot(touch: touch);
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0]));
        if (withHeadquarters)
        {
            game.Driver.PlaceHeadquarters();
            // Makes a decision overdue and processes it before the settings open, so forfeiting is
            // also tried with a decision due.
            game.Ask("soldier_frisking").MakeOverdue();
            game.Decisions.ProcessEngaged();
        }
        var view = game.World.gameView;

        view.settings.Open();
        view.settings.GoForfeit();
        // No turns are played after the click. The loss has to take effect while the clock stands
        // still, and the campaign is then read from its file to show that it was stored.
        new MenuPlayer(game.Host, byFinger: touch).Settle().Click("Forfeit").Settle();

        Assert.True(view.gameOverWindow.IsOpen() && MenuPlayer.Sees("Region Lost"));
        Assert.True(Campaign.LoadFromSave(Constants.CampaignFilename)?.hasLost);
    }

    [Theory]
    [InlineData(false, "lose your current campaign")]
    [InlineData(true, "it turns out to have been an exercise")]
    public void Forfeiting_a_region_warns_of_the_campaigns_end_unless_there_is_an_extra_life(
        bool extraLife,
        string text
    )
    {
        using var game = TestGame.Boot();
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0]));
        game.World.simulation.campaign_extra_life = extraLife;

        game.World.gameView.settings.GoForfeit();

        // Nothing is confirmed here; only the question is read. Without a popup the text is null
        // and the check fails.
        Assert.Contains(text, Scenes.Find<MenuPopup>()?.description.Text);
    }

    [Fact]
    public void The_oil_achievement_needs_derricks_and_every_one_of_their_zones_stable()
    {
        using var game = TestGame.Start(Launcher.BlackGold).PlayTurns(1);
        var world = game.World;
        var derricks = world.tokens.GetTokens<GenericBuildingToken>();
        // The zones are remembered before the derricks are destroyed, because they are needed
        // afterwards to set the stability and to build new derricks.
        var sites = derricks.ConvertAll(derrick => derrick.boundZone);
        Assert.Equal(4, sites.Count);
        // Gives the last site its own stability and the others 1, then asks for the achievement.
        // An achievement stays earned, so the calls that expect false have to come before the one
        // that expects true.
        bool IsEarnedWith(float lastStability)
        {
            sites.ForEach(site => site.simulation.stability = site == sites[^1] ? lastStability : 1);
            world.oilFlowAchievementController?.CheckForAchievementUnlock();
            return Earned.Contains(Achievement.the_oil_must_flow);
        }

        Assert.False(IsEarnedWith(0.99f));
        derricks.ForEach(derrick => derrick.Destroy());
        // Lets the world handle the destroyed derricks before the next check.
        game.PlayFrames(1);
        Assert.False(IsEarnedWith(1));
        sites.ForEach(site => site.SpawnGenericBuilding(GenericBuildingToken.Type.OilDerrick));
        Assert.True(IsEarnedWith(1));
    }

    [Fact]
    public void The_last_Brutal_win_of_a_series_opens_the_touch_front_ends_special_map_and_governors()
    {
        using var game = TestGame
            .Start(Launcher.Nangahar, 7, launch => launch.difficulty = Difficulty.Brutal, touch: true)
            .PlayTurns(2);
        // Marks the first four maps and the first six governors as won on Brutal, so that the
        // victory below is the one that completes the series.
        foreach (var map in Launcher.All[..4])
            map.highestCompletedDifficulty = Difficulty.Brutal;
        foreach (var governor in Partner.All[..6])
            governor.highestCompletedDifficulty = Difficulty.Brutal;

        End(game, won: true);

        // Both lists are compared in order, and the orders differ: the map is last among the
        // unlockables but first among the popups. Exits without a title are skipped by OfType.
        Assert.Equal([Unlockable.Warlord, Unlockable.TankCommander, Unlockable.Asadabad], Unlocked);
        Assert.Equal(
            ["Tarsovin: Black Caves", "Tarsovin: Warlord", "Tarsovin: Tank Commander"],
            ExitData.setup.Select(exit => exit.popupTitle).OfType<string>()
        );
    }

    /// <summary>
    /// The fixed seed makes the games of different tests alike. What configure does to the launch
    /// data takes effect before the world exists, which cheats and challenges need.
    /// </summary>
    static TestGame Started(Action<LaunchData>? configure = null) =>
        TestGame.Start(Launcher.FloodPlains, seed: 7, configure).PlayTurns(2);

    /// <summary>
    /// Ends the game with a chosen result. The card waits 0 turns, so no cause has to be played
    /// out, and its score comes from the world as it is now.
    /// </summary>
    static ScoreCard End(TestGame game, bool won)
    {
        game.World.playerScoreCard = new ScoreCard(
            won,
            game.World.simulation,
            game.World,
            0,
            ScoreCard.CustomReason.Debug
        );
        return PlayToTheEnd(game);
    }

    static ScoreCard PlayToTheEnd(TestGame game)
    {
        // The window is not open as soon as the world is over; the 90 extra frames give it time.
        // The type check also rejects a missing card.
        game.PlayUntil(() => game.World.IsGameOver, seconds: 30).PlayFrames(90);
        Assert.True(game.World.gameView.gameOverWindow.IsOpen());
        return Assert.IsType<ScoreCard>(game.World.playerScoreCard);
    }
}
