using static vantor.game.NetworkReceiver.Reciever;
using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace vantor.game;

// Turn matching: whoever is ahead plays slower, and waits when far ahead.
public partial class MultiplayerController
{
    public const float MP_GAME_SLOWDOWN_SPEED = 1.5f;
    const int LongestStretchedLead = 4;
    const int LeadThatWaits = 6;

    [NetworkReceiver(PROPERTY)]
    public int opponentTurn;

    GameSpeed cachedSpeed = GameSpeed.Play;

    public bool pausedForSync { get; private set; }

    /// <summary>The speed that the two players have settled on, whether or not this one is waiting.</summary>
    public GameSpeed AgreedSpeed => pausedForSync ? cachedSpeed : simulator.GetGameSpeed();

    /// <summary>While the clock waits for the other player, a new speed is only kept for afterwards.</summary>
    public void UpdateCachedSpeed(GameSpeed speed)
    {
        if (!pausedForSync)
            return;
        cachedSpeed = speed;
        simulator.Pause();
    }

    /// <summary>A match that is decided runs out at this speed, and waits for nobody.</summary>
    public void RunOutAt(GameSpeed speed)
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
        else if (lead <= LongestStretchedLead)
            simulator.SetMultiplayerSpeed(1 + 0.25f * Math.Max(lead, 0));

        // A region that is about to be lost must get to the end of its wait.
        bool isEnding = world.playerScoreCard != null;
        if (pausedForSync && (lead < 1 || isEnding))
        {
            pausedForSync = false;
            simulator.SetSpeedInterval(cachedSpeed);
        }
        else if (!pausedForSync && lead >= LeadThatWaits && !isEnding)
            WaitForTheOther();
    }

    // The new turn has had no quarter yet. Unless it is told, two who stop on the same turn each wait for the other.
    void WaitForTheOther()
    {
        cachedSpeed = simulator.GetGameSpeed();
        pausedForSync = true;
        simulator.Pause();
        SendProperty(nameof(opponentTurn), Simulator.gameturn);
    }

    // With an insurgency to command as well, a versus player needs longer turns.
    void CheckVersusSpeedSlowdown()
    {
        if (isCoop)
            return;
        bool isInShock =
            global.invasion_shock > 0 || opponentWorldInfo.opponentInvasionShock > opponentWorldInfo.opponentGameTurn;
        simulator.SetMultiplayerSlowdownSpeed(isInShock ? 1 : MP_GAME_SLOWDOWN_SPEED);
    }
}
