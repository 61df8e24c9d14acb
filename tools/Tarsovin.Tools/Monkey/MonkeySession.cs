namespace Tarsovin.Tools;

/// <summary>
/// One run of the program that is operated by a <see cref="Monkey"/>. Random input alone seldom gets far, so the monkey
/// is taken to several parts of the menu, and a <see cref="SensiblePlayer"/> continues its games at intervals.
/// </summary>
public sealed partial class MonkeySession : IDisposable
{
    const int MaxGamesInARow = 6;
    const int MaxPeriods = 24;
    const float MaxPeriodSeconds = 60;

    static readonly string[][] DesktopMenuPaths =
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
    static readonly string[][] TouchMenuPaths =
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
    static readonly string[] ErrorsWithoutHub =
    [
        "Challenges could not be retrieved",
        "Failed to retrieve subscribed workshop items",
        "Failed to retrieve preview image",
        "Connection refused",
        "An error occurred while sending the request",
        "Error while copying content to a stream",
    ];

    // Logged for a saved game whose scenario the monkey has unsubscribed from.
    const string MissingScenario = "Failed to load scenario from path";

    readonly GameDriver game;
    readonly Coverage seen;
    readonly Monkey monkey;
    readonly StuckCheck stuckCheck;
    readonly Random random;
    bool hasFailed;
    bool hubWasStopped;

    public MonkeySession(GameDriver game, int seed, Coverage seen)
    {
        (this.game, this.seen) = (game, seen);
        (monkey, stuckCheck, random) = (new(game.Host, seed), new(game), new(seed));
        seen.Watch();
        if (OneIn(3))
            Locale.SwitchLanguage(TranslationFile.Languages[random.Next(TranslationFile.Languages.Length)]);
        // Sometimes the screen has a notch.
        if (OneIn(4))
            NativeTools.ReadSafeInsets = () => (0, 60, 20, 60);
        EngineLog.Written += PrintActionsOnFirstError;
    }

    static WorldController? World => App.GetWorld() is { IsBuilt: true } world ? world : null;
    static bool IsPlaying => World is { IsGameOver: false };

    public bool IsExpected(string error) =>
        error.Contains(MissingScenario) || (hubWasStopped && ErrorsWithoutHub.Any(error.Contains));

    public void Dispose() => EngineLog.Written -= PrintActionsOnFirstError;

    /// <summary>Starts at the splash screen, and then follows some of the menu paths.</summary>
    public void Run(int menuPaths, LocalHub? hub = null) =>
        LogExceptions(() =>
        {
            hubWasStopped = hub is { Process.HasExited: true };
            Scenes.Load(FrontEnd.SplashScene);
            PlayRandomly();
            string[][] paths = [.. FrontEnd.IsTouch ? TouchMenuPaths : DesktopMenuPaths];
            random.Shuffle(paths);
            foreach (var path in paths.Take(menuPaths).TakeWhile(_ => !hasFailed))
            {
                GoHome();
                if (hub != null)
                    StopOrJoinHub(hub);
                FollowMenuPath(path);
            }
        });

    // Sometimes stops the hub for one menu path. Otherwise restarts it if it was stopped, and signs in if the monkey
    // has signed out.
    void StopOrJoinHub(LocalHub hub)
    {
        if (OneIn(8))
        {
            hub.Kill();
            hubWasStopped = true;
            return;
        }
        if (hub.Process.HasExited)
            hub.Restart();
        if (!SteamManager.Initialized)
            hub.SignIn("Mira");
    }

    // One game may lead to the next, such as a campaign's next stage or a tutorial's second half.
    void FollowMenuPath(string[] path)
    {
        bool playsToWin = OneIn(path.Contains("Campaign") ? 2 : 8);
        monkey.ClickThrough(path);
        for (int games = 0; games < MaxGamesInARow && !hasFailed; games++)
        {
            if (!playsToWin && OneIn(2))
                PlayRandomly();
            StartOfferedGame();
            if (World == null)
                break;
            if (playsToWin)
                PlayToWin();
            else
                PlayAlternately();
            if (!playsToWin || OneIn(6))
                PlayRandomly();
            if (IsPlaying || (!playsToWin && OneIn(4)))
                break;
        }
    }

    void PlayToWin()
    {
        PlayRandomly(mayLeave: false);
        for (int period = 0; period < MaxPeriods && IsPlaying; period++)
        {
            CheckGame();
            LowerTarget();
            PlaySensibly(isIdle: false);
        }
    }

    void StartOfferedGame()
    {
        monkey.MayLeave = true;
        for (int move = 0; move < 40 && !IsPlaying; move++)
            monkey.ClickForward();
    }

    void PlayAlternately()
    {
        var (isIdle, periods) = (OneIn(5), OneIn(2) ? random.Next(4) : MaxPeriods);
        for (int lesson = random.Next(60); lesson > 0 && Tutorial.IsActive; lesson--)
        {
            monkey.MayLeave = false;
            monkey.Play(1);
            stuckCheck.TakeStep();
        }
        for (; periods > 0 && IsPlaying && !hasFailed; periods--)
        {
            PlayRandomly(mayLeave: OneIn(10));
            CheckGame();
            PlaySensibly(isIdle);
            if (OneIn(2))
                OpenDecision();
            if (OneIn(10))
                LowerTarget();
            if (OneIn(6))
                LeaveGame();
        }
    }

    void LeaveGame()
    {
        monkey.MayLeave = true;
        if (!IsPlaying)
            return;
        monkey.LeaveGame();
        seen.Add("Use", IsPlaying ? "games not left after a try" : "games left");
        if (World == null && OneIn(2))
            StartOfferedGame();
    }

    void PlayRandomly(bool mayLeave = true)
    {
        monkey.MayLeave = mayLeave;
        if (OneIn(World == null ? 4 : 2))
            monkey.Play(random.Next(2, 20));
        else
            monkey.Explore(random.Next(2, 30));
    }

    void CheckGame()
    {
        if (!IsPlaying)
            return;
        stuckCheck.ReturnToGameOrHome();
        seen.Add("Use", "returns to a running game");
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
        if (!game.World.staff.Contains(Staff.TrainedMonkey))
            GameChecks.SaveAndReload(game, "during the monkey's game");
    }

    void GoHome()
    {
        stuckCheck.GoHome();
        seen.Add("Use", "returns to the home screen");
    }

    // An idle player gives no orders. The next StuckCheck finds out whether the clock runs.
    void PlaySensibly(bool isIdle)
    {
        if (World is not { } world || Tutorial.IsActive)
            return;
        var (sensiblePlayer, turn) = (new SensiblePlayer(game, null, random.Next()), game.Turn);
        game.Host.StepUntil(
            () =>
            {
                if (!world.Exists() || world.IsGameOver)
                    return true;
                game.HandleInterruptions();
                if (turn != game.Turn && !isIdle && world.playerScoreCard == null)
                    sensiblePlayer.TakeTurn();
                turn = game.Turn;
                return false;
            },
            random.NextSingle() * MaxPeriodSeconds
        );
    }

    // The sensible player answers decisions at once, so wait for one here.
    void OpenDecision()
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
        PlayRandomly(mayLeave: false);
    }

    // Lowers the target, because few games can be won after the monkey's purchases and orders.
    static void LowerTarget() => World?.simulation.stability_target = -1;

    bool OneIn(int cases) => random.Next(cases) == 0;

    static void LogExceptions(Action action)
    {
        try
        {
            action();
        }
        catch (Exception fault)
        {
            EngineLog.Exception(fault);
        }
    }

    void PrintActionsOnFirstError(Severity severity, string line)
    {
        if (severity < Severity.Error || hasFailed || IsExpected(line))
            return;
        hasFailed = true;
        Console.Error.WriteLine(
            $"The last actions before the error in frame {Time.FrameCount}:\n{monkey.RecentActions}"
        );
    }
}
