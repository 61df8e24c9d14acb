// RS0030 bans the real clock, because games must be reproducible. Benchmarks need it.
#pragma warning disable RS0030
using System.Diagnostics;

namespace com.vantorstudios.foundation;

/// <summary>Groups of named timers, to measure which parts of the program take the most time.</summary>
public static class Bench
{
    public static readonly Suite Frame = new("Frame");
    public static readonly Suite Sim = new("Simulation");
    public static readonly Suite Single = new("Singles", resetOnWrite: true);
    public static readonly Suite Load = new("Loading times");
    public static readonly Suite Hex = new("Hex Contours");

    /// <param name="resetOnWrite">
    /// Whether a timer keeps only its latest measurement, instead of the sum since the last <see cref="Suite.Tick"/>.
    /// </param>
    public class Suite(string title, bool resetOnWrite = false)
    {
        const int FontSize = 30;

        readonly Dictionary<string, Stopwatch> results = [];

        // Removed timers, which are reused so that measuring every frame does not allocate memory.
        readonly Stack<Stopwatch> spare = [];

        public void Begin(string ident)
        {
            if (!results.TryGetValue(ident, out var timer))
                results[ident] = timer = spare.Count > 0 ? spare.Pop() : new Stopwatch();
            if (resetOnWrite)
                timer.Reset();
            timer.Start();
        }

        public void End(string ident)
        {
            if (results.TryGetValue(ident, out var timer))
                timer.Stop();
            else
                Log.Warning("Stopping Benchmark timer '{0}' that doesn't exist.", ident);
        }

        public ScopedBench Scoped(string ident)
        {
            Begin(ident);
            return new ScopedBench(this, ident);
        }

        /// <summary>
        /// Starts a new frame by removing all timers. Does nothing if they keep only their latest measurement.
        /// </summary>
        public void Tick()
        {
            if (resetOnWrite)
                return;
            foreach (var timer in results.Values)
            {
                timer.Reset();
                spare.Push(timer);
            }
            results.Clear();
        }

        public void LogToConsole() =>
            EngineLog.Info(
                $"Benchmark results for '{title}':\n"
                    + string.Concat(
                        results.Select(result => $"  {result.Key} {result.Value.Elapsed.TotalMilliseconds:F2} ms\n")
                    )
            );

        /// <summary>
        /// Draws the totals during an <see cref="ImmediateGui"/> pass. Returns the <paramref name="topoffset"/> for
        /// another suite below this one.
        /// </summary>
        public float LogToGUI(float topoffset = 0)
        {
            float y = topoffset + 100;
            foreach (var (ident, timer) in results)
            {
                y += FontSize + 2;
                ImmediateGui.DrawLabel(new Vector2(25, y), ident, FontSize, Color.White);
                ImmediateGui.DrawLabel(
                    new Vector2(255, y),
                    $"{timer.Elapsed.TotalMilliseconds:0.000} ms",
                    FontSize,
                    Color.White
                );
            }
            return y - 50;
        }

        /// <summary>Stops the timer when it is disposed.</summary>
        public readonly struct ScopedBench(Suite suite, string name) : IDisposable
        {
            public void Dispose() => suite.End(name);
        }
    }
}
