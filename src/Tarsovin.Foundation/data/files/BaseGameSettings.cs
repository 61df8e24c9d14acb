using System.Security.Cryptography;

namespace com.vantorstudios.foundation;

/// <summary>
/// An object that is stored in one encrypted file, and loads itself in its constructor. Field initialisers of a
/// subclass run before the load, so they set the defaults; the body of its constructor runs after it.
/// </summary>
public abstract class BaseGameSettings
{
    public const string SpareSuffix = ".spare";

    protected readonly CryptFile crypt;
    public readonly FileStrategy fileStrategy;

    // A backup copy, written whenever the main file is.
    readonly FileStreamStrategy spare;
    byte[] latest = [];

    // The checksums of all that was read or written. A file with another one has come from elsewhere since: a
    // synchronised folder has brought it, or its disk was mounted late.
    readonly HashSet<string> known = [];

    // Save() must not overwrite an unreadable file, because it may hold all of the player's progress. It is renamed
    // first, and so is one that has replaced this run's.
    bool unreadableFileInPlace;

    protected BaseGameSettings(FileStrategy fileStrategy)
        : this(fileStrategy, new CryptFile()) { }

    protected BaseGameSettings(FileStrategy fileStrategy, CryptFile crypt)
    {
        this.fileStrategy = fileStrategy;
        this.crypt = crypt;
        spare = new(fileStrategy.filename + SpareSuffix, fileStrategy.directory);
        Load();
    }

    /// <summary>
    /// Whether the file existed but could not be read. False if it is missing: the backup copy is then loaded silently.
    /// </summary>
    public bool WasDamaged { get; private set; }

    /// <summary>Whether the backup copy was loaded in place of a damaged file.</summary>
    public bool WasRestored { get; private set; }

    public virtual void PreSave() { }

    public bool UsesEncryption() => true;

    /// <summary>
    /// Writes the file in the background. After several calls in a row, the file holds the latest state.
    /// </summary>
    public void Save()
    {
        Log.Info("Saving game settings");
        PreSave();
        string json = Json.ToJson(this);
        var bytes = crypt.EncryptData(json);
        if (bytes.Length == 0 || bytes.Length < json.Length)
            Log.Warning(
                "The encrypted game settings only has {0} bytes. That's less than the json with {1} characters.",
                bytes.Length,
                json.Length
            );

        if ((unreadableFileInPlace || HasBeenReplaced()) && !TrySetFileAside())
            return;
        latest = bytes;
        known.Add(ChecksumOf(bytes));
        fileStrategy.WriteAsync(bytes, writeLatest: Save);
        WriteSpare();
    }

    // During a write, the answer is no, because reading the file would prevent its replacement on Windows. Save() is then
    // called again after the write.
    bool HasBeenReplaced() =>
        !fileStrategy.isWriting
        && fileStrategy.Exists()
        && fileStrategy.ReadAll() is { } bytes
        && !known.Contains(ChecksumOf(bytes));

    static string ChecksumOf(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes));

    void WriteSpare() => spare.WriteAsync(latest, writeLatest: WriteSpare);

    void Load()
    {
        // Creates the instance on the main thread, before other threads need it.
        Singleton<Coroutines>.EnsureInstanceExists();
        if (!fileStrategy.Exists())
        {
            if (spare.Exists() && TryRead(spare))
                return;
            Log.Info(
                "Cannot load gamesettings. File '{0}' does not exist (yet). Loaded defaults instead.",
                fileStrategy.FullPath()
            );
            return;
        }
        if (TryRead(fileStrategy))
            return;
        WasDamaged = unreadableFileInPlace = true;
        WasRestored = spare.Exists() && TryRead(spare);
    }

    bool TryRead(FileStrategy file)
    {
        try
        {
            if (file.ReadAll() is { Length: > 0 } bytes)
            {
                Json.FromJsonOverwrite(crypt.DecryptData(bytes), this);
                known.Add(ChecksumOf(bytes));
                return true;
            }
            Log.Warning("Failed to read data from {0}", file.FullPath());
        }
        catch (Exception e)
        {
            Log.Error("Unable to load settings from '{0}'. Exception: '{1}'", file.FullPath(), e.Message);
            // The number does not refer to a line of this file.
            Log.Exception(e, "line 66 settings");
        }
        return false;
    }

    bool TrySetFileAside()
    {
        if (fileStrategy.Exists())
        {
            string name = fileStrategy.filename;
            string freeName = Enumerable
                .Range(1, int.MaxValue)
                .Select(number => $"{name}.unreadable{number}")
                .First(candidate => !Path.Exists(Path.Combine(fileStrategy.directory, candidate)));
            var result = fileStrategy.Rename(freeName);
            if (result.HasError())
            {
                fileStrategy.ReportFailure(result);
                return false;
            }
            fileStrategy.filename = name;
            Log.Warning("The unreadable settings file is kept as '{0}'.", freeName);
        }
        unreadableFileInPlace = false;
        return true;
    }
}
