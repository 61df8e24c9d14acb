namespace com.vantorstudios.foundation;

/// <summary>
/// Replaces a file in one step. The new contents go to a temporary file beside it, which takes its name only once it
/// is whole on disk, so a crash or a full disk leaves the old file as it was.
/// </summary>
public sealed class AtomicFile : IDisposable
{
    readonly string path;
    readonly string temporaryPath;

    /// <summary>Takes the new contents.</summary>
    public FileStream Contents { get; }

    /// <summary>Starts a replacement, making the file's folder if need be.</summary>
    public AtomicFile(string path)
    {
        this.path = Path.GetFullPath(path);
        string folder = Path.GetDirectoryName(this.path) ?? throw new IOException($"'{path}' names no file.");
        Directory.CreateDirectory(folder);
        temporaryPath = Path.Combine(folder, $"{Guid.NewGuid():N}.tmp");
        Contents = new FileStream(temporaryPath, FileMode.CreateNew, FileAccess.Write, FileShare.None, bufferSize: 0);
    }

    /// <summary>Replaces the file with these bytes, or throws.</summary>
    public static void Write(string path, byte[] bytes)
    {
        using var file = new AtomicFile(path);
        file.Contents.Write(bytes);
        file.Commit();
    }

    /// <summary>Puts what was written in the old file's place.</summary>
    public void Commit()
    {
        Contents.Flush(flushToDisk: true);
        Contents.Dispose();
        File.Move(temporaryPath, path, overwrite: true);
    }

    /// <summary>Throws away whatever was not committed.</summary>
    public void Dispose()
    {
        Contents.Dispose();
        File.Delete(temporaryPath);
    }
}
