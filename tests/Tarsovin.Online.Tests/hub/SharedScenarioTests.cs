/*
 * Plays through the scenario browsers, with touch and without, from listing and searching to
 * installing, voting and reporting. The nested fixture fills one hub that all tests share, and
 * SignedIn connects a freshly booted game to it and opens the browser. Tests that publish, update
 * or remove scenarios start a hub of their own, so the number and order of the shared ones stay as
 * expected. A ScenarioPlayer clicks through the menus, and the results are read from the browser's
 * list and the visible texts.
 */
namespace Tarsovin.Online.Tests;

/// <summary>The scenario browsers with a real hub that has 120 scenarios.</summary>
public sealed class SharedScenarioTests : IClassFixture<SharedScenarioTests.Store>
{
    const int Stocked = 120;

    readonly LocalHub hub;

    public SharedScenarioTests(Store store) => hub = store.Hub;

    public sealed class Store : IDisposable
    {
        /// <summary>
        /// The hub is created by the property's initializer, which runs before this body. The game
        /// is needed only while the scenarios are added and is gone before a test boots its own.
        /// </summary>
        public Store()
        {
            using var game = TestGame.Boot();
            Hub.AddScenarios(Stocked);
        }

        public LocalHub Hub { get; } = new();

        public void Dispose() => Hub.Dispose();
    }

    [Theory]
    [InlineData(false, "New", Stocked)]
    [InlineData(false, "Popular", 65)]
    [InlineData(false, "Search", Stocked)]
    [InlineData(true, "New", Stocked)]
    public void A_list_of_scenarios_loads_all_pages_without_duplicates(bool touch, string tab, int count)
    {
        using var game = TestGame.Boot(touch: touch);
        var player = SignedIn(game).OpenTab(tab).ReadToTheEnd();

        // Equal counts with and without duplicates show that no page was loaded twice, and the
        // expected number shows that none was left out.
        Assert.Equal((count, count), (player.Titles.Count(), player.Titles.Distinct().Count()));
        Assert.Equal(count, player.Browser.scroller.GetNumberOfCells());
        // The newest scenario comes first, so the titles run from number 119 down to 0.
        if (tab == "New")
            Assert.Equal(Enumerable.Range(0, Stocked).Reverse().Select(SampleHubContent.TitleOf), player.Titles);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Search_narrows_the_list(bool touch)
    {
        using var game = TestGame.Boot(touch: touch);
        var player = SignedIn(game).Search("bitter").ReadToTheEnd();
        Assert.Equal(12, player.Titles.Count());
        Assert.All(player.Titles, title => Assert.Contains("Bitter", title));

        player.Search("nothing of the kind");
        Assert.True(MenuPlayer.Sees("No scenarios were found."));
    }

    [Fact]
    public void Filters_reduce_the_list_and_replies_for_earlier_filters_are_ignored()
    {
        using var game = TestGame.Boot();
        var player = SignedIn(game).OpenTab("New");
        var browser = player.Menus.Menu.MenuScenariosBrowser;

        browser.categoryDropdown.Value = (int)ScenarioCategory.Type.SciFi;
        Assert.Equal(40, player.ReadToTheEnd().Titles.Count());

        // Starts a request for the 40 science fiction scenarios and changes the language before
        // its reply is handled. If that late reply were accepted, the list would show more than
        // the 10 that match both filters.
        browser.ReloadGui();
        browser.languageDropdown.Value = 2;
        Assert.Equal(10, player.ReadToTheEnd().Titles.Count());
        Assert.All(browser.Shown, entry => Assert.Contains("Sci-Fi, Français", entry.tags));
    }

    [Theory]
    [InlineData(false, "Subscribe", "Subscribed")]
    [InlineData(true, "Download", "Downloaded")]
    public void A_shared_scenario_can_be_installed_and_played_and_saved_and_loaded(
        bool touch,
        string install,
        string installedTab
    )
    {
        using var game = TestGame.Boot(touch: touch);
        var player = SignedIn(game).OpenTab("New");
        var (wanted, other) = (player.Browser.Shown[2], player.Browser.Shown[1]);
        player.Choose(wanted.title).Menus.Click(install);
        // Selects another scenario right after the installation. The play button must follow the
        // selection and not the scenario that was just installed.
        player.Choose(other.title);
        Assert.Null(MenuPlayer.Find("Play"));

        player.Choose(wanted.title).Play();
        game.Driver.PlaceHeadquarters();
        game.PlayTurns(2).SaveAndLoadThroughTheMenu();
        var scenario = game.World.launchdata.scenario;
        // Checked after saving and loading, so both the title and the id must be part of the saved
        // game.
        Assert.Equal((wanted.title, $"{wanted.publishID}"), (scenario?.meta.title, scenario?.ingamePublishId));

        // The request to rate the scenario after a game is expected only in the version without
        // touch.
        if (!touch)
        {
            game.WinAndLeave();
            Assert.True(MenuPlayer.Sees($"Rate {wanted.title}"));
        }
        Assert.Equal([wanted.title], player.OpenBrowser().OpenTab(installedTab).Titles);
        // The click on "Delete" is evaluated before the argument of the next click, so the pop-up
        // already exists when it is looked up. Its second button confirms.
        player.Choose(wanted.title).Menus.Click("Delete").Click(Assert.Single(Scenes.FindAll<MenuPopup>()).button2);
        Assert.True(
            MenuPlayer.Sees(
                touch ? "You have not downloaded any scenarios." : "You haven't subscribed to any scenarios."
            )
        );
    }

    [Fact]
    public void A_newer_version_of_an_installed_scenario_is_offered_even_with_a_new_title_and_replaces_it()
    {
        using var game = TestGame.Boot();
        // A separate hub, because the test publishes scenarios that would upset the counts in the
        // shared one.
        using var store = new LocalHub();
        store.SignIn("Reader");
        var author = Publisher.SignUp(store.Root, "Author");
        string draft = ScenarioPlayer.AddLocalSample("draft");

        Publish("The Ford", "One bridge.");
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("New").Choose("The Ford");
        player.Menus.Click("Subscribe");
        // The installed version is the latest one, so no update may be offered yet.
        Assert.Null(MenuPlayer.Find("Update"));

        // The hub stores times in seconds, so set the first version's date to an earlier century.
        ulong id = Assert.Single(player.Browser.Shown).publishID;
        string record = Path.Combine(VantorUGC.DownloadOf(id), "record.json");
        File.WriteAllText(record, File.ReadAllText(record).Replace("/20", "/19"));
        // Publishes the same draft again, so the scenario keeps its id although title and
        // description change.
        Publish("The Crossing", "Two bridges.");
        game.Restart();
        player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("Subscribed");
        var browser = player.Menus.Menu.MenuScenariosBrowser;
        Assert.True(IsMarked());
        // The list shows the old title until the update is installed, so the scenario must be
        // chosen by that name.
        player.Choose("The Ford").Menus.Click(browser.updateButton);
        Assert.True(MenuPlayer.Sees("Two bridges."));
        // Reads the installed file as well, because the browser could show the new description
        // without having replaced anything.
        Assert.Contains("Two bridges.", File.ReadAllText(Path.Combine(VantorUGC.FolderOf(id), MetaVariables.filename)));
        player.Choose("The Crossing");
        Assert.Equal((true, false), (MenuPlayer.Find("Play") != null, MenuPlayer.Find("Update") != null));

        // Looks only at the first row, which is enough because a single scenario is installed.
        bool IsMarked() => Assert.IsType<ScenarioBrowserItem3d>(browser.scroller.GetCellViewAt(0)).update.Active;

        void Publish(string title, string description)
        {
            var meta = new MetaVariables
            {
                title = title,
                description = description,
                preview = "none.png",
            };
            ScenarioVariables.Run(meta.Save(draft));
            Assert.Null(author.Publish(draft).GetLocalisedError());
        }
    }

    [Theory]
    [InlineData(false, "Subscribe")]
    [InlineData(true, "Download")]
    public void A_scenario_that_was_removed_from_the_hub_is_reported_and_leaves_the_list(bool touch, string install)
    {
        using var game = TestGame.Boot(touch: touch);
        using var store = new LocalHub();
        store.SignIn("Reader");
        var author = Publisher.SignUp(store.Root, "Author");
        string draft = ScenarioPlayer.AddLocalSample("draft");
        author.Publish(draft);
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("New").Choose("Test Event");

        // Removed while the browser still lists it, so the installation asks for something that
        // the hub no longer has.
        author.Unpublish(draft);
        player.Menus.Click(install);

        Assert.True(MenuPlayer.Sees("This scenario is no longer in the store."));
        player.Menus.Click("OK");
        Assert.Empty(player.Titles);
    }

    [Fact]
    public void An_installed_scenario_that_was_removed_from_the_hub_keeps_its_picture()
    {
        using var game = TestGame.Boot();
        using var store = new LocalHub();
        store.SignIn("Reader");
        var author = Publisher.SignUp(store.Root, "Author");
        string draft = ScenarioPlayer.AddLocalSample("draft");
        author.Publish(draft);
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("New").Choose("Test Event");
        player.Menus.Click("Subscribe");

        // The hub can't supply the scenario any more, so the picture must be available without its
        // entry in the store.
        author.Unpublish(draft);
        player.OpenTab("Subscribed").Choose("Test Event");

        Assert.NotNull(player.Browser.selectedScenario?.preview);
    }

    [Theory]
    [InlineData(false, "Subscribe", "Subscribed")]
    [InlineData(true, "Download", "Downloaded")]
    public void An_installed_scenario_can_be_played_after_signing_out(bool touch, string install, string installedTab)
    {
        using var game = TestGame.Boot(touch: touch);
        // The last scenario added is the newest and therefore stands at the top of the "New" tab.
        string title = SampleHubContent.TitleOf(Stocked - 1);
        var player = SignedIn(game).OpenTab("New").Choose(title);
        player.Menus.Click(install);

        SteamManager.SignOut();
        // After the restart nobody signs in again, so list and scenario must come from what was
        // installed.
        game.Restart();

        new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab(installedTab).Choose(title).Play();
    }

    [Fact]
    public void A_vote_changes_the_stars_that_another_player_sees()
    {
        string title = SampleHubContent.TitleOf(Stocked - 1);
        // The voter's game has to end before the next one boots. No other test votes on the shared
        // hub, so the scenario starts with 0 stars here.
        using (var voter = TestGame.Boot())
        {
            var player = SignedIn(voter).OpenTab("New").Choose(title);
            Assert.Equal(0, StarsOfTheFirst(player));
            player.Menus.Click("I like it");
            Assert.Equal(1, player.OpenBrowser().OpenTab("New").Choose(title).Browser.selectedScenario?.vote);
        }

        using var game = TestGame.Boot();
        var other = SignedIn(game).OpenTab("Popular").Choose(title);
        // One vote lifts the scenario to the top of "Popular" with five stars, but the second
        // player's own vote is still 0.
        Assert.Equal(
            (title, 5, 0),
            (other.Titles.First(), StarsOfTheFirst(other), other.Browser.selectedScenario?.vote)
        );
    }

    [Fact]
    public void An_installed_scenario_shows_its_current_rating()
    {
        using var game = TestGame.Boot();
        using var store = new LocalHub();
        store.SignIn("Reader");
        Publisher.SignUp(store.Root, "Author").Publish(ScenarioPlayer.AddLocalSample("draft"));
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("New").Choose("Test Event");
        player.Menus.Click("Subscribe");
        Assert.Equal(0, StarsOfTheFirst(player));

        player.Menus.Click("I like it");

        // The scenario was installed when it had no stars. The five now shown must come from the
        // hub and not from the time of the installation.
        Assert.Equal(5, StarsOfTheFirst(player.OpenTab("Subscribed")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_unavailable_hub_is_reported_in_the_browser(bool touch)
    {
        using var game = TestGame.Boot(touch: touch);
        // Only the browser without touch logs this error, and it must be announced before it
        // happens.
        if (!touch)
            game.ExpectError("Failed to retrieve subscribed workshop items");
        // Nothing listens on this port, so the connection is refused at once instead of running
        // into a timeout.
        SteamManager.Profile.Address = "127.0.0.1:1";
        new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("New");

        Assert.True(MenuPlayer.Sees("The scenario store did not answer."));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_buttons_for_reports_and_for_the_workshop_open_the_hubs_page_or_the_communitys_site(bool touch)
    {
        using var game = TestGame.Boot(touch: touch);
        var player = SignedIn(game).OpenTab("New").Choose(SampleHubContent.TitleOf(Stocked - 1));
        player.Menus.Click("Report", "OK");
        // Without a configured community address, reports lead to the page of the hub itself.
        Assert.StartsWith($"{hub.Root}/sharedfiles/filedetails/?id=", game.Host.OpenedUrls.Single());

        using TestAddress site = new("COMMUNITY_URL", "https://example.org/"),
            app = new("COMMUNITY_APP_ID", "77");
        player.OpenTab("Official");
        // The official scenarios don't come from the hub, so there is nothing to report.
        Assert.Null(MenuPlayer.Find("Report"));
        player
            .OpenTab("New")
            .Choose(SampleHubContent.TitleOf(Stocked - 1))
            .Menus.Click("Report", "Cancel", "Report", "OK");
        ulong? id = player.Browser.selectedScenario?.publishID;
        Assert.Equal($"https://example.org/sharedfiles/filedetails/?id={id}&searchtext=", game.Host.OpenedUrls[^1]);
        // The button for the workshop is part of the browser without touch only.
        if (touch)
            return;
        player.OpenTab("Subscribed").Menus.Click("Visit the Workshop");
        Assert.Equal("https://example.org/app/77/workshop/", game.Host.OpenedUrls[^1]);
    }

    [Fact]
    public void An_installation_without_a_folder_can_be_repeated()
    {
        using var game = TestGame.Boot();
        var player = SignedIn(game).OpenTab("New").Choose(SampleHubContent.TitleOf(Stocked - 1));
        var browser = player.Menus.Menu.MenuScenariosBrowser;
        // Sets the buttons to a running download by hand, although nothing was requested.
        browser.RefreshPlayButtonUI(isInstalled: false, isDownloading: true);

        // Reports an installation for which no folder exists. The browser must return to
        // "Subscribe", and a second attempt must succeed.
        browser.OnInstall(browser.Shown[0].publishID);

        player.Menus.Settle().Click("Subscribe");
        Assert.NotNull(MenuPlayer.Find("Play"));
    }

    [Fact]
    public void A_cancelled_download_installs_nothing()
    {
        using var game = TestGame.Boot(touch: true);
        var player = SignedIn(game).OpenTab("New");

        player.Browser.GoPlay();
        // Closing the only pop-up cancels the download that has just begun.
        Assert.Single(Scenes.FindAll<MenuPopup>()).Close();
        // Gives the cancelled download time to finish, so that a late installation would be
        // noticed.
        game.Host.Step(60);

        Assert.Empty(player.OpenTab("Downloaded").Titles);
    }

    /// <summary>
    /// Reads the first row of the list, so the caller must make sure that the scenario in question
    /// is at the top.
    /// </summary>
    static int StarsOfTheFirst(ScenarioPlayer player) =>
        Assert.IsType<ScenarioBrowserItem3d>(player.Browser.scroller.GetCellViewAt(0)).stars.Lit;

    ScenarioPlayer SignedIn(TestGame game)
    {
        // Uses the shared hub. Tests with their own hub have to sign in there themselves and must
        // not call this.
        hub.SignIn("Reader");
        return new ScenarioPlayer(game.Driver).OpenBrowser();
    }
}
