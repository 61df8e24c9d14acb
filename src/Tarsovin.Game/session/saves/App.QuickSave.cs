namespace vantor.game;

// All games but campaigns share one quick save, and it is written unasked. It gives way only to the same game, later on.
public static partial class App
{
    /// <summary>For a game that is over. Another game's quick save stays.</summary>
    public static void DeleteQuickSave(WorldController world)
    {
        if (FindOtherGame(world.GetQuickSaveFile(), world) == null)
            DeleteSavedGame(world.GetQuickSaveFile());
    }

    // It gets the name that its summary was given, and so a row in the list of saves. There is no list by touch, where
    // the player has agreed that a new game replaces it.
    static void KeepOtherGame(string fileName, WorldController world)
    {
        if (FindOtherGame(fileName, world) is not { } other || FrontEnd.IsTouch)
            return;
        if (HasSavedGame(other.filename))
            other.GenerateNewFileName(autosave: true);
        File.Move(SavePath(fileName), SavePath(other.filename));
    }

    static SaveMeta? FindOtherGame(string fileName, WorldController world)
    {
        if (fileName != Constants.QuickSaveFilename || !HasSavedGame(fileName))
            return null;
        try
        {
            using var context = SavedGames.Open(fileName);
            try
            {
                var summary = new SaveMeta(context);
                bool isSame = LaunchData.ReadGame(context) == world.launchdata.game;
                return isSame && summary.turn <= world.simulation.gameturn ? null : summary;
            }
            finally
            {
                context.SeekEOF();
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Couldn't read the quick save: {0}", exception.Message);
            SetSavedGameAside(fileName);
            return null;
        }
    }
}
