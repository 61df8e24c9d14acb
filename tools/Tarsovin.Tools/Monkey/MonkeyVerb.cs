/*
 * Offers the command that lets a monkey use the program, and reports success as exit code 0 and
 * failure as 1. Without a time span, PlayHere runs one seed in this process, either alone over
 * several starts or as a pair, and prints the coverage as JSON. With one, PlayInChildren starts
 * this same command once for each seed in a new process, and RunChild reads that JSON back to
 * merge the counts. A run fails if errors remain after the session has removed those it expects.
 */
using System.CommandLine;
using System.Diagnostics;

namespace Tarsovin.Tools;

/// <summary>Runs the monkey in the whole program, for one seed or for as many as fit in the time.</summary>
static class MonkeyVerb
{
    /// <summary>
    /// Also the factor that spaces the seeds of the starts in PlayAlone, so a change alters what
    /// each seed plays.
    /// </summary>
    const int StartsPerSeed = 4;
    /// <summary>
    /// Fewer than the 13 desktop or 12 touch paths, so one start does not follow them all; each
    /// start shuffles them anew.
    /// </summary>
    const int MenuPathsPerStart = 8;
    const string WindowSize = "1280x720";

    /// <summary>
    /// Applies to each child by itself, in real time.
    /// </summary>
    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(30);
    static readonly Option<bool> Touch = new("--touch") { Description = "Use the touch front end." };
    static readonly Option<bool> WithHub = new("--hub")
    {
        Description = "Start a hub. On the desktop, every even seed is then two monkeys who play together.",
    };
    static readonly Option<bool> InWindow = new("--window")
    {
        Description = "Draw a frame now and then, in a real window.",
    };
    static readonly Option<int> Seed = new("--seed") { Description = "The first seed.", DefaultValueFactory = _ => 1 };
    static readonly Option<double> Minutes = new("--minutes")
    {
        Description = "Continue with further seeds for this long.",
    };

    public static Command Create()
    {
        // Only these are handed on to the children by name. Seed is added for each child, and
        // Minutes is left out, so that a child takes the PlayHere branch and starts no children of
        // its own.
        Option<bool>[] switches = [Touch, WithHub, InWindow];
        var verb = new Command("monkey", "Uses the program at random; exits with 1 on an error or a stuck player.")
        {
            Touch,
            WithHub,
            InWindow,
            Seed,
            Minutes,
        };
        verb.SetAction(given =>
        {
            FrontEnd.IsTouch = given.GetValue(Touch);
            string command = string.Join(' ', [verb.Name, .. switches.Where(given.GetValue).Select(it => it.Name)]);
            return given.GetValue(Minutes) is > 0 and var minutes
                ? PlayInChildren(command, given.GetValue(Seed), TimeSpan.FromMinutes(minutes))
                : PlayHere(given.GetValue(Seed), given.GetValue(WithHub), given.GetValue(InWindow));
        });
        return verb;
    }

    static int PlayHere(int seed, bool withHub, bool inWindow)
    {
        var seen = new Coverage();
        // A pair needs the hub and the desktop menus, whose captions EnsureSharedLobby clicks. Odd
        // seeds with a hub still play alone.
        bool isPair = withHub && !FrontEnd.IsTouch && seed % 2 == 0;
        bool passed = isPair ? PlayInPair(seed, inWindow, seen) : PlayAlone(seed, withHub, inWindow, seen);
        Console.WriteLine(seen.ToJson());
        return passed ? 0 : 1;
    }

    // Starts the program several times with one profile, and closes it wherever the monkey happens to be.
    static bool PlayAlone(int seed, bool withHub, bool inWindow, Coverage seen)
    {
        EngineLog.PrintFrom = Severity.Error;
        using var log = new LogWatch();
        using var hub = withHub ? new LocalHub() : null;
        var profile = Directory.CreateTempSubdirectory("monkey");
        var (calendar, date) = (new Random(seed), TimeSpan.Zero);
        for (int start = 0; start < StartsPerSeed && log.Errors.Count == 0; start++)
        {
            // Gives each start a seed that no other start of any seed has: seed 1 uses 4 to 7,
            // seed 2 uses 8 to 11.
            int startSeed = StartsPerSeed * seed + start;
            // The date only moves forward from start to start, by up to 23 hours or, half of the
            // time, up to 4999. Only the headless host receives it.
            date += TimeSpan.FromHours(calendar.Next(calendar.Next(2) == 0 ? 24 : 5000));
            using Host host = inWindow
                ? TourVerb.OpenWindow(profile.FullName, WindowSize, startSeed)
                : new HeadlessHost(profile.FullName, startSeed, date)
                {
                    FrameSeconds = 1.0 / (start % 2 == 0 ? 60 : 40),
                };
            using var session = new MonkeySession(new GameDriver(host), startSeed, seen);
            // Once is enough, because the later starts use the same profile and hub. It waits for
            // the host, since it works on the program's state.
            if (start == 0)
                AddSampleContent(hub);
            // The start that unlocks the modes differs by seed: seed 6 does so at its third, after
            // two without.
            if (start == seed % StartsPerSeed)
                CampaignPlayer.UnlockModes();
            session.Run(MenuPathsPerStart, hub);
            host.IsQuitting = true;
            // End the program before removing the expected errors: an open scenario browser may still log one.
            host.Dispose();
            // This has to precede the loop's own check, or an expected error would end the run. It
            // needs the session that was running, which knows whether its hub was stopped.
            log.Errors.RemoveAll(session.IsExpected);
        }
        profile.Delete(recursive: true);
        seen.AddWarnings(log);
        return log.Errors.Count == 0;
    }

    /// <summary>
    /// Without a hub, only the profile and the local scenario are set up. The profile's name is the
    /// one with which MonkeySession signs in again.
    /// </summary>
    static void AddSampleContent(LocalHub? hub)
    {
        SteamManager.Profile.Name = "Mira";
        SteamManager.Profile.Save();
        ScenarioPlayer.AddLocalSample("mine");
        hub?.AddScenarios(count: 60);
        hub?.AddScores(new ChallengeManager([], []).WeekSeed);
        hub?.AddNews();
    }

    static bool PlayInPair(int seed, bool inWindow, Coverage seen)
    {
        try
        {
            // The counts are merged only if both players finish; when this throws, the pair counts
            // as failed and adds no coverage.
            var printed = TwoPlayers.PlayInWindows(RunPlayer, inWindow ? WindowSize : "", seed);
            foreach (string line in printed.SelectMany(lines => lines))
                seen.AddJson(line);
            return true;
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>
    /// Runs within each player's process. The seeds differ, 8 and 9 for seed 4, so that the two act
    /// differently, while RunWithPartner takes its common choices from process.Seed. The counts are
    /// printed before the errors are checked.
    /// </summary>
    static void RunPlayer(PlayerProcess process)
    {
        var seen = new Coverage();
        using var session = new MonkeySession(process.Game, 2 * process.Seed + process.Index, seen);
        session.RunWithPartner(process);
        process.Log.Errors.RemoveAll(session.IsExpected);
        seen.AddWarnings(process.Log);
        Console.WriteLine(seen.ToJson());
        if (process.Log.Errors.Count > 0)
            throw new OperationCanceledException("Ends this process, so that the other does not wait for it.");
    }

    // A seed gives the same run only in a new process, because much of the game's state is static.
    static int PlayInChildren(string baseCommand, int firstSeed, TimeSpan span)
    {
        var (clock, seen, failures) = (Stopwatch.StartNew(), new Coverage(), new List<string>());
        int seed = firstSeed;
        // The time is checked only between seeds, so the last child may run past the span.
        for (; clock.Elapsed < span; seed++)
        {
            // A complete command line, which is also printed at the end to repeat a failed seed.
            string command = $"{baseCommand} {Seed.Name} {seed}";
            bool passed = RunChild(command, seen);
            Console.WriteLine($"{clock.Elapsed:h\\:mm\\:ss} {command}: {(passed ? "passed" : "FAILED")}");
            if (!passed)
                failures.Add(command);
        }
        Console.WriteLine($"\n{seen}\n{seed - firstSeed} seeds, of which {failures.Count} failed.");
        failures.ForEach(command => Console.WriteLine($"To repeat it: {command}"));
        return failures.Count == 0 ? 0 : 1;
    }

    static bool RunChild(string command, Coverage seen)
    {
        using var child = new Process
        {
            StartInfo = new("dotnet", [typeof(MonkeyVerb).Assembly.Location, .. command.Split(' ')])
            {
                RedirectStandardOutput = true,
            },
        };
        child.Start();
        // Reading starts before the wait. Otherwise a child that fills the pipe would block on its
        // output and look like a hang.
        var printed = child.StandardOutput.ReadToEndAsync();
        if (!child.WaitForExit(Timeout))
        {
            Console.Error.WriteLine($"The game hangs: it has not ended after {Timeout.TotalMinutes} minutes.");
            // The child may have started processes too, such as a hub or two players, so the whole
            // tree has to go.
            child.Kill(entireProcessTree: true);
            return false;
        }
        // Merged before the exit code is looked at, so a failed seed adds its coverage as well.
        seen.AddJson(printed.Result);
        return child.ExitCode == 0;
    }
}
