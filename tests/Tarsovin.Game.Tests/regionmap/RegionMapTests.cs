/*
 * Checks the region window and its minimap: the description, the colours of each shading, water
 * outlines, zone selection, the tabs, and what opening and closing do to the rest of the view.
 * Most tests of the window start through WithRegionOpen or call OpenWithDefault themselves and
 * then play frames, because the window needs time to open and close. The shading tests need no
 * window: they build MinimapBundle pieces from zones and pass them to a ShadingProfile.
 */
namespace Tarsovin.Game.Tests;

public class RegionMapTests
{
    /// <summary>
    /// Returns only once the overview reports itself open, so callers can use the minimap at once.
    /// The caller must dispose the game.
    /// </summary>
    static TestGame WithRegionOpen()
    {
        var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        game.World.gameView.region.OpenWithDefault();
        return game.PlayUntil(() => game.World.gameView.worldOverview.IsOpen());
    }

    [Theory]
    [InlineData("AZUREDAM", "", "rebuild a vast dam")]
    [InlineData("AZUREDAM", "challenge", null)]
    [InlineData("AZUREDAM", "scenario", null)]
    [InlineData("FLOODPLAINS", "challenge", "sleepy rural plains")]
    public void The_region_is_described_unless_the_mode_leaves_out_what_it_is_known_for(
        string map,
        string mode,
        string? described
    )
    {
        using var game = TestGame.Start(
            Launcher.GetByIdent(map)!,
            configure: launch =>
            {
                launch.challenge = mode == "challenge" ? new Challenge(1, Difficulty.Normal, false) : null;
                launch.scenario = mode == "scenario" ? new Scenario(new() { hasRegionLab = true }, null) : null;
                launch.scenario?.region.disable_map_features = true;
            }
        );
        // Saving and reloading first shows that the challenge or scenario that suppresses the text
        // survives a save.
        Assert.True(game.QuickSave());

        game.Reload().World.gameView.region.OpenWithDefault();
        game.PlayFrames(40);

        var description = ((RegionWindow3d)game.World.gameView.region).mapDescription;
        Assert.Equal(described != null, description.Active);
        // When no text is expected, this compares with an empty string and always passes, so only
        // the check of Active counts.
        Assert.Contains(described ?? "", description.Text);
    }

    [Fact]
    public void Zones_with_equally_many_takeovers_have_the_same_colour()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        int[] takeovers = [2, 5, 2, 0];
        // Zip is lazy, so the assignments to the zones run only when ToArray walks through it,
        // which must happen before the shading is computed. The four counts also limit the pieces
        // to four zones.
        var pieces = takeovers
            .Zip(
                game.World.zones,
                (count, zone) =>
                {
                    (zone.simulation.ever_intel, zone.simulation.times_overrun_by_rebels) = (true, count);
                    return new MinimapBundle(zone, [], []);
                }
            )
            .ToArray();

        var colors = ShadingProfile.SecurityLevelProfile.Shading(pieces);

        // The strength is the share of the highest count, so 2 of 5 takeovers give 0.4.
        var expected = Color.Lerp(CustomColors.Minimap.neutralZone, CustomColors.Minimap.insurgentTakeoverHigh, 0.4f);
        Assert.Equal([expected, expected, CustomColors.Minimap.neutralZone], new[] { colors[0], colors[2], colors[3] });
    }

    [Fact]
    public void The_insurgents_shading_is_as_strong_as_their_share_of_the_most_in_any_zone()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        MinimapBundle Piece(int index, bool known, int fighters)
        {
            var zone = game.World.zones[index];
            zone.local.ever_intel = known;
            game.World.dotsystem.Add(zone, fighters, DotSystem.rebel_pop);
            return new(zone, [], []);
        }

        // Two fighters against the most in any zone, 8, give an opacity of 0.25. The zone with 8
        // is unknown and therefore grey, but its fighters still set the maximum.
        var colors = ShadingProfile.RebelProfile.Shading([Piece(0, true, 0), Piece(1, true, 2), Piece(2, false, 8)]);

        Assert.Equal([CustomColors.Minimap.neutralZone, new Color(1, 0, 0, 0.25f), Colors.Grey], colors);
    }

    [Fact]
    public void Each_body_of_water_is_outlined_once_however_many_shores_it_has()
    {
        using var game = WithRegionOpen();
        var shores = game.World.zones.SelectMany(zone => zone.water).Where(Water.IsOnMap).ToList();
        var outlined = game.World.gameView.worldOverview.minimap.GetFeatureOfType<ExtraWaterBorders>()?.plys;

        // Makes sure that this map has water shared by several zones, since otherwise the next
        // check could not tell one outline per water from one per shore.
        Assert.True(shores.Count > shores.Distinct().Count());
        Assert.Equal(shores.Distinct().Count(), outlined?.Count);
    }

    [Fact]
    public void The_pointer_selects_the_zone_under_it_and_not_a_neighbour_with_an_overlapping_hull()
    {
        using var game = WithRegionOpen();
        var map = game.World.gameView.worldOverview.minimap;
        var interactive = Assert.IsType<InteractiveZones>(map.GetFeatureOfType<InteractiveZones>());

        foreach (var zone in game.World.zones)
        foreach (
            var point in zone.polygon.ShrinkSlowAndAccurate(3).ToPath().Where(point => zone.polygon.Contains(point))
        )
        {
            var pixel = map.layerRect.ToScreen(map.ScalePosition(point.ToVector3(), Vector3.Zero).XY());
            Assert.Equal(zone.index, interactive.ButtonAt(pixel)?.index);
        }
    }

    [Fact]
    public void Every_mode_draws_and_closing_from_another_card_leaves_nothing_open()
    {
        using var game = WithRegionOpen();
        var view = game.World.gameView;
        var overview = (WorldOverview3d)view.worldOverview;
        // A mode without a shading profile adds null, which the set counts as one entry. Seven
        // different entries therefore mean that the tabs do not share a shading by mistake.
        HashSet<ShadingProfile?> shown = [];
        foreach (var tab in overview.minimapTabs.tabs)
        {
            tab.Click();
            game.PlayFrames(2);
            shown.Add(overview.minimap.GetLayerOfType<Zones>()?.shadingProfile);
        }
        Assert.Equal(7, shown.Count);

        // Switches to the other card first, so that closing does not start from the one that was
        // opened.
        view.region.SwitchStats();
        view.region.Close();
        game.PlayFrames(30);

        Assert.False(view.HasOpenWindows());
        Assert.True(view.openWindows.Available() && view.hideUI.Available() && view.world.gameCamera.enableMapPan);
    }

    [Fact]
    public void The_background_of_the_map_is_captured_once_in_colour_and_without_the_selection()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(4);
        var (view, zone) = (game.World.gameView, game.World.zones.First(zone => zone.grayScale));
        game.World.SetZoneSelected(zone);
        var ground = zone.zonerenderer.fillRenderer.Overrides;
        (float, float) Look() => (ground.GetFloat(ZoneEffects.Desaturate), ground.GetFloat("_Selected"));
        // Look reads the zone's current values whenever it is called, and the Shutter calls it at
        // the moment the camera is switched on. The list thus holds what the ground looked like at
        // each capture.
        List<(float, float)> grabbed = [];
        ((WorldController3d)game.World).screenGrabCamera.cam.Attach(new Shutter(() => grabbed.Add(Look())));

        for (int opening = 0; opening < 2; opening++)
        {
            view.region.OpenWithDefault();
            game.PlayFrames(30);
            view.region.Close();
            game.PlayFrames(30);
        }

        // Two openings give one entry, so the second reuses the first capture. The zone is grey
        // and selected, yet both effects are off during the capture and back at 1 afterwards.
        Assert.Equal([(0f, 0f)], grabbed);
        Assert.Equal((1f, 1f), Look());
    }

    [Fact]
    public void The_message_about_a_locked_mode_returns_to_the_stability_mode()
    {
        using var game = WithRegionOpen();
        var overview = (WorldOverview3d)game.World.gameView.worldOverview;
        // Leaving the stability mode first makes the return visible. If no popup appeared, the
        // roads mode would remain and the last check would fail.
        overview.roadsTab.Click();

        overview.LockedMinimapContent();
        Scenes.Find<MenuPopup>()?.GoButton0();

        Assert.Same(overview.stabilityBundle, overview.current);
    }

    [Fact]
    public void A_match_has_the_two_causes_of_loss_that_a_single_game_lacks()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var region = game.World.gameView.region;
        Assert.Equal(8, region.bundles.Length);

        region.AddMultiplayerBundles();
        // The second call must not add the two bundles again, so the count stays at 10.
        region.AddMultiplayerBundles();
        // The change has to be set before SimulateQ0, which carries it over into the bundle's last
        // value.
        game.World.simulation.auth_change_perk_tech_purchases = -12;
        region.SimulateQ0(game.World.simulation, game.World);

        Assert.Equal(10, region.bundles.Length);
        Assert.Equal(-12, region.bundle_total_online_perk_tech_auth_change?.lastValue);
    }

    /// <summary>
    /// The number is used to choose a status. One that is too high or negative must show None and
    /// neither throw nor leave the corner without an active status.
    /// </summary>
    [Theory]
    [InlineData(3, "Fighting")]
    [InlineData(11, "None")]
    [InlineData(-1, "None")]
    public void A_peer_cannot_ask_for_a_status_that_does_not_exist(int status, string shown)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var token = new MinimapToken();

        token.ShowAndUpdate(
            new MultiplayerTokenMetadata { health = 1, cornerStatus = status },
            MinimapToken.TokenType.HQ
        );

        Assert.Equal(shown, token.cornerStatus.active?.ident);
    }

    /// <summary>
    /// Runs the given action when its node is enabled, which lets a test observe the exact moment
    /// at which a camera starts to work.
    /// </summary>
    sealed class Shutter(Action whenSwitchedOn) : Component
    {
        protected override void WhenEnabled() => whenSwitchedOn();
    }
}
