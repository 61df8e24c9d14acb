/*
 * Runs a multiplayer chapter in two player processes and keeps them in step. RunInTwoWindows
 * starts them and gathers their pictures and warnings, and PlayChapter builds a separate Tour in
 * each. Since both execute the same chapter, every As and Synchronise must be reached by both in
 * the same order, or one waits for a partner who never comes. StartMatch, SkipToWar and
 * GiveUpAndReturn are the stages that a chapter goes through, and Vote, Chat and Drag the moves
 * made within them.
 */
using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace Tarsovin.Tools;

// A match takes two windows, each in a process of its own. Both run the same chapter, and take turns to act in it.
partial class Tour
{
    const int Host = 0;
    const int Guest = 1;
    const int MatchAtWar = 140;

    /// <summary>
    /// Set only in the tours that PlayChapter builds. Reading it in the tour that launched the
    /// windows throws.
    /// </summary>
    PlayerProcess process
    {
        get => field ?? throw Unset.Link();
        init;
    }

    MultiplayerController Match => World.Multiplayer ?? throw Unset.Link();
    MultiplayerOverviewWindow Uplink => Match.hud.overviewWindow;
    IEnumerable<MultiplayerMinimapZone> OtherZones => Uplink.minimap.minimapZonesByZoneIndex.Values;

    void RunInTwoWindows()
    {
        string size = $"{Display.Width}x{Display.Height}";
        // PlayChapter reads these by position, so the order here and the indexes there must change
        // together. The flag travels as text and is parsed back with bool.Parse.
        string[] arguments = [chapter, folder, language.ident, $"{ChecksDrawing}"];
        var printed = TwoPlayers.PlayInWindows(PlayChapter, size, seed: 1, arguments);
        // The pictures were taken in other processes, so they are counted from the folder. The
        // pattern matches names such as coop-host- and coop-guest-.
        pictures = Directory.GetFiles(folder, $"{chapter}-*.png").Length;
        // Both windows can print the same warning, so it is logged once.
        foreach (string warning in printed.SelectMany(lines => lines).Distinct())
            EngineLog.Warning(warning);
    }

    static void PlayChapter(PlayerProcess process)
    {
        var (chapter, folder) = (process.Arguments[0], process.Arguments[1]);
        var language = Locale.FindLanguageByIdent(process.Arguments[2]) ?? Locale.EN;
        var tour = new Tour(process.Game, folder, language)
        {
            process = process,
            chapter = $"{chapter}-{(process.Index == Host ? "host" : "guest")}",
            ChecksDrawing = bool.Parse(process.Arguments[3]),
        };
        Locale.SwitchLanguage(language);
        tour.Attempt(chapter == "coop" ? tour.Coop : tour.Versus);
        // Leaving with an exception ends this process, so that its partner is not kept waiting at
        // a step this one will not reach.
        if (process.Log.Errors.Count > 0)
            throw new InvalidOperationException("The other player must not wait for this one.");
        process.Log.Warnings.ForEach(Console.WriteLine);
    }

    /// <summary>Has one player do something, while the other waits.</summary>
    void As(int player, Action act)
    {
        // Only the named player acts, but both go on to Synchronise, so the other is held there
        // until the act is finished.
        if (process.Index == player)
            act();
        Synchronise();
    }

    void Synchronise()
    {
        process.AwaitOtherAt("the next step");
        Expect(!process.IsAlone);
        host.Step(20);
    }

    void StartMatch(bool coop)
    {
        var lobby = process.JoinByQuickMatch(coop).Next();
        lobby.Ready();
        player.AwaitGame();
        Synchronise();
        // The headquarters are placed one after the other, so there is a moment at which one side
        // is still missing. That is the waiting picture.
        As(Host, () => game.PlaceHeadquarters());
        map.AwaitClearView();
        TakePicture("waiting");
        As(Guest, () => game.PlaceHeadquarters());
        game.PlayUntil("both headquarters", World.AreAllHQsPlaced);
        game.PlayTurns(2);
        map.AwaitClearView();
        Synchronise();
    }

    /// <summary>Has both players press a key, which only takes effect when the second one does.</summary>
    void Vote(Key key, GameSpeed speed, string? picture = null)
    {
        // The speed must differ from the agreed one beforehand, as the first check demands that a
        // single vote changes nothing. Both windows run both checks, so each sees the vote take
        // effect.
        As(Host, () => PressOnMap(key));
        Expect(Match.AgreedSpeed != speed);
        if (picture != null)
            TakePicture(picture);
        As(Guest, () => PressOnMap(key));
        Expect(Match.AgreedSpeed == speed);
    }

    void PressOnMap(Key key)
    {
        map.AwaitClearView();
        host.Tap(key);
    }

    /// <summary>Plays on at the highest speed, and pauses, so that no pop-up gets in the way of what follows.</summary>
    void SkipToWar()
    {
        Vote(Key.Alpha3, GameSpeed.Faster, "speed vote");
        GovernUntil("the war", () => game.Turn >= MatchAtWar);

        // The uplink has nothing to show unless the insurgents hold a zone, so give them one.
        World.zones.Where(zone => zone.local.total_soldier_strength == 0).MaxBy(Home.StepsTo)?.local.r2rr += 8;
        // Gives the added insurgents twelve more turns to rise, up to turn 152. The windows may
        // get there at different moments, so they meet again before voting for the pause.
        GovernUntil("an uprising", () => game.Turn >= MatchAtWar + 12);
        Synchronise();
        Vote(Key.Space, GameSpeed.Pause);
        map.AwaitClearView();
        RestPointer();
        Synchronise();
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
                TakePicture("chat");
                player.Click("Chat");
            }
        );
        // Checked in both windows, so it proves that the line reached the listener and not just
        // the speaker's own screen.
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

    /// <summary>
    /// The steps on either side of the drop give the game frames in which to notice the drag and
    /// then its result.
    /// </summary>
    void Drag(Vector2 from, Vector2 to, string? picture = null)
    {
        map.StartDrag(from, to);
        host.Step(4);
        if (picture != null)
            TakePicture(picture);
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
                TakePicture("menu");
                // The caption is clicked twice: first in the menu, which opens a question, and
                // then on the button of the same name that confirms it.
                Show(caption);
                player.Click(caption);
            }
        );
        game.PlayUntil("the end", () => World.IsGameOver);
        // In versus, the one who stays wins: if the host quits, the host expects false and the
        // guest true. In co-op both expect false. A missing score card fails as well, because null
        // equals neither.
        Expect(World.playerScoreCard?.gameWin == (World.launchdata.IsVersus && process.Index != quitter));
        RestPointer();
        player.Settle();
        TakePicture("result");
        player.Click("Continue");
        host.Step(120);
        Synchronise();

        As(Host, () => player.Click("Return to Lobby"));
        TakePicture("score");
        if (process.Index == Guest)
            player.Click("Return to Lobby");
        // Both windows wait for the lobby scene and then for each other's presence in it, as they
        // return at different times.
        game.Await("the menu", () => Scenes.Find<MPGameSetup>() != null);
        new LobbyPlayer(host).AwaitOtherPlayer();
        player.Settle();
        TakePicture("back in the lobby");
    }
}
