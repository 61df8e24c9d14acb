namespace Tarsovin.Tools;

partial class Tour
{
    ZoneController Home => World.zones.First(zone => zone.ident == World.launchdata.meta.nexus);

    /// <summary>A new player's first minutes.</summary>
    void Opening()
    {
        StartFromTheMenu();
        player.Settle().Settle();
        while (Hud.eventPopup.IsOpen())
        {
            Shoot("welcome");
            player.Click("OK").Settle();
        }
        PlaceHeadquarters();
        ChangeSpeed();
        FundFirstInitiatives();
        SendAidBuilders();

        map.AwaitClearView();
        player.Press(Key.Space);
        map.Select(World.zones.First(zone => !zone.simulation.full_intel));
        player.Settle();
        Shoot("zone without intel");
        player.Press(Key.R);
        Shoot("overview without intel");
        CloseWindow();
        player.Press(Key.E);
        Shoot("region");
        ShowEach("region", "Statistics", "Security", "Reputation");
        CloseWindow();
        PauseMenu();
    }

    void StartFromTheMenu() =>
        player.Click("Single Player", "Main Game", "Next", "Next", "Next", "Next", "Start Game").AwaitGame();

    void PlaceHeadquarters()
    {
        map.AwaitClearView();
        Shoot("choosing a site");
        map.Click(map.OnScreen(Home));
        player.Settle();
        Shoot("site proposed");
        map.Click(MapPlayer.OnScreen(The<Bubble>()));
        game.Await("the headquarters", () => World.simulator.nexusSpawned, 5);
        player.Settle().Settle();
        Shoot("headquarters");
    }

    void ChangeSpeed()
    {
        map.AwaitClearView();
        player.Press(Key.Space);
        int turn = game.Turn;
        host.Step(240);
        Expect(game.Turn == turn);
        player.Hover(Hud.bottomBar.hqButton);
        Shoot("paused with tooltip");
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
        var tile = World.techs.hexes.First(hex => hex.tech is { } tech && World.techs.CanBuy(tech));
        player.Click(tile.rectTransform);
        Shoot("initiative selected");
        player.Click(World.techs.buyOngoing.IsLive ? World.techs.buyOngoing : World.techs.buyInstant);
        Expect(tile.tech is { is_applied: true });
        Shoot("initiative funded");
        CloseWindow();
    }

    void SendAidBuilders()
    {
        World.simulation.dollar_currency += 20;
        map.AwaitClearView();
        player.Click("Operation", "Civilian");
        foreach (string ident in (string[])["infrastructure_discussions", "aid_builders"])
        {
            if (World.techs.IsApplied(ident))
                continue;
            player.Click(World.techs.hexes.First(hex => hex.tech?.ident == ident).rectTransform);
            Shoot(ident.Replace('_', ' '));
            player.Click(World.techs.buyOngoing.IsLive ? World.techs.buyOngoing : World.techs.buyInstant);
        }
        CloseWindow();
        player.Settle();

        map.AwaitClearView();
        var site = Home.ConnectedZones.First(zone => zone.simulation.full_intel);
        map.Carry(MapPlayer.CentreOf(World.abilities.buttons[0].Node), map.OnScreen(site));
        player.Settle();
        Shoot("sending aid builders");
        map.Drop();
        player.Settle();
        Expect(site.tokens.HasToken<DevAidBuilder>());
        Shoot("aid builders at work");
    }

    void PauseMenu()
    {
        for (int tries = 0; tries < 3 && !Hud.settings.IsOpen(); tries++)
            Back();
        Shoot("pause");
        foreach (var page in (string[])["Settings", "Manual"])
        {
            Show(page, $"pause {page}");
            player.Click("Back");
        }
        Peek("Restart");
        Peek("Quit");
        Show("Save Game", "saves empty");
        player.Click(The<LoadSavePanel3d>().action);
        Shoot("saved");
        player.Click("Back", "Quit");
        if (Scenes.Find<MenuPopup>() != null)
            player.Click("Quit");
        Show("Load Game");
        player.Click(Menu.load.loadSavePanel.action).AwaitGame();
        Expect(World.techs.NumApplied() > 0);
    }

    void CloseWindow()
    {
        Back();
        Expect(Hud.hideUI.Available() && Hud.cameraLocks.Available());
    }
}
