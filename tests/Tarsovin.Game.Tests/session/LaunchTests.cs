/*
 * Starts games from maps, scenarios and incomplete launch data, and checks the world that comes
 * out. The choices travel in a LaunchData, which the loader turns into a world; the tests compare
 * the two ends. Tests that go through App directly have to step the host themselves until loading
 * has got far enough. Perk generation, operation names and outline intersections are checked
 * without a running game.
 */
namespace Tarsovin.Game.Tests;

public class LaunchTests
{
    /// <summary>
    /// The scenes are passed as strings, which the test runner can store and show, so the levels
    /// appear as separate tests. The map itself is looked up again in the test.
    /// </summary>
    public static TheoryData<string> Levels => [.. Launcher.Everything.Select(map => map.level_scene3d.ToString())];

    [Theory]
    [MemberData(nameof(Levels))]
    public void Every_level_starts_a_game_on_its_own_map(string scene)
    {
        var map = Assert.IsType<Launcher>(Launcher.FindByScene(scene));
        using var game = TestGame.Start(map).PlayTurns(3);

        Assert.Equal(scene, game.World.mapScene?.Name);
        Assert.Equal(map.zone_count, game.World.zones.Length);
        Assert.NotNull(game.World.FindZone(map.nexus));
    }

    [Fact]
    public void The_loader_finishes_once_and_removes_old_pauses_and_keeps_the_players_frame_rate()
    {
        using var game = TestGame.Boot();
        (App.sharedSettings.video.fpsTarget, App.sharedSettings.video.vSyncCount) = (3, 0);
        // The target is a choice and not a rate: 3 comes out as a frame cap of 144. It is applied
        // before the launch, so the later check shows that the loader left it alone.
        GameSettings.Video.ApplyCurrent();
        Assert.True(Display.IsFullScreen, "A first start fills the screen.");
        // The test does not release this pause itself. It stands for one left over from before,
        // which the launch has to clear.
        GlobalState.ForcedPause.Retain();
        int completions = 0;
        void Count(Severity severity, string line) => completions += line.Contains("Loading completed").ToInt();
        EngineLog.Written += Count;

        game.Launch(new LaunchData(Launcher.FloodPlains) { partner = null, operationName = "" }).PlayFrames(5);

        // The event is static, so a handler left in place would go on running in later tests.
        EngineLog.Written -= Count;
        Assert.Equal((1, 144, 0), (completions, Display.FrameCap, Display.VSyncCount));
        Assert.True(GlobalState.ForcedPause.Available());
        // The launch had no partner and an empty name, so both of these are defaults.
        Assert.Equal((Partner.CivilServant, "'Hopeful Dawn'"), (game.World.partner, Locale.Text("{operation}")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hidden_map_can_be_loaded_and_a_missing_one_only_cancels_loading(bool isMissing)
    {
        using var game = TestGame.Boot();
        if (isMissing)
            game.ExpectError("Unable to find component 'WorldMeta'");
        using var log = new LogWatch();
        // Uses a log message as the signal to act, because loading offers no other hook here.
        // Until the map exists, the handler returns and waits for a later message.
        void HideMapBeforeTheWorldStarts(Severity severity, string line)
        {
            if (!line.Contains("InputEvents has") || Scenes.Find<WorldMeta>(includeInactive: true) is not { } map)
                return;
            map.Node.Active = false;
            // A map that is only inactive can still be found. Without a parent it is no longer in
            // the scene, so the search comes back empty.
            if (isMissing)
                map.Node.SetParent(null);
        }
        EngineLog.Written += HideMapBeforeTheWorldStarts;

        App.StartGame(new LaunchData(Launcher.FloodPlains));
        game.PlayFrames(30);

        EngineLog.Written -= HideMapBeforeTheWorldStarts;
        // The warning comes in both cases; only a map that is really missing keeps the world from
        // being built.
        Assert.Contains(log.Warnings, warning => warning.Contains("WorldMeta gameobject was not found"));
        Assert.Equal(!isMissing, game.World.IsBuilt);
    }

    [Fact]
    public void A_scenario_sets_up_the_game_and_each_of_its_variables_finds_its_field()
    {
        using var game = TestGame.Boot();
        using var log = new LogWatch();
        var scenario = Scenario.CreateNew("trial");
        (scenario.overview.opname, scenario.overview.start_year) = ("Odd {0} {name}", 1990);
        scenario.overview.scenario_map_selection = com.vantorstudios.foundation.sources.Map.Type.HERAT;
        scenario.overview.difficulty = com.vantorstudios.foundation.sources.Difficulty.Type.Brutal;
        var meta = scenario.meta;
        meta.hasRegionLab = meta.hasCivilianLab = meta.hasInsurgentLab = meta.hasMilitaryLab = meta.hasZoneLab = true;
        meta.variableLevel = (VariableLevel)1;
        // The first entry applies to the world's first zone, whose name is checked below.
        scenario.zone.zones.Add(new ZoneVariables { initial_population = 5000, real_zone_name = "Ours" });
        scenario.military.manual_drones = true;

        game.Launch(new LaunchData(scenario)).Driver.PlaceHeadquarters();

        var world = game.PlayTurns(2).World;
        Assert.Equal((Launcher.Herat, 2), (world.launchdata.meta, world.launchdata.difficulty));
        Assert.Equal("Ours", world.zones[0].simulation.real_zone_name);
        Assert.Equal(LaunchData.GameMode.CUSTOMSCENARIO, world.launchdata.GetGameMode());
        // The name itself contains placeholders, and they must stay as typed. Only the {0} of the
        // outer text becomes "in".
        Assert.Equal("Odd {0} {name} in 1990", Locale.Text("{operation_noquote} {0} {year}", "in"));
        Assert.Equal("'Odd {0} {name}', 'Odd {0} {name}'s'", Locale.Text("{operation}, {operation_s}"));
        // A variable without a field only causes a warning and the game starts anyway, so the log
        // has to be searched.
        Assert.DoesNotContain(log.Warnings, warning => warning.Contains("Failed to load scenario variable"));
    }

    [Fact]
    public void Leaving_a_game_from_a_window_does_not_change_the_volume_of_the_next_one()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var effects = SoundController.sharedInstance.SFXChannel;
        float usual = effects.level;
        game.World.gameView.settings.Open();
        // If the open window did not lower the volume, the last check would pass without anything
        // having been restored.
        Assert.True(effects.level < usual);

        new MenuPlayer(game.Host).OpenMenu();
        Assert.Equal(usual, effects.level);
    }

    [Fact]
    public void Selecting_a_zone_again_deselects_it_unless_told_not_to()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (world, zone) = (game.World, game.World.zones[3]);

        world.SetZoneSelected(zone);
        // A plain second call would undo the selection, as the third one does.
        world.SetZoneSelected(zone, ignoreDeselect: true);
        Assert.Equal((zone, true), (world.selected, zone.isSelected));
        world.SetZoneSelected(zone);
        Assert.Equal((null, false), (world.selected, zone.isSelected));
    }

    [Fact]
    public void A_generated_game_keeps_within_its_perk_limits()
    {
        foreach (var seed in Enumerable.Range(0, 200))
        {
            // Even seeds give difficulty 1 and odd ones 2, so the limit for rebel perks below is 2
            // or 3.
            var (rand, difficulty) = (new Rand(seed), 1 + seed % 2);
            var perks = new AbstractLaunchDataGenerator.PerkGenerationCalculator(difficulty, rand);
            while (perks.shouldGenerateMore)
                perks.PickMore(rand);
            perks.FinalizeCalculations(rand, difficulty);

            // Balancing the two sides can add one.
            Assert.InRange(perks.perksSelected - perks.MAX_PERKS, 0, 1);
            Assert.InRange(perks.rebelPerksSelected, 0, 1 + difficulty);
            Assert.InRange(perks.playerMajorPerksSelected + perks.playerMinorPerksSelected, 0, 3);
            Assert.InRange(perks.mapMajorPerksSelected + perks.mapMinorPerksSelected, 0, 5);
        }
    }

    /// <summary>
    /// In the first row the brackets, the zero-width space and the outer space go first, which
    /// leaves "Iron Fist of the North"; the shortening then drops the last word whole. Without
    /// trimming, the outer spaces stay.
    /// </summary>
    [Theory]
    [InlineData(" {Iron}\u200B <Fist> of the North", true, "Iron Fist of the")]
    [InlineData(" Dawn ", false, " Dawn ")]
    public void Markup_is_removed_from_an_operation_name_before_it_is_shortened(string typed, bool trim, string name) =>
        Assert.Equal(name, DovrexUtils.SanitizeOperationName(typed, trim));

    [Fact]
    public void A_level_without_launch_data_uses_its_own_map()
    {
        using var game = TestGame.Boot();
        App.StartGame(new LaunchData(Launcher.Herat) { operationName = "Mislaid" });
        // Waits until the loading screen shows the name, which means that the loader has taken up
        // the launch data. Clearing it then leaves the world to make its own from the map, with
        // the default name.
        game.Host.StepUntil(() => Scenes.Find<LevelLoader>()?.title.Text.Contains("Mislaid") == true);
        LaunchData.Setup = null;
        game.Host.StepUntil(() => App.GetWorld() is { IsBuilt: true });

        Assert.Equal((Launcher.Herat, "Hopeful Dawn"), (game.World.launchdata.meta, game.World.simulation.opname));
    }

    [Fact]
    public void A_scenarios_own_tactics_are_listed_before_those_that_initiatives_added()
    {
        using var game = TestGame.Boot();
        Scenario? scenario = null;
        // The scenario arrives through the callback, possibly some frames later, so the host is
        // stepped until it is there.
        App.LoadOfficialScenario(OfficialScenarios.Folders.First(), found => found.TryGet(out scenario));
        game.Host.StepUntil(() => scenario != null);
        Assert.NotNull(scenario);
        var launch = new LaunchData(scenario);
        // Added after the scenario's own perks. Loading gets the same scenario again and must
        // neither move this perk forward nor list one twice.
        launch.perks.Add(Perk.All.First(perk => perk.ComesWithInitiative));
        using var save = new SaveContext((SerializationVersion)Constants.DovrexVersion);
        save.Serialize(launch);

        var loaded = new LaunchData(new LoadContext(save.ToBytes()), null, scenario);

        Assert.Equal(launch.perks.Select(perk => perk.ident), loaded.perks.Select(perk => perk.ident));
    }

    [Fact]
    public void In_the_touch_front_end_opening_a_scenario_during_a_game_saves_the_game_first()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: true);
        string folder = OfficialScenarios.Folders.First();

        App.LaunchOfficialScenario(folder, App.GetWorld);
        // Either result ends the wait: the launcher of DoZOR2d holds a scenario, or a scenario's
        // world is already built. The folder is then read from whichever of the two is there.
        game.Host.StepUntil(() =>
            Scenes.Find<DoZOR2d>()?.launcher.scenario != null
            || App.GetWorld() is { IsBuilt: true, launchdata.isScenario: true }
        );

        Assert.Equal(folder, (Scenes.Find<DoZOR2d>()?.launcher ?? game.World.launchdata).scenario?.meta.uniqueDir);
        // The quick save holds the old game's map, so it was written before that game was
        // replaced.
        Assert.Equal(Launcher.FloodPlains, App.GetSavedLauncher(Constants.QuickSaveFilename)?.meta);
    }

    /// <summary>
    /// A vertical sync count of 2 shows a frame at every second refresh, which makes 30 frames a
    /// second on a 60 Hz screen and so agrees with the cap.
    /// </summary>
    [Theory]
    [InlineData(true, 60, 1)]
    [InlineData(false, 30, 2)]
    public void The_touch_front_end_has_two_frame_rates(bool highFPS, int frameCap, int vSyncCount)
    {
        using var game = TestGame.Boot(touch: true);
        App.sharedSettings.highFPS = highFPS;
        game.Launch(new LaunchData(Launcher.FloodPlains));
        Assert.Equal((frameCap, vSyncCount), (Display.FrameCap, Display.VSyncCount));
    }

    /// <summary>
    /// In the first row the sliver's edge from (11, -4) to (5, 1) crosses the corner's bottom edge
    /// at x = 6.2. In the second the sliver only meets the diagonal from (10, 10) back to (0, 0),
    /// which closes the corner and is not among its listed edges.
    /// </summary>
    [Theory]
    [InlineData(5, -5, true)]
    [InlineData(1, 4, false)]
    public void Outline_intersections_are_found_except_on_the_closing_segment(float x, float y, bool cross)
    {
        var corner = new SvgPolygon(Vector2.Zero, [new(0, 0), new(10, 0), new(10, 10)]);
        var sliver = new SvgPolygon(new(x, y), [new(0, 0), new(6, 1), new(0, 6)]);
        Assert.Equal(cross, DovrexUtils.OutlineIntersect(corner, sliver));
    }
}
