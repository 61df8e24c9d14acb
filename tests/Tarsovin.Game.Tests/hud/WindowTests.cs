namespace Tarsovin.Game.Tests;

public class WindowTests
{
    const int FadeFrames = 30;

    [Fact]
    public void A_window_opened_twice_and_closed_once_gives_the_hud_and_the_clock_back()
    {
        using var game = Started(out var view);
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

    [Fact]
    public void Closing_a_window_that_is_still_fading_in_leaves_the_hud_hidden_for_another()
    {
        using var game = Started(out var view);
        view.newsPage.Open();
        game.PlayFrames(FadeFrames);

        view.settings.Open();
        view.settings.Close();
        game.PlayFrames(FadeFrames);

        Assert.Equal(0, view.mainMapUI.Opacity);
    }

    [Fact]
    public void The_camera_stays_locked_until_the_last_window_has_gone()
    {
        using var game = Started(out var view);
        game.World.SetZoneSelected(game.World.zones[0], ignoreDeselect: true);
        view.region.Open();
        game.PlayFrames(FadeFrames);

        view.region.Close();
        view.zoneOverview.Open();
        game.PlayFrames(FadeFrames);
        Assert.False(game.World.gameCamera.enableMapPan);

        view.zoneOverview.Close();
        game.PlayFrames(FadeFrames);
        Assert.True(game.World.gameCamera.enableMapPan);
        Assert.False(view.HasOpenWindows());
    }

    [Fact]
    public void The_back_key_closes_one_window_at_a_time_and_then_opens_the_pause_screen()
    {
        using var game = Started(out var view);
        view.region.Open();
        view.settings.Open();
        game.PlayFrames(FadeFrames);

        foreach (var expected in new[] { (true, false), (false, false), (false, true) })
        {
            view.OnBackButton();
            game.PlayFrames(FadeFrames);
            Assert.Equal(expected, (view.region.IsOpen(), view.settings.IsOpen()));
        }
    }

    static TestGame Started(out GameView view)
    {
        var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        game.World.simulator.SetSpeedInterval(Simulator.GameSpeed.Pause);
        new MapPlayer(game.Driver).AwaitClearView();
        view = game.World.gameView;
        return game;
    }
}
