/*
 * Drives the touch menu against a hub that each online test starts for itself, because several of
 * them kill and restart it. Tests click buttons by their labels through Player and then check the
 * visible text, the settings or what the platform layer reports. Signing in goes either through
 * the popup or directly through the hub helper, depending on whether the popup is what is tested.
 */
namespace Tarsovin.Online.Tests;

public class TouchOnlineTests : TouchMenuTest
{
    [Fact]
    public void The_sign_in_switch_shows_the_actual_state_and_global_scores_load_again_after_an_outage()
    {
        using var hub = new LocalHub();
        // This score exists only locally. It tells the local list from the global one, and it is
        // the only one left after signing out.
        Settings.progress.highScores = [new("My Own", "KHOST", 99_000)];
        hub.AddPlayer("Rival").UploadScores([new(Launcher.Herat.playStoreHighScoreIdent, 700, [])]);
        // Reported before signing in. It must be kept until then, since it appears as "Mira 500"
        // in the global list further down.
        Platform.ReportScore(new(Launcher.Khost.playStoreHighScoreIdent, 500, []), _ => { });

        Player.OpenMenu().Click("Settings");
        Assert.Null(MenuPlayer.Find("Restore"));
        // Escape leaves the first popup without signing in. The button must still be there to open
        // it again, and only one popup may be open afterwards.
        Player.Click("Advanced", "Sign in to a hub").Press(Key.Escape).Click("Sign in to a hub");
        var popup = Assert.Single(Scenes.FindAll<SignInPopup>());
        (popup.address.Text, popup.playerName.Text) = (hub.Address, "Mira");
        Player.Click(popup.submit);
        Assert.NotNull(MenuPlayer.Find("Sign out of the hub"));
        Player.Click("Back", "Restore");
        Assert.True(MenuPlayer.Sees("Sync Game Data Success"));
        Player.Click("OK", "Back", "Progress");

        // The hub fails while the game is still signed in. The score page must show the error,
        // stop its loading wheel and give up after the first board that fails.
        hub.Kill();
        Player.Click("High Scores");
        Assert.True(MenuPlayer.Sees("Score Load Error"));
        Assert.False(Menu.highScore.loadingWheel.Node.Active);
        // Each further attempt could take as long as the first.
        Assert.Single(Menu.highScore.scoreBoards, board => board.failed);

        // The page stays open during the restart, so the button alone has to trigger a new
        // attempt.
        hub.Restart();
        Player.Click("OK", "Global");
        Assert.Equal(
            ["Rival 700", "Mira 500"],
            Menu.highScore.scores.Select(entry => $"{entry.operation} {entry.score}")
        );

        Player.Click(
            "Back",
            "Back",
            "Settings",
            "Advanced",
            "Sign out of the hub",
            "Back",
            "Back",
            "Progress",
            "High Scores"
        );
        Assert.Equal(["My Own"], Menu.highScore.scores.Select(entry => entry.operation));
    }

    [Fact]
    public void Signing_in_is_offered_only_on_the_home_screen_and_not_to_a_new_player()
    {
        using var hub = new LocalHub();
        // Clears the request flag so that loading the menu counts as the first time, when no popup
        // may appear unasked.
        Settings.requestedSocialPlatformLogin = false;
        App.LoadMenu();
        Player.Settle();
        Assert.Null(Scenes.Find<SignInPopup>());
        // Earned while signed out, so that the last assertion can check that signing in doesn't
        // lose it.
        Platform.ReportAchievement(Achievement.tanks.ident);

        hub.Kill();
        // The first attempt meets a dead hub and must end in an error message from which the
        // player can try again. The second uses the same steps with the hub running.
        TryTheHub().Click("Cancel");
        Assert.True(MenuPlayer.Sees("Connection Error"));
        hub.Restart();
        Player.Click("OK");
        TryTheHub();

        Assert.True(Platform.IsSignedIn && !Menu.home.socialLoginImage.Active);
        Assert.Contains(Achievement.tanks.ordinalValue, Settings.progress.completedAchievements);

        // Returns the player after submitting, so that the caller can go on clicking in whatever
        // the attempt has opened.
        MenuPlayer TryTheHub()
        {
            Player.Click("Sign in", "Okay");
            var popup = Assert.Single(Scenes.FindAll<SignInPopup>());
            popup.address.Text = hub.Address;
            return Player.Click(popup.submit);
        }
    }

    [Fact]
    public void The_debug_screen_can_run_many_synchronisations_at_once_and_reports_errors()
    {
        using var hub = new LocalHub();
        Player.OpenMenu();
        Menu.GoForward(Menu.debug);
        Player.Settle();
        foreach (
            var (button, answer) in new[]
            {
                ("Sync Data x1", "Ensure you are signed in"),
                ("time info", "UTC: "),
                ("Show scheduled notifications", "not supported"),
            }
        )
        {
            Player.Click(button);
            Assert.True(MenuPlayer.Sees(answer), button);
            Player.Click("OK");
        }
        // Cancels the sign-in here, because the test signs in directly below.
        Player.Click("InitSocial", "Cancel");
        Assert.Contains(Partner.All[0].ident, MenuDebug.LogPartners());
        Assert.Contains(Cheat.All[0].ident, MenuDebug.LogCheats());

        hub.SignIn("Mira");
        Settings.cloud.games_won = 4;
        Player.Click("Sync Data x10").Settle();
        // Resets the local count after the uploads, so a 4 that returns can only have come from
        // the hub. The download finishes in a later frame, hence the wait.
        Settings.cloud.games_won = 0;
        AndroidSync.SyncGameFile(upload: false);
        Assert.True(game.Host.StepUntil(() => Settings.cloud.games_won == 4));
    }

    [Fact]
    public void Signing_out_is_not_offered_if_the_hub_is_set_by_an_environment_variable()
    {
        using var hub = new LocalHub();
        // An address from the environment takes the sign-out button away, but signing in is still
        // offered and opens the popup.
        SetAddress("SERVER_URL", hub.Address);

        Player.OpenMenu().Click("Settings", "Advanced");
        Assert.Null(MenuPlayer.Find("Sign out of the hub"));
        Player.Click("Sign in to a hub");
        Assert.Single(Scenes.FindAll<SignInPopup>());
    }

    [Fact]
    public void A_tap_on_the_news_opens_its_card_and_the_buttons_open_its_links()
    {
        VantorServerMessage.Scroller item = new()
        {
            scrollbar = "Out now",
            popup = true,
            button1 = "Later",
            button2 = "Read on",
            button2Action = "https://example.org/news",
        };
        var bar = Player.OpenMenu().TouchMenu.home.newsBar;
        bar.NewsComplete(new VantorServerMessage { scrollers = [item] });

        // The first card is closed by a button without an action, the second by one with a link.
        // Exactly one opened URL therefore shows that "Later" opens nothing.
        Player.Settle().Click(bar.mask).Click("Later").Click(bar.mask).Click("Read on");

        Assert.Equal([item.button2Action], game.Host.OpenedUrls);
    }

    [Fact]
    public void The_news_items_are_shown_in_turn_and_important_ones_once_per_start_or_only_once()
    {
        var news = new VantorServerMessage
        {
            scrollers =
            [
                new()
                {
                    scrollbar = "One",
                    title = "Daily",
                    forceshow = "always",
                },
                new()
                {
                    scrollbar = "Two",
                    title = "Launch",
                    forceshow = "launch",
                },
                new()
                {
                    scrollbar = "Three",
                    title = "Echo",
                    forceshow = "launch",
                },
            ],
        };
        (bool, bool, bool) CardsOnOpening()
        {
            // Opening the menu and handing over the news again stands for one visit to the home
            // screen. The tuple tells which of the three cards were visible.
            Player.OpenMenu();
            Menu.home.newsBar.NewsComplete(news);
            Player.Settle();
            return (MenuPlayer.Sees("Daily"), MenuPlayer.Sees("Launch"), MenuPlayer.Sees("Echo"));
        }

        // "always" shows a card once per start, so Daily returns only after the restart. Of the
        // two "launch" items only the first is shown, and it stays away even after the restart.
        Assert.Equal((true, true, false), CardsOnOpening());
        Assert.Equal((false, false, false), CardsOnOpening());
        game.Restart();
        Assert.Equal((true, false, false), CardsOnOpening());

        var bar = Menu.home.newsBar;
        // At this speed a text leaves the bar within a single frame, so each step moves on to the
        // next item. The fourth text is the first item again, which shows that the list wraps
        // around.
        bar.speed = 1e6f;
        List<string> shown = [bar.text.Text];
        for (int frame = 0; frame < 3; frame++)
        {
            game.Host.Step(1);
            shown.Add(bar.text.Text);
        }
        Assert.Equal(["One", "Two", "Three", "One"], shown);
    }
}
