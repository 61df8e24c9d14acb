/*
 * Decides what the menu does with the data a finished game or another scene hands back.
 * HandleExitData takes the first thing it finds, in the order score card, command, tutorial,
 * launch data, and leaves the rest alone. ExecuteCommand turns a command into a screen or an
 * offer, and RateUs may follow a won game. Both handlers return false on the paths that start a
 * screen, tutorial or game, and true for results and pop-ups.
 */
using Command = vantor.game.ExitData.Command;

namespace vantor.menu;

public partial class DoZOR2d
{
    public override bool HandleExitData(ExitData setup, bool showPopups)
    {
        // A score card ends the handling here, even when showPopups is false and nothing is shown
        // for it.
        if (setup.scoreCard != null)
        {
            if (showPopups)
                HandleResult(setup.scoreCard);
            return true;
        }
        if (setup.command != Command.DoNothing)
            return ExecuteCommand(setup, showPopups, usePopupCommand: false);
        if (setup.autoStartTutorial != Tutorial.Mode.None)
        {
            tutorials.StartTutorialWithMode(setup.autoStartTutorial);
            return false;
        }
        if (setup.launchData != null)
        {
            // Set before moving on, so that whatever GoForward runs on the preloader already finds
            // the new launch data.
            launcher = setup.launchData;
            GoForward(preloader);
            return false;
        }
        if (setup.unlockable == default)
            Announce(setup, showPopups, () => ExecuteCommand(setup, showPopups: false, usePopupCommand: true));
        return true;
    }

    /// <summary>
    /// With usePopupCommand, popupCommand is run in place of command. The announcement's callback
    /// passes showPopups as false, since true would make this method return before it reached the
    /// switch.
    /// </summary>
    public bool ExecuteCommand(ExitData setup, bool showPopups, bool usePopupCommand)
    {
        // Exit data is handled a second time to show its pop-ups. The command has already run by then.
        if (showPopups)
            return true;
        switch (usePopupCommand ? setup.popupCommand : setup.command)
        {
            case Command.ShowMapSelectScreen:
                GoForward(mapSelect);
                return false;
            case Command.ShowPlay:
                GoForward(play);
                return false;
            case Command.ShowHowToPlay:
                GoForward(howToPlay);
                return false;
            case Command.ShowSpecialMapSelectScreen:
                GoForward(mapSpecial);
                return false;
            case Command.ShowCampaignOverview:
                // Without a campaign to resume, no screen is opened, yet the result is still
                // false. With one, a finished campaign goes to its end screen, and any other to a
                // due perk or else the map choice.
                if (ResumeCampaign(NoCampaignToContinue) is { } current)
                    GoForward(current.IsOver ? campaignEnd : NextCampaignChoice(current));
                return false;
            case Command.ShowCampaignLoad:
                // If the player left the game before placing the headquarters, there is no saved game.
                if (ResumeCampaign(NoCampaignToLoad) is { } left)
                    GoForward(CampaignQuickSave.Exists ? campaignOverview : NextCampaignChoice(left));
                return false;
            // Returns true because the screen is not opened here: it follows when the challenge
            // data is ready.
            case Command.ShowChallengeSelect:
                LoadIntoChallengeSelect();
                return true;
            case Command.ShowChallengeNotificationPopup:
                OfferChallengeNotifications();
                return true;
            case Command.ShowScenarioRating:
                OfferOfficialRating(setup);
                return true;
            default:
                return true;
        }
    }

    /// <summary>
    /// Asks for a review, but only once, after the first win, and only if the address of a store page is set.
    /// </summary>
    public static void RateUs()
    {
        var gameSettings = App.sharedSettings;
        // The count must be exactly 1, so a player who answers "No" is not asked again after a
        // second win.
        if (gameSettings.hasRatedApp || gameSettings.numberWins != 1 || Constants.RateusURL == "")
            return;
        MenuPopup
            .Show(
                Locale.Text("Enjoying Tarsovin?"),
                WithSignature(
                    Locale.Text(
                        "I'd really appreciate it if you would take a moment to rate the game, it makes a huge difference. Would you like to rate it?"
                    )
                ),
                Locale.Text("Yes"),
                Locale.Text("No"),
                _ =>
                {
                    Utils.OpenUrl(Constants.RateusURL);
                    // Set only on "Yes", when the page is opened.
                    gameSettings.hasRatedApp = true;
                }
            )
            ?.HighlightFirst();
    }

    /// <summary>
    /// Puts a blank line between the parts, so one paragraph "A" becomes "A", an empty line and the
    /// translated signature.
    /// </summary>
    static string WithSignature(params string[] paragraphs) =>
        string.Join("\n\n", [.. paragraphs, Locale.Text("The designer of Tarsovin")]);

    void ExitDataHelper() => RunExitData(TakeExitData());

    void HandleResult(ScoreCard card)
    {
        // The result is counted first, since RateUs looks at the number of wins. It is skipped
        // without a network, as its "Yes" opens a web page.
        CountResult(card, mayOfferTutorial: true);
        if (card.gameWin && NativeTools.HasNetwork())
            RateUs();
    }
}
