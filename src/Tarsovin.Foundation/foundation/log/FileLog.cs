/*
 * Writes log messages to a text file named after the time of its creation. The constructor opens
 * the file in Configure and then subscribes to the engine's exceptions, which arrive as errors.
 * LogFormatted ignores color and channel, lets Collapse shorten repeats, and writes under a lock.
 * Dispose ends the subscription and closes the file.
 */
using System.Globalization;
using System.Text;
using System.Threading;

namespace com.vantorstudios.foundation;

/// <summary>
/// Writes a new log file in each run, and deletes all but the latest hundred. Consecutive equal messages are counted
/// instead of repeated.
/// </summary>
public class FileLog : ILog, IDisposable
{
    const int fileMax = 100;

    public readonly string dirPath = Path.Combine(Application.DataFolder, "logs");
    public readonly string fileName;

    protected FileStream? fs;

    /// <summary>
    /// Guards lastLog and logRepeat as well as the file, because the text from Collapse depends on
    /// the message written before.
    /// </summary>
    readonly Lock writing = new();
    string lastLog = "";
    int logRepeat;

    public FileLog()
    {
        fileName = Path.Combine(
            dirPath,
            Time.LocalNow.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture) + ".txt"
        );
        Configure();
        EngineLog.ExceptionWritten += HandleException;
    }

    public void OnProcessExit(object? sender, EventArgs args) => Debug("Application Closing");

    public void HandleException(Exception exception) => Error($"{exception.GetType().Name}: {exception.Message}");

    public void Dispose()
    {
        EngineLog.ExceptionWritten -= HandleException;
        fs?.Dispose();
    }

    protected override void LogFormatted(
        string color,
        string ident,
        Action<string> channel,
        string format,
        object?[] args
    )
    {
        try
        {
            // If Configure could not open the file, this exception leads to the catch below, which
            // sends the unformatted text to the plain channel instead.
            var file = fs ?? throw new InvalidOperationException("The log file is not open.");
            lock (writing)
            {
                // Flush each line, because the last lines before a crash are the most important.
                file.Write(Encoding.UTF8.GetBytes(Collapse(ident, Message(format, args))));
                file.Flush();
            }
        }
        catch (Exception e)
        {
            ReportFormatFailure(PlainChannel, format, e);
        }
    }

    string Collapse(string ident, string message)
    {
        // Only the text is compared, not the level or the tick. Three equal messages write the
        // full line, then "Last message repeated ", then nothing, and the next different message
        // completes that line with "2 times".
        if (message == lastLog)
            return logRepeat++ == 0 ? "Last message repeated " : "";

        string endOfRepeats = logRepeat >= 1 ? $"{logRepeat} times\n" : "";
        lastLog = message;
        logRepeat = 0;
        return $"{endOfRepeats}[{Time.LocalNow:HH':'mm':'ss}] [{Log.tick:D4}] {ident} : {message}\n";
    }

    void Configure()
    {
        try
        {
            var newestFirst = Directory
                .CreateDirectory(dirPath)
                .GetFiles()
                .OrderByDescending(file => file.LastWriteTimeUtc);
            // Keeps the 99 newest files, because the one opened next is the hundredth.
            foreach (var file in newestFirst.Skip(fileMax - 1))
                file.Delete();

            fs = new FileStream(fileName, FileMode.OpenOrCreate, FileAccess.Write, FileShare.Read, bufferSize: 4096);
            string notice = $"Keeping the last {fileMax} log files. Writing current log to: {fileName}";
            PlainChannel(notice);
            // Needs fs to be set already. The empty arguments keep braces in the path from being
            // read as placeholders.
            LogFormatted("white", "info", notice, []);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }
}
