namespace Tarsovin.Tools;

partial class Tour
{
    void TouchMenus()
    {
        Shoot("home");
    }

    void TouchWizard()
    {
        Show("Play", "tutorial offer");
        Show("No", "play");
        Peek("Load Game", "no saved game");
        Show("Main Game", "first maps");
        Peek("About Maps");
        Peek(Launcher.Khost.region_name, "map locked");
        Show(Launcher.FloodPlains.region_name, "first governors");
        Peek("Special Governors", "special governors locked");
        player.Click(Partner.CivilServant.title);
        Show("Cheats", "cheats locked");

        foreach (var unlock in Enum.GetValues<Unlockable>().Except([Unlockable.Tourist, Unlockable.Farmer]))
            UnlockManager.MakeAvailable(unlock);
        Launcher.FloodPlains.highestCompletedDifficulty = Difficulty.MegaBrutal;
        Launcher.Khost.highestCompletedDifficulty = Difficulty.Normal;
        Partner.General.SetHighestForLevel(Launcher.Khost, Difficulty.Normal);
        App.sharedSettings.numberWins = 2;
        Session.recent_unviewed_staff.Add(Staff.TownPlanner);
        player.OpenMenu();
        Show("Play", "play after a win");
        Show("Main Game", "maps");
        Peek("Special Maps");
        Show(Launcher.Khost.region_name, "governors");
        Peek("Special Governors");
        Show(Partner.General.title, "difficulty");
        player.Click("Cheats");
        Peek("About Cheats");
        Show(Cheat.Money.title, "cheats");
        player.Click("OK");
        Show("Mega Brutal");
        player.Click(TouchMenu.difficulty.brutalToggle);
        Show("Brutal", "advisers");
        player.Click(TouchMenu.staff.buttons[0].button);
        Show("Doctor", "adviser picker");
        Show("Hire", "adviser hired");
        player.Click("Next", "Hopeful");
        Shoot("name");
        player.Click("Write a name");
        host.Type("Quiet Well");
        Shoot("name written");
    }
}
