using OtherRegion = vantor.game.OpponentWorldInfo;

namespace vantor.game;

/// <summary>
/// Recognises messages that the unmodified game would not send in this kind of match, so that they are dropped. It uses
/// the limits in the receivers' attributes. Each receiver must still check its own parameters.
/// </summary>
public class MessageFilter(SteamNetworkManager network, bool isCoop)
{
    /// <summary>Larger than any float that a real game sends.</summary>
    const float MaxAmount = 1e9f;

    public bool Accepts(VantorPacket packet)
    {
        string name = packet.receiverName;
        List<object?> values =
            packet.type == VantorPacket.PacketType.PROPERTY ? [packet.propertyValue] : [.. packet.methodParameters];
        bool isValid = IsAllowed(name) && values.All(IsInRange) && IsPossible(name, values.FirstOrDefault());
        if (!isValid)
            Log.Warning(
                "Ignored the message '{0}': it is not allowed in this match, or its values are impossible.",
                name
            );
        return isValid;
    }

    bool IsAllowed(string name)
    {
        var limits = NetworkReceiver.All.GetValueOrDefault(name)?.limits ?? default;
        return (network.isFromHost || !limits.HasFlag(Only.FromHost))
            && !limits.HasFlag(isCoop ? Only.Versus : Only.Coop);
    }

    static bool IsInRange(object? value) =>
        value switch
        {
            float number => MathF.Abs(number) < MaxAmount,
            Vector2 point => IsInRange(point.X) && IsInRange(point.Y),
            MultiplayerZoneMetadata zone => IsInRange(zone.rebel_reach) && IsInRange(zone.fight_progress),
            object[] values => values.All(IsInRange),
            _ => true,
        };

    // "is 0 or" is for fields of type float, because the game sends their 0 as an int.
    static bool IsPossible(string name, object? value) =>
        name switch
        {
            nameof(OtherRegion.mapName) => Launcher.All.Any(map => map.region_name.Equals(value)),
            nameof(OtherRegion.launcherIdent) => Launcher.All.Any(map => map.ident.Equals(value)),
            nameof(OtherRegion.coop_opponent_difficulty) => value is >= Difficulty.Casual and <= Difficulty.MegaBrutal,
            nameof(OtherRegion.rebel_max_strength_coop_base) => value is 0 or (>= 0f and <= 1000f),
            nameof(OtherRegion.coop_opponent_fighter_deficit_mod) => value is 0 or (>= 0f and <= 1f),
            nameof(OtherRegion.coop_opponent_total_soldiers) => value is >= 0 and <= 1000,
            nameof(OtherRegion.coop_opponent_insurgent_surge) => false, // Set by InsurgentSurgeReceiveStart instead
            nameof(OtherRegion.multiplayerHQPlaced) => value is true,
            nameof(MultiplayerController.bothPlayersLoaded) => value is true,
            nameof(MultiplayerController.opponentTurn) => value is >= 0,
            nameof(MultiplayerController.Ping) => value is true,
            nameof(MultiplayerController.ForceGameEndRemote) => value is false,
            _ => true,
        };
}
