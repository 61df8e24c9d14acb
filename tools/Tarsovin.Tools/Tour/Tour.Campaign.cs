namespace Tarsovin.Tools;

// These chapters serve both front ends.
partial class Tour
{
    void WholeCampaign()
    {
        bool isPictured = true;
        var general = new CampaignPlayer(
            game,
            screen =>
            {
                if (isPictured)
                    ShootAtRest(screen);
            }
        );
        CampaignPlayer.UnlockModes();
        general.Create().StartStage().Finish(won: true);
        if (MenuPlayer.Find("Tactics") != null)
            Peek("Tactics", "tactics after a game");
        general.ReturnToMenu().TakeTactic();

        isPictured = false;
        for (int stage = 2; stage <= 3; stage++)
            general.StartStage().Finish(won: true).ReturnToMenu().TakeTactic(1);
        ShootAtRest("three regions won");
        Peek("Tactics");
        general.Enter("Campaign");
        if (!FrontEnd.IsTouch)
        {
            ShootAtRest("between stages");
            player.Click("Continue");
        }

        general.StartStage();
        game.PlaceHeadquarters();
        game.PlayTurns(3);
        general.SaveAndQuit();
        ShootAtRest("saved game");
        Peek("Forfeit");
        if (FrontEnd.IsTouch)
            general.Enter("Load Campaign");
        else
            player.OpenMenu().Click("Load Game");
        ShootAtRest("load");
        general.Launch(FrontEnd.IsTouch ? "Load" : "Load Campaign").Finish(won: true).ReturnToMenu();
        isPictured = true;
        general.TakeTactic(2).StartStage().Finish(won: true).ReturnToMenu();
        ShowEnding("victory");

        isPictured = false;
        general.Create();
        foreach (var layout in CampaignPlayer.Menu.menuCampaignMinimap.minimaps.Select(it => it.Node.Name).ToList())
        {
            CampaignPlayer.Campaign.minimapPreset = layout;
            CampaignPlayer.Campaign.Save();
            general.Enter("Campaign");
            ShootAtRest(layout);
        }
        general.StartStage().Finish(won: false).ReturnToMenu();
        ShowEnding("defeat");
    }

    void ShowEnding(string name)
    {
        player.Settle();
        ShootAtRest(name);
        if (CampaignPlayer.Menu.campaignEnd is MenuCampaignEnd2d pages)
        {
            Show("Next", $"{name} statistics");
            Show("Next", $"{name} regions");
            Peek(pages.gauntletButtons[0].title.Text, $"{name} modifiers");
            Show("Next", $"{name} score");
        }
        player.Click("End Campaign");
        Expect(!CampaignPlayer.Menu.CanGoBack() && !Campaign.HasSavedGame(Constants.CampaignFilename));
    }

    void WeeklyChallenges()
    {
        var general = new CampaignPlayer(game);
        CampaignPlayer.UnlockModes();
        general.Enter("Weekly Challenge");
        ShootAtRest("challenges");
        Peek("Brutal Challenge");
        Show("Standard Challenge");
        if (FrontEnd.IsTouch)
            Peek("Details");
        general.Launch("Start Game").Finish(won: true);
        host.Step(240);
        ShootAtRest("celebration");
        general.ReturnToMenu();
        if (FrontEnd.IsTouch)
        {
            // It is offered only where there is a notification service, and this host has none.
            TouchMenu.challengeNotificationsPopup.Open();
            ShootAtRest("reminders");
            Back();
        }
        else
            general.Enter("Weekly Challenge");
        ShootAtRest("trophy");
    }

    void ShootAtRest(string name)
    {
        RestPointer();
        Shoot(name);
    }
}
