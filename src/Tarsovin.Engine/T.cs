/*
 * Timing lines are collected in memory and printed to standard error only when T.Out is called.
 * T.M adds a line stamped with the age of the process, and TT adds one through it when a measured
 * scope took long enough. JL listens to runtime events: garbage collections go into the same
 * lines, method loads into a list of its own, which T.Out has written to a file first.
 */
namespace Tarsovin.Engine;

public static class T
{
    static readonly double started = (
        DateTime.Now - System.Diagnostics.Process.GetCurrentProcess().StartTime
    ).TotalMilliseconds;
    static readonly long at = System.Diagnostics.Stopwatch.GetTimestamp();
    static readonly List<string> lines = [];
    /// <summary>
    /// The age of the process in milliseconds: if it was 120 ms old when the fields were set and 30
    /// ms have passed since, this gives 150.
    /// </summary>
    public static double Now => started + System.Diagnostics.Stopwatch.GetElapsedTime(at).TotalMilliseconds;

    public static void M(string what)
    {
        lock (lines)
            lines.Add(
                $"{Now, 8:0.0} {Environment.CpuUsage.TotalTime.TotalMilliseconds, 7:0} [{Environment.CurrentManagedThreadId}] jit {System.Runtime.JitInfo.GetCompiledMethodCount(true), 4} {System.Runtime.JitInfo.GetCompilationTime(true).TotalMilliseconds, 5:0} {what}"
            );
    }

    public static void Out()
    {
        JL.Dump();
        lock (lines)
        {
            foreach (var l in lines)
                Console.Error.WriteLine(l);
            // A later call prints only what was added since.
            lines.Clear();
        }
    }
}

public sealed class TT(string what, double least = 1) : IDisposable
{
    readonly double t0 = T.Now;

    /// <summary>
    /// With the default limit, a scope of 0.8 ms leaves no line and one of 3 ms does.
    /// </summary>
    public void Dispose()
    {
        if (T.Now - t0 > least)
            T.M($"{what} took {T.Now - t0:0.0}");
    }
}

public sealed class JL : System.Diagnostics.Tracing.EventListener
{
    static readonly List<string> names = [];
    public static JL? It;

    protected override void OnEventSourceCreated(System.Diagnostics.Tracing.EventSource s)
    {
        if (s.Name == "Microsoft-Windows-DotNETRuntime")
            EnableEvents(
                s,
                System.Diagnostics.Tracing.EventLevel.Verbose,
                (System.Diagnostics.Tracing.EventKeywords)0x1
            );
    }

    protected override void OnEventWritten(System.Diagnostics.Tracing.EventWrittenEventArgs e)
    {
        if (e.EventName?.StartsWith("GCStart") == true)
        {
            T.M(
                $"GCSTART {string.Join(" ", e.Payload!)} {(e.OSThreadId == Environment.ProcessId ? new System.Diagnostics.StackTrace().ToString() : "")}"
            );
        }
        if (e.EventName?.StartsWith("MethodLoadVerbose") == true && e.Payload != null)
        {
            lock (names)
                names.Add(
                    $"{T.Now, 6:0} [{e.OSThreadId}] {e.Payload[5]:x} {e.Payload[6]}::{e.Payload[7]} {e.Payload[8]}"
                );
        }
    }

    public static void Dump()
    {
        lock (names)
        {
            // The names are kept, so a later dump overwrites the file with the full list.
            if (names.Count > 0)
                File.WriteAllLines("/tmp/jit.txt", names);
        }
    }
}
