namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>The browser with no hub, and each official scenario's opening.</summary>
    void Scenarios()
    {
        var browsing = new ScenarioPlayer(game);
        if (FrontEnd.IsTouch)
        {
            player.Click("Play", "No");
            Show("Scenarios", "warning");
            Show("Continue", "way in");
        }
        browsing.OpenBrowser();
        RestPointer();
        Shoot("official");
        if (!FrontEnd.IsTouch)
            TabsWithoutAHub(browsing);

        foreach (string title in browsing.OpenBrowser().ReadToTheEnd().Titles.ToList())
        {
            browsing.OpenBrowser().Choose(title);
            RestPointer();
            Shoot(title);
            var launch = browsing.Play().launchdata;
            game.Await("the briefing", Hud.eventPopup.IsOpen);
            player.Settle();
            var promised = launch.scenario?.overview ?? throw new InvalidOperationException("No scenario started.");
            Expect(Hud.eventPopup.title.Text == Locale.Text(promised.first_popup_title));
            Expect(promised.scenario_map_selection is 0 || launch.meta.ident == $"{promised.scenario_map_selection}");
            Expect(launch.partner == (Partner.Find(promised.scenario_governor_selection) ?? Partner.CivilServant));
            Shoot($"{title} opening");
            if (title is "Flying Fortress" or "The Omnigovernor")
                OwnInitiatives(title);
        }
    }

    void OwnInitiatives(string title)
    {
        game.PlaceHeadquarters();
        game.PlayTurns(2);
        map.AwaitClearView();
        Shoot($"{title} map");
        Show("Operation", $"{title} operation");
        ShowEach(title, "Government", "Military");
    }

    /// <summary>The tabs that a hub fills.</summary>
    void SharedScenarios()
    {
        using var hub = new LocalHub();
        hub.AddScenarios(9, "dam", "convoy", "cave", "opiumfield", "scenario_oilrigs", "fort", "vip");
        hub.SignIn("Mira");
        var browsing = new ScenarioPlayer(game).OpenBrowser();
        string installed = FrontEnd.IsTouch ? "Downloaded" : "Subscribed";

        StageVotes(hub, browsing.OpenTab("New").Browser.Shown);
        ShowList($"{installed} empty", browsing.OpenTab(installed));
        ShowList("new", browsing.OpenTab("New").Choose(SampleHubContent.TitleOf(7)));
        player.Click(FrontEnd.IsTouch ? "Download" : "Subscribe");
        game.Await("the download", () => MenuPlayer.Find("Play") != null);
        browsing.OpenTab(installed).Choose(SampleHubContent.TitleOf(7));
        Shoot(installed);
        if (FrontEnd.IsTouch)
        {
            Peek("Delete");
            Show("Search", "search words");
            player.Click("Back");
        }
        else
        {
            browsing.OpenTab("Popular").Choose(browsing.Titles.First());
            Show("I like it", "popular");
        }
        ShowList("search", browsing.Search("harvest").Choose(SampleHubContent.TitleOf(1)));

        browsing.OpenBrowser().Choose("Manhunt").Play();
        game.PlaceHeadquarters();
        End(won: true);
        player.Click(FrontEnd.IsTouch ? "Main Menu" : "Scenario Menu").Settle();
        Expect(MenuPlayer.Sees("Rate Manhunt"));
        Shoot("rating");
        SteamManager.SignOut();
    }

    static void StageVotes(LocalHub hub, List<ScenarioBrowserEntry> listed)
    {
        foreach (var (place, name) in ((string[])["Tomas", "Noor", "Ilya"]).Index())
        {
            var critic = hub.AddPlayer(name);
            foreach (var (index, entry) in listed.Index())
                critic.Send(calls => calls.SetVote((long)entry.publishID, new(index % 3 > place ? -1 : 1)));
            critic.Echo().Wait();
            critic.Close();
        }
    }

    void ShowList(string name, ScenarioPlayer browsing)
    {
        game.Await("the pictures", () => browsing.Browser.Shown.TrueForAll(entry => entry.preview != null));
        RestPointer();
        Shoot(name);
    }

    void TabsWithoutAHub(ScenarioPlayer browsing)
    {
        Show("Popular", "no hub");
        browsing.OpenTab("Local");
        Shoot("local empty");
        Show("Open Scenario Creator", "local notice");
        ScenarioPlayer.AddLocalSample("sample");
        browsing.OpenTab("Browse Local Files").Choose("Test Event");
        Shoot("local");
    }
}
