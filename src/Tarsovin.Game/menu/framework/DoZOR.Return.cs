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
        if (showPopups && App.sharedSettings.untoldNews.Remove(setup))
            App.sharedSettings.Save();
        if (setup.staffMember is { } adviser)
        {
            if (showPopups)
                ShowStaff(adviser);
            Session.recent_unviewed_staff.Add(adviser);
        }
        else if (showPopups && !string.IsNullOrEmpty(setup.popupTitle))
            MenuPopup.Show(
                setup.popupTitle,
                setup.popupDescription,
                setup.popupButton,
                _ => onButton(),
                setup.popupImage
            );
    }

    static void ShowStaff(Staff staffMember)
    {
        string text = Locale.Text(
            "Congratulations, you've unlocked the {0}. Check the Advisor screen to hire them for your next operation.",
            Locale.Text(staffMember.name)
        );
        var popup = MenuPopup.Show(Locale.Text("New Advisor unlocked"), text, icon: staffMember.image);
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
