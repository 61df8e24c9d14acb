/*
 * Walks through the desktop menus as a player would: starting games, navigating, changing
 * settings, and saving, loading and deleting games. The constructor opens the menu on a freshly
 * booted `game`, and `player` drives it for the rest of the test. Helpers at the end cover the
 * common paths: `StartGame` goes through the wizard with its defaults, `Pause` opens the in-game
 * menu, `SaveAfter` plays on and saves to a chosen row, and `Restart` boots the application again
 * to show what was really stored. Tests that provoke failures announce the expected errors to
 * `game` first.
 */
namespace Tarsovin.Game.Tests;

public sealed class MenuTests : IDisposable
{
    readonly TestGame game = TestGame.Boot();
    readonly MenuPlayer player;

    /// <summary>
    /// xUnit creates a new instance for each test case, so the cases do not share a game or an open
    /// menu.
    /// </summary>
    public MenuTests() => player = new MenuPlayer(game.Host).OpenMenu();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_choice_in_the_desktop_wizard_is_applied_to_the_game()
    {
        Unlockable[] unlocks =
        [
            Launcher.Khost.unlockable_ident,
            Partner.General.unlockable_ident,
            Staff.Doctor.unlockable,
            Unlockable.Cheats,
        ];
        Array.ForEach(unlocks, unlock => UnlockManager.MakeAvailable(unlock));
        Launcher.Khost.gamesWon = 1;

        player.Click("Single Player", "Main Game", Launcher.Khost.region_name, "Next", "General", "Next");
        // Three staff controls are clicked here, yet only the Doctor may end up in the launch
        // data.
        player.Click(player.Menu.staffSelect.buttons[0].toggle).Click("Journalist", "Doctor", "Next");
        player.Click("Brutal", "Cheats", Cheat.Money.title, "OK", "Next", "Write a name");
        // The angle brackets must be dropped from the typed name and the rest kept, giving "Quiet
        // Well".
        game.Host.Type("Quiet <Well>");
        var launch = player.Click("Start Game").AwaitGame().launchdata;

        Assert.Equal(
            (Launcher.Khost, Partner.General, Difficulty.Brutal, "Quiet Well"),
            (launch.meta, launch.partner, launch.difficulty, launch.operationName)
        );
        Assert.Equal([Staff.Doctor.ordinal], launch.staff);
        Assert.Equal([Cheat.Money.ordinal], launch.cheats);
    }

    /// <summary>
    /// The captions are separated by commas and clicked in order. Starting the tutorial without
    /// choosing a kind gives the civilian one.
    /// </summary>
    [Theory]
    [InlineData("Speed Run,Next,Next,Next", true, Tutorial.Mode.None)]
    [InlineData("Tutorial,Start", false, Tutorial.Mode.Civilian)]
    [InlineData("Tutorial,Military,Start", false, Tutorial.Mode.Military)]
    public void The_other_kinds_of_game_start(string clicks, bool isSpeedrun, Tutorial.Mode tutorial)
    {
        var launch = player.Click("Single Player").Click(clicks.Split(',')).AwaitGame().launchdata;
        Assert.Equal((isSpeedrun, tutorial), (launch.isSpeedrun, launch.tutorialMode));
    }

    [Theory]
    [InlineData("Main Game", 1)]
    [InlineData("Speed Run", 0)]
    public void The_steps_of_a_new_game_are_listed_only_if_all_of_them_follow(string mode, float opacity)
    {
        var screen = player.Click("Single Player", mode).Menu.mapSelect;
        // The trail exists in both modes, so its opacity is what tells whether the player sees it.
        Assert.Equal(opacity, Assert.Single(screen.Node.GetAllInChildren<MenuLook.StepTrail>()).Opacity);
    }

    [Fact]
    public void A_governor_is_animated_under_the_pointer_unless_locked()
    {
        UnlockManager.MakeAvailable(Partner.All[1].unlockable_ident);
        // The first three governors cover the three cases: 0 is selected, 1 is unlocked but not
        // selected, and 2 is locked.
        var buttons = player.Click("Single Player", "Main Game", "Next").Menu.partnerSelect.buttons[..3];
        IEnumerable<bool> Awake() => buttons.Select(button => button.governorAnimator.isActive);
        Assert.Equal([false, false, true], buttons.Select(button => button.lockIcon.Active));
        Assert.Equal([1, 0, 0], buttons.Select(button => button.highlight.toggleAnimator.GetInteger("Toggled")));

        // The selected governor stays animated throughout. Hovering over 1 wakes it as well;
        // moving on to 2 stops 1 again, and 2 stays still because it is locked.
        player.Hover(buttons[1].toggle);
        Assert.Equal([true, true, false], Awake());
        player.Hover(buttons[2].toggle);
        Assert.Equal([true, false, false], Awake());
    }

    [Fact]
    public void The_message_about_an_update_names_the_version_and_is_hidden_without_one()
    {
        string title = Locale.Text(player.Menu.home.genericUpdateInfo.title);
        Assert.Equal($"Update {Application.Version}", title);
        // The title can be composed at any time, but its label must stay hidden as long as there
        // is no update to announce.
        Assert.False(MenuPlayer.Sees(title));
    }

    [Fact]
    public void A_first_win_opens_the_next_map_and_governor()
    {
        var (map, governor) = (Launcher.All[1].region_name, Partner.All[1].title);
        player.Click("Single Player", "Main Game", map, "Next");
        Assert.True(MenuPlayer.Sees("Map Locked"));
        // Closes the message about the locked map and picks the first map, since
        // `StartFromMapScreen` continues from this screen with a map that can be played.
        player.Click("OK", Launcher.All[0].region_name);

        var world = StartFromMapScreen();
        game.PlayTurns(3);
        // Assigning a winning score card spares the test a whole campaign; the game then plays on
        // until it notices its end.
        world.playerScoreCard = new ScoreCard(true, world.simulation, world);
        game.PlayUntil(() => world.IsGameOver);
        player.OpenMenu();

        Assert.True(MenuPlayer.Sees($"unlocked the {map} map") && MenuPlayer.Sees($"unlocked the {governor} Governor"));
        // The popups are counted once, before the first is closed, and one Escape is pressed for
        // each.
        for (int popups = Scenes.FindAll<MenuPopup>().Count; popups > 0; popups--)
            player.Press(Key.Escape);
        player.Click("Single Player", "Main Game", map, "Next", governor, "Next");
        Assert.Same(player.Menu.staffSelect, player.Menu.Top);
    }

    [Theory]
    [InlineData("Single Player,Main Game,Next,Next,Next,Cheats")]
    [InlineData("Single Player,Main Game,Next,Next,Next,Next")]
    [InlineData("Single Player,Tutorial")]
    [InlineData("Single Player,Manual")]
    [InlineData("Help and Info,Privacy Policy")]
    [InlineData("Help and Info,Credits")]
    [InlineData("Help and Info,Licences")]
    [InlineData("Statistics")]
    [InlineData("Settings,Defaults")]
    [InlineData("Exit")]
    public void Escape_takes_back_one_step_at_a_time(string path)
    {
        Launcher.Default.gamesWon = 1;
        var clicks = path.Split(',');
        player.Click(clicks);
        // One Escape is due for each caption clicked. Before each there must be something to
        // leave, either a screen or a popup, and after the last the home screen must be reached.
        // Repeating the clicks then shows that the controls still work.
        foreach (var _ in clicks)
        {
            Assert.True(player.Menu.CanGoBack() || Scenes.Find<MenuPopup>() != null);
            player.Press(Key.Escape);
        }
        Assert.False(player.Menu.CanGoBack());
        player.Click(clicks);
    }

    [Fact]
    public void Show_me_cancels_an_abandoned_speed_run()
    {
        var flag = player.Menu.home.flags.Single(it => it.Node.Name == HomeNews.Dam.title);
        Assert.True(flag.padlock.Active);
        UnlockManager.MakeAvailable(Launcher.AzureDam.unlockable_ident);
        // Two Escapes leave the speed run for the home screen without starting it, so the launcher
        // may still hold that choice when "Show me" is clicked.
        player.Click("Single Player", "Speed Run").Press(Key.Escape).Press(Key.Escape);
        Assert.False(flag.padlock.Active);
        player.Click(flag.button).Click("Show me");
        Assert.Equal((Launcher.AzureDam, false), (player.Menu.launcher.meta, player.Menu.launcher.isSpeedrun));
    }

    [Fact]
    public void Settings_are_kept_after_a_restart_and_Revert_undoes_only_the_last_change()
    {
        // Clicking the caption "Q" selects that key binding, and the next key, G, replaces it. A
        // click lands in the middle of a control, which is why the volume is expected near 0.5
        // after the restart.
        player
            .Click("Settings", "Keys", "Q")
            .Press(Key.G)
            .Click("Audio")
            .Click(MenuPlayer.ControlOf<Slider>("master_vol"));
        // Switching the clouds off needs no confirmation, so no popup may ask whether to keep the
        // change.
        player.Click("Video").Click(MenuPlayer.ControlOf<Toggle>("enable_clouds")).Click("Apply");
        Assert.Null(VideoRevertPopup.shown);

        player
            .Click(MenuPlayer.ControlOf<Dropdown>("resolution"))
            .Click("1360x768 [16:9]")
            .Click(MenuPlayer.ControlOf<Toggle>("full_screen"));
        // The first change, to full screen at 1360x768, is confirmed. The second leaves full
        // screen and gets no answer, so it must be undone within the 660 frames below, while the
        // resolution and the clouds stay as they were applied.
        player.Click("Apply", "Keep Changes").Click(MenuPlayer.ControlOf<Toggle>("full_screen")).Click("Apply");
        Assert.False(Display.IsFullScreen);
        game.PlayFrames(11 * 60);
        Assert.True(Display.IsFullScreen);

        Restart();
        var (video, audio) = (App.sharedSettings.video, App.sharedSettings.audio);
        Assert.Equal(("1360x768", true, false), (video.resolution, video.fullscreen, video.cloudsEnabled));
        Assert.Equal(0.5f, audio.MasterVolume, 0.02f);
        Assert.Equal(Key.G, ButtonEvent.command_window.key);
    }

    [Fact]
    public void Applying_other_settings_in_full_screen_keeps_the_shown_resolution_for_the_window()
    {
        // Full screen starts with no stored resolution. Applying an unrelated setting must fill in
        // the size now shown, without treating that as a change to confirm.
        App.SetFullscreen(true);
        Assert.Equal("", App.sharedSettings.video.resolution);
        player.Click("Settings", "Video").Click(MenuPlayer.ControlOf<Toggle>("enable_clouds")).Click("Apply");
        Assert.Equal("1600x900", App.sharedSettings.video.resolution);
        Assert.Null(VideoRevertPopup.shown);
    }

    [Fact]
    public void A_resolution_that_was_not_confirmed_is_gone_after_a_restart()
    {
        string before = App.sharedSettings.video.resolution;
        player.Click("Settings", "Video").Click(MenuPlayer.ControlOf<Dropdown>("resolution")).Click("1360x768 [16:9]");
        player.Click("Apply");
        // The new value is already in the settings while the question is open. The restart comes
        // before any answer, so the old value must be what is read back.
        Assert.Equal("1360x768", App.sharedSettings.video.resolution);

        game.Restart();
        Assert.Equal(before, App.sharedSettings.video.resolution);
    }

    [Fact]
    public void Named_saves_are_kept_despite_an_overwrite_and_a_restart_and_an_unknown_file()
    {
        StartGame();
        // Row 0 of the save panel adds a new entry and row 1 is the latest save. The third call
        // therefore overwrites the second save, leaving the games of `overwritten` and `first`.
        int first = SaveAfter(2, row: 0);
        SaveAfter(2, row: 0);
        int overwritten = SaveAfter(2, row: 1);
        File.WriteAllText(Path.Combine(Constants.SaveLocation, "notes" + Constants.SaveExtension), "not a save");
        File.WriteAllBytes(Path.Combine(Constants.SaveLocation, "01,01,2020 00_00_00.tarsovinsave"), new byte[4096]);
        game.ExpectError("notes.tarsovinsave").ExpectError("'SaveMeta' is not found").ExpectError("Couldn't load");

        // The two unreadable files take rows 0 and 3 of the list, so the real saves are in 1 and
        // 2, newest first. Restarting before each load makes the list come from the disk.
        foreach (var (row, turn) in new[] { (1, overwritten), (2, first) })
        {
            Restart();
            var saves = player.Click("Load Game").Menu.load.loadSavePanel;
            Assert.Equal([true, false, false, true], saves.entries.Select(entry => entry.meta.isDamaged));
            Assert.Equal(turn, player.Click(saves.entries[row].tab).Click(saves.action).AwaitGame().lastTurnGameSaved);
        }

        Restart();
        player.Click("Load Game").Click(player.Menu.load.loadSavePanel.entries[3].tab);
        Assert.Equal("Damaged game", player.Menu.load.loadSavePanel.saveName.Text);
        player.Click(player.Menu.load.loadSavePanel.action);
        Assert.True(MenuPlayer.Sees("The saved game is corrupted"));
    }

    [Fact]
    public void Further_clicks_on_delete_delete_no_other_game_and_saving_over_one_names_it_first()
    {
        StartGame();
        SaveAfter(1, row: 0);
        game.World.launchdata.operationName = "Quiet Hill";
        SaveAfter(1, row: 0);
        Pause().Click("Save Game");
        var saves = Scenes.Find<LoadSavePanel3d>();
        Assert.NotNull(saves);
        // The row for a new save is selected at first, so there is nothing to name as replaced
        // until an existing row is clicked.
        Assert.Equal("", saves.replaced.Text);
        player.Click(saves.entries[1].tab);
        Assert.StartsWith("Replaces Quiet Hill of 05/01/2026 12:", saves.replaced.Text);

        player.Click("Back", "Load Game");
        // The point is kept, and `Poke` skips the reach check of `player.Click`, so the later
        // pokes go to the same spot whatever is there by then. Two come without a pause and one
        // after the list has settled; only "Quiet Hill" may disappear.
        var delete = saves.deleteSave.ScreenRect.Center;
        game.Host.Poke(delete, byFinger: false);
        game.Host.Poke(delete, byFinger: false);
        player.Settle();
        game.Host.Poke(delete, byFinger: false);

        Assert.Equal("Hopeful Dawn", Assert.Single(SavedGames.List()).operationName);
    }

    [Fact]
    public void A_copied_save_is_a_separate_entry_and_a_missing_one_is_reported()
    {
        StartGame();
        game.PlayTurns(2);
        Pause().Click("Quit", "Save and Quit");
        string original = Assert.Single(Directory.GetFiles(Constants.SaveLocation, "*" + Constants.SaveExtension));
        // The later date in the name puts the copy ahead of the original, so it is the entry that
        // "Delete" acts on when the list opens. The original file must survive.
        string copy = Path.Combine(Constants.SaveLocation, "01,01,2099 00_00_00" + Constants.SaveExtension);
        File.Copy(original, copy);

        player.Click("Load Game", "Delete");
        Assert.Equal((true, false), (File.Exists(original), File.Exists(copy)));

        // The row is still listed when its file vanishes, so loading has to cope with a missing
        // file and tell the player.
        File.Delete(original);
        game.ExpectError("Couldn't load the saved game");
        player.Click(player.Menu.load.loadSavePanel.action);
        Assert.True(MenuPlayer.Sees("The saved game is corrupted"));
    }

    [Fact]
    public void Going_back_to_a_screen_removes_later_ones_from_the_history_and_stops_at_the_home_screen()
    {
        var menu = player.Click("Single Player", "Main Game", "Next").Menu;
        menu.GoBackTo(menu.home);
        // The second call starts on the home screen itself and must change nothing: the history
        // keeps its single entry.
        menu.GoBackTo(menu.home);
        Assert.Equal([menu.home], menu.stack);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Leaving_the_cheats_screen_for_another_one_hides_it_completely(bool atOnce)
    {
        Launcher.FloodPlains.gamesWon = 1;
        player.Click("Single Player", "Main Game", "Next", "Next", "Next", "Cheats");
        var menu = player.Menu;
        Assert.True(MenuPlayer.Sees("The cheats open with your first win on Normal"));
        // The cheats lie over the difficulty screen and both are active, so moving on has to hide
        // two screens, not just the top one.
        Assert.True(menu.cheats.Node.Active && menu.difficultySelect.Node.Active);

        if (atOnce)
            menu.GoForwardImmediate(menu.multiGameModeSelect);
        else
            menu.GoForward(menu.multiGameModeSelect);
        player.Settle();
        Assert.False(menu.cheats.Node.Active || menu.difficultySelect.Node.Active);

        menu.GoBackToRoot();
        player.Settle();
        // Compares opacity over the loaded screens, which also catches one that was left visible
        // behind the home screen.
        Assert.Equal([menu.home], Scenes.FindAll<MenuScreen>().Where(screen => screen.canvasGroup.Opacity > 0));
    }

    [Fact]
    public void A_screen_opens_when_its_animation_stops_and_going_back_immediately_cannot_be_prevented()
    {
        var (menu, next) = (player.Menu, player.Menu.singlePlayer);
        // The stop event sits at the end of a one-second timeline. After 50 frames it has not been
        // reached and the screen is not open yet; after 70 it has.
        next.forwardDirector = menu.Node.Attach(new Timeline(1).Add(1, new vantor.playables.TimelineEventStop()));
        menu.GoForward(next);
        game.PlayFrames(50);
        Assert.False(next.isOpen);
        game.PlayFrames(20);
        Assert.True(next.isOpen);

        // Forbids going back from this screen, which the immediate way back must ignore.
        next.allowBack = false;
        menu.GoBackwardImmediate();

        Assert.Equal([menu.home], menu.stack);
        Assert.Equal((true, false), (menu.home.Node.IsLive, next.Node.IsLive));
        menu.GoComingSoon();
        Assert.Equal(menu.contact, player.Settle().Click("Send us feedback").Menu.Top);
    }

    [Theory]
    [InlineData(MenuScreen.Direction.Left)]
    [InlineData(MenuScreen.Direction.Bottom)]
    public void A_screen_that_slides_in_starts_outside_of_the_view(MenuScreen.Direction origin)
    {
        var (menu, screen) = (player.Menu, player.Menu.singlePlayer);
        screen.origin = origin;

        // The sign of the position depends on the side, so absolute values are compared. Being a
        // full width or a full height away is enough, since a screen slides along one axis.
        var start = Vector2.Abs(menu.SpawnPosition(screen));

        Assert.True(start.X >= menu.fullScreen.Size.X || start.Y >= menu.fullScreen.Size.Y);
    }

    [Fact]
    public void A_support_request_without_an_answer_is_reported()
    {
        player.Click("Help and Info");
        Assert.False(MenuPlayer.Sees("Contact Us"));
        // The button is not on the screen, so the contact form is opened by calling its method.
        player.Menu.helpInfo.GoContactUs();
        var form = player.Settle().Menu.contact;
        (form.email.Text, form.body.Text) = ("player@example.org", "The bridge is upside down.");
        player.Click("Privacy Policy", "Back");
        form.Send();
        player.Settle();
        Assert.True(MenuPlayer.Sees("whilst attempting to send your report"));
    }

    [Fact]
    public void Save_and_quit_asks_when_the_save_fails()
    {
        StartGame();
        game.PlayTurns(2).BreakDisk().ExpectError("Unable to write file").ExpectError("Couldn't list the saved games");
        Pause().Click("Quit", "Save and Quit");
        Assert.True(MenuPlayer.Sees("Save failed"));
        // Cancelling must not count as saved: quitting afterwards still has to warn about the
        // progress.
        player.Click("Cancel", "Quit");
        Assert.True(MenuPlayer.Sees("Unsaved Progress"));
    }

    [Fact]
    public void A_save_that_fails_in_the_panel_adds_no_row_and_keeps_the_old_one()
    {
        StartGame();
        SaveAfter(2, row: 0);
        game.PlayTurns(1);
        var saves = ((SettingsScreen3d)player.World.gameView.settings).loadSavePanel;
        Pause().Click("Save Game");
        // Copies the rows before the disk fails, so that the final comparison would notice one
        // added to or removed from the panel's own list.
        var rows = saves.entries.ToList();
        game.BreakDisk();

        // There are two rows, so both ways of saving are tried: row 0 as a new entry and row 1
        // over the old save.
        foreach (var row in rows)
        {
            player.Click(row.tab).Click(saves.action);
            Assert.True(MenuPlayer.Sees("Save failed"));
            player.Click("OK");
        }
        Assert.Equal(2, rows.Count);
        Assert.Equal(rows, saves.entries);
    }

    [Fact]
    public void A_save_that_cannot_be_deleted_keeps_its_row()
    {
        StartGame();
        SaveAfter(2, row: 0);
        var saves = player.OpenMenu().Click("Load Game").Menu.load.loadSavePanel;
        string folder = Path.TrimEndingDirectorySeparator(Constants.SaveLocation);
        // Finishes queued work while the folder is still in its place, before it is moved away.
        PendingWork.Flush();
        game.ExpectError("cannot delete save");

        // An administrator could delete a write-protected file, but not one in /proc.
        Directory.Move(folder, folder + ".real");
        var link = Directory.CreateSymbolicLink(folder, "/proc/self");
        // With the folder now a link to /proc/self, this name leads to a file that exists but
        // cannot be deleted. The test therefore relies on Linux.
        saves.entries[0].meta.filename = "status";
        saves.Delete();
        // Removes the link and restores the real folder before the assertions, so a failed one
        // does not leave it displaced.
        link.Delete();
        Directory.Move(folder + ".real", folder);

        Assert.Single(saves.entries);
        Assert.True(MenuPlayer.Sees("could not be deleted"));
    }

    [Fact]
    public void A_speed_run_of_an_unknown_map_and_governor_shows_no_score_to_beat()
    {
        StartGame();
        game.PlayTurns(2);
        // Builds the description by hand, because a game started from the menu could not have a
        // map or governor that the game does not know.
        var meta = new SaveMeta(player.World, autosave: false)
        {
            isSpeedrun = true,
            mapIdent = "atlantis",
            partnerIdent = "nobody",
        };
        Assert.True(App.SaveGameWithMeta(meta, player.World));

        var saves = player.OpenMenu().Click("Load Game").Menu.load.loadSavePanel;

        Assert.Equal(("Unknown", "Unknown", false), (saves.map.Text, saves.govenor.Text, saves.speedToBeat.Active));
    }

    [Fact]
    public void The_load_list_names_a_weekly_challenge_beside_its_map()
    {
        // The name "Test Valley" belongs to the challenge, while the game is played on Khost. The
        // list must show both, without storing the challenge's name as a custom region name.
        var challenge = new Challenge(5, Difficulty.Normal, isCompleted: false) { region_name = "Test Valley" };
        game.Launch(new LaunchData(Launcher.Khost) { challenge = challenge }).Driver.PlaceHeadquarters();
        game.PlayTurns(2).QuickSave();

        var saves = player.OpenMenu().Click("Load Game").Menu.load.loadSavePanel;

        var row = Assert.Single(saves.entries);
        Assert.Equal(("", "Weekly Challenge"), (row.meta.custom_region_name, row.gamemodeText.Text));
        Assert.Equal(Launcher.Khost.region_name, saves.map.Text);
        Assert.True(MenuPlayer.Sees("Test Valley"));
    }

    [Fact]
    public void A_campaign_saves_and_quits_to_its_own_file()
    {
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        game.PlayTurns(2);

        // The campaign's pause menu offers "Save and Quit" directly, and the second click confirms
        // it. The save must go to the campaign's file and leave the ordinary quick save absent.
        Pause().Click("Save and Quit", "Save and Quit");

        Assert.True(App.HasSavedGame(Constants.QuickSaveCampaignFilename));
        Assert.False(App.HasSavedGame(Constants.QuickSaveFilename));
    }

    [Fact]
    public void Ten_consecutive_games_leave_no_old_world_in_memory()
    {
        // Just weak references are collected here, so the list itself keeps no world alive.
        var worlds = Enumerable.Range(0, 10).Select(_ => PlayAndQuit()).ToList();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The second collection frees objects that the finalizers have only just released.
        GC.Collect();

        Assert.DoesNotContain(worlds, world => world.IsAlive);
    }

    /// <summary>
    /// Kept as a method of its own so that no local variable of the test holds a world while the
    /// memory is checked.
    /// </summary>
    WeakReference PlayAndQuit()
    {
        var world = new WeakReference(StartGame());
        game.PlayTurns(1);
        Pause().Click("Quit", "Quit");
        return world;
    }

    WorldController StartGame()
    {
        player.Click("Single Player", "Main Game");
        return StartFromMapScreen();
    }

    /// <summary>
    /// Expects the map screen to be open. The four "Next" clicks accept the map, governor, staff
    /// and difficulty as they stand, and "Start Game" is on the screen for the name.
    /// </summary>
    WorldController StartFromMapScreen()
    {
        var world = player.Click("Next", "Next", "Next", "Next", "Start Game").AwaitGame();
        game.Driver.PlaceHeadquarters();
        return world;
    }

    MenuPlayer Pause()
    {
        // An interruption in the game can take the Escape, so it is handled first and the key
        // tried up to five times. If the menu is already open, no key is pressed, as that could
        // close it.
        for (int tries = 0; tries < 5 && Scenes.Find<SettingsScreen3d>()?.IsOpen() != true; tries++)
        {
            game.Driver.HandleInterruptions();
            player.Press(Key.Escape);
        }
        return player;
    }

    /// <summary>
    /// Returns the turn that was saved, for comparison after loading. Row 0 makes a new save and
    /// later rows overwrite an existing one. The game is running again afterwards, so calls can
    /// follow one another.
    /// </summary>
    int SaveAfter(int turns, int row)
    {
        game.PlayTurns(turns);
        Pause().Click("Save Game");
        var saves = Scenes.Find<LoadSavePanel3d>() ?? throw new InvalidOperationException("The saves are not shown.");
        player.Click((Widget)saves.content.Children[row]).Click(saves.action);
        int turn = game.Turn;
        player.Click("Back", "Resume");
        return turn;
    }

    void Restart()
    {
        // Queued work must finish before the application boots again, or the new session might not
        // find what was just saved.
        PendingWork.Flush();
        App.Boot();
        player.OpenMenu();
    }
}
