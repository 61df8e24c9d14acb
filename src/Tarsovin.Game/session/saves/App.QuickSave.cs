namespace vantor.game;

// All games except campaigns use the same quick save, which is written automatically. It is only overwritten by a later
// turn of the same game.
public static partial class App
{
    /// <summary>Call this when a game is over. The quick save of another game is not deleted.</summary>
    public static void DeleteQuickSave(WorldController world)
    {
        if (FindOtherGame(world.GetQuickSaveFile(), world) == null)
            DeleteSavedGame(world.GetQuickSaveFile());
    }

    // Renames another game's quick save to a named save, so that it appears in the list of saves. The touch front end
    // has no such list; there, the player has agreed to overwrite it.
    static void PreserveOtherGame(string fileName, WorldController world)
    {
        if (FindOtherGame(fileName, world) is not { } other || FrontEnd.IsTouch)
            return;
        if (HasSavedGame(other.filename))
            other.GenerateNewFileName(autosave: true);
        File.Move(SavePath(fileName), SavePath(other.filename));
    }

    // Returns the summary of a quick save that must be preserved, because it is of another game or of a later turn.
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
            RemoveDamagedSave(fileName);
            return null;
        }
    }
}
