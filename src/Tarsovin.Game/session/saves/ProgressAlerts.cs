namespace vantor.game;

/// <summary>
/// Tells the player if their progress was damaged or cannot be saved. Each message is shown only once while the program
/// runs, as soon as the menu or a game is visible. Files that could not be written are written again when the program
/// ends.
/// </summary>
public class ProgressAlerts : Singleton<ProgressAlerts>
{
    readonly HashSet<string> raised = [];
    readonly Queue<(string title, string text)> waiting = [];
    bool hasUnwritten;

    public static void ReportDamage(bool restored)
    {
        if (restored)
            sharedInstance.Alert(
                Locale.T("Progress restored"),
                Locale.T("A file that holds your progress was damaged. It has been restored from its last good copy.")
            );
        else
            sharedInstance.Alert(
                Locale.T("Progress lost"),
                Locale.T(
                    "A file that holds your progress was damaged, and there is no good copy of it. The damaged file has been kept in the game's data folder."
                )
            );
    }

    public static void ReportWriteFailure()
    {
        sharedInstance.hasUnwritten = true;
        sharedInstance.Alert(
            Locale.T("Progress not saved"),
            Locale.T(
                "Your progress could not be written. Check that there is room on the disk, and that the game may write to its data folder."
            )
        );
    }

    protected override void WhenAppQuits()
    {
        if (!hasUnwritten)
            return;
        App.sharedSettings.Save();
        Platform.Save();
        SteamManager.Profile.Save();
    }

    protected override void EachFrame()
    {
        if (waiting.Count == 0 || Scenes.IsLoaded(FrontEnd.LoaderScene) || Scenes.FindTagged(MenuPopup.RootTag) == null)
            return;
        var (title, text) = waiting.Dequeue();
        Ask.Tell(title, text);
    }

    void Alert(string title, string text)
    {
        if (raised.Add(title))
            waiting.Enqueue((title, text));
    }
}
