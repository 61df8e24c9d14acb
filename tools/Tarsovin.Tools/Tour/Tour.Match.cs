using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace Tarsovin.Tools;

// A match takes two windows, each in a process of its own. Both run the same chapter, and take turns to act in it.
partial class Tour
{
    const int Host = 0;
    const int Guest = 1;
    const int MatchAtWar = 140;

    Seat seat
    {
        get => field ?? throw Unset.Link();
        init;
    }

    MultiplayerController Match => World.Multiplayer ?? throw Unset.Link();
    MultiplayerOverviewWindow Uplink => Match.hud.overviewWindow;
    IEnumerable<MultiplayerMinimapZone> OtherZones => Uplink.minimap.minimapZonesByZoneIndex.Values;

    void InTwoWindows()
    {
        string size = $"{Display.Width}x{Display.Height}";
        var printed = TwoPlayers.PlayInWindows(TakeSeat, size, seed: 1, chapter, folder, language.ident);
        pictures = Directory.GetFiles(folder, $"{chapter}-*.png").Length;
        foreach (string warning in printed.SelectMany(lines => lines).Distinct())
            EngineLog.Warning(warning);
    }

    static void TakeSeat(Seat seat)
    {
        var (chapter, folder) = (seat.Arguments[0], seat.Arguments[1]);
        var language = Locale.FindLanguageByIdent(seat.Arguments[2]) ?? Locale.EN;
        var tour = new Tour(seat.Game, folder, language)
        {
            seat = seat,
            chapter = $"{chapter}-{(seat.Index == Host ? "host" : "guest")}",
        };
        Locale.SwitchLanguage(language);
        tour.Attempt(chapter == "coop" ? tour.Coop : tour.Versus);
        if (seat.Log.Errors.Count > 0)
            throw new InvalidOperationException("The other player must not wait for this one.");
        seat.Log.Warnings.ForEach(Console.WriteLine);
    }

    /// <summary>One player acts, while the other waits.</summary>
    void As(int player, Action act)
    {
        if (seat.Index == player)
            act();
        Meet();
    }

    void Meet()
    {
        seat.Await("the next step");
        Expect(!seat.IsAlone);
        host.Step(20);
    }

    void StartMatch(bool coop)
    {
        var lobby = seat.MeetByQuickMatch(coop).Next();
        lobby.Ready();
        player.AwaitGame();
        Meet();
        As(Host, () => game.PlaceHeadquarters());
        map.AwaitClearView();
        Shoot("waiting");
        As(Guest, () => game.PlaceHeadquarters());
        game.PlayUntil("both headquarters", World.AreAllHQsPlaced);
        game.PlayTurns(2);
        map.AwaitClearView();
        Meet();
    }

    /// <summary>Nothing changes until the second player has pressed the key too.</summary>
    void Vote(Key key, GameSpeed speed, string? picture = null)
    {
        As(Host, () => PressOnMap(key));
        Expect(Match.AgreedSpeed != speed);
        if (picture != null)
            Shoot(picture);
        As(Guest, () => PressOnMap(key));
        Expect(Match.AgreedSpeed == speed);
    }

    void PressOnMap(Key key)
    {
        map.AwaitClearView();
        host.Tap(key);
    }

    /// <summary>Plays on at the highest speed, and pauses, so that no pop-up gets in the way of what follows.</summary>
    void SkipToTheWar()
    {
        Vote(Key.Alpha3, GameSpeed.Faster, "speed vote");
        GovernUntil("the war", () => game.Turn >= MatchAtWar);

        // However well it has gone, the insurgents must hold a zone for there to be anything to do on the uplink.
        World.zones.Where(zone => zone.local.total_soldier_strength == 0).MaxBy(Home.StepsTo)?.local.r2rr += 8;
        GovernUntil("an uprising", () => game.Turn >= MatchAtWar + 12);
        Meet();
        Vote(Key.Space, GameSpeed.Pause);
        map.AwaitClearView();
        RestPointer();
        Meet();
    }

    void Chat(int speaker, string line)
    {
        As(
            speaker,
            () =>
            {
                player.Press(Key.Return);
                host.Type(line);
                player.Press(Key.Return);
                Shoot("chat");
                player.Click("Chat");
            }
        );
        Expect(MenuPlayer.Sees(line));
    }

    void OpenUplink()
    {
        player.Press(Key.T);
        Expect(Uplink.IsOpen());
    }

    static Vector2 OnUplink(MultiplayerMinimapZone zone) => zone.tokensRoot.ScreenRect.Center;

    Vector2 ButtonOf(TechVariables.AbilityType ability) =>
        MapPlayer.CentreOf(Uplink.minimap.aaButtons.First(button => button.abilityType == ability));

    Vector2 CardOf(GiftCard.Type type) => MapPlayer.CentreOf(Uplink.deployment.deployables[type][0]);

    void Drag(Vector2 from, Vector2 to, string? picture = null)
    {
        map.Carry(from, to);
        host.Step(4);
        if (picture != null)
            Shoot(picture);
        map.Drop();
        host.Step(4);
    }

    void GiveUpAndReturn(int quitter, string caption)
    {
        As(
            quitter,
            () =>
            {
                player.Press(Key.Escape);
                Shoot("menu");
                Show(caption);
                player.Click(caption);
            }
        );
        game.PlayUntil("the end", () => World.IsGameOver);
        Expect(World.playerScoreCard?.gameWin == (World.launchdata.IsVersus && seat.Index != quitter));
        RestPointer();
        player.Settle();
        Shoot("result");
        player.Click("Continue");
        host.Step(120);
        Meet();

        As(Host, () => player.Click("Return to Lobby"));
        Shoot("score");
        if (seat.Index == Guest)
            player.Click("Return to Lobby");
        game.Await("the menu", () => Scenes.Find<MPGameSetup>() != null);
        new LobbyPlayer(host).AwaitPartner();
        player.Settle();
        Shoot("back in the lobby");
    }
}
