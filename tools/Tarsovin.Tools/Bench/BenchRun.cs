using System.Diagnostics;
using System.Text.Json;
using Tarsovin.Engine.Sdl;

namespace Tarsovin.Tools;

/// <summary>Times are measured with the real clock, so they need an otherwise idle machine.</summary>
sealed record BenchReport(
    double StartToMenuMs,
    double MapLoadMs,
    double TurnMsMedian,
    double TurnMsP99,
    double UpdateMsMedian,
    long PausedBytesPerFrame,
    double SaveMs,
    double LoadMs,
    double FrameMsMedian,
    double BaselineFrameMsMedian,
    long PeakMemoryMb,
    double IdleCpuPercent,
    double PausedCpuPercent,
    MemoryReport Memory
)
{
    public bool Check() =>
        Limit.Check(
            this,
            new(StartToMenuMs, 1000),
            new(MapLoadMs, 700),
            new(TurnMsMedian, 1),
            new(TurnMsP99, 5),
            new(UpdateMsMedian, 1),
            new(PausedBytesPerFrame, 1024),
            new(SaveMs, 50),
            new(LoadMs, 1500),
            // With software OpenGL.
            new(FrameMsMedian, 2.7 * BaselineFrameMsMedian),
            new(PeakMemoryMb, 500),
            // Percent of one core, at the menu and in the late game with its clock stopped.
            new(IdleCpuPercent, 8),
            new(PausedCpuPercent, 60)
        );
}

/// <summary>
/// The memory in use at the menu, the most in an hour of play, and how much the hour's second half adds.
/// </summary>
sealed record MemoryReport(long MenuMemoryMb, long HourMemoryMb, long HourGrowthMb)
{
    // Without a leak, the growth varies by 10 in either direction. The limit leaves some room.
    public bool Check() => Limit.Check(this, new(MenuMemoryMb, 260), new(HourMemoryMb, 520), new(HourGrowthMb, 25));
}

/// <summary>Measures speed and memory from the splash screen to a late game on a large map.</summary>
sealed class BenchRun(SdlHost host)
{
    const int Zones = 29;
    const int LastTurn = 400;
    const int TurnsTimed = 200;
    const int TurnsBetweenSaves = 50;
    const int FramesToWarmUp = 30;
    const int FramesTimed = 150;
    const string BaselineScene = "Baseline";

    readonly GameDriver game = new(host);
    readonly List<double> turns = [];
    readonly List<double> updates = [];
    double latestSave;

    public BenchReport Measure()
    {
        double startToMenu = MedianStart();
        LoadMenu();
        double idleCpu = CpuPercent();
        double mapLoad = Timed(() => game.Start(new LaunchData(Launcher.All.First(map => map.zone_count == Zones))));
        PlayWithoutDrawing();
        double load = Timed(game.Reload);
        double frame = MedianFrame(() =>
        {
            game.HandleInterruptions();
            // A click may have selected a zone, which pulses and takes about 3 ms more a frame.
            if (game.World.selected != null)
                game.World.SetZoneSelected(null);
        });
        game.World.gameView.clock.OnPause();
        long pausedBytes = BytesPerFrame();
        double pausedCpu = CpuPercent();
        double baseline = BaselineFrame();
        long peak = Process.GetCurrentProcess().PeakWorkingSet64 >> 20;
        return new(
            startToMenu,
            Math.Round(mapLoad),
            Percentile(turns.TakeLast(TurnsTimed), 0.5),
            Percentile(turns.TakeLast(TurnsTimed), 0.99),
            Percentile(updates, 0.5),
            pausedBytes,
            Math.Round(latestSave, 1),
            Math.Round(load),
            frame,
            baseline,
            peak,
            idleCpu,
            pausedCpu,
            MeasureMemoryInNewProcess()
        );
    }

    public MemoryReport MeasureMemory()
    {
        LoadMenu();

        // Only lets time pass: the idle menu frees unused memory after some seconds.
        CpuPercent();
        long menuMemory = Environment.WorkingSet >> 20;
        var hour = new HourOfPlay(host, game);
        long firstHalf = hour.PlayHalf(Launcher.Khost);
        long secondHalf = hour.PlayHalf(Launcher.FloodPlains);
        return new(menuMemory, Math.Max(firstHalf, secondHalf), secondHalf - firstHalf);
    }

    // The first start on a computer takes longer, because the graphics driver still has to compile the shaders.
    static double MedianStart() =>
        Percentile(Enumerable.Range(0, 3).Select(_ => double.Parse(RunInNewProcess(BenchVerb.StartVerb))), 0.5);

    // In a new process, because memory that earlier games have left would count.
    static MemoryReport MeasureMemoryInNewProcess() =>
        JsonSerializer.Deserialize<MemoryReport>(RunInNewProcess("bench", "--memory"), JsonSerializerOptions.Web)!;

    static string RunInNewProcess(params string[] arguments)
    {
        using var process =
            Process.Start(
                new ProcessStartInfo("dotnet", [typeof(BenchRun).Assembly.Location, .. arguments])
                {
                    RedirectStandardOutput = true,
                }
            ) ?? throw new InvalidOperationException("No program started.");
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            EngineLog.Error($"'{string.Join(' ', arguments)}' logged an error, or is over a limit: {output}");
        return output;
    }

    /// <summary>Returns how many milliseconds have passed since the program started.</summary>
    public double LoadMenu()
    {
        GameSettings.Video.ApplyCurrent();
        Scenes.Load(FrontEnd.SplashScene);
        game.Await("the menu", () => Scenes.IsLoaded(FrontEnd.MenuScene));
        return Math.Round((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds);
    }

    // If the game ends early, its last save serves as the late game.
    void PlayWithoutDrawing()
    {
        var player = new SensiblePlayer(game, diary: null);
        host.IsDrawingEnabled = false;
        game.PlaceHeadquarters();
        while (game.Turn < LastTurn && game.World.playerScoreCard == null)
        {
            player.TakeTurn();
            TimeTurn();
            if (game.Turn % TurnsBetweenSaves == 0 && game.World.IsSavingAllowed())
                latestSave = Timed(() => game.QuickSave());
        }
        host.IsDrawingEnabled = true;
    }

    // The rules of a turn run in four of its frames. Their cost is how much longer these frames take than the others.
    void TimeTurn()
    {
        var quarters = game.World.simulator.quarters;
        int QuartersRun() => quarters.Sum(quarter => quarter.turn);

        List<double> busy = [],
            quiet = [];
        var (before, began) = (QuartersRun(), 0L);
        game.PlayTurns(
            1,
            eachFrame: () =>
            {
                double took = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
                if (began != 0)
                    (QuartersRun() == before ? quiet : busy).Add(took);
                game.HandleInterruptions();

                // Finish writing the save here. Otherwise the next measured frame would include a wait that players
                // never have.
                PendingWork.Flush();
                (before, began) = (QuartersRun(), Stopwatch.GetTimestamp());
            }
        );
        if (quiet.Count == 0)
            return;
        turns.Add(busy.Sum() - busy.Count * Percentile(quiet, 0.5));
        updates.AddRange(quiet);
    }

    double MedianFrame(Action? beforeEach = null)
    {
        var frames = new double[FramesToWarmUp + FramesTimed];
        for (int i = 0; i < frames.Length; i++)
        {
            beforeEach?.Invoke();
            frames[i] = Timed(host.Step);
        }
        return Percentile(frames.Skip(FramesToWarmUp), 0.5);
    }

    /// <summary>The processor time that a player's window uses, in percent of one core.</summary>
    double CpuPercent()
    {
        const float SecondsToSettle = 3;
        const float SecondsTimed = 10;
        var fixedStep = host.FixedStep;
        host.FixedStep = null;
        host.StepUntil(() => false, SecondsToSettle);
        var (used, began) = (Environment.CpuUsage.TotalTime, Stopwatch.GetTimestamp());
        host.StepUntil(() => false, SecondsTimed);
        double fraction = (Environment.CpuUsage.TotalTime - used) / Stopwatch.GetElapsedTime(began);
        host.FixedStep = fixedStep;
        return Math.Round(100 * fraction, 1);
    }

    long BytesPerFrame()
    {
        host.Step(FramesToWarmUp);
        long before = GC.GetAllocatedBytesForCurrentThread();
        host.Step(FramesTimed);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / FramesTimed;
    }

    /// <summary>The time of a frame that only draws one picture over the whole window, in milliseconds.</summary>
    double BaselineFrame()
    {
        var quad = new SpriteNode(picture: BasicPictures.SoftDot) { Size = Display.Size };
        Scenes.Register(
            BaselineScene,
            () =>
                new Node(
                    BaselineScene,
                    new Camera
                    {
                        Orthographic = true,
                        OrthographicSize = Display.Height / 2f,
                        Position = new(0, 0, -10),
                    },
                    quad
                )
        );
        Scenes.Load(BaselineScene);

        // A frame that looked the same would not be drawn.
        return MedianFrame(() => quad.FlipX = !quad.FlipX);
    }

    static double Timed(Action work)
    {
        long began = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    static double Percentile(IEnumerable<double> samples, double fraction)
    {
        double[] sorted = [.. samples.Order()];
        return Math.Round(sorted[(int)Math.Ceiling(fraction * sorted.Length) - 1], 3);
    }
}
