/*
 * Plays a first game from the menu onwards: headquarters, speed, initiatives, aid builders, the
 * information windows, and finally saving and loading. The order matters, since each step builds
 * on the state left by the one before, and the load at the end is judged by the initiatives funded
 * earlier. Windows are closed through CloseWindow, which checks that the map can be used again.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>
    /// Looked up anew at each use, so it follows whichever game is loaded. It throws if no zone
    /// bears the ident of the map's nexus.
    /// </summary>
    ZoneController Home => World.zones.First(zone => zone.ident == World.launchdata.meta.nexus);

    /// <summary>A new player's first minutes.</summary>
    void Opening()
    {
        StartFromTheMenu();
        player.Settle().Settle();
        // Closes as many welcome pop-ups as there are, so their number may change without breaking
        // the tour.
        while (Hud.eventPopup.IsOpen())
        {
            TakePicture("welcome");
            player.Click("OK").Settle();
        }
        PlaceHeadquarters();
        ChangeSpeed();
        FundFirstInitiatives();
        SendAidBuilders();

        map.AwaitClearView();
        // Pauses the game, so that no turn passes while the windows are looked at.
        player.Press(Key.Space);
        map.Select(World.zones.First(zone => !zone.simulation.full_intel));
        player.Settle();
        TakePicture("zone without intel");
        player.Press(Key.R);
        TakePicture("overview without intel");
        CloseWindow();
        player.Press(Key.E);
        TakePicture("region");
        ShowEach("region", "Statistics", "Security", "Reputation");
        CloseWindow();
        PauseMenu();
    }

    /// <summary>
    /// Accepts what each page offers: the four Next clicks pass map, governor, advisers and
    /// difficulty, and the name page then has Start Game.
    /// </summary>
    void StartFromTheMenu() =>
        player.Click("Single Player", "Main Game", "Next", "Next", "Next", "Next", "Start Game").AwaitGame();

    void PlaceHeadquarters()
    {
        map.AwaitClearView();
        TakePicture("choosing a site");
        map.Click(map.OnScreen(Home));
        player.Settle();
        TakePicture("site proposed");
        // The click on the map only proposes the site. The bubble that appears has to be clicked
        // to confirm it.
        map.Click(MapPlayer.OnScreen(FindShown<Bubble>()));
        game.Await("the headquarters", () => World.simulator.nexusSpawned, 5);
        player.Settle().Settle();
        TakePicture("headquarters");
    }

    void ChangeSpeed()
    {
        map.AwaitClearView();
        player.Press(Key.Space);
        // 240 steps with the same turn number prove that the pause holds. Later the game is set to
        // the first speed, so the next steps do not run at the fastest.
        int turn = game.Turn;
        host.Step(240);
        Expect(game.Turn == turn);
        player.Hover(Hud.bottomBar.hqButton);
        TakePicture("paused with tooltip");
        player.Press(Key.Alpha3);
        game.PlayTurns(3);
        map.AwaitClearView();
        player.Press(Key.Alpha1);
    }

    void FundFirstInitiatives()
    {
        map.AwaitClearView();
        player.Click("Operation");
        DrawOneMoreFrame();
        ShowEach("initiatives", "Overview", "Military", "Government", "Civilian");
        // Takes the first initiative that can be paid for now, whichever it is, so the price list
        // may change. First throws if there is none.
        var tile = World.techs.hexes.First(hex => hex.tech is { } tech && World.techs.CanBuy(tech));
        player.Click(tile.rectTransform);
        TakePicture("initiative selected");
        // An initiative is bought by one of two buttons, and only the live one can be clicked.
        player.Click(World.techs.buyOngoing.IsLive ? World.techs.buyOngoing : World.techs.buyInstant);
        Expect(tile.tech is { is_applied: true });
        TakePicture("initiative funded");
        CloseWindow();
    }

    void SendAidBuilders()
    {
        // Adds money so that the purchases below do not depend on what the first initiative cost.
        World.simulation.dollar_currency += 20;
        map.AwaitClearView();
        player.Click("Operation", "Civilian");
        // Goes in this order, the discussions before the aid builders. One that
        // FundFirstInitiatives happened to buy is skipped, as it cannot be bought again.
        foreach (string ident in (string[])["infrastructure_discussions", "aid_builders"])
        {
            if (World.techs.IsApplied(ident))
                continue;
            player.Click(World.techs.hexes.First(hex => hex.tech?.ident == ident).rectTransform);
            TakePicture(ident.Replace('_', ' '));
            player.Click(World.techs.buyOngoing.IsLive ? World.techs.buyOngoing : World.techs.buyInstant);
        }
        CloseWindow();
        player.Settle();

        map.AwaitClearView();
        var site = Home.ConnectedZones.First(zone => zone.simulation.full_intel);
        // Assumes that the first ability button is the aid builders'. The check after the drop
        // would fail if it were another.
        map.StartDrag(MapPlayer.CentreOf(World.abilities.buttons[0].Node), map.OnScreen(site));
        player.Settle();
        TakePicture("sending aid builders");
        map.Drop();
        player.Settle();
        Expect(site.tokens.HasToken<DevAidBuilder>());
        TakePicture("aid builders at work");
    }

    void PauseMenu()
    {
        // Going back closes an open window before it brings up the pause menu, so it may take more
        // than one try. Three is the limit, to avoid an endless loop.
        for (int tries = 0; tries < 3 && !Hud.settings.IsOpen(); tries++)
            Back();
        TakePicture("pause");
        foreach (var page in (string[])["Settings", "Manual"])
        {
            Show(page, $"pause {page}");
            player.Click("Back");
        }
        ShowAndGoBack("Restart");
        ShowAndGoBack("Quit");
        Show("Save Game", "saves empty");
        player.Click(FindShown<LoadSavePanel3d>().action);
        TakePicture("saved");
        player.Click("Back", "Quit");
        // Quitting may ask for confirmation, so Quit is clicked again only if a pop-up is there.
        if (Scenes.Find<MenuPopup>() != null)
            player.Click("Quit");
        Show("Load Game");
        player.Click(Menu.load.loadSavePanel.action).AwaitGame();
        // The initiatives were funded before saving, so finding some applied shows that the saved
        // game was loaded and not a fresh one.
        Expect(World.techs.NumApplied() > 0);
    }

    void CloseWindow()
    {
        Back();
        Expect(Hud.hideUI.Available() && World.gameCamera.enableMapPan);
    }
}
