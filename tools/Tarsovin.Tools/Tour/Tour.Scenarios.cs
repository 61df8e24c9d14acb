/*
 * Tours the scenario browser, first without a hub and then with a local one, and starts games from
 * it. Scenarios plays the official entries in turn and checks that the opening matches what the
 * overview of the scenario promised. SharedScenarios fills a LocalHub with samples and votes, then
 * downloads, searches, and wins a game to reach the rating page. Both steer the browser through
 * ScenarioPlayer, while ShowList holds a picture back until the previews have loaded.
 */
using static com.vantorstudios.foundation.MetaVariables.OfficialScenario;

namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>The browser with no hub, and each official scenario's opening.</summary>
    void Scenarios()
    {
        var scenarios = new ScenarioPlayer(game);
        if (FrontEnd.IsTouch)
        {
            player.Click("Play", "No");
            Show("Scenarios", "warning");
            Show("Continue", "way in");
        }
        scenarios.OpenBrowser();
        RestPointer();
        TakePicture("official");
        if (!FrontEnd.IsTouch)
            TabsWithoutAHub(scenarios);

        // ToList fixes the titles before the first game starts, because the body reopens the
        // browser while the loop is still running. Reopening is needed since the previous pass
        // ended inside a game.
        foreach (string title in scenarios.OpenBrowser().ReadToTheEnd().Titles.ToList())
        {
            scenarios.OpenBrowser().Choose(title);
            RestPointer();
            TakePicture(title);
            var launch = scenarios.Play().launchdata;
            game.Await("the briefing", Hud.eventPopup.IsOpen);
            player.Settle();
            var promised = launch.scenario?.overview ?? throw new InvalidOperationException("No scenario started.");
            Expect(Hud.eventPopup.title.Text == Locale.Text(promised.first_popup_title));
            // A map selection of 0 passes with any map. Otherwise the number written as text must
            // be the map's ident, so 3 needs "3".
            Expect(promised.scenario_map_selection is 0 || launch.meta.ident == $"{promised.scenario_map_selection}");
            // A governor selection that Partner.Find does not know must have led to the civil
            // servant.
            Expect(launch.partner == (Partner.Find(promised.scenario_governor_selection) ?? Partner.CivilServant));
            TakePicture($"{title} opening");
            if (launch.scenario.meta.officialScenario is FlyingFortress or Omnigovernor)
                OwnInitiatives(title);
        }
    }

    /// <summary>
    /// Expects a scenario that has just started, since it places the headquarters itself. The title
    /// goes into the picture names to keep the scenarios apart.
    /// </summary>
    void OwnInitiatives(string title)
    {
        game.PlaceHeadquarters();
        game.PlayTurns(2);
        map.AwaitClearView();
        TakePicture($"{title} map");
        Show("Operation", $"{title} operation");
        ShowEach(title, "Government", "Military");
    }

    /// <summary>The tabs that a hub fills.</summary>
    void SharedScenarios()
    {
        // The hub is disposed when the method is left, also by an exception.
        using var hub = new LocalHub();
        hub.AddScenarios(9, "dam", "convoy", "cave", "opiumfield", "scenario_oilrigs", "fort", "vip");
        hub.SignIn("Mira");
        var scenarios = new ScenarioPlayer(game).OpenBrowser();
        string installed = FrontEnd.IsTouch ? "Downloaded" : "Subscribed";

        StageVotes(hub, scenarios.OpenTab("New").Browser.Shown);
        ShowList($"{installed} empty", scenarios.OpenTab(installed));
        ShowList("new", scenarios.OpenTab("New").Choose(SampleHubContent.TitleOf(7)));
        player.Click(FrontEnd.IsTouch ? "Download" : "Subscribe");
        // The Play button takes the place of a progress check: once it can be found, the download
        // counts as done.
        game.Await("the download", () => MenuPlayer.Find("Play") != null);
        scenarios.OpenTab(installed).Choose(SampleHubContent.TitleOf(7));
        TakePicture(installed);
        if (FrontEnd.IsTouch)
        {
            ShowAndGoBack("Delete");
            Show("Search", "search words");
            player.Click("Back");
        }
        else
        {
            scenarios.OpenTab("Popular").Choose(scenarios.Titles.First());
            Show("I like it", "popular");
        }
        ShowList("search", scenarios.Search("harvest").Choose(SampleHubContent.TitleOf(1)));

        // The title chosen here must be the one that the rating page names below.
        scenarios.OpenBrowser().Choose("Manhunt").Play();
        game.PlaceHeadquarters();
        End(won: true);
        player.Click(FrontEnd.IsTouch ? "Main Menu" : "Scenario Menu").Settle();
        Expect(MenuPlayer.Sees("Rate Manhunt"));
        TakePicture("rating");
        SteamManager.SignOut();
    }

    /// <summary>
    /// Gives the entries different scores. An entry whose index leaves 0 when divided by 3 gets
    /// three votes up; with 1, Tomas votes it down and it ends at +1; with 2, Tomas and Noor do and
    /// it ends at -1.
    /// </summary>
    static void StageVotes(LocalHub hub, List<ScenarioBrowserEntry> listed)
    {
        foreach (var (place, name) in ((string[])["Tomas", "Noor", "Ilya"]).Index())
        {
            var critic = hub.AddPlayer(name);
            foreach (var (index, entry) in listed.Index())
                critic.Send(calls => calls.SetVote((long)entry.publishID, new(index % 3 > place ? -1 : 1)));
            // The echo is awaited before closing, so that the votes sent ahead of it are not cut
            // off.
            critic.Echo().Wait();
            critic.Close();
        }
    }

    void ShowList(string name, ScenarioPlayer scenarios)
    {
        // TrueForAll holds for an empty list, so the picture of a tab without entries is not held
        // up.
        game.Await("the pictures", () => scenarios.Browser.Shown.TrueForAll(entry => entry.preview != null));
        RestPointer();
        TakePicture(name);
    }

    void TabsWithoutAHub(ScenarioPlayer scenarios)
    {
        Show("Popular", "no hub");
        scenarios.OpenTab("Local");
        TakePicture("local empty");
        Show("Open Scenario Creator", "local notice");
        // The sample is added after the picture of the empty tab, and is then found under its
        // title, "Test Event".
        ScenarioPlayer.AddLocalSample("sample");
        scenarios.OpenTab("Browse Local Files").Choose("Test Event");
        TakePicture("local");
    }
}
