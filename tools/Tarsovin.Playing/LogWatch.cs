namespace Tarsovin.Playing;

/// <summary>
/// Collects the log's warnings and errors. The game catches exceptions and logs them, so its faults show here.
/// </summary>
public sealed class LogWatch : IDisposable
{
    readonly System.Threading.Lock gate = new();

    public LogWatch() => EngineLog.Written += Note;

    public List<string> Warnings { get; } = [];
    public List<string> Errors { get; } = [];

    public void Dispose() => EngineLog.Written -= Note;

    void Note(Severity severity, string line)
    {
        if (severity < Severity.Warning)
            return;
        lock (gate)
            (severity == Severity.Warning ? Warnings : Errors).Add(line);
    }
}
