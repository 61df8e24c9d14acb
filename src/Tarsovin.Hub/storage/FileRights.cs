using System.Runtime.InteropServices;

namespace Tarsovin.Hub;

/// <summary>
/// Makes the hub's files accessible to one user only. On Windows a user's data folder is private already.
/// </summary>
static class FileRights
{
    const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    const int AllButOwner = 0b000_111_111;

    static readonly EnumerationOptions allButLinks = new()
    {
        AttributesToSkip = FileAttributes.ReparsePoint,
        RecurseSubdirectories = true,
    };

    /// <summary>Makes whatever this process creates private.</summary>
    public static void SetForNewFiles()
    {
        if (!OperatingSystem.IsWindows())
            _ = umask(AllButOwner);
    }

    /// <summary>Creates a folder that belongs to the owner of its parent folder, even if root runs this.</summary>
    public static void CreateFolder(string parent, string name) =>
        Restrict(Directory.CreateDirectory(Path.Combine(parent, name)).FullName, parent);

    /// <summary>
    /// Makes an existing file or folder private to the owner of <paramref name="dataFolder"/>. Links are not followed.
    /// </summary>
    public static void Restrict(string path, string dataFolder)
    {
        try
        {
            if (File.GetAttributes(path).HasFlag(FileAttributes.ReparsePoint))
                return;
            if (OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess)
                GiveToOwnerOf(dataFolder, path);
            if (!OperatingSystem.IsWindows() && File.GetUnixFileMode(path) is var mode && (mode & ~Owner) != 0)
                File.SetUnixFileMode(path, mode & Owner);
        }
        catch (FileNotFoundException)
        {
            // SQLite may have deleted its journal meanwhile.
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The wrong users may be able to read {path}: {fault.Message}");
        }
    }

    // Only root may do this. Without it, the hub's own user could not use what root has written.
    static void GiveToOwnerOf(string dataFolder, string path)
    {
        var (user, group) = OwnerOf(dataFolder);
        string[] inside = Directory.Exists(path) ? Directory.GetFileSystemEntries(path, "*", allButLinks) : [];
        foreach (string entry in inside.Append(path))
            if (OwnerOf(entry) != (user, group) && lchown(entry, user, group) != 0)
                throw new IOException($"{entry} cannot be given to the owner of {dataFolder}.");
    }

    static (uint user, uint group) OwnerOf(string path)
    {
        const int CurrentFolder = -100;
        const int NoFollow = 0x100;
        const uint UserAndGroup = 0x18;
        var status = new byte[256];
        // At 20 and 24 are stx_uid and stx_gid.
        return statx(CurrentFolder, path, NoFollow, UserAndGroup, status) == 0
            ? (BitConverter.ToUInt32(status, 20), BitConverter.ToUInt32(status, 24))
            : throw new FileNotFoundException(null, path);
    }

    [DllImport("libc")]
    static extern int umask(int mask);

    [DllImport("libc")]
    static extern int lchown(string path, uint user, uint group);

    [DllImport("libc")]
    static extern int statx(int folder, string path, int flags, uint mask, byte[] status);
}
