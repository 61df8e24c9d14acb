using vantor.menu;

namespace vantor.game;

// When the player leaves a game or closes the program, the game is saved, or the player is asked whether to lose it.
public partial class WorldController
{
    static readonly string SaveBeforeLoading = Locale.T(
        "Would you like to save this game before loading the other one?"
    );
    static readonly string SaveAndLoad = Locale.T("Save and Load");

    // Whether the player has pressed anywhere in the game since the last save. Orders can be given while it is paused,
    // so an equal turn number does not mean that nothing has changed.
    bool hasPlayedSinceSave;

    // A match cannot be resumed, and must not overwrite the quick save of a single-player game.
    bool CanBeQuickSaved => IsSavingAllowed() && !launchdata.isMultiplayer;

    /// <summary>
    /// Calls <paramref name="go"/>. If progress would be lost, first saves it or asks the player. If a victory is due,
    /// shows the result instead.
    /// </summary>
    /// <param name="isLoading">Whether another game is loaded next.</param>
    public void Leave(Action go, bool isLoading = false)
    {
        if (IsWinDue)
        {
            gameView.settings.Close();
            EndGame();
        }
        else if (Tutorial.IsActive && !IsGameOver)
            AskToExitTutorial(go);
        else if (IsGameOver || (FrontEnd.IsTouch && IsSavingAllowed()))
            ProgressAlerts.SaveAndLeave(SaveGameOrResult, go, isLoading);
        else if (!IsSavingAllowed() || (lastTurnGameSaved == simulation.gameturn && !hasPlayedSinceSave))
            go();
        else if (launchdata.isMultiplayer)
            // The pause window has a question of its own, so this one only appears when the player opens a link to a
            // scenario during a match. The translation sheet corrects its English.
            Ask.Choose("<PH> leaving match!", "<PH> Are you sure?", ("Cancel", null), ("<PH> YES LEAVE", go));
        else if (launchdata.isCampaign)
            Ask.Choose(
                "Unsaved Progress",
                isLoading ? SaveBeforeLoading : "Would you like to save and quit?",
                ("Cancel", null),
                (
                    isLoading ? SaveAndLoad : "Save and Quit",
                    () => ProgressAlerts.SaveAndLeave(SaveGameOrResult, go, isLoading)
                )
            );
        else
            Ask.Choose(
                "Unsaved Progress",
                isLoading ? SaveBeforeLoading : "Would you like to save the game before exiting?",
                (isLoading ? "Load" : "Quit", go),
                (
                    isLoading ? SaveAndLoad : "Save and Quit",
                    () => ProgressAlerts.SaveAndLeave(SaveUnderNewName, go, isLoading)
                )
            );
    }

    /// <summary>Writes the quick save while the game continues.</summary>
    public bool QuickSave(bool reportsFailure = true)
    {
        bool isSaved = WriteQuickSave(isQuitting: false);
        if (!isSaved && reportsFailure)
            ProgressAlerts.ReportWriteFailure(isGame: true);
        return isSaved;
    }

    /// <summary>
    /// Called when the player closes the program's window. Returns the question that has to be answered first, if any.
    /// </summary>
    public MenuPopup? SaveAndQuit()
    {
        if (Tutorial.IsActive && playerScoreCard == null)
            return AskToExitTutorial(ProgressAlerts.Exit);
        if (launchdata.isMultiplayer && IsSavingAllowed())
            return gameView.settings.AskToGiveUpMatch(() => Multiplayer?.CostOfDefeat ?? 0, GiveUpMatchAndExit);
        if (
            launchdata.isMultiplayer
            && !simulator.nexusSpawned
            && Multiplayer?.AskToLeaveEarly(GiveUpMatchAndExit) is { } question
        )
            return question;
        return ProgressAlerts.SaveAndQuit();
    }

    // The operating system may end the program without giving it a chance to ask.
    protected override void WhenAppQuits()
    {
        if (!Application.IsQuitting || !IsBuilt)
            return;
        SaveGameOrResult();
        App.sharedSettings.Save();
    }

    void GiveUpMatchAndExit()
    {
        // While the player was reading the question, the headquarters may have been placed for them.
        if (simulator.nexusSpawned)
            Multiplayer?.ForceGameEndRemote(local: true);
        ProgressAlerts.SaveAndLeave(() => true, Exit, isExiting: true);

        // If saving fails, the player may stay in the match after all, so its stake is kept until now.
        void Exit()
        {
            // The player knows what leaving costs, so the next sign-in need not report it.
            if (!simulator.nexusSpawned && Platform.Stake.lobby == launchdata.lobbyID)
                VersusStake.Forget();
            Application.Quit();
        }
    }

    static MenuPopup? AskToExitTutorial(Action go) =>
        Ask.Confirm("Save Notice", "Tutorial games cannot be saved. Do you still want to exit the game?", "Exit", go);

    internal bool SaveGameOrResult()
    {
        if (IsWinDue)
            EndGame();
        else if (launchdata.isMultiplayer)
            Multiplayer?.referee.FinishNow();
        return IsGameOver ? WriteResult() : !CanBeQuickSaved || WriteQuickSave(Application.IsQuitting);
    }

    bool WriteQuickSave(bool isQuitting) =>
        App.SaveGame(this, GetQuickSaveFile(), isQuitting) && (launchdata.campaign?.Save() ?? true);

    bool SaveUnderNewName() => App.SaveGameWithMeta(new SaveMeta(this, autosave: false), this, Application.IsQuitting);

    // Until the settings and the campaign contain the victory, the quick save is the only record of it. Saving the
    // campaign deletes it too.
    bool WriteResult()
    {
        bool isWin = playerScoreCard is { gameWin: true } && !Tutorial.IsActive && !launchdata.isMultiplayer;
        bool isWritten = !isWin || ProgressAlerts.FinishWriting();
        if (launchdata.campaign is { } campaign && !campaign.Save())
            return false;
        if (isWin && isWritten)
        {
            Log.Info("The save game is deleted because player won the game.");
            App.DeleteQuickSave(this);
        }
        return isWritten;
    }
}
