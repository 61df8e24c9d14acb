namespace com.vantorstudios.foundation;

/// <summary>Writes every level to the console; verbose lines only when asked to.</summary>
public class ConsoleLog(bool enableVerboseLogging = true) : ILog
{
    public bool enableVerboseLogging = enableVerboseLogging;

    public override void Verbose(string format, params object?[] args)
    {
        if (enableVerboseLogging)
            base.Verbose(format, args);
    }
}
