namespace vantor.menu;

// Handles the ExitData that the last game has left for the menu.
public partial class DoZOR
{
    protected const string NoCampaignToContinue =
        "Campaign wasn't found after exiting a game to a non load campaign screen. ExitData commands ignored.";
    protected const string NoCampaignToLoad =
        "Campaign wasn't found after exiting a game to the load screen. ExitData commands ignored.";

    protected abstract MenuScreen TutorialScreen { get; }

    /// <summary>
    /// Returns false if this has started a game or opened a screen after which no other exit data may be handled.
    /// </summary>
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

    /// <summary>Asks for a rating only if the player has never rated this scenario.</summary>
    protected void OfferOfficialRating(ExitData setup)
    {
        var (official, votes) = (setup.officialScenario, App.sharedSettings);
        if (!votes.upVotedOfficialScenarios.Contains(official) && !votes.downVotedOfficialScenarios.Contains(official))
            ShowOfficialScenarioRatingPopup(setup.scenarioTitle, official);
    }

    protected void CountResult(ScoreCard card, bool mayOfferTutorial)
    {
        var settings = App.sharedSettings;
        bool wasAsked = settings.askedToPlayTutorialAfterLoss || settings.cloud.askedToPlayTutorialAfterLoss;
        if (card.gameWin)
            settings.numberWins++;
        else if (!wasAsked && !FirstSteps.HasDoneTutorials && mayOfferTutorial && settings.cloud.games_won == 0)
        {
            settings.askedToPlayTutorialAfterLoss = settings.cloud.askedToPlayTutorialAfterLoss = true;
            PopupPlayerStruggles();
        }
        // Save after every game, so that the player is told if the result still cannot be written.
        settings.Save();
    }

    protected static void Announce(ExitData setup, bool showPopups, Action onButton)
    {
        if (setup.staffMember is { } adviser)
            Session.recent_unviewed_staff.Add(adviser);
        if (showPopups && setup.IsNews)
            ShowNews(setup, onButton);
    }

    /// <summary>
    /// Shows news. It is also saved until the player closes it, so that it appears again if the program ends before
    /// that.
    /// </summary>
    public static void ShowNews(ExitData news, Action? onButton = null)
    {
        var settings = App.sharedSettings;
        if (!settings.untoldNews.Contains(news))
        {
            settings.untoldNews.Add(news);
            settings.Save();
        }
        var popup = news.staffMember is { } adviser
            ? ShowStaff(adviser, OnRead)
            : MenuPopup.Show(
                news.popupTitle,
                news.popupDescription,
                news.popupButton,
                _ => onButton?.Invoke(),
                news.popupImage,
                OnRead
            );
        popup?.isNews = true;

        void OnRead(MenuPopup popup)
        {
            if (settings.untoldNews.Remove(news))
                settings.Save();
        }
    }

    /// <summary>Closes all news, but does not mark it as read, so that it appears again later.</summary>
    protected static void PostponeNews()
    {
        foreach (var popup in Scenes.FindAll<MenuPopup>().Where(popup => popup.isNews))
        {
            popup.closePopupAction = null;
            popup.Close();
        }
    }

    static MenuPopup? ShowStaff(Staff staffMember, Action<MenuPopup> onRead)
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
        return popup;
    }

    protected static List<ExitData> TakeExitData()
    {
        List<ExitData> taken = [.. App.sharedSettings.untoldNews.Union(ExitData.setup)];
        ExitData.setup = [];
        return taken;
    }

    /// <summary>Handles each record twice: first to open screens, and then to show pop-ups.</summary>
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

    /// <summary>
    /// Returns the campaign to which the last game belonged. If it cannot be loaded, tells the player, deletes its file
    /// and returns null.
    /// </summary>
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
