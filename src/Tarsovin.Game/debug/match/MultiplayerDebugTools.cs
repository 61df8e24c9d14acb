/*
 * Holds both ends of each debug command. The sending method names its counterpart with nameof, and
 * the network calls that method in the opponent's game, where the change is made. SetupDebugValues
 * is separate from this: it fills the local panel with values to read.
 */
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

/// <summary>
/// Lets a developer change the other player's game. That game only obeys after its own player has opened the debug
/// tools; otherwise any opponent could do this.
/// </summary>
public class MultiplayerDebugTools(WorldController3d world, MultiplayerController multiController)
    : IVantorSubPacketReceiver
{
    /// <summary>
    /// Checked by the receiving methods, so it refers to the game that is about to be changed and
    /// not to the sender's.
    /// </summary>
    bool IsDebuggingEnabled => world.gameView.HasOpenedDeveloperTools;

    public void SpawnRebelsInAllZones(int count)
    {
        // Sends one message per zone of the sender's world. The receiver looks the zone up by its
        // ident and ignores one it does not know.
        foreach (var zone in world.zones)
            multiController.network.SendImmediateMethod(
                VantorPacket.Target.Player,
                nameof(DebugSpawnRebelInZone),
                zone.ident,
                count
            );
    }

    /// <summary>
    /// The parameters must keep the order and types that SpawnRebelsInAllZones sends.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void DebugSpawnRebelInZone(string ident, int count)
    {
        if (!IsDebuggingEnabled || world.FindZone(ident) is not { } zone)
            return;
        zone.simulation.r2rr += count;
        zone.simulation.rebel_visual_spawn_activity = true;
    }

    public void DebugChangeRep(int amount) =>
        multiController.network.SendMethod(VantorPacket.Target.Player, nameof(DebugChangeRepRecieve), amount);

    [NetworkReceiver(METHOD)]
    public void DebugChangeRepRecieve(int amount)
    {
        if (IsDebuggingEnabled)
            world.simulation.auth_change_other += amount;
    }

    public void SetupDebugValues(MultiplayerDebugValues panel)
    {
        void Add(string title, int decimals, Func<float> read) =>
            panel.Add(title, () => Locale.Number(read(), decimals));

        // The tier is read once, during setup, while the functions that go through world or
        // multiController fetch the current value at each refresh.
        var tier = world.launchdata.multiplayerMetadata?.difficultyTier ?? default;
        Add("Local temp_neg_mod", 2, () => world.simulation.temp_negotiation_mod);
        Add("Op temp_neg_mod", 2, () => multiController.opponentWorldInfo.opponent_temp_negotiation_mod);
        Add("Op turn", 0, () => multiController.opponentTurn);
        Add("Diff", 0, () => world.launchdata.difficulty);
        Add("Diff Tier", 0, () => tier.tier);
        Add("starting_auth_mod", 2, () => tier.starting_auth_mod);
        Add("invasion_shock_mod", 2, () => tier.invasion_shock_mod);
        Add("starting_rebel_mod", 2, () => tier.starting_rebel_mod);
    }
}
