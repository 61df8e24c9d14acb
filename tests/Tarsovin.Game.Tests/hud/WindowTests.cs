/*
 * Checks how windows, popups and the tutorial share the screen, the keyboard and the map. Each
 * test gets a paused game from Started, opens and closes windows by direct calls or simulated
 * input, and plays frames before it asserts, because a window fades over several frames. The tests
 * concern what windows hold in common: the hidden HUD, the shown map, the effects volume and the
 * GlobalState entries. These must come back when the last window closes, but not while another is
 * still open.
 */
namespace Tarsovin.Game.Tests;

public class WindowTests
{
    /// <summary>
    /// Long enough for a fade to end, since tests expect an opacity of exactly 0 or 1 afterwards.
    /// Tests that need a window in mid-fade play fewer frames or none.
    /// </summary>
    const int FadeFrames = 30;

    [Fact]
    public void A_window_opened_twice_and_closed_once_gives_the_hud_and_the_clock_back()
    {
        using var game = Started(out var view);
        // The second Open meets a window that is already open. If it hid the HUD or claimed the
        // menu state once more, the single Close below would not release everything.
        for (int i = 0; i < 2; i++)
        {
            view.newsPage.Open();
            game.PlayFrames(FadeFrames);
        }
        Assert.Equal(0, view.mainMapUI.Opacity);

        view.newsPage.Close();
        game.PlayFrames(FadeFrames);

        Assert.Equal(1, view.mainMapUI.Opacity);
        Assert.True(GlobalState.IsMenuShown.Available());
        Assert.True(view.openWindows.Available());
    }

    [Theory]
    [InlineData(Tutorial.Module.INTRODUCTION, false)]
    [InlineData(Tutorial.Module.ZONE_INTRO, false)]
    [InlineData(Tutorial.Module.COMBAT_101, true)]
    public void A_click_on_the_console_opens_the_zones_window_except_in_two_lessons(Tutorial.Module lesson, bool opens)
    {
        using var game = Started(out var view);
        // With a zone selected, a window that stays shut can be put down to the lesson and not to
        // an empty selection.
        view.world.SetZoneSelected(game.Home);
        game.PlayFrames(FadeFrames);
        view.world.tutorial.Enable(Tutorial.Mode.Military);
        view.world.tutorial.StartModule(lesson);

        game.Host.Click(MapPlayer.CentreOf(view.bottomBar.centerConsole));
        game.PlayFrames(FadeFrames);

        Assert.Equal(opens, view.zoneOverview.IsOpen());
    }

    [Fact]
    public void Leaving_the_game_from_a_window_restores_the_volume_of_the_effects()
    {
        using var game = Started(out var view);
        var effects = SoundController.sharedInstance.SFXChannel;
        float usual = effects.level;
        view.settings.Open();
        Assert.True(effects.level < usual);

        // The settings window is deliberately left open, so the volume has to be restored by
        // leaving the game and not by Close.
        App.LoadMenu();
        game.PlayFrames(FadeFrames);
        Assert.Equal(usual, effects.level);
    }

    [Fact]
    public void Closing_a_window_that_is_still_fading_in_leaves_the_hud_hidden_for_another()
    {
        using var game = Started(out var view);
        view.newsPage.Open();
        game.PlayFrames(FadeFrames);

        // No frame passes between the two calls, so the window closes before its fade has got
        // anywhere. The news page is still open and must keep the HUD hidden.
        view.settings.Open();
        view.settings.Close();
        game.PlayFrames(FadeFrames);

        Assert.Equal(0, view.mainMapUI.Opacity);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_low_detail_the_pause_window_shows_the_map_and_hides_it_again_only_behind_an_open_window(
        bool closesBoth
    )
    {
        using var game = Started(out var view);
        App.sharedSettings.potato = true;
        var map = game.World.meta.root;
        view.newsPage.Open();
        game.PlayFrames(FadeFrames);
        Assert.False(map.Active);
        view.settings.Open();
        game.PlayFrames(FadeFrames);
        Assert.True(map.Active);

        // With closesBoth, the two windows fade out together and the map must return. Otherwise
        // the news page remains, which had already hidden the map before the settings opened.
        view.settings.Close();
        if (closesBoth)
            view.newsPage.Close();
        game.PlayFrames(FadeFrames);
        Assert.Equal(closesBoth, map.Active);
    }

    [Fact]
    public void Keys_have_no_effect_behind_a_popup_until_escape_has_closed_it()
    {
        using var game = Started(out var view);
        var player = new MenuPlayer(game.Host);
        MenuPopup.Show("Performance Warning!", "");

        player.Settle().Press(Key.Q);
        Assert.False(view.commandWindow.IsOpen());

        // Escape must be used up by the popup. The same Q that did nothing before then opens the
        // command window, which proves that the key itself works.
        player.Press(Key.Escape).Press(Key.Q);
        Assert.True(view.commandWindow.IsOpen());
    }

    [Fact]
    public void No_key_opens_a_second_window_while_another_one_fades()
    {
        using var game = Started(out var view);
        // Q is listed twice on purpose: the first tap opens the command window and the second
        // closes it. E therefore arrives 5 frames into a fade-in and then 5 frames into a
        // fade-out, and must be ignored both times.
        foreach (var first in new[] { Key.Q, Key.Q })
        {
            game.Host.Tap(first);
            game.PlayFrames(5);
            game.Host.Tap(Key.E);
            game.PlayFrames(FadeFrames);
            Assert.False(view.region.IsOpen());
        }
        Assert.False(view.HasOpenWindows());
    }

    [Fact]
    public void A_click_just_after_a_question_has_opened_by_itself_does_not_answer_it()
    {
        using var game = Started(out _);
        int answers = 0;
        var question = MenuPopup.Show("Invitation", "", "Decline", "Accept", null, _ => answers++);
        // After 10 frames the button can be located but must not react yet. After 40 more the same
        // popup accepts a click, so the early one was dropped and not queued.
        game.PlayFrames(10);

        game.Host.Click(MapPlayer.CentreOf(Assert.IsType<MenuPopup>(question).button1));
        game.PlayFrames(40);
        Assert.Equal(0, answers);

        new MenuPlayer(game.Host).Click("Accept");
        Assert.Equal(1, answers);
    }

    [Fact]
    public void An_event_popup_waits_until_the_window_that_covers_it_is_closed()
    {
        using var game = Started(out var view);
        var player = new MenuPlayer(game.Host);
        view.eventPopup.Show("Rain", "It rains.", "news");

        player.Settle().Click("Operation");
        // A hit test at the middle of the screen has to find a widget of the command window, which
        // shows that it lies above the popup opened earlier.
        Assert.Contains(Interface.Hit(Display.Size / 2), view.commandWindow.Node.GetAllInChildren<Widget>());

        player.Press(Key.Escape).Click("OK");
        Assert.False(view.eventPopup.IsOpen());
    }

    /// <summary>
    /// The numbers fit a 1920 by 1080 reference, scaled by the geometric mean of both ratios. For
    /// 1920 by 1200 that is the root of 1 × 1.111, about 1.054, giving 1821 by 1138. The same rule
    /// would give 2217 by 935 for the third row and 1663 by 1247 for the last, so these are
    /// enlarged in proportion to a height of 1020 and a width of 1820.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1920, 1080)]
    [InlineData(1920, 1200, 1821, 1138)]
    [InlineData(2560, 1080, 2418, 1020)]
    [InlineData(1024, 768, 1820, 1365)]
    public void The_canvas_adapts_halfway_to_the_shape_of_the_screen_while_it_is_large_enough(
        int width,
        int height,
        int x,
        int y
    )
    {
        using var game = Started(out _);
        Display.SetMode(width, height, fullScreen: false);
        game.PlayFrames(1);

        Assert.Equal((x, y), (Maths.RoundToInt(Interface.Size.X), Maths.RoundToInt(Interface.Size.Y)));
    }

    [Fact]
    public void The_map_stands_still_until_a_window_has_gone()
    {
        using var game = Started(out var view);
        view.region.Open();
        game.PlayFrames(FadeFrames);
        Assert.False(game.World.gameCamera.enableMapPan);

        view.region.Close();
        game.PlayFrames(FadeFrames);
        Assert.True(game.World.gameCamera.enableMapPan);
    }

    [Fact]
    public void The_back_key_closes_one_window_at_a_time_and_then_opens_the_pause_screen_which_return_closes()
    {
        using var game = Started(out var view);
        view.region.Open();
        view.settings.Open();
        game.PlayFrames(FadeFrames);

        // Each pair is (region open, settings open) after one press. Settings was opened last and
        // closes first, then region; with nothing left to close, the third press opens settings.
        foreach (var expected in new[] { (true, false), (false, false), (false, true) })
        {
            view.OnBackButton();
            game.PlayFrames(FadeFrames);
            Assert.Equal(expected, (view.region.IsOpen(), view.settings.IsOpen()));
        }
        // The popup appears while the pause screen is open. Return may close only the pause
        // screen, so the popup must survive the key.
        view.eventPopup.Show("Rain", "It rains.", "news");
        game.PlayFrames(60);
        game.Host.Tap(Key.Return);
        game.PlayFrames(FadeFrames);
        Assert.Equal((false, true), (view.settings.IsOpen(), view.eventPopup.IsOpen()));
    }

    /// <summary>
    /// The fixed seed and the paused simulator keep game events from interfering while frames are
    /// played. The caller owns the returned game and must dispose it; the view belongs to that
    /// game's current world.
    /// </summary>
    static TestGame Started(out GameView view)
    {
        var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        game.World.simulator.SetSpeedInterval(Simulator.GameSpeed.Pause);
        new MapPlayer(game.Driver).AwaitClearView();
        view = game.World.gameView;
        return game;
    }
}
