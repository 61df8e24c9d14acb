/*
 * Starts the selected saved game. OnLoad opens the file and reads its summary, fetches the
 * scenario if the save belongs to one, and passes both to LoadGame, which first leaves a running
 * world. Exceptions on the way are logged and shown to the player as a corrupted save.
 */
namespace vantor.menu;

public partial class LoadSavePanel3d
{
    public void OnLoad()
    {
        SoundController.Click();
        if (selected == null)
        {
            Log.Warning("Unable to load, nothing was selected, this shouldn't be possible!");
            return;
        }

        string fileName = selected.meta.filename;
        LoadOrReportDamage(() =>
        {
            // The list may be older than the disk, so the file is checked again. The exception
            // ends in the same message as a damaged file.
            if (!App.HasSavedGame(fileName))
                throw new FileNotFoundException("The save is gone.", fileName);
            var context = SavedGames.Open(fileName);
            var meta = new SaveMeta(context);
            if (meta.isScenario)
                SavedScenario.Load(meta, scenario => LoadGame(context, scenario));
            else
                LoadGame(context, null);
        });
    }

    public static void LoadGame(LoadContext context, Scenario? scenario)
    {
        if (App.GetWorld() is { } running)
            running.Leave(Start, isLoading: true);
        else
            Start();

        // Guarded separately, because it may run from a callback after the try block around
        // OnLoad's work has ended.
        void Start() => LoadOrReportDamage(() => DoZOR.StartGameWithLauncher(new LaunchData(context, null, scenario)));
    }

    static void LoadOrReportDamage(Action load)
    {
        try
        {
            load();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Couldn't load the saved game: {0}", exception.Message);
            Ask.Tell(
                "Loading failure",
                "The saved game is corrupted. Sorry about that - it shouldn't happen again :(",
                "Okay"
            );
        }
    }
}
