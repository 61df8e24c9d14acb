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
            browsing.Play();
            game.Await("the briefing", Hud.eventPopup.IsOpen);
            player.Settle();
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
