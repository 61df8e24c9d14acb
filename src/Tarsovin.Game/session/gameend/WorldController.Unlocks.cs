namespace vantor.game;

public partial class WorldController
{
    /// <summary>
    /// Whether a victory can unlock maps and governors. It cannot in a campaign, challenge, tutorial or scenario, or
    /// with cheats.
    /// </summary>
    public bool CanUnlock() =>
        cheats.NumItems == 0 && !launchdata.isChallengeCampaign && !Tutorial.IsActive && !launchdata.isScenario;

    /// <summary>
    /// Adds the result to the player's statistics and records. The subclasses also unlock maps and governors.
    /// </summary>
    public virtual void DoUnlocks(ScoreCard card) => LogExceptions(() => new GameResultRecorder(this, card).Record());

    /// <summary>
    /// After a victory that counts, unlocks everything that <paramref name="collect"/> adds to its list. The menu does
    /// not announce these unlocks by itself, so <paramref name="collect"/> must also enqueue the messages about them.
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
