/*
 * Drives the scenario browser as a player would, on the desktop and the touch front end: opening
 * tabs, choosing entries, playing, restarting and resuming. ScenarioPlayer does the clicking, and
 * its AddLocalSample puts sample folders on disk that the tests then rename, damage or change.
 * Other tests come in through deep links or call the reading and loading code directly. The order
 * of file changes and clicks matters, since many tests depend on a folder changing after it was
 * listed or played.
 */
namespace Tarsovin.Game.Tests;

/// <summary>Choosing, starting and resuming scenarios when no hub is configured.</summary>
public class ScenarioBrowserTests
{
    /// <summary>
    /// The title in the sample's meta.json, under which copies appear in the list whatever their
    /// folder is called.
    /// </summary>
    const string Sample = "Test Event";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_official_scenarios_are_listed_in_order_and_a_win_asks_for_a_rating_once(bool touch)
    {
        using var game = TestGame.Boot(touch: touch);
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().ReadToTheEnd();
        // Compares the sequence and not just the set. The numbers are enum values in the order of
        // display, so they are not sorted.
        Assert.Equal(
            [20, 3, 16, 2, 8, 15, 4, 12, 18, 6, 10, 17, 19],
            player.Browser.Shown.Select(entry => (int)entry.officialScenario)
        );
        Assert.DoesNotContain(player.Browser.Shown, entry => entry.preview == null || entry.description == "");
        Assert.Equal(!touch, MenuPlayer.Find("New") != null);

        Assert.Equal(Launcher.Badghis, player.Choose("Southern Fever").Play().launchdata.meta);
        Assert.Equal("Medic", Locale.Text("{governor}"));
        game.WinAndLeave();
        var rating = Assert.Single(Scenes.FindAll<MenuPopup>(), it => it.description.Text == "Rate Southern Fever");
        player.Menus.Click(rating.button1);

        player.OpenBrowser().Choose("Southern Fever");
        // The front ends remember the win differently: one shows the best difficulty on its
        // shields, the other keeps the vote given with the first button of the rating popup.
        if (player.Browser is MenuScenarioBrowser2d browser)
            Assert.Equal(Difficulty.Normal, browser.shields.Best);
        else
            Assert.Equal(1, player.Browser.selectedScenario?.vote);
        player.Play();
        // The second victory is what tests "once": the rating was answered after the first, so the
        // question must stay away.
        game.WinAndLeave();
        Assert.False(MenuPlayer.Sees("Rate Southern Fever"));
    }

    [Fact]
    public void Local_scenarios_are_listed_despite_broken_ones_and_can_be_played_and_resumed()
    {
        using var game = TestGame.Boot().ExpectError("Failed to load local scenarios");
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("Local");
        Assert.True(MenuPlayer.Sees("You have no Local Files"));

        // Twelve copies make the list long enough that it has to be read to its end.
        for (int i = 0; i < 12; i++)
            ScenarioPlayer.AddLocalSample($"copy {i}");
        // Three ways to be broken: invalid JSON, an empty file and no file. None may appear or
        // hide the twelve good copies, which is why exactly twelve titles are expected.
        File.WriteAllText(Path.Combine(ScenarioPlayer.AddLocalSample("broken"), "meta.json"), "{ not json");
        File.WriteAllText(Path.Combine(ScenarioPlayer.AddLocalSample("empty"), "meta.json"), "");
        File.Delete(Path.Combine(ScenarioPlayer.AddLocalSample("missing"), "meta.json"));
        // Leaving the tab and returning makes the browser read the folders that were added after
        // it was first opened.
        player.OpenTab("Official").OpenTab("Local").ReadToTheEnd();
        Assert.Equal(Enumerable.Repeat(Sample, 12), player.Titles);

        Assert.False(player.Choose(Sample).Play().launchdata.scenario?.ingameIsPublished);
        game.Driver.PlaceHeadquarters();
        game.PlayTurns(1).SaveAndLoadThroughTheMenu();
        // Looks at the loaded world, so both the custom flag and the scenario's own setting must
        // have survived saving.
        Assert.True(game.World is { launchdata.isCustomScenario: true, simulation.rebel_unmet_concern_spawn: 1 });
    }

    [Theory]
    [InlineData("{\n\"title\": 'Rain' }", "meta.json has a mistake in line 2")]
    [InlineData(null, "No such file or directory")]
    public void A_scenario_that_has_been_damaged_since_it_was_listed_says_why_it_does_not_start(
        string? meta,
        string reason
    )
    {
        using var game = TestGame.Boot().ExpectError("Failed to load scenario");
        string file = Path.Combine(ScenarioPlayer.AddLocalSample("draft"), "meta.json");
        // The scenario is chosen while it is still intact. Damaged earlier, it would not be listed
        // and there would be nothing to play.
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("Local").Choose(Sample);
        File.Delete(file);
        if (meta != null)
            File.WriteAllText(file, meta);

        player.Menus.Click("Play");

        Assert.True(MenuPlayer.Sees(reason));
    }

    [Theory]
    [InlineData("inside.png", true)]
    [InlineData("../outside.png", false)]
    public void A_preview_is_read_only_from_the_images_folder(string name, bool isRead)
    {
        using var game = TestGame.Boot();
        string folder = ScenarioPlayer.AddLocalSample("sample");
        Directory.CreateDirectory(Path.Combine(folder, "images"));
        // The picture is the same in both rows, so only its place decides. "../outside.png" lands
        // in the scenario's own folder, one level above images, where the file exists but must not
        // be read.
        File.Copy(Path.Combine(folder, "images", "drought.jpg"), Path.Combine(folder, "images", name));
        File.WriteAllText(Path.Combine(folder, "meta.json"), $$"""{ "preview": "{{name}}" }""");

        var found = Assert.Single(ScenarioFolders.Read(ScenarioSaver.GetScenarioSaveRoot(), 0, 10).Scenarios);

        Assert.Equal(isRead, found.Preview != null);
    }

    [Fact]
    public void A_tab_that_needs_the_store_offers_signing_in()
    {
        using var game = TestGame.Boot();
        new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("Popular").Menus.Click("Sign in");
        Assert.NotNull(Scenes.Find<SignInPopup>());
    }

    /// <summary>
    /// The value of the first pair counts, whatever its key, and it ends at the next equals sign:
    /// "a=b=c" gives "b". Escapes are decoded, and a different scheme, a different host or a
    /// missing value gives null.
    /// </summary>
    [Theory]
    [InlineData("dovrex://custom-scenario?path=/data/My%20Outpost", "/data/My Outpost")]
    [InlineData("dovrex://custom-scenario?a=b=c", "b")]
    [InlineData("dovrex://custom-scenario?nothing", null)]
    [InlineData("dovrex://other-host?path=/x", null)]
    [InlineData("https://custom-scenario?path=/x", null)]
    public void Only_a_link_to_a_scenario_contains_the_path_of_its_folder(string link, string? path) =>
        Assert.Equal(path, ScenarioLaunchHandler2d.PathOf(link));

    [Fact]
    public void The_link_at_startup_asks_once_and_a_later_one_starts_its_scenario()
    {
        using var game = TestGame.Boot(touch: true);
        var player = new ScenarioPlayer(game.Driver);
        string link = "dovrex://custom-scenario?path=" + ScenarioPlayer.AddLocalSample("lean year");
        DeepLinks.StartupLink = link;

        player.Menus.OpenMenu();
        // The same link now arrives twice, at startup and as an activation, and Single demands one
        // popup for both.
        DeepLinks.Activate(link);
        Assert.Contains("\"lean year\"", Assert.Single(Scenes.FindAll<MenuPopup>()).description.Text);
        // After the refusal the menu is opened again with the startup link still set, and it must
        // not ask a second time.
        player.Menus.Click("No").OpenMenu();
        Assert.Null(Scenes.Find<MenuPopup>());
        // With the startup link cleared, the same address counts as a later one, which asks again
        // and starts the scenario after "Yes".
        DeepLinks.StartupLink = "";

        DeepLinks.Activate(link);
        player.Menus.Settle().Click("Yes");
        Assert.Equal(Sample, player.TakeTheWizard().launchdata.scenario?.meta.title);
    }

    [Fact]
    public void A_linked_scenario_outside_of_the_data_folder_can_be_resumed_and_asks_before_it_replaces_a_save()
    {
        using var game = TestGame.Boot(touch: true);
        var player = new ScenarioPlayer(game.Driver);
        App.sharedSettings.askedToPlayTutorial = true;
        // The parent folder has to exist, because Directory.Move does not create it.
        string elsewhere = Directory.CreateDirectory(Path.Combine(Application.DataFolder, "far")).FullName + "/outpost";
        Directory.Move(ScenarioPlayer.AddLocalSample("outpost"), elsewhere);
        // A second folder of the same name stays in the usual place. If a save were resumed by
        // folder name, it would find this one, and the comparison of paths below would fail.
        File.WriteAllText(ScenarioPlayer.AddLocalSample("outpost") + "/meta.json", """{ "title": "A namesake" }""");

        // The first round leaves a save behind, so the second has to answer the additional
        // question with "New Game".
        foreach (
            string[] answers in (string[][])
                [
                    ["Yes"],
                    ["Yes", "New Game"],
                ]
        )
        {
            player.Menus.OpenMenu();
            // The link ends in a slash, but the path of the launched scenario is expected without
            // it.
            DeepLinks.Activate($"dovrex://custom-scenario?path={elsewhere}/");
            player.Menus.Settle().Click(answers);
            player.TakeTheWizard();
            game.Driver.PlaceHeadquarters();
            game.PlayTurns(1).SaveAndLoadThroughTheMenu();
            Assert.Equal(elsewhere, game.World.launchdata.scenario?.path);
        }
    }

    [Fact]
    public void The_touch_lists_are_empty_if_no_source_is_configured()
    {
        using var game = TestGame.Boot(touch: true).ExpectError("Nothing implemented to handle scenario");
        var player = new ScenarioPlayer(game.Driver).OpenBrowser();
        var browser = player.Menus.TouchMenu.menuScenarioBrowser;

        foreach (var open in (Action[])[browser.OnPopularTab, browser.OnRandomTab])
        {
            open();
            player.Menus.Settle();
            Assert.True(MenuPlayer.Sees("No scenarios were found."));
            // Visits a filled tab after each empty one, so that the next message cannot be a
            // leftover and the browser is shown to recover.
            Assert.NotEmpty(player.OpenTab("Official").Titles);
        }
    }

    [Fact]
    public void Restart_takes_up_what_the_author_has_changed_and_like_a_load_warns_of_changed_scripts()
    {
        using var game = TestGame.Boot().ExpectError("ignoring file: Hail, events.json");
        string folder = ScenarioPlayer.AddLocalSample("sample");
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("Local").Choose(Sample);
        var launch = player.Play().launchdata;
        // Changed in the launch data and not on disk, so a restart has to keep the player's
        // difficulty while it reads the new title from the folder.
        launch.difficulty = Difficulty.Brutal;
        File.WriteAllText(Path.Combine(folder, "meta.json"), """{ "title": "Hail" }""");
        // A line break alters no event, yet it is enough to count as a change of the scripts.
        File.AppendAllText(Path.Combine(folder, "events.json"), "\n");

        App.LoadMenu(new ExitData(launch));
        launch = HeedTheWarning().launchdata;
        Assert.Equal(("Hail", Difficulty.Brutal), (launch.scenario?.meta.title, launch.difficulty));

        // The warning was confirmed for the restart only, so loading a save of the same scenario
        // must show it again.
        Assert.True(App.SaveGameWithMeta(new SaveMeta(game.World, autosave: false), game.World));
        player.Menus.OpenMenu().Click("Load Game").Click(player.Menus.Menu.load.loadSavePanel.action);
        HeedTheWarning();

        // Waits until the popup is there before clicking, since the restart and the load take
        // time, and returns the world that starts afterwards.
        WorldController HeedTheWarning()
        {
            game.Driver.Await("the warning", () => MenuPlayer.Sees("were changed after its last check"));
            return player.Menus.Settle().Click("OK").AwaitGame();
        }
    }

    [Fact]
    public void A_save_of_a_scenario_that_has_changed_since_loads_only_when_the_player_insists()
    {
        using var game = TestGame.Boot();
        ScenarioPlayer.AddLocalSample("sample");
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("Local").Choose(Sample);
        var meta = new SaveMeta(player.Play(), autosave: false);
        // A single tick of difference is enough to make the save outdated.
        meta.scenarioVersion++;
        player.Menus.OpenMenu();
        List<string> loaded = [];

        foreach (string answer in (string[])["Cancel", "Continue Anyway"])
        {
            // The callback records the answer of its own round, so the list tells which click has
            // loaded the game. It runs after the click or, with "Cancel", not at all.
            SavedScenario.Load(meta, _ => loaded.Add(answer));
            player.AwaitLoading();
            player.Menus.Click(answer);
        }

        Assert.Equal(["Continue Anyway"], loaded);
    }
}
