using Command = vantor.game.ExitData.Command;

namespace vantor.menu;

public partial class DoZOR3d
{
    // The enum has no name for this command, and nothing sends it yet.
    const Command ShowCheats = (Command)3;

    public override bool HandleExitData(ExitData setup, bool showPopups)
    {
        // The lobby uses this score card. The result is counted from a separate ExitData.
        if (setup.command == Command.ShowMultiplayerLobbyScreen)
            return true;
        if (setup.scoreCard != null)
        {
            if (showPopups)
                CountResult(setup.scoreCard, mayOfferTutorial: !setup.fromCampaign && !expectsOtherPlayer);
            return true;
        }
        if (setup.command != Command.DoNothing)
            return ExecuteCommand(setup, showPopups);
        if (setup.autoStartTutorial != Tutorial.Mode.None)
        {
            tutorialSelect.OnStart(setup.autoStartTutorial);
            return false;
        }
        if (setup.launchData != null)
        {
            launcher = setup.launchData;
            if (launcher is { isScenario: true, isConfigured: false })
                GoNextScenarioScreen();
            else
                GoForward(preloader);
            return false;
        }
        Announce(setup, showPopups, () => ExecuteCommand(setup, showPopups: false, setup.popupCommand));
        return true;
    }

    public bool ExecuteCommand(ExitData setup, bool showPopups, Command? commandOverride = null)
    {
        // Each ExitData is handled twice. The command was executed the first time, when showPopups was false.
        if (showPopups)
            return true;
        switch (commandOverride ?? setup.command)
        {
            case Command.ShowMapSelectScreen or Command.ShowSpecialMapSelectScreen:
                GoForward(mapSelect);
                return true;
            case Command.ShowPlay:
            case Command.ShowHowToPlay:
                GoForward(singlePlayer);
                return false;
            case ShowCheats:
                GoForward(cheats);
                return false;
            case Command.ShowCampaignOverview:
                if (ResumeCampaign(NoCampaignToContinue) is { } campaign)
                    GoForward(NextCampaignChoice(campaign));
                return true;
            case Command.ShowCampaignLoad:
                if (ResumeCampaign(NoCampaignToLoad) != null)
                    GoForward(loadCampaign);
                return false;
            case Command.ShowScenarioBrowser:
                HandleScenarioRatingPopup(setup);
                GoForward(MenuScenariosBrowser);
                return true;
            case Command.ShowScenarioRating:
                HandleScenarioRatingPopup(setup);
                return true;
            default:
                return true;
        }
    }

    /// <summary>
    /// The next screen of a campaign: its end, a new perk of the player or the insurgents if one is due, or the choice
    /// of the next map.
    /// </summary>
    public MenuScreen NextCampaignChoice(Campaign campaign) =>
        campaign.IsOver ? campaignEnd
        : campaign.IsPlayerTacticDue || campaign.IsRevealDue ? perk
        : mapSelect;

    public void HandleScenarioRatingPopup(ExitData setup)
    {
        if (setup.officialScenario != MetaVariables.OfficialScenario.None)
            OfferOfficialRating(setup);
        else if (setup.scenarioPublishID is not 0 and var id && SteamManager.Initialized)
            FetchOwnVote(
                id,
                vote =>
                {
                    if (vote == 0 && this.Exists())
                        ShowScenarioRatingPopup(
                            id,
                            SteamManager.Workshop.steamUGCHandler.GetRecord(id)?.title ?? setup.scenarioTitle
                        );
                }
            );
    }

    /// <summary>
    /// Gets the player's own vote on a shared scenario, or 0 if there is none. Does not call <paramref name="onVote"/>
    /// if that fails.
    /// </summary>
    public static void FetchOwnVote(ulong publishId, Action<int> onVote) =>
        SteamManager.Workshop.steamUGCHandler.GetUGCUserPublishedItemVoteType(
            publishId,
            (vote, _, result) =>
            {
                if (result == EResult.OK)
                    onVote(vote);
                // A scenario that has been removed from the store has no votes. That is not an error.
                else if (result != EResult.FileNotFound)
                    Log.Warning("Failed to get scenario user vote. Result: {0}. Defaulting to 0.", result);
            }
        );

    public void ShowScenarioRatingPopup(ulong publishId, string title)
    {
        MenuPopup.ShowThumbs(Locale.Text("Rate {0}", title), _ => Cast(-1), _ => Cast(1));

        void Cast(int vote)
        {
            Log.Info(vote > 0 ? "Up Voted {0}" : "Down Voted {0}", title);
            SteamManager.Workshop.steamUGCHandler.SetItemVote(publishId, vote, null);
        }
    }
}
