/*
 * Turns the command line into game plans, one for each combination of seed, map, governor and
 * scenario asked for, and runs them. A single plan is played in this process, or handed to
 * AutomaticMatch if it is co-op or versus. Several plans are each written back into arguments by
 * ArgumentsFor and given to a child process that runs the same verb, finds just one plan in them
 * and so plays it itself. Failures travel back up as exit codes.
 */
using System.CommandLine;
using System.Diagnostics;
using System.Threading.Tasks;

namespace Tarsovin.Tools;

/// <summary>Plays whole games without a window and prints a line of JSON for each.</summary>
static class AutoplayVerb
{
    const string All = "all";
    const string AtRandom = "random";

    static readonly Option<string> Mode = Choice<PlayMode>("--mode");
    static readonly Option<string> Map = Choice("--map", [.. Launcher.All.Select(map => map.ident)], All);
    static readonly Option<string> Governor = Choice("--governor", [.. Partner.All.Select(it => it.ident)], All);
    static readonly Option<string> Strategy = Choice<Strategy>("--strategy");
    static readonly Option<string[]> Advisers = new Option<string[]>("--advisers")
    {
        Description = "At most one of each kind, for an ordinary game or a scenario.",
        AllowMultipleArgumentsPerToken = true,
    }.AcceptOnlyFromAmong([.. Staff.All.Select(IdentOf), AtRandom]);
    static readonly Option<int> Level = Number("--difficulty", Difficulty.Normal, "0 is Casual and 3 Mega Brutal.");
    static readonly Option<int> Seed = Number("--seed", 1, "The first seed.");
    static readonly Option<int> Games = Number("--games", 1, "Seeds to play for each map and governor.");
    static readonly Option<int> Turns = Number("--turns", 2000, "The turn at which a game is given up.");
    static readonly Option<int> ReloadEvery = Number("--reload-every", 0, "Save and load after this many turns.");
    static readonly Option<int> Delay = Number("--delay", 0, "Milliseconds that each message of a match takes.");
    static readonly Option<int> Cut = Number(
        "--cut",
        0,
        "Seconds for which a match's connection is interrupted, once."
    );
    /// <summary>
    /// There is no default, so the value is null for a game without a scenario, and ScenariosOf
    /// relies on that.
    /// </summary>
    static readonly Option<string?> Scenario = new("--scenario")
    {
        Description =
            $"A scenario's folder, or the name of an official one: {string.Join(", ", ScenarioNames)}, {All}.",
    };
    static readonly Option<bool> Diary = new("--diary") { Description = "Log the game's progress to standard error." };
    static readonly Option<bool> Scripts = new("--scripts")
    {
        Description = "List the decisions and events that occurred.",
    };

    static readonly Option<bool> Sounds = new("--sounds") { Description = "Count the sounds that played." };

    /// <summary>
    /// A property and not a field, because the description of the Scenario option above reads it
    /// during static initialisation, when a field declared down here would still be null.
    /// </summary>
    static IEnumerable<string> ScenarioNames => OfficialScenarios.Folders.Select(folder => Path.GetFileName(folder));

    static readonly Option<bool> Touch = new("--touch") { Description = "Play in the touch front end." };

    public static Command Create()
    {
        // The option holds an int, but this check compares the text that was typed.
        Level.AcceptOnlyFromAmong("0", "1", "2", "3");
        var verb = new Command("autoplay", "Plays whole games headless; exits with 1 if any logs an error.")
        {
            Mode,
            Map,
            Level,
            Governor,
            Strategy,
            Advisers,
            Seed,
            Games,
            Turns,
            ReloadEvery,
            Delay,
            Cut,
            Scenario,
            Diary,
            Scripts,
            Sounds,
            Touch,
        };
        // These rules concern several options or the disk, which the lists of accepted values
        // cannot express. They also run in PlanOf, since it parses with the same command.
        verb.Validators.Add(given =>
        {
            if (given.GetValue(Scenario) is { } name && name != All && !ScenarioNames.Contains(name))
                if (!ScenarioFolder.Exists(name))
                    given.AddError($"'{name}' is neither an official scenario nor a folder that holds one.");
            // Looks at the typed tokens and not at the value, so a challenge without --difficulty
            // passes on the default.
            if (given.GetValue(Mode) == "challenge" && given.GetResult(Level)?.Tokens is [{ Value: "0" or "3" }])
                given.AddError("A challenge's difficulty is 1 or 2.");
            // Counts the named advisers within each kind. "random" belongs to no kind, so it can
            // be combined with names.
            if (Staff.Categories.Any(kind => kind.Count(it => Includes(given.GetValue(Advisers), IdentOf(it))) > 1))
                given.AddError("A game has at most one adviser of each kind.");
        });
        verb.SetAction(given => Play(PlansOf(given)));
        return verb;
    }

    /// <summary>Parses the arguments of a child process.</summary>
    public static GamePlan PlanOf(string[] arguments) => PlansOf(Create().Parse(arguments)).Single();

    /// <summary>
    /// A child process receives arguments for one plan and therefore takes the first branch, which
    /// is what ends the recursion of processes. No plans at all, as with --games 0, give exit code
    /// 0.
    /// </summary>
    static int Play(List<GamePlan> plans) => plans is [var only] ? PlayHere(only) : PlayInChildren(plans);

    /// <summary>
    /// Seeds form the outer loop: --seed 5 --games 2 plays seed 5 on all chosen maps and governors,
    /// then seed 6. The dice for random advisers depend on seed and map only, so seed 3 on the map
    /// at index 2 uses 302 and gets the same advisers under each governor.
    /// </summary>
    static List<GamePlan> PlansOf(ParseResult given) =>
        [
            .. from seed in Enumerable.Range(given.GetValue(Seed), given.GetValue(Games))
            from map in Launcher.All
            where Matches(given.GetValue(Map), map.ident)
            from governor in Partner.All
            where Matches(given.GetValue(Governor), governor.ident)
            from scenario in ScenariosOf(given.GetValue(Scenario))
            select new GamePlan(map, seed)
            {
                // The accepted values are lower-case enum names, hence the parsing without regard
                // to case.
                Mode = Enum.Parse<PlayMode>(given.GetRequiredValue(Mode), ignoreCase: true),
                Scenario = scenario,
                Governor = governor,
                Difficulty = given.GetValue(Level),
                IsTouch = given.GetValue(Touch),
                Strategy = Enum.Parse<Strategy>(given.GetRequiredValue(Strategy), ignoreCase: true),
                Advisers = AdvisersOf(
                    given.GetValue(Advisers),
                    new Random(seed * 100 + Array.IndexOf(Launcher.All, map))
                ),
                LastTurn = given.GetValue(Turns),
                ReloadEvery = given.GetValue(ReloadEvery),
                Delay = given.GetValue(Delay) / 1000f,
                Cut = given.GetValue(Cut),
                Diary = given.GetValue(Diary) ? Console.Error : null,
                ListsScripts = given.GetValue(Scripts),
                CountsSounds = given.GetValue(Sounds),
            },
        ];

    /// <summary>
    /// Without a choice this is one null and not an empty array, which would leave PlansOf with no
    /// plans.
    /// </summary>
    static string?[] ScenariosOf(string? choice) => choice == All ? [.. ScenarioNames] : [choice];

    // "random" chooses an adviser of each kind that has not been named.
    static Staff[] AdvisersOf(string[]? names, Random random) =>
        [
            .. Staff
                .Categories.Select(kind =>
                    kind.FirstOrDefault(adviser => Includes(names, IdentOf(adviser)))
                    ?? (Includes(names, AtRandom) ? kind[random.Next(kind.Length)] : null)
                )
                .OfType<Staff>(),
        ];

    static string IdentOf(Staff adviser) => adviser.unlockable.ToString();

    static bool Includes(string[]? names, string name) => names != null && names.Contains(name);

    static bool Matches(string? choice, string ident) => choice == All || choice == ident;

    /// <summary>
    /// The exit code depends on logged errors and not on the result, so a lost game still returns
    /// 0.
    /// </summary>
    static int PlayHere(GamePlan plan)
    {
        // The verb's name is cut off because PlanOf parses with the verb itself as the root
        // command.
        if (plan.Mode is PlayMode.Coop or PlayMode.Versus)
            return AutomaticMatch.Play(plan, ArgumentsFor(plan)[1..]);
        FrontEnd.IsTouch = plan.IsTouch;
        EngineLog.PrintFrom = plan.Diary == null ? Severity.Error : Severity.Warning;
        var report = AutomaticGame.Play(plan);
        Console.WriteLine(report.ToJson());
        return report.Errors == 0 ? 0 : 1;
    }

    // Games that run at the same time need a process each, because much of the game's state is static.
    static int PlayInChildren(List<GamePlan> plans)
    {
        // Shared by the parallel bodies. They only ever set it to 1, so the order in which the
        // games end does not matter, and it is read after all have finished.
        int exitCode = 0;
        // Plans are handed out as workers become free, because games differ in length. The limit
        // applies to plans and not to processes: a child that plays a match has two more processes
        // play it.
        Parallel.ForEach(
            System.Collections.Concurrent.Partitioner.Create(plans, loadBalance: true),
            new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount },
            plan =>
            {
                // Not by the command "dotnet": a package includes the runtime, but not the command.
                using var child = Process.Start(
                    Path.Combine(
                        AppContext.BaseDirectory,
                        OperatingSystem.IsWindows() ? "Tarsovin.Tools.exe" : "Tarsovin.Tools"
                    ),
                    ArgumentsFor(plan)
                );
                // ExitCode can only be read once the process has ended. The child's output is not
                // redirected, so its line of JSON goes straight to this process's output, in the
                // order in which games finish.
                child.WaitForExit();
                if (child.ExitCode != 0)
                    exitCode = 1;
            }
        );
        return exitCode;
    }

    /// <summary>
    /// The inverse of PlansOf: parsing the result must give the same single plan. "all" and
    /// "random" have been resolved to names by now, and --games is left out because its default is
    /// 1. An option that is added to Create and PlansOf must be added here too, or children and
    /// match players fall back to its default. The delay returns to milliseconds: 50 became 0.05
    /// and is rounded to 50 again.
    /// </summary>
    static string[] ArgumentsFor(GamePlan plan) =>
        [
            "autoplay",
            $"{Mode.Name}={plan.Mode.ToString().ToLowerInvariant()}",
            $"{Map.Name}={plan.Map.ident}",
            $"{Governor.Name}={plan.Governor.ident}",
            $"{Strategy.Name}={plan.Strategy.ToString().ToLowerInvariant()}",
            .. plan.Advisers.Select(adviser => $"{Advisers.Name}={IdentOf(adviser)}"),
            $"{Level.Name}={plan.Difficulty}",
            $"{Seed.Name}={plan.Seed}",
            $"{Touch.Name}={plan.IsTouch}",
            $"{Turns.Name}={plan.LastTurn}",
            $"{ReloadEvery.Name}={plan.ReloadEvery}",
            $"{Delay.Name}={Maths.RoundToInt(1000 * plan.Delay)}",
            $"{Cut.Name}={plan.Cut}",
            .. plan.Scenario == null ? [] : new[] { $"{Scenario.Name}={plan.Scenario}" },
            $"{Diary.Name}={plan.Diary != null}",
            $"{Scripts.Name}={plan.ListsScripts}",
            $"{Sounds.Name}={plan.CountsSounds}",
        ];

    /// <summary>
    /// The first choice is the default, while the values in "more" are accepted but must be asked
    /// for. So --map without a value given means the first map, not all of them.
    /// </summary>
    static Option<string> Choice(string name, string[] choices, params string[] more) =>
        new Option<string>(name) { DefaultValueFactory = _ => choices[0] }.AcceptOnlyFromAmong([.. choices, .. more]);

    static Option<string> Choice<T>(string name)
        where T : struct, Enum => Choice(name, [.. Enum.GetNames<T>().Select(it => it.ToLowerInvariant())]);

    static Option<int> Number(string name, int defaultValue, string description) =>
        new(name) { DefaultValueFactory = _ => defaultValue, Description = description };
}
