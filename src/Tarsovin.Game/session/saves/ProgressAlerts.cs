namespace vantor.game;

/// <summary>
/// Tells the player if their progress was damaged or cannot be saved, or how an interrupted match has ended, as soon as
/// the menu or a game is visible. Files that could not be written are written again when the player has closed the
/// message, and when the program ends. If that fails when the player exits, asks whether to exit anyway.
/// </summary>
public class ProgressAlerts : Singleton<ProgressAlerts>
{
    const float DoubleClickSeconds = 1;

    readonly Queue<(string title, string text, int skill)> waiting = [];
    MenuPopup? shown;
    MenuPopup? closingQuestion;
    float closingAskedAt;
    bool isSilent;

    /// <summary>Whether a file could not be written because of the disk.</summary>
    public bool hasUnwritten;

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

    /// <param name="isGame">Whether a game or a campaign is affected, and not only the settings and records.</param>
    public static void ReportWriteFailure(bool isGame = false)
    {
        sharedInstance.hasUnwritten = true;
        sharedInstance.Alert(
            Locale.T("Progress not saved"),
            isGame
                ? Locale.T(
                    "Your progress could not be written. Check that there is room on the disk, and that the game may write to its data folder."
                )
                : Locale.T(
                    "Your settings, statistics and achievements could not be written. Saved games are not affected. Check that there is room on the disk, and that the game may write to its data folder."
                )
        );
    }

    /// <param name="skill">How much Skill the match has cost.</param>
    /// <param name="isReturned">Whether the player has got this Skill back.</param>
    public static void ReportInterruptedMatch(int skill, bool isReturned) =>
        sharedInstance.Alert(
            Locale.T("Versus"),
            isReturned
                ? Locale.T(
                    "Your game or your connection failed during a match. The match does not count as a defeat, and you have your {0} Skill back."
                )
                : Locale.T(
                    "Your game or your connection failed during a match. The match counts as a defeat, and has cost you {0} Skill."
                ),
            skill
        );

    /// <summary>
    /// Saves, and then calls <paramref name="leave"/>. If saving fails, it asks the player instead and returns that
    /// question, whose first button calls <paramref name="leave"/>.
    /// </summary>
    /// <param name="isLoading">Whether another game is loaded next.</param>
    /// <param name="isExiting">Whether the program ends next, so that everything else has to be written too.</param>
    public static MenuPopup? SaveAndLeave(
        Func<bool> saveGame,
        Action leave,
        bool isLoading = false,
        bool isExiting = false
    )
    {
        // The question says the same as an alert would.
        sharedInstance.isSilent = true;
        bool isGameSaved = saveGame();
        bool isSaved = isGameSaved && (!isExiting || WriteAll());
        sharedInstance.isSilent = false;
        if (!isSaved)
            return Ask.Choose(
                "Save failed",
                (isLoading, sharedInstance.hasUnwritten) switch
                {
                    _ when isGameSaved && Campaign.Unwritten == null =>
                        "Your settings, statistics and achievements could not be written. Saved games are not affected. Check that there is room on the disk, and that the game may write to its data folder. Do you still want to exit the game?",
                    (true, _) =>
                        "Your progress could not be written. Check that there is room on the disk, and that the game may write to its data folder. Do you still want to load the other game?",
                    (_, true) =>
                        "Your progress could not be written. Check that there is room on the disk, and that the game may write to its data folder. Do you still want to exit the game?",
                    _ => "Unable to save the current game for an unknown reason. Do you still want to exit the game?",
                },
                (isLoading ? "Load" : "Exit", leave),
                ("Cancel", null)
            );
        leave();
        return null;
    }

    /// <summary>Saves the running game, if there is one, and ends the program. It asks only if saving fails.</summary>
    public static MenuPopup? SaveAndQuit() =>
        SaveAndLeave(() => App.GetWorld()?.SaveGameOrResult() ?? true, Application.Quit, isExiting: true);

    /// <summary>Ends the program from the menu.</summary>
    public static void Exit() => SaveAndLeave(() => true, Application.Quit, isExiting: true);

    /// <summary>
    /// Waits until the settings that were saved last are on the disk. Returns false if they could not be written.
    /// </summary>
    public static bool FinishWriting()
    {
        PendingWork.Flush();
        return !sharedInstance.hasUnwritten || WriteAll();
    }

    /// <summary>
    /// Writes the settings, and whatever else could not be written before, but not the running game. Returns false if
    /// that fails.
    /// </summary>
    public static bool WriteAll()
    {
        var alerts = sharedInstance;
        var (isRetry, wasSilent) = (alerts.hasUnwritten, alerts.isSilent);
        (alerts.hasUnwritten, alerts.isSilent) = (false, true);
        App.sharedSettings.Save();
        if (isRetry)
        {
            Platform.Save();
            SteamManager.Profile.Save();
            Campaign.Unwritten?.Save();
        }
        PendingWork.Flush();
        alerts.isSilent = wasSilent;
        return !alerts.hasUnwritten;
    }

    // Closing the window a second time counts as a confirmation, unless it was a double click.
    protected override bool MayClose()
    {
        if (closingQuestion.Exists())
        {
            if (Time.Real - closingAskedAt <= DoubleClickSeconds)
                return false;
            // One answer exits, and the other one, "Cancel", does nothing.
            closingQuestion.action1?.Invoke(closingQuestion);
            closingQuestion.action2?.Invoke(closingQuestion);
            return true;
        }
        closingAskedAt = Time.Real;
        closingQuestion = Scenes.Find<WorldController>() is { IsBuilt: true } world
            ? world.SaveAndQuit()
            : Scenes.Find<DoZOR3d>()?.AskToExit() ?? SaveAndQuit();
        return !closingQuestion.Exists();
    }

    protected override void WhenAppQuits()
    {
        if (hasUnwritten)
            WriteAll();
    }

    protected override void EachFrame()
    {
        if (shown.Exists() || (shown == null && waiting.Count == 0))
            return;
        if (Scenes.IsLoaded(FrontEnd.LoaderScene) || Scenes.FindTagged(MenuPopup.RootTag) == null)
            return;
        if (shown != null)
        {
            waiting.Dequeue();
            // The player has just closed the message, and may have made room on the disk before.
            if (hasUnwritten)
                WriteAll();
        }
        shown = waiting.TryPeek(out var alert)
            ? MenuPopup.Show(Locale.Text(alert.title), Locale.Text(alert.text, alert.skill))
            : null;
    }

    void Alert(string title, string text, int skill = 0)
    {
        if (!isSilent && !waiting.Contains((title, text, skill)))
            waiting.Enqueue((title, text, skill));
    }
}
