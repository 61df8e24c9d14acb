using System.Collections.Concurrent;
using System.Diagnostics;

namespace com.vantorstudios.foundation;

/// <summary>
/// The base class of loggers. It defines the levels, their names and the format of a line. The colours are for loggers
/// that can show them, which none of the present ones can.
/// </summary>
public abstract class ILog
{
    protected static readonly Action<string> PlainChannel = EngineLog.Info;

    /// <summary>
    /// The format strings that <see cref="Once"/> has already logged. Concurrent, because background tasks log too.
    /// </summary>
    protected readonly ConcurrentDictionary<string, bool> oncemessages = new();

    public virtual void Once(string format, params object?[] args)
    {
        if (oncemessages.ContainsKey(format))
            return;
        // Add the text only after logging it: subclasses recognise a first message by the text not being in the set
        // yet.
        LogFormatted("green", "Once", format, args);
        oncemessages[format] = true;
    }

    /// <summary>One developer's own level, for traces that nobody else needs.</summary>
    public virtual void Torwick(string format, params object?[] args) => LogFormatted("cyan", "Torwick", format, args);

    public virtual void Verbose(string format, params object?[] args) => LogFormatted("grey", "Verbose", format, args);

    public virtual void Info(string format, params object?[] args) => LogFormatted("white", "Info", format, args);

    public virtual void Warning(string format, params object?[] args) =>
        LogFormatted("orange", "Warning", format, args);

    public virtual void Editor(string format, params object?[] args) => LogFormatted("cyan", "Editor", format, args);

    public virtual void Error(string format, params object?[] args) => LogFormatted("red", "Error", format, args);

    public virtual void Debug(string format, params object?[] args) => LogFormatted("magenta", "Debug", format, args);

    public virtual void Multiplayer(string format, params object?[] args) =>
        LogFormatted("magenta", "Debug", format, args);

    public virtual void Exception(Exception exception, string format, params object?[] args)
    {
        LogFormatted("red", "Exception", format, args);
        EngineLog.Exception(exception, MessageOrFormat(format, args));
    }

    protected void LogFormatted(string color, string ident, string format, object?[] args) =>
        LogFormatted(color, ident, ChannelOf(ident), format, args);

    protected virtual void LogFormatted(
        string color,
        string ident,
        Action<string> channel,
        string format,
        object?[] args
    )
    {
        try
        {
            channel($"[{Log.tick:D4}] {ident}: {Message(format, args)}");
        }
        catch (Exception e)
        {
            ReportFormatFailure(channel, format, e);
        }
    }

    /// <summary>Without arguments, the text is not treated as a format string, so it can contain braces.</summary>
    protected static string Message(string format, object?[] args) =>
        args.Length > 0 ? string.Format(format, args) : format;

    protected static void ReportFormatFailure(Action<string> channel, string format, Exception failure)
    {
        channel(format);
        channel("Could not format string. Exception: " + failure.Message);
    }

    /// <summary>The name of the source file that called a method of <see cref="Log"/>.</summary>
    protected string GetCallee()
    {
        var files = new StackTrace(2, true).GetFrames().Map(frame => frame.GetFileName()?.Replace('\\', '/'));
        int facade = Array.FindLastIndex(files, file => file != null && file.Contains("/Log.cs"));
        if (facade < 0)
            return "unknown_1";
        if (facade == files.Length - 1)
            return "unknown_2";
        return Path.GetFileName(files[facade + 1]) ?? "anonymous";
    }

    // The line of an exception goes to the plain channel, because Exception() also logs the exception itself, as an
    // error.
    static Action<string> ChannelOf(string ident) =>
        ident switch
        {
            "Warning" => EngineLog.Warning,
            "Error" => EngineLog.Error,
            _ => PlainChannel,
        };

    static string MessageOrFormat(string format, object?[] args)
    {
        try
        {
            return Message(format, args);
        }
        catch (Exception)
        {
            return format;
        }
    }
}
