namespace vantor.game;

public partial class WorldController
{
    /// <summary>Only an ordinary game without cheats opens new maps and governors.</summary>
    public bool CanUnlock() =>
        cheats.NumItems == 0 && !launchdata.isChallengeCampaign && !Tutorial.IsActive && !launchdata.isScenario;

    /// <summary>Records what the finished game means for the player's progress, and saves the settings.</summary>
    public virtual void DoUnlocks(ScoreCard card) => GuardUnlocks(() => new GameResultRecorder(this, card).Record());

    /// <summary>Lets a front end add what a win opens to a list, then opens it all and tells the menu.</summary>
    protected void UnlockAfterWin(ScoreCard card, Action<List<Unlockable>> collect) =>
        GuardUnlocks(() =>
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

    static void GuardUnlocks(Action pass)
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
