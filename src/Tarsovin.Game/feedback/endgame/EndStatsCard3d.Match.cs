/*
 * Adapts the card to a multiplayer match and keeps the vote about returning to the lobby up to
 * date. InitWithScoreCard calls ShowMatch, which swaps the button groups and sets the pictures.
 * From then on EachFrame passes the match to ShowVotes, which redraws pins, button and message
 * from the vote handler. The buttons therefore only send a vote and keep no state here. Outside
 * multiplayer Match is null and the frame step does nothing.
 */
namespace vantor.ui;

// After a match, each player either leaves or votes to return to the lobby together.
public partial class EndStatsCard3d
{
    public readonly VersusSkillChangePanel versusSkillChangePanel = new();
    public readonly InGameMultiplayerPin playerMPPin = new();
    public readonly InGameMultiplayerPin opponentMPPin = new();

    readonly Label voteText = Theme.Text().Muted().Wrapped().AlignRight().Width(0).Grow();
    /// <summary>
    /// Has no click handler yet, since a field initializer cannot refer to an instance method.
    /// MatchButtons adds it.
    /// </summary>
    readonly Button continueCampaignButton = Theme.MainButton(
        "Return to Lobby",
        icon: MaterialIconKind.AccountMultiple
    );

    public void GoMultiplayerWithoutParty() => GoQuit();

    /// <summary>
    /// Toggles, so a second press withdraws the vote. ShowVotes picks up the change and renames the
    /// button.
    /// </summary>
    public void GoMultiplayerWithParty() => Match?.gameOverVoteHandler.ToggleContinueAsCampaignVote();

    protected override void EachFrame()
    {
        if (Match is { } match)
            ShowVotes(match);
    }

    Widget MatchButtons() =>
        Row(
                voteText,
                playerMPPin,
                opponentMPPin,
                Theme.QuietButton("Main Menu", GoMultiplayerWithoutParty),
                continueCampaignButton.OnClick(GoMultiplayerWithParty)
            )
            .AlignMiddle()
            .Gap(16)
            .Grow()
            .Inactive();

    void ShowMatch(ScoreCard card, MultiplayerController match)
    {
        (standardButtons.Active, multiplayerButtons.Active) = (false, true);
        localAnimal.Picture = Animal.Own.LoadEndGameSprite();
        opponentAnimal.Picture = Animal.FindByIdent(launch.opponentData?.animalIndex ?? 0).LoadEndGameSprite();
        if (match.referee.ShowsPartnersReputation)
            reputationTitle.Text = Locale.Text("{other_player}'s Reputation");
        // An unranked match ends here and keeps the share card as InitWithScoreCard left it. A
        // ranked one hides it.
        if (!match.IsRanked)
            return;
        social.Node.Active = false;
        // An undecided match has no known loser, so no change of skill is shown for it.
        if (!match.referee.IsUndecided)
            versusSkillChangePanel.Show(
                card,
                winStreak: match.cachedVersusWinStreak + 1,
                MultiplayerController.TierDistance(match.cachedVersusRank, card.versusOpponentRank)
            );
    }

    void ShowVotes(MultiplayerController match)
    {
        var votes = match.gameOverVoteHandler;
        bool isAlone = match.IsDisconnected;
        // A vote stops counting once the other player is gone: with a recorded vote and isAlone
        // true, both flags are false, the pins vanish and the button reads "Return to Lobby" but
        // cannot be pressed.
        bool playerVoted = votes.playerVotedContinueCampaign && !isAlone;
        bool opponentVoted = votes.opponentVotedContinueCampaign && !isAlone;
        ShowPin(playerMPPin, playerVoted, forLocalPlayer: true);
        ShowPin(opponentMPPin, opponentVoted, forLocalPlayer: false);
        continueCampaignButton.Interactable = !isAlone;
        continueCampaignButton.Label.English = playerVoted ? Locale.T("Cancel") : Locale.T("Return to Lobby");
        string loss =
            match.network.hasLostHub ? Locale.Text("You lost the connection to the match.")
            : isAlone ? Locale.Text("The other player has disconnected.")
            : "";
        // Empty unless a co-op game was won and the campaign with this partner is not paused. If
        // the next stage is 2 and this match was stage 3, the text warns of a loss. Without a
        // known stage the comparison is false and the milder text is used.
        string condition = ConditionOfVictory(match.cachedOpponentID);
        // The first text that applies wins, with a lost connection ahead of the votes. TrimEnd
        // removes the line break left over when there is a loss but no condition.
        voteText.Text =
            loss != "" ? $"{loss}\n{condition}".TrimEnd()
            : playerVoted ? Locale.Text("Waiting for the other player...")
            : condition != "" ? condition
            : opponentVoted ? Locale.Text("{other_player} wants to play again.")
            : "";
    }

    // A pair's first victory begins their campaign, so it has the same condition.
    string ConditionOfVictory(ulong partner) =>
        !launch.IsCoop || world.playerScoreCard is not { gameWin: true } || CoopCampaignManager.IsPausedWith(partner)
            ? ""
        : CoopCampaignManager.NextStageWith(partner) < launch.multiplayerMetadata?.campaignStage
            ? Locale.Text("Unless you both return to the lobby, this victory counts as a loss in your campaign.")
        : Locale.Text("This victory only counts in your campaign if you both return to the lobby.");

    void ShowPin(InGameMultiplayerPin pin, bool hasVoted, bool forLocalPlayer)
    {
        if (hasVoted)
            pin.Show(forLocalPlayer, world);
        pin.Node.Active = hasVoted;
    }
}
