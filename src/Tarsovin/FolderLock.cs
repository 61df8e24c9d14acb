namespace Tarsovin;

/// <summary>
/// Prevents two copies of the game from using the same data folder. The lock is the operating system's, so it is
/// released even if the process crashes.
/// </summary>
static class FolderLock
{
    const int SharingViolationOnWindows = unchecked((int)0x80070020);
    const int WouldBlockOnLinux = 11;
    const int WouldBlockOnMacOS = 35;

    /// <summary>Locks the folder, and creates it if necessary. Returns null if another copy has locked it.</summary>
    public static IDisposable? TryTake(string folder)
    {
        string path = Path.Combine(Directory.CreateDirectory(folder).FullName, "running.lock");
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault)
            when (fault.HResult is SharingViolationOnWindows or WouldBlockOnLinux or WouldBlockOnMacOS)
        {
            return null;
        }
    }
}
