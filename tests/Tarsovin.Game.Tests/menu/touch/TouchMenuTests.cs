/*
 * Drives the touch menu from end to end: a test prepares settings, save files, addresses or queued
 * exit data, opens the menu, clicks by label and checks the top screen, the stored settings or the
 * opened links. Preparation comes before OpenMenu, since opening the menu is what shows queued
 * results, awards achievements and schedules reminders. Some tests restart the game or switch the
 * front end to show that state carries over between touch and desktop.
 */
using Command = vantor.game.ExitData.Command;

namespace Tarsovin.Game.Tests;

public class TouchMenuTests : TouchMenuTest
{
    [Fact]
    public void A_quick_save_of_the_desktop_is_resumed_after_a_restart_and_no_flag_overwrites_it_unasked()
    {
        // The save has to cross front ends: the game is played and saved as desktop, and the
        // restart callback then turns touch on.
        FrontEnd.IsTouch = false;
        game.Launch(new LaunchData(Launcher.Khost) { operationName = "Long Harvest" }).Driver.PlaceHeadquarters();
        Assert.True(game.PlayTurns(3).QuickSave());
        game.Restart(() => FrontEnd.IsTouch = true);

        Player
            .OpenMenu()
            .Click(Menu.home.flags.First(flag => !flag.Node.Name.Contains("Scenarios")).button)
            .Click("Play now");
        Assert.True(MenuPlayer.Sees("Start New Game?"));
        var world = Player.Click("Load").AwaitGame();

        Assert.Equal(("Long Harvest", Launcher.Khost), (world.launchdata.operationName, world.launchdata.meta));
        // The save was made after three turns; 4 is accepted too, as a turn may pass in the
        // resumed game before it is read.
        Assert.InRange(world.simulation.gameturn, 3, 4);
    }

    [Fact]
    public void The_scenario_flag_asks_about_the_quick_save_and_can_be_cancelled_without_an_answer()
    {
        // The text need not be a valid save, because this test stops at the question and checks
        // that the file exists, without loading it.
        File.WriteAllText(Path.Combine(Constants.SaveLocation, Constants.QuickSaveFilename), "a game in progress");
        // The menu selects the flags randomly each time it is opened.
        var flag = Enumerable
            .Range(0, 20)
            .SelectMany(_ => Player.OpenMenu().TouchMenu.home.flags)
            .First(drawn => drawn.Node.Name.Contains("Scenarios"));

        // Escape closes the question without choosing, so the home screen stays on top and the
        // file remains.
        Player.Click(flag.button).Click("Play now").Press(Key.Escape);
        Assert.Equal((Menu.home, true), (Menu.Top, App.HasSavedGame(Constants.QuickSaveFilename)));

        // Even the answer "New Game" leaves the save in place; it leads to the scenario browser,
        // where no game has started yet.
        Player.Click(flag.button).Click("Play now", "New Game");
        Assert.Equal((Menu.menuScenarioBrowser, true), (Menu.Top, App.HasSavedGame(Constants.QuickSaveFilename)));
    }

    [Fact]
    public void A_damaged_quick_save_is_reported_and_kept()
    {
        File.WriteAllText(Path.Combine(Constants.SaveLocation, Constants.QuickSaveFilename), "not a save at all");
        // The error is announced before the click that provokes it, so that the test can go on to
        // the message shown to the player.
        game.ExpectError("Unable to load save game");

        Player.OpenMenu().Click("Play", "Load Game");
        Assert.True(MenuPlayer.Sees("The save file is corrupted."));
        Assert.True(App.HasSavedGame(Constants.QuickSaveFilename));

        // Going on to a new game as far as the map selection must not remove the damaged file
        // either.
        Player.Click("OK", "Main Game", "New Game");
        Assert.Equal((Menu.mapSelect, true), (Menu.Top, App.HasSavedGame(Constants.QuickSaveFilename)));
    }

    /// <summary>
    /// A loss asks about the tutorial. A win asks about the store in the third row, which has an
    /// address and no further command; in the last row the queued command opens the special map
    /// screen and the question is left out.
    /// </summary>
    [Theory]
    [InlineData(false, "", null, "First time playing?")]
    [InlineData(true, "", null, null)]
    [InlineData(true, "https://store.example/tarsovin", null, "Enjoying Tarsovin?")]
    [InlineData(true, "https://store.example/tarsovin", Command.ShowSpecialMapSelectScreen, null)]
    public void The_result_of_a_finished_game_is_shown_unless_it_also_opens_a_screen(
        bool won,
        string store,
        Command? command,
        string? popup
    )
    {
        SetAddress("STORE_URL", store);
        game.Launch(new LaunchData(Launcher.FloodPlains));
        App.EnqueueExitData(new ExitData(new ScoreCard(won, game.World.simulation, game.World)));
        // Queued behind the score card, so both are waiting when the menu opens.
        if (command is { } onward)
            App.EnqueueExitData(new ExitData(onward));

        Player.OpenMenu();

        Assert.Equal(popup, Scenes.Find<MenuPopup>()?.title.Text);
        Assert.Same(command == null ? Menu.home : Menu.mapSpecial, Menu.Top);
        if (popup == null)
            return;
        // The same answer has two outcomes: after a win it opens the store link and stays on the
        // home screen, after a loss it opens the tutorials and no link.
        Player.Click("Yes");
        Assert.Equal(won ? [store] : [], game.Host.OpenedUrls);
        Assert.Same(won ? Menu.home : Menu.tutorials, Menu.Top);
    }

    [Fact]
    public void A_tutorial_starts_on_its_own_map_and_the_one_without_lessons_is_not_offered()
    {
        Player.OpenMenu().Click("How to Play", "Tutorials");
        Assert.Null(MenuPlayer.Find("Advanced"));

        var launch = Player.Click("Military").AwaitGame().launchdata;

        Assert.Equal(
            (Tutorial.Mode.Military, Launcher.Khost, Difficulty.Casual),
            (launch.tutorialMode, launch.meta, launch.difficulty)
        );
    }

    [Fact]
    public void The_manual_can_be_swiped_and_keeps_its_page_when_the_window_is_resized()
    {
        Player.OpenMenu().Click("How to Play", "Manual");
        var pager = Menu.manual.scrollSnap;
        // The finger moves left by half the display's width, from 80% to 30%, which turns one
        // page: from 0 to 1.
        game.Host.Swipe(Display.Size * new Vector2(0.8f, 0.35f), Display.Size * new Vector2(0.3f, 0.35f));
        Player.Settle();
        Display.SetMode(844, 390, fullScreen: false);
        Player.Settle();

        Assert.Equal((1, 1), (pager.Page, Menu.manual.dotCarousel.currentSlide));
        // The new window is 844 wide, so page 1 is centred at 844 / 2 = 422 if the pager has
        // realigned it after the resize.
        Assert.Equal(422, ((Widget)pager.Children[1]).ScreenRect.Center.X, tolerance: 1);
    }

    [Fact]
    public void A_sound_that_was_switched_off_in_one_front_end_can_be_switched_on_in_the_other()
    {
        Player.OpenMenu().Click("Settings", "Music", "Sound Effects");
        Assert.Equal((false, false), Audible());

        game.Restart(() => FrontEnd.IsTouch = false);
        new MenuPlayer(game.Host).OpenMenu().Click("Settings", "Audio");
        var (master, effects, music) = (Volume("master_vol"), Volume("audio_fx"), Volume("bck_music"));
        // The touch switches set the effects and music volumes to 0 and left the master at 1, so
        // the desktop sliders can bring the sound back.
        Assert.Equal((1, 0, 0), (master.Value, effects.Value, music.Value));
        effects.Value = music.Value = 0.5f;
        Assert.Equal((true, true), Audible());
        // Effects stays at 0.5 here but falls silent with the master volume.
        master.Value = music.Value = 0;
        Assert.Equal((false, false), Audible());

        game.Restart(() => FrontEnd.IsTouch = true);
        // One click on Music has to raise the master volume along with the music. Effects, still
        // at 0.5, becomes audible again with it.
        Player.OpenMenu().Click("Settings", "Music");
        Assert.Equal((true, true), Audible());

        static Slider Volume(string row) => MenuPlayer.ControlOf<Slider>(row);
        static (bool effects, bool music) Audible()
        {
            var sound = SoundController.sharedInstance;
            // A sound counts as on if its whole chain of channels lets it through; one that is
            // null, muted or at 0.01 or below makes it off.
            bool IsOn(params SoundChannel[] channels) =>
                channels.All(channel => channel is { isMuted: false, volume: > 0.01f });
            return (
                IsOn(sound.GlobalMasterChannel, sound.MasterChannel, sound.GlobalSFXChannel, sound.UIChannel),
                IsOn(sound.GlobalMasterChannel, sound.MasterChannel, sound.GlobalBGMChannel, sound.BGMChannel)
            );
        }
    }

    [Theory]
    [InlineData(0, 0.5f)]
    [InlineData(0.5f, 0)]
    public void Switching_off_one_sound_does_not_make_another_audible(float master, float music)
    {
        // The volumes are those of the desktop, whose sliders used to leave the switches on.
        (Settings.audio.MasterVolume, Settings.audio.MusicVolume) = (master, music);

        Player.OpenMenu().Click("Settings", "Sound Effects");
        // The click on Sound Effects must leave both values as they were, including the one at 0,
        // or the music would change along with the effects.
        Assert.Equal((master, music), (Settings.audio.MasterVolume, Settings.audio.MusicVolume));

        Player.Click("Music", "Music");
        // Ceiling turns a volume above 0 and up to 1 into 1, so a kept 0.5 and a restored 1 both
        // pass, while a volume left at 0 fails.
        Assert.Equal((1, 1), (MathF.Ceiling(Settings.audio.MasterVolume), MathF.Ceiling(Settings.audio.MusicVolume)));
    }

    [Fact]
    public void Settings_are_kept_and_the_window_mode_is_the_desktops()
    {
        Settings.video.resolution = VantorResolution.defaultResolution.ident;
        GameSettings.Video.ApplyCurrent();
        Player.OpenMenu().Click("Settings", "Music", "Next", "Advanced", "High Performance", "Screen Insets");
        Assert.Equal(Display.Width, Menu.advanced.canvasGroup.ScreenRect.Width, tolerance: 1);
        Assert.False(Display.IsFullScreen);
        Player.Click("Next");
        game.Restart();

        // Read after the restart, these values come from storage: the music was clicked off, and
        // the effects, which were not touched, are still on.
        Assert.Equal((false, true, 1), (Settings.audio.MusicVol, Settings.audio.SFXVol, Settings.tipTier));
        Assert.Equal((true, true), (Settings.potato, Settings.androidInsets));
        Assert.Equal("de", Settings.selectedLanguageIdentifier);
    }

    [Fact]
    public void Scores_are_listed_best_first_and_achievements_by_whether_they_are_done()
    {
        // The entries are out of order and cover the edge cases: "HERAT" is found despite its
        // capitals, "nowhere" has no map and gives UNKNOWN, and 12.5 is shown as 12.
        Settings.progress.highScores =
        [
            new("Middle", "khost", 50),
            new("Last", "nowhere", 12.5f),
            new("First", "HERAT", 9000),
        ];
        // DistinctBy picks the first achievement for each value of the multiplayer flag, so one
        // multiplayer achievement is completed next to an ordinary one.
        foreach (var achievement in Achievement.GetAll().DistinctBy(it => it.multiplayer))
            Settings.progress.completedAchievements.Add(achievement.ordinalValue);

        Player.OpenMenu().Click("Progress", "High Scores");
        Assert.Equal(
            ["First Southern Desert 9,000", "Middle Mountain Pass 50", "Last UNKNOWN 12"],
            Scenes
                .FindAll<ListHighScoreItem>()
                .Select(row => $"{row.operationname.Text} {row.map.Text} {row.score.Text}")
        );
        Assert.Null(MenuPlayer.Find("Global"));

        Player.Click("Back", "Achievements");
        // The completed multiplayer achievement gets no row. The incomplete list leaves out that
        // kind as well, hence the count of ordinary ones minus the one that is done.
        Assert.Single(Scenes.FindAll<ListAchievementItem>());
        Player.Click("Incomplete");
        Assert.Equal(Achievement.GetAll().Count(it => !it.multiplayer) - 1, Menu.menuAchievements.list.Count);
    }

    [Fact]
    public void Links_and_windows_of_the_platform_are_offered_only_if_they_are_available()
    {
        int shown = 0;
        Player.OpenMenu().Click("About");
        Assert.Equal(["Back"], Scenes.FindAll<Button>().Select(button => button.Label.Text));
        Assert.Equal(3, Menu.home.flags.Count);
        Player.Click("Back", "Progress", "Achievements");
        Assert.Null(MenuPlayer.Find("Sign in"));

        SetAddress("WEBSITE_URL", "https://example.org/");
        SetAddress("MORBALT_URL", "https://example.org/morbalt");
        PlatformViews.Achievements = () => shown++;
        // The menu is opened again to pick up the new addresses. The additional flag comes last,
        // which is why flags[^1] is clicked below.
        Assert.Equal(4, Player.OpenMenu().TouchMenu.home.flags.Count);
        Player.Click(Menu.home.flags[^1].button).Click("Get It Now", "About", "Website", "Back");
        Player.Click("Progress", "Achievements", "Sign in", "Cancel");
        // Dispose in the base class does not reset this static hook, so it is cleared here before
        // the assertions.
        PlatformViews.Achievements = null;

        Assert.Equal(["https://example.org/morbalt", "https://example.org/"], game.Host.OpenedUrls);
        Assert.Equal(1, shown);
    }

    [Fact]
    public void The_message_about_new_languages_switches_to_the_selected_one()
    {
        var english = Locale.CurrentLanguage;
        Player.OpenMenu();
        MenuHome.ShowNewLanguagePopup();

        Player.Settle().Click("درى Dari");

        var chosen = Locale.CurrentLanguage;
        // The language is switched back before the assertion, so a failure there does not leave
        // Dari selected for later tests.
        Locale.SwitchLanguage(english);
        Assert.Equal(Locale.FindLanguageByIdent("da"), chosen);
    }

    [Fact]
    public void A_long_line_of_news_passes_in_full()
    {
        var bar = Player.OpenMenu().TouchMenu.home.newsBar;
        bar.NewsComplete(new VantorServerMessage { scrollers = [new() { scrollbar = new string('m', 300) }] });
        Player.Settle();

        // 300 wide letters must neither be cut off nor shrunk to fit: the fitted font size has to
        // equal the nominal one.
        Assert.Equal((false, bar.text.FontSize), (bar.text.IsCutShort, bar.text.FittedFontSize));
    }

    /// <summary>
    /// An address with a query, a second recipient, an encoded line break or a trailing newline
    /// must open nothing, as each could add to the mail's recipients or headers.
    /// </summary>
    [Theory]
    [InlineData("help@example.org", "mailto:help@example.org")]
    [InlineData("https://example.org/@tarsovin", "https://example.org/@tarsovin")]
    [InlineData("help@example.org?bcc=spy@example.com", null)]
    [InlineData("help@example.org,spy@example.com", null)]
    [InlineData("help@example.org%0Abcc", null)]
    [InlineData("help@example.org\n", null)]
    public void The_news_can_contain_one_mail_address_or_one_link(string action, string? opened)
    {
        NewsBar.GetPopupHandler(action)?.Invoke();

        // A subject added to the mail link is cut off before comparing. SingleOrDefault gives null
        // when nothing was opened and throws if there was more than one link.
        Assert.Equal(opened, game.Host.OpenedUrls.Select(url => url.Split("?subject=")[0]).SingleOrDefault());
    }

    /// <summary>
    /// The numbers say how many partners and maps, counted from the start of their lists, are
    /// marked as won: (7, 0) marks seven partners and no map. The row must earn its own achievement
    /// and no other.
    /// </summary>
    [Theory]
    [InlineData(7, 0, "hell_is_for_heroes")]
    [InlineData(1, 1, "much_harder_than_it_looks")]
    [InlineData(0, 7, "seventh_heaven")]
    public void Earlier_victories_on_Mega_Brutal_earn_their_achievement(int governors, int maps, string earned)
    {
        Array.ForEach(
            Partner.All[..governors],
            governor => governor.highestCompletedDifficulty = Difficulty.MegaBrutal
        );
        Array.ForEach(Launcher.All[..maps], map => map.highestCompletedDifficulty = Difficulty.MegaBrutal);

        Player.OpenMenu();

        Assert.Equal(
            [earned],
            Achievement
                .GetAll()
                .Where(it => Settings.progress.completedAchievements.Contains(it.ordinalValue))
                .Select(it => it.iOSIdent)
        );
    }

    [Fact]
    public void Four_weekly_reminders_are_pending_however_often_the_menu_opens_and_only_if_wanted()
    {
        using var service = new FakeNotifications();
        Player.OpenMenu();
        Assert.Empty(service.Pending);

        Settings.challengeSettings.hasEnabledNotifications = true;
        // Opening the menu twice must still leave four entries, with ids 359710 to 359713 and
        // dates 0, 7, 14 and 21 days after the first, not eight.
        Player.OpenMenu().OpenMenu();

        var first = AppNotifications.ToLocal(ChallengeManager.GetNextFrefreshDateTime());
        Assert.Equal(
            Enumerable.Range(0, 4).Select(week => (359710 + week, first.AddDays(7 * week), """{"data":"challenge"}""")),
            service.Pending.Select(entry => (entry.id, entry.posting.LocalTime, entry.posting.Data))
        );

        string? heard = null;
        AppNotifications.sharedInstance.OnNotificationReceived += notification => heard = notification.id;
        service.Deliver(new(359710, ""));
        // The id is posted as a number but reaches the listener as text.
        Assert.Equal("359710", heard);
    }

    [Theory]
    [InlineData("challenge", true)]
    [InlineData("something else", false)]
    public void A_tapped_reminder_opens_the_challenges_at_the_start_only(string data, bool opens)
    {
        using var service = new FakeNotifications { LastOpened = new(1, new AppNotifications.Payload(data).ToJson()) };

        Player.OpenMenu().Settle();
        Assert.Same(opens ? Menu.challengeDifficultySelectScreen : Menu.home, Menu.Top);

        // The second opening must not act on the same tapped reminder again, so it ends at the
        // home screen in both cases.
        Player.OpenMenu().Settle();
        Assert.Same(Menu.home, Menu.Top);
    }

    [Fact]
    public void The_debug_screen_needs_a_key_combination_and_can_schedule_its_notifications()
    {
        using var service = new FakeNotifications();
        Player.OpenMenu().Press(Key.F9);
        Assert.Null(MenuPlayer.Find("Debug"));
        // Control is pressed and not released, so the next F9 arrives as part of the combination.
        game.Host.Send(new InputEvent.KeyChanged(Key.LeftControl, true));

        Player
            .Press(Key.F9)
            .Click(
                "Debug",
                "Back",
                "Debug",
                "Once in 1 minute",
                "Once in 2 minutes",
                "4x times starting 19:50 utc today"
            );

        Assert.Equal(16 + 180, Menu.debug.buttons.Children.Count);
        // Both one-time buttons leave a single entry under id 8, and its title is the one for two
        // minutes: the later request replaces the earlier. The other four ids belong to the
        // repeated notification.
        Assert.Equal([8, 369, 370, 371, 372], service.Pending.Select(entry => entry.id));
        Assert.Equal("Two minutes expired", service.Pending[0].posting.Title);
        // Entries 1 and 4 are the first and last of the four, so the three gaps between them add
        // up to 12 minutes.
        Assert.Equal(
            TimeSpan.FromMinutes(12),
            service.Pending[4].posting.LocalTime - service.Pending[1].posting.LocalTime
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_debug_screen_starts_an_old_save_and_stays_put_for_a_missing_one(bool touch)
    {
        FrontEnd.IsTouch = touch;
        game.ExpectError("Could not open 'nowhere.sav'");
        Player.OpenMenu();
        // Each front end has its own debug screen, so the one under test is taken from the menu
        // that was just opened.
        MenuDebug debug = touch ? Menu.debug : Player.Menu.debug;

        debug.TestOldSave("nowhere.sav");
        // With nothing to go back to, the failed load has not put another screen on top.
        Assert.False(debug.doZOR.CanGoBack());
        debug.TestOldSave(Path.Combine(AppContext.BaseDirectory, "fixtures", "1.0.0", "war.sav"));

        // A turn above 0 shows that the saved progress was loaded and not a fresh game started.
        Assert.True(Player.AwaitGame().simulation.gameturn > 0);
    }

    [Fact]
    public void The_button_of_a_notice_from_the_game_opens_the_screen_that_it_names()
    {
        App.EnqueueExitData(new ExitData("A new region", "It is open.", "Look", command: Command.ShowMapSelectScreen));

        // Unlike a bare command, which opens its screen at once, a command that comes with a
        // notice waits for the button, so the home screen is still on top.
        Assert.Same(Player.OpenMenu().TouchMenu.home, Menu.Top);
        Assert.Same(Player.Click("Look").TouchMenu.mapSelect, Menu.Top);
    }

    [Fact]
    public void A_screen_without_special_behaviour_can_be_opened_and_closed_like_any_other()
    {
        var video = new MenuVideo(Player.OpenMenu().TouchMenu);
        // The screen needs a parent widget before it is added to the menu and opened.
        new Widget().Fill().With(video);
        Menu.AddScreen(video);

        Menu.GoForward(video);
        Player.Settle();
        // Going forward makes the new screen live and the home screen not; Escape must reverse
        // both.
        Assert.Equal((true, false), (video.Node.IsLive, Menu.home.Node.IsLive));
        Player.Press(Key.Escape);
        Assert.Equal((false, true), (video.Node.IsLive, Menu.home.Node.IsLive));
    }
}
