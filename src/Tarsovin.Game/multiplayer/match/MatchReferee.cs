using static vantor.game.ScoreCard;
using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace vantor.game;

/// <summary>
/// Makes sure that both players get the same result. Giving up counts immediately, and a defeat after a few turns. A
/// victory is declared by the host, and counts when the guest has confirmed it. The first result is final.
/// </summary>
public class MatchReferee(MultiplayerController match)
{
    /// <summary>How long a player waits for the hub to say how an interrupted match has ended.</summary>
    const float MaxSecondsWithoutAnswer = 60;
    const float SecondsBetweenAttempts = 2;

    ScoreCard? result;
    bool toldOtherOfWin;

    /// <summary>
    /// Whether the host has declared itself the winner. Null before it has declared one, and on the guest.
    /// </summary>
    bool? verdict;

    public bool HasResult => result != null;

    /// <summary>Whether the match has ended because the local player gave up.</summary>
    public bool IsConceded { get; private set; }

    /// <summary>Whether the match has ended because the other player gave up.</summary>
    public bool IsConcededByOther { get; private set; }

    /// <summary>
    /// Whether the final score uses the other player's reputation, because their defeat has ended the co-op match for
    /// both.
    /// </summary>
    public bool ShowsPartnersReputation { get; private set; }

    /// <summary>Whether this player has lost the connection to the hub before there was a result.</summary>
    public bool IsCutOff { get; private set; }

    /// <summary>Whether the other player's game has recorded its result.</summary>
    public bool IsConfirmedByOther { get; private set; }

    /// <summary>Whether the match was interrupted, and the hub knows no loser or has not answered.</summary>
    public bool IsUndecided { get; private set; }

    WorldController3d World => match.world;
    bool IsCoop => World.launchdata.IsCoop;
    int TurnsAfterVerdict => IsCoop ? Constants.VictoryTurns : 0;
    bool IsHost => match.network.isHosting && !match.IsDisconnected;
    bool CanClaimResult => !HasResult && !IsCutOff && verdict == null && !World.simulation.debug_resume;
    ScoreCard? OwnLoss => World.playerScoreCard is { gameWin: false } card ? card : null;

    /// <summary>Called every turn. Replaces the check of single-player games.</summary>
    public void CheckOwnRegion()
    {
        if (!CanClaimResult)
            return;

        // In co-op, a region that has reached stability can still lose while it waits for the other one.
        bool isLosing = World.CheckLose(includeScoreCard: true);
        bool isWinning = World.CheckWin(includeScoreCard: true) && OwnLoss == null && !(IsCoop && isLosing);
        if (isWinning != toldOtherOfWin)
        {
            toldOtherOfWin = isWinning;
            match.interactor.IHaveWon(isWinning);
        }
        if (isLosing && !isWinning)
            WaitOutLoss();
    }

    public void EachFrame()
    {
        if (IsCoop && !HasResult)
            CheckSharedWin();

        // The timer counts turns. If the clock stands still, show the result immediately.
        bool isClockRunning = World.simulator.nexusSpawned && !GlobalState.ShouldSpeedPause();
        if (result != null && !World.IsGameOver && (World.endGameTimer.Elapsed() || !isClockRunning))
            Finish(result);
    }

    /// <summary>
    /// Called when the program ends. Records a result that is not visible yet, or a defeat that is due.
    /// </summary>
    public void FinishNow()
    {
        // If saving fails, the player may stay, and could still avert the defeat.
        if (Application.IsQuitting && CanClaimResult && OwnLoss is { } loss)
            Lose(loss);
        if (result != null && !World.IsGameOver)
            Finish(result);
    }

    /// <summary>
    /// Lets the host declare the winner. Returns false on the guest, after a disconnection, or if there is already a
    /// result, even one that has not been confirmed yet.
    /// </summary>
    public bool Declare(bool hostWins)
    {
        if (!IsHost || HasResult || verdict != null)
            return false;
        verdict = hostWins;
        return true;
    }

    /// <summary>
    /// Called on the guest when the host has declared the winner. If the guest has lost meanwhile, its own message
    /// about that is already on its way.
    /// </summary>
    /// <param name="wins">Whether the guest has won.</param>
    public void TakeVerdict(bool wins, CustomReason reason)
    {
        if (HasResult)
            return;
        Decide(wins, reason, TurnsAfterVerdict);
        match.interactor.ConfirmVerdict();
    }

    public void TakeConfirmation()
    {
        if (verdict is { } hostWins && !HasResult)
            Decide(hostWins, CustomReason.None, TurnsAfterVerdict);
    }

    /// <summary>
    /// Called when the other player has lost. In co-op, both lose. In versus, this player wins, unless their region is
    /// being lost too.
    /// </summary>
    public void TakeOpponentsLoss(float losingAuthority)
    {
        if (HasResult)
            return;
        // If both players have lost, both see the host's reputation.
        ShowsPartnersReputation = IsCoop && (OwnLoss == null || !IsHost);
        if (IsCoop || (World.CheckLose(includeScoreCard: true) && !toldOtherOfWin))
            DecideLoss(CustomReason.OpponentHQLost);
        else
            Decide(wins: true, CustomReason.OpponentHQLost, turnsToWait: 1);
        if (ShowsPartnersReputation)
            result?.authority = losingAuthority;
    }

    public void Concede()
    {
        if (HasResult || verdict != null)
            return;
        match.network.SendMethod(VantorPacket.Target.Player, nameof(MultiplayerController.ForceGameEndRemote), false);
        IsConceded = true;
        EndByConcession(wins: false);
    }

    public void TakeConcession()
    {
        if (HasResult)
            return;
        IsConcededByOther = true;
        EndByConcession(wins: !IsCoop);
    }

    public void TakeRecordedResult()
    {
        IsConfirmedByOther = true;
        VersusStake.ConfirmDefeat(World.launchdata.lobbyID);
    }

    public void SettleDisconnection(bool isOwnFault)
    {
        if (HasResult)
            return;
        IsCutOff = isOwnFault;
        if (!IsCoop && isOwnFault)
            AskHubLater(Time.Real + MaxSecondsWithoutAnswer);
        else if (IsCoop)
            DecideLoss(CustomReason.PlayerDisconnect);
        else
            Decide(wins: true, CustomReason.PlayerDisconnect);
    }

    // Delays the first question too: if the other player had not placed their headquarters yet, MultiplayerController
    // ends the match without a result meanwhile.
    void AskHubLater(float until) => match.After(SecondsBetweenAttempts, () => AskHub(until));

    // Only the hub knows whether the other player was still in the match.
    void AskHub(float until) =>
        SteamManager.Hub.Ask(
            hub => hub.AskWhatEnded(World.launchdata.lobbyID),
            end =>
            {
                if (HasResult || !match.IsInMatch)
                    return;
                if (end == null && Time.Real < until)
                {
                    AskHubLater(until);
                    return;
                }
                IsUndecided = end is null or { HubFailed: true };
                if (end is { HubFailed: true })
                    VersusStake.Refund(World.launchdata.lobbyID);
                if (IsUndecided || end is { OtherLostFirst: true })
                    Decide(wins: !IsUndecided, CustomReason.PlayerDisconnect);
                else
                    DecideLoss(CustomReason.PlayerDisconnect);
            }
        );

    void EndByConcession(bool wins)
    {
        Decide(wins, CustomReason.None);
        match.ContinueAtSpeed(GameSpeed.Fast);
    }

    void WaitOutLoss()
    {
        var loss = World.playerScoreCard ??= new ScoreCard(false, World.simulation, World, Constants.LoseTurns);
        if (!World.endGameTimer.running)
            World.endGameTimer = new Timer(loss.turns_to_wait, TimerType.GameTurns, autostart: true);
        if (World.endGameTimer.Elapsed())
            Lose(loss);
    }

    void Lose(ScoreCard loss)
    {
        match.interactor.IHaveLost();
        loss.turns_to_wait = 0;
        Decide(loss);
    }

    void CheckSharedWin()
    {
        var other = match.opponentWorldInfo;
        if (!IsHost && other.coopFinalAuthority != null)
            TakeVerdict(wins: true, CustomReason.None);
        else if (toldOtherOfWin && other.onlineCoopOpponentWon && Declare(hostWins: true))
            match.interactor.SendWinningAuthority();
    }

    // If this region is being lost anyway, that is the reason to show.
    void DecideLoss(CustomReason otherReason) =>
        Decide(OwnLoss ?? new ScoreCard(false, World.simulation, World, reason: otherReason));

    void Decide(bool wins, CustomReason reason, int turnsToWait = 0) =>
        Decide(new ScoreCard(wins, World.simulation, World, turnsToWait, reason));

    void Decide(ScoreCard card)
    {
        if (!card.gameWin && !IsCoop)
            SteamManager.Hub.Send(hub => hub.ReportDefeat(World.launchdata.lobbyID));
        World.playerScoreCard = result = card;
        World.endGameTimer = new Timer(card.turns_to_wait, TimerType.GameTurns, autostart: true);
        match.ContinueAtSpeed(GameSpeed.Play);
    }

    // Set the card again: a disaster during the wait may have replaced it.
    void Finish(ScoreCard card)
    {
        World.playerScoreCard = card;
        // The region has changed since the match was decided, and both players' screens show its final values.
        match.interactor.SendRegionValues();
        if (!ShowsPartnersReputation)
            card.authority = World.simulation.authority;
        match.RecordResult(card);
        World.EndGame();
        World.MultiplayerEndUI();
    }
}
