using System.Collections.Concurrent;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Logging.Console;

namespace Tarsovin.Hub;

/// <summary>
/// Writes each message once, and only counts its repetitions in the next minute, so that nobody can fill the disk by
/// causing the same one again and again.
/// </summary>
sealed class HubLog : ConsoleFormatter, IDisposable
{
    public const string FormatName = "hub";

    static readonly TimeSpan Window = TimeSpan.FromMinutes(1);

    readonly ConcurrentDictionary<string, Repeats> recent = [];
    readonly Timer timer;

    public HubLog()
        : base(FormatName) => timer = new(_ => Sum(DateTime.UtcNow - Window), null, Window / 6, Window / 6);

    public override void Write<TState>(in LogEntry<TState> entry, IExternalScopeProvider? scopes, TextWriter output)
    {
        string complaint = $"{entry.LogLevel}: {entry.Formatter(entry.State, entry.Exception)}";
        var first = new Repeats(DateTime.UtcNow);
        var repeats = recent.GetOrAdd($"{complaint} {entry.Exception?.GetType()}", first);
        if (repeats == first)
            output.WriteLine(Line($"{complaint} {entry.Exception}".ReplaceLineEndings(" ")));
        else
            repeats.Count();
    }

    public void Dispose()
    {
        timer.Dispose();
        Sum(DateTime.MaxValue);
    }

    static string Line(string text) => $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {text.TrimEnd()}";

    void Sum(DateTime before)
    {
        foreach (var (complaint, repeats) in recent)
            if (repeats.Since < before && recent.TryRemove(complaint, out _) && repeats.Total > 0)
                Console.WriteLine(Line($"{complaint} ({repeats.Total} more times)"));
    }

    sealed class Repeats(DateTime since)
    {
        int total;

        public DateTime Since => since;
        public int Total => Volatile.Read(ref total);

        public void Count() => Interlocked.Increment(ref total);
    }
}
