/*
 * Goes through signing in, the statistics boards and the news against a hub that runs only for
 * this method. Scores and news are staged before any page opens, so the pages have something to
 * load. The hub is killed near the end to picture the failed state, and signing out comes last.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    void SigningInAndLeaderboards()
    {
        using var hub = new LocalHub();
        host.WaitsForNetwork = true;
        StageScores(hub);
        hub.AddNews();

        Show("Statistics", "own scores");
        Show("Sign in", "sign in");
        // The first address is meant to fail. The pop-up has to stay open after it, because the
        // second call looks it up again.
        SubmitAddress("127.0.0.1:1");
        TakePicture("wrong address");
        SubmitAddress(hub.Address);
        TakePicture("full");
        player.Press(Key.RightArrow).Press(Key.RightArrow);
        TakePicture("last page");
        ShowEach("board", "Speed Run", "Challenge");
        Show("Multiplayer", "empty");
        Menu.highScore.ShowMultiplayerTab(coop: true);
        player.Settle();
        TakePicture("co-op");
        Back();
        host.Step(120);
        TakePicture("news");
        ShowAndGoBack("Settings");

        hub.Kill();
        Show("Statistics", "failed");
        SteamManager.SignOut();
    }

    void StageScores(LocalHub hub)
    {
        hub.AddScores(Menu.challengeManager.WeekSeed);
        SteamManager.Profile.Name = "Mira";
        App.UploadScore(new("", "", 29_104), Launcher.FloodPlains.HighScoreIdent);
        // Gives the first three governors different results: 412, 375 and 338 for indexes 0, 1 and
        // 2.
        foreach (var (index, governor) in Partner.All.Take(3).Index())
            governor.SetBestSpeedrunForLevel(Launcher.FloodPlains, 412 - 37 * index);
    }

    void SubmitAddress(string address)
    {
        player.Fill(FindShown<SignInPopup>().address, address).Press(Key.Return).Settle();
        RestPointer();
    }
}
