using System.Collections.Concurrent;
using Microsoft.AspNetCore.SignalR;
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

    /// <summary>Marks what only the hub's owner can cause. Its repetitions are written too.</summary>
    public static readonly EventId ByOwner = new(-1);

    static readonly TimeSpan Window = TimeSpan.FromMinutes(1);

    readonly ConcurrentDictionary<string, Repeats> recent = [];
    readonly Timer timer;

    public HubLog()
        : base(FormatName) => timer = new(_ => PrintRepeats(DateTime.UtcNow - Window), null, Window / 6, Window / 6);

    public override void Write<TState>(in LogEntry<TState> entry, IExternalScopeProvider? scopes, TextWriter output)
    {
        // A refused call is the game's fault, not the hub's, so it needs no stack trace.
        var (level, fault) = entry.Exception is HubException refusal
            ? (LogLevel.Warning, refusal.Message)
            : (entry.LogLevel, $"{entry.Exception}");
        string message = $"{level}: {entry.Formatter(entry.State, entry.Exception)}";
        var first = new Repeats(DateTime.UtcNow);
        var repeats =
            entry.EventId == ByOwner ? first : recent.GetOrAdd($"{message} {entry.Exception?.GetType()}", first);
        if (repeats == first)
            output.WriteLine(Line($"{message} {fault}".ReplaceLineEndings(" ")));
        else
            repeats.Count();
    }

    public void Dispose()
    {
        timer.Dispose();
        PrintRepeats(DateTime.MaxValue);
    }

    static string Line(string text) => $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {text.TrimEnd()}";

    void PrintRepeats(DateTime before)
    {
        foreach (var (message, repeats) in recent)
            if (repeats.Since < before && recent.TryRemove(message, out _) && repeats.Total > 0)
                Console.WriteLine(Line($"{message} ({repeats.Total} more times)"));
    }

    sealed class Repeats(DateTime since)
    {
        int total;

        public DateTime Since => since;
        public int Total => Volatile.Read(ref total);

        public void Count() => Interlocked.Increment(ref total);
    }
}
