/*
 * Finds the save files on the disk and reads a summary of each. List gathers the names, opens each
 * file through TryOpen, reads it in ReadSummary and sorts the results. A failure with one file
 * costs only that file's summary, and a failure to read the folder gives an empty list. Open, in
 * contrast, lets its exceptions through to the caller.
 */
namespace vantor.menu;

/// <summary>Lists the saved games outside campaigns, and opens any saved game.</summary>
public static class SavedGames
{
    /// <summary>
    /// Looks at names only and reads no file, so a damaged save counts too.
    /// </summary>
    public static bool HasAnyToLoad() => FileNames().Count > 0 || App.HasSavedGame(Constants.QuickSaveFilename);

    /// <summary>Returns the saves, with the newest first. Files that cannot be read are marked as damaged.</summary>
    public static List<SaveMeta> List(bool withQuickSave = false)
    {
        var names = FileNames();
        if (withQuickSave && App.HasSavedGame(Constants.QuickSaveFilename))
            names.Add(Constants.QuickSaveFilename);
        return
        [
            .. names
                .Select(name => ReadSummary(name) ?? SaveMeta.OfDamaged(name))
                .OrderByDescending(meta => meta.SavedAt),
        ];
    }

    public static LoadContext Open(string fileName) => new(DovrexUtils.GetSaveLocationFileStrategy(fileName));

    /// <summary>
    /// Returns bare file names without the folder. A missing folder also ends in the catch block,
    /// since its exception is an IOException.
    /// </summary>
    static List<string> FileNames()
    {
        try
        {
            // The files are enumerated lazily, so the list has to be built inside the try block
            // for its errors to be caught.
            return
            [
                .. new DirectoryInfo(Constants.SaveLocation)
                    .EnumerateFiles()
                    .Where(file => file.Extension == Constants.SaveExtension)
                    .Select(file => file.Name)
                    .Where(name => !name.Contains(Constants.QuickSaveCampaignFilename)),
            ];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, "Couldn't list the saved games: {0}", exception.Message);
            return [];
        }
    }

    /// <summary>
    /// Returns null if the file can't be opened or read, which List turns into a damaged entry. The
    /// context is disposed only after the finally block has moved it to the end.
    /// </summary>
    static SaveMeta? ReadSummary(string fileName)
    {
        using var context = TryOpen(fileName);
        if (context == null)
            return null;
        try
        {
            var summary = new SaveMeta(context).FoundAs(fileName);
            // Reads on from the same context, so it has to come after the SaveMeta.
            summary.challenge = LaunchData.ReadChallenge(context);
            return summary;
        }
        catch (Exception exception)
        {
            Log.Warning("Couldn't load save game meta: {0}", exception.Message);
            return null;
        }
        finally
        {
            // Unread bytes would be logged as an error.
            context.SeekEOF();
        }
    }

    static LoadContext? TryOpen(string fileName)
    {
        try
        {
            return Open(fileName);
        }
        catch (Exception exception)
        {
            Log.Exception(
                exception,
                "Couldn't create loadcontext or FileStrategy: {0}, file: '{1}'",
                exception.Message,
                fileName
            );
            return null;
        }
    }
}
