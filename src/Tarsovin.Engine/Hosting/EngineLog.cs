namespace Tarsovin.Engine;

public enum Severity
{
    Info,
    Warning,
    Error,
}

/// <summary>The log of the engine and of the game.</summary>
public static class EngineLog
{
    /// <summary>Raised for every line, on the thread that wrote it.</summary>
    public static event Action<Severity, string>? Written;

    /// <summary>Raised for every exception, after its line.</summary>
    public static event Action<Exception>? ExceptionWritten;

    /// <summary>The lowest severity that is printed to standard error; null prints nothing.</summary>
    public static Severity? PrintFrom { get; set; } = Severity.Warning;

    public static void Info(string message) => Write(Severity.Info, message);

    public static void Warning(string message) => Write(Severity.Warning, message);

    public static void Error(string message) => Write(Severity.Error, message);

    public static void Exception(Exception exception, string? where = null)
    {
        Error(where == null ? exception.ToString() : $"{where}: {exception}");
        ExceptionWritten?.Invoke(exception);
    }

    public static void Write(Severity severity, string message)
    {
        if (severity >= PrintFrom)
            Console.Error.WriteLine(message);
        Written?.Invoke(severity, message);
    }
}
