/*
 * Plays the weekly challenge screens with simulated clicks and keys, in desktop and touch layouts,
 * and compares what they show with the game that starts and with the menu afterwards. The tests
 * each boot a `TestGame` and dispose of it at the end. `Open` unlocks the modes, enters the
 * challenge screen and returns two helpers on the same game: a `CampaignPlayer` that launches and
 * finishes games, and a `MenuPlayer` for single clicks and keys. `Menu` and `Panels` are evaluated
 * again on each use, so they need a booted game and are not tied to a menu that was open earlier.
 */
namespace Tarsovin.Game.Tests;

public class ChallengeScreenTests
{
    static DoZOR Menu => CampaignPlayer.Menu;
    static ChallengeDifficultySelectPanel[] Panels => Menu.challengeDifficultySelectScreen.difficultySelectPanels;

    [Theory]
    [InlineData(false, 0)]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    [InlineData(true, 1)]
    public void A_challenge_has_the_settings_that_were_shown_and_a_victory_earns_its_trophy(bool touch, int index)
    {
        using var game = TestGame.Boot(touch: touch);
        var (campaigns, player) = Open(game);
        player.Click(Panels[index].button);
        if (touch)
            player.Click("Details");
        // Pictures and texts are collected before the launch, because the checks below compare the
        // running game with what was on the screen when the player decided.
        var overview = Menu.challengeOverviewScreen;
        var portraits = overview
            .adviserIcons.Where(icon => icon.frame.Active)
            .Select(icon => icon.image.Picture)
            .ToList();
        var map = overview.levelPreview.Picture;
        string shown = string.Join('\n', Scenes.FindAll<Label>().Select(label => label.Text));
        if (touch)
        {
            // On touch the perk titles come from the card's own rows. A row without a perk
            // contributes an empty string instead of failing.
            var rows = ((MenuChallengeOverview2d)overview).perkCard.enabledPerks;
            shown += string.Join('\n', rows.Select(perk => perk?.title));
            player.Press(Key.Escape);
        }

        campaigns.Launch("Start Game");
        var world = game.World;
        // Panel 0 has to start a Normal game and panel 1 the next value of the enum, so the order
        // of the panels must follow `Difficulty`.
        Assert.Equal(Difficulty.Normal + index, world.launchdata.difficulty);
        var meta = world.launchdata.meta;
        Assert.Same(Resources.Load<Picture>(touch ? meta.preview_image : meta.preview_image_computer), map);
        Assert.Contains(world.partner.title, shown);
        Assert.NotEmpty(world.perks.perks);
        Assert.All(world.perks.perks, perk => Assert.Contains(perk.title, shown));
        // Filtering `Staff.All` gives the expected portraits in that list's order. The comparison
        // is by sequence, so the icons must keep the same order.
        var advisers = Staff.All.Where(adviser => world.staff.Contains(adviser));
        Assert.Equal(advisers.Select(adviser => Resources.Load<Picture>(adviser.image)), portraits);
        Assert.Equal(1, world.partner.gamesStarted);

        campaigns.Finish(won: true).ReturnToMenu();
        // After the game the touch menu still has a screen to go back from, while the desktop menu
        // has none and must enter the challenge again before its panels are read.
        Assert.Equal(touch, Menu.CanGoBack());
        Assert.False(MenuPlayer.Sees("reminder"));
        if (!touch)
            campaigns.Enter("Weekly Challenge");
        // For index 0 the expected list is true, false; for index 1 it is false, true. A win must
        // therefore mark its own panel and leave the other bare.
        Assert.Equal([index == 0, index == 1], Panels.Select(panel => panel.trophyIcon.Active));
        Assert.Equal("x1", Panels[index].timesCompletedText.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_new_weeks_challenges_replace_those_on_the_open_screen(bool touch)
    {
        using var game = TestGame.Boot(touch: touch);
        var (_, player) = Open(game);
        string[] Names() => [.. Panels.Select(panel => panel.operationName.Text)];
        var before = Names();

        // The display drops the seconds, so 2 d 3 h 4 min 30 s reads "02d 03h 04m". The extra 30
        // seconds leave room for the frames that `Settle` runs afterwards.
        RunClockUntil(new TimeSpan(2, 3, 4, 30));
        Assert.True(MenuPlayer.Sees("02d 03h 04m"));
        Assert.Equal(before, Names());

        // At zero the next week begins, and a few frames later slightly less than seven days
        // remain. No earlier name may reappear, and the "New" badge waits until the player has
        // left the screen.
        RunClockUntil(TimeSpan.Zero);
        Assert.True(MenuPlayer.Sees("06d 23h 59m"));
        Assert.Empty(before.Intersect(Names()));
        Assert.True(MenuPlayer.Find("New") == null);
        player.Press(Key.Escape);
        Assert.NotNull(MenuPlayer.Find("New"));

        void RunClockUntil(TimeSpan left)
        {
            // One long frame covers the whole wait: with five days left and a target of two, it
            // lasts 259,200 seconds. The usual length must be restored before `Settle`, or each of
            // its frames would jump as far again.
            double usual = game.Host.FrameSeconds;
            game.Host.FrameSeconds = (Menu.challengeManager.countdownToNextChallenge - left).TotalSeconds;
            game.Host.Step();
            game.Host.FrameSeconds = usual;
            player.Settle();
        }
    }

    [Fact]
    public void The_share_text_is_translated_before_its_hashtag_is_added()
    {
        using var game = TestGame.Boot(touch: true);
        var (campaigns, player) = Open(game);
        player.Click(Panels[0].button);
        campaigns.Launch("Start Game").Finish(won: true);
        Locale.SwitchLanguage(Locale.RU);

        string text = Scenes.Find<SocialShareCard>(includeInactive: true)!.GetEndGameMessage(hashtags: true);

        // The text must start with a Cyrillic letter yet end in the Latin hashtag, which holds
        // only if the hashtag stays out of the translation.
        Assert.Matches(@"^\p{IsCyrillic}.* #Tarsovin$", text);
    }

    [Fact]
    public void A_new_player_is_warned_once_about_challenges_and_sees_no_badge()
    {
        using var game = TestGame.Boot();
        var player = new MenuPlayer(game.Host).OpenMenu().Click("Single Player");
        Assert.Null(MenuPlayer.Find("New"));

        // Only the first visit needs "Continue". The second click has to reach the difficulty
        // screen directly.
        player.Click("Weekly Challenge", "Continue").Press(Key.Escape).Click("Weekly Challenge");

        Assert.IsType<MenuChallengeDifficultySelect3d>(Menu.Top);
    }

    /// <summary>
    /// A null answer means Escape, which closes the offer without settling it. Both buttons settle
    /// it, but just "Remind me" leaves notifications pending.
    /// </summary>
    [Theory]
    [InlineData("Remind me", true, 4)]
    [InlineData("No", true, 0)]
    [InlineData(null, false, 0)]
    public void The_offer_of_reminders_disappears_after_any_answer_and_only_one_of_them_schedules_reminders(
        string? answer,
        bool isSettled,
        int reminders
    )
    {
        // Declared before the game, so it is disposed of after it and the fake outlives the game.
        using var service = new FakeNotifications();
        using var game = TestGame.Boot(touch: true);
        var (campaigns, player) = Open(game);
        player.Click(Panels[0].button);
        campaigns.Launch("Start Game").Finish(won: true).ReturnToMenu();
        Assert.True(MenuPlayer.Sees("reminder"));

        if (answer == null)
            player.Press(Key.Escape);
        else
            player.Click(answer);

        Assert.False(MenuPlayer.Sees("reminder"));
        Assert.IsType<MenuChallengeDifficulty2D>(Menu.Top);
        Assert.Equal(reminders, service.Pending.Count);
        game.Restart();
        Assert.Equal(isSettled, App.sharedSettings.challengeSettings.hasDismissedChallengeNotificationsPopup);
    }

    [Fact]
    public void A_failed_download_leaves_the_menu_where_it_was_even_when_a_later_one_succeeds()
    {
        using var game = TestGame.Boot();
        CampaignPlayer.UnlockModes();
        var player = new MenuPlayer(game.Host).OpenMenu().Click("Single Player");
        SteamManager.Profile.Address = "127.0.0.1:1";

        player.Click("Weekly Challenge");
        game.Driver.Await("the failure", () => !MenuPlayer.Sees("Deploying latest challenge"), seconds: 3600);
        // Plays the part of the later success: the data arrives after the failure, and the menu
        // must not move to the challenge on its account.
        Menu.challengeManager.GenerateNewChallengeLaunchData();

        Assert.Same(player.Menu.singlePlayer, Menu.Top);
    }

    [Fact]
    public void The_selection_screen_can_be_hidden_immediately_until_it_is_shown_again()
    {
        using var game = TestGame.Boot();
        var (_, player) = Open(game);
        var screen = Menu.challengeDifficultySelectScreen;

        // With the animation disabled, selecting a panel must hide the screen in the same call, so
        // no frame is run before the check.
        screen.DisableFowardAnimation();
        screen.SelectDifficultyPanel(Panels[0]);
        Assert.False(screen.Node.Active);

        // Escape shows the screen again, which must end the immediate mode: the same selection now
        // leaves it active at first.
        player.Settle().Press(Key.Escape);
        screen.SelectDifficultyPanel(Panels[0]);
        Assert.True(screen.Node.Active);
    }

    static (CampaignPlayer, MenuPlayer) Open(TestGame game)
    {
        // Must come before `Enter`, since a player without the unlocked modes is stopped by a
        // warning.
        CampaignPlayer.UnlockModes();
        return (new CampaignPlayer(game.Driver).Enter("Weekly Challenge"), new(game.Host, FrontEnd.IsTouch));
    }
}
