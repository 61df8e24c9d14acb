/*
 * Runs a match as two processes and compares their reports. The static Play starts both sides and
 * judges the result, while PlayOneSide runs in each player's process and rebuilds the plan from
 * its arguments. The instance then goes through the lobby, places its headquarters and plays turn
 * by turn with an AutomaticGame, while an ExchangeCounter records what arrives from the other
 * player. The two sides meet at named points through AwaitOtherAt.
 */
using System.Diagnostics;

namespace Tarsovin.Tools;

/// <summary>One player's side of a co-op or versus match, from the home screen to the result.</summary>
public sealed class AutomaticMatch(PlayerProcess process, GamePlan plan)
{
    // Both regions are at war by then.
    const int TurnOfInterruption = 150;
    const int MiddleTier = 2;

    GameDriver Game => process.Game;
    WorldController World => Game.World;
    /// <summary>
    /// Only usable once StartMatch has returned, as there is no multiplayer link before.
    /// </summary>
    MultiplayerController Match => World.Multiplayer ?? throw Unset.Link();

    /// <summary>Has two child processes play the plan that the arguments describe. Prints a line for each.</summary>
    public static int Play(GamePlan plan, string[] arguments)
    {
        try
        {
            var printed = TwoPlayers.Play(PlayOneSide, plan.Seed, arguments).SelectMany(lines => lines).ToList();
            // Only lines that start with a brace are reports. Others are passed on to the output
            // unparsed.
            var reports = printed.Where(line => line.StartsWith('{')).Select(GameReport.FromJson).ToList();
            printed.ForEach(Console.WriteLine);
            int winners = reports.Count(report => report.Result == "won");
            // Partners win or lose together, so 0 or 2 winners agree and 1 does not. Opponents
            // cannot both win, so 0 or 1 agree.
            bool isAgreed = plan.Mode == PlayMode.Coop ? winners != 1 : winners < 2;
            if (!isAgreed)
                Console.Error.WriteLine($"The players of seed {plan.Seed} disagree on the result.");
            return isAgreed && reports.TrueForAll(report => report.Errors == 0) ? 0 : 1;
        }
        catch (InvalidOperationException)
        {
            Console.Error.WriteLine($"The match of seed {plan.Seed} ended early.");
            return 1;
        }
    }

    static void PlayOneSide(PlayerProcess process)
    {
        var plan = AutoplayVerb.PlanOf(process.Arguments);
        if (plan.Diary != null)
            plan = plan with { Diary = new PrefixedWriter(plan.Diary, $"{process.Index}|") };
        EngineLog.PrintFrom = plan.Diary == null ? Severity.Error : Severity.Warning;
        Console.WriteLine(new AutomaticMatch(process, plan).Play().ToJson());
        process.AwaitOtherAt("the reports");
        // The report has counted the errors, so they need not fail this process.
        process.Log.Errors.Clear();
    }

    GameReport Play()
    {
        var clock = Stopwatch.StartNew();
        StartMatch();
        // Set after the lobby, so the delay applies from here on.
        process.Delay(plan.Delay);

        var exchanges = World.Node.Attach(new ExchangeCounter(Match));
        // Gives each side dice of its own: seed 5 becomes 10 and 11, seed 6 becomes 12 and 13. The
        // report below puts the plan's seed back.
        var region = new AutomaticGame(Game, plan with { Seed = 2 * plan.Seed + process.Index });
        Game.PlaceHeadquarters();
        try
        {
            Game.PlayUntil("the other headquarters", World.AreAllHQsPlaced);
            PlayOn(region);
        }
        catch (TimeoutException stuck)
        {
            // Logged and not rethrown, so that a stuck match still yields a report, whose error
            // count makes the run fail.
            EngineLog.Error($"The clock is stuck. {stuck.Message}");
        }
        if (Match.cheatDetector.AnyCheatDetected || Match.network.hasDetectedModifiedPacket)
            EngineLog.Error("An honest player was taken for a cheat.");
        region.LogSummary();
        return region.Report(process.Log, clock.Elapsed) with
        {
            Seed = plan.Seed,
            Player = process.Index,
            Exchanges = exchanges.Counts,
        };
    }

    void StartMatch()
    {
        // A public versus match is played at the difficulty of the player's rank.
        bool isCoop = plan.Mode == PlayMode.Coop;
        // Must precede the quick match, which goes by the rank.
        if (!isCoop)
            Platform.SetStat(TrackedStats.VERSUS_RANK, VersusManager.GetTier(plan.Difficulty, MiddleTier).lowerBound);
        var lobby = process.JoinByQuickMatch(isCoop);
        if (isCoop)
            lobby.SetDifficulty(plan.Difficulty);
        lobby.Next();

        // Partners need different governors. Until the host picks one, it has the first.
        int governor = Array.IndexOf(Partner.All, plan.Governor);
        // The guest picks while the host still holds index 0, so its own index is never 0. With
        // four governors, host picks 0, 1, 2 and 3 give the guest 1, 2, 3 and 1.
        if (process.Index == 1)
            lobby.PickGovernor(isCoop ? governor % (Partner.All.Length - 1) + 1 : governor);
        process.AwaitOtherAt("the guest's pick");
        if (process.Index == 0)
            lobby.PickGovernor(governor);
        lobby.Ready();
        process.Menus.AwaitGame();
    }

    void PlayOn(AutomaticGame region)
    {
        while (!World.IsGameOver && Game.Turn < plan.LastTurn)
        {
            int turn = Game.Turn;
            if (turn == TurnOfInterruption)
                process.InterruptConnection(plan.Cut);
            // Once there is a result this side gives no more orders, but the clock runs on until
            // the world is over.
            if (!Match.referee.HasResult)
                region.TakeTurn();
            // The time limit grows with the cut, so that an interruption of 20 seconds allows 80
            // and is not taken for a stuck clock.
            Game.PlayUntil($"turn {turn} to end", () => Game.Turn != turn || World.IsGameOver, 60 + plan.Cut);
            region.CheckAndLogTurn();
        }
    }

    sealed class PrefixedWriter(TextWriter inner, string prefix) : StringWriter
    {
        /// <summary>
        /// Only whole lines reach the inner writer. Text passed to Write stays in the
        /// StringWriter's own buffer.
        /// </summary>
        public override void WriteLine(string? line) => inner.WriteLine(prefix + line);
    }
}
