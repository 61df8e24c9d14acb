namespace vantor.game;

// The parameters are file names without a path, inside the save folder. These methods do not throw: they log failures,
// and return false or null.
public static partial class App
{
    /// <summary>Returns false if the game could not be saved. The previous save is then preserved.</summary>
    public static bool SaveGame(WorldController world, string fileName, bool isQuitting = false) =>
        WriteGame(
            world,
            fileName,
            isQuitting,
            () =>
            {
                // The existing quick save may be of another game, or of a later turn.
                PreserveQuickSave(fileName, world);
                return new SaveMeta(world, autosave: true);
            }
        );

    /// <summary>Writes a named save. Its file name is in the summary.</summary>
    public static bool SaveGameWithMeta(SaveMeta meta, WorldController world, bool isQuitting = false) =>
        WriteGame(world, meta.filename, isQuitting, () => meta);

    public static bool HasSavedGame(string fileName) =>
        Attempt("file exists failure", () => File.Exists(SavePath(fileName)));

    /// <summary>Returns the launch record of a save for reading only. It cannot be used to start the game.</summary>
    public static LaunchData? GetSavedLauncher(string fileName)
    {
        if (!HasSavedGame(fileName))
            return null;
        try
        {
            using var context = new LoadContext(DovrexUtils.GetSaveLocationFileStrategy(fileName));
            try
            {
                return new LaunchData(context);
            }
            finally
            {
                // Unread bytes would be logged as an error.
                context.SeekEOF();
            }
        }
        catch (Exception exception)
        {
            Log.Error("Couldn't load save game meta: {0} at path: {1}", exception, fileName);
            return null;
        }
    }

    public static bool DeleteSavedGame(string fileName) => Attempt("cannot delete save (v2)", () => Delete(fileName));

    public static bool DeleteSavedGameWithMeta(SaveMeta meta) =>
        Attempt("cannot delete save", () => Delete(meta.filename));

    /// <summary>Gives the save a new file name, and stores that in the summary.</summary>
    public static bool RenameFileWithMeta(SaveMeta meta) =>
        Attempt(
            "cannot rename save",
            () =>
            {
                string oldPath = SavePath(meta.filename);
                if (!File.Exists(oldPath))
                    return false;
                File.Move(oldPath, SavePath(meta.GenerateNewFileName(autosave: false)));
                return true;
            }
        );

    /// <summary>Copies a file that could not be read to another name, so that it is never lost.</summary>
    public static bool BackUpUnreadableFile(string fileName) =>
        Attempt(
            "cannot keep an unreadable save",
            () =>
            {
                string aside = SavePath($"{fileName}.{Time.UtcNow:yyyyMMdd-HHmmss}.unreadable");
                try
                {
                    File.Copy(SavePath(fileName), aside, overwrite: true);
                }
                catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
                {
                    // Even a file that cannot be opened can be renamed.
                    File.Move(SavePath(fileName), aside, overwrite: true);
                }
                return true;
            }
        );

    /// <summary>Removes a save that cannot be used, so that it is no longer offered, but keeps a copy of it.</summary>
    public static void RemoveDamagedSave(string fileName)
    {
        BackUpUnreadableFile(fileName);
        DeleteSavedGame(fileName);
    }

    /// <summary>Returns the paths of the automatic saves, or none if there is no quick save.</summary>
    public static List<string> GatherAutosaves() =>
        HasSavedGame(Constants.QuickSaveFilename)
            ?
            [
                .. Directory
                    .GetFiles(Constants.SaveLocation)
                    .Where(path => Path.GetFileName(path).Contains(SaveMeta.AutosavePrefix)),
            ]
            : [];

    /// <summary>Whether a name is a plain file name, which cannot lead out of the folder.</summary>
    public static bool IsPlainName(string name) =>
        name is not ("" or "." or "..") && name.IndexOfAny(['/', '\\', ':', '\0']) < 0;

    static string SavePath(string fileName) =>
        IsPlainName(fileName)
            ? Path.Combine(Constants.SaveLocation, fileName)
            : throw new IOException($"'{fileName}' is not a name inside the save folder.");

    static bool Delete(string fileName)
    {
        bool existed = File.Exists(SavePath(fileName));
        if (existed)
            File.Delete(SavePath(fileName));
        return existed;
    }

    // A player who quits in the turn of the last save is not asked to save. So after a failure, no turn counts as
    // saved.
    static bool WriteGame(WorldController world, string fileName, bool isQuitting, Func<SaveMeta> summary)
    {
        if (WriteSave(fileName, isQuitting, () => [summary(), world.launchdata, world]))
            return true;
        world.lastTurnGameSaved = -1;
        return false;
    }

    internal static bool WriteSave(string fileName, bool isQuitting, Func<Serializable[]> contents)
    {
        try
        {
            var file = DovrexUtils.GetSaveLocationFileStrategy(Path.GetFileName(SavePath(fileName)));
            using var context = new SaveContext((SerializationVersion)Constants.DovrexVersion, isQuitting);
            try
            {
                using (new Benchmark("saving"))
                    foreach (var part in contents())
                        context.Serialize(part);
                // If this fails, the error has already been logged.
                if (!file.Write(context.ToBytes()).HasError())
                    return true;
                ProgressAlerts.sharedInstance.hasUnwritten = true;
                return false;
            }
            finally
            {
                // The game continues even after a failure, so always undo what was changed for saving.
                context.Complete();
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Could not save: {0}", exception.Message);
            return false;
        }
    }

    static bool Attempt(string failure, Func<bool> operation)
    {
        try
        {
            return operation();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, failure);
            return false;
        }
    }
}
