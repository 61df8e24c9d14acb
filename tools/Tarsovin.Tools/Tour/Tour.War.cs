/*
 * Plays a whole war on the desktop front end, from the menu to a staged victory, and holds the
 * helpers that other chapters share. War alternates between GovernUntil, which lets an automatic
 * player run the game until a condition holds, and methods that picture what has come up: a
 * decision, a battle, the windows. GovernUntil needs time to be running, so whatever pauses the
 * game has to set it going again first. ShowUnlocks and Spoils work in the menu after the end.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>
    /// Callers pair these turns with a second condition, such as high stability, that can end the
    /// wait sooner.
    /// </summary>
    const int MiddleOfTheWar = 260;
    const int LateInTheWar = 400;
    const float ReputationKept = 30;

    /// <summary>A game played well, looked at in its middle, after a load, and at its staged victory.</summary>
    void War()
    {
        StartFromTheMenu();
        game.PlaceHeadquarters();
        GovernUntil("a decision", () => World.gameDecisions.engaged.Count > 0);
        Decide();
        GovernUntil("an event", () => Hud.eventPopup.IsOpen());
        TakePicture("event");
        player.Settle().Click("OK");
        GovernUntil("a fight", () => Battlefield != null && Hud.CanShowDialog() && Hud.hideUI.Available());
        Battle();

        GovernUntil("the middle of the war", () => game.Turn >= MiddleOfTheWar || World.simulation.stability > 60);
        Expect(game.QuickSave());
        game.Reload();
        game.PlayTurns(1);
        Pause();
        TakePicture("middle");
        ZoneOverview();
        Initiatives();
        Region();
        Show("News");
        CloseWindow();
        player.Press(Key.Alpha1);

        GovernUntil("its later years", () => game.Turn >= LateInTheWar || World.simulation.stability > 90);
        map.AwaitClearView();
        TakePicture("late");
        End(won: true);
        Spoils();
    }

    /// <summary>
    /// Searches the zones at each use and gives null when no fight is going on. A fight can end
    /// between two uses, so callers fall back on Home.
    /// </summary>
    ZoneController? Battlefield => World.zones.Find(zone => zone.simulation.fight_active);

    // The tour is no test of balance, so the automatic player can neither run out of Reputation nor lose its
    // headquarters.
    void GovernUntil(string what, Func<bool> condition)
    {
        var sensiblePlayer = new SensiblePlayer(game, null);
        // Starting from the present turn means that the automatic player first acts when the turn
        // changes, and then once per change, however often the condition is checked.
        int turnTaken = game.Turn;
        World.simulation.invincible_fort_hq = true;
        game.Await(
            what,
            () =>
            {
                // The condition is tested before interruptions are handled. Otherwise a popup that
                // the caller waits for, as with "an event", would be dismissed before it was
                // noticed.
                if (condition())
                    return true;
                if (Hud.eventPopup.IsOpen() || Hud.decisionWindow.IsOpen())
                    game.HandleInterruptions();
                if (turnTaken != game.Turn)
                    sensiblePlayer.TakeTurn();
                turnTaken = game.Turn;
                // Makes up what is missing to 30: at a reputation of 22 it adds 8, at 30 or more
                // nothing.
                World.simulation.no_progress_auth += MathF.Max(0, ReputationKept - World.simulation.authority);
                return false;
            },
            seconds: 900
        );
    }

    /// <summary>
    /// Needs the screen at the end of a game, where Main Menu can be clicked. At most ten popups
    /// are closed, so one that refuses to go cannot hold the loop forever. The checks then expect
    /// the second map and the second governor to be available.
    /// </summary>
    void ShowUnlocks()
    {
        player.Click("Main Menu").Settle();
        for (int shown = 0; shown < 10 && Scenes.Find<MenuPopup>() != null; shown++)
        {
            TakePicture("unlocked");
            Back();
        }
        Expect(UnlockManager.IsAvailable(Launcher.All[1].unlockable_ident));
        Expect(UnlockManager.IsAvailable(Partner.All[1].unlockable_ident));
    }

    void Spoils()
    {
        ShowUnlocks();
        Show("Statistics", "leaderboards");
        Show("Statistics");
        ShowEach("statistics", "Campaign", "Maps");
        Show(Launcher.FloodPlains.region_name, "statistics of a map");
    }

    void Pause()
    {
        map.AwaitClearView();
        host.Tap(Key.Space);
        RestPointer();
    }

    /// <summary>
    /// Needs a decision waiting on the map. The token is looked up again after the deadline has
    /// passed, and the first option that is not locked is chosen.
    /// </summary>
    void Decide()
    {
        map.AwaitClearView();
        TakePicture("decision waiting");
        LetTheDeadlinePass(FindShown<DecisionToken>());
        TakePicture("decision overdue");
        map.Click(MapPlayer.OnScreen(FindShown<DecisionToken>()));
        player.Settle();
        TakePicture("decision");
        var window = Hud.decisionWindow;
        player.Click(window.buttons.First(card => card.option is { isLocked: false }).button);
        TakePicture("decision being made");
        // A decision may close its window without an outcome, so that ends the wait too, and the
        // loop below then takes no picture.
        game.Await("the outcome", () => window.outcomes.Count > 0 || !window.IsOpen(), 5);
        player.Settle();
        while (window.IsOpen())
        {
            TakePicture("outcome");
            player.Click("Continue");
        }
    }

    /// <summary>
    /// Moves the start of the decision back instead of waiting: with a deadline of 10 it began 11
    /// earlier and is overdue by 1. The decisions must be processed before the token is redrawn, so
    /// that it shows the new state.
    /// </summary>
    void LetTheDeadlinePass(DecisionToken token)
    {
        token.decision.engagedtime -= token.decision.decision.meta.deadline + 1;
        World.gameDecisions.ProcessEngaged();
        token.ConfigureGraphics();
        host.Step(180);
    }

    void Battle()
    {
        var zone = Battlefield ?? Home;
        // Space stops the game for the pictures, and key 1 at the end sets it going again for the
        // next GovernUntil.
        host.Tap(Key.Space);
        map.AwaitClearView();
        map.Select(zone);
        player.Settle();
        TakePicture("battle");
        player.Press(Key.R);
        TakePicture("overview of a battle");
        CloseWindow();
        player.Press(Key.Alpha1);
    }

    void ZoneOverview()
    {
        map.Select(Home);
        player.Settle();
        TakePicture("zone selected");
        player.Press(Key.R);
        TakePicture("zone overview");
        Show("About this zone");
        Back();
        // Going back from the page about the zone may or may not leave the overview open, so it is
        // closed only if it still is.
        if (Hud.zoneOverview.IsOpen())
            CloseWindow();
    }

    void Initiatives()
    {
        player.Press(Key.Q).Click("Overview");
        DrawOneMoreFrame();
        ShowEach("initiatives", "Overview", "Civilian", "Government", "Military");
        CloseWindow();
    }

    /// <summary>
    /// Raises the priority of the zones to at least 0.1 before the window opens: 0.04 becomes 0.1,
    /// while 0.3 stays.
    /// </summary>
    void Region()
    {
        // The automatic player rarely lets a concern grow enough to be listed.
        foreach (var zone in World.zones)
            zone.local.priority_modifer = MathF.Max(zone.local.priority_modifer, 0.1f);
        player.Click("Region");
        ShowEach("map", "Stability", "Population", "Insurgents", "Terrain", "Roads", "Access", "Zones");
        ShowEach("region", "Security", "Reputation");
        player.Click("Statistics");
        foreach (var graph in Hud.region.stats.graphButtons)
        {
            player.Click(graph);
            TakePicture($"graph {English.Of(graph.Label)}");
        }
        CloseWindow();
    }
}
