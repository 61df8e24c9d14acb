using static vantor.game.ScoreCard;
using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace vantor.game;

/// <summary>
/// Brings a match to one result on both sides. A region can be lost alone, but only the host declares a win. A result,
/// once decided, stands whatever arrives after it.
/// </summary>
public class MatchReferee(MultiplayerController match)
{
    /// <summary>How long a guest's defeat waits for the host, whose verdict may be on its way.</summary>
    const float SecondsForTheHostsWord = 3;

    /// <summary>Even a paused game is heard from more often than this.</summary>
    const float LongestSoundSilence = 2;

    ScoreCard? result;
    Timer? awaitedWord;
    bool reportedWin;
    bool hasEverReportedWin;

    public bool HasResult => result != null;

    /// <summary>Nothing can change the result any more.</summary>
    public bool IsDecided => HasResult && awaitedWord == null;

    /// <summary>The result is a concession: the player's own, or the other's.</summary>
    public bool IsConceded { get; private set; }
    public bool IsConcededByOther { get; private set; }

    /// <summary>Whoever loses a co-op match for both gives the result their own reputation.</summary>
    public bool ShowsPartnersReputation { get; private set; }

    /// <summary>This side lost the hub before there was a result.</summary>
    public bool IsCutOff { get; private set; }

    WorldController3d World => match.world;
    bool IsCoop => World.launchdata.IsCoop;
    bool IsHost => match.network.isHosting && !match.IsDisconnected;

    /// <summary>Once a turn, in place of a single-player game's test.</summary>
    public void CheckOwnRegion()
    {
        if (HasResult || World.simulation.debug_resume)
            return;

        // A stable region that waits for its partner can still be lost meanwhile.
        bool isLosing = World.CheckLose(debug: true);
        bool isWinning =
            World.CheckWin(debug: true) && World.playerScoreCard is not { gameWin: false } && !(IsCoop && isLosing);
        if (isWinning != reportedWin)
        {
            reportedWin = isWinning;
            match.interactor.IHaveWon(isWinning);
        }
        hasEverReportedWin |= isWinning;
        if (isLosing && !isWinning)
            WaitOutLoss();
    }

    public void EachFrame()
    {
        if (IsCoop && !IsDecided)
            CheckSharedWin();

        // While the link is cut, the host may be declaring a win on the strength of an old report.
        if (hasEverReportedWin && match.network.messageLastReceivedTime > LongestSoundSilence)
            awaitedWord?.Restart();
        if (awaitedWord?.Elapsed() == true)
            awaitedWord = null;

        bool canWait = World.simulator.nexusSpawned && !GlobalState.ShouldSpeedPause();
        if (result != null && IsDecided && !World.IsGameOver && (World.endGameTimer.Elapsed() || !canWait))
            Finish(result);
    }

    /// <summary>False if the match was decided before.</summary>
    public bool Decide(bool win, CustomReason reason, int turnsToWait = 0)
    {
        if (IsDecided)
            return false;
        // A concession that the host confirms stays a concession.
        Decide(result?.gameWin == win ? result : new ScoreCard(win, World.simulation, World, turnsToWait, reason));
        return true;
    }

    /// <summary>The other region is lost. That ends a co-op match for both, and wins a versus match.</summary>
    public void TakeOpponentsLoss(float losingAuthority)
    {
        if (IsDecided)
            return;
        var ownLoss = World.playerScoreCard is { gameWin: false } pending ? pending : null;
        if (ownLoss != null)
            Decide(ownLoss);
        else if (IsCoop)
            Decide(win: false, CustomReason.OpponentHQLost);
        else if (World.CheckLose(debug: true))
            Decide(win: false, CustomReason.None);
        else
            Decide(win: true, CustomReason.OpponentHQLost, turnsToWait: 1);

        ShowsPartnersReputation = IsCoop && (ownLoss == null || !IsHost);
        if (ShowsPartnersReputation)
            result?.authority = losingAuthority;
    }

    public void Concede()
    {
        if (HasResult)
            return;
        TellOfConcession();
        Decide(win: false, CustomReason.None);
        IsConceded = true;
        match.RunOutAt(GameSpeed.Fast);
        AwaitTheHostsWord();
    }

    public void TakeConcession()
    {
        if (!Decide(win: !IsCoop, CustomReason.None))
            return;
        IsConcededByOther = !IsConceded || !IsCoop;
        match.RunOutAt(GameSpeed.Fast);
        if (IsHost && IsCoop)
            TellOfConcession();
        else if (IsHost)
            match.interactor.ImposeResult(guestWins: false);
    }

    public void SettleDisconnection(bool isOwnFault)
    {
        IsCutOff = isOwnFault && !HasResult;
        if (HasResult)
            awaitedWord = null;
        else if (IsCoop && World.playerScoreCard is { gameWin: false } ownLoss)
            Decide(ownLoss);
        else
            Decide(win: !IsCoop && !isOwnFault, CustomReason.PlayerDisconnect);
    }

    void TellOfConcession() =>
        match.network.SendMethod(VantorPacket.Target.Player, nameof(MultiplayerController.ForceGameEndRemote), false);

    void AwaitTheHostsWord()
    {
        if (!IsHost && match.bothPlayersLoaded)
            awaitedWord = new Timer(SecondsForTheHostsWord, TimerType.GUI, autostart: true);
    }

    void WaitOutLoss()
    {
        var loss = World.playerScoreCard ??= new ScoreCard(false, World.simulation, World, Constants.LoseTurns);
        if (!World.endGameTimer.running)
            World.endGameTimer = new Timer(loss.turns_to_wait, TimerType.GameTurns, autostart: true);
        if (!World.endGameTimer.Elapsed())
            return;

        match.interactor.IHaveLost();
        loss.turns_to_wait = 0;
        Decide(loss);
        if (hasEverReportedWin)
            AwaitTheHostsWord();
    }

    void CheckSharedWin()
    {
        var partner = match.opponentWorldInfo;
        if (IsHost && reportedWin && partner.onlineCoopOpponentWon)
        {
            Decide(win: true, CustomReason.None, Constants.VictoryTurns);
            match.interactor.SendWinningAuthority();
        }
        else if (partner.coopFinalAuthority != null)
            Decide(win: true, CustomReason.None, Constants.VictoryTurns);
    }

    void Decide(ScoreCard card)
    {
        World.playerScoreCard = result = card;
        awaitedWord = null;
        World.endGameTimer = new Timer(card.turns_to_wait, TimerType.GameTurns, autostart: true);
        match.RunOutAt(GameSpeed.Play);
    }

    // A disaster during the wait may have put a card of its own in the result's place.
    void Finish(ScoreCard card)
    {
        World.playerScoreCard = card;
        // The region has gone on since the result was known, and both players' screens show how it ended.
        match.interactor.SendRegionValues();
        if (!ShowsPartnersReputation)
            card.authority = World.simulation.authority;
        match.RecordResult(card);
        World.EndGame();
        World.MultiplayerEndUI();
    }
}
