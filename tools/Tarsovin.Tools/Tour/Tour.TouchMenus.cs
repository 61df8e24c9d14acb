/*
 * Walks through the menus by finger: the plain pages, the online boards, and the wizard that sets
 * up a new game. TouchMenus and TouchWizard show pages in their empty or locked state first, then
 * stage records or unlocks and visit them again, so the order of steps matters. TouchOnline runs
 * against a LocalHub that it fills, signs in to and finally kills, to show a failed load.
 * ShowAndGoBack leaves the menu where it was, while Show stays on the page it opened, and needs a
 * Back later.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    void TouchMenus()
    {
        Scenes.Load(FrontEnd.SplashScene);
        host.Step();
        TakePicture("splash");
        player.Settle().Settle();
        TakePicture("home");
        player.Click(TouchMenu.home.flags[0].button);
        TakePicture("notice");
        // The first Back closes the notice, the second asks whether to leave. "No" keeps the
        // program running for the rest of the chapter.
        Back();
        Back();
        TakePicture("confirm exit");
        player.Click("No");

        Show("How to Play");
        ShowAndGoBack("Tutorials");
        Show("Manual");
        // Pages count from 0, so a manual of five pages gets four clicks on Next and stops at page
        // 4. The pager is read anew in each pass.
        while (TouchMenu.manual.scrollSnap is var pager && pager.Page < pager.PageCount - 1)
            Show("Next", "manual");
        player.Click("Back", "Back");

        Show("Progress");
        ShowAndGoBack("High Scores", "high scores empty");
        ShowAndGoBack("Achievements", "achievements empty");
        // The records are added after the pictures of the empty lists, because they stay in the
        // shared progress from then on.
        AddSampleRecords();
        ShowAndGoBack("High Scores");
        Show("Achievements");
        ShowAndGoBack("Incomplete", "achievements incomplete");
        Back();

        Show("Settings");
        ShowAndGoBack("Advanced");
        Back();
        ShowAndGoBack("About");
        RevealDebug();
        ShowAndGoBack("Debug");
        // Holds if each page opened above was also left again, so a Back missing from the chain
        // shows up here.
        Expect(!TouchMenu.CanGoBack());
    }

    void TouchOnline()
    {
        using var hub = new LocalHub();
        // The five players score on five different maps, from 21,300 in steps of 1,877 down to
        // 13,792. Launcher.All must therefore hold at least five.
        foreach (var (place, name) in ((string[])["Hopeful", "Winter", "Green", "Dawn", "Quiet"]).Index())
            hub.AddPlayer(name)
                .UploadScores([new(Launcher.All[place].playStoreHighScoreIdent, 21_300 - 1_877 * place, [])]);
        player.Click("Settings", "Advanced");
        ShowAndGoBack("Sign in to a hub", "sign in");
        hub.SignIn("Mira");
        player.OpenMenu();
        // The news is handed to the bar directly, so the picture does not depend on what a server
        // would send.
        TouchMenu.home.newsBar.NewsComplete(
            new() { scrollers = [new() { scrollbar = "New Weekly Challenges deployed to Tarsovin! Play them now!" }] }
        );
        host.Step(180);
        TakePicture("home with news");
        Show("Settings");
        ShowAndGoBack("Restore");
        player.Click("Back", "Progress", "High Scores");
        game.Await("the boards", () => !TouchMenu.highScore.loadingScores);
        Show("Global", "global scores");

        // The hub dies before the reload so that the load must fail. The loading flag drops after
        // a failure as well as a success, which makes the same wait usable for both.
        hub.Kill();
        player.Click("Reload");
        game.Await("the failure", () => !TouchMenu.highScore.loadingScores);
        player.Settle();
        TakePicture("global scores failed");
        SteamManager.SignOut();
    }

    /// <summary>
    /// Gives five scores from 18,400 down to 7,476, in steps of 2,731 and each on another map, and
    /// marks the first six achievements as completed.
    /// </summary>
    static void AddSampleRecords()
    {
        var progress = App.sharedSettings.progress;
        string[] names = ["Hopeful Dawn", "Quiet Well", "Long Harvest", "Open Road", "Winter Lantern"];
        foreach (var (index, name) in names.Index())
            progress.highScores.Add(new(name, Launcher.All[index].ident, 18_400 - 2_731 * index));
        progress.completedAchievements.Add(
            Achievement.GetAll().Take(6).Select(achievement => achievement.ordinalValue)
        );
    }

    void RevealDebug()
    {
        // Control is held down while F9 is tapped. It must be released afterwards, or later input
        // would arrive with it still pressed.
        host.Send(new InputEvent.KeyChanged(Key.LeftControl, true));
        host.Tap(Key.F9);
        host.Send(new InputEvent.KeyChanged(Key.LeftControl, false));
        player.Settle();
    }

    void TouchWizard()
    {
        Show("Play", "tutorial offer");
        Show("No", "play");
        ShowAndGoBack("Load Game", "no saved game");
        Show("Main Game", "first maps");
        ShowAndGoBack("About Maps");
        ShowAndGoBack(Launcher.Khost.region_name, "map locked");
        ShowAndGoBack("Special Maps", "special maps locked");
        Show(Launcher.FloodPlains.region_name, "first governors");
        ShowAndGoBack("Special Governors", "special governors locked");
        player.Click(Partner.CivilServant.title);
        Show("Cheats", "cheats locked");

        // Two unlockables are left out and stay as they were; the rest become available.
        foreach (var unlock in Enum.GetValues<Unlockable>().Except([Unlockable.Tourist, Unlockable.Farmer]))
            UnlockManager.MakeAvailable(unlock);
        // Stages the record of earlier wins that goes with the unlocks, so that the second walk
        // through the wizard shows a player who has already completed maps.
        Launcher.FloodPlains.highestCompletedDifficulty = Difficulty.MegaBrutal;
        Launcher.Khost.highestCompletedDifficulty = Difficulty.Normal;
        Partner.General.SetHighestForLevel(Launcher.Khost, Difficulty.Normal);
        App.sharedSettings.numberWins = 2;
        Session.recent_unviewed_staff.Add(Staff.TownPlanner);
        // The walk starts again from the menu now that the unlocks are in place.
        player.OpenMenu();
        Show("Play", "play after a win");
        Show("Main Game", "maps");
        ShowAndGoBack("Special Maps");
        Show(Launcher.Khost.region_name, "governors");
        ShowAndGoBack("Special Governors");
        Show(Partner.General.title, "difficulty");
        player.Click("Cheats");
        ShowAndGoBack("About Cheats");
        Show(Cheat.Money.title, "cheats");
        player.Click("OK");
        Show("Mega Brutal");
        player.Click(TouchMenu.difficulty.brutalToggle);
        Show("Brutal", "advisers");
        player.Click(TouchMenu.staff.buttons[0].button);
        Show("Doctor", "adviser picker");
        Show("Hire", "adviser hired");
        player.Click("Next", "Hopeful");
        TakePicture("name");
        player.Click("Write a name");
        host.Type("Quiet Well");
        TakePicture("name written");

        // Compares the started game with the choices made on the way. Mega Brutal was picked
        // before Brutal, so the check also shows that the later choice counts.
        var launch = player.Click("Start Game").AwaitGame().launchdata;
        Expect(launch.meta == Launcher.Khost && launch.partner == Partner.General);
        Expect(launch is { difficulty: Difficulty.Brutal, operationName: "Quiet Well" });
        Expect(launch.staff.Contains(Staff.Doctor.ordinal) && launch.cheats.Contains(Cheat.Money.ordinal));
        TakePicture("arrival");

        game.PlaceHeadquarters();
        // Saves first, so that Main Game is clicked with a saved game present for the last
        // picture.
        Expect(game.QuickSave());
        player.OpenMenu().Click("Play");
        Show("Main Game", "start new game");
    }
}
