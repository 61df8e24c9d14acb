namespace Tarsovin;

/// <summary>
/// Keeps a second copy of the game out of a data folder. The system holds the lock, so it ends with the process,
/// however that ends.
/// </summary>
static class FolderLock
{
    const int SharingViolationOnWindows = unchecked((int)0x80070020);
    const int WouldBlockOnLinux = 11;
    const int WouldBlockOnMacOS = 35;

    /// <summary>Makes the folder if need be. Null when another copy has it.</summary>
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
