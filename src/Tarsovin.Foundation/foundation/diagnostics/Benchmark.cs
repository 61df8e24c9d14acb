// RS0030 bans the real clock, because games must be reproducible. Benchmarks need it.
#pragma warning disable RS0030
using System.Diagnostics;

namespace com.vantorstudios.foundation;

/// <summary>Measures the time until it is disposed, and logs it.</summary>
public class Benchmark(string title = "") : IDisposable
{
    const string Report = "Task '{0}' took {1} ms";

    readonly Stopwatch stopwatch = Stopwatch.StartNew();

    public long Millies() => stopwatch.ElapsedMilliseconds;

    public void Pause() => stopwatch.Stop();

    public void Resume() => stopwatch.Start();

    /// <summary>Logs the time so far, and continues to measure.</summary>
    public void End() => Log.Debug(Report, title, Millies());

    public void Dispose() => Log.Info(Report, title, Millies());
}
