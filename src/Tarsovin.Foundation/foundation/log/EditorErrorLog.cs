/*
 * Filters by channel: Warning and Error pass ErrorChannel, and LogFormatted drops lines with any
 * other. The text line of Exception is therefore dropped too, but the inherited method still hands
 * the exception itself to EngineLog.
 */
namespace com.vantorstudios.foundation;

/// <summary>Writes only warnings, errors and exceptions, all with the severity of an error.</summary>
public class EditorErrorLog : ILog
{
    /// <summary>
    /// This delegate marks the lines to keep, and does not equal the one that ChannelOf returns for
    /// errors.
    /// </summary>
    static readonly Action<string> ErrorChannel = line => EngineLog.Error(line);

    public override void Warning(string format, params object?[] args) =>
        LogFormatted("orange", "Warning", ErrorChannel, format, args);

    public override void Error(string format, params object?[] args) =>
        LogFormatted("red", "Error", ErrorChannel, format, args);

    protected override void LogFormatted(
        string color,
        string ident,
        Action<string> channel,
        string format,
        object?[] args
    )
    {
        if (channel == ErrorChannel)
            base.LogFormatted(color, ident, channel, format, args);
    }
}
