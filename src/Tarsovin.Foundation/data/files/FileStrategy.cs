using System.Text;

namespace com.vantorstudios.foundation;

/// <summary>
/// Reads, writes, renames and deletes one file. I/O errors are logged, and only <see cref="ReadAllAsString"/> throws
/// them.
/// </summary>
public abstract class FileStrategy
{
    public string filename { get; set; }
    public string directory { get; set; }

    /// <summary>
    /// Called after a write during which another one was requested. It should write again, with the latest data.
    /// </summary>
    protected Action? writeLatest;
    public volatile bool isWriting;
    public volatile bool writeAgain;

    /// <summary>Raised on the main thread when a background write fails.</summary>
    public event Action<Error>? WriteFailed;

    protected FileStrategy(string filename, string directory)
    {
        this.filename = filename;
        this.directory = directory;
        if (filename.StartsWith('/'))
            Log.Warning("Loading game settings from absolute path: '{0}'. This is very probably wrong.", filename);
    }

    public abstract string FullPath();

    public abstract bool Exists();

    /// <returns>Null when the file cannot be read.</returns>
    public abstract byte[]? ReadAll();

    /// <summary>
    /// Writes in the background. Requests that arrive while a write is running are dropped. If there were any, the
    /// running write's <paramref name="writeLatest"/> is called on the main thread afterwards, and should write again
    /// with the latest data.
    /// </summary>
    public abstract void WriteAsync(byte[] binary, Action? writeLatest);

    /// <summary>Replaces the file before it returns. If that fails, the previous file is intact.</summary>
    public abstract Error Write(byte[] binary);

    public abstract Error Delete();

    /// <summary>
    /// Moves the file to a new name, and to a new directory if one is given. This object then refers to the moved file.
    /// </summary>
    public abstract Error Rename(string? toFilename, string? toDirectory = null);

    /// <summary>Throws <see cref="IOException"/> if the file cannot be read.</summary>
    public string ReadAllAsString() =>
        Encoding.UTF8.GetString(ReadAll() ?? throw new IOException($"Unable to read file {FullPath()}"));

    public void WriteAsync(string? data, Action? writeLatest)
    {
        if (string.IsNullOrEmpty(data))
            ReportFailure(RefuseEmptyText());
        else
            WriteAsync(Encoding.UTF8.GetBytes(data), writeLatest);
    }

    public Error Write(string? data) =>
        string.IsNullOrEmpty(data) ? RefuseEmptyText() : Write(Encoding.UTF8.GetBytes(data));

    public void Logging(string message, params object?[] args) { }

    protected internal void ReportFailure(Error error) => MainThread.Post(() => WriteFailed?.Invoke(error));

    Error RefuseEmptyText()
    {
        string message = $"Attempted to write empty string to file {filename}";
        Log.Error("{0}", message);
        return new Error(message);
    }
}
