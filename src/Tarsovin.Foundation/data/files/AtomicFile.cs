using System.Threading;

namespace com.vantorstudios.foundation;

/// <summary>
/// Replaces a file atomically. The new contents are written to a temporary file beside it, which is renamed only once
/// it is complete on disk, so a crash or a full disk leaves the old file intact.
/// </summary>
public sealed class AtomicFile : IDisposable
{
    readonly string path;
    readonly string temporaryPath;

    /// <summary>Write the new contents here.</summary>
    public FileStream Contents { get; }

    /// <summary>Creates the temporary file, and the folder if it is missing.</summary>
    public AtomicFile(string path)
    {
        this.path = Path.GetFullPath(path);
        string folder = Path.GetDirectoryName(this.path) ?? throw new IOException($"'{path}' names no file.");
        Directory.CreateDirectory(folder);
        temporaryPath = Path.Combine(folder, $"{Guid.NewGuid():N}.tmp");
        Contents = new FileStream(temporaryPath, FileMode.CreateNew, FileAccess.Write, FileShare.None, bufferSize: 0);
    }

    /// <summary>Replaces the file with these bytes. Throws on failure.</summary>
    public static void Write(string path, byte[] bytes)
    {
        using var file = new AtomicFile(path);
        file.Contents.Write(bytes);
        file.Commit();
    }

    /// <summary>Replaces the old file with what was written to <see cref="Contents"/>.</summary>
    public void Commit()
    {
        Contents.Flush(flushToDisk: true);
        Contents.Dispose();
        // On Windows, a virus scanner or a backup program may have the old file open for a moment.
        for (int retries = OperatingSystem.IsWindows() ? 20 : 0; ; retries--)
            try
            {
                File.Move(temporaryPath, path, overwrite: true);
                return;
            }
            catch (Exception fault) when (retries > 0 && fault is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(50);
            }
    }

    /// <summary>Deletes the temporary file, unless it was committed.</summary>
    public void Dispose()
    {
        Contents.Dispose();
        File.Delete(temporaryPath);
    }
}
