namespace Tarsovin.Hub;

/// <summary>
/// The hub's folder, locked while a hub or one of its commands writes to it. If two hubs shared it, their players could
/// not meet.
/// </summary>
public sealed class DataFolder : IDisposable
{
    /// <summary>
    /// The files that the hub itself writes. The hub's owner writes bans.txt and news.json, perhaps as another user.
    /// </summary>
    static readonly string[] ownFiles = ["hub.*", Removal.FileName, Scenarios.Folder, "uploads", Restore.FolderPattern];

    readonly FileStream lockFile;

    public DataFolder(string root)
    {
        Root = Directory.CreateDirectory(root).FullName;
        lockFile = Lock(Root, "hub.lock", FileShare.None, $"A hub is using {Root}. Stop it first.");
        Restore.Finish(Root);
        // If this is a backup, its database may now change.
        File.Delete(Path.Combine(Root, Backup.ChecksumFile));
    }

    public string Root { get; }

    /// <summary>
    /// Keeps backups and restores of one hub apart. A backup only needs a shared lock, since several may run at once.
    /// </summary>
    public static FileStream LockForCopying(string root, FileShare others) =>
        Lock(root, "hub.copying", others, $"A backup or a restore of {root} is running. Try again when it is done.");

    /// <summary>
    /// Creates a subfolder if needed, and deletes the temporary files that interrupted uploads have left there. Returns
    /// the subfolder's path.
    /// </summary>
    public string Prepare(string name)
    {
        string folder = Directory.CreateDirectory(Path.Combine(Root, name)).FullName;
        foreach (string leftover in Directory.GetFiles(folder, "*.tmp"))
            File.Delete(leftover);
        return folder;
    }

    /// <summary>
    /// Makes what the hub has written private to the folder's owner. Older versions let others read it, and files that
    /// a command has written as root belong to root at first.
    /// </summary>
    public void KeepPrivate()
    {
        foreach (string path in ownFiles.SelectMany(name => Directory.GetFileSystemEntries(Root, name)))
            FileRights.Restrict(path, Root);
    }

    public void Dispose()
    {
        KeepPrivate();
        lockFile.Dispose();
    }

    /// <summary>Fails with the reason if another process has locked the file.</summary>
    static FileStream Lock(string root, string name, FileShare others, string reason)
    {
        string file = Path.Combine(root, name);
        try
        {
            var locked = new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, others);
            FileRights.Restrict(file, root);
            return locked;
        }
        catch (IOException) when (File.Exists(file))
        {
            throw new IOException(reason);
        }
    }
}
