using System.CommandLine;
using System.Diagnostics;
using System.Threading.Tasks;

namespace Tarsovin.Tools;

/// <summary>Plays whole games without a window and prints a line of JSON for each.</summary>
static class AutoplayVerb
{
    const string Every = "all";

    static readonly Option<string> Mode = Choice(
        "--mode",
        [.. Enum.GetNames<PlayMode>().Select(name => name.ToLowerInvariant())]
    );
    static readonly Option<string> Map = Choice("--map", [.. Launcher.All.Select(map => map.ident)], Every);
    static readonly Option<string> Governor = Choice("--governor", [.. Partner.All.Select(it => it.ident)], Every);
    static readonly Option<string> Strategy = Choice("--strategy", ["sensible", "idle"]);
    static readonly Option<int> Level = Number("--difficulty", Difficulty.Normal, "0 is Casual and 3 Mega Brutal.");
    static readonly Option<int> Seed = Number("--seed", 1, "The first seed.");
    static readonly Option<int> Games = Number("--games", 1, "Seeds to play for each map and governor.");
    static readonly Option<int> Turns = Number("--turns", 2000, "The turn at which a game is given up.");
    static readonly Option<int> ReloadEvery = Number("--reload-every", 0, "Save and load after this many turns.");
    static readonly Option<int> Delay = Number("--delay", 0, "Milliseconds that each message of a match takes.");
    static readonly Option<int> Cut = Number("--cut", 0, "Seconds for which a match's line is dead, once.");
    static readonly Option<string?> Scenario = new Option<string?>("--scenario")
    {
        Description = "Plays official scenarios, in their own regions.",
    }.AcceptOnlyFromAmong([.. ScenarioNames, Every]);
    static readonly Option<bool> Diary = new("--diary") { Description = "Tell on standard error how the game goes." };

    static IEnumerable<string> ScenarioNames => OfficialScenarios.Folders.Select(folder => Path.GetFileName(folder));

    static readonly Option<bool> Touch = new("--touch") { Description = "Play in the touch front end." };

    public static Command Create()
    {
        Level.AcceptOnlyFromAmong("0", "1", "2", "3");
        var verb = new Command("autoplay", "Plays whole games headless; exits with 1 if any logs an error.")
        {
            Mode,
            Map,
            Level,
            Governor,
            Strategy,
            Seed,
            Games,
            Turns,
            ReloadEvery,
            Delay,
            Cut,
            Scenario,
            Diary,
            Touch,
        };
        verb.Validators.Add(given =>
        {
            if (given.GetValue(Mode) == "challenge" && given.GetResult(Level)?.Tokens is [{ Value: "0" or "3" }])
                given.AddError("A challenge's difficulty is 1 or 2.");
        });
        verb.SetAction(given => Play(PlansOf(given)));
        return verb;
    }

    /// <summary>The plan that was handed to a child in these words.</summary>
    public static GamePlan PlanOf(string[] words) => PlansOf(Create().Parse(words)).Single();

    static int Play(List<GamePlan> plans) => plans is [var only] ? PlayHere(only) : PlayInChildren(plans);

    static List<GamePlan> PlansOf(ParseResult given) =>
        [
            .. from seed in Enumerable.Range(given.GetValue(Seed), given.GetValue(Games))
            from map in Launcher.All
            where Names(given.GetValue(Map), map.ident)
            from governor in Partner.All
            where Names(given.GetValue(Governor), governor.ident)
            from scenario in ScenariosOf(given.GetValue(Scenario))
            select new GamePlan(map, seed)
            {
                Mode = Enum.Parse<PlayMode>(given.GetRequiredValue(Mode), ignoreCase: true),
                Scenario = scenario,
                Governor = governor,
                Difficulty = given.GetValue(Level),
                IsTouch = given.GetValue(Touch),
                IsIdle = given.GetValue(Strategy) == "idle",
                LastTurn = given.GetValue(Turns),
                ReloadEvery = given.GetValue(ReloadEvery),
                Delay = given.GetValue(Delay) / 1000f,
                Cut = given.GetValue(Cut),
                Diary = given.GetValue(Diary) ? Console.Error : null,
            },
        ];

    static string?[] ScenariosOf(string? choice) => choice == Every ? [.. ScenarioNames] : [choice];

    static bool Names(string? choice, string ident) => choice == Every || choice == ident;

    static int PlayHere(GamePlan plan)
    {
        if (plan.Mode is PlayMode.Coop or PlayMode.Versus)
            return AutomaticMatch.Play(plan, ArgumentsFor(plan)[1..]);
        FrontEnd.IsTouch = plan.IsTouch;
        EngineLog.PrintFrom = plan.Diary == null ? Severity.Error : Severity.Warning;
        var report = AutomaticGame.Play(plan);
        Console.WriteLine(report.ToJson());
        return report.Errors == 0 ? 0 : 1;
    }

    // The game keeps much in statics, so each game needs a process of its own.
    static int PlayInChildren(List<GamePlan> plans)
    {
        int exitCode = 0;
        Parallel.ForEach(
            System.Collections.Concurrent.Partitioner.Create(plans, loadBalance: true),
            new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount },
            plan =>
            {
                using var child = Process.Start(
                    "dotnet",
                    [typeof(AutoplayVerb).Assembly.Location, .. ArgumentsFor(plan)]
                );
                child.WaitForExit();
                if (child.ExitCode != 0)
                    exitCode = 1;
            }
        );
        return exitCode;
    }

    static string[] ArgumentsFor(GamePlan plan) =>
        [
            "autoplay",
            $"{Mode.Name}={plan.Mode.ToString().ToLowerInvariant()}",
            $"{Map.Name}={plan.Map.ident}",
            $"{Governor.Name}={plan.Governor.ident}",
            $"{Strategy.Name}={(plan.IsIdle ? "idle" : "sensible")}",
            $"{Level.Name}={plan.Difficulty}",
            $"{Seed.Name}={plan.Seed}",
            $"{Touch.Name}={plan.IsTouch}",
            $"{Turns.Name}={plan.LastTurn}",
            $"{ReloadEvery.Name}={plan.ReloadEvery}",
            $"{Delay.Name}={Maths.RoundToInt(1000 * plan.Delay)}",
            $"{Cut.Name}={plan.Cut}",
            .. plan.Scenario == null ? [] : new[] { $"{Scenario.Name}={plan.Scenario}" },
            $"{Diary.Name}={plan.Diary != null}",
        ];

    static Option<string> Choice(string name, string[] choices, params string[] more) =>
        new Option<string>(name) { DefaultValueFactory = _ => choices[0] }.AcceptOnlyFromAmong([.. choices, .. more]);

    static Option<int> Number(string name, int usual, string description) =>
        new(name) { DefaultValueFactory = _ => usual, Description = description };
}
