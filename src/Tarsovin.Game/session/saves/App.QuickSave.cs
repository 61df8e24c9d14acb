namespace vantor.game;

// All games except campaigns use the same quick save, which is written automatically. It may still be of another game
// than the one being played, or of a later turn. In that case, winning this game does not delete it, and on the
// desktop, saving this game does not overwrite it. Nor does saving a game that is about to be lost, unless the quick
// save is no older than the defeat.
public static partial class App
{
    /// <summary>
    /// Deletes the quick save of a game that was won. One of another game or of a later turn is preserved.
    /// </summary>
    public static void DeleteQuickSave(WorldController world)
    {
        if (FindSaveToPreserve(world.GetQuickSaveFile(), world) == null)
            DeleteSavedGame(world.GetQuickSaveFile());
    }

    // Renames a quick save that must be preserved, so that it appears in the list of saves. The touch front end has no
    // such list; there, the player has agreed to overwrite the quick save.
    static void PreserveQuickSave(string fileName, WorldController world)
    {
        if (FindSaveToPreserve(fileName, world) is not { } other || FrontEnd.IsTouch)
            return;
        if (HasSavedGame(other.filename))
            other.GenerateNewFileName(autosave: true);
        File.Move(SavePath(fileName), SavePath(other.filename));
    }

    // Returns the summary of the quick save if it must be preserved.
    static SaveMeta? FindSaveToPreserve(string fileName, WorldController world)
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
                bool isFromBeforeDefeat = world.IsDefeatDue && summary.turn < world.playerScoreCard?.gameturn;
                return isSame && summary.turn <= world.simulation.gameturn && !isFromBeforeDefeat ? null : summary;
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
