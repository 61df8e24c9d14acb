/*
 * Judges a packet by its receiver's name and the values it carries, and logs a warning for each
 * one it rejects. CouldSend gathers the values into one list, then asks whether the receiver may
 * be used by this sender in this mode, whether every value has a sane size, and whether the first
 * value suits that receiver. All three must agree. Nothing is stored between calls.
 */
using Mirror = vantor.game.OpponentWorldInfo;

namespace vantor.game;

/// <summary>
/// Recognises messages that the unmodified game would not send in this kind of match, so that they are dropped. It uses
/// the limits in the receivers' attributes. Each receiver must still check its own parameters.
/// </summary>
public class HonestPeer(SteamNetworkManager network, bool isCoop)
{
    /// <summary>Larger than any number in a real game.</summary>
    const float Immense = 1e9f;

    public bool CouldSend(VantorPacket packet)
    {
        string name = packet.receiverName;
        List<object?> values =
            packet.type == VantorPacket.PacketType.PROPERTY ? [packet.propertyValue] : [.. packet.methodParameters];
        // A method without parameters passes null to Suits, which rejects it for the names listed
        // there and accepts it for others.
        bool isHonest = IsAllowed(name) && values.All(IsSound) && Suits(name, values.FirstOrDefault());
        if (!isHonest)
            Log.Warning("Ignored a '{0}' that no honest player could have sent.", name);
        return isHonest;
    }

    bool IsAllowed(string name)
    {
        // A name that is not registered gets the default limits.
        var limits = NetworkReceiver.All.GetValueOrDefault(name)?.limits ?? default;
        // The sender is read from the network at the time of the call, not from the packet. In
        // co-op, a receiver limited to versus is refused, and the reverse.
        return (network.isFromHost || !limits.HasFlag(Only.Host)) && !limits.HasFlag(isCoop ? Only.Versus : Only.Coop);
    }

    /// <summary>
    /// NaN and infinity fail too, because their comparison with the limit is false. Arrays are
    /// checked element by element, to any depth.
    /// </summary>
    static bool IsSound(object? value) =>
        value switch
        {
            float number => MathF.Abs(number) < Immense,
            Vector2 point => IsSound(point.X) && IsSound(point.Y),
            MultiplayerZoneMetadata zone => IsSound(zone.rebel_reach) && IsSound(zone.fight_progress),
            object[] values => values.All(IsSound),
            _ => true,
        };

    /// <summary>
    /// The patterns test the type as well as the range: for rebel_max_strength_coop_base, an int 0
    /// and a float 250 pass, but an int 5 and null do not.
    /// </summary>
    static bool Suits(string name, object? value) =>
        name switch
        {
            nameof(Mirror.mapName) => Launcher.All.Any(map => map.region_name.Equals(value)),
            nameof(Mirror.launcherIdent) => Launcher.All.Any(map => map.ident.Equals(value)),
            nameof(Mirror.coop_opponent_difficulty) => value is >= Difficulty.Casual and <= Difficulty.MegaBrutal,
            nameof(Mirror.rebel_max_strength_coop_base) => value is 0 or (>= 0f and <= 1000f),
            nameof(Mirror.coop_opponent_fighter_deficit_mod) => value is 0 or (>= 0f and <= 1f),
            nameof(Mirror.coop_opponent_total_soldiers) => value is >= 0 and <= 1000,
            nameof(Mirror.coop_opponent_insurgent_surge) => false,
            nameof(Mirror.multiplayerHQPlaced) => value is true,
            nameof(MultiplayerController.bothPlayersLoaded) => value is true,
            nameof(MultiplayerController.opponentTurn) => value is >= 0,
            nameof(MultiplayerController.Ping) => value is true,
            nameof(MultiplayerController.ForceGameEndRemote) => value is false,
            _ => true,
        };
}
