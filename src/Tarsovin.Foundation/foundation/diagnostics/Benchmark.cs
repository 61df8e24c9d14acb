// Benchmarks measure the machine, not the game, so they alone may read the real clock.
#pragma warning disable RS0030
using System.Diagnostics;

namespace com.vantorstudios.foundation;

/// <summary>A stopwatch scope that logs how long it took when it is disposed.</summary>
public class Benchmark(string title = "") : IDisposable
{
    const string Report = "Task '{0}' took {1} ms";

    readonly Stopwatch stopwatch = Stopwatch.StartNew();

    public long Millies() => stopwatch.ElapsedMilliseconds;

    public void Pause() => stopwatch.Stop();

    public void Resume() => stopwatch.Start();

    /// <summary>Logs the time so far and keeps running.</summary>
    public void End() => Log.Debug(Report, title, Millies());

    public void Dispose() => Log.Info(Report, title, Millies());
}
