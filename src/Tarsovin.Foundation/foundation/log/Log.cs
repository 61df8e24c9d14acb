/*
 * Forwards messages to the loggers in list order. Each logger formats the text itself and decides
 * whether to write it, so one message can appear in several places or nowhere. The overloads for a
 * single object delegate to those with a format, except for Multiplayer, which discards
 * everything. ILog.GetCallee searches the stack trace for this file's name, so renaming the file
 * would break that search.
 */
namespace com.vantorstudios.foundation;

/// <summary>The game's log. Messages go to all loggers of <see cref="FoundationServices.GetLoggers"/>.</summary>
public static partial class Log
{
    /// <summary>The current game turn, which is part of every line.</summary>
    public static int tick;

    static List<ILog>? _loggers;

    /// <summary>
    /// Fetched at the first message and then kept, so FoundationServices.sharedInstance must be
    /// ready by then, and replacing it later does not change the loggers.
    /// </summary>
    static List<ILog> loggers => _loggers ??= FoundationServices.sharedInstance.GetLoggers();

    /// <summary>
    /// In ILog the key is the format, not the arguments, so the same format with other values is
    /// not logged again.
    /// </summary>
    public static void Once(string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Once(format, args);
    }

    public static void Verbose(string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Verbose(format, args);
    }

    public static void Debug(string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Debug(format, args);
    }

    public static void Info(string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Info(format, args);
    }

    /// <summary>One developer's own level.</summary>
    public static void Torwick(string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Torwick(format, args);
    }

    public static void Editor(string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Editor(format, args);
    }

    public static void Warning(string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Warning(format, args);
    }

    public static void Error(string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Error(format, args);
    }

    public static void Exception(Exception exception, string format, params object?[] args)
    {
        foreach (var logger in loggers)
            logger.Exception(exception, format, args);
    }

    /// <summary>Does nothing: messages about matches are not logged.</summary>
    public static void Multiplayer(string format, params object?[] args) { }

    /// <summary>
    /// The object is passed as an argument, so braces in its text are harmless, and null prints as
    /// empty text. A plain string binds to the overload with a format instead, which uses it
    /// unchanged if there are no arguments.
    /// </summary>
    public static void Verbose(object? obj) => Verbose("{0}", obj);

    public static void Debug(object? obj) => Debug("{0}", obj);

    public static void Info(object? obj) => Info("{0}", obj);

    /// <summary>Logged as a warning, to be easy to find.</summary>
    public static void Torwick(object? obj) => Warning("{0}", obj);

    public static void Editor(object? obj) => Editor("{0}", obj);

    public static void Warning(object? obj) => Warning("{0}", obj);

    public static void Error(object? obj) => Error("{0}", obj);

    public static void Multiplayer(object? obj) { }
}
