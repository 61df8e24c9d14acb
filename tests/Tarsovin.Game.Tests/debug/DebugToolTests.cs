/*
 * Drives the developer tools of a game through key presses, clicks and direct calls, and checks
 * what changes in the simulation, the scene and on screen. Each test starts its own game and
 * disposes of it on leaving. Most begin on Flood Plains, while the last one boots without a
 * scenario and builds its own line drawer. The window, sliders, overlay and feature list are
 * reached through the game view; the line shapes go through the shared DebugLines instance, whose
 * OnChange notifications are counted to learn how many lines a call drew.
 */
namespace Tarsovin.Game.Tests;

public class DebugToolTests
{
    [Fact]
    public void The_tools_open_only_with_control_held_and_every_page_shows()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(1);
        var (hud, player) = (game.World.gameView, new MenuPlayer(game.Host));
        player.Press(Key.F12);
        // This is the counter-check: the same key must do nothing until control is down, or the
        // success further on would prove little.
        Assert.False(hud.debugWindow.IsOpen() || hud.debugButtons[0].IsLive);

        // No release is sent, so control remains down for F12 here and for F11, F9 and F10 below.
        game.Host.Send(new InputEvent.KeyChanged(Key.LeftControl, true));
        player.Press(Key.F12).Click("More", "Sliders");
        game.World.SetZoneSelected(game.World.zones[0]);
        // Read just before the clicks, so that the difference covers little besides the gold.
        float funds = game.World.simulation.dollar_currency;
        player.Settle().Click("Variables", "Benchmark", "Overlay", "Buttons", "Pot of Gold");
        // A range is accepted instead of exactly 1500, because the clock is not stopped in this
        // test and the funds may move while the clicks are handled.
        Assert.InRange(game.World.simulation.dollar_currency - funds, 1500, 1520);
        Assert.Equal("stability (global)", hud.debugWindow.debugOverlay.Find("global.stability", 1)[0].ToString());

        player.Press(Key.F11).Press(Key.F9).Press(Key.F10);
        Assert.True(hud.debugFeatures.IsOpen() && hud.debugButtons[0].IsLive);
        Assert.True(MenuPlayer.Sees(nameof(LerpCamera3d)));
        game.Host.Step(90);
        Assert.True(MenuPlayer.Sees("60 fps"));
    }

    [Fact]
    public void Every_action_can_be_applied_with_and_without_a_zone()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(1);
        var (world, tools) = (game.World, game.World.gameView.debugFeatures);
        float funds = world.simulation.dollar_currency;
        // The loop and both totals below depend on this number. An added action fails here first,
        // and then all of them need adjusting.
        Assert.Equal(39, tools.selector.Options.Count);

        // Each action runs twice, first with no zone and then with one, which makes 78 calls. The
        // remainder spreads the actions over the zones and starts again at the first when they run
        // out.
        foreach (var action in Enumerable.Range(0, 39))
        foreach (var zone in new[] { null, world.zones[action % world.zones.Length] })
        {
            world.SetZoneSelected(zone);
            tools.selector.Value = action;
            tools.AddSelected();
        }

        // The two runs per action double the net change: 2 × (100 - 10) = 180 more than at the
        // start.
        Assert.Equal(funds + 2 * (100 - 10), world.simulation.dollar_currency);
        Assert.Equal(16, world.tokens.GetTokens<GenericBuildingToken>().Count);
        // No assertion follows: the simulation just has to get through two turns with everything
        // that was created above.
        game.PlayTurns(2);
    }

    [Fact]
    public void The_pages_change_and_show_the_running_game_and_a_decision_can_be_forced()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(1);
        var (world, player) = (game.World, new MenuPlayer(game.Host));
        var (window, features) = (world.gameView.debugWindow, world.gameView.debugFeatures);
        window.Toggle();
        player.Settle();
        Assert.DoesNotContain(window.Node.GetAllInChildren<Label>(), label => label.IsCutShort);
        player.Click("Tokens");
        // The tables are refreshed by a direct call while the Tokens page is the one showing.
        window.UpdateDebugTables();
        Assert.True(MenuPlayer.Need("Tokens").Selected);

        player.Click("Overlay");
        foreach (var name in (string[])["global.dollar_currency", "local.stability"])
            player.Fill(window.debugOverlay.Node.Need<TextField>(), name).Click("Add");
        // Refreshing the overlay by hand brings its text up to the currency value that the next
        // line reads. The label drops the prefix, so global.dollar_currency is shown as
        // dollar_currency, with two decimals.
        window.debugOverlay.SimulateQ0(world.simulation, world);
        Assert.True(MenuPlayer.Sees($"dollar_currency\n{world.simulation.dollar_currency:F2}"));

        float heard = 0;
        window.debugSliders.Register("trial", 1, 0, 10, amount => heard = amount);
        // The slider registered last is the last one in the tree. Setting its value must reach the
        // callback at once, without a frame in between.
        window.debugSliders.Node.GetAllInChildren<Slider>()[^1].Value = 4;
        Assert.Equal(4, heard);
        window.OnClickLineGraph();
        Assert.False(window.debugOverlay.Node.Active);

        features.Toggle();
        player.Settle();
        Assert.False(features.dropdown.Active);
        // Choosing an entry acts immediately: the decision is forced and the picker is back at
        // index 0 when the assignment returns.
        features.eventPicker.Value = features.eventPicker.Options.ToList().IndexOf("surge_happening");
        Assert.Equal(0, features.eventPicker.Value);
        Assert.Single(
            world.tokens.GetTokens<DecisionToken>(),
            token => token.decision.decision.ident == "surge_happening"
        );
        // The error has to be announced before the call that reports it.
        game.ExpectError("Unknown dropdown ID 3");
        features.SetDebugRenderMode(3);
    }

    [Fact]
    public void The_debug_tools_create_objects_at_the_given_position_and_hide_and_show_the_scene()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(1);
        var (world, tools) = (game.World, game.World.gameView.debugFeatures);
        var home = world.tokens.GetToken<Headquarter>()?.boundZone;
        // Without a selected zone, the token goes to the zone of the headquarters, whereas a
        // vehicle is not created and null comes back.
        world.SetZoneSelected(null);
        Assert.Same(home, tools.AddAtHeadquarters<CaveToken>("prefabs/tokens/CaveToken")?.boundZone);
        Assert.Null(tools.AddVehicleAtSelected<Vehicle>(FighterJet.Template));
        world.SetZoneSelected(home);
        Assert.NotNull(tools.AddVehicleAtSelected<Vehicle>(FighterJet.Template));

        // The button finds this bare node by its name. Its label then tells the state, which is
        // why the second click looks for "Tree (is off)".
        var tree = Scenes.Add(new Node("TREE"));
        Scenes.Add(new PerfToggles());
        var player = new MenuPlayer(game.Host).Settle().Click("Tree", nameof(LerpCamera3d));
        Assert.False(tree.Active || world.gameCamera.Enabled);
        player.Click("Tree (is off)");
        Assert.True(tree.Active);

        // Targets are chosen by node name here, and by component type in the generic call, which
        // takes the panel and its labels off the screen.
        DebugButtons.ToggleThese("TREE", false);
        DebugButtons.ToggleThese<PerfToggles>(false);
        Assert.False(tree.Active || MenuPlayer.Sees("Tree (is on)"));
    }

    [Fact]
    public void Each_debug_shape_has_its_own_number_of_lines()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        // Every row pairs a shape with the number of notifications it must raise. An arrow gives
        // 3, a list with a single point still gives 1, and the bubble and the line without a key
        // give 0.
        var (box, red) = (new Rect(0, 0, 100, 50), Color.Red);
        (int lines, Action draw)[] shapes =
        [
            (3, () => DebugLines.DrawArrow("shape", default, Vector2.One)),
            (4, () => DebugLines.DrawRectangle("shape", box)),
            (4, () => DebugLines.DrawRectangle("shape", default, Vector2.One, red)),
            (8, () => DebugLines.DrawBounds("shape", box)),
            (6, () => DebugLines.DrawHex("shape", default, red)),
            (4, () => DebugLines.DrawPolygon("shape", Torwick.GetPolygon())),
            (4, () => DebugLines.DrawSpriteRenderer("shape", new SpriteNode(), red)),
            (8, () => DebugLines.DrawAnchors("shape", default(UIAnchors), red)),
            (0, () => DebugLines.DrawBubble("gone in three seconds", default, red)),
            (1, () => DebugLines.DrawList("shape", [Vector2.One])),
            (0, () => DebugLines.DrawLine(default, Vector2.One)),
        ];
        int drawn = 0;
        // If there were no shared instance, nothing would be subscribed and the count would stay
        // 0, so the arrow, which expects 3, would fail.
        DebugLines.sharedInstance?.OnChange += _ => drawn++;

        foreach (var (lines, draw) in shapes)
        {
            // The counter is shared by all rows and must start from zero for each.
            drawn = 0;
            draw();
            Assert.Equal(lines, drawn);
        }
        game.PlayTurns(4);
    }

    [Fact]
    public void Debug_lines_are_stored_by_their_key_and_invalid_shapes_draw_nothing()
    {
        using var game = TestGame.Boot();
        var lines = new Lines2D();
        // The drawer has to be in the scene before the subscription below, which is skipped when
        // there is no shared instance.
        Scenes.Add(new Node().With(lines).With(new DebugLines { lines2d = lines }));
        int drawn = 0;
        DebugLines.sharedInstance?.OnChange += _ => drawn++;

        DebugLines.DrawCircle("shape", default, radius: -5);
        Assert.Equal(0, drawn);
        DebugLines.DrawCircle("shape", default, radius: 5);
        Assert.Equal(11, drawn);
        Assert.Equal(11, Shown());
        // A constant function yields the same point throughout and leaves nothing to show. As it
        // uses the circle's key, the circle's 11 lines must vanish too.
        DebugLines.DrawFunction("shape", _ => Vector2.One, Color.Red);
        Assert.Equal(0, Shown());

        int Shown()
        {
            // The lines may be in either list after a few frames, so the larger count is taken; a
            // result of 0 means that both are empty.
            game.PlayFrames(3);
            return Math.Max(lines.segments.Count, lines.previousSegments.Count);
        }
    }
}
