namespace vantor.game;

// Saves are addressed by plain names inside the save folder. Nothing here throws: a failure is logged and returned.
public static partial class App
{
    /// <summary>False when nothing was written, in which case the previous file is as it was.</summary>
    public static bool SaveGame(WorldController world, string fileName, bool isQuitting = false) =>
        WriteGame(
            world,
            fileName,
            isQuitting,
            () =>
            {
                KeepOtherGame(fileName, world);
                return new SaveMeta(world, autosave: true);
            }
        );

    /// <summary>Writes a named save under the summary's own file name.</summary>
    public static bool SaveGameWithMeta(SaveMeta meta, WorldController world, bool isQuitting = false) =>
        WriteGame(world, meta.filename, isQuitting, () => meta);

    public static bool HasSavedGame(string fileName) =>
        Attempt("file exists failure", () => File.Exists(SavePath(fileName)));

    /// <summary>The launch record of a save, to look at: it cannot start the game.</summary>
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

    /// <summary>Moves the save to a fresh name, which the summary then carries.</summary>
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

    /// <summary>Copies a file that could not be read to a name that nothing overwrites or deletes.</summary>
    public static bool KeepSavedGameAside(string fileName) =>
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
                    // A file that cannot even be opened can still be renamed.
                    File.Move(SavePath(fileName), aside, overwrite: true);
                }
                return true;
            }
        );

    /// <summary>Takes a damaged quick save away, so that nothing leads back to it, and keeps a copy of it.</summary>
    public static void SetSavedGameAside(string fileName)
    {
        KeepSavedGameAside(fileName);
        DeleteSavedGame(fileName);
    }

    public static List<string> GatherAutosaves() =>
        HasSavedGame(Constants.QuickSaveFilename)
            ?
            [
                .. Directory
                    .GetFiles(Constants.SaveLocation)
                    .Where(path => Path.GetFileName(path).Contains(SaveMeta.AutosavePrefix)),
            ]
            : [];

    /// <summary>True for a name that cannot lead out of the folder that it is joined to.</summary>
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

    // Quitting asks nothing in the turn of the last save, so only one that was written counts.
    static bool WriteGame(WorldController world, string fileName, bool isQuitting, Func<SaveMeta> summary)
    {
        int lastSaved = world.lastTurnGameSaved;
        if (WriteSave(fileName, isQuitting, () => [summary(), world.launchdata, world]))
            return true;
        world.lastTurnGameSaved = lastSaved;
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
                // If it fails, the file has logged why.
                return !file.Write(context.ToBytes()).HasError();
            }
            finally
            {
                // The game goes on after a failure too, so whoever changed something for the save must undo it.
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
