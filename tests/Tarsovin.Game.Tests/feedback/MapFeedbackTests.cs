/*
 * Checks what the player sees and hears of the simulation: overlays, arrows, markets, animals, the
 * drone view, sounds and the graphs of the region window. The tests set the state of a zone or
 * play turns, then read the resulting objects, once they have had the frames they need to appear
 * or vanish. Several of them save and reload to see that pending sounds, flights and graph
 * histories survive. Some run with and without touch, since the two interfaces show the same state
 * with different objects.
 */
using static vantor.game.AbstractOverlay;

namespace Tarsovin.Game.Tests;

public class MapFeedbackTests
{
    [Fact]
    public void Overlay_levels_change_at_their_thresholds()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        // One zone is enough, as its two percentages are overwritten for each case.
        var zone = game.World.zones[0];
        (float security, float support, Taxonomy kind, float level)[] cases =
        [
            (0.9f, 0.9f, Taxonomy.Urban, 2),
            (0.8f, 0.8f, Taxonomy.Urban, 4),
            (0.4f, 0.4f, Taxonomy.Urban, 6),
            (1, 0.7f, Taxonomy.Fields, 1),
            (1, 0.25f, Taxonomy.Fields, 0),
            (0.7f, 0.6f, Taxonomy.Bridges, 2),
            (0.69f, 1, Taxonomy.Widgets, 0),
        ];

        // Urban levels fall as conditions improve, from 6 to 2, while those of fields rise with
        // support. For widgets, a security of 0.69 gives level 0 even with full support.
        foreach (var (security, support, kind, level) in cases)
        {
            (zone.simulation.security_level_perc, zone.simulation.population_support_percentage) = (security, support);
            // The kind is on both sides only so that a failure message names it.
            Assert.Equal((kind, level), (kind, zone.overlays.ComputeLevel(kind)));
        }
    }

    [Fact]
    public void Arrows_are_reused_in_the_next_turn_and_removed_if_not_needed()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (world, pool) = (game.World, game.World.arrows);
        var (first, second) = (Draw(), Draw());
        // Ends the first turn. Both arrows are now free for reuse, and the next Draw must return
        // the first one.
        pool.SimulateQ0(world.simulation, world);

        Assert.NotSame(first, second);
        Assert.Same(first, Draw());
        // Only the first arrow was drawn in this turn, so the second leaves the pool at once. Its
        // object lasts a little longer and is gone after the 60 frames.
        pool.SimulateQ0(world.simulation, world);
        Assert.Single(pool.arrows);
        game.PlayFrames(60);
        Assert.False(second.Exists());

        SupportArrow Draw() => pool.ShowArrow("support", CustomColors.FortSupportArrow, Vector3.Zero, new(200, 0, 0));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_market_grows_with_the_support_of_its_zone_and_closes_if_the_zone_is_not_secure(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch);
        // With touch, not every zone need have a market overlay, so the first zone that has one is
        // used.
        var zone = game.World.zones.First(zone => !touch || zone.overlays.GetLevel<Overlay>().Count > 0);

        // With full security, a support of 0.3 gives one row and 0.9 gives two. A security of 0.5
        // closes the market, although support is still 0.9.
        foreach (var (security, support, rows) in new[] { (1, 0.3f, 1), (1, 0.9f, 2), (0.5f, 0.9f, 0) })
        {
            (zone.simulation.security_level_perc, zone.simulation.population_support_percentage) = (security, support);
            // The level is computed from the two percentages, so they must be set before this
            // call.
            zone.overlays.ApplyLevel(Taxonomy.Widgets);
            // The touch interface shows the level as the state of one sprite, the other one as the
            // number of visible rows.
            if (touch)
                Assert.Equal($"level_{rows}", zone.overlays.GetLevel<Overlay>().Single().sprite.currentState);
            else
                Assert.Equal(rows, zone.overlays.GetLevel<Widget3d>().Single().Node.Children.Count(row => row.Active));
        }
    }

    [Fact]
    public void A_herd_fades_in_and_follows_its_path_and_disappears_at_its_end()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var machine = Scenes.Find<AnimationMachine>();
        Assert.NotNull(machine);
        Assert.True(machine.AddAnimation(Goats.Template, 99, 99, () => true, null, 1, allowOverlap: false));

        var herd = Assert.IsType<Goats>(Assert.Single(game.PlayTurns(2).World.GetAllInChildren<Goats>()));
        Assert.NotNull(herd.pathingTool);
        // Both ends are read now, because the herd is gone when the last one is needed.
        var (start, end) = (herd.pathingTool.path[0], herd.pathingTool.path[^1]);
        game.PlayTurns(1);
        Assert.Equal(1, herd.spriteRenderer[0].Color.A);
        // The lower bound shows that the herd has moved, the upper one that it began at the start
        // of its path instead of jumping ahead.
        Assert.InRange(Vector2.Distance(start, herd.Node.Position.XY()), 1, 20);

        // A higher speed shortens the wait for the end of the path.
        herd.agent.travelSpeed = 60;
        game.PlayUntil(() => !herd.Exists());
        Assert.InRange(Vector2.Distance(end, herd.Node.Position.XY()), 0, 20);
    }

    [Fact]
    public void The_drones_view_has_random_interference_without_using_the_random_numbers_of_the_rules()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var overview = (ZoneOverview3d)game.World.gameView.zoneOverview;
        var glitch = overview.droneCamGlitchEffect.Need<GlitchEffect>();
        game.World.gameView.clock.OnPause();
        game.World.SetZoneSelected(game.World.zones[0]);
        overview.Open();
        overview.droneCamGlitchEffect.Active = true;

        Assert.True(game.Host.StepUntil(glitch.IsGlitching, seconds: 1));
        Assert.InRange(glitch.defaultMaterial.GetFloat("_GlitchType"), 1, 3);
        Assert.True(game.Host.StepUntil(() => !glitch.IsGlitching(), seconds: 1));
        Assert.True(glitch.defaultMaterial.IsOn("_GLITCHTYPE_OFF"));
        // The effect must stay off for nearly the whole cooldown. The tenth of a second taken off
        // allows for the frames, and the next line expects a new glitch shortly afterwards.
        Assert.False(game.Host.StepUntil(glitch.IsGlitching, glitch.coolDownDuration - 0.1f));
        Assert.True(game.Host.StepUntil(glitch.IsGlitching, seconds: 1));

        // If one of the two calls drew from the shared generator, its next number would no longer
        // be the first that a new generator with the same seed yields.
        Rand.Default.Seed(5);
        glitch.ShouldGlitch();
        glitch.GetRandomPhase();
        Assert.Equal(new Rand(5).RandomLong(), Rand.Default.RandomLong());

        glitch.SetPixelation(0.5f);
        // Lowering the maximum also lowers the current value, from 0.5 to 0.4.
        glitch.SetPixelationMax(0.4f);
        Assert.Equal(0.4f, glitch.defaultMaterial.GetFloat("_Pixelation"));
    }

    [Fact]
    public void An_increase_during_the_cooldown_of_a_sound_rule_does_not_trigger_it_later()
    {
        int? watched = 1;
        // The rule watches for an increase. It needs no sound clip, because only its decision is
        // tested.
        var rule = new SoundMachineInfo(
            "cue",
            new Sound((SoundClip?)null),
            1,
            () => watched,
            false,
            LambdaChangeType.GREATER,
            null,
            -1
        );
        Assert.False(rule.Evaluate());

        // The cooldown is over, but the first call has already taken 1 as the value to compare
        // with. The earlier increase is therefore not made up for.
        rule.turnsToWait = 0;
        Assert.False(rule.Evaluate());

        watched = 2;
        Assert.True(rule.Evaluate());
        // Triggering starts a new cooldown of 50 to 69 turns.
        Assert.InRange(rule.turnsToWait, 50, 69);
    }

    [Fact]
    public void Queued_sounds_and_the_next_flight_of_birds_are_saved()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(4);
        // The numbers are not in ascending order, so a queue restored in another order would show.
        game.World.soundMachine.soundsQueue.Enqueue(3);
        game.World.soundMachine.soundsQueue.Enqueue(1);
        game.World.soundMachine.turnsToWait = 9;
        // Read before saving. The range check below makes sure that the value is not simply 0,
        // which an unsaved field could have as well.
        int wait = game.World.animationMachine.animations[0].turnsToWait;
        game.QuickSave();

        var world = game.Reload().World;

        Assert.Equal([3, 1], world.soundMachine.soundsQueue);
        Assert.InRange(wait, 9, 12);
        Assert.Equal(wait, world.animationMachine.animations[0].turnsToWait);
    }

    /// <summary>
    /// The origin is the middle of the map, so the edges of 1000 by 800 lie at ±500 and ±400. The
    /// target at Y 20 is nearer to the upper edge: the flock starts at -400 and leaves at 650,
    /// which is 250 beyond 400, keeping the X of its target.
    /// </summary>
    [Fact]
    public void A_flock_comes_from_the_opposite_edge_and_leaves_beyond_the_near_one() =>
        Assert.Equal([new(-500, -400), new(-10, 20), new(-10, 650)], Birds.Waypoints(new(-10, 20), new(1000, 800)));

    [Fact]
    public void Every_graph_has_numbers_on_its_axis()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var region = game.World.gameView.region;
        region.OpenWithStatsCard();
        game.PlayFrames(2);

        var stats = region.stats;
        (Action show, string top)[] graphs =
        [
            (stats.OnCorruption, "80%"),
            (stats.OnAuthority, "100"),
            (stats.OnStability, "100%"),
            (stats.OnPopulation, "100%"),
            (stats.OnMoney, "$60"),
            (stats.OnPeace, "100%"),
            (stats.OnControl, "30"),
        ];
        // All graphs write to the same label, so it is read right after each one is shown.
        foreach (var (show, top) in graphs)
        {
            show();
            Assert.Equal(top, stats.top.Text);
        }
    }

    [Fact]
    public void The_history_of_the_graphs_is_stacked_only_once_and_kept_when_loading()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(11);
        // A copy, so that later changes to the line cannot alter the expected values.
        List<Vector2> reputation = [.. game.World.gameView.region.stats.reputation.points];
        game.QuickSave();

        var region = game.Reload().World.gameView.region;
        region.OpenWithStatsCard();
        game.PlayFrames(20);

        // A point is recorded every fifth turn, so eleven turns give 0, 5 and 10.
        Assert.Equal([0, 5, 10], reputation.Select(point => point.X));
        Assert.Equal(reputation, region.stats.reputation.points);
        // Stacking the loaded points a second time would add the lines below again and lift the
        // height above 2.
        Assert.All(region.stats.populationNeutral.points, point => Assert.Equal(2, point.Y, 3));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_graphs_include_the_current_turn_whenever_they_are_opened(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch).PlayTurns(11);
        var region = game.World.gameView.region;
        // The graphs are opened once early on, so the second opening has to replace what was drawn
        // for turn 11.
        region.OpenWithStatsCard();
        game.PlayFrames(20);
        region.Close();
        // A new month has begun since the last sample of turn 70.
        game.PlayTurns(61);
        string today = Locale.Date(game.World.simulator.GetDate());
        // Guards the test itself: if both dates read the same, a graph ending at the last sample
        // would pass too.
        Assert.NotEqual(today, Locale.Date(game.World.simulator.GetDate(70)));

        region.OpenWithStatsCard();
        game.PlayFrames(20);

        var graph = region.stats.corruptionGraph;
        Assert.Equal(today, region.stats.dates.currentDate.Text);
        Assert.Equal(today, graph.DateAt(graph.drawn[0].points[^1].X));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_graph_of_reputation_ends_with_the_current_turn_even_if_it_is_the_first_to_be_opened(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch).PlayTurns(7);
        var region = game.World.gameView.region;
        // The region is opened without the statistics card, so the graph of reputation is the
        // first to be shown.
        region.Open();
        game.PlayFrames(20);

        region.SwitchAuthority();
        game.PlayFrames(20);

        // The last sample is from turn 5, so an end at 7 shows that the current turn was added.
        Assert.Equal(7, Assert.Single(region.authority.GetAllInChildren<LineGraph>()).drawn[0].points[^1].X);
    }
}
