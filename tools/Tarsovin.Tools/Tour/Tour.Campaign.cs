/*
 * Plays through the campaign and the weekly challenges by way of the menus and takes pictures of
 * the screens on the way. WholeCampaign wins one campaign and loses a second; both finish in
 * ShowEnding, which checks that no saved campaign is left. A step relies on the screen that the
 * one before it left open, and FrontEnd.IsTouch chooses the steps where the two front ends differ.
 */
namespace Tarsovin.Tools;

// These chapters serve both front ends.
partial class Tour
{
    void WholeCampaign()
    {
        // The callback reads this variable at each screen, so setting it later switches the
        // pictures on or off midway.
        bool isPictured = true;
        var campaigns = new CampaignPlayer(
            game,
            screen =>
            {
                if (isPictured)
                    TakePictureAtRest(screen);
            }
        );
        CampaignPlayer.UnlockModes();
        campaigns.Create().StartStage().Finish(won: true);
        if (MenuPlayer.Find("Tactics") != null)
            ShowAndGoBack("Tactics", "tactics after a game");
        campaigns.ReturnToMenu().TakeTactic();

        isPictured = false;
        for (int stage = 2; stage <= 3; stage++)
            campaigns.StartStage().Finish(won: true).ReturnToMenu().TakeTactic(1);
        TakePictureAtRest("three regions won");
        ShowAndGoBack("Tactics");
        campaigns.Enter("Campaign");
        if (!FrontEnd.IsTouch)
        {
            TakePictureAtRest("between stages");
            player.Click("Continue");
        }

        campaigns.StartStage();
        game.PlaceHeadquarters();
        game.PlayTurns(3);
        campaigns.SaveAndQuit();
        TakePictureAtRest("saved game");
        // Looks at Forfeit without going through with it, as the saved game is still needed for
        // the load below.
        ShowAndGoBack("Forfeit");
        // On touch, Load Campaign is the menu entry; on the other front end it is the button that
        // launches the save.
        if (FrontEnd.IsTouch)
            campaigns.Enter("Load Campaign");
        else
            player.OpenMenu().Click("Load Game");
        TakePictureAtRest("load");
        campaigns.Launch(FrontEnd.IsTouch ? "Load" : "Load Campaign").Finish(won: true).ReturnToMenu();
        isPictured = true;
        campaigns.TakeTactic(2).StartStage().Finish(won: true).ReturnToMenu();
        ShowEnding("victory");

        isPictured = false;
        campaigns.Create();
        // The names are copied first, because the loop re-enters the menu that they come from.
        foreach (var layout in CampaignPlayer.Menu.menuCampaignMinimap.minimaps.Select(it => it.Node.Name).ToList())
        {
            CampaignPlayer.Campaign.minimapPreset = layout;
            CampaignPlayer.Campaign.Save();
            campaigns.Enter("Campaign");
            TakePictureAtRest(layout);
        }
        campaigns.StartStage().Finish(won: false).ReturnToMenu();
        ShowEnding("defeat");
    }

    void ShowEnding(string name)
    {
        player.Settle();
        TakePictureAtRest(name);
        if (CampaignPlayer.Menu.campaignEnd is MenuCampaignEnd2d pages)
        {
            Show("Next", $"{name} statistics");
            Show("Next", $"{name} regions");
            ShowAndGoBack(pages.gauntletButtons[0].title.Text, $"{name} modifiers");
            Show("Next", $"{name} score");
        }
        player.Click("End Campaign");
        // The menu must be back at its top and the saved game gone.
        Expect(!CampaignPlayer.Menu.CanGoBack() && !Campaign.HasSavedGame(Constants.CampaignFilename));
    }

    void WeeklyChallenges()
    {
        var campaigns = new CampaignPlayer(game);
        CampaignPlayer.UnlockModes();
        campaigns.Enter("Weekly Challenge");
        TakePictureAtRest("challenges");
        ShowAndGoBack("Brutal Challenge");
        Show("Standard Challenge");
        if (FrontEnd.IsTouch)
            ShowAndGoBack("Details");
        campaigns.Launch("Start Game").Finish(won: true);
        host.Step(240);
        TakePictureAtRest("celebration");
        campaigns.ReturnToMenu();
        if (FrontEnd.IsTouch)
        {
            // The menu offers reminders only where there is a notification service, and this host has none.
            TouchMenu.challengeNotificationsPopup.Open();
            TakePictureAtRest("reminders");
            Back();
        }
        else
            campaigns.Enter("Weekly Challenge");
        TakePictureAtRest("trophy");
    }

    void TakePictureAtRest(string name)
    {
        // The picture then does not depend on where the last click left the pointer.
        RestPointer();
        TakePicture(name);
    }
}
