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
        }
    }

    void TabsWithoutAHub(ScenarioPlayer browsing)
    {
        Show("Popular", "no hub");
        browsing.OpenTab("Local");
        Shoot("local empty");
        Show("Where Do They Go?", "local notice");
        ScenarioPlayer.AddLocalSample("sample");
        browsing.OpenTab("Browse Local Files").Choose("The Lean Year");
        Shoot("local");
    }
}
