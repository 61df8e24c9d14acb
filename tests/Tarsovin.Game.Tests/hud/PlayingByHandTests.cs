/*
 * Plays a booted game through simulated taps, clicks, glides and drags, then checks both the game
 * state and what the screen shows. One test starts from the menu and the others from Begin, but
 * all of them go through PlaceHeadquarters, because later steps find their zones from game.Home.
 * The MenuPlayer works on captions and widgets and the MapPlayer on zones and drags, and both
 * drive the one TestGame held by the test. The helpers pass the pause state on to each other, so
 * their order matters: AssertHudIsBack leaves the game paused, while steps that wait for game
 * events need the clock running.
 */
using static Tarsovin.Playing.MapPlayer;
using static vantor.game.Simulator;

namespace Tarsovin.Game.Tests;

/// <summary>
/// Plays a game like a new player, with the pointer and the keyboard. Only situations that would take long to reach are
/// set up directly.
/// </summary>
public sealed class PlayingByHandTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, theory rows included, so every
    /// case boots its own game with the same seed.
    /// </summary>
    readonly TestGame game = TestGame.Boot(seed: 7);
    readonly MenuPlayer player;
    readonly MapPlayer map;

    /// <summary>
    /// Field initialisers run before the constructor body, so the game is already booted when the
    /// two players take its host and driver.
    /// </summary>
    public PlayingByHandTests() => (player, map) = (new MenuPlayer(game.Host), new MapPlayer(game.Driver));

    /// <summary>
    /// These are looked up at each use and not stored in the constructor, because the game is
    /// launched only later, inside the test. The casts throw if a view or window is not of the 3D
    /// kind.
    /// </summary>
    WorldController World => game.World;
    GameView3d Hud => (GameView3d)World.gameView;
    RegionWindow3d Region => (RegionWindow3d)Hud.region;
    WorldOverview3d Overview => (WorldOverview3d)Hud.worldOverview;
    GameOverWindow3d Ending => (GameOverWindow3d)Hud.gameOverWindow;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_game_is_played_from_the_menu_to_its_end_and_back()
    {
        player.OpenMenu().Click("Single Player", "Main Game", "Next", "Next", "Next", "Next", "Start Game").AwaitGame();
        // The steps share one running game. ChangeSpeed leaves the clock running for
        // AnswerADecision, which ends paused. ReadTheFigures starts the clock and pauses it again,
        // and the game then stays paused until WinAndLeave taps a speed key. A new step has to
        // hand over the same state.
        PlaceHeadquarters();
        ChangeSpeed();
        AnswerADecision();
        ReadTheFigures();
        LookAtAZone();
        GoThroughTheMapModes();
        GoThroughTheRegionCards();
        ReadTheNews();
        WinAndLeave();
    }

    [Fact]
    public void Soldiers_and_airstrikes_are_dragged_and_a_drone_flies_by_itself()
    {
        // The ability has to be in the launch data before the world is built, as the drags below
        // take it from the first ability button.
        Begin(launch => launch.cheats.Add(Cheat.Airstrike.ordinal));
        World.deployment.SpawnTrainee(1, Partisan.International, 1);
        game.PlayTurns(3);
        var (first, second) = (game.Home.neighbours[0].zone, game.Home.neighbours[1].zone);
        // Dropping over a HUD button instead of a zone is what cancels a drag.
        var onHud = Hud.bottomBar.hqButton.ScreenRect.Center;

        // Each cancelled drag is first held over a valid zone, which must not receive the unit.
        Drag(CentreOf(World.deployment.trainees[0].chip.Node), map.OnScreen(first), onHud);
        // A cancelled drag must leave the trainee in the list as well, because the next drag picks
        // up the same entry.
        Assert.Null(World.tokens.GetToken<Soldier>());
        Drag(CentreOf(World.deployment.trainees[0].chip.Node), map.OnScreen(first));
        var soldier = Assert.Single(World.tokens.GetTokens<Soldier>());
        Assert.Equal(first, soldier.zone);
        game.PlayTurns(2);

        Drag(OnScreen(soldier), map.OnScreen(second), onHud);
        Assert.Equal(first, soldier.zone);
        Drag(OnScreen(soldier), map.OnScreen(second));
        // The drop only sends the soldier off. The zone is compared after he arrives, so a slow
        // walk does not fail the test.
        game.PlayUntil(() => soldier.has_arrived, seconds: 60);
        Assert.Equal(second, soldier.zone);

        var airstrike = CentreOf(World.abilities.buttons[0].Node);
        Drag(airstrike, map.OnScreen(first), onHud);
        Assert.Empty(World.vehicles.vehicles.OfType<FighterJet>());
        Drag(airstrike, map.OnScreen(first));
        Assert.NotEmpty(World.vehicles.vehicles.OfType<FighterJet>());

        // Applying the tech directly skips the research. No input follows, so a drone that turns
        // up within the time limit was launched by the game itself.
        World.techs.Find("surveillance_drones", tech => tech.Apply(game.Global, World, 1));
        game.PlayUntil(() => World.vehicles.vehicles.OfType<Drone>().Any(), seconds: 120);
    }

    [Fact]
    public void The_hud_and_the_keys_come_back_however_a_window_is_closed()
    {
        Begin();
        player.Press(Key.Space);
        (Window window, Key key)[] windows =
        [
            (Hud.commandWindow, Key.Q),
            (Hud.region, Key.E),
            (Hud.region, Key.F),
            (Hud.zoneOverview, Key.R),
            (Hud.newsPage, Key.Tab),
            (Hud.settings, Key.Escape),
        ];
        foreach (var (window, key) in windows)
        {
            // Selecting once per key is enough only if closing a window keeps the selection: R
            // must open the zone overview three times in a row, once for each way out.
            SelectFor(key);
            Action[] waysOut =
            [
                () => player.Press(key),
                () => player.Press(Key.Escape),
                () => player.Click(window == Hud.settings ? "Resume" : "Close"),
            ];
            foreach (var close in waysOut)
            {
                player.Press(key);
                Assert.True(window.IsOpen(), $"{key} opened nothing.");
                close();
                AssertHudIsBack();
            }
        }
    }

    [Fact]
    public void The_statistics_key_shows_the_statistics_while_the_region_window_is_open()
    {
        Begin();
        player.Press(Key.E);
        // E has to open the window on another card for the next step to mean anything. F must then
        // switch to the statistics, whereas F pressed with the statistics already showing closes
        // the window.
        Assert.False(Hud.region.stats.Node.IsLive);
        player.Press(Key.F).Settle();
        Assert.True(Hud.region.IsOpen() && Hud.region.stats.Node.IsLive);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Pressing_keys_faster_than_windows_fade_does_not_block_the_game(int seed)
    {
        Begin();
        player.Press(Key.Space);
        // The zone overview and the news need opposite selections, so one run cannot cover both.
        // Seed 1 plays without a selected zone, where Tab works, and seeds 2 and 3 play with one,
        // where R works.
        SelectFor(seed == 1 ? Key.Tab : Key.R);
        Key[] keys = [Key.Q, Key.E, Key.F, Key.R, Key.Tab, Key.Escape];
        var dice = new Random(seed);
        for (int round = 0; round < 12; round++)
        {
            List<string> hit = [];
            for (int i = 0; i < 4; i++)
            {
                // The key is drawn before the frame count, and the seed fixes the whole sequence,
                // so changing the order of the draws changes which presses are tested. The pause
                // is 0 to 15 frames.
                var (key, frames) = (keys[dice.Next(keys.Length)], dice.Next(16));
                hit.Add($"{key}+{frames}");
                game.Host.Tap(key);
                game.PlayFrames(frames);
            }
            // A key waits until the windows of those before it have faded.
            for (int i = 0; i < 4; i++)
                player.Settle();
            // Escape with nothing open would open the settings, so the open windows are checked
            // before each press. Four presses allow one window for each key tapped in the round.
            for (int i = 0; i < 4 && Hud.HasOpenWindows(); i++)
                player.Press(Key.Escape);
            // A failure lists the round's keys with the frames played after each, such as "Q+3
            // Tab+15 E+0 R+7", so that it can be replayed.
            AssertHudIsBack(after: string.Join(" ", hit));
        }
    }

    [Theory]
    [InlineData(Key.Q)]
    [InlineData(Key.E)]
    [InlineData(Key.F)]
    [InlineData(Key.R)]
    [InlineData(Key.Tab)]
    [InlineData(Key.Escape)]
    public void No_key_prevents_the_player_from_returning_to_the_menu_after_the_game(Key key)
    {
        Begin();
        SelectFor(key);
        // The selection has to be made before this, while the map can still be clicked.
        End(won: false);

        player.Press(key);
        // The region window may open after the end, since the graphs are shown in it, so it is
        // closed here before all the windows are checked. The game over window is left out of the
        // list because it is meant to be open.
        if (Hud.region.IsOpen())
            player.Press(Key.Escape);
        Window[] others = [Hud.commandWindow, Hud.region, Hud.zoneOverview, Hud.newsPage, Hud.settings];
        Assert.DoesNotContain(others, window => window.IsOpen());
        player.Click("Continue", "Graphs").Press(key);
        // Graphs opened the region window, and some keys, such as Escape, close it again. Close is
        // clicked only if it is still open.
        if (Hud.region.IsOpen())
            player.Click("Close");
        Assert.DoesNotContain(others, window => window.IsOpen());
        player.Click("Continue", "Main Menu");

        Assert.True(player.Menu.Node.IsLive);
    }

    /// <summary>
    /// A widget can be opaque itself and still be invisible through a faded parent: a label at 1
    /// inside a panel at 0.5 does not count as shown. The limit of 0.99 accepts a fade that ends
    /// just short of 1.
    /// </summary>
    static bool Shows(Widget part) => part.IsLive && Enumerable.All(Ancestry(part), widget => widget.Opacity > 0.99f);

    /// <summary>
    /// Starts with the node itself. Nodes that are not widgets are skipped without ending the
    /// climb, and null gives an empty sequence.
    /// </summary>
    static IEnumerable<Widget> Ancestry(Node? node)
    {
        for (; node != null; node = node.Parent)
            if (node is Widget widget)
                yield return widget;
    }

    /// <summary>
    /// Skips the menu and returns with the headquarters placed and the popups closed. The callback
    /// runs before the launch, so its changes reach the new world.
    /// </summary>
    void Begin(Action<LaunchData>? configure = null)
    {
        var launch = new LaunchData(Launcher.FloodPlains);
        configure?.Invoke(launch);
        game.Launch(launch);
        PlaceHeadquarters();
    }

    void PlaceHeadquarters()
    {
        var site = World.zones.First(zone => zone.ident == World.launchdata.meta.nexus);
        var prompt = Assert.Single(Scenes.FindAll<SitePrompt>());
        DismissPopups();
        Assert.True(prompt.panel.IsLive);
        Assert.StartsWith("Click a zone", prompt.step.Text);
        // A neighbour is proposed first, so that the next click has to move the proposal to the
        // real site. Nothing is built until the flag is clicked.
        game.Host.Click(map.OnScreen(site.neighbours.First(next => next.zone.CanHoldHeadquarters).zone));
        player.Settle();
        game.Host.Click(map.OnScreen(site));
        player.Settle();
        Assert.Null(World.nexus);
        Assert.StartsWith("Click the flag", prompt.step.Text);

        // Single also proves that the second click moved the flag and did not add another.
        game.Host.Click(OnScreen(Assert.Single(World.tokens.GetTokens<Bubble>())));
        player.Settle().Settle();
        Assert.Equal(site, game.Home);
        Assert.False(prompt.panel.IsLive);
        DismissPopups();
    }

    // The key for the zone overview needs a selected zone. The key for news needs the news ticker, which is hidden
    // while a zone is selected.
    void SelectFor(Key key)
    {
        if (key == Key.R)
            map.Select(game.Home.neighbours[0].zone);
        else if (World.selected is { } zone)
            game.Host.Click(map.OnScreen(zone));
        Assert.Equal(key == Key.R, World.selected != null);
        player.Settle();
    }

    void DismissPopups()
    {
        // Settling first gives a popup on its way time to open, and the loop deals with several in
        // a row.
        for (player.Settle(); Hud.eventPopup.IsOpen(); )
            player.Click("OK");
    }

    void ChangeSpeed()
    {
        var clock = (Clock3D)Hud.clock;
        (Key key, StateSprite button, GameSpeed speed)[] speeds =
        [
            (Key.Alpha3, clock.fasterIcon, GameSpeed.Faster),
            (Key.Alpha2, clock.fastIcon, GameSpeed.Fast),
            (Key.Alpha1, clock.playIcon, GameSpeed.Play),
        ];
        foreach (var (key, _, speed) in speeds)
            Choose(() => game.Host.Tap(key), speed);
        foreach (var (_, button, speed) in speeds)
            Choose(() => game.Host.Click(CentreOf(button.Node)), speed);

        map.AwaitClearView();
        game.Host.Click(CentreOf(clock.pauseIcon.Node));
        int turn = game.Turn;
        game.PlayFrames(200);
        Assert.Equal(turn, game.Turn);
        Assert.True(Shows(clock.pauseCanvasGroup));
        game.Host.Tap(Key.Space);
        game.PlayTurns(1);

        void Choose(Action input, GameSpeed speed)
        {
            map.AwaitClearView();
            input();
            Assert.True(World.simulator.IsSpeed(speed), $"The game is not at {speed}.");
        }
    }

    void AnswerADecision()
    {
        game.Global.dollar_currency = 50;
        var question = game.Ask("soldier_frisking");
        game.PlayUntil(() => question.token != null, seconds: 10);
        map.AwaitClearView();
        var window = Hud.decisionWindow;

        game.Host.Click(OnScreen(Assert.IsType<DecisionToken>(question.token)));
        // Opening and closing another window must not lose the question, because the click on an
        // answer below needs the decision to be still on screen.
        player.Settle().Press(Key.Q);
        Assert.True(Hud.commandWindow.IsOpen());
        player.Press(Key.Escape);
        Assert.False(Hud.commandWindow.IsOpen());
        // The pattern passes over cards without an option as well as locked ones.
        player.Click(window.buttons.First(card => card.option is { isLocked: false }).button).Settle();
        while (window.IsOpen())
            player.Click("Continue");

        Assert.DoesNotContain(question, game.Decisions.engaged);
        map.AwaitClearView();
        player.Press(Key.Space);
        AssertHudIsBack();
    }

    // Both bars appear with the events that explain them.
    void ReadTheFigures()
    {
        var figures = Hud.gameHUD;
        game.Host.Tap(Key.Alpha3);
        game.PlayUntil(() => figures.stabilityBar.Node.IsLive && figures.authorityBar.Node.IsLive, seconds: 120);
        game.PlayTurns(1);
        map.AwaitClearView();
        // Pausing stops the figures from moving between reading the game's value and reading the
        // display.
        player.Press(Key.Space);

        Assert.True(Shows(figures.moneyTeamCapacityText));
        Assert.True(Shows(figures.stabilityBar.progress) && Shows(figures.authorityBar.progress));
        Assert.Equal(Locale.Money(game.Global.dollar_currency, 0), figures.moneyTeamCapacityText.Text);
        // The authority bar is compared on the scale of authority itself, where 50 against 50.8
        // passes. The stability bar is compared as a fraction, where 0.50 against 0.47 fails.
        Assert.Equal(game.Global.authority, figures.authorityBar.FillValue, tolerance: 1f);
        Assert.Equal(game.Global.average_zone_stability_progress, figures.stabilityBar.progress.FillAmount, 0.02f);
    }

    void LookAtAZone()
    {
        var zone = game.Home.neighbours[0].zone;
        map.Select(zone);
        player.Settle();
        Assert.Equal(zone, World.selected);

        game.Host.Click(Hud.bottomBar.centerConsole.ScreenRect.Center);
        player.Settle();
        Assert.True(Hud.zoneOverview.IsOpen());
        Assert.Contains(
            Hud.zoneOverview.GetAllInChildren<Label>(),
            label => label.Text.Contains(zone.simulation.real_zone_name, StringComparison.OrdinalIgnoreCase)
        );
        player.Click("Close");
        AssertHudIsBack();
    }

    void GoThroughTheMapModes()
    {
        (string tab, Key key, ShadingProfile shading)[] modes =
        [
            ("Stability", Key.Alpha1, ShadingProfile.StabilitySupportProfile),
            ("Insurgents", Key.Alpha2, ShadingProfile.SecurityLevelProfile),
            ("Access", Key.Alpha3, ShadingProfile.AccessibilityProfile),
            ("Population", Key.Alpha4, ShadingProfile.populationSupport),
            ("Terrain", Key.Alpha5, ShadingProfile.TerrainProfile),
            ("Roads", Key.Alpha6, ShadingProfile.RoadProfile),
            ("Zones", Key.Alpha7, ShadingProfile.PopulationLevelProfile),
        ];
        player.Click("Region");
        var minimap = Overview.minimap;
        // The world position is scaled onto the minimap and then turned into a screen position,
        // which serves both the hover and the click below.
        var home = minimap.layerRect.ToScreen(minimap.ScalePosition(game.Home.position.ToVector3(), default).XY());
        var hover = minimap.GetFeatureOfType<InteractiveZones>();
        Assert.NotNull(hover);

        foreach (var (tab, _, shading) in modes.Reverse())
        {
            player.Click(tab);
            Assert.Same(shading, minimap.GetLayerOfType<Zones>()?.shadingProfile);
        }
        // The pointer is placed after the tabs have been clicked, since those clicks move it. It
        // then stays still, so the tooltip has to follow each change of mode without a pointer
        // movement.
        game.Host.MovePointer(home);
        foreach (var (_, key, shading) in modes)
        {
            player.Press(key);
            Assert.Same(shading, minimap.GetLayerOfType<Zones>()?.shadingProfile);
            Assert.True(Shows(hover.tooltipText));
            Assert.Equal(Overview.current.getStatus(game.Home), hover.tooltipText.Text);
        }

        game.Host.Click(home);
        player.Settle();
        Assert.Equal((game.Home, true, false), (World.selected, Hud.zoneOverview.IsOpen(), Region.IsOpen()));
        player.Press(Key.Escape);
        // This has to be checked before AssertHudIsBack, which sets a speed and pauses again and
        // would hide a pause lost here.
        Assert.False(GlobalState.IsSpeedPaused.Available(), "The map's number keys also set the speed.");
        AssertHudIsBack();
    }

    void GoThroughTheRegionCards()
    {
        (string tab, Node card)[] cards =
        [
            ("Security", Region.security.Node),
            ("Reputation", Region.authority.Node),
            ("Statistics", Region.stats.Node),
            ("Region", Overview.Node),
        ];
        player.Press(Key.E);
        foreach (var (tab, card) in cards)
        {
            player.Click(tab);
            // Single fails when two cards are live at once as well as when none is.
            Assert.Same(card, Assert.Single(cards, it => it.card.IsLive).card);
        }
        player.Click("Operation");
        Assert.True(Hud.commandWindow.IsOpen());
        player.Press(Key.Escape);
        AssertHudIsBack();
    }

    void ReadTheNews()
    {
        player.Click("News");
        Assert.True(MenuPlayer.Sees(Hud.newsPage.news[^1].title));
        player.Click("Close");
        AssertHudIsBack();
    }

    void WinAndLeave()
    {
        // The steps before left the game paused, and End waits for a window that opens as the game
        // plays on.
        game.Host.Tap(Key.Alpha1);
        End(won: true);
        Assert.True(Shows(Ending.endGameCard.result) && MenuPlayer.Sees("Victory"));

        player.Click("Continue");
        Assert.Equal("full", Ending.endStatsCard.stars[0].currentState);
        Assert.True(Shows(Ending.endStatsCard.score) && MenuPlayer.Sees("Total Points: "));
        // Escape leads back to where Continue is offered again, here from the score and below from
        // the graphs.
        player.Press(Key.Escape).Click("Continue", "Graphs");
        foreach (var graph in Region.stats.graphButtons)
        {
            player.Click(graph);
            Assert.Equal(graph.Label.Text, Region.stats.graphTitle.Text);
            Assert.True(Region.stats.currentBundle?.graph.rect.IsLive);
        }
        Assert.Equal([0, 5, 10], Region.stats.money.points.Select(point => point.X).Take(3));

        player.Press(Key.Escape).Click("Continue", "Main Menu");
        Assert.True(player.Menu.Node.IsLive);
        // The count is exact, so no earlier win may be carried over for this map. The other test
        // that reaches an end loses.
        Assert.Equal(1, Launcher.FloodPlains.gamesWon);
    }

    // Sets the result directly, because playing to the end takes hundreds of turns.
    void End(bool won)
    {
        World.playerScoreCard = new ScoreCard(won, World.simulation, World);
        game.PlayUntil(() => Ending.IsOpen(), seconds: 30);
        player.Settle();
    }

    void Drag(Vector2 from, Vector2 over, Vector2? thenTo = null)
    {
        map.AwaitClearView();
        map.StartDrag(from, over);
        // The pointer goes to the second point with the unit still held, so only the place of the
        // drop decides what happens.
        if (thenTo is { } end)
            game.Host.Glide(end);
        map.Drop();
        player.Settle();
        // A finished drag and a cancelled one must both leave no ability in hand and no window
        // open.
        Assert.True(GlobalState.IsActiveAbility.Available() && !Hud.HasOpenWindows());
    }

    /// <summary>Call it while the player has paused the game, because it leaves the game paused.</summary>
    void AssertHudIsBack(string after = "")
    {
        Assert.False(Hud.HasOpenWindows(), $"A window is open. {after}");
        Assert.True(Shows(Hud.panels) && MenuPlayer.Find("Operation") != null, $"The HUD is hidden. {after}");
        Assert.True(Hud.openWindows.Available() && World.gameCamera.enableMapPan, $"The camera is locked. {after}");
        Assert.True(GlobalState.IsMenuShown.Available(), $"A window holds the clock. {after}");
        // Choosing a speed proves that keys reach the game and that nothing holds the clock. The
        // Space afterwards restores the pause for the caller's next step.
        game.Host.Tap(Key.Alpha2);
        Assert.True(World.simulator.IsSpeed(GameSpeed.Fast) && !GlobalState.ShouldSpeedPause(), $"No keys. {after}");
        game.Host.Tap(Key.Space);
    }
}
