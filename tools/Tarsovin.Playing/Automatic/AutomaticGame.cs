/*
 * Plays a game with an automatic player and sums it up in a GameReport. The static Play sets up
 * the host, driver and log watch, then picks the launch data for the plan's mode. For each game it
 * calls Begin, PlayOn and Report in that order. A campaign calls back into the same path once per
 * stage, so its stages share the driver, log, clock and sound counts.
 */
using System.Diagnostics;
using System.Security.Cryptography;

namespace Tarsovin.Playing;

/// <summary>Plays one game from the headquarters to its end.</summary>
public sealed class AutomaticGame(GameDriver game, GamePlan plan)
{
    const int TurnsBetweenDiaryEntries = 24;

    /// <summary>
    /// Null for the idle strategy: no headquarters is chosen and no turn is taken, but the clock
    /// still runs.
    /// </summary>
    readonly SensiblePlayer? player = plan.Strategy switch
    {
        Strategy.Idle => null,
        Strategy.Careful => new CarefulPlayer(game, plan.Diary, plan.Seed),
        Strategy.Curious => new CuriousPlayer(game, plan.Diary, plan.Seed),
        _ => new SensiblePlayer(game, plan.Diary, plan.Seed),
    };

    /// <summary>
    /// Read through the driver each time, because a kept reference could outlive its world after a
    /// reload or a new stage.
    /// </summary>
    WorldController World => game.World;

    /// <summary>Plays the plan's game, challenge or whole campaign on a headless host.</summary>
    public static GameReport Play(GamePlan plan)
    {
        var clock = Stopwatch.StartNew();
        using var log = new LogWatch();
        using var host = new HeadlessHost(seed: plan.Seed);
        var driver = new GameDriver(host);
        var sounds = plan.CountsSounds ? new SoundWatch() : null;
        return plan.Mode switch
        {
            PlayMode.Campaign => new AutomaticCampaign(driver, plan, PlayGame).Play(),
            PlayMode.Challenge => PlayGame(ChallengeOf(plan)),
            _ => PlayGame(plan.Scenario is { } folder ? ScenarioOf(plan, folder) : null),
        };

        // The log and clock run on between campaign stages, so a later stage's report includes the
        // errors and seconds of earlier ones. That is why AutomaticCampaign does not add these up.
        GameReport PlayGame(LaunchData? launch)
        {
            var game = new AutomaticGame(driver, plan);
            game.Begin(launch);
            try
            {
                game.PlayOn();
            }
            catch (TimeoutException stuck)
            {
                // Logged before the report is built, so that a stuck game still yields a report
                // and the error can be counted in it.
                EngineLog.Error($"The clock is stuck. {stuck.Message}");
            }
            return game.Report(log, clock.Elapsed) with { Sounds = sounds?.Tallies };
        }
    }

    /// <param name="launch">By default, an ordinary game with the settings of the plan.</param>
    public void Begin(LaunchData? launch = null)
    {
        // Launch data that is passed in is used as it is, without the plan's advisers. ScenarioOf
        // has already added them, and a campaign picks its own.
        game.Start(
            launch ?? WithAdvisers(plan, new(plan.Map) { partner = plan.Governor, difficulty = plan.Difficulty })
        );
        if (launch != null)
            plan.Diary?.WriteLine($"{launch.meta.ident}: {string.Join(", ", launch.perks.Select(perk => perk.title))}");
        game.PlaceHeadquarters(player?.ChooseHeadquarters());
    }

    /// <summary>Plays until the game is over, or until the plan's last turn.</summary>
    public void PlayOn()
    {
        // The score card appears when a result is reached, before the game is over. Stopping at
        // LastTurn without a card makes the result "unfinished".
        while (World.playerScoreCard == null && game.Turn < plan.LastTurn)
        {
            // The player gives its orders first, so that they take effect during the turn that is
            // then played.
            TakeTurn();
            game.PlayTurns(1);
            CheckAndLogTurn();
            // With 25, this reloads at turns 25, 50 and so on. Zero turns it off, and testing that
            // first avoids a division by zero.
            if (plan.ReloadEvery > 0 && game.Turn % plan.ReloadEvery == 0)
                GameChecks.SaveAndReload(game, $"seed {plan.Seed}");

            // A loss is withdrawn if reputation recovers before the end screen comes.
            game.PlayUntil("the end screen", () => World.IsGameOver || World.playerScoreCard == null);
        }
        LogSummary();
    }

    public void TakeTurn() => player?.TakeTurn();

    /// <summary>Logs an error for any value that is infinite or NaN, and writes to the diary at intervals.</summary>
    public void CheckAndLogTurn()
    {
        GameChecks.ReportNonFiniteValues(World);
        if (game.Turn % TurnsBetweenDiaryEntries == 0)
            plan.Diary?.WriteLine(DescribeState());
    }

    public void LogSummary()
    {
        plan.Diary?.WriteLine(DescribeState());
        plan.Diary?.WriteLine("Ran: " + string.Join(' ', ScriptsThatRan()));
    }

    /// <summary>
    /// Plan seeds 1 and 2 start SeedsPerWeek apart. First throws if no generated challenge has the
    /// plan's difficulty, as it does when the list is null.
    /// </summary>
    static LaunchData ChallengeOf(GamePlan plan)
    {
        var week = new ChallengeManager([], []);
        week.GenerateNewChallengeLaunchData(Hub.Protocol.ChallengeWeeks.SeedsPerWeek * plan.Seed);
        return (week.weeklyChallenges ?? []).First(launch => launch.difficulty == plan.Difficulty);
    }

    public static LaunchData ScenarioOf(GamePlan plan, string folder)
    {
        var scenario = LoadScenario(folder);
        var launch = new LaunchData(scenario) { difficulty = plan.Difficulty };
        // Zero leaves the map to the plan, and likewise the governor below. Other values keep what
        // the launch data took from the scenario. The difficulty comes from the plan in either
        // case.
        if (scenario.overview.scenario_map_selection == 0)
            launch.meta = plan.Map;
        if (scenario.overview.scenario_governor_selection == 0)
            launch.partner = plan.Governor;
        return WithAdvisers(plan, launch);
    }

    /// <summary>
    /// Loads a scenario from its folder on disk, or an official one by its folder's name or resource path.
    /// </summary>
    public static Scenario LoadScenario(string folder)
    {
        // The callback must have set this by the time LoadOfficialScenario returns, since a result
        // that is still null throws below. Just the last part of the path is used there, so a bare
        // name and a full resource path find the same scenario.
        Error<Scenario>? result = null;
        if (ScenarioFolder.Exists(folder))
            result = ScenarioLoader.Read(folder);
        else
            App.LoadOfficialScenario($"{R.folder_officialscenarios}/{Path.GetFileName(folder)}", it => result = it);
        return result?.TryGet(out var scenario) == true
            ? scenario
            : throw new InvalidDataException(result?.GetLocalisedError());
    }

    /// <summary>
    /// Changes the given launch data and returns the same object, so do not pass one that is to be
    /// used again without advisers.
    /// </summary>
    static LaunchData WithAdvisers(GamePlan plan, LaunchData launch)
    {
        foreach (var adviser in plan.Advisers)
            launch.staff.Add(adviser);
        return launch;
    }

    // The turn in which an event last occurred is checked, and not its count, which is reduced when the event can occur
    // again.
    IEnumerable<string> ScriptsThatRan()
    {
        // Union drops an ident that is both a decision and an event, and ordinal sorting keeps the
        // list the same in every culture.
        var decisions = World.gameDecisions.decisions.Where(it => it.numfired > 0).Select(it => it.ident);
        var events = World.gameEvents.lookup.Values.Where(it => it.lastfired >= 0).Select(it => it.ident);
        return decisions.Union(events).Order(StringComparer.Ordinal);
    }

    string DescribeState()
    {
        var it = World.simulation;
        return $"{game.Turn, 4} reputation {it.authority:0} (waiting {it.no_progress_auth:0}, war {it.rebel_activity_authority:0}, "
            + $"corruption {it.total_corruption_authority:0}, choices {it.int_support_authority:0}) ${it.dollar_currency:0}, "
            + $"support {it.gov_perception_max:0.0} {it.gov_supporter_perc:P0}, hostile {it.hostile_supporter_perc:P0}, "
            + $"corruption {it.corruption:P0}, zones: {World.zones.Count(zone => zone.simulation.full_intel)} known "
            + $"{it.num_zone_gov_control} stable {it.num_zone_rebel_control} lost, {it.total_rebels} insurgents "
            + $"{it.num_rebel_base} camps, soldiers {it.total_int_soldiers}+{it.total_nat_soldiers}, peace {it.negotiation_peace_perc:P0}";
    }

    /// <summary>
    /// The card decides the result: none gives "unfinished", which Autoplay.Run in the tests
    /// rejects.
    /// </summary>
    public GameReport Report(LogWatch log, TimeSpan took) =>
        new(
            World.launchdata.meta.ident,
            World.zones.Length,
            plan.Difficulty,
            World.partner.ident,
            plan.Seed,
            World.playerScoreCard is not { } card ? "unfinished"
                : card.gameWin ? "won"
                : "lost",
            game.Turn,
            MathF.Round(World.simulation.stability, 1),
            MathF.Round(World.simulation.authority, 1),
            World.techs.lookup.Values.Count(tech => tech.is_applied),
            World.gameDecisions.numDecisionsMade,
            World.gameEvents.lookup.Values.Sum(it => it.numfired),
            log.Warnings.Count,
            log.Errors.Count,
            StateHash(),
            Math.Round(took.TotalSeconds, 1)
        )
        {
            Scenario = plan.Scenario,
            Scripts = plan.ListsScripts ? [.. ScriptsThatRan()] : null,
        };

    /// <summary>
    /// Hashes the saved world and keeps the first 8 bytes, which makes 16 hexadecimal digits. The
    /// seed tests compare this value, so anything saved that varies between runs, such as a time of
    /// day, would break them.
    /// </summary>
    string StateHash()
    {
        using var save = new SaveContext((SerializationVersion)Constants.DovrexVersion);
        save.Serialize(World);
        return Convert.ToHexStringLower(SHA256.HashData(save.ToBytes()), 0, 8);
    }
}
