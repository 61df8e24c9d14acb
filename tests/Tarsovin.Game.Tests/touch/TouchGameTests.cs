/*
 * Plays the game in a test host with its touch front end, mostly as a finger would, and checks
 * what the world and the widgets then show. A test boots or starts a TestGame, acts on the map
 * through MapPlayer and on windows and captions through MenuPlayer, and lets frames, turns or a
 * condition pass before it looks. Waiting matters: taps and drags on the map come after
 * AwaitClearView, and menus are settled before their state is read. Some theories also run with
 * the mouse or the other front end, to compare the two ways of playing.
 */
namespace Tarsovin.Game.Tests;

public class TouchGameTests
{
    /// <summary>
    /// Khost is listed by hand as the mirrored case, then each launcher follows unmirrored. The
    /// theory finds its launcher by ident with Single, so idents in Launcher.Everything must be
    /// unique, and Khost, which has to be among them, runs twice.
    /// </summary>
    public static TheoryData<string, bool> Levels
    {
        get
        {
            TheoryData<string, bool> levels = new() { { Launcher.Khost.ident, true } };
            foreach (var level in Launcher.Everything)
                levels.Add(level.ident, false);
            return levels;
        }
    }

    [Fact]
    public void A_tap_selects_the_decision_about_a_moving_soldier_and_not_the_soldier()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: true);
        var map = new MapPlayer(game.Driver, byFinger: true);
        var soldier = game.Deploy<IntSoldier>();
        map.AwaitClearView();
        // The order to move comes before the question, so the soldier is on its way to the next
        // zone while the decision about it is on the map.
        Drag(map, MapPlayer.OnScreen(soldier), map.OnScreen(soldier.zone!.neighbours[0].zone));
        game.Ask("int_soldier_withdraw", soldier);
        game.PlayFrames(10);
        // With the soldier on top of the token order, the tap below can reach the decision only if
        // the choice does not depend on which token lies uppermost.
        game.World.tokens.MoveToTop(soldier);

        map.Click(MapPlayer.OnScreen(game.World.tokens.GetToken<DecisionToken>()!));
        game.Host.Step(60);

        Assert.True(game.World.gameView.decisionWindow.IsOpen());
    }

    [Fact]
    public void A_marker_does_not_move_away_from_the_finger_when_the_soldier_beside_it_leaves()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: true);
        var soldier = game.Deploy<IntSoldier>();
        game.Ask("int_soldier_withdraw", soldier);
        game.PlayFrames(120);
        var marker = game.World.tokens.GetToken<DecisionToken>()!;
        var place = marker.Need<TokenView>().Spot;
        // Makes sure that the soldier has really pushed the marker's view away from its own
        // position. Without this, the last assertion would also hold for a marker that was never
        // displaced.
        Assert.NotEqual(marker.position, place);

        game.World.tokens.DestroyToken(soldier);
        game.PlayFrames(120);

        Assert.Equal(place, marker.Need<TokenView>().Spot);
    }

    [Fact]
    public void Reputation_lost_in_the_northernmost_zone_can_be_read_below_the_top_bar()
    {
        using var game = TestGame.Boot(touch: true);
        Display.SetMode(844, 390, fullScreen: false);
        game.Launch(new LaunchData(Launcher.BlackGold));
        // A larger Y lies further north, so this is the zone closest to the top edge, where a
        // number has the least room.
        var north = game.World.zones.MaxBy(zone => zone.position.Y);

        var number = game.World.verticalNotifications.Add(north, -1, VerticalNotifications.Style.Authority);
        game.PlayFrames(90);

        var bar = ((BottomBar2d)game.World.gameView.bottomBar).moneyPanel;
        // Screen Y grows upwards: the top edge of the number has to be lower than the bottom edge
        // of the money panel. The panel belongs to the object called bottomBar, although it is
        // measured here as the bar at the top.
        Assert.True(number!.rect.ScreenRect.YMax < bar.ScreenRect.Y);
    }

    [Fact]
    public void A_window_that_shrinks_from_a_tablets_shape_to_a_phones_is_still_filled_by_the_map()
    {
        using var game = TestGame.Boot(touch: true);
        Display.SetMode(1024, 768, fullScreen: false);
        game.Launch(new LaunchData(Launcher.FloodPlains));
        // The mode changes while the game is running, from a ratio of about 1.33 to about 2.16, so
        // the view has to adapt without a new launch.
        Display.SetMode(844, 390, fullScreen: false);
        game.PlayFrames(5);

        var map = new MapPlayer(game.Driver, byFinger: true);
        var places = game.World.zones.Select(zone => map.OnScreen(zone).X).ToList();
        // Measures how far apart the outermost zone positions are on the screen. At a width of 844
        // they must span at least about 456 pixels, and no more than the full width.
        Assert.InRange(places.Max() - places.Min(), 0.54f * Display.Width, Display.Width);
    }

    [Fact]
    public void A_scenario_that_fixes_the_governor_but_brings_no_portrait_shows_the_governors_own()
    {
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: it => it.partner = Partner.Warlord,
            touch: true
        );
        // Puts the scenario into the launch data of a game that already runs. This has to happen
        // before the command window is opened, since the overview is checked as it appears after
        // that.
        var scenario = game.World.launchdata.scenario = Scenario.CreateNew("scenario", root: Application.DataFolder);
        scenario.overview.scenario_governor_selection = Governor.Type.Warlord;
        scenario.overview.custom_gov_icon = "";

        game.World.gameView.commandWindow.Open();
        game.PlayFrames(30);

        var overview = Assert.IsType<CommandOverview2d>(game.World.gameView.commandWindow.overview);
        // Compares references, not pixels, so GetImage must hand out the same picture object to
        // the overview and to this test.
        Assert.Same(Partner.Warlord.GetImage(), overview.partner.image?.Picture);
    }

    [Fact]
    public void On_a_phone_a_scenarios_own_icon_leaves_room_for_the_price_in_its_tile()
    {
        using var game = TestGame.Boot(touch: true);
        Display.SetMode(844, 390, fullScreen: false);
        game.Launch(new LaunchData(Launcher.FloodPlains)).Driver.PlaceHeadquarters();
        var world = game.World;
        world.gameView.commandWindow.Open();
        new MenuPlayer(game.Host, byFinger: true).Settle().Click("Civilian");
        var tech = world.techs.lookup["services_discussions"];
        var tile = Assert.IsType<HexTile>(world.techs.GetHexTileByTech(tech.ident));

        tech.tech_icon = "own.png";
        tile.Reload(canAfford: true);
        // Switches the icon on after the reload, so the tile is measured with the icon taking up
        // its space.
        tile.techIcon.Active = true;

        var price = tile.rectTransform.GetAllInChildren<Label>().Single(label => label.Text == "$3").ScreenRect;
        // The price must start inside the tile and end below the icon. If the icon's lower edge is
        // at 40 and the price is 12 high, the price may start at 28 at the highest.
        Assert.InRange(price.Y, tile.rectTransform.ScreenRect.Y, tile.techIcon.ScreenRect.Y - price.Height);
    }

    /// <summary>
    /// The rows are a win by finger, a win by mouse and a loss by finger. All of them use the touch
    /// front end; only the pointer and the ending differ.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_new_player_can_play_a_whole_game_with_one_finger_or_the_mouse(bool byFinger, bool wins)
    {
        using var game = TestGame.Boot(touch: true);
        var player = new MenuPlayer(game.Host, byFinger).OpenMenu();
        var map = new MapPlayer(game.Driver, byFinger);
        player.Click("Play", "No", "Main Game", Launcher.FloodPlains.region_name, Partner.CivilServant.title);
        var world = player.Click("Normal", "Start Game").AwaitGame();
        var hud = world.gameView;
        var home = world.RecommendedSite;

        // Closes popups until none is left, because one may follow another. It settles first, so
        // that a popup which is just about to open is not missed.
        void ReadAndDismiss()
        {
            player.Settle().Settle();
            while (hud.eventPopup.IsOpen())
                player.Click("OK").Settle();
        }

        ReadAndDismiss();
        map.Click(map.OnScreen(home));
        player.Settle();
        // Tapping the zone only brings up a bubble; the headquarters is placed by tapping that
        // bubble. The assertion below confirms that it stands in the recommended zone.
        map.Click(MapPlayer.OnScreen(world.tokens.GetToken<Bubble>()!));
        ReadAndDismiss();
        Assert.Same(home, world.nexus?.zone);

        map.AwaitClearView();
        player.Click("Operation", "Civilian");
        // Takes the first tile that has a tech and can be paid for now, so the test depends on no
        // particular tech or price. Tiles without a tech are skipped by the pattern.
        var tile = world.techs.hexes.First(hex => hex.tech is { } tech && world.techs.CanBuy(tech));
        player.Click(tile.rectTransform);
        // A tech is bought with one of two buttons, depending on its kind, so the one that is live
        // is clicked.
        player.Click(world.techs.buyOngoing.IsLive ? world.techs.buyOngoing : world.techs.buyInstant).Click("Close");
        Assert.True(tile.tech?.is_applied);

        world.deployment.SpawnTrainee(1, Partisan.International, 1);
        game.PlayTurns(3);
        // Dragging the trainee's chip from the panel onto a zone deploys it. Assert.Single then
        // requires exactly one soldier on the map and returns it for the next drag.
        Drag(map, MapPlayer.CentreOf(world.deployment.trainees[0].chip.Node), map.OnScreen(home));
        var soldier = Assert.Single(world.tokens.GetTokens<Soldier>());
        game.PlayTurns(2);
        Drag(map, MapPlayer.OnScreen(soldier), map.OnScreen(home.neighbours[0].zone));
        Assert.Same(home.neighbours[0].zone, soldier.zone);

        world.abilities.Unlock(TechVariables.AbilityType.Airstrike, SubAbilityType.passive);
        world.abilities.Unlock(TechVariables.AbilityType.Airstrike, SubAbilityType.active);
        // The ability is unlocked directly instead of being bought, but the drag still waits until
        // its button looks enabled. The jet then has five seconds to appear.
        game.PlayUntil(() => world.abilities.buttons[0].isVisuallyEnabled);
        Drag(map, MapPlayer.CentreOf(world.abilities.buttons[0].Node), map.OnScreen(home.neighbours[1].zone));
        game.PlayUntil(() => world.vehicles.vehicles.OfType<FighterJet>().Any(), seconds: 5);

        game.PlayUntil(() => world.gameDecisions.engaged.Count > 0);
        // Keeps the decision itself, because the list of engaged decisions is expected to lose it
        // once it has been answered.
        var decision = world.gameDecisions.engaged[0];
        map.AwaitClearView();
        map.Click(MapPlayer.OnScreen(world.tokens.GetToken<DecisionToken>()!));
        // Picks the first card that carries an option which is not locked; a card whose option is
        // null does not match the pattern.
        player.Settle().Click(hud.decisionWindow.buttons.First(card => card.option is { isLocked: false }).button);
        game.PlayFrames(240);
        while (hud.decisionWindow.IsOpen())
            player.Click("Continue");
        Assert.DoesNotContain(decision, world.gameDecisions.engaged);

        map.AwaitClearView();
        // Pauses the clock while the windows are tried one by one. The home zone is selected as
        // well, since the centre console is expected to open the overview of a zone.
        map.ChooseSpeed(hud.clock.pauseIcon);
        map.Select(home);
        player.Settle();
        // The whole array is built before the first click, so all four openers must be found while
        // no window is open yet. Each window has to close completely before the next opener is
        // clicked.
        foreach (
            var (opener, window) in (ValueTuple<Widget, Window>[])
                [
                    (hud.bottomBar.centerConsole, hud.zoneOverview),
                    (MenuPlayer.Need("Region"), hud.region),
                    (MenuPlayer.Need("News"), hud.newsPage),
                    (MenuPlayer.Need("Pause menu and settings"), hud.settings),
                ]
        )
        {
            player.Click(opener);
            Assert.True(window.IsOpen(), window.GetType().Name);
            player.Click(window == hud.settings ? "Resume" : "Close");
            Assert.False(hud.HasOpenWindows());
        }
        map.ChooseSpeed(hud.clock.playIcon);

        // Ends the game at once by giving it a score card with the wanted result, instead of
        // playing on to a real victory or defeat.
        world.playerScoreCard = new ScoreCard(wins, world.simulation, world);
        game.PlayUntil(() => world.IsGameOver);
        player.Settle().Settle().Click("Continue", "Continue", "Main Menu").Settle();

        // The menu's popup depends on the result: after a win it announces something unlocked,
        // after a loss it asks a beginner's question.
        if (wins)
            Assert.EndsWith("unlocked", Scenes.Find<MenuPopup>()?.title.Text);
        else
            Assert.Equal("First time playing?", Scenes.Find<MenuPopup>()?.title.Text);
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void The_zones_of_every_level_can_be_selected_and_200_turns_run_without_an_error(string level, bool mirrored)
    {
        using var game = TestGame.Start(
            Launcher.Everything.Single(launcher => launcher.ident == level),
            touch: true,
            configure: launch =>
            {
                launch.difficulty = Difficulty.Casual;
                if (mirrored)
                    launch.challenge = new Challenge(seed: 7, difficulty: 1, isCompleted: false) { flipMap = true };
            }
        );
        var governor = new SensiblePlayer(game.Driver, null);

        // Looks up each zone by its own position with the strict search. On the mirrored map this
        // fails if positions and clickable areas are not flipped together.
        Assert.All(game.World.zones, zone => Assert.Same(zone, game.World.GetZoneAt(zone.position, relaxed: false)));
        // Stops early when a score card appears. A game that ends on turn 120 leaves the loop
        // there, and the assertion below then reports 120 instead of 200.
        while (game.Turn < 200 && game.World.playerScoreCard == null)
        {
            governor.TakeTurn();
            game.PlayTurns(1);
        }
        Assert.Equal(200, game.Turn);
    }

    [Fact]
    public void A_newcomer_gets_through_both_tutorials_by_finger()
    {
        using var game = TestGame.Boot(touch: true);
        var player = new MenuPlayer(game.Host, byFinger: true).OpenMenu();
        var pupil = new TutorialPlayer(game.Host, byFinger: true);

        player.Click("How to Play", "Tutorials", "Civilian").AwaitGame();
        // The same pupil takes both tutorials, so its list of complaints covers both when it is
        // checked at the end.
        pupil.TakeLessons();
        player.Click("Next").AwaitGame();
        pupil.TakeLessons();
        player.Click("Exit");

        Assert.Empty(pupil.Complaints);
        Assert.Equal(2, App.sharedSettings.progress.completedTutorialModes.NumItems);
    }

    [Fact]
    public void A_tutorial_paused_over_a_window_leaves_that_windows_close_button_free()
    {
        using var game = TestGame.Boot(touch: true);
        var player = new MenuPlayer(game.Host, byFinger: true);
        var pupil = new TutorialPlayer(game.Host, byFinger: true);
        var hud = game.Launch(new LaunchData(Launcher.Khost) { tutorialMode = Tutorial.Mode.Civilian }).World.gameView;
        // Follows one bubble after another until the lesson asks for the X button. That last
        // bubble is not followed, so the window it points to is still open when the game is
        // paused.
        while (game.Host.StepUntil(() => TutorialPlayer.Bubble != null) && !MenuPlayer.Sees("Tap the X button"))
            pupil.Follow(TutorialPlayer.Bubble!);

        player.Settle().Press(Key.Escape).Click("Resume");

        // Judges the close button indirectly: after the pause, the tutorial's settings cog must
        // not have come back.
        Assert.False(hud.tutorialSettingsCog.Active);
    }

    [Fact]
    public void A_soldier_who_is_not_deployed_causes_a_hint_and_a_request()
    {
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: launch => launch.difficulty = Difficulty.Casual,
            touch: true
        );
        game.World.deployment.SpawnTrainee(1, Partisan.International, 1);
        var popup = game.World.gameView.eventPopup;

        HashSet<string> seen = [];

        game.Driver.PlayTurns(
            40,
            () =>
            {
                // Notes the title before the interruption is handled, as handling it may close the
                // popup. A title seen repeatedly is kept once in the set.
                seen.Add(popup.title.Text);
                game.Driver.HandleInterruptions();
            }
        );

        Assert.Contains("Soldier ready to deploy", seen);
        Assert.Contains("Soldier deployment required", seen);
    }

    [Fact]
    public void Loading_a_game_does_not_change_the_reminders_about_waiting_soldiers()
    {
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: launch => launch.difficulty = Difficulty.Casual,
            touch: true
        );
        game.World.deployment.SpawnTrainee(1, Partisan.International, 1);
        foreach (int turn in (int[])[7, 22, 28])
        {
            // PlayTurns takes a number of turns, not a target. From turn 7 to turn 22 this gives
            // 15, and from 22 to 28 it gives 6.
            game.PlayTurns(turn - game.Turn);
            // Records the contents before the reload, which replaces game.World. The comparison
            // below reads the property again and so sees the loaded world.
            using var saved = new SaveContents(game.World);
            game.QuickSave();
            game.Reload();
            Assert.Empty(SaveComparer.Differences(saved, new(game.World)));
        }
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_saved_game_goes_on_in_either_front_end_and_a_window_of_another_shape(bool fromTouch, bool toTouch)
    {
        using var game = TestGame.Boot(touch: fromTouch);
        Display.SetMode(1024, 768, fullScreen: false);
        game.Launch(new LaunchData(Launcher.FloodPlains)).Driver.PlaceHeadquarters();
        game.World.deployment.SpawnTrainee(1, Partisan.International, 1);
        // The soldier is put into a known zone, which is looked up by the same index after
        // loading.
        game.PlayTurns(3).World.deployment.TryDeploy(game.World.deployment.trainees[0], game.World.zones[3]);
        var map = new MapPlayer(game.PlayTurns(9).Driver);
        map.AwaitClearView();
        int turn = game.Turn;
        if (fromTouch)
            new MenuPlayer(game.Host, byFinger: true).Click("Pause menu and settings", "Quit", "Save and Quit");
        else
            Assert.True(game.QuickSave());

        // The front end is switched inside the restart, so the game comes up again in the other
        // one.
        game.Restart(() => FrontEnd.IsTouch = toTouch);
        // Marks the tutorial question as asked already, so that Play leads on to Load Game without
        // a popup in between.
        App.sharedSettings.askedToPlayTutorial = true;
        Display.SetMode(844, 390, fullScreen: false);
        if (toTouch)
            new MenuPlayer(game.Host, byFinger: true).OpenMenu().Click("Play", "Load Game").AwaitGame();
        else
            game.Launch(new LaunchData(SavedGames.Open(Constants.QuickSaveFilename), null, null));

        // One turn may pass while the menus are being clicked, so the next turn is accepted too.
        Assert.InRange(game.Turn, turn, turn + 1);
        Assert.Same(game.World.zones[3], game.World.tokens.GetToken<Soldier>()?.zone);
        // Saved at 1024 by 768 and loaded at 844 by 390, each token must still lie within the zone
        // it belongs to. The soldier checked above ensures that the list is not empty.
        Assert.All(
            game.World.tokens.GetTokens<Token>(),
            token => Assert.Same(token.zone, game.World.GetZoneAt(token.position, relaxed: false))
        );
        game.PlayTurns(3);
    }

    [Fact]
    public void Leaving_a_tutorial_does_not_promise_to_save_it()
    {
        using var game = TestGame.Boot(touch: true);
        game.Launch(new LaunchData(Launcher.Khost) { tutorialMode = Tutorial.Mode.Civilian });
        game.World.gameView.settings.Open();
        new MenuPlayer(game.Host, byFinger: true).Settle().Click("Quit");

        Assert.True(MenuPlayer.Sees("Tutorial games cannot be saved."));
        Assert.False(MenuPlayer.Sees("is saved first"));
    }

    [Fact]
    public void The_game_promises_to_save_only_after_a_game_has_begun()
    {
        // No headquarters is placed here, which is why the game does not count as begun and offers
        // nothing to save.
        using var game = TestGame.Boot(touch: true).Launch(new LaunchData(Launcher.FloodPlains));
        new MapPlayer(game.Driver).AwaitClearView();
        var player = new MenuPlayer(game.Host, byFinger: true).Click("Pause menu and settings", "Quit");

        Assert.Null(MenuPlayer.Find("Save and Quit"));
        player.Click("Quit");

        Assert.True(Scenes.IsLoaded(FrontEnd.MenuScene));
        Assert.False(App.HasSavedGame(Constants.QuickSaveFilename));
    }

    [Theory]
    [InlineData(true, "Cancel")]
    [InlineData(true, "Exit")]
    [InlineData(false, "Cancel")]
    public void After_a_failed_save_the_menu_reopens_the_campaign_only_if_the_player_leaves(bool touch, string answer)
    {
        using var game = TestGame.Boot(touch: touch);
        var player = new MenuPlayer(game.Host, byFinger: touch);
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        new MapPlayer(game.PlayTurns(2).Driver).AwaitClearView();
        // The disk breaks only after the campaign has been generated, launched and played, so it
        // is the save that meets the failure.
        game.BreakDisk();
        if (!touch)
            game.ExpectError("Couldn't list the saved games");

        // The touch menu asks for Quit first and then offers the save. The other front end has
        // Save and Quit in the menu itself and again in the question that follows.
        player.Click("Pause menu and settings", touch ? "Quit" : "Save and Quit", "Save and Quit");
        Assert.True(MenuPlayer.Sees("Save failed"));
        MenuPlayer.Need(answer).Click();

        // The entry that reopens the campaign must exist after Exit and must be absent after
        // Cancel, when the player stays in the game.
        Assert.Equal(
            answer == "Exit",
            ExitData.setup.Exists(exit => exit.command == ExitData.Command.ShowCampaignLoad)
        );
    }

    [Fact]
    public void Clouds_are_drawn_over_the_land_and_a_ripple_over_the_token_that_caused_it()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: true);
        var depot = game.Place<TankDepot>(game.Home, TankDepot.Template);
        // A smaller Z is closer to the viewer. With the depot at -2, a ripple at -2.5 lies over
        // it, while a cloud may lie anywhere from -2 to -0.1, above the land but not in front of
        // the depot.
        float depth = depot.Node.WorldPosition.Z;
        // Fills the depot at once, so that the collection and its ripple follow without waiting
        // for the points to build up.
        depot.points_elapsed = depot.points_required;
        game.PlayUntil(() => Scenes.FindNamed("TankCollectRipple") != null);

        Assert.True(Scenes.FindNamed("TankCollectRipple")?.WorldPosition.Z < depth);
        Assert.InRange(Assert.IsType<Clouds2d>(game.World.clouds).clouds[0].sprite.WorldPosition.Z, depth, -0.1f);
    }

    /// <summary>
    /// Performs one whole gesture, once nothing covers the map. Both ends are screen points, so
    /// callers convert tokens, zones and chips first.
    /// </summary>
    static void Drag(MapPlayer map, Vector2 from, Vector2 to)
    {
        map.AwaitClearView();
        map.StartDrag(from, to);
        map.Drop();
    }
}
