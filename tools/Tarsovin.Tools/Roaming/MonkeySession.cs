namespace Tarsovin.Tools;

/// <summary>
/// One run of the program with a <see cref="Monkey"/> at the controls. Alone it would seldom get far, so each bout starts
/// in another part of the menu, and a sensible player plays on between the bouts. Any logged error is a fault.
/// </summary>
public sealed partial class MonkeySession : IDisposable
{
    const int MostGamesInARow = 6;
    const int MostStretches = 24;
    const float LongestStretch = 60;

    static readonly string[][] DesktopErrands =
    [
        [],
        ["Single Player", "Main Game"],
        ["Single Player", "Speed Run"],
        ["Single Player", "Campaign"],
        ["Single Player", "Weekly Challenge"],
        ["Single Player", "Tutorial"],
        ["Single Player", "Scenarios"],
        ["Single Player", "Scenarios", "New", "Subscribe", "Play"],
        ["Multiplayer"],
        ["Load Game"],
        ["Statistics"],
        ["Settings"],
        ["Help and Info"],
    ];
    static readonly string[][] TouchErrands =
    [
        [],
        ["Play", "Main Game"],
        ["Play", "Campaign"],
        ["Play", "Load Campaign"],
        ["Play", "Weekly Challenge"],
        ["Play", "Scenarios"],
        ["Play", "Scenarios", "Browse and Play", "New", "Download", "Play"],
        ["Play", "Load Game"],
        ["How to Play"],
        ["Progress"],
        ["Settings"],
        ["About"],
    ];

    // The game rightly logs these as errors while the hub cannot be reached.
    static readonly string[] Outages =
    [
        "Challenges could not be retrieved",
        "Failed to retrieve subscribed workshop items",
        "Failed to retrieve preview image",
        "Connection refused",
        "An error occurred while sending the request",
        "Error while copying content to a stream",
    ];

    // Logged for a saved game whose scenario the monkey has unsubscribed from.
    const string ScenarioIsGone = "Failed to load scenario from path";

    readonly GameDriver game;
    readonly Coverage seen;
    readonly Monkey monkey;
    readonly StuckCheck stuckCheck;
    readonly Random random;
    bool hasFailed;
    bool hubHasBeenAway;

    public MonkeySession(GameDriver game, int seed, Coverage seen)
    {
        (this.game, this.seen) = (game, seen);
        (monkey, stuckCheck, random) = (new(game.Host, seed), new(game), new(seed));
        seen.Watch();
        if (OneIn(3))
            Locale.SwitchLanguage(TranslationFile.Languages[random.Next(TranslationFile.Languages.Length)]);
        if (OneIn(4))
            NativeTools.ReadSafeInsets = () => (0, 60, 20, 60);
        EngineLog.Written += PrintTrailOnFirstError;
    }

    static WorldController? World => App.GetWorld() is { IsBuilt: true } world ? world : null;
    static bool IsPlaying => World is { IsGameOver: false };

    public bool IsExcused(string error) =>
        error.Contains(ScenarioIsGone) || (hubHasBeenAway && Outages.Any(error.Contains));

    public void Dispose() => EngineLog.Written -= PrintTrailOnFirstError;

    /// <summary>From the splash screen to wherever the last errand ends.</summary>
    public void Roam(int errands, LocalHub? hub = null) =>
        Guarded(() =>
        {
            hubHasBeenAway = hub is { Process.HasExited: true };
            Scenes.Load(FrontEnd.SplashScene);
            Bout();
            string[][] ways = [.. FrontEnd.IsTouch ? TouchErrands : DesktopErrands];
            random.Shuffle(ways);
            foreach (var way in ways.Take(errands).TakeWhile(_ => !hasFailed))
            {
                GoHome();
                if (hub != null)
                    Reach(hub);
                RunErrand(way);
            }
        });

    // The monkey may have signed out, and now and then the hub is away for an errand.
    void Reach(LocalHub hub)
    {
        if (OneIn(8))
        {
            hub.Kill();
            hubHasBeenAway = true;
            return;
        }
        if (hub.Process.HasExited)
            hub.Restart();
        if (!SteamManager.Initialized)
            hub.SignIn("Mira");
    }

    // What follows one game may be the next: a campaign's stage, a tutorial's second half. A keen player wins them all.
    void RunErrand(string[] way)
    {
        bool isKeen = OneIn(way.Contains("Campaign") ? 2 : 8);
        monkey.Follow(way);
        for (int games = 0; games < MostGamesInARow && !hasFailed; games++)
        {
            if (!isKeen && OneIn(2))
                Bout();
            PressOn();
            if (World == null)
                break;
            if (isKeen)
                Win();
            else
                StayInTheGame();
            if (!isKeen || OneIn(6))
                Bout();
            if (IsPlaying || (!isKeen && OneIn(4)))
                break;
        }
    }

    void Win()
    {
        Bout(mayLeave: false);
        for (int stretch = 0; stretch < MostStretches && IsPlaying; stretch++)
        {
            RunTheClock();
            MakeItEasy();
            PlaySensibly(isIdle: false);
        }
    }

    void PressOn()
    {
        monkey.MayLeave = true;
        for (int move = 0; move < 40 && !IsPlaying; move++)
            monkey.PressOn();
    }

    void StayInTheGame()
    {
        var (isIdle, stretches) = (OneIn(5), OneIn(2) ? random.Next(4) : MostStretches);
        for (int lesson = random.Next(60); lesson > 0 && Tutorial.IsActive; lesson--)
        {
            monkey.MayLeave = false;
            monkey.Play(1);
            stuckCheck.Move();
        }
        for (; stretches > 0 && IsPlaying && !hasFailed; stretches--)
        {
            Bout(mayLeave: OneIn(10));
            RunTheClock();
            PlaySensibly(isIdle);
            if (OneIn(2))
                OpenADecision();
            if (OneIn(10))
                MakeItEasy();
            if (OneIn(6))
                BreakOff();
        }
    }

    // Half the time the player goes straight on with whatever the menu then offers.
    void BreakOff()
    {
        monkey.MayLeave = true;
        if (!IsPlaying)
            return;
        monkey.BreakOff();
        seen.Add("Use", IsPlaying ? "games not left after all" : "games broken off");
        if (World == null && OneIn(2))
            PressOn();
    }

    void Bout(bool mayLeave = true)
    {
        monkey.MayLeave = mayLeave;
        if (OneIn(World == null ? 4 : 2))
            monkey.Play(random.Next(2, 20));
        else
            monkey.Explore(random.Next(2, 30));
    }

    void RunTheClock()
    {
        if (!IsPlaying)
            return;
        stuckCheck.Find();
        seen.Add("Use", "ways to a running clock");
        if (World is { IsGameOver: false } world)
            GameChecks.ReportNonFiniteValues(world);
        if (OneIn(8) && World is { launchdata.isMultiplayer: false })
            SaveAndReload();
    }

    // Wait for a turn, because dropped tokens may still be moving. Skip games with the adviser "Trained Monkey", who
    // may answer an overdue decision while the game loads.
    void SaveAndReload()
    {
        game.PlayTurns(1);
        game.Await("new tokens to start", () => !game.World.tokens.HasToken<Token>(token => !token.hasStarted));
        if (game.World.IsSavingAllowed() && !game.World.staff.Contains(Staff.TrainedMonkey))
            GameChecks.SaveAndReload(game, "in the monkey's hands");
    }

    void GoHome()
    {
        stuckCheck.GoHome();
        seen.Add("Use", "ways home");
    }

    // Does not check that the clock runs: the next StuckCheck does that.
    void PlaySensibly(bool isIdle)
    {
        if (World is not { } world || Tutorial.IsActive)
            return;
        var (governor, turn) = (new SensiblePlayer(game, null, random.Next()), game.Turn);
        game.Host.StepUntil(
            () =>
            {
                if (!world.Exists() || world.IsGameOver)
                    return true;
                game.ClearTheWay();
                if (turn != game.Turn && !isIdle && world.playerScoreCard == null)
                    governor.TakeTurn();
                turn = game.Turn;
                return false;
            },
            random.NextSingle() * LongestStretch
        );
    }

    // The sensible player would answer them all before the monkey saw one.
    void OpenADecision()
    {
        if (World is not { IsGameOver: false } world)
            return;
        DecisionToken? Marker() => world.Exists() ? world.tokens.GetToken<DecisionToken>(MapPlayer.IsInReach) : null;
        for (int second = 0; second < 30 && world.Exists() && Marker() == null; second++)
        {
            world.gameView.eventPopup.Close();
            game.Host.Step(60);
        }
        if (Marker() is not { } marker)
            return;
        game.Host.Poke(MapPlayer.OnScreen(marker), FrontEnd.IsTouch);
        game.Host.Step(random.Next(60));
        Bout(mayLeave: false);
    }

    // Lowers the target, because few games can be won after the monkey's purchases and orders.
    static void MakeItEasy() => World?.simulation.stability_target = -1;

    bool OneIn(int cases) => random.Next(cases) == 0;

    static void Guarded(Action roam)
    {
        try
        {
            roam();
        }
        catch (Exception fault)
        {
            EngineLog.Exception(fault);
        }
    }

    void PrintTrailOnFirstError(Severity severity, string line)
    {
        if (severity < Severity.Error || hasFailed || IsExcused(line))
            return;
        hasFailed = true;
        Console.Error.WriteLine($"The last things done before the error of frame {Time.FrameCount}:\n{monkey.Trail}");
    }
}
