namespace vantor.menu;

/// <summary>The named saves in the save folder, and the quick save.</summary>
public static class SavedGames
{
    public static bool HasAnyToLoad() => FileNames().Count > 0 || App.HasSavedGame(Constants.QuickSaveFilename);

    /// <summary>Newest first. A file that cannot be read is logged and left out.</summary>
    public static List<SaveMeta> List(bool withQuickSave = false)
    {
        var names = FileNames();
        if (withQuickSave && App.HasSavedGame(Constants.QuickSaveFilename))
            names.Add(Constants.QuickSaveFilename);
        return [.. names.Select(ReadSummary).OfType<SaveMeta>().OrderByDescending(meta => meta.ParseFilename())];
    }

    public static LoadContext Open(string fileName) => new(DovrexUtils.GetSaveLocationFileStrategy(fileName));

    /// <summary>Runs a save. One that fails does not count as this turn's, so quitting still asks.</summary>
    public static bool Try(WorldController world, Func<bool> save)
    {
        int lastSaved = world.lastTurnGameSaved;
        if (save())
            return true;
        world.lastTurnGameSaved = lastSaved;
        return false;
    }

    static List<string> FileNames()
    {
        try
        {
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

    static SaveMeta? ReadSummary(string fileName)
    {
        using var context = TryOpen(fileName);
        if (context == null)
            return null;
        try
        {
            var summary = new SaveMeta(context).FoundAs(fileName);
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
