using static vantor.game.NetworkReceiver.Reciever;
using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace vantor.game;

// Keeps both games at about the same turn. The game that is ahead runs more slowly, and waits if it is too far ahead.
// The "speeds" that are set for this are factors for the length of a turn, so a higher one is slower.
public partial class MultiplayerController
{
    public const float MP_GAME_SLOWDOWN_SPEED = 1.5f;

    // How many turns this game is ahead. Between the two, it keeps its speed.
    const int MaxSlowedLead = 4;
    const int MinWaitingLead = 6;

    /// <summary>
    /// The other game's turn. Unlike <see cref="OpponentWorldInfo.opponentGameTurn"/>, it is also sent when that game
    /// begins to wait.
    /// </summary>
    [NetworkReceiver(PROPERTY)]
    public int opponentTurn;

    GameSpeed cachedSpeed = GameSpeed.Play;

    public bool pausedForSync { get; private set; }

    /// <summary>The speed that the players have agreed on, even if this game is waiting for the other one.</summary>
    public GameSpeed AgreedSpeed => pausedForSync ? cachedSpeed : simulator.GetGameSpeed();

    /// <summary>If this game is waiting for the other one, stores the new speed for later.</summary>
    public void UpdateCachedSpeed(GameSpeed speed)
    {
        if (!pausedForSync)
            return;
        cachedSpeed = speed;
        simulator.Pause();
    }

    /// <summary>
    /// Called when the match has been decided. The game then continues at this speed, and no longer waits for the other
    /// one.
    /// </summary>
    public void ContinueAtSpeed(GameSpeed speed)
    {
        pausedForSync = false;
        simulator.SetMultiplayerSpeed(1);
        simulator.SetSpeedInterval(speed);
        if (world.gameView.clock is Clock3D clock)
            clock.multiClockHelper.Close();
    }

    void CheckSync()
    {
        if (referee.HasResult)
            return;
        int lead = Simulator.gameturn - opponentTurn;
        if (averagePing >= HIGH_PING_SLOWDOWN_BOUNDARY)
            simulator.SetMultiplayerSpeed(2);
        else if (lead <= MaxSlowedLead)
            simulator.SetMultiplayerSpeed(1 + 0.25f * Math.Max(lead, 0));

        // With a score card, this game ends in a few turns. If it waited, the match would never end.
        bool isEnding = world.playerScoreCard != null;
        if (pausedForSync && (lead < 1 || isEnding))
        {
            pausedForSync = false;
            simulator.SetSpeedInterval(cachedSpeed);
        }
        else if (!pausedForSync && lead >= MinWaitingLead && !isEnding)
            WaitForTheOther();
    }

    // The first quarter of a turn normally sends its number, but does not run while this game waits. So send it now.
    // Otherwise, two games that stop in the same turn would wait for each other for ever.
    void WaitForTheOther()
    {
        cachedSpeed = simulator.GetGameSpeed();
        pausedForSync = true;
        simulator.Pause();
        SendProperty(nameof(opponentTurn), Simulator.gameturn);
    }

    // In versus, the player also commands the insurgents in the other region. Each turn takes longer once there are
    // some in both regions. Our invasion_shock counts down; the other player's is its first value, and so the turn in
    // which the insurgency was to begin.
    void CheckVersusSpeedSlowdown()
    {
        if (isCoop)
            return;
        bool isBeforeInsurgency =
            global.invasion_shock > 0 || opponentWorldInfo.opponentInvasionShock > opponentWorldInfo.opponentGameTurn;
        simulator.SetMultiplayerSlowdownSpeed(isBeforeInsurgency ? 1 : MP_GAME_SLOWDOWN_SPEED);
    }
}
