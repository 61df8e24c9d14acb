using static vantor.game.NetworkReceiver.Reciever;
using static vantor.game.ScoreCard;

namespace vantor.game;

// The messages that end a match. The referee sends them, and decides what they mean for this side.
public partial class MultiplayerInteractor
{
    MatchReferee Referee => multiController.referee;

    public void IHaveLost()
    {
        if (!IsCoop && world.nexus is not { health: > 0 })
            SendNow(nameof(HQDestroyedAchievement));
        SendNow(nameof(OpponentLost), global.authority);
    }

    /// <summary>In co-op a report, which can be taken back; in versus a claim that the host judges.</summary>
    public void IHaveWon(bool haveI)
    {
        if (IsCoop)
        {
            Tell(nameof(Mirror.onlineCoopOpponentWon), haveI);
            Network.SendImmediateEmpty(VantorPacket.Target.Player);
        }
        else if (haveI)
        {
            Network.SendImmediateMethod(VantorPacket.Target.Host, nameof(HostVerifyWinnerVersus), Network.isHosting);
            Network.SendImmediateEmpty(VantorPacket.Target.Host);
        }
    }

    /// <summary>The first claim to reach the host wins. It counts for its sender, whatever it says of itself.</summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void HostVerifyWinnerVersus(bool isHost)
    {
        bool hostWins = !Network.isFromPeer;
        if (!Referee.Declare(hostWins))
            return;
        if (hostWins)
            Tell(nameof(Mirror.versusWonGame), true);
        else
            Mirror.versusWonGame = true;
        SendNow(nameof(ForceVersusWinLose), !hostWins);
        Network.SendImmediateEmpty(VantorPacket.Target.Player);
    }

    [NetworkReceiver(METHOD, Only.Versus | Only.Host)]
    public void ForceVersusWinLose(bool win) => Referee.TakeVerdict(win, CustomReason.VSDefeat);

    /// <summary>The guest's answer to the host's verdict, in either mode.</summary>
    public void ConfirmVerdict() => SendNow(nameof(VerdictConfirmed));

    [NetworkReceiver(METHOD)]
    public void VerdictConfirmed() => Referee.TakeConfirmation();

    [NetworkReceiver(METHOD)]
    public void OpponentLost(float losingAuthority) => Referee.TakeOpponentsLoss(losingAuthority);

    [NetworkReceiver(METHOD, Only.Versus)]
    public void HQDestroyedAchievement() =>
        world.achievements.TryUnlock(world.launchdata.IsVersus, Achievement.core_failure);

    /// <summary>The host's word that a co-op match is won.</summary>
    public void SendWinningAuthority() =>
        Network.SendImmediateProperty(
            VantorPacket.Target.AllPlayers,
            nameof(Mirror.coopFinalAuthority),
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
