/*
 * Drives the touch wizard that sets up a game and checks what the choices leave behind. Most tests
 * prepare unlocks or settings, open the menu and click captions in the order of the screens, then
 * read Menu.Top, Menu.launcher or Settings. The launch data in Menu.launcher carries the choices
 * from one screen to the next, so several tests put their own there to begin in the middle.
 * Scenario tests build a scenario overview instead and look at which screens still ask for
 * something. Choice and NewScenario supply the values for those.
 */
namespace Tarsovin.Game.Tests;

public class TouchWizardTests : TouchMenuTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_choice_in_the_touch_wizard_is_applied_to_the_game(bool byFinger)
    {
        // Has to precede the clicks: a locked governor, region or cheat answers with a popup, as
        // the test of a new player shows, and the chain of captions would stop there.
        UnlockEverything();
        var player = new MenuPlayer(game.Host, byFinger);
        player
            .OpenMenu()
            .Click("Play", "Main Game", "Special Maps", "Azure Dam", "Special Governors", "Tank Commander");
        player.Click("Cheats", Cheat.Money.title, "OK", "Mega Brutal").Click(Menu.difficulty.megaBrutal.button);
        // Hires the Farmer, then clicks his name and hires the Doctor. Only the Doctor is expected
        // below, so the second hire must replace the first and not fill another place.
        player
            .Click(Menu.staff.buttons[0].button)
            .Click("Farmer", "Hire", "Farmer", "Doctor", "Hire", "Next", "Write a name");
        // The brackets, the braces and the space at the end must be gone in the launch data, where
        // "Quiet Well" is expected.
        game.Host.Type("<Quiet> {Well} ");

        var launch = player.Click("Start Game").AwaitGame().launchdata;

        Assert.Equal((Launcher.AzureDam, Partner.TankCommander), (launch.meta, launch.partner));
        Assert.Equal((Difficulty.MegaBrutal, "Quiet Well"), (launch.difficulty, launch.operationName));
        Assert.Equal([Cheat.Money.ordinal], launch.cheats);
        Assert.Equal([Staff.Doctor.ordinal], launch.staff);
        // The team is also kept in the settings, apart from the launch data of this one game.
        Assert.Equal([Staff.Doctor.ordinal], Settings.previousStaff);
        // One start must raise two counters: the total of games and the one for this governor in
        // this region.
        Assert.Equal(
            (1, 1),
            (Settings.cloud.games_started, Partner.TankCommander.GetStartedForLevel(Launcher.AzureDam))
        );
    }

    [Fact]
    public void A_new_player_is_told_what_is_locked_and_skips_the_advisers()
    {
        // With this flag off, Play first asks a question, which the "No" below answers before the
        // wizard goes on.
        Settings.askedToPlayTutorial = false;
        Player.OpenMenu().Click("Play", "No", "Main Game", "Mountain Pass");
        Assert.True(MenuPlayer.Sees("Beat <b>Saffron Fields</b>"));
        Player.Click("OK", "Saffron Fields");
        // The region in the message depends on the governor: the Economist needs Saffron Fields,
        // the General needs Mountain Pass. Each popup must be closed with OK before the next
        // governor can be clicked.
        foreach (var (governor, region) in new[] { ("Economist", "Saffron Fields"), ("General", "Mountain Pass") })
        {
            Player.Click(governor);
            Assert.True(
                MenuPlayer.Sees(
                    $"Beat <b>{region}</b> on <b>'Normal'</b> or <b>'Brutal'</b> difficulty to unlock this governor"
                )
            );
            Player.Click("OK");
        }
        Player.Click("Civil Servant", "Cheats", Cheat.Money.title);
        Assert.True(MenuPlayer.Sees("Cheats Locked"));
        // Escape closes the popup about locked cheats, and Back then leaves the list of cheats, so
        // that the difficulties can be clicked.
        Player.Press(Key.Escape).Click("Back", "Casual");

        // The screen for the name directly follows the difficulty here. The staff screen, which
        // comes between them when everything is unlocked, was skipped.
        Assert.Same(Menu.pickName, Menu.Top);
        Assert.Equal((Launcher.FloodPlains, Partner.CivilServant), (Menu.launcher.meta, Menu.launcher.partner));
        Assert.Empty(Menu.launcher.cheats);
    }

    [Fact]
    public void A_warning_appears_if_the_governor_cannot_unlock_the_next_region()
    {
        UnlockManager.MakeAvailable(Unlockable.General);
        Player.OpenMenu().Click("Play", "Main Game", "Saffron Fields", "General", "Go back");
        // "Go back" must also undo the choice. If the partner stayed set, the launch data would
        // hold a governor whom the player has just declined.
        Assert.Equal((Menu.partnerSelect, null), (Menu.Top, Menu.launcher.partner));

        Player.Click("General", "Continue anyway");
        Assert.Equal((Menu.difficulty, Partner.General), (Menu.Top, Menu.launcher.partner));
    }

    [Fact]
    public void Escape_goes_back_through_the_whole_wizard_and_then_asks_to_exit()
    {
        UnlockEverything();
        Player
            .OpenMenu()
            .Click(
                "Play",
                "Main Game",
                "Saffron Fields",
                "Banker",
                "Cheats",
                Cheat.Money.title,
                "OK",
                "Normal",
                "Next"
            );
        // The first Escape returns from the name to the staff screen. The second is pressed with
        // the selector open and must close only that, leaving the staff screen on top.
        Player.Press(Key.Escape).Click(Menu.staff.buttons[2].button).Press(Key.Escape);
        Assert.Equal((Menu.staff, false), (Menu.Top, Menu.staff.selector.Active));

        foreach (
            var screen in (MenuScreen[])[Menu.difficulty, Menu.partnerSelect, Menu.mapSelect, Menu.play, Menu.home]
        )
        {
            Player.Press(Key.Escape);
            // Finding exactly one screen proves that the one just left is gone, not merely
            // covered. The cheat chosen earlier must already be cleared at the first stop, the
            // difficulty.
            Assert.Equal([screen], Scenes.FindAll<MenuScreen>());
            Assert.Empty(Menu.launcher.cheats);
        }
        Player.Press(Key.Escape).Click("Yes");
        Assert.True(game.Host.IsQuitting);
    }

    [Fact]
    public void Two_quick_taps_on_Start_Game_count_one_game()
    {
        Player.OpenMenu().Click("Play", "Main Game", "Saffron Fields", "Civil Servant", "Normal");
        // The button is looked up once, before the first tap, so the second tap hits the same spot
        // even if the screen has changed by then.
        var start = Menu.pickName.startButton;
        game.Host.Tap(start.ScreenRect.Center);
        game.Host.Tap(start.ScreenRect.Center);

        Assert.Equal(1, Settings.cloud.games_started);
    }

    /// <summary>
    /// The last column lists the screens that still appear. Level 0 leaves the difficulty open, and
    /// a name of one space counts as missing. The fourth row shows that allowed cheats bring up the
    /// difficulty screen although level 2 prescribes one. The fifth row prescribes everything, so
    /// no screen is expected.
    /// </summary>
    [Theory]
    [InlineData(false, false, 0, false, false, "", "MenuMapSelect MenuPartnerSelect MenuDifficulty MenuOperationName")]
    [InlineData(false, true, 2, false, false, "Given", "MenuMapSelect")]
    [InlineData(true, false, 2, false, true, "Given", "MenuPartnerSelect MenuStaff")]
    [InlineData(true, true, 2, true, true, " ", "MenuDifficulty MenuStaff MenuOperationName")]
    [InlineData(true, true, 2, false, false, "Given", "")]
    public void A_scenario_asks_only_for_the_settings_that_it_does_not_prescribe(
        bool setsMap,
        bool setsGovernor,
        int level,
        bool cheats,
        bool advisers,
        string name,
        string asked
    )
    {
        var scenario = NewScenario();
        var overview = scenario.overview;
        (overview.enable_cheats, overview.enable_advisors, overview.opname) = (cheats, advisers, name);
        overview.scenario_map_selection = setsMap ? Choice(overview.scenario_map_selection, 1) : 0;
        overview.scenario_governor_selection = setsGovernor ? Governor.Type.General : Governor.Type.Any;
        overview.difficulty = Choice(overview.difficulty, level);
        var menu = Player.OpenMenu().TouchMenu;
        List<string> seen = [];

        // Runs until the preloader is on top, noting each screen before it is left. If the
        // preloader is there at once, the list stays empty and joins to an empty string.
        for (menu.LaunchScenario(scenario); menu.Top != menu.preloader; )
        {
            Player.Settle();
            seen.Add(menu.Top.ToString());
            // The query is lazy and tries the captions in this order, so First stops at the first
            // one that is a button on the current screen. A screen without any of them makes First
            // throw, which ends the loop with a failure.
            var onward = ((string[])["Saffron Fields", "Civil Servant", "Normal", "Next", "Start Game"]).Select(
                MenuPlayer.Find
            );
            game.Host.Tap(onward.OfType<Button>().First().ScreenRect.Center);
        }

        Assert.Equal(asked, string.Join(' ', seen));
    }

    [Theory]
    [InlineData(Difficulty.Brutal)]
    [InlineData(Difficulty.MegaBrutal)]
    public void A_scenario_that_prescribes_a_Brutal_difficulty_shows_only_that_one(int difficulty)
    {
        var scenario = NewScenario();
        // The scenario stores a difficulty one higher than the game does, because 0 means that
        // none is prescribed. A Difficulty of 3, for instance, would be stored as 4.
        scenario.overview.difficulty = Choice(scenario.overview.difficulty, difficulty + 1);
        var screen = Player.OpenMenu().TouchMenu.difficulty;
        Menu.launcher = new LaunchData(scenario);

        Menu.GoForward(screen);

        bool isMega = difficulty == Difficulty.MegaBrutal;
        Assert.Equal((!isMega, isMega), (screen.brutal.button.Active, screen.megaBrutal.button.Active));
        // The toggle must go too, or the player could still switch to the difficulty that the
        // scenario rules out.
        Assert.False(screen.brutalToggle.Active);
    }

    [Fact]
    public void A_placeholder_for_a_map_or_a_governor_does_not_select_anything()
    {
        Player.OpenMenu().Click("Play");
        Menu.play.SetUpStandardGame(Menu.mapSpecial);
        MenuMapSpecial.ConfigureAsNotAvailable(Menu.mapSpecial.azureDam);
        Player.Settle().Click(Menu.mapSpecial.azureDam.button);
        Assert.True(MenuPlayer.Sees("This map will be available in a future update."));

        Player.Click("OK").TouchMenu.GoForward(Menu.partnerSpecial);
        MenuPartnerSpecial.ConfigureAsNotAvailable(Menu.partnerSpecial.warlord);
        Player.Settle().Click(Menu.partnerSpecial.warlord.button);
        Assert.True(MenuPlayer.Sees("This governor will be available in a future update."));
    }

    [Fact]
    public void A_standard_game_uses_no_settings_of_a_scenario_that_was_cancelled()
    {
        Player.OpenMenu().Click("Play");
        // Stands for what a cancelled scenario leaves in the launch data: a perk and a sheet of
        // its own. "Main Game" must replace both.
        Menu.launcher = new LaunchData(NewScenario()) { perks = [Perk.All.First()], initiatives_sheet = "its own" };

        Player.Click("Main Game");

        Assert.Empty(Menu.launcher.perks);
        Assert.Equal(new LaunchData(Launcher.FloodPlains).initiatives_sheet, Menu.launcher.initiatives_sheet);
    }

    [Fact]
    public void The_suggested_governors_begin_with_the_one_of_the_region_and_skip_the_one_with_the_best_result()
    {
        // Without any results, each map simply suggests its own required partner.
        Assert.Equal(
            Launcher.All.Select(map => map.partner_required),
            MenuMapSelect.ComputeSuggestedPartnersForLaunchers()
        );

        // Gives the Civil Servant a result on Flood Plains and the Economist one on Khost. The
        // expected list then begins with the other of the two in each case: Economist, then Civil
        // Servant.
        UnlockManager.MakeAvailable(Unlockable.Economist);
        Partner.CivilServant.SetHighestForLevel(Launcher.FloodPlains, Difficulty.Normal);
        Partner.Economist.SetHighestForLevel(Launcher.Khost, Difficulty.Normal);
        foreach (
            var map in Launcher
                .All.Skip(2)
                .Where(map => map.IsPrime(Partner.CivilServant) || map.IsPrime(Partner.Economist))
        )
            map.partner_required.SetHighestForLevel(map, Difficulty.Normal);
        Partner.Economist.highestCompletedDifficulty = Difficulty.Normal;

        Assert.Equal(
            [Partner.Economist, Partner.CivilServant, Partner.General],
            MenuMapSelect.ComputeSuggestedPartnersForLaunchers()[..3]
        );
    }

    [Fact]
    public void Winning_all_standard_maps_on_Brutal_unlocks_the_Warlord_and_this_is_announced_once()
    {
        foreach (var map in Launcher.All.Take(5))
            map.highestCompletedDifficulty = Difficulty.Brutal;

        Player.OpenMenu().Click("Play", "Main Game", "Play now", "Black Caves");
        Assert.True(MenuPlayer.Sees("unlocked the Warlord"));
        Player.Click("Play now", "Back");

        // Going back must not bring the popup up again, while the unlock itself has to last.
        Assert.Null(Scenes.Find<MenuPopup>());
        Assert.True(UnlockManager.IsAvailable(Unlockable.Warlord));
    }

    /// <summary>
    /// Converts a number to the enum type of the first argument, whose value is ignored: it only
    /// lets the compiler infer T, so callers need not name the type. Choice(overview.difficulty, 2)
    /// gives the difficulty with the value 2. Numbers without a named member are accepted as well.
    /// </summary>
    static T Choice<T>(T ofThisKind, int value)
        where T : Enum => (T)Enum.ToObject(typeof(T), value);

    static Scenario NewScenario() => new(new MetaVariables("test"));
}
