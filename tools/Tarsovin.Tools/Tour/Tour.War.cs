namespace Tarsovin.Tools;

partial class Tour
{
    const int MiddleOfTheWar = 200;

    /// <summary>A game played well, looked at in its middle, after a load, and when it is won.</summary>
    void War()
    {
        Begin(Launcher.FloodPlains, launch => launch.difficulty = Difficulty.Casual);
        var governor = new SensiblePlayer(game, null);
        void PlayUntil(string what, Func<bool> condition)
        {
            for (int last = game.Turn + 600; !condition(); game.PlayTurns(1))
            {
                if (game.Turn > last || World.playerScoreCard != null)
                    throw new TimeoutException($"The game went by without {what}.");
                governor.TakeTurn();
            }
        }

        PlayUntil("a decision", () => World.gameDecisions.engaged.Count > 0);
        Decide();
        game.Await("an event", () => Hud.eventPopup.IsOpen() || TakeTurnOnce(governor), 600);
        Shoot("event");
        player.Click("OK");
        PlayUntil("a fight", () => World.zones.Any(zone => zone.simulation.fight_active));
        Battle(World.zones.First(zone => zone.simulation.fight_active));
        PlayUntil("its middle", () => game.Turn >= MiddleOfTheWar);

        Expect(game.QuickSave());
        game.Reload();
        game.PlayTurns(1);
        Pause();
        Shoot("middle");
        ZoneOverview();
        Initiatives();
        Region();
        player.Press(Key.Tab);
        Shoot("news");
        CloseWindow();
        player.Press(Key.Alpha1);

        PlayUntil("its later years", () => game.Turn >= 3 * MiddleOfTheWar / 2 || World.simulation.stability > 70);
        map.AwaitClearView();
        Shoot("late");
        End(won: true);
        player.Click("Main Menu").Settle();
        for (int shown = 0; shown < 10 && Scenes.Find<MenuPopup>() != null; shown++)
        {
            Shoot("unlocked");
            Back();
        }
        Expect(UnlockManager.IsAvailable(Launcher.All[1].unlockable_ident));
        player.Click("Statistics");
        ShowEach("statistics", "Maps", "Campaign", "All Games");
    }

    int turnTaken;

    bool TakeTurnOnce(SensiblePlayer governor)
    {
        if (turnTaken != game.Turn)
            governor.TakeTurn();
        turnTaken = game.Turn;
        return false;
    }

    void Pause()
    {
        map.AwaitClearView();
        host.Tap(Key.Space);
        RestPointer();
    }

    void Decide()
    {
        map.AwaitClearView();
        Shoot("decision waiting");
        host.Click(MapPlayer.OnScreen(The<DecisionToken>()));
        player.Settle();
        Shoot("decision");
        var window = Hud.decisionWindow;
        player.Click(window.buttons.First(card => card.option is { isLocked: false }).button);
        Shoot("decision being made");
        game.Await("the outcome", () => window.outcomes.Count > 0 || !window.IsOpen(), 5);
        player.Settle();
        while (window.IsOpen())
        {
            Shoot("outcome");
            player.Click("Continue");
        }
    }

    void Battle(ZoneController zone)
    {
        Pause();
        map.Select(zone);
        player.Settle();
        Shoot("battle");
        player.Press(Key.R);
        Shoot("overview of a battle");
        CloseWindow();
        player.Press(Key.Alpha1);
    }

    void ZoneOverview()
    {
        map.Select(Home);
        player.Settle();
        Shoot("zone selected");
        player.Press(Key.R);
        Shoot("zone overview");
        Show("About this zone");
        Back();
        if (Hud.zoneOverview.IsOpen())
            CloseWindow();
    }

    void Initiatives()
    {
        player.Press(Key.Q).Click("Overview");
        Develop();
        ShowEach("initiatives", "Overview", "Civilian", "Government", "Military");
        CloseWindow();
    }

    void Region()
    {
        player.Click("Region");
        ShowEach("map", "Stability", "Population", "Insurgents", "Terrain", "Roads", "Access", "Zones");
        ShowEach("region", "Security", "Reputation");
        player.Click("Statistics");
        foreach (var graph in Hud.region.stats.graphButtons)
        {
            player.Click(graph);
            Shoot($"graph {graph.Label.Text}");
        }
        CloseWindow();
    }
}
