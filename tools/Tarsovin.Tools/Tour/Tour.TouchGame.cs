/*
 * Plays the longer touch chapters: a first game from the menu, a war to its victory, special
 * modes, the maps, and the tutorials. Most of the playing is left to Begin and GovernUntil, which
 * bring a game to a wanted state, after which it is paused and pictured. TouchWindows, OpenConsole
 * and PauseByFinger are the shared steps, and they do with taps what the desktop chapters do with
 * keys. OpenConsole closes its window again, so the map is free for the next step.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>A new player's first minutes, by finger.</summary>
    void TouchOpening()
    {
        player.Click("Play", "No", "Main Game", Launcher.FloodPlains.region_name, Partner.CivilServant.title);
        player.Click("Normal", "Start Game").AwaitGame();
        player.Settle().Settle();
        // Handles however many welcome popups come one after another, including none.
        while (Hud.eventPopup.IsOpen())
        {
            TakePicture("welcome");
            player.Click("OK").Settle();
        }
        PlaceHeadquarters();
        FundFirstInitiatives();
        SendAidBuilders();

        PauseByFinger();
        // The zone is chosen for its missing intel, and stays selected for the overview that
        // OpenConsole opens next.
        map.Select(World.zones.First(zone => !zone.simulation.full_intel));
        player.Settle();
        TakePicture("zone without intel");
        OpenConsole("overview without intel");
        Show("Region");
        ShowEach("region", "Statistics", "Security", "Reputation");
        CloseWindow();

        Show("Pause menu and settings", "pause");
        Show("Settings", "pause settings");
        player.Click("Back");
        ShowAndGoBack("Restart");
        Show("Quit");
        // Saves, leaves and loads in one chain. The check after it shows that the initiatives
        // funded earlier came through the save.
        player.Click("Save and Quit", "Play", "Load Game").AwaitGame();
        Expect(World.techs.NumApplied() > 0);
    }

    /// <summary>A game played well, looked at in its middle, after a load, and at its staged victory.</summary>
    void TouchWar()
    {
        Begin(Launcher.FloodPlains);
        GovernUntil("a decision", () => World.gameDecisions.engaged.Count > 0);
        Decide();
        GovernUntil("an event", () => Hud.eventPopup.IsOpen());
        TakePicture("event");
        player.Settle().Click("OK");

        // A fight alone is not enough: the interface must also be able to show a dialog and be
        // hidden, so that nothing else holds the screen when the battle is pictured.
        GovernUntil("a fight", () => Battlefield != null && Hud.CanShowDialog() && Hud.hideUI.Available());
        // Battlefield searches the zones anew, so it can be null if the fight has just ended. Home
        // then stands in.
        var battlefield = Battlefield ?? Home;
        PauseByFinger();
        map.Select(battlefield);
        player.Settle();
        TakePicture("battle");
        OpenConsole("overview of a battle");
        map.ChooseSpeed(Hud.clock.playIcon);

        GovernUntil("the middle of the war", () => game.Turn >= MiddleOfTheWar || World.simulation.stability > 60);
        // The save must succeed before the reload, which is there to show the middle of the war as
        // a loaded game. One turn is played before the pause.
        Expect(game.QuickSave());
        game.Reload();
        game.PlayTurns(1);
        PauseByFinger();
        TakePicture("middle");
        map.Select(Home);
        player.Settle();
        OpenConsole("zone overview");
        TouchWindows();
        // The game was paused for the windows, so the play icon is needed before GovernUntil can
        // wait for later turns.
        map.ChooseSpeed(Hud.clock.playIcon);

        GovernUntil("its later years", () => game.Turn >= LateInTheWar || World.simulation.stability > 90);
        map.AwaitClearView();
        TakePicture("late");
        End(won: true);
        ShowUnlocks();
    }

    /// <summary>The kinds of game that add something to the screen.</summary>
    void TouchModes()
    {
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        // The gauntlets must be generated before the first one can be turned into launch data.
        Expect(campaign.GenerateGauntlets(Campaign.PresetSheet));
        var launch = campaign.CreateLaunchData(campaign.gauntlets[0]);
        launch.cheats.Add(Cheat.Airstrike.ordinal);
        game.Start(launch);
        game.PlaceHeadquarters();
        World.tokenAttachments.AddPerkAttachment(TechVariables.AttachmentType.Tank, whileInGame: true);
        World.deployment.SpawnTrainee(6, Partisan.National, 1);
        game.PlayTurns(4);
        map.AwaitClearView();
        TakePicture("campaign");

        Begin(Launcher.Khost, launch => launch.challenge = new Challenge(7, 1, false) { flipMap = true });
        // A score card means that the game is over, so the wait also ends there and does not hold
        // out for turn 260.
        GovernUntil("the middle of the war", () => game.Turn >= MiddleOfTheWar || World.playerScoreCard != null);
        map.AwaitClearView();
        TakePicture("mirrored");

        BreachTheDam();
    }

    /// <summary>The middle of a war on each map.</summary>
    void TouchLevels()
    {
        foreach (var level in Launcher.Everything)
        {
            Begin(level);
            GovernUntil("the middle of the war", () => game.Turn >= MiddleOfTheWar || World.playerScoreCard != null);
            // After an early end the score card covers the map, so no clear view is awaited and
            // the picture shows the card instead.
            if (World.playerScoreCard == null)
                map.AwaitClearView();
            TakePicture(level.ident);
        }
    }

    void TouchTutorials()
    {
        player.Click("How to Play", "Tutorials", "Civilian");
        TakeTutorial();
        // Next on the closing page of the first tutorial leads straight into the second.
        player.Click("Next");
        TakeTutorial();
    }

    void TouchWindows()
    {
        player.Click("Operation");
        DrawOneMoreFrame();
        ShowEach("initiatives", "Overview", "Civilian", "Government", "Military");
        CloseWindow();

        player.Click("Region");
        TakePicture("map stability");
        // The first tab is skipped because the window opens on it and "map stability" already
        // shows it.
        foreach (var mode in Hud.worldOverview.GetAllInChildren<Tab>().Skip(1))
        {
            player.Click(mode);
            TakePicture($"map {English.Of(mode.Label)}");
        }
        // The cast holds for the touch front end, and throws where the region window is of another
        // type.
        player.Click(((RegionWindow2d)Hud.region).securityTab);
        TakePicture("region security");
        ShowEach("region", "Reputation", "Statistics");
        player.Click("Stability");
        TakePicture("graph");
        CloseWindow();
        Show("News");
        CloseWindow();
    }

    /// <summary>
    /// Finger counterpart of Pause, which taps the space bar. The view is awaited before the icon
    /// is tapped and again afterwards, so callers can select a zone at once.
    /// </summary>
    void PauseByFinger()
    {
        map.AwaitClearView();
        map.ChooseSpeed(Hud.clock.pauseIcon);
        map.AwaitClearView();
    }

    /// <summary>
    /// Shows the overview of the zone selected at the time, so callers select one first.
    /// </summary>
    void OpenConsole(string name)
    {
        player.Click(Hud.bottomBar.centerConsole);
        TakePicture(name);
        CloseWindow();
    }
}
