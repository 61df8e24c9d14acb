using System.Collections;

namespace vantor.ui;

/// <summary>The pause window of a running game.</summary>
public abstract class SettingsScreen : Window
{
    public abstract void DoQuitAndSave();

    /// <summary>Whether the settings are open inside the window. Only used on the desktop.</summary>
    public virtual bool GetOptionsOpen() => true;

    public void GoRestart()
    {
        SoundController.Click();
        if (!Tutorial.IsActive)
            Ask.Confirm("Warning", "All Progress will be lost, are you sure?", "OK", Restart);
    }

    public void GoForfeit()
    {
        if (world.launchdata.isCampaign)
            Ask.Choose(
                "Warning",
                world.simulation.campaign_extra_life && Perk.FindByIdent(Perk.ExtraLife) is { } extraLife
                    ? extraLife.description
                    : "Forfeiting this map will cause you to lose your current campaign",
                ("Cancel", null),
                ("Forfeit", Forfeit)
            );
        else if (world.launchdata.isMultiplayer)
            AskToGiveUpMatch(() => world.Multiplayer?.CostOfDefeat ?? 0, GiveUpMatch);
    }

    /// <param name="skillCost">The amount of Skill that <paramref name="giveUp"/> costs at the moment.</param>
    public MenuPopup? AskToGiveUpMatch(Func<int> skillCost, Action giveUp)
    {
        if (!world.launchdata.IsVersus)
            return Ask.Choose(
                "Forfeit",
                "Give up this match? You and your partner will both lose.",
                ("Cancel", null),
                ("Forfeit", giveUp)
            );
        var question = Ask.Choose(
            "Concede",
            "Give up this match? The other player will win.",
            ("Cancel", null),
            ("Concede", giveUp)
        );
        question?.StartRoutine(ShowCost(question, skillCost));
        return question;
    }

    protected void Exit(bool reopensCampaign)
    {
        if (reopensCampaign && world.launchdata.isCampaign)
            App.EnqueueExitData(new ExitData(ExitData.Command.ShowCampaignLoad, fromCampaign: true));
        App.LoadMenu();
    }

    // The match goes on meanwhile, and the cost of a defeat rises until turn 300.
    static IEnumerator ShowCost(MenuPopup question, Func<int> skillCost)
    {
        for (; ; )
        {
            if (skillCost() is > 0 and var cost)
                question.description.Text = Locale.Text(
                    "Give up this match? The other player will win, and you lose about {0} Skill.",
                    cost
                );
            yield return null;
        }
    }

    void Restart()
    {
        SoundController.Click();
        App.LoadMenu(new ExitData(world.launchdata));
    }

    void Forfeit()
    {
        SoundController.Click();
        world.playerScoreCard = new ScoreCard(
            gameWin: false,
            world.simulation,
            world,
            0,
            ScoreCard.CustomReason.CampaignForfeit
        );
        Close();
        world.EndGame();
    }

    // The match was not paused by the question, and may have ended by now.
    void GiveUpMatch()
    {
        if (world.IsSavingAllowed())
            world.Multiplayer?.ForceGameEndRemote(local: true);
        Close();
    }
}
