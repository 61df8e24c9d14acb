using static vantor.game.ScoreCard;
using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace vantor.game;

/// <summary>
/// Brings a match to one result on both sides. A player who loses or gives up has lost at once. A win is declared by
/// the host, and counts once the guest has confirmed it. A result, once decided, stands whatever arrives after it.
/// </summary>
public class MatchReferee(MultiplayerController match)
{
    ScoreCard? result;
    bool reportedWin;

    /// <summary>On the host, whether it wins by the verdict that the guest has yet to confirm.</summary>
    bool? verdict;

    public bool HasResult => result != null;

    /// <summary>The result is a concession: the player's own, or the other's.</summary>
    public bool IsConceded { get; private set; }
    public bool IsConcededByOther { get; private set; }

    /// <summary>Whoever loses a co-op match for both gives the result their own reputation.</summary>
    public bool ShowsPartnersReputation { get; private set; }

    /// <summary>This side lost the hub before there was a result.</summary>
    public bool IsCutOff { get; private set; }

    WorldController3d World => match.world;
    bool IsCoop => World.launchdata.IsCoop;
    int TurnsToVictory => IsCoop ? Constants.VictoryTurns : 0;
    bool IsHost => match.network.isHosting && !match.IsDisconnected;

    /// <summary>Once a turn, in place of a single-player game's test.</summary>
    public void CheckOwnRegion()
    {
        if (HasResult || verdict != null || World.simulation.debug_resume)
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
        if (isLosing && !isWinning)
            WaitOutLoss();
    }

    public void EachFrame()
    {
        if (IsCoop && !HasResult)
            CheckSharedWin();

        bool canWait = World.simulator.nexusSpawned && !GlobalState.ShouldSpeedPause();
        if (result != null && !World.IsGameOver && (World.endGameTimer.Elapsed() || !canWait))
            Finish(result);
    }

    /// <summary>Has the host declare a winner. False if the match is decided, or another verdict is on its way.</summary>
    public bool Declare(bool hostWins)
    {
        if (!IsHost || HasResult || verdict != null)
            return false;
        verdict = hostWins;
        return true;
    }

    /// <summary>The guest hears the host's verdict. If it has lost meanwhile, the host is about to hear of that instead.</summary>
    public void TakeVerdict(bool wins, CustomReason reason)
    {
        if (HasResult)
            return;
        Decide(wins, reason, TurnsToVictory);
        match.interactor.ConfirmVerdict();
    }

    public void TakeConfirmation()
    {
        if (verdict is { } hostWins && !HasResult)
            Decide(hostWins, CustomReason.None, TurnsToVictory);
    }

    /// <summary>The other region is lost. That ends a co-op match for both, and wins a versus match.</summary>
    public void TakeOpponentsLoss(float losingAuthority)
    {
        if (HasResult)
            return;
        var ownLoss = World.playerScoreCard is { gameWin: false } pending ? pending : null;
        if (ownLoss != null)
            Decide(ownLoss);
        else if (IsCoop)
            Decide(wins: false, CustomReason.OpponentHQLost);
        else if (World.CheckLose(debug: true))
            Decide(wins: false, CustomReason.None);
        else
            Decide(wins: true, CustomReason.OpponentHQLost, turnsToWait: 1);

        ShowsPartnersReputation = IsCoop && (ownLoss == null || !IsHost);
        if (ShowsPartnersReputation)
            result?.authority = losingAuthority;
    }

    public void Concede()
    {
        if (HasResult || verdict != null)
            return;
        match.network.SendMethod(VantorPacket.Target.Player, nameof(MultiplayerController.ForceGameEndRemote), false);
        IsConceded = true;
        GiveAway(wins: false);
    }

    public void TakeConcession()
    {
        if (HasResult)
            return;
        IsConcededByOther = true;
        GiveAway(wins: !IsCoop);
    }

    public void SettleDisconnection(bool isOwnFault)
    {
        if (HasResult)
            return;
        IsCutOff = isOwnFault;
        if (IsCoop && World.playerScoreCard is { gameWin: false } ownLoss)
            Decide(ownLoss);
        else
            Decide(wins: !IsCoop && !isOwnFault, CustomReason.PlayerDisconnect);
    }

    void GiveAway(bool wins)
    {
        Decide(wins, CustomReason.None);
        match.RunOutAt(GameSpeed.Fast);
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
    }

    void CheckSharedWin()
    {
        var partner = match.opponentWorldInfo;
        if (!IsHost && partner.coopFinalAuthority != null)
            TakeVerdict(wins: true, CustomReason.None);
        else if (reportedWin && partner.onlineCoopOpponentWon && Declare(hostWins: true))
            match.interactor.SendWinningAuthority();
    }

    void Decide(bool wins, CustomReason reason, int turnsToWait = 0) =>
        Decide(new ScoreCard(wins, World.simulation, World, turnsToWait, reason));

    void Decide(ScoreCard card)
    {
        World.playerScoreCard = result = card;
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
