namespace Tarsovin.Game.Tests;

public class DebugToolTests
{
    [Fact]
    public void The_tools_open_only_with_control_held_and_every_page_shows()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(1);
        var (hud, player) = (game.World.gameView, new MenuPlayer(game.Host));
        player.Press(Key.F12);
        Assert.False(hud.debugWindow.IsOpen() || hud.debugButtons[0].IsLive);

        game.Host.Send(new InputEvent.KeyChanged(Key.LeftControl, true));
        player.Press(Key.F12).Click("More", "Sliders");
        game.World.SetZoneSelected(game.World.zones[0]);
        float funds = game.World.simulation.dollar_currency;
        player.Settle().Click("Variables", "Benchmark", "Overlay", "Buttons", "Pot of Gold");
        Assert.InRange(game.World.simulation.dollar_currency - funds, 1500, 1520);
        Assert.Equal("stability (global)", hud.debugWindow.debugOverlay.Find("global.stability", 1)[0].ToString());

        player.Press(Key.F11).Press(Key.F9).Press(Key.F10);
        Assert.True(hud.debugFeatures.IsOpen() && hud.debugButtons[0].IsLive);
        Assert.True(MenuPlayer.Sees(nameof(LerpCamera3d)));
    }

    [Fact]
    public void Every_action_can_be_applied_with_and_without_a_zone()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(1);
        var (world, tools) = (game.World, game.World.gameView.debugFeatures);
        float funds = world.simulation.dollar_currency;
        Assert.Equal(39, tools.selector.Options.Count);

        foreach (var action in Enumerable.Range(0, 39))
        foreach (var zone in new[] { null, world.zones[action % world.zones.Length] })
        {
            world.SetZoneSelected(zone);
            tools.selector.Value = action;
            tools.AddSelected();
        }

        Assert.Equal(funds + 2 * (100 - 10), world.simulation.dollar_currency);
        Assert.Equal(16, world.tokens.GetTokens<GenericBuildingToken>().Count);
        game.PlayTurns(2);
    }

    [Fact]
    public void Lines_stay_under_their_key_and_impossible_shapes_draw_nothing()
    {
        using var game = TestGame.Boot();
        var lines = new Lines2D();
        Scenes.Add(new Node().With(lines).With(new DebugLines { lines2d = lines }));
        int drawn = 0;
        DebugLines.sharedInstance?.OnChange += _ => drawn++;

        DebugLines.DrawCircle("shape", default, radius: -5);
        Assert.Equal(0, drawn);
        DebugLines.DrawCircle("shape", default, radius: 5);
        Assert.Equal(11, drawn);
        Assert.Equal(11, Shown());
        DebugLines.DrawFunction("shape", _ => Vector2.One, Color.Red);
        Assert.Equal(0, Shown());

        int Shown()
        {
            game.PlayFrames(3);
            return Math.Max(lines.segments.Count, lines.previousSegments.Count);
        }
    }
}
