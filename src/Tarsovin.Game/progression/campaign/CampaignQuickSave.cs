namespace vantor.game;

/// <summary>The saved game of a campaign's current map.</summary>
public static class CampaignQuickSave
{
    public static readonly string DamagedText = Locale.T(
        "The game in this region was damaged, so the region starts afresh. The rest of your campaign is safe."
    );

    const string FileName = Constants.QuickSaveCampaignFilename;

    /// <summary>
    /// Whether there is a game to continue. When a map is over, the file is kept until the campaign has been written.
    /// </summary>
    public static bool Exists =>
        App.HasSavedGame(FileName) && !(Campaign.Unwritten is { } campaign && IsOfFinishedMap(campaign));

    /// <summary>Whether the saved game is of a map that is over. Each map occurs only once in a campaign.</summary>
    public static bool IsOfFinishedMap(Campaign campaign) =>
        campaign.GetNumCompleted() > 0
        && App.HasSavedGame(FileName)
        && Read() is { } saved
        && campaign.gauntlets.Exists(stage => stage.completed && stage.launcher.ident == saved.mapIdent);

    /// <summary>Returns null if there is none or it cannot be read.</summary>
    public static SaveMeta? ReadSummary() => Exists ? Read() : null;

    static SaveMeta? Read()
    {
        try
        {
            using var context = SavedGames.Open(FileName);
            var summary = new SaveMeta(context);
            // Skip the rest, because closing a file that was not read to its end logs an error.
            context.SeekEOF();
            return summary;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Couldn't load save game meta: {0}", exception.Message);
            return null;
        }
    }

    /// <summary>Returns the launch data that continues the game. Throws if the file is damaged.</summary>
    /// <param name="campaign">If null, the campaign is read from its file.</param>
    public static LaunchData Open(Campaign? campaign)
    {
        var context = SavedGames.Open(FileName);
        try
        {
            SaveMeta.Skip(context);
            return new LaunchData(context, campaign);
        }
        catch
        {
            context.SeekEOF();
            context.Dispose();
            throw;
        }
    }

    public static void Delete() => App.DeleteSavedGame(FileName);

    /// <summary>Renames a damaged save and tells the player. The campaign continues without it.</summary>
    public static void SetAside()
    {
        App.RemoveDamagedSave(FileName);
        Ask.Tell("Loading failure", DamagedText, "Okay");
    }
}
