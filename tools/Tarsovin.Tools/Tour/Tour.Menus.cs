/*
 * Walks through the front end in two parts: Menus visits the pages around the home screen, and
 * Wizard sets up a game and starts it. Menus goes back out of every page it enters and checks that
 * at the end. Wizard sees the pages twice, first as a new player finds them and then with
 * everything unlocked, and finally compares the launched game with what was chosen.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    void Menus()
    {
        Scenes.Load(FrontEnd.SplashScene);
        host.Step();
        TakePicture("splash");
        player.Settle().Settle();
        TakePicture("home");
        player.Click(Menu.home.flags[4].button);
        TakePicture("notice");
        Back();
        ShowAndGoBack("Exit");
        player.Click("Statistics").Click(Menu.highScore.statTab);
        TakePicture("statistics empty");
        player.Click(Menu.highScore.achievementTab);
        TakePicture("achievements");
        Back();

        player.Click("Settings");
        ShowEach("settings", "General", "Audio", "Keys", "Video");
        player.Click(MenuPlayer.ControlOf<Dropdown>("resolution"));
        TakePicture("settings resolutions");
        Back();
        // Changes two settings for two different questions. The first is applied, which asks
        // whether to keep it. The second is left unapplied when going back, which asks whether to
        // discard it.
        player.Click(MenuPlayer.ControlOf<Toggle>("full_screen"));
        Show("Apply", "settings keep or revert");
        player.Click("Keep Changes").Click(MenuPlayer.ControlOf<Toggle>("enable_clouds"));
        Back();
        TakePicture("settings unapplied");
        player.Click("Discard Changes");

        Show("Help and Info");
        foreach (var page in (string[])["Manual", "Privacy Policy", "Licences"])
            ShowAndGoBack(page);
        player.Click("Credits");
        host.Step(240);
        TakePicture("credits");
        Back();
        // Two steps back are needed: one out of the credits and one out of the help page.
        Back();
        RevealDebug();
        Show("Debug");
        Show("Trials");
        player.Click("Back").Settle();
        Expect(!Menu.CanGoBack());
    }

    void Wizard()
    {
        Show("Single Player");
        ShowAndGoBack("Tutorial");
        Show("Main Game", "first map");
        Show("Next", "first governor");
        Show("Next", "first advisers");

        // Comes after the first pass, because unlocking would spoil the pictures of what a new
        // player sees. The menu is then opened afresh, so that its pages are built with the new
        // state.
        foreach (var unlock in Enum.GetValues<Unlockable>())
            UnlockManager.MakeAvailable(unlock);
        Launcher.Khost.gamesWon = 1;
        player.OpenMenu().Click("Single Player", "Main Game");
        Show(Launcher.Khost.region_name, "map");
        player.Click("Next");
        Show("General", "governor");
        Show("Next", "advisers");
        player.Click(Menu.staffSelect.buttons[0].toggle);
        Show("Doctor", "adviser chosen");
        player.Click("Next");
        Show("Brutal", "difficulty");
        player.Click("Cheats");
        Show(Cheat.Money.title, "cheats");
        player.Click("OK");
        Show("Next", "name");
        player.Click("Write a name");
        host.Type("Quiet Well");
        TakePicture("name written");

        // Clicks through the host, so that the approval can be pictured before the menu scene is
        // gone. The wait below then catches the loading screen.
        host.Click(MenuPlayer.Need("Start Game").ScreenRect.Center);
        player.Settle();
        TakePicture("approved");
        game.Await("the loading screen", () => !Scenes.IsLoaded(FrontEnd.MenuScene));
        TakePicture("loading");
        // Every choice made above must come out in the launch data, which shows that no page lost
        // its answer on the way to the game.
        var launch = player.AwaitGame().launchdata;
        Expect(launch.meta == Launcher.Khost && launch.partner == Partner.General);
        Expect(launch is { difficulty: Difficulty.Brutal, operationName: "Quiet Well" });
        Expect(launch.staff.Contains(Staff.Doctor.ordinal) && launch.cheats.Contains(Cheat.Money.ordinal));
        TakePicture("arrival");
    }
}
