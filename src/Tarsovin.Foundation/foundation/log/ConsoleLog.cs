namespace com.vantorstudios.foundation;

/// <summary>Writes messages of all levels to the console. Verbose messages can be disabled.</summary>
public class ConsoleLog(bool enableVerboseLogging = true) : ILog
{
    public bool enableVerboseLogging = enableVerboseLogging;

    public override void Verbose(string format, params object?[] args)
    {
        if (enableVerboseLogging)
            base.Verbose(format, args);
    }
}
