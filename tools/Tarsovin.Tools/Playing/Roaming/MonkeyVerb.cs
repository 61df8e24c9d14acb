/*
 * Uses the program at random to find errors, and turns the result into an exit code of 0 or 1.
 * Without a positive --minutes, one seed is played from this process, either by a lone monkey or
 * by TwoPlayers with a process for each of two monkeys. With it, a child process runs the same
 * command for one seed after another until the time is up. Sightings travel upwards as JSON on
 * standard output, and the receiving process merges them into its own.
 */
using System.CommandLine;
using System.Diagnostics;

namespace Tarsovin.Tools;

/// <summary>Lets the monkey roam the whole program without a window, for one seed or for as many as fit in the time.</summary>
static class MonkeyVerb
{
    /// <summary>
    /// Also keeps the random seeds of the starts apart: each start uses 4 * seed + start, so seed 1
    /// takes 4 to 7 and seed 2 takes 8 to 11.
    /// </summary>
    const int StartsOfASeed = 4;
    const int ErrandsOfAStart = 8;

    static readonly TimeSpan Patience = TimeSpan.FromMinutes(30);

    public static Command Create()
    {
        var touch = new Option<bool>("--touch") { Description = "Roam the touch front end." };
        var hub = new Option<bool>("--hub")
        {
            Description = "Start a hub. On the desktop, every even seed is then two monkeys who play together.",
        };
        var seed = new Option<int>("--seed") { Description = "The first seed.", DefaultValueFactory = _ => 1 };
        var minutes = new Option<double>("--minutes") { Description = "Go on to further seeds for this long." };

        var verb = new Command("monkey", "Uses the program at random; exits with 1 on an error or a stuck player.")
        {
            touch,
            hub,
            seed,
            minutes,
        };
        verb.SetAction(given =>
        {
            // Must be set before either branch runs: PlayHere reads it to rule out a pair, and
            // PlayInChildren to pass --touch on.
            FrontEnd.IsTouch = given.GetValue(touch);
            return given.GetValue(minutes) is > 0 and var span
                ? PlayInChildren(given.GetValue(hub), given.GetValue(seed), TimeSpan.FromMinutes(span))
                : PlayHere(given.GetValue(hub), given.GetValue(seed));
        });
        return verb;
    }

    static int PlayHere(bool withHub, int seed)
    {
        var seen = new Sightings();
        bool isSound = withHub && !FrontEnd.IsTouch && seed % 2 == 0 ? PlayAsAPair(seed, seen) : PlayAlone();
        Console.WriteLine(seen.ToJson());
        return isSound ? 0 : 1;

        bool PlayAlone()
        {
            // TwoPlayers brings its own hub, so one is made only for a lone monkey. It lasts for
            // all starts of the seed.
            using var hub = withHub ? new LocalHub() : null;
            return LiveWithAProfile(seed, hub, seen);
        }
    }

    // The window is closed wherever the monkey happens to be, and the program started again.
    static bool LiveWithAProfile(int seed, LocalHub? hub, Sightings seen)
    {
        EngineLog.PrintFrom = Severity.Error;
        using var log = new LogWatch();
        var profile = Directory.CreateTempSubdirectory("monkey");
        // The starts share one profile folder, so a later one finds what the earlier ones saved. A
        // start that logs an error is the last.
        for (int start = 0; start < StartsOfASeed && log.Errors.Count == 0; start++)
        {
            using var host = new HeadlessHost(profile.FullName, StartsOfASeed * seed + start);
            using var outing = new Outing(new GameDriver(host), StartsOfASeed * seed + start, seen);
            // Once is enough, because the profile folder and the hub outlive the host.
            if (start == 0)
                Furnish(hub);
            // Seed 5 gets this at start 1, because 5 % 4 = 1, and seed 8 at start 0.
            if (start == seed % StartsOfASeed)
                CampaignPlayer.BecomeAVeteran();
            outing.Roam(ErrandsOfAStart, hub);
            host.IsQuitting = true;
        }
        profile.Delete(recursive: true);
        return log.Errors.Count == 0;
    }

    static void Furnish(LocalHub? hub)
    {
        SteamManager.Profile.Name = "Mira";
        SteamManager.Profile.Save();
        ScenarioPlayer.AddLocalSample("mine");
        hub?.Stock(count: 60);
        hub?.StockBoards(new ChallengeManager([], []).WeekSeed);
        hub?.StockNews();
    }

    /// <summary>
    /// A script that threw, or an error left in a player's log, reaches this method as
    /// InvalidOperationException and makes the seed a failed one. The sightings of both players are
    /// then lost, because Play returns no lines.
    /// </summary>
    static bool PlayAsAPair(int seed, Sightings seen)
    {
        try
        {
            foreach (string line in TwoPlayers.Play(TakeSeat, seed).SelectMany(lines => lines))
                seen.AddJson(line);
            return true;
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>
    /// TwoPlayers hands this method to its processes by metadata token, so it must not capture
    /// anything. The seats draw from 2 * seed + index: seed 2 gives 4 and 5.
    /// </summary>
    static void TakeSeat(Seat seat)
    {
        var seen = new Sightings();
        using var outing = new Outing(seat.Game, 2 * seat.Seed + seat.Index, seen);
        outing.RoamWithAnother(seat);
        Console.WriteLine(seen.ToJson());
    }

    // The game keeps much in statics, so a seed is only the same again in a process of its own.
    static int PlayInChildren(bool withHub, int firstSeed, TimeSpan span)
    {
        var (clock, seen, failures) = (Stopwatch.StartNew(), new Sightings(), new List<string>());
        int seed = firstSeed;
        // The time is checked only between seeds, so the last one may run past the span.
        for (; clock.Elapsed < span; seed++)
        {
            // Leaves out --minutes, with which the child would start children of its own.
            string command = $"monkey{(FrontEnd.IsTouch ? " --touch" : "")}{(withHub ? " --hub" : "")} --seed {seed}";
            bool isSound = RunChild(command, seen);
            Console.WriteLine($"{clock.Elapsed:h\\:mm\\:ss} {command}: {(isSound ? "sound" : "FAILED")}");
            if (!isSound)
                failures.Add(command);
        }
        Console.WriteLine($"\n{seen}\n{seed - firstSeed} seeds, of which {failures.Count} failed.");
        failures.ForEach(command => Console.WriteLine($"To see it again: {command}"));
        return failures.Count == 0 ? 0 : 1;
    }

    static bool RunChild(string command, Sightings seen)
    {
        using var child = new Process
        {
            StartInfo = new("dotnet", [typeof(MonkeyVerb).Assembly.Location, .. command.Split(' ')])
            {
                RedirectStandardOutput = true,
            },
        };
        child.Start();
        // Reading starts before the wait, because a child blocks once the pipe is full and would
        // then seem to hang.
        var printed = child.StandardOutput.ReadToEndAsync();
        if (!child.WaitForExit(Patience))
        {
            Console.Error.WriteLine($"The game hangs: it has not ended after {Patience.TotalMinutes} minutes.");
            child.Kill(entireProcessTree: true);
            return false;
        }
        seen.AddJson(printed.Result);
        return child.ExitCode == 0;
    }
}
