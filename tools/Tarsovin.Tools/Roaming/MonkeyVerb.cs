/*
 * Runs the monkey command, which uses the program at random and reports by exit code whether any
 * unexcused error was logged. PlayHere plays one seed, with a lone MonkeySession for each start or
 * with a pair of them in TwoPlayers' processes. PlayInChildren instead repeats the command in a
 * new process for each seed until the time is up. Coverage is printed as JSON by the process that
 * gathered it and merged by the one that started it.
 */
using System.CommandLine;
using System.Diagnostics;

namespace Tarsovin.Tools;

/// <summary>Lets the monkey roam the whole program, for one seed or for as many as fit in the time.</summary>
static class MonkeyVerb
{
    /// <summary>
    /// Part of the seed arithmetic too: PlayAlone gives each start the number 4 * seed + start, so
    /// a change here alters what a known seed does.
    /// </summary>
    const int StartsOfASeed = 4;
    const int ErrandsOfAStart = 8;
    const string WindowSize = "1280x720";

    static readonly TimeSpan Patience = TimeSpan.FromMinutes(30);
    static readonly Option<bool> Touch = new("--touch") { Description = "Roam the touch front end." };
    static readonly Option<bool> WithHub = new("--hub")
    {
        Description = "Start a hub. On the desktop, every even seed is then two monkeys who play together.",
    };
    static readonly Option<bool> InWindow = new("--window")
    {
        Description = "Draw a frame now and then, in a real window.",
    };
    static readonly Option<int> Seed = new("--seed") { Description = "The first seed.", DefaultValueFactory = _ => 1 };
    static readonly Option<double> Minutes = new("--minutes") { Description = "Go on to further seeds for this long." };

    public static Command Create()
    {
        // The options that a child process must repeat. A new switch belongs here as well as in
        // the command, or the children run without it.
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
            // With --touch and --hub given, this is "monkey --touch --hub". The seed is added for
            // each child, and --minutes stays out, because a child that got it would start
            // children too.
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
        bool isPair = withHub && !FrontEnd.IsTouch && seed % 2 == 0;
        bool isSound = isPair ? PlayAsAPair(seed, inWindow, seen) : PlayAlone(seed, withHub, inWindow, seen);
        Console.WriteLine(seen.ToJson());
        return isSound ? 0 : 1;
    }

    // The window is closed wherever the monkey happens to be, and the program started again.
    static bool PlayAlone(int seed, bool withHub, bool inWindow, Coverage seen)
    {
        EngineLog.PrintFrom = Severity.Error;
        using var log = new LogWatch();
        using var hub = withHub ? new LocalHub() : null;
        var profile = Directory.CreateTempSubdirectory("monkey");
        // Seeded with the bare seed and separate from the session's dice, so a repeated seed gets
        // the same dates.
        var (calendar, date) = (new Random(seed), TimeSpan.Zero);
        for (int start = 0; start < StartsOfASeed && log.Errors.Count == 0; start++)
        {
            int dice = StartsOfASeed * seed + start;
            // Each start is later than the last by 0 to 23 hours or, as often, by up to 4999
            // hours, which is about 208 days. The sum only grows, so the date never goes back
            // within a profile. Only the headless host receives it.
            date += TimeSpan.FromHours(calendar.Next(calendar.Next(2) == 0 ? 24 : 5000));
            using Host host = inWindow
                ? TourVerb.OpenWindow(profile.FullName, WindowSize, dice)
                : new HeadlessHost(profile.FullName, dice, date) { FrameSeconds = 1.0 / (start % 2 == 0 ? 60 : 40) };
            using var session = new MonkeySession(new GameDriver(host), dice, seen);
            // The profile folder and the hub last for all starts, so the content is added only
            // once.
            if (start == 0)
                AddSampleContent(hub);
            // With seed 6 this happens at start 2, because 6 % 4 = 2, so starts 0 and 1 roam with
            // whatever they have unlocked themselves.
            if (start == seed % StartsOfASeed)
                CampaignPlayer.UnlockModes();
            // Exceptions do not come out of Roam: it logs them, so the log alone decides whether
            // the seed is sound.
            session.Roam(ErrandsOfAStart, hub);
            host.IsQuitting = true;
            // A browser that is still open may log that the hub is away as the program ends.
            host.Dispose();
            // Has to come after the host's end, to catch its last messages, and before the loop
            // looks at the count again. Each session excuses only by what happened to the hub in
            // its own start.
            log.Errors.RemoveAll(session.IsExcused);
        }
        profile.Delete(recursive: true);
        seen.AddWarnings(log);
        return log.Errors.Count == 0;
    }

    static void AddSampleContent(LocalHub? hub)
    {
        SteamManager.Profile.Name = "Mira";
        SteamManager.Profile.Save();
        ScenarioPlayer.AddLocalSample("mine");
        hub?.Stock(count: 60);
        hub?.StockBoards(new ChallengeManager([], []).WeekSeed);
        hub?.StockNews();
    }

    /// <summary>
    /// Returns false if TwoPlayers reports a failed player. Coverage is merged only when both have
    /// ended well, because the exception comes instead of their lines.
    /// </summary>
    static bool PlayAsAPair(int seed, bool inWindow, Coverage seen)
    {
        try
        {
            var printed = TwoPlayers.PlayInWindows(TakeSeat, inWindow ? WindowSize : "", seed);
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
    /// Runs in a player's process, which finds it by its metadata token, so it must stay free of
    /// captured state. Index 0 or 1 is added to twice the seed, so seed 4 gives the sessions 8 and
    /// 9.
    /// </summary>
    static void TakeSeat(Seat seat)
    {
        var seen = new Coverage();
        using var session = new MonkeySession(seat.Game, 2 * seat.Seed + seat.Index, seen);
        session.RoamWithAnother(seat);
        // TwoPlayers counts an error that is left in the log as a failure, so the excused ones
        // must go before the script ends.
        seat.Log.Errors.RemoveAll(session.IsExcused);
        seen.AddWarnings(seat.Log);
        Console.WriteLine(seen.ToJson());
        if (seat.Log.Errors.Count > 0)
            throw new OperationCanceledException("This player leaves, so that the other does not wait in vain.");
    }

    // The game keeps much in statics, so a seed is only the same again in a process of its own.
    static int PlayInChildren(string verb, int firstSeed, TimeSpan span)
    {
        var (clock, seen, failures) = (Stopwatch.StartNew(), new Coverage(), new List<string>());
        int seed = firstSeed;
        // A seed that has begun is always waited for, so the whole run may last longer than the
        // span.
        for (; clock.Elapsed < span; seed++)
        {
            string command = $"{verb} {Seed.Name} {seed}";
            bool isSound = RunChild(command, seen);
            Console.WriteLine($"{clock.Elapsed:h\\:mm\\:ss} {command}: {(isSound ? "sound" : "FAILED")}");
            if (!isSound)
                failures.Add(command);
        }
        // The loop has already moved on to the next seed, so the difference is the number played:
        // from 5 to 9 means four, 5 to 8.
        Console.WriteLine($"\n{seen}\n{seed - firstSeed} seeds, of which {failures.Count} failed.");
        failures.ForEach(command => Console.WriteLine($"To see it again: {command}"));
        return failures.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// Returns whether the child ended in time with exit code 0. The command is split at spaces, so
    /// no argument may contain one. Standard error is not redirected, so the child's error messages
    /// appear directly in this console.
    /// </summary>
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
        // Drains the output while the child runs. If it were read only after the wait, a child
        // with much to print would block on the full pipe.
        var printed = child.StandardOutput.ReadToEndAsync();
        if (!child.WaitForExit(Patience))
        {
            Console.Error.WriteLine($"The game hangs: it has not ended after {Patience.TotalMinutes} minutes.");
            // The whole tree, because the child may have started a hub or two players. What it
            // printed is not merged.
            child.Kill(entireProcessTree: true);
            return false;
        }
        seen.AddJson(printed.Result);
        return child.ExitCode == 0;
    }
}
