namespace vantor.game;

public partial class WorldController
{
    /// <summary>Only normal games without cheats unlock maps and governors.</summary>
    public bool CanUnlock() =>
        cheats.NumItems == 0 && !launchdata.isChallengeCampaign && !Tutorial.IsActive && !launchdata.isScenario;

    /// <summary>Updates the player's progress after a game, and saves the settings.</summary>
    public virtual void DoUnlocks(ScoreCard card) => LogExceptions(() => new GameResultRecorder(this, card).Record());

    /// <summary>
    /// Unlocks what <paramref name="collect"/> adds to a list after a victory, and tells the menu to announce it.
    /// </summary>
    protected void UnlockAfterWin(ScoreCard card, Action<List<Unlockable>> collect) =>
        LogExceptions(() =>
        {
            if (!CanUnlock() || !card.gameWin)
                return;
            Log.Info("DoUnlocks() win");
            launchdata.meta.gamesWon++;
            List<Unlockable> earned = [];
            collect(earned);
            foreach (var unlockable in earned)
                if (unlockable != Unlockable.None && UnlockManager.MakeAvailable(unlockable))
                    App.EnqueueExitData(new ExitData(unlockable));
            App.sharedSettings.Save();
        });

    static void LogExceptions(Action pass)
    {
        try
        {
            pass();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "DoUnlocks() exception: {0}", exception.Message);
        }
    }
}
