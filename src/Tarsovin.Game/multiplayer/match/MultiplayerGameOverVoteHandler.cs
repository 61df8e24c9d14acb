/*
 * Keeps both players' votes and decides when to go back to the lobby. Each game sends its own vote
 * to the other and checks the pair after every change, but only the host then calls
 * ReturnWithParty for both, so the two leave by the same message.
 */
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

/// <summary>After a match, takes both players back to their lobby if both have voted to continue.</summary>
public class MultiplayerGameOverVoteHandler(MultiplayerController multiplayerController) : IVantorSubPacketReceiver
{
    public bool opponentVotedContinueCampaign { get; set; }
    public bool playerVotedContinueCampaign { get; set; }

    SteamNetworkManager Network => multiplayerController.network;

    public void ToggleContinueAsCampaignVote()
    {
        // Calling this again takes the vote back, so the message carries the new value and not
        // just a signal.
        playerVotedContinueCampaign = !playerVotedContinueCampaign;
        Network.SendImmediateMethod(
            VantorPacket.Target.Player,
            nameof(OpponentContinueCampaignVoteChanged),
            playerVotedContinueCampaign
        );
        CheckShouldSendReturnToLobbyMessage();
    }

    [NetworkReceiver(METHOD)]
    public void OpponentContinueCampaignVoteChanged(bool newVoteValue)
    {
        opponentVotedContinueCampaign = newVoteValue;
        CheckShouldSendReturnToLobbyMessage();
    }

    [NetworkReceiver(METHOD, Only.FromHost)]
    public void ReturnWithParty()
    {
        // LeaveForMenu clears IsInMatch, so a repeated message ends here. So does one that arrives
        // before this game is over or has a score card.
        if (multiplayerController is not { IsInMatch: true, world: { IsGameOver: true, playerScoreCard: { } result } })
            return;
        // Retained by WorldController.EndGame.
        GlobalState.ForcedPause.Release();
        multiplayerController.LeaveForMenu(
            new ExitData(multiplayerController.world.launchdata, result, ExitData.Command.ShowMultiplayerLobbyScreen)
        );
    }

    /// <summary>If both players have voted to continue, the host takes them back.</summary>
    public void CheckShouldSendReturnToLobbyMessage()
    {
        if (playerVotedContinueCampaign && opponentVotedContinueCampaign && Network.isHosting)
            Network.SendImmediateMethod(VantorPacket.Target.AllPlayers, nameof(ReturnWithParty));
    }
}
