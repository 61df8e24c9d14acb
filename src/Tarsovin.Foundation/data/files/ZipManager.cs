using System.IO.Compression;
using System.Text;

namespace com.vantorstudios.foundation;

/// <summary>Creates and extracts zip archives.</summary>
public class ZipManager
{
    public const int MaxEntries = 1000;
    public const long MaxUnpackedBytes = 64 * 1024 * 1024;

    /// <summary>
    /// Zips the directory <paramref name="src"/>, and returns the opened archive, which the caller must close. Returns
    /// nothing on failure.
    /// </summary>
    public static Optional<ZipArchive> CreateZipArchive(string src, string dest, bool includeFolder)
    {
        bool isOccupied = Path.Exists(dest);
        try
        {
            ZipFile.CreateFromDirectory(src, dest, CompressionLevel.Optimal, includeFolder, Encoding.UTF8);
        }
        catch (Exception e)
        {
            Log.Error("Failed to create the zip archive from {0} to {1} with exception: {2}", src, dest, e.Message);
            if (!isOccupied && File.Exists(dest))
                File.Delete(dest);
            return default;
        }
        return ZipFile.Open(dest, ZipArchiveMode.Update, Encoding.UTF8);
    }

    public static void DecompressZipArchive(string srcPath, string dest) =>
        DecompressZipArchive(srcPath, dest, Encoding.UTF8);

    /// <summary>
    /// Extracts an archive. Throws on any failure, and extracts nothing if the archive is too large or an entry would
    /// land outside <paramref name="dest"/>.
    /// </summary>
    public static void DecompressZipArchive(string srcPath, string dest, Encoding encoding)
    {
        using var archive = ZipFile.Open(srcPath, ZipArchiveMode.Read, encoding);
        // The stated lengths may be forged. Summed as doubles, they cannot overflow.
        if (
            archive.Entries.Count > MaxEntries
            || archive.Entries.Sum(entry => (double)(ulong)entry.Length) > MaxUnpackedBytes
        )
            throw new IOException($"The archive holds more than {MaxEntries} entries or {MaxUnpackedBytes} bytes.");
        var targets = archive
            .Entries.Where(entry => entry.FullName != "./")
            .Select(entry => (entry, path: SafePath.Resolve(dest, entry.FullName)))
            .ToList();

        Directory.CreateDirectory(dest);
        foreach (var (entry, path) in targets)
        {
            if (entry.FullName[^1] is '/' or '\\')
                Directory.CreateDirectory(path);
            else
                Extract(entry, path);
        }
    }

    /// <summary>
    /// Replaces the folder <paramref name="dest"/> with the contents of an archive. Extracts them beside the archive
    /// first, and then moves them, so both must be on the same disk. Throws on any failure, and leaves the old folder
    /// intact.
    /// </summary>
    public static void ReplaceFromZipArchive(string srcPath, string dest)
    {
        var work = Directory.CreateDirectory($"{srcPath}.{Guid.NewGuid():N}");
        var (fresh, old) = (Path.Combine(work.FullName, "fresh"), Path.Combine(work.FullName, "old"));
        try
        {
            DecompressZipArchive(srcPath, fresh);
            new DirectoryInfo(dest).Parent?.Create();
            if (Directory.Exists(dest))
                Directory.Move(dest, old);
            Directory.Move(fresh, dest);
        }
        finally
        {
            if (Directory.Exists(old) && !Directory.Exists(dest))
                Directory.Move(old, dest);
            work.Delete(recursive: true);
        }
    }

    // Not ExtractToFile, because it trusts the length and the permissions that the archive states.
    static void Extract(ZipArchiveEntry entry, string path)
    {
        new FileInfo(path).Directory?.Create();
        using var contents = entry.Open();
        using var file = new FileStream(path, FileMode.CreateNew, FileAccess.Write);
        var buffer = new byte[16 * 1024];
        while (contents.Read(buffer) is > 0 and var count)
        {
            if (file.Position + count > entry.Length)
                throw new IOException($"'{entry.FullName}' is longer than the archive says.");
            file.Write(buffer, 0, count);
        }
    }
}
