/*
 * Checks the parts of a loaded map: zone geometry, ground colours, the scanner on buildings, the
 * television, bridges and debug views. The tests drive the running game through its own
 * controllers and then read materials, players or animator states. Changes that take time are
 * followed by a number of frames or by a wait for a condition. The cast to WorldController3d or
 * ZoneController2d also tells which kind of map a test needs.
 */
namespace Tarsovin.Game.Tests;

public class LevelTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_centre_of_each_zone_is_on_its_own_ground_and_inside_its_border(bool mirrored)
    {
        using var game = TestGame.Start(
            Launcher.Khost,
            seed: 7,
            configure: launch =>
                launch.challenge = new Challenge(seed: 7, difficulty: 1, isCompleted: false) { flipMap = mirrored }
        );

        foreach (var zone in game.World.zones.Cast<ZoneController3d>())
        {
            // The ray starts at a Z of -500 and runs towards positive Z through the zone's centre,
            // so its hit is the ground drawn there. The parent of the hit node tells which zone
            // owns it.
            Assert.True(Picking.Raycast(new(zone.position.ToVector3(-500), Vector3.UnitZ), out var hit));
            Assert.Same(zone.Node, hit.Node.Parent);
            Assert.Equal(hit.Point.Z, Ground.DepthAt(zone.position), tolerance: 4);
            Assert.True(
                new PolygonCollider([.. zone.borderVertices.Select(vertex => vertex.position.XY())]).Contains(
                    zone.position
                )
            );
        }
    }

    [Fact]
    public void A_picture_of_the_map_is_in_colour_and_does_not_change_how_objects_look()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(4);
        var world = (WorldController3d)game.World;
        var waters = world
            .zones.SelectMany(zone => zone.water)
            .Select(water => water.waterrenderer)
            .OfType<WaterRenderer3d>();
        var drawn = world
            .zones.Select(zone => zone.zonerenderer.fillRenderer)
            .Concat(waters.Select(water => water.meshRendererWater))
            .ToList();
        // Reads the overrides anew at each call and returns a new list, so the values kept in
        // "before" do not change with the meshes.
        List<float> Greys() => drawn.ConvertAll(mesh => mesh.Overrides.GetFloat(ZoneEffects.Desaturate));
        var before = Greys();
        // Both grey and coloured meshes must exist at first. Otherwise restoring one value for the
        // whole map would pass as restoring each mesh.
        Assert.Contains(1f, before);
        Assert.Contains(0f, before);

        world.DeSaturatedWorld(false);
        Assert.All(Greys(), grey => Assert.Equal(0, grey));

        world.DeSaturatedWorld(true);
        Assert.Equal(before, Greys());
    }

    [Fact]
    public void The_buildings_of_a_zone_show_the_scanner_only_when_requested()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayFrames(30);
        var zone = game.World.zones[0];
        var buildings = zone.Need<ZoneEffectsGroup3d>().materials[0];
        (bool, float) Scanner() => (buildings.IsOn(ZoneEffects.ScannerKeyword), buildings.GetFloat("_AlphaGrid"));
        Assert.Equal((false, 0f), Scanner());

        zone.zonerenderer.ShowScanner();
        // The scanner fades, so its grid value reaches 1 or 0 only after some frames.
        game.PlayFrames(100);
        Assert.Equal((true, 1f), Scanner());

        zone.zonerenderer.HideScanner();
        game.PlayFrames(100);
        Assert.Equal((false, 0f), Scanner());
    }

    [Fact]
    public void The_television_starts_when_the_headquarters_is_placed_and_never_repeats_a_film()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var tv = game.World.tv;
        for (int film = 0; film < 3; film++)
        {
            game.PlayUntil(() => tv.queuePlayer.IsPlaying);
            string shown = tv.lastClipPlayed;
            // The wait for the transition separates two films. Without it the next wait could end
            // at once, while the same film is still playing, and the film would be compared with
            // itself.
            game.PlayUntil(() => tv.transitionPlayer.IsPlaying);
            game.PlayUntil(() => tv.queuePlayer.IsPlaying);
            Assert.NotEqual(shown, tv.lastClipPlayed);
        }
    }

    [Fact]
    public void A_random_animator_plays_its_last_state_too()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var animator = Scenes.Add(new Animator().State("first", 1).State("last", 1));
        var idle = animator.Node.Attach(new RandomAnimator { animator = animator, states = ["first", "last"] });
        HashSet<string?> played = [];

        // Thirty calls give both states many chances to appear. The set keeps one copy of each,
        // and sorting puts "first" before "last" whichever was played first.
        for (int i = 0; i < 30; i++)
        {
            idle.Next();
            played.Add(idle.helper.currentState);
        }

        Assert.Equal(["first", "last"], played.Order());
    }

    [Fact]
    public void A_bridge_of_the_flat_map_is_rebuilt_as_its_zone_grows_safe()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7, touch: true).PlayTurns(1);
        var bridge = Assert.IsType<Bridge>(Scenes.Find<Bridge>());
        var zone = Assert.IsType<ZoneController2d>(bridge.GetInParents<ZoneController>());
        // Writes both values into the zone, applies the bridge overlay again and returns the
        // animator state that the bridge has now.
        string? StateWith(float security, float support)
        {
            (zone.local.security_level_perc, zone.local.population_support_percentage) = (security, support);
            zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Bridges);
            return bridge.sprite.currentState;
        }

        // The tuple is evaluated from left to right on the same bridge. Security of 0.6 with full
        // support gives "basic", full security without support gives "standard", and only both
        // together give "advanced".
        Assert.Equal(("basic", "standard", "advanced"), (StateWith(0.6f, 1), StateWith(1, 0), StateWith(1, 1)));
    }

    [Fact]
    public void Every_debug_view_draws_without_an_error()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        game.World.SetZoneSelected(game.World.zones[3]);
        // These modes act once, after which the world is back in Normal, so setting one of them
        // returns Normal instead of the mode itself.
        DebugRenderMode[] once =
        [
            DebugRenderMode.SupportArrows,
            DebugRenderMode.ZonePopup,
            DebugRenderMode.RandomPoints,
            DebugRenderMode.Hammers,
        ];

        // The range leaves out the last value of the enum.
        foreach (var mode in Enum.GetValues<DebugRenderMode>()[..^1])
        {
            Assert.Equal(once.Contains(mode) ? DebugRenderMode.Normal : mode, game.World.SetDebugRenderMode(mode));

            // Some views appear only when the next zone is selected.
            game.World.SetZoneSelected(game.World.zones[(int)mode % 2]);
            game.PlayFrames(1);
        }
    }
}
