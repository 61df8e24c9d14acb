namespace vantor.menu;

// What the menu does with the records that a finished game leaves behind.
public partial class DoZOR
{
    protected const string NoCampaignToContinue =
        "Campaign wasn't found after exiting a game to a non load campaign screen. ExitData commands ignored.";
    protected const string NoCampaignToLoad =
        "Campaign wasn't found after exiting a game to the load screen. ExitData commands ignored.";

    protected abstract MenuScreen TutorialScreen { get; }

    /// <summary>False when a move or a game start is under way, which ends the handling of all records.</summary>
    public virtual bool HandleExitData(ExitData setup, bool showPopups) => true;

    public virtual void ShowOfficialScenarioRatingPopup(string title, MetaVariables.OfficialScenario scenario)
    {
        if (scenario == MetaVariables.OfficialScenario.None)
            return;
        MenuPopup.ShowThumbs(
            Locale.Text("Rate {0}", Locale.Text(title)),
            _ => Vote(title, scenario, up: false),
            _ => Vote(title, scenario, up: true)
        );
    }

    public void PopupPlayerStruggles() =>
        Ask.Choose(
            "First time playing?",
            "It can be challenging to stabilise a region in the face of a deadly insurgency. Would you like to try the tutorial?",
            ("No", null),
            ("Yes", () => GoForward(TutorialScreen))
        );

    /// <summary>Asks only about a scenario that the player has never voted on.</summary>
    protected void OfferOfficialRating(ExitData setup)
    {
        var (official, votes) = (setup.officialScenario, App.sharedSettings);
        if (!votes.upVotedOfficialScenarios.Contains(official) && !votes.downVotedOfficialScenarios.Contains(official))
            ShowOfficialScenarioRatingPopup(setup.scenarioTitle, official);
    }

    protected void CountResult(ScoreCard card, bool mayOfferTutorial)
    {
        var record = App.sharedSettings;
        if (card.gameWin)
        {
            record.numberWins++;
            record.Save();
            return;
        }
        bool wasAsked = record.askedToPlayTutorialAfterLoss || record.cloud.askedToPlayTutorialAfterLoss;
        if (
            wasAsked
            || record.progress.completedTutorialModes.NumItems > 1
            || !mayOfferTutorial
            || record.cloud.games_won != 0
        )
            return;
        record.askedToPlayTutorialAfterLoss = record.cloud.askedToPlayTutorialAfterLoss = true;
        record.Save();
        PopupPlayerStruggles();
    }

    protected static void Announce(ExitData setup, bool showPopups, Action onButton)
    {
        if (setup.staffMember is { } adviser)
            Session.recent_unviewed_staff.Add(adviser);
        if (showPopups && setup.IsNews)
            Tell(setup, onButton);
    }

    /// <summary>Shows news. If the program ends before the player has closed it, the next start tells it again.</summary>
    public static void Tell(ExitData news, Action? onButton = null)
    {
        var record = App.sharedSettings;
        if (!record.untoldNews.Contains(news))
        {
            record.untoldNews.Add(news);
            record.Save();
        }
        if (news.staffMember is { } adviser)
            ShowStaff(adviser, OnRead);
        else
            MenuPopup.Show(
                news.popupTitle,
                news.popupDescription,
                news.popupButton,
                _ => onButton?.Invoke(),
                news.popupImage,
                OnRead
            );

        void OnRead(MenuPopup popup)
        {
            if (record.untoldNews.Remove(news))
                record.Save();
        }
    }

    static void ShowStaff(Staff staffMember, Action<MenuPopup> onRead)
    {
        string text = Locale.Text(
            "Congratulations, you've unlocked the {0}. Check the Advisor screen to hire them for your next operation.",
            Locale.Text(staffMember.name)
        );
        var popup = MenuPopup.Show(
            Locale.Text("New Advisor unlocked"),
            text,
            icon: staffMember.image,
            closeAction: onRead
        );
        popup?.icon_bg.Color = Staff.GetColor(staffMember);
    }

    protected static List<ExitData> TakeExitData()
    {
        List<ExitData> taken = [.. App.sharedSettings.untoldNews.Union(ExitData.setup)];
        ExitData.setup = [];
        return taken;
    }

    /// <summary>The first pass navigates, and the second shows pop-ups.</summary>
    protected void RunExitData(List<ExitData> records)
    {
        foreach (var showPopups in new[] { false, true })
        foreach (var record in records)
        {
            Log.Info("DoZOR detected ExitData. Will execute it now.");
            if (!HandleExitData(record, showPopups))
                return;
        }
    }

    /// <summary>The campaign that a game came from. If there is none to be had, the player is told.</summary>
    protected Campaign? ResumeCampaign(string errorIfMissing)
    {
        activeCampaign ??= Campaign.LoadFromSave(Constants.CampaignFilename);
        if (activeCampaign != null)
            return activeCampaign;
        Log.Error(errorIfMissing);
        Campaign.ShowCorruptionError(this, canDelete: true);
        return null;
    }

    public static void Vote(string title, MetaVariables.OfficialScenario scenario, bool up)
    {
        var settings = App.sharedSettings;
        var votes = up ? settings.upVotedOfficialScenarios : settings.downVotedOfficialScenarios;
        if (!votes.Contains(scenario))
        {
            votes.Add(scenario);
            Analytics.Kibana(up ? "official_upvote" : "official_downvote", [scenario.ToString()]);
            Log.Info(up ? "Up Voted {0}" : "Down Voted {0}", title);
        }
        settings.voteStateOfficialScenarios.Set(scenario, up);
        settings.Save();
    }
}
