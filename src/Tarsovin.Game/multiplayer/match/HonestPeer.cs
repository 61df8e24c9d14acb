using Mirror = vantor.game.OpponentWorldInfo;

namespace vantor.game;

/// <summary>
/// Knows which messages a player of this kind of match could send, so that all others can be dropped unread. Each
/// receiver still checks its own parameters.
/// </summary>
public class HonestPeer(SteamNetworkManager network, bool isCoop)
{
    /// <summary>Beyond any count, turn or amount that a game reaches.</summary>
    const float Immense = 1e9f;

    static readonly HashSet<string> HostOnly =
    [
        nameof(MultiplayerController.bothPlayersLoaded),
        nameof(MultiplayerController.InitialDataFromHost),
        nameof(MultiplayerClockControls.SyncResume),
        nameof(MultiplayerGameOverVoteHandler.ReturnWithParty),
        nameof(MultiplayerInteractor.ForceVersusWinLose),
        nameof(Mirror.coopFinalAuthority),
        nameof(Mirror.versusWonGame),
    ];

    static readonly HashSet<string> CoopOnly =
    [
        nameof(MultiplayerInteractor.ReceiveIntSoldier),
        nameof(MultiplayerInteractor.ReceiveNatSoldier),
        nameof(MultiplayerInteractor.ReceiveExpert),
        nameof(MultiplayerInteractor.ReceiveAirstrike),
        nameof(MultiplayerInteractor.ReceiveDrone),
        nameof(MultiplayerInteractor.ReceiveFort),
        nameof(MultiplayerInteractor.ReceiveMoney),
        nameof(MultiplayerInteractor.ReceiveGiftGeneric),
        nameof(MultiplayerInteractor.UpdateCharges),
        nameof(MultiplayerInteractor.OpponentRequestedAirstrike),
        nameof(MultiplayerInteractor.OpponentRequestedDrone),
        nameof(MultiplayerInteractor.OpponentRequestedFort),
        nameof(MultiplayerInteractor.ReceivePingOnOpponentLocalZone),
        nameof(MultiplayerInteractor.InsurgentSurgeReceiveStart),
        nameof(MultiplayerInteractor.InsurgentSurgeReceiveEnd),
        nameof(MultiplayerInteractor.RequestExclusiveTech),
        nameof(MultiplayerInteractor.RecieveTechClaimResponse),
        nameof(MultiplayerInteractor.TechRepDiscountReset),
        nameof(MultiplayerInteractor.CoopChangeAuthRemote),
        nameof(MultiplayerInteractor.CoopChangeAuthFromPerkTech),
        nameof(MultiplayerInteractor.ReceiveCoopRebel),
        nameof(MultiplayerInteractor.ReceiveCoopRep),
        nameof(MultiplayerInteractor.ReceiveCoopTrain),
        nameof(Mirror.onlineCoopOpponentWon),
        nameof(Mirror.coopFinalAuthority),
        nameof(Mirror.rebel_max_strength_coop_base),
        nameof(Mirror.coop_opponent_fighter_deficit_mod),
        nameof(Mirror.coop_insurgent_surge_host_endturn),
    ];

    static readonly HashSet<string> VersusOnly =
    [
        nameof(MultiplayerInteractor.ReceiveZoneNotification),
        nameof(MultiplayerInteractor.ReceiveRebelMoveAbility),
        nameof(MultiplayerInteractor.ReceiveRebelMoveFinished),
        nameof(MultiplayerInteractor.ReceiveRebelMoveAllowed),
        nameof(MultiplayerInteractor.ReceiveCaveInZone),
        nameof(MultiplayerInteractor.ReceiveReturnedCave),
        nameof(MultiplayerInteractor.ReceiveRebelInZone),
        nameof(MultiplayerInteractor.ReceiveDestroyFortInZone),
        nameof(MultiplayerInteractor.ReceiveDestroyCampInZone),
        nameof(MultiplayerInteractor.ReceiveRBuildingInZone),
        nameof(MultiplayerInteractor.ReceiveReturnedBuilding),
        nameof(MultiplayerInteractor.VersusReceiveInsurgentFunding),
        nameof(MultiplayerInteractor.VersusReceiveDefense),
        nameof(MultiplayerInteractor.VersusReceiveWeaponTraining),
        nameof(MultiplayerInteractor.VersusReceivePropaganda),
        nameof(MultiplayerInteractor.VersusReceiveGraveyardSpeed),
        nameof(MultiplayerInteractor.VersusReceiveCampCapability),
        nameof(MultiplayerInteractor.VersusReceiveCampReach),
        nameof(MultiplayerInteractor.VersusReceiveStrongCamp),
        nameof(MultiplayerInteractor.HostVerifyWinnerVersus),
        nameof(MultiplayerInteractor.ForceVersusWinLose),
        nameof(MultiplayerInteractor.ReceiveEndVSStats),
        nameof(MultiplayerInteractor.UnlockPerkRemote),
        nameof(MultiplayerInteractor.HQDestroyedAchievement),
        nameof(Mirror.versusWonGame),
    ];

    public bool CouldSend(VantorPacket packet)
    {
        string name = packet.receiverName;
        bool isHonest =
            (network.isFromHost || !HostOnly.Contains(name))
            && !(isCoop ? VersusOnly : CoopOnly).Contains(name)
            && (
                packet.type == VantorPacket.PacketType.PROPERTY
                    ? IsSound(packet.propertyValue) && Suits(name, packet.propertyValue)
                    : packet.methodParameters.All(IsSound) && Suits(name, packet.methodParameters.FirstOrDefault())
            );
        if (!isHonest)
            Log.Warning("Ignored a '{0}' that no honest player could have sent.", name);
        return isHonest;
    }

    static bool IsSound(object? value) =>
        value switch
        {
            float number => MathF.Abs(number) < Immense,
            Vector2 point => IsSound(point.X) && IsSound(point.Y),
            MultiplayerZoneMetadata zone => IsSound(zone.rebel_reach) && IsSound(zone.fight_progress),
            object[] values => values.All(IsSound),
            _ => true,
        };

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
