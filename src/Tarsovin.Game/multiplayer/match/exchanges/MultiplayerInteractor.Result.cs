using static vantor.game.NetworkReceiver.Reciever;
using static vantor.game.ScoreCard;

namespace vantor.game;

// The messages at the end of a match. MatchReferee sends them, and decides what they mean for this player.
public partial class MultiplayerInteractor
{
    MatchReferee Referee => multiController.referee;

    public void IHaveLost()
    {
        if (!IsCoop && world.nexus is not { health: > 0 })
            SendNow(nameof(HQDestroyedAchievement));
        SendNow(nameof(OpponentLost), global.authority);
    }

    /// <summary>
    /// Announces that this region has won. In co-op, false withdraws the announcement. In versus, false has no effect,
    /// and the host decides who was first.
    /// </summary>
    public void IHaveWon(bool haveI)
    {
        if (IsCoop)
        {
            SendValue(nameof(OtherRegion.onlineCoopOpponentWon), haveI);
            Network.SendImmediateEmpty(VantorPacket.Target.Player);
        }
        else if (haveI)
        {
            Network.SendImmediateMethod(VantorPacket.Target.Host, nameof(HostVerifyWinnerVersus), Network.isHosting);
            Network.SendImmediateEmpty(VantorPacket.Target.Host);
        }
    }

    /// <summary>
    /// The first claim that reaches the host wins. The parameter is ignored, because the sender is known.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void HostVerifyWinnerVersus(bool isHost)
    {
        bool hostWins = !Network.isFromPeer;
        if (!Referee.Declare(hostWins))
            return;
        if (hostWins)
            SendValue(nameof(OtherRegion.versusWonGame), true);
        else
            OtherRegion.versusWonGame = true;
        SendNow(nameof(ForceVersusWinLose), !hostWins);
        Network.SendImmediateEmpty(VantorPacket.Target.Player);
    }

    [NetworkReceiver(METHOD, Only.Versus | Only.FromHost)]
    public void ForceVersusWinLose(bool win) => Referee.TakeVerdict(win, CustomReason.VSDefeat);

    /// <summary>Called on the guest, to confirm the host's result.</summary>
    public void ConfirmVerdict() => SendNow(nameof(VerdictConfirmed));

    [NetworkReceiver(METHOD)]
    public void VerdictConfirmed() => Referee.TakeConfirmation();

    [NetworkReceiver(METHOD)]
    public void OpponentLost(float losingAuthority) => Referee.TakeOpponentsLoss(losingAuthority);

    [NetworkReceiver(METHOD, Only.Versus)]
    public void HQDestroyedAchievement() =>
        world.achievements.TryUnlock(world.launchdata.IsVersus, Achievement.core_failure);

    /// <summary>Called on the host when both players have won a co-op match.</summary>
    public void SendWinningAuthority() =>
        Network.SendImmediateProperty(
            VantorPacket.Target.AllPlayers,
            nameof(OtherRegion.coopFinalAuthority),
            global.authority
        );

    public void SendEndVSStats(ScoreCard scoreCard) =>
        SendNow(
            nameof(ReceiveEndVSStats),
            scoreCard.gameturn,
            scoreCard.gov_supporter_perc,
            global.average_zone_stability_progress,
            scoreCard.difficulty,
            global.authority,
            scoreCard.score
        );

    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveEndVSStats(
        float turns,
        float support,
        float stability,
        int difficulty,
        float reputation,
        float score
    )
    {
        Referee.TakeRecordedResult();
        if (world.gameView.gameOverWindow is GameOverWindow3d window)
            window.endStatsCard.PopulateVersusStats(
                Locale.Number(turns, 0),
                Locale.Percent(support),
                Figures.Stability(stability),
                Difficulty.ByName(Maths.Clamp(difficulty, Difficulty.Casual, Difficulty.MegaBrutal)),
                Locale.Number(reputation, 0),
                Locale.Number(score, 0),
                world.launchdata.opponentData?.versusRank ?? 0
            );
    }
}
