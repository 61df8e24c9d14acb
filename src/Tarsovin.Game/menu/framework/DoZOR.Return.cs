namespace vantor.menu;

// What the menu does with the records that a finished game leaves behind.
public partial class DoZOR
{
    /// <summary>False when a move or a game start is under way, which ends the handling of all records.</summary>
    public virtual bool HandleExitData(ExitData setup, bool showPopups) => true;

    public virtual void ShowOfficialScenarioRatingPopup(string title, MetaVariables.OfficialScenario scenario)
    {
        if (scenario == MetaVariables.OfficialScenario.None)
            return;
        MenuPopup.ShowThumbs(
            Locale.Text("Rate {0}", Locale.Text(title)),
            _ => Vote(title, scenario, up: true),
            _ => Vote(title, scenario, up: false)
        );
    }

    protected static List<ExitData> TakeExitData()
    {
        var taken = ExitData.setup;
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

    static void Vote(string title, MetaVariables.OfficialScenario scenario, bool up)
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
