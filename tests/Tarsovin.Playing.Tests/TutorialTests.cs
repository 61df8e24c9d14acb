/*
 * Plays the civilian and military tutorials in a real game, mostly through a TutorialPlayer that
 * reads the current bubble and does what it asks. Start launches a chosen tutorial directly, while
 * the first test goes through the menu and from one tutorial to the next. Tests that need a
 * certain moment follow bubbles up to it and then interfere, for instance by switching the
 * language or clicking in the wrong place. The optional lessons are started by hand in an ordinary
 * match.
 */
using static vantor.game.Tutorial.Module;

namespace Tarsovin.Playing.Tests;

public class TutorialTests
{
    /// <summary>
    /// The rows vary the shape of the screen, from 16:10 through 16:9 to an ultrawide one, and the
    /// reading time from a single frame to 600 frames a page.
    /// </summary>
    [Theory]
    [InlineData(1, 1600, 900, 20)]
    [InlineData(2, 1920, 1200, 1)]
    [InlineData(3, 3440, 1440, 600)]
    public void A_newcomer_gets_through_both_tutorials_by_pointer_alone(int seed, int width, int height, int reading)
    {
        using var game = TestGame.Boot(seed);
        var player = new MenuPlayer(game.Host).OpenMenu();
        var pupil = new TutorialPlayer(game.Host) { ReadingFrames = reading };
        Display.SetMode(width, height, fullScreen: false);

        player.Click("Single Player", "Tutorial", "Start").AwaitGame();
        pupil.TakeLessons();
        Assert.True(MenuPlayer.Sees("taking the Military Tutorial next"));
        player.Click("Next").AwaitGame();
        pupil.TakeLessons();
        Assert.True(MenuPlayer.Sees("You are now ready for a full campaign"));
        player.Click("Main Game");
        Assert.True(MenuPlayer.Sees("Select a Region"));

        // Complaints gather in the pupil while it plays and fail nothing by themselves, so they
        // have to be checked here.
        Assert.Empty(pupil.Complaints);
        Assert.Contains(pupil.Pages, page => page.Contains("couldn't escape"));
        Assert.Equal(2, App.sharedSettings.progress.completedTutorialModes.NumItems);
        Assert.False(Tutorial.IsActive);
    }

    [Fact]
    public void The_speed_buttons_work_but_not_the_speed_keys()
    {
        using var game = Start(Tutorial.Mode.Civilian);
        var (pupil, clock) = (new TutorialPlayer(game.Host), Assert.IsType<Clock3D>(game.World.gameView.clock));
        // Plays on until the headquarters exist, nothing pauses the clock and the cloak has faded
        // out completely. Without a bubble to follow, it advances by just one frame, so that it
        // stops as soon as all three hold.
        while (!game.World.nexus.Exists() || GlobalState.ShouldSpeedPause() || game.World.tutorial.cloak.Opacity > 0)
            if (TutorialPlayer.Bubble is { } bubble)
                pupil.Follow(bubble);
            else
                game.PlayFrames(1);

        // The key must have no effect: the clock stays hidden and the speed stays at Play. The
        // click on the icon below then shows that the speed itself can be changed.
        game.Host.Tap(Key.Alpha3);
        Assert.Equal((Clock.State.Hidden, true), (clock.state, game.World.simulator.IsSpeed(Simulator.GameSpeed.Play)));

        game.Host.Click(clock.fasterIcon.Need<Widget>().ScreenRect.Center);
        Assert.True(game.World.simulator.IsSpeed(Simulator.GameSpeed.Faster));
    }

    [Theory]
    [InlineData(Tutorial.Mode.Civilian)]
    [InlineData(Tutorial.Mode.Military)]
    public void A_newcomer_who_clicks_on_every_bubble_is_never_left_stuck(Tutorial.Mode mode)
    {
        using var game = Start(mode);
        var pupil = new TutorialPlayer(game.Host);
        HashSet<string> clicked = [];
        // Ends when neither a bubble nor the end of the game comes in time, or when the game is
        // over and no bubble is left. A bubble that is still open at the end is dealt with first.
        while (
            game.Host.StepUntil(() => TutorialPlayer.Bubble != null || game.World.IsGameOver, 90)
            && TutorialPlayer.Bubble is { } bubble
        )
        {
            string page = bubble.body.Text;
            // Add returns false for a page that was poked before. Such a page is followed
            // properly, so a page that comes back after its poke cannot keep the loop going round
            // on pokes alone.
            if (!clicked.Add(page))
            {
                pupil.Follow(bubble);
                continue;
            }
            game.Host.Poke(bubble.body.ScreenRect.Center, false);
            game.PlayFrames(2);
            // The poke must have led somewhere: another bubble, none, or the same bubble with a
            // new text. The page serves as the failure message.
            Assert.False(TutorialPlayer.Bubble == bubble && bubble.body.Text == page, page);
            // The poke hits the body of the bubble and not the X that this page asks for, so the
            // window is closed separately.
            if (page.Contains("Click the X button"))
                new MenuPlayer(game.Host).Settle().Click(game.World.gameView.commandWindow.closeButton);
        }

        Assert.True(game.World.IsGameOver, clicked.Last());
        Assert.True(game.World.nexus.Exists());
    }

    [Fact]
    public void Bubbles_and_the_Operation_window_behind_them_follow_the_language()
    {
        using var game = Start(Tutorial.Mode.Civilian);
        var (techs, pupil) = (game.World.gameView.commandWindow.techs, new TutorialPlayer(game.Host));
        Locale.SwitchLanguage(Locale.DE);
        Assert.StartsWith("Willkommen", TutorialPlayer.Bubble?.body.Text);
        // Back to English, because the loop below recognises its page by the English text.
        Locale.SwitchLanguage(Locale.EN);
        // Stops with the "Fund it here" bubble still open, so that the next switch of language
        // meets both the bubble and the window behind it.
        while (game.Host.StepUntil(() => TutorialPlayer.Bubble != null, 90) && !MenuPlayer.Sees("Fund it here"))
            pupil.Follow(TutorialPlayer.Bubble!);

        Locale.SwitchLanguage(Locale.DE);
        game.PlayFrames(1);

        Assert.StartsWith("Finanzieren Sie sie hier", TutorialPlayer.Bubble?.body.Text);
        // The title may hold non-breaking spaces, which are turned into plain ones before the
        // comparison. The expected name comes from the current language, so it is German here.
        Assert.Equal(Locale.Text(techs.selected?.tech?.name), techs.title.Text.Replace('\u00a0', ' '));
    }

    [Fact]
    public void An_unknown_zone_that_was_picked_in_a_window_does_not_stall_the_lesson_on_intel()
    {
        using var game = Start(Tutorial.Mode.Civilian);
        var (world, pupil) = (game.World, new TutorialPlayer(game.Host));
        bool IsIntelNext() => world.tutorial.HasCompleted(ZONE_INTRO);
        // The wait also ends when the zone lesson is completed, and then there may be no bubble.
        // The second check leaves the loop before Follow could be given null.
        while (game.Host.StepUntil(() => TutorialPlayer.Bubble != null || IsIntelNext(), 90) && !IsIntelNext())
            pupil.Follow(TutorialPlayer.Bubble!);

        // Holding openWindows during the selection makes the game believe that a window is open,
        // as when a zone is picked from within one.
        world.gameView.openWindows.Retain();
        world.SetZoneSelected(world.zones[0]);
        world.gameView.openWindows.Release();
        pupil.TakeLessons();

        Assert.Contains(pupil.Pages, page => page.Contains("on this zone yet"));
    }

    [Fact]
    public void The_civilian_tutorial_greets_stops_the_clock_and_runs_one_lesson_at_a_time()
    {
        using var game = Start(Tutorial.Mode.Civilian);
        var tutorial = game.World.tutorial;

        Assert.True(MenuPlayer.Sees("Welcome to <b>Tarsovin</b>"));
        Assert.False(GlobalState.IsMenuShown.Available());
        Assert.False(tutorial.CanUse(Tutorial.UIFeature.MilitaryTab));
        // Refused while the introduction is running. The same call succeeds at the end of the
        // test, once that module has ended.
        Assert.False(tutorial.TryStart(GOV_SCREEN_INTRO));
        new MenuPlayer(game.Host).Click("OK", "OK");
        Assert.True(MenuPlayer.Sees("First, set up your <b>HQ</b>"));

        tutorial.EndModule(INTRODUCTION);
        // A module that has ended does not start again, and COMBAT_101 is still refused at this
        // point, although no other lesson is running.
        Assert.False(tutorial.TryStart(INTRODUCTION));
        Assert.False(tutorial.TryStart(COMBAT_101));
        Assert.True(tutorial.TryStart(GOV_SCREEN_INTRO));
    }

    [Fact]
    public void The_military_tutorial_prepares_its_situation_and_waits_for_a_slow_reader()
    {
        using var game = Start(Tutorial.Mode.Military);
        var world = game.World;

        game.PlayUntil(() => GlobalState.ForcedPause.IsRetained, seconds: 30);

        Assert.Equal((MILITARY_START, 8), (world.tutorial.module, game.Turn));
        Assert.Equal(("Uniform", "Romeo"), (world.nexus?.zone?.ident, world.tokens.GetToken<Soldier>()?.zone?.ident));
        // Sorted by name, so the order in which the forts were created does not matter.
        Assert.Equal(["Apple", "Echo"], world.tokens.GetTokens<Fort>().Select(fort => fort.boundZone.ident).Order());
        Assert.False(world.IsSavingAllowed());
    }

    [Fact]
    public void The_military_tutorial_warns_of_a_loss_once_and_shows_the_training_and_the_fight_in_one_frame()
    {
        using var game = Start(Tutorial.Mode.Military);
        int holes = 0;
        var pupil = new TutorialPlayer(game.Host)
        {
            OnPage = page =>
            {
                // The holes are counted while this page is showing, since the cloak changes with
                // later pages. The count starts at 0, so the test also fails if the page never
                // comes.
                if (page.Contains("takes a little time"))
                    holes = game.World.tutorial.cloak.Holes.Length;
            },
        };

        pupil.TakeLessons();

        Assert.Single(pupil.Pages, page => page.Contains("will take control of the zone"));
        Assert.Equal(1, holes);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_optional_lesson_keeps_its_subject_accessible_and_ends_when_it_is_used(bool touch)
    {
        using var game = TestGame.Start(Launcher.Khost, touch: touch).PlayTurns(2);
        var (world, player) = (game.World, new MenuPlayer(game.Host, touch));
        Action[] lessons = [world.TutorialZoneScreenChain, world.TutorialRegionChain, world.TutorialNewsPageChain];
        foreach (var lesson in lessons)
        {
            // Clears away whatever has come up by itself, so that the bubble and the hole below
            // belong to the lesson.
            game.Driver.HandleInterruptions();
            lesson();
            game.PlayFrames(30);
            // A single hole means that just one subject is left accessible, and its position tells
            // where to click.
            var hole = Assert.Single(world.tutorial.cloak.Holes);
            Assert.True(GlobalState.ShouldSpeedPause());

            // The headquarters stands in the middle of the zone that the first lesson asks for.
            game.Host.Poke(lesson == lessons[0] ? hole.Center + hole.Size / 8 : hole.Center, touch);
            game.PlayFrames(60);
            // Using the subject must have ended the lesson, which shows in the bubble being gone.
            Assert.Null(TutorialPlayer.Bubble?.body.Text);
            world.tutorial.cloak.Hide();
            if (lesson != lessons[0])
                player.Press(Key.Escape).Settle();
        }
    }

    /// <summary>
    /// The 30 frames let the first bubble appear, so callers can check it without waiting.
    /// </summary>
    static TestGame Start(Tutorial.Mode mode) =>
        TestGame
            .Boot()
            .Launch(new LaunchData(Launcher.Khost) { tutorialMode = mode, difficulty = Difficulty.Casual })
            .PlayFrames(30);
}
